"""The tournaments: the rungs of the ladder, the plinth of its cup, and the banner of a quick tournament."""
from bags import ITEMS
from icons import cup
from kit import *

W, H = 752, 140   # a rung; the next one stands exactly above it


def cut(x, y, w, h, body, r=0):
    """What of a drawing lies in a box."""
    clip = uid('c')
    define(f'<clipPath id="{clip}"><rect x="{x}" y="{y}" width="{w}" height="{h}" rx="{r}"/></clipPath>')
    return f'<g clip-path="url(#{clip})">{body}</g>'


POST = linear([(0, '#2a100c'), (0.25, '#7a3f2c'), (0.5, '#a05a3c'), (0.8, '#5a2a1e'), (1, '#1f0c0a')], 0, 0, 1, 0)


def rung(here=False):
    """A step between two posts, with the sign for its name; `here` is the one that the player has reached."""
    x, w, mid = 30, W - 60, 57
    if here:
        s = f'<rect x="{x}" width="{w}" height="116" fill="{linear([(0, "#5a2fc0"), (1, "#8a55ea")])}"/>' + cut(x, 0, w, 116, rays(x + 330, mid, 26, 0.09, width=0.12, length=900) + spot(x + 330, mid, 330, 88, '#ffe9a8', 0.7))
        s += f'<path d="M{W - 204},{mid} l18,-13 v26z" fill="url(#gold)" stroke="#5a2a05" stroke-width="1.4" stroke-linejoin="round"/>'
    else:
        s = f'<rect x="{x}" width="{w}" height="116" fill="#150b36" fill-opacity="0.6"/>' + cut(x, 0, w, 114, spot(x + 330, mid + 30, 260, 84, '#8a5cf0', 0.5))
    s += f'<rect x="{x - 8}" y="116" width="{w + 16}" height="24" fill="url(#wood)"/><path d="M{x + 30},125 h{w * .4:.0f} M{x + w * .55:.0f},131 h{w * .3:.0f}" stroke="#000" stroke-opacity="0.28" stroke-width="1.6"/><rect x="{x - 8}" y="113" width="{w + 16}" height="5" rx="2" fill="url(#gold)"/>'
    for px in (17, W - 17):
        s += f'<rect x="{px - 13}" width="26" height="{H}" fill="{POST}"/><rect x="{px - 16}" y="112" width="32" height="27" rx="6" fill="url(#gold)" stroke="#5a2a05" stroke-width="1.4"/><circle cx="{px}" cy="125.5" r="6" fill="url(#red)" stroke="#fff3c4" stroke-width="1.4"/>'
    d = f'M52,{mid - 25} H166 L182,{mid} L166,{mid + 25} H52 L64,{mid}z'
    return s + at(0, 4, soft(d, '#000', 7, 0.5)) + f'<path d="{d}" fill="url(#{"red" if here else "violet"})" stroke="url(#gold)" stroke-width="3" stroke-linejoin="round"/><path d="M60,{mid - 21} H163 L171,{mid - 7} H66z" fill="url(#shine)" opacity="0.5"/>'


def curtain():
    """It lies over a rung that can't be reached yet."""
    lock = '<path d="M-6.5,-3 V-8 a6.5,6.5 0 0 1 13,0 V-3" fill="none" stroke="#ffd75e" stroke-width="4"/><rect x="-11" y="-4" width="22" height="18" rx="4" fill="#ffd75e"/><path d="M0,2 a2.6,2.6 0 0 1 1.5,4.8 V10 h-3 V6.8 A2.6,2.6 0 0 1 0,2z" fill="#1a1040"/>'
    return f'<rect x="30" width="{W - 60}" height="113" fill="#0a0520" fill-opacity="0.62"/>' + at(W - 130, 57, f'<circle r="32" fill="#1a1040" stroke="url(#gold)" stroke-width="3"/>' + at(0, -1, lock, 1.2))


def plinth():
    """Two round steps for a cup; it stands at (0, 0)."""
    side, edge, s = linear([(0, '#2a1358'), (0.3, '#7a45d6'), (0.55, '#9c6cf0'), (1, '#2a1358')], 0, 0, 1, 0), linear([(0, '#8a5310'), (0.3, '#f2c14e'), (0.55, '#fff0b8'), (1, '#8a5310')], 0, 0, 1, 0), spot(0, 78, 160, 22, '#000', 0.8)
    for y, r, h in ((24, 128, 52), (0, 100, 30)):
        low = y + h - 12
        s += f'<path d="M{-r},{y} V{low} A{r},{r * .17:.0f} 0 0 0 {r},{low} V{y}z" fill="{side}"/><ellipse cy="{y}" rx="{r}" ry="{r * .17:.0f}" fill="#6a3cc8" stroke="url(#gold)" stroke-width="4"/><path d="M{-r},{low} A{r},{r * .17:.0f} 0 0 0 {r},{low}" fill="none" stroke="{edge}" stroke-width="5" stroke-linecap="round"/>'
    return s


def banner():
    """A quick tournament: the cup at the left, the prize at the right, 250 wide room for two lines between them."""
    w, h = 460, 76
    s = f'<rect width="{w}" height="{h}" rx="22" fill="url(#gold)"/><rect x="3.5" y="3.5" width="{w - 7}" height="{h - 7}" rx="19" fill="{linear([(0, "#ff8a72"), (0.45, "#cf3434"), (1, "#6e1230")])}"/>'
    s += cut(3.5, 3.5, w - 7, h - 7, rays(54, 38, 22, 0.1, width=0.15, length=480) + spot(54, 38, 80, 52, '#fff3c0', 0.75) + spot(w - 56, 42, 84, 50, '#fff3c0', 0.55), 19)
    return s + f'<rect x="12" y="7" width="{w - 24}" height="20" rx="10" fill="url(#shine)" opacity="0.4"/>' + at(52, 36, cup(), 0.78) + at(w - 54, 37, ITEMS['chip_8'], 0.8) + sparkle(22, 22, 7) + sparkle(w - 18, 20, 8)


PICTURES = {'ladder/rung': (rung(), W, H, 0, 0), 'ladder/rung_here': (rung(True), W, H, 0, 0), 'ladder/curtain': (curtain(), W, H, 0, 0), 'ladder/plinth': (plinth(), 324, 124, 162, 22), 'tournament/banner': (banner(), 460, 86, 0, 6)}

if __name__ == '__main__':
    for name, (body, w, h, x, y) in PICTURES.items():
        save(f'lobby_th/{name}', [at(x, y, body)], w, h)
    from awards import CUPS
    save('ladders', ['<rect width="1280" height="640" fill="url(#room)"/>', at(232, 500, plinth()), at(232, 322, CUPS[2], 1.36), at(460, 40, rung() + curtain()), at(460, 180, rung()), at(460, 320, rung(True)), at(460, 460, rung()), at(20, 30, banner())], 1280, 640)
