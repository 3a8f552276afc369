"""Lucky charms, spirits and treasures that players give each other. Each is drawn around (0, 0), within 46."""
from kit import *
from emotes import FLAME, HEART, around, ball, disc, form, gloss, heart, line, lucky_cat, polar, tri
from toys import GOLD_EDGE, across

SHEEN = linear([(0, '#fffbd8'), (0.3, '#ffd75e'), (0.65, '#e09a22'), (1, '#9a5a10')])
HAIR, HAIR_EDGE = ball('#5c4674', '#2a1a38', '#120818'), '#120818'


def gold(d, w=2.6):
    return form(d, SHEEN, GOLD_EDGE, w)


def face(r, skin=('#ffeedd', '#fdd8b6', '#eaa880'), lips='#d8404c', look='open', edge='#7a3c24'):
    """A round little face that looks at the player."""
    s = disc(0, 0, r, ball(*skin), edge, 2.6, r * 0.92)
    for m in (-1, 1):
        s += disc(m * r * 0.42, r * 0.16, r * 0.17, '#2a1018', ry=r * 0.22) + disc(m * r * 0.42 - r * 0.05, r * 0.08, r * 0.07, '#fff') if look == 'open' else line(f'M{m * r * .42 - r * .2:.1f},{r * .18:.1f} C{m * r * .42 - r * .1:.1f},{r * .02:.1f} {m * r * .42 + r * .1:.1f},{r * .02:.1f} {m * r * .42 + r * .2:.1f},{r * .18:.1f}', '#2a1018', 2.4)
        s += disc(m * r * 0.66, r * 0.46, r * 0.17, '#ff9a94', ry=r * 0.12)
    return s + line(f'M{-r * .16:.1f},{r * .5:.1f} C{-r * .08:.1f},{r * .64:.1f} {r * .08:.1f},{r * .64:.1f} {r * .16:.1f},{r * .5:.1f}', lips, 2.4)


# ---------------------------------------------------------------- spirits and dolls

def child(girl):
    """A guardian child with wings and a halo."""
    wing = form('M6,10 C16,-12 34,-18 43,-14 C43,-8 41,-5 38,-3 C42,-1 42,4 37,7 C38,11 34,16 28,16 C22,22 10,22 6,10z', tri('#ffffff', '#f0f4ff', '#b8c8ec'), '#4c5c94', 2.4) + line('M16,6 C22,-2 30,-6 37,-6 M17,11 C24,5 30,4 35,4', '#a8b8e0', 2)
    cloth, dark = (tri('#ffb0d0', '#f0508c', '#a81c5c'), '#5c0c34') if girl else (tri('#9cdcff', '#2b86e0', '#124a9a'), '#0a2a5c')
    s = at(0, 4, wing) + at(0, 4, wing, flip=True)
    s += form('M-13,14 C-20,24 -25,34 -23,41 C-12,46 12,46 23,41 C25,34 20,24 13,14z', cloth, dark, 2.8) + form('M-22,36 C-10,40 10,40 22,36 L23,41 C12,46 -12,46 -23,41z', SHEEN, GOLD_EDGE, 2) + form('M-13,15 C-6,24 4,30 15,31 L18,25 C10,24 2,20 -3,13z', '#ffe27a', GOLD_EDGE, 1.8)
    s += ''.join(disc(m * 5, 24, 6, ball('#ffeedd', '#fdd8b6', '#eaa880'), '#7a3c24', 2, 8) for m in (-1, 1))
    if girl:
        s += ''.join(disc(m * 19, -21, 9, HAIR, HAIR_EDGE, 2.4) for m in (-1, 1)) + disc(0, -8, 25, HAIR, HAIR_EDGE, 2.6, 23)
    else:
        s += disc(0, -28, 8, HAIR, HAIR_EDGE, 2.4, 9) + gold('M-8,-27 C-3,-24 3,-24 8,-27 L8,-22 C3,-19 -3,-19 -8,-22z', 1.8) + disc(0, -9, 22, HAIR, HAIR_EDGE, 2.6, 19)
    s += at(0, -4, face(20))
    s += form('M-20,-7 C-21,-28 21,-28 20,-7 C13,-9 7,-13 3,-18 C-2,-12 -11,-9 -20,-7z', HAIR, HAIR_EDGE, 2) if girl else form('M-17,-14 C-12,-25 12,-25 17,-14 C8,-19 -8,-19 -17,-14z', HAIR, HAIR_EDGE, 1.8)
    s += gloss('M-10,-20 C-6,-22.6 -2,-23 1,-23', 2.6, 0.5)
    if girl:
        s += ''.join(at(m * 19, -14, around(5, 3.6, lambda i: disc(0, 0, 2.8, '#ffc0dc', '#a3184e', 1)) + disc(0, 0, 2.4, '#ffe27a')) for m in (-1, 1))
    halo = f'<ellipse cy="-39" rx="16" ry="5" fill="none" stroke="{GOLD_EDGE}" stroke-width="6"/><ellipse cy="-39" rx="16" ry="5" fill="none" stroke="#ffe27a" stroke-width="3.2"/>'
    return halo + s if not girl else s + halo


