"""Food and drink that players give each other: the stalls of a Thai temple fair. Each is drawn around (0, 0), within 46.

What hangs on a stick leans to the right; what lies on a leaf or stands in a cup is seen from a little above.
"""
from kit import *
from emotes import around, ball, disc, form, gem, gloss, line, polar, smooth, tri, flame

LEAN = 24
BAMBOO = linear([(0, '#b9803c'), (0.35, '#ffe6b0'), (1, '#a86a2c')], 0, 0, 1, 0)
LEAF = tri('#a4e860', '#3fa63a', '#17632a')
LEAF_EDGE = '#0e421c'


def stick(y1, y2, w=5, x=0):
    return f'<rect x="{x - w / 2:g}" y="{y1}" width="{w}" height="{y2 - y1}" rx="{w / 2:g}" fill="{BAMBOO}" stroke="#5c3210" stroke-width="1.8"/>'


def leaf_plate(y=18, rx=45, ry=20):
    """A piece of banana leaf, cut round."""
    veins = ''.join(line(f'M{x},{y + ry * 0.12:.0f} L{x + 9},{y - ry * 0.66:.0f} M{x},{y + ry * 0.16:.0f} L{x + 9},{y + ry * 0.74:.0f}', '#c8f48c', 1.5, 0.55) for x in (-32, -18, -4, 10, 22))
    return disc(0, y + 4, rx, '#0e421c', LEAF_EDGE, 2.4, ry) + disc(0, y, rx, LEAF, LEAF_EDGE, 2.4, ry) + veins + line(f'M{-rx + 4},{y + 2} H{rx - 4}', '#d6f7a0', 2, 0.8)


# ---------------------------------------------------------------- sweets

def sugar():
    """A swan of moulded sugar."""
    pink, wing = ball('#ffe3ee', '#ff7db0', '#d62c78'), tri('#fff6fa', '#ffb3d2', '#f0609c')
    swan = (form('M-21,2 C-22,-12 -9,-18 -13,-27 C-15,-32 -20,-29 -21,-25 C-24,-15 -37,-19 -35,-31 C-33,-43 -15,-47 -6,-36 C0,-28 -3,-20 -1,-15 C10,-16 22,-20 32,-33 C40,-16 34,8 14,13 C0,16 -19,14 -21,2z', pink, '#8c1450', 2.8)
            + form('M-6,-3 C4,-10 20,-12 30,-24 C32,-8 22,7 6,6 C-2,6 -7,2 -6,-3z', wing, '#b8286c', 1.8) + line('M4,0 C12,-2 19,-6 24,-11', '#d6407f', 1.8, 0.7))
    swan += form('M-35,-31 C-40,-30 -44,-26 -45,-22 C-40,-22 -35,-23 -32,-26z', '#ffb01f', '#8a4208', 2) + disc(-27, -33, 2.9, '#4a0c2c') + disc(-28, -34, 1, '#fff') + gloss('M-20,-39 C-14,-39 -10,-35 -9,-31', 3.2)
    return stick(6, 46, 5.4, 4) + at(2, 1, swan)


def lolipop():
    """A flower of pulled sugar around a whirl."""
    colours = ('#ff4f6d', '#ffc21f', '#3fc0ff', '#56cf5c', '#b06bff', '#ff8a2a')
    petals = around(6, 15, lambda i: disc(0, -2, 12.6, ball(mix(colours[i], 0.65), colours[i], mix(colours[i], -0.3)), '#4a1040', 2.4, 13.4) + gloss('M-6,-6 C-5,-10 -2,-11 0,-11', 2.6))
    whirl = disc(0, 0, 14, '#fffdf4', '#4a1040', 2.4) + line('M0,0 C3,-3 6,1 3,4 C-1,8 -8,4 -7,-2 C-6,-9 3,-11 8,-6 C11,-3 11,3 9,6', '#ff4f6d', 3.6)
    leaves = form('M0,34 C6,24 16,24 22,26 C18,35 8,38 0,34z', LEAF, LEAF_EDGE, 2)
    return at(0, 0, stick(8, 46) + leaves + at(0, -15, petals + whirl, 0.98), 1, 10)


