"""What lies on the felt of Pokdeng and Kang: the place of the own bet, the shade under the thrown cards."""
from kit import *


def bet():
    return '<ellipse rx="62" ry="27" fill="#000" fill-opacity="0.2" stroke="#ffd75e" stroke-width="2.6" stroke-dasharray="9 7"/>'


if __name__ == '__main__':
    save('game_pokdeng/table/bet', [at(66, 31, bet())], 132, 62)
    save('game_kang/table/shade', [spot(130, 74, 130, 74, '#06205a', 0.5)], 260, 148)
