"""The dealer, in parts that move: dealer.yaml, written beside her pictures, says how they hang together."""
from people import *

K = 0.5                            # canvas units to a unit of the drawings
FOOT = 336                         # where the table's edge cuts her off
SHOULDER, UPPER, FORE = (-92, 141), 104, 88
SILK = (80, 150)                   # on her other shoulder
SKINLINE = 'stroke="#cf8a60" fill="none" stroke-linecap="round"'

# ---------------------------------------------------------------- arms: they hang down from (0, 0); the other arm is the mirrored one


def arm_tone(*shades):
    return linear([(i / (len(shades) - 1), c) for i, c in enumerate(shades)], 0, 0, 1, 0)


def upper():
    """From shoulder to elbow, with the armlet."""
    skin, au = linear([(0, '#fee0c4'), (0.16, '#fddcbe'), (0.7, '#fcd6b3')], 0, -24, 0, UPPER, user=True), linear(GOLD, 0, 0, 1, 0)
    return (f'<path d="M-21,2 C-21,-30 19,-30 20,2 C20,30 16,66 14,{UPPER} A14,14 0 0 1 -14,{UPPER} C-17,70 -22,34 -21,2z" fill="{skin}"/>'
            f'<path d="M20,10 C20,34 16,66 14,{UPPER} C11,84 12,40 20,10z" fill="#e2a074" fill-opacity="0.35"/>'
            f'<path d="M19.6,14 C19,38 16,70 14.4,90" stroke-opacity="0.75" stroke-width="1.8" {SKINLINE}/><path d="M-14,4 C-15,18 -14,24 -13,30" stroke="#fff8ee" stroke-opacity="0.6" stroke-width="3.4" fill="none" stroke-linecap="round"/>'
            f'<path d="M-21.5,36 C-10,43 9,43 20.5,36 L19.5,51 C9,57 -9,57 -20.5,51z" fill="{au}" {BAND}/><circle cy="48" r="4.2" fill="#2fb457" stroke="#fff3c4" stroke-width="1.2"/>')


def fore():
    """From elbow to wrist, with the bangle."""
    skin, au = arm_tone('#fcd6b3', '#fedfc2', '#fcd6b3', '#f9cda8'), linear(GOLD, 0, 0, 1, 0)
    return (f'<path d="M-14,0 A14,14 0 0 1 14,0 C16,22 12,58 9.4,{FORE + 2} H-9.4 C-12,58 -16,22 -14,0z" fill="{skin}"/>'
            f'<path d="M14.8,24 C14.4,40 12,58 10.4,74 M-14.8,24 C-14.4,40 -12,58 -10.4,74" stroke-opacity="0.6" stroke-width="1.6" {SKINLINE}/>'
            f'<path d="M-12.6,72 C-6,77 6,77 12.6,72 L11.8,84 C6,88.6 -6,88.6 -11.8,84z" fill="{au}" {BAND}/><path d="M-10,79.6 C-5,83 5,83 10,79.6" stroke="#8a4f0c" stroke-width="1.6" stroke-dasharray="0.6 4" fill="none" stroke-linecap="round"/>')


def finger(x, y, turn, length, w=4.3, tip=3.1, bend=0, nail=False):
    """A finger from its root at (x, y) downwards; bend curls it."""
    left, right, n = [], [], 6
    px, py, a = x, y, math.radians(turn)
    for i in range(n + 1):
        r = w + (tip - w) * i / n
        left.append((px + r * math.cos(a), py + r * math.sin(a)))
        right.append((px - r * math.cos(a), py - r * math.sin(a)))
        if i < n:
            a += math.radians(bend) / n
            px, py = px - math.sin(a) * length / n, py + math.cos(a) * length / n
    end = right.pop()
    d = 'M' + ' '.join(f'{u:.1f},{v:.1f}' for u, v in left) + f' A{tip},{tip} 0 0 1 {end[0]:.1f},{end[1]:.1f} L' + ' '.join(f'{u:.1f},{v:.1f}' for u, v in reversed(right))
    s = f'<path d="{d}" fill="#fdd9b8" stroke="#d0905f" stroke-opacity="0.85" stroke-width="1.3" stroke-linejoin="round"/>'
    return s + (at(px, py, '<ellipse cy="-1.6" rx="2" ry="3.2" fill="#e8556b"/><ellipse cx="-0.5" cy="-2.4" rx="0.7" ry="1.5" fill="#fff" fill-opacity="0.7"/>', turn=math.degrees(a)) if nail else '')


