#!/usr/bin/python3 -B
"""The hangar behind the main page: floor, stand with its ring, walls, gate and the evening airfield outside.

All light is painted into the pictures; the hangar is drawn without any.
"""
import sys
from pathlib import Path

import numpy as np
from PIL import Image, ImageDraw

sys.path.append(str(Path(__file__).resolve().parent.parent))
import kit
from kit import Mesh, colour, fractal, load, material, mix, node, noise, resize, save, step, write_glb

kit.OUT = kit.CONTENT / "resources/Hangar"

HALF, BACK, FRONT, HIGH = 36, -38, 42, 23   # half width, gate, front wall, height in metres
GATE = (10.5, 19)                           # half width and height of the opening
RING, BAND, STAND = 8.4, 9.0, 10.8          # radii of the glowing ring, the marked band and the whole stand
BAY = 8                                     # width of a wall panel
LINE = 9.6                                  # height of the light line on the walls

COOL, WARM, SHEEN = np.array([0.185, 0.285, 0.42]), np.array([0.95, 0.50, 0.22]), np.array([1.0, 0.69, 0.43])
GOODS = {-1: "box cabinet crate box crate cabinet box crate".split(), 1: "crate box cabinet box crate box cabinet box".split()}
CYAN = colour("#56D0F8")
CELLS = {  # name: left, top, width, height in walls.png
    "outside": (0, 0, 1024, 288), "door": (0, 288, 448, 416), "bay": (448, 288, 224, 416), "roof": (672, 288, 352, 192), "apron": (672, 480, 352, 224),
    "rib": (0, 704, 64, 320), "crate": (64, 704, 160, 160), "box": (224, 704, 160, 160), "dark": (384, 704, 64, 64), "lamp": (448, 704, 64, 64),
    "warm": (512, 704, 64, 64), "shape": (576, 704, 64, 64), "window": (640, 704, 64, 64), "header": (64, 864, 448, 96), "cabinet": (704, 704, 160, 224),
    "strip": (512, 864, 128, 32), "hall": (864, 704, 160, 64), "shaft": (864, 768, 64, 192),
}


def cell(name, inset=1.5):
    x, y, w, h = CELLS[name]
    return ((x + inset) / 1024, (y + inset) / 1024, (x + w - inset) / 1024, (y + h - inset) / 1024)


# ---- floor ----------------------------------------------------------------------------------------------------------

def light(x, z):
    """Colour of the light that falls on the floor: cool from the roof, warm through the gate and from lamps above the plane."""
    away = np.hypot(x, z)
    cool = 0.26 + 0.42 * np.exp(-(away / 17) ** 2)
    depth = np.clip(z - BACK, 0, None)
    fan = 1 - step(0.55, 1.25, np.abs(x) / (GATE[0] + depth * 0.30))
    gate = fan * (1.35 * np.exp(-depth / 10) + 0.34 * np.exp(-depth / 28))
    sheen = 1.5 * np.exp(-(x * x + z * z) / 38)  # its middle lies in the plane's shadow
    wall = np.exp(-(HALF - np.abs(x)) / 3.5) * 0.30
    corner = (0.45 + 0.55 * step(0, 5, HALF - np.abs(x))) * (0.5 + 0.5 * step(0, 6, FRONT - z))
    cool = cool * (1 - 0.6 * np.clip(sheen, 0, 1))
    return (cool[..., None] * COOL + gate[..., None] * WARM * 0.62 + sheen[..., None] * SHEEN + wall[..., None] * CYAN * 0.5) * corner[..., None]


def soft(picture):
    """Lets bright light run into white gently instead of cutting it off."""
    return np.where(picture > 0.6, 1 - 0.4 * np.exp(-(picture - 0.6) / 0.4), picture)


def painted(lit, falling, tint, share):
    """Paint on the floor: it keeps its own colour in the cool light."""
    bright = falling.mean(-1, keepdims=True) * 0.75 + falling * 0.25
    return mix(lit, np.clip(colour(tint) * bright * 2.2, 0, 1), share)


