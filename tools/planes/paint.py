"""The layout of a plane's paint: what part of its skin has which colour, and how light it is. A coat adds the colours.

Red is the share of the bands, green that of signs, both together that of the nose; the rest wears the pattern. Blue is the light.
"""
import math

import numpy as np
from PIL import Image, ImageDraw

from fleet import PLAIN
from shapes import at

SIZE = 1024             # side of the picture
SCALE = 64              # its pixels per metre
SPAN = 6.0              # its upper 768 rows show the plane from above, x = -6 to 6
FIN_TOP = 2.9           # its lower 256 rows show it from the side, y = 2.9 to -1.1
PAINTED = 960           # columns; behind them stand the plain colours
FINE = 2                # painted larger, then reduced

LIGHT = 192             # that a colour has as it is
SKIN, BAND, SIGN, NOSE = (0, 0, LIGHT), (255, 0, LIGHT), (0, 255, LIGHT), (255, 255, LIGHT)

# Digits as lines on a field 1 wide and 2 high, corners cut.
DIGITS = {
    "0": [[(.25, 0), (.75, 0), (1, .25), (1, 1.75), (.75, 2), (.25, 2), (0, 1.75), (0, .25), (.25, 0)]], "1": [[(.15, .3), (.5, 0), (.5, 2)]],
    "2": [[(0, .25), (.25, 0), (.75, 0), (1, .25), (1, .75), (0, 2), (1, 2)]],
    "3": [[(0, .2), (.25, 0), (.75, 0), (1, .25), (1, .75), (.75, 1), (1, 1.25), (1, 1.75), (.75, 2), (.25, 2), (0, 1.8)], [(.35, 1), (.75, 1)]],
    "4": [[(.75, 2), (.75, 0), (0, 1.4), (1, 1.4)]], "5": [[(1, 0), (0, 0), (0, .9), (.75, .9), (1, 1.15), (1, 1.75), (.75, 2), (.25, 2), (0, 1.8)]],
    "6": [[(1, .2), (.75, 0), (.25, 0), (0, .25), (0, 1.75), (.25, 2), (.75, 2), (1, 1.75), (1, 1.15), (.75, .9), (0, .9)]],
    "7": [[(0, 0), (1, 0), (.35, 2)]], "8": [[(.25, 0), (.75, 0), (1, .25), (1, .75), (.75, 1), (.25, 1), (0, .75), (0, .25), (.25, 0)],
                                          [(.25, 1), (.75, 1), (1, 1.25), (1, 1.75), (.75, 2), (.25, 2), (0, 1.75), (0, 1.25), (.25, 1)]],
    "9": [[(0, 1.8), (.25, 2), (.75, 2), (1, 1.75), (1, .25), (.75, 0), (.25, 0), (0, .25), (0, .85), (.25, 1.1), (1, 1.1)]],
}




def rgb(text):
    return tuple(int(text[i:i + 2], 16) for i in (1, 3, 5))


def darker(colour, share):
    return (*colour[:2], int(colour[2] * share))