def angel_doll():
    return child(True)


def angel_doll_boy():
    return child(False)


def nak_pot():
    """A spirit with long hair looks out of her clay pot."""
    clay = ball('#f0a070', '#b0542c', '#5c200e')
    ghost = form('M-19,12 C-25,-4 -25,-44 0,-45 C25,-44 25,-4 19,12z', HAIR, '#6a4c94', 2.8) + at(0, -19, face(17, ('#ffffff', '#e0ecff', '#98b0e4'), '#8c3c9c', edge='#3c3c7c')) + form('M-17,-18 C-17,-40 -3,-41 0,-37 C3,-41 17,-40 17,-18 C12,-23 5,-30 0,-37 C-5,-30 -12,-23 -17,-18z', HAIR, HAIR_EDGE, 1.6)
    hands = ''.join(disc(m * 15, 6, 6.4, ball('#ffffff', '#e0ecff', '#98b0e4'), '#3c3c7c', 2.2, 4.8) for m in (-1, 1))
    pot = disc(0, 7, 26, '#4a1a0c', '#36100a', 2.6, 7) + ghost + form('M-28,7 C-16,15 16,15 28,7 L25,14 C36,20 39,45 17,45 H-17 C-39,45 -36,20 -25,14z', clay, '#36100a', 2.8)
    thread = line('M-27,18 C-12,25 12,25 27,18', '#7a0c18', 5) + line('M-27,18 C-12,25 12,25 27,18', '#fff', 2.6)
    paper = form('M-8,21 H8 V38 H-8z', '#ffe27a', '#8a4208', 2) + line('M0,24 L-4,30 H4z M-4,34 H4', '#c81c24', 1.9)
    return pot + thread + paper + hands + gloss('M-27,27 C-28,32 -27,37 -24,39', 3, 0.7)


def occult_doll():
    """A doll of sackcloth, full of pins."""
    sack, edge = ball('#f7dca4', '#c99c5c', '#7c5426'), '#3c2410'
    s = form('M-10,6 L-31,-1 C-38,-2 -39,11 -32,13 L-13,19 L-19,38 C-20,46 -7,47 -5,41 L0,29 L5,41 C7,47 20,46 19,38 L13,19 L32,13 C39,11 38,-2 31,-1 L10,6z', sack, edge, 2.8) + form('M0,-42 C17,-42 25,-32 24,-19 C23,-5 13,3 0,3 C-13,3 -23,-5 -24,-19 C-25,-32 -17,-42 0,-42z', sack, edge, 2.8)
    s += ''.join(line(d, '#8c6432', 1.4, 0.6) for d in ('M-19,-30 H19 M-22,-14 H22 M-12,-39 V-2 M12,-39 V-2',))
    s += disc(-9, -20, 6.6, '#20283c', '#0c1020', 2) + line('M-11.4,-22.4 L-6.6,-17.6 M-6.6,-22.4 L-11.4,-17.6', '#fff', 1.9) + line('M5,-25 L14,-15 M14,-25 L5,-15', '#20101c', 4) + line('M-11,-6 C-4,-3 6,-3 12,-7 M-7,-8 V-2 M-1,-7 V-1 M6,-8 V-2', '#20101c', 2.6)
    s += heart(0, 15, 0.72) + line('M-24,1 L-20,12 M-28,-1 L-25,10 M10,30 L16,36 M8,35 L14,40', edge, 2)
    for x, y, t, c in ((4, 11, 42, '#ff5f7d'), (17, -31, 40, '#3fc8ff'), (-26, 5, -50, '#ffd23c')):
        s += at(x, y, line('M0,0 V-19', '#1c2030', 3.8) + line('M0,0 V-19', '#dfe6f4', 1.8) + disc(0, -21, 4.6, ball('#fff', c, mix(c, -0.4)), mix(c, -0.6), 1.8), 1, t)
    return at(-2, 2, s, 0.94)


