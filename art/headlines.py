"""How the player's own bets went, over the result of a fight; in the language of the texts."""
from kit import *

WORDS = {'text_win': 'ชนะเดิมพัน!', 'text_lost': 'เสียเดิมพัน', 'text_alway': 'เสมอตัว'}
LETTERS = [(0, '#fffbe0'), (0.5, '#ffe08a'), (1, '#f2b03a')]

if __name__ == '__main__':
    for name, words in WORDS.items():
        save(f'lang_th/{name}', [text(180, 40, words, 36, 800, linear(LETTERS), extra=outline(5, '#5a0a10'))], 360, 56)
