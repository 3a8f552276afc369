"""What a seat is made of: rings, the ornaments of the VIP levels behind them, signs and lights."""
from people import *

R, MID, SIZE = 41, 80, 160     # the avatar's ring, and the middle and size that rings and ornaments share
LINE = 'stroke-linejoin="round"'


def ring(r1, r2, fill, extra=''):
    """A ring between two radii."""
    return f'<path fill-rule="evenodd" d="M{r2},0 A{r2},{r2} 0 1 0 {-r2},0 A{r2},{r2} 0 1 0 {r2},0z M{r1},0 A{r1},{r1} 0 1 0 {-r1},0 A{r1},{r1} 0 1 0 {r1},0z" fill="{fill}" {extra}/>'


def beads(r, n, size, colour, opacity=1):
    return ''.join(f'<circle cx="{r * math.sin(i / n * math.tau):.2f}" cy="{-r * math.cos(i / n * math.tau):.2f}" r="{size}" fill="{colour}" fill-opacity="{opacity}"/>' for i in range(n))


# ---------------------------------------------------------------- the rings; the avatar shows through, 75 wide

def normal():
    return ring(R - 3.8, R, 'url(#gold)') + f'<circle r="{R - 0.7}" fill="none" stroke="#fffbe0" stroke-opacity="0.6"/><circle r="{R - 3.8}" fill="none" stroke="#5a2a05" stroke-opacity="0.7"/>'


def mine():
    return (ring(R - 4, R + 3.5, 'url(#gold)') + ring(R - 2.2, R + 1.6, linear([(0, '#8ff09a'), (0.5, '#2fb457'), (1, '#14703a')])) + beads(R - 0.3, 24, 0.9, '#eaffdf', 0.9)
            + f'<circle r="{R + 2.8}" fill="none" stroke="#fffbe0" stroke-opacity="0.7"/><circle r="{R - 4}" fill="none" stroke="#5a2a05" stroke-opacity="0.7"/>')


def turn():
    halo = radial([(0, ('#ffd75e', 0)), (0.7, ('#ffd75e', 0)), (0.72, ('#ffd75e', 0.75)), (0.82, ('#ffd75e', 0.34)), (0.92, ('#ffd75e', 0.09)), (1, ('#ffd75e', 0))], '0', '0', 66, user=True)
    return (ring(R + 5, 66, halo) + ring(R + 6.6, R + 9, 'url(#gold)') + f'<circle r="{R + 8.4}" fill="none" stroke="#fffbe0" stroke-opacity="0.9"/>' + ring(R - 0.4, R + 7, '#160b34') + ring(R + 1, R + 6, '#4a3484') + normal())


def fold():
    grey = linear([(0, '#b8b0d0'), (0.5, '#7a7298'), (1, '#453f60')])
    return f'<circle r="{R - 2}" fill="#1c1238" fill-opacity="0.62"/>' + ring(R - 3.6, R, grey) + f'<circle r="{R - 3.6}" fill="none" stroke="#1a1030" stroke-opacity="0.7"/>'


# ---------------------------------------------------------------- the ornaments

FAMILY = {   # metal from light to dark, its outline, the stones
    'bronze': (['#ffe0bd', '#dd8f52', '#a35a28', '#64300f'], '#3f1c08', '#ffc46a'), 'silver': (['#ffffff', '#dbe2f4', '#98a4c8', '#58638c'], '#2c3458', '#8fd2ff'),
    'gold': (['#fff4c9', '#f7cb5c', '#cf8a20', '#94590f'], '#5a2a05', '#2fb457'), 'ruby': (['#ffb9ae', '#ee4438', '#b01a22', '#6a0a18'], '#ffd36a', '#ff5a4e'),
    'diamond': (['#ffffff', '#d2f3ff', '#7cc9f7', '#2f78d8'], '#fff0b8', '#9fe4ff'),
}
FLAME = 'M-6,3 C-10,-7 -5,-17 6,-26 C4.6,-19 9,-15 9.4,-8.6 C9.8,-3 7,2 4,4z'   # a curled leaf as on Thai gables; its tip bends outwards
FEATHER = 'M-5,3 C-9,-10 -4,-24 9,-37 C9,-28 11,-20 9.4,-11 C8.4,-4 6,1 4,4z'


