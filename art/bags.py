"""What lies in the player's bag besides gifts: packs of chips, VIP points, tickets, and bags of money and of surprises in five grades."""
import icons
from chips import GIFTS as CHIP_GIFTS, face, pile
from emotes import STAR, ball, disc, form, gloss, heart, line, tri
from kit import *

GOLD_EDGE = '#6b3506'


# ---------------------------------------------------------------- chips: from a few to a hill; drawn from the upper left corner, 100 wide

def two_stacks():
    return spot(50, 80, 46, 13, '#000', 0.5) + pile(31, 64, [2] * 5, 1.12) + pile(69, 64, [1] * 3, 1.12) + pile(52, 78, [5, 5], 1.12)


def suitcase():
    """A case full of chips."""
    leather, edge = tri('#8c5cf0', '#5a2cc0', '#2c1070'), '#170838'
    s = spot(50, 92, 48, 8, '#000', 0.55) + form('M10,48 L15,12 C16,8 18,7 21,7 H79 C82,7 84,8 85,12 L90,48z', leather, edge, 2.6) + form('M17,46 L21,15 C21,14 22,13 23,13 H77 C78,13 79,14 79,15 L83,46z', tri('#c8303c', '#9c1828', '#5c0a18'), GOLD_EDGE, 2)
    s += at(50, 28, f'<path d="{STAR}" fill="url(#gold)" stroke="{GOLD_EDGE}" stroke-width="1.2"/>', 1.25) + form('M8,47 H92 L90,60 H10z', '#3c0812', edge, 2.4)
    s += ''.join(pile(x, y, c, 0.56) for y, row in ((47, ([5] * 4, [2] * 4, [20] * 4, [1] * 4, [10] * 4)), (56, ([2] * 4, [20] * 4, [5] * 4, [10] * 4, [1] * 4))) for x, c in zip((19, 34.5, 50, 65.5, 81), row))
    s += form('M6,59 H94 L91,87 C91,90 89,91 86,91 H14 C11,91 9,90 9,87z', leather, edge, 2.6) + f'<rect x="5" y="57" width="90" height="6.6" rx="3" fill="url(#gold)" stroke="{GOLD_EDGE}" stroke-width="1.6"/>'
    s += ''.join(form(f'M{50 + m * 41},91 H{50 + m * 31} C{50 + m * 31},84 {50 + m * 35},79 {50 + m * 42.4},79z', 'url(#gold)', GOLD_EDGE, 1.5) + f'<rect x="{50 + m * 25 - 4.5}" y="60" width="9" height="12" rx="2.4" fill="url(#gold)" stroke="{GOLD_EDGE}" stroke-width="1.6"/>' for m in (-1, 1))
    return s + line('M40,72 C40,83 60,83 60,72', edge, 7) + line('M40,72 C40,83 60,83 60,72', '#ffd257', 3.6) + gloss('M15,68 L17,82', 2.6, 0.5) + sparkle(20, 18, 7)


