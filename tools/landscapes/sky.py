#!/usr/bin/python3 -B
"""The sky of each landscape, with far clouds along the horizon. Started by itself it makes the clouds, which takes a minute."""
import sys
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

import numpy as np
from PIL import Image

sys.path.append(str(Path(__file__).resolve().parent.parent))
from kit import CONTENT, Mesh, blur, colour, fill, fractal, load, material, mix, node, resize, save, step, volume, write_glb
from moods import MOODS

CLOUD_FILE = str(CONTENT / "scene/cloud/Paint/Cloud{}.png")

CLOUD = (512, 256)
# seed, heaps (place along the base, width, height; 0..1 of the picture)
CLOUDS = [
    (1, [(0.14, 0.11, 0.25), (0.29, 0.20, 0.52), (0.47, 0.26, 0.90), (0.66, 0.22, 0.66), (0.81, 0.15, 0.40), (0.90, 0.08, 0.2)]),
    (2, [(0.15, 0.13, 0.30), (0.35, 0.27, 0.82), (0.57, 0.21, 0.52), (0.75, 0.18, 0.46), (0.88, 0.10, 0.22)]),
    (3, [(0.12, 0.10, 0.20), (0.26, 0.17, 0.42), (0.44, 0.20, 0.50), (0.63, 0.26, 0.84), (0.82, 0.16, 0.46)]),
    (4, [(0.12, 0.09, 0.18), (0.25, 0.16, 0.34), (0.42, 0.20, 0.50), (0.60, 0.19, 0.44), (0.76, 0.16, 0.36), (0.89, 0.09, 0.2)]),
    (5, [(0.26, 0.16, 0.36), (0.42, 0.24, 0.66), (0.60, 0.26, 0.80), (0.76, 0.15, 0.38)]),
    (6, [(0.11, 0.08, 0.16), (0.22, 0.12, 0.28), (0.38, 0.15, 0.34), (0.54, 0.13, 0.28), (0.70, 0.16, 0.38), (0.86, 0.11, 0.24)]),
]
LIGHT, SHADE = colour("#FFFDF8"), colour("#93A6BD")

LOWEST, WIDE, HIGH = -10, 4000, 1024  # degrees under the horizon; the size in which it is painted
# The picture has half as many rows, and most of them for the far clouds: down to these degrees reaches this share of it.
SHARES = {90: 0, 50: 0.14, 32: 0.30, 17: 0.54, 0: 0.97, LOWEST: 1}


def share(degrees):
    return np.interp(-degrees, [-each for each in SHARES], list(SHARES.values()))


def heap(heaps, rng):
    """Balls (x, y, z, size) of a cloud: large ones, smaller ones on their skin, still smaller ones on those."""
    balls, floor = [], 0.10
    for place, width, height in heaps:
        y, size = floor + width * 0.25, width * 0.95
        while y + size * 0.7 < height or size == width * 0.95:  # a tower of balls, and a shoulder beside each
            for side in (0, rng.choice((-1, 1))):
                balls.append((place * 2 + rng.normal() * size * 0.25 + side * size * 0.8, y - abs(side) * size * 0.35,
                              rng.normal() * width * 0.25, size * (1 - 0.25 * abs(side))))
            y, size = y + size * 0.60, size * 0.87
    for (left, wide, _), (right, other, _) in zip(sorted(heaps), sorted(heaps)[1:]):
        balls += [((left + (right - left) * t) * 2, floor + 0.04, 0, min(wide, other) * 0.75) for t in (0.3, 0.5, 0.7)]
    young = balls
    for count, share in ((16, 0.42), (8, 0.42)):
        grown = []
        for x, y, z, size in young:
            for way in rng.normal(size=(count, 3)):
                way = way / np.linalg.norm(way) * (1, 1, -1 if way[2] > 0.3 else 1)
                if way[1] > -0.35:
                    grown.append((*(np.array([x, y, z]) + way * size * 0.86), size * share * rng.uniform(0.7, 1.2)))
        young = grown
        balls = balls + grown
    return balls