def fruit_lollipops():
    """Three lollipops with the taste of fruit."""
    strawberry = (form('M0,19 C-12,12 -18,0 -16,-8 C-13,-16 13,-16 16,-8 C18,0 12,12 0,19z', ball('#ff9a90', '#f0283c', '#a00c28'), '#6d0818', 2.4) + ''.join(disc(x, y, 1.5, '#ffe08a', ry=2.2) for x, y in ((-8, -3), (0, -5), (8, -3), (-5, 5), (5, 5), (0, 12)))
                  + at(0, -11, ''.join(f'<path d="{petal(11, 3.6)}" transform="rotate({a})" fill="#5cc840" stroke="#1c5c18" stroke-width="1.5"/>' for a in (-90, -48, 0, 48, 90))))

    def slice_(rind, flesh, edge, seeds=False):
        segments = ''.join(f'<path d="M0,-2.4 L-4.2,-11.4 C-2,-13 2,-13 4.2,-11.4z" fill="{flesh}" stroke="{flesh}" stroke-width="1.6" stroke-linejoin="round" transform="rotate({a})"/>' for a in range(0, 360, 45))
        return disc(0, 0, 17, rind, edge, 2.4) + disc(0, 0, 14, '#fffbe0') + segments + gloss('M-12.6,-7 C-10,-12 -6,-14 -2,-14.6', 2.6)
    orange, lime = slice_('#ff9a1f', '#ffa62e', '#8a3c08'), slice_('#5cc234', '#96dc4c', '#1c5c18')
    s = at(0, 44, stick(-46, 0, 4.6), 1, -31) + at(0, 44, stick(-46, 0, 4.6), 1, 31) + stick(-10, 46, 4.6)
    s += at(-26, -1, orange, 1.04, -14) + at(26, -1, lime, 1.04, 14) + at(0, -22, strawberry, 1.08)
    return s + form('M0,29 L-13,22 V36z M0,29 L13,22 V36z', '#ff6fa8', '#8c1450', 2) + disc(0, 29, 4, '#ffc0dc', '#8c1450', 1.8)


def saimai():
    """Threads of sugar, rolled in a thin green pancake."""
    dice, threads = random.Random(5), ''
    for i in range(17):
        x = -17 + i * 2.1
        threads += line(f'M{x * 0.8:.1f},-8 C{x * 1.1:.1f},-20 {x + dice.uniform(-7, 7):.1f},-26 {x * 1.35 + dice.uniform(-4, 4):.1f},{-38 + abs(x) * 0.35 + dice.uniform(-4, 3):.1f}', ('#ff9cc6', '#ffd0e4', '#ff78b0', '#fff0a8')[i % 4], 3.2)
    tuft = form('M-18,-8 C-26,-22 -28,-30 -24,-35 C-14,-47 16,-47 25,-35 C28,-28 25,-20 18,-8z', '#e0508c', '#8c1450', 2.6)
    green = linear([(0, '#7fb84c'), (0.3, '#eaffc0'), (0.65, '#b8e47c'), (1, '#6ca63c')], 0, 0, 1, 0)
    roll = (form('M-20,-12 C-12,-4 12,-4 20,-12 L15,40 C8,45 -8,45 -15,40z', green, '#315c14', 2.8) + form('M20,-12 C12,-4 4,-4 -3,-6 C-2,12 6,30 15,40z', '#d6f4a0', '#4c8024', 2)
            + ''.join(disc(x, y, r, '#8fc456') for x, y, r in ((-11, 6, 2), (-8, 20, 2.4), (-12, 31, 1.6), (8, 4, 2.2), (12, 16, 1.8), (10, 27, 1.6))) + gloss('M-15,0 L-12,26', 2.8, 0.7))
    return at(0, 0, tuft + threads + roll, 1, LEAN)


def cottoncandy():
    """A pink cloud of sugar on a stick."""
    pink = ball('#fff4fa', '#ffa9d2', '#ee5fa4')
    cloud = smooth([(-14, 10), (-29, 6), (-35, -7), (-29, -19), (-22, -32), (-8, -36), (4, -43), (17, -36), (28, -28), (31, -15), (35, -3), (26, 9), (12, 11), (0, 14)])
    curls = line('M-22,-8 C-24,-18 -12,-24 -6,-16 C-2,-10 -10,-6 -13,-10 M6,-26 C14,-32 24,-24 20,-15 C17,-9 9,-12 11,-18 M-4,2 C4,6 14,2 14,-5', '#f27ab4', 3, 0.75)
    cone = form('M-7,6 H7 L1.6,46 H-1.6z', tri('#ffffff', '#fff4e0', '#e0c8a0'), '#7a4a1c', 2.2) + line('M-4.6,18 L5,13 M-3,29 L3.6,25', '#ff5f9c', 3)
    return at(0, 0, cone + form(cloud, pink, '#a82c70', 2.8) + curls + gloss('M-25,-16 C-23,-23 -19,-28 -14,-30', 3.6), 1, 12)


def ringpop():
    """A ring with a stone of candy."""
    ruby = gem('#ffb8d0', '#ff4f8c', '#c81460', '#6d0838')
    ring = f'<ellipse cy="22" rx="20" ry="19" fill="none" stroke="#0b4a72" stroke-width="12"/><ellipse cy="22" rx="20" ry="19" fill="none" stroke="#34b6f0" stroke-width="7"/>' + line('M-18,17 C-15,9 -10,6 -6,5', '#d4f4ff', 2.6)
    return ring + form('M-17,-1 H17 L12,9 H-12z', tri('#a0e6ff', '#34b6f0', '#1573b4'), '#0b4a72', 2.4) + at(0, -19, ruby, 0.98) + sparkle(-17, -29, 10) + sparkle(32, 4, 6)


