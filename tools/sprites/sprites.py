#!/usr/bin/python3 -B
"""Draws all pictures of the interface into content/. See README.md."""
import json
import subprocess
import tempfile
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

import numpy
from PIL import Image, ImageDraw, ImageFont

import frames
import people
import pictures
import signs
import things

ROOT = Path(__file__).resolve().parent.parent.parent
SPRITES = ROOT / "content/ui/sprites"
SHEET = 2048          # width and height of the pages that the browser draws
GAP = 4               # free space around each sprite there
FONT_FILE = "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc"
# Planes as goods, in the coat that the player gets. The season pass gives the one of `BEST` in tools/tables/tasks.py.
PLANES = {"Icon_Gold_Plane_S1": "F35_3", "Icon_Gold_Plane_S2": "J7_3", "Gift_Aircraft_1": "KD11", "Gift_Aircraft_2": "ZK9", "Gift_Aircraft_3": "RX12"}
HITS = {"BulletHole": None, "HitGlow": (158, 158, 158, 158)}  # drawn by tools/effects/hits.py, with their borders


def collect():
    made = {}
    for module in (things, people, pictures, frames, signs):
        made.update(module.sprites())
    return made


def lay_out(made):
    """Places the different drawings on pages, row by row: [(page, x, y, sprite)]."""
    places, page, x, y, row = {}, 0, GAP, GAP, 0
    for sprite in sorted(set(made.values()), key=lambda s: (-s.height, -s.width, s.body)):
        if x + sprite.width + GAP > SHEET:
            x, y, row = GAP, y + row + GAP, 0
        if y + sprite.height + GAP > SHEET:
            page, x, y, row = page + 1, GAP, GAP, 0
        places[sprite] = (page, x, y)
        x, row = x + sprite.width + GAP, max(row, sprite.height)
    return places, page + 1


def markup(sprite, x, y):
    box = sprite.box or (0, 0, sprite.width, sprite.height)
    return (f'<svg xmlns="http://www.w3.org/2000/svg" style="position:absolute;left:{x}px;top:{y}px;overflow:hidden" width="{sprite.width}" '
            f'height="{sprite.height}" viewBox="{" ".join(map(str, box))}">{sprite.body}</svg>')


def draw_page(html, folder, number):
    source, target = folder / f"{number}.html", folder / f"{number}.png"
    source.write_text(f'<!doctype html><meta charset="utf-8"><body style="margin:0;background:transparent">{html}')
    subprocess.run(["chromium", "--headless", "--no-sandbox", "--disable-gpu", "--hide-scrollbars", "--force-device-scale-factor=1",
                    "--default-background-color=00000000", f"--user-data-dir={folder}/user{number}", f"--window-size={SHEET},{SHEET}",
                    f"--screenshot={target}", str(source)], check=True, capture_output=True, timeout=300)
    return Image.open(target).convert("RGBA")


def render(made):
    places, count = lay_out(made)
    pages = ["".join(markup(s, x, y) for s, (page, x, y) in places.items() if page == number) for number in range(count)]
    with tempfile.TemporaryDirectory() as folder, ThreadPoolExecutor(4) as pool:
        drawn = list(pool.map(lambda item: draw_page(item[1], Path(folder), item[0]), enumerate(pages)))
    return {s: drawn[page].crop((x, y, x + s.width, y + s.height)) for s, (page, x, y) in places.items()}


def spread_colour(image):
    """Gives transparent pixels the colour of their neighbours, or smooth scaling would draw dark rims."""
    data = numpy.asarray(image).astype(float)
    colour, weight = data[..., :3] * data[..., 3:], data[..., 3].copy()
    for _ in range(3):
        near_colour, near_weight = numpy.zeros_like(colour), numpy.zeros_like(weight)
        for shift in ((0, 1), (0, -1), (1, 0), (-1, 0)):
            near_colour += numpy.roll(colour, shift, (0, 1))
            near_weight += numpy.roll(weight, shift, (0, 1))
        empty = weight == 0
        colour[empty], weight[empty] = near_colour[empty], near_weight[empty]
    filled = (data[..., 3] == 0) & (weight > 0)
    data[filled, :3] = colour[filled] / weight[filled, None]
    return Image.fromarray(data.round().astype("uint8"), "RGBA")


