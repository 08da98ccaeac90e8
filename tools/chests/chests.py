#!/usr/bin/python3 -B
"""The three lucky chests in content/chest/, and the platform that they fall on, in content/resources/Hangar/.

A chest looks along z. Its lid "Top" turns about the hinge at the back; "Rays" shine out of the open chest.
"""
import sys
from pathlib import Path

import numpy as np

sys.path.append(str(Path(__file__).resolve().parent.parent))
import kit
from kit import CONTENT, Mesh, colour, fractal, material, mix, node, save, step, write_glb

SIZE, CELL = 256, 64
# name: column, row, columns, colour at the top, colour at the bottom
CELLS = {
    "blue": (0, 0, 2, "#5FB4F2", "#1E4F94"), "purple": (2, 0, 2, "#A45CF0", "#45178A"), "red": (0, 1, 2, "#E8503A", "#7E1416"),
    "silver": (2, 1, 1, "#F2F7FA", "#8696A6"), "gold": (3, 1, 1, "#FFE08A", "#B8741A"), "inside": (0, 2, 1, "#3A2A20", "#120C0A"),
    "treasure": (1, 2, 1, "#C88A2C", "#6E4210"), "cyan": (2, 2, 1, "#B8F6FF", "#2BB5E8"), "pink": (3, 2, 1, "#FFC6F4", "#E23CC0"),
    "green": (0, 3, 1, "#C2FFCB", "#1FBF5A"),
}


def cell(name, inset=2):
    x, y, w, _, _ = CELLS[name]
    return ((x * CELL + inset) / SIZE, (y * CELL + inset) / SIZE, ((x + w) * CELL - inset) / SIZE, ((y + 1) * CELL - inset) / SIZE)


def picture():
    """Surfaces that are lighter above, with scratches; panels have an edge of their own."""
    atlas = np.zeros((SIZE, SIZE, 3))
    for i, (x, y, w, top, low) in enumerate(CELLS.values()):
        across, down = np.meshgrid(np.arange(w * CELL) + 0.5, np.arange(CELL) + 0.5)
        tone = mix(colour(top), colour(low), down / CELL) * (0.96 + 0.10 * fractal(across / 20, down / 5, 3, i))[..., None]
        if w == 2:
            edge = np.minimum(np.minimum(across, w * CELL - across), np.minimum(down, CELL - down))
            tone = tone * (0.72 + 0.28 * step(3, 7, edge))[..., None] + (0.12 * step(6, 8, edge) * step(11, 9, edge))[..., None]
        atlas[y * CELL:(y + 1) * CELL, x * CELL:(x + w) * CELL] = tone
    save("Paint/Chests.png", atlas, 128)


def rays_picture():
    """Beams that fade upwards."""
    across, down = np.meshgrid((np.arange(128) + 0.5) / 128, (np.arange(128) + 0.5) / 128)
    beams = 0.45 + 0.55 * fractal(across * 9, across * 0, 2, 5)
    fade = step(0, 1, down) ** 1.5 * step(0, 0.18, across) * step(0, 0.18, 1 - across)
    save("Paint/Rays.png", np.clip(beams * fade, 0, 1)[..., None].repeat(3, -1), 32)


def dust_picture():
    across, down = np.meshgrid((np.arange(64) + 0.5) / 32 - 1, (np.arange(64) + 0.5) / 32 - 1)
    puff = step(1, 0.1, np.hypot(across, down)) * (0.75 + 0.45 * fractal(across * 3 + 9, down * 3 + 9, 3, 4))
    save("Paint/Dust.png", np.dstack([np.ones((64, 64, 3)), puff]), 32)


# ---- parts ------------------------------------------------------------------------------------------------------------

DEEP = 0.5  # from the rim to the treasure


