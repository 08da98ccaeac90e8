#!/usr/bin/python3 -B
"""Paints trees, with and without snow, in content/scene/common/: groves above; a fir, an oak, a pine and a bush below."""
import sys
from pathlib import Path

import numpy as np

sys.path.append(str(Path(__file__).resolve().parent.parent))
from kit import CONTENT, colour, mix, save, step

CELL, FINE = 128, 4  # pixels that a single tree is wide, and how many times as large it is drawn
SUN = np.array([-0.55, 0.62, 0.56])  # from the upper left, and from the viewer's side
DARK, LIGHT, WOOD = colour("#16301C"), colour("#86A548"), colour("#4C3A2C")
NEEDLES = colour("#5E8750")


class Canvas:
    """Keeps for each pixel what is nearest to the viewer."""

    def __init__(self, cells, snow):
        self.size = (CELL * FINE, CELL * FINE * cells)
        self.rgb, self.depth = np.zeros((*self.size, 3)), np.full(self.size, -np.inf)
        self.random, self.snow = np.random.default_rng(6), snow

    def lay(self, mask, near, rows, columns, rgb):
        part = self.depth[rows, columns]
        mask = mask & (near > part)
        part[mask] = near[mask]
        self.rgb[rows, columns][mask] = rgb

    def leaves(self, place, out, size, light, low=0.0):
        """A tuft at a place (right, up, near; 1 is a cell), on a skin that faces `out`."""
        x, y, z = place
        tone = 0.42 * max(out @ SUN, 0) + 0.30 * out[1] + 0.34 * (1 - low) + self.random.uniform(-0.16, 0.16)
        rgb = mix(DARK, light, np.clip(tone, 0, 1))
        if self.snow and out[1] + self.random.uniform(-0.5, 0.5) > 0.3:
            rgb = mix(colour("#8FA3BC"), colour("#F4F8FC"), np.clip(tone + 0.2, 0, 1))
        scale = CELL * FINE
        row, column, reach = self.size[0] - y * scale, x * scale, max(size * scale, 1.5)
        rows = slice(max(int(row - reach), 0), max(int(row + reach) + 1, 0))
        columns = slice(max(int(column - reach), 0), max(int(column + reach) + 1, 0))
        v, u = np.ogrid[rows, columns]
        if v.size and u.size and rows.start < self.size[0] and columns.start < self.size[1]:
            v, u = v[:self.size[0] - rows.start], u[:, :self.size[1] - columns.start]
            far = ((v - row) ** 2 + (u - column) ** 2) / reach ** 2
            self.lay(far < 1, z + size * (1 - far), rows, columns, rgb)

    def trunk(self, x, z, high, wide):
        scale = CELL * FINE
        rows = slice(int(self.size[0] - high * scale), self.size[0])
        columns = slice(int((x - wide) * scale), int((x + wide) * scale))
        shape = self.depth[rows, columns].shape
        self.lay(np.ones(shape, bool), np.full(shape, z), rows, columns, WOOD)

    def crown(self, x, z, balls, tufts=700, size=0.022, light=LIGHT):
        """Tufts all over balls (right of x, up, near, size)."""
        bottom, top = min(b[1] - b[3] for b in balls), max(b[1] + b[3] for b in balls)
        for right, up, near, wide in balls:
            for way in self.random.normal(size=(int(tufts * wide ** 2 * 14), 3)):
                way = way / np.linalg.norm(way) * (1, 1, np.sign(way[2]))
                place = np.array([x + right, up, z + near]) + way * wide * self.random.uniform(0.86, 1.06)
                self.leaves(place, way, size * self.random.uniform(0.7, 1.4), light, (top - place[1]) / (top - bottom))

    def oak(self, x, z=0.0, high=0.9):
        self.trunk(x, z, high * 0.4, 0.022)
        shape = self.random.uniform(-0.04, 0.04, (6, 2))
        balls = [(0, .66, 0, .24), (-.20, .50, .04, .18), (.20, .52, .02, .18), (-.10, .78, 0, .17), (.12, .76, .02, .17), (0, .46, .10, .18)]
        self.crown(x, z, [((r + a) * high, (u + b) * high, n * high, w * high) for (r, u, n, w), (a, b) in zip(balls, shape)])

    def fir(self, x, z=0.0, high=0.94, wide=0.2):
        """Skirts of twigs: each hangs over the next, and lies in its shade."""
        self.trunk(x, z, high * 0.2, 0.016)
        for up in np.sort(self.random.uniform(0.06, 1, int(2600 * high))):
            skirt = (up * 9) % 1  # 0 at the lower edge of one
            radius = wide * (1 - up) ** 0.85 * (1.12 - 0.42 * skirt) + 0.004
            turn = self.random.uniform(-0.2, np.pi + 0.2)
            out = np.array([np.cos(turn) * 0.8, -0.15 + 0.85 * skirt, np.sin(turn) * 0.8])
            place = np.array([x + np.cos(turn) * radius, up * high - 0.02 * (1 - skirt), z + np.sin(turn) * radius])
            self.leaves(place, out, 0.013 * self.random.uniform(0.7, 1.5), NEEDLES, 0.55 * (1 - skirt) + 0.25 * (1 - up))

    def pine(self, x, z=0.0):
        self.trunk(x, z, 0.7, 0.016)
        self.crown(x, z, [(0, .80, 0, .13), (-.12, .72, .03, .11), (.13, .70, 0, .12), (-.02, .64, .06, .10), (.05, .87, 0, .08)], light=NEEDLES)

    def bush(self, x, z=0.0, high=0.56):
        self.crown(x, z, [(0, high * .45, 0, high * .46), (-.24, high * .34, .05, high * .38), (.24, high * .36, .04, high * .40), (.06, high * .30, .12, high * .34)])

    def picture(self):
        """The picture as large as it is needed. What isn't covered has the colour of leaves, which smaller copies mix in."""
        covered = self.depth > -np.inf
        rgb = np.where(covered[..., None], self.rgb, self.rgb[covered].mean(0))
        small = np.dstack([rgb, covered]).reshape(CELL, FINE, -1, FINE, 4).mean((1, 3))
        small[..., 3] = step(0.25, 0.6, small[..., 3])
        return small


