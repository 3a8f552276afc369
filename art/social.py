"""What belongs to the people: the origins of mails, the mascot's face, the steps for the first three, the donation box, confetti."""
from bags import GOLD_EDGE, ITEMS
from charms import SHEEN
from chips import CHIPS, face as chip_face, pile
from emblems import GAMES
from emotes import disc, form, gloss, heart, line, marigold
from hostesses import figure
from icons import gift, mail, shop
from kit import *


def inside(r, body):
    """What of a drawing lies in a circle."""
    clip = uid('c')
    define(f'<clipPath id="{clip}"><circle r="{r}"/></clipPath>')
    return f'<g clip-path="url(#{clip})">{body}</g>'


def origin(body):
    """Where a mail comes from, in a golden ring, 60 wide."""
    return f'<circle r="30" fill="url(#gold)"/><circle r="27" fill="{radial([(0, "#a67cf0"), (1, "#3a1e88")], "50%", "35%", "70%")}"/>' + inside(27, body)


ORIGINS = {name: origin(at(0, 0, draw()[''], 0.283 if name == 'ninek' else 0.336)) for name, draw in GAMES.items()}
ORIGINS |= {'normal': origin(at(0, 0, mail(), 0.4)), 'system': origin(at(0, 1, gift(), 0.4)), 'iap': origin(at(0, 0, shop(), 0.4)), 'auto_buyin': origin(at(0, 2, ITEMS['chip_2'], 0.46))}


def mascot():
    """Tarla's face, 100 wide, for a round crop."""
    return f'<rect x="-50" y="-50" width="100" height="100" fill="{radial([(0, "#ffb0d8"), (0.6, "#c24a9c"), (1, "#6a1c6e")], "50%", "40%", "70%")}"/>{rays(0, -4, 18, 0.12, width=0.16, length=90)}' + at(0, 2, figure(0), 0.5)


STEP = {1: (136, '#ff7a6b', 'red'), 2: (133, '#8fd2ff', 'blue'), 3: (133, '#8ff09a', 'green')}


def step(n):
    """One of the three steps that the best stand on; the middle of its upper edge is (0, 0). It grows dark below."""
    w, light, colour = STEP[n]
    shade = linear([(0, ('#000', 0)), (0.2, ('#000', 0.05)), (0.62, ('#000', 0.5))])
    return (f'<rect x="{-w / 2}" width="{w}" height="300" fill="url(#{colour})"/><rect x="{-w / 2}" width="{w}" height="300" fill="{shade}"/>'
            f'<path d="M{-w / 2},0 l10,-13 h{w - 20} l10,13z" fill="{mix(light, 0.35)}"/><rect x="{-w / 2 - 3}" y="-2" width="{w + 6}" height="9" rx="2" fill="url(#gold)"/>')


def donation():
    """A lacquered box of a temple, into which chips fall."""
    lacquer, edge = linear([(0, '#f0564a'), (0.5, '#b3161f'), (1, '#5c0a14')]), '#3a060c'
    s = spot(0, 62, 82, 12, '#000', 0.5) + spot(0, -34, 70, 46, '#ffe27a', 0.75)
    s += form('M-62,-8 L-46,-27 H46 L62,-8z', linear([(0, '#c8861d'), (1, '#fff0b8')]), GOLD_EDGE, 2.4) + f'<rect x="-29" y="-22" width="58" height="8" rx="4" fill="#2c0410" stroke="{GOLD_EDGE}" stroke-width="1.6"/>'
    clip = uid('c')
    define(f'<clipPath id="{clip}"><rect x="-40" y="-90" width="80" height="72"/></clipPath>')
    s += f'<g clip-path="url(#{clip})">' + at(0, -30, disc(0, 3, 22.4, mix(CHIPS[5][0], -0.6)) + chip_face(5), 0.92, 8) + '</g>'
    s += form('M-56,0 H56 L51,52 H-51z', lacquer, edge, 2.6) + ''.join(form(f'M{m * 55},0 H{m * 43} L{m * 39.6},52 H{m * 50.4}z', SHEEN, GOLD_EDGE, 1.8) for m in (-1, 1))
    s += form('M-64,-9 H64 L62,3 H-62z', SHEEN, GOLD_EDGE, 2.2) + form('M-54,48 H54 L57,60 H-57z', SHEEN, GOLD_EDGE, 2.2) + gloss('M-58,-5 H-20', 2.6, 0.8)
    s += ''.join(marigold(x, round(6 + 13 * (1 - (x / 44) ** 2), 1), 0.62) if i % 2 else disc(x, round(6 + 13 * (1 - (x / 44) ** 2), 1), 4.8, '#fff6e8', '#9c7c5c', 1.2) for i, x in enumerate(range(-40, 41, 10)))
    s += at(0, 46, lotus(0, 0, 0.74)) + pile(-72, 52, [2, 10, 2], 0.8) + pile(74, 52, [1, 20], 0.8)
    return s + heart(34, -50, 0.9, 14) + heart(-36, -44, 0.6, -16) + sparkle(-16, -66, 8) + sparkle(58, -30, 7)


if __name__ == '__main__':
    for name, body in ORIGINS.items():
        save(f'resources/UI/mail/{name}', [at(30, 30, body)], 60, 60)
    save('resources/UI/Char/tarla', [at(50, 50, mascot())], 100, 100)
    for n, (w, *_) in STEP.items():
        save(f'resources/UI/place/step{n}', [at(w / 2 + 3, 14, step(n))], w + 6, 314)
    save('resources/UI/donate/box', [at(92, 78, donation())], 184, 150)
    save('resources/UI/scene/confetti', ['<rect x="1" y="1" width="10" height="6" rx="1.4" fill="#fff"/>'], 12, 8)
    sheet('social', ORIGINS | {'tarla': inside(50, mascot()), 'donation': donation()} | {f'step{n}': at(0, 0, step(n), 0.5) for n in STEP}, sizes=(1,), cell=(200, 170), columns=6)