def fit(image, width):
    """A picture without its empty rim, as wide as told."""
    image = image.crop(image.getbbox())
    return image.resize((width, round(width * image.height / image.width)), Image.LANCZOS)


def model_pictures():
    return {sprite: fit(Image.open(ROOT / f"content/plane/display/texture/{name}.png").convert("RGBA"), 280) for sprite, name in PLANES.items()}


def file_of(name, sprite):
    """Large pictures in a folder are built into the client: it shows them before the first bundle is there."""
    if not (sprite and sprite.texture):
        return SPRITES / f"{name}.png"
    return ROOT / "content" / ("resources" if "/" in name else "ui/textures") / f"{name}.png"


def seen(image):
    """What of each pixel is seen: the colour of transparent ones doesn't count."""
    data = numpy.asarray(image.convert("RGBA")).astype(float)
    data[..., :3] *= data[..., 3:] / 255
    return data


def looks_like(file, image):
    """Whether a picture is still the same. Edges come out a little different with each place on a page: that is no change."""
    old = Image.open(file)
    return old.size == image.size and numpy.abs(seen(old) - seen(image)).mean() < 0.5


def save(made, images):
    # Planes have many colours: a palette keeps their files small.
    images = {name: image.quantize(256, Image.Quantize.LIBIMAGEQUANT) if name in PLANES else image for name, image in images.items()}
    files = {file_of(name, made.get(name)): image for name, image in images.items()}
    for file, image in files.items():
        file.parent.mkdir(parents=True, exist_ok=True)
        if not (file.exists() and looks_like(file, image)):
            image.save(file, optimize=True)
    for old in set(SPRITES.glob("*.png")) - set(files) - {SPRITES / f"{name}.png" for name in HITS}:
        old.unlink()
    borders = sorted(({name: sprite.border for name, sprite in made.items()} | HITS).items())
    borders = [f"  {json.dumps(name)}: {json.dumps(border)}" for name, border in borders if border]
    (SPRITES / "Sprites.borders.json").write_text("{\n" + ",\n".join(borders) + "\n}\n")


def contact_sheet(images, columns=14, cell=(136, 132)):
    """All pictures with their names, small ones at full size, on the colour of panels."""
    sheet = Image.new("RGB", (columns * cell[0], -(-len(images) // columns) * cell[1]), "#0E1A28")
    pen, font = ImageDraw.Draw(sheet), ImageFont.truetype(FONT_FILE, 11)
    for i, (name, image) in enumerate(images.items()):
        x, y = i % columns * cell[0], i // columns * cell[1]
        picture = image.copy()
        picture.thumbnail((cell[0] - 12, cell[1] - 28), Image.LANCZOS)
        sheet.paste(picture, (x + (cell[0] - picture.width) // 2, y + 4 + (cell[1] - 28 - picture.height) // 2), picture)
        label = name.split("/")[-1]
        half = label.find("_", len(label) // 2 - 2) + 1 if len(label) > 21 else 0
        pen.text((x + cell[0] // 2, y + cell[1] - 12), f"{label[:half]}\n{label[half:]}".strip(), "#9FC3D8", font, "mm", spacing=0, align="center")
    file = ROOT / "build/sprites.jpg"
    file.parent.mkdir(exist_ok=True)
    sheet.save(file, quality=88)


def main():
    made = collect()
    drawn = render(made)
    images = {name: drawn[sprite] for name, sprite in made.items()} | model_pictures()
    images = {name: spread_colour(image) for name, image in images.items()}
    save(made, images)
    contact_sheet(images)
    print(len(images), "pictures")


if __name__ == "__main__":
    main()
