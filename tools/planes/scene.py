"""From shapes to Blender's objects."""
import math
import os

import bmesh
import bpy
from mathutils import Matrix, Vector

from build import anchors, build_body, build_gear, build_glass, build_outline, build_pilot, canopy_ring, moving_parts
from fleet import PLAIN, PLANES
from paint import FIN_TOP, SCALE, SIZE, SPAN

CONTENT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../content")


def content(*path):
    path = os.path.join(CONTENT, *path)
    os.makedirs(os.path.dirname(path), exist_ok=True)
    return path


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
    """A far model: the plane in one mesh, as round as its triangles allow."""
    plane, most = PLANES[name], 200 if farthest else 900
    canopy = [plane["canopy"][i] for i in ((0, 2, 5) if farthest else (0, 2, 3, 5))]
    for sides in ((6, 5, 4, 3) if farthest else (16, 14, 12, 10, 8, 6)):
        shape = build_outline(plane, sides) if farthest else build_body(plane, False, sides)
        shape.loft([canopy_ring(row, 4 if farthest else 8) for row in canopy], "visor")
        if sum(len(face) - 2 for _, faces in shape.solids for face, _ in faces) <= most:
            break
    return to_object(shape, name, bpy.data.materials[name], smooth=60)
