"""The offers of the lobby's right column, 120 wide, and the small drawings that fill empty lists."""
import icons
from bags import GOLD_EDGE
from charms import SHEEN
from chips import CHIPS, GIFTS as CHIP_GIFTS, face, pile
from emotes import STAR, ball, disc, form, gem, gloss, heart, line, polar, star, tri
from food import LEAF, LEAF_EDGE
from kit import *
from people import portrait
from stickers import elephant

# ---------------------------------------------------------------- offers, drawn around (0, 0), within 60


def tossed(x, y, worth, k, turn=0, squash=1.0):
    """A chip in the air."""
    return at(x, y, f'<g transform="scale(1,{squash})"><circle cy="3" r="22.4" fill="{mix(CHIPS[worth][0], -0.6)}"/>{face(worth)}</g>', k, turn)


def wheel():
    """The wheel of fortune on its stand."""
    colours = ('#ee3540', '#ffc62b', '#2b86e0', '#fff6dc', '#2fb457', '#ff8a24', '#8c4ce8', '#fff6dc')
    prizes = [coin(0, 0, 0.5), at(0, 0, face(5), 0.4), at(0, 0, gem('#ffffff', '#9cecff', '#2a86e0', '#0a2a5c'), 0.27), at(0, 0, icons.gift(), 0.22), coin(0, 0, 0.5), at(0, 0, face(2), 0.4), star(0, 0, 0.95), at(0, 4, crown(0, 0, 0.2, ''))]
    s = form('M-15,14 H15 L31,50 H-31z', 'url(#red)', '#5c0818', 2.6) + form('M-40,47 H40 L44,56 H-44z', SHEEN, GOLD_EDGE, 2.6)
    w = disc(0, 2.4, 47, '#6b3506') + disc(0, 0, 47, 'url(#gold)', GOLD_EDGE, 2.4) + disc(0, 0, 42, '#7d1230', GOLD_EDGE, 1.4)
    w += ''.join(disc(*(round(v, 1) for v in polar(i * 18, 44.4)), 2.2, '#fffbe0' if i % 2 else '#ff9a3c') for i in range(20))
    for i, c in enumerate(colours):
        (x1, y1), (x2, y2) = polar(i * 45 - 22.5, 39), polar(i * 45 + 22.5, 39)
        w += f'<path d="M0,0 L{x1:.1f},{y1:.1f} A39,39 0 0 1 {x2:.1f},{y2:.1f}z" fill="{c}" stroke="#fff" stroke-opacity="0.75" stroke-width="1.2"/>'
    w += ''.join(at(*(round(v, 1) for v in polar(i * 45, 27.5)), p, turn=i * 45) for i, p in enumerate(prizes))
    w += disc(0, 0, 39, radial([(0, ('#fff', 0.26)), (0.4, ('#fff', 0)), (1, ('#000', 0.25))], '36%', '22%', '80%')) + disc(0, 0, 10.6, SHEEN, GOLD_EDGE, 2.2) + at(0, 0.6, f'<path d="{STAR}" fill="#e0392f" stroke="{GOLD_EDGE}" stroke-width="1"/>', 0.66)
    pin = form('M0,-31 L-8.6,-47 A9.4,9.4 0 1 1 8.6,-47z', 'url(#red)', '#fff', 2.2) + disc(0, -50, 3.4, '#fff')
    return s + at(0, -4, w, 0.96) + at(0, 2, pin)


def gift():
    """A present full of chips springs open."""
    s = spot(0, -16, 56, 44, '#ffd75e', 0.9) + ''.join(tossed(*t) for t in ((-31, -28, 2, 0.5, -20), (30, -30, 1, 0.52, 16), (-14, -42, 10, 0.42, 10, 0.7), (17, -46, 20, 0.4, -20, 0.75), (0, -26, 5, 0.66, 8)))
    s += form('M-34,-4 H34 L30,-12 H-30z', '#4a0610', '#4a0610', 2.4) + ''.join(at(x, -7, face(w), 0.46) for x, w in ((-18, 1), (18, 2), (0, 20)))
    s += form('M-35,-4 H35 L32,48 C32,52 30,54 27,54 H-27 C-30,54 -32,52 -32,48z', 'url(#red)', '#5c0818', 2.8) + form('M-8.5,-4 H8.5 V54 H-8.5z', SHEEN, GOLD_EDGE, 1.6) + '<path d="M-34,-3 H34 V6 H-34z" fill="#000" fill-opacity="0.2"/>' + gloss('M-28,12 L-26,42', 3.4, 0.5)
    lid = '<rect x="-26" y="-7" width="52" height="15" rx="5" fill="url(#red)" stroke="#5c0818" stroke-width="2.6"/>' + form('M-6,-7 H6 V8 H-6z', SHEEN, GOLD_EDGE, 1.4) + form('M0,-7 C-8,-20 -24,-18 -21,-10 C-18,-4 -6,-5 0,-7 C6,-5 18,-4 21,-10 C24,-18 8,-20 0,-7z', SHEEN, GOLD_EDGE, 2.2) + disc(0, -8, 4, '#ffe27a', GOLD_EDGE, 1.6)
    return s + at(36, 4, lid, 0.82, 62) + sparkle(-42, -8, 9) + sparkle(-2, -50, 8)