PALM = 'M-9.2,-6 C-11,6 -17,12 -16,29 C-8,35 8,35 16,29 C17,12 11,6 9.2,-6z'
SIDES = 'M-9.4,0 C-11,8 -16.6,13 -16,28 M9.4,0 C11,8 16.6,13 16,28'


def palm():
    return f'<path d="{PALM}" fill="#fdd9b8"/><path d="{SIDES}" stroke-opacity="0.7" stroke-width="1.3" {SKINLINE}/>'


def rest():
    """The back of a hand at rest."""
    return (finger(10, 12, -34, 26, 5.2, 3.6, 26, True) + ''.join(finger(x, 26, t, length, 4.2, 3, b, True) for x, t, length, b in [(-12, 6, 25, -8), (-4.2, 2, 32, -6), (3.9, -2, 34, -2), (11.8, -5, 29, 4)])
            + palm() + f'<path d="M-8,27 l0.6,4 M0,28 v4 M8,27 l-0.6,4" stroke-opacity="0.55" stroke-width="1.3" {SKINLINE}/>')


def open_hand():
    """The palm, fingers spread."""
    return (''.join(finger(x, 26, t, length, 4.4, 3.2, b) for x, t, length, b in [(12, -20, 26, 6), (4.4, -7, 34, 3), (-4, 4, 36, 0), (-11.8, 15, 32, -4)]) + palm()
            + finger(-11, 12, 48, 27, 5.6, 3.8, -14) + '<path d="M-11,3 C-15,8 -17,14 -15,20 C-10,22 -6,16 -6,8z" fill="#fdd9b8"/>'
            f'<path d="M-8,24 C-3,20 6,20 13,24 M-13,19 C-6,20 -2,14 -2,4" stroke-opacity="0.6" stroke-width="1.4" {SKINLINE}/>')


def point():
    """The forefinger shows the way."""
    curled = ''.join(finger(x, 24, 0, 9, 4.6, 4.4) for x in (-11.6, -3.6, 4.2))
    return finger(11.4, 24, -3, 38, 4.4, 3, 2, True) + curled + palm() + finger(10, 12, 4, 21, 5, 4, 34, True) + f'<path d="M-8,27 v3 M0,28 v3" stroke-opacity="0.5" stroke-width="1.3" {SKINLINE}/>'


def fist():
    """A fist of joy."""
    return ('<path d="M-9.2,-6 C-11,4 -18,8 -17,24 C-16,36 16,36 17,24 C18,8 11,4 9.2,-6z" fill="#fdd9b8"/>' + f'<path d="M-9.4,0 C-11,6 -18,9 -17,24 M9.4,0 C11,6 18,9 17,24" stroke-opacity="0.7" stroke-width="1.3" {SKINLINE}/>'
            + ''.join(f'<rect x="{x}" y="14" width="9" height="21" rx="4.5" fill="#fdd9b8" stroke="#d0905f" stroke-opacity="0.85" stroke-width="1.3"/>' for x in (-17.6, -8.9, -0.2, 8.5))
            + at(-13, 12, finger(0, 0, -62, 21, 5, 4.2, -8, True)))


def wai():
    """Half of the greeting, palm to palm: seen as it stands, upright. The other palm is 30 to the right of the wrist."""
    tips = ''.join(f'<path d="{d}" fill="#fdd9b8" stroke="#d0905f" stroke-opacity="0.85" stroke-width="1.4"/>' for d in (
        'M-19,180 C-18,160 -16.4,142 -14.4,130 C-13.4,121 -7.4,119 -6.4,127 L-6,180z', 'M-10.4,180 C-10,152 -9,130 -7.4,112 C-6.4,101 -0.6,99 0,108 V180z'))
    return at(30, -216, tips + '<path d="M-19,177 C-20,194 -25,203 -36,207 L-29,225 C-20,232 -8,234 0,232 V178 C-3,174 -8,174 -10,178 C-12,174 -17,174 -19,177z" fill="#fdd9b8"/>'
              f'<path d="M-18.9,177 C-20,194 -25,203 -36,207 M-29,225 C-20,232 -8,234 0,232 M0,108 V232 M-10.3,176 C-10.4,180 -10.6,184 -11,188" stroke-opacity="0.85" stroke-width="1.4" {SKINLINE}/>'
              f'<path d="M-17,206 C-13,198 -7,194 -2,195" stroke-opacity="0.5" stroke-width="1.5" {SKINLINE}/>')


