"""The harbour's town at dusk: quarters of houses with lit windows, sheds and cranes on the quay, piers with ships' lights, and beams of light."""
from typing import NamedTuple

import numpy as np

import country
import shapes
from erosion import finer
from kit import CONTENT, Mesh, colour, fractal, material, node, save, write_glb
from moods import MOODS
from paint import KINDS, PARK, QUARTERS, ROOFS, from_streets, quarter
from props import cell

PART = 1500  # metres of each piece, so that only what is in view is drawn
STEEP = 12   # metres that the ground may fall below a house of a village

WALLS = ["#B7A995", "#A0705A", "#7C8290", "#4E5A6E"]  # plaster and brick for houses, concrete and glass for towers


def facade(wall, floors, seed):
    """A wall in the shade and one in the low sun, side by side. Windows are lit here and there, or mirror the sun."""
    high = 64 if floors < 8 else 128
    x, y = np.meshgrid(np.arange(256) + 0.5, np.arange(high) + 0.5)
    room = high / floors
    window = (y % room > room * 0.3) & (y % room < room * 0.78) & (x % 8 > 2) & (y > room * 0.2)
    share = np.random.default_rng(seed).random((floors, 32))[(y // room).astype(int), (x // 8).astype(int)]
    sunny, mood = x > 128, MOODS["HG"]
    light = np.array(mood["ambient"]) * 0.85 + np.where(sunny[..., None], np.array(mood["sunlight"]) * 0.62, 0)
    out = colour(wall) * (0.94 + 0.16 * fractal(x / 20, y / 20, 3, seed))[..., None] * light * (1.08 - 0.3 * y / high)[..., None]
    out[window] = colour("#26293E")
    out[window & sunny] = colour("#8C5A50")
    out[window & (share < 0.30)] = colour("#FFC26C")
    out[window & (share < 0.04)] = colour("#FFF0C8")
    return out


def picture():
    """All light is painted: windows are brighter than what falls on them."""
    low, towers = (np.concatenate([facade(WALLS[first + i], floors, first + i) for i in (0, 1)], 1) for first, floors in ((0, 5), (2, 14)))
    roofs = np.repeat(np.stack([colour(roof) for roof in ROOFS[:4]])[None], 64, 0).repeat(128, 1) * (np.array(MOODS["HG"]["ambient"]) + 0.12)
    x, y = np.meshgrid(np.arange(512), np.arange(64))
    roofs = roofs * np.where((x % 64 < 5) | (y < 5) | (x % 64 > 58) | (y > 58), 1.25, 0.95 + 0.2 * fractal(x / 9, y / 9, 3, 4))[..., None]
    save(CONTENT / "scene/hg/Paint/Houses.png", np.concatenate([low, towers, roofs]), 128)


def wall(kind, is_sunny):
    """The place in the picture of a wall, by its place in the list of them."""
    left, (top, bottom) = (kind % 2 * 256 + is_sunny * 128) / 512, ((0, 64), (64, 192))[kind // 2]
    return left + 0.004, (top + 1) / 256, left + 0.246, (bottom - 1) / 256


class LightbeamSettings(NamedTuple):
    """The cone of a beam, in metres."""
    RadiusTop: float = 42
    RadiusBottom: float = 4
    Length: float = 900
    Subdivisions: int = 8


def beam_picture(settings=LightbeamSettings(), wide=32, high=64):
    """A beam from the side: it fades upwards and to both sides."""
    up, aside = np.linspace(1, 0, high)[:, None], np.abs(np.linspace(-1, 1, wide))
    radius = settings.RadiusBottom / settings.RadiusTop * (1 - up) + up
    glow = np.clip(1 - aside / radius, 0, 1) ** 1.3 * (1 - up) ** 1.8 * 0.8
    save(CONTENT / "scene/hg/Paint/Beam.png", np.stack([np.ones_like(glow)] * 3 + [glow], -1))


class Town:
    def __init__(self, name, seed=5):
        self.random = np.random.default_rng(seed)
        self.height = shapes.ground(name)
        self.parts = {}  # houses, other solid things, lamps, beams of each square
        self.houses = []  # east, north, width, height, depth, turn

    def ground(self, x, z):
        side = len(self.height)
        column, row = (int(round((v + shapes.SIZE / 2) / shapes.SIZE * side)) % side for v in (x, z))
        return float(self.height[row, column])

    def meshes(self, x, z):
        """The meshes of the square that has this place, and the place within the square. The model's space has x to the left."""
        key = (int(np.floor(x / PART)), int(np.floor(z / PART)))
        meshes = self.parts.setdefault(key, {"Houses": Mesh(), "Props": Mesh(), "Lamps": Mesh(), "Beams": Mesh()})
        return meshes, -(x - (key[0] + 0.5) * PART), z - (key[1] + 0.5) * PART

    def lamp(self, x, y, z, size=4.0):
        """A lamp's glow, seen from all sides: two upright squares through each other."""
        meshes, x, z = self.meshes(x, z)
        for dx, dz in ((size, 0), (0, size)):
            meshes["Lamps"].face([(x - dx, y - size, z - dz), (x + dx, y - size, z + dz), (x + dx, y + size, z + dz), (x - dx, y + size, z - dz)], (0, 0, 1, 1))

    def stand(self, x, z, turn, name, built):
        """Adds what was built around the origin."""
        meshes, mx, mz = self.meshes(x, z)
        way = np.array([(np.cos(turn), 0, np.sin(turn)), (0, 1, 0), (-np.sin(turn), 0, np.cos(turn))])
        for position, normal, uv in built.parts:
            meshes[name].add(position @ way + (mx, self.ground(x, z), mz), normal @ way, uv)

    def house(self, x, z, size, turn, kind):
        wide, high, deep = size
        self.houses.append((x, z, wide, high, deep, turn))
        roof, house = self.random.integers(4), Mesh()
        for sides, is_sunny in (("lrb", False), ("f", True)):  # the sun stands in the north
            house.box((0, -1, 0), (wide, high + 1, deep), wall(kind, is_sunny), sides=sides)
        house.box((0, high - 0.1, 0), (wide, 0.1, deep), ((roof * 128 + 4) / 512, 0.76, (roof * 128 + 60) / 512, 0.99), sides="t")
        self.stand(x, z, turn, "Houses", house)
        if high > 45:
            self.lamp(x, self.ground(x, z) + high + 3, z, 3.5)

    def shed(self, x, z, size, area):
        meshes, mx, mz = self.meshes(x, z)
        self.houses.append((x, z, *size, 0))
        meshes["Props"].box((mx, self.ground(x, z) - 3, mz), (size[0], size[1] + 3, size[2]), cell(area), sides="lrfb")
        meshes["Props"].box((mx, self.ground(x, z) + size[1] - 0.1, mz), (size[0], 0.1, size[2]), cell("metal"), sides="t")

    def crane(self, x, z):
        """A gantry whose arm reaches over the water. It is stout: thinner parts would flicker from far away."""
        meshes, mx, mz = self.meshes(x, z)
        y, m = self.ground(x, z), meshes["Props"]
        for side in (-9, 9):
            m.box((mx + side, y - 2, mz), (5, 44, 20), cell("orange"), taper=(1, 0.6), sides="lrfb")
        m.box((mx, y + 40, mz), (23, 5, 20), cell("orange"))
        m.box((mx, y + 45, mz - 18), (5, 5, 95), cell("orange"))
        m.box((mx, y + 45, mz + 6), (9, 9, 12), cell("white"))
        self.lamp(x, y + 57, z, 3)

    def beam(self, x, z, lean, turn, settings=LightbeamSettings()):
        """A searchlight: pictures of its cone that stand through each other, so that it is soft from all sides."""
        meshes, mx, mz = self.meshes(x, z)
        foot = np.array([mx, self.ground(x, z) + 12, mz])
        ahead = np.array([np.sin(lean) * np.cos(turn), np.cos(lean), np.sin(lean) * np.sin(turn)])
        for side in np.arange(settings.Subdivisions // 2) * 2 * np.pi / settings.Subdivisions:
            aside = np.array([np.cos(side), 0, np.sin(side)]) * settings.RadiusTop
            top = foot + ahead * settings.Length
            meshes["Beams"].face([foot - aside, foot + aside, top + aside, top - aside], (0, 0, 1, 1))

    def write(self, path):
        nodes = []
        for (column, row), meshes in sorted(self.parts.items()):
            filled = {name: mesh for name, mesh in meshes.items() if mesh.parts}
            nodes.append(node(f"Town{column}_{row}", filled, (-(column + 0.5) * PART, 0, (row + 0.5) * PART)))
        used = {name for part in nodes for name in part["meshes"]}
        kinds = {"Houses": material(), "Props": material(), "Lamps": material(alpha="BLEND"), "Beams": material(alpha="BLEND")}
        write_glb(path, nodes, {name: kind for name, kind in kinds.items() if name in used})


def build_villages(name, heights, path):
    """Houses below red roofs; in the desert they are flat. They stand on the ground as the game has it, and none where that is steep. Gives them."""
    land = Town(name)
    for _ in range(3):  # between two points, too
        heights = finer(heights)
    land.height = heights
    for x, z, wide, high, deep, turn in country.houses(name):
        corners = [land.ground(x + aside * np.cos(turn) + ahead * np.sin(turn), z - aside * np.sin(turn) + ahead * np.cos(turn))
                   for aside in (-wide / 2, wide / 2) for ahead in (-deep / 2, deep / 2)]
        middle, lowest, highest = land.ground(x, z), min(corners), max(corners)
        if highest - lowest > STEEP:
            continue
        land.houses.append((x, z, wide, high, deep, turn))
        floor, house = (highest - middle) / 2, Mesh()
        house.box((0, floor - 4, 0), (wide, high * 0.6 + 4, deep), cell("wall"), sides="lrfb")
        if middle + floor - lowest > 2:  # the house would hang over the slope
            house.box((0, floor - 12, 0), (wide, 8, deep), cell("concrete"), sides="lrfb")
        if name == "HM":
            house.box((0, floor + high * 0.6, 0), (wide, 0, deep), cell("concrete"), sides="t")
        else:
            house.box((0, floor + high * 0.6, 0), (wide + 1.5, high * 0.6, deep + 1.5), cell("tiles"), taper=(0.01, 1), sides="lrfb")
        land.stand(x, z, turn, "Props", house)
    land.write(path)
    return land.houses


def build(name, path):
    """Writes the town and gives all houses that the ground shows, also those that are only painted."""
    town, random = Town(name), np.random.default_rng(11)
    bases = shapes.bases(name)

    def is_free(x, z, room=380):
        return all(np.hypot(x - east, z - north) > room for east, north, _ in bases)

    def is_flat(x, z, reach=45):
        around = [town.ground(x + dx, z + dz) for dx in (-reach, 0, reach) for dz in (-reach, 0, reach)]
        return 3 < min(around) and max(around) < 14

    # Quarters are rows of houses with streets between them; higher ones in the middle of the town. Of the lowest only the roofs are painted.
    painted = []
    (west, wide, columns), (south, deep, rows) = QUARTERS
    for u in np.arange(west, -west, wide):
        for v in np.arange(south, 5600, deep):
            x, z, turn = from_streets(u + random.uniform(-4, 4), v + random.uniform(-4, 4))
            middle = np.exp(-(np.hypot(x, z - 3600) / 1300) ** 2)
            is_avenue = (u - west) % (wide * columns) == 0 or (v - south) % (deep * rows) == 0
            if random.random() > 0.25 + 0.9 * middle or is_avenue or KINDS[quarter(u, v)] < PARK or not is_free(x, z) or not is_flat(x, z):
                continue
            size = random.uniform(30, 44), 9 + 7 * random.random() + 85 * middle * random.random() ** 3, random.uniform(34, 54)
            if random.random() > 0.25 + 0.5 * middle:
                painted.append((x, z, size[0], 7, size[2], turn))
            else:
                town.house(x, z, size, turn, random.integers(2) + 2 * (size[1] > 24))
    # Along the quay stand sheds and cranes; piers reach into the bay.
    for x in np.arange(-3000, 3000, 150):
        column = [z for z in np.arange(500, 5000, 12) if town.ground(x, z) > 2]
        if not column or not is_free(x, column[0], 450):
            continue
        quay = column[0]
        if x % 450 < 150:
            town.crane(x, quay + 30)
        else:
            town.shed(x, quay + 60, (95, 16, 46), random.choice(["metal", "brick"]))
        if x % 900 < 150:
            meshes, mx, mz = town.meshes(x + 70, quay - 150)
            meshes["Props"].box((mx, -6, mz), (34, 10, 340), cell("concrete"))
            for along in (-150, -75, 0, 75):
                town.lamp(x + 70, 13, quay - 150 + along, 2.5)
    for x, lean, turn in ((-1500, 0.35, 2.2), (-300, 0.2, 0.4), (700, 0.3, 3.4), (1700, 0.42, 1.2)):
        column = [z for z in np.arange(500, 5000, 12) if town.ground(x, z) > 2]
        town.beam(x, column[0] + 150, lean, turn)
    town.write(path)
    picture()
    beam_picture()
    return town.houses + painted