def pongneng():
    """Burnt sugar that has puffed up in its ladle."""
    steel = tri('#ffffff', '#b8c4d8', '#5c6880')
    handle = line('M22,14 C31,8 35,-12 40,-36', '#2c3448', 9.4) + line('M22,14 C31,8 35,-12 40,-36', '#c4cede', 5) + line('M36,-16 L40,-36', '#45140a', 12) + line('M36,-16 L40,-36', '#c2562c', 7.4) + line('M35,-18 L38,-34', '#ffb48c', 2)
    bowl = form('M-42,13 C-38,33 -22,41 -6,41 C10,41 26,33 30,13z', steel, '#2c3448', 2.8) + disc(-6, 13, 36, '#7c88a0', '#2c3448', 2.6, 8.4) + gloss('M-33,23 C-29,30 -23,34 -16,36', 3.4, 0.8)
    puff = form('M-37,12 C-42,-8 -34,-17 -25,-18 C-22,-31 -3,-33 3,-25 C14,-29 27,-19 24,-9 C29,-2 28,6 25,12 C12,19 -24,19 -37,12z', ball('#fff0a0', '#f59a1f', '#9c3f06'), '#6b2f05', 2.8)
    holes = ''.join(disc(x, y, r, '#c8741a', '#8a4a0c', 1, r * 0.8) for x, y, r in ((-20, -2, 3.4), (-8, 6, 2.6), (4, -5, 4), (15, 3, 3), (-6, -15, 3), (-27, 8, 2.2), (12, -15, 2.4)))
    return handle + bowl + puff + holes + gloss('M-32,0 C-32,-7 -28,-11 -23,-12 M-17,-20 C-14,-24 -9,-25 -5,-24', 3.8)


# ---------------------------------------------------------------- ice

def ice_cream():
    """Two round bars of ice, frozen in tubes."""
    def bar(light, mid, dark, edge):
        body = linear([(0, mid), (0.28, light), (0.6, mid), (1, dark)], 0, 0, 1, 0)
        return (stick(12, 44, 5.4) + form('M-11.5,-30 C-11.5,-43 11.5,-43 11.5,-30 V17 C11.5,22 -11.5,22 -11.5,17z', body, edge, 2.6) + gloss('M-5.6,-31 V4', 3.6) + line('M5.6,-24 V-12 M5.6,-5 V9', '#fff', 2, 0.4)
                + ''.join(disc(x, y, 1.5, '#fff') for x, y in ((2, -34), (7, 13), (0, 12))))
    return at(14, 1, bar('#d8ffb8', '#5fce4a', '#1f8430', '#0e4a1c'), 0.98, 20) + at(-13, 1, bar('#ffc4c4', '#f5384e', '#a80f2c', '#5c0818'), 0.98, -16)


def icecream():
    """A slice of a striped ice-cream brick, on a stick."""
    stripes = [('#ff9cc0', -36), ('#fffbe8', -20), ('#8a5030', -4)]
    clip = uid('c')
    define(f'<clipPath id="{clip}"><rect x="-23" y="-36" width="46" height="48" rx="5"/></clipPath>')
    s = stick(6, 45, 7) + form('M-23,-36 L-14,-44 H32 V4 L23,12z', '#a8447c', '#4a1430', 2.8)
    s += f'<g clip-path="url(#{clip})">' + ''.join(f'<rect x="-24" y="{y}" width="48" height="17" fill="{c}"/>' for c, y in stripes) + '</g>' + form('M-20,-37 L-13,-43 H30 L23,-37z', '#ffd0e2', 'none') + form('M24.4,-20 L31,-26 V-11 L24.4,-4z', '#d8cfb4', 'none') + form('M24.4,-4 L31,-11 V4 L24.4,10z', '#5a2c18', 'none')
    s += f'<rect x="-23" y="-36" width="46" height="48" rx="4" fill="none" stroke="#4a1430" stroke-width="2.6"/>' + ''.join(disc(x, y, 2.2, c) for x, y, c in ((-12, -28, '#e0487c'), (8, -25, '#e0487c'), (-4, -12, '#7fc84c'), (13, -11, '#ff8a5c'), (-14, -9, '#ff8a5c'), (4, 4, '#c98a5c'), (-11, 5, '#c98a5c')))
    return at(-1, 0, s + gloss('M-17,-30 V-18', 3.2), 1, 12)


