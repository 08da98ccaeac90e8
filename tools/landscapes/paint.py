"""What the ground looks like from above, with all its light: the game draws it as it is painted here."""
import numpy as np

import country
from kit import blur, colour, mix, step
from moods import MOODS, to_sun
from shapes import SIZE, apart, bases, rough


def slopes(height, metres):
    """Unit normals (east, up, north) of heights that repeat."""
    east = (np.roll(height, -1, 1) - np.roll(height, 1, 1)) / (2 * metres)
    north = (np.roll(height, -1, 0) - np.roll(height, 1, 0)) / (2 * metres)
    normal = np.stack([-east, np.ones_like(height), -north], -1)
    return normal / np.linalg.norm(normal, axis=-1, keepdims=True)


def sunlit(height, metres, sun):
    """How much of the sun's disc each point sees past the hills, 0 to 1."""
    flat = np.hypot(sun[0], sun[2])
    rise, lit = sun[1] / flat, np.ones_like(height)
    reach = int(400 / rise / metres)
    for i in range(1, reach + 1):
        away = i * max(1, i / 60)  # in pixels; farther hills need fewer looks
        if away > reach:
            break
        east, north = (int(round(away * s / flat)) for s in (sun[0], sun[2]))
        above = np.roll(height, (-north, -east), (0, 1)) - height - away * metres * rise
        lit = np.minimum(lit, 1 - np.clip(above / (away * metres * 0.035 + 3), 0, 1))
    return lit


def footprints(houses, metres):
    """The rows and columns that the houses cover in the picture."""
    for east, north, wide, _, deep, turn in houses:
        aside, ahead = np.meshgrid(*[np.arange(-size / 2, size / 2, metres / 2) + metres / 4 for size in (wide, deep)])
        x, z = east + aside * np.cos(turn) + ahead * np.sin(turn), north - aside * np.sin(turn) + ahead * np.cos(turn)
        yield tuple(((at + SIZE / 2) / metres).astype(int) for at in (z, x))


def light(height, metres, name, houses):
    """The colour of the light that falls on each point, where hills and houses let it."""
    mood, sun = MOODS[name], to_sun(name)
    normal = slopes(height, metres)
    height = height.copy()
    for house, place in zip(houses, footprints(houses, metres)):
        height[place] += house[3]
    facing = np.clip(normal @ sun, 0, 1)
    facing *= 1 - 2 * max(0.5 - sun[1], 0) * np.maximum(facing - sun[1], 0)  # or slopes would glow in a low sun
    direct = facing * sunlit(height, metres, sun)
    hollow = sum(blur(height, r, 2, wrap=True) - height for r in (3, 9, 27)) / 3
    open_sky = np.clip(1 - np.clip(hollow, -8, 40) / 55, 0.3, 1.15) * (0.72 + 0.28 * normal[..., 1])
    return open_sky[..., None] * np.array(mood["ambient"]) + direct[..., None] * np.array(mood["sunlight"])


# From the water up: sand, grass and meadow in patches, woods, rock and the lighter crests on it. How steep the ground is where
# rock begins (1 is upright), and how strongly colours change over short distances.
GROUNDS = {
    "HD": {"sand": "#E2D3A4", "grass": "#54803A", "meadow": "#7E9748", "wood": "#2F5529", "rock": "#857A6C", "crest": "#B5AB9A", "deep": "#3C9AA0", "bare": 0.22},
    "HM": {"sand": "#DCC09A", "grass": "#E6C69C", "meadow": "#F6E4C4", "wood": "#B58E68", "rock": "#A65F44", "crest": "#CC9470", "deep": "#3A9A90", "bare": 0.08},
    "HL": {"sand": "#D9CFAE", "grass": "#5F8C3A", "meadow": "#A6B05C", "wood": "#35592C", "rock": "#9C927E", "crest": "#C6BCA6", "deep": "#3A8A8C", "bare": 0.20},
    "XS": {"sand": "#8E8B84", "grass": "#5E6B4A", "meadow": "#8A8D77", "wood": "#2F4436", "rock": "#5F6066", "crest": "#85878F", "deep": "#2E6474", "bare": 0.13},
    "HG": {"sand": "#B9AE9A", "grass": "#6E8A50", "meadow": "#9AA06A", "wood": "#40603C", "rock": "#8E857C", "crest": "#BDB2A6", "deep": "#2B5A66", "bare": 0.20},
    "HY": {"sand": "#E8DDB4", "grass": "#5E8440", "meadow": "#86994F", "wood": "#33562E", "rock": "#8B8175", "crest": "#B9AF9F", "deep": "#2FA0A0", "bare": 0.20},
}


