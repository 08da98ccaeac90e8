"""Meshes, .glb files, noise and pictures, for the scripts that make art.

Space: x left, y up, z forward (the loader mirrors x). Corners run counter-clockwise, seen from outside.
"""
import json
import struct
from pathlib import Path

import numpy as np
from PIL import Image

CONTENT = Path(__file__).resolve().parent.parent / "content"
OUT = CONTENT  # paths start here; each script sets its own


# ---- pictures -------------------------------------------------------------------------------------------------------

def colour(text):
    """'#RRGGBB' as three numbers from 0 to 1."""
    return np.array([int(text[i:i + 2], 16) for i in (1, 3, 5)]) / 255.0


def save(path, picture, colours=0):
    """Writes an array (height, width, 1..4; 0..1), with few colours if asked."""
    data = (np.clip(picture, 0, 1) * 255 + 0.5).astype(np.uint8)
    image = Image.fromarray(data.squeeze())
    if colours:
        image = image.quantize(colours, method=Image.Quantize.MEDIANCUT if image.mode == "RGB" else Image.Quantize.FASTOCTREE)
    (OUT / path).parent.mkdir(parents=True, exist_ok=True)
    image.save(OUT / path, optimize=True)


def load(path):
    return np.asarray(Image.open(OUT / path).convert("RGBA")) / 255.0


def resize(picture, width, height):
    """Smoothly resized copy of a picture with colours from 0 to 1."""
    planes = [Image.fromarray(np.ascontiguousarray(picture[..., i]).astype(np.float32)).resize((width, height), Image.Resampling.BICUBIC)
              for i in range(picture.shape[-1])]
    return np.clip(np.stack([np.asarray(p) for p in planes], -1), 0, 1)


def mix(a, b, t):
    """a to b by t; t may be a field and a, b colours."""
    t = np.asarray(t)
    if np.ndim(a) == 1 or np.ndim(b) == 1 or np.ndim(a) > t.ndim:
        t = t[..., None]
    return a + (b - a) * t


def step(low, high, x):
    """0 below low, 1 above high, smooth between."""
    t = np.clip((x - low) / (high - low), 0, 1)
    return t * t * (3 - 2 * t)


def blur(field, radius, times=3, wrap=False):
    """Repeated box blur of a 2D field."""
    for _ in range(times):
        for axis in (0, 1):
            pad = [(0, 0), (0, 0)]
            pad[axis] = (radius + 1, radius)
            total = np.cumsum(np.pad(field, pad, mode="wrap" if wrap else "edge"), axis=axis)
            size = field.shape[axis]
            take = lambda start: np.take(total, range(start, start + size), axis=axis)
            field = (take(2 * radius + 1) - take(0)) / (2 * radius + 1)
    return field


def bent(field, right, down):
    """A field that repeats, each point taken from so many pixels beside it."""
    high, wide = field.shape[:2]
    x, y = np.arange(wide) + right, np.arange(high)[:, None] + down
    column, row = np.floor(x).astype(int), np.floor(y).astype(int)
    u, v = (np.reshape(part, part.shape + (1,) * (field.ndim - 2)) for part in (x - column, y - row))
    corner = lambda below, beside: field[(row + below) % high, (column + beside) % wide]
    return (corner(0, 0) * (1 - u) + corner(0, 1) * u) * (1 - v) + (corner(1, 0) * (1 - u) + corner(1, 1) * u) * v


# ---- noise ----------------------------------------------------------------------------------------------------------

def noise(x, y, seed=0, period=256):
    """Gradient noise, about -0.7 to 0.7, one bump a unit, repeating after `period`."""
    angle = np.random.default_rng(seed).uniform(0, 2 * np.pi, (period, period))
    gx, gy = np.cos(angle).astype(np.float32), np.sin(angle).astype(np.float32)
    ix, iy = np.floor(x).astype(int), np.floor(y).astype(int)
    fx, fy = (x - ix).astype(np.float32), (y - iy).astype(np.float32)
    ux, uy = (f * f * f * (f * (f * 6 - 15) + 10) for f in (fx, fy))

    def corner(dx, dy):
        at = (iy + dy) % period, (ix + dx) % period
        return gx[at] * (fx - dx) + gy[at] * (fy - dy)
    top = corner(0, 0) + (corner(1, 0) - corner(0, 0)) * ux
    low = corner(0, 1) + (corner(1, 1) - corner(0, 1)) * ux
    return top + (low - top) * uy


