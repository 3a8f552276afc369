"""Toys, jokes and small aids that players give each other. Each is drawn around (0, 0), within 46."""
from kit import *
from emotes import HEART, STAR, around, ball, disc, drop, form, gloss, line, slipper, smooth, tri
from food import LEAF, LEAF_EDGE

GOLD_EDGE = '#6b3506'


def across(a, b, c, d=None):
    """A round thing that stands upright: light runs down its left side."""
    return linear([(0, c), (0.28, a), (0.62, b), (1, d or c)], 0, 0, 1, 0)


# ---------------------------------------------------------------- soft toys

def teddy(fur, muzzle, edge, front='', look='', top=''):
    """A sitting bear; `front` lies on its belly, `look` on its face, `top` over its ears."""
    s = ''.join(disc(m * 19, -31, 10, fur, edge, 2.8) + disc(m * 19, -30, 5.4, muzzle) for m in (-1, 1))
    s += disc(0, 20, 23, fur, edge, 2.8, 21) + disc(0, 22, 13.5, muzzle, ry=14) + front
    s += ''.join(at(m * 23, 12, disc(0, 0, 7.6, fur, edge, 2.6, 12), 1, -m * 26) + disc(m * 19, 35, 11, fur, edge, 2.8, 10) + disc(m * 19.6, 35.6, 5.4, muzzle, ry=4.8) for m in (-1, 1))
    s += disc(0, -14, 27, fur, edge, 2.8, 23) + disc(0, -6, 12, muzzle, ry=9.4)
    s += ''.join(disc(m * 11, -17, 3.7, '#2a1018', ry=4.4) + disc(m * 11 - 1.2, -18.8, 1.5, '#fff') + disc(m * 19, -8, 3.8, '#ff8a7c', ry=2.8) for m in (-1, 1)) if not look else ''
    return s + look + disc(0, -10.4, 4.4, '#3a1018', ry=3.2) + line('M0,-7.4 V-4 M-5,-3.6 C-4,-0.6 -1,-0.6 0,-3.4 C1,-0.6 4,-0.6 5,-3.6', '#3a1018', 2) + gloss('M-19,-22 C-16,-28 -11,-31 -6,-32', 3.4) + top


def bear():
    bow = at(0, 9, form('M0,0 C-6,-9 -17,-9 -17,-2 C-18,6 -7,7 0,0 C7,7 18,6 17,-2 C17,-9 6,-9 0,0z', 'url(#red)', '#6d0818', 2.2) + disc(0, 0, 4.2, '#ff9a8c', '#6d0818', 1.8))
    return teddy(ball('#ffd9a0', '#d98c46', '#8c4a1c'), '#ffe9c4', '#4c200c') + bow


def spybear():
    """A white bear on a secret mission."""
    coat = (form('M-22,18 C-24,6 -12,2 0,2 C12,2 24,6 22,18 C23,30 20,38 0,40 C-20,38 -23,30 -22,18z', tri('#8c96c4', '#4c5688', '#2a3260'), '#12163a', 2.6) + form('M-9,3 H9 L0,25z', '#fff', '#0c0e24', 1.8) + form('M-3,7 H3 L5,20 L0,25 L-5,20z', 'url(#red)', '#6d0818', 1.6))
    shades = line('M-24,-20 H24', '#0c0e18', 3) + ''.join(form(f'M{m * 2.6},-21 H{m * 21} C{m * 21},-11 {m * 15},-9 {m * 11},-9 C{m * 6},-9 {m * 3},-12 {m * 2.6},-21z', tri('#5c6690', '#20243c', '#0a0c18'), '#0c0e18', 2.2) for m in (-1, 1)) + line('M-17,-18 L-12,-13 M7,-18 L12,-13', '#fff', 2.4, 0.8)
    hat = form('M-18,-31 C-20,-47 -9,-47 0,-43 C9,-47 20,-47 18,-31z', tri('#9ca6d0', '#5c6698', '#343c6c'), '#12163a', 2.8) + form('M-18.6,-36 H18.6 L18,-29 H-18z', 'url(#red)', '#0c0e24', 1.8) + form('M-32,-29 C-20,-34 20,-34 32,-29 C24,-22 -24,-22 -32,-29z', tri('#b0badf', '#6c76a8', '#3c4478'), '#12163a', 2.8)
    return teddy(ball('#ffffff', '#f4f0f8', '#b4a8cc'), '#ffe6e0', '#3a3058', coat, shades, hat)


