"""Bakes into a plane's model how much of the air each corner sees: it is darker under wings, between fins and at intakes."""
import json
import sys
from pathlib import Path

import numpy as np

sys.path.append(str(Path(__file__).resolve().parent.parent))
import kit  # noqa: E402

WAYS = 100             # looks into the air
CELL, NEAR = 0.07, 0.09  # metres: how exactly, and what belongs to the corner's own skin
KINDS = {5120: np.int8, 5121: np.uint8, 5123: np.uint16, 5126: np.float32}


def read(scene, data, index):
    entry = scene["accessors"][index]
    view, kind = scene["bufferViews"][entry["bufferView"]], np.dtype(KINDS[entry["componentType"]])
    wide = 1 if entry["type"] == "SCALAR" else int(entry["type"][3])
    return np.ndarray((entry["count"], wide), kind, data, view["byteOffset"], (view.get("byteStride", wide * kind.itemsize), kind.itemsize))


def turned(way, points):
    """Points turned by a quaternion."""
    axis, real = np.array(way[:3]), way[3]
    return points + 2 * np.cross(axis, np.cross(axis, points) + real * points)


def surfaces(scene, data, index, moves=()):
    """All meshes below a node: name, description, places and normals of the corners, triangles."""
    node = scene["nodes"][index]
    moves = [(node.get("rotation", (0, 0, 0, 1)), node.get("translation", (0, 0, 0))), *moves]
    for part in scene["meshes"][node["mesh"]]["primitives"] if "mesh" in node else ():
        places, normals = (read(scene, data, part["attributes"][name]).astype(float) for name in ("POSITION", "NORMAL"))
        for turn, by in moves:
            places, normals = turned(turn, places) + by, turned(turn, normals)
        yield node["name"], part, places, normals / np.linalg.norm(normals, axis=1, keepdims=True), read(scene, data, part["indices"]).reshape(-1, 3)
    for child in node.get("children", ()):
        yield from surfaces(scene, data, child, moves)


def spread(triangles):
    """Points all over triangles, some in each cell."""
    a, b, c = triangles.transpose(1, 0, 2)
    count = np.ceil(np.linalg.norm(np.cross(b - a, c - a), axis=1) / 2 / CELL ** 2 * 4).astype(int) + 1
    u, v = np.random.default_rng(1).random((2, count.sum(), 1))
    u, v = np.where(u + v > 1, 1 - u, u), np.where(u + v > 1, 1 - v, v)
    a, b, c = (np.repeat(corner, count, 0) for corner in (a, b, c))
    return a + (b - a) * u + (c - a) * v


def inward(places, normals, corners):
    """The corners, moved a little into their surfaces. A large surface is darkest at its corners, which would say little of the rest."""
    across = np.cross(*(places[corners[:, i]] - places[corners[:, 0]] for i in (1, 2)))
    total = np.full((len(places), 4), 1e-9)
    for corner in corners.T:
        flat = np.maximum((across * normals[corner]).sum(1) - 0.8 * np.linalg.norm(across, axis=1), 0)[:, None]  # not beyond an edge
        np.add.at(total, corner, flat * np.column_stack([places[corners].mean(1) - places[corner], np.ones(len(corners))]))
    return places + 0.4 * total[:, :3] / total[:, 3:]


def openness(places, normals, solid, ways=WAYS):
    """The share of light from all around that reaches each corner past the plane."""
    seen, most, places = np.zeros(len(places)), np.zeros(len(places)), places + normals * CELL
    for i in range(ways):
        up, turn = 1 - (2 * i + 1) / ways, i * 2.39996
        way = np.array([np.sqrt(1 - up * up) * np.cos(turn), up, np.sqrt(1 - up * up) * np.sin(turn)])
        side = np.cross(way, (1, 0, 0) if abs(way[0]) < 0.7 else (0, 1, 0))
        axes = np.stack([side, np.cross(way, side)], 1) / np.linalg.norm(side)
        low = (solid @ axes).min(0) - 1
        deep = solid @ way
        order = np.argsort((deep * 500).astype(np.int16), kind="stable")  # small whole numbers are sorted fast
        row, column = ((solid @ axes - low) / CELL).astype(int)[order].T
        nearest = np.full((row.max() + 40, column.max() + 40), -99.0)
        nearest[row, column] = deep[order]  # where several fall into one cell, the last one stays
        row, column = np.clip((places @ axes - low) / CELL, 0, np.array(nearest.shape) - 1).astype(int).T
        weight = np.maximum(normals @ way, 0)
        most += weight
        seen += weight * (nearest[row, column] < places @ way + NEAR)
    return seen / most


def opened(path):
    """A model's description, and its numbers."""
    file = Path(path).read_bytes()
    length = int.from_bytes(file[12:16], "little")
    return json.loads(file[20:20 + length]), file[28 + length:]


def shade(path):
    scene, numbers = opened(path)
    data = bytearray(numbers)
    # Light comes through glass, and past wheels, which go in.
    parts = [part for root in scene["scenes"][0]["nodes"] for part in surfaces(scene, numbers, root) if not part[0].endswith("Glass")]
    solid = spread(np.concatenate([places[corners] for name, _, places, _, corners in parts if name != "LZ"]))
    light = openness(np.concatenate([inward(*part[2:]) for part in parts]), np.concatenate([part[3] for part in parts]), solid)
    for _, part, places, *_ in parts:
        colours, own, light = np.full((len(places), 4), 255, np.uint8), light[:len(places)], light[len(places):]
        colours[:, :3] = np.round(255 * np.minimum(0.25 + 0.85 * own, 1))[:, None]
        data.extend(b"\0" * (-len(data) % 4))
        scene["bufferViews"].append({"buffer": 0, "byteOffset": len(data), "byteLength": colours.nbytes})
        scene["accessors"].append({"bufferView": len(scene["bufferViews"]) - 1, "componentType": 5121, "count": len(colours), "type": "VEC4", "normalized": True})
        part["attributes"]["COLOR_0"] = len(scene["accessors"]) - 1
        data.extend(colours.tobytes())
    Path(path).write_bytes(kit.pack_glb(scene, data))