def barge():
    """A royal barge, laden with chips."""
    gold = linear([(0, '#fff4c9'), (0.35, '#f7cb5c'), (0.7, '#d08a20'), (1, '#7a430c')])
    s = spot(50, 91, 50, 7, '#000', 0.5) + spot(50, 40, 44, 34, '#ffd75e', 0.6) + form('M2,86 C10,81 18,81 26,85 C34,89 42,89 50,85 C58,81 66,81 74,85 C82,89 90,88 98,84 C98,92 88,96 50,96 C12,96 2,93 2,86z', tri('#8fd8ff', '#2f8ce0', '#124a9a'), '#0a2a5c', 2)
    s += form('M24,62 C12,60 2,48 5,28 C9,31 8,35 12,39 C11,34 13,31 16,29 C15,42 20,51 32,57z', gold, GOLD_EDGE, 2.2)
    s += ''.join(pile(x, y, c, 0.56) for x, y, c in ((38, 50, [10, 2] * 3), (62, 50, [1, 5] * 3), (50, 49, [20, 50] * 5), (27, 57, [5] * 3), (73, 57, [2] * 3), (42, 58, [50, 20] * 2), (58, 58, [10, 1] * 2)))
    s += form('M72,66 C88,62 86,50 81,42 C74,30 77,15 88,14 C94,14 97,19 99,25 C94,24 91,25 89,28 C88,36 95,42 95,54 C95,68 86,74 76,74z', gold, GOLD_EDGE, 2.2) + disc(88, 20, 1.9, '#2a1008') + ''.join(form(petal(h, 3), gold, GOLD_EDGE, 1.2).replace('<path ', f'<path transform="translate({x},{y}) rotate({a})" ') for x, y, a, h in ((84, 15, -14, 11), (80, 19, -42, 10), (78, 25, -64, 9)))
    s += form('M10,60 C26,67 74,68 92,60 C90,78 76,89 50,89 C24,89 12,78 10,60z', tri('#ff7a6b', '#d8342c', '#7d1018'), '#4a0612', 2.4)
    s += line('M11,62 C28,69 74,70 91,62', GOLD_EDGE, 6.6) + line('M11,62 C28,69 74,70 91,62', '#ffd257', 3.8)
    return s + ''.join(f'<path d="{petal(11, 4)}" transform="translate({x},{y})" fill="url(#gold)" stroke="{GOLD_EDGE}" stroke-width="0.9"/>' for x, y in ((24, 80), (33, 83), (42, 84.6), (51, 85), (60, 84.6), (69, 83), (78, 80))) + sparkle(22, 20, 8) + sparkle(58, 14, 6)


def vault():
    """A safe that cannot be shut any more."""
    steel, edge = tri('#b9a6f4', '#6a4fc0', '#2c1a6a'), '#170838'
    s = spot(48, 93, 48, 7, '#000', 0.55) + ''.join(f'<rect x="{x}" y="86" width="12" height="8" rx="2" fill="url(#gold)" stroke="{GOLD_EDGE}" stroke-width="1.6"/>' for x in (12, 58))
    s += f'<rect x="4" y="8" width="74" height="82" rx="9" fill="{steel}" stroke="{edge}" stroke-width="2.8"/><rect x="8.5" y="12.5" width="65" height="73" rx="6" fill="none" stroke="url(#gold)" stroke-width="2.6"/>'
    s += f'<rect x="14" y="18" width="54" height="62" rx="4" fill="#3c0812" stroke="{edge}" stroke-width="2.4"/>' + spot(41, 50, 30, 36, '#ffd75e', 0.95)
    s += ''.join(pile(x, y, c, 0.5) for x, y, c in ((24, 57, [10, 2] * 4), (58, 57, [1, 5] * 4), (41, 56, [20, 50] * 6), (32, 66, [5, 20] * 3), (50, 66, [2, 10] * 3), (23, 74, [1, 2] * 2), (41, 75, [50, 5] * 2 + [20]), (59, 74, [20, 10] * 2)))
    s += form('M75,14 L95,7 C97,7 98,8 98,10 V92 C98,94 97,95 95,94 L75,86z', tri('#d4c6ff', '#7a5ad0', '#33207a'), edge, 2.6) + form('M79,20 L93,15.4 V86 L79,81z', 'none', GOLD_EDGE, 1.6)
    s += '<ellipse cx="86.4" cy="50" rx="6" ry="13" fill="none" stroke="#7a430c" stroke-width="5"/><ellipse cx="86.4" cy="50" rx="6" ry="13" fill="none" stroke="#ffd257" stroke-width="2.8"/>' + line('M86.4,35 V65 M79.6,45 L93,55 M79.6,55 L93,45', GOLD_EDGE, 3.6) + line('M86.4,35 V65 M79.6,45 L93,55 M79.6,55 L93,45', '#ffe08a', 1.8)
    s += ''.join(pile(x, y, c, 0.52) for x, y, c in ((20, 88, [5]), (40, 90, [20, 2]), (62, 88, [1])))
    return s + gloss('M12,30 V20 C12,17 14,16 17,16', 2.6, 0.6) + sparkle(30, 26, 8) + sparkle(62, 34, 6)


