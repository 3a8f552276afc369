"""What players throw at each other: 36 things in flight, what happens where they land, and what stays on the receiver.

Each thing is a function that returns its flight picture, the frames of its hit and what stays, all drawn around (0, 0):
the flight within 34, the frames within 58, what stays within 62 around an avatar of radius 41 whose face must remain
visible and whose lower quarter is under the name plate. `EMOTES` has them in the order of their ids, with their motion.
"""
from kit import *
from people import portrait, flower
import stickers

# ---------------------------------------------------------------- tools

INK = '#2a1030'


def tri(a, b, c):
    return linear([(0, a), (0.5, b), (1, c)])


def ball(a, b, c):
    return radial([(0, a), (0.5, b), (1, c)], '40%', '26%', '82%')


def form(d, fill, edge=INK, w=2.2):
    return f'<path d="{d}" fill="{fill}" stroke="{edge}" stroke-width="{w}" stroke-linejoin="round"/>'


def disc(x, y, r, fill, edge=None, w=2, ry=None):
    line = f' stroke="{edge}" stroke-width="{w}"' if edge else ''
    return f'<ellipse cx="{x:g}" cy="{y:g}" rx="{r:g}" ry="{ry or r:g}" fill="{fill}"{line}/>'


def line(d, colour='#fff', w=3, opacity=1):
    fade = f' stroke-opacity="{opacity}"' if opacity != 1 else ''
    return f'<path d="{d}" fill="none" stroke="{colour}" stroke-width="{w}" stroke-linecap="round" stroke-linejoin="round"{fade}/>'


def gloss(d, w=3.6, opacity=0.85):
    return line(d, '#fff', w, opacity)


def polar(a, r):
    """The point at a degrees clockwise from the top."""
    return r * math.sin(math.radians(a)), -r * math.cos(math.radians(a))


def smooth(points):
    """A closed round shape through the points."""
    n, d = len(points), f'M{points[0][0]:.1f},{points[0][1]:.1f}'
    for i in range(n):
        a, b, c, e = (points[(i + j) % n] for j in (-1, 0, 1, 2))
        d += f' C{b[0] + (c[0] - a[0]) / 6:.1f},{b[1] + (c[1] - a[1]) / 6:.1f} {c[0] - (e[0] - b[0]) / 6:.1f},{c[1] - (e[1] - b[1]) / 6:.1f} {c[0]:.1f},{c[1]:.1f}'
    return d + 'z'


def around(n, r, draw, start=0, end=360, turn=True):
    """n copies on an arc: draw(i), its top outwards."""
    step = (end - start) / (n if end - start == 360 else max(n - 1, 1))
    return ''.join(at(*(round(v, 1) for v in polar(start + i * step, r)), draw(i), turn=round(start + i * step) if turn else 0) for i in range(n))


def drop(x, y, k=1, turn=0, fill='#8fdcff', edge='#1f7fc4'):
    return at(x, y, form('M0,-9 C5,-2 6.6,1 6.6,4.6 A6.6,6.6 0 0 1 -6.6,4.6 C-6.6,1 -5,-2 0,-9z', fill, edge, 1.6) + disc(-2.2, 3.6, 1.7, '#fff', ry=2.6), k, turn)


def splat(r, fill, edge, seed, arms=9, drops=5, w=2.2):
    """Something soft that has burst: arms of different length, and drops that fly off."""
    dice, points, s = random.Random(seed), [], ''
    for i in range(arms):
        a, long = (i + dice.uniform(-0.2, 0.2)) * 360 / arms, r * dice.uniform(0.78, 1)
        thick = 150 / arms * 0.42
        points += [polar(a - thick, long * 0.86), polar(a, long), polar(a + thick, long * 0.86), polar(a + 180 / arms, r * dice.uniform(0.5, 0.6))]
    for i in range(drops):
        a = i * 360 / drops + dice.uniform(10, 50)
        x, y = polar(a, min(r * 1.14 + 3, 52))
        s += at(round(x, 1), round(y, 1), f'<ellipse rx="{2.6 + r * 0.04:.1f}" ry="{4 + r * 0.06:.1f}" fill="{fill}" stroke="{edge}" stroke-width="{w * 0.7:.1f}"/>', round(dice.uniform(0.7, 1.1), 2), round(a))
    return s + form(smooth(points), fill, edge, w)


def boom(r, seed=1, colours=('#ff8a24', '#ffd23c', '#fffbe0'), points=11, edge='#a3361a'):
    """The flash of a blow."""
    s = ''
    for k, colour in zip((1, 0.78, 0.5), colours):
        dice = random.Random(seed)
        d = ''
        for i in range(points):
            for a, long in ((i, r * k * dice.uniform(0.84, 1)), (i + 0.5, r * k * 0.58)):
                x, y = polar(a * 360 / points + seed * 7, long)
                d += f'{"L" if d else "M"}{x:.1f},{y:.1f} '
        s += form(d + 'z', colour, edge if k == 1 else 'none', 2)
    return s


def streaks(r0, r1, n, colour='#fff', w=3.4, turn=0, opacity=1):
    """Lines that fly apart."""
    d = ''
    for i in range(n):
        (x, y), (u, v) = polar(i * 360 / n + turn, r0), polar(i * 360 / n + turn, r1 * (0.86 if i % 2 else 1))
        d += f'M{x:.1f},{y:.1f} L{u:.1f},{v:.1f} '
    return line(d, colour, w, opacity)


def beams(colour, n=12, r=58):
    """Rays of light that fade outwards."""
    light = radial([(0, ('#fffbe0', 0.95)), (0.55, (colour, 0.8)), (1, (colour, 0))], 0, 0, r, user=True)
    return f'<g fill="{light}">' + ''.join(f'<path d="M-{r * 0.03:.1f},0 L-{r * 0.15:.1f},-{r} H{r * 0.15:.1f} L{r * 0.03:.1f},0z" transform="rotate({i * 360 / n:g})"/>' for i in range(n)) + '</g>'


STAR = 'M0,-10 L2.9,-3.6 9.9,-2.8 4.8,1.9 6.1,8.8 0,5.4 -6.1,8.8 -4.8,1.9 -9.9,-2.8 -2.9,-3.6z'
HEART = 'M0,10 C-4,6 -12,2 -12,-5 C-12,-9.6 -8.8,-12 -5.8,-12 C-3,-12 -1,-10.4 0,-7.6 C1,-10.4 3,-12 5.8,-12 C8.8,-12 12,-9.6 12,-5 C12,2 4,6 0,10z'
PARTY = ('#ff4f6d', '#ffd23c', '#3fc8ff', '#5fe06f', '#c48bff', '#ff9a3c')


YELLOW, LOVE = tri('#fff9b8', '#ffd52e', '#f59a12'), ball('#ff9c90', '#ee3540', '#a10f2c')


def star(x, y, k=1, turn=0):
    return at(x, y, form(STAR, YELLOW, '#8a4208', 1.8), k, turn)


def heart(x, y, k=1, turn=0, shine=True):
    return at(x, y, form(HEART, LOVE, '#7d0f22', 1.9) + (disc(-5.6, -6.6, 2.8, '#fff', ry=2.1) if shine else ''), k, turn)


def confetti(seed, n, r0, r1, colours=PARTY, size=1.0):
    dice, s = random.Random(seed), ''
    kinds = ('<rect x="-3.4" y="-2.2" width="6.8" height="4.4" rx="0.8" fill="{}"/>', '<circle r="2.8" fill="{}"/>',
             '<path d="M-6,2 C-4,-5 -1,5 1,0 C2,-4 5,-2 6,1" fill="none" stroke="{}" stroke-width="2.6" stroke-linecap="round"/>')
    for i in range(n):
        x, y = polar(i * 360 / n + dice.uniform(-14, 14), dice.uniform(r0, r1))
        s += at(round(x, 1), round(y, 1), kinds[dice.choice((0, 0, 1, 2))].format(colours[i % len(colours)]), round(size * dice.uniform(0.85, 1.25), 2), dice.randrange(180))
    return s


def cloud(x, y, k=1, fill='#ffffff', edge='#9a90b8', flip=False, opacity=1):
    return at(x, y, form('M-11,9 C-22,9 -22,-5 -12,-6 C-11,-17 5,-18 8,-9 C19,-12 23,7 12,9z', fill, edge, 1.8), k, flip=flip, opacity=opacity)


def cap(fill, edge, drips, half=66, thick=12, r=44):
    """Something that has run over the head: from rim to rim, with drips (x, how far down, width)."""
    left, right = polar(-half, r), polar(half, r)
    points = [polar(a, r + (1.6 if i % 2 else 0)) for i, a in enumerate(range(-half, half + 1, 22))]
    for x, y, w in sorted(drips, reverse=True):
        top = -math.sqrt(max(r * r - x * x, 0)) + thick
        points += [(x + w * 0.9, top + 1), (x + w * 0.5, (top + y) / 2), (x + w * 0.42, y - w * 0.3), (x, y), (x - w * 0.42, y - w * 0.3), (x - w * 0.5, (top + y) / 2), (x - w * 0.9, top + 1)]
    return form(smooth(points), fill, edge)


def bubbles(seed, n, r0, r1, a0=0, a1=360):
    dice, s = random.Random(seed), ''
    for i in range(n):
        x, y = polar(a0 + (a1 - a0) * (i + dice.random()) / n, dice.uniform(r0, r1))
        r = dice.uniform(2, 4.6)
        s += f'<circle cx="{x:.1f}" cy="{y:.1f}" r="{r:.1f}" fill="#fff" fill-opacity="0.45" stroke="#fff" stroke-width="1.2"/>'
    return s


# ---------------------------------------------------------------- 0 to 11

def egg():
    white, shell = ball('#ffffff', '#fdfaf0', '#dcd3c4'), ball('#fffaf0', '#ffdfb6', '#cf9460')
    yolk = ball('#fff0a0', '#ffb91f', '#e07a10')
    whole = form('M0,-31 C14,-31 25,-10 25,5 C25,20 14,30 0,30 C-14,30 -25,20 -25,5 C-25,-10 -14,-31 0,-31z', shell, '#8a5430')
    fly = whole + gloss('M-14,-6 C-12,-15 -8,-21 -3,-23') + ''.join(disc(x, y, r, '#b9743f') for x, y, r in ((8, -4, 2), (13, 6, 1.6), (3, 10, 1.8), (-8, 14, 1.5), (10, 17, 1.7), (-13, 6, 1.4)))
    half = form('M-21,0 l6,6 7,-7 7,8 8,-8 7,7 7,-6 C21,-16 12,-27 0,-27 C-12,-27 -21,-16 -21,0z', shell, '#8a5430') + gloss('M-13,-8 C-11,-15 -7,-19 -3,-21', 3)

    def yellow(x, y, r):
        return disc(x, y, r, yolk, '#b55a0c', 1.8) + disc(x - r * 0.35, y - r * 0.4, r * 0.28, '#fff')
    return (at(0, 0, fly, turn=22), [
        boom(46, 2) + at(0, 0, whole + line('M-20,-4 L-9,3 L-3,-7 L6,4 L12,-5 L22,2', '#8a5430', 3), 0.95, 22),
        at(-34, -28, half, 0.7, -50) + at(34, -24, half, 0.7, 48) + splat(43, white, '#b3a48c', 3) + yellow(3, -2, 16),
        splat(52, white, '#b3a48c', 3, drops=6) + form('M-12,26 C-12,44 -4,50 -2,40 L4,24z', white, '#b3a48c') + yellow(3, 6, 17) + form('M-6,18 C-4,34 6,34 9,19z', yolk, 'none')],
        cap(white, '#b3a48c', [(-33, -4, 9), (-17, -18, 8), (4, -22, 8), (27, 2, 10)]) + yellow(-13, -36, 10) + at(17, -39, half, 0.66, 20))


def mallet():
    """A toy hammer that squeaks."""
    red, yellow = tri('#ff9a86', '#e8352c', '#9c1420'), tri('#fff2a6', '#ffc62b', '#c87d10')
    tool = (f'<rect x="-5" y="-6" width="10" height="38" rx="5" fill="{linear([(0, "#8fd2ff"), (0.5, "#2b86e0"), (1, "#124a9a")], 0, 0, 1, 0)}" stroke="#0d2f66" stroke-width="2"/>'
            + form('M-17,-27 H17 V-3 H-17z', red, '#6d0f18') + line('M-10,-25 V-5 M-3.4,-25 V-5 M3.4,-25 V-5 M10,-25 V-5', '#6d0f18', 1.8, 0.65)
            + ''.join(f'<rect x="{x}" y="-30" width="13" height="30" rx="5" fill="{yellow}" stroke="#7a430c" stroke-width="2.2"/>' for x in (-29, 16)) + gloss('M-25,-24 H-21 M-11,-23.4 H10 M20,-24 H24', 3.2, 0.75))
    bump = form('M-15,6 C-16,-16 16,-16 15,6z', ball('#ffd0c0', '#ff8f86', '#d2444c'), '#8c2430') + at(1, -5, ''.join(f'<rect x="-9" y="-3" width="18" height="6" rx="3" fill="#ffe3bd" stroke="#a8733f" stroke-width="1.2" transform="rotate({a})"/>' for a in (-45, 45)))
    return (at(-3, 3, tool, 0.95, 32), [
        at(-8, 14, boom(38, 3)) + at(14, -14, tool, 1.1, -58),
        boom(56, 4) + ''.join(star(x, y, 1.1, t) for x, y, t in ((-34, -30, -14), (36, -28, 16), (0, -6, 0))),
        at(0, -12, bump, 1.15) + ''.join(star(x, y, k, t) for x, y, k, t in ((-42, -6, 1.1, -14), (-20, -40, 0.9, 10), (22, -40, 1.1, -8), (44, -4, 0.9, 16), (0, 20, 1.2, 0)))],
        at(4, -41, bump, 0.95) + ''.join(star(x, y, k, t) for x, y, k, t in ((-34, -35, 0.85, -14), (-16, -51, 0.6, 10), (30, -44, 0.7, 8), (43, -22, 0.9, 16))))


