"""Planes and weapons as solids, built from the numbers in fleet.py."""
import math
from dataclasses import dataclass

from fleet import PLANES, STORES, WEAPONS

GROUND = -2.0           # where all wheels stand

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
    count = (sides or (16 if x == 0 else 14)) if shape.fine else shape.sides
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


def thin_out(rows):
    return [row for i, row in enumerate(rows) if i in (0, len(rows) - 1) or i % 2 == 0 or len(rows) < 5]


PROFILES = {                                                            # (place between front and back, share of the half thickness)
    "full": [(0, 0), (.3, 1), (.7, .8), (1, 0), (.7, -.8), (.3, -1)],
    "fore": [(0, 0), (.45, 1), (1, .75), (1, -.75), (.45, -1)],
    "aft": [(0, .7), (1, .06), (1, -.06), (0, -.7)],
    "before flap": [(0, 0), (.4, 1), (.92, .8), (1, .66), (1, -.66), (.92, -.8), (.4, -1)],
    "flap": [(.03, .95), (1, 0), (.03, -.95)],
    "upper plate": [(0, .8), (1, .8), (1, 0), (0, 0)],
    "lower plate": [(0, 0), (1, 0), (1, -.8), (0, -.8)],
    "rough": [(0, 0), (.45, 1), (1, 0), (.45, -1)],
    "thin": [(0, 0), (1, 1), (1, -1)],
}


def blade(shape, sections, paint, profile="full", side=1):
    """A wing, fin or pylon through its sections; side -1 mirrors it."""
    first, last = sections[0], sections[-1]
    dx, dy = last[0] - first[0], last[1] - first[1]
    length = math.hypot(dx, dy)
    nx, ny = -dy / length, dx / length
    form = PROFILES[profile if shape.fine or profile != "full" else "rough"]
    rings = []
    for x, y, front, back, thick in sections:
        rings.append([(side * (x + nx * thick / 2 * h), y + ny * thick / 2 * h, front + (back - front) * place) for place, h in form])
    shape.loft(rings, paint)


def cut(sections, hinge, behind):
    """The part of the sections in front of or behind a straight hinge."""
    return [(x, y, hinge, back, t * .8) if behind else (x, y, front, hinge, t) for x, y, front, back, t in sections]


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
    turned(shape, data["rows"], count, place, size)
    for front, back, inner, outer, sweep, colour in data["fins"]:
        for k in range(4):
            angle = math.pi / 4 + k * math.pi / 2
            c, s = math.cos(angle) * size, math.sin(angle) * size
            x, y, z = place
            blade(shape, [(x + inner * c, y + inner * s, z + front * size, z + back * size, .035 * size),
                          (x + outer * c, y + outer * s, z + (front - sweep) * size, z + back * size, .02 * size)],
                  colour, "rough" if name in WEAPONS else "thin")
    if "barrels" in data:
        gun_barrels(shape, data["barrels"])


def gun_barrels(shape, count):
    for k in range(count):
        angle = 2 * math.pi * k / count
        place = (.14 * math.cos(angle), .14 * math.sin(angle), 0)
        turned(shape, [(1.5, .035, "black"), (1.49, .055, "metal"), (1.2, .045, "dark"), (.4, .045, "dark")], 8, place)
    for z in (1.28, .86):
        turned(shape, [(z + .05, .2, "steel"), (z - .05, .2, "steel")], 14)
    shape.box((0, .36, -.1), (.12, .16, .7), "dark")
    shape.box((.0, -.34, -.15), (.26, .16, .5), "orange")


# ---------------------------------------------------------------- planes

FLAP = (.3, .64, .76)    # where a wing's moving part begins and ends along the span, and along the chord
BRAKE = (.06, .28, .46, .72)  # the same of the speed brake on top, which also ends along the chord