def crate(mesh, size, skin, trim, taper):
    """The lower half: walls that lean outwards, a rim, straps and what lies in it."""
    w, h, d = size
    mesh.box((0, 0.12, 0), (w, h - 0.12, d), cell(skin), taper=taper, sides="lrfbu")
    top = (w * taper[0], d * taper[1])
    mesh.box((0, h - 0.22, 0), (top[0] + 0.16, 0.22, top[1] + 0.16), cell(trim), sides="lrfb")
    outer, inner = ([(x * (top[0] / 2 + 0.08 - t), z * (top[1] / 2 + 0.08 - t)) for x, z in ((-1, -1), (-1, 1), (1, 1), (1, -1))] for t in (0, 0.2))
    for i in range(4):  # the rim, and the walls inside
        (ax, az), (bx, bz), (cx, cz), (dx, dz) = outer[i], outer[(i + 1) % 4], inner[(i + 1) % 4], inner[i]
        mesh.face([(ax, h, az), (bx, h, bz), (cx, h, cz), (dx, h, dz)], cell(trim))
        mesh.face([(dx, h, dz), (cx, h, cz), (cx, h - DEEP, cz), (dx, h - DEEP, dz)], cell("inside"))
    mesh.face([(x, h - DEEP, z) for x, z in inner], cell("treasure"))
    for side in (-1, 1):
        mesh.box((side * w * 0.29, 0.12, 0), (0.34, h - 0.12, d + 0.12), cell(trim), taper=(1, taper[1]), sides="fb")
        for end in (-1, 1):
            mesh.box((side * w * 0.46, 0, end * d * 0.44), (0.5, 0.5, 0.5), cell(trim), taper=(0.9, 0.9))


def coins(mesh, width, depth, height, seed):
    """A heap that shows when the lid is up."""
    random = np.random.default_rng(seed)
    for _ in range(64):
        x, z = random.uniform(-0.5, 0.5, 2) * (width - 0.6, depth - 0.6)  # none in the walls
        high = height - DEEP + 0.06 + 0.75 * (1 - (x / width * 2) ** 2) * (1 - (z / depth * 2) ** 2) * random.uniform(0.3, 1)
        lean = random.uniform(-0.05, 0.05, 2)
        mesh.tube((x, high - 0.04, z), (x + lean[0], high + 0.05, z + lean[1]), (0.25, 0.25), 7, cell("gold"), caps="e")


def arched(mesh, width, depth, rise, area, count=8, inside=True):
    """A round lid over the hinge, which is at the origin; the front is at z = depth."""
    turn = np.linspace(0, np.pi, count + 1)
    y, z = np.sin(turn) * rise, depth / 2 - np.cos(turn) * depth / 2
    left, top, right, bottom = area
    for i in range(count):
        a, b = (y[i], z[i]), (y[i + 1], z[i + 1])
        v = [bottom + (top - bottom) * np.sin(t) for t in (turn[i], turn[i + 1])]
        corners = [(width / 2, *a), (-width / 2, *a), (-width / 2, *b), (width / 2, *b)]
        normals = [(0, np.sin(t) / rise, -np.cos(t) / depth * 2) for t in (turn[i], turn[i], turn[i + 1], turn[i + 1])]
        normals = [np.array(n) / np.linalg.norm(n) for n in normals]
        uv = [(right, v[0]), (left, v[0]), (left, v[1]), (right, v[1])]
        for pick in ((0, 1, 2), (0, 2, 3)):
            mesh.add([corners[k] for k in pick], [normals[k] for k in pick], [uv[k] for k in pick])
    for side in (-1, 1):
        ring = [(side * width / 2, p, q) for p, q in zip(y, z)]
        mesh.face(ring if side < 0 else ring[::-1], area)
    if inside:
        mesh.face([(-width / 2, 0, 0), (width / 2, 0, 0), (width / 2, 0, depth), (-width / 2, 0, depth)], cell("inside"))


def lock(mesh, trim, gem, depth, size=1.0):
    mesh.box((0, -0.42 * size, depth + 0.06), (0.8 * size, 0.8 * size, 0.16), cell(trim), taper=(1, 1))
    mesh.tube((0, -0.02 * size, depth + 0.10), (0, -0.02 * size, depth + 0.24 * size), (0.24 * size, 0.14 * size), 6, cell(gem), caps="e", smooth=False)