def lines(size, centre, metres, draw):
    """Painted lines as a mask; `draw` gets a pen that takes metres."""
    image = Image.new("L", (size * 2, size * 2))
    pen = ImageDraw.Draw(image)

    def line(points, width, value=255):
        place = [((x - centre[0]) / metres * size * 2 + size, (z - centre[1]) / metres * size * 2 + size) for x, z in points]
        pen.line(place, fill=value, width=max(1, round(width / metres * size * 2)))
    draw(line)
    return np.asarray(image.resize((size, size), Image.Resampling.LANCZOS)) / 255.0


def floor_lines(line):
    for side in (-1, 1):
        line([(side * 5, BACK), (side * 5, -19), (side * 17, -7), (side * 17, 12), (side * 11, 22), (side * 11, FRONT)], 0.22)
        for z in np.arange(BACK + 2, FRONT - 2, 5):  # dashes along the parking places
            line([(side * 23, z), (side * 23, z + 3)], 0.45)
        for z in (-34, -16, 2, 20):
            line([(side * 23, z), (side * 33, z)], 0.20, 150)
    line([(0, BACK), (0, -STAND)], 0.28)
    line([(0, STAND), (0, FRONT)], 0.28)


def floor():
    size, metres = 1024, 92
    centre = (0, (BACK + FRONT) / 2)
    x, z = np.meshgrid(*(c + (np.arange(size) + 0.5) / size * metres - metres / 2 for c in centre))
    slab = np.minimum(np.abs((x + 4) % 8 - 4), np.abs((z + 4) % 8 - 4))
    tone = 0.90 + 0.10 * fractal(x / 9, z / 9, 5, 3) + 0.05 * noise(np.floor((x + 4) / 8) * 3.3 + 0.5, np.floor((z + 4) / 8) * 3.7 + 0.5, 5)
    tone *= 1 - 0.34 * (1 - step(0.03, 0.13, slab))
    ground = tone[..., None] * np.array([0.86, 0.92, 1.0])
    worn = 0.75 + 0.25 * step(-0.3, 0.2, fractal(x / 2, z / 2, 3, 9))
    falling = light(x, z)
    save("Paint/Floor.png", soft(painted(ground * falling * 0.86, falling, "#F0A030", lines(size, centre, metres, floor_lines) * worn * 0.85)))
    mesh = Mesh()
    corners = [(sx * HALF, 0, z) for sx, z in ((-1, FRONT), (1, FRONT), (1, BACK), (-1, BACK))]
    mesh.face(corners, [0.5 - HALF / metres, 0.5 + (BACK - centre[1]) / metres, 0.5 + HALF / metres, 0.5 + (FRONT - centre[1]) / metres])
    return node("Floor", {"Floor": mesh})