def fractal(x, y, octaves=5, seed=0, period=256, gain=0.5):
    """Sum of finer and finer noise, about -1 to 1."""
    total, size = 0, 1
    for i in range(octaves):
        total = total + noise(x * 2 ** i, y * 2 ** i, seed + i, min(period * 2 ** i, 4096)) * size
        size *= gain
    return total * 1.4


def volume(shape, cells, seed):
    """Smooth 3D noise from 0 to 1 with `cells` lumps along each axis."""
    field = np.random.default_rng(seed).random([c + 2 for c in cells], np.float32)
    for axis, (size, count) in enumerate(zip(shape, cells)):
        at = np.linspace(0, count, size, dtype=np.float32)
        low = np.minimum(at.astype(int), count)
        part = at - low
        part = (part * part * (3 - 2 * part)).reshape([-1 if a == axis else 1 for a in range(3)])
        field = np.take(field, low, axis) * (1 - part) + np.take(field, low + 1, axis) * part
    return field


def fill(axes, balls):
    """How deep each point of a block lies in the nearest ball (x, y, z, size); axes: rising places along x, y, z."""
    body = np.full([len(a) for a in axes], -0.2, np.float32)
    for *centre, size in balls:
        part = tuple(slice(*np.searchsorted(axis, (c - size * 1.2, c + size * 1.2))) for axis, c in zip(axes, centre))
        x, y, z = np.ix_(*(axis[p] - c for axis, p, c in zip(axes, part, centre)))
        if x.size and y.size and z.size:
            body[part] = np.maximum(body[part], size - np.sqrt(x * x + y * y + z * z))
    return body


# ---- meshes ---------------------------------------------------------------------------------------------------------