def coconut_icecream():
    """Coconut ice cream with peanuts, in half a coconut."""
    scoop = ball('#ffffff', '#fffaee', '#d9ccb4')
    shell = form('M-41,2 C-40,30 -20,43 0,43 C20,43 40,30 41,2z', ball('#c08a54', '#7a4a26', '#3c1e0e'), '#2a1208', 2.8) + line('M-30,16 C-27,26 -20,33 -13,36 M-20,14 C-18,21 -13,27 -9,29 M28,18 C25,27 19,33 12,36 M16,16 C14,22 11,26 7,29', '#d8a468', 1.9, 0.6)
    s = disc(0, 2, 41, '#fffdf4', '#2a1208', 2.8, 10) + disc(0, 3, 34, '#e6dcc8', ry=7)
    s += ''.join(disc(x, y, r, scoop, '#8c7a5c', 2.4) for x, y, r in ((0, -22, 17), (-18, -7, 17), (18, -7, 17)))
    s += ''.join(at(x, y, '<ellipse rx="4.4" ry="3" fill="#e8a650" stroke="#7a430c" stroke-width="1.4"/>', 1, t) for x, y, t in ((-4, -28, 20), (7, -22, -30), (-22, -12, 40), (-12, -5, -20), (14, -10, 10), (24, -4, 60), (2, -12, 0)))
    s += form('M24,-16 L41,-42 L45,-39 L30,-12z', '#ff6f8c', '#7d0c2c', 2) + gloss('M-10,-30 C-8,-34 -4,-36 -1,-36 M-30,-9 C-29,-15 -25,-18 -22,-19', 3)
    return s + form('M-41,2 C-28,14 28,14 41,2 L39,14 C25,24 -25,24 -39,14z', '#fffdf4', '#2a1208', 2.4) + shell.replace('M-41,2 C-40,30', 'M-39,13 C-35,32').replace('40,30 41,2z', '35,32 39,13 C25,23 -25,23 -39,13z')


# ---------------------------------------------------------------- from the grill


def octopus():
    """Two small squids full of roe, on a skewer."""
    skin = ball('#fff4f4', '#ffb3c4', '#c05a8c')

    def one(y):
        legs = ''.join(form(f'M{x - 4.4},11 C{x - 5},20 {x - 1 + x * .3:.1f},26 {x + x * .3:.1f},26 C{x + 6 + x * .3:.1f},25 {x + 4.6},17 {x + 4.4},11z', '#f585a4', '#6d1c44', 2) for x in (-13, -4.4, 4.4, 13))
        return at(0, y, legs + form('M0,-20 C17,-19 25,-6 22,12 C11,17 -11,17 -22,12 C-25,-6 -17,-19 0,-20z', skin, '#6d1c44', 2.8) + ''.join(disc(m * 8.6, 4, 4, '#3a1024') + disc(m * 8.6 - 1.3, 2.6, 1.5, '#fff') + disc(m * 15, 9, 2.6, '#ff6f98') for m in (-1, 1))
                  + line('M-2.6,8 C-1.4,10 1.4,10 2.6,8', '#3a1024', 1.8) + ''.join(disc(x, yy, 3, '#ffc23c', '#b86a10', 1.2) for x, yy in ((-4, -9), (3.4, -9.6), (0, -5))) + gloss('M-16,-4 C-15,-10 -11,-14 -7,-15', 3))
    return at(0, 0, stick(-47, 47, 5) + one(13) + one(-22), 1, LEAN)


def squid():
    """A whole squid, opened flat and grilled."""
    brown = ball('#ffd9a0', '#f08a44', '#a83c18')
    fins = form('M0,-44 L27,-20 C16,-14 -16,-14 -27,-20z', brown, '#5c1c08', 2.8)
    legs = ''.join(line(f'M{x},14 C{x * 1.2:.0f},24 {x * 1.9:.0f},26 {x * 1.7:.0f},37', '#5c1c08', 7.6) for x in (-13, -7, 0, 7, 13)) + ''.join(line(f'M{x},14 C{x * 1.2:.0f},24 {x * 1.9:.0f},26 {x * 1.7:.0f},37', '#f08a54', 4) for x in (-13, -7, 0, 7, 13))
    body = form('M0,-42 C13,-34 19,-16 18,8 C19,16 14,20 0,20 C-14,20 -19,16 -18,8 C-19,-16 -13,-34 0,-42z', brown, '#5c1c08', 2.8)
    marks = line('M-13,-17 L10,-25 M-16,-5 L15,-15 M-16,6 L16,-4', '#7a2c10', 3.6) + ''.join(disc(m * 7, 12, 2.6, '#3c1008') for m in (-1, 1)) + gloss('M-11,-24 C-9,-29 -7,-32 -4,-34', 3)
    return at(0, 0, stick(18, 47, 5) + fins + legs + body + marks, 1, LEAN)