def love_doll():
    """Two dolls of clay in each other's arms, tied with red thread."""
    def one(m, skin, edge, hair, woman):
        body = form(f'M{m * 3},0 C{m * 20},-3 {m * 27},12 {m * 26},41 C{m * 17},46 {m * 6},46 {-m * 3},43z', skin, edge, 2.8)
        head = disc(m * 15, -13, 15, skin, edge, 2.8, 15.6)
        cut = form(f'M{m * 1},-17 C{m * 1},-36 {m * 30},-37 {m * 31},-13 C{m * 31},{2 if woman else -10} {m * 25},{4 if woman else -8} {m * 24},-14 C{m * 17},-15 {m * 8},-20 {m * 1},-17z', hair[0], hair[1], 2.4)
        eye = line(f'M{m * 7 - 2.6},-9.6 C{m * 7 - 1},-13 {m * 7 + 1.6},-13 {m * 7 + 3},-9.6 M{m * 17 - 2.6},-9.6 C{m * 17 - 1},-13 {m * 17 + 1.6},-13 {m * 17 + 3},-9.6', '#3a1018', 2.2) + disc(m * 19, -4, 2.8, '#ff8a84', ry=2) + line(f'M{m * 9},-4 C{m * 10.6},-2 {m * 13},-2 {m * 14},-4', '#a8243c', 2)
        return body + head + cut + eye
    s = one(1, ball('#ffe0ec', '#ff9cbc', '#c04878'), '#5c1434', (HAIR, HAIR_EDGE), True) + one(-1, ball('#fff0d0', '#e8b070', '#9c5c28'), '#4a2008', (ball('#9a6a44', '#5c3018', '#2c140a'), '#2c140a'), False)
    arms = line('M-17,11 C-8,17 2,17 12,13', '#4a2008', 10.4) + line('M-17,11 C-8,17 2,17 12,13', '#e8b070', 5.6)
    thread = ''.join(line(f'M{-26 + i * 0.3},{y} C-10,{y + 7} 10,{y + 7} {26 - i * 0.3},{y}', '#5c0818', 4.8) + line(f'M{-26 + i * 0.3},{y} C-10,{y + 7} 10,{y + 7} {26 - i * 0.3},{y}', '#ff3f52', 2.6) for i, y in enumerate((23, 30)))
    return s + arms + thread + heart(0, -35, 0.92)


def luckywomen():
    """The lady who beckons customers and luck."""
    red, skin = tri('#ff8a78', '#e0302c', '#8c0f1c'), ball('#ffeedd', '#fdd8b6', '#eaa880')
    hair = form('M-16,-16 C-24,2 -22,14 -17,18 H17 C22,14 24,2 16,-16z', HAIR, HAIR_EDGE, 2.4)
    skirt = form('M-15,18 C-34,22 -40,34 -35,42 C-20,47 20,47 35,42 C40,34 34,22 15,18z', red, '#4a0610', 2.8) + gold('M-36,38 C-20,43 20,43 36,38 L35,43 C20,47 -20,47 -35,43z', 2)
    torso = form('M-14,4 C-17,12 -17,18 -15,24 C-6,28 6,28 15,24 C17,18 17,12 14,4z', red, '#4a0610', 2.6) + form('M-13,4 C-7,14 4,21 15,23 L17,16 C9,14 1,8 -3,2z', SHEEN, GOLD_EDGE, 1.8)
    left = line('M15,8 C23,14 24,22 17,29', '#7a3c24', 10) + line('M15,8 C23,14 24,22 17,29', '#fdd8b6', 5.4)
    right = line('M-14,9 C-25,13 -31,6 -31,-7', '#7a3c24', 10) + line('M-14,9 C-25,13 -31,6 -31,-7', '#fdd8b6', 5.4) + form('M-37,-8 C-39,-18 -36,-25 -31,-25 C-26,-25 -23,-19 -25,-8 C-27,-5 -35,-5 -37,-8z', skin, '#7a3c24', 2.4) + line('M-33,-20 V-14 M-29,-20 V-14', '#c07850', 1.6) + line('M-36,-3 H-26', GOLD_EDGE, 6) + line('M-36,-3 H-26', '#ffd75e', 3.2)
    purse = at(18, 31, form('M-6,-6 C-13,2 -12,11 0,11 C12,11 13,2 6,-6 C10,-11 5,-12 0,-10 C-5,-12 -10,-11 -6,-6z', SHEEN, GOLD_EDGE, 2.4) + line('M-5,-5 H5', '#c81c24', 3))
    head = at(0, -11, face(17.4)) + form('M-17.6,-12 C-17,-29 17,-29 17.6,-12 C11,-19 5,-21 0,-21 C-5,-21 -11,-19 -17.6,-12z', HAIR, HAIR_EDGE, 2)
    return hair + skirt + torso + left + right + purse + head + at(0, -25, crown(0, 0, 0.33, '')) + ''.join(disc(m * 18, -4, 2.6, '#ffe27a', GOLD_EDGE, 1.4) for m in (-1, 1))


# ---------------------------------------------------------------- lucky animals