def slipper():
    sole = 'M0,-33 C12,-33 18,-23 16.6,-11 C15.6,-3 12,3 13,13 C14,25 8,33 0,33 C-8,33 -14,25 -13,13 C-12,3 -15.6,-3 -16.6,-11 C-18,-23 -12,-33 0,-33z'
    strap = 'M0,-19 C-2,-9 -8,-1 -13,5 M0,-19 C2,-9 8,-1 13,5'
    shoe = (at(3, 3, form(sole, '#124a9a', '#0a2a5c')) + form(sole, tri('#ffffff', '#eef6ff', '#c3d4ea'), '#0a2a5c') + line('M-8,16 H8 M-8.6,21 H8.6 M-7,26 H7', '#8fb0d8', 1.8)
            + line(strap, '#0a2a5c', 9.4) + line(strap, '#2b86e0', 5.8) + line('M-1.6,-15 C-3.4,-8 -8,-2 -11,2', '#bfe4ff', 1.8) + disc(0, -19, 4, '#8fd2ff', '#0a2a5c', 1.6))
    mark = f'<g fill="#e8203a" fill-opacity="0.62">{form(sole, "#e8203a", "#b00d28", 2.6)}</g>' + line('M-10,-18 H10 M-12,-11 H12 M-10,-4 H10 M-9,10 H9 M-10,17 H10 M-8,24 H8', '#ffc9c0', 2.6, 0.9)
    return (at(0, 0, shoe, 0.93, 34), [
        line('M-50,-10 C-46,-36 -24,-50 0,-50 M-40,-4 C-36,-24 -20,-36 -4,-38', '#fff', 4, 0.8) + at(8, 2, shoe, 1.25, 62),
        boom(56, 5, ('#ff5a4c', '#ffd23c', '#fffbe0')) + at(0, 0, shoe, 1.05, 12),
        at(0, 0, mark, 1.1, 12) + streaks(42, 56, 12, '#ffd23c', 4)],
        at(-28, 2, mark, 0.56, -16) + star(-40, -28, 0.7, -12) + star(-26, -41, 0.5, 10))


def zap(a, r0, r1, w=5, colours=('#1c5fd0', '#d8f6ff'), seed=1):
    dice, d = random.Random(seed * 97 + a), ''
    for i in range(5):
        x, y = polar(a + (dice.uniform(7, 13) * (-1) ** i if 0 < i < 4 else 0), r0 + (r1 - r0) * i / 4)
        d += f'{"L" if d else "M"}{x:.1f},{y:.1f} '
    return line(d, colours[0], w) + line(d, colours[1], w * 0.45)


def lightning():
    yellow = tri('#fffbc8', '#ffe02e', '#ff9a10')
    bolt = form('M5,-4 L-12,15 H-1.6 L-8,34 L16,8 H5 L14,-4z', yellow, '#8a4208')
    storm = form('M-20,4 C-34,4 -35,-13 -22,-14 C-21,-28 -3,-32 4,-22 C12,-31 28,-24 25,-12 C36,-10 34,4 22,4z', ball('#b7b4f0', '#6a62b8', '#332a70'), '#1a1240') + gloss('M-16,-16 C-14,-22 -9,-24 -5,-23', 3.2, 0.7)
    long = form('M8,-58 L-16,-14 H-3 L-18,20 H-5 L-14,52 L24,6 H9 L26,-28 H10 L24,-58z', yellow, '#8a4208', 2.6)
    spikes = [polar(a, r) for i in range(9) for a, r in ((-64 + i * 16, (52, 59, 55)[i % 3]), (-56 + i * 16, 41))][:-1]
    frizz = 'M' + ' L'.join(f'{x:.1f},{y:.1f}' for x, y in spikes) + ' C26,-34 12,-30 0,-29 C-12,-30 -26,-34 -37,-24z'
    return (bolt + storm, [
        spot(0, 0, 56, 56, '#9fe4ff', 0.8) + long,
        boom(44, 7, ('#2b6fe0', '#8fe0ff', '#ffffff'), 13, '#123a8a') + ''.join(zap(a, 30, 57, 6) for a in range(0, 360, 45)),
        ''.join(zap(a, 34, 56, 5, seed=2) for a in range(20, 380, 60)) + ''.join(cloud(x, y, k, '#6d6680', '#38304a', opacity=0.9) for x, y, k in ((-14, -8, 1), (16, -14, 0.8), (4, 12, 0.7)))],
        form(frizz, tri('#a892e0', '#5a4596', '#2c2054'), '#170e2e') + ''.join(zap(a, 42, 58, 4, seed=3) for a in (-104, -80, 80, 104)) + disc(-27, 8, 7, '#1a1028', ry=3.6).replace('/>', ' fill-opacity="0.45"/>') + disc(28, 3, 6, '#1a1028', ry=3.4).replace('/>', ' fill-opacity="0.45"/>'))


def cup():
    sun = beams('#ffe27a')
    flag = lambda i: form('M-8,-7 H8 L0,11z', tri(*(('#ff9c90', '#ee3540', '#a10f2c'), ('#bfeaff', '#3f9cf0', '#1a5cb0'), ('#c9f7c0', '#3fc05a', '#157a34'), ('#e6ccff', '#9a5be0', '#5a2aa0'))[i % 4]), INK, 1.6)
    # Bunting: leaves of gold are the winner's alone.
    cord = f'<path d="M{polar(-122, 50)[0]:.1f},{polar(-122, 50)[1]:.1f} A50,50 0 1 1 {polar(122, 50)[0]:.1f},{polar(122, 50)[1]:.1f}" fill="none" stroke="{INK}" stroke-width="2.4"/>'
    bunting = cord + around(13, 48, lambda i: at(0, 0, flag(i), 0.86), -116, 116)
    return (at(0, 0, trophy(0, 0, 1.6)) + sparkle(21, -22, 9), [
        spot(0, 0, 54, 54, '#ffe27a', 0.9) + trophy(0, 0, 1.9),
        spot(0, 0, 58, 58, '#fff3b0', 0.9) + sun + trophy(0, 0, 2.1) + confetti(4, 14, 40, 54),
        at(0, 0, sun, turn=15, opacity=0.6) + trophy(0, 0, 2) + confetti(5, 18, 46, 55) + sparkle(-30, -28, 13) + sparkle(32, -20, 10)],
        bunting + trophy(38, -32, 0.78) + sparkle(52, -46, 6))


def nail():
    steel = linear([(0, '#6c7690'), (0.3, '#ffffff'), (0.6, '#aab6cc'), (1, '#566078')], 0, 0, 1, 0)
    one = form('M-6.4,-22 H6.4 V16 L0,33 L-6.4,16z', steel, '#2c3448') + line('M-4,-11 H4 M-4,-6 H4', '#566078', 1.6) + form('M-17,-27 V-22 C-17,-17 17,-17 17,-22 V-27z', steel, '#2c3448') + disc(0, -27, 17, tri('#ffffff', '#dbe4f2', '#a3b0c8'), '#2c3448', 2.2, 5.4)
    wood = tri('#e0a066', '#b5713a', '#7a431c')
    head = disc(0, 0, 4.6, ball('#ffffff', '#b4c0d4', '#5c667e'), '#2c3448', 1.4)

    def plank(nails, w=44):
        return (form(f'M{-w},-10 L{-w + 5},-3 L{-w - 1},3 L{-w + 4},10 H{w - 3} L{w},4 L{w - 5},-2 L{w},-10z', wood, '#4a2408') + line(f'M{-w + 9},-4 C{-w * 0.4},-7 {w * 0.2},-1 {w - 12},-4 M{-w + 9},4 C{-w * 0.3},2 {w * 0.3},7 {w - 10},4', '#6b3a17', 1.5, 0.7)
                + ''.join(at(x, 0, head) for x in nails))
    return (f'<g transform="rotate(24) scale(1.25,0.98)">{one}</g>', [
        at(0, -28, streaks(20, 30, 9, '#ffd23c', 4, 12)) + at(0, -4, one, 1.1) + at(0, 30, plank((), 50)),
        at(0, -6, boom(36, 4)) + at(0, 14, one, 1.1) + at(0, 30, plank((), 50)),
        streaks(24, 54, 12, '#ffd23c', 4, 15) + at(0, 6, plank((-34, 34), 52), turn=-6)],
        at(0, -27, plank((-29, 29), 42), turn=-7))


def wrapped(colour, dark):
    return (''.join(form(f'M{m * 8},0 L{m * 17},-7 L{m * 15},0 L{m * 17},7z', colour, dark, 1.6) for m in (-1, 1)) + disc(0, 0, 9, ball('#ffffff', colour, dark), dark, 1.8) + line('M-4,-6 C-1,-2 -1,2 -4,6 M3,-7 C6,-2 6,2 3,7', '#fff', 2, 0.85))


def lollipop():
    sweets = [wrapped(*c) for c in (('#ff5f9c', '#a3184e'), ('#ffc62b', '#a8620c'), ('#44c4ff', '#12609c'), ('#6fdc66', '#1d7a30'))]
    wedges = ''
    for i, colour in enumerate(('#ff3f7f', '#fff', '#ffd23c', '#fff') * 2):
        (x, y), (u, v), (a, b), (c, d) = polar(i * 45, 21), polar(i * 45 + 45, 21), polar(i * 45 - 42, 13), polar(i * 45 + 3, 13)
        wedges += f'<path d="M0,0 Q{a:.1f},{b:.1f} {x:.1f},{y:.1f} A21,21 0 0 1 {u:.1f},{v:.1f} Q{c:.1f},{d:.1f} 0,0z" fill="{colour}"/>'
    pop = ('<rect x="-2.8" y="8" width="5.6" height="28" rx="2.8" fill="#fffdf4" stroke="#9a7a5c" stroke-width="1.6"/>' + at(0, -10, disc(0, 0, 22.6, '#a3184e') + wedges + disc(0, 0, 21, 'url(#chipshine)') + gloss('M-14,-6 C-12,-12 -8,-15 -3,-16'))
           + form('M0,15 L-11,9 V21z M0,15 L11,9 V21z', '#44c4ff', '#12609c', 1.8) + disc(0, 15, 3.2, '#8fe0ff', '#12609c', 1.4))
    return (at(0, 0, pop, 0.98, 16), [
        boom(44, 3, ('#ff5f9c', '#ffc0dc', '#fff'), edge='#a3184e') + at(0, 0, pop, 1.1, -8),
        around(8, 32, lambda i: at(0, 0, sweets[i % 4], 1.05, i * 40)) + at(0, 2, pop, 0.7, 10),
        around(8, 46, lambda i: at(0, 0, sweets[(i + 1) % 4], 0.95, i * 70), 20, 380) + ''.join(heart(x, y, 0.6) for x, y in ((-12, -14), (16, -4), (-4, 18)))],
        at(39, -2, pop, 0.62, 22) + at(-40, -10, sweets[1], 0.85, -50) + at(-30, -33, sweets[2], 0.8, 30) + at(-42, 11, sweets[0], 0.8, 12))


def soda():
    """A can that was shaken."""
    can, fizz = linear([(0, '#3a1f9a'), (0.25, '#a586ff'), (0.6, '#6a3fe0'), (1, '#331a80')], 0, 0, 1, 0), tri('#ffe0a0', '#ffa02e', '#e06a10')
    body = (form('M-15,-12 L-12,-17 H12 L15,-12 V26 L12,31 H-12 L-15,26z', can, '#1c0e50') + disc(0, -17, 12, '#dfe6f4', '#4c5470', 1.8, 3.4) + f'<path d="M-14,-8 H14 M-14,23 H14" stroke="#dfe6f4" stroke-opacity="0.7" stroke-width="2"/>'
            + disc(0, 8, 10, '#ffa02e', '#fff', 2.4) + line('M0,-1 V17 M-8,3.4 L8,12.6 M8,3.4 L-8,12.6', '#fff3c8', 1.8) + gloss('M-10,-6 V20', 3, 0.6))
    spray = form('M-7,-17 C-12,-22 -18,-22 -21,-15 C-23,-24 -17,-31 -8,-29 C-8,-36 -3,-40 2,-42 C1,-37 3,-33 5,-30 C11,-34 20,-31 22,-21 C17,-25 11,-23 7,-17z', tri('#fffdf0', '#ffdf9c', '#ff9c2a'), '#a8500c', 1.8)
    return (at(2, 6, spray + body + disc(-16, -35, 2.8, '#ffc46a', '#a8500c', 1.2) + disc(15, -40, 2.4, '#ffc46a', '#a8500c', 1.2), 0.86, 12), [
        splat(40, fizz, '#a8500c', 8) + at(6, 0, body, 1.05, 150) + bubbles(1, 8, 30, 48),
        splat(50, fizz, '#a8500c', 9, drops=7) + splat(33, '#fff0d0', 'none', 10, drops=0) + bubbles(2, 14, 12, 50),
        splat(54, fizz, '#a8500c', 9, 8, 6) + bubbles(3, 20, 8, 54)],
        cap(fizz, '#a8500c', [(-35, 6, 8), (-22, -16, 7), (-4, -24, 7), (15, -18, 7), (33, 0, 9)]) + bubbles(4, 11, 36, 52, -70, 70) + at(30, -40, body, 0.5, 112))


