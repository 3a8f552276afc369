"""The little elephant of the chat: ten stickers with a white rim, eight emotions that move."""
from kit import *

LIGHT, MID, DARK, INK = '#d3deff', '#9db3f2', '#6377cc', '#333a86'
PINK = '#ff9cc0'
EDGE = f'stroke="{INK}" stroke-width="2.2" stroke-linejoin="round"'
LINE = 'fill="none" stroke-linecap="round" stroke-linejoin="round"'
SKIN = radial([(0, LIGHT), (0.55, MID), (1, DARK)], '42%', '26%', '85%')
RED = radial([(0, '#ffd0c4'), (0.55, '#ff8f86'), (1, '#c8404c')], '42%', '26%', '85%')
PALE = radial([(0, '#f3f6ff'), (0.55, '#c4d2f4'), (1, '#8c9cd8')], '42%', '26%', '85%')


def tube(p, w0, w1, fill=SKIN, rings=0):
    """A trunk or an arm along the curve p = (x0, y0, x1, y1, x2, y2, x3, y3), w0 wide at its root and w1 at its tip."""
    left, right, marks, n = [], [], '', 10
    for i in range(n + 1):
        t, u = i / n, 1 - i / n
        x, y = (u ** 3 * p[j] + 3 * u * u * t * p[2 + j] + 3 * u * t * t * p[4 + j] + t ** 3 * p[6 + j] for j in (0, 1))
        dx, dy = (3 * u * u * (p[2 + j] - p[j]) + 6 * u * t * (p[4 + j] - p[2 + j]) + 3 * t * t * (p[6 + j] - p[4 + j]) for j in (0, 1))
        long, w = math.hypot(dx, dy) or 1, (w0 + (w1 - w0) * t) / 2
        nx, ny = -dy / long * w, dx / long * w
        left.append(f'{x + nx:.1f},{y + ny:.1f}')
        right.append(f'{x - nx:.1f},{y - ny:.1f}')
        if rings and i in (3, 5, 7):
            marks += f'M{x + nx * 0.9:.1f},{y + ny * 0.9:.1f} Q{x + dx / long * 3:.1f},{y + dy / long * 3:.1f} {x:.1f},{y:.1f} '
    end = right.pop()
    d = f'M{" ".join(left)} A{w1 / 2},{w1 / 2} 0 0 0 {end} L{" ".join(reversed(right))}'
    return f'<path d="{d}" fill="{fill}" {EDGE}/>' + (f'<path d="{marks}" stroke="{INK}" stroke-opacity="0.45" stroke-width="1.6" {LINE}/>' if marks else '')


# ---------------------------------------------------------------- face

TRUNK = {   # from between the eyes
    'down': (0, 4, -1, 24, 2, 46, 17, 42), 'limp': (0, 4, 0, 20, -1, 34, -1, 48), 'side': (0, 4, 2, 30, 34, 38, 46, 20),
    'high': (0, 4, 2, 32, 42, 36, 50, 10), 'up': (0, 4, 2, 36, 60, 40, 52, -10),
}


