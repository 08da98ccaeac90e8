#!/usr/bin/env python3
"""Makes the landscapes anew in content/scene/: `landscapes.py [--plain] [NAME ...]`."""
import json
import sys
from pathlib import Path

import numpy as np
from PIL import Image

sys.path.append(str(Path(__file__).resolve().parent.parent))
import kit

import moods
import paint
import scenes
import shapes

HEIGHTS, GROUND = 512, 1024  # pixels across


def save_heights(path, height):
    """High byte in red, low byte in green."""
    steps = np.round((height - shapes.LOWEST) / (shapes.TOP - shapes.LOWEST) * 65535).astype(int)
    steps = np.where(height > 12, steps + 8 & ~15, steps + 2 & ~3)  # 10 cm are enough, and pack better
    bytes = np.stack([steps >> 8, steps & 255, 0 * steps], -1).clip(0, 255).astype(np.uint8)
    Image.fromarray(bytes[::-1]).save(path, optimize=True)


def make(name, plain):
    folder = kit.CONTENT / "scene" / name.lower()
    (folder / "Paint").mkdir(parents=True, exist_ok=True)
    heights, size = (256, 512) if plain else (HEIGHTS, GROUND)
    height = shapes.ground(name)
    save_heights(folder / "Paint/Heights.png", height[::len(height) // heights, ::len(height) // heights])
    height, (x, z) = height[::len(height) // size, ::len(height) // size], shapes.points(size)
    picture = paint.picture(name, height, x, z, moods.MOODS[name])
    Image.fromarray((picture[::-1] * 255 + 0.5).astype(np.uint8)).save(folder / "Paint/Ground.jpg", quality=60 if plain else 78, optimize=True)
    sky = Path("/work/shared/start/art/world/sky") / moods.MOODS[name]["sky"].lower()
    Image.open(f"{sky}.png").save(folder / "Paint/Sky.jpg", quality=85, optimize=True)
    (folder / "Dome.glb").write_bytes(Path(f"{sky}.glb").read_bytes())
    scenes.write(folder, name)
    print(name, *(f"{file.name} {file.stat().st_size // 1000} kB" for file in sorted(folder.glob("Paint/*"))))


if __name__ == "__main__":
    wanted = [word for word in sys.argv[1:] if not word.startswith("--")]
    for each in wanted or shapes.SHAPES:
        make(each, "--plain" in sys.argv)