def pixiu():
    """The winged lion of jade that eats gold and keeps it."""
    jade, edge, pale = ball('#e0ffe4', '#4fcf94', '#0f7a58'), '#063c30', tri('#f0fff4', '#a8f0cc', '#5cc49c')
    curl = again(disc(0, 0, 7.6, '#2aa878', edge, 2.2) + line('M-3,1 C-3,-4 4,-4 3,1 C2,3 -1,3 -1,1', '#d8ffe8', 1.8))
    s = ''.join(form(f'M{m * 17},12 C{m * 30},4 {m * 38},-4 {m * 44},-3 C{m * 44},4 {m * 42},8 {m * 39},11 C{m * 42},14 {m * 38},22 {m * 32},23 C{m * 30},29 {m * 22},29 {m * 17},24z', SHEEN, GOLD_EDGE, 2.4) for m in (-1, 1))
    s += disc(0, 22, 24, jade, edge, 2.8, 21) + form('M-10,14 C-11,30 -8,40 0,41 C8,40 11,30 10,14z', pale, 'none') + line('M-8,24 H8 M-8,31 H8 M-6,37 H6', '#2f9c74', 1.8) + ''.join(disc(m * 17, 38, 9.6, jade, edge, 2.6, 7) + line(f'M{m * 17 - 3},38 V42 M{m * 17 + 3},38 V42', edge, 1.8) for m in (-1, 1))
    s += ''.join(at(*(round(v, 1) for v in polar(a, 25)), curl) for a in range(-130, 131, 26)).join(('<g transform="translate(0,-13)">', '</g>'))
    s += gold('M-4,-30 C-9,-38 -3,-45 3,-47 C2,-41 7,-38 4,-30z', 2.4) + disc(0, -12, 22, jade, edge, 2.8, 20) + form('M-15,-3 C-16,-12 -6,-11 0,-8 C6,-11 16,-12 15,-3 C15,5 -15,5 -15,-3z', pale, edge, 2.2) + disc(0, -9, 4.6, '#0f7a58', edge, 1.8, 3.4)
    s += ''.join(disc(m * 9.6, -17, 5.2, '#fffbe0', edge, 2) + disc(m * 8.8, -16.4, 2.4, '#b0141c') + line(f'M{m * 4.6},-23 L{m * 14},-25.6', '#ffd75e', 3.2) for m in (-1, 1))
    return s + at(0, 6, coin(0, 0, 0.62))


def buffalo():
    """A magic buffalo that drives enemies away."""
    hide, edge = ball('#c4bcf0', '#6c62a8', '#322860'), '#120c2c'
    horn = form('M12,-20 C26,-18 36,-26 34,-44 C46,-30 44,-6 16,-8z', tri('#fff6c8', '#f0b83c', '#a8600f'), GOLD_EDGE, 2.6) + line('M22,-18 L25,-10 M30,-24 L35,-17', '#a8600f', 2)
    s = form('M-27,20 C-30,2 30,2 27,20 L25,41 C25,46 13,46 13,41 V34 H-13 V41 C-13,46 -25,46 -25,41z', hide, edge, 2.8) + ''.join(f'<path d="M{x},38 H{x + 11} V42 C{x + 11},45 {x},45 {x},42z" fill="#ffd75e" stroke="{GOLD_EDGE}" stroke-width="1.8"/>' for x in (-24.6, 13.6))
    s += at(0, 0, horn) + at(0, 0, horn, flip=True) + ''.join(form(f'M{m * 17},-6 C{m * 27},-10 {m * 33},-6 {m * 34},0 C{m * 28},5 {m * 20},4 {m * 16},1z', hide, edge, 2.4) for m in (-1, 1))
    s += form('M-18,-14 C-17,-25 17,-25 18,-14 C18,0 14,8 14,16 C14,27 -14,27 -14,16 C-14,8 -18,0 -18,-14z', hide, edge, 2.8) + form('M-14,14 C-14,6 14,6 14,14 C15,27 -15,27 -14,14z', tri('#f0c8d0', '#b88498', '#7c4c68'), edge, 2.2)
    s += ''.join(disc(m * 6, 14, 2.4, edge, ry=3) + disc(m * 10, -3, 4.4, '#ff4a3c', '#4a0610', 2) + disc(m * 10 - 1, -4.4, 1.5, '#fff') + line(f'M{m * 5},-9 L{m * 15},-12', edge, 3.2) for m in (-1, 1))
    return s + line('M-5,19 C-6,29 6,29 5,19', GOLD_EDGE, 5) + line('M-5,19 C-6,29 6,29 5,19', '#ffd75e', 2.8) + gold('M0,-23 L6,-15 L0,-5 L-6,-15z', 2) + disc(0, -14.6, 2.2, '#e0203c')


def luckyneko():
    cushion = form('M-36,30 C-44,34 -44,43 -36,45 H36 C44,43 44,34 36,30z', 'url(#red)', '#5c0818', 2.8) + line('M-33,38 H33', '#ffd75e', 3)
    return cushion + at(1, -5, lucky_cat()[0], 1.2)