def eye(kind, m, lid=MID):
    """One eye; m = -1 for the left one."""
    if kind in ('open', 'up', 'wide', 'half', 'fierce'):
        ry = 12 if kind == 'wide' else 9.5
        s = f'<ellipse rx="{ry * 0.86}" ry="{ry}" fill="#fff" stroke="{INK}" stroke-width="1.8"/>'
        if kind == 'wide':
            return s + f'<circle r="3.6" fill="{INK}"/><circle cx="-1.2" cy="-1.4" r="1.3" fill="#fff"/>'
        if kind == 'up':
            return s + f'<circle cx="1.5" cy="-5.2" r="4.4" fill="{INK}"/><path d="M-9,-1.6 C-7,-11 7,-11 9,-1.6 C4,-4.6 -4,-4.6 -9,-1.6z" fill="{MID}" transform="translate(0,-4)"/><path d="M-9,-4.6 C-4,-7.6 4,-7.6 9,-4.6" stroke="{INK}" stroke-width="2.6" {LINE}/>'
        s += f'<ellipse cy="0.6" rx="6.4" ry="7.6" fill="{INK}"/><circle cx="-2.2" cy="-2.8" r="2.7" fill="#fff"/><circle cx="2.4" cy="3" r="1.4" fill="#fff" fill-opacity="0.8"/>'
        if kind == 'half':
            s += f'<path d="M-9.4,0 C-9,-12 9,-12 9.4,0z" fill="{MID}"/><path d="M-9.6,0 H9.6" stroke="{INK}" stroke-width="2.8" {LINE}/>'
        if kind == 'fierce':
            clip = uid('c')
            define(f'<clipPath id="{clip}"><ellipse rx="9" ry="10.4"/></clipPath>')
            s += f'<path d="M{-11 * m},-13 L{11 * m},-13 V-9 L{-10 * m},1z" fill="{lid}" clip-path="url(#{clip})"/><path d="M{-10 * m},0.5 L{10 * m},-8.5" stroke="{INK}" stroke-width="4" {LINE}/>'
        return s
    return {
        'none': '',
        'happy': f'<path d="M-8,4 C-5,-7 5,-7 8,4" stroke="{INK}" stroke-width="3.8" {LINE}/>',
        'closed': f'<path d="M-8,-1 C-5,6 5,6 8,-1" stroke="{INK}" stroke-width="3.6" {LINE}/>',
        'tight': f'<path d="M{-7 * m},-7 L{6 * m},0 L{-7 * m},7" transform="scale(-1,1)" stroke="{INK}" stroke-width="3.8" {LINE}/>',
        'heart': '<path d="M0,11 C-5,6 -13,2 -13,-5 C-13,-10 -9,-12 -6,-12 C-3,-12 -1,-10 0,-8 C1,-10 3,-12 6,-12 C9,-12 13,-10 13,-5 C13,2 5,6 0,11z" fill="url(#red)" stroke="#7d1018" stroke-width="1.6"/><ellipse cx="-6" cy="-6.6" rx="2.6" ry="2" fill="#fff" fill-opacity="0.85"/>',
    }[kind]


BROWS = {'flat': (-15, 0), 'angry': (-13, 20), 'sad': (-16, -18), 'high': (-20, 0)}
MOUTHS = {
    'smile': f'<path d="M-13,20 C-9,29 5,29 9,20" stroke="{INK}" stroke-width="3.2" {LINE}/>',
    'laugh': f'<path d="M-20,17 C-10,20 10,20 18,17 C18,40 -18,40 -20,17z" fill="#7a1f3c" {EDGE}/><path d="M-11,30 C-6,25 6,25 10,30 C5,34 -6,34 -11,30z" fill="{PINK}"/>',
    'oh': f'<ellipse cx="-1" cy="25" rx="8" ry="9.5" fill="#7a1f3c" {EDGE}/>',
    'flat': f'<path d="M-15,24 H-2" stroke="{INK}" stroke-width="3.2" {LINE}/>',
    'sad': f'<path d="M-16,27 C-11,19 6,19 11,27" stroke="{INK}" stroke-width="3.2" {LINE}/>',
    'wail': f'<path d="M-18,32 C-20,13 18,13 17,32 C8,27 -8,27 -18,32z" fill="#7a1f3c" {EDGE}/>',
    'shout': f'<path d="M-20,20 C-8,14 10,14 19,20 C20,40 -20,40 -20,20z" fill="#7a1f3c" {EDGE}/><path d="M-17,20 C-8,16 8,16 16,20 L15,24 C8,21 -8,21 -16,24z" fill="#fff"/>',
    'teeth': f'<path d="M-20,18 C-8,22 8,22 18,18 C16,33 -16,33 -20,18z" fill="#fff" {EDGE}/><path d="M-17,25 C-8,28 8,28 15,25 M-10,21 V30 M-1,22 V31 M8,21 V30" stroke="{INK}" stroke-opacity="0.5" stroke-width="1.3" {LINE}/>',
}


