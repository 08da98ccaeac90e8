#!/usr/bin/python3 -B
"""Draws the shadows of standing planes: the light that each keeps from the floor, most of it at its wheels."""
import sys

import numpy as np

from fleet import PLANES
from shade import kit, opened, openness, spread, surfaces

SIZE, METRES = 256, 16  # of the picture, and of the floor in it below a plane that is 15 long
WAYS = 300              # fewer would show as streaks


def draw(name):
    """Nose up."""
    scene, data = opened(kit.CONTENT / f"plane/playerprefab/Models/{name}.glb")
    parts = [part for root in scene["scenes"][0]["nodes"] for part in surfaces(scene, data, root)]
    solid = spread(np.concatenate([places[corners] for _, _, places, _, corners in parts]))
    x, z = np.meshgrid(*[1 - (np.arange(SIZE) + 0.5) / SIZE * 2] * 2)
    floor = np.stack([x, 0 * x, z], -1).reshape(-1, 3) * METRES / 2 * PLANES[name].get("size", 1) + (0, solid[:, 1].min(), 0)
    light = kit.blur(openness(floor, np.tile((0.0, 1.0, 0.0), (len(floor), 1)), solid, WAYS).reshape(x.shape), 1)
    rim = kit.step(1, 0.85, np.maximum(abs(x), abs(z)))  # where nothing is left of it
    kit.save(f"shadow/sprites/{name}.png", np.stack([0 * x, 0.9 * rim * np.clip(1 - 1.1 * light ** 1.4, 0, 1)], -1))


if __name__ == "__main__":
    for plane in sys.argv[1:] or PLANES:
        draw(plane)