def carp():
    """A carp that is plaited of palm leaves, with her young."""
    def fish(k, a, b, c, edge):
        clip = uid('c')
        define(f'<clipPath id="{clip}"><path d="M-30,0 L-6,-21 H8 L30,0 L8,21 H-6z"/></clipPath>')
        weave = ''.join(f'<path d="M{x},{y} l6.5,-6.5 l6.5,6.5 l-6.5,6.5z" fill="{(a, b, c)[(i + j) % 3]}"/>' for i, x in enumerate(range(-32, 32, 13)) for j, y in enumerate((-19.5, -6.5, 6.5, 19.5)))
        weave += ''.join(f'<path d="M{x},{y} l6.5,-6.5 l6.5,6.5 l-6.5,6.5z" fill="{(b, c, a)[(i + j) % 3]}"/>' for i, x in enumerate(range(-38, 32, 13)) for j, y in enumerate((-26, -13, 0, 13, 26)))
        tail = form('M27,-2 L44,-17 L42,-2 L46,15 L27,4z', b, edge, 2.8) + line('M33,-2 L41,-10 M33,2 L41,8', edge, 1.6, 0.7)
        fins = form('M-4,-20 L8,-32 L12,-20z M-6,20 L2,31 L10,20z', a, edge, 2.6)
        return at(0, 0, tail + fins + f'<g clip-path="url(#{clip})"><rect x="-32" y="-24" width="64" height="48" fill="{c}"/>{weave}</g><path d="M-30,0 L-6,-21 H8 L30,0 L8,21 H-6z" fill="{linear([(0, ("#fff", 0.38)), (0.45, ("#fff", 0)), (1, ("#000", 0.28))])}" stroke="{edge}" stroke-width="2.8" stroke-linejoin="round"/>'
                  + disc(-17, -2, 4.6, '#fff', edge, 2) + disc(-17.6, -2, 2, '#20101c'), k)
    strings = 'M0,-43 V-30 M-22,6 V20 M20,6 V20'
    s = line(strings, '#5c3210', 4.4) + line(strings, '#ffe9a8', 2)
    small = [fish(0.42, '#ffd23c', '#5fce4a', '#fff3b0', '#0e421c'), fish(0.42, '#ffd23c', '#ff8a3c', '#fff3b0', '#6b2405')]
    return s + at(-3, -10, fish(1, '#ff5a3c', '#ffb01f', '#ffe27a', '#6b1c08')) + at(-24, 30, small[0]) + at(20, 30, small[1]) + disc(0, -42, 3.6, '#ff5a3c', '#6b1c08', 1.8)


# ---------------------------------------------------------------- amulets and oils

def love_potion():
    """Love oil, in a bottle like a heart."""
    glass, oil = '#ffe6f2', ball('#ffc0dc', '#ff4f96', '#b0145c')
    s = f'<rect x="-8" y="-35" width="16" height="18" fill="{across("#ffffff", "#ffd4e8", "#e890bc")}" stroke="#6d0838" stroke-width="2.6"/>' + form('M-8,-45 H8 L6.4,-33 H-6.4z', tri('#f0c080', '#c8843c', '#8c4c1c'), '#4a2008', 2.4)
    s += at(0, 12, f'<path d="{HEART}" fill="{glass}" stroke="#6d0838" stroke-width="1"/>', 2.95)
    clip = uid('c')
    define(f'<clipPath id="{clip}"><path d="{HEART}" transform="translate(0,12) scale(2.5)"/></clipPath>')
    s += f'<g clip-path="url(#{clip})"><path d="M-40,-4 C-20,-12 -12,4 4,-2 C18,-8 28,-4 40,-6 V50 H-40z" fill="{oil}"/></g>' + ''.join(disc(x, y, r, '#fff').replace('/>', ' fill-opacity="0.75"/>') for x, y, r in ((6, 7, 2.6), (14, 2, 1.9), (-4, 20, 2.2), (3, 27, 1.6)))
    return s + gloss('M-27,-4 C-27,-12 -23,-16 -18,-17', 4) + line('M-10,-24 H10', '#6d0838', 6) + line('M-10,-24 H10', '#ffd75e', 3.4) + at(0, 12, heart(0, 0, 0.6, shine=False))


def passion_oil():
    """Spirit oil: a green glow rises from a small dark bottle."""
    wisp = at(0, -18, form(FLAME, tri('#f0ffd0', '#8cf05c', '#2a9c3c'), '#0c4a24', 1.6) + '<path d="M1,5 C-5,4 -6,-3 -2,-8 C-1,-5 1,-6 2,-12 C6,-8 8,2 1,5z" fill="#fffff0"/>', 1.18)
    glass = across('#c8a0ff', '#6b3cb8', '#2c1266', '#1c0a48')
    s = f'<rect x="-9" y="-17" width="18" height="13" rx="2.4" fill="{glass}" stroke="#160834" stroke-width="2.6"/>' + form('M-10,-6 C-12,2 -25,4 -25,16 V36 C-25,47 25,47 25,36 V16 C25,4 12,2 10,-6z', glass, '#160834', 2.8) + disc(0, -17, 11, '#b48cf0', '#160834', 2.6, 3.8)
    skull = form('M-12,19 C-13,5 13,5 12,19 C12,24 8,25 7,27 V32 H-7 V27 C-8,25 -12,24 -12,19z', '#fffbe8', '#160834', 2.4) + ''.join(disc(m * 5, 19, 3.4, '#160834', ry=3.8) for m in (-1, 1)) + line('M-2.6,28 V32 M2.6,28 V32', '#160834', 1.8) + form('M0,22 L-1.8,25 H1.8z', '#160834', 'none')
    thread = line('M-11,-2 C-4,1 4,1 11,-2', '#5c0818', 6) + line('M-11,-2 C-4,1 4,1 11,-2', '#ff3f52', 3.4) + line('M9,0 L17,8 M9,0 L11,10', '#ff3f52', 2.4)
    return at(0, 4, spot(0, -28, 26, 22, '#8cff5c', 0.75) + wisp + s + skull + thread + gloss('M-19,16 V32', 3.4, 0.7), 0.93)