def balloon():
    """A heart of rubber, full of gas."""
    rubber = ball('#ffb0b8', '#f5304c', '#a00c34')
    string = 'M0,23 C-8,30 8,34 0,46'
    return (line(string, '#5c0c28', 5) + line(string, '#ffe3ea', 2.4) + form('M0,18 L-6,27 H6z', '#d81c40', '#5c0c28', 2.4) + at(0, -9, f'<path d="{HEART}" fill="{rubber}" stroke="#5c0c28" stroke-width="0.95"/>', 3.02)
            + at(-18, -25, disc(0, 0, 6, '#fff', ry=9.4), 1, 34) + disc(-26, -9, 2.8, '#fff') + line('M28,-14 C26,-6 20,0 13,5', '#ff9cb0', 3.4, 0.7))


def chicken():
    """A rubber chicken that shrieks."""
    skin, edge = ball('#fff7a0', '#ffcf2a', '#d8860f'), '#6b3a05'
    legs = ''.join(line(f'M{x},30 L{x + d},41 M{x + d - 5},45 L{x + d},40 L{x + d + 6},44', edge, 6.6) + line(f'M{x},30 L{x + d},41 M{x + d - 5},45 L{x + d},40 L{x + d + 6},44', '#ff8a24', 3) for x, d in ((-9, -3), (7, 3)))
    comb = form('M-17,-31 C-23,-36 -20,-43 -14,-40 C-14,-47 -5,-48 -4,-42 C1,-47 8,-43 4,-36z', 'url(#red)', '#6d0818', 2.4)
    body = form('M-17,-26 C-17,-41 5,-43 8,-30 C10,-20 6,-14 8,-7 C12,0 24,4 23,18 C22,32 8,36 -1,36 C-14,36 -25,29 -24,15 C-23,3 -12,-1 -13,-10 C-13,-16 -17,-19 -17,-26z', skin, edge, 2.8)
    mouth = form('M1,-30 L31,-41 C27,-31 26,-22 30,-11 L2,-19z', '#8c1028', edge, 2) + form('M8,-20 C14,-27 23,-23 27,-15 L22,-13z', '#ff6f8c', 'none')
    beak = form('M0,-31 C8,-38 20,-43 34,-43 C28,-35 16,-29 2,-27z', '#ff9a2a', edge, 2.4) + form('M1,-22 C10,-20 20,-16 31,-9 C19,-7 7,-10 1,-17z', '#ff9a2a', edge, 2.4)
    wings = ''.join(form(f'M{a},6 C{b},4 {b - 4 * m},18 {b + 2 * m},26 C{a + 4 * m},24 {a + 8 * m},14 {a},6z', '#ffe25c', edge, 2.2) for a, b, m in ((-16, -28, 1), (15, 27, -1)))
    return legs + comb + body + wings + mouth + beak + disc(-6, -31, 5.6, '#fff', edge, 2) + disc(-4.6, -31, 2.2, '#20101c') + form('M-4,-12 C-8,-6 -2,0 2,-4 C5,-8 2,-12 -4,-12z', 'url(#red)', '#6d0818', 1.8) + gloss('M-12,-24 C-13,-29 -11,-33 -9,-35 M-17,16 C-17,10 -13,6 -9,4', 3)


# ---------------------------------------------------------------- toys of the fair

