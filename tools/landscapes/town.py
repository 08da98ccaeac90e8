"""The harbour's town: quarters of houses, sheds and cranes on the quay, piers with ships' lights, and beams of light at night."""
from typing import NamedTuple

import numpy as np

import shapes
from kit import Mesh, material, node, write_glb
from props import cell

PART = 1500  # metres of each piece, so that only what is in view is drawn


class LightbeamSettings(NamedTuple):
    """The cone of a beam, in metres."""
    RadiusTop: float = 42
    RadiusBottom: float = 4
    Length: float = 900
    Subdivisions: int = 8


class Town:
    def __init__(self, name, seed=5):
        self.random = np.random.default_rng(seed)
        self.height = shapes.ground(name)
        self.parts = {}  # solid, lamps, beams of each square
        self.houses = []  # east, north, width, height, depth

    def ground(self, x, z):
        side = len(self.height)
        column, row = (int(round((v + shapes.SIZE / 2) / shapes.SIZE * side)) % side for v in (x, z))
        return float(self.height[row, column])

    def meshes(self, x, z):
        """Those of the square that has this place, and the place within it. The model's space has x to the left."""
        key = (int(np.floor(x / PART)), int(np.floor(z / PART)))
        meshes = self.parts.setdefault(key, {"Props": Mesh(), "Lamps": Mesh(), "Beams": Mesh()})
        return meshes, -(x - (key[0] + 0.5) * PART), z - (key[1] + 0.5) * PART

    def lamp(self, x, y, z, size=4.0):
        """Lit from all sides: two upright squares through each other."""
        meshes, x, z = self.meshes(x, z)
        for dx, dz in ((size, 0), (0, size)):
            meshes["Lamps"].face([(x - dx, y - size, z - dz), (x + dx, y - size, z + dz), (x + dx, y + size, z + dz), (x - dx, y + size, z - dz)], (0, 0, 1, 1))

    def house(self, x, z, size, wall, roof="roof"):
        meshes, mx, mz = self.meshes(x, z)
        wide, high, deep = size
        self.houses.append((x, z, wide, high, deep))
        y = self.ground(x, z)
        meshes["Props"].box((mx, y - 3, mz), (wide, high + 3, deep), cell(wall), sides="lrfb", taper=(1, 1))
        meshes["Props"].box((mx, y + high - 0.1, mz), (wide, 0.1, deep), cell(roof), sides="t")
        for _ in range(self.random.integers(0, 2)):
            side = self.random.choice([-1, 1])
            self.lamp(x + side * (wide / 2 + 0.5), y + self.random.uniform(2, high), z + self.random.uniform(-0.4, 0.4) * deep, 1.6)

    def crane(self, x, z):
        """A gantry whose arm reaches over the water."""
        meshes, mx, mz = self.meshes(x, z)
        y, m = self.ground(x, z), meshes["Props"]
        for dx in (-9, 9):
            for dz in (-8, 8):
                m.box((mx + dx, y - 2, mz + dz), (2, 44, 2), cell("orange"), sides="lrfb")
        m.box((mx, y + 40, mz), (22, 4, 20), cell("orange"))
        m.box((mx, y + 44, mz - 18), (3, 3, 95), cell("orange"))
        m.box((mx, y + 44, mz + 6), (8, 7, 10), cell("white"))
        m.box((mx, y + 51, mz), (1.5, 20, 1.5), cell("dark"))
        self.lamp(x, y + 72, z, 3)

    def beam(self, x, z, lean, turn, settings=LightbeamSettings()):
        """A searchlight: a cone that fades upwards."""
        meshes, mx, mz = self.meshes(x, z)
        y, ring = self.ground(x, z) + 12, np.linspace(0, 2 * np.pi, settings.Subdivisions + 1)
        top = np.array([np.sin(lean) * np.cos(turn), np.cos(lean), np.sin(lean) * np.sin(turn)]) * settings.Length
        for a, b in zip(ring, ring[1:]):
            low = [np.array([mx + np.cos(t) * settings.RadiusBottom, y, mz + np.sin(t) * settings.RadiusBottom]) for t in (a, b)]
            high = [np.array([mx + np.cos(t) * settings.RadiusTop, y, mz + np.sin(t) * settings.RadiusTop]) + top for t in (a, b)]
            meshes["Beams"].face([low[0], low[1], high[1], high[0]], (0, 0, 1, 1))

    def write(self, path):
        nodes = []
        for (column, row), meshes in sorted(self.parts.items()):
            filled = {name: mesh for name, mesh in meshes.items() if mesh.parts}
            nodes.append(node(f"Town{column}_{row}", filled, (-(column + 0.5) * PART, 0, (row + 0.5) * PART)))
        write_glb(path, nodes, {"Props": material(), "Lamps": material(alpha="BLEND"), "Beams": material(alpha="BLEND")})


def build(name, path):
    """Writes the town and gives its houses."""
    town, random = Town(name), np.random.default_rng(11)
    bases = shapes.bases(name)

    def is_free(x, z, room=380):
        return all(np.hypot(x - east, z - north) > room for east, north, _ in bases)

    def is_flat(x, z, reach=45):
        around = [town.ground(x + dx, z + dz) for dx in (-reach, 0, reach) for dz in (-reach, 0, reach)]
        return 3 < min(around) and max(around) < 14

    # Quarters are rows of houses with streets between them; higher ones in the middle of the town.
    for x in np.arange(-3800, 3800, 70):
        for z in np.arange(1500, 5000, 84):
            px, pz = x + random.uniform(-6, 6), z + random.uniform(-6, 6)
            middle = np.exp(-(np.hypot(px, pz - 3600) / 1300) ** 2)
            if random.random() > 0.10 + 0.45 * middle or x % 350 < 70 or not is_free(px, pz) or not is_flat(px, pz):
                continue
            high = random.uniform(9, 18) + 75 * middle * random.random() ** 2
            town.house(px, pz, (random.uniform(26, 42), high, random.uniform(26, 46)), random.choice(["wall", "wall", "concrete", "brick"]))
    # Along the quay stand sheds and cranes; piers reach into the bay.
    for x in np.arange(-3000, 3000, 150):
        column = [z for z in np.arange(500, 5000, 12) if town.ground(x, z) > 2]
        if not column or not is_free(x, column[0], 450):
            continue
        quay = column[0]
        if x % 450 < 150:
            town.crane(x, quay + 30)
        else:
            town.house(x, quay + 60, (95, 16, 46), random.choice(["metal", "brick"]), "metal")
        if x % 900 < 150:
            meshes, mx, mz = town.meshes(x + 70, quay - 150)
            meshes["Props"].box((mx, -6, mz), (34, 10, 340), cell("concrete"))
            for along in (-150, -75, 0, 75):
                town.lamp(x + 70, 13, quay - 150 + along, 2.5)
    for x, lean, turn in ((-1500, 0.35, 2.2), (-300, 0.2, 0.4), (700, 0.3, 3.4), (1700, 0.42, 1.2)):
        column = [z for z in np.arange(500, 5000, 12) if town.ground(x, z) > 2]
        town.beam(x, column[0] + 150, lean, turn)
    town.write(path)
    return town.houses