def twist(top, n, gap, rx=16):
    """A potato, cut into one long spiral."""
    chip_ = linear([(0, '#ffe98a'), (0.6, '#ffc23c'), (1, '#d98214')])
    return ''.join(at(0, top + i * gap, f'<ellipse rx="{rx - abs(i - n / 2 + .5) * 0.9:.1f}" ry="5.6" fill="{chip_}" stroke="#7a3c08" stroke-width="2.2"/><path d="M-7,-1.6 C-3,-3 3,-3 7,-1.6" stroke="#fffbe0" stroke-width="1.7" fill="none" stroke-linecap="round"/>', 1, -14) for i in reversed(range(n)))


def potato():
    return at(0, 0, stick(-47, 47, 5.4) + at(0, 0, twist(-31, 7, 8.4, 21), 1.1), 1, LEAN)


def poteto_twist():
    """Two of them in a paper cup, with sauce."""
    sauce = 'M-4,-36 C8,-34 6,-28 -4,-25 C-12,-22 8,-18 5,-12'
    two = ''.join(at(x, 0, stick(-46, 10, 4.4) + twist(-36, 5, 8, 14) + line(sauce, '#7d0c10', 4.6) + line(sauce, '#f0382c', 2.6), 1, t) for x, t in ((-9, -15), (10, 15)))
    cup = form('M-27,0 H27 L20,43 C12,46 -12,46 -20,43z', '#fffdf4', '#7d0c10', 2.8) + ''.join(form(f'M{x},1 h9 L{(x + 9) * .77:.1f},44 h-6.4z', '#ee3540', 'none') for x in (-22, -4.5, 13))
    return two + cup + form('M-29,-3 H29 L28,5 H-28z', '#ffd23c', '#7d0c10', 2.4) + line('M-18,12 L-15,36', '#fff', 2.6, 0.6)


def porkball():
    """Pale balls with hot sauce, and a slice of cucumber."""
    meat = ball('#fffaf0', '#f7d3b0', '#c08a64')
    one = disc(0, 0, 15.4, meat, '#6b3a24', 2.8)
    sauce = form('M-13,-6 C-8,-16 8,-16 13,-6 C15,1 10,6 7,1 C5,-3 3,4 0,8 C-4,11 -6,3 -7,-1 C-10,3 -14,0 -13,-6z', ball('#ff8a5c', '#f0301c', '#a81410'), '#7d0c10', 1.8) + gloss('M-6,-9 C-4,-10.6 -2,-11 0,-11', 2.6)
    slice_ = disc(0, 0, 13, '#3fa63a', '#0e421c', 2.4) + disc(0, 0, 9.4, '#e4fbb8') + ''.join(disc(*(round(v, 1) for v in polar(a, 5)), 1.5, '#8fc456') for a in range(0, 360, 60))
    return at(0, 0, stick(-49, 48, 5) + at(0, 27, slice_) + ''.join(at(0, y, one + sauce) for y in (7, -17)) + at(0, -36, slice_, 0.7), 1, LEAN)


def meatball():
    """Grilled balls, three skewers on a banana leaf."""
    meat = ball('#f0a060', '#a8501c', '#4c1c08')
    one = disc(0, 0, 8.8, meat, '#36100a', 2.3) + line('M-4,3.4 C-1,5 2,5 4.6,3', '#36100a', 2, 0.7) + gloss('M-5,-2 C-4.4,-4.4 -2.6,-5.4 -1,-5.6', 2.2)
    skewer = stick(-40, 44, 4) + ''.join(at(0, y, one) for y in (-28, -12, 4))
    return leaf_plate(14, 45, 29) + ''.join(at(x, -4, skewer, 0.98, t) for x, t in ((-22, -12), (22, 12), (0, 0)))


def bananas(x, y, turn, k=1, char=True):
    """One small banana without its skin."""
    marks = line('M-8,-14 L5,-17 M-9,-4 L8,-8 M-9,6 L8,2 M-7,16 L6,12', '#7a3c08', 3) if char else ''
    return at(x, y, form('M0,-27 C10,-24 12,-8 11,4 C10,18 5,27 -1,27 C-9,26 -12,14 -12,0 C-12,-14 -8,-26 0,-27z', ball('#fff6b0', '#f7bd3c', '#b86a14'), '#5c2c08', 2.5) + marks + gloss('M-6,-16 C-5,-20 -3,-21 -1,-22', 2.4), k, turn)