def pongpang():
    """A rattle drum: two beads beat on it when it turns."""
    cords = 'M-26,-12 C-36,-14 -40,-4 -38,6 M26,-12 C36,-16 41,-26 38,-34'
    s = f'<rect x="-4" y="10" width="8" height="37" rx="4" fill="{across("#ffb08a", "#d8402c", "#8c1414")}" stroke="#4a0a0c" stroke-width="2.4"/>' + line('M-3,34 H3 M-3,40 H3', '#ffd75e', 2.4)
    s += line(cords, '#4a0a0c', 4.6) + line(cords, '#ffe9a8', 2.2) + ''.join(disc(x, y, 6.6, ball('#b4f4ff', '#2ba6e8', '#0f4a8c'), '#0a2a5c', 2.4) + disc(x - 2, y - 2.4, 1.8, '#fff') for x, y in ((-37, 9), (37, -37)))
    s += disc(0, -12, 30, 'url(#red)', '#4a0a0c', 2.8) + around(16, 26.4, lambda i: disc(0, 0, 2, '#ffe27a', '#8a4208', 0.8)).replace('<g transform="translate(', '<g transform="translate(0,-12) translate(') + disc(0, -12, 22.6, ball('#ffffff', '#fff3d4', '#e0c090'), '#8a4208', 2.2)
    s += at(0, -12, ''.join(f'<path d="{petal(17, 6.6)}" transform="rotate({a})" fill="{c}" stroke="#8c1420" stroke-width="1.5"/>' for a, c in zip(range(0, 360, 45), ('#ff5f6d', '#ffc62b') * 4)) + disc(0, 0, 5, '#56cf5c', '#1c5c18', 1.6))
    return at(-2, 0, s, 0.95, 14)


def marble():
    """Three glass marbles."""
    def one(r, light, mid, dark, a, b, turn):
        glass = radial([(0, light), (0.55, mid), (1, dark)], '42%', '34%', '72%')
        swirl = form('M-18,6 C-10,-14 6,-2 18,-10 C10,12 -6,2 -18,6z', a, 'none') + form('M-15,8 C-6,-2 6,6 15,-4 C8,12 -6,8 -15,8z', b, 'none')
        return disc(0, 0, r, glass, mix(dark, -0.4), 2.8) + at(0, 0, swirl, round(r / 22, 2), turn) + disc(0, 0, r - 2, radial([(0, ('#fff', 0)), (0.75, ('#fff', 0)), (1, ('#fff', 0.45))])) + at(-r * 0.4, -r * 0.48, disc(0, 0, r * 0.26, '#fff', ry=r * 0.17), 1, -32) + disc(r * 0.5, r * 0.52, r * 0.1, '#fff')
    return (at(17, -20, one(20, '#fff0c8', '#ff9a5c', '#c0301c', '#ffe27a', '#e0203c', 30)) + at(-15, 8, one(29, '#e0fbff', '#5cc4ff', '#1c5cc8', '#ffe14c', '#ff5f8c', -14)) + at(26, 26, one(17, '#f0ffd8', '#7fdc5c', '#1f8438', '#fff', '#2b86e0', 60)))


def watergun():
    shell, tank = tri('#ffe27a', '#ff9a1f', '#d8560c'), tri('#c8fbff', '#3fc0f0', '#1370b8')
    s = form('M-32,4 L-14,4 L-19,33 C-20,37 -38,36 -37,31z', shell, '#6b2405', 2.8) + line('M-32,14 L-20,14 M-33,21 L-21,21', '#b8480c', 2.4) + line('M-12,6 C-12,19 2,19 3,6', '#6b2405', 7) + line('M-12,6 C-12,19 2,19 3,6', '#ff9a1f', 3) + line('M-5,5 L-7,12', '#6b2405', 4)
    s += f'<rect x="-25" y="-34" width="37" height="21" rx="10" fill="{tank}" stroke="#0b3a66" stroke-width="2.8"/>' + form('M-21,-22 C-14,-26 -6,-18 8,-23 C8,-17 4,-15 0,-15 H-14 C-19,-15 -21,-18 -21,-22z', '#1f86d0', 'none') + gloss('M-17,-28 H-1', 3.2) + '<rect x="-12" y="-16" width="11" height="7" fill="#2fb457" stroke="#0e421c" stroke-width="2.2"/>'
    s += form('M-43,-3 C-43,-9 -38,-11 -32,-11 H22 L28,-7 V5 L20,9 H-34 C-40,9 -43,5 -43,-3z', shell, '#6b2405', 2.8) + '<rect x="27" y="-5.6" width="12" height="9" rx="2.4" fill="#2fb457" stroke="#0e421c" stroke-width="2.4"/>' + line('M-34,-5.6 H16', '#fff', 3, 0.75) + line('M-24,2.6 H8', '#d8560c', 3) + at(15, -0.6, f'<path d="{STAR}" fill="#fff" stroke="#b8480c" stroke-width="1.4"/>', 0.62)
    return at(-3, 5, s, 1, -16) + drop(39, -19, 0.7, 60) + drop(41, -33, 0.5, 40) + drop(30, -32, 0.5, 30)