def crags(height, x, z):
    """Rocks that the heights are too coarse for."""
    steep = 1 - slopes(height, SIZE / len(height))[..., 1]
    return height + step(0.04, 0.3, steep) * step(3, 15, height) * (6 * rough(x, z, 170, 4, 601, 0.6))


def woods(height, x, z):
    """Where trees stand, 0 to 1."""
    steep = 1 - slopes(blur(height, 1, 1, wrap=True), SIZE / len(height))[..., 1]
    hollow = (height - blur(height, 5, 2, wrap=True)) / 10
    wild = -rough(x, z, 60, 5, 505) + rough(x, z, 700, 2, 506) * 0.5 - hollow * 0.25 - 0.05
    return step(0.0, 0.2, wild) * step(8, 18, height) * (1 - step(120, 330, height)) * step(0.20, 0.12, steep)


def ground(name, height, x, z):
    """The ground's own colours."""
    kinds = GROUNDS[name]
    c = {key: colour(text) for key, text in kinds.items() if key != "bare"}
    metres = SIZE / len(height)
    steep = 1 - slopes(blur(height, 1, 1, wrap=True), metres)[..., 1]
    patches, speckle = rough(x, z, 60, 5, 505), rough(x, z, 700, 2, 506)
    hollow = (height - blur(height, 5, 2, wrap=True)) / 10
    high = step(120, 330, height)

    land = mix(c["grass"], c["meadow"], step(-0.25, 0.45, patches + 0.25 * speckle))
    land = mix(land, c["wood"] * (1 + 0.45 * speckle[..., None]), woods(height, x, z) * 0.9)
    if name == "HM":  # pale beds of dry rivers, dark scrub beside them, and tables burnt by the sun
        bed = np.abs(rough(x, z, 14, 5, 507, 0.55) + 0.1 * patches)
        land = mix(land, colour("#F6E6C6"), step(0.05, 0.0, bed) * 0.9)
        land = mix(land, colour("#5E5A38"), step(0.05, 0.09, bed) * step(0.30, 0.12, bed) * step(0.05, 0.5, speckle + 0.4 * patches) * 0.45)
        land = mix(land, colour("#C4875F") * (1 + 0.15 * speckle[..., None]), step(60, 95, height) * 0.7)
    stone = mix(c["rock"], c["crest"], step(-0.4, 1.2, hollow + 0.5 * speckle + 0.3 * patches))
    if name == "HM":  # layers of old sea floors
        band = 0.5 + 0.5 * np.sin(height / 7 + 1.5 * patches) * np.sin(height / 19 + 1)
        stone = mix(stone, colour("#DDB48E"), step(0.55, 0.9, band) * 0.6)
        stone = mix(stone, colour("#7E3F36"), step(0.40, 0.12, band) * 0.7)
    else:
        stone = stone * (1 + 0.10 * np.sin(height / 4.5 + 2.0 * patches))[..., None]
    land = mix(land, stone, step(kinds["bare"], kinds["bare"] + 0.10, steep + 0.06 * patches + 0.05 * speckle + 0.08 * high))
    if name == "XS":
        snow = step(0.52, 0.26, steep + 0.08 * speckle - 0.08 * high) * step(15, 70, height + 45 * patches + 15 * speckle)
        land = mix(land, colour("#F2F5FA"), snow)
    # Walls go on a little below the water, or they would have its colour and that of beaches at their foot.
    foot = np.maximum(height, np.max([np.roll(height, way, (0, 1)) for way in ((0, 2), (0, -2), (2, 0), (-2, 0))], 0) - 3)
    land = mix(c["sand"], land, step(4.0, 9, foot + 3 * speckle))
    return mix(c["deep"], land, step(-4, 0.6, foot)) * (1 + 0.12 * speckle[..., None])


# The harbour's town, along its streets: where its first houses are, how far away the next, and after how many rows an avenue takes their
# place.
QUARTERS = (-3780, 70, 6), (1512, 84, 6)


def along_streets(x, z):
    """The place in the town's own measure, in which all streets run straight: they bend with the bay."""
    return x + 330 * np.sin(z / 1300 + 0.4) + 60 * np.sin(x / 420), z + 420 * np.cos(x / 1500 - 0.2) + 70 * np.sin(z / 380)