def head(eyes='open', mouth='smile', trunk='side', brows=None, blush=0.55, face=None, ears=0):
    """The head around (0, 0), 150 wide with its ears."""
    skin = face or SKIN
    ear = ('<path d="M-2,-16 C10,-40 42,-36 45,-8 C47,18 30,38 14,30 C2,24 -4,10 -2,-16z" fill="{0}" {1}/><path d="M8,-12 C14,-26 34,-24 36,-5 C37,12 27,24 17,19 C9,14 6,4 8,-12z" fill="{2}"/>'
           .format(skin, EDGE, linear([(0, '#ffc2d8'), (1, '#e87aa8')])))
    s = ''.join(f'<g transform="translate({m * 34},-8) scale({m},1) rotate({ears})">{ear}</g>' for m in (-1, 1))
    s += f'<path d="M0,-39 C8,-49 34,-45 40,-16 C45,12 28,36 0,36 C-28,36 -45,12 -40,-16 C-34,-45 -8,-49 0,-39z" fill="{skin}" {EDGE}/>'
    s += '<path d="M-30,-26 C-26,-36 -20,-40 -14,-40" stroke="#fff" stroke-opacity="0.8" stroke-width="4.6" fill="none" stroke-linecap="round"/>'
    # the jewel of the forehead
    s += (f'<path d="M-17,-43 C-8,-37 8,-37 17,-43 C15,-30 8,-23 0,-17 C-8,-23 -15,-30 -17,-43z" fill="url(#red)" stroke="#7a430c" stroke-width="1.4"/><path d="M-17,-43 C-8,-37 8,-37 17,-43 C15,-30 8,-23 0,-17 C-8,-23 -15,-30 -17,-43z" fill="none" stroke="#ffd75e" stroke-width="2.6"/>'
          '<circle cy="-31" r="4.4" fill="url(#gold)" stroke="#7a430c"/>' + lotus(0, -41, 0.52))
    s += f'<ellipse cx="-27" cy="11" rx="8.5" ry="6" fill="#ff6f9c" fill-opacity="{blush}"/><ellipse cx="27" cy="11" rx="8.5" ry="6" fill="#ff6f9c" fill-opacity="{blush}"/>'
    s += at(-7 if trunk in ('side', 'high', 'up') else 0, 1, MOUTHS[mouth])
    s += ''.join(at(m * 18, -4, eye(eyes, m, '#ff9a90' if face == RED else MID)) for m in (-1, 1))
    if brows:
        up, turn = BROWS[brows]
        s += ''.join(f'<path d="M-8,0 C-3,-3 3,-3 8,0" transform="translate({m * 19},{up}) rotate({-turn * m})" stroke="{INK}" stroke-width="3.6" {LINE}/>' for m in (-1, 1))
    return s + tube(TRUNK[trunk], 19, 11, skin, 1)


# ---------------------------------------------------------------- body

def body(left=(-22, 40, -34, 46, -40, 56, -34, 64), right=(22, 40, 34, 46, 40, 56, 34, 64), cloth=True):
    """The sitting body below the head, its arms apart: (behind the head, before it)."""
    feet = ''.join(f'<ellipse cx="{m * 17}" cy="72" rx="13" ry="9.5" fill="{SKIN}" {EDGE}/>' + ''.join(f'<ellipse cx="{m * 17 + d}" cy="77" rx="2.8" ry="2.2" fill="#fff"/>' for d in (-7, 0, 7)) for m in (-1, 1))
    s = f'<path d="M-14,14 C-36,34 -38,76 0,76 C38,76 36,34 14,14z" fill="{SKIN}" {EDGE}/><ellipse cy="57" rx="17" ry="15" fill="#e9eeff" fill-opacity="0.75"/>{feet}'
    arms = [tube(p, 15, 13) for p in (left, right) if p]
    return s, ''.join(arms)


def elephant(left=None, right=None, turn=0, **look):
    """The whole elephant; left and right are the curves of its arms."""
    shape = {k: v for k, v in (('left', left), ('right', right)) if v is not None}
    behind, arms = body(**shape)
    return behind + at(0, -8, head(**look), turn=turn) + arms


def rim(svg, width):
    """The same drawing in white, grown by its rim."""
    def grow(match):
        tag, attributes, close = match.groups()
        line = 'fill="none"' in attributes
        was = float((re.search(r'stroke-width="([\d.]+)"', attributes) or [0, 0])[1]) if 'stroke=' in attributes else 0
        if line and was < 3:
            return ''
        keep = ''.join(re.findall(r' (?:d|cx|cy|r|rx|ry|x|y|width|height|transform)="[^"]*"', attributes))
        return f'<{tag}{keep}{" fill=" + chr(34) + "none" + chr(34) if line else ""} stroke-width="{was + width:g}"{close}>'
    return re.sub(r'<(path|ellipse|circle|rect)\b([^>]*?)(/?)>', grow, svg)


def sticker(svg, width=11):
    """Cut out with a white rim. A pair: the second part lies on the first and needs no rim of its own."""
    svg, top = svg if isinstance(svg, tuple) else (svg, '')
    shape = uid('rim')
    define(f'<g id="{shape}" stroke-linejoin="round" stroke-linecap="round">{rim(svg, width)}</g>')
    return f'<use href="#{shape}" y="2.6" fill="#2a1859" stroke="#2a1859" opacity="0.5"/><use href="#{shape}" fill="#fff" stroke="#fff"/>{svg}{top}'