def pompom():
    def ball_of(a, b, dark):
        s = disc(0, 0, 24, dark)
        for ring, (n, r, w) in enumerate(((18, 31, 4.6), (14, 23, 4.6), (9, 14, 4.4))):
            s += ''.join(f'<path d="{petal(r, w)}" transform="rotate({i * 360 / n + ring * 9:.0f})" fill="{(a, b, "#fff")[(i + ring) % (3 if i % 4 == 0 else 2)]}" stroke="{dark}" stroke-width="1"/>' for i in range(n))
        return again(s)
    pink, blue = ball_of('#ff5f9c', '#ffd23c', '#9c1c56'), ball_of('#3fb8ff', '#fff3a0', '#14508c')
    handle = '<rect x="-4" y="20" width="8" height="15" rx="4" fill="url(#gold)" stroke="#7a430c" stroke-width="1.8"/>'
    grip = '<rect x="-5.5" y="18" width="11" height="34" rx="5.5" fill="url(#gold)" stroke="#7a430c" stroke-width="2.6"/>'
    return (at(14, -10, grip + blue, 0.6, -22) + at(-13, -7, grip + pink, 0.66, 22), [
        at(-18, 0, pink, 1, -20) + at(20, 0, blue, 1, 20),
        streaks(44, 57, 14, '#ffd23c', 4) + at(-23, -12, pink, 1, 10) + at(23, -12, blue, 1, -10) + star(0, 24, 1.5),
        confetti(8, 16, 40, 55) + at(-26, 10, pink, 0.9, -10) + at(26, 10, blue, 0.9, 20) + star(0, -26, 1.6) + star(-24, -36, 0.8, -14) + star(24, -36, 0.8, 14)],
        at(-40, 10, handle + pink, 0.6, -24) + at(40, 10, handle + blue, 0.6, 24) + star(-24, -42, 0.6, -10) + star(0, -50, 0.8) + star(24, -42, 0.6, 10))


def smiley():
    """A sticker whose corner comes off."""
    face = ball('#fff6a0', '#ffd21f', '#f09a10')
    look = disc(-9, -7, 3.6, '#5a2a05', ry=5.2) + disc(9, -7, 3.6, '#5a2a05', ry=5.2) + form('M-15,3 C-10,19 8,20 14,4 C5,8 -6,8 -15,3z', '#7a1f2c', '#5a2a05', 1.6) + disc(-18, 2, 3.4, '#ff8a5c') + gloss('M-18,-13 C-14,-20 -8,-23 -2,-23', 3.4)
    main = 'M31.6,4 A32,32 0 1 0 4,31.6z'
    one = form(main, '#fff', '#8a80a8', 1.6) + f'<path d="M25,4.5 A26,26 0 1 0 4.5,25z" fill="{face}"/>' + look + form('M31.6,4 C18,4 5,16 4,31.6 C16,29 29,17 31.6,4z', linear([(0, '#ffffff'), (0.5, '#d8d0ea'), (1, '#f6f2ff')], 0, 0, 1, 1), '#8a80a8', 1.6)

    def tag(shape, colour, dark, k=1):
        return f'<path d="{shape}" fill="#fff" stroke="#fff" stroke-width="8" stroke-linejoin="round"/>' + form(shape, colour, dark, 1.4)
    tags = [tag(STAR, '#3fb8ff', '#14508c'), tag(HEART, '#ff4f7d', '#9c1c46'), tag(STAR, '#8be04f', '#2c7a1c')]
    return (at(0, 0, one, 0.96, -10), [
        streaks(38, 56, 12, '#fff', 4) + at(0, 0, one, 1.2, -14),
        at(0, 0, one, 1.05, 4) + around(3, 43, lambda i: at(0, 0, tags[i], 1.2), 20, 380, False),
        at(0, 0, one, 1, 0) + around(6, 44, lambda i: at(0, 0, tags[i % 3], 1.1), 0, 360, False)],
        at(-31, -28, one, 0.5, -16) + at(33, -24, tags[1], 1.05, 14) + at(41, 4, tags[0], 0.95, -8) + at(-43, 4, tags[2], 0.9, 10))


def popper():
    cone = (form('M-17,-4 L0,34 L17,-4z', tri('#ff8aa6', '#f0335c', '#a81440'), '#6d0c2c') + f'<path d="M-13.4,4 L13.4,4 L10.2,11 H-10.2z M-7,18 H7 L4,25 H-4z" fill="#ffd23c"/>' + disc(0, -4, 17, '#5a0c24', '#ffd23c', 3.2, 5))
    out = line('M-3,-7 C-16,-14 -2,-20 -12,-29 M4,-7 C14,-12 4,-20 14,-26', '#3fc8ff', 3.4) + line('M0,-8 C6,-16 -6,-20 0,-32', '#5fe06f', 3.4) + ''.join(f'<rect x="-3" y="-2" width="6" height="4.4" fill="{c}" transform="translate({x},{y}) rotate({t})"/>' for x, y, t, c in ((-21, -19, 30, '#ffd23c'), (-7, -17, 60, '#ff4f6d'), (9, -16, 10, '#fff'), (22, -16, 50, '#c48bff'), (7, -31, 20, '#ff9a3c'), (-20, -32, 0, '#ff4f6d'), (20, -30, 70, '#ffd23c')))
    hat = (form('M-17,4 L3,-33 L18,4 C8,9 -8,9 -17,4z', tri('#c9a2ff', '#7a45d6', '#43208f'), '#2c1266') + ''.join(disc(x, y, 2.8, c) for x, y, c in ((-5, -3, '#ffd23c'), (6, -8, '#ff6f9c'), (1, -19, '#5fe0ff'), (11, 1, '#5fe06f'))) + disc(3, -34, 5.4, '#ffd23c', '#a8620c', 1.6))
    return (at(-2, 2, at(0, 2, cone, 1.1) + out, 0.9, 30), [
        boom(36, 5, ('#ff5f9c', '#ffd23c', '#fff')) + confetti(1, 18, 22, 40),
        confetti(2, 34, 14, 52, size=1.25) + streaks(26, 42, 12, '#fff', 3),
        confetti(3, 30, 20, 55, size=1.15)],
        at(-2, -35, hat, 0.76, -8) + ''.join(line(d, c, 3.2) for d, c in (('M-38,-18 C-50,-10 -36,-4 -46,4 C-52,10 -42,14 -44,20', '#ff4f6d'), ('M38,-18 C50,-10 36,-4 46,4 C52,10 42,14 44,20', '#3fc8ff'))) + confetti(6, 7, 44, 50))


def tadpoles():
    """Tadpoles, and the frog that one of them becomes."""
    green = ball('#e4ffa8', '#6fd038', '#257c20')
    one = (form('M-8,5 C-13,15 3,19 -4,28 C-6,32 -10,34 -14,34 C-4,40 9,34 8,23 C7,16 10,12 8,5z', tri('#a8ee6c', '#d4ffa0', '#86d850'), '#17501a', 1.8) + disc(0, -4, 15, green, '#17501a', 2.2, 14)
           + ''.join(disc(m * 6.6, -9, 5.6, '#fff', '#17501a', 1.4) + disc(m * 6, -9.6, 2.9, '#0c2c10') + disc(m * 11, -1.4, 2.4, '#ff9a9a') for m in (-1, 1)) + line('M-4.4,0 C-2,3.6 2,3.6 4.4,0', '#17501a', 2))
    water = ball('#e0f8ff', '#7fd4ff', '#2f8fd8')
    frog = (''.join(disc(m * 17, 8, 9, green, '#17501a', 2, 6) for m in (-1, 1)) + form('M-19,6 C-22,-14 22,-14 19,6 C16,15 -16,15 -19,6z', green, '#17501a') + ''.join(disc(m * 10, -10, 7.4, green, '#17501a') + disc(m * 10, -10.6, 4.6, '#fff') + disc(m * 9, -10, 2.4, '#0c2c10') for m in (-1, 1))
            + line('M-11,2 C-6,9 6,9 11,2', '#17501a', 2.4) + disc(-15, 2, 2.8, '#ff9a9a') + disc(15, 2, 2.8, '#ff9a9a'))
    return (at(0, 0, disc(0, 0, 32, radial([(0, ('#e8fbff', 0.25)), (0.7, ('#7fd6ff', 0.55)), (1, ('#2a8fe0', 0.95))]), '#d8f6ff', 2.4)) + gloss('M-23,-9 C-20,-18 -14,-23 -7,-25', 4) + at(4, -8, one, 0.95, 26), [
        splat(44, water, '#1c62a8', 4) + ''.join(at(x, y, one, 0.85, t) for x, y, t in ((-16, -12, -30), (16, -10, 40), (0, 14, 170))),
        splat(34, water, '#1c62a8', 6) + around(6, 38, lambda i: at(0, 0, one, 0.66, 12 * (-1) ** i)),
        around(7, 47, lambda i: at(0, 2, one, 0.5, 20 * (-1) ** i), 12, 372) + at(0, 2, frog, 1.2)],
        at(2, -43, frog, 0.8, 4) + at(-42, -4, one, 0.52, 20) + at(43, 2, one, 0.52, -24) + drop(-36, -28, 0.7, -20) + drop(37, -26, 0.6, 20))


# ---------------------------------------------------------------- 12 to 23

def tomato():
    red, flesh = ball('#ffa088', '#ee3524', '#9c1010'), tri('#ff8a70', '#f03c28', '#c01c14')
    leaves = at(0, -19, ''.join(f'<path d="{petal(17, 4.6)}" transform="rotate({a})" fill="#4fbf3a" stroke="#1c5c18" stroke-width="1.8"/>' for a in (-100, -58, 58, 100, 180)) + line('M0,0 C1,-5 3,-8 6,-11', '#1c5c18', 6.4) + line('M0,0 C1,-5 3,-8 6,-11', '#6fdc56', 3))
    whole = form('M0,-18 C11,-26 32,-20 32,4 C32,22 17,31 0,31 C-17,31 -32,22 -32,4 C-32,-20 -11,-26 0,-18z', red, '#6d0c10') + gloss('M-24,2 C-24,-8 -20,-14 -14,-15', 4.2)

    def seeds(seed, n, r):
        dice = random.Random(seed)
        return ''.join(at(*(round(v, 1) for v in polar(i * 360 / n, dice.uniform(r * 0.3, r))), '<ellipse rx="2.2" ry="3.6" fill="#ffe08a" stroke="#c8781c" stroke-width="0.8"/>', turn=i * 47) for i in range(n))
    return (whole + leaves, [
        splat(44, flesh, '#7d0c10', 21, 12, 6) + at(0, 0, whole, 0.95) + at(0, 8, leaves, 0.95),
        splat(52, flesh, '#7d0c10', 22, 10, 7) + splat(30, '#ff9a7c', 'none', 23, drops=0) + seeds(1, 14, 34) + at(8, -14, leaves, 0.9, 30),
        splat(54, flesh, '#7d0c10', 22, 10, 5) + form('M-20,24 C-22,44 -10,52 -8,36 L-2,24z M10,26 C10,40 20,46 21,32 L24,20z', flesh, '#7d0c10', 1.8) + seeds(2, 14, 36)],
        cap(flesh, '#7d0c10', [(-36, 14, 9), (-21, -15, 7), (-5, -24, 7), (14, -17, 7), (32, -6, 8)]) + at(0, 0, ''.join(at(x, y, '<ellipse rx="1.8" ry="3" fill="#ffe08a"/>', turn=t) for x, y, t in ((-30, -24, 30), (-18, -32, -20), (-3, -35, 60), (18, -32, 10), (30, -22, -40), (-36, -6, 0)))) + at(6, -30, leaves, 0.75, 12))


def love():
    pink = [(-46, -8, 0.7, -30), (-37, -30, 0.95, -24), (-17, -47, 0.75, -10), (8, -50, 1.05, 6), (32, -38, 0.8, 20), (46, -14, 1, 28), (-43, 14, 0.55, -16), (45, 12, 0.6, 14)]
    return (heart(0, 3, 2.55), [
        spot(0, 0, 56, 56, '#ff9cc0', 0.9) + heart(0, 2, 3.6),
        streaks(46, 57, 12, '#ffc0dc', 4.4) + heart(0, 4, 3.2) + heart(-36, -30, 0.9, -20) + heart(36, -28, 1, 18),
        spot(0, 0, 50, 50, '#ff9cc0', 0.6) + heart(0, 6, 2.2) + ''.join(heart(x, y, k, t) for x, y, k, t in ((-38, -12, 1.2, -20), (-22, -40, 0.9, -8), (10, -44, 1.2, 8), (40, -20, 1, 22), (-36, 26, 0.8, -8), (38, 22, 0.9, 12)))],
        ''.join(heart(*p) for p in pink))


MARIGOLD = again(disc(0, 0, 10, '#f08a10') + ''.join(disc(*(round(v, 1) for v in polar(i * 360 / n + r * 9, r * 0.72)), round(r * 0.42, 1), c, '#a84f08', 1)
                                                    for r, n, c in ((13, 11, '#f08a10'), (9, 9, '#ffae1f'), (5, 7, '#ffd04a')) for i in range(n)) + disc(0, 0, 3.4, '#ffe27a'))


def marigold(x, y, k=1):
    return at(x, y, MARIGOLD, k)