def amulet():
    """A Buddha of fired clay in a golden case, on a chain."""
    chain = ''.join(disc(m * x, y, 3.4, SHEEN, GOLD_EDGE, 1.7) for x, y in ((6, -38), (13, -41), (20, -43.4), (27.6, -43), (34, -39.4), (38.4, -33.6)) for m in (-1, 1))
    outer = 'M0,-36 C16,-28 27,-14 27,4 V38 C27,43 25,45 20,45 H-20 C-25,45 -27,43 -27,38 V4 C-27,-14 -16,-28 0,-36z'
    s = chain + f'<circle cy="-38" r="5.6" fill="none" stroke="{GOLD_EDGE}" stroke-width="6"/><circle cy="-38" r="5.6" fill="none" stroke="#ffd75e" stroke-width="2.8"/>' + gold(outer, 2.8) + form('M0,-25 C12,-18 19.6,-7 19.6,6 V37.6 H-19.6 V6 C-19.6,-7 -12,-18 0,-25z', tri('#8c2c24', '#6b1c1c', '#3c0c10'), GOLD_EDGE, 2)
    clay = tri('#fff3d4', '#e0b47c', '#a87440')
    s += spot(0, 2, 19, 20, '#ffd75e', 0.75) + form('M0,-17 L3,-10 H-3z', clay, '#4a2008', 1.6) + disc(0, -5, 6.4, clay, '#4a2008', 1.9, 7) + form('M-6,3 C-14,4 -14,12 -13,21 C-8,24 8,24 13,21 C14,12 14,4 6,3z', clay, '#4a2008', 1.9) + form('M-17,27 C-17,18 -7,20 0,22 C7,20 17,18 17,27 C10,31 -10,31 -17,27z', clay, '#4a2008', 1.9)
    s += line('M-9,9 C-8,16 -4,20 3,21 M5,4 L-6,16', '#8c5c30', 1.7, 0.9) + gold('M-16,31 H16 L14,36 H-14z', 1.4)
    return s + gloss('M-23,4 C-22,-8 -16,-18 -8,-24', 2.8, 0.85)


def takrut():
    """A spell on gold leaf, rolled around its cord."""
    cord = 'M-34,6 C-58,-34 -14,-46 2,-40 C22,-34 46,-32 36,6'
    s = line(cord, '#4a0610', 7.4) + line(cord, '#f0483c', 4) + ''.join(disc(x, y, 6.4, ball('#c8fbff', '#2bb0a0', '#0c5c58'), '#063c3a', 2.2) + disc(x - 1.8, y - 2.2, 1.7, '#fff') for x, y in ((-35, -24), (-18, -39), (3, -40), (24, -34), (38, -18)))
    tube = linear([(0, '#b8780c'), (0.2, '#fffbd0'), (0.5, '#f7bd3c'), (1, '#8a4c08')])
    roll = form('M-36,-16 H30 C38,-16 38,16 30,16 H-36z', tube, GOLD_EDGE, 2.8) + disc(-36, 0, 7.6, '#8a4c08', GOLD_EDGE, 2.6, 16) + line('M-36,-10 C-31,-8 -31,9 -36,10 C-40,9 -40,-4 -36,-5 C-34,-4 -34,4 -36,4', '#ffd75e', 2.2)
    spell = ''.join(line(f'M{x - 6},6 L{x},-7 L{x + 6},6z', '#7a3405', 2.5) for x in (-15, 2, 19)) + line('M-22,11 H26', '#7a3405', 2.2) + line('M-22,-11 H26', '#7a3405', 1.8, 0.7)
    return s + at(0, 20, roll + spell, 1, -10)