def cloud(number):
    """One heap of cloud, its light marched through a small block of mist."""
    seed, heaps = CLOUDS[number]
    shape = w, h, d = *CLOUD, 96
    axes = [np.linspace(*ends, n, dtype=np.float32) for ends, n in zip(((0, 2), (0, 1), (-0.4, 0.4)), shape)]
    body = fill(axes, heap(heaps, np.random.default_rng(seed)))
    frayed = volume(shape, (70, 36, 28), seed + 20) * 0.6 + volume(shape, (150, 75, 50), seed + 30) * 0.4
    x, y = np.linspace(0, 2, w)[:, None, None], np.linspace(0, 1, h)[None, :, None]
    borders = step(0.03, 0.19, y + 0.12 * (frayed - 0.5)) * step(0.02, 0.10, np.minimum(x, 2 - x)) * step(0, 0.06, 1 - y)
    mist = (np.clip((body + (frayed - 0.55) * 0.045) * 26, 0, 1) * borders).astype(np.float32)

    facing = np.zeros_like(mist)  # how far the skin looks to the upper left and the front
    for axis, part in enumerate((-0.50, 0.72, -0.48)):
        facing -= np.gradient(body, (2 / w, 1 / h, 0.8 / d)[axis], axis=axis) * part
    lit, way = np.empty_like(mist), np.zeros((w, d), np.float32)  # the light falls along the same way
    for row in range(h - 1, -1, -1):
        way = np.roll(way, (1 if row % 3 else 0, 1 if row % 4 == 0 else 0), (0, 1)) * 0.985
        lit[:, row] = np.exp(-way * 0.06)
        way = way + mist[:, row]
    lit = 0.16 + 0.84 * lit * (0.42 + 0.58 * np.clip(facing * 0.8 + 0.25, 0, 1)) + 0.10 * y
    lit = lit * (0.66 + 0.34 * step(0.08, 0.42, y))
    pass_on = np.exp(-np.cumsum(mist, axis=2) * 0.42)
    share = np.concatenate([1 - pass_on[..., :1], pass_on[..., :-1] - pass_on[..., 1:]], 2)
    x, y = np.meshgrid(x, y, indexing="ij")
    foot = step(0.03, 0.26, y + 0.10 * fractal(x * 5, y * 8, 4, seed))  # it dissolves: a level one would look cut off
    alpha = share.sum(2)
    light = blur((share * lit).sum(2), 1, 1) / np.maximum(blur(alpha, 1, 1), 1e-3)
    light = np.where(alpha > 0.01, light, light[alpha > 0.3].mean())
    tone = step(0.02, 0.90, light).T[::-1]
    alpha = blur((alpha * foot).T[::-1], 1, 2)
    save(CLOUD_FILE.format(number + 1), np.concatenate([mix(SHADE, LIGHT, tone), alpha[..., None]], -1))


def gradient(keys, at):
    angles = [a for a, _ in keys]
    return np.stack([np.interp(at, angles, [colour(c)[i] for _, c in keys]) for i in range(3)], -1)