def gun():
    """A long gun of the shooting stall; it fires a cork on a string."""
    wood = tri('#f0a860', '#b8642c', '#6d3010')
    s = f'<rect x="-8" y="-8.6" width="67" height="8.6" rx="3" fill="{tri("#ffffff", "#a4b0c8", "#4c566e")}" stroke="#1f2638" stroke-width="2.6"/>' + '<rect x="51" y="-13.4" width="4" height="5.4" fill="#ffd257" stroke="#5c3a08" stroke-width="1.4"/>'
    s += form('M-58,-1 C-50,-6 -36,-9 -26,-10 C-20,-11 -14,-10 -8,-9 H22 C26,-9 27,3 22,3 H-4 C-12,3 -16,8 -24,10 C-34,12 -46,17 -55,20 C-59,16 -60,5 -58,-1z', wood, '#3c1608', 2.8) + form('M-59,-1 L-54,-3 L-50,17.6 L-55,20 C-59,16 -60,5 -59,-1z', '#e0392f', '#3c1608', 2.2)
    s += line('M-22,7 C-22,19 -7,19 -6,3', '#5c3a08', 5) + line('M-22,7 C-22,19 -7,19 -6,3', '#ffd257', 2.4) + line('M-14,4 L-15,11', '#ffd257', 2.6) + line('M-46,2 C-36,-2 -28,-4 -20,-5', '#ffdba8', 2.8, 0.9) + f'<rect x="4" y="-10.4" width="5" height="14.4" rx="2" fill="url(#gold)" stroke="{GOLD_EDGE}" stroke-width="1.6"/>'
    string = 'M62,0 C62,12 50,16 44,10 C40,6 40,2 42,0'
    s = form('M57,-8 L66,-9.6 V1 L57,-0.6z', '#f0b878', '#5c3010', 2.2) + s + line(string, '#5c3010', 3.6) + line(string, '#fff3c8', 1.8)
    return f'<g transform="translate(-2,-1) rotate(-42) scale(0.86,1.1)">{s}</g>'


def darts():
    """A dart in the middle of its board."""
    board = disc(-7, 8, 37, '#2c2038', '#120a20', 2.6) + ''.join(disc(-7, 8, r, c, '#3c1424', 1.6) for r, c in ((33, '#fff6dc'), (25.4, '#2fa84c'), (17.6, '#fff6dc'), (10, '#ee3540')))
    steel = f'<rect x="-2" y="-4" width="4" height="13" fill="#dfe6f4" stroke="#2c3448" stroke-width="1.6"/><rect x="-5" y="-24" width="10" height="21" rx="3" fill="url(#gold)" stroke="{GOLD_EDGE}" stroke-width="2.2"/>' + line('M-4,-18 H4 M-4,-13 H4 M-4,-8 H4', '#8a5310', 1.6)
    flights = form('M0,-23 L-15,-36 V-58 L0,-45z', 'url(#blue)', '#0a2a5c', 2.6) + form('M0,-23 L15,-36 V-58 L0,-45z', tri('#7cc8ff', '#1f6ed0', '#0f3c84'), '#0a2a5c', 2.6) + line('M0,-24 V-45', '#dff0ff', 3) + line('M-11,-38 V-50', '#fff', 2.4, 0.7)
    return board + line('M-30,-8 C-26,-15 -20,-19 -13,-21', '#fff', 3, 0.5) + at(-5, 6, steel + flights, 0.98, 43)


def sandal():
    """The rubber sandals that everybody has."""
    shoe = slipper()[0]
    return at(-20, 1, shoe, 1.2, -42) + at(20, 1, shoe, 1.2, 42, True)