def rays(name, width, depth):
    """Planes that cross each other and widen upwards."""
    mesh = Mesh()
    for turn in np.linspace(0, np.pi, 4, endpoint=False):
        side = np.array([np.cos(turn) * width / 2, 0, np.sin(turn) * depth / 2])
        top = side * 2.1 + (0, 4.6, 0)
        mesh.face([-side, side, top, top * (-1, 1, -1)], (0, 0, 1, 1))
    return node("Rays", {f"{name}Rays": mesh}, (0, 1.5, 0))


def write(name, body, lid, hinge, width, depth):
    parts = [node("Body", {"Chests": body}), node("Top", {"Chests": lid}, hinge), rays(name, width, depth)]
    write_glb(f"{name}.glb", parts, {"Chests": material(), f"{name}Rays": material()})


# ---- chests -----------------------------------------------------------------------------------------------------------

def rare():
    """A plain case with an angular lid."""
    body, lid = Mesh(), Mesh()
    crate(body, (4.0, 1.7, 2.6), "blue", "silver", (1.04, 1.06))
    coins(body, 4.0, 2.6, 1.7, 1)
    depth = 2.92
    lid.box((0, 0, depth / 2), (4.32, 0.24, depth), cell("silver"), sides="lrfbu")
    lid.box((0, 0.24, depth / 2), (4.16, 0.86, depth - 0.16), cell("blue"), taper=(0.84, 0.52))
    for side in (-1, 1):
        lid.box((side * 1.16, 0.24, depth / 2), (0.34, 0.92, depth), cell("silver"), taper=(1, 0.54))
    lock(lid, "silver", "cyan", depth)
    write("Rare", body, lid, (0, 1.7, -depth / 2), 4.0, 2.6)


def epic():
    """Rounded, with golden hoops and a row of gems."""
    body, lid = Mesh(), Mesh()
    crate(body, (4.3, 1.8, 2.8), "purple", "gold", (1.06, 1.08))
    coins(body, 4.3, 2.8, 1.8, 2)
    depth = 3.16
    lid.box((0, 0, depth / 2), (4.74, 0.22, depth), cell("gold"), sides="lrfb")
    arched(lid, 4.5, depth - 0.1, 1.45, cell("purple"))
    for x in (-2.12, -1.25, 1.25, 2.12):
        hoop = Mesh()
        arched(hoop, 0.36, depth, 1.56, cell("gold"), inside=False)
        lid.parts += [(position + (x, 0, -0.05), normal, uv) for position, normal, uv in hoop.parts]
    for x in (-0.6, 0, 0.6):
        lid.tube((x, 1.30, depth / 2 + 0.35), (x, 1.62, depth / 2 + 0.5), (0.2, 0.08), 6, cell("pink"), caps="e", smooth=False)
    lock(lid, "gold", "pink", depth, 1.15)
    write("Epic", body, lid, (0, 1.8, -depth / 2), 4.3, 2.8)


def legend():
    """Large, on claws, with wings and a crown."""
    body, lid = Mesh(), Mesh()
    crate(body, (4.7, 2.0, 3.0), "red", "gold", (1.10, 1.12))
    coins(body, 4.7, 3.0, 2.0, 3)
    depth = 3.54
    lid.box((0, 0, depth / 2), (5.36, 0.28, depth), cell("gold"), sides="lrfb")
    arched(lid, 5.1, depth - 0.1, 1.7, cell("red"), 10)
    for x in (-2.4, 0, 2.4):
        hoop = Mesh()
        arched(hoop, 0.44 if x else 0.9, depth, 1.82, cell("gold"), 10, inside=False)
        lid.parts += [(position + (x, 0, -0.05), normal, uv) for position, normal, uv in hoop.parts]
    for side in (-1, 1):  # feathers, longer towards the top
        for i in range(4):
            root, tip = (side * 2.55, 0.35 + 0.32 * i, depth / 2), (side * (3.35 + 0.32 * i), 1.0 + 0.62 * i, depth / 2 - 0.5)
            wide = 0.20
            front = [root, (root[0], root[1] + wide * 1.6, root[2]), (tip[0], tip[1] + wide, tip[2]), tip]
            lid.face(front if side > 0 else front[::-1], cell("gold"))
            lid.face(front[::-1] if side > 0 else front, cell("gold"))
    for i in range(5):  # the crown
        x = (i - 2) * 0.34
        lid.tube((x, 1.72, depth / 2), (x, 2.3 + 0.22 * (2 - abs(i - 2)), depth / 2), (0.17, 0.02), 6, cell("gold"), smooth=False)
        lid.tube((x, 1.86, depth / 2 + 0.12), (x, 1.9, depth / 2 + 0.26), (0.09, 0.03), 6, cell("green"), caps="e", smooth=False)
    lock(lid, "gold", "green", depth, 1.4)
    write("Legend", body, lid, (0, 2.0, -depth / 2), 4.7, 3.0)