def garland():
    """A wreath of jasmine, given to say thanks."""
    bud = again(form('M0,9 C-6,6 -5,-4 0,-10 C5,-4 6,6 0,9z', tri('#ffffff', '#fffdf0', '#dfe6c4'), '#7f9060', 1.4))
    tassel = (''.join(line(f'M0,0 L{x},14', '#fffdf0', 3.4) + disc(x * 1.1, 17, 3, '#ff6f9c', '#a3184e', 1) for x in (-6, 0, 6)) + disc(0, 0, 5.6, ball('#ff9cb8', '#e8305c', '#901038'), '#6d0c2c', 1.4))
    wreath = around(15, 20, lambda i: at(0, 0, bud, 1))
    ring = around(30, 44, lambda i: at(0, 0, bud, 0.8))
    beads = ''.join(disc(*(round(v, 1) for v in polar(a, 22)), 4.6, ball('#ffffff', '#fffbe8', '#d9dcb8'), '#8a9a68', 1.2) for a in range(0, 360, 24))
    return (at(0, -7, beads + at(0, 27, tassel, 0.86) + marigold(0, 20, 0.74) + marigold(0, -22, 0.5) + marigold(-20, -8, 0.42) + marigold(20, -8, 0.42), 0.92), [
        spot(0, 0, 56, 56, '#fff6cf', 0.8) + at(0, -6, wreath + marigold(0, 19, 0.9), 1.6),
        streaks(52, 58, 16, '#ffe27a', 4) + at(0, 0, ring) + marigold(0, -44, 0.8) + marigold(0, 44, 0.8),
        at(0, 0, ring) + ''.join(marigold(*(round(v) for v in polar(a, 44)), 0.75) for a in (0, 90, 180, 270)) + ''.join(flower(x, y, 0.42, t) for x, y, t in ((-18, -14, 0), (16, -20, 30), (4, 16, 60)))],
        ring + ''.join(marigold(*(round(v, 1) for v in polar(a, 44)), k) for a, k in ((0, 0.78), (-62, 0.62), (62, 0.62), (-124, 0.7), (124, 0.7))) + at(-37, 31, tassel, 0.9) + at(37, 31, tassel, 0.9))


def kiss():
    lips = (form('M-31,-2 C-22,-9 -14,-19 -7,-18 C-4,-18 -2,-16 0,-14 C2,-16 4,-18 7,-18 C14,-19 22,-9 31,-2 C20,2 -20,2 -31,-2z', tri('#ff8fb0', '#f0285c', '#b80f3e'), '#6d0826')
            + form('M-31,-2 C-20,20 -8,24 0,24 C8,24 20,20 31,-2 C20,5 -20,5 -31,-2z', tri('#d81848', '#ff4a7a', '#b80f3e'), '#6d0826') + form('M-24,-1.4 C-12,-5 12,-5 24,-1.4 C12,5 -12,5 -24,-1.4z', '#5a0620', 'none') + form('M-14,-2.6 C-6,-4 6,-4 14,-2.6 L12,0.6 C5,2 -5,2 -12,0.6z', '#fff', 'none')
            + gloss('M-12,14 C-6,17.4 2,17.6 7,16', 3.6) + gloss('M-15,-10 C-12,-13 -10,-14 -8,-14', 2.6, 0.75))

    def print_(x, y, k, t):
        up = 'M-29,-1 C-20,-8 -13,-18 -7,-17 C-4,-17 -2,-15 0,-13 C2,-15 4,-17 7,-17 C13,-18 20,-8 29,-1 C16,-5 -16,-5 -29,-1z'
        low = 'M-27,3 C-18,19 -8,22 0,22 C8,22 18,19 27,3 C14,8 -14,8 -27,3z'
        return at(x, y, f'<path d="{up} {low}" fill="#e0104c" fill-opacity="0.82"/>' + line('M-16,-7 L-14,-12 M-7,-7 V-14 M7,-7 V-14 M16,-7 L14,-12 M-12,9 L-10,16 M0,10 V18 M12,9 L10,16', '#ffb8cc', 1.8, 0.8), k, t)
    return (at(-1, 4, lips, 0.98, -8) + heart(22, -23, 0.72, 16), [
        spot(0, 0, 56, 56, '#ff9cc0', 0.85) + at(0, 0, lips, 1.6, -8),
        print_(0, 0, 1.35, -8) + streaks(42, 55, 12, '#ffc0dc', 4.4) + heart(-36, -32, 0.8, -20) + heart(36, -34, 0.9, 16),
        print_(-16, 8, 0.95, -16) + print_(24, -16, 0.75, 14) + ''.join(heart(x, y, k, t) for x, y, k, t in ((-38, -30, 1, -18), (0, -46, 0.8, 4), (42, 20, 1, 14), (-46, 30, 0.7, -8)))],
        print_(-25, 8, 0.5, -18) + print_(25, -20, 0.44, 16) + heart(-42, -20, 0.75, -20) + heart(-30, -38, 0.5, -8) + heart(44, 6, 0.6, 16))


def gem(light, mid, dark, edge):
    """A cut stone, 64 wide."""
    return (f'<g stroke="{edge}" stroke-width="1" stroke-linejoin="round"><path d="M-18,-24 H18 L32,-7 L0,30 L-32,-7z" fill="{mid}"/><path d="M-18,-24 L-32,-7 H-13z M18,-24 L32,-7 H13z" fill="{light}"/><path d="M-18,-24 L-13,-7 L0,-24z M18,-24 L13,-7 L0,-24z" fill="#fff"/>'
            f'<path d="M0,-24 L-13,-7 H13z" fill="{light}"/><path d="M-32,-7 H-13 L0,30z" fill="{mid}"/><path d="M-13,-7 H13 L0,30z" fill="{mix(light, 0.35)}"/><path d="M32,-7 H13 L0,30z" fill="{dark}"/></g>'
            f'<path d="M-18,-24 H18 L32,-7 L0,30 L-32,-7z" fill="none" stroke="{edge}" stroke-width="2.6" stroke-linejoin="round"/>')


def diamond():
    blue, ruby, green = gem('#c8f4ff', '#5cc8ff', '#2a86e0', '#10488c'), gem('#ffc0cc', '#ff4f78', '#c01448', '#6d0826'), gem('#d0ffd0', '#4fdc7c', '#159048', '#0a4a24')
    set_ = ''.join(at(*(round(v, 1) for v in polar(a, 45)), disc(0, 0, 8.6, 'url(#gold)', '#7a430c', 1.4) + at(0, -0.4, s, 0.19), turn=a) for i, (a, s) in enumerate((i * 30, (blue, ruby, green)[i % 3]) for i in range(1, 12)))
    rim = f'<circle r="44.5" fill="none" stroke="#7a430c" stroke-width="6"/><circle r="44.5" fill="none" stroke="#ffd257" stroke-width="3.6"/>'
    return (at(0, -1, blue, 0.98) + sparkle(-15, -15, 10) + sparkle(21, 14, 6), [
        spot(0, 0, 58, 58, '#bfeaff', 1) + at(0, 0, blue, 1.4) + sparkle(-20, -20, 16),
        streaks(38, 58, 16, '#d8f6ff', 4.4) + at(0, 0, blue, 1.05) + ''.join(sparkle(x, y, r) for x, y, r in ((-32, -30, 14), (34, -24, 11), (28, 32, 12), (-30, 28, 9))),
        around(9, 40, lambda i: at(0, 0, (blue, ruby, green)[i % 3], 0.36, i * 25)) + at(0, 0, blue, 0.7) + sparkle(0, -8, 22)],
        rim + set_ + at(0, -45, disc(0, 1, 14, 'url(#gold)', '#7a430c', 1.8) + at(0, 0, blue, 0.4)) + sparkle(5, -51, 8) + sparkle(-39, -22, 6) + sparkle(40, -20, 7))


FLAME = 'M0,6 C-10,4 -11,-7 -5,-14 C-4,-10 -2,-9 -1,-9 C-3,-17 0,-24 6,-29 C5,-21 12,-15 11,-5 C10,3 6,6 0,6z'


FIRE = tri('#ffb41f', '#ff7a1c', '#e0301c')


def flame(k=1, flip=False):
    return at(0, 0, form(FLAME, FIRE, '#9c1c10', 1.8) + '<path d="M1,5 C-5,4 -6,-3 -2,-8 C-1,-5 1,-6 2,-12 C6,-8 8,2 1,5z" fill="#ffec8a"/>', k, flip=flip)


def meteor():
    rock = ball('#d8a88c', '#8a5a50', '#3c2030')
    stone = (form('M-20,-8 L-10,-20 L6,-21 L19,-12 L22,3 L13,18 L-4,21 L-18,13 L-23,2z', rock, '#2a1018') + ''.join(disc(x, y, r, '#4a2a34', '#c08a70', 1.4, r * 0.8) for x, y, r in ((-7, -8, 5), (8, 4, 6), (-9, 9, 3.6), (9, -12, 2.8))) + gloss('M-17,-3 L-10,-15', 2.8, 0.5))
    tail = (form('M-21,4 C-22,-10 -4,-18 -2,-38 C6,-32 6,-26 7,-22 C14,-26 18,-34 26,-42 C27,-32 24,-26 24,-20 C30,-22 34,-26 40,-28 C36,-12 30,-6 24,6 C14,26 -18,22 -21,4z', tri('#ffb41f', '#ff7a1c', '#e0301c'), '#9c1c10')
            + form('M-16,2 C-12,-12 4,-14 8,-24 C10,-16 12,-14 14,-12 C18,-14 22,-18 26,-20 C25,-8 22,0 18,8z', '#ffe46a', 'none'))
    return (at(-7, 11, tail + at(-3, 4, stone, 0.86), 0.94), [
        at(-4, 4, tail + at(-3, 4, stone, 0.86), 1.35),
        boom(58, 9, ('#ff4a1c', '#ffb41f', '#fffbe0'), 14),
        splat(46, tri('#ffd23c', '#ff8a24', '#e0301c'), '#9c1c10', 31, 12, 0) + splat(28, '#fff3b0', 'none', 32, drops=0) + around(7, 48, lambda i: at(0, 0, stone, 0.3, i * 50), 10, 370)],
        around(17, 42, lambda i: flame((0.92, 0.66, 0.78)[i % 3], i % 2 == 1), -128, 128) + at(-37, 17, stone, 0.4) + at(38, 15, stone, 0.46, 60) + at(-4, -43, stone, 0.36, 30))


def royal():
    top = crown(0, 0, 1, '')
    sun = beams('#ffd75e')
    # A collar of velvet and pearls: the crown is the winner's alone.
    velvet, dark, amethyst = tri('#c79bff', '#7b3fd0', '#3f1788'), tri('#a878ee', '#5f2bb0', '#2c0f66'), gem('#f0d8ff', '#b46bff', '#6a22c0', '#2c0a5c')
    fold = lambda i: form('M-10,11 C-12,-4 -7,-13 0,-13 C7,-13 12,-4 10,11z', velvet if i % 2 else dark, INK, 1.8) + line('M0,-8 V6', '#e8d4ff', 1.8, 0.55)
    collar = around(15, 48, fold, -124, 124) + around(27, 41, lambda i: disc(0, 0, 2.9, '#fffdf4', '#8d7bb0', 1), -124, 124)
    return (at(0, 18, top, 0.62), [
        spot(0, 0, 58, 58, '#ffe27a', 1) + at(0, 20, top, 0.9),
        sun + at(0, 20, top, 0.95) + sparkle(-26, -34, 12) + sparkle(30, -26, 10),
        at(0, 0, sun, turn=15) + at(0, 20, top, 0.85) + ''.join(sparkle(x, y, r) for x, y, r in ((-38, -22, 12), (38, -26, 14), (0, -46, 12), (-30, 34, 9), (32, 34, 11)))],
        collar + at(0, -46, amethyst, 0.42) + sparkle(7, -53, 7) + sparkle(-40, -28, 6) + sparkle(42, -24, 6))


def tuktuk():
    blue, yellow = tri('#7cc8ff', '#2b7fe0', '#124a9a'), tri('#fff0a0', '#ffc62b', '#d08a14')
    wheel = disc(0, 0, 8.6, '#221a30', '#0c0814', 1.6) + disc(0, 0, 4, '#dfe6f4', '#5c667e', 1.4)
    car = (line('M-27,-18 V0 M-6,-18 V2 M8,-18 L17,0', '#7a430c', 4.6) + line('M-27,-18 V0 M-6,-18 V2 M8,-18 L17,0', '#ffd75e', 2.2) + '<path d="M9,-17 L17,0 H-4 V-17z" fill="#bfeaff" fill-opacity="0.5"/>'
           + form('M-27,-8 C-18,-10 -12,-8 -11,4 H-27z', tri('#ff8a7a', '#e0392f', '#9c1717'), '#6d0c10', 1.8) + form('M-32,-1 H-9 V7 H3 L8,-2 H19 C28,-1 33,6 33,17 H-32z', blue, '#0a2a5c') + line('M-29,5 H-12', '#ffd75e', 2.8) + line('M-29,10.5 H28', '#fff', 2.4, 0.85)
           + form('M-34,-28 H8 C14,-28 16,-22 15,-17 H-34z', yellow, '#7a430c') + line('M-30,-23.6 H7', '#fff', 2.6, 0.8) + line('M-33,-17 H14', '#e0392f', 2.8) + disc(30, 6, 3.8, '#fffbe0', '#c8861d', 1.6) + at(-19, 18, wheel) + at(21, 18, wheel))
    dust = [cloud(x, y, k, '#f0dcc0', '#a8835c', f, 0.95) for x, y, k, f in ((-36, 24, 1, False), (34, 26, 0.9, True), (0, 32, 1.1, False), (-20, 14, 0.7, True))]
    cone = (form('M-17,8 H17 L15,13 H-15z', '#ff7a1c', '#8a3208', 1.8) + form('M-11,8 L-3,-24 C-2,-27 2,-27 3,-24 L11,8z', tri('#ffb070', '#ff7a1c', '#d04a0c'), '#8a3208') + '<path d="M-8.6,-1 L-6.6,-9 H6.6 L8.6,-1z M-4.8,-16 L-3.6,-21 H3.6 L4.8,-16z" fill="#fff"/>')
    track = ''.join(f'<path d="M-6,{y} L0,{y + 4} L6,{y}" fill="none" stroke="#221a30" stroke-width="3" stroke-opacity="0.62"/>' for y in range(-20, 21, 6))
    return (at(0, 3, car, 0.96), [
        line('M-58,-14 H-46 M-58,2 H-50 M-58,18 H-48', '#fff', 4, 0.8) + at(4, 0, car, 1.4),
        boom(52, 3) + at(6, 2, car, 1.1, -12) + ''.join(dust[:2]),
        ''.join(dust) + at(-30, -22, wheel, 1.2) + ''.join(star(x, y, 1.1, t) for x, y, t in ((6, -30, 0), (36, -12, 16), (-8, -6, -14)))],
        at(3, -42, cone, 0.82, 7) + at(-31, -4, track, 0.9, 18) + cloud(40, 14, 0.6, '#f0dcc0', '#a8835c') + cloud(-42, 20, 0.5, '#f0dcc0', '#a8835c', True))