def hill():
    """A hill of chips under a crown."""
    dice = random.Random(12)
    s = spot(50, 91, 50, 8, '#000', 0.55) + spot(50, 34, 44, 40, '#ffd75e', 0.75)
    for y, xs, high in ((50, (34, 50, 66), 5), (61, (22, 38, 62, 78), 4), (69, (14, 30, 50, 70, 86), 3), (78, (22, 40, 60, 78), 3), (85, (12, 31, 50, 69, 88), 2)):
        s += ''.join(pile(x, y, [dice.choice((1, 2, 5, 10, 20, 50))] * (high + (x == 50) * 2), 0.6) for x in xs)
    return at(3.5, 5, s + at(50, 27, crown(0, 0, 0.42, '')) + sparkle(18, 34, 8) + sparkle(84, 30, 9), 0.93)


# ---------------------------------------------------------------- drawn around (0, 0), within 46

def vip():
    """A medal with a crown."""
    edge = ''.join(f'{"L" if j else "M"}{r * math.cos(j / 32 * math.tau):.1f},{r * math.sin(j / 32 * math.tau):.1f} ' for j in range(32) for r in ((37, 32)[j % 2],))
    tails = ''.join(form(f'M{m * 4},22 L{m * 26},16 L{m * 32},43 L{m * 21},37 L{m * 14},46z', 'url(#red)', '#5c0818', 2.4) for m in (-1, 1))
    return tails + at(0, -7, form(edge + 'z', 'url(#gold)', GOLD_EDGE, 2.6) + disc(0, 0, 26.6, 'url(#violet)', GOLD_EDGE, 2.2) + line('M-20,-9 C-17,-17 -10,-21 -2,-22', '#fff', 3, 0.55) + at(0, 12, crown(0, 0, 0.46, '')))


def item_emo_active():
    """A laughing face, for the animated emotions."""
    bubble = form('M-26,-42 H26 C38,-42 45,-34 45,-23 V10 C45,21 38,29 26,29 H4 L-14,45 L-12,29 H-26 C-38,29 -45,21 -45,10 V-23 C-45,-34 -38,-42 -26,-42z', tri('#ffffff', '#f4f0ff', '#cfc4ec'), '#3a2470', 2.8)
    face_ = disc(0, 0, 29, ball('#fffbb0', '#ffd21f', '#f08a10'), '#8a4208', 2.6) + ''.join(line(f'M{m * 11 - 6},-5 C{m * 11 - 4},-13 {m * 11 + 4},-13 {m * 11 + 6},-5', '#5a2405', 4) + disc(m * 21, 3, 4, '#ff8a5c', ry=3) for m in (-1, 1))
    face_ += form('M-15,3 C-5,6 5,6 15,3 C15,16 8,22 0,22 C-8,22 -15,16 -15,3z', '#8c1428', '#5a2405', 2.2) + form('M-8,18 C-5,11 5,11 8,18 C4,22 -4,22 -8,18z', '#ff7a8c', 'none') + form('M-12,5 C-5,7.6 5,7.6 12,5 L11,9 C5,11 -5,11 -11,9z', '#fff', 'none') + gloss('M-19,-14 C-15,-20 -10,-23 -5,-24', 3)
    return bubble + at(-2, -7, face_) + heart(33, 20, 0.98, 14)


