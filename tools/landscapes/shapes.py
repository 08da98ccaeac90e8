"""How high the ground of each landscape is. Each repeats after its own size, so that it has no edge."""
import hashlib
import tempfile
from functools import cache
from pathlib import Path

import numpy as np

import erosion
import kit
from erosion import carve, finer
from kit import fractal, mix, step

SIZE = 18000           # metres that a landscape is wide; planes are turned back at its edge
HIGHEST = 395          # nothing reaches 400
SEA_FLOOR = -30
LOWEST, TOP = -40, 400  # what the picture of heights can tell


def points(count):
    """East and north of the points of a square grid that begins in the south west."""
    at = np.arange(count) * SIZE / count - SIZE / 2
    return np.meshgrid(at, at)


def rough(x, z, lumps, octaves=5, seed=0, gain=0.5):
    """Finer and finer noise, about -1 to 1, with so many lumps across the landscape."""
    return fractal((x + SIZE / 2) / SIZE * lumps, (z + SIZE / 2) / SIZE * lumps, octaves, seed, period=lumps, gain=gain)


def apart(a, b):
    """The shorter way from b to a on a landscape that repeats."""
    return (a - b + SIZE / 2) % SIZE - SIZE / 2


def near(x, z, place, inner, outer):
    """1 within `inner` metres of the place, 0 beyond `outer`."""
    return 1 - step(inner, outer, np.hypot(apart(x, place[0]), apart(z, place[1])))


def shore(inland, slope=0.16):
    """Metres inland become a height that passes the water line steeply: a flat shore would flicker from afar."""
    return np.where(inland > 0, np.minimum(inland * slope, 7) + 0.8, np.maximum(inland * slope * 1.3, SEA_FLOOR) - 1.8)