def stand():
    """The disc under the plane; its top lies at height 0, so wheels and shadow stand on it."""
    size, metres = 1024, 2 * STAND
    x, z = np.meshgrid(*[((np.arange(size) + 0.5) / size - 0.5) * metres] * 2)
    r, turn = np.hypot(x, z), np.degrees(np.arctan2(z, x)) % 360
    tone = 0.93 + 0.07 * fractal(x / 4, z / 4, 5, 13)

    def seam(distance, width, depth):
        return 1 - depth * (1 - step(width * 0.4, width, np.abs(distance)))
    tone *= seam(r - 3.7, 0.05, 0.55) * seam(r - 6.8, 0.04, 0.4) * seam(r - BAND, 0.05, 0.6)
    spoke = np.abs((turn + 15) % 30 - 15) * np.pi / 180 * r
    tone *= np.where((r > 3.7) & (r < RING), seam(spoke, 0.05, 0.45), 1)
    ground = tone[..., None] * np.array([0.88, 0.94, 1.04])
    band = step(BAND, BAND + 0.05, r)
    ground = mix(ground, colour("#5A4A42"), band * 0.85)
    dash = step(0, 0.15, 1.5 - np.abs((turn + 5) % 10 - 5)) * step(0, 0.05, 0.20 - np.abs(r - (BAND + STAND) / 2))
    marks = np.where((r > 7.7) & (r < 8.7), step(0, 0.02, 0.06 - np.abs((turn + 2.5) % 5 - 2.5) * np.pi / 180 * r), 0) * 0.25
    ground = mix(ground, np.array([1.2, 1.25, 1.3]), marks)
    falling = light(x, z)
    lit = painted(ground * falling * 0.86, falling, "#F2B040", dash * 0.9)
    glow = 0.34 * np.exp(-np.abs(r - RING) / 0.24) + 0.08 * np.exp(-np.abs(r - RING) / 1.3)
    save("Paint/Stand.png", soft(lit + glow[..., None] * CYAN))

    disc, ring, count = Mesh(), Mesh(), 96
    way = [np.array([np.cos(t), 0, np.sin(t)]) for t in np.linspace(0, 2 * np.pi, count + 1)]
    up = np.array([0, 0.02, 0])
    for a, b in zip(way, way[1:]):
        corners = [up, b * STAND + up, a * STAND + up]
        disc.add(corners, [(0, 1, 0)] * 3, [(p[0] / metres + 0.5, p[2] / metres + 0.5) for p in corners])
        inner, outer = RING - 0.13, RING + 0.13
        ring.face([a * inner + up * 2.5, b * inner + up * 2.5, b * outer + up * 2.5, a * outer + up * 2.5], cell("lamp", 20))
        ring.face([b * outer + up, a * outer + up, a * outer + up * 2.5, b * outer + up * 2.5], cell("lamp", 20))
    return node("Stand", {"Stand": disc, "Walls": ring})


# ---- one picture for everything else ----------------------------------------------------------------------------------

def digits(draw, x, y, height, fill):
    """A stencilled 07."""
    w, bar, cut = height * 0.56, height * 0.17, height * 0.14

    def ring(l, t, r, b, c):
        return [(l + c, t), (r - c, t), (r, t + c), (r, b - c), (r - c, b), (l + c, b), (l, b - c), (l, t + c)]
    draw.polygon(ring(x, y, x + w, y + height, cut), fill=fill)
    draw.polygon(ring(x + bar, y + bar, x + w - bar, y + height - bar, cut * 0.5), fill=0)
    x += w * 1.25
    draw.polygon([(x, y), (x + w, y), (x + w, y + bar * 1.2), (x + w * 0.52, y + height), (x + w * 0.52 - bar * 1.15, y + height),
                  (x + w - bar * 1.25, y + bar), (x, y + bar)], fill=fill)


def ridges(east, north):
    """Heights of mountains that begin far out, in metres."""
    crests = sum((1 - 2.2 * np.abs(noise(east / size, north / size, seed))) * size ** 0.9 * share
                 for seed, size, share in ((31, 1400, 0.30), (32, 600, 0.32), (33, 260, 0.30), (34, 110, 0.22), (35, 45, 0.14)))
    return np.maximum(crests, 0) * step(700, 2600, north)


