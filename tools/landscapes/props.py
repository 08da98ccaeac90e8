#!/usr/bin/python3 -B
"""Things that stand on the ground or float, in content/props/: buildings, batteries and warships.

Batteries: "Horizontal" turns about y, "Vertical" about x, fire leaves along z. Parts that turn have their origin on the axis.
"""
import sys
from pathlib import Path

import numpy as np

sys.path.append(str(Path(__file__).resolve().parent.parent))
import kit
from kit import Mesh, colour, fractal, material, node, save, step, write_glb

kit.OUT = kit.CONTENT / "props"

SIZE, CELL = 512, 64
# name: column, row, columns, rows, colour, kind of drawing
CELLS = {
    "hull": (0, 5, 8, 1, "#8A97A3", "hull"), "cabin": (0, 6, 4, 1, "#A3B0BB", "cabin"), "boot": (4, 0, 1, 1, "#2B3036", "plain"), "keel": (5, 0, 1, 1, "#7A3230", "plain"),
    "deck": (6, 0, 2, 1, "#5C666E", "plates"),
    "house": (0, 1, 2, 1, "#9EABB6", "plates"), "bridge": (2, 1, 2, 1, "#9EABB6", "windows"), "dark": (4, 1, 1, 1, "#30373E", "plain"),
    "metal": (5, 1, 1, 1, "#7C8790", "plates"), "cells": (6, 1, 2, 1, "#6C777F", "cells"),
    "pad": (0, 2, 2, 2, "#59636B", "pad"), "wall": (2, 2, 2, 1, "#B9B2A3", "windows"), "concrete": (4, 2, 2, 1, "#A8A296", "plates"),
    "roof": (6, 2, 1, 1, "#6F6A62", "plain"), "white": (7, 2, 1, 1, "#DCE2E6", "plain"),
    "stack": (2, 3, 1, 2, "#A8A296", "bands"), "glass": (3, 3, 1, 1, "#2C4A60", "glass"), "camo": (4, 3, 2, 1, "#66705A", "camo"),
    "missile": (6, 3, 1, 1, "#E4E6E6", "tip"), "dish": (7, 3, 1, 1, "#C9D1D6", "grid"), "brick": (3, 4, 2, 1, "#93654F", "plates"),
    "orange": (5, 4, 1, 1, "#E07A1C", "plain"), "mast": (6, 4, 1, 1, "#B7C1C9", "grid"),
    "tiles": (7, 4, 1, 1, "#B85A40", "plates"),
    # The part of the hull with each ship's number, which reads the same from both sides.
    "Frigate": (4, 6, 1, 1, "#8A97A3", "101"), "Destroyer": (5, 6, 1, 1, "#8A97A3", "181"), "LightCruiser": (6, 6, 1, 1, "#8A97A3", "818"),
    "HeavyCruiser": (7, 6, 1, 1, "#8A97A3", "808"),
}
BOW = 6  # the place of that part among the eight of a hull


def cell(name, inset=1.5):
    x, y, w, h, _, _ = CELLS[name]
    return ((x * CELL + inset) / SIZE, (y * CELL + inset) / SIZE, ((x + w) * CELL - inset) / SIZE, ((y + h) * CELL - inset) / SIZE)