class Layout:
    """Drawn from the same numbers as the plane's shape."""

    def __init__(self, plane):
        self.plane = plane
        self.image = Image.new("RGB", (SIZE * FINE, SIZE * FINE), SKIN)
        self.draw = ImageDraw.Draw(self.image)

    def top(self, x, z):
        return ((z + 7.5) * SCALE * FINE, (x + SPAN) * SCALE * FINE)

    def side(self, y, z):
        return ((z + 7.5) * SCALE * FINE, (768 + (FIN_TOP - y) * SCALE) * FINE)

    def across(self, sections, start, end):
        """Corners of a strip of a wing or fin between two shares of its length."""
        if sections[0][0] == sections[-1][0] or sections is self.plane.get("fin"):
            spot, axis = self.side, 1
        else:
            spot, axis = self.top, 0
        low, high = sections[0][axis], sections[-1][axis]
        edge = []
        for share in (start, end):
            value = low + (high - low) * share
            for a, b in zip(sections, sections[1:]):
                if a[axis] <= value <= b[axis] + 1e-6 and b[axis] > a[axis]:
                    part = (value - a[axis]) / (b[axis] - a[axis])
                    edge.append((value, a[2] + (b[2] - a[2]) * part, a[3] + (b[3] - a[3]) * part))
                    break
        (v0, f0, b0), (v1, f1, b1) = edge
        return spot, [(v0, f0 + .1), (v1, f1 + .1), (v1, b1 - .1), (v0, b0 - .1)]

    def strip(self, sections, start, end, colour):
        spot, corners = self.across(sections, start, end)
        for sign in ((1, -1) if spot == self.top else (1,)):
            self.draw.polygon([spot(v * sign, z) for v, z in corners], fill=colour)

    def panel_lines(self):
        mask = Image.new("L", self.image.size, 0)
        draw = ImageDraw.Draw(mask)

        def line(points, deep=120, width=1.4):
            draw.line(points, fill=deep, width=max(1, round(width * FINE)))
        for z in (5.0, 3.3, 1.6, -.2, -2.1, -3.9, -5.5):
            width = self.width(z)
            line([self.top(-width, z), self.top(width, z)])
            line([self.side(1.15 if z > -1.7 else .6, z), self.side(-1.1, z)])
        for sign in (-1, 1):
            line([self.top(sign * .42, 2.2), self.top(sign * .5, -1.7), self.top(sign * .36, -5.5)], 95)
            for name in ("wing", "tail", "canard"):
                if name in self.plane:
                    self.wing_lines(line, self.plane[name], sign, name)
        line([self.side(-.1, 5.0), self.side(-.12, -5.5)], 95)
        self.fin_lines(line)
        return mask

    def width(self, z):
        rows = self.plane["body"]
        for a, b in zip(rows, rows[1:]):
            if a[0] >= z >= b[0]:
                return a[1] + (b[1] - a[1]) * (a[0] - z) / (a[0] - b[0])
        return .3

    def wing_lines(self, line, wing, sign, name):
        def spot(x, share):
            _, front, back, _ = at(wing, x)
            return self.top(sign * x, front + (back - front) * share)
        low, high = wing[0][0], wing[-1][0]
        stops = [low + (high - low) * share for share in ((.22, .56, .84) if name == "wing" else (.3, .8))]
        line([spot(stops[0], .1), spot(stops[-1], .1)], 80)
        line([spot(stops[0], .76), spot(stops[-1], .76)], 150, 1.8)
        if name == "wing":
            line([spot(stops[0], .42), spot(stops[-1], .42)], 80)
        for x in stops:
            line([spot(x, .76), spot(x, 1)], 150, 1.8)
            line([spot(x, .1), spot(x, .76)], 80)

    def fin_lines(self, line):
        if "fin" not in self.plane:
            return
        fin = self.plane["fin"]
        low, high = fin[0][1], fin[-1][1]
        hinge = self.plane.get("fin_hinge") or (fin[0][2] * .3 + fin[0][3] * .7)
        line([self.side(low, hinge), self.side(high, hinge)], 150, 1.8)
        for share in (.22, .55):
            _, corners = self.across(fin, share, 1)
            line([self.side(*corners[0]), self.side(*corners[3])], 80)

    def fields(self):
        """Nose cone, dark panel before the canopy, cockpit floor, and what the plane's own trim is."""
        rows, canopy = self.plane["body"], self.plane["canopy"]
        cone = rows[0][0] - self.plane.get("cone", 1.55)
        self.draw.rectangle([self.top(-1.2, cone), self.top(1.2, 7.6)], fill=NOSE)
        self.draw.rectangle([self.side(1, cone), self.side(-1.08, 7.6)], fill=NOSE)
        wide = canopy[1][1]
        self.both([(wide * .55, cone), (-wide * .55, cone), (-wide, canopy[1][0]), (wide, canopy[1][0])], darker(NOSE, .45))
        outline = [(w * .98, z) for z, w, _, _ in canopy]
        self.draw.polygon([self.top(x, z) for x, z in outline] + [self.top(-x, z) for x, z in reversed(outline)], fill=darker(NOSE, .16))
        for trim in self.plane.get("trim", ["tips"]):
            getattr(self, trim)()

    def both(self, corners, colour):
        """Seen from above, on the right and on the left."""
        for side in (1, -1):
            self.draw.polygon([self.top(side * x, z) for x, z in corners], fill=colour)

    def surfaces(self):
        return [(name, self.plane[name]) for name in ("wing", "fin", "tail", "canard") if name in self.plane]

    def patch(self, sections, start, end, front, back, colour):
        """Part of a wing or fin: shares of its length, and of its depth at both ends."""
        spot, (a, b, c, d) = self.across(sections, start, end)

        def between(one, other, share):
            return (one[0], one[1] + (other[1] - one[1]) * share)
        corners = [between(a, d, front[0]), between(b, c, front[1]), between(b, c, back[1]), between(a, d, back[0])]
        for side in ((1, -1) if spot == self.top else (1,)):
            self.draw.polygon([spot(v * side, z) for v, z in corners], fill=colour)

    # ---------------------------------------------------------------- trims

    def tips(self):
        """Bands across the ends of wings and fins."""
        for name, sections in self.surfaces():
            if name == "fin":
                self.strip(sections, .84, 1, BAND)
                self.strip(sections, .76, .8, SIGN)
                self.strip(sections, .56, .72, BAND)
            elif name == "wing":
                self.strip(sections, .86, .96, BAND)
                self.strip(sections, .82, .84, SIGN)
            else:
                self.strip(sections, .84, 1, BAND)

    def fins(self):
        """Wholly in the bands' colour, with a line."""
        if "fin" in self.plane:
            self.strip(self.plane["fin"], .12, 1, BAND)
            self.strip(self.plane["fin"], .78, .84, SIGN)

    def edges(self):
        """Along the front of wings and fins."""
        for name, sections in self.surfaces():
            deep = .13 if name == "wing" else .2
            self.patch(sections, 0, 1, (-.05, -.05), (deep * .7, deep * 1.5), BAND)
            self.patch(sections, 0, 1, (deep * .7 + .025, deep * 1.5 + .05), (deep * .7 + .05, deep * 1.5 + .1), SIGN)

    def spine(self):
        """Down the back."""
        wide, start = .24, self.plane["canopy"][-1][0] + .5
        for grown, colour in ((1.5, SIGN), (1.22, SKIN), (1, BAND)):
            self.both([(0, start), (wide * grown, start - .7), (wide * grown, -7), (0, -7)], colour)
            self.both([(0, 7.5), (wide * .4 * grown, 6.4), (wide * .4 * grown, self.plane["canopy"][0][0]), (0, self.plane["canopy"][0][0])], colour)

    def slashes(self):
        """Leaning stripes on wings and fins."""
        for name, sections in self.surfaces():
            if name in ("wing", "fin"):
                for start, wide, colour in ((.54, .12, BAND), (.69, .05, SIGN), (.77, .04, BAND)):
                    self.lean(sections, start, wide, colour)

    def lean(self, sections, start, wide, colour):
        spot, (a, b, c, d) = self.across(sections, 0, 1)

        def point(along, deep):
            value = a[0] + (b[0] - a[0]) * along
            front, back = a[1] + (b[1] - a[1]) * along, d[1] + (c[1] - d[1]) * along
            return value, front + (back - front) * deep
        corners = [point(start, -.05), point(start + wide, -.05), point(min(start + wide + .18, 1), 1.05), point(min(start + .18, 1), 1.05)]
        for side in ((1, -1) if spot == self.top else (1,)):
            self.draw.polygon([spot(v * side, z) for v, z in corners], fill=colour)

    def rings(self):
        """Round the body, behind the wings and behind the nose."""
        for z, wide, colour in ((-3.5, .5, BAND), (-4.15, .14, SIGN), (self.plane["canopy"][0][0] + .1, .16, BAND)):
            around = self.width(z) + .9 if z < 0 else 1.2
            self.draw.rectangle([self.top(-around, z - wide), self.top(around, z)], fill=colour)
            self.draw.rectangle([self.side(1.15, z - wide), self.side(-1.1, z)], fill=colour)

    # ---------------------------------------------------------------- signs

    def signs(self):
        """Number on the left wing, arrowhead on the right one, a small one on the fins."""
        x = self.plane["mark"]
        _, front, back, _ = at(self.plane["wing"], x)
        chord = front - back
        self.number(-x, front - chord * .43, min(self.plane.get("mark_size", 1.05), chord * .34))
        size = min(.62, chord * .2)
        self.arrow(self.top, x, front - chord * .43, size, BAND, 1.28)
        self.arrow(self.top, x, front - chord * .43, size, SIGN)
        if "fin" in self.plane:
            fin = self.plane["fin"]
            _, corners = self.across(fin, .34, .35)
            (y, front), (_, back) = corners[0], corners[3]
            self.small_arrow(y, front * .62 + back * .38, .34)
        self.stencils()

    def small_arrow(self, y, z, height):
        middle, size = self.side(y, z), height * SCALE * FINE
        self.draw.polygon([(middle[0] + a * size, middle[1] + b * size) for a, b in ((0, -1), (.62, 1), (0, .55), (-.62, 1))], fill=SIGN)

    def stencils(self):
        """What mechanics read: a warning beside the cockpit, hatches, where not to step."""
        size, (y, z) = .11, (.02, self.plane["canopy"][1][0] - .15)
        self.draw.polygon([self.side(y - size, z - size), self.side(y - size, z + size), self.side(y + size, z)], fill=BAND)
        for step in range(4):
            self.draw.line([self.side(y - .3, z - .5 + step * .22), self.side(y - .3, z - .36 + step * .22)], fill=NOSE, width=5)
        for y, z, high, long in ((-.35, 2.6, .22, .5), (-.4, .4, .3, .34), (.28, -2.9, .2, .6), (-.2, -4.4, .3, .4)):
            self.draw.rectangle([self.side(y + high, z - long), self.side(y, z)], outline=darker(SKIN, .72), width=2)
        wing = self.plane["wing"]
        for side in (1, -1):
            corners = []
            for along, deep in ((.1, .2), (.4, .2), (.4, .66), (.1, .66), (.1, .2)):
                x = wing[0][0] + (wing[-1][0] - wing[0][0]) * along
                _, front, back, _ = at(wing, x)
                corners.append(self.top(side * x, front + (back - front) * deep))
            for a, b in zip(corners, corners[1:]):
                dashes(self.draw, a, b, 16 * FINE, darker(NOSE, .9))

    def arrow(self, spot, x, z, size, colour, grow=1.0):
        size *= grow
        self.draw.polygon([spot(x + a * size, z + b * size) for a, b in ((0, 1), (.7, -.8), (0, -.4), (-.7, -.8))], fill=colour)

    def number(self, x, z, height):
        unit, text = height / 2 * SCALE * FINE, self.plane["number"]
        edge = unit * .3
        mask = Image.new("L", (int(len(text) * unit * 1.55 + edge * 2), int(2 * unit + edge * 2)), 0)
        draw = ImageDraw.Draw(mask)
        for index, digit in enumerate(text):
            for stroke in DIGITS[digit]:
                draw.line([(edge + (index * 1.5 + a) * unit, edge + b * unit) for a, b in stroke], fill=235, width=int(unit * .34), joint="curve")
        mask = mask.rotate(-90, expand=True)
        middle = self.top(x, z)
        self.image.paste(SIGN, (int(middle[0] - mask.width / 2), int(middle[1] - mask.height / 2)), mask)

    def finish(self, shade):
        """`shade` is the light that arrives at each pixel, from 0 to 1."""
        self.fields()
        self.signs()
        lines = np.asarray(self.panel_lines(), np.float32)
        light = 1 - lines / 255 * .52 + np.roll(lines, (3, 3), (0, 1)) / 255 * .16
        light = np.asarray(Image.fromarray(light).resize((SIZE, SIZE), Image.BOX)) * shade * soot()
        picture = np.asarray(self.image.resize((SIZE, SIZE), Image.BOX)).astype(np.float32)
        picture[..., 2] *= light
        steps = np.array((51, 51, 6))  # few colours make a small file
        picture = np.clip(np.round(picture / steps) * steps, 0, 255).astype(np.uint8)
        made = Image.fromarray(picture)
        draw = ImageDraw.Draw(made)
        for index, colour in enumerate(PLAIN.values()):
            draw.rectangle([PAINTED, index * 64, SIZE, index * 64 + 63], fill=rgb(colour))
        return few_colours(made)