def ticket():
    """The premium ticket."""
    shape = 'M-41,-22 H41 V-8 A8,8 0 0 0 41,8 V22 H-41 V8 A8,8 0 0 0 -41,-8z'
    back = form(shape, 'url(#violet)', '#1c0a48', 2.6)
    front = form(shape, linear([(0, '#fffbd8'), (0.35, '#ffd75e'), (1, '#d8891a')]), GOLD_EDGE, 2.8) + line('M-21,-18 V18', GOLD_EDGE, 2.4).replace('stroke-linecap', 'stroke-dasharray="1 5.4" stroke-linecap') + '<rect x="-14" y="-16" width="47" height="32" rx="5" fill="url(#red)" stroke="#7d1018" stroke-width="1.8"/>'
    front += at(9.6, 9, crown(0, 0, 0.33, '')) + ''.join(at(-30, y, f'<path d="{STAR}" fill="#8a4208"/>', 0.5) for y in (-10, 10)) + gloss('M-36,-17 H30', 2.4, 0.7)
    return at(1, -7, back, 0.94, -30) + at(-1, 5, front, 1, -12)


def item_default():
    """A present that nobody has opened yet."""
    return at(0, 1, icons.gift().replace('url(#red)', 'url(#violet)').replace('#7d1018', '#2c1266'), 1.04) + sparkle(29, -33, 9)


# cloth, its edge, thread
GRADES = [(('#ecc890', '#b8864a', '#6d4720'), '#38200c', '#8a5a2c'), (('#c8f890', '#4fb83c', '#14602c'), '#0a3818', '#e4ecfa'), (('#a8e0ff', '#2f8ce8', '#0f4490'), '#0a2458', '#e4ecfa'),
          (('#e0b8ff', '#9048e8', '#461a98'), '#220a54', '#ffd257'), (('#ffa48c', '#ec2c34', '#8c0c20'), '#4a0612', '#ffd257')]


def trim(grade, width):
    """The gems on the band: one more with each grade."""
    stones = ((), ('g',), ('b', 'b'), ('r', 'g', 'r'), ('b', 'g', 'g', 'b'))[grade]
    colour = {'g': '#2fd06c', 'b': '#3fc0ff', 'r': '#ff4f6d'}
    step = width * 2 / (len(stones) + 1)
    return ''.join(disc(-width + step * (i + 1), 0, 3.2, colour[c], '#fff6cf', 1.3) for i, c in enumerate(stones))


def money_bag(grade):
    """A sack of chips."""
    (a, b, c), edge, cord = GRADES[grade]
    cloth = ball(a, b, c)
    s = ''.join(at(x, y, f'<circle cy="2" r="22" fill="#2a0a10"/>' + face(w), 0.46) for x, y, w in ((-14, -28, 2), (14, -29, 1), (0, -33, 20), (-7, -36, 5), (9, -38, 10))[:(0, 1, 2, 3, 5)[grade]])
    s += form('M-15,-14 C-28,-25 -21,-33 -12,-27 C-7,-34 7,-34 12,-27 C21,-33 28,-25 15,-14z', cloth, edge, 2.8) + form('M-13,-13 C-34,0 -44,18 -37,34 C-29,46 29,46 37,34 C44,18 34,0 13,-13z', cloth, edge, 2.8)
    s += line('M-9,-7 C-16,0 -20,6 -22,12 M9,-7 C16,0 20,6 22,12', edge, 2, 0.45) + gloss('M-31,17 C-30,10 -26,4 -21,0', 4, 0.65)
    if grade == 0:
        s += form('M20,26 L32,22 L35,33 L23,38z', '#d8a860', edge, 2) + line('M19,30 L23,29 M26,21 L28,26 M33,27 L37,26', '#fff0d0', 1.7)
    s += line('M-14,-14 C-6,-10 6,-10 14,-14', edge, 8.6) + line('M-14,-14 C-6,-10 6,-10 14,-14', cord, 5.2) + at(0, -11.4, trim(grade, 15))
    if grade > 2:
        s += line('M-35,29 C-22,39 22,39 35,29', GOLD_EDGE, 5.6) + line('M-35,29 C-22,39 22,39 35,29', '#ffd257', 3)
    s += at(0, 14, disc(0, 1.6, 19.6, edge) + at(0, 0, face(5 if grade != 4 else 50), 0.84))
    return s + (sparkle(31, -16, 11) + sparkle(-31, -20, 8) if grade == 4 else '')