def banana():
    """Grilled bananas, pressed flat, under coconut syrup."""
    flat = (form('M0,-26 C11,-27 15,-12 14,2 C14,17 9,27 0,26 C-10,27 -14,16 -14,2 C-15,-12 -10,-27 0,-26z', ball('#fff3a8', '#f7b836', '#b8660f'), '#5c2c08', 2.6)
            + line('M-8,-14 L7,-18 M-10,-1 L10,-6 M-9,12 L9,7', '#8a480c', 3))
    syrup = tri('#ffb44c', '#c05a10', '#7a300a')
    pour = form('M-31,-8 C-24,-16 -14,-9 -5,-13 C4,-18 14,-10 22,-14 C31,-17 35,-7 30,-2 C27,2 26,11 22,11 C18,11 19,2 14,2 C9,2 8,16 3,16 C-2,16 -1,3 -6,3 C-11,3 -12,9 -16,9 C-20,9 -20,2 -25,2 C-32,2 -35,-4 -31,-8z', syrup, '#5c2008', 2.2)
    return leaf_plate(16, 45, 24) + at(-24, 0, flat, 1, -16) + at(24, 0, flat, 1, 16) + at(0, -3, flat, 1.04) + at(0, -2, pour, 1.02) + gloss('M-27,-7 C-20,-10 -14,-6 -7,-8 M4,-12 C8,-13 12,-10 16,-10', 2.6)


def grill_banana():
    """Whole bananas over the coals, held by a split bamboo."""
    return at(0, 0, at(0, 9, stick(-46, 46, 5), 1, 90) + bananas(-26, -2, -5, 1.14) + bananas(0, -2, 0, 1.14) + bananas(26, -2, 5, 1.14) + at(0, -10, stick(-46, 46, 5), 1, 90), 0.95, -10)


def cob(rows=11, char=False, rx=14, top=-40):
    """An ear of corn, 28 wide, its tip at `top`."""
    grain = again('<ellipse rx="3.7" ry="3.3" fill="#ffd738" stroke="#b8780c" stroke-width="1"/><ellipse cx="-1" cy="-1.1" rx="1.4" ry="1" fill="#fffbd0"/>')
    burnt = again('<ellipse rx="3.7" ry="3.3" fill="#a8560f" stroke="#5c2808" stroke-width="1"/><ellipse cx="-1" cy="-1.1" rx="1.4" ry="1" fill="#f0a850"/>')
    s, dice = form(f'M0,{top - 3} C{rx},{top} {rx + 3},{top + 22} {rx + 2},{top + rows * 5.6:.0f} H{-rx - 2} C{-rx - 3},{top + 22} {-rx},{top} 0,{top - 3}z', '#d8920f', '#6b3a05', 2.8), random.Random(3)
    for j in range(rows):
        wide = rx * min(1, 0.42 + j * 0.2)
        for i in range(-2, 3):
            if j or abs(i) < 2:
                s += at(round(i * wide / 2.3, 1), round(top + 3 + j * 5.6 + abs(i) * 0.5, 1), burnt if char and dice.random() < 0.36 else grain)
    return s


def corn():
    """Corn in its opened leaves."""
    def husk(path, flip=False):
        return at(0, 0, form(path, LEAF, LEAF_EDGE, 2.6) + line('M6,38 C16,26 23,10 26,-8 M5,38 C12,30 16,20 18,8', '#d6f7a0', 1.7, 0.7), flip=flip)
    outer = 'M0,43 C4,20 12,2 33,-18 C36,6 30,34 8,44z'
    silk = line('M-3,-41 C-6,-46 -10,-45 -12,-42 M2,-41 C4,-47 9,-46 11,-43', '#c8702c', 2.4)
    return at(0, 0, silk + at(0, 0, cob(13), 1.08) + husk(outer) + husk(outer, True) + form('M0,46 C-9,40 -12,28 -8,12 C-2,20 2,20 8,12 C12,28 9,40 0,46z', tri('#c8f48c', '#5fbe42', '#1c6e2c'), LEAF_EDGE, 2.4), 1, 14)


def grill_corn():
    """A browned ear on a clay stove."""
    clay = tri('#f0915c', '#c2562c', '#6d2410')
    s = ''.join(at(x, y, flame(k, f), 1) for x, y, k, f in ((-27, -2, 1.25, False), (-9, -4, 1.1, True), (11, -4, 1.15, False), (28, -2, 1.25, True)))
    s += form('M-37,10 L-27,41 C-16,46 16,46 27,41 L37,10z', clay, '#45140a', 2.8) + disc(0, 10, 38, '#d8703c', '#45140a', 2.8, 8.4) + disc(0, 10, 31, '#3a0f0a', ry=5.6)
    s += ''.join(disc(x, y, 5, ball('#ffe27a', '#ff6a1c', '#8c1c10'), ry=3.2) for x, y in ((-20, 10), (-8, 12), (5, 9), (18, 11))) + form('M-11,30 C-11,21 11,21 11,30 V37 H-11z', '#2c0a08', '#45140a', 2) + disc(0, 34, 6, '#ff8a24', ry=2.6) + gloss('M-28,21 L-22,37', 3, 0.6)
    return s + at(-1, -6, at(0, -5, stick(22, 48, 6) + cob(11, True, 14), 1.02), 1, 76)