def compose(layout, pattern, coat):
    """The paint as the client mixes it."""
    _, shift, tones, band, sign, nose = coat
    layout = np.asarray(layout.convert("RGB"), np.float32)
    tones = np.array([rgb("#" + tone) for tone in tones.split()], np.float32)
    at = np.roll(np.asarray(pattern, np.float32)[:, :PAINTED], -int(shift * PAINTED), 1) * (len(tones) - 1) / 255
    low = at.astype(int)
    base = tones[low] + (tones[np.minimum(low + 1, len(tones) - 1)] - tones[low]) * (at - low)[..., None]
    red, green, light = (layout[:, :PAINTED, i:i + 1] for i in range(3))
    band, sign, nose = (np.array(rgb("#" + colour), np.float32) for colour in (band, sign, nose))
    mixed = (base * (255 - red) + band * red) * (255 - green) + (sign * (255 - red) + nose * red) * green
    layout[:, :PAINTED] = np.minimum(mixed / 255 ** 2 * light / LIGHT, 255)
    return Image.fromarray(layout.astype(np.uint8))


def few_colours(picture):
    """The picture in 256 colours: the most frequent ones stay as they are, and the others, at edges, take the nearest of them."""
    pixels = np.asarray(picture, np.int32)
    codes, places, counts = np.unique(pixels[..., 0] << 16 | pixels[..., 1] << 8 | pixels[..., 2], return_inverse=True, return_counts=True)
    colours = np.stack((codes >> 16, codes >> 8 & 255, codes & 255), 1)
    kept = np.argsort(-counts)[:256]
    nearest = np.argmin(((colours[:, None] - colours[kept][None]) ** 2).sum(2), 1)
    made = Image.fromarray(nearest[places].reshape(pixels.shape[:2]).astype(np.uint8), "P")
    made.putpalette(colours[kept].astype(np.uint8).tobytes())
    return made


def dashes(draw, a, b, step, colour):
    length = math.dist(a, b)
    for i in range(int(length / step)):
        points = [[a[k] + (b[k] - a[k]) * (i + share) * step / length for k in (0, 1)] for share in (0, .5)]
        draw.line([tuple(point) for point in points], fill=colour, width=FINE)


def soot():
    """Towards the nozzles the paint grows darker."""
    share = np.clip((-4.2 - (np.arange(SIZE) / SCALE - 7.5)) / 3.2, 0, 1)
    field = np.broadcast_to(1 - .26 * share, (SIZE, SIZE))
    rows = np.arange(SIZE)[:, None]
    keep = np.where(rows < 768, np.clip((np.abs(rows / SCALE - SPAN) - 1.7) / .8, 0, 1), np.clip((FIN_TOP - (rows - 768) / SCALE - .6) / .8, 0, 1))
    return field + (1 - field) * keep