def luckybag():
    """A paper bag that holds a lucky surprise."""
    side = tri('#d8282c', '#a01420', '#5c0814')
    handle = 'M-17,-14 C-17,-46 11,-46 11,-14'
    clover = ''.join(at(0, 0, f'<path d="M0,0 C-3,-5 -11,-8 -11,-14 C-11,-20 -3,-21 0,-16 C3,-21 11,-20 11,-14 C11,-8 3,-5 0,0z" fill="{LEAF}" stroke="{LEAF_EDGE}" stroke-width="1.8"/>', 0.86, a) for a in (45, 135, 225, 315))
    s = line('M-7,-20 C-7,-50 21,-50 21,-20', '#8a4f0c', 5) + line('M-7,-20 C-7,-50 21,-50 21,-20', '#e0a030', 2.4) + form('M-32,-14 L-22,-21 H36 L24,-14z', '#5c0814', '#4a0610', 2.6) + form('M24,-14 L36,-21 V34 L24,44z', side, '#4a0610', 2.8) + form('M-32,-14 H24 V44 H-32z', 'url(#red)', '#4a0610', 2.8)
    s += '<rect x="-30" y="-12" width="52" height="6.6" fill="#ffd75e"/>' + disc(-4, 19, 20, '#fff6dc', '#b8780c', 2.4) + line('M-4,19 C-3,27 0,32 4,35', LEAF_EDGE, 4.4) + line('M-4,19 C-3,27 0,32 4,35', '#5cc840', 2) + at(-4, 18, clover, 0.94) + line(handle, '#8a4f0c', 5.4) + line(handle, '#ffd257', 2.8)
    return at(-1, 0, s, 0.98) + sparkle(31, -33, 9) + sparkle(-34, -30, 7)


def goldring():
    """A golden ring in its box of red velvet."""
    velvet, deep = tri('#ff7a78', '#c81c34', '#780a20'), tri('#8c1028', '#5c0818', '#3a0410')
    s = form('M-36,-2 L-30,-43 C-29,-46 29,-46 30,-43 L36,-2z', velvet, '#3a0410', 2.8) + form('M-29,-4 L-24.6,-37 C-24,-39 24,-39 24.6,-37 L29,-4z', tri('#fff4e0', '#ffdfc4', '#e0a890'), '#8c1028', 2)
    s += form('M-41,1 C-41,-5 41,-5 41,1 L37,38 C36,45 -36,45 -37,38z', velvet, '#3a0410', 2.8) + form('M-33,3 H33 L28,16 H-28z', deep, '#3a0410', 2) + f'<rect x="-6.6" y="22" width="13.2" height="10" rx="3" fill="url(#gold)" stroke="{GOLD_EDGE}" stroke-width="2"/>' + gloss('M-33,10 L-30,33', 3, 0.55)
    ring = f'<ellipse cy="-9" rx="18.4" ry="19.4" fill="none" stroke="{GOLD_EDGE}" stroke-width="12.6"/><ellipse cy="-9" rx="18.4" ry="19.4" fill="none" stroke="#f7bd3c" stroke-width="7.6"/>' + line('M-18,-14 C-15,-24 -7,-28 1,-28', '#fffbe0', 3.6) + line('M18,-3 C16,4 12,8 7,10', '#b8720f', 3)
    clip = uid('c')
    define(f'<clipPath id="{clip}"><rect x="-40" y="-50" width="80" height="58"/></clipPath>')
    return s + f'<g clip-path="url(#{clip})">{ring}</g>' + sparkle(14, -24, 11) + sparkle(-27, -33, 6)


# ---------------------------------------------------------------- for body and soul