def from_streets(u, v):
    """The place on the map, and how far streets are turned there."""
    x, z = u, v
    for _ in range(12):
        there = along_streets(x, z)
        x, z = x + u - there[0], z + v - there[1]
    ahead = along_streets(x, z + 1)
    return x, z, np.arctan2(u - ahead[0], ahead[1] - v)


def quarter(u, v):
    """The number of a few houses that belong together: each such block has its own look."""
    (west, wide, columns), (south, deep, rows) = QUARTERS
    return (np.floor((u - west) / wide / columns * 2) * 37 + np.floor((v - south) / deep / rows * 2)).astype(int) % 997


KINDS = np.random.default_rng(12).random(997)  # of quarters
PARK = 0.07  # a quarter below this is a park


def away(at, first, every):
    """How far the next of many places in a row is."""
    return np.abs((at - first + every / 2) % every - every / 2)


def town(height, x, z):
    """How much of the ground belongs to the town, where its streets are, how bright they are lit, and where parks are."""
    inside = step(0.18, 0.35, np.exp(-(np.hypot(x, z - 3400) / 1900) ** 2) + 0.12 * rough(x, z, 40, 3, 641)) * step(3, 5, height) * step(16, 12, height)
    place = along_streets(x, z)
    street = np.minimum(*[away(at, first + room / 2, room) for at, (first, room, _) in zip(place, QUARTERS)])
    avenue = np.minimum(*[away(at, first, room * rows) for at, (first, room, rows) in zip(place, QUARTERS)])
    kind = KINDS[quarter(*place)]
    park = (kind < PARK) & (avenue > 30)
    busy = np.exp(-(np.hypot(x, z - 3500) / 1100) ** 2)
    lamp = np.exp(-(street / 8) ** 2) * (0.12 + 0.6 * kind * (0.3 + busy)) * ~park
    lamp = np.maximum(lamp, np.exp(-(avenue / 12) ** 2) * (0.6 + 0.6 * busy))
    lamp = np.maximum(lamp, (np.random.default_rng(13).random(x.shape) < 0.05 + 0.08 * busy) * (0.2 + 0.6 * kind) * ~park)  # in yards
    return inside, ((street < 7) & ~park) | (avenue < 16), lamp * (0.8 + 0.4 * rough(x, z, 300, 2, 644)), park


ROOFS = ["#8A5E4E", "#A39A8C", "#5C5E68", "#6E6C74", "#7C6A5C"]


def built(name, land, height, x, z, houses):
    """Streets and yards, and the worn ground around bases."""
    grain = rough(x, z, 500, 2, 640)
    steep = 1 - slopes(blur(height, 2, 2, wrap=True), SIZE / len(height))[..., 1]
    land = country.cultivated(name, land, height, steep, woods(height, x, z), x, z)
    if name == "HG":
        inside, street, _, park = town(height, x, z)
        land = mix(land, mix(colour("#67655A"), colour(GROUNDS[name]["wood"]), park) * (1 + 0.25 * grain[..., None]), inside * 0.8)
        land = mix(land, colour("#5A5654"), street * inside * 0.85)
    for i, (rows, columns) in enumerate(footprints(houses, SIZE / len(height))):
        land[rows, columns] = colour(ROOFS[i % len(ROOFS)]) * (1 + 0.1 * grain[rows, columns])[..., None]
    for east, north, _ in bases(name):
        dx, dz = apart(x, east), apart(z, north)
        worn = step(270, 190, np.hypot(dx, dz) + 60 * rough(x, z, 130, 3, 642)) * step(3, 6, height)
        land = mix(land, colour("#A09684") * (1 + 0.12 * grain[..., None]), worn * (0.55 + 0.3 * rough(x, z, 300, 2, 643)))
    return land


def picture(name, height, x, z, houses):
    height = crags(height, x, z)
    lit = built(name, ground(name, height, x, z), height, x, z, houses) * light(height, SIZE / len(height), name, houses)
    if name == "HG":  # at dusk the town's lamps burn
        inside, _, lamp, _ = town(height, x, z)
        lit = lit + colour("#FFA850") * np.minimum(lamp * inside, 1)[..., None]
    if name == "HM":  # the canyons' walls are a few pixels wide, and drawn out: what is fine there would be streaks
        wall = step(0.35, 0.5, 1 - slopes(blur(height, 1, 1, wrap=True), SIZE / len(height))[..., 1])
        lit = mix(lit, np.stack([blur(lit[..., i], 1, 2, wrap=True) for i in range(3)], -1), wall)
    return np.clip(np.where(lit > 0.7, 1 - 0.3 * np.exp(-(lit - 0.7) / 0.3), lit), 0, 1)  # bright light runs into white
