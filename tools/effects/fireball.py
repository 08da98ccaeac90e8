#!/usr/bin/python3 -B
"""Draws the fireball of explosions, 4 x 4 moments of it, and a billow of coloured smoke."""
import sys
from pathlib import Path

import numpy as np

sys.path.append(str(Path(__file__).resolve().parent.parent))
import kit

SHAPE = 256, 256, 96  # of the block that it burns in; its picture is taken along the last axis
REACH = .94
AXES = [np.linspace(-REACH, REACH, size, dtype=np.float32) for size in SHAPE]

# By moment: how large it is, how hot, how dense, and how strongly it lights the air around it.
GROWTH = [(0, .34), (1, .5), (3, .74), (6, .88), (10, .96), (15, 1)]
HEAT = [(0, 1.6), (2, 1.35), (4, .95), (6, .66), (8, .44), (10, .22), (12, -.04), (14, -.25), (15, -.4)]
DENSITY = [(0, .9), (11, .9), (13, .2), (15, .04)]
GLOW = [(0, 1.6), (3, 1), (6, .7), (9, .3), (11, 0)]
# By heat. There is no pure yellow: behind smoke it would look olive.
FLAMES = [(0, "#30100A"), (.18, "#7A1E08"), (.42, "#D9500F"), (.68, "#FF9420"), (.95, "#FFCA45"), (1.2, "#FFEBA8"), (1.45, "#FFF9EA")]
SOOT, AIR = kit.colour("#5A5450"), kit.colour("#FF9440")


def balls():
    """The balls of a cluster: a large one, and three times smaller ones on the skin."""
    rng, made = np.random.default_rng(11), [(0, 0, 0, .4)]
    for count, size in ((24, .22), (110, .13), (250, .065)):
        skin = made[1:] or made
        for way in rng.normal(size=(count, 3)):
            x, y, z, wide = skin[rng.integers(len(skin))]
            made.append((*(np.array([x, y, z]) + way / np.linalg.norm(way) * wide), size * rng.uniform(.7, 1.3)))
    return made


def turbulence(seed, smoothness):
    """Swirls in a block that repeats, from large ones to the finest."""
    lumps = np.sqrt(sum(way ** 2 for way in np.ix_(*(np.fft.fftfreq(size, 1 / size) for size in SHAPE))))
    waves = np.fft.fftn(np.random.default_rng(seed).normal(size=SHAPE)) * np.maximum(lumps, 1) ** -smoothness * (lumps >= 3)
    field = np.fft.ifftn(waves).real.astype(np.float32)
    return field / field.std()


def view(mist):
    """How much of the mist is seen from the front, and a function that tells what is seen there of a field."""
    share = -np.diff(np.exp(-np.cumsum(mist, 2)), axis=2, prepend=1)
    alpha = share.sum(2)
    return alpha, lambda field: (field * share).sum(2) / np.maximum(alpha, 1e-3)


def lit(body, seen):
    """How much a body's skin faces the light, which comes from the upper left."""
    return sum(seen(np.gradient(body, axis=axis)) * part for axis, part in enumerate((.5, .7, .5)))


def moment(number, cluster, folds, flames):
    now = lambda keys: np.interp(number, *zip(*keys))
    size = now(GROWTH)
    grown = np.ix_(*(np.round((np.arange(n) - n / 2) / size + n / 2).astype(int).clip(0, n - 1) for n in SHAPE))
    body = cluster[grown]
    alpha, seen = view(np.clip((body + .03 * folds[grown]) * 30 * size, 0, 1) * now(DENSITY))
    swirls = seen(flames[grown])
    away = np.hypot(AXES[0][:, None], AXES[1]) / size
    heat = now(HEAT) + .32 * swirls - .45 * away ** 2
    light = np.clip(.75 + 24 * size * lit(body, seen) + .12 * swirls, .3, 1.5)
    # The picture is torn once more, so that flames lick.
    heat, light, alpha = np.moveaxis(kit.bent(np.dstack([heat, light, alpha]), *(folds[..., at] * 4 * size for at in (0, 48))), -1, 0)

    burning = np.stack([np.interp(heat, [at for at, _ in FLAMES], part) for part in np.transpose([kit.colour(text) for _, text in FLAMES])], -1)
    picture = kit.mix(SOOT * light[..., None], burning, kit.step(.08, .3, heat))
    glow = now(GLOW) * kit.blur(alpha, 17) * (1 - alpha)
    frame = kit.step(0, .06, REACH - np.maximum(*np.abs(np.meshgrid(*AXES[:2]))))
    return np.dstack([kit.mix(picture, AIR, glow / np.maximum(alpha + glow, 1e-3)), (alpha + glow) * frame])


def billow(cluster, folds):
    alpha, seen = view(np.clip((cluster + .03 * folds) * 10, 0, 1) * .12)
    return np.dstack([np.clip(.8 + 24 * lit(cluster, seen), .45, 1), alpha])


if __name__ == "__main__":
    cluster = np.pad(kit.fill(AXES, balls())[1:-1, 1:-1, 1:-1], 1, constant_values=-.2)  # nothing beyond the block
    fields = cluster, turbulence(3, 2.0), turbulence(5, 1.8)
    moments = [moment(number, *fields) for number in range(16)]
    sheet = np.concatenate([np.concatenate(moments[i:i + 4], 1) for i in range(0, 16, 4)])
    sheet[sheet[..., 3] < .01] = 0
    kit.save(kit.CONTENT / "explosion/Effects/Fireball.png", np.round(sheet * 63) / 63)  # finer steps would only make it larger
    kit.save(kit.CONTENT / "gameetc/Effects/Billow.png", kit.resize(billow(*fields[:2]), 128, 128))