# ---------------------------------------------------------------- things

def heart(x, y, k, turn=0):
    return at(x, y, eye('heart', 1), k, turn)


def tear(x, y, k=1, turn=0):
    return at(x, y, '<path d="M0,-9 C5,-2 7,1 7,5 A7,7 0 0 1 -7,5 C-7,1 -5,-2 0,-9z" fill="#6fd0ff" stroke="#1f7fc4" stroke-width="1.6"/><ellipse cx="-2.4" cy="4" rx="1.8" ry="2.6" fill="#fff" fill-opacity="0.9"/>', k, turn)


def puff(x, y, k=1, flip=False, colour='#fff'):
    return at(x, y, f'<path d="M-4,8 C-15,9 -16,-4 -6,-5 C-5,-15 11,-15 12,-5 C22,-4 20,9 10,8z" fill="{colour}" stroke="#8d83b8" stroke-width="1.8" stroke-linejoin="round"/>', k, flip=flip)


def query(x, y, k=1, turn=0):
    d = 'M-6,-7 C-7,-17 8,-17 8,-7 C8,0 0,0 0,7'
    return at(x, y, f'<path d="{d}" stroke="#7a430c" stroke-width="9" {LINE}/><circle cy="16" r="5" fill="#7a430c"/><path d="{d}" stroke="#ffd75e" stroke-width="5" {LINE}/><circle cy="16" r="3" fill="#ffd75e"/>', k, turn)


def wing_chip(x, y, k=1):
    """Money that flies away."""
    wing = '<path d="M12,-2 C18,-20 34,-24 42,-18 C40,-12 38,-10 34,-9 C36,-5 32,-2 28,-2 C28,3 20,5 12,4z" fill="#fff" stroke="#8d83b8" stroke-width="1.8" stroke-linejoin="round"/>'
    return at(x, y, wing + at(0, 0, wing, flip=True) + chip(0, 0, CHIP['red'], 1, shade=0), k, 10)


def burst(r0, r1, n, colour='#ffd75e', skip=()):
    return ''.join(f'<path d="M{r0 * math.sin(a):.1f},{-r0 * math.cos(a):.1f} L{r1 * math.sin(a):.1f},{-r1 * math.cos(a):.1f}" stroke="{colour}" stroke-width="4.4" {LINE}/>' for i, a in ((i, i / n * math.tau) for i in range(n)) if i not in skip)


def shades(y=-4):
    """Sunglasses."""
    return at(0, y, f'<path d="M-33,-8 H33 L32,0 C30,13 8,14 4,0 C2,-3 -2,-3 -4,0 C-8,14 -30,13 -32,0z" fill="#17122e" stroke="url(#gold)" stroke-width="2" stroke-linejoin="round"/><path d="M-26,-4 L-14,6 M-20,-5 L-11,2 M11,-4 L23,6 M17,-5 L26,2" stroke="#fff" stroke-opacity="0.55" stroke-width="2.4" {LINE}/>')


def barrel():
    """All that is left to wear."""
    wood = linear([(0, '#8a4f22'), (0.3, '#d9964e'), (0.6, '#b06f30'), (1, '#6b3a17')], 0, 0, 1, 0)
    return (f'<path d="M-24,30 L-30,44 M24,30 L30,44" stroke="#6b3a17" stroke-width="6" {LINE}/><path d="M-35,40 C-40,54 -38,66 -32,76 C-12,82 12,82 32,76 C38,66 40,54 35,40 C14,46 -14,46 -35,40z" fill="{wood}" stroke="#4a2408" stroke-width="2.2" stroke-linejoin="round"/>'
            f'<path d="M-18,44 C-21,56 -20,68 -16,78 M0,45 V80 M18,44 C21,56 20,68 16,78" stroke="#4a2408" stroke-opacity="0.6" stroke-width="1.8" {LINE}/><path d="M-37,50 C-14,57 14,57 37,50 M-36,68 C-14,75 14,75 36,68" stroke="#8f86b0" stroke-width="4.6" {LINE}/>')


def cards(x, y, k):
    return at(x, y, ''.join(at(0, 26, card(0, -42, r, s, shade=''), turn=t) for r, s, t in [('2', 'c', -26), ('7', 'd', 0), ('3', 's', 26)]), k)