class Mesh:
    """Triangles of one material."""

    def __init__(self):
        self.parts = []  # (position, normal, uv), three rows a triangle

    def add(self, position, normal, uv):
        self.parts.append(tuple(np.asarray(a, np.float32).reshape(-1, n) for a, n in ((position, 3), (normal, 3), (uv, 2))))

    def face(self, corners, area, up=None):
        """A flat polygon; the picture's `area` (left, top, right, bottom) covers a quad, or the bounds of anything else."""
        corners = np.asarray(corners, float)
        normal = np.cross(corners[1] - corners[0], corners[2] - corners[0])
        if np.linalg.norm(normal) < 1e-9:
            normal = np.cross(corners[2] - corners[0], corners[-1] - corners[0])
        normal = normal / max(np.linalg.norm(normal), 1e-9) if up is None else np.asarray(up, float)
        left, top, right, bottom = area
        if len(corners) == 4:
            uv = np.array([(left, bottom), (right, bottom), (right, top), (left, top)])
        else:
            flat = np.delete(corners, np.argmax(np.abs(normal)), 1)
            flat = (flat - flat.min(0)) / np.maximum(np.ptp(flat, 0), 1e-9)
            uv = np.stack([left + (right - left) * flat[:, 0], bottom + (top - bottom) * flat[:, 1]], 1)
        for i in range(1, len(corners) - 1):
            pick = [0, i, i + 1]
            self.add(corners[pick], [normal] * 3, uv[pick])

    def box(self, centre, size, area, taper=(1, 1), sides="lrfbt", shift=0.0):
        """A box on its floor point; `taper` scales its top in x and z, `shift` moves the top along z; sides: left right front back top under."""
        (x, y, z), (w, h, d) = centre, np.asarray(size, float)
        low = [(x + sx * w / 2, y, z + sz * d / 2) for sx, sz in ((-1, -1), (1, -1), (1, 1), (-1, 1))]
        top = [(x + sx * w / 2 * taper[0], y + h, z + shift + sz * d / 2 * taper[1]) for sx, sz in ((-1, -1), (1, -1), (1, 1), (-1, 1))]
        for side, a, b in (("b", 1, 0), ("l", 2, 1), ("f", 3, 2), ("r", 0, 3)):
            if side in sides:
                self.face([low[a], low[b], top[b], top[a]], area)
        if "t" in sides:
            self.face([top[3], top[2], top[1], top[0]], area)
        if "u" in sides:
            self.face(low, area)

    def tube(self, start, end, radii, count, area, caps="", smooth=True, phase=0.0):
        """A round body from start to end; caps: "s" and "e"."""
        start, end = np.asarray(start, float), np.asarray(end, float)
        along = (end - start) / np.linalg.norm(end - start)
        side = np.cross(along, (0, 0, 1) if abs(along[2]) < 0.9 else (1, 0, 0))
        side /= np.linalg.norm(side)
        other = np.cross(along, side)
        turn = np.linspace(0, 2 * np.pi, count + 1) + phase
        out = np.cos(turn)[:, None] * side + np.sin(turn)[:, None] * other
        a, b = start + out * radii[0], end + out * radii[1]
        left, top, right, bottom = area
        for i in range(count):
            u0, u1 = (left + (right - left) * abs(2 * k / count - 1) for k in (i, i + 1))
            n0, n1 = (out[i], out[i + 1]) if smooth else ((out[i] + out[i + 1]) / 2,) * 2
            quad = [a[i], a[i + 1], b[i + 1], b[i]]
            normals, uv = [n0, n1, n1, n0], [(u0, bottom), (u1, bottom), (u1, top), (u0, top)]
            for pick in ((0, 1, 2), (0, 2, 3)):
                if np.linalg.norm(np.cross(quad[pick[1]] - quad[pick[0]], quad[pick[2]] - quad[pick[0]])) > 1e-9:
                    self.add([quad[k] for k in pick], [normals[k] for k in pick], [uv[k] for k in pick])
        if "s" in caps:
            self.face(a[:-1][::-1], area)
        if "e" in caps:
            self.face(b[:-1], area)

    def arrays(self):
        """Distinct vertices and the triangles' indices."""
        rows = np.concatenate([np.concatenate(part, 1) for part in self.parts])
        rows, index = np.unique(np.round(rows, 5), axis=0, return_inverse=True)
        return rows, index.astype(np.uint32)

    def count(self):
        return sum(len(p) for p, _, _ in self.parts) // 3


def node(name, meshes=None, at=(0, 0, 0), children=()):
    """meshes: {material name: Mesh}."""
    return {"name": name, "meshes": meshes or {}, "at": at, "children": list(children)}


def material(picture=None, alpha="OPAQUE", unlit=False, both=False, tint=(1, 1, 1, 1)):
    """`picture` lies beside the .glb file."""
    return {"picture": picture, "alpha": alpha, "unlit": unlit, "both": both, "tint": tint}


