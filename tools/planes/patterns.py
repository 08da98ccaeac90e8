#!/usr/bin/python3 -B
"""Patterns that the coats of many planes share: grey pictures, whose levels each coat gives colours. They are alike on both sides of a plane, go on from the
view from above to that from the side, and repeat after 15 metres along the plane.

    ./patterns.py     makes them anew in content/
"""
import os
import sys

import numpy as np
from PIL import Image

from paint import FIN_TOP, PAINTED, SCALE, SIZE, SPAN

FINE = 2
TURN = 2 * np.pi / 15   # of a wave that fits the plane once


def field():
    """For each pixel: metres along the plane, and outwards from its middle."""
    row, column = (np.mgrid[0:SIZE * FINE, 0:PAINTED * FINE] + .5) / FINE
    z, out = column / SCALE - 7.5, np.abs(row / SCALE - SPAN)
    return z, np.where(row >= 768, .58 + np.abs(FIN_TOP - .58 - (row - 768) / SCALE), out)


def noise(z, out, size, seed):
    """Smooth and uneven, from 0 to 1."""
    count = max(1, round(15 / size))
    grid = np.random.default_rng(seed).random((count, 64))
    a, b = (z + 7.5) / 15 * count, out / size
    i, j = np.floor(a).astype(int), np.floor(b).astype(int)
    u, v = ((t - np.floor(t)) for t in (a, b))
    u, v = u * u * (3 - 2 * u), v * v * (3 - 2 * v)

    def at(x, y):
        return grid[x % count, y % 64]
    return (at(i, j) * (1 - u) + at(i + 1, j) * u) * (1 - v) + (at(i, j + 1) * (1 - u) + at(i + 1, j + 1) * u) * v


def levels(value, *limits):
    """Steps from 0 to 1 where the value passes the limits."""
    return sum((value > limit).astype(float) for limit in limits) / len(limits)


def cells(z, out, size, seed):
    """The distances to the nearest and the second nearest of scattered points, and the number of the nearest."""
    count, random = max(1, round(15 / size)), np.random.default_rng(seed)
    shift = random.random((2, count, 64)) * .8 + .1
    a, b = (z + 7.5) / 15 * count, out / size + 2
    first = np.full(z.shape, 9.)
    second, nearest = first.copy(), np.zeros(z.shape, int)
    for di in (-1, 0, 1):
        for dj in (-1, 0, 1):
            i, j = np.floor(a).astype(int) + di, np.floor(b).astype(int) + dj
            x, y = shift[0, i % count, j % 64], shift[1, i % count, j % 64]
            far = np.hypot(i + x - a, j + y - b)
            nearer = far < first
            second = np.where(nearer, first, np.minimum(second, far))
            nearest = np.where(nearer, i % count * 64 + j, nearest)
            first = np.where(nearer, far, first)
    return first, second, nearest


def soft(z, out):
    value = np.sin(2 * TURN * z + 1.25 * out + 4.1) + .8 * np.sin(4 * TURN * z - 1.1 * out + 9) + .6 * np.sin(TURN * z + 2.2 * out + 3)
    return levels(value, .05, 1.25)


def splinter(z, out):
    def wave(v):
        return np.arcsin(np.sin(v)) * .7
    value = wave(2 * TURN * z + 1.25 * out + .4) + .8 * wave(4 * TURN * z - 1.1 * out + .9) + .6 * wave(TURN * z + 2.2 * out + .3)
    return levels(value, .0, .85)


def blocks(z, out):
    size = 15 / 75
    z, out = (np.floor(z / size) + .5) * size, (np.floor(out / size) + .5) * size
    value = noise(z, out, 1.9, 3) + .45 * noise(z, out, .5, 4) + .2 * noise(z, out, .2, 5)
    return levels(value, .68, .86, 1.06)


def tiger(z, out):
    bend = z + .45 * np.abs(np.sin(out * 1.7)) + .5 * noise(z, out, 1.1, 8)
    stripe = np.abs(np.sin(bend * 8 * TURN))
    wide = np.clip(.32 + .3 * noise(z, out, 2, 9) - .045 * out, .05, .6)
    return levels(wide - stripe, 0)


def waves(z, out):
    line = out * 1.3 + .32 * np.sin(6 * TURN * z) + .16 * np.sin(13 * TURN * z + 1)
    part = line - np.floor(line)
    return np.where(part < .12, 1, np.where(part < .56, 0, .5))


def chevrons(z, out):
    """Rings around the body, which slant on wings and fins: a slant would jump where the body's view from above meets that from the side."""
    part = (z + np.maximum(out - 1.5, 0) * 1.15 + 7.5) / 3.75
    part -= np.floor(part)
    return np.where(part < .07, 1, np.where(part < .4, .5, np.where(part < .47, 1, 0.)))


def fade(z, out):
    """From nose to tail, through a raster of diamonds."""
    size = 15 / 26
    a, b = (z + out) / size, (z - out) / size
    share = np.clip((4.2 - (np.round(a) + np.round(b)) * size / 2) / 9.5, 0, 1)  # the same in all of a diamond
    spot = np.maximum(np.abs(a - np.round(a)), np.abs(b - np.round(b))) * 2
    return np.where(share > .28, levels(share * 1.15 - spot, 0), 0)


