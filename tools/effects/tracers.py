#!/usr/bin/python3 -B
"""Draws the bullets' pictures, a streak and a glow for each class of cannon, into content/gameetc/Effects/."""
from pathlib import Path

import numpy as np
from PIL import Image

OUT = Path(__file__).resolve().parent.parent.parent / "content/gameetc/Effects"
COLOURS = {"A": (255, 190, 70), "B": (255, 110, 50), "C": (90, 230, 255)}


def save(name, colour, light):
    """Draws light in this colour; where it is strongest it is white."""
    white = np.clip(light * 2 - 1, 0, 1)[..., None] ** 1.5
    rgb = np.array(colour) * (1 - white) + 255 * white
    pixels = np.dstack([rgb, np.clip(light, 0, 1) * 255]).astype(np.uint8)
    Image.fromarray(pixels, "RGBA").quantize(64, Image.Quantize.FASTOCTREE).save(OUT / f"{name}.png", optimize=True)


for letter, colour in COLOURS.items():
    x = np.linspace(0, 1, 128)  # the bullet flies to the right
    y = np.linspace(-1, 1, 16)
    along = np.minimum(x**1.2, (1 - x) * 12)
    across = np.exp(-(y**2) * 9) + 0.35 * np.exp(-(y**2) * 2.5) * (1 - y**2)
    save(f"Tracer{letter}", colour, np.outer(across, along))
    r = np.hypot(*np.meshgrid(np.linspace(-1, 1, 32), np.linspace(-1, 1, 32)))
    save(f"TracerHead{letter}", colour, (np.exp(-(r**2) * 14) + 0.3 * np.exp(-(r**2) * 4)) * np.clip(2 - 2 * r, 0, 1))