def power():
    """Cooling powder."""
    tin = across('#ffffff', '#d4f0ff', '#5cb0e0', '#3a84c0')
    cloud = ball('#ffffff', '#f4faff', '#b4cce8')
    s = at(0, 2, f'<rect x="-19" y="-20" width="38" height="60" rx="5" fill="{tin}" stroke="#0f3c70" stroke-width="2.8"/><rect x="-17.6" y="-12" width="35.2" height="9" fill="{across("#8cf0d0", "#1fb890", "#0c6a58")}"/><rect x="-17.6" y="28" width="35.2" height="7" fill="{across("#8cf0d0", "#1fb890", "#0c6a58")}"/>'
           + at(0, 12, ''.join(line('M0,0 V-12 M-4,-11 L0,-7 L4,-11', '#0f6ac0', 3, 1).replace('<path ', f'<path transform="rotate({a})" ') for a in range(0, 360, 60)), 0.92)
           + f'<path d="M-16,-21 V-31 C-16,-36 16,-36 16,-31 V-21z" fill="{across("#a4f8dc", "#1fb890", "#0c6a58")}" stroke="#0a4438" stroke-width="2.8"/>' + ''.join(disc(x, -32, 1.5, '#0a4438') for x in (-7, 0, 7)) + gloss('M-13,-16 V34', 2.8, 0.8), 1, -20)
    puff = form(smooth([(2, -34), (6, -42), (16, -45), (24, -40), (34, -42), (43, -33), (41, -22), (32, -16), (20, -19), (9, -20)]), cloud, '#5c84b4', 2.4)
    return at(-8, 2, s, 0.98) + at(-4, 0, puff) + ''.join(disc(x, y, r, '#fff') for x, y, r in ((25, -9, 2.6), (36, -8, 1.9), (30, 1, 1.8)))


def inhalant():
    """An inhaler with herbs, its cap beside it."""
    body, green = across('#ffffff', '#f0f4f0', '#a8bcb0', '#8ca498'), across('#b4f8a0', '#2fb457', '#0f6a30')
    s = form('M-9,-22 L-6,-42 C-5,-46 5,-46 6,-42 L9,-22z', body, '#12401f', 2.8) + ''.join(disc(x, y, 1.4, '#12401f') for x, y in ((-2.4, -38), (2.4, -38), (0, -33))) + f'<rect x="-14" y="-23" width="28" height="14" rx="3" fill="{green}" stroke="#12401f" stroke-width="2.6"/>' + line('M-7,-20 V-12 M0,-20 V-12 M7,-20 V-12', '#0f6a30', 2)
    s += f'<rect x="-13" y="-10" width="26" height="54" rx="5" fill="{body}" stroke="#12401f" stroke-width="2.8"/><rect x="-11.6" y="2" width="23.2" height="26" fill="{green}"/>' + at(0, 24, ''.join(f'<path d="{petal(17, 5)}" transform="rotate({a})" fill="#eaffd0" stroke="#12401f" stroke-width="1.3"/>' for a in (-42, 42, 0))) + gloss('M-8,-5 V38', 2.6, 0.75)
    cap = f'<path d="M-13,22 V-14 C-13,-22 13,-22 13,-14 V22z" fill="{body}" stroke="#12401f" stroke-width="2.8"/><rect x="-11.6" y="10" width="23.2" height="7" fill="{green}"/>' + gloss('M-7,-11 V5', 3)
    mist = line('M14,-26 C22,-30 16,-37 24,-42 M24,-20 C33,-24 27,-32 36,-37', '#aef0c0', 3.6, 0.9)
    return mist + at(27, 22, cap, 0.86, 24) + at(-12, 1, s, 1, -10)