def grill_egg():
    """Eggs in their shells, filled, seasoned and grilled on a skewer."""
    shell = ball('#fffaf0', '#f7d3a4', '#b97a48')

    def one(y, open_=False):
        s = disc(0, 0, 20, shell, '#5c3018', 2.8, 15) + ''.join(disc(a, b, r, '#a8642c') for a, b, r in ((-11, 4, 2), (6, 7, 2.2), (-2, 9, 1.6), (14, 1, 1.8)))
        if open_:
            s = disc(0, 0, 21, ball('#ffffff', '#fffdf6', '#dccfb4'), '#5c3018', 2.8, 16.4) + disc(0, 0.6, 12, ball('#fff08a', '#ff9f1a', '#d8600c'), '#a84a08', 2, 9.6) + ''.join(at(x, y, f'<rect x="-2.6" y="-1.5" width="5.2" height="3" rx="1.2" fill="{c}"/>', 1, t) for x, y, c, t in ((-5, -3, '#2f9c34', 30), (4, -4, '#d8202c', -20), (0, 3, '#2f9c34', -40), (7, 3, '#d8202c', 60), (-6, 4, '#d8202c', 10)))
        else:
            s += line('M-9,-9 L8,-12 M-14,-2 L14,-7', '#a8642c', 2.6, 0.75)
        return at(0, y, s + gloss('M-15,-1 C-14.4,-6 -12,-9 -9,-10', 2.8))
    return at(0, 0, stick(-48, 48, 5.2) + one(25) + one(-27) + one(-1, True), 0.98, LEAN)


def sodsai():
    """Coconut sweets, steamed in a banana leaf: one closed, one open."""
    light, dark = tri('#c8f78c', '#5fc246', '#22803a'), tri('#6fc84c', '#2a8536', '#0d4a20')
    packet = (form('M-30,28 L-2,-44 L10,42z', light, LEAF_EDGE, 2.8) + form('M10,42 L-2,-44 L28,26z', dark, LEAF_EDGE, 2.8) + ''.join(line(d, '#eaffc4', 1.7, 0.6) for d in ('M-21,27 L-5,-26', 'M-12,31 L-3,-22', 'M-2,35 L0,-18'))
              + form('M-22,6 L7,14 L8.4,24 L-25.6,15z', '#fff0a0', '#6b4a0c', 2.2) + form('M7,14 L20,6 L23,14 L8.4,24z', '#d8b04c', '#6b4a0c', 2.2) + line('M-9,-20 L6,-24', '#5c3210', 4.6) + line('M-8,-20.3 L5,-23.7', '#e8b870', 2))
    inside = form('M-16,7 C-16,-16 16,-16 16,7 C16,14 -16,14 -16,7z', ball('#ffffff', '#fff8ec', '#d0c4ac'), '#7a6a4c', 2.4) + disc(2, -1, 6.4, ball('#f0a850', '#b8641c', '#6b2f08'), '#6b2f08', 1.8, 5) + gloss('M-11,2 C-10,-4 -7,-7 -5,-7.6', 2.6)
    tray = form('M-25,3 C-11,11 11,11 25,3 L19,19 C9,23 -9,23 -19,19z', light, LEAF_EDGE, 2.6)
    return at(-12, -1, packet, 0.98) + at(20, 24, inside + tray, 1)


# ---------------------------------------------------------------- drinks

def straw(x, y, length, turn, colour='#ff5f7d', w=7):
    bands = ''.join(f'<path d="M{-w / 2},{-i} L{w / 2},{-i - 4} V{-i - 8} L{-w / 2},{-i - 4}z" fill="{colour}"/>' for i in range(2, length - 8, 9))
    return at(x, y, f'<rect x="{-w / 2}" y="{-length}" width="{w}" height="{length}" rx="2" fill="#fff" stroke="#5c1030" stroke-width="2"/>{bands}', 1, turn)


def coffee():
    """Old-style iced coffee, in a bag with a rubber band."""
    brew = linear([(0, '#f5cf9c'), (0.25, '#b8743c'), (0.6, '#6b3214'), (1, '#38140a')])
    neck = form('M-9,-10 C-16,-17 -25,-20 -21,-26 C-12,-23 -8,-29 0,-26 C8,-29 12,-23 21,-26 C25,-20 16,-17 9,-10z', '#eaf6ff', '#40607c', 2.4) + line('M-12,-21 L-5,-13 M12,-21 L5,-13 M0,-22 V-13', '#a4c4dc', 1.6)
    bag = form('M-9,-10 C-28,0 -35,18 -31,36 C-28,45 28,45 31,36 C35,18 28,0 9,-10z', '#e4f4ff', '#40607c', 2.8) + form('M-23,6 C-31,18 -31,30 -28,35 C-24,42 24,42 28,35 C31,30 31,18 23,6 C12,10 -12,2 -23,6z', brew, 'none')
    ice = ''.join(at(x, y, f'<rect x="-7" y="-7" width="14" height="14" rx="3" fill="#fff" fill-opacity="0.42" stroke="#fff" stroke-opacity="0.75" stroke-width="1.6"/>', 1, t) for x, y, t in ((-13, 15, 18), (6, 13, -14), (17, 24, 30), (-4, 27, 8)))
    band = line('M-10,-11 H10', '#7d0c10', 7.4) + line('M-10,-11 H10', '#ff5a4c', 4)
    return straw(0, -2, 47, 18, w=8) + neck + bag + ice + band + gloss('M-25,12 C-28,20 -28,27 -26,32', 3.6)