class _File:
    """The two halves of a .glb file while they grow."""

    def __init__(self, materials):
        self.names, self.bytes = list(materials), bytearray()
        self.json = {"asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": []}], "nodes": [], "meshes": [], "accessors": [],
                     "bufferViews": [], "materials": []}
        for name, m in materials.items():
            self.add_material(name, m)

    def add_material(self, name, m):
        surface = {"baseColorFactor": list(m["tint"]), "metallicFactor": 0, "roughnessFactor": 0.9}
        if m["picture"]:
            images = self.json.setdefault("images", [])
            if {"uri": m["picture"]} not in images:
                images.append({"uri": m["picture"]})
                self.json.setdefault("textures", []).append({"source": len(images) - 1})
            surface["baseColorTexture"] = {"index": images.index({"uri": m["picture"]})}
        entry = {"name": name, "pbrMetallicRoughness": surface, "alphaMode": m["alpha"], "doubleSided": m["both"]}
        if m["unlit"]:
            entry["extensions"] = {"KHR_materials_unlit": {}}
            self.json["extensionsUsed"] = ["KHR_materials_unlit"]
        self.json["materials"].append(entry)

    def accessor(self, data, kind, component, target, bounds=False):
        self.bytes += b"\0" * (-len(self.bytes) % 4)
        self.json["bufferViews"].append({"buffer": 0, "byteOffset": len(self.bytes), "byteLength": data.nbytes, "target": target})
        self.bytes += data.tobytes()
        entry = {"bufferView": len(self.json["bufferViews"]) - 1, "componentType": component, "count": len(data), "type": kind}
        if bounds:
            entry.update(min=data.min(0).tolist(), max=data.max(0).tolist())
        self.json["accessors"].append(entry)
        return len(self.json["accessors"]) - 1

    def primitive(self, name, mesh):
        rows, index = mesh.arrays()
        small = len(rows) < 65536
        columns = [np.ascontiguousarray(rows[:, a:b], np.float32) for a, b in ((0, 3), (3, 6), (6, 8))]
        return {"attributes": {"POSITION": self.accessor(columns[0], "VEC3", 5126, 34962, True),
                               "NORMAL": self.accessor(columns[1], "VEC3", 5126, 34962),
                               "TEXCOORD_0": self.accessor(columns[2], "VEC2", 5126, 34962)},
                "indices": self.accessor(index.astype(np.uint16 if small else np.uint32), "SCALAR", 5123 if small else 5125, 34963),
                "material": self.names.index(name)}

    def add_node(self, n):
        entry = {"name": n["name"], "translation": [float(v) for v in n["at"]]}
        if n["meshes"]:
            self.json["meshes"].append({"name": n["name"], "primitives": [self.primitive(k, m) for k, m in n["meshes"].items()]})
            entry["mesh"] = len(self.json["meshes"]) - 1
        children = [self.add_node(child) for child in n["children"]]
        if children:
            entry["children"] = children
        self.json["nodes"].append(entry)
        return len(self.json["nodes"]) - 1


def pack_glb(scene, data):
    """The bytes of a .glb file: the scene as JSON, and the numbers that it refers to."""
    data += b"\0" * (-len(data) % 4)
    scene["buffers"] = [{"byteLength": len(data)}]
    text = json.dumps(scene, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    return (struct.pack("<4sII", b"glTF", 2, 28 + len(text) + len(data))
            + struct.pack("<I4s", len(text), b"JSON") + text + struct.pack("<I4s", len(data), b"BIN\0") + data)


def corners(path):
    """The corners of all triangles in a file that `write_glb` has made, three rows for each triangle."""
    data = (OUT / path).read_bytes()
    length = int.from_bytes(data[12:16], "little")
    scene, numbers, found = json.loads(data[20:20 + length]), data[28 + length:], []

    def read(accessor):
        entry = scene["accessors"][accessor]
        kind, wide = {5123: np.uint16, 5125: np.uint32, 5126: np.float32}[entry["componentType"]], 3 if entry["type"] == "VEC3" else 1
        return np.frombuffer(numbers, kind, entry["count"] * wide, scene["bufferViews"][entry["bufferView"]]["byteOffset"]).reshape(-1, wide)

    def walk(index, place):
        entry = scene["nodes"][index]
        place = place + entry["translation"]
        for part in scene["meshes"][entry["mesh"]]["primitives"] if "mesh" in entry else ():
            found.append(read(part["attributes"]["POSITION"])[read(part["indices"])[:, 0]] + place)
        for child in entry.get("children", ()):
            walk(child, place)
    for root in scene["scenes"][0]["nodes"]:
        walk(root, np.zeros(3))
    return np.concatenate(found)


def write_glb(path, nodes, materials):
    """Writes the nodes and prints the triangles."""
    file = _File(materials)
    file.json["scenes"][0]["nodes"] = [file.add_node(n) for n in nodes]
    (OUT / path).parent.mkdir(parents=True, exist_ok=True)
    (OUT / path).write_bytes(pack_glb(file.json, file.bytes))

    def count(n):
        return sum(m.count() for m in n["meshes"].values()) + sum(map(count, n["children"]))
    print(f"{path}: {sum(map(count, nodes))} triangles")
