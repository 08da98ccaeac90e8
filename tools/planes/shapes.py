"""What planes and weapons are built of: bodies, wings and turned parts."""
import math

from fleet import STORES, WEAPONS

class Shape:
    """Closed solids, each a list of points and faces; a face's paint is "skin", "top", "side" or a plain colour."""

    def __init__(self, fine=True, sides=16):
        self.solids = []
        self.fine, self.sides = fine, sides

    def loft(self, rings, paint, ends=None):
        """Joins rings of equally many points; a ring of one point is a tip."""
        points, starts, faces = [], [], []
        for ring in rings:
            starts.append(len(points))
            points.extend(ring)
        paints = [paint] * (len(rings) - 1) if isinstance(paint, str) else list(paint)
        count = max(len(ring) for ring in rings)
        for i in range(len(rings) - 1):
            a, b = starts[i], starts[i + 1]
            for k in range(count):
                n = (k + 1) % count
                corners = [a + k, a + n] if len(rings[i]) > 1 else [a]
                corners += [b + n, b + k] if len(rings[i + 1]) > 1 else [b]
                faces.append((corners, paints[i]))
        for ring, start, colour in ((rings[0], starts[0], paints[0]), (rings[-1], starts[-1], paints[-1])):
            if len(ring) > 2:
                faces.append((list(range(start, start + len(ring))), ends or colour))
        self.solids.append((points, faces))

    def box(self, middle, size, paint):
        (x, y, z), (a, b, c) = middle, (size[0] / 2, size[1] / 2, size[2] / 2)
        self.loft([[(x - a, y - b, s), (x + a, y - b, s), (x + a, y + b, s), (x - a, y + b, s)] for s in (z - c, z + c)], paint)


def oval(z, x, half, top, bottom, roundness, count, rake=0.0):
    """One ring of a body. With rake, its top reaches further forward than its bottom."""
    if half < .02:
        return [(x, (top + bottom) / 2, z)]
    middle, high = (top + bottom) / 2, (top - bottom) / 2
    ring = []
    for k in range(count):
        c, s = math.cos(2 * math.pi * k / count), math.sin(2 * math.pi * k / count)
        y = high * math.copysign(abs(s) ** (2 / roundness), s)
        ring.append((x + half * math.copysign(abs(c) ** (2 / roundness), c), middle + y, z + rake * y / high))
    return ring


def shrink(ring, share, dz):
    x, y = sum(p[0] for p in ring) / len(ring), sum(p[1] for p in ring) / len(ring)
    return [(x + (p[0] - x) * share, y + (p[1] - y) * share, p[2] + dz) for p in ring]


def hull(shape, rows, x=0.0, mouth=False, nozzle=0.0, rake=0.0, flat=False, sides=0):
    """A body with, if wanted, an intake in front and a nozzle of the given length behind."""
    count = (sides or (20 if x == 0 else 16)) if shape.fine else shape.sides
    if not shape.fine:
        rows = thin_out(rows)
    rings = [oval(z, x, w, t, b, p, count, rake if i == 0 else rake * .5 if i == 1 else 0) for i, (z, w, t, b, p) in enumerate(rows)]
    paint = ["skin"] * (len(rings) - 1)
    if mouth:
        front = rings[0]
        rings = [shrink(front, .74, -1.3), shrink(front, .86, 0)] + rings if shape.fine else [shrink(front, .8, -.02)] + rings
        paint = (["black", "skin"] if shape.fine else ["black"]) + paint
    if nozzle:
        end = rings[-1]
        if shape.fine:
            rings += [shrink(end, .97, -.12), shrink(end, .78 if not flat else .94, -nozzle), shrink(end, .66, -nozzle), shrink(end, .6, -nozzle * .35)]
            paint += ["dark", "metal", "burnt", "black"]
        else:
            rings += [shrink(end, .78, -nozzle)]
            paint += ["metal"]
    shape.loft(rings, paint)


def smooth(rows):
    """The rows with one more between each two, on the curve that leads through all."""
    made = []
    for i in range(len(rows) - 1):
        before, a, b, after = rows[max(i - 1, 0)], rows[i], rows[i + 1], rows[min(i + 2, len(rows) - 1)]
        made += [a, tuple(min(max((9 * (p + q) - o - r) / 16, min(p, q)), max(p, q)) for o, p, q, r in zip(before, a, b, after))]
    return made + [rows[-1]]


def thin_out(rows):
    return [row for i, row in enumerate(rows) if i in (0, len(rows) - 1) or i % 2 == 0 or len(rows) < 5]


