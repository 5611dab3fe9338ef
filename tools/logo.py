#!/usr/bin/python3
"""Draws the game's name and all that is made of tiles into assets/pictures/logo.

Needs the Debian packages python3-fonttools and fonts-crosextra-caladea. The game does not need this script: run
it when the drawings are to change.
"""
from pathlib import Path

from fontTools.pens.boundsPen import BoundsPen
from fontTools.pens.svgPathPen import SVGPathPen
from fontTools.pens.transformPen import TransformPen
from fontTools.ttLib import TTFont

FOLDER = Path(__file__).parent.parent / "assets/pictures/logo"
FONT = "/usr/share/fonts/truetype/crosextra/Caladea-Bold.ttf"

NAME = "P\u0131pwr\u0131ght"  # the dots are pips of their own
SIZE = 260
SPACING = 4
PIP = 25
SHADOW = [(width, 0.055) for width in range(4, 44, 5)]  # lines over each other, as soft as a blur

BRASS = """<linearGradient id="brass" x1="0%" y1="0%" x2="0%" y2="100%">
<stop offset="0" stop-color="#FFE9B8"/><stop offset=".3" stop-color="#F6D48C"/><stop offset="1" stop-color="#C48B33"/>
</linearGradient>"""


def svg(width, height, body):
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" ' \
           f'viewBox="{-width / 2} {-height / 2} {width} {height}">\n{body}</svg>\n'


def glyphs():
    """The letters' outlines around the middle of the name, and where the dots of its two i belong."""
    font = TTFont(FONT)
    letters, names = font.getGlyphSet(), [font.getBestCmap()[ord(letter)] for letter in NAME]
    scale = SIZE / font["head"].unitsPerEm
    width = sum(letters[name].width * scale + SPACING for name in names) - SPACING
    x, paths, dots = -width / 2, [], []
    for letter, name in zip(NAME, names):
        pen = SVGPathPen(letters, ntos=lambda number: f"{number:.1f}")
        letters[name].draw(TransformPen(pen, (scale, 0, 0, -scale, x, SIZE * 0.26)))
        paths.append(pen.getCommands())
        if letter == "\u0131":
            bounds = BoundsPen(letters)
            letters[name].draw(bounds)
            left, _, right, top = bounds.bounds
            dots.append((x + (left + right) / 2 * scale - 2, SIZE * 0.26 - top * scale - PIP * 1.72))
        x += letters[name].width * scale + SPACING
    return width, " ".join(paths), dots


def logo():
    width, path, dots = glyphs()
    body = f"""<defs>{BRASS}
<linearGradient id="ivory" x1="0%" y1="0%" x2="0%" y2="100%">
<stop offset="0" stop-color="#FFFDF6"/><stop offset=".55" stop-color="#F9EFD9"/><stop offset="1" stop-color="#E2CFA6"/>
</linearGradient></defs>
"""
    shapes = [f'<path d="{path}"'] + [f'<circle cx="{x:.1f}" cy="{y:.1f}" r="{PIP}"' for x, y in dots]
    for line, opacity in SHADOW:
        body += "".join(f'{shape} transform="translate(0,14)" fill="none" stroke="#0A0504" stroke-linejoin="round" '
                        f'stroke-width="{line}" stroke-opacity="{opacity}"/>\n' for shape in shapes)
    for shape in shapes:
        body += f'{shape} transform="translate(0,9)" fill="#8A6A3C"/>\n'
    body += f'{shapes[0]} fill="url(#ivory)"/>\n'
    for x, y in dots:
        body += f'<circle cx="{x:.1f}" cy="{y + 6:.1f}" r="{PIP}" fill="#7A4F18"/>\n' \
                f'<circle cx="{x:.1f}" cy="{y:.1f}" r="{PIP}" fill="url(#brass)"/>\n'
    return svg(round(width) + 80, 360, body)


CORNERS, MIDDLES = [(-1, -1), (1, 1)], [(0, -1), (0, 1)]  # the long sides of a lying tile are left and right
PIPS = {0: [], 1: [(0, 0)], 2: CORNERS, 3: CORNERS + [(0, 0)], 4: CORNERS + [(-1, 1), (1, -1)]}
PIPS[5] = PIPS[4] + [(0, 0)]
PIPS[6] = PIPS[4] + MIDDLES


TILE_COLORS = f"""<defs>{BRASS}
<linearGradient id="rim" x1="0%" y1="0%" x2="0%" y2="100%">
<stop offset="0" stop-color="#FFFFFF"/><stop offset=".5" stop-color="#F3E8D2"/><stop offset="1" stop-color="#D3BF98"/>
</linearGradient>
<linearGradient id="face" x1="0%" y1="0%" x2="0%" y2="100%">
<stop offset="0" stop-color="#FFFBF0"/><stop offset="1" stop-color="#F1E5CC"/></linearGradient>
<radialGradient id="pip" cx="50%" cy="62%" r="60%">
<stop offset="0" stop-color="#4A3226"/><stop offset="1" stop-color="#21130D"/></radialGradient></defs>
"""


