"""Villages with their fields, and the roads between them. Only the houses stand, which `town.py` builds; the rest is painted."""
import heapq
from functools import cache

import numpy as np

from erosion import WAYS
from kit import blur, colour, mix, step
from shapes import BASE, SIZE, apart, bases, ground, rough

VILLAGES = {"HD": 16, "HM": 12, "HL": 30, "XS": 14, "HG": 9}  # how many
CELL = 8  # points of the ground in a step of a road
CROPS = ["#E2C860", "#94B04A", "#5F8E3C", "#A87F52", "#C6CF72", "#7FA550"]
LOTS = np.random.default_rng(21).random(997)


@cache
def villages(name):
    """Each village's place (east, north) and how far its streets are turned. It stands on gentle ground, not too high above the water."""
    height = ground(name)[::CELL, ::CELL]
    x, z = np.meshgrid(*[np.arange(len(height)) * SIZE / len(height) - SIZE / 2] * 2)
    ways = [np.roll(height, way, (0, 1)) for way in ((0, 2), (0, -2), (2, 0), (-2, 0), (2, 2), (-2, -2))]
    cost = np.ptp([height, *ways], 0) + 0.15 * height + 8 * rough(x, z, 12, 2, 650) + 999 * (np.min(ways, 0) < 3)
    for east, north, _ in bases(name):
        cost[np.hypot(apart(x, east), apart(z, north)) < 2.2 * BASE] = 999
    if name == "HG":
        cost[np.hypot(x, z - 3400) < 3000] = 999  # the town is there
    found, random = [], np.random.default_rng(22)
    while len(found) < VILLAGES[name] and cost.min() < 90:
        at = np.unravel_index(cost.argmin(), cost.shape)
        found.append((x[at], z[at], random.uniform(0, np.pi)))
        cost[np.hypot(apart(x, x[at]), apart(z, z[at])) < 1300] = 999
    return found


def houses(name):
    """The houses of all villages, along two streets each: east, north, width, height, depth, turn."""
    random, found = np.random.default_rng(23), []
    for east, north, turn in villages(name):
        for at in range(random.integers(10, 22)):
            street, side = turn + at // 2 % 2 * 1.4, at % 2 * 2 - 1
            along, aside = (at // 4 - 2) * 38 + random.uniform(-6, 6), side * random.uniform(17, 26)
            x, z = east + along * np.sin(street) + aside * np.cos(street), north + along * np.cos(street) - aside * np.sin(street)
            column, row = (int(round((v + SIZE / 2) / SIZE * 1024)) % 1024 for v in (x, z))
            if ground(name)[row, column] > 4 and all(np.hypot(x - other[0], z - other[1]) > 27 for other in found):
                found.append((x, z, random.uniform(12, 16), random.uniform(10, 14), random.uniform(17, 27), street))
    return found


def way_home(height, start, joined):
    """The cells of a road from `start` to the nearest of `joined`, without steep slopes and never through water; none if there is no such way."""
    cost, came, queue = {start: 0}, {}, [(0, start)]
    while queue:
        now, at = heapq.heappop(queue)
        if at in joined:
            path = [at]
            while path[-1] in came:
                path.append(came[path[-1]])
            return path
        for dz, dx in WAYS:
            there = (at[0] + dz) % len(height), (at[1] + dx) % len(height)
            far = now + np.hypot(dx, dz) + 0.2 * abs(height[there] - height[at])
            if height[there] > 3 and far < cost.get(there, np.inf):
                cost[there], came[there] = far, at
                heapq.heappush(queue, (far, there))
    return []


def roads(name):
    """Places along all roads, each a few metres from the next."""
    height = ground(name)[::CELL, ::CELL]
    metres, joined, found = SIZE / len(height), set(), [np.zeros((0, 2))]
    for east, north, *_ in [*bases(name), *villages(name)]:
        start = tuple(int(round((at + SIZE / 2) / metres)) % len(height) for at in (north, east))
        path = way_home(height, start, joined)
        joined.update(path, [start])
        if len(path) > 1:
            path = np.array(path, float)
            path = np.cumsum([path[0], *((np.diff(path, axis=0) + 2) % len(height) - 2)], 0)  # it may lead over the edge
            for _ in range(4):
                path[1:-1] = (path[:-2] + 2 * path[1:-1] + path[2:]) / 4
            at = np.arange(0, len(path) - 1, 4 / metres)
            found.append(np.stack([np.interp(at, np.arange(len(path)), part) for part in path.T], 1) * metres)
    return np.concatenate(found)


def fields(name, x, z):
    """For each point how far the next village is, the colour of its field, and whether it lies on the edge of one. In the desert only
    circles grow, around a well each."""
    x, z = x + 50 * rough(x, z, 30, 2, 651), z + 50 * rough(x, z, 30, 2, 652)
    best, along, aside, owner = np.full(x.shape, np.inf), *np.zeros((3, *x.shape))
    for i, (east, north, turn) in enumerate(villages(name)):
        dx, dz = apart(x, east), apart(z, north)
        far = np.hypot(dx, dz)
        near = far < best
        best[near], owner[near] = far[near], i
        along[near], aside[near] = (dx * np.cos(turn) - dz * np.sin(turn))[near], (dx * np.sin(turn) + dz * np.cos(turn))[near]
    lot = lambda *numbers: LOTS[(sum(n * by for n, by in zip(numbers, (1, 37, 101))) % 997).astype(int)]
    if name == "HM":
        column, row = np.floor(along / 400), np.floor(aside / 400)
        green = np.hypot(along % 400 - 200, aside % 400 - 200) < 188
        best[~green | (lot(column, row, owner) < 0.35)] = np.inf
        return best, np.array([colour("#4E6A34"), colour("#6F8442")])[(lot(row, column, owner) < 0.5) * 1], False
    row = np.floor(aside / 180)
    wide = 80 + 160 * lot(row, owner)
    column = np.floor(along / wide)
    edge = np.minimum(aside % 180, along % wide) < 8
    return best, np.array([colour(crop) for crop in CROPS])[(lot(column, row, owner) * len(CROPS)).astype(int)], edge


def cultivated(name, land, height, steep, wood, x, z):
    """The land with all that people have made of it but their houses."""
    far, crops, edge = fields(name, x, z)
    tilled = step(1150, 850, far + 260 * rough(x, z, 40, 3, 653)) * step(0.05, 0.025, steep) * step(6, 9, height) * (1 - wood)
    if name == "HM":
        tilled = tilled * step(45, 35, height)  # wells are on the plain, not on the tables
    land = mix(land, crops * (1 + 0.12 * rough(x, z, 500, 2, 654))[..., None], tilled * (0.5 if name == "XS" else 0.9))
    land = mix(land, colour("#3E5A30"), tilled * edge * 0.6)
    way = np.zeros(x.shape)
    way[tuple((roads(name) * len(x) / SIZE).astype(int).T % len(x))] = 1
    return mix(land, colour("#D2C6A8"), np.minimum(blur(way, 1, 1, wrap=True) * 2.2, 0.85))
