#!/usr/bin/python3 -B
"""Draws the sprites "Coat_<id>": a piece of sheet metal in each coat. It needs python3-pil, python3-numpy and pngquant."""
import json
import os
import subprocess

from PIL import Image, ImageDraw, ImageFilter

from fleet import COATS
from paint import LIGHT, compose, rgb
from patterns import read

CONTENT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../content")
SIZE, FINE = 128, 4
INK = (11, 20, 32)


def scaled(points):
    """The points in the picture's pixels, from those of a drawing that is 64 wide."""
    return [(x * SIZE * FINE / 64, y * SIZE * FINE / 64) for x, y in points]


def plate(rim, cut):
    a, b = rim, 64 - rim
    return scaled([(a + cut, a), (b, a), (b, b - cut), (b - cut, b), (a, b), (a, a + cut)])


def swatch(coat):
    plain = Image.new("RGB", (1024, 1024), (0, 0, LIGHT))
    whole = compose(plain, read(coat[0], os.path.join(CONTENT, "plane/material/Patterns")), coat)
    side = SIZE * FINE
    left = 240 if coat[0] == "flames" else 430  # where they begin
    metal = whole.crop((left, 440, left + 320, 760)).resize((side, side), Image.LANCZOS)
    draw = ImageDraw.Draw(metal)
    band, sign = (rgb("#" + colour) for colour in coat[3:5])
    draw.polygon(scaled([(64, 24), (64, 33), (33, 64), (24, 64)]), band)
    draw.polygon(scaled([(64, 36.5), (64, 39.5), (39.5, 64), (36.5, 64)]), sign)
    light = Image.linear_gradient("L").resize((side, side)).rotate(-45)
    metal = Image.composite(Image.blend(metal, Image.new("RGB", metal.size, (0, 0, 0)), .22), Image.blend(metal, Image.new("RGB", metal.size, (255, 255, 255)), .14), light)

    shape = Image.new("L", metal.size)
    ImageDraw.Draw(shape).polygon(plate(5, 11), 255)
    outline = shape.filter(ImageFilter.MaxFilter(17))
    made = Image.new("RGBA", metal.size, (*INK, 0))
    made.paste(INK, (0, 0), outline)
    made.paste(metal, (0, 0), shape)
    draw = ImageDraw.Draw(made)
    draw.line([*plate(7, 10.4), plate(7, 10.4)[0]], (255, 255, 255, 255), 5, "curve")
    for x, y in scaled([(12, 53), (53, 12), (13, 23), (23, 13)]):
        draw.ellipse((x - 10, y - 10, x + 10, y + 10), tuple(v // 2 for v in metal.getpixel((int(x), int(y)))))
    return made.resize((SIZE, SIZE), Image.LANCZOS)


def main():
    with open(os.path.join(CONTENT, "encrypted/configfile/planeMiscCfg.json")) as file:
        names = json.load(file)["planeMaterial"]
    for number, name in names.items():
        if name.startswith("BOSS"):
            continue
        path = os.path.join(CONTENT, "ui/sprites/planes", f"Coat_{number}.png")
        swatch(COATS[name]).save(path)
        subprocess.run(["pngquant", "--force", "--ext", ".png", "--speed", "1", "--strip", "--quality", "60-95", path], check=True)


main()