PILE = [(-44, 62, 'violet', 5), (-16, 58, 'gold', 8), (14, 58, 'blue', 6), (44, 62, 'green', 4), (-30, 72, 'red', 4), (0, 74, 'violet', 3), (30, 72, 'red', 5)]


def pile():
    """Everything she has."""
    return ''.join(stack(x, y, CHIP[c], n, 0.8) for x, y, c, n in PILE)


CHEEKS = dict(left=(-24, 42, -46, 44, -46, 26, -31, 16), right=(24, 42, 46, 44, 46, 26, 31, 16))
HIPS = dict(left=(-22, 40, -50, 42, -46, 62, -26, 62), right=(22, 40, 50, 42, 46, 62, 26, 62))
CROSSED = dict(left=(-24, 42, -34, 56, -8, 60, 14, 52), right=(24, 42, 34, 56, 8, 60, -14, 56))

STICKERS = [
    # 1 good heavens
    lambda: burst(64, 74, 16, '#ffb02e', range(4, 13)) + elephant(**CHEEKS, eyes='wide', mouth='oh', trunk='high', brows='high'),
    # 2 eyes to heaven
    lambda: elephant(**CROSSED, eyes='up', mouth='flat', trunk='limp', turn=-5) + puff(50, 26, 0.7),
    # 3 the chips are gone
    lambda: wing_chip(42, -54, 0.72) + wing_chip(-52, -50, 0.5) + at(0, 10, elephant(right=(24, 42, 50, 36, 56, 14, 56, 2), eyes='tight', mouth='wail', trunk='down', brows='sad') + tear(-36, 12, 0.8, 20) + tear(-46, 26, 0.6, 30), 0.88),
    # 4 bliss
    lambda: elephant(**CHEEKS, eyes='happy', mouth='laugh', trunk='up', blush=0.95, turn=-6) + heart(-58, -46, 0.8, -18) + heart(-40, -62, 0.5, 10) + heart(62, -50, 0.65, 16),
    # 5 give back my chips
    lambda: elephant(left=(-24, 42, -46, 50, -58, 52, -66, 40), eyes='fierce', mouth='shout', trunk='high', face=RED) + puff(-46, -58, 0.85) + puff(46, -58, 0.85, True) + at(-66, 28, f'<circle r="13" fill="#fff" fill-opacity="0.75"/><circle r="11" stroke="#c8404c" stroke-width="3.2" stroke-dasharray="5 4.2" fill="none"/>'),
    # 6 simply the best
    lambda: burst(64, 74, 18, '#ffd75e', range(4, 15)) + elephant(**HIPS, eyes='open', mouth='teeth', trunk='up', brows=None) + at(0, -8, shades(-4) + tube(TRUNK['up'], 19, 11, SKIN, 1)) + crown(0, -54, 0.42, ''),
    # 7 stripped bare
    lambda: (lambda b: b[0] + at(0, -8, head('closed', 'sad', 'limp', 'sad')) + barrel() + b[1])(body((-34, 44, -48, 48, -52, 58, -44, 66), (34, 44, 48, 48, 52, 58, 44, 66))) + tear(40, -36, 0.8) + tear(-36, 10, 0.7),
    # 8 what is this supposed to be
    lambda: elephant(left=(-24, 42, -40, 48, -40, 60, -18, 58), right=(24, 42, 40, 48, 40, 60, 18, 58), eyes='open', mouth='flat', trunk='high', brows='high', turn=5) + cards(0, 60, 0.42) + query(-58, -42, 0.9, -14) + query(60, -50, 0.7, 14),
    # 9 hmph
    lambda: elephant(**CROSSED, eyes='closed', mouth='sad', trunk='up', brows='angry', turn=12, blush=0.8) + puff(58, -34, 0.7) + puff(72, -50, 0.45),
    # 10 all in
    lambda: (at(0, -10, elephant(left=(-24, 42, -50, 44, -60, 54, -60, 66), right=(24, 42, 50, 44, 60, 54, 60, 66), eyes='fierce', mouth='teeth', trunk='up'))
             + ''.join(f'<rect x="{x - 13}" y="{y - 4 * n - 9}" width="26" height="{4 * n + 23}" rx="13" fill="{INK}"/>' for x, y, _, n in PILE), pile()),
]

# ---------------------------------------------------------------- emotions: heads, frame by frame