def outside(w, h):
    """Evening sky with clouds over mountains; the horizon lies on the lower edge."""
    x, y = np.meshgrid(np.arange(w) / w, 1 - np.arange(h) / h)
    keys = [(0, "#F0B070"), (0.10, "#DC9870"), (0.24, "#A87878"), (0.44, "#645878"), (0.72, "#384264"), (1, "#222E4E")]
    sky = np.stack([np.interp(y, [k for k, _ in keys], [colour(c)[i] for _, c in keys]) for i in range(3)], -1)
    sky = mix(sky, colour("#FFDC98"), 0.60 * np.exp(-((x - 0.5) / 0.15) ** 2 - (y / 0.24) ** 2))
    random = np.random.default_rng(8)
    for i in range(22):
        wide = int(random.uniform(90, 230))
        cloud = resize(load(kit.CONTENT / f"scene/cloud/Paint/Cloud{random.integers(1, 7)}.png"), wide, int(wide * 0.3))
        top, left = int(h * (0.88 - random.uniform(0.12, 0.62)) - wide * 0.15), random.integers(w)
        rows, columns = slice(top, top + len(cloud)), (left + np.arange(wide)) % w
        tint = mix(colour("#5A4A66"), colour("#FFB88C"), step(0.62, 0.98, cloud[..., 0]))  # lit from below by the sun that has gone
        sky[rows, columns] = mix(sky[rows, columns], tint, cloud[..., 3] * 0.62)
    turn = np.radians(np.linspace(-52, 52, w))
    last = None
    for far in np.geomspace(9000, 800, 420):  # each strip covers what lies behind it
        high = ridges(far * np.sin(turn) + 900, far * np.cos(turn)) * (0.5 + 0.4 * step(0.05, 0.7, np.abs(turn)))  # the glow needs a gap
        if last is not None:
            east = np.gradient(high) / (far * (turn[1] - turn[0]))
            lit = np.clip(0.42 - 0.55 * east * np.tanh(turn * 6) + 0.40 * (high - last) / (far * 0.0058), 0, 1)  # the light comes from the middle
            tint = mix(colour("#282740"), colour("#C07C66"), lit)
            tint = tint + (colour("#C68E78") - tint) * 0.80 * (1 - np.exp(-far / 6000))
            near = y[:, 0] < high.max() / far / 0.368 + 1 / h
            sky[near] = mix(sky[near], tint, np.clip((high / far / 0.368 - y[near]) * h + 0.5, 0, 1))
        last = high
    return sky


def panel(w, h, seed, tint, seams=()):
    """A painted metal sheet: worn, darker at its edges."""
    x, y = np.meshgrid(np.arange(w) + 0.5, np.arange(h) + 0.5)
    tone = 0.92 + 0.12 * fractal(x / 60, y / 60, 4, seed)
    edge = np.minimum(np.minimum(x, w - x), np.minimum(y, h - y))
    for at in seams:
        edge = np.minimum(edge, np.abs(y - at * h))
    return np.clip(tone * (0.62 + 0.38 * step(1, 5, edge)), 0, 2)[..., None] * colour(tint)


def door(w, h):
    y = np.linspace(1, 0, h)[:, None]
    x = np.linspace(0, 1, w)[None]
    plate = panel(w, h, 51, "#22344F", (0.2, 0.4, 0.6, 0.8))
    groove = 0.86 + 0.14 * step(0.06, 0.16, np.abs((x * 8) % 1 - 0.5) * 2)
    image = Image.new("L", (w, h))
    digits(ImageDraw.Draw(image), int(w * 0.36), int(h * 0.50), int(h * 0.17), 255)
    plate = mix(plate * groove[..., None], colour("#5E86B8"), np.asarray(image) / 255 * 0.24)
    hazard = step(0.45, 0.55, ((x * w + y * h) / 26) % 1 * 1.0) * (y < 0.035)
    plate = mix(plate, colour("#B57A2B"), hazard * 0.8)
    return plate * (0.50 + 0.75 * np.exp(-((y - 0.42) / 0.34) ** 2))[..., None]


def bay(w, h):
    """A wall panel with the glow of the light line that runs at two thirds of its height."""
    y, x = np.linspace(1, 0, h)[:, None], np.linspace(0, 1, w)[None]
    plate = panel(w, h, 57, "#1B283B", (0.13, 0.36, 0.55, 0.78))
    ridged = 0.84 + 0.16 * np.cos(x * 2 * np.pi * 14) * (y > 0.36) + 0 * y
    lit = 0.40 + 0.55 * np.exp(-np.abs(y - LINE / HIGH) / 0.16) + 0.25 * np.exp(-y / 0.16)
    plate = plate * (ridged * lit)[..., None]
    return plate + (0.16 * np.exp(-np.abs(y - LINE / HIGH) / 0.05) + 0 * x)[..., None] * CYAN