def grow(inland, rise, seed, peak=380, steps=(130, 55, 14, 3), creep=0.18):
    """Mountains that rise from the land with valleys between them, on 1024 points each way. Both functions take x and z."""
    height = None
    for count, times in zip((128, 256, 512, 1024), steps):
        x, z = points(count)
        from_sea = inland(x, z)
        water = from_sea < 0
        old = 1 + 0.5 * rough(x, z, 20, 4, seed) if height is None else finer(height) * 2 + 0.06 * rough(x, z, count // 4, 2, seed + 9)
        height = carve(np.where(water, 0, old), 0.1 * rise(x, z, from_sea), water, times, 0.27, creep=creep)
        creep *= 0.75
    # Water would draw straight lines otherwise.
    aside, north = (70 * count / SIZE * rough(x, z, 40, 3, seed + at) for at in (40, 41))
    height = kit.bent(height, aside, north) / np.percentile(height[~water], 99.8)
    return peak * np.where(height > 0.75, 0.75 + 0.25 * np.tanh((height - 0.75) * 4), height)


# ---- islands --------------------------------------------------------------------------------------------------------

# east, north, length, width, angle, how fast it rises, seed
ISLANDS = [
    (2900, 900, 4300, 2300, -24, 1.0, 11), (-1500, 3300, 3800, 1900, 14, 0.95, 23), (-4700, 200, 3000, 1900, -62, 1.1, 35),
    (700, -3300, 3200, 1700, 38, 0.95, 47), (6200, 5100, 3000, 1500, -48, 0.95, 59), (-6100, 5900, 2400, 1500, -10, 0.8, 61),
    (-3400, -5700, 2700, 1500, -20, 0.9, 73), (5900, -4900, 2200, 1400, 60, 0.8, 85), (-1200, -400, 1000, 760, -30, 2.2, 97),
    (1300, 5900, 1250, 800, 20, 2.0, 101), (-7300, -3300, 900, 700, -75, 2.4, 113), (-2900, -2400, 780, 620, 35, 2.6, 127),
]


def _islands(x, z):
    """Metres from the nearest shore of an island, and how fast that island rises."""
    inland, rise = np.full(x.shape, -9999.0), np.zeros(x.shape)
    for east, north, length, width, angle, speed, seed in ISLANDS:
        turn, dx, dz = np.radians(angle), apart(x, east), apart(z, north)
        along, across = dx * np.cos(turn) + dz * np.sin(turn), dz * np.cos(turn) - dx * np.sin(turn)
        close = (np.abs(along) < length * 0.8) & (np.abs(across) < width * 1.2)
        along, across = along[close], across[close]
        along = along + 0.14 * width * fractal(along / 800, across / 800, 4, seed)
        across = across + 0.14 * width * fractal(along / 800, across / 800, 4, seed + 50) - 0.10 * width * np.sin(along / length * 7 + seed)
        lobes = 0.37 * width * (1 + 0.30 * fractal(along / 950, 0 * along + 0.5, 2, seed + 31))
        here = lobes - np.hypot(np.maximum(np.abs(along) - (length - width) * 0.46, 0), across)
        rise[close] = np.where(here > inland[close], speed, rise[close])
        inland[close] = np.maximum(inland[close], here)
    return inland, rise


def islands():
    height = grow(lambda x, z: _islands(x, z)[0], lambda x, z, inland: _islands(x, z)[1] * step(-100, 900, inland), 1, steps=(110, 60, 10, 2), creep=0.16)
    inland = _islands(*points(len(height)))[0]
    return np.where(inland > 0, np.maximum(height, shore(inland)), shore(inland))


# ---- the others -----------------------------------------------------------------------------------------------------

def _gulf(x, z):
    return np.hypot(apart(x, -5200) / 1.5, apart(z, 5600)) - 2100 + 700 * rough(x, z, 9, 4, 1)


def desert():
    """Table mountains in steps with canyons between them, dunes, and a gulf."""
    def rise(x, z, inland):
        return step(-0.12, 0.05, rough(x, z, 6, 3, 6, 0.42)) * step(300, 900, inland) + 0.03
    height = grow(_gulf, rise, 5, peak=1, steps=(60, 15, 0, 0), creep=0.3)
    x, z = points(len(height))
    edge = height * 0.65 + (0.18 + 0.32 * rough(x, z, 9, 4, 99, 0.4)) * np.clip(height * 3, 0, 1) + 0.03 * rough(x, z, 60, 4, 7)
    towers = 0.5 * step(0.42, 0.50, rough(x, z, 26, 2, 8)) * step(0.10, 0.02, edge)
    edge = np.maximum(edge, towers)
    layers = [(0.12, 75), (0.32, 85), (0.50, 90), (0.72, 60)]
    tables = sum(high * (0.86 * step(at, at + 0.06, edge) + 0.14 * step(at, at + 0.2, edge)) for at, high in layers)
    along = x * 0.8 + z * 0.6 + 260 * rough(x, z, 24, 3, 4)
    wave = np.sin(along * 2 * np.pi / 520) * 0.5 + 0.5
    dunes = 34 * wave ** 1.7 * step(-0.15, 0.3, rough(x, z, 5, 2, 15)) * step(0.12, 0.05, edge)
    land = 24 + 12 * rough(x, z, 6, 4, 3) + dunes + tables
    gulf = _gulf(x, z)
    return mix(shore(gulf), land, step(30, 450, gulf))


def _coasts(x, z):
    line = 1500 * np.sin(2 * np.pi * z / SIZE) + 900 * rough(x, z, 8, 5, 11)
    inland = np.minimum(x + 4300 - line * 0.6, 5200 + line * 0.8 - x)
    return inland, np.abs(apart(z, 1200 * np.sin(x / 1500) + 500 * np.sin(x / 640) - 600)) - 90


def coast():
    """Green heights that end in cliffs, and a river."""
    height = grow(lambda x, z: np.minimum(*_coasts(x, z)), lambda x, z, inland: 0.25 + step(300, 2600, inland), 12, peak=330)
    x, z = points(len(height))
    inland, river = _coasts(x, z)
    cliffs = (55 + 50 * rough(x, z, 12, 3, 12)) * step(0.30, 0.05, rough(x, z, 9, 2, 15)) * step(60, 900, river)
    land = height * 0.85 + np.maximum(cliffs, 4) * step(5, 75, inland + 25 * rough(x, z, 90, 3, 14))
    # An even slope across the water's edge: on the coarse ground any other would run in steps.
    aslant = np.hypot(1, 1200 / 1500 * np.cos(x / 1500) + 500 / 640 * np.cos(x / 640))
    bank = np.maximum(river / aslant * 0.25, SEA_FLOOR)
    land = np.where(river < 0, bank, np.clip(land, np.minimum(bank, 9), bank))
    return np.where(inland > 0, np.maximum(land, np.minimum(shore(inland), land + 5)), shore(inland))


def _fjords(x, z):
    wx, wz = x + 700 * rough(x, z, 8, 3, 21), z + 700 * rough(x, z, 8, 3, 22)
    return (np.abs(rough(wx, wz, 4, 2, 23)) - 0.05) * 9000


def mountains():
    """Snow above rock, deep valleys and long lakes."""
    height = grow(_fjords, lambda x, z, inland: step(-150, 900, inland) * (0.75 + 0.5 * rough(x, z, 6, 3, 79)), 77, peak=HIGHEST)
    inland = _fjords(*points(len(height)))
    return np.where(inland > 0, np.maximum(height, shore(inland)), shore(inland))


def _bay(x, z):
    away = np.hypot(x / 1.25, z + 700) + 900 * rough(x, z, 7, 4, 31)
    mouth = step(2600, 3600, np.abs(x - 500 + 500 * rough(x, z, 5, 3, 32)) - np.maximum(-z - 3000, 0) * 0.35)
    return np.where(z < -700, np.minimum(away - 3900, 9000) * mouth - 900 * (1 - mouth), away - 3900)


def flooded(height, x, z):
    """The harbour's sea goes on in the next copy of the land: there it fills the valleys between its northern hills."""
    aside = np.abs(x - 510) / 4900
    end = 5900 + 2300 * aside**2 + 900 * rough(x, z, 5, 2, 35)
    return np.maximum(height - 260 * step(1.06, 0.96, aside) * step(end, 9300, z), np.minimum(height, SEA_FLOOR))


def harbour():
    """A bay with a town on its flat shore, and hills behind."""
    height = grow(_bay, lambda x, z, inland: step(900, 2600, inland), 33, peak=350)
    inland = _bay(*points(len(height)))
    land = np.maximum(height * step(500, 1500, inland), shore(inland))
    return flooded(np.where(inland > 0, land, shore(inland)), *points(len(height)))


def open_sea():
    """Reefs that never rise above the water."""
    x, z = points(1024)
    height = np.full(x.shape, float(SEA_FLOOR))
    for east, north, radius in ((-3600, 2500, 900), (4300, -2900, 1100), (2300, 5600, 600), (-5200, -5400, 700)):
        ring = np.abs(np.hypot(x - east, z - north) + 260 * rough(x, z, 26, 4, 41) - radius)
        height = np.maximum(height, -3 - ring * 0.12)
    return height


SHAPES = {"HD": islands, "HM": desert, "HL": coast, "XS": mountains, "HG": harbour, "HY": open_sea}


BASE = 300  # metres around the middle of a base that are level


def _find_bases(height):
    """Two places 5 to 8 km apart, to the left and right of the middle, where the ground is most even."""
    height = height[::4, ::4]
    x, z = points(len(height))
    ring = [(BASE / 70 * far * np.cos(a), BASE / 70 * far * np.sin(a)) for far in (0.5, 1) for a in np.arange(8) * np.pi / 4]
    around = np.stack([np.roll(height, (int(round(dz)), int(round(dx))), (0, 1)) for dx, dz in ring] + [height])
    uneven = np.ptp(around, 0) + 9999 * (around.min(0) < 0) + 0.1 * height + 60 * step(3800, 6500, np.hypot(x, z))
    places = []
    for side in (-1, 1):  # Red in the west, Blue in the east
        cost = uneven + 999 * ((side * x < 2500) | (np.abs(z) > 4500))
        at = np.unravel_index(np.argmin(cost), cost.shape)
        places.append((float(x[at]), float(z[at]), float(np.median(around[:, at[0], at[1]]))))
    return places


def without_pools(height):
    """Fills what has filled with water by chance: all that isn't deep anywhere."""
    sea, water = height < -10, height < 0
    while True:
        wider = water & (sea | np.roll(sea, 1, 0) | np.roll(sea, -1, 0) | np.roll(sea, 1, 1) | np.roll(sea, -1, 1))
        if (wider == sea).all():
            return np.where(water & ~sea, 4, height)
        sea = wider


@cache
def shaped(name):
    """The heights without the levelled ground of bases. They take a minute, so they are kept until a shape changes."""
    sources = b"".join(file.read_bytes() for file in (Path(__file__), Path(erosion.__file__), Path(kit.__file__)))
    kept = Path(tempfile.gettempdir()) / f"landscape-{name}-{hashlib.md5(sources).hexdigest()[:10]}.npy"
    if not kept.exists():
        np.save(kept, np.clip(without_pools(SHAPES[name]()), SEA_FLOOR, HIGHEST))
    return np.load(kept)


@cache
def bases(name):
    """East, north and height of Red's base and Blue's; none at sea."""
    return [] if name == "HY" else _find_bases(shaped(name))


@cache
def ground(name):
    """Heights at 1024 x 1024 points."""
    height = shaped(name)
    x, z = points(len(height))
    for east, north, level in bases(name):
        height = mix(height, np.full_like(height, level), near(x, z, (east, north), BASE, BASE * 1.8) * step(-4, 3, height))
    return height