def rose():
    red = ball('#ff8f9c', '#e8203f', '#8c0a28')
    bloom = (form('M-20,-6 C-27,-20 -14,-28 -7,-23 C-3,-30 10,-30 12,-23 C22,-27 28,-14 20,-4 C19,10 9,17 0,17 C-10,17 -19,9 -20,-6z', red, '#5a0618') + form('M-20,-7 C-12,0 -4,4 1,16 C-10,18 -20,8 -20,-7z M20,-5 C12,-2 4,4 1,16 C12,16 20,8 20,-5z', tri('#ff6478', '#d01838', '#8c0a28'), '#5a0618', 1.8)
             + line('M-9,-12 C-8,-22 10,-22 9,-11 C8,-3 -5,-3 -5,-10 C-4,-16 5,-15 4,-10', '#5a0618', 2.2) + gloss('M-16,-14 C-15,-18 -13,-20 -10,-20', 2.8, 0.75))
    leaf = form('M0,0 C4,-11 15,-13 22,-8 C18,2 8,5 0,0z', tri('#9cec7c', '#3fa83a', '#17601f'), '#0e4016', 1.8) + line('M3,-1 C9,-4 14,-6 18,-7', '#0e4016', 1.2, 0.7)
    one = line('M0,12 C3,20 1,27 -2,35', '#0e4016', 6.6) + line('M0,12 C3,20 1,27 -2,35', '#4fb846', 3) + at(1, 25, leaf, 0.9, 8) + at(0, 29, leaf, 0.75, 20, True) + at(0, -7, bloom)
    fallen = form('M0,8 C-9,5 -9,-6 0,-9 C9,-6 9,5 0,8z', red, '#5a0618', 1.6)
    return (at(-2, 0, one, 0.96, 20), [
        spot(0, 0, 56, 56, '#ff9cb0', 0.8) + at(0, 0, one, 1.45, 10),
        at(0, 2, bloom, 1.3) + around(8, 44, lambda i: at(0, 0, fallen, 1.1, i * 30)),
        at(0, 2, one, 1.1, 10) + around(10, 47, lambda i: at(0, 0, fallen, 0.9, i * 53), 16, 376)],
        at(35, -17, one, 0.74, 24) + ''.join(at(x, y, fallen, k, t) for x, y, k, t in ((-41, -16, 0.7, 30), (-27, -37, 0.8, 80), (-44, 10, 0.6, -20), (0, -46, 0.6, 10))))


def lucky_cat():
    white = ball('#ffffff', '#fff8ec', '#d8c4b4')
    edge = '#5a3020'
    body = form('M-20,32 C-26,14 -18,4 0,4 C18,4 26,14 20,32z', white, edge) + at(0, 24, coin(0, 0, 0.62))
    paw = form('M12,10 C18,2 17,-8 17,-15 C17,-24 31,-24 31,-15 C31,0 28,14 19,19z', white, edge) + line('M21,-18 V-14 M26.6,-18 V-14', edge, 1.6)
    head = (''.join(form(f'M{m * 20},-10 L{m * 21},-32 L{m * 5},-23z', white, edge) + form(f'M{m * 17.4},-15 L{m * 18},-26 L{m * 9},-21z', '#ff8a8a', 'none') for m in (-1, 1)) + form('M0,-26 C15,-26 24,-18 24,-7 C24,5 13,10 0,10 C-13,10 -24,5 -24,-7 C-24,-18 -15,-26 0,-26z', white, edge)
            + ''.join(line(f'M{m * 10 - 5},-8 C{m * 10 - 3},-13 {m * 10 + 3},-13 {m * 10 + 5},-8', edge, 2.8) + disc(m * 16, -1, 3.4, '#ffaaa0') + line(f'M{m * 17},-4 L{m * 24},-6 M{m * 17},1 L{m * 24},2', edge, 1.2, 0.7) for m in (-1, 1)) + line('M-5,0 C-4,4 -1,4 0,0.6 C1,4 4,4 5,0', edge, 2) + disc(0, -2, 2.2, '#e85a6a'))
    collar = line('M-15,11 C-8,15 8,15 15,11', '#7d0c10', 6) + line('M-15,11 C-8,15 8,15 15,11', '#e8352c', 3.6) + disc(0, 15, 4, 'url(#gold)', '#7a430c', 1.4)
    cat = body + paw + head + collar
    return (at(-2, 0, cat, 0.98), [
        spot(0, 0, 58, 58, '#ffe27a', 1) + at(-4, 2, cat, 1.5),
        around(9, 46, lambda i: coin(0, 0, 0.5)) + at(-3, 2, cat, 1.1),
        around(12, 48, lambda i: coin(0, 0, 0.46), 15, 375) + at(-3, 2, cat, 1.05, 8) + sparkle(-30, -24, 10) + sparkle(32, 20, 10)],
        at(27, -33, cat, 0.64, 10) + ''.join(coin(x, y, k) for x, y, k in ((-34, -32, 0.56), (-43, -14, 0.46), (-44, 7, 0.58), (-16, -46, 0.44), (44, 6, 0.5))))


def ghost():
    veil = radial([(0, '#ffffff'), (0.6, '#e4e8ff'), (1, '#9aa4e8')], '42%', '24%', '85%')
    edge = '#4a4890'
    one = (form('M-24,30 C-26,-4 -22,-32 1,-32 C24,-32 26,-6 25,8 C30,4 33,0 35,-6 C39,4 34,16 25,18 C25,24 26,28 27,32 C20,35 17,27 11,27 C5,27 4,34 -2,34 C-8,34 -8,27 -13,27 C-18,27 -20,34 -24,30z', veil, edge) + form('M-24,6 C-30,4 -34,0 -35,-8 C-38,6 -34,16 -24,18z', veil, edge)
           + disc(-8, -10, 4.4, '#2a2050', ry=6.4) + disc(9, -10, 4.4, '#2a2050', ry=6.4) + disc(-9.4, -12.6, 1.6, '#fff') + disc(7.6, -12.6, 1.6, '#fff') + form('M-8,1 C-3,4 5,4 10,1 C10,9 7,12 4,12 C-3,13 -8,9 -8,1z', '#2a2050', 'none') + form('M0,6 C3,4 8,5 8,9 C9,17 1,18 0,12z', '#ff7aa0', '#a3184e', 1.4) + disc(-15, -1, 3.4, '#ffb0d0') + disc(16, -1, 3.4, '#ffb0d0'))
    wisp = at(0, 0, form(FLAME, tri('#b8f4ff', '#6fb8ff', '#5a5ae0'), '#2c2c8c', 1.6) + '<path d="M1,5 C-5,4 -6,-3 -2,-8 C-1,-5 1,-6 2,-12 C6,-8 8,2 1,5z" fill="#f0ffff"/>')
    return (at(0, 0, one, 0.92, 6), [
        spot(0, 0, 58, 58, '#9a8cff', 0.9) + at(0, 0, one, 1.5),
        spot(0, 0, 58, 58, '#9a8cff', 0.7) + at(0, 0, one, 1.48, -8) + around(4, 48, lambda i: at(0, 8, wisp, 0.7), -60, 60, False),
        at(0, -4, one, 1.2, 8, opacity=0.75) + around(7, 44, lambda i: at(0, 8, wisp, 0.75), 20, 380, False)],
        at(-31, -30, one, 0.62, -18) + at(35, -24, wisp, 0.72) + at(45, 4, wisp, 0.56) + at(-45, 12, wisp, 0.5))


def songkran():
    """Water and white powder of the New Year."""
    water = ball('#e8fbff', '#7fd6ff', '#2a8fe0')
    pink = linear([(0, '#c01c68'), (0.3, '#ff86b8'), (0.65, '#f03c88'), (1, '#a8144f')], 0, 0, 1, 0)
    pail = (line('M-21,-3 C-24,26 24,26 21,-3', '#7a8098', 3) + form('M-22,-6 L-16,27 C-10,32 10,32 16,27 L22,-6z', pink, '#6d0838') + disc(0, -6, 22, '#ffc0dc', '#6d0838', 2.2, 6.4) + disc(0, -5.4, 17.6, '#4fb8f4', ry=4.4) + line('M-17.6,9 C-8,13 8,13 17.6,9', '#ffd23c', 3.4))
    jet = form('M-17,-5 C-22,-16 -30,-18 -28,-27 C-22,-28 -17,-22 -13,-18 C-12,-26 -8,-33 -1,-35 C1,-29 1,-24 3,-19 C8,-24 15,-30 22,-28 C23,-20 18,-14 17,-5 C8,0 -8,0 -17,-5z', water, '#1c62a8', 2) + gloss('M-20,-21 C-17,-19 -14,-15 -12,-12 M-5,-27 C-5,-22 -4,-17 -3,-13', 2.4)
    powder = form('M-9,-10 C-3,-13 2,-9 3,-5 C8,-6 12,-1 9,4 C8,11 0,13 -4,9 C-10,11 -14,4 -11,-1 C-14,-5 -12,-9 -9,-10z', ball('#ffffff', '#fffdf4', '#e4dcc8'), '#c4b89c', 1.2) + line('M-6,-5 C-2,-3 1,1 2,6 M-7,1 C-5,2 -4,4 -3,6', '#d0c6ac', 1.8)
    return (at(0, 3, pail + jet, 0.94, 14) + drop(-28, -8, 0.5, -30) + drop(29, -12, 0.6, 30), [
        splat(50, water, '#1c62a8', 41, 10, 6) + at(16, -22, pail, 0.9, 130),
        splat(54, water, '#1c62a8', 42, 11, 8) + splat(32, '#f0fcff', 'none', 43, drops=0) + ''.join(flower(x, y, 0.42, t) for x, y, t in ((-20, -12, 0), (22, 6, 40), (-4, 26, 20))),
        around(11, 44, lambda i: drop(0, 0, 1.2 if i % 2 else 0.85)) + splat(28, water, '#1c62a8', 44, 8, 0) + flower(-34, 26, 0.5) + flower(36, -24, 0.5, 30)],
        at(-25, 7, powder, 0.78, -14) + at(25, 9, powder, 0.7, 60) + flower(30, -33, 0.62, 20, '#ffd6e6', '#ff8fb8') + flower(16, -43, 0.46, 50) + ''.join(drop(*d) for d in ((-40, -22, 0.95, -30), (-23, -42, 0.75, -14), (-4, -49, 0.6, 0), (45, -8, 0.85, 30), (-47, 4, 0.6, -30))))


# ---------------------------------------------------------------- 24 to 35

def elephant():
    """An elephant with a trunk full of water."""
    water = ball('#e8fbff', '#7fd6ff', '#2a8fe0')
    skin, edge, tube = stickers.SKIN, stickers.INK, stickers.tube
    far, near = (''.join(form(f'M{x},12 H{x + 11} V29 C{x + 11},33 {x},33 {x},29z', c, edge, 2) for x in xs) for xs, c in (((-14, 2), '#6f84d4'), ((-26, -6), skin)))
    one = (line('M-29,4 C-36,8 -34,14 -36,18', edge, 4.6) + line('M-29,4 C-36,8 -34,14 -36,18', '#9db3f2', 1.8) + far + form('M-30,14 C-34,-6 -18,-14 -2,-12 C12,-10 16,4 10,18 C4,24 -26,24 -30,14z', skin, edge) + near
           + form('M-25,-5 C-19,-11 -11,-13 -4,-13 L-3,9 C-10,13 -20,12 -25,8z', 'url(#red)', '#6d0c10', 1.8) + line('M-24,6 C-19,9.6 -10,10 -4,7', '#ffd75e', 3) + disc(-14, -2, 4, 'url(#gold)', '#7a430c', 1.2)
           + tube((21, -4, 41, 8, 40, -12, 26, -24), 13, 8, skin, 1) + disc(10, -8, 17, skin, edge, 2.2, 16) + form('M21,3 C25,8 30,8 33,5 C29,5 26,2 24,-1z', '#fffdf4', edge, 1.4)
           + form('M4,-14 C-4,-24 -20,-20 -19,-5 C-18,8 -8,13 -1,8 C6,3 7,-6 4,-14z', skin, edge) + form('M1,-11 C-4,-17 -14,-14 -13.6,-4 C-13,4 -7,7 -2,4 C2,0 3,-6 1,-11z', linear([(0, '#ffc2d8'), (1, '#e87aa8')]), 'none')
           + disc(15, -10, 3.4, '#1c1838', ry=4.4) + disc(14, -11.8, 1.4, '#fff') + disc(11, -1, 3.4, '#ff8fb4') + line('M14,2 C16,5 19,5 21,3', edge, 2) + gloss('M2,-20 C6,-22.4 11,-22.6 14,-21.6', 2.6, 0.7))
    return (at(-3, 4, one, 0.86) + drop(8, -24, 0.5, -50) + drop(18, -27, 0.58, -6) + drop(27, -22, 0.5, 50), [
        at(-12, 14, one, 1.15) + ''.join(drop(*d) for d in ((8, -28, 1.1, -50), (20, -38, 1.3, -8), (34, -32, 1.2, 36), (44, -20, 1, 70), (4, -46, 0.9, -30))),
        splat(54, water, '#1c62a8', 51, 12, 7) + splat(36, '#f0fcff', 'none', 52, drops=0) + at(0, 2, one, 0.95),
        around(12, 48, lambda i: drop(0, 0, 1.15 if i % 2 else 0.8)) + splat(36, water, '#1c62a8', 53, 9, 0) + at(0, 2, one, 0.85, -8)],
        ''.join(drop(*d) for d in ((-19, -38, 0.7, 30), (-8, -47, 0.85, 60), (8, -50, 0.95, 95), (23, -45, 0.95, 130), (35, -33, 0.9, 150), (43, -17, 0.8, 170), (45, 0, 0.65, 180))) + at(-37, 2, one, 0.62))