def piggy():
    """The piggy bank, and the hammer that will open it."""
    hammer = line('M0,34 V-14', '#3c1608', 10) + line('M0,33 V-14', '#d08a4c', 5.4) + '<rect x="-19" y="-30" width="38" height="20" rx="5" fill="url(#gold)" stroke="#6b3506" stroke-width="2.6"/>' + line('M-11,-29 V-11 M11,-29 V-11', GOLD_EDGE, 2) + gloss('M-7,-25 H7', 3)
    coins = ''.join(at(x, y, disc(0, 3, 10, '#8a5310', GOLD_EDGE, 1.4, 5) + disc(0, 0, 10, SHEEN, GOLD_EDGE, 1.6, 5) + disc(0, -0.3, 5.6, '#fff0a0', ry=2.4)) for x, y in ((-42, 44), (-24, 49), (22, 49), (41, 45), (-34, 39), (33, 39), (-3, 51)))
    return at(30, -21, hammer, 0.95, 30) + at(-6, 5, icons.piggy(), 1.06) + coins + sparkle(-40, -26, 9)


def number(x, y, n, colour, r):
    return disc(x, y + 1.4, r, mix(colour, -0.55)) + disc(x, y, r, ball(mix(colour, 0.45), colour, mix(colour, -0.3)), mix(colour, -0.6), 1.6) + disc(x, y, r * 0.6, '#fff') + text(x, round(y + r * 0.35, 1), n, round(r * 0.98, 1), 800, '#2a1040') + disc(x - r * 0.4, y - r * 0.66, r * 0.26, '#fff', ry=r * 0.14)


def lotto():
    """The glass drum with its numbers, and a ticket."""
    red, blue, green, gold, violet = '#e0392f', '#2b86e0', '#2fb457', '#f2b11f', '#8c4ce8'
    s = form('M-24,28 H24 L32,50 H-32z', 'url(#red)', '#5c0818', 2.6) + form('M-40,47 H40 L43,56 H-43z', SHEEN, GOLD_EDGE, 2.4)
    s += disc(0, -10, 41, radial([(0, '#5c4aa8'), (0.7, '#3a2a80'), (1, '#7cb4f0')]), '#dff0ff', 3)
    s += ''.join(number(*b) for b in ((-23, -24, 4, green, 10), (3, -35, 8, gold, 9.4), (25, -20, 6, violet, 10), (-13, -5, 1, blue, 11.4), (12, -7, 9, red, 12.4), (-24, 11, 5, violet, 10), (24, 10, 2, green, 10.4), (0, 16, 7, gold, 11.4)))
    s += gloss('M-34,-20 C-30,-34 -20,-43 -8,-45', 5, 0.8) + line('M34,2 C31,13 24,21 15,25', '#fff', 3, 0.45) + form('M-14,-49 H14 L11,-56 H-11z', SHEEN, GOLD_EDGE, 2) + form('M-30,26 C-14,34 14,34 30,26 L32,33 C14,41 -14,41 -32,33z', SHEEN, GOLD_EDGE, 2)
    ticket = form('M-25,-11 H25 V-4 A4,4 0 0 0 25,4 V11 H-25 V4 A4,4 0 0 0 -25,-4z', linear([(0, '#fffdf2'), (1, '#ffe2a0')]), GOLD_EDGE, 2) + '<rect x="-13" y="-7.6" width="32" height="6" rx="3" fill="#e0392f"/>' + line('M-12,3 H18 M-12,7.4 H8', '#c8861d', 2.2)
    return s + at(26, 42, ticket, 1.04, -12) + number(-29, 42, 3, red, 11.6)


