#!/usr/bin/python3 -B
"""Draws what a hit leaves on the player's screen, a hole with cracks and a glow at the edges, into content/ui/sprites/."""
from pathlib import Path

import numpy as np
from PIL import Image, ImageDraw, ImageFilter

OUT = Path(__file__).resolve().parent.parent.parent / "content/ui/sprites"
SIZE = 512  # drawn larger, for smooth edges
rng = np.random.default_rng(5)


def hole():
    cracks, dark = Image.new("L", (SIZE, SIZE)), Image.new("L", (SIZE, SIZE))
    pen, middle = ImageDraw.Draw(cracks), SIZE / 2
    rays = []
    for turn in np.linspace(0, 2 * np.pi, 13, endpoint=False) + rng.uniform(-.16, .16, 13):
        ray, reach = [(middle, middle)], rng.uniform(.5, .96) * middle
        for part in (.25, .5, .75, 1):
            turn += rng.uniform(-.1, .1)
            ray.append((middle + np.cos(turn) * reach * part, middle + np.sin(turn) * reach * part))
        for i in range(4):
            pen.line(ray[i:i + 2], fill=235 - 45 * i, width=7 - int(1.6 * i))
        rays.append(ray)
    for ring, light in ((1, 170), (2, 110)):
        for a, b in zip(rays, rays[1:] + rays[:1]):
            if rng.random() < .75:
                pen.line([a[ring], b[ring]], fill=light, width=3)
    pen.ellipse([middle - 46, middle - 46, middle + 46, middle + 46], fill=215)
    ImageDraw.Draw(dark).ellipse([middle - 30, middle - 30, middle + 30, middle + 30], fill=255)
    halo = cracks.filter(ImageFilter.GaussianBlur(12))
    alpha = np.maximum(np.asarray(cracks), np.asarray(halo) * .8)
    light = 255 - np.asarray(dark.filter(ImageFilter.GaussianBlur(4))) * .92
    return np.dstack([light, alpha]).astype(np.uint8)


def glow():
    x, y = np.meshgrid(np.linspace(-1, 1, 320), np.linspace(-1, 1, 320))
    near = np.clip(np.hypot(*(np.clip((abs(v) - .06) / .94, 0, 1) for v in (x, y))), 0, 1)
    return (near**2.2 * 255).astype(np.uint8)  # how strong it is


Image.fromarray(hole(), "LA").resize((192, 192), Image.LANCZOS).save(OUT / "BulletHole.png", optimize=True)
soft = Image.fromarray(glow(), "P")
soft.putpalette([255] * 768)
soft.save(OUT / "HitGlow.png", optimize=True, transparency=bytes(range(256)))
