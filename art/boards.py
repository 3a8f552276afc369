"""The fields of the dice boards, each with its dice or pictures; board.yaml beside them says where they lie, what is written on them and what they pay."""
import rolls
from kit import *

LEFT, WIDE = 166, 948                         # of both boards, in pixels of the 1280 x 720 screen
INK = '#0a0520'


def little(x, y, size, sign):
    """A die's face on a field."""
    return f'<rect x="{x - size / 2:.2f}" y="{y - size / 2 + 1.6 + size * .01:.2f}" width="{size}" height="{size}" rx="{size * .21:.2f}" fill="#000" fill-opacity="0.36"/>' + at(round(x, 2), y, rolls.flat(sign), size / 60)


class Field:
    """One kind of bet: `x`, `y` is its upper left corner on the screen; all else is measured from its own."""

    def __init__(self, x, y, w, h, colours, chips, spread, total, chip=28, radius=12, line=0.62, gloss=0.2):
        self.x, self.y, self.w, self.h, self.chips, self.spread, self.total, self.chip, self.radius = x, y, w, h, chips, spread, total, chip, radius
        body = linear([(i / (len(colours) - 1), c) for i, c in enumerate(colours)])
        self.picture = (f'<rect x="1" y="1" width="{w - 2}" height="{h - 2}" rx="{radius - 1}" fill="{body}" stroke="#ffe9a8" stroke-opacity="{line}" stroke-width="1.7"/>'
                        f'<rect x="5" y="4" width="{w - 10}" height="{min(18, h * .26):.1f}" rx="{min(radius - 4, 9)}" fill="#fff" fill-opacity="{gloss}"/>')
        self.words = []

    def draw(self, *more):
        self.picture += ''.join(more)
        return self

    def write(self, words, size, x, y, colour='#fff', align='centre', outlined=False):
        """`y` is the middle of the line; at the right or left, `x` is where it ends or begins."""
        self.words.append((words, size, x, y, colour, align, outlined))
        return self

    def pay(self, pays, size, x, y, colour, align='centre'):
        """What a stake wins, once for each number of dice that match where that matters: this is the one place that says so."""
        self.pays = pays
        return self.write(' - '.join(f'1:{times:g}' for times in (pays[0], pays[-1])[:len(pays)]), size, x, y, colour, align)

    def yaml(self, number):
        s = f'- at: [{self.x + self.w / 2 - 640:g}, {360 - self.y - self.h / 2:g}]   # {number}\n  size: [{self.w:g}, {self.h:g}]\n  radius: {self.radius}\n  chips: [{self.chips[0] - self.w / 2:g}, {self.h / 2 - self.chips[1]:g}]\n  spread: [{self.spread[0]}, {self.spread[1]}]\n  total: [{self.total[0] - self.w / 2:g}, {self.h / 2 - self.total[1]:g}]\n  chip: {self.chip}\n  pays: {self.pays}\n  texts:\n'
        for words, size, x, y, colour, align, outlined in self.words:
            s += f'  - {{ text: "{words}", size: {size}, at: [{x - self.w / 2:g}, {self.h / 2 - y:g}], colour: "{colour}"' + (f', align: {align}' if align != 'centre' else '') + (', outline: true' if outlined else '') + ' }\n'
        return s

    def shown(self):
        """As the player sees it."""
        s = self.picture
        for words, size, x, y, colour, align, outlined in self.words:
            s += text(x, round(y + size * .36, 1), words, size, 800 if outlined or size > 30 else 700, colour, {'centre': 'middle', 'left': 'start', 'right': 'end'}[align], outline(4, INK, 0.55) if outlined else '')
        return at(self.x, self.y, s)


# ---------------------------------------------------------------- Hilo: 32 fields

LOW, HIGH, ELEVEN = (('#3f9bf0', '#1c61bd', '#123a80'), '#d7ecff'), (('#ff7fb8', '#d63a86', '#841a52'), '#ffe0ef'), (('#ffe37a', '#eeb02a', '#b87616'), '#3a1802')
GREEN, DARK, PALE = ('#14755a', '#0a4636'), ('#115f4a', '#083a2d'), '#bfe8cf'


def great(x, w, kind, title, size, numbers, pays):
    colours, quiet = kind
    dark = kind is ELEVEN
    return (Field(x, 164, w, 122, colours, (34, 88), (14, 13), (40, 104), radius=20).write(title, size, w / 2, 42, quiet if dark else '#fff', outlined=not dark)
            .write(numbers, 22 if dark else 19, w / 2, 81, quiet).pay([pays], 14, w - 12, 107, quiet, 'right'))


def side(column, row, kind, title, n, pays):
    colours, quiet = kind
    return Field(column, 164 + row * 64, 82, 58, colours, (19, 44.5), (5, 2), (25, 44.5), 20).draw(little(58, 22, 27, rolls.SIGN[''][n - 1])).write(title, 19, 25, 22, outlined=True).pay([pays], 13, 75, 46, quiet, 'right')


def three(column, faces):
    return Field(column, 228, 82, 58, GREEN, (15, 45), (2, 2), (25, 45), 19, gloss=0.09).draw(*(little(41 + (i - 1) * 24.5, 21, 22, rolls.SIGN[''][n - 1]) for i, n in enumerate(faces))).pay([1, 5], 13, 77, 46, PALE, 'right')