def milk_tea():
    """Milk tea with pearls, under a round lid."""
    tea = linear([(0, '#ffe3bc'), (0.5, '#e8ab6c'), (1, '#b8703c')])
    cup = form('M-24,-12 H24 L18,42 C10,46 -10,46 -18,42z', tea, '#5c2c14', 2.8)
    pearls = ''.join(disc(x, y, 4.6, ball('#8a5a4c', '#3a1812', '#1c0806'), '#1c0806', 1) + disc(x - 1.4, y - 1.6, 1.2, '#fff') for x, y in ((-13, 37), (-4, 39), (5, 39), (13, 37), (-9, 30), (0, 31), (9, 30), (-14, 24), (5, 23), (14, 25), (-4, 21)))
    dome = form('M-25,-13 C-25,-36 25,-36 25,-13z', linear([(0, ('#ffffff', 0.9)), (1, ('#d4ecff', 0.75))]), '#5c2c14', 2.8)
    label = form('M0,9 C-4,5 -10,1.6 -10,-3 C-10,-8.6 -3,-9 0,-4.6 C3,-9 10,-8.6 10,-3 C10,1.6 4,5 0,9z', '#ff6f9c', '#fff', 2)
    return straw(2, -8, 40, 12, '#7a45d6', 9) + dome + gloss('M-18,-19 C-15,-25 -10,-27 -5,-28', 3.4) + cup + pearls + at(0, 5, label, 0.92) + form('M-28,-16 H28 V-9 H-28z', '#fff', '#5c2c14', 2.6) + gloss('M-18,-4 L-15,16', 3, 0.75)


def coconut():
    """A young coconut, cut open, with a straw."""
    husk = ball('#ddfa9c', '#6fc23c', '#1f6e24')
    body = form('M-37,0 C-40,24 -22,43 0,43 C22,43 40,24 37,0 C34,-12 -34,-12 -37,0z', husk, '#0e421c', 2.8) + line('M-20,6 C-22,22 -14,33 -7,38 M20,6 C22,22 14,33 7,38 M0,9 V40', '#3c8c28', 2, 0.6) + gloss('M-30,8 C-30,20 -25,28 -20,32', 3.8)
    top = form('M-38,0 L-28,-15 C-14,-22 14,-22 28,-15 L38,0 C24,11 -24,11 -38,0z', '#fffdf0', '#0e421c', 2.6) + disc(0, -9, 19, '#e8dcc0', '#a8946c', 2, 7.4) + disc(0, -7.6, 15, '#d4f0ff', ry=4.8)
    orchid = at(-21, -15, ''.join(f'<path d="{petal(14, 5.6)}" transform="rotate({a})" fill="#e070e8" stroke="#7a1c8c" stroke-width="1.7"/>' for a in range(0, 360, 72)) + disc(0, 0, 3.6, '#ffe27a', '#7a430c', 1.2))
    return body + top + straw(6, -6, 39, 24) + orchid


GIFTS = {'gift_sugar': sugar, 'gift_fruit_lollipops': fruit_lollipops, 'gift_saimai': saimai, 'gift_ringpop': ringpop, 'gift_pongneng': pongneng, 'gift_ice_cream': ice_cream, 'gift_octopus': octopus,
         'gift_potato': potato, 'gift_coffee': coffee, 'gift_porkball': porkball, 'gift_banana': banana, 'gift_corn': corn, 'gift_coconut': coconut, 'gift_coconut_icecream': coconut_icecream,
         'gift_cottoncandy': cottoncandy, 'gift_grill_Banana': grill_banana, 'gift_grill_corn': grill_corn, 'gift_grill_egg': grill_egg, 'gift_icecream': icecream, 'gift_lolipop': lolipop,
         'gift_meatball': meatball, 'gift_milk_tea': milk_tea, 'gift_poteto_twist': poteto_twist, 'gift_sodsai': sodsai, 'gift_squid': squid}

if __name__ == '__main__':
    pictures = {name: draw() for name, draw in GIFTS.items()}
    for name, picture in pictures.items():
        save('resources/UI/Item/Equipment/' + name, [at(50, 50, picture)], 100, 100)
    sheet('food', {name[5:]: picture for name, picture in pictures.items()}, sizes=(1, 0.48), cell=(116, 106), columns=9)
