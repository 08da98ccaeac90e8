"""Makes the planes and weapons: models, paint, templates.

    blender -b -P make.py              everything
    blender -b -P make.py -- A10 F15   only these
"""
import json
import os
import sys

import bpy
import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree
from PIL import Image

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import glb  # noqa: E402
from build import moving_parts  # noqa: E402
from fleet import COATS, PLANES, WEAPONS  # noqa: E402
from paint import PAINTED, SCALE, SIZE, SPAN, Layout  # noqa: E402
from scene import blend, content, make_far, make_plane, material, to_object  # noqa: E402
from shade import shade  # noqa: E402
from shadows import draw as draw_shadow  # noqa: E402
from shapes import Shape, weapon  # noqa: E402

# ---------------------------------------------------------------- light

def blurred(field, radius):
    """A box blur, three times over: close to a soft round one."""
    for _ in range(3):
        for axis in (0, 1):
            field = sum(np.roll(field, shift, axis) for shift in range(-radius, radius + 1)) / (2 * radius + 1)
    return field


def heights(root):
    """How high the plane is, seen from above; not a number where there is no plane."""
    step, points, faces = 3, [], []
    bpy.context.view_layer.update()
    for node in root.children_recursive:
        if node.type == "MESH" and node.name != "LZ":
            faces += [[i + len(points) for i in p.vertices] for p in node.data.polygons]
            points += [node.matrix_world @ v.co for v in node.data.vertices]
    tree, down = BVHTree.FromPolygons(points, faces), Vector((0, 0, -1))
    height = np.full((768 // step, PAINTED // step), np.nan)
    for row in range(height.shape[0]):
        for column in range(height.shape[1]):
            hit = tree.ray_cast(blend((((row + .5) * step) / SCALE - SPAN, 9, ((column + .5) * step) / SCALE - 7.5)), down)
            if hit[0]:
                height[row, column] = hit[0].z
    return height


def soft_shadow(height):
    """The light at each pixel of the paint: less where something higher is near, as beside the body and below fins."""
    known, height = ~np.isnan(height), np.nan_to_num(height)
    deep = 0
    for radius, strength in ((3, .55), (9, .6)):
        around = blurred(height * known, radius) / np.maximum(blurred(known * 1.0, radius), .001)
        deep = deep + np.where(known, np.clip(around - height, 0, .6), 0) * strength
    light = np.ones((SIZE, SIZE))
    light[:768, :PAINTED] = np.asarray(Image.fromarray((1 - np.clip(deep, 0, .42)).astype(np.float32)).resize((PAINTED, 768), Image.BICUBIC))
    return light


# ---------------------------------------------------------------- files

def triangles(nodes):
    return sum(len(node.data.polygons) for node in nodes if node.type == "MESH")


def write_plane(name):
    bpy.ops.wm.read_factory_settings(use_empty=True)
    root = make_plane(name)
    Layout(PLANES[name]).finish(soft_shadow(heights(root))).save(content("plane/material/Layouts", name + ".layer.png"), optimize=True)
    fars = [make_far(name), make_far(name, True)]
    for folder, node in (("playerprefab/Models", root), ("model/lod2", fars[0]), ("model/lod3", fars[1])):
        glb.write(content("plane", folder, name + ".glb"), [node], PLANES[name].get("size", 1))
    shade(content("plane/playerprefab/Models", name + ".glb"))
    draw_shadow(name)
    print("TRIANGLES", name, triangles(root.children_recursive), *(triangles([far]) for far in fars))


def write_json(value, *path):
    with open(content(*path), "w") as file:
        file.write(json.dumps(value) + "\n")


def box(plane):
    """What shots hit: most of the wings, from nose to tail."""
    rows, size = plane["body"], plane.get("size", 1)
    return [round(side * size, 1) for side in (plane["wing"][-1][0] * 1.6, 2.6, max(rows[0][0] - rows[-1][0], 10))]


def rudders(plane):
    """How far a plane's parts turn in battle, in degrees: "Wing" for rolling, "Tail" for pitching. Some have to do both."""
    kinds = {part.kind for part in moving_parts(plane)}
    row = {}
    if "brake" in kinds:
        row["Spoiler"] = {"Angle": [55, 0, 0]}
    if "fin" in kinds:
        row["VerticalTrail"] = 20
    if "tail" in kinds:
        row["HorizontalTrail"] = {"Wing": 10 if "flap" in kinds else 16, "Tail": 18}
    if "canard" in kinds:
        row["FrontHorizontalTrail"] = {"Wing": 0, "Tail": 18}
    if "flap" in kinds:
        row["Wing"] = {"Wing": 22, "Tail": 6 if "tail" in kinds else 16}
    return row


def write_templates():
    """What says which parts a plane is made of, and how it is painted."""
    for name in PLANES:
        write_json({"use": "plane/Plane", "with": {"name": name, "box": box(PLANES[name])}}, "plane/playerprefab", name + ".template.json")
    for name, (pattern, shift, tones, band, sign, nose) in COATS.items():
        coat = {"Layout": name.split("_")[0], "Pattern": pattern.capitalize(), "Shift": shift, "Tones": ["#" + tone for tone in tones.split()],
                "Band": "#" + band, "Sign": "#" + sign, "Nose": "#" + nose}
        write_json(coat, "plane/material", name + ".coat.json")
        write_json({**coat, "Half": True}, "plane/material(1024)", name + ".coat.json")
        for place in ("hangar", "scene"):
            write_json({"Shader": "Glass", "Values": {"_Color": "#03080E99"}}, "glass", place, name + "_Glass.material.json")
    rows = ",\n".join(f"  {json.dumps(name)}: {json.dumps(rudders(PLANES[name]))}" for name in sorted(PLANES))
    with open(content("encrypted/scriptableconfig", "RudderAngleData.settings.json"), "w") as file:
        file.write('{"RudderAngles": {\n' + rows + "\n}}\n")


def write_weapon(name):
    bpy.ops.wm.read_factory_settings(use_empty=True)
    shape = Shape()
    weapon(shape, name, 18)
    glb.write(content("missile/prefab", name + ".glb"), [to_object(shape, name, material("Parts"))])


def main():
    wanted = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    write_templates()
    for name in wanted or PLANES:
        if name in PLANES:
            write_plane(name)
    for name in wanted or WEAPONS:
        if name in WEAPONS and name.startswith("Missile"):
            write_weapon(name)


main()