def hot_deal():
    """Burning chips, and a clock that runs out."""
    fire, edge = linear([(0, '#ffd23c'), (0.45, '#ff8a24'), (1, '#e0301c')]), '#8c1410'
    s = form('M-8,-56 C6,-44 4,-34 12,-27 C17,-32 18,-39 16,-46 C31,-38 33,-25 31,-16 C36,-18 39,-22 40,-27 C52,-6 49,30 31,44 C14,56 -20,56 -34,43 C-52,27 -50,-4 -36,-20 C-36,-12 -33,-7 -29,-5 C-30,-25 -22,-43 -8,-56z', fire, edge, 2.8)
    s += form('M-6,-32 C4,-22 6,-14 14,-9 C20,-10 23,-13 24,-17 C36,2 36,30 22,42 H-26 C-38,28 -36,6 -25,-4 C-20,4 -18,5 -14,6 C-18,-8 -14,-22 -6,-32z', '#ffe46a', 'none')
    s += pile(-15, 35, [5] * 7, 1.02) + pile(9, 39, [20] * 3, 0.97)
    clock = disc(0, 2, 18.6, '#5c2c08') + disc(0, 0, 18.6, SHEEN, GOLD_EDGE, 2.4) + disc(0, 0, 13.6, '#fffdf4', GOLD_EDGE, 1.6) + '<path d="M0,0 V-12.6 A12.6,12.6 0 0 1 10.9,6.3z" fill="#ee3540"/>' + line('M0,0 V-9 M0,0 L7,4', '#2a1018', 2.8) + disc(0, 0, 2.2, '#2a1018') + '<rect x="-4.5" y="-27" width="9" height="8" rx="2" fill="url(#gold)" stroke="#6b3506" stroke-width="2"/>'
    return s + at(32, 33, clock, 1.04, 14)


def newbie():
    """A young plant that grows out of chips: the start for new players."""
    leaf = 'M0,0 C6,-22 24,-30 44,-26 C42,-8 24,6 0,0z'
    s = spot(0, -18, 52, 40, '#c8ff7a', 0.6) + line('M0,14 C-2,0 0,-10 0,-20', LEAF_EDGE, 9) + line('M0,14 C-2,0 0,-10 0,-20', '#6fd04c', 5)
    s += at(0, -17, form(leaf, LEAF, LEAF_EDGE, 2.6) + line('M4,-2 C14,-10 24,-17 36,-21', '#e4ffc0', 2.2, 0.85)) + at(0, -17, form(leaf, tri('#fff9a0', '#ffd52e', '#e09612'), '#7a4a08', 2.6) + line('M4,-2 C14,-10 24,-17 36,-21', '#fffde0', 2.2, 0.85), flip=True)
    s += at(0, -36, coin(0, 0, 0.82)) + ''.join(pile(x, y, c, 0.72) for x, y, c in ((-22, 12, [2, 2]), (22, 12, [1, 1]), (0, 11, [10, 5]), (-12, 18, [5]), (12, 18, [20])))
    s += form('M-38,16 H38 L30,50 C29,54 27,55 24,55 H-24 C-27,55 -29,54 -30,50z', 'url(#blue)', '#0a2a5c', 2.8) + f'<rect x="-42" y="12" width="84" height="12" rx="5" fill="{SHEEN}" stroke="{GOLD_EDGE}" stroke-width="2.4"/>' + at(0, 38, f'<path d="{STAR}" fill="#ffe27a" stroke="{GOLD_EDGE}" stroke-width="1.4"/>', 1.15) + gloss('M-30,29 L-26,47', 3.2, 0.6)
    return s + sparkle(40, -46, 8) + sparkle(-42, -48, 7)


def first_purchase():
    """The chest of the first purchase."""
    edge = ' '.join(f'{"L" if j else "M"}{(22, 18.6)[j % 2] * math.cos(j / 28 * math.tau):.1f},{(22, 18.6)[j % 2] * math.sin(j / 28 * math.tau):.1f}' for j in range(28))
    medal = form('M-9,12 L-14,34 L-4,28 L2,35 L4,12z', 'url(#blue)', '#0a2a5c', 2) + form('M9,12 L15,33 L5,28 L-1,35 L-3,12z', 'url(#blue)', '#0a2a5c', 2) + form(edge + 'z', SHEEN, GOLD_EDGE, 2) + disc(0, 0, 14.6, 'url(#red)', GOLD_EDGE, 1.6) + text(0, 8.4, '1', 24, 800, '#fff', extra=outline(3, '#5c0818'))
    return spot(0, -10, 58, 48, '#ffd75e', 0.5) + at(-56, -58, CHIP_GIFTS[4], 1.1) + at(31, 24, medal, 1)