def stone(x, y, r, colour, rim='#fff3c4'):
    return (f'<circle cx="{x:.1f}" cy="{y:.1f}" r="{r}" fill="{radial([(0, mix(colour, 0.5)), (0.6, colour), (1, mix(colour, -0.4))], "40%", "30%", "75%")}" stroke="{rim}" stroke-width="1.2"/>'
            f'<circle cx="{x - r * .3:.1f}" cy="{y - r * .35:.1f}" r="{r * .3:.2f}" fill="#fff"/>')


def vip(level):
    """Level 1 to 15: three steps in each of five families; every step has more leaves than the one before."""
    if not level:
        return ''
    family, step = list(FAMILY)[(level - 1) // 3], (level - 1) % 3
    metal, line, gem = FAMILY[family]
    order = list(FAMILY).index(family)
    tone = linear([(i / 3, c) for i, c in enumerate(metal)], 0, 0, 0, 1)
    gilt = linear(GOLD) if order > 2 else tone
    rim = '#5a2a05' if order > 2 else line
    s = ''
    leaves, grow = 1 + order + step, 0.56 + order * 0.07 + step * 0.05
    if order > 2:   # golden feathers behind
        for i in range(leaves - 1):
            a = 30 + i * 17
            leaf = f'<g transform="rotate({a + 8}) translate(0,-43) scale({grow * (0.8 if step < 2 else 0.88):.3f})"><path d="{FEATHER}" fill="{gilt}" stroke="{rim}" stroke-width="1.4" {LINE}/></g>'
            s += leaf + at(0, 0, leaf, flip=True)
    for i in reversed(range(leaves)):
        a = 24 + i * (17 if order > 2 else 19)
        leaf = f'<g transform="rotate({a}) translate(0,-43) scale({grow * (1 - i * 0.035):.3f})"><path d="{FLAME}" fill="{tone}" stroke="{line}" stroke-width="1.5" {LINE}/><path d="M-2,-1 C-3.6,-8 -1,-14 3.6,-19" stroke="#fff" stroke-opacity="0.6" stroke-width="1.8" fill="none" stroke-linecap="round"/></g>'
        s += leaf + at(0, 0, leaf, flip=True)
    s += ring(R - 2, R + 4 + order * 0.3, gilt, f'stroke="{rim}" stroke-width="0.9"')
    # the crest
    k = 0.52 + level * 0.027
    petals = [(-62, 22, 6.6), (62, 22, 6.6), (-34, 26, 7.4), (34, 26, 7.4), (0, 31, 8.4)] if order else [(-38, 21, 6.8), (38, 21, 6.8), (0, 26, 8)]
    crest = ''.join(f'<path d="{petal(h, w)}" transform="rotate({a})" fill="{tone}" stroke="{line}" stroke-width="1.5"/><path d="{petal(h * .55, w * .42)}" transform="rotate({a}) translate(0,-3)" fill="#fff" fill-opacity="0.4"/>' for a, h, w in petals)
    if order > 2:
        crest = ''.join(f'<path d="{petal(h, w)}" transform="rotate({a})" fill="{gilt}" stroke="{rim}" stroke-width="1.4"/>' for a, h, w in [(-48, 30, 8), (48, 30, 8), (-17, 36, 8.6), (17, 36, 8.6)]) + crest
    s += at(0, -43, crest + stone(0, -2, 4.6 + order * 0.5, gem, '#fff3c4' if order > 1 else metal[0]), k)
    if step:
        for i in range(step):
            a = math.radians(38 + i * 36)
            s += ''.join(stone(m * 44.5 * math.sin(a), -44.5 * math.cos(a), 2.3 + order * 0.22, gem) for m in (1, -1))
    if family == 'diamond':
        s += ''.join(sparkle(x, y, r) for x, y, r in [(0, -64, 6), (-50, -26, 5), (50, -26, 5)][:step + 1])
    return s


# ---------------------------------------------------------------- signs

def free():
    return (f'<circle r="{R}" fill="url(#gold)"/><circle r="{R - 3}" fill="{radial([(0, "#33226a"), (1, "#150c36")])}"/><circle r="{R - 8}" fill="none" stroke="#ffd75e" stroke-opacity="0.45" stroke-width="1.6" stroke-dasharray="5 5"/>'
            '<path d="M-3.9,-15 a3.9,3.9 0 0 1 7.8,0 V-3.9 H15 a3.9,3.9 0 0 1 0,7.8 H3.9 V15 a3.9,3.9 0 0 1 -7.8,0 V3.9 H-15 a3.9,3.9 0 0 1 0,-7.8 H-3.9z" fill="url(#gold)" stroke="#5a2a05" stroke-width="1"/>')


def arrow():
    """Its tip is at (0, 0)."""
    d = 'M0,0 L-20,-21 C-22,-24 -20,-27 -17,-27 H-9 V-43 C-9,-46 -7,-48 -4,-48 H4 C7,-48 9,-46 9,-43 V-27 H17 C20,-27 22,-24 20,-21z'
    return (f'<path d="{d}" fill="url(#gold)" stroke="#5a2a05" stroke-width="4" {LINE}/><path d="{d}" fill="url(#green)" stroke="url(#gold)" stroke-width="2.4" {LINE}/><path d="M-5.4,-40 C-5.4,-44 5.4,-44 5.4,-40 V-26 H-5.4z" fill="url(#shine)"/>')


def dealer_sign():
    return ('<circle cy="1.6" r="15" fill="#8a7a60"/><circle r="15" fill="url(#gold)"/><circle r="12.2" fill="url(#paper)" stroke="#8a5310" stroke-width="0.8"/>' + beads(13.6, 12, 0.7, '#fffbe0')
            + '<path fill-rule="evenodd" d="M-6,-7.6 H-0.6 C4.6,-7.6 7.2,-4.6 7.2,0 C7.2,4.6 4.6,7.6 -0.6,7.6 H-6z M-2.2,-4.4 V4.4 H-0.8 C1.9,4.4 3.2,2.9 3.2,0 C3.2,-2.9 1.9,-4.4 -0.8,-4.4z" fill="#b3161f"/>')


def light():
    """A cone of light that falls from (0, 0) on a seat, 340 below."""
    fall = linear([(0, ('#fff2c0', 0.06)), (0.5, ('#fff2c0', 0.3)), (0.82, ('#fff2c0', 0.6)), (1, ('#fff2c0', 0))], 0, 0, 0, 340, user=True)
    return f'<path d="M-20,0 H20 L92,340 H-92z" fill="{fall}" {blur(7, 12)}/>'


def lucky(full):
    """The place of the lucky item, 44 wide."""
    if not full:
        return (f'<circle r="21" fill="#150c36" fill-opacity="0.8" stroke="#8f86b0" stroke-width="1.6" stroke-dasharray="4 3.2"/>'
                + ''.join(f'<path d="{SUIT["h"][1]}" transform="rotate({a}) translate(0,-6.6) scale(0.5)" fill="#8f86b0" fill-opacity="0.6"/>' for a in (0, 90, 180, 270)))
    glow = radial([(0, '#fff3c0'), (0.45, '#c59af5'), (1, '#4a2296')])
    return f'<circle r="21.6" fill="url(#gold)"/><circle r="18.6" fill="{glow}" stroke="#5a2a05" stroke-width="0.8"/>' + rays(0, 0, 10, 0.25, width=0.3, length=18) + beads(20.1, 16, 0.8, '#fffbe0') + '<ellipse cy="-10" rx="12" ry="6" fill="url(#shine)" opacity="0.55"/>'


def king():
    """The ring of who holds the bank, with a crown askew."""
    return normal() + at(-25, -26, crown(0, 0, 0.4, ''), turn=-32)


def king_light():
    return spot(0, -12, 84, 74, '#ffe08a', 0.8)


def name_plate(w=132, h=42):
    return (f'<rect x="{-w / 2}" y="{-h / 2}" width="{w}" height="{h}" rx="12" fill="url(#panel)" stroke="url(#gold)" stroke-width="1.8"/>'
            f'<rect x="{-w / 2 + 2}" y="{-h / 2 + 2}" width="{w - 4}" height="{h - 4}" rx="10" fill="none" stroke="#fff" stroke-opacity="0.1"/>')


RINGS = {'normal': normal(), 'mine': mine(), 'turn': turn(), 'fold': fold()}
VIP = [vip(i) for i in range(16)]


def seated(x, y, who, level, state='normal', name='', chips=''):
    """A whole seat, to look at."""
    s = VIP[level] + portrait(0, 0, R - 3.5, who) + RINGS[state]
    if state == 'turn':
        s += f'<path d="M0,-{R + 3.5} A{R + 3.5},{R + 3.5} 0 1 1 -{R + 3.5},0" stroke="#fff12a" stroke-width="5" fill="none"/>'
    return at(x, y, s + at(0, 51, name_plate()) + text(0, 47, name or f'VIP {level}', 14, 600) + text(0, 65, chips or '12,400', 15, 800, '#ffd75e'))


if __name__ == '__main__':
    for name, body in RINGS.items():
        save(f'resources/UI/seat/{name}', [at(MID, MID, body)], SIZE, SIZE)
    for level, body in enumerate(VIP):
        save(f'resources/UI/seat/vip{level:02}', [at(MID, MID, body)] if body else [], SIZE, SIZE)
    for name, body, x, y, w, h in [('free', free(), 43, 43, 86, 86), ('sit', arrow(), 26, 52, 52, 56), ('dealer', dealer_sign(), 17, 16.5, 34, 34), ('light', light(), 110, 20, 220, 370),
                                   ('king', king(), MID, MID, SIZE, SIZE), ('king_light', king_light(), 90, 90, 180, 180),
                                   ('lucky0', lucky(False), 23, 23, 46, 46), ('lucky1', lucky(True), 23, 23, 46, 46), ('plate', name_plate(), 68, 23, 136, 46)]:
        save(f'resources/UI/seat/{name}', [at(x, y, body)], w, h)

    people = list(PLAYER)
    o = ['<rect width="1280" height="760" fill="url(#room)"/><rect y="520" width="1280" height="240" fill="url(#felt)"/>']
    o += [seated(80 + i % 8 * 160, 84 + i // 8 * 170, people[i % 10], i) for i in range(16)]
    o += [seated(80 + i * 160, 424, people[i], v, state) for i, (state, v) in enumerate([('normal', 0), ('mine', 0), ('turn', 0), ('fold', 0), ('mine', 6), ('turn', 9), ('turn', 15), ('fold', 12)])]
    o += [at(80, 620, free()), at(80, 570, arrow()), at(190, 620, dealer_sign()), at(250, 620, lucky(False)), at(310, 620, lucky(True)), at(430, 540, light(), 0.6), at(560, 620, name_plate()), at(720, 620, VIP[15]), at(880, 620, VIP[9]), at(1040, 620, VIP[2]), at(1180, 620, RINGS['turn']), at(560, 690, king_light() + portrait(0, 0, R - 3.5, 'ott') + king(), 0.9)]
    save('seats', o, 1280, 760)