def deck():
    """The deck lies in her hand: seen as it stands, to the right of the wrist."""
    over = ''.join(at(x, y, f'<rect x="-13" y="-4.2" width="23" height="8.4" rx="4.2" fill="#fdd9b8" stroke="#d0905f" stroke-opacity="0.85" stroke-width="1.3"/><ellipse cx="-9" rx="2.8" ry="2" fill="#e8556b"/>', turn=t)
                   for x, y, t in [(60, -32, -2), (63, -23, -6), (64.5, -14, -10), (65, -5, -14)])
    pack = ''.join(f'<rect x="{-26.6 + i * 0.5}" y="{-37 + 6 - i * 1.5}" width="53.2" height="74" rx="6.6" fill="{"#e9e4da" if i % 2 else "#b9b0a0"}"/>' for i in range(4)) + card_back(2, 0, 0, 0.74, '')
    return ('<path d="M-4,-10 C10,-18 24,-20 40,-16 L44,12 C26,16 10,14 -2,9z" fill="#fbd2ae"/>' + at(38, -13, pack, turn=-14) + over
            + f'<path d="M-5,-9.5 C8,-14 14,-22 24,-25 C32,-27 38,-24 37,-20 C36,-16 28,-17 23,-12 C19,-6 20,2 14,8 C8,11 2,10 -3,9z" fill="#fdd9b8"/><path d="M2,-12 C10,-16 15,-22.6 24,-25 C32,-27 38,-24 37,-20 C36,-16 28,-17 23,-12 C19,-6 20,2 14,8" stroke-width="1.4" {SKINLINE}/>')


def dealt():
    """A card under her fingers."""
    return card_back(1, 62, 6, 0.74, '') + rest()


def silk():
    """The silk where it runs over her shoulder, once more: the arm comes out from under it."""
    cloth, clip = LOOKS['dealer'][0], uid('c')
    define(f'<clipPath id="{clip}"><path d="M46,92 H112 V206 H46z"/></clipPath>')
    drape = silk_drape(linear([(0, cloth[0]), (0.45, cloth[1]), (1, cloth[2])], 0, 0, 1, 1), mix(cloth[2], -0.22), mix(cloth[0], 0.4), linear(GOLD))
    return at(-SILK[0], -SILK[1], f'<g clip-path="url(#{clip})">{drape}</g>')


# ---------------------------------------------------------------- her pictures, each around its pivot: what it shows, and its box

PICTURE_MOUTH = {'smile': 'glad'} | {name: name for name in ('calm', 'laugh', 'talk', 'sad', 'oh', 'kiss')}
PICTURES = {
    'hair': (lambda: at(0, -77, hostess_hair()), (-96, -126, 96, 84)),
    'body': (lambda: at(0, -FOOT, hostess_torso(False)), (-108, -294, 108, 4)),
    'head': (lambda: at(0, -70, hostess_head(None, shade='')), (-86, -214, 92, 10)),
    'upper': (upper, (-26, -28, 26, 122)),
    'fore': (fore, (-20, -18, 20, 94)),
    'silk': (silk, (-36, -60, 34, 58)),
    'hand_rest': (rest, (-24, -10, 30, 70)),
    'hand_open': (open_hand, (-42, -10, 34, 70)),
    'hand_point': (point, (-22, -10, 30, 72)),
    'hand_fist': (fist, (-24, -10, 24, 42)),
    'hand_wai': (wai, (-12, -122, 34, 24)),
    'hand_deck': (deck, (-10, -62, 82, 40)),
    'hand_card': (dealt, (-40, -10, 42, 110)),
} | {f'eyes_{look}': (lambda look=look: at(0, -5, eyes(look=look)), (-52, -46, 52, 20)) for look in ('open', 'half', 'closed', 'happy', 'sad', 'wide', 'angry')} \
  | {'eyes_wink': (lambda: at(0, -5, eyes(wink=True)), (-52, -46, 52, 20))} \
  | {f'mouth_{name}': (lambda mouth=mouth: at(0, -45, MOUTH[mouth]), (-26, -14, 26, 18))
     for name, mouth in PICTURE_MOUTH.items()}