def hall(w, h):
    """A hangar across the field, with light behind its windows and in the gap of its gate."""
    x, y = np.meshgrid(np.arange(w) + 0.5, np.arange(h) + 0.5)
    wall = panel(w, h, 81, "#3A3446") * (0.75 + 0.25 * (x % 8 > 1.5))[..., None]
    wall[(y < 4)] = colour("#6E5660")
    gate = (np.abs(x - w * 0.6) < 30) & (y > h * 0.34)
    wall[gate] = (colour("#2A2836") * (0.9 + 0.2 * (x % 15 < 1.5))[..., None])[gate]
    wall[gate & (np.abs(x - w * 0.6) < 3)] = colour("#FFCF8C")
    wall[(y > h * 0.18) & (y < h * 0.27) & (x % 12 > 3)] = colour("#D99A62")
    wall[(np.abs(x - 18) < 5) & (y > h * 0.6)] = colour("#FFD9A0")
    return wall


def shaft(w, h):
    x, y = np.meshgrid(np.arange(w) + 0.5, np.arange(h) + 0.5)
    wall = panel(w, h, 83, "#453C4C", (0.2, 0.4, 0.6, 0.8)) * (0.7 + 0.5 * x / w)[..., None]
    wall[(np.abs(x - w / 2) < 4) & (y % 38 > 24)] = colour("#E8B078")
    return wall


def crate(w, h, tint, seed):
    plate = panel(w, h, seed, tint, (0.33, 0.67))
    y = np.linspace(1, 0, h)[:, None, None]
    return plate * (0.42 + 0.58 * y)


def picture():
    atlas = np.zeros((1024, 1024, 3)) + 0.02

    def put(name, make):
        x, y, w, h = CELLS[name]
        atlas[y:y + h, x:x + w] = make(w, h)
    put("outside", outside)
    put("door", door)
    put("bay", bay)
    put("roof", lambda w, h: panel(w, h, 61, "#0E1522", (0.25, 0.5, 0.75)))
    put("apron", lambda w, h: mix(colour("#2A3044"), colour("#A98078"), (np.linspace(1, 0, h)[:, None] ** 2.2 + np.zeros((h, w))) * 0.9)
        * (0.94 + 0.10 * fractal(*np.meshgrid(np.arange(w) / 40, np.arange(h) / 9), 4, 63))[..., None])
    put("rib", lambda w, h: panel(w, h, 65, "#16202F", (0.25, 0.5, 0.75))
        * (0.5 + 0.9 * np.exp(-np.abs(np.linspace(1, 0, h) - LINE / HIGH) / 0.14))[:, None, None])
    put("crate", lambda w, h: crate(w, h, "#B4501F", 67))
    put("box", lambda w, h: crate(w, h, "#2B4360", 69))
    put("cabinet", lambda w, h: crate(w, h, "#33465C", 71))
    put("hall", hall)
    put("shaft", shaft)
    put("header", lambda w, h: panel(w, h, 73, "#1A2940", (0.5,)))
    for name, tint in (("dark", "#0B111B"), ("lamp", "#7FE0FF"), ("warm", "#FFD9A0"), ("shape", "#2B2834"), ("window", "#F2B777"), ("strip", "#6BD3F7")):
        put(name, lambda w, h, tint=tint: np.tile(colour(tint), (h, w, 1)))
    save("Paint/Walls.png", atlas)


def glow():
    """One lamp of the runway: a bright core in its halo."""
    x, y = np.meshgrid(*[(np.arange(64) + 0.5) / 32 - 1] * 2)
    r = np.hypot(x, y)
    light = np.clip(1 - step(0.16, 0.26, r) + 0.55 * np.exp(-(r / 0.30) ** 2), 0, 1) * (1 - step(0.6, 1, r))
    save("Paint/Lamp.png", light[..., None] * mix(colour("#FFC070"), np.array([1, 0.95, 0.82]), np.clip(1.3 - r * 4, 0, 1)))