def lucky_stone():
    """Crystals that bring luck."""
    def crystal(x, y, k, turn, light, mid, dark, edge):
        return at(x, y, form('M-11,10 V-20 L-3,-33 L11,-20 V10z', mid, edge, 2.6 / k) + form('M-11,10 V-20 L-3,-33 V10z', light, 'none') + form('M5,10 V-22 L11,-20 V10z', dark, 'none') + line('M-3,-32 L-3,8', '#fff', 1.4, 0.8) + form('M-11,10 V-20 L-3,-33 L11,-20 V10z', 'none', edge, 2.6 / k), k, turn)
    violet, blue, rose, lime = ('#ecd4ff', '#b070f8', '#6a2cc0', '#2c0c66'), ('#e0fbff', '#5cd0ff', '#1c7cd0', '#0a346c'), ('#ffe0ee', '#ff7ab4', '#c82c78', '#5c0c38'), ('#f0ffd0', '#8ce05c', '#2f9c3c', '#0e421c')
    rock = form('M-42,30 L-34,14 L-20,12 L-6,17 L12,11 L32,14 L43,30 L34,42 L-32,43z', ball('#b0a4d0', '#6c5c94', '#3a2c60'), '#1a1038', 2.8) + line('M-33,17 L-24,28 L-28,40 M8,15 L14,28 L32,32', '#1a1038', 1.7, 0.5)
    return (crystal(-18, 14, 0.98, -30, *blue) + crystal(21, 13, 1, 30, *rose) + crystal(1, 8, 1.5, 2, *violet) + rock + crystal(-17, 28, 0.62, -16, *lime) + crystal(17, 30, 0.6, 20, *blue) + sparkle(-26, -28, 9) + sparkle(28, -32, 7))


def luckystone():
    """A bracelet of lucky stones."""
    colours = [('#e0ffe8', '#3fc47c', '#0c6a40'), ('#fff0c8', '#ff9a2e', '#a84408'), ('#ecd4ff', '#9a5cf0', '#4c1c9c'), ('#ffd4dc', '#f03c5c', '#8c0c2c'), ('#d4f4ff', '#2ba0f0', '#0f4a9c')]
    beads = [ball(*c) for c in colours]
    s = f'<circle r="32" fill="none" stroke="#5c3210" stroke-width="3"/>'
    for i in range(13):
        x, y = polar(i * 360 / 14 + 360 / 14 - 180, 32)
        s += at(round(x, 1), round(y - 4, 1), disc(0, 0, 8.4, beads[i % 5], mix(colours[i % 5][2], -0.45), 2.2) + disc(-2.6, -3, 2.1, '#fff', ry=1.6))
    return s + at(0, 28, disc(0, 0, 11, SHEEN, GOLD_EDGE, 2.6) + f'<path d="{petal(14, 5)}" transform="translate(0,6)" fill="#fffbe0" stroke="#a8600f" stroke-width="1.5"/>' + ''.join(f'<path d="{petal(11, 4)}" transform="translate(0,6) rotate({a})" fill="#fffbe0" stroke="#a8600f" stroke-width="1.5"/>' for a in (-50, 50)))


# ---------------------------------------------------------------- treasures

def calabash():
    """The gourd that keeps luck in."""
    skin = ball('#fff6a8', '#f0a81f', '#a04c08')
    s = line('M1,-36 C0,-42 4,-46 10,-45', '#3c5c14', 6.4) + line('M1,-36 C0,-42 4,-46 10,-45', '#8fc83c', 3)
    s += form('M0,-38 C11,-38 18,-31 18,-22 C18,-14 12,-10 12,-5 C12,0 29,2 29,21 C29,37 16,44 0,44 C-16,44 -29,37 -29,21 C-29,2 -12,0 -12,-5 C-12,-10 -18,-14 -18,-22 C-18,-31 -11,-38 0,-38z', skin, '#5c2405', 2.8)
    s += at(0, 23, disc(0, 0, 13.4, 'url(#red)', '#5c0818', 2.2) + at(0, 6, ''.join(f'<path d="{petal(h, w)}" transform="rotate({a})" fill="#ffe27a" stroke="#8a4208" stroke-width="1.2"/>' for a, h, w in ((-60, 11, 3.6), (60, 11, 3.6), (-30, 14, 4), (30, 14, 4), (0, 16, 4.4)))))
    s += line('M-13,-5 C-5,0 5,0 13,-5', '#4a0610', 7.4) + line('M-13,-5 C-5,0 5,0 13,-5', '#ff4a3c', 4.4) + line('M12,-3 C22,-5 28,2 27,10 M12,-3 C17,4 18,8 16,12', '#4a0610', 5) + line('M12,-3 C22,-5 28,2 27,10 M12,-3 C17,4 18,8 16,12', '#ff4a3c', 2.6)
    tassel = form('M-4,0 H4 L6.6,17 H-6.6z', '#ff5a4c', '#4a0610', 2) + line('M-2,5 L-2.6,15 M2,5 L2.6,15', '#ffb0a0', 1.4) + disc(0, 0, 4, '#ffd75e', GOLD_EDGE, 1.6)
    return s + at(28, 12, tassel) + gloss('M-12,-22 C-12,-28 -8,-32 -4,-33 M-22,19 C-22,13 -18,8 -14,6', 3.8)


