#!/usr/bin/python3 -B
"""The airfield where a fleet is parked: the scene "JCPD" in content/scene/jcpd/. Planes stand about the middle, up to 40 metres to the sides."""
import json
import sys
from pathlib import Path

import numpy as np

sys.path.append(str(Path(__file__).resolve().parent.parent))
import kit
from kit import Mesh, colour, fractal, material, mix, node, step, write_glb

import scenes
import sky
from landscapes import save_picture
from moods import MOODS
from props import cell

NAME = "JCPD"
FOLDER = kit.CONTENT / "scene/jcpd"
WIDE, LONG = 200, 800  # metres that the runway's picture covers


def runway():
    """Concrete slabs with markings, worn where wheels touch down."""
    x, z = np.meshgrid((np.arange(1024) + 0.5) / 1024 * WIDE - WIDE / 2, LONG / 2 - (np.arange(2048) + 0.5) / 2048 * LONG)
    worn = fractal(x / 30 + 50, z / 30 + 50, 5, 3)
    ground = mix(colour("#8F8C86"), colour("#A5A199"), step(-0.5, 0.5, worn)) * (1 + 0.05 * fractal(x / 2 + 90, z / 2 + 90, 3, 4))[..., None]
    slab = np.random.default_rng(2).uniform(0.95, 1.04, (90, 30))[((z + LONG / 2) // 10).astype(int), ((x + WIDE / 2) // 7.5).astype(int)]
    ground = ground * slab[..., None]
    joints = (np.abs((x + 3.75) % 7.5 - 3.75) < 0.12) | (np.abs((z + 5) % 10 - 5) < 0.2)
    ground = mix(ground, colour("#5E5A54"), joints * 0.45)
    tracks = sum(np.exp(-((np.abs(x) - side) / 1.6) ** 2) for side in (3, 6.5)) * step(60, 330, np.abs(z)) * (0.6 + 0.5 * fractal(x / 3 + 20, z / 160 + 20, 3, 7))
    ground = mix(ground, colour("#3C3937"), np.clip(tracks, 0, 0.75))

    def paint(where, tint, share=0.85):
        nonlocal ground
        ground = mix(ground, colour(tint), where * share * (0.75 + 0.35 * step(-0.6, 0.3, worn)))
    paint((np.abs(x) < 0.6) & (z % 60 < 32), "#EFEDE6")
    for side in (-1, 1):
        paint(np.abs(x - side * 42) < 0.5, "#EFEDE6")
        paint(np.abs(x - side * 66) < 0.35, "#E3B23C")
    paint((np.abs(np.abs(z) - 362) < 16) & (np.abs(x) < 36) & (np.abs(x) > 4) & (x % 5 < 2.6), "#EFEDE6")
    paint((np.abs(np.abs(z) - 270) < 12) & (np.abs(np.abs(x) - 14) < 3.2), "#EFEDE6")
    grass = np.clip(step(88, 93, np.abs(x) + 3 * worn) + step(388, 394, np.abs(z) + 3 * worn), 0, 1)
    ground = mix(ground, meadow(x, z), grass)
    save_picture(FOLDER / "Paint/Runway.jpg", np.clip(ground * 1.02, 0, 1)[::-1], 74)


def meadow(x, z):
    return mix(colour("#6F7F45"), colour("#93975A"), step(-0.4, 0.5, fractal(x / 50 + 30, z / 50 + 30, 5, 9))) * (1 + 0.10 * fractal(x / 3 + 60, z / 3 + 60, 3, 8))[..., None]


def grass():
    """One tile of 400 metres."""
    x, z = np.meshgrid(*[np.arange(512) / 512 * 8] * 2)
    shade = fractal(x, z, 6, 31, period=8, gain=0.6)
    fine = fractal(x * 16, z * 16, 2, 32, period=128)
    save_picture(FOLDER / "Paint/Grass.jpg", np.clip(mix(colour("#6F7F45"), colour("#93975A"), step(-0.6, 0.6, shade)) * (1 + 0.08 * fine)[..., None], 0, 1), 70)


def hangar(m, at, turn, size=1.0):
    """A hall with a round roof; its gate looks towards the runway."""
    x, z = at
    wide, deep, high = 34 * size, 26 * size, 9 * size  # half width, half depth, height of the walls
    arc = np.linspace(0, np.pi, 11)
    outline = [(-np.cos(a) * wide, high + np.sin(a) * 11 * size) for a in arc]

    def place(across, up, ahead):
        return x + ahead * turn, up, z + across
    for (a, u), (b, v) in zip(outline, outline[1:]):
        roof = [place(a, u, -deep), place(a, u, deep), place(b, v, deep), place(b, v, -deep)]
        m.face(roof if turn > 0 else roof[::-1], cell("metal"))
    for ahead, look in ((deep, 1), (-deep, -1)):
        front = [place(a, u, ahead) for a, u in outline] + [place(wide, 0, ahead), place(-wide, 0, ahead)]
        m.face(front if look * turn < 0 else front[::-1], cell("concrete"))
    for side in (-1, 1):
        wall = [place(side * wide, 0, -deep), place(side * wide, 0, deep), place(side * wide, high, deep), place(side * wide, high, -deep)]
        m.face(wall if side * turn < 0 else wall[::-1], cell("wall"))
    gate = [place(-wide * 0.78, 0, deep + 0.15), place(wide * 0.78, 0, deep + 0.15), place(wide * 0.78, high * 1.25, deep + 0.15), place(-wide * 0.78, high * 1.25, deep + 0.15)]
    m.face(gate if turn < 0 else gate[::-1], cell("dark"))
    for i in range(-2, 3):
        post = place(i * wide * 0.39, 0, deep + 0.3)
        m.box(post, (0.4, high * 1.25, 0.7), cell("metal"), sides="lrfb")


def buildings():
    m, random = Mesh(), np.random.default_rng(4)
    for i in range(-3, 4):
        hangar(m, (215, i * 84), -1)
        if i % 3:
            hangar(m, (-215, i * 84), 1)
    for z in (0, 252, -252):
        m.box((-205, 0, z), (24, 11, 46), cell("wall"))
        m.box((-205, 11, z), (25, 0.8, 47), cell("roof"))
    for z in range(-340, 341, 68):  # masts with lamps along the apron
        for side in (-1, 1):
            m.tube((side * 184, 0, z + 42), (side * 184, 21, z + 42), (0.35, 0.2), 5, cell("metal"))
            m.box((side * 183, 20.6, z + 42), (3.2, 0.7, 1.4), cell("white"), sides="lrfbtu")
    for x, z in ((-150, 330), (-168, 318), (-150, 306)):
        m.tube((x, 0, z), (x, 9, z), (7, 7), 12, cell("white"), "e")
    for _ in range(26):  # carts, crates and trucks before the halls
        side = random.choice([-1, 1])
        m.box((side * random.uniform(120, 175), 0, random.uniform(-300, 300)), random.uniform(2, 5, 3) * (1, 0.7, 1.4), cell(random.choice(["orange", "camo", "metal", "white"])))
    return m


def wood(mesh, random):
    """All around the field: rows of groves, each higher and paler than the one before it. They face the middle."""
    for far, count, high in ((640, 84, 16), (700, 96, 21), (790, 104, 26), (930, 112, 32)):
        for turn in (np.arange(count) + random.uniform(-0.3, 0.3, count)) * 2 * np.pi / count:
            near = far * (1 + 0.10 * np.sin(3 * turn + 1) + 0.05 * np.sin(8 * turn)) + random.uniform(-18, 18)
            middle, aside = np.array([np.cos(turn), np.sin(turn)]) * near, np.array([-np.sin(turn), np.cos(turn)]) * random.uniform(0.75, 0.95) * far * np.pi / count * 1.5
            left, up = random.choice([0.0, 0.5]), high * random.uniform(0.8, 1.15)
            (a, c), (b, d) = middle - aside, middle + aside
            mesh.face([(a, -2, c), (b, -2, d), (b, up, d), (a, up, c)], (left, 0, left + 0.5, 0.5), up=(0, 1, 0))


def hills(mesh):
    """Far away, in the haze."""
    turn = np.linspace(0, 2 * np.pi, 97)
    high = 90 + 70 * np.sin(3 * turn + 2) + 45 * np.sin(7 * turn) + 25 * np.sin(16 * turn + 1)
    foot, top = (np.stack([np.cos(turn) * far, up, np.sin(turn) * far], 1) for far, up in ((1900, 0 * turn - 1), (3200, np.maximum(high, 12))))
    for i in range(96):
        for corners in ((foot[i], top[i + 1], top[i]), (foot[i], foot[i + 1], top[i + 1])):
            corners = np.array(corners)
            mesh.add(corners, [(0, 1, 0)] * 3, corners[:, [0, 2]] / 400)


def model():
    field, meadows, woods, random = Mesh(), Mesh(), Mesh(), np.random.default_rng(9)
    field.face([(WIDE / 2, 0, -LONG / 2), (-WIDE / 2, 0, -LONG / 2), (-WIDE / 2, 0, LONG / 2), (WIDE / 2, 0, LONG / 2)], (0, 0, 1, 1))
    for side in (-1, 1):  # before the halls lies more of the same concrete
        for x in range(92, 188, 16):
            for z in range(-340, 340, 136):
                a, b = side * x, side * (x + 16)
                area = (0.5 + 67.5 / WIDE, 0.5 + (z % 300) / LONG * 0.5, 0.5 + 83.5 / WIDE, 0.5 + (z % 300 + 136) / LONG * 0.5)
                field.face([(max(a, b), 0.06, z), (min(a, b), 0.06, z), (min(a, b), 0.06, z + 136), (max(a, b), 0.06, z + 136)], area)
    edges_x, edges_z = [-6000, -1500, -500, -WIDE / 2, WIDE / 2, 500, 1500, 6000], [-6000, -1500, -LONG / 2, LONG / 2, 1500, 6000]
    for a, b in zip(edges_x, edges_x[1:]):
        for c, d in zip(edges_z, edges_z[1:]):
            if (a, c) != (-WIDE / 2, -LONG / 2):
                corners = np.array([(b, 0, c), (a, 0, c), (a, 0, d), (b, 0, d)], float)
                for pick in ((0, 1, 2), (0, 2, 3)):
                    meadows.add(corners[list(pick)], [(0, 1, 0)] * 3, corners[list(pick)][:, [0, 2]] / 400)
    wood(woods, random)
    hills(meadows)
    parts = {"Runway": field, "Grass": meadows, "Trees": woods, "Props": buildings()}
    write_glb(FOLDER / "Field.glb", [node("Field", children=[node(name, {name: mesh}) for name, mesh in parts.items()])], {name: material() for name in parts})


def scene():
    mood = MOODS[NAME]
    fog = {"FogColor": {"Colors": [{"Time": 0, "Color": mood["air"][0][1]}]}, "FogStartDistance": mood["fog"][0], "FogEndDistance": mood["fog"][1]}
    roots = [
        {"name": "Sun", "angles": scenes.heading(-scenes.to_sun(NAME)), "parts": [scenes.light("Sun", mood["sunlight"], Range=0)]},
        {"name": "Air", "model": "Air", "parts": [scenes.light("Ambient", mood["ambient"]), {"is": "GlobalFogControl", "FogParam": fog}],
         "children": [{"name": "Sea", "active": False}]},
        {"name": "Field", "model": "Field"},
        {"name": "Tower", "model": "Tower", "position": [-232, 0, 126], "angles": [0, 90, 0], "scale": [0.6, 0.6, 0.6]},
        {"name": "Radar", "model": "Radar", "position": [-250, 0, -190], "scale": [0.5, 0.5, 0.5]},
        {"name": "PlanesRoot"},
        {"name": "AirportView", "position": [0, 2.5, 0], "parts": [{"is": "AirportViewSys", "initPivotEulerX": 10, "ZoomSpeed": 40}], "children": [{"name": "Pivot", "children": [
            {"name": "Camera", "tag": "Main", "position": [0, 0, -215],
             "parts": [{"is": "Camera", "FieldOfView": 30, "Near": 2, "Far": 8000, "Layers": -14337}]}]}]},
        {"name": "UICamera", "position": [0, 0, -100], "parts": [{"is": "Camera", "Orthographic": True, "Layers": 6144, "Depth": 5, "Clear": "Depth"}]},
        {"name": "Canvas", "parts": [{"is": "Canvas", "Camera": "UICamera"}], "children": [
            {"name": "Owners", "rect": "fill", "parts": [{"is": "ScreenHelper"}, {"is": "PlaneOwnerPanel", "mainCamera": "AirportView/Pivot/Camera"}]},
            {"name": "UIParent", "rect": "fill"}, {"name": "BlockParent", "rect": "fill"},
            # only on pictures that the player shares
            {"name": "Logo", "layer": 13, "rect": {"at": "right bottom", "size": [420, 210], "pos": [-24, 24]},
             "parts": [{"is": "RawImage", "Texture": "Logo/loading_logo_EN", "RaycastTarget": False}]}]},
        {"name": "JCPD", "parts": [{"is": "JCPD", "UIParent": "Canvas/UIParent", "BlockParent": "Canvas/BlockParent", "uiCam": "UICamera"}]}]
    (FOLDER / f"{NAME}.scene.json").write_text("[" + ",\n ".join(json.dumps(root) for root in roots) + "]\n")
    painted = ["_PAINTED", "_DETAIL"]
    for name, described in {
        "Runway": {"Shader": "Land", "Values": {"_MainTex": "Paint/Runway", "_DetailTex": "Paint/Detail", "_DetailSize": 3}, "Keywords": painted},
        "Grass": {"Shader": "Land", "Repeat": True, "Values": {"_MainTex": "Paint/Grass", "_DetailTex": "Paint/Detail", "_DetailSize": 40}, "Keywords": painted},
        "Trees": {"Shader": "Leaves", "Values": {"_MainTex": "Paint/Trees"}},
        "Sky": {"Shader": "Sky", "Values": {"_MainTex": "Paint/Sky"}},
        "Water": {"Shader": "Water", "Values": {"_NormalTex": "Paint/Waves"}},
    }.items():
        (FOLDER / f"{name}.material.json").write_text(json.dumps(described) + "\n")


if __name__ == "__main__":
    (FOLDER / "Paint").mkdir(parents=True, exist_ok=True)
    runway()
    grass()
    model()
    sky.dome(NAME, FOLDER / "Paint/Sky.jpg")
    sky.air(FOLDER / "Air.glb")
    scene()
