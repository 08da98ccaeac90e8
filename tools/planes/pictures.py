"""Takes the pictures of planes and weapons for store, hangar and rewards.

    blender -b -P pictures.py                  all of them
    blender -b -P pictures.py -- A10_2 Flare   only these

It needs Debian's pngquant, too.
"""
import math
import os
import subprocess
import sys

import bpy
from mathutils import Vector
from PIL import Image

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from fleet import COATS, PLANES, WEAPONS  # noqa: E402
from paint import compose  # noqa: E402
from patterns import read  # noqa: E402
from scene import blend, content, make_plane, material, place, to_object  # noqa: E402
from shapes import Shape, weapon  # noqa: E402

ICON = 128      # width of a plane's icon


def studio():
    """Light as outdoors, with a warm rim."""
    scene = bpy.context.scene
    scene.render.engine = "CYCLES"
    scene.cycles.samples, scene.cycles.use_denoising = 32, False
    scene.render.film_transparent = True
    scene.view_settings.view_transform = "Standard"
    scene.render.image_settings.color_mode = "RGBA"
    scene.render.threads_mode, scene.render.threads = "FIXED", int(os.environ.get("JOBS", 4))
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


def shoot(nodes, size, direction, far=34.0, fill=.95, turn=0.0):
    """A picture of the nodes from a direction, filling the frame."""
    scene, camera = bpy.context.scene, bpy.context.scene.camera
    bpy.context.view_layer.update()
    points = [node.matrix_world @ v.co for node in nodes for v in node.data.vertices]
    offset = blend(direction).normalized()
    camera.location = sum(points, Vector()) / len(points) + offset * far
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
    scene.render.filepath = os.path.join(bpy.app.tempdir, "shot.png")
    bpy.ops.render.render(write_still=True)
    return Image.open(scene.render.filepath).convert("RGBA").resize(size, Image.LANCZOS)


def save(picture, *path):
    picture.save(content(*path))
    subprocess.run(["pngquant", "--force", "--ext", ".png", "--speed", "1", "--strip", "--quality", "60-92", content(*path)], check=True)


def cut_out(picture, width):
    """The picture without its empty rim."""
    picture = picture.crop(picture.getbbox())
    return picture.resize((width, round(width * picture.height / picture.width)), Image.LANCZOS)


def shoot_plane(name, coats):
    bpy.ops.wm.read_factory_settings(use_empty=True)
    layout = Image.open(content("plane/material/Layouts", name + ".layer.png"))
    root, paint = None, os.path.join(bpy.app.tempdir, "paint.png")
    for coat in coats:
        compose(layout, read(COATS[coat][0], content("plane/material/Patterns", "")), COATS[coat]).save(paint)
        if not root:
            root = make_plane(name, paint)
            bpy.data.objects.remove(bpy.data.objects["LZ"])
            for mount, missile in (("ML0", "MissileA"), ("MR0", "MissileA"), ("ML1", "MissileG"), ("MR1", "MissileG")):
                shape = Shape()
                weapon(shape, missile)
                to_object(shape, missile, bpy.data.materials["Parts"], bpy.data.objects[mount])
            studio()
        else:
            bpy.data.images["paint.png"].reload()
        picture = shoot([node for node in root.children_recursive if node.type == "MESH"], (512, 288), (-.62, .62, .9))
        save(picture, "plane/display/texture", coat + ".png")
        save(cut_out(picture, ICON), "ui/sprites/planes", f"Icon_{coat}.png")


def shoot_weapon(name):
    """Takes a weapon that lies level: cells for rewards tilt the picture."""
    bpy.ops.wm.read_factory_settings(use_empty=True)
    shape = Shape()
    weapon(shape, name, 20)
    node = to_object(shape, name, material("Parts", content("plane/material/Paint/Parts.png")))
    studio()
    picture = shoot([node], (640, 640), (-.75, .5, .75), 9, .94, -32)
    save(cut_out(picture.rotate(-45, Image.BICUBIC, expand=True), 320), "ui/sprites/planes", f"Weapon_{WEAPONS[name]['id']}.png")


def main():
    wanted = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    for name in PLANES:
        coats = [coat for coat in COATS if coat.split("_")[0] == name and (coat in wanted or not wanted and not name.startswith("BOSS"))]
        if coats:
            shoot_plane(name, coats)
    for name in wanted or WEAPONS:
        if name in WEAPONS:
            shoot_weapon(name)


main()
