"""Makes the planes and weapons: models, paint, pictures.

    blender -b -P make.py                     models and paint of everything
    blender -b -P make.py -- A10 F15          only of these
    blender -b -P make.py -- pictures A10_2   pictures for store and hangar, of everything or only these

To add a plane: a row in PLANES and its coats in COATS, in fleet.py.
"""
import json
import math
import os
import sys

import bmesh
import bpy
import numpy as np
from mathutils import Matrix, Vector
from mathutils.bvhtree import BVHTree
from PIL import Image, ImageFilter

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import glb  # noqa: E402
from build import anchors, build_body, build_gear, build_glass, build_outline, build_pilot, canopy_ring, moving_parts  # noqa: E402
from fleet import COATS, PLAIN, PLANES, WEAPONS  # noqa: E402
from paint import FIN_TOP, PAINTED, SCALE, SIZE, SPAN, Layout, compose, few_colours  # noqa: E402
from shapes import Shape, weapon  # noqa: E402

CONTENT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../content")


def content(*path):
    path = os.path.join(CONTENT, *path)
    os.makedirs(os.path.dirname(path), exist_ok=True)
    return path


# ---------------------------------------------------------------- from shapes to Blender

def blend(p):
    """The game's point in Blender's space, so that the exported nose points along +z."""
    return Vector((-p[0], -p[2], p[1]))


def plain_uv(colour):
    return ((SIZE - 32) / SIZE, 1 - (list(PLAIN).index(colour) * 64 + 32) / SIZE)


def skin_uv(point, normal, paint):
    x, y, z = -point.x, point.z, -point.y
    u = (z + 7.5) * SCALE / SIZE
    if paint == "side" or (paint == "skin" and (abs(normal.x) > .75 or normal.z < -.05)):
        return (u, 1 - (768 + min(max((FIN_TOP - y) * SCALE, 2), 254)) / SIZE)
    return (u, 1 - ((-x if normal.z < -.05 else x) + SPAN) * SCALE / SIZE)


def to_object(shape, name, material, parent=None, origin=(0, 0, 0), smooth=42, axes=None, turn=0):
    """`axes` are its own ones, in the game's space; the model then gets a node more, so that it is at rest when it isn't turned. `turn` is what it is turned
    all the same, about its y axis."""
    mesh, form, pose = bpy.data.meshes.new(name), bmesh.new(), Matrix.Translation(blend(origin))
    if axes:
        mirror = Matrix(((-1, 0, 0), (0, 0, -1), (0, 1, 0)))
        pose = pose @ (mirror @ Matrix(axes).transposed() @ mirror.inverted()).to_4x4()
    layer = form.loops.layers.uv.new("UVMap")
    for points, faces in shape.solids:
        corners = [form.verts.new(blend(p)) for p in points]
        made = [(form.faces.new([corners[i] for i in face]), paint) for face, paint in faces]
        bmesh.ops.recalc_face_normals(form, faces=[face for face, _ in made])
        for face, paint in made:
            face.smooth = True
            face.normal_update()
            for loop in face.loops:
                loop[layer].uv = plain_uv(paint) if paint in PLAIN else skin_uv(loop.vert.co, face.normal, paint)
    bmesh.ops.triangulate(form, faces=form.faces[:])
    bmesh.ops.dissolve_degenerate(form, dist=.0005, edges=form.edges[:])
    bmesh.ops.triangulate(form, faces=form.faces[:])  # some have got more corners
    bmesh.ops.transform(form, verts=form.verts[:], matrix=pose.inverted())
    form.to_mesh(mesh)
    form.free()
    mesh.use_auto_smooth, mesh.auto_smooth_angle = True, math.radians(smooth)
    mesh.materials.append(material)
    if not axes and not turn:
        return place(name, mesh, parent, origin)
    hinge = place("Hinge", None, parent)
    own = Matrix.Rotation(math.radians(-turn), 4, "Z")
    hinge.matrix_local = pose @ own.inverted()
    made = place(name, mesh, hinge)
    made.matrix_local = own
    return made


def hinge_axes(along):
    """Right, up and forward of a part that turns about a line; none when these are the plane's own."""
    along = Vector(along).normalized()
    if abs(along.y) > .7:
        up = along
        right = (Vector((1, 0, 0)) - up * up.x).normalized()
        forward = right.cross(up)
    else:
        right = along
        forward = (Vector((0, 0, 1)) - right * right.z).normalized()
        up = forward.cross(right)
    return None if right.x > .9999 and up.y > .9999 else (right, up, forward)


def place(name, data, parent=None, origin=(0, 0, 0)):
    node = bpy.data.objects.new(name, data)
    bpy.context.collection.objects.link(node)
    node.parent, node.location = parent, blend(origin)
    return node


