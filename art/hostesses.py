"""The three hostesses of the title scene, from the knees up, and their blink."""
from dealer import SHOULDER, UPPER, FORE, bones, fist, fore, open_hand, rest, upper, wai
from people import *

K = 1.2
BOX = (-225, -160, 225, 415)      # the lower edge is the screen's


LID = ('<path d="M-15,1 C-8,9 8,9.5 17,0" stroke="#1c0d14" stroke-width="4.4" fill="none" stroke-linecap="round"/><path d="M17,0 l5,-3 M11,5 l5,2" stroke="#1c0d14" stroke-width="2.2" stroke-linecap="round"/>')


def cards():
    """A fan of cards in her hand, upright."""
    fan = ''.join(at(0, -12, card(0, -50, r, s, 0, 1, shade=''), 0.92, t) for r, s, t in [('A', 's', -34), ('K', 'h', -12), ('Q', 'd', 10), ('J', 'c', 32)])
    return at(0, 0, fan) + at(0, 0, fist(), 1, 180)


def arm(wrist, bend, hand, turn=0):
    one, two = bones(wrist, bend)
    return at(*SHOULDER, upper() + at(0, UPPER, fore() + at(0, FORE, hand(), turn=turn - two), turn=two - one), turn=one)


def hair_up():
    """Northern dress: hair in a high knot with gold pins and a wreath."""
    def head():
        behind, before = hair('bun', 'black')
        pins = ''.join(f'<path d="M{m * 6},-90 l{m * 46},-30 l{m * 3},5 l{m * -46},31z" fill="url(#gold)" stroke="#7a430c" stroke-width="1.2"/>' + lotus(m * 54, -118, 0.42, turn=m * 50) for m in (1, -1))
        wreath = ''.join(flower(x, y, k, t, *c) for x, y, k, t, c in [(-34, -74, 0.52, 0, ()), (34, -74, 0.52, 20, ()), (-17, -68, 0.56, 40, ('#ffd9ea', '#ff9cc6')), (17, -68, 0.56, 10, ('#ffd9ea', '#ff9cc6')), (0, -66, 0.62, 30, ())])
        drops = ''.join(f'<g transform="translate({m * 60},34)"><circle r="5" fill="url(#gold)" stroke="#7a430c"/><path d="M0,5 C-7,15 -5,24 0,28 C5,24 7,15 0,5z" fill="url(#gold)" stroke="#7a430c" stroke-width="1.2"/><circle cy="18" r="2.6" fill="#e04a92"/></g>' for m in (1, -1))
        return at(0, 0, pins) + behind + face('fair', True, 'glad') + before + drops + wreath
    return '', head


def waves():
    """The merry one: brown waves and a diadem."""
    def head():
        behind, before = hair('waves', 'brown')
        drops = ''.join(f'<circle cx="{m * 62}" cy="40" r="9" fill="none" stroke="url(#gold)" stroke-width="4.6"/>' for m in (1, -1))
        return face('tan', True, 'laugh', iris=('#2a1208', '#6a3516', '#b87a3c'), lid=mix(SKIN['tan'][1], -0.05)) + drops + before + crown(4, -74, 0.72, '') + flower(-56, -46, 0.95, -20, '#ffe2a0', '#ff9a4a', '#e0392f') + flower(-68, -20, 0.6, 20)
    return hair('waves', 'brown')[0], head


def long_hair():
    """The dealer's sister."""
    return hostess_hair(), lambda: hostess_head('laugh', shade='')


# hair behind her and head, skin, dress, the side of the silk, head's turn, arms
HOSTESS = [
    (long_hair, 'fair', 'dealer', False, -4, [((-20, 222), 1, wai)] * 2),
    (hair_up, 'fair', 'rose', True, 4, [((-66, 196), 1, cards, -10), ((-160, 184), -1, open_hand, 134)]),
    (waves, 'tan', 'blue', False, -6, [((-160, 84), -1, open_hand, 170), ((-92, 296), 1, rest, -56)]),
]


def placed(body, turn):
    return at(0, 77, at(0, -70, body), turn=turn)


def figure(n):
    style, skin, dress, mirrored, turn, (left, right) = HOSTESS[n]
    behind, head = style()
    body = skinned(lambda: at(0, 0, hostess_torso(True, dress), flip=mirrored), skin)
    arms = skinned(lambda: arm(*left) + at(0, 0, arm(*right), flip=True), skin)
    return at(0, 77, at(0, -77, behind), turn=turn / 2) + body + placed(head(), turn) + arms


def blink(n):
    """Her lids, closed over the open eyes; the merry one winks."""
    _, skin, _, _, turn, _ = HOSTESS[n]
    s = ''
    for m in (1,) if n == 2 else (-1, 1):
        clip = uid('c')
        define(f'<clipPath id="{clip}"><rect x="{m * 28.5 - 20.5}" y="-15.8" width="41" height="32.6" rx="10"/></clipPath>')
        s += (f'<g clip-path="url(#{clip})">{face(skin, True, None)}</g><g transform="translate({m * 25},5) scale({m},1)">{LID}'
              '<path d="M-11,-9 C-4,-13 8,-12 14,-8" stroke="#c98a66" stroke-opacity="0.5" stroke-width="1.4" fill="none"/></g>')
    return placed(s, turn)


if __name__ == '__main__':
    x0, y0, x1, y1 = BOX
    for n in range(3):
        save(f'resources/UI/title/hostess{n + 1}', [at(-x0 * K, -y0 * K, figure(n), K)], (x1 - x0) * K, (y1 - y0) * K)
        save(f'resources/UI/title/hostess{n + 1}_blink', [at(80 * K, 50 * K, blink(n), K)], 160 * K, 100 * K)
    o = [f'<rect width="1440" height="720" fill="url(#room)"/>'] + [at(240 + n * 480, 222, figure(n), K) for n in range(3)]
    save('hostesses', o, 1440, 720)
    save('blinks', [f'<rect width="1440" height="720" fill="url(#room)"/>'] + [at(240 + n * 480, 222, figure(n) + blink(n), K) for n in range(3)], 1440, 720)