# from back to front: what each part hangs on, where its pivot is on that (in the drawing's units, downwards), whether it lies before the table
PARTS = {
    'hair': (None, (0, 77 - FOOT), False), 'body': (None, (0, 0), False), 'head': (None, (0, 77 - FOOT), False),
    'eyes': ('head', (0, -65), False), 'mouth': ('head', (0, -25), False),
    'left_upper': (None, (SHOULDER[0], SHOULDER[1] - FOOT), True), 'left_fore': ('left_upper', (0, UPPER), True), 'left_hand': ('left_fore', (0, FORE), True),
    'right_upper': (None, (-SHOULDER[0], SHOULDER[1] - FOOT), True), 'right_fore': ('right_upper', (0, UPPER), True), 'right_hand': ('right_fore', (0, FORE), True),
    'silk': (None, (SILK[0], SILK[1] - FOOT), True),
}

# ---------------------------------------------------------------- poses

DECK = ((-45, 287), 1, 'deck', 0)
HIGH = ((-150, 124), -1, 'fist', 184)
POSES = {   # the head's turn, eyes, mouth; then for each arm where the wrist is, to which side the elbow bends, the hand and its turn
    'idle': (-3, 'open', 'smile', ((-52, 272), 1, 'rest', -72), DECK),
    'greet': (4, 'closed', 'smile', ((-30, 212), 1, 'wai', 0), ((-30, 212), 1, 'wai', 0)),
    'deal': (-5, 'half', 'smile', ((-84, 262), 1, 'card', 24), DECK),
    'point': (-6, 'open', 'talk', ((-176, 226), -1, 'point', 78), DECK),
    'cheer': (3, 'happy', 'laugh', HIGH, HIGH),
    'console': (7, 'sad', 'sad', ((-40, 205), 1, 'rest', -118), DECK),
    'bye': (-5, 'open', 'laugh', ((-164, 96), -1, 'open', 172), DECK),
    'thanks': (8, 'happy', 'smile', ((-40, 205), 1, 'rest', -118), ((-34, 212), 1, 'rest', -122)),
    'kiss': (-7, 'wink', 'kiss', ((-152, 170), -1, 'open', 132), DECK),
    'party': (-4, 'happy', 'laugh', ((-166, 92), -1, 'open', 168), ((-166, 92), -1, 'open', 168)),
}
REACTIONS = {1: 'thanks', 2: 'kiss', 3: 'party'}   # what she does when she answers a tip
FACES = {   # eyes and mouth for a moment, in any pose
    'glad': ('open', 'laugh'), 'wink': ('wink', 'smile'), 'love': ('happy', 'kiss'), 'wow': ('wide', 'oh'),
    'proud': ('closed', 'smile'), 'worried': ('sad', 'talk'), 'cross': ('angry', 'sad'), 'yawn': ('half', 'oh'),
}


def bones(wrist, bend):
    """The turns of upper arm and forearm that bring the wrist there."""
    dx, dy = wrist[0] - SHOULDER[0], wrist[1] - SHOULDER[1]
    far = min(math.hypot(dx, dy), UPPER + FORE - 0.1)
    line = math.atan2(-dx, dy)
    a = math.acos((UPPER ** 2 + far ** 2 - FORE ** 2) / (2 * UPPER * far))
    b = math.acos((FORE ** 2 + far ** 2 - UPPER ** 2) / (2 * FORE * far))
    return math.degrees(line + bend * a), math.degrees(line - bend * b)


def pose(name):
    """{part: (picture, turn against what it hangs on)}"""
    head, eye, mouth, *arms = POSES[name]
    parts = {'hair': ('hair', head / 2), 'body': ('body', 0), 'head': ('head', head), 'eyes': (f'eyes_{eye}', 0), 'mouth': (f'mouth_{mouth}', 0), 'silk': ('silk', 0)}
    for side, (wrist, bend, hand, turn) in zip(('left', 'right'), arms):
        one, two = bones(wrist, bend)
        parts |= {f'{side}_upper': ('upper', one), f'{side}_fore': ('fore', two - one), f'{side}_hand': (f'hand_{hand}', turn - two)}
    return parts