def far_clouds(sky, look, degrees, from_sun):
    """Lays small copies of the clouds around the horizon, beside the sun; the sky's own haze covers their feet."""
    rng, (high, wide) = np.random.default_rng(look["seed"]), sky.shape[:2]
    lit, shade = (colour(c) for c in look["clouds"])
    pictures = [load(CLOUD_FILE.format(i + 1)) for i in range(len(CLOUDS))]
    for i in range(look["heaps"]):
        near = i / look["heaps"]
        w = int(rng.uniform(176, 312) * (0.75 + 0.9 * near))
        h = int(w * rng.uniform(0.37, 0.46))
        small = resize(pictures[rng.integers(len(pictures))], w, h)
        if rng.random() < 0.5:
            small = small[:, ::-1]
        foot = np.interp(rng.uniform(0.0, 0.8) + 0.5 * (1 - near), degrees[::-1], np.arange(high)[::-1])
        rows = np.arange(h) + int(foot) - h
        columns = (np.arange(w) + rng.integers(wide)) % wide
        while from_sun[np.ix_(rows, columns)].min() < 4:
            columns = (columns + w // 4) % wide
        soft = np.stack([blur(small[..., part], 2, 1) for part in (0, 3)])
        light, body = np.clip(soft + (np.stack([small[..., 0], small[..., 3]]) - soft) * 2.2, 0, 1)  # or they would look blurred beside the near ones
        grey = step(0.66, 1.0, light)
        haze = (0.12 + 0.66 * step(0.3, 9, degrees[rows]))[:, None] * (0.70 + 0.30 * near)
        sky[np.ix_(rows, columns)] = mix(sky[np.ix_(rows, columns)], mix(shade, lit, grey), body * haze)
    return sky


def dome(name, path):
    """Writes a sky as a picture, once around across."""
    look, w, h = MOODS[name], WIDE, HIGH
    degrees = 90 - (np.arange(h) + 0.5) / h * (90 - LOWEST)
    around = (np.arange(w) + 0.5) / w * 360
    sky = np.repeat(gradient(look["air"], degrees)[:, None], w, 1)
    (angle, height), (tint, strength) = look["sun"], look["glow"]
    a, e = np.radians(around)[None], np.radians(degrees)[:, None]
    sa, se = np.radians(angle), np.radians(height)
    near = np.sin(e) * np.sin(se) + np.cos(e) * np.cos(se) * np.cos(a - sa)
    away = np.degrees(np.arccos(np.clip(near, -1, 1)))
    glow = strength * (0.30 * np.exp(-away / 38) + 0.45 * np.exp(-away / 11))
    sky = mix(sky, colour(tint), np.clip(glow, 0, 1) * step(-0.5, 9, degrees)[:, None])  # the fog below has none
    x, y = np.cos(a) * np.cos(e) / (np.sin(np.maximum(e, 0.05)) + 0.12), np.sin(a) * np.cos(e) / (np.sin(np.maximum(e, 0.05)) + 0.12)
    veil = step(0.05, 0.75, fractal(x * 0.9 + 40, y * 2.6 + 40, 5, look["seed"])) * step(10, 26, degrees)[:, None]
    veil = mix(veil, veil.mean(1, keepdims=True), step(78, 86, degrees)[:, None])  # right above, the picture's columns meet
    sky = mix(sky, colour(look["clouds"][0]), veil * 0.26)
    sky = far_clouds(sky, look, degrees, away)
    glare = np.minimum(1.6 * np.exp(-away / 1.5), 1)  # no edge: a bright disc would look cut out
    sky = mix(sky, mix(colour(tint), np.ones(3), 0.85 * glare), np.maximum(glare, 0.8 * np.exp(-away / 4)))
    row = np.interp((np.arange(h // 2) + 0.5) / (h // 2), share(degrees), np.arange(h))[:, None, None]
    above = np.minimum(row.astype(int), h - 2)
    sky = np.take_along_axis(sky, above, 0) * (1 - row + above) + np.take_along_axis(sky, above + 1, 0) * (row - above)
    grain = np.random.default_rng(1).uniform(-0.5, 0.5, sky.shape[:2])[..., None] / 255  # hides the steps between neighbouring colours
    Image.fromarray((np.clip(sky + grain, 0, 1) * 255 + 0.5).astype(np.uint8)).save(path, quality=88, optimize=True)


def air(path):
    """A dome, and the sea in rings that are finer in the middle. Both go with the viewer; their shaders let them reach as far as can be."""
    dome, sea, across, rings = Mesh(), Mesh(), 24, [-90, -35, LOWEST, 0, 7, 17, 32, 50, 68, 80, 87, 90]
    turn = np.linspace(0, 2 * np.pi, across + 1)

    def point(t, e):
        e = np.radians(e)
        return np.array([np.cos(t) * np.cos(e), np.sin(e), np.sin(t) * np.cos(e)])
    for low, high in zip(rings, rings[1:]):
        for a, b in zip(turn, turn[1:]):
            corners = [(a, low), (b, low), (b, high), (a, high)]
            p = np.array([point(*c) for c in corners])
            uv = np.array([(t / 2 / np.pi, min(share(e), 0.998)) for t, e in corners])
            for pick in ([0, 1, 2], [0, 2, 3])[low == -90:1 if high == 90 else 2]:
                dome.add(p[pick] * 100, -p[pick], uv[pick])
    circles = [0, 60, 150, 300, 560, 1000, 1700, 2800, 4600, 7500, 12000, 18000, 60000]  # what lies beyond 18000 is only sea
    for inner, outer in zip(circles, circles[1:]):
        for a, b in zip(turn, turn[1:]):
            corners = np.array([(r * np.cos(t), 0, r * np.sin(t)) for r, t in ((inner, a), (inner, b), (outer, b), (outer, a))])
            for pick in ([0, 1, 2], [0, 2, 3]) if inner else ([0, 2, 3],):
                sea.add(corners[pick], [(0, 1, 0)] * 3, corners[pick][:, [0, 2]] * 0)
    write_glb(path, [node("Sky", {"Sky": dome}), node("Sea", {"Water": sea})], {"Sky": material(), "Water": material()})


if __name__ == "__main__":
    with ProcessPoolExecutor(3) as pool:
        list(pool.map(cloud, range(len(CLOUDS))))
