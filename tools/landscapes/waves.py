#!/usr/bin/python3 -B
"""Draws the sea's waves, which repeat, into content/scene/common/Paint/: red and green are their slopes.

One wind has raised them, but they run apart: with two directions alone the sea would look like cloth.
"""
import sys
from pathlib import Path

import numpy as np
from PIL import Image

sys.path.append(str(Path(__file__).resolve().parent.parent))
import kit

SIZE, WIND = 512, np.radians(25)
STEEPNESS = [0, .3, .9, 1, .85, .55, .25, .03]  # of waves that fit 2, 4, 8 ... times into the picture


def waves():
    """Their slopes to the right and down. Water moves towards the crests, which makes them narrower than the troughs."""
    right, down = np.meshgrid(*[np.fft.fftfreq(SIZE, 1 / SIZE)] * 2)
    count = np.maximum(np.hypot(right, down), 1)
    strength = np.interp(np.log2(count), range(1, 9), STEEPNESS) * (.12 + np.cos(np.arctan2(down, right) - WIND) ** 2)
    height = np.sqrt(strength) / count ** 2 * np.exp(2j * np.pi * np.random.default_rng(3).random(count.shape))
    slopes, pulls = (np.stack([np.fft.ifft2(1j * way / far * height).real for way in (right, down)], -1) for far in (1, -count))
    pulls *= .04 * SIZE / slopes.std()
    moved = np.zeros_like(slopes)
    for _ in range(12):  # to where the water of each point has come from
        moved = kit.bent(pulls, moved[..., 0], moved[..., 1])
    slopes = kit.bent(slopes, moved[..., 0], moved[..., 1])
    return slopes / slopes.std()


if __name__ == "__main__":
    slopes = np.tanh(waves() * .29) / .9
    picture = np.dstack([slopes, np.zeros((SIZE, SIZE))]) * .5 + .5
    Image.fromarray((picture * 255 + .5).astype(np.uint8)).save(kit.CONTENT / "scene/common/Paint/Waves.jpg", quality=90, subsampling=0, optimize=True)
