#!/usr/bin/python3 -B
"""Makes the shells that burn or mist around planes, into content/gameetc/Effects/, engine flames and the sonic boom: each is a row of rings. And draws
the flames' and missiles' pictures."""
import struct
import sys
from math import cos, pi, sin
from pathlib import Path

import numpy as np
from PIL import Image

sys.path.append(str(Path(__file__).resolve().parent.parent))
from kit import CONTENT, colour, pack_glb

OUT = CONTENT / "gameetc/Effects"
# How far back each ring lies, and its radius.
FLAME = [(0, .8), (.06, 1), (.2, .98), (.45, .74), (.75, .38), (1, .02)]
BOOM = [(.08 * i, (1 - .91 * (1 - i / 10) ** 2) ** .5) for i in range(11)]


def slopes(rings, radius, length):
    """How much each ring's skin faces outwards and forwards."""
    wide, back = (np.gradient([ring[i] for ring in rings]) * size for i, size in ((1, radius), (0, length)))
    return zip(back / np.hypot(wide, back), wide / np.hypot(wide, back))


def write(name, shells, sides=14):
    """`shells`: name, material, rings, radius and length of each. The picture shows once from the first ring to the last."""
    data, views, accessors, meshes, nodes, materials = bytearray(), [], [], [], [], []

    def accessor(values, form, kind, component, **more):
        data.extend(b"\0" * (-len(data) % 4))
        packed = struct.pack(f"<{len(values)}{form}", *values)
        views.append({"buffer": 0, "byteOffset": len(data), "byteLength": len(packed)})
        data.extend(packed)
        size = 1 if kind == "SCALAR" else int(kind[3])
        accessors.append({"bufferView": len(views) - 1, "componentType": component, "count": len(values) // size, "type": kind, **more})
        return len(accessors) - 1

    for part, material, rings, radius, length in shells:
        places, normals, pictures, corners = [], [], [], []
        for (back, width), (outwards, forwards) in zip(rings, slopes(rings, radius, length)):
            for side in range(sides + 1):
                turn = 2 * pi * side / sides
                places += [cos(turn) * width * radius, sin(turn) * width * radius, -back * length]
                normals += [cos(turn) * outwards, sin(turn) * outwards, forwards]
                along, around = round(back / rings[-1][0] * 65535), round(side / sides * 65535)
                pictures += [around, along] if rings is BOOM else [along, around]
        for ring in range(len(rings) - 1):
            for side in range(sides):
                a = ring * (sides + 1) + side
                b = a + sides + 1
                corners += [a, b, a + 1, a + 1, b, b + 1]
        materials.append({"name": material})
        bounds = {"min": [min(places[i::3]) for i in range(3)], "max": [max(places[i::3]) for i in range(3)]}
        meshes.append({"primitives": [{"material": len(materials) - 1, "indices": accessor(corners, "H", "SCALAR", 5123), "attributes": {
            "POSITION": accessor(places, "f", "VEC3", 5126, **bounds), "NORMAL": accessor(normals, "f", "VEC3", 5126),
            "TEXCOORD_0": accessor(pictures, "H", "VEC2", 5123, normalized=True)}}]})
        nodes.append({"name": part, "mesh": len(meshes) - 1})

    scene = {"asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": [len(nodes)]}], "nodes": [*nodes, {"name": name, "children": [*range(len(nodes))]}],
             "meshes": meshes, "materials": materials, "accessors": accessors, "bufferViews": views}
    (OUT / f"{name}.glb").write_bytes(pack_glb(scene, data))


for nature in ("Agility", "Defense", "Attack", "Blance"):
    write(f"{nature}Flame", [("Outline", f"Flame{nature}", FLAME, .5, 6), ("Out", "FlameCore", FLAME, .44, 4.8), ("In", "FlameCore", FLAME, .27, 4)])
write("BoomShell", [("Shell", "Boom", BOOM, 8.2, 8)], 40)

# A flame from the nozzle, on the left, to its end; in the top row a look goes through its middle, in the lowest it grazes it.
back, deep = np.meshgrid((np.arange(128) + .5) / 128, 1 - (np.arange(32) + .5) / 32)


def write_flame(name, colours, heat, thickness):
    """`heat` goes through the colours, `thickness` is that of the gas in the middle."""
    tint = [np.interp(heat, np.linspace(0, 1, len(colours)), part) for part in np.transpose([colour(each) for each in colours])]
    Image.fromarray((np.dstack([*tint, 1 - np.exp(-thickness * deep ** 2)]) * 255 + .5).astype(np.uint8), "RGBA").save(OUT / f"{name}.png", optimize=True)


for nature, *colours in (("Agility", "#1450FF", "#38C8FF"), ("Defense", "#FF5A08", "#FFC83C"), ("Attack", "#EC1C08", "#FF8428"), ("Blance", "#5A2CFF", "#B884FF")):
    write_flame(f"Gas{nature}", [*colours, "#FFFFFF"], (1.9 * deep - .45) * (1 - back * 1.3), 4.2 * (1 - back) ** 1.2)
knots = np.cos(np.minimum(back * 1.25, 1) ** .9 * 9 * np.pi) * .5 + .5  # where the gas piles up
write_flame("GasKnots", ["#FFE8D0"], deep, 2.4 * (1 - back) ** 2 * (.25 + .75 * knots ** 2 * deep))

trail = Image.open(OUT / "Trail.png").convert("LA")


def write_trail(name, size, strength):
    """A piece of smoke or vapour, as strong along its length as the function says for 0 to 1."""
    pixels = np.asarray(trail.resize((size, size))).astype(float)
    pixels[..., 1] *= strength((np.arange(size) + .5) / size)
    Image.fromarray(pixels.astype(np.uint8), "LA").save(OUT / f"{name}.png", optimize=True)


write_trail("Wake", 64, lambda at: np.sin(at * np.pi) ** 2)  # where pieces overlap by half they make an even ribbon
write_trail("Contrail", 128, lambda at: np.minimum(at * 32, 1) * (1 + np.cos(at * np.pi)) / 2)  # begins at once, and thins out
