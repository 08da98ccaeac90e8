"""What all drawings share: the theme, tones, shapes, and the record of a sprite. Everything is SVG text."""
import json
import math
from pathlib import Path
from typing import NamedTuple

THEME = json.loads((Path(__file__).resolve().parent.parent.parent / "content/ui/theme.json").read_text())
FONT = "Noto Sans CJK SC"

# From light to dark: rim, light, middle, shade, deep.
TONES = {
    "gold": ("#FFF6D2", "#FFDB70", "#F7AC2C", "#CB760C", "#6E3A05"),
    "blue": ("#EAF9FF", "#A9E2FF", "#57B2F8", "#2A7CDA", "#123C78"),
    "green": ("#DEFFEF", "#84F0C2", "#36C68D", "#178560", "#0A4433"),
    "lime": ("#EAFFD2", "#A6E873", "#5FC040", "#34862A", "#174913"),
    "purple": ("#F8E6FF", "#DBA5FF", "#A95FEA", "#6D2EB3", "#361160"),
    "orange": ("#FFEAD8", "#FFB57E", "#EC7433", "#AB4415", "#551C06"),
    "red": ("#FFE3DC", "#FF9C88", "#EE4B3A", "#AC2118", "#570D0A"),
    "silver": ("#FFFFFF", "#DCE7F0", "#A9BBCB", "#6F8598", "#34475A"),
    "bronze": ("#FFE9D6", "#EDB385", "#C57C47", "#8A4C22", "#46230D"),
    "steel": ("#D5E6F5", "#8FAAC2", "#5C7891", "#3A5268", "#1B2C3D"),
    "dark": ("#C9B6FF", "#6C5BA8", "#3C3166", "#211A40", "#0D0920"),
    "pink": ("#FFEAF3", "#FFB0CD", "#F2709F", "#B43A6B", "#5C1734"),
    "cyan": ("#E4FFFF", "#96F2F5", "#3CCBD6", "#178896", "#0A444C"),
}


class Sprite(NamedTuple):
    """One picture: size in units, SVG inside `box`, and the border for slicing (left, bottom, right, top)."""
    width: int
    height: int
    body: str
    box: tuple = ()
    border: tuple = ()
    texture: bool = False


def numbers(points):
    return " ".join(f"{x:.2f},{y:.2f}" for x, y in points)


def poly(points, fill, more=""):
    return f'<polygon points="{numbers(points)}" fill="{fill}" {more}/>'


def path(d, fill="#fff", more=""):
    return f'<path d="{d}" fill="{fill}" {more}/>'


def line(d, colour="#fff", width=4.0, more=""):
    return f'<path d="{d}" fill="none" stroke="{colour}" stroke-width="{width}" stroke-linejoin="round" stroke-linecap="round" {more}/>'


def circle(x, y, r, fill="#fff", more=""):
    return f'<circle cx="{x}" cy="{y}" r="{r}" fill="{fill}" {more}/>'


def ellipse(x, y, rx, ry, fill="#fff", more=""):
    return f'<ellipse cx="{x}" cy="{y}" rx="{rx}" ry="{ry}" fill="{fill}" {more}/>'


def rect(x, y, w, h, fill="#fff", r=0.0, more=""):
    return f'<rect x="{x}" y="{y}" width="{w}" height="{h}" rx="{r}" fill="{fill}" {more}/>'


def text(x, y, size, words, fill="#fff", more=""):
    """Bold text whose middle stands at x, y."""
    return (f'<text x="{x}" y="{y + size * 0.36:.2f}" font-family="{FONT}" font-weight="700" font-size="{size}" '
            f'text-anchor="middle" fill="{fill}" {more}>{words}</text>')


def at(body, x=0.0, y=0.0, scale=1.0, turn=0.0, more=""):
    """Moves, then scales and turns a drawing around the middle of the 64-unit grid."""
    return f'<g transform="translate({x} {y}) translate(32 32) rotate({turn}) scale({scale}) translate(-32 -32)" {more}>{body}</g>'


_names = iter(range(1, 10 ** 9))


def shading(*colours, across=False, stops=None):
    """A linear gradient: its definition, and the fill that uses it."""
    name = f"g{next(_names)}"
    places = stops or [i / (len(colours) - 1) for i in range(len(colours))]
    marks = "".join(f'<stop offset="{p:.3f}" stop-color="{c}"/>' for p, c in zip(places, colours))
    end = 'x2="1" y2="0"' if across else 'x2="0" y2="1"'
    return f'<linearGradient id="{name}" x1="0" y1="0" {end}>{marks}</linearGradient>', f"url(#{name})"


def glow(colour, strength=1.0, hard=0.0):
    """A radial gradient from the colour to nothing."""
    name = f"g{next(_names)}"
    steps = [(0, 1), (hard, 1), (hard + (1 - hard) * 0.35, 0.55), (hard + (1 - hard) * 0.7, 0.14), (1, 0)]
    marks = "".join(f'<stop offset="{p:.3f}" stop-color="{colour}" stop-opacity="{a * strength:.3f}"/>' for p, a in steps)
    return f'<radialGradient id="{name}">{marks}</radialGradient>', f"url(#{name})"


def clipped(body, shape):
    name = f"c{next(_names)}"
    return f'<clipPath id="{name}">{shape}</clipPath><g clip-path="url(#{name})">{body}</g>'


def ring(count, radius, x=32.0, y=32.0, start=-90.0):
    """Points on a circle, clockwise from the top."""
    angles = [math.radians(start + 360 * i / count) for i in range(count)]
    return [(x + radius * math.cos(a), y + radius * math.sin(a)) for a in angles]


def star_points(outer, inner, x=32.0, y=32.0, tips=5):
    tip, dent = ring(tips, outer, x, y), ring(tips, inner, x, y, -90 + 180 / tips)
    return [p for pair in zip(tip, dent) for p in pair]


def cut_corners(x, y, w, h, cut):
    """The shape of every frame: top left and bottom right corners cut at 45 degrees."""
    return [(x + cut, y), (x + w, y), (x + w, y + h - cut), (x + w - cut, y + h), (x, y + h), (x, y + cut)]
