"""Makes the planes and weapons: models, paint, pictures and a sheet to look at.

    blender -b -P make.py               everything
    blender -b -P make.py -- A10 F15    only these, then the sheet

To add a plane: a row in PLANES and one in LIVERIES, in fleet.py.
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
from PIL import Image, ImageChops, ImageDraw, ImageFilter, ImageFont

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, HERE)
import glb  # noqa: E402
from fleet import *  # noqa: E402,F403
from shapes import *  # noqa: E402,F403

CONTENT = os.path.join(HERE, "../../content")
SIZE = 1024             # side of a plane's paint
SCALE = 64              # its pixels per metre
SPAN = 6.0              # its upper 768 rows show the plane from above, x = -6 to 6
FIN_TOP = 2.9           # its lower 256 rows show it from the side, y = 2.9 to -1.1
FINE = 2                # painted larger, then reduced
PAINTS = os.path.join(CONTENT, "plane/material/Paint")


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


def to_object(shape, name, material, parent=None, origin=(0, 0, 0), smooth=42, axes=None):
    """`axes` are its own ones, in the game's space; the model then gets a node more, so that it is at rest when it isn't turned."""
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
    bmesh.ops.transform(form, verts=form.verts[:], matrix=pose.inverted())
    form.to_mesh(mesh)
    form.free()
    mesh.use_auto_smooth, mesh.auto_smooth_angle = True, math.radians(smooth)
    mesh.materials.append(material)
    if not axes:
        return place(name, mesh, parent, origin)
    hinge = place("Hinge", None, parent)
    hinge.matrix_local = pose
    return place(name, mesh, hinge)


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


def material(name, picture=None, colour=(1, 1, 1, 1), rough=.42, metal=.0):
    made = bpy.data.materials.new(name)
    made.use_nodes, made.use_backface_culling = True, True
    shader = made.node_tree.nodes["Principled BSDF"]
    shader.inputs["Roughness"].default_value, shader.inputs["Metallic"].default_value = rough, metal
    shader.inputs["Base Color"].default_value, shader.inputs["Alpha"].default_value = colour, colour[3]
    if picture:
        image = made.node_tree.nodes.new("ShaderNodeTexImage")
        image.image = bpy.data.images.load(picture)
        made.node_tree.links.new(image.outputs["Color"], shader.inputs["Base Color"])
    return made


def make_plane(name):
    """All nodes of a plane, below one that bears its name."""
    plane = PLANES[name]
    skin, parts = material(name), material("Parts", os.path.join(PAINTS, "Parts.png"))
    glass = material(name + "_Glass", colour=(.012, .03, .055, .6), rough=.06)
    root = place(name, None)
    body = place("Body", None, root)
    to_object(build_body(plane), name + "_Body", skin, body)
    to_object(build_glass(plane), name + "_Glass", glass, body)
    to_object(build_pilot(plane), name + "_Pilot", parts, body)
    for part in moving_parts(plane):
        to_object(part.shape(), name + "_" + part.name, skin, body, part.hinge, axes=hinge_axes(part.axis))
    to_object(build_gear(plane), "LZ", parts, root)
    for node, point in anchors(plane).items():
        place(node, None, root, point)
    return root, skin


def make_far(name, farthest=False):
    """All in one mesh, as round as its triangles allow."""
    plane, most = PLANES[name], 200 if farthest else 900
    canopy = [plane["canopy"][i] for i in ((0, 2, 5) if farthest else (0, 2, 3, 5))]
    for sides in ((6, 5, 4, 3) if farthest else (16, 14, 12, 10, 8)):
        shape = build_outline(plane, sides) if farthest else build_body(plane, False, sides)
        shape.loft([canopy_ring(row, 4 if farthest else 8) for row in canopy], "visor")
        if sum(len(face) - 2 for _, faces in shape.solids for face, _ in faces) <= most:
            break
    return to_object(shape, name, bpy.data.materials[name], smooth=60)


# ---------------------------------------------------------------- paint

def rgb(text):
    return tuple(int(text[i:i + 2], 16) for i in (1, 3, 5))


class Paint:
    """A plane's picture, drawn from the same numbers as its shape."""

    def __init__(self, plane, livery):
        self.plane = plane
        self.tone, self.second, self.band, self.sign, self.cone = (rgb(colour) for colour in livery)
        self.image = Image.fromarray(self.camouflage())
        self.draw = ImageDraw.Draw(self.image)

    def top(self, x, z):
        return ((z + 7.5) * SCALE * FINE, (x + SPAN) * SCALE * FINE)

    def side(self, y, z):
        return ((z + 7.5) * SCALE * FINE, (768 + (FIN_TOP - y) * SCALE) * FINE)

    def camouflage(self):
        """Two tones, alike on both sides and continuous from the top view to the side view."""
        style, seed = self.plane["camo"]
        size = SIZE * FINE
        row, column = np.mgrid[0:size, 0:size] / FINE
        z, out = column / SCALE - 7.5, np.abs(row / SCALE - SPAN)
        out = np.where(row >= 768, .75 + .3 * np.abs(FIN_TOP - (row - 768) / SCALE), out)
        wave = np.sin if style == "soft" else lambda v: np.arcsin(np.sin(v)) * .7
        value = wave(.95 * z + 1.25 * out + seed) + .8 * wave(1.5 * z - 1.1 * out + 2.3 * seed) + .6 * wave(.5 * z + 2.2 * out + .7 * seed)
        share = np.clip(value / (.16 if style == "soft" else .05) + .5, 0, 1)[..., None]
        return (np.array(self.tone) * (1 - share) + np.array(self.second) * share).astype(np.uint8)

    def across(self, sections, start, end):
        """Corners of a strip of a wing or fin between two shares of its length."""
        if sections[0][0] == sections[-1][0] or (sections is self.plane["fin"]):
            spot, axis = self.side, 1
        else:
            spot, axis = self.top, 0
        low, high = sections[0][axis], sections[-1][axis]
        edge = []
        for share in (start, end):
            value = low + (high - low) * share
            for a, b in zip(sections, sections[1:]):
                if a[axis] <= value <= b[axis] + 1e-6 and b[axis] > a[axis]:
                    part = (value - a[axis]) / (b[axis] - a[axis])
                    edge.append((value, a[2] + (b[2] - a[2]) * part, a[3] + (b[3] - a[3]) * part))
                    break
        (v0, f0, b0), (v1, f1, b1) = edge
        return spot, [(v0, f0 + .1), (v1, f1 + .1), (v1, b1 - .1), (v0, b0 - .1)]

    def strip(self, sections, start, end, colour):
        spot, corners = self.across(sections, start, end)
        for sign in ((1, -1) if spot == self.top else (1,)):
            self.draw.polygon([spot(v * sign, z) for v, z in corners], fill=colour)

    def panel_lines(self):
        mask = Image.new("L", self.image.size, 0)
        draw = ImageDraw.Draw(mask)

        def line(points, deep=120, width=1.4):
            draw.line(points, fill=deep, width=max(1, round(width * FINE)))
        for z in (5.0, 3.3, 1.6, -.2, -2.1, -3.9, -5.5):
            width = self.width(z)
            line([self.top(-width, z), self.top(width, z)])
            line([self.side(1.15 if z > -1.7 else .6, z), self.side(-1.1, z)])
        for sign in (-1, 1):
            line([self.top(sign * .42, 2.2), self.top(sign * .5, -1.7), self.top(sign * .36, -5.5)], 95)
            for name in ("wing", "tail", "canard"):
                if name in self.plane:
                    self.wing_lines(line, self.plane[name], sign, name)
        line([self.side(-.1, 5.0), self.side(-.12, -5.5)], 95)
        self.fin_lines(line)
        return mask

    def width(self, z):
        rows = self.plane["body"]
        for a, b in zip(rows, rows[1:]):
            if a[0] >= z >= b[0]:
                return a[1] + (b[1] - a[1]) * (a[0] - z) / (a[0] - b[0])
        return .3

    def wing_lines(self, line, wing, sign, name):
        def spot(x, share):
            _, front, back, _ = at(wing, x)
            return self.top(sign * x, front + (back - front) * share)
        low, high = wing[0][0], wing[-1][0]
        stops = [low + (high - low) * share for share in ((.22, .56, .84) if name == "wing" else (.3, .8))]
        line([spot(stops[0], .1), spot(stops[-1], .1)], 80)
        line([spot(stops[0], .76), spot(stops[-1], .76)], 150, 1.8)
        if name == "wing":
            line([spot(stops[0], .42), spot(stops[-1], .42)], 80)
        for x in stops:
            line([spot(x, .76), spot(x, 1)], 150, 1.8)
            line([spot(x, .1), spot(x, .76)], 80)

    def fin_lines(self, line):
        fin = self.plane["fin"]
        low, high = fin[0][1], fin[-1][1]
        hinge = self.plane.get("fin_hinge") or (fin[0][2] * .3 + fin[0][3] * .7)
        line([self.side(low, hinge), self.side(high, hinge)], 150, 1.8)
        for share in (.22, .55):
            _, corners = self.across(fin, share, 1)
            line([self.side(*corners[0]), self.side(*corners[3])], 80)

    def fields(self):
        """Nose cone, dark panel before the canopy, cockpit floor, bands on wings and fins."""
        rows, canopy = self.plane["body"], self.plane["canopy"]
        cone = rows[0][0] - 1.55
        self.draw.rectangle([self.top(-1.2, cone), self.top(1.2, 7.6)], fill=self.cone)
        self.draw.rectangle([self.side(1, cone), self.side(-1.08, 7.6)], fill=self.cone)
        dark = tuple(int(v * .45) for v in self.cone)
        wide = canopy[1][1]
        self.draw.polygon([self.top(x, z) for x, z in ((-wide * .55, cone), (wide * .55, cone), (wide, canopy[1][0]), (-wide, canopy[1][0]))], fill=dark)
        outline = [(w * .98, z) for z, w, _, _ in canopy]
        self.draw.polygon([self.top(x, z) for x, z in outline] + [self.top(-x, z) for x, z in reversed(outline)], fill=(22, 27, 34))
        for name in ("wing", "fin", "tail", "canard"):
            if name in self.plane:
                self.bands(self.plane[name], name)

    def bands(self, sections, name):
        if name == "fin":
            self.strip(sections, .84, 1, self.band)
            self.strip(sections, .76, .8, self.sign)
            self.strip(sections, .56, .72, self.band)
        elif name == "wing":
            self.strip(sections, .86, .96, self.band)
            self.strip(sections, .82, .84, self.sign)
        else:
            self.strip(sections, .84, 1, self.band)

    def signs(self):
        """Number on the left wing, arrowhead on the right one, a small one on the fins."""
        x = self.plane["mark"]
        _, front, back, _ = at(self.plane["wing"], x)
        chord = front - back
        self.number(-x, front - chord * .43, min(1.05, chord * .34))
        size = min(.62, chord * .2)
        self.arrow(self.top, x, front - chord * .43, size, self.band, 1.28)
        self.arrow(self.top, x, front - chord * .43, size, self.sign)
        fin = self.plane["fin"]
        _, corners = self.across(fin, .34, .35)
        (y, front), (_, back) = corners[0], corners[3]
        height = .34
        middle = self.side(y, front * .62 + back * .38)
        form = [(0, -1), (.62, 1), (0, .55), (-.62, 1)]
        self.draw.polygon([(middle[0] + a * height * SCALE * FINE, middle[1] + b * height * SCALE * FINE) for a, b in form], fill=self.sign)

        size, (y, z) = .11, (.02, self.plane["canopy"][1][0] - .15)
        self.draw.polygon([self.side(y - size, z - size), self.side(y - size, z + size), self.side(y + size, z)], fill=self.band)
        for step in range(4):
            self.draw.line([self.side(y - .3, z - .5 + step * .22), self.side(y - .3, z - .36 + step * .22)], fill=self.cone, width=5)

    def arrow(self, spot, x, z, size, colour, grow=1.0):
        size *= grow
        self.draw.polygon([spot(x + a * size, z + b * size) for a, b in ((0, 1), (.7, -.8), (0, -.4), (-.7, -.8))], fill=colour)

    def number(self, x, z, height):
        unit, text = height / 2 * SCALE * FINE, self.plane["number"]
        edge = unit * .3
        mask = Image.new("L", (int(len(text) * unit * 1.55 + edge * 2), int(2 * unit + edge * 2)), 0)
        draw = ImageDraw.Draw(mask)
        for index, digit in enumerate(text):
            for stroke in DIGITS[digit]:
                draw.line([(edge + (index * 1.5 + a) * unit, edge + b * unit) for a, b in stroke], fill=235, width=int(unit * .34), joint="curve")
        mask = mask.rotate(-90, expand=True)
        middle = self.top(x, z)
        self.image.paste(self.sign, (int(middle[0] - mask.width / 2), int(middle[1] - mask.height / 2)), mask)

    def finish(self, shade):
        self.fields()
        self.signs()
        lines = self.panel_lines()
        light = Image.fromarray((255 - np.asarray(lines) * .52).astype(np.uint8))
        picture = ImageChops.multiply(self.image, Image.merge("RGB", [light] * 3))
        edge = ImageChops.offset(lines, 3, 3).point(lambda v: v // 6)
        picture = ImageChops.add(picture, Image.merge("RGB", [edge] * 3)).resize((SIZE, SIZE), Image.LANCZOS)
        picture = ImageChops.multiply(picture, Image.merge("RGB", [ImageChops.multiply(shade, soot())] * 3))
        draw = ImageDraw.Draw(picture)
        for index, colour in enumerate(PLAIN.values()):
            draw.rectangle([SIZE - 64, index * 64, SIZE, index * 64 + 63], fill=rgb(colour))
        return picture.quantize(256, method=Image.MEDIANCUT, dither=Image.FLOYDSTEINBERG)


def soot():
    """Towards the nozzles the paint grows darker."""
    share = np.clip((-4.2 - (np.arange(SIZE) / SCALE - 7.5)) / 3.2, 0, 1)
    field = np.broadcast_to(255 * (1 - .26 * share), (SIZE, SIZE)).copy()
    out = np.abs(np.arange(SIZE) / SCALE - SPAN)[:, None]
    keep = np.where(np.arange(SIZE)[:, None] < 768, np.clip((out - 1.7) / .8, 0, 1), np.clip((2.9 - (np.arange(SIZE)[:, None] - 768) / SCALE - .6) / .8, 0, 1))
    return Image.fromarray((field + (255 - field) * keep).astype(np.uint8))


def blurred(field, radius):
    """A box blur, three times over: close to a soft round one."""
    for _ in range(3):
        for axis in (0, 1):
            field = sum(np.roll(field, shift, axis) for shift in range(-radius, radius + 1)) / (2 * radius + 1)
    return field


def soft_shadow(root):
    """Darkens what lies lower than its surroundings, seen from above: folds beside the body, below fins."""
    step, points, faces = 3, [], []
    for node in root.children_recursive:
        if node.type == "MESH" and node.name != "LZ":
            faces += [[i + len(points) for i in p.vertices] for p in node.data.polygons]
            points += [node.matrix_world @ v.co for v in node.data.vertices]
    tree, down = BVHTree.FromPolygons(points, faces), Vector((0, 0, -1))
    height = np.full((768 // step, 960 // step), np.nan)
    for row in range(height.shape[0]):
        for column in range(height.shape[1]):
            hit = tree.ray_cast(blend((((row + .5) * step) / SCALE - SPAN, 9, ((column + .5) * step) / SCALE - 7.5)), down)
            if hit[0]:
                height[row, column] = hit[0].z
    known, height = ~np.isnan(height), np.nan_to_num(height)
    save_shadow(root.name, known)
    deep = 0
    for radius, strength in ((3, .55), (9, .6)):
        around = blurred(height * known, radius) / np.maximum(blurred(known * 1.0, radius), .001)
        deep = deep + np.where(known, np.clip(around - height, 0, .6), 0) * strength
    shade = Image.new("L", (SIZE, SIZE), 255)
    shade.paste(Image.fromarray((255 * (1 - np.clip(deep, 0, .42))).astype(np.uint8)).resize((960, 768), Image.BICUBIC), (0, 0))
    return shade


def save_shadow(name, known):
    """The plane's outline as a soft shadow, 16 x 16 metres, nose up."""
    outline = Image.fromarray((known * 255).astype(np.uint8)).transpose(Image.ROTATE_90).resize((192, 240))
    alpha = Image.new("L", (256, 256), 0)
    alpha.paste(outline, (32, 8))
    alpha = alpha.filter(ImageFilter.GaussianBlur(7)).point(lambda v: int(v * .8))
    Image.merge("LA", [Image.new("L", alpha.size, 0), alpha]).save(os.path.join(SHADOWS, name + ".png"), optimize=True)


def paint_parts():
    picture = Image.new("RGB", (16, 256))
    draw = ImageDraw.Draw(picture)
    for index, colour in enumerate(PLAIN.values()):
        draw.rectangle([0, index * 16, 15, index * 16 + 15], fill=rgb(colour))
    picture.quantize(16).save(os.path.join(PAINTS, "Parts.png"))


# ---------------------------------------------------------------- files

def triangles(nodes):
    return sum(len(node.data.polygons) for node in nodes if node.type == "MESH")


# ---------------------------------------------------------------- pictures

def studio():
    scene = bpy.context.scene
    scene.render.engine = "CYCLES"
    scene.cycles.samples, scene.cycles.use_denoising = 48, False
    scene.render.film_transparent = True
    scene.view_settings.view_transform = "Standard"
    scene.render.image_settings.color_mode = "RGBA"
    scene.world = bpy.data.worlds.new("World")
    scene.world.use_nodes = True
    scene.world.node_tree.nodes["Background"].inputs[0].default_value = (.42, .55, .75, 1)
    scene.world.node_tree.nodes["Background"].inputs[1].default_value = .62
    for direction, colour, power, angle in (((-.3, -1, -.75), (1, .98, .94), 2.5, 6), ((.9, -.35, .75), (1, .72, .45), 1.7, 12),
                                            ((.8, -.2, -.6), (.6, .78, 1), .8, 20)):
        lamp = bpy.data.lights.new("Sun", "SUN")
        lamp.color, lamp.energy, lamp.angle = colour, power, math.radians(angle)
        node = place("Sun", lamp)
        node.rotation_euler = blend(direction).to_track_quat("-Z", "Y").to_euler()
    scene.camera = place("Camera", bpy.data.cameras.new("Camera"))


def shoot(path, nodes, size, direction, far=34.0, fill=.95, turn=0.0):
    """Takes a picture of the nodes from a direction, filling the frame."""
    scene, camera = bpy.context.scene, bpy.context.scene.camera
    bpy.context.view_layer.update()
    points = [node.matrix_world @ v.co for node in nodes for v in node.data.vertices]
    middle = sum(points, Vector()) / len(points)
    offset = blend(direction).normalized()
    camera.location = middle + offset * far
    camera.rotation_euler = offset.to_track_quat("Z", "Y").to_euler()
    camera.rotation_euler.rotate_axis("Z", math.radians(turn))
    bpy.context.view_layer.update()
    local = [camera.matrix_world.inverted() @ p for p in points]
    xs, ys = [p.x / -p.z for p in local], [p.y / -p.z for p in local]
    wide, high = max(xs) - min(xs), max(ys) - min(ys)
    frame = max(wide, high * size[0] / size[1]) / fill
    lens = camera.data
    lens.sensor_fit, lens.sensor_width, lens.lens, lens.clip_end = "HORIZONTAL", 36, 36 / frame, 500
    lens.shift_x, lens.shift_y = (max(xs) + min(xs)) / 2 / frame, (max(ys) + min(ys)) / 2 / frame
    scene.render.resolution_x, scene.render.resolution_y, scene.render.resolution_percentage = size[0] * 2, size[1] * 2, 100
    scene.render.filepath = path
    bpy.ops.render.render(write_still=True)
    Image.open(path).resize(size, Image.LANCZOS).save(path, optimize=True)


def show(skin, picture):
    """Gives the plane another coat."""
    tree = skin.node_tree
    image = tree.nodes.get("Image Texture") or tree.nodes.new("ShaderNodeTexImage")
    image.image = bpy.data.images.load(picture)
    tree.links.new(image.outputs["Color"], tree.nodes["Principled BSDF"].inputs["Base Color"])


def hang_missiles(name):
    parts = bpy.data.materials["Parts"]
    for mount, missile in (("ML0", "MissileA"), ("MR0", "MissileA"), ("ML1", "MissileG"), ("MR1", "MissileG")):
        shape = Shape()
        weapon(shape, missile)
        to_object(shape, missile, parts, bpy.data.objects[mount])


def clear():
    bpy.ops.wm.read_factory_settings(use_empty=True)


def write_models(name):
    clear()
    root, _ = make_plane(name)
    fars = [make_far(name), make_far(name, True)]
    for folder, node in (("playerprefab/Models", root), ("model/lod2", fars[0]), ("model/lod3", fars[1])):
        glb.write(os.path.join(CONTENT, "plane", folder, name + ".glb"), [node])
    print("TRIANGLES", name, triangles(root.children_recursive), *(triangles([far]) for far in fars))


def write_missile(name):
    clear()
    shape = Shape()
    weapon(shape, name, 18)
    glb.write(os.path.join(CONTENT, "missile/prefab", name + ".glb"), [to_object(shape, name, material("Parts"))])


def finish_plane(name, extra=None):
    clear()
    root, skin = make_plane(name)
    nodes = [root] + list(root.children_recursive)
    shade = soft_shadow(root)
    coats = []
    for index, livery in enumerate(LIVERIES[name]):
        coats.append(name + ("" if index == 0 else "_%d" % (index + 1)))
        Paint(PLANES[name], livery).finish(shade).save(os.path.join(MODELS, coats[-1] + ".png"), optimize=True)
    export(name, nodes, {name: name + ".png", "Parts": "Parts.png"})
    far = make_far(name)
    export(name + "_Lod1", [far], {name: name + ".png"})
    print("TRIANGLES", name, triangles(nodes), triangles([far]))
    far.hide_render = True
    bpy.data.objects["LZ"].hide_render = True
    hang_missiles(name)
    studio()
    seen = [node for node in root.children_recursive if node.type == "MESH" and node.name != "LZ"]
    for coat in coats:
        show(skin, os.path.join(MODELS, coat + ".png"))
        shoot(os.path.join(PICTURES, coat + ".png"), seen, (512, 288), (-.62, .62, .9))
    if extra:
        show(skin, os.path.join(MODELS, coats[0] + ".png"))
        extra(name, seen, far)


def finish_weapon(name):
    clear()
    shape = Shape()
    weapon(shape, name, 18)
    node = to_object(shape, name, material("Parts", os.path.join(PAINTS, "Parts.png")))
    export(name, [node], {"Parts": "Parts.png"})
    print("TRIANGLES", name, triangles([node]))
    studio()
    shoot(os.path.join(PICTURES, name + ".png"), [node], (320, 320), (-.75, .5, .75), 9, .94, -32)


# ---------------------------------------------------------------- contact sheet

def extra_views(name, seen, far):
    """From behind as in battle, from above, and the far model: for the sheet only."""
    folder = os.path.join(bpy.app.tempdir, "..", "plane_views")
    os.makedirs(folder, exist_ok=True)
    shoot(os.path.join(folder, name + "_back.png"), seen, (320, 220), (.25, .42, -1))
    bpy.data.objects["LZ"].hide_render = False
    shoot(os.path.join(folder, name + "_stand.png"), seen + [bpy.data.objects["LZ"]], (320, 220), (-.75, .16, .8), 24)
    bpy.data.objects["LZ"].hide_render = True
    shoot(os.path.join(folder, name + "_top.png"), seen, (320, 220), (-.001, 1, 0), turn=0)
    for node in seen:
        node.hide_render = True
    far.hide_render = False
    shoot(os.path.join(folder, name + "_far.png"), [far], (160, 110), (-.62, .62, .9))


def card(size):
    """The store's card as a ground to judge on."""
    low, high = np.array(rgb("#14232F")), np.array(rgb("#2C4A66"))
    share = np.linspace(0, 1, size[1])[:, None, None]
    return Image.fromarray(np.broadcast_to(high * (1 - share) + low * share, (size[1], size[0], 3)).astype(np.uint8).copy())


def sheet():
    folder = os.path.join(bpy.app.tempdir, "..", "plane_views")
    font = ImageFont.truetype("DejaVuSans-Bold.ttf", 22)
    width, row = 2240, 232
    picture = Image.new("RGB", (width, 24 + len(PLANES) * (row + 8) + 340), rgb("#0A1420"))
    for index, name in enumerate(PLANES):
        y, x = 16 + index * (row + 8), 16
        for file, size in ((os.path.join(PICTURES, name + ".png"), (400, 225)), (os.path.join(PICTURES, name + "_2.png"), (400, 225)),
                           (os.path.join(folder, name + "_back.png"), (320, 220)), (os.path.join(folder, name + "_stand.png"), (320, 220)),
                           (os.path.join(folder, name + "_top.png"), (320, 220)), (os.path.join(folder, name + "_far.png"), (160, 110))):
            paste(picture, file, (x, y), size, row)
            x += size[0] + 8
        picture.paste(Image.open(os.path.join(MODELS, name + ".png")).convert("RGB").resize((row, row), Image.LANCZOS), (x, y))
        ImageDraw.Draw(picture).text((26, y + 8), name, font=font, fill="white")
    for index, name in enumerate(WEAPONS):
        x, y = 16 + index * 328, 16 + len(PLANES) * (row + 8)
        paste(picture, os.path.join(PICTURES, name + ".png"), (x, y), (320, 320), 320)
        ImageDraw.Draw(picture).text((x + 10, y + 8), name, font=font, fill="white")
    picture.save(os.path.join(HERE, "sheet.png"), optimize=True)


def paste(sheet_picture, file, spot, size, high):
    ground = card((size[0], high))
    if os.path.exists(file):
        view = Image.open(file).convert("RGBA").resize(size, Image.LANCZOS)
        ground.paste(view, (0, (high - size[1]) // 2), view)
    sheet_picture.paste(ground, spot)


def main():
    for folder in ("plane/model/lod2", "plane/model/lod3", "missile/prefab"):
        os.makedirs(os.path.join(CONTENT, folder), exist_ok=True)
    wanted = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else list(PLANES) + [name for name in WEAPONS if name.startswith("Missile")]
    for name in wanted:
        if name in PLANES:
            write_models(name)
        else:
            write_missile(name)


main()
