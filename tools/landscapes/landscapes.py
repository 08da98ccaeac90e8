#!/usr/bin/env python3
"""Makes the landscapes anew in content/scene/: `landscapes.py [NAME ...]`."""
import sys
from pathlib import Path

import numpy as np
from PIL import Image

sys.path.append(str(Path(__file__).resolve().parent.parent))
import kit

import erosion
import paint
import scenes
import shapes
import sky

HEIGHTS, GROUND = 512, 2048  # pixels across


def save_heights(path, height):
    """High byte in red, low byte in green."""
    steps = np.round((height - shapes.LOWEST) / (shapes.TOP - shapes.LOWEST) * 65535).astype(int)
    steps = np.where(height > 12, steps + 8 & ~15, steps + 2 & ~3)  # 10 cm are enough, and pack better
    bytes = np.stack([steps >> 8, steps & 255, 0 * steps], -1).clip(0, 255).astype(np.uint8)
    Image.fromarray(bytes[::-1]).save(path, optimize=True)


def make(name):
    folder = kit.CONTENT / "scene" / name.lower()
    (folder / "Paint").mkdir(parents=True, exist_ok=True)
    height = shapes.ground(name)
    save_heights(folder / "Paint/Heights.png", height[::len(height) // HEIGHTS, ::len(height) // HEIGHTS])
    height, (x, z) = erosion.finer(height), shapes.points(GROUND)
    picture = paint.picture(name, height, x, z)
    image = Image.fromarray((picture[::-1] * 255 + 0.5).astype(np.uint8))
    image.save(folder / "Paint/Ground.jpg", quality=72, optimize=True)
    sky.dome(name, folder / "Paint/Sky.jpg")
    sky.air(folder / "Air.glb")
    scenes.write(folder, name)
    print(name, *(f"{file.name} {file.stat().st_size // 1000} kB" for file in sorted(folder.glob("Paint/*"))))


if __name__ == "__main__":
    for each in sys.argv[1:] or shapes.SHAPES:
        make(each)