def video():
    """A film that pays in chips."""
    s = at(-2, -27, form('M-44,-8 H40 V7 H-44z', '#2c2352', '#120a2c', 2.6) + ''.join(form(f'M{x},-6.6 h11 l-8,12.4 h-11z', '#fff', 'none') for x in (-30, -9, 12, 32)), 1, -13)
    s += f'<rect x="-46" y="-24" width="88" height="64" rx="9" fill="{SHEEN}" stroke="{GOLD_EDGE}" stroke-width="2.6"/><rect x="-40" y="-18" width="76" height="52" rx="5" fill="{linear([(0, "#7c5cf0"), (0.5, "#4a2cc0"), (1, "#24106c")])}" stroke="{GOLD_EDGE}" stroke-width="1.8"/>' + '<path d="M-38,-16 H34 L10,8 H-38z" fill="#fff" fill-opacity="0.14"/>'
    s += disc(-2, 8, 19, 'url(#green)', '#fff', 3) + form('M-8,-1.6 L10,8 L-8,17.6z', '#fff', '#fff', 3)
    return at(0, 0, s) + pile(32, 36, [5] * 4, 0.9) + pile(9, 42, [1] * 2, 0.84) + sparkle(-42, -40, 8)


def calendar():
    """The calendar that rewards each day."""
    s = '<rect x="-44" y="-38" width="88" height="90" rx="12" fill="#a89878" stroke="#4a2c14" stroke-width="2.6"/><rect x="-44" y="-42" width="88" height="89" rx="12" fill="url(#paper)" stroke="#4a2c14" stroke-width="2.6"/>' + form('M-44,-18 V-30 C-44,-38 -40,-42 -32,-42 H32 C40,-42 44,-38 44,-30 V-18z', 'url(#red)', '#5c0818', 2.6) + gloss('M-34,-34 H-22 M-8,-34 H8', 3, 0.6)
    s += ''.join(f'<rect x="{x - 4.5}" y="-54" width="9" height="22" rx="4.5" fill="{SHEEN}" stroke="{GOLD_EDGE}" stroke-width="2"/>' for x in (-22, 22))
    for i in range(6):
        x, y = -27 + i % 3 * 27, -2 + i // 3 * 27
        s += f'<rect x="{x - 11.5}" y="{y - 11.5}" width="23" height="23" rx="5" fill="{"#d8f4d0" if i < 4 else "#e8def8"}" stroke="{"#5cb85c" if i < 4 else "#a894d0"}" stroke-width="1.6"/>'
        s += line(f'M{x - 6},{y} l4.4,5 l8,-10', '#1f8a3c', 4.6) if i < 4 else at(x, y, face((5, 2)[i % 2]), 0.4) if i == 4 else ''
    return s + at(31, 29, icons.gift(), 0.5) + sparkle(-42, -44, 8)


def referral():
    """A friend brings a friend, and both get a present."""
    arc = 'M-26,-33 C-14,-52 14,-52 26,-33'
    s = line(arc, GOLD_EDGE, 9) + line(arc, '#ffd257', 5) + form('M34,-22 L17,-28 L30,-42z', '#ffd257', GOLD_EDGE, 2.2) + at(0, -46, heart(0, 0, 0.82))
    for x, who in ((-29, 'ott'), (29, 'fahsai')):
        s += disc(x, -2, 26.5, '#6b3506') + portrait(x, -4, 25, who)
    return s + at(0, 33, icons.gift(), 0.52) + pile(-29, 42, [2] * 3, 0.66) + pile(29, 42, [5] * 3, 0.66)


OFFERS = {f.__name__: f for f in (wheel, gift, piggy, lotto, hot_deal, newbie, first_purchase, video, calendar, referral)}


# ---------------------------------------------------------------- empty lists: the little elephant waits for company; 160 x 120

DASH = 'fill="#fff" fill-opacity="0.1" stroke="#d9ccff" stroke-opacity="0.75" stroke-width="2.6" stroke-dasharray="6 5" stroke-linecap="round" stroke-linejoin="round"'