# ---- shell ------------------------------------------------------------------------------------------------------------

def side_wall(mesh, side):
    """Panels, ribs and the light line of one long wall."""
    x = side * HALF
    count = int((FRONT - BACK) / BAY)
    for i in range(count):
        a, b = BACK + i * BAY, BACK + (i + 1) * BAY
        ends = (a, b) if side > 0 else (b, a)
        mesh.face([(x, 0, ends[0]), (x, 0, ends[1]), (x, HIGH, ends[1]), (x, HIGH, ends[0])], cell("bay"))
        mesh.box((x - side * 0.35, 0, a), (0.7, HIGH, 0.8), cell("rib"), sides="fb" + ("r" if side > 0 else "l"))
        mesh.box((x - side * 0.12, LINE, (a + b) / 2), (0.2, 0.16, BAY - 2.0), cell("strip", 4), sides="tu" + ("r" if side > 0 else "l"))


def gate_wall(mesh):
    """The wall with the opening, its two leaves in front and a beam above."""
    half, high = GATE
    for side in (-1, 1):
        a, b = sorted((side * half, side * HALF))
        mesh.face([(a, 0, BACK), (b, 0, BACK), (b, HIGH, BACK), (a, HIGH, BACK)], cell("bay"))
        mesh.box((side * (half + 6.4), 0, BACK + 0.8), (13.4, high, 0.7), cell("door"), sides="f")
        mesh.box((side * (half + 6.4), 0, BACK + 0.8), (13.4, high, 0.7), cell("rib"), sides="lrt")
        mesh.box((side * (half - 0.25), 0, BACK + 1.2), (0.16, high, 0.16), cell("lamp", 20), sides="lrf")
    mesh.face([(-half, high, BACK), (half, high, BACK), (half, HIGH, BACK), (-half, HIGH, BACK)], cell("header"))
    mesh.box((0, high - 0.5, BACK + 0.9), (2 * HALF, 1.3, 1.4), cell("header"), sides="fu")


def front_wall(mesh):
    for i in range(int(2 * HALF / BAY)):
        a = -HALF + i * BAY
        mesh.face([(a + BAY, 0, FRONT), (a, 0, FRONT), (a, HIGH, FRONT), (a + BAY, HIGH, FRONT)], cell("bay"))
        mesh.box((a, 0, FRONT - 0.35), (0.8, HIGH, 0.7), cell("rib"), sides="blr")
        mesh.box((a + BAY / 2, LINE, FRONT - 0.12), (BAY - 2, 0.16, 0.2), cell("strip", 4), sides="tub")


def roof(mesh):
    mesh.face([(-HALF, HIGH, BACK), (HALF, HIGH, BACK), (HALF, HIGH, FRONT), (-HALF, HIGH, FRONT)], cell("roof"))
    for i in range(1, int((FRONT - BACK) / BAY)):
        z = BACK + i * BAY
        mesh.box((0, HIGH - 1.6, z), (2 * HALF, 0.35, 0.4), cell("rib"), sides="fbu")
        for x in np.arange(-HALF + 4, HALF, 8):
            mesh.box((x, HIGH - 1.4, z), (0.25, 1.4, 0.25), cell("dark"), sides="fb")
        if i % 2:
            for x in (-20, 0, 20):
                mesh.box((x, HIGH - 1.75, z + BAY / 2), (9, 0.2, 0.5), cell("strip", 4), sides="ufb")