def chinese_gold():
    """An ingot like a boat, with a red ribbon."""
    s = form('M-45,-8 C-40,-15 -32,-11 -26,-6 C-10,3 10,3 26,-6 C32,-11 40,-15 45,-8 C42,14 32,32 19,35 H-19 C-32,32 -42,14 -45,-8z', SHEEN, GOLD_EDGE, 2.8)
    s += disc(0, -9, 24, ball('#fffce0', '#ffd04a', '#c8800f'), GOLD_EDGE, 2.6, 15) + form('M-26,-6 C-10,5 10,5 26,-6 C20,10 -20,10 -26,-6z', '#c8800f', 'none').replace('/>', ' fill-opacity="0.5"/>')
    band = form('M-8,3 C-3,4 3,4 8,3 L9,35 H-9z', 'url(#red)', '#5c0818', 2.2) + at(0, 18, disc(0, 0, 9.4, '#ffe27a', GOLD_EDGE, 2) + f'<rect x="-3.4" y="-3.4" width="6.8" height="6.8" fill="#c81c24" stroke="{GOLD_EDGE}" stroke-width="1.4"/>')
    return at(0, 1, s + band + gloss('M-14,-15 C-10,-19 -4,-20.4 2,-20.4 M-38,0 C-36,9 -32,17 -27,22', 3.8)) + sparkle(24, -26, 11) + sparkle(-33, -25, 7)


def gold_bars():
    """Three bars of gold."""
    def bar(x, y):
        return at(x, y, form('M-20,-6 L-12,-15 H17 L12,-6z', '#fff3a8', GOLD_EDGE, 2.4) + form('M12,-6 L17,-15 L25,8 L18,15z', '#b8700c', GOLD_EDGE, 2.4) + form('M-20,-6 H12 L18,15 H-26z', SHEEN, GOLD_EDGE, 2.6) + at(-4, 5, f'<path d="M0,-6 L5,0 L0,6 L-5,0z" fill="none" stroke="#8a4c08" stroke-width="2" stroke-linejoin="round"/>') + gloss('M-16.4,-2 L-19.4,9', 2.4))
    return at(0, 2, bar(-20, 21) + bar(20, 21) + bar(0, -10)) + at(0, 0, sparkle(20, -30, 13) + sparkle(-28, -14, 9))


def money_cask():
    """One little cask full of silver, one full of gold."""
    def cask(light, mid, dark, edge, piece, hoop):
        wall = linear([(0, dark), (0.25, light), (0.6, mid), (1, dark)], 0, 0, 1, 0)
        heap = ''.join(at(x, y, disc(0, 2, 7.4, mix(piece, -0.45), ry=4.6) + disc(0, 0, 7.4, piece, edge, 1.7, 4.6) + disc(0, -0.4, 3.8, mix(piece, 0.55), ry=2)) for x, y in ((-12, -19), (0, -21), (12, -19), (-7, -26), (6, -27), (0, -32)))
        return (disc(0, -15, 22, mix(piece, -0.6), edge, 2.6, 6.4) + heap + form('M-22,-15 C-12,-7 12,-7 22,-15 C26,0 26,14 21,28 C12,34 -12,34 -21,28 C-26,14 -26,0 -22,-15z', wall, edge, 2.8) + line('M-10,-9 C-12,4 -12,18 -9,31 M10,-9 C12,4 12,18 9,31', edge, 1.6, 0.45)
                + ''.join(line(d, edge, 6.4) + line(d, hoop, 3.2) for d in ('M-24,-2 C-12,5 12,5 24,-2', 'M-24,17 C-12,24 12,24 24,17')) + gloss('M-16,6 V14', 3, 0.8))
    return (at(-19, -4, cask('#ffffff', '#b8c4dc', '#5c6888', '#1f2640', '#e4ecfa', '#ffffff'), 0.98) + at(19, 9, cask('#fff6b8', '#f0ac2a', '#9a560c', '#4a2405', '#ffd23c', '#ff5a4c'), 1.06))


GIFTS = {'gift_' + f.__name__: f for f in (angel_doll, angel_doll_boy, love_potion, nak_pot, pixiu, buffalo, occult_doll, love_doll, amulet, carp, lucky_stone, luckyneko, calabash, chinese_gold, luckywomen, luckystone, money_cask, passion_oil, takrut)}
GIFTS['gift_gold'] = gold_bars

if __name__ == '__main__':
    pictures = {name: draw() for name, draw in GIFTS.items()}
    for name, picture in pictures.items():
        save('resources/UI/Item/Equipment/' + name, [at(50, 50, picture)], 100, 100)
    sheet('charms', {name[5:]: picture for name, picture in pictures.items()}, sizes=(1, 0.48), cell=(116, 106), columns=7)