def scene(*parts):
    """On a little island of light."""
    return spot(0, 2, 79, 56, '#8c6cf0', 0.5) + disc(0, 47, 66, '#1a0e3c', ry=8.5) + disc(0, 45, 66, linear([(0, '#6b4cc0'), (1, '#3c2680')]), ry=8) + ''.join(parts)


def person(x, y, k):
    return at(x, y, f'<path d="M-19,38 C-19,16 -13,10 0,10 C13,10 19,16 19,38z" {DASH}/><circle cy="-7" r="14" {DASH}/>', k)


def friends():
    return scene(person(-56, 9, 0.86), person(56, 9, 0.86), at(0, 4, elephant(right=(24, 42, 46, 38, 52, 24, 50, 10), eyes='open', mouth='laugh', trunk='down'), 0.52), at(0, -50, heart(0, 0, 0.7)))


def mail():
    post = line('M0,10 V40', '#3c1608', 10) + line('M0,10 V40', '#b07040', 5.4) + form('M-28,14 V-10 C-28,-24 -20,-30 -10,-30 H18 C27,-30 32,-23 32,-10 V14z', 'url(#red)', '#5c0818', 2.8) + form('M-28,14 V-10 C-28,-23 -22,-28 -14,-28 C-6,-28 0,-23 0,-10 V14z', '#3c0812', '#5c0818', 2.6) + form('M-28,14 H0 L-4,25 H-33z', tri('#ff9a8c', '#e0392f', '#9c1717'), '#5c0818', 2.4)
    post += line('M14,-6 V-24', '#6b3506', 5) + line('M14,-6 V-24', '#ffd257', 2.6) + form('M14,-25 H26 V-15 H14z', SHEEN, GOLD_EDGE, 1.8) + gloss('M4,-25 C12,-26 20,-26 24,-21', 2.8, 0.6)
    plane = form('M-16,2 L16,-10 L4,12 L-1,5z', '#fff', '#5c4c94', 2) + form('M-1,5 L16,-10 L-5,3z', '#d4c8f4', '#5c4c94', 1.6)
    trail = '<path d="M8,-30 C22,-48 40,-30 28,-24 C18,-20 20,-44 48,-44" fill="none" stroke="#d9ccff" stroke-width="2.4" stroke-dasharray="2 6" stroke-linecap="round"/>'
    return scene(at(38, 8, post, 0.92), trail, at(60, -45, plane, 0.78, -8), at(-31, 4, elephant(right=(24, 42, 44, 44, 52, 34, 56, 22), eyes='open', mouth='smile', trunk='side', brows='high', turn=4), 0.56))


def history():
    page = 'M0,-14 C12,-22 34,-23 50,-18 V20 C34,15 12,16 0,24z'
    book = form('M-54,-15 H54 V24 C36,19 12,21 0,29 C-12,21 -36,19 -54,24z', 'url(#violet)', '#1c0a48', 2.6) + ''.join(at(0, 0, form(page, 'url(#paper)', '#4a2c14', 2.2) + line('M10,-8 C20,-12 32,-12.6 41,-10.6 M10,1 C20,-3 32,-3.6 41,-1.6 M10,10 C20,6 32,5.4 41,7.4', '#cfc4e4', 2.4), flip=f) for f in (False, True))
    quill = form('M0,0 C2,-16 10,-32 26,-40 C30,-26 20,-8 4,-3z', tri('#ffffff', '#bfe4ff', '#5ca8e8'), '#0a2a5c', 2.2) + line('M-5,9 C2,-8 10,-22 22,-35', '#0a2a5c', 2)
    return scene(at(0, -7, elephant(eyes='open', mouth='smile', trunk='high', brows='high', right=(24, 42, 44, 42, 50, 40, 52, 32)), 0.58), at(0, 30, book, 0.86), at(37, 10, quill, 0.84))


