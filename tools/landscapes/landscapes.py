#!/usr/bin/python3 -B
"""Makes the landscapes anew in content/scene/: `landscapes.py [NAME ...]`."""
import io
import sys
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

import numpy as np
from PIL import Image

sys.path.append(str(Path(__file__).resolve().parent.parent))
import kit

import clouds
import country
import erosion
import grain
import paint
import places
import scenes
import shapes
import sky
import town

STEP = 2       # the heights' picture has every second point
GROUND = 2048  # pixels across
BOTTOM = -14   # of the sea, which nobody sees: hardly deeper than beaches are high, or large triangles would meet the water elsewhere


def even_shores(height, soft):
    """Heights for the picture. Across the water's edge the ground falls evenly, or it would run in steps there."""
    ashore = kit.blur((height > 0) * 1.0, 1, 2, wrap=True)[::STEP, ::STEP] - 0.5
    reach = 3 * shapes.SIZE / len(height)  # metres that the blur reaches
    inland = np.sign(ashore) * reach * (1 - np.sqrt(np.maximum(1 - 2 * np.abs(ashore), 0)))  # metres from the edge
    soft = soft[::STEP, ::STEP]
    edge = np.abs(inland) < 0.9 * reach
    land = edge & (inland > 0)
    rise, far = (kit.blur(np.where(land, field, 0), 1, 2, wrap=True) for field in (np.maximum(soft, 0), inland))
    slope = np.clip(rise / np.maximum(far, 1e-3), 0.1, 0.8)
    return np.where(edge, inland * slope, np.maximum(soft, BOTTOM))


def save_heights(path, height, trees):
    """High byte in red, low byte in green, and how likely a grove stands there in blue."""
    steps = np.round((height - shapes.LOWEST) / (shapes.TOP - shapes.LOWEST) * 65535).astype(int)
    steps = np.where(height > 12, steps + 8 & ~15, steps + 2 & ~3)  # 10 cm are enough, and pack better
    bytes = np.stack([steps >> 8, steps & 255, trees * 255], -1).clip(0, 255).astype(np.uint8)
    Image.fromarray(bytes[::-1]).save(path, optimize=True)


def lamp():
    """A lamp's glow."""
    x, y = np.meshgrid(*[np.linspace(-1, 1, 32)] * 2)
    glow = np.clip(1 - np.hypot(x, y), 0, 1) ** 1.6
    kit.save(kit.CONTENT / "scene/hg/Paint/Lamp.png", np.stack([np.ones_like(x)] * 3 + [glow], -1))


def save_picture(path, picture, quality):
    """As JPEG. Tints get more room than usual: on even ground their steps would show."""
    tables = []
    for i, finer in enumerate((0, 14)):
        sample = io.BytesIO()
        Image.new("RGB", (8, 8)).save(sample, "JPEG", quality=quality + finer)
        tables.append(Image.open(sample).quantization[i])
    Image.fromarray((picture[::-1] * 255 + 0.5).astype(np.uint8)).save(path, qtables=tables, optimize=True)


def save_shore(path, height, wide, deep):
    """How shallow the water is: reefs count as well."""
    near = kit.blur((height > deep) * 1.0, wide, 2, wrap=True)[::2, ::2]
    kit.save(path, (np.clip(near * 1.35, 0, 1) * (1 - 0.8 * kit.step(0.75, 0.98, near)))[::-1], 48)


def make(name):
    folder = kit.CONTENT / "scene" / name.lower()
    (folder / "Paint").mkdir(parents=True, exist_ok=True)
    height = shapes.ground(name)
    save_shore(folder / "Paint/Shore.png", height, 4 if name in ("HD", "HY") else 2, -2 if name == "HL" else -3.5)  # the river's bed falls gently
    houses = town.build(name, folder / "Town.glb") if name == "HG" else []
    if height.max() > 0:
        soft = np.where(height < 8, height, kit.blur(height, 1, 2, wrap=True))  # what is finer is only painted
        heights = even_shores(height, soft)
        houses = houses + town.build_villages(name, heights, folder / "Villages.glb")
        make_ground(name, folder, height, heights, houses)
    sky.dome(name, folder / "Paint/Sky.jpg")
    sky.air(folder / "Air.glb")
    if name == "HG":
        lamp()
    clouds.write(name)
    scenes.write(folder, name)
    print(name, *(f"{file.name} {file.stat().st_size // 1000} kB" for file in sorted(folder.glob("Paint/*"))))


def make_ground(name, folder, height, heights, houses):
    trees = np.round(paint.woods(height, *shapes.points(len(height))) * 4) / 4 * scenes.TREES.get(name, 0)
    for settled, room in ((shapes.bases(name), shapes.BASE), (country.villages(name), 120)):
        for east, north, _ in settled:
            trees = trees * (1 - shapes.near(*shapes.points(len(height)), (east, north), room, room + 40))
    save_heights(folder / "Paint/Heights.png", heights, trees[::STEP, ::STEP])
    height, (x, z) = erosion.finer(height), shapes.points(GROUND)
    picture = paint.picture(name, height, x, z, houses)
    save_picture(folder / "Paint/Ground.jpg", picture, 62)


if __name__ == "__main__":
    grain.draw()
    scenes.trees(kit.CONTENT / "scene/common")
    with ProcessPoolExecutor(3) as pool:
        list(pool.map(make, sys.argv[1:] or shapes.SHAPES))
    places.write()