def figure(name, front=None):
    """The dealer around her foot, put together as the game does it; front: only what lies behind (False) or before (True) the table."""
    parts = pose(name)

    def put(part):
        picture, turn = parts[part]
        draw, (x0, y0, x1, y1) = PICTURES[picture]
        clip = uid('c')
        define(f'<clipPath id="{clip}"><rect x="{x0}" y="{y0}" width="{x1 - x0}" height="{y1 - y0}"/></clipPath>')
        body = f'<g clip-path="url(#{clip})">{draw()}</g>' + ''.join(put(p) for p, (on, *_) in PARTS.items() if on == part)
        if part == 'right_upper':
            return at(*PARTS[part][1], at(0, 0, body, turn=turn), flip=True)
        return at(*PARTS[part][1], body, turn=turn)

    return ''.join(put(part) for part, (on, _, before) in PARTS.items() if not on and front in (None, before))


def sheet_yaml():
    """What the game reads."""
    o = ['# The dealer, in canvas units: x to the right, y up, turns counter-clockwise. Written by art/dealer.py.',
         '# Parts, from back to front. A part is drawn with its pivot at `at`, measured from the pivot of the part that it hangs `on`',
         '# (it moves and turns with that one), or from the middle of her foot, where the table cuts her off. `front`: before the table.',
         '# `mirror`: this part and all that hang on it are mirrored, their turns too.', 'parts:']
    for name, (on, (x, y), front) in PARTS.items():
        o.append(f'  {name}: {{ ' + (f'on: {on}, ' if on else '') + f'at: [{x * K:g}, {-y * K:g}]' + (', front: true' if front else '') + (', mirror: true' if name == 'right_upper' else '') + ' }')
    o += ['', '# Pictures: width and height, and the pivot from the lower left corner. A blink is open, half, closed, half, open.', 'pictures:']
    for name, (_, (x0, y0, x1, y1)) in PICTURES.items():
        o.append(f'  {name}: {{ size: [{(x1 - x0) * K:g}, {(y1 - y0) * K:g}], pivot: [{-x0 * K:g}, {y1 * K:g}] }}')
    o += ['', '# Poses: for each part its picture and its turn. Turns may glide from pose to pose; hands change at half way.', 'poses:']
    for name in POSES:
        o.append(f'  {name}:')
        o += [f'    {part}: {{ picture: {picture}, turn: {round(180 - (turn + 180) % 360, 1):g} }}' for part, (picture, turn) in pose(name).items()]
    o += ['', '# What she does as reaction 1 to 3, and faces for a moment in any pose.', 'reactions: { ' + ', '.join(f'{n}: {p}' for n, p in REACTIONS.items()) + ' }', 'faces:']
    o += [f'  {name}: {{ eyes: eyes_{eye}, mouth: mouth_{mouth} }}' for name, (eye, mouth) in FACES.items()]
    return '\n'.join(o) + '\n'


if __name__ == '__main__':
    for name, (draw, (x0, y0, x1, y1)) in PICTURES.items():
        save(f'resources/UI/dealer/{name}', [at(-x0 * K, -y0 * K, draw(), K)], (x1 - x0) * K, (y1 - y0) * K)
    save_text('resources/UI/dealer/dealer.yaml', sheet_yaml())

    edge = '<rect x="-230" y="-74" width="460" height="74" fill="url(#wood)"/><rect x="-230" y="-74" width="460" height="5" fill="url(#gold)"/>'
    o = ['<rect width="1600" height="1010" fill="url(#room)"/>']
    for i, name in enumerate(POSES):
        x, y = 160 + i % 5 * 320, 370 + i // 5 * 372
        o += [at(x, y, figure(name, False) + edge + figure(name, True), 0.72), text(x, y + 14, name, 16)]
    for i, (name, (eye, mouth)) in enumerate(FACES.items()):
        o += [at(100 + i * 200, 900, hostess_head(None, shade='') + eyes(look=eye, wink=eye == 'wink') + MOUTH[PICTURE_MOUTH[mouth]], 0.72), text(100 + i * 200, 985, name, 16)]
    save('poses', o, 1600, 1010)