def hexagons(z, out):
    size = 15 / 26
    a, b = z / size, out / size / .866
    row = np.floor(b)
    best, number, second = np.full(z.shape, 9.), np.zeros(z.shape, int), np.full(z.shape, 9.)
    for dr in (-1, 0, 1, 2):
        r = row + dr
        x = np.round(a - .5 * (r % 2)) + .5 * (r % 2)
        far = np.hypot(a - x, (b - r) * .866)
        second = np.where(far < best, best, np.minimum(second, far))
        number = np.where(far < best, ((x * 2).astype(int) % 52) * 37 + r.astype(int) * 11, number)
        best = np.minimum(best, far)
        x2 = x + np.where(a > x, 1, -1)
        second = np.minimum(second, np.hypot(a - x2, (b - r) * .866))
    tone = np.random.default_rng(5).random(4096)[number % 4096]
    return np.where(second - best < .1, 1, np.where(tone + .25 * noise(z, out, 3, 2) > .75, .5, 0.))


def flames(z, out):
    """Tongues that lick back from the nose and from the wings' front."""
    heat = (z + .9 * out - 1.2) / 3.2 + 1.5 * (noise(z * .45, out, .55, 11) - .5) + .45 * (noise(z * .6, out, .28, 12) - .5)
    return levels(heat, -.15, .25, .7)


def bolts(z, out):
    """Lightning along the body and the wings."""
    value = np.full(z.shape, 9.)
    for base, seed in ((.25, 1), (1.6, 2), (3.0, 3), (4.5, 4)):
        random = np.random.default_rng(seed)
        places = base + random.uniform(-.42, .42, 31)
        places[-1] = places[0]
        at = (z + 7.5) * 2
        i = np.clip(np.floor(at).astype(int), 0, 29)
        line = places[i] + (places[i + 1] - places[i]) * (at - i)
        value = np.minimum(value, np.abs(out - line))
    return np.where(value < .06, 1, np.where(value < .17, .6, np.where(noise(z, out, 2.5, 7) > .56, .3, 0)))


def scales(z, out):
    """Each lies on the two behind it."""
    size = 15 / 22
    value = np.zeros(z.shape)
    for row in range(-1, 46):
        middle = 7.5 - row * size / 2  # from the front: those behind are covered
        shift = .5 * (row % 2)
        far = np.hypot((z - middle) / size, out / size + shift - np.round(out / size + shift))
        value = np.where(far < .5, .66 * (1 - far / .5), np.where(far < .58, 1, value))
    return np.round(value * 6) / 6


def stars(z, out):
    cloud = noise(z, out, 2.6, 21) * .6 + noise(z, out, 1.1, 22) * .3 + noise(z, out, .5, 23) * .2
    value = np.clip(np.round((cloud - .3) * 14) / 8, 0, .8)
    first, _, nearest = cells(z, out, .55, 24)
    size = np.random.default_rng(25).random(4096)[nearest % 4096] ** 4 * .12 + .02
    return np.where(first < size, 1, value)


def shards(z, out):
    first, second, nearest = cells(z, out, 1.35, 31)
    tone = np.random.default_rng(33).random(4096)[nearest % 4096]
    return np.where(second - first < .045, 1, np.floor(tone * 3) / 4)


def laurels(z, out):
    """Twigs along the plane, with leaves on both sides."""
    size, value = 15 / 24, np.where(np.abs((out - .35) % 1.7 - .85) < .035, 1., 0.)
    a, b = z / size, (out - .35) % 1.7 - .85
    for step in (-1, 0, 1):
        i = np.round(a) + step
        x, y = (a - i) * size, np.abs(b) - .3
        along, across = x * .78 - y * .62, x * .62 + y * .78  # leaves lean back
        leaf = (along / .1) ** 2 + (across / .3) ** 2
        value = np.where(leaf < 1, np.where(np.abs(along) < .018, 1, .5), value)
    return value


PATTERNS = [soft, splinter, blocks, tiger, waves, chevrons, fade, hexagons, flames, bolts, scales, stars, shards, laurels]


def read(name, folder):
    """Reads a pattern as the client does: one row of levels for each row of pixels."""
    return np.asarray(Image.open(os.path.join(folder, name.capitalize() + ".layer.png")).convert("L"))


def main():
    folder = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../content/plane/material/Patterns")
    os.makedirs(folder, exist_ok=True)
    z, out = field()
    for pattern in PATTERNS:
        if len(sys.argv) > 1 and pattern.__name__ not in sys.argv:
            continue
        made = Image.fromarray((np.clip(pattern(z, out), 0, 1) * 255).astype(np.uint8)).resize((PAINTED, SIZE), Image.BOX)
        whole = Image.new("L", (SIZE, SIZE))
        whole.paste(made.point(lambda v: round(v / 17) * 17))
        path = os.path.join(folder, pattern.__name__.capitalize() + ".layer.png")
        whole.quantize(16, dither=Image.NONE).save(path, optimize=True)
        print(pattern.__name__, os.path.getsize(path))


if __name__ == "__main__":
    main()