def items():
    moth = ''.join(at(0, 0, form('M1,0 C4,-12 18,-15 18,-6 C18,0 10,2 1,1z M1,1 C10,2 14,8 9,11 C5,13 2,8 1,1z', tri('#fff6b8', '#ffc24c', '#e0801c'), '#6b2f05', 1.7), flip=f) for f in (False, True)) + line('M0,-4 V7', '#6b2f05', 3.2) + line('M0,-4 L-3,-10 M0,-4 L3,-10', '#6b2f05', 1.5)
    leather = tri('#d89a5c', '#96552a', '#5a2c14')
    bag = form('M-28,-16 C-16,-25 16,-25 28,-16 L24,-6 H-24z', '#2c1008', '#42190d', 2.6) + line('M-22,-17 C-28,-44 28,-44 22,-17', '#6b3506', 7) + line('M-22,-17 C-28,-44 28,-44 22,-17', '#ffd257', 3.8) + form('M-30,-15 C-16,-5 16,-5 30,-15 L36,28 C36,35 33,37 28,37 H-28 C-33,37 -36,35 -36,28z', leather, '#42190d', 2.8)
    bag += form('M-30,-15 C-16,-5 16,-5 30,-15 L31,-7 C16,3 -16,3 -31,-7z', 'url(#red)', '#5c0818', 2) + disc(0, 15, 8, SHEEN, GOLD_EDGE, 2) + gloss('M-27,6 L-29,24', 3, 0.5)
    trail = '<path d="M38,-10 C28,-26 52,-30 44,-42" fill="none" stroke="#d9ccff" stroke-width="2.4" stroke-dasharray="2 6" stroke-linecap="round"/>'
    return scene(trail, at(38, 16, bag, 0.9), at(49, -46, moth, 0.86, 16), at(-30, 4, elephant(right=(24, 42, 44, 44, 52, 38, 58, 30), eyes='wide', mouth='oh', trunk='side', brows='high', turn=5), 0.56))


def rooms():
    table = disc(0, 12, 62, '#1f0c0a', '#120606', 2.4, 19) + disc(0, 6, 62, 'url(#wood)', GOLD_EDGE, 2.6, 19) + disc(0, 4, 54, 'url(#felt)', '#ffd257', 2, 14.6)
    seats = ''.join(at(x, y, f'<circle r="13" {DASH}/><path d="M-5,0 H5 M0,-5 V5" stroke="#ffd75e" stroke-width="3.4" stroke-linecap="round"/>') for x, y in ((-58, -4), (58, -4), (-47, -35), (47, -35)))
    cards = ''.join(at(x, 27, card_back(0, 0, t, 0.24, shade=''), 1) for x, t in ((-7, -12), (6, 10)))
    return scene(seats, at(0, -8, elephant(left=(-24, 42, -44, 46, -44, 60, -36, 66), right=(24, 42, 44, 46, 44, 60, 36, 66), eyes='happy', mouth='smile', trunk='high'), 0.56), at(0, 25, table, 0.96), cards, pile(-27, 25, [5] * 3, 0.36), pile(27, 25, [2] * 3, 0.36))


def ranking():
    steps = ''.join(form(f'M{x},{44} V{y} H{x + 27} V{44}z', f'url(#{c})', e, 2.4) + f'<rect x="{x - 1.5}" y="{y - 3}" width="30" height="7" rx="3" fill="{SHEEN}" stroke="{GOLD_EDGE}" stroke-width="1.8"/>' + text(x + 13.5, y + 19, n, 15, 800, extra=outline(3, e)) for x, y, c, e, n in ((-9, 16, 'blue', '#0a2a5c', 2), (45, 22, 'green', '#0e421c', 3), (18, 2, 'red', '#5c0818', 1)))
    wish = f'<path d="M-15,12 L-19,-9 L-8,0 L0,-15 L8,0 L19,-9 L15,12z" {DASH}/>'
    return scene(at(0, 0, steps), at(31.5, -24, wish, 1.05), at(-38, 6, elephant(right=(24, 42, 46, 36, 54, 18, 56, 4), eyes='heart', mouth='laugh', trunk='side', turn=6), 0.51), sparkle(57, -36, 7))


EMPTY = {f.__name__: f for f in (friends, mail, history, items, rooms, ranking)}

if __name__ == '__main__':
    offers, empty = ({name: draw() for name, draw in all_.items()} for all_ in (OFFERS, EMPTY))
    for name, picture in offers.items():
        save('lobby_th/offer/' + name, [at(60, 59, picture, 0.95)], 120, 120)
    for name, picture in empty.items():
        save('resources/UI/empty/' + name, [at(80, 62, picture)], 160, 120)
    sheet('offers', offers, ground='url(#violet)', sizes=(1, 0.6), cell=(140, 130), columns=5)
    sheet('empty', empty, sizes=(1,), cell=(190, 150), columns=3)