def hands(gap):
    return ''.join(f'<g transform="translate({m * gap},50) rotate({m * gap * 0.9})">' + f'<ellipse cx="{m * 7}" rx="10" ry="14" fill="{SKIN}" {EDGE}/></g>' for m in (-1, 1))


def stream(n):
    """Tears in streams."""
    return ''.join(f'<path d="M{m * 18 - 6},2 C{m * 24 - 7},14 {m * 27 - 7},{24 + n * 4} {m * 32 - 8},{34 + n * 6} C{m * 32},{42 + n * 6} {m * 32 + 8},{40 + n * 5} {m * 30 + 7},{32 + n * 5} C{m * 27 + 6},22 {m * 22 + 6},12 {m * 18 + 6},2z" fill="#6fd0ff" stroke="#1f7fc4" stroke-width="1.6"/>' for m in (-1, 1))


EMOTIONS = {
    501: [lambda t=t, y=y: at(0, y, head('happy', 'laugh', 'up', ears=t), turn=t) + tear(-44, -8 - y, 0.6, 40) + tear(46, -14 + y, 0.6, -40) for t, y in ((-9, 2), (0, -4), (9, 2))],       # laughs
    502: [lambda n=n: head('closed', 'wail', 'limp', 'sad', ears=n * 3) + stream(n) for n in (0, 1, 2)],                                                                            # weeps
    503: [lambda n=n: puff(-46 - n * 4, -42 - n * 5, 0.5 + n * 0.22) + puff(46 + n * 4, -42 - n * 5, 0.5 + n * 0.22, True) + at(n % 2 * 2 - 1, 0, head('fierce', 'shout', 'high', face=RED)) for n in (0, 1, 2)],   # rages
    504: [lambda k=k: at(0, 0, head('none', 'smile', 'up', blush=0.9)) + heart(-18, -6, k) + heart(18, -6, k) + heart(-56, -44, k * 0.55, -14) + heart(52, -52, 1.5 - k * 0.7, 14) for k in (0.85, 1, 1.15)],   # is in love
    505: [lambda x=x: at(x, 0, head('wide', 'oh', 'limp', 'high', 0.2, PALE, ears=-x * 3)) + tear(44 + x, -40, 0.7) for x in (-3, 3)],                                               # is frightened
    506: [lambda r=r, t=t: at(0, 2, head('closed', 'smile', 'down'), turn=t) + f'<circle cx="{18 + r * 0.8}" cy="{40 - r * 0.5}" r="{r}" fill="#bfeaff" fill-opacity="0.75" stroke="#fff" stroke-width="1.8"/><ellipse cx="{18 + r * 0.5}" cy="{40 - r * 0.9}" rx="{r * 0.24:.1f}" ry="{r * 0.16:.1f}" fill="#fff"/>' for r, t in ((5, 4), (10, 6), (15, 8))],   # sleeps
    507: [lambda g=g: at(0, -6, head('happy', 'laugh', 'high')) + hands(g) + (burst(26, 34, 9, '#ffd75e', (3, 4, 5, 6)).replace('<path', '<path transform="translate(0,52)"') if g < 4 else '') for g in (16, 2)],   # claps
    508: [lambda y=y, s=s: head('half', 'teeth', 'up') + shades(y) + tube(TRUNK['up'], 19, 11, SKIN, 1) + (sparkle(30, -16, 13) if s else '') for y, s in ((-46, 0), (-24, 0), (-4, 0), (-4, 1))],   # is cool
}

if __name__ == '__main__':
    o, k = ['<rect width="1500" height="640" fill="url(#room)"/>'], 0.86
    for i, draw in enumerate(STICKERS):
        svg = sticker(draw())
        save(f'resources/UI/sticker/s{i + 1:03}', [at(75, 75, svg, k)], 150, 150)
        o += [at(150 + i % 5 * 300, 160 + i // 5 * 320, svg, k * 1.9)]
    save('stickers', o, 1500, 640)
    o = ['<rect width="1500" height="900" fill="url(#room)"/>']
    for i, (code, frames) in enumerate(EMOTIONS.items()):
        for j, frame in enumerate(frames):
            svg = sticker(frame(), 7)
            save(f'resources/UI/sticker/e{code}_{j + 1}', [at(60, 62, svg, 0.68)], 120, 120)
            o += [at(90 + i % 2 * 740 + j * 180, 110 + i // 2 * 220, svg, 1.1)]
    save('emotions', o, 1500, 900)