def build_body(plane, fine=True, sides=16):
    """All that doesn't move. Far models have the moving parts in it, too."""
    shape = Shape(fine, sides)
    hull(shape, plane["body"], nozzle=plane.get("tailpipe", 0))
    if "spine" in plane and fine:
        hull(shape, plane["spine"])
    for pod in plane["pods"]:
        for side in ((-1, 1) if pod["x"] else (1,)):
            hull(shape, **{**pod, "x": side * pod["x"]})
    for side in (-1, 1):
        build_wing(shape, plane, side)
        if plane["fin"][0][0] > 0:
            build_fin(shape, plane, side)
    if plane["fin"][0][0] == 0:
        build_fin(shape, plane, 1)
    if fine:
        build_details(shape, plane)
    else:
        for part in moving_parts(plane):
            if part.kind == "tail" or part.kind == "canard":
                blade(shape, part.sections, part.paint, part.profile, part.side)
    return shape


def build_outline(plane, sides):
    """What is left of a plane when it is a few pixels wide."""
    shape = Shape(False, sides)
    rows = plane["body"]
    hull(shape, [rows[0], rows[3], rows[6], rows[-1]])
    for pod in plane["pods"]:
        rows = pod["rows"]
        for side in ((-1, 1) if pod["x"] else (1,)):
            hull(shape, [rows[0], rows[len(rows) // 2], rows[-1]], side * pod["x"])
    for side in (-1, 1):
        for name in ("wing", "tail", "canard"):
            if name in plane:
                blade(shape, [plane[name][0], plane[name][-1]], "top", "thin", side)
        blade(shape, [plane["fin"][0], plane["fin"][-1]], "side", "thin", side)
    return shape


def build_wing(shape, plane, side):
    wing = plane["wing"]
    if plane.get("wing_hinge"):
        blade(shape, cut(wing, plane["wing_hinge"], False), "top", "fore", side)
    elif not shape.fine:
        blade(shape, wing, "top", "full", side)
    else:
        start, end, chord = FLAP
        blade(shape, span(wing, 0, start), "top", "full", side)
        blade(shape, [(x, y, front, front + (back - front) * chord, thick) for x, y, front, back, thick in span(wing, start, end)], "top", "before flap", side)
        blade(shape, span(wing, end, 1), "top", "full", side)
    if "strake" in plane:
        blade(shape, plane["strake"], "top", "full", side)
    for strut in plane.get("struts", []):
        blade(shape, strut, "top", "full", side)
    if plane.get("tail_hinge") and plane["tail"][1][0] > 2:
        blade(shape, cut(plane["tail"], plane["tail_hinge"], False), "top", "fore", side)


def build_fin(shape, plane, side):
    hinge = plane.get("fin_hinge")
    if not shape.fine:
        blade(shape, plane["fin"], "side", "full", side)
    elif hinge:
        blade(shape, cut(plane["fin"], hinge, False), "side", "fore", side)


# ---------------------------------------------------------------- what moves

@dataclass
class MovingPart:
    """Turns about the line from `hinge` along `axis`: its own x axis if that leads to the right, or else its y axis."""
    name: str
    kind: str
    sections: list
    paint: str
    profile: str
    side: int
    hinge: tuple
    axis: tuple

    def shape(self):
        made = Shape()
        if self.kind == "brake":
            blade(made, self.sections, "top", "upper plate", self.side)
            blade(made, self.sections, "red", "lower plate", self.side)
        else:
            blade(made, self.sections, self.paint, self.profile, self.side)
        return made


def moving_parts(plane):
    return [part for side in (-1, 1) for part in side_parts(plane, side)] + fin_parts(plane)


def side_parts(plane, side):
    """Elevator, wing flap and speed brake, canard, with the endings that the game knows them by."""
    letter = "L" if side < 0 else "R"

    def part(name, kind, sections, profile, a, b):
        """a and b lie on the hinge of the right side."""
        along = [b[i] - a[i] for i in range(3)]
        return MovingPart(name + letter, kind, sections, "top", profile, side, (side * a[0], a[1], a[2]), (along[0], side * along[1], side * along[2]))

    def whole(name, kind, sections):
        x, y, front, back, _ = sections[0]
        z = front * .45 + back * .55
        return part(name, kind, sections, "full", (x, y, z), (x + 1, y, z))

    def behind(name, sections, z):
        a, b = sections[0], sections[-1]
        return part(name, "tail", cut(sections, z, True), "aft", (a[0], a[1], z), (b[0], b[1], z))

    wing, hinge = plane["wing"], plane.get("wing_hinge")
    if hinge:
        yield behind("TailH", wing[1:], hinge)
    elif "tail_hinge" in plane:
        yield behind("TailH", plane["tail"], plane["tail_hinge"])
    elif "tail" in plane:
        yield whole("TailH", "tail", plane["tail"])
    if "canard" in plane:
        yield whole("WingQ", "canard", plane["canard"])

    if not hinge:
        start, end, chord = FLAP
        flap = [(x, y, front + (back - front) * chord, back, thick * .66) for x, y, front, back, thick in span(wing, start, end)]
        yield part("WingM", "flap", flap, "flap", flap[0][:3], flap[-1][:3])
    start, end, front_at, back_at = plane.get("brake", BRAKE)
    plate = [(x, y + thick * .4, front + (back - front) * front_at, front + (back - front) * back_at, .05) for x, y, front, back, thick in span(wing, start, end)]
    yield part("Spoiler", "brake", plate, "", plate[0][:3], plate[-1][:3])


def fin_parts(plane):
    fin, hinge, parts = plane["fin"], plane.get("fin_hinge"), []
    a, b = fin[0], fin[-1]
    for name, side in (("TailV", -1), ("TailV2", 1)) if a[0] else (("TailV", 1),):
        z = hinge or (a[2] + a[3]) / 2
        parts.append(MovingPart(name, "fin", cut(fin, hinge, True) if hinge else fin, "side", "aft" if hinge else "full", side,
                                (side * a[0], a[1], z), (side * (b[0] - a[0]), b[1] - a[1], 0)))
    return parts


# ---------------------------------------------------------------- what is fixed to them

def build_details(shape, plane):
    x, y, z, r = plane["gun"]
    turned(shape, [(z, r * .5, "black"), (z - .02, r, "dark"), (z - .9, r, "dark")], 8, (x, y, 0))
    if plane["bow"]:
        canopy_bow(shape, plane)
    for side in (-1, 1):
        for index, (mx, mz) in enumerate(plane["mounts"] + plane["stores"]):
            pylon(shape, plane, side * mx, mz)
            if index > 1:
                weapon(shape, "Store", 8, (side * mx, mount_height(plane, mx), mz))
        if plane["tips"]:
            tip = plane["wing"][-1]
            place = (side * (tip[0] + .1), tip[1], (tip[2] + tip[3]) / 2 + .25)
            weapon(shape, "Tip", 6, place)


def canopy_ring(row, count, grow=0.0):
    z, w, top, base = row
    return oval(z, 0, w + grow if w else 0, top + grow, base - (top - base) * .6 - grow, 2, count)


def canopy_bow(shape, plane):
    """The dark frame between windscreen and canopy."""
    rows, z = plane["canopy"], plane["bow"]
    for a, b in zip(rows, rows[1:]):
        if a[0] >= z >= b[0]:
            share = (a[0] - z) / (a[0] - b[0])
            w, t, base = (a[i] + (b[i] - a[i]) * share for i in (1, 2, 3))
            rings = []
            for dz in (.08, -.08):
                grown = [value - dz * (b[i] - a[i]) / (a[0] - b[0]) for i, value in ((1, w), (2, t), (3, base))]
                rings.append(canopy_ring((z + dz, *grown), 16, .025))
            shape.loft(rings, "dark")


def mount_height(plane, x):
    height, _, _, thick = at(plane["wing"], x)
    return height - thick / 2 - .42


def pylon(shape, plane, x, z):
    low = mount_height(plane, abs(x))
    blade(shape, [(x, low + .55, z + .75, z - .55, .1), (x, low + .12, z + .5, z - .45, .08)], "grey", "rough")


def build_glass(plane, paint="visor"):
    shape = Shape()
    shape.loft([canopy_ring(row, 16) for row in plane["canopy"]], paint)
    return shape


def build_pilot(plane):
    shape = Shape()
    for seat in (plane["seat"], plane.get("seat2")):
        if seat:
            z, y = seat
            shape.loft([oval(z + dz, 0, w, y + t, y + b, 2, 8) for dz, w, t, b in ((.24, .1, .36, .14), (.1, .18, .46, .1), (-.1, .18, .46, .1),
                                                                                      (-.22, .1, .38, .16))], ["visor", "white", "white"])
            shape.box((0, y - .08, z - .04), (.5, .34, .26), "olive")
            shape.box((0, y + .12, z - .36), (.4, .78, .12), "dark")
    return shape


def build_gear(plane):
    shape = Shape()
    nose, x, main = plane["gear"]
    leg(shape, 0, nose, -.5, .27, (-.1, .1))
    shape.box((.3, -.95, nose + .25), (.05, .55, 1.0), "grey")
    shape.box((-.3, -.95, nose + .25), (.05, .55, 1.0), "grey")
    for side in (-1, 1):
        leg(shape, side * x, main, -.5, .4, (0,))
        shape.box((side * (x + .34), -.98, main), (.05, .62, 1.1), "grey")
    return shape


def leg(shape, x, z, top, radius, wheels):
    axle = GROUND + radius
    shape.box((x, (top + axle) / 2, z), (.13, top - axle, .15), "steel")
    shape.box((x, axle + .55, z - .2), (.08, .1, .5), "metal")
    for dx in wheels:
        wide = .1 if len(wheels) == 1 else .06
        rings = []
        for across, r in ((-wide, .55), (-wide, 1), (wide, 1), (wide, .55)):
            turn = [2 * math.pi * k / 10 for k in range(10)]
            rings.append([(x + dx * 1.3 + across, axle + radius * r * math.sin(t), z + radius * r * math.cos(t)) for t in turn])
        shape.loft(rings, "rubber", "steel")


def anchors(plane):
    """Empty nodes that the game finds by name."""
    wing = plane["wing"]
    tip, root = wing[-1], wing[0]
    low = [(x, mount_height(plane, x), z) for x, z in plane["mounts"]]
    nodes = {"SP": (0, .2, -7.6), "SO": (0, 0, 0), "Flag": (0, 1.3, -2.6), "CannonGun": (plane["gun"][0], plane["gun"][1], plane["gun"][2] + .1)}
    for index, (x, y, z) in enumerate(low):
        nodes["ML%d" % index], nodes["MR%d" % index] = (-x, y, z), (x, y, z)
    for left, right, (x, y, z) in (("TL", "TR", (tip[0] + .1, tip[1], tip[3])), ("EL", "ER", exhaust(plane)),
                                   ("WAL", "WAR", (root[0] + .6, root[1] + root[4] / 2 + .05, at(wing, root[0] + .6)[1] - .4))):
        nodes[left], nodes[right] = (-x, y, z), (x, y, z)
    return nodes


def exhaust(plane):
    if "tailpipe" in plane:
        z, _, top, bottom, _ = plane["body"][-1]
        return (.14, (top + bottom) / 2, z - plane["tailpipe"])
    pod = [p for p in plane["pods"] if p.get("nozzle")][0]
    z, _, top, bottom, _ = pod["rows"][-1]
    return (pod["x"], (top + bottom) / 2, z - pod["nozzle"])


