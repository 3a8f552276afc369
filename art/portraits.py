"""The boxers' portraits for the ranking, made of the parts that fight in the ring: boxer n has skin n mod 4 and hair n mod 5."""
from boxers import ALL, HAIR, SKINS
from kit import *

GROUNDS = [('#8fd2ff', '#2464b8'), ('#ffb9a8', '#b8302c'), ('#ffe9a8', '#c8801c'), ('#c9a2ff', '#5a30b0')]


def portrait(n):
    """100 x 100, around (0, 0)."""
    skin, hair, face = list(SKINS)[n % 4], list(HAIR)[n % 5], 'joy' if n % 3 == 2 else 'fierce'
    light, dark = GROUNDS[(n + n // 4) % 4]
    part = {name: ALL[f'{skin}/{name}'][1]() for name in ('torso', 'neck', 'head')}
    shoulders = ''.join(at(x, y, ALL[f'{skin}/upper'][1](), turn=turn) for x, y, turn in ((33, -88, -16), (-31, -86, 12)))
    body = at(0, 0, f'<g transform="translate(-6,100)">{shoulders}{part["torso"]}</g>', turn=8) + part['neck'] + part['head'] + ALL[f'faces/{face}'][1]() + ALL[f'hairs/{hair}'][1]()
    return f'<rect x="-50" y="-50" width="100" height="100" fill="{radial([(0, light), (1, dark)], "50%", "36%", "70%")}"/>' + at(-3, 29, body, 0.6)


if __name__ == '__main__':
    for n in range(8):
        save(f'boxer_portraits/boxer{n}', [at(50, 50, portrait(n))], 100, 100)
    cut = uid('c')
    define(f'<clipPath id="{cut}"><circle r="41"/></clipPath>')
    o = ['<rect width="960" height="120" fill="url(#room)"/>'] + [at(60 + n * 120, 60, f'<circle r="45" fill="url(#gold)"/><g clip-path="url(#{cut})">{portrait(n)}</g>') for n in range(8)]
    save('portraits', o, 960, 120)