def pip(x, y, color):
    return f'<circle cx="{x}" cy="{y + 1.5}" r="10" fill="#FFFFFF"/>' \
           f'<circle cx="{x}" cy="{y}" r="9.8" fill="url(#{color})"/>\n'


def tile(left, right, place="translate(0,0)", color="pip"):
    """A tile of 208 x 104 that lies on the table, with its shadow. Its halves are lists of places for pips."""
    body = f'<g transform="{place}">\n'
    for line in range(2, 30, 4):
        body += f'<rect x="-102" y="-42" width="204" height="102" rx="14" fill="none" stroke="#0A0504" ' \
                f'stroke-width="{line}" stroke-opacity=".08"/>\n'
    body += """<rect x="-102" y="-42" width="204" height="102" rx="14" fill="#A98F63"/>
<rect x="-102" y="-51" width="204" height="102" rx="14" fill="url(#rim)"/>
<rect x="-98" y="-47" width="196" height="94" rx="11" fill="url(#face)"/>
<rect x="-1.7" y="-36" width="3.4" height="72" rx="1.7" fill="#BDA57C"/>
<circle cy="1.5" r="6.4" fill="#8F6322" opacity=".55"/><circle r="5.8" fill="url(#brass)"/>
"""
    for middle, places in ((-51, left), (51, right)):
        body += "".join(pip(middle + x * 27, y * 27, color) for x, y in places)
    return body + "</g>\n"


def loose_pip(x, y):
    return f'<circle cx="{x}" cy="{y + 9}" r="14" fill="#0A0504" opacity=".28"/>' \
           f'<circle cx="{x}" cy="{y + 4}" r="11" fill="#7A4F18"/><circle cx="{x}" cy="{y}" r="11" fill="url(#brass)"/>\n'


def cloth(top, bottom):
    """A field of cloth, as the pictures of the game's modes have it."""
    return f"""<defs><linearGradient id="cloth" x1="0%" y1="0%" x2="0%" y2="100%">
<stop offset="0" stop-color="{top}"/><stop offset="1" stop-color="{bottom}"/></linearGradient>
<linearGradient id="handle" x1="0%" y1="0%" x2="0%" y2="100%">
<stop offset="0" stop-color="#B5542F"/><stop offset="1" stop-color="#6E2C18"/></linearGradient></defs>
<rect x="-376" y="-112" width="752" height="224" rx="24" fill="url(#cloth)"/>
"""


AWL = """<g transform="translate(196,8) rotate(-24)">
<path d="M-78,10 L10,4 L104,-4 L122,12 L122,24 L104,40 L10,30 Z" fill="#0A0504" opacity=".25"/>
<path d="M-92,0 L-8,-4 L-8,4 Z" fill="#E9E4DA"/><path d="M-92,0 L-8,0 L-8,4 Z" fill="#A9A296"/>
<rect x="-10" y="-9" width="20" height="18" rx="3" fill="url(#brass)"/>
<path d="M8,-11 C40,-26 84,-24 108,-18 C124,-13 124,13 108,18 C84,24 40,26 8,11 Z" fill="url(#handle)"/>
<path d="M22,-10 C48,-17 80,-16 102,-12" stroke="#E08A5A" stroke-width="4" stroke-linecap="round" fill="none"/></g>
"""


def at_work():
    """A tile that still lacks a pip, and the tool for it."""
    hole = '<circle cx="24" cy="27" r="9" fill="#D9C7A0"/><circle cx="24" cy="28.5" r="7.5" fill="#EADBB9"/>\n'
    return svg(752, 224, cloth("#2F7263", "#17423A") + TILE_COLORS +
               tile(PIPS[3], [(1, -1), (0, 0)], "translate(-74,-6) scale(1.25)", "brass") +
               f'<g transform="translate(-74,-6) scale(1.25)">{hole}</g>' + AWL +
               loose_pip(-282, 34) + loose_pip(-252, -14) + loose_pip(-306, -32))


def new_version():
    """An old tile, and a better one on top of it."""
    arrow = """<circle cx="176" cy="64" r="43" fill="#0A0504" opacity=".25"/><circle cx="176" cy="57" r="40" fill="#7A4F18"/>
<circle cx="176" cy="50" r="40" fill="url(#brass)"/>
<path d="M176,70 L176,32 M159,48 L176,31 L193,48" stroke="#2A1A12" stroke-width="9" stroke-linecap="round"
stroke-linejoin="round" fill="none"/>
"""
    return svg(752, 224, cloth("#2F6482", "#1B3F56") + TILE_COLORS +
               tile(PIPS[1], PIPS[2], "translate(-96,-22) rotate(-14)") +
               tile(PIPS[5], PIPS[6], "translate(28,4) rotate(6) scale(1.25)") + arrow)


FOLDER.mkdir(exist_ok=True)
(FOLDER / "logo.svg").write_text(logo())
for pips in range(6):
    (FOLDER / f"tile-{pips}-{pips + 1}.svg").write_text(svg(240, 152, TILE_COLORS + tile(PIPS[pips], PIPS[pips + 1])))
(FOLDER / "at-work.svg").write_text(at_work())
(FOLDER / "new-version.svg").write_text(new_version())