def balsam():
    """A little jar of balm."""
    glass, lid = across('#e0ffb8', '#5cc23c', '#1f7a30', '#145c24'), 'url(#gold)'
    s = at(8, -28, disc(0, 5, 27, '#8a5310', GOLD_EDGE, 2.6, 9) + form('M-27,-3 V5 C-27,17 27,17 27,5 V-3z', 'url(#gold)', GOLD_EDGE, 2.6) + disc(0, -3, 27, '#ffdf7c', GOLD_EDGE, 2.4, 9) + disc(0, -3, 18, '#f2b93c', '#b8780c', 1.6, 5.6) + line('M-18,6 V11 M-9,9 V14 M0,10 V15 M9,9 V14 M18,6 V11', '#8a5310', 2), 0.98, 14)
    s += form('M-33,-4 C-35,2 -35,30 -30,38 C-20,46 20,46 30,38 C35,30 35,2 33,-4z', glass, '#0e421c', 2.8) + disc(0, -4, 33, '#dff8c0', '#0e421c', 2.8, 9.4) + disc(0, -3.4, 27, ball('#fffff0', '#f4f0b0', '#c8c06c'), '#8c9a3c', 1.6, 6.6) + line('M-14,-4 C-8,-8 0,0 8,-4 C12,-6 15,-4 16,-3', '#c8c06c', 2.4)
    label = disc(0, 22, 16, '#fffdf0', '#0e421c', 2, 13.6) + at(0, 31, ''.join(f'<path d="{petal(h, w)}" transform="rotate({a})" fill="#ff8a3c" stroke="#8a2c08" stroke-width="1.4"/>' for a, h, w in ((-64, 13, 4), (64, 13, 4), (-32, 16, 4.6), (32, 16, 4.6), (0, 18, 5))))
    return s + label + gloss('M-26,10 C-26,20 -25,28 -23,32', 3.4, 0.75)


LIMBS = (('M-7,10 C-15,9 -20,14 -23,21', 4.4), ('M7,9 C15,8 20,12 22,19', 4.4), ('M-4,25 C-6,32 -11,34 -12,38', 5), ('M4,25 C5,32 9,33 12,37', 5), ('M0,2 C-2,-2 -4,-3 -7,-4 M0,2 C2,-2 5,-3 8,-3', 2))   # of the ginseng


def yadong():
    """A jar of liquor on herbs, under a red cloth."""
    brew = linear([(0, '#ffd27a'), (0.4, '#e8842c'), (1, '#8c300c')])
    jar = form('M-15,-22 C-17,-14 -33,-12 -33,4 V32 C-33,45 33,45 33,32 V4 C33,-12 17,-14 15,-22z', '#f4e4cc', '#4a2010', 2.8) + form('M-29,2 V31 C-28,40 28,40 29,31 V2 C16,9 -16,-5 -29,2z', brew, 'none')
    root = ''.join(line(d, '#5c2408', w + 3.6) for d, w in LIMBS) + form('M-9,6 C-8,-2 8,-2 9,6 C10,13 11,20 8,26 C4,30 -4,30 -8,26 C-11,20 -10,13 -9,6z', '#ffdfa8', '#5c2408', 3.6) + ''.join(line(d, '#ffdfa8', w) for d, w in LIMBS) + disc(0, 13, 7.4, '#ffdfa8', ry=12)
    root += line('M-5,8 H1 M0,14 H6 M-6,20 H0', '#c8843c', 1.8) + ''.join(disc(x, y, 3.6, '#ee3540', '#6d0818', 1.4) for x, y in ((-23, 33), (22, 34), (25, 27)))
    cloth = form('M-20,-26 C-26,-20 -25,-13 -21,-12 C-16,-16 -12,-9 -6,-13 C-2,-9 4,-9 7,-13 C12,-9 17,-16 21,-12 C25,-13 26,-20 20,-26 C18,-43 -18,-43 -20,-26z', tri('#ff8a78', '#d8282c', '#8c0f1c'), '#4a0610', 2.8) + line('M-19,-25 C-10,-20 10,-20 19,-25', '#7a430c', 6) + line('M-19,-25 C-10,-20 10,-20 19,-25', '#ffd257', 3.2) + gloss('M-12,-33 C-8,-36 -4,-37 0,-37', 3)
    return jar + root + cloth + gloss('M-27,6 V28', 3.8)


GIFTS = {'gift_' + f.__name__: f for f in (bear, spybear, balloon, pongpang, luckybag, yadong, goldring, marble, chicken, watergun, gun, darts, balsam, inhalant, power, sandal)}

if __name__ == '__main__':
    pictures = {name: draw() for name, draw in GIFTS.items()}
    for name, picture in pictures.items():
        save('resources/UI/Item/Equipment/' + name, [at(50, 50, picture)], 100, 100)
    sheet('toys', {name[5:]: picture for name, picture in pictures.items()}, sizes=(1, 0.48), cell=(116, 106), columns=8)