def treasure():
    """A sack that rains gold."""
    silk = ball('#ff9a86', '#d8282c', '#7d0c1c')
    sack = (''.join(coin(x, y, k) for x, y, k in ((-9, -24, 0.46), (9, -25, 0.46), (0, -28, 0.5))) + form('M-13,-13 C-20,-20 -16,-25 -10,-21 C-6,-26 6,-26 10,-21 C16,-25 20,-20 13,-13z', silk, '#5a0814')
            + form('M-12,-11 C-28,0 -34,16 -27,27 C-20,34 20,34 27,27 C34,16 28,0 12,-11z', silk, '#5a0814') + line('M-13,-12 H13', '#7a430c', 7) + line('M-13,-12 H13', '#ffd257', 4.4) + gloss('M-22,12 C-21,6 -18,1 -15,-2', 3.4, 0.6) + coin(0, 12, 0.86))

    def rain(seed, n, y0, y1, k=0.62):
        dice, s = random.Random(seed), ''
        for i in range(n):
            x = -48 + 96 * (i * 0.618 % 1)
            s += at(round(x), round(dice.uniform(y0, y1)), f'<g transform="scale({dice.choice((1, 0.75, 0.45))},1)">{coin(0, 0)}</g>', round(k * dice.uniform(0.85, 1.15), 2), dice.randrange(-40, 40))
        return s

    def heap(rows):
        return ''.join(at(x, y, disc(0, 3.4, 11, '#8a5310', ry=5) + disc(0, 0, 11, 'url(#gold)', '#7a430c', 1.2, 5) + disc(0, -0.2, 7, '#ffe27a', ry=2.6)) for x, y in rows)
    return (at(0, 1, sack, 0.95), [
        at(0, -28, sack, 0.72, 170) + rain(1, 9, -14, 26),
        rain(2, 26, -48, 48) + sparkle(-20, -20, 12) + sparkle(26, 12, 10),
        rain(3, 16, -46, 10, 0.56) + heap([(x, 50 - abs(x) * 0.1) for x in (-44, -22, 0, 22, 44)] + [(x, 43) for x in (-33, -11, 11, 33)] + [(x, 36) for x in (-22, 0, 22)] + [(-10, 29), (11, 29), (0, 22)]) + sparkle(0, 8, 14)],
        heap([(x * m, y) for m in (-1, 1) for x, y in ((38, 24), (50, 22), (44, 17), (40, 10), (50, 9), (45, 2), (44, -5))] + [(-9, -40), (9, -40), (0, -45), (1, -51)]) + ''.join(coin(x, y, 0.44) for x, y in ((-34, -32), (35, -30), (-22, -48), (25, -46))) + sparkle(-42, -8, 8) + sparkle(6, -54, 8) + sparkle(47, -10, 7))


def bloom(r, colours, n=12, dots=True):
    """A firework in full flower."""
    s = spot(0, 0, r, r, colours[0], 0.6)
    for i in range(n):
        c = colours[i % len(colours)]
        s += f'<g transform="rotate({i * 360 / n:g})"><path d="M0,{-r * 0.2:.1f} C{-r * 0.05:.1f},{-r * 0.5:.1f} {-r * 0.07:.1f},{-r * 0.7:.1f} 0,{-r * 0.8:.1f} C{r * 0.07:.1f},{-r * 0.7:.1f} {r * 0.05:.1f},{-r * 0.5:.1f} 0,{-r * 0.2:.1f}z" fill="{c}"/>' + (f'<circle cy="{-r * 0.93:.1f}" r="{r * 0.06:.1f}" fill="#fff"/>' if dots else '') + '</g>'
    return s + f'<circle r="{r * 0.13:.1f}" fill="#fff"/>'


def firework():
    """A rocket, drawn as it flies up."""
    clip = uid('c')
    define(f'<clipPath id="{clip}"><rect x="-11" y="-14" width="22" height="32"/></clipPath>')
    one = (line('M5,12 V34', '#6b3a17', 4.6) + line('M5,12 V33', '#d9a066', 2) + form('M-6,18 C-11,24 -7,30 -4,34 C-1,30 3,25 1,18z', tri('#fff3a0', '#ffb41f', '#ff5a1c'), '#c83c10', 1.4)
           + f'<rect x="-11" y="-14" width="22" height="32" fill="#fff"/><g clip-path="url(#{clip})">' + ''.join(f'<path d="M-12,{y} L12,{y - 10} V{y - 2} L-12,{y + 8}z" fill="#ee3540"/>' for y in (-12, 4, 20)) + '</g>'
           + f'<rect x="-11" y="-14" width="22" height="32" rx="1.6" fill="{linear([(0, ("#000", 0.3)), (0.35, ("#fff", 0.35)), (0.6, ("#fff", 0)), (1, ("#000", 0.38))], 0, 0, 1, 0)}" stroke="#5a0818" stroke-width="2.2"/>'
           + form('M-16,-12 L0,-36 L16,-12z', tri('#9cdcff', '#2b86e0', '#124a9a'), '#0a2a5c') + gloss('M-7,-17 L-1,-27', 2.8, 0.8))
    warm, cool, green = ('#ffd23c', '#ff5f7d'), ('#7fe4ff', '#c48bff'), ('#9cff7a', '#fff3a0')
    return (f'<g transform="translate(0,1) scale(1.3,0.95)">{one}</g>', [
        boom(50, 6) + at(0, 0, one, 1.2),
        bloom(57, warm, 16) + bloom(30, cool, 10, False),
        at(-16, -14, bloom(40, cool)) + at(20, 16, bloom(38, warm)) + at(24, -30, bloom(26, green)) + at(-26, 30, bloom(26, green))],
        at(-35, -33, bloom(23, warm)) + at(32, -37, bloom(25, cool)) + at(46, 2, bloom(15, green)) + at(-47, 4, bloom(14, cool)) + at(-2, -50, bloom(13, green)))


def chilli():
    red = linear([(0, '#ff9a80'), (0.35, '#f0301f'), (1, '#900c10')], 0, 0, 0.6, 1)
    pod = (form('M-25,-15 C-16,-26 2,-20 10,-6 C17,6 18,22 31,29 C20,36 4,32 -7,20 C-15,11 -28,2 -25,-15z', red, '#5a0810') + gloss('M-15,-11 C-7,-11 0,-4 4,5', 4, 0.8)
           + form('M-30,-8 C-29,-20 -17,-27 -8,-22 C-11,-17 -14,-18 -16,-14 C-19,-12 -22,-13 -23,-9 C-26,-6 -28,-6 -30,-8z', tri('#a8f07c', '#46b03c', '#17601f'), '#0e4016', 2) + line('M-25,-20 C-28,-25 -28,-29 -25,-33', '#0e4016', 7) + line('M-25,-20 C-28,-25 -28,-29 -25,-33', '#5cc84a', 3.4))
    puff = ''.join(cloud(x, y, k) for x, y, k in ((0, 0, 0.62), (12, -8, 0.8), (27, -17, 0.98)))
    return (at(0, 1, pod, 0.98), [
        at(0, 16, flame(2.3)) + at(-22, 22, flame(1.5, True)) + at(22, 22, flame(1.5)) + at(0, 2, pod, 1.1),
        around(12, 30, lambda i: flame(1.02, i % 2 == 1)) + boom(34, 8, ('#ff4a1c', '#ffb41f', '#fffbe0')) + at(0, 0, pod, 0.8),
        around(9, 28, lambda i: flame(0.7, i % 2 == 1)) + at(18, 4, puff, 0.8) + at(-18, 4, puff, 0.8, flip=True) + at(0, 0, pod, 0.7, 20)],
        '<circle r="40" fill="#ff2a10" fill-opacity="0.2"/>' + at(30, 1, puff, 0.78) + at(-30, 1, puff, 0.78, flip=True) + at(-11, -38, flame(0.72, True)) + at(11, -38, flame(0.72)) + at(0, -38, flame(0.95)))


def applause():
    skin = tri('#ffe9cf', '#fbcda0', '#dd9a6c')
    edge = '#8a4a2c'
    hand = (f'<rect x="-13" y="17" width="25" height="15" rx="4" fill="url(#blue)" stroke="#0a2a5c" stroke-width="2"/><rect x="-14" y="14" width="27" height="6" rx="3" fill="url(#gold)" stroke="#7a430c" stroke-width="1.4"/>'
            + form('M-12,15 C-14,6 -13,0 -12,-6 V-20 C-12,-26 -5,-26 -5,-20 L-4.6,-24 C-4.6,-31 2,-31 2,-24 L2.4,-21 C2.6,-28 9,-27 9,-21 V-14 C10,-19 15.6,-18 15.4,-12 C15,-2 14,6 12,15z', skin, edge) + line('M-5,-19 V-7 M2.2,-21 V-7 M9,-14 V-5', edge, 1.6, 0.75)
            + form('M-11,7 C-18,3 -23,-3 -24,-9 C-24,-14 -18,-15 -16,-10 C-14,-6 -12,-4 -9,-3z', skin, edge, 2))
    pair = at(8, 6, hand, 0.92, 24) + at(-8, 4, hand, 0.92, -14, True)
    apart = at(30, 4, hand, 1.2, -8) + at(-30, 4, hand, 1.2, 8, True)
    ticks = line('M-14,-29 L-17,-35 M0,-31 V-38 M14,-29 L17,-35', '#ffd23c', 3.4)
    return (at(0, 2, pair + at(0, 0, ticks), 0.88), [
        apart, streaks(46, 57, 14, '#ffd23c', 4.4) + at(0, 0, pair, 1.3),
        at(0, 2, pair, 1.25) + ''.join(star(x, y, k, t) for x, y, k, t in ((-44, -18, 1.1, -14), (-24, -44, 1, -6), (24, -46, 1, 8), (45, -16, 1.2, 14), (-42, 28, 0.8, 0), (42, 30, 0.8, 0)))],
        at(-41, 8, pair, 0.46, -8) + at(41, 8, pair, 0.46, 8) + ''.join(star(x, y, k, t) for x, y, k, t in ((-38, -26, 0.6, -14), (-18, -46, 0.75, -8), (18, -46, 0.75, 8), (38, -26, 0.6, 14))))


def tissues():
    """For those who weep over their chips."""
    sheet_ = form('M-13,6 C-18,-8 -26,-12 -23,-23 C-15,-18 -11,-24 -5,-31 C0,-22 6,-27 13,-29 C13,-20 23,-18 22,-10 C16,-7 14,0 12,6z', tri('#ffffff', '#f4f7ff', '#c4cfe8'), '#6a7698') + line('M-8,2 C-9,-8 -8,-14 -5,-20 M3,2 C3,-8 6,-14 9,-18', '#9aa6c4', 1.8)
    box = (form('M-28,2 H28 L24,30 H-24z', tri('#a9c8ff', '#4a86e8', '#1e4aa4'), '#12306e') + form('M-28,2 L-22,-5 H22 L28,2z', '#c8dcff', '#12306e') + disc(0, -1.4, 15, '#12306e', ry=2.6) + at(0, -4, sheet_, 0.9)
           + f'<path d="M-15.5,-1.4 C-10,3 10,3 15.5,-1.4 L20,2 H-20z" fill="#c8dcff"/>' + flower(-13, 17, 0.34) + flower(12, 15, 0.42, 30) + flower(0, 23, 0.24, 10))
    stream = 'M0,0 C8,2 13,10 13,22 C13,30 4,30 4,22 C4,14 2,8 -3,5z'
    tears = ''.join(at(m * 15, 4, form(stream, ball('#e8fbff', '#7fd6ff', '#2a8fe0'), '#1c62a8', 1.6), 0.82, flip=m < 0) for m in (-1, 1))
    return (at(0, 3, box, 0.98), [
        at(0, 6, box, 1.3) + ''.join(drop(*d) for d in ((-40, -30, 1.1, -20), (40, -30, 1.1, 20))),
        ''.join(at(x, y, sheet_, k, t) for x, y, k, t in ((-30, -14, 0.9, -30), (30, -16, 0.9, 26), (0, -30, 0.9, 0))) + at(0, 18, box, 0.95),
        ''.join(at(x, y, sheet_, k, t) for x, y, k, t in ((-36, -26, 0.7, -50), (34, -30, 0.75, 46), (-2, -8, 1, 10), (-34, 26, 0.65, 100), (34, 28, 0.7, -80))) + ''.join(drop(*d) for d in ((-14, -46, 0.9, 0), (14, 38, 1, 0), (48, 0, 0.8, 0), (-50, 2, 0.8, 0)))],
        tears + at(33, -31, sheet_, 0.62, 28) + at(-40, -22, sheet_, 0.5, -36) + drop(-46, 6, 0.6, -10) + drop(47, 4, 0.6, 10))