def hilo():
    o = [great(924, 190, HIGH, 'สูง', 44, '12 - 18', 1), great(166, 196, LOW, 'ต่ำ', 44, '3 - 10', 0.5), great(547, 192, ELEVEN, '11', 52, 'ไฮโล', 6)]
    for i in range(6):
        o.append(Field(LEFT + i * 159.2, 293, 152, 100, GREEN, (113, 41), (17, 11), (113, 58), radius=16, gloss=0.09).draw(little(44, 50, 60, rolls.SIGN[''][i])).pay([1, 2, 3], 14, 140, 84, PALE, 'right'))
    for i, (a, b) in enumerate((a, b) for a in range(6) for b in range(a + 1, 6)):
        o.append(Field(LEFT + round(i * 63.64, 1), 400, 57, 124, DARK, (28.5, 88), (10, 3), (28.5, 90), 22, gloss=0.09)
                 .draw('<rect x="5" y="74" width="47" height="45" rx="8" fill="#000" fill-opacity="0.22"/>', little(28.5, 21.5, 31, rolls.SIGN[''][a]), little(28.5, 55, 31, rolls.SIGN[''][b])).pay([5], 13.5, 28.5, 109.5, PALE))
    o += [three(746, (1, 2, 3)), three(835, (4, 5, 6))]
    o += [side(369 + i % 2 * 89, i // 2, LOW, 'ต่ำ', n, pays) for i, (n, pays) in enumerate(((1, 1.5), (3, 2.5), (5, 5), (6, 5)))]
    return o + [side(746 + i * 89, 0, HIGH, 'สูง', n, pays) for i, (n, pays) in enumerate(((4, 3), (6, 2)))]


# ---------------------------------------------------------------- TaoPuPla: 21 fields; the pairs are sorted by picture on the board, their numbers follow no order

NAMES, HUES = ('ปู', 'ปลา', 'น้ำเต้า', 'เสือ', 'ไก่', 'กุ้ง'), ('#e8503c', '#2f8fe0', '#35b25a', '#f09a2c', '#e2b32a', '#e8629a')
PAIRS = [(0, 1), (1, 2), (0, 3), (1, 4), (2, 5), (3, 4), (4, 5), (0, 2), (3, 5), (2, 4), (1, 5), (0, 4), (1, 3), (2, 3), (0, 5)]      # bets 6 to 20


def taopupla():
    o = []
    for i, (name, hue) in enumerate(zip(NAMES, HUES)):
        o.append(Field(LEFT + i * 159.4, 166, 151, 168, (mix(hue, 0.12), mix(hue, -0.22), mix(hue, -0.58)), (117, 127), (14, 7), (112, 149), 29, 20, 0.75, 0.24)
                 .draw(spot(75.5, 66, 74, 60, '#fff6d8', 0.4), little(75.5, 62, 92, rolls.SIGN['tao'][i])).write(name, 26, 14, 128.6, align='left', outlined=True).pay([1, 2, 3], 13, 14, 153.3, '#f4f0fa', 'left'))
    for a, b in PAIRS:
        x = LEFT + round(sorted(PAIRS).index((a, b)) * 63.64, 1)
        o.append(Field(x, 344, 57, 176, ('#2c3f94', '#171f5c'), (28.5, 127), (10, 5), (28.5, 138), 25, 13, 0.5, 0.12).draw('<rect x="5" y="110" width="47" height="60" rx="9" fill="#000" fill-opacity="0.26"/>', little(28.5, 32, 46, rolls.SIGN['tao'][a]), little(28.5, 82, 46, rolls.SIGN['tao'][b])).pay([5], 14, 28.5, 160, '#cfd9ff'))
    return o


HEAD = '''# The fields of the board, in the order of the bets' numbers; field00 is the picture of the first. Written by art/boards.py.
# Canvas units, y up. `at`: the field's middle, from the middle of the screen. All other places count from there.
# `chips`: where bets land, up to `spread` beside it, and `chip`: how wide they are. `total`: the middle of the own total.
# `pays`: what a stake wins, in times of itself; where that goes by the dice that match, from the fewest that win on.
# `texts`: at the middle of the line, or where it begins or ends if it has an `align`.
'''

if __name__ == '__main__':
    from chips import flat, heap
    for game, fields in (('hilo', hilo()), ('taopupla', taopupla())):
        for i, field in enumerate(fields):
            save(f'game_{game}/board/field{i:02}', [field.picture], field.w, field.h)
        save_text(f'game_{game}/board/board.yaml', HEAD + 'fields:\n' + ''.join(field.yaml(i) for i, field in enumerate(fields)))

        # to look at, with chips where they land
        o = [f'<rect width="1280" height="720" fill="{"url(#felt)" if game == "hilo" else "#27408f"}"/>'] + [field.shown() for field in fields]
        for i, field in enumerate(fields):
            x, y, (dx, dy), k = field.x + field.chips[0], field.y + field.chips[1], field.spread, field.chip / 44
            o += [at(x, y, heap(), k * 1.3)] if i % 5 == 0 else [at(x + a * dx, y + b * dy, flat(worth), k) for worth, a, b in ((5, -1, 1), (2, 1, -1), (20, 0, 0.2)) if i % 5 > 1]
            if i % 5 == 3:
                x, y = field.x + field.total[0], field.y + field.total[1]
                o.append(f'<rect x="{x - 22}" y="{y - 10}" width="44" height="20" rx="10" fill="#0c0520" fill-opacity="0.94" stroke="#ffd75e" stroke-width="1.5"/>' + text(x, y + 5, '15K', 14, fill='#ffd75e'))
        save(game, o)