def goods(mesh):
    """Crates, cabinets and carts along the walls."""
    rng = np.random.default_rng(5)
    for side in (-1, 1):
        for z, kind in zip((-33, -26, -19, -12, -4, 6, 16, 27), GOODS[side]):
            w, h, d = {"crate": (3.2, 2.6, 3.2), "box": (3.6, 1.9, 4.4), "cabinet": (1.6, 3.4, 4.0)}[kind]
            x = side * (HALF - 1.0 - w / 2)
            mesh.box((x, 0, z), (w, h, d), cell(kind), sides="lrfbt")
            if kind != "cabinet" and rng.random() < 0.7:
                mesh.box((x, h, z + rng.uniform(-0.4, 0.4)), (w * 0.7, h * 0.7, d * 0.6), cell(rng.choice(["crate", "box"])), sides="lrfbt")
            if rng.random() < 0.5:
                mesh.box((x - side * 4.2, 0.4, z + 2), (1.8, 0.9, 3.0), cell("box"), sides="lrfbt")


def airfield(mesh, lamps):
    """Apron, runway lights, tower and sheds before the painted evening."""
    far = 250
    for a, b in zip((0, 12, 40, 100), (12, 40, 100, far)):
        _, top, _, bottom = cell("apron")
        left, _, right, _ = cell("apron")
        v = [bottom + (top - bottom) * (k / far) ** 0.5 for k in (a, b)]
        wide = [30 + k * 1.1 for k in (a, b)]
        mesh.face([(-wide[0], -0.03, BACK - a), (wide[0], -0.03, BACK - a), (wide[1], -0.03, BACK - b), (-wide[1], -0.03, BACK - b)],
                  (left, v[1], right, v[0]))
    left, top, right, bottom = cell("outside")
    turn = np.radians(np.linspace(-52, 52, 13))
    for i, (a, b) in enumerate(zip(turn, turn[1:])):
        p, q = ((far * np.sin(t), BACK - far * np.cos(t) + 1) for t in (a, b))
        u = [left + (right - left) * k / 12 for k in (i, i + 1)]
        mesh.face([(p[0], -0.5, p[1]), (q[0], -0.5, q[1]), (q[0], 92, q[1]), (p[0], 92, p[1])], (u[0], top, u[1], bottom))
    for side in (-1, 1):
        for z in np.geomspace(16, 230, 17):
            half, low = 0.55 + z * 0.004, -0.1
            lamps.face([(side * 8 - half, low, BACK - z), (side * 8 + half, low, BACK - z),
                        (side * 8 + half, low + 2 * half, BACK - z), (side * 8 - half, low + 2 * half, BACK - z)], (0, 0, 1, 1))
    tower, z = 27, BACK - 175
    mesh.box((tower, 0, z), (6, 30, 6), cell("shaft"), taper=(0.8, 0.8), sides="lrf")
    mesh.box((tower, 30, z), (9, 4.5, 9), cell("shape", 20), taper=(1.35, 1.35), sides="lrfu")
    mesh.box((tower, 31.3, z + 0.4), (9.8, 1.9, 9.8), cell("window", 20), taper=(1.15, 1.15), sides="lrf")
    mesh.box((tower, 34.5, z), (12.5, 1.2, 12.5), cell("shape", 20), sides="lrfu")
    mesh.box((tower, 35.7, z), (0.5, 7, 0.5), cell("shape", 20), sides="lrf")
    for x, w, h, d in ((-44, 40, 10, 150), (-90, 36, 14, 160), (74, 44, 9, 165)):
        mesh.box((x, 0, BACK - d), (w, h, 12), cell("hall"), taper=(0.94, 1), sides="lrf")


def build():
    picture()
    glow()
    walls, field, lamps = Mesh(), Mesh(), Mesh()
    for side in (-1, 1):
        side_wall(walls, side)
    gate_wall(walls)
    front_wall(walls)
    roof(walls)
    goods(walls)
    airfield(field, lamps)
    pictures = {name: material(unlit=True) for name in ("Floor", "Stand", "Walls", "Lamps")}
    write_glb("Hangar.glb", [floor(), stand(), node("Walls", {"Walls": walls}), node("Airfield", {"Walls": field, "Lamps": lamps})], pictures)


if __name__ == "__main__":
    build()
