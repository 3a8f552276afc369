"""The three hostesses of the title scene, from the knees up, and their blink."""
from cards import card_face
from dealer import FORE, SHOULDER, SKINLINE, UPPER, bones, fist, open_hand, rest, wai
from people import *

K = 1.2
BOX = (-225, -160, 225, 415)      # the lower edge is the screen's


LID = ('<path d="M-15,1 C-8,9 8,9.5 17,0" stroke="#1c0d14" stroke-width="4.4" fill="none" stroke-linecap="round"/><path d="M17,0 l5,-3 M11,5 l5,2" stroke="#1c0d14" stroke-width="2.2" stroke-linecap="round"/>')


def cards():
    """A fan of cards in her hand, upright."""
    fan = ''.join(at(0, -12, at(-36, -100.4, card_face(r, s), 0.72), 0.92, t) for r, s, t in [('A', 's', -34), ('K', 'h', -12), ('Q', 'd', 10), ('J', 'c', 32)])
    return at(0, 0, fan) + at(0, 0, fist(), 1, 180)


def curve(points):
    """A smooth line through the points, without its first M."""
    p = [points[0], *points, points[-1]]
    return ' '.join('C' + ' '.join(f'{x:.1f},{y:.1f}' for x, y in (
        (b[0] + (c[0] - a[0]) / 6, b[1] + (c[1] - a[1]) / 6), (c[0] - (d[0] - b[0]) / 6, c[1] - (d[1] - b[1]) / 6), c)) for a, b, c, d in zip(p, p[1:], p[2:], p[3:]))


def arm(wrist, bend, hand, turn=0, bare=False):
    """An arm in one piece: (what lies behind the body, what lies before it). The silk covers its root, or the fold of the armpit shows."""
    one, two = (math.radians(t) for t in bones(wrist, bend))
    (ux, uy), (fx, fy) = ((-math.sin(t), math.cos(t)) for t in (one, two))
    sx, sy = SHOULDER
    ex, ey = sx + ux * UPPER, sy + uy * UPPER
    out = 1 if ux * fy - uy * fx < 0 else -1        # which side of the bones the elbow's point is on

    def off(along, across):
        """A point beside the bones: along 0 to 1 is the upper arm, 1 to 2 the forearm."""
        if along <= 1:
            return sx + ux * UPPER * along - uy * across * out, sy + uy * UPPER * along + ux * across * out
        return ex + fx * FORE * (along - 1) - fy * across * out, ey + fy * FORE * (along - 1) + fx * across * out

    nx, ny = -(uy + fy) * out, (ux + fx) * out
    half = math.hypot(nx, ny) / 2                    # cosine of half the bend
    nx, ny = nx / 2 / half, ny / 2 / half
    tip, fold = (ex + nx * 14.6, ey + ny * 14.6), (ex - nx * 12.5 / max(half, 0.5), ey - ny * 12.5 / max(half, 0.5))
    outer = [off(-0.16, 0), off(-0.15, 8), off(-0.06, 14.4), off(0.06, 17.6), off(0.18, 18.2), off(0.36, 17.4), off(0.62, 15.2), off(0.8, 14.4), off(0.94, 14.2), tip, off(1.07, 14.2), off(1.22, 14.2), off(1.45, 13.2), off(1.75, 10), off(2.04, 8.4)]
    under, inner = [off(2.04, -8.4), off(1.75, -9.6), off(1.4, -12.6), fold], [fold, off(0.62, -14.6), off(0.36, -17.4), off(0.18, -18.2), off(0.06, -17.6), off(-0.06, -14.4), off(-0.15, -8)]
    m = 'M%.1f,%.1f '
    tone = linear([(0, '#ffe6cd'), (0.45, '#fcd6b3'), (1, '#f9cda8')], 0, 90, 0, 275, user=True)
    shape = f'<path d="{m % outer[0]}{curve(outer)} L{m[1:] % under[0]}{curve(under)} {curve(inner)}z" fill="{tone}"/>'
    clip = uid('a')
    edge = [off(0.62, 60), off(0.62, -60), off(1, -400), off(2, -400), off(2, 400), off(1, 400)]
    define(f'<clipPath id="{clip}"><path d="M{" L".join("%.1f,%.1f" % p for p in edge)}z"/></clipPath>')
    gold = linear(GOLD, 0, 0, 1, 0)
    armlet = at(*off(0.45, 0), f'<path d="M-17.6,-8 C-9,-2 9,-2 17.6,-8 L16.8,7 C9,13 -9,13 -16.8,7z" fill="{gold}" {BAND}/><circle cy="4" r="4.2" fill="#2fb457" stroke="#fff3c4" stroke-width="1.2"/>', turn=math.degrees(one))
    bangle = at(*off(1.92, 0), f'<path d="M-10.6,-6 C-5,-1 5,-1 10.6,-6 L9.8,6 C5,10.6 -5,10.6 -9.8,6z" fill="{gold}" {BAND}/><path d="M-8,1.6 C-4,5 4,5 8,1.6" stroke="#8a4f0c" stroke-width="1.6" stroke-dasharray="0.6 4" fill="none" stroke-linecap="round"/>', turn=math.degrees(two))
    lines = f'<path d="{m % under[0]}{curve(under)}" stroke-opacity="0.7" stroke-width="1.7" {SKINLINE}/><path d="{m % outer[9]}{curve(outer[9:])}" stroke-opacity="0.4" stroke-width="1.7" {SKINLINE}/>'
    if bare:
        lines += f'<path d="M-75,154 C-80,166 -86,182 -88,200" stroke-opacity="0.75" stroke-width="2" {SKINLINE}/>'
    return shape, f'<g clip-path="url(#{clip})">{shape}</g>' + lines + armlet + at(*off(2, 0), hand(), turn=turn) + bangle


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
    (long_hair, 'fair', 'dealer', False, -4, [((-30, 210), 1, wai, 0, True), ((-30, 210), 1, wai)]),
    (hair_up, 'fair', 'rose', True, 4, [((-66, 196), 1, cards, -10), ((-160, 184), -1, open_hand, 134, True)]),
    (waves, 'tan', 'blue', False, -6, [((-160, 84), -1, open_hand, 170), ((-92, 296), 1, rest, -56)]),
]


def placed(body, turn):
    return at(0, 77, at(0, -70, body), turn=turn)


def figure(n):
    style, skin, dress, mirrored, turn, (left, right) = HOSTESS[n]
    behind, head = style()
    arms = []

    def both():
        (far, near), (other_far, other_near) = arm(*left), arm(*right)
        arms.append(near + at(0, 0, other_near, flip=True))
        return far + at(0, 0, other_far, flip=True)

    far = skinned(both, skin)
    near = skinned(lambda: arms[0], skin)
    body = skinned(lambda: at(0, 0, hostess_torso(True, dress, tail=False), flip=mirrored), skin)
    tail = at(0, 0, silk_tail(dress), flip=mirrored)
    return at(0, 77, at(0, -77, behind), turn=turn / 2) + tail + far + body + placed(head(), turn) + near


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