def material(name, picture=None, colour=(1, 1, 1, 1), rough=.42):
    made = bpy.data.materials.new(name)
    made.use_nodes, made.use_backface_culling = True, True
    shader = made.node_tree.nodes["Principled BSDF"]
    shader.inputs["Roughness"].default_value = rough
    shader.inputs["Base Color"].default_value, shader.inputs["Alpha"].default_value = colour, colour[3]
    if picture:
        image = made.node_tree.nodes.new("ShaderNodeTexImage")
        image.image = bpy.data.images.load(picture)
        made.node_tree.links.new(image.outputs["Color"], shader.inputs["Base Color"])
    return made


def make_plane(name, paint=None):
    """All nodes of a plane, below one that bears its name."""
    plane = PLANES[name]
    skin, parts = material(name, paint), material("Parts", content("plane/material/Paint/Parts.png"))
    glass = material(name + "_Glass", colour=(.012, .03, .055, .6), rough=.06)
    root = place(name, None)
    body = place("Body", None, root)
    to_object(build_body(plane), name + "_Body", skin, body)
    to_object(build_glass(plane), name + "_Glass", glass, body)
    to_object(build_pilot(plane), name + "_Pilot", parts, body)
    for part in moving_parts(plane):
        to_object(part.shape(), name + "_" + part.name, skin, body, part.hinge, axes=hinge_axes(part.axis), turn=part.turn)
    to_object(build_gear(plane), "LZ", parts, root)
    for node, point in anchors(plane).items():
        place(node, None, root, point)
    return root


def make_far(name, farthest=False):
    """All in one mesh, as round as its triangles allow."""
    plane, most = PLANES[name], 200 if farthest else 900
    canopy = [plane["canopy"][i] for i in ((0, 2, 5) if farthest else (0, 2, 3, 5))]
    for sides in ((6, 5, 4, 3) if farthest else (16, 14, 12, 10, 8, 6)):
        shape = build_outline(plane, sides) if farthest else build_body(plane, False, sides)
        shape.loft([canopy_ring(row, 4 if farthest else 8) for row in canopy], "visor")
        if sum(len(face) - 2 for _, faces in shape.solids for face, _ in faces) <= most:
            break
    return to_object(shape, name, bpy.data.materials[name], smooth=60)


# ---------------------------------------------------------------- light

def blurred(field, radius):
    """A box blur, three times over: close to a soft round one."""
    for _ in range(3):
        for axis in (0, 1):
            field = sum(np.roll(field, shift, axis) for shift in range(-radius, radius + 1)) / (2 * radius + 1)
    return field


def heights(root):
    """How high the plane is, seen from above; not a number beside it."""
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


def save_shadow(name, known):
    """The plane's outline as a soft shadow, 16 x 16 metres, nose up."""
    outline = Image.fromarray((known * 255).astype(np.uint8)).transpose(Image.ROTATE_90).resize((192, 240))
    alpha = Image.new("L", (256, 256), 0)
    alpha.paste(outline, (32, 8))
    alpha = alpha.filter(ImageFilter.GaussianBlur(7)).point(lambda v: int(v * .8))
    Image.merge("LA", [Image.new("L", alpha.size, 0), alpha]).save(content("shadow/sprites", name + ".png"), optimize=True)


# ---------------------------------------------------------------- files

def triangles(nodes):
    return sum(len(node.data.polygons) for node in nodes if node.type == "MESH")


def write_plane(name):
    bpy.ops.wm.read_factory_settings(use_empty=True)
    root = make_plane(name)
    height = heights(root)
    save_shadow(name, ~np.isnan(height))
    Layout(PLANES[name]).finish(soft_shadow(height)).save(content("plane/material/Layouts", name + ".layer.png"), optimize=True)
    fars = [make_far(name), make_far(name, True)]
    for folder, node in (("playerprefab/Models", root), ("model/lod2", fars[0]), ("model/lod3", fars[1])):
        glb.write(content("plane", folder, name + ".glb"), [node], PLANES[name].get("size", 1))
    print("TRIANGLES", name, triangles(root.children_recursive), *(triangles([far]) for far in fars))


def write_json(value, *path):
    with open(content(*path), "w") as file:
        file.write(json.dumps(value) + "\n")


def write_templates():
    """What says which parts a plane is made of, and how it is painted."""
    for name in PLANES:
        write_json({"use": "plane/Plane", "with": {"name": name}}, "plane/playerprefab", name + ".template.json")
    for name, (pattern, shift, tones, band, sign, nose) in COATS.items():
        coat = {"Layout": name.split("_")[0], "Pattern": pattern.capitalize(), "Shift": shift, "Tones": ["#" + tone for tone in tones.split()],
                "Band": "#" + band, "Sign": "#" + sign, "Nose": "#" + nose}
        write_json(coat, "plane/material", name + ".coat.json")
        write_json({**coat, "Half": True}, "plane/material(1024)", name + ".coat.json")
        for place in ("hangar", "scene"):
            write_json({"Shader": "Glass", "Values": {"_Color": "#03080E99"}}, "glass", place, name + "_Glass.material.json")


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