def draw(w, h, tint, kind, seed, number=""):
    """One cell of the picture: a worn surface, darker below, with what its kind adds."""
    if kind.isdigit():
        return draw(8 * w, h, tint, "hull", 0, kind)[:, BOW * w:(BOW + 1) * w]
    x, y = np.meshgrid(np.arange(w) + 0.5, np.arange(h) + 0.5)
    tone = (0.97 + 0.10 * fractal(x / 24, y / 24, 4, seed)) * (1.06 - 0.20 * y / h)
    out = tone[..., None] * colour(tint)

    def lay(mask, other):
        nonlocal out
        out = out + (colour(other) * tone[..., None] - out) * np.clip(mask, 0, 1)[..., None]
    if kind == "plates":
        lay(((x % 32 < 1) | (y % 21 < 1)) * 0.20, "#1C2228")
    if kind in ("hull", "cabin"):
        random = np.random.default_rng(seed)
        lay((y % 13 < 1) * 0.14 + (x % 64 < 1) * 0.10, "#1C2228")
        lay(step(h * 0.75, h, y) * 0.35, "#30363C")
        for start, top, long in random.uniform((0, 0.1, 0.2), (w, 0.5, 0.8), (w // 14, 3)):  # rust runs down
            lay(step(1.6, 0, np.abs(x - start)) * step(0, 0.04, y / h - top) * np.clip(1 - (y / h - top) / long, 0, 1) * 0.35, "#7A5238")
    if kind == "hull":  # from stern to bow
        port = np.hypot((x - 6) % 12 - 6, y - h * 0.36)
        inside = (x > 66) & (x < 366)
        lay((port < 2.6) * inside * 0.5, "#DCE6EC")
        lay((port < 1.8) * inside, "#1E2C38")
        lay((y < 2) * 0.6, "#D4DDE3")
        for i, sign in enumerate(number):
            for row, bits in enumerate({"8": "755575557", "0": "755555557", "1": "222222222"}[sign]):
                for column in range(3):
                    if int(bits) >> column & 1:
                        left, top = w * 0.765 + i * 15 + column * 4, h * 0.2 + row * 3
                        lay((x > left + 1) & (x < left + 6) & (y > top + 1) & (y < top + 5), "#3A444C")
                        lay((x > left) & (x < left + 4) & (y > top) & (y < top + 3), "#F0F4F6")
    if kind == "cabin":
        lay((y < 3) * 0.5, "#DCE4E9")
        for left, wide, top, high, tint in ((24, 15, .42, .52, "#6E7B86"), (152, 15, .42, .52, "#6E7B86"), (60, 26, .30, .24, "#4A555E"), (206, 20, .26, .30, "#4A555E")):
            box = (x > left) & (x < left + wide) & (y > h * top) & (y < h * (top + high))
            lay(box, "#2C343B")
            lay(box & (x > left + 1.5) & (x < left + wide - 1) & (y > h * top + 1.5) & ((y % 4 < 2) | (wide < 16)), tint)
        port = np.hypot((x - 9) % 18 - 9, y - h * 0.30)
        inside = (x > 99) & (x < 151) | (x > 171) & (x < 204)
        lay((port < 4.4) * inside * 0.6, "#E2EAEF")
        lay((port < 3.2) * inside, "#1E2C38")
        lay((np.abs(x - 238) < 5) & ((np.abs(np.abs(x - 238) - 4) < 1) | (y % 6 < 1.5)), "#3A444C")  # a ladder
        lay((np.abs(y - h * 0.16) < 1) * 0.5, "#3A444C")
    if kind == "windows":
        lay(((np.abs(y - h * 0.34) < h * 0.13) & (x % 13 > 2.5)) * 1.0, "#22384A")
        lay(((np.abs(y - h * 0.26) < 2) & (x % 13 > 2.5)) * 0.8, "#7FA6BE")
        lay((np.abs(y - h * 0.78) < 1) * 0.3, "#1C2228")
    if kind == "cells":
        lay(((x % 16 < 2) | (y % 16 < 2)) * 0.75, "#2A3036")
    if kind == "pad":
        r = np.hypot(x - w / 2, y - h / 2)
        lay((np.abs(r - w * 0.36) < 2) | ((np.abs(x - w / 2) < 1.5) & (r < w * 0.47)) | ((np.abs(y - h / 2) < 1.5) & (r < w * 0.12)), "#E6EAEC")
    if kind == "bands":
        lay((y % 44 < 20) * (y < 66), "#A8503C")
    if kind == "glass":
        lay(step(0.3, 0.7, (x + y) % 40 / 40) * 0.35, "#9CC6DA")
    if kind == "camo":
        lay(fractal(x / 22 + 9, y / 22 + 9, 3, 8) > 0.10, "#475240")
        lay(fractal(x / 20 + 30, y / 20 + 30, 3, 9) > 0.24, "#8B8768")
    if kind == "tip":
        lay((y < h * 0.16) * 1.0, "#E07A1C")
        lay((np.abs(y - h * 0.6) < 2) * 1.0, "#30373E")
    if kind == "grid":
        lay(((x % 8 < 1.4) | (y % 8 < 1.4)) * 0.55, "#39434B")
    return out


def picture():
    atlas = np.full((SIZE, SIZE, 3), 0.4)
    for i, (x, y, w, h, tint, kind) in enumerate(CELLS.values()):
        atlas[y * CELL:(y + h) * CELL, x * CELL:(x + w) * CELL] = draw(w * CELL, h * CELL, tint, kind, i * 7)
    save("Paint/Props.png", atlas, 256)


def grown(n, size):
    """The node and all below it, so many times as large."""
    meshes = {}
    for name, mesh in n["meshes"].items():
        meshes[name] = Mesh()
        meshes[name].parts = [(position * size, normal, uv) for position, normal, uv in mesh.parts]
    return node(n["name"], meshes, np.multiply(n["at"], size), [grown(child, size) for child in n["children"]])


def finish(name, nodes, size=1):
    write_glb(f"{name}.glb", [grown(n, size) for n in nodes], {"Props": material(), **{"Cover": material() for n in nodes for child in n["children"] if child["name"] == "Cover"}})


def part(name, mesh, at=(0, 0, 0), children=()):
    return node(name, {"Props": mesh} if mesh.parts else None, at, children)


def cover(*bands):
    """Bands around a building that show whose it is: they are white, to be tinted."""
    mesh = Mesh()
    for centre, size in bands:
        mesh.box(centre, size, cell("white"), sides="lrfb")
    return node("Cover", {"Cover": mesh})


# ---- buildings --------------------------------------------------------------------------------------------------------

def tower():
    m = Mesh()
    m.box((0, -2, 0), (22, 7, 16), cell("wall"))
    m.box((0, 5, 0), (23, 0.8, 17), cell("roof"), sides="lrfbtu")
    m.tube((0, 5.8, 0), (0, 27, 0), (3.2, 2.5), 8, cell("concrete"))
    m.tube((0, 27, 0), (0, 29.5, 0), (2.5, 5.6), 8, cell("concrete"), smooth=False)
    m.tube((0, 29.5, 0), (0, 33, 0), (5.2, 6.2), 8, cell("glass"), smooth=False)
    m.tube((0, 33, 0), (0, 34, 0), (6.9, 6.5), 8, cell("white"), "se", smooth=False)
    m.box((1.5, 34, 1), (0.25, 7, 0.25), cell("stack"))
    m.box((-1.5, 34, -1), (1.8, 1.4, 1.8), cell("metal"))
    finish("Tower", [part("Tower", m, children=[cover(((0, 3.9, 0), (22.2, 0.9, 16.2)), ((0, 21, 0), (6.2, 1.6, 6.2)))])], 2.4)


def radar():
    m, dish = Mesh(), Mesh()
    m.box((0, -2, 0), (14, 7, 11), cell("concrete"))
    m.box((5, 5, 0), (3, 2, 4), cell("metal"))
    m.tube((0, 5, 0), (0, 13, 0), (2.8, 1.5), 8, cell("concrete"), "e")
    dish.box((0, 0, 0), (2.4, 1.4, 2.4), cell("dark"))
    bowl(dish, (0, 4.8, 0.4), 6.6, 2.2, 14)
    dish.tube((0, 4.8, 0.2), (0, 4.8, 5), (0.14, 0.14), 4, cell("dark"))
    dish.box((0, 4.45, 4.9), (0.8, 0.8, 0.9), cell("orange"), sides="lrfbtu")
    finish("Radar", [part("Radar", m, children=[part("Dish", dish, (0, 13, 0)), cover(((0, 3.6, 0), (14.2, 0.9, 11.2)))])], 3)


def bowl(mesh, centre, radius, depth, count):
    """A dish that looks along z, seen from both sides."""
    rings = [(0.0, 0.0), (0.5, 0.25), (1.0, 1.0)]
    turn = np.linspace(0, 2 * np.pi, count + 1)

    def point(t, ring):
        return np.asarray(centre) + (np.cos(t) * radius * ring[0], np.sin(t) * radius * ring[0] * 0.8, depth * ring[1])
    for a, b in zip(turn, turn[1:]):
        for low, high in zip(rings, rings[1:]):
            corners = [point(a, low), point(b, low), point(b, high), point(a, high)]
            if low[0] == 0:
                corners = corners[1:]
            mesh.face(corners[::-1], cell("dish"))
            mesh.face([c - (0, 0, 0.15) for c in corners], cell("metal"))


def chimney():
    m = Mesh()
    m.box((0, -2, -14), (26, 13, 18), cell("brick"))
    m.box((0, 11, -14), (27, 0.8, 19), cell("roof"), sides="lrfbtu")
    for x in (-8, 0, 8):
        m.box((x, 11.8, -14), (4.5, 2.4, 14), cell("metal"), taper=(0.5, 1))
    left, top, right, bottom = cell("stack")
    bands = (left * 0.55 + right * 0.45, top, left * 0.45 + right * 0.55, bottom)  # narrow, or they would blur into each other from far away
    for x, high in ((-6, 46), (6, 38)):
        m.tube((x, -2, 3), (x, high, 3), (4.0, 3.0), 10, bands)
        m.tube((x, high, 3), (x, high + 1.2, 3), (3.4, 3.4), 10, cell("dark"), "e")
    m.tube((14, -2, 4), (14, 8, 4), (4.4, 4.4), 12, cell("white"), "e")
    finish("Chimney", [part("Chimney", m, children=[cover(((0, 8.6, -14), (26.2, 1.4, 18.2)), ((14, 5, 4), (9, 1.2, 9)))])], 2.2)


# What stands in a base: to the right and ahead of its middle, seen by one who looks at the other base. Buildings, cannons, missiles.
BASE = {1: (-105, -30), 2: (105, -30), 3: (-190, 110), 4: (190, 110), 5: (-60, 170), 6: (60, 170)}


def yard():
    """The paved ground of a base with a runway, huts, tanks and trucks; it lies a little above the land."""
    m, random = Mesh(), np.random.default_rng(12)

    def slab(x, z, wide, deep, area, high=0.3):  # the model's x points to the left
        m.box((-x, -2, z), (wide, 2 + high, deep), cell(area), taper=(1, 1))
    for x in range(-220, 221, 55):  # the runway lies across, behind the batteries
        slab(x, 62, 55, 30, "deck", 0.5)
        slab(x, 62, 22, 1.4, "white", 0.62)
    for side in (-1, 1):
        slab(side * 232, 62, 5, 24, "white", 0.62)
    for number, (x, z) in BASE.items():
        wide = 88 if number < 3 else 26
        slab(x, z - (0 if number < 3 else 0), wide, wide, "concrete" if number < 3 else "pad", 0.4)
        slab(x, (z + 62) / 2, 9, abs(z - 62), "roof", 0.35)
    for x, z, wide, high, deep, wall in ((-20, -60, 34, 9, 16, "wall"), (22, -62, 30, 7, 14, "brick"), (-2, -100, 44, 12, 22, "metal"), (-165, 20, 20, 6, 12, "wall"),
                                         (165, 18, 20, 6, 12, "concrete"), (160, -60, 36, 13, 24, "metal"), (-168, -58, 30, 10, 24, "camo")):
        m.box((-x, -1, z), (wide, high + 1, deep), cell(wall), sides="lrfb")
        m.box((-x, high, z), (wide + 1.5, 1, deep + 1.5), cell("roof"))
    for x, z in ((48, -98), (60, -98), (54, -110)):
        m.tube((-x, -1, z), (-x, 8, z), (5, 5), 10, cell("white"), "e")
    for _ in range(14):
        x, z = random.uniform(-200, 200), random.choice([30, 40, 88, -20])
        m.box((-x, 0.3, z), (3, 3, 7), cell(random.choice(["camo", "orange", "metal"])))
    finish("Yard", [part("Yard", m)])


# ---- batteries --------------------------------------------------------------------------------------------------------

def battery(name, skin, turret, top):
    """Base, turning part and what it carries; the one for ships stands on the deck without a base."""
    base = Mesh()
    if skin == "camo":
        base.tube((0, -1.5, 0), (0, 0.9, 0), (3.6, 3.2), 12, cell("concrete"), "e")
    turret.tube((0, 0, 0), (0, 0.4, 0), (2.3, 2.2), 12, cell("dark"), "e")
    high = 0.9 if skin == "camo" else 0
    finish(name, [node("Battery", children=([part("Base", base)] if base.parts else []) + [part("Horizontal", turret, (0, high, 0), [top])])], 2 if skin == "camo" else 1.5)


def guns(name, skin):
    turret, barrels = Mesh(), Mesh()
    turret.box((0, 0.4, -0.5), (3.4, 2.3, 4.6), cell(skin), taper=(0.72, 0.62), shift=-0.3)
    turret.box((-0.95, 2.7, -1.2), (0.7, 0.6, 0.9), cell("metal"))
    turret.box((0.8, 2.7, -0.7), (0.5, 0.35, 0.5), cell("dark"))
    barrels.box((0, -0.6, 0.1), (1.9, 1.2, 1.4), cell("metal"), sides="lrfbtu")
    for x in (-0.5, 0.5):
        barrels.tube((x, 0, 0.7), (x, 0, 5.6), (0.19, 0.13), 7, cell("dark"))
        barrels.tube((x, 0, 5.4), (x, 0, 6.1), (0.24, 0.24), 7, cell("dark"), "e")
    battery(name, skin, turret, part("Vertical", barrels, (0, 1.5, 1.5), [node("Muzzle", at=(0, 0, 6.2))]))


def missiles(name, skin):
    turret, rails, missile = Mesh(), Mesh(), Mesh()
    turret.box((0, 0.4, -0.8), (1.6, 1.9, 2.2), cell(skin), taper=(0.8, 0.7))
    for x in (-1.25, 1.25):
        turret.box((x, 0.4, 0), (0.45, 2.2, 1.6), cell(skin), taper=(1, 0.5))
    rails.box((0, -0.45, 0.2), (1.9, 0.5, 5.4), cell("metal"), sides="lrfbtu")
    for x in (-0.6, 0.6):
        rails.box((x, 0.05, 0.2), (0.16, 0.18, 5.4), cell("dark"))
        rocket(missile, (x, 0.48, 0))
    battery(name, skin, turret, part("Vertical", rails, (0, 2.4, 0), [part("Missile", missile), node("Muzzle", at=(0, 0.5, 3.6))]))


def rocket(mesh, at):
    x, y, z = at
    mesh.tube((x, y, z - 2.5), (x, y, z + 2.1), (0.24, 0.24), 8, cell("missile"), "s")
    mesh.tube((x, y, z + 2.1), (x, y, z + 3.1), (0.24, 0.02), 8, cell("orange"))
    for way, along in ((1, -2.2), (-1, -2.2), (1, 0.4), (-1, 0.4)):
        mesh.box((x + way * 0.42, y - 0.03, z + along), (0.5, 0.06, 0.6), cell("dark"), sides="lrfbtu")
        mesh.box((x, y + (0.22 if way > 0 else -0.62), z + along), (0.06, 0.4, 0.6), cell("dark"))


# ---- flags ------------------------------------------------------------------------------------------------------------

FLAGS = {"FlagRed": ("#C8322B", "#F6D9A0"), "FlagBlue": ("#2466C4", "#DDEBFA")}


def flag():
    """A flag as planes carry it; it stands ten times as large at its base. The cloth waves away from the pole along x."""
    pole, cloth = Mesh(), Mesh()
    pole.tube((0, 0, 0), (0, 5.2, 0), (0.07, 0.05), 6, cell("white"))
    pole.tube((0, 5.2, 0), (0, 5.4, 0), (0.14, 0.05), 6, cell("orange"), "se", smooth=False)
    pole.tube((0, 0, 0), (0, 0.25, 0), (0.5, 0.32), 8, cell("metal"), "e", smooth=False)
    across = np.linspace(0, 1, 9)
    wave = 0.22 * np.sin(across * 7.5) * across
    for a, b, u, v in zip(across, across[1:], wave, wave[1:]):
        low, high = 2.9 - 0.12 * across[int(a * 8)], 5.1
        corners = [(a * 3.3, low, u), (b * 3.3, low - 0.015, v), (b * 3.3, high - 0.1 * b, v), (a * 3.3, high - 0.1 * a, u)]
        cloth.face(corners, (a, 0, b, 1))
        cloth.face(corners[::-1], (b, 1, a, 0))
    top = part("Flag", pole, children=[node("Cloth", {"FlagBlue": cloth}), node("FlagTop", at=(0, 5.4, 0))])
    write_glb("FlagPole.glb", [top], {"Props": material(), "FlagBlue": material()})
    for name, (ground, sign) in FLAGS.items():
        x, y = np.meshgrid(np.linspace(-1.5, 1.5, 192), np.linspace(-1, 1, 128))
        wing = (np.abs(y + 0.55 - np.abs(x) * 0.75) < 0.17) & (np.abs(x) < 0.95) | (np.abs(y - 0.02 - np.abs(x) * 0.75) < 0.11) & (np.abs(x) < 0.6)
        rim = (np.abs(x) > 1.4) | (np.abs(y) > 0.88)
        shade = 0.9 + 0.12 * np.sin((x + 1.5) / 3 * 7.5 + 0.6)
        save(f"Paint/{name}.png", np.where((wing | rim)[..., None], colour(sign), colour(ground)) * shade[..., None], 32)


def flag_base():
    """Where a flag is at home, high in the air: a ring to fly through and a column of light, both white, to be tinted."""
    ring, beam = Mesh(), Mesh()
    turn = np.linspace(0, 2 * np.pi, 25)
    for a, b in zip(turn, turn[1:]):
        def at(angle, radius, high):
            return np.cos(angle) * radius, high, np.sin(angle) * radius
        for inner, outer, low, high in ((34, 42, 0, 0), (42, 42, -5, 5)):
            corners = [at(a, inner, low), at(b, inner, low), at(b, outer, high), at(a, outer, high)]
            ring.face(corners, (0, 0.0, 1, 0.5))
        beam.face([at(a, 11, -260), at(b, 11, -260), at(b, 11, 260), at(a, 11, 260)], (0, 0, 1, 1))
    write_glb("FlagBase.glb", [node("FlagBase", children=[node("Ring", {"Light": ring}), node("Beam", {"Light": beam})])], {"Light": material()})
    x, y = np.meshgrid(np.linspace(0, 1, 8), np.linspace(-1, 1, 128))
    save("Paint/Light.png", np.stack([np.ones_like(x)] * 3 + [0.32 * np.cos(y * np.pi / 2) ** 1.5 + 0 * x], -1))


# ---- warships ---------------------------------------------------------------------------------------------------------

# place along the ship, half width of the deck, half width at the water, height of the deck: of a hull that is 126 metres long
HULL = np.array([(-62, 6.4, 5.4, 5.0), (-50, 7.4, 6.8, 5.0), (-30, 8.0, 7.6, 5.2), (-5, 8.2, 7.8, 5.5), (18, 7.8, 6.9, 6.0), (34, 6.6, 4.9, 6.7),
                 (47, 4.6, 2.6, 7.5), (57, 2.2, 0.7, 8.3), (64, 0.12, 0.05, 9.0)])

# How many times as long, wide and high as that hull; then what stands on the deck: kind, place along the ship, size. Each is larger than the
# last and has more mounts. "gun" and "missile" stand on the deck, "high" guns fire over the one before them.
SHIPS = {
    "Frigate": ((1.35, 1.25, 1.2), [
        ("gun", 56, 1), ("missile", 38, 1), ("bridge", 14, 1.25), ("funnel", -10, 1.2), ("house", -36, 1.2), ("high gun", -40, 1.2), ("pad", -68, 1.2)]),
    "Destroyer": ((1.7, 1.5, 1.35), [
        ("gun", 72, 1.1), ("high gun", 56, 1), ("missile", 38, 1.2), ("bridge", 12, 1.5), ("funnel", -16, 1.4), ("funnel", -38, 1.3), ("house", -58, 1.3),
        ("high missile", -58, 1.1), ("gun", -80, 1.1)]),
    "LightCruiser": ((2.05, 1.8, 1.55), [
        ("gun", 88, 1.25), ("high gun", 69, 1.1), ("missile", 49, 1.2), ("tower", 20, 1.5), ("missile", -4, 1.2), ("funnel", -24, 1.7), ("funnel", -50, 1.5),
        ("house", -74, 1.4), ("high gun", -74, 1.2), ("missile", -92, 1.2), ("gun", -107, 1.2)]),
    "HeavyCruiser": ((2.5, 2.2, 1.8), [
        ("gun", 108, 1.6), ("high gun", 85, 1.4), ("missile", 64, 1.4), ("tower", 32, 2.0), ("side gun", 4, 1.0), ("funnel", -22, 2.2), ("side missile", -44, 1.2),
        ("bridge", -68, 1.4), ("high gun", -94, 1.4), ("gun", -118, 1.6)]),
}


def stations(size):
    return HULL * np.array([size[0], size[1], size[1], size[2]])


def hull(m, body, bow):
    """Sides in three bands (plates, waterline, keel), deck and stern."""
    last = body[-1][0]

    def section(z, deck, water, high):
        rake = 0.056 * last * step(0.47 * last, last, z)  # the bow leans forward
        return [(deck, high, z), (water, 0.9, z - rake), (water * 0.99, -0.8, z - rake * 1.1), (water * 0.55, -5, z - rake * 1.4)]
    left, top, right, bottom = cell("hull")
    for i, (a, b) in enumerate(zip(body, body[1:])):
        pa, pb = section(*a), section(*b)
        for k, name in enumerate(("hull", "boot", "keel")):
            area = cell(name)
            if name == "hull":
                u = [left + (right - left) * j / (len(body) - 1) for j in (i, i + 1)]
                area = cell(bow) if i == BOW else (u[0], top, u[1], bottom)
            for side in (1, -1):
                corners = [np.multiply(p, (side, 1, 1)) for p in (pb[k + 1], pa[k + 1], pa[k], pb[k])]
                m.face(corners if side > 0 else [corners[1], corners[0], corners[3], corners[2]], area)
        m.face([(-a[1], a[3], a[0]), (-b[1], b[3], b[0]), (b[1], b[3], b[0]), (a[1], a[3], a[0])], cell("deck"))
        for side in (-1, 1):  # a low wall along the deck's edge
            wall = [(side * s * 0.985, h + up, z) for (z, s, _, h), up in ((a, 0), (b, 0), (b, 1.0), (a, 1.0))]
            m.face(wall, cell("house"))
            m.face(wall[::-1], cell("house"))
    s = section(*body[0])
    for k, name in enumerate(("hull", "boot", "keel")):
        (px, py, pz), (qx, qy, qz) = s[k], s[k + 1]
        m.face([(qx, qy, qz), (-qx, qy, qz), (-px, py, pz), (px, py, pz)], cell(name))


class Deck:
    """What stands on a ship, each thing at its place along it."""

    def __init__(self, mesh, body):
        self.mesh, self.body, self.nodes, self.count, self.high = mesh, body, [], {"Gun": 0, "Missile": 0}, 0

    def at(self, z):
        return float(np.interp(z, self.body[:, 0], self.body[:, 3]))

    def half(self, z):
        return float(np.interp(z, self.body[:, 0], self.body[:, 1]))

    def box(self, z, y, size, area, taper=(0.92, 0.95), x=0, **more):
        if area == "cabin":  # its doors are in the walls
            self.mesh.box((x, y, z), size, cell("house"), taper=taper, sides="t", **more)
            more["sides"] = "lrfb"
        self.mesh.box((x, y, z), size, cell(area), taper=taper, **more)

    def mount(self, kind, x, y, z, size):
        """A round foot, and a node where the turret goes."""
        self.mesh.tube((x, y - 0.6, z), (x, y + 1.1, z), (4.3 * size, 4.0 * size), 12, cell("metal"), "e")
        self.nodes.append(node(f"{kind}{self.count[kind]}", at=(x, y + 1.1, z)))
        self.count[kind] += 1

    def gun(self, z, size):
        self.mount("Gun", 0, self.at(z), z, size)

    def high_gun(self, z, size, kind="Gun"):
        y = self.at(z)
        self.box(z, y - 0.5, (10.5 * size, 5.2 * size + 0.5, 11 * size), "cabin")
        self.mount(kind, 0, y + 5.2 * size, z, size)

    def high_missile(self, z, size):
        self.high_gun(z, size, "Missile")

    def missile(self, z, size):
        y = self.at(z)
        self.box(z, y - 0.5, (11 * size, 2.6, 12 * size), "cells")
        self.mount("Missile", 0, y + 2.1, z, size * 0.8)

    def side_gun(self, z, size, kind="Gun"):
        for side in (-1, 1):
            x, y = side * self.half(z) * 0.72, self.at(z)
            self.mesh.box((x, y - 0.5, z), (8 * size, 3.5, 9 * size), cell("house"), taper=(0.9, 0.9))
            self.mount(kind, x, y + 3, z, size * 0.8)

    def side_missile(self, z, size):
        self.side_gun(z, size, "Missile")

    def house(self, z, s):
        y, w = self.at(z), self.half(z) * 1.72
        self.box(z, y - 0.5, (w, 5.2 * s, 17 * s), "cabin")
        for side in (-1, 1):
            self.boats(side * w * 0.46, y + 4.8 * s, z, s)

    def boats(self, x, y, z, s):
        for ahead in (-4 * s, 4 * s):
            self.mesh.tube((x, y + 1, z + ahead - 2.6 * s), (x, y + 1, z + ahead + 2.6 * s), (0.85 * s, 0.85 * s), 7, cell("orange"), "se")
            self.box(z + ahead, y - 0.2, (0.4 * s, 0.8 * s, 3 * s), "dark", (1, 1), x)

    def pad(self, z, s):
        y, w = self.at(z) + 0.12, self.half(z) * 0.93
        self.mesh.face([(-w, y, z - w), (-w, y, z + w), (w, y, z + w), (w, y, z - w)], cell("pad"))
        helicopter(self.mesh, (0, y, z + 1), s)

    def bridge(self, z, s):
        y, w = self.at(z), self.half(z) * 1.75
        self.box(z, y - 0.5, (w, 4.7 * s, 17 * s), "cabin", (0.90, 0.95))
        self.box(z + s, y + 4.2 * s, (w * 0.86, 3.6 * s, 11 * s), "bridge", (0.90, 0.86), shift=-0.4 * s)
        self.box(z, y + 7.8 * s, (w * 0.7, 2.2 * s, 7 * s), "house", (0.8, 0.8))
        for side in (-1, 1):
            self.box(z + 3 * s, y + 4.2 * s, (3.4 * s, 1.2 * s, 3 * s), "house", (1, 1), side * w * 0.47, sides="lrfbtu")
            self.mesh.tube((side * w * 0.3, y + 10 * s, z - 2.4 * s), (side * w * 0.3, y + 11.8 * s, z - 2.4 * s), (0.95 * s, 0.85 * s), 8, cell("white"), "e")
        self.mast(z - s, y + 10 * s, s)

    def tower(self, z, s):
        """A tall bridge in storeys, as the largest ships have."""
        y, w = self.at(z), self.half(z) * 1.5
        self.box(z, y - 0.5, (w, 5 * s, 20 * s), "cabin")
        for floor, (wide, deep) in enumerate(((0.72, 13), (0.62, 11), (0.54, 9))):
            self.box(z - floor * s * 0.5, y + (4.5 + floor * 4.2) * s, (w * wide, 4.2 * s, deep * s), "bridge", (0.93, 0.90), shift=-0.3 * s)
            self.box(z - floor * s * 0.5, y + (8.5 + floor * 4.2) * s, (w * wide + 1.4 * s, 0.5 * s, deep * s), "dark", (1, 1), sides="lrfbtu")
        self.mast(z - 2.5 * s, y + 17.5 * s, s)
        for side in (-1, 1):
            self.boats(side * w * 0.44, y + 4.5 * s, z - 6 * s, s * 0.9)

    def mast(self, z, y, s):
        self.box(z, y, (3.6 * s, 9 * s, 3.6 * s), "mast", (0.42, 0.42))
        self.box(z, y + 5.8 * s, (8.6 * s, 0.4 * s, 0.6 * s), "metal", (1, 1), sides="lrfbtu")
        self.box(z + 0.6 * s, y + 3 * s, (5.4 * s, 0.4 * s, 0.6 * s), "metal", (1, 1), sides="lrfbtu")
        self.box(z, y + 9 * s, (0.4 * s, 6 * s, 0.4 * s), "stack", (0.5, 0.5))
        dish = Mesh()
        dish.box((0, 0, 0), (0.6 * s, 1.0 * s, 0.6 * s), cell("dark"))
        dish.box((0, 0.9 * s, 0), (5.6 * s, 1.7 * s, 0.6 * s), cell("dish"), sides="lrfbtu")
        self.nodes.append(part("Radar", dish, (0, y, z + 3.6 * s)))

    def funnel(self, z, s):
        y, w = self.at(z), self.half(z) * 1.6
        self.box(z, y - 0.5, (w, 4.2 * s, 14 * s), "cabin")
        self.box(z, y + 3.7 * s, (6.2 * s, 7.2 * s, 8 * s), "house", (0.78, 0.74), shift=-1.2 * s)
        self.box(z - 1.2 * s, y + 10.9 * s, (5.0 * s, 1.3 * s, 6 * s), "dark", (1, 1))
        for side in (-1, 1):
            self.mesh.tube((side * w * 0.38, y + 3.7 * s, z + 5 * s), (side * w * 0.38, y + 5 * s, z + 5 * s), (0.9 * s, 0.9 * s), 6, cell("dark"), "e")
            for ahead in (-3, 0, 3):
                self.mesh.tube((side * w * 0.45, y + 4.1 * s, z + ahead * s - 0.9), (side * w * 0.45, y + 4.1 * s, z + ahead * s + 0.9), (0.5 * s, 0.5 * s), 6,
                               cell("white"), "se")


def helicopter(m, at, s=1):
    x, y, z = at
    m.tube((x, y + 1.7 * s, z - 2.2 * s), (x, y + 1.7 * s, z + 1.6 * s), (1.05 * s, 1.15 * s), 8, cell("house"), "s")
    m.tube((x, y + 1.7 * s, z + 1.6 * s), (x, y + 1.45 * s, z + 3.4 * s), (1.15 * s, 0.35 * s), 8, cell("glass"), "e")
    m.tube((x, y + 2.0 * s, z - 2.0 * s), (x, y + 2.4 * s, z - 7.0 * s), (0.62 * s, 0.18 * s), 6, cell("house"), "e")
    m.box((x, y + 2.2 * s, z - 7.0 * s), (0.14 * s, 1.9 * s, 1.1 * s), cell("orange"), taper=(1, 0.6), shift=-0.4 * s)
    for side in (-1, 1):
        m.box((x + side * 1.0 * s, y, z + 0.3 * s), (0.22 * s, 0.6 * s, 0.7 * s), cell("dark"))
        m.box((x + side * 3.3 * s, y + 3.3 * s, z - 0.4 * s + side * 1.2 * s), (5.4 * s, 0.09 * s, 0.5 * s), cell("dark"), sides="lrfbtu")
    m.box((x, y + 2.7 * s, z - 0.4 * s), (1.0 * s, 0.7 * s, 2.2 * s), cell("metal"), taper=(0.7, 0.7))


def wake(size):
    """The foam around a hull and behind it is a flat sheet; the node is hidden when the ship sinks."""
    ahead, behind, side = 68 * size[0], -168 * size[0], 24 * size[1]
    mesh = Mesh()
    mesh.face([(side, 0, behind), (-side, 0, behind), (-side, 0, ahead), (side, 0, ahead)], (0, 0, 1, 1))
    return node("WaterWave", {"Foam": mesh}, (0, 0.6, 0))


def foam():
    x, z = np.meshgrid(np.abs(np.linspace(-24, 24, 128)), np.linspace(68, -168, 512))
    half = np.interp(z, HULL[:, 0], HULL[:, 2]) * (z < 61)
    back = np.clip(60 - z, 0, None)
    churn = 0.62 + 0.75 * fractal(np.linspace(0, 9, 128)[None] + 0 * z, z / 7 + 40, 5, 3)
    skin = np.exp(-((x - half) / 1.3) ** 2) * (z > -64) * step(61, 56, z) * 0.9
    bow = np.exp(-((x - 1.0 - back * 0.175) / (0.9 + back * 0.016)) ** 2) * np.exp(-back / 85) * step(0, 4, back)
    trail = np.exp(-(x / (5.5 + np.clip(-62 - z, 0, None) * 0.05)) ** 4) * (z < -58) * np.exp((z + 62) / 48) * 0.85
    alpha = np.clip((skin + bow + trail) * churn, 0, 1) * step(0, 3, 24 - x) * step(0, 12, z + 168)
    save("Paint/Wake.png", np.stack([np.ones_like(alpha)] * 3 + [alpha], -1))


def ship(name):
    size, things = SHIPS[name]
    mesh, body = Mesh(), stations(size)
    hull(mesh, body, name)
    deck = Deck(mesh, body)
    for kind, z, scale in things:
        getattr(deck, kind.replace(" ", "_"))(z, scale)
    write_glb(f"{name}.glb", [part(name, mesh, children=[*deck.nodes, wake(size)])], {"Props": material(), "Foam": material(alpha="BLEND")})


if __name__ == "__main__":
    picture()
    for make in (tower, radar, chimney, yard, flag, flag_base):
        make()
    for where, skin in (("Battery", "camo"), ("Turret", "house")):
        guns(f"Cannon{where}", skin)
        missiles(f"Missile{where}", skin)
    foam()
    for each in SHIPS:
        ship(each)