# (place between front and back, share of the half thickness). What is fixed recedes behind its edge, and what moves begins as thick and reaches in there, however
# it is turned: a gap or a step would show from afar as a row of single pixels.
PROFILES = {
    "full": [(0, 0), (.3, 1), (.7, .8), (1, 0), (.7, -.8), (.3, -1)],
    "fore": [(0, 0), (.45, 1), (1, .75), (.97, 0), (1, -.75), (.45, -1)],
    "aft": [(-.07, 0), (-.05, .73), (0, .75), (1, 0), (0, -.75), (-.05, -.73)],
    "beside flap": [(0, 0), (.3, 1), (.7, .8), (.76, .64), (1, 0), (.76, -.64), (.7, -.8), (.3, -1)],
    "before flap": [(0, 0), (.3, 1), (.7, .8), (.76, .64), (.73, 0), (.76, -.64), (.7, -.8), (.3, -1)],
    "flap": [(-.07, 0), (-.05, .62), (0, .64), (1, 0), (0, -.64), (-.05, -.62)],
    "upper plate": [(0, .8), (1, .8), (1, 0), (0, 0)],
    "lower plate": [(0, 0), (1, 0), (1, -.8), (0, -.8)],
    "rough": [(0, 0), (.45, 1), (1, 0), (.45, -1)],
    "thin": [(0, 0), (1, 1), (1, -1)],
}


def blade(shape, sections, paint, profile="full", side=1):
    """A wing, fin or pylon through its sections; side -1 mirrors it. Its profile may be a list, with one for each section."""
    first, last = sections[0], sections[-1]
    dx, dy = last[0] - first[0], last[1] - first[1]
    length = math.hypot(dx, dy)
    nx, ny = -dy / length, dx / length
    rings = []
    for (x, y, front, back, thick), name in zip(sections, [profile] * len(sections) if isinstance(profile, str) else profile):
        form = PROFILES[name if shape.fine or name != "full" else "rough"]
        if not shape.fine:
            form = [point for point in form if point[0] >= 0]
        rings.append([(side * (x + nx * thick / 2 * h), y + ny * thick / 2 * h, front + (back - front) * place) for place, h in form])
    shape.loft(rings, paint)


def cut(sections, hinge, behind):
    """The part of the sections in front of or behind a straight hinge."""
    return [(x, y, hinge, back, t) if behind else (x, y, front, hinge, t) for x, y, front, back, t in sections]


def span(sections, start, end):
    """The part of a wing between two shares of its length."""
    first, last = sections[0][0], sections[-1][0]
    low, high = first + (last - first) * start, first + (last - first) * end
    inner = [section for section in sections if low + .01 < section[0] < high - .01]
    return [(low, *at(sections, low)), *inner, (high, *at(sections, high))]


def at(sections, x):
    """Height, leading and trailing edge of a wing at x."""
    for a, b in zip(sections, sections[1:]):
        if x <= b[0] or b is sections[-1]:
            share = (x - a[0]) / (b[0] - a[0])
            return [a[i] + (b[i] - a[i]) * share for i in (1, 2, 3, 4)]


def upper_side(place):
    """How high a wing's skin lies there above its middle, as a share of the thickness."""
    above = [point for point in PROFILES["full"] if point[1] >= 0]
    for (a, low), (b, high) in zip(above, above[1:]):
        if place <= b:
            return (low + (high - low) * (place - a) / (b - a)) / 2


def turned(shape, rows, count, at_point=(0, 0, 0), size=1.0):
    x, y, z = at_point
    rings = []
    for dz, r, _ in rows:
        if r < .01:
            rings.append([(x, y, z + dz * size)])
        else:
            turn = [2 * math.pi * (k + .5) / count for k in range(count)]
            rings.append([(x + r * size * math.cos(t), y + r * size * math.sin(t), z + dz * size) for t in turn])
    shape.loft(rings, [row[2] for row in rows[:-1]], rows[-1][2])


def weapon(shape, name, count=14, place=(0, 0, 0), size=1.0):
    data = WEAPONS.get(name) or STORES[name]
    x, y, z = place
    for shift in (-data["pair"], data["pair"]) if "pair" in data else (0,):
        turned(shape, data["rows"], count, (x + shift, y, z), size)
    for front, back, inner, outer, sweep, colour in data.get("fins", []):
        for k in range(4):
            angle = math.pi / 4 + k * math.pi / 2
            c, s = math.cos(angle) * size, math.sin(angle) * size
            blade(shape, [(x + inner * c, y + inner * s, z + front * size, z + back * size, .035 * size),
                          (x + outer * c, y + outer * s, z + (front - sweep) * size, z + back * size, .02 * size)],
                  colour, "rough" if name in WEAPONS else "thin")
    if "barrels" in data:
        gun_barrels(shape, *data["barrels"])


def gun_barrels(shape, count, far, radius, end):
    for k in range(count):
        angle = 2 * math.pi * k / count
        place = (far * math.cos(angle), far * math.sin(angle), 0)
        turned(shape, [(end, radius * .75, "black"), (end - .01, radius * 1.2, "metal"), (end - .3, radius, "dark"), (.4, radius, "dark")], 10, place)
    for z in (end - .22, end - .64) if count > 1 else ():
        turned(shape, [(z + .05, far + radius * 1.4, "steel"), (z - .05, far + radius * 1.4, "steel")], 16)
    shape.box((0, .36, -.1), (.12, .16, .7), "dark")
    shape.box((.0, -.34, -.15), (.26, .16, .5), "orange")