def rice():
    """Sticky rice in its bamboo basket."""
    cane = linear([(0, '#a86a24'), (0.3, '#ffdc8c'), (0.65, '#e0a23c'), (1, '#8a5018')], 0, 0, 1, 0)
    edge = '#5a300c'

    def weave(y0, y1, w):
        return line(' '.join(f'M{x - 4},{y0} L{x + 5},{y1} M{x + 5},{y0} L{x - 4},{y1}' for x in range(-w, w + 1, 9)), '#8a5018', 1.5, 0.75)
    white = ball('#ffffff', '#fffdf4', '#d6cdb8')
    lump = form(smooth([polar(i * 40, 11 + (i % 3) * 1.4) for i in range(9)]), white, '#9a8c6c', 1.8) + line('M-5,-3 l3,-2 M2,-6 l3,1 M-3,3 l3,1 M4,2 l2,-3 M-7,1 l1,3 M1,6 l3,-1', '#c4b894', 1.6)
    lid = form('M-22,3 C-22,-6 -12,-13 0,-14 C12,-13 22,-6 22,3 C10,8 -10,8 -22,3z', cane, edge) + weave(-8, 3, 14) + line('M-21,2 C-10,7 10,7 21,2', '#ffe9b0', 2.4) + disc(0, -13.4, 4, '#ffdc8c', edge, 1.6)
    basket = (form('M-20,-2 C-24,10 -22,22 -18,27 C-8,32 8,32 18,27 C22,22 24,10 20,-2z', cane, edge) + weave(5, 24, 15) + line('M-17.6,26 C-8,30 8,30 17.6,26', '#7a4310', 3.4) + disc(0, -2, 20, '#7a4310', edge, 2, 5.4)
              + ''.join(at(x, y, lump, k) for x, y, k in ((-10, -6, 0.72), (10, -6, 0.72), (0, -10, 0.86))) + form('M-20.6,-2 C-12,5 12,5 20.6,-2 L21,4 C12,10 -12,10 -21,4z', cane, edge, 1.8))
    return (at(0, 4, basket, 0.98) + at(13, -22, lid, 0.72, 24), [
        around(8, 34, lambda i: lump) + at(0, 4, basket, 1.05, 150),
        splat(48, white, '#9a8c6c', 61, 10, 7) + ''.join(at(x, y, lump, k) for x, y, k in ((-16, -10, 1), (14, -14, 1.1), (0, 14, 1.2))),
        around(9, 44, lambda i: at(0, 0, lump, (0.8, 0.6)[i % 2])) + at(-2, 8, lump, 1.3) + at(0, -10, lid, 1.3, -12)],
        at(2, -39, lid, 1.02, 6) + ''.join(at(x, y, lump, k, t) for x, y, k, t in ((-30, 2, 0.7, 20), (-39, 13, 0.5, 0), (31, 11, 0.66, 70), (40, -4, 0.48, 10), (-38, -18, 0.42, 40))))


def bomb():
    black = ball('#8a8cb0', '#2c2844', '#0a0818')
    spark = ''.join(f'<path d="{petal(11, 2.2)}" transform="rotate({a})" fill="{c}"/>' for a, c in zip(range(0, 360, 45), ('#ffd23c', '#ff7a1c') * 4)) + disc(0, 0, 3.6, '#fffbe0')
    one = (line('M11,-19 C16,-30 22,-28 25,-22', '#5a3a1c', 5.6) + line('M11,-19 C16,-30 22,-28 25,-22', '#e8c48c', 2.8) + at(8, -15, '<rect x="-7" y="-6" width="14" height="9" rx="2" fill="#6a6c90" stroke="#0a0818" stroke-width="2"/>', turn=26) + disc(-2, 6, 25, black, '#0a0818', 2.4) + line('M-13,26 C-2,31 13,26 19,14', '#8a90ff', 2.6, 0.5)
           + gloss('M-20,0 C-18,-8 -13,-13 -7,-14', 4.4, 0.7) + at(26, -20, spark) + ''.join(at(-2 + m * 9, 6, disc(0, 0, 5.6, '#fff') + disc(-m * 1.4, 1, 2.8, '#0a0818') + form(f'M{m * 8},-8 L{-m * 7},-2 L{-m * 7},-8z', '#221e38', 'none')) for m in (-1, 1)) + line('M-8,17 C-5,14 1,14 4,17', '#fff', 2.6))
    smoke = [cloud(x, y, k, c, '#2a2438', f) for x, y, k, c, f in ((-28, -14, 1.3, '#8a8298', False), (26, -20, 1.3, '#9c94a8', True), (-24, 22, 1.2, '#9c94a8', False), (28, 18, 1.3, '#8a8298', True), (0, -34, 1.3, '#b4acbe', False), (0, 32, 1.2, '#b4acbe', True))]

    def soot(x, y, k, t):
        return at(x, y, f'<path d="M-12,-3 C-8,-10 2,-7 7,-10 C14,-8 11,1 13,5 C7,10 1,5 -4,9 C-12,8 -9,1 -12,-3z" fill="#120c1e" fill-opacity="0.62"/>', k, t)
    return (at(-2, 2, one, 0.98), [
        spot(0, 0, 58, 58, '#ff8a24', 1) + at(0, 2, one, 1.35),
        boom(58, 10, ('#ff5a1c', '#ffd23c', '#fffbe0'), 13),
        boom(44, 11, ('#ff5a1c', '#ffb41f', '#ffe27a'), 12) + ''.join(smoke)],
        ''.join(soot(*p) for p in ((-31, -12, 1.05, 20), (30, -20, 1.1, 70), (-16, -34, 1, 0), (13, -36, 0.9, 40), (31, 8, 0.9, 120), (-30, 14, 0.8, 80))) + cloud(-24, -42, 0.78, '#a49cb0', '#2a2438') + cloud(1, -49, 0.95, '#b8b0c4', '#2a2438') + cloud(25, -42, 0.72, '#a49cb0', '#2a2438', True))


def beer():
    gold, foam = linear([(0, '#c8740c'), (0.25, '#ffd24a'), (0.65, '#ffae1c'), (1, '#b8640a')], 0, 0, 1, 0), ball('#ffffff', '#fffaf0', '#e0cfae')
    edge = '#6b3a0c'
    froth = form('M-20,-10 C-28,-12 -28,-22 -20,-23 C-20,-31 -8,-33 -5,-27 C-1,-33 10,-32 11,-25 C19,-27 23,-18 18,-14 C18,-8 14,-4 12,-9 C9,-11 7,-9 6,-5 C4,0 0,-2 0,-7 C-3,-10 -8,-10 -10,-9 C-13,-4 -18,-5 -20,-10z', foam, '#a08250')
    mug = (line('M15,-4 C31,-7 31,21 15,18', edge, 9.6) + line('M15,-4 C31,-7 31,21 15,18', '#e8f4ff', 5) + form('M-19,-14 H16 V25 C16,31 12,32 8,32 H-11 C-15,32 -19,31 -19,25z', gold, edge) + '<path d="M-13,-4 V24 M-4.6,-2 V25 M4,-4 V25 M11,-4 V24" stroke="#fff3c0" stroke-width="3.4" stroke-opacity="0.55" stroke-linecap="round"/>' + froth + disc(-10, -19, 2, '#fff'))
    amber = tri('#ffe27a', '#ffae1c', '#d07a0c')
    return (at(-1, 0, mug, 0.98), [
        at(-20, 4, mug, 1, 18) + at(20, 4, mug, 1, -18, True) + at(0, -32, streaks(8, 20, 9, '#ffd23c', 4)),
        splat(52, amber, '#8a4c08', 71, 11, 7) + splat(36, foam, '#c8ac78', 72, 10, 0) + bubbles(5, 8, 8, 30),
        splat(46, foam, '#a08250', 73, 9, 6) + bubbles(6, 12, 10, 40) + at(0, 4, mug, 0.9, -10)],
        at(37, -4, mug, 0.62, 12) + cap(foam, '#a08250', [(-36, 3, 9), (-22, -16, 9), (-4, -25, 8), (13, -22, 8)], 58, 9) + bubbles(7, 9, 46, 56, -100, 30))


def durian():
    green, edge = ball('#f6f89a', '#b4cc38', '#5c7c1c'), '#2c3c08'

    def spikes(rx, ry, n, long):
        d = ''
        for i in range(2 * n):
            a, r = i * math.tau / 2 / n, 1 if i % 2 else 1 + long / rx
            d += f'{"L" if d else "M"}{rx * r * math.sin(a):.1f},{-ry * r * math.cos(a):.1f} '
        return d + 'z'
    thorns = ' '.join(f'M{x - 4},{y + 3} L{x},{y - 5} L{x + 4},{y + 3}' for y, xs in ((-13, (-9, 1, 11)), (-3, (-15, -5, 6, 16)), (8, (-11, 0, 11)), (18, (-5, 6))) for x in xs)
    fruit = line('M0,-22 C1,-28 3,-31 6,-34', edge, 8) + line('M0,-22 C1,-28 3,-31 6,-34', '#a87c3c', 4) + form(spikes(24, 25, 17, 7), green, edge) + f'<path d="{thorns}" fill="#c8d858" stroke="{edge}" stroke-width="1.5" stroke-linejoin="round"/>'
    flesh = form('M-8,-17 C4,-20 12,-8 10,5 C8,17 -3,21 -9,15 C-15,8 -16,-14 -8,-17z', ball('#fffbc0', '#ffe04a', '#d8a01c'), '#8a5c08') + gloss('M-6,-9 C-3,-11 0,-10 2,-8', 3, 0.8)
    half = form(spikes(24, 25, 17, 7), green, edge) + disc(0, 0, 19, '#fffbe8', '#b8b478', 2, 21) + at(-7, 0, flesh, 0.75) + at(8, 1, flesh, 0.75, 180)
    smell = line('M0,0 C-8,-6 8,-12 0,-18 C-8,-24 8,-30 0,-36', '#3c6410', 6) + line('M0,0 C-8,-6 8,-12 0,-18 C-8,-24 8,-30 0,-36', '#b4ec4a', 3.2)
    helmet = form('M-29,5 L-34,-3 L-26,-5 L-29,-14 L-20,-13 L-20,-23 L-12,-19 L-8,-29 L-2,-21 L5,-30 L9,-20 L18,-25 L19,-14 L28,-15 L25,-5 L34,-3 L29,5 C12,-3 -12,-3 -29,5z', green, edge) + f'<path d="M-17,-3 L-13,-11 L-9,-4 M-5,-7 L0,-15 L4,-7 M9,-4 L14,-11 L17,-3" fill="#c8d858" stroke="{edge}" stroke-width="1.5" stroke-linejoin="round"/>'
    return (at(0, 4, fruit, 0.94, 10), [
        boom(56, 12) + at(0, 2, fruit, 1.2, -12),
        at(-24, 0, half, 1, -16) + at(24, 0, half, 1, 16) + at(0, -4, flesh, 1.1),
        ''.join(at(x, y, smell, k) for x, y, k in ((-38, 10, 1.1), (-16, -14, 1), (14, -14, 1), (38, 10, 1.1))) + at(-12, 24, half, 0.8, -20) + at(18, 26, flesh, 1, 60)],
        at(0, -31, helmet, 0.98) + at(-46, 16, smell, 0.78) + at(46, 16, smell, 0.78) + at(-34, 20, smell, 0.4) + at(35, 20, smell, 0.4))


def cupcake():
    cream, edge = ball('#fff4f8', '#ffb8d4', '#e8749c'), '#a8386c'
    crust = tri('#ffe0a0', '#e0a04a', '#a0601c')
    cherry = disc(0, 0, 7.4, ball('#ff9a9a', '#e0182c', '#7d0818'), '#4a0610', 1.8) + disc(-2.6, -2.8, 1.9, '#fff') + line('M1,-7 C2,-12 5,-15 9,-16', '#3c6410', 2.4)
    crumbs = ''.join(f'<rect x="-3" y="-1.3" width="6" height="2.6" rx="1.3" fill="{c}" transform="translate({x},{y}) rotate({t})"/>' for x, y, t, c in ((-14, -4, 30, '#3fb8ff'), (-5, 2, 80, '#ffd23c'), (12, -2, 10, '#5fcf5f'), (4, -10, 50, '#fff'), (19, 3, 100, '#ffd23c'), (-20, 4, 0, '#5fcf5f')))
    one = (form('M-29,9 L-22,27 C-10,32 10,32 22,27 L29,9z', tri('#f4f8ff', '#b8c4d8', '#6c7890'), '#3a4460') + line('M-17,16 L-14,27 M-6,18 L-5,29 M6,18 L5,29 M17,16 L14,27', '#6c7890', 2)
           + form('M-33,8 C-34,2 -28,1 -26,4 C-24,-1 24,-1 26,4 C28,1 34,2 33,8 C30,14 25,12 23,15 C19,18 15,14 11,17 C7,20 3,16 0,18 C-4,20 -7,16 -11,17 C-15,18 -19,17 -23,14 C-27,14 -32,12 -33,8z', crust, '#6b3a0c')
           + form('M-25,6 C-30,-3 -22,-9 -17,-8 C-17,-17 -7,-19 -3,-15 C2,-22 14,-18 14,-10 C22,-11 28,-2 24,6 C12,11 -12,11 -25,6z', cream, edge) + line('M-16,-1 C-8,3 4,3 11,-1 M-9,-9 C-4,-6 3,-6 8,-9', '#ffffff', 2.6, 0.85) + at(0, 0, crumbs, 0.9) + at(0, -20, cherry))
    return (at(0, 4, one, 0.98), [
        splat(50, cream, edge, 81, 12, 6) + at(0, 2, one, 1.05, -70),
        splat(54, cream, edge, 82, 10, 7) + line('M-18,-12 C-8,-20 12,-18 16,-6 C18,8 -4,14 -10,4 C-12,-4 2,-8 6,-1', '#fff', 4, 0.85) + at(0, 0, crumbs, 1.4) + at(22, -26, cherry, 1.2, 20),
        splat(52, cream, edge, 82, 10, 5) + form('M-24,22 C-26,46 -12,52 -12,36 L-6,22z M8,26 C8,44 20,50 20,34 L24,18z', cream, edge, 1.8) + at(0, 0, crumbs, 1.5) + at(4, -10, cherry, 1.3)],
        cap(cream, edge, [(-37, 13, 10), (-23, -11, 10), (-5, -21, 9), (14, -15, 9), (32, 5, 10)], 68, 14) + at(-2, -36, crumbs, 1.05) + at(5, -49, cherry, 1.1))