def random_bag(grade):
    """A tied-up surprise."""
    (a, b, c), edge, cord = GRADES[grade]
    cloth = ball(a, b, c)
    frill = form('M-13,-15 L-30,-34 L-20,-35 L-16,-43 L-7,-37 L0,-45 L7,-37 L16,-43 L20,-35 L30,-34 L13,-15z', cloth, edge, 2.8) + line('M-8,-17 L-15,-34 M0,-17 V-36 M8,-17 L15,-34', edge, 2, 0.45)
    body = form('M-13,-15 C-24,-12 -34,-6 -35,4 L-37,36 C-37,45 37,45 37,36 L35,4 C34,-6 24,-12 13,-15z', cloth, edge, 2.8)
    dots = ''.join(at(x, y, f'<path d="{STAR}" fill="{mix(b, 0.55)}"/>', 0.42, t) for x, y, t in ((-26, 4, 10), (26, 6, -12), (-27, 30, -20), (27, 31, 16)))
    sign = 'M-9,5 C-9,-9 12,-8 10,5 C9,12 0,11 0,19'
    mark = line(sign, edge, 13) + disc(0, 30, 6.6, edge) + line(sign, '#fff', 7) + disc(0, 30, 3.7, '#fff')
    bow = 'M0,0 C-7,-11 -23,-12 -22,-2 C-21,7 -8,7 0,0 C8,7 21,7 22,-2 C23,-12 7,-11 0,0z'
    hem = line('M-34,34 C-24,40 24,40 34,34', GOLD_EDGE, 5.6) + line('M-34,34 C-24,40 24,40 34,34', '#ffd257', 3) if grade > 2 else ''
    s = frill + body + gloss('M-29,13 L-30,24', 3.6, 0.6) + dots + hem + at(0, 1, mark, 0.93) + at(0, -15, form(bow, cord, edge, 2.6) + disc(0, -0.6, 5, mix(cord, 0.4), edge, 2))
    if grade > 2:
        s += disc(0, -15.6, 4.8, '#ff4f6d' if grade == 3 else '#3fc0ff', '#fff6cf', 1.6)
    return s + (sparkle(32, -22, 11) + sparkle(-33, -18, 8) if grade == 4 else '')


FROM_CORNER = {f'chip_{i + 1}': p for i, p in enumerate((CHIP_GIFTS[0], two_stacks(), CHIP_GIFTS[1], CHIP_GIFTS[2], CHIP_GIFTS[3], suitcase(), CHIP_GIFTS[4], hill()))}
ITEMS = {name: at(-50, -50, picture) for name, picture in FROM_CORNER.items()}
ITEMS |= {f.__name__: f() for f in (vip, item_emo_active, ticket, item_default)}
ITEMS |= {f'egg_chip0{i + 1}': money_bag(i) for i in range(5)} | {f'egg_random0{i + 1}': random_bag(i) for i in range(5)}

if __name__ == '__main__':
    for name, picture in ITEMS.items():
        save('resources/UI/Item/Other/' + name, [at(50, 50, picture)], 100, 100)
    rooms = {'barge': barge(), 'vault': vault()}   # for rooms whose stakes are higher than any gift
    for name, picture in rooms.items():
        save('resources/UI/chips/' + name, [picture], 100, 100)
    sheet('treasures', {name: at(-50, -50, p) for name, p in ({'case': suitcase(), 'chest': CHIP_GIFTS[4]} | rooms | {'hill': hill()}).items()}, ground='url(#violet)', sizes=(2, 1), cell=(210, 210), columns=5)
    sheet('bags', ITEMS, sizes=(1, 0.48), cell=(116, 106), columns=8)