# ---- the place --------------------------------------------------------------------------------------------------------

NIGHT = "#0A1420"
FLOOR, WALL, HIGH = 16, 15, 13  # metres: half the floor, the wall's radius and height


def podium():
    """A floor with a ring of light, which ends in the dark, and a glow behind it. All light is painted."""
    kit.OUT = CONTENT / "resources/Hangar"
    side = 512
    x, z = np.meshgrid((np.arange(side) + 0.5) / side * 2 * FLOOR - FLOOR, (np.arange(side) + 0.5) / side * 2 * FLOOR - FLOOR)
    away, turn = np.hypot(x, z), np.arctan2(z, x)
    tone = colour("#2C4E72") * (np.exp(-(away / 6.5) ** 2) * 1.25 * (0.95 + 0.10 * fractal(x, z, 4, 3)))[..., None]
    tone = tone + colour("#FFC88C") * (0.30 * np.exp(-(away / 3.4) ** 2))[..., None]
    seams = (np.abs(away - 3.2) < 0.05) | ((np.abs((turn * 12 / np.pi) % 1 - 0.5) > 0.485) & (away > 3.2) & (away < 5.6))
    tone = tone * np.where(seams, 0.6, 1)[..., None]
    ring = np.exp(-((away - 5.8) / 0.10) ** 2) + 0.28 * np.exp(-((away - 5.8) / 0.55) ** 2)
    tone = tone + colour("#56D0F8") * ring[..., None]
    fade = step(13.5, 6, away)[..., None]
    save("Paint/Podium.png", colour(NIGHT) * (1 - fade) + np.maximum(tone, colour(NIGHT)) * fade, 96)

    across, down = np.meshgrid((np.arange(256) + 0.5) / 256, (np.arange(64) + 0.5) / 64)
    beams = 0.75 + 0.35 * fractal(across * 14, across * 0, 2, 8, period=14)
    glow = (0.55 * step(0, 1, down) ** 2 * beams)[..., None]
    save("Paint/Backdrop.png", colour(NIGHT) * (1 - glow) + colour("#24578C") * glow, 48)

    floor, wall = Mesh(), Mesh()
    floor.face([(-FLOOR, 0, -FLOOR), (-FLOOR, 0, FLOOR), (FLOOR, 0, FLOOR), (FLOOR, 0, -FLOOR)], (0, 0, 1, 1), (0, 1, 0))
    turns = np.linspace(0, 2 * np.pi, 25)
    for i in range(24):  # seen from within
        (ax, az), (bx, bz) = ((np.cos(t) * WALL, np.sin(t) * WALL) for t in turns[i:i + 2])
        wall.face([(ax, 0, az), (bx, 0, bz), (bx, HIGH, bz), (ax, HIGH, az)], (i / 24, 0, (i + 1) / 24, 1))
    write_glb("Podium.glb", [node("Floor", {"Platform": floor}), node("Backdrop", {"Backdrop": wall})],
              {"Platform": material(unlit=True), "Backdrop": material(unlit=True)})


if __name__ == "__main__":
    kit.OUT = CONTENT / "chest"
    picture()
    rays_picture()
    dust_picture()
    rare()
    epic()
    legend()
    podium()