def dragon():
    """The golden dragon: only the highest guests may throw it."""
    gold, edge = ball('#fffbd0', '#ffc93a', '#b8650e'), '#5a2408'
    red = tri('#ffb070', '#f0442c', '#a0101c')
    mane = ''.join(f'<path d="{petal(26, 6.4)}" transform="translate(0,-2) rotate({a}) translate(0,-10)" fill="{red}" stroke="#5a0810" stroke-width="1.6"/>' for a in (-122, -98, -74, -50, 50, 74, 98, 122, -26, 26, 0))
    horn = form('M6,-16 C8,-24 10,-29 17,-35 C18,-31 17,-29 16,-27 C20,-28 22,-30 25,-32 C25,-25 20,-22 15,-19 L13,-13z', tri('#ffffff', '#f4e0b0', '#c09040'), edge, 1.8)
    head = (mane + horn + at(0, 0, horn, flip=True) + ''.join(line(f'M{m * 10},12 C{m * 24},6 {m * 24},22 {m * 34},13', c, w) for m in (-1, 1) for c, w in ((edge, 4.6), ('#ffe27a', 2.2)))
            + form('M-19,-9 C-20,-20 -9,-21 0,-19 C9,-21 20,-20 19,-9 C19,-1 14,3 15,11 C16,24 8,27 0,27 C-8,27 -16,24 -15,11 C-14,3 -19,-1 -19,-9z', gold, edge)
            + form('M-11,17 C-6,20 6,20 11,17 C10,25 -10,25 -11,17z', '#7a1420', edge, 1.4) + '<path d="M-9,18 L-7,23 L-4.6,19z M9,18 L7,23 L4.6,19z" fill="#fff"/>' + form('M-13,13 C-13,5 -6,4 0,7 C6,4 13,5 13,13 C9,17 4,16 0,15 C-4,16 -9,17 -13,13z', tri('#fffbd0', '#ffd85a', '#e09a1c'), edge, 1.8)
            + ''.join(disc(m * 5.4, 10.6, 2, edge, ry=1.5) + disc(m * 8.6, -5, 5.6, '#fff', edge, 1.4, 6) + disc(m * 7.6, -4.4, 3.2, '#18783c', ry=3.9) + disc(m * 7.6, -4.4, 1.7, '#0a1c10', ry=2.8) + disc(m * 7.6 - 1.2, -6.6, 1.2, '#fff') + form(f'M{m * 2.6},-8 C{m * 7},-15 {m * 14},-16 {m * 18},-13 C{m * 15},-10 {m * 8},-9 {m * 2.6},-8z', red, '#5a0810', 1.4) for m in (-1, 1)) + disc(0, -13, 3.6, ball('#ffd0d0', '#f0284c', '#7d0818'), edge, 1.4))

    def body(a0, a1, r, w0, w1):
        """The snake of its body on an arc, from its neck to its tail."""
        n = round(abs(a1 - a0) / 15)
        out, inn, fins, scales = [], [], '', ''
        for i in range(n + 1):
            a, w = a0 + (a1 - a0) * i / n, (w0 + (w1 - w0) * i / n) / 2
            out.append(polar(a, r + w))
            inn.append(polar(a, r - w))
            if i < n:
                x, y = polar(a + (a1 - a0) / n / 2, r + w * 0.7)
                fins += f'<path d="M-5,1 L{-3 if a1 > a0 else 3},{-w * 1.15 - 1:.1f} L5,1z" transform="translate({x:.1f},{y:.1f}) rotate({a + (a1 - a0) / n / 2:.0f})" fill="#f0442c" stroke="#5a0810" stroke-width="1.3" stroke-linejoin="round"/>'
                (x, y), (u, v), (c, d) = polar(a, r + w * 0.6), polar(a, r - w * 0.6), polar(a + (a1 - a0) / n * 0.8, r)
                scales += f'M{x:.1f},{y:.1f} Q{c:.1f},{d:.1f} {u:.1f},{v:.1f} '
        tail = at(*(round(v, 1) for v in polar(a1, r)), f'<path d="{petal(15, 6)}" fill="#f0442c" stroke="#5a0810" stroke-width="1.5" transform="rotate({90 if a1 > a0 else -90})"/>', turn=round(a1))
        return fins + tail + form('M' + ' L'.join(f'{x:.1f},{y:.1f}' for x, y in out + inn[::-1]) + 'z', 'url(#gold)', edge, 2) + line(scales, '#8a4a10', 1.7, 0.85)
    return (at(0, 3, head, 0.92), [
        spot(0, 0, 58, 58, '#ffe27a', 1) + at(0, 0, head, 1.45),
        beams('#ffb41f') + body(30, 320, 42, 13, 5) + at(0, 0, head, 0.9),
        beams('#ffd75e', 16) + body(-60, 230, 42, 13, 5) + at(-20, -30, head, 0.75, -12) + sparkle(20, 6, 14) + around(5, 20, lambda i: flame(0.6), 60, 300)],
        body(42, 322, 45, 13, 5) + at(25, -35, head, 0.62, 12) + sparkle(-28, -42, 8) + sparkle(46, 4, 7))


# Who adds one also gives it a button (UIPlayerInfo._ListEmotion) and a VIP level (Helper.EmoVIPLevel), and raises the last id in the
# three lines of messages.txt that say emo_id:u8(0..35): the server hangs up on a higher one. These 36 fill the player window's four rows.
#
#        drawing    flight      delay  move  hit frames start at    gone  sound      [its front, where it matters]
EMOTES = [
    (egg,       'arc',      0,   1.4, (0.75, 0.87, 1.15), 2.2, 'EGG'),
    (mallet,    'drop',     0.3, 0,   (0.8, 0.92, 1.2),   2.2, 'SMASH'),
    (slipper,   'spin',     0,   1.3, (0.7, 0.82, 1.15),  2.2, 'SLAP'),
    (lightning, 'drop',     0.2, 0,   (0.8, 0.95, 1.35),  2.2, 'ELECTRIC'),
    (cup,       'arc',      0,   1.6, (0.85, 1, 1.3),     2.4, 'CONGRAT'),
    (nail,      'drop',     0.3, 0,   (0.7, 0.95, 1.25),  2.2, 'NAIL'),
    (lollipop,  'spin',     0,   1.5, (0.8, 0.95, 1.25),  2.2, 'CANDY'),
    (soda,      'spin',     0,   1.4, (0.75, 0.9, 1.2),   2.2, 'SODA'),
    (pompom,    'arc',      0,   1.5, (0.8, 1, 1.3),      2.4, 'CHEER'),
    (smiley,    'spin',     0,   1.4, (0.75, 0.95, 1.25), 2.2, 'STICKER'),
    (popper,    'arc',      0,   1.4, (0.75, 0.9, 1.25),  2.3, 'POPPER'),
    (tadpoles,  'straight', 0,   1.6, (0.85, 1.05, 1.4),  2.3, 'SPERM'),
    (tomato,    'spin',     0,   1.3, (0.7, 0.82, 1.15),  2.2, 'EGG'),
    (love,      'arc',      0,   1.6, (0.85, 1.05, 1.35), 2.4, 'CANDY'),
    (garland,   'arc',      0,   1.7, (0.9, 1.1, 1.4),    2.4, 'CONGRAT'),
    (kiss,      'straight', 0,   1.5, (0.8, 1, 1.35),     2.4, 'STICKER'),
    (diamond,   'arc',      0,   1.6, (0.85, 1.05, 1.4),  2.5, 'CONGRAT'),
    (meteor,    'drop',     0.2, 0,   (0.75, 0.9, 1.25),  2.3, 'SMASH'),
    (royal,     'drop',     0.2, 0,   (0.85, 1.05, 1.4),  2.5, 'CONGRAT'),
    (tuktuk,    'straight', 0,   1.5, (0.75, 0.95, 1.3),  2.3, 'SMASH', 'right'),
    (rose,      'arc',      0,   1.6, (0.85, 1.05, 1.4),  2.4, 'CANDY'),
    (lucky_cat, 'arc',      0,   1.6, (0.85, 1.05, 1.4),  2.5, 'CHEER'),
    (ghost,     'straight', 0,   1.9, (0.95, 1.2, 1.55),  2.5, 'ELECTRIC'),
    (songkran,  'spin',     0,   1.4, (0.75, 0.9, 1.3),   2.3, 'SODA'),
    (elephant,  'arc',      0,   1.6, (0.85, 1.1, 1.45),  2.5, 'SODA', 'right'),
    (treasure,  'drop',     0.2, 0,   (0.8, 1, 1.4),      2.5, 'CANDY'),
    (firework,  'straight', 0,   1.5, (0.75, 0.9, 1.3),   2.4, 'POPPER', 'up'),
    (chilli,    'spin',     0,   1.4, (0.75, 0.95, 1.35), 2.3, 'ELECTRIC'),
    (applause,  'arc',      0,   1.5, (0.8, 0.95, 1.2),   2.3, 'CHEER'),
    (tissues,   'arc',      0,   1.5, (0.8, 1, 1.35),     2.3, 'STICKER'),
    (rice,      'arc',      0,   1.4, (0.75, 0.9, 1.25),  2.3, 'SLAP'),
    (bomb,      'arc',      0,   1.5, (0.8, 1.05, 1.3),   2.3, 'SMASH'),
    (beer,      'arc',      0,   1.5, (0.8, 0.95, 1.3),   2.3, 'SODA'),
    (durian,    'spin',     0,   1.3, (0.7, 0.85, 1.2),   2.3, 'SMASH'),
    (cupcake,   'arc',      0,   1.3, (0.7, 0.85, 1.2),   2.2, 'EGG'),
    (dragon,    'straight', 0,   1.9, (0.95, 1.2, 1.6),   2.7, 'CONGRAT'),
]

FLY, HIT, STAY = 72, 120, 144   # width and height of the pictures; all of them are drawn around their middle


def table():
    o = ['# What players throw at each other, written by art/emotes.py. Times are seconds since the throw.',
         '#',
         f'# flyNN ({FLY} wide) moves to the receiver in `move` seconds after `delay` (easeOutExpo, so it has all but arrived when the hit begins);',
         '# the first hitNN_N frame takes its place, each frame stays until the next one, and at `end` the effect is gone.',
         f'# hitNN_N ({HIT} wide) and stayNN ({STAY} wide) lie with their middles on the middle of the avatar; stayNN remains until the next emote.',
         '# flight: arc rises on the way, straight does not, spin turns twice on the way, drop appears above the receiver and falls on him.',
         '# mode: NONE moves there, WARP jumps there, DIR has a front: `up` turns with the throw, `right` stays upright and is mirrored on the way to the left.',
         'pivot: [0.5, 0.5]', f'size: {{ fly: {FLY}, hit: {HIT}, stay: {STAY} }}', 'emotes:']
    for id, (draw, flight, delay, move, hit, end, sound, *front) in enumerate(EMOTES):
        mode = 'WARP' if flight == 'drop' else 'DIR' if front else 'NONE'
        o += [f'  - {{ id: {id}, name: {draw.__name__}, flight: {flight}, mode: {mode}, ' + (f'front: {front[0]}, ' if front else '')
              + f'delay: {delay}, move: {move}, hit: [{", ".join(map(str, hit))}], end: {end}, sound: EMOTE_{sound} }}']
    return '\n'.join(o) + '\n'


if __name__ == '__main__':
    save_text('resources/UI/emote/emotes.yaml', table())
    rows, flying, who = [], [], ('you', 'namwan', 'somchai', 'pim', 'kengkla', 'fahsai', 'ott', 'mali', 'tonmai', 'ploy')
    for id, (draw, *_) in enumerate(EMOTES):
        fly, hits, stay = draw()
        save(f'resources/UI/emote/fly{id:02}', [at(FLY / 2, FLY / 2, fly)], FLY, FLY)
        save(f'resources/UI/emote/stay{id:02}', [at(STAY / 2, STAY / 2, stay)], STAY, STAY)
        for n, hit in enumerate(hits, 1):
            save(f'resources/UI/emote/hit{id:02}_{n}', [at(HIT / 2, HIT / 2, hit, 0.97)], HIT, HIT)
        x, y = id % 2 * 660, id % 12 // 2 * 140
        rows += [at(x + 46, y + 70, fly), at(x + 105, y + 70, fly, 40 / 72)] + [at(x + 195 + i * 124, y + 70, hit) for i, hit in enumerate(hits)]
        rows += [portrait(x + 575, y + 74, 41, who[id % 10]), at(x + 575, y + 74, stay)]
        flying += [at(45 + id % 12 * 80, 45 + id // 12 * 150, fly), at(45 + id % 12 * 80, 105 + id // 12 * 150, fly, 40 / 72)]
        if id % 12 == 11:
            save(f'emotes{id // 12 + 1}', ['<rect width="1320" height="840" fill="url(#felt)"/>'] + rows, 1320, 840)
            rows = []
    save('emotes', ['<rect width="970" height="440" fill="url(#felt)"/>'] + flying, 970, 440)
