"""Draws the ground near by, around a half: its colours are multiplied by twice this. It lies on the ground, and where that is steep,
layers of rock stand, in alpha."""
import numpy as np

import kit

SIDE = 512  # pixels: 160 metres


def places(lumps=1):
    return np.meshgrid(*[np.arange(SIDE) / SIDE * lumps] * 2)


def earth():
    """Rough ground in a light from the side, which looks sharper than mere spots."""
    x, z = places(8)
    rough = kit.fractal(x, z, 6, 60, period=8, gain=0.62) - 0.9 * np.abs(kit.fractal(x, z, 6, 70, period=8, gain=0.6))
    lit = np.roll(rough, 1, 0) - np.roll(rough, -1, 0) + np.roll(rough, 1, 1) - np.roll(rough, -1, 1)
    return even(lit / lit.std() + 0.75 * (rough - rough.mean()) / rough.std())


def even(field):
    """Evens out a field: from above, a spot that is darker or rougher than all others would be seen in each tile."""
    around = lambda of: kit.blur(of, 20, wrap=True)
    field = field - around(field)
    field /= np.sqrt(around(field ** 2))
    return field / field.std()


def lumps(across, down, fall, seed):
    """Noise of any shape: so many large lumps, and how fast smaller ones fade."""
    waves = np.hypot(np.fft.fftfreq(SIDE, 1 / SIDE)[:, None] / down, np.fft.rfftfreq(SIDE, 1 / SIDE) / across)
    field = np.fft.irfft2(np.fft.rfft2(np.random.default_rng(seed).standard_normal((SIDE, SIDE))) / (1 + waves) ** fall)
    return (field - field.mean()) / field.std()


def cut(at, count, random):
    """Cuts a length that repeats into uneven pieces: which one each place lies in, and how far from its ends."""
    ends = np.cumsum(random.uniform(0.25, 1, count) ** 1.6)
    ends = np.sort((ends / ends[-1] + random.random()) % 1)
    piece = np.searchsorted(ends, at) % count
    return piece, np.minimum((at - ends[piece - 1]) % 1, (ends[piece] - at) % 1)


def layers(count, blocks, bend, seed):
    """How far layers of rock jut out. Each is broken into blocks; between them are gaps, some of them closed."""
    random, (x, y) = np.random.default_rng(seed), places()
    layer, gap = cut((y + bend[1]) % 1, count, random)
    height = np.zeros_like(x)
    for i in range(count):
        here = layer == i
        block, beside = cut((x + bend[0])[here] % 1, random.integers(*blocks), random)
        height[here] = random.uniform(0, 1.2) + random.uniform(0, 0.8, block.max() + 1)[block]
        gap[here] = np.minimum(gap[here], beside * 1.3)
    return height - np.clip(1 + 0.8 * lumps(3, 6, 1.8, seed + 90), 0, 1.8) * np.exp(-gap / 0.0045)


def rock():
    """Layers of rock under a high light from the left."""
    bend = 0.014 * lumps(4, 3, 2.0, 1), 0.017 * lumps(2, 4, 2.1, 2)
    height = layers(9, (4, 10), bend, 5) + 0.6 * layers(34, (12, 30), bend, 6) + 0.25 * lumps(8, 4, 1.4, 3) + 0.35 * lumps(12, 1.5, 1.6, 4)
    soft = kit.blur(height, 1, 1, wrap=True)
    ledge, side = (np.clip(soft - np.roll(soft, 2, axis), -1.2, 1.2) for axis in (0, 1))
    shade = sum(np.maximum(np.roll(soft, i, 0) - soft - 0.09 * i, 0) for i in range(1, 14)) / 13  # of what juts out above
    field = 0.5 * height / height.std() + 1.2 * ledge + 0.5 * side - 2 * shade
    return (field - field.mean()) / field.std()


def draw():
    """Snow is smoother than earth, or it would look like fur."""
    ground, wall = np.clip(earth(), -3, 3), np.round(np.clip(rock(), -3.2, 2.8) * 4) / 4  # coarse steps pack better
    for name, strength in (("Detail", 0.08), ("Snow", 0.036)):
        kit.save(kit.CONTENT / f"scene/common/Paint/{name}.png", 0.5 + np.stack([strength * ground, 0.14 * wall], -1))