def draw(cells, snow, *trees):
    canvas = Canvas(cells, snow)
    for kind, *more in trees:
        getattr(canvas, kind)(*more)
    return canvas.picture()


def stand_round(grove):
    """Raises the trees at both ends, and between bushes: so a grove ends in a curve of leaves. A level edge looks cut."""
    high, wide = grove.shape[:2]
    for column, across in enumerate(np.linspace(-1, 1, wide)):
        rise = 0.16 * across ** 2 + 0.03 * np.sin(9 * across) ** 2
        grove[:, column] = np.roll(grove[:, column], -round(high * rise), 0)
    return grove


def paint(name, snow=False):
    # Low at both ends, so that a wood has no walls, and with bushes before all trunks.
    leafy = draw(2, snow, ("oak", .68, -.3, .88), ("oak", 1.06, -.4, .95), ("oak", 1.40, -.3, .86), ("oak", .33, 0, .60), ("oak", .86, 0, .70), ("oak", 1.22, 0, .76),
                 ("oak", 1.67, 0, .57), *(("bush", x, .4, high) for x, high in ((.38, .27), (.68, .37), (1.00, .31), (1.30, .39), (1.62, .25))))
    firs = draw(2, snow, *(("fir", x, z, high, .17) for x, z, high in ((.20, -.2, .58), (.46, -.5, .88), (.72, 0, .78), (.98, -.4, .93), (1.22, .1, .74), (1.46, -.3, .90),
                                                                         (1.78, -.1, .54), (.34, .4, .50), (1.10, .5, .60), (1.60, .4, .58))))
    single = np.concatenate([draw(1, snow, (kind, .5)) for kind in ("fir", "oak", "pine", "bush")], 1)
    save(CONTENT / f"scene/common/Paint/{name}.png", np.concatenate([np.concatenate([stand_round(leafy), stand_round(firs)], 1), single]), 256)


if __name__ == "__main__":
    paint("Trees")
    paint("Firs", True)
