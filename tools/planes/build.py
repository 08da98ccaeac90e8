"""Builds a plane from its numbers in fleet.py."""
import math
from dataclasses import dataclass

from shapes import Shape, at, blade, cut, hull, oval, shrink, smooth, span, turned, upper_side, weapon

TOP, GROUND = -.5, -2.0       # of most planes' legs
FLAP = (.3, .64, .76)         # where a wing's moving part begins and ends along the span, and where along the chord
BRAKE = (.06, .28, .46, .72)  # where the speed brake on top begins and ends along both


def sides(plane, name):
    """The sides on which a part is built: one in the middle once, others on both."""
    return (-1, 1) if plane[name][0][0] > 0 else (1,)


def wing_like(plane):
    """The wing that carries pylons and speed brakes."""
    return plane["strake"] if "pivot" in plane else plane["wing"]


def build_body(plane, fine=True, count=16):
    """All that doesn't move. Far models have the moving parts in it, too."""
    shape = Shape(fine, count)
    rows = plane["body"]
    hull(shape, smooth(rows) if fine else rows, nozzle=plane.get("tailpipe", 0), mouth=plane.get("mouth", False))
    if "spine" in plane and fine:
        hull(shape, smooth(plane["spine"]), sides=12)
    for pod in plane["pods"]:
        for side in ((-1, 1) if pod["x"] else (1,)):
            hull(shape, **{**pod, "x": side * pod["x"], "nozzle": 0 if fine and plane.get("vector") else pod.get("nozzle", 0)})
    for side in (-1, 1):
        build_wing(shape, plane, side)
        for sections in plane.get("fixed", []):
            upright = abs(sections[-1][1] - sections[0][1]) > abs(sections[-1][0] - sections[0][0])
            blade(shape, sections, "side" if upright else "top", "full", side)
    if "fin" in plane:
        for side in sides(plane, "fin"):
            if not fine:
                blade(shape, plane["fin"], "side", "full", side)
            elif "fin_hinge" in plane:
                blade(shape, cut(plane["fin"], plane["fin_hinge"], False), "side", "fore", side)
    if fine:
        build_details(shape, plane)
    else:
        for part in moving_parts(plane):
            if part.kind in ("tail", "canard", "wing"):
                blade(shape, part.sections, part.paint, part.profile, part.side)
    return shape


def build_wing(shape, plane, side):
    wing = plane["wing"]
    if "pivot" in plane:
        pass  # all of it moves
    elif "wing_hinge" in plane:
        blade(shape, cut(wing, plane["wing_hinge"], False), "top", "fore", side)
        blade(shape, cut(wing[:2], plane["wing_hinge"], True), "top", "aft", side)
    elif not shape.fine:
        blade(shape, wing, "top", "full", side)
    else:
        start, end, _ = FLAP
        parts = [("beside flap", span(wing, 0, start)), ("before flap", span(wing, start, end)), ("beside flap", span(wing, end, 1))]
        blade(shape, [section for _, sections in parts for section in sections], "top", [name for name, sections in parts for _ in sections], side)
    if "strake" in plane:
        blade(shape, plane["strake"], "top", "full", side)
    if "tail_hinge" in plane and plane["tail"][0][2] > plane["tail_hinge"] + .01:
        blade(shape, cut(plane["tail"], plane["tail_hinge"], False), "top", "fore", side)


def build_outline(plane, count):
    """What is left of a plane when it is a few pixels wide."""
    shape = Shape(False, count)
    rows = plane["body"]
    hull(shape, [rows[0], rows[3], rows[len(rows) * 3 // 5], rows[-1]])
    for pod in plane["pods"]:
        rows = pod["rows"]
        if len(rows) > 3 and pod["x"]:
            for side in (-1, 1):
                hull(shape, [rows[0], rows[len(rows) // 2], rows[-1]], side * pod["x"])
    for name in ("wing", "tail", "canard", "fin", "strake"):
        if name in plane:
            for side in sides(plane, name) if name == "fin" else (-1, 1):
                blade(shape, [plane[name][0], plane[name][-1]], "side" if name == "fin" else "top", "thin", side)
    return shape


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
    turn: float = 0  # degrees that it has at rest

    def shape(self):
        made = Shape()
        if self.kind == "brake":
            blade(made, self.sections, "top", "upper plate", self.side)
            blade(made, self.sections, "red", "lower plate", self.side)
        elif self.kind == "nozzle":
            made.loft(self.sections, ["dark", "metal", "burnt", "black"])
        else:
            blade(made, self.sections, self.paint, self.profile, self.side)
        return made


def moving_parts(plane):
    parts = [part for side in (-1, 1) for part in side_parts(plane, side)]
    return parts + (list(fin_parts(plane)) if "fin" in plane else [])


def side_parts(plane, side):
    """Elevator, wing flap and speed brake, canard, swinging wing and nozzle, with the endings that the game knows them by."""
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

    if "pivot" in plane:
        x, z = plane["pivot"]
        yield MovingPart("Swing" + letter, "wing", wing, "top", "full", side, (side * x, wing[0][1], z), (0, 1, 0), -side * 20)
    elif not hinge:
        start, end, chord = FLAP
        flap = [(x, y, front + (back - front) * chord, back, thick) for x, y, front, back, thick in span(wing, start, end)]
        yield part("WingM", "flap", flap, "flap", flap[0][:3], flap[-1][:3])
    start, end, front_at, back_at = plane.get("brake", BRAKE)
    below = upper_side(back_at)
    plate = [(x, y + thick * below - .03, front + (back - front) * front_at, front + (back - front) * back_at, .05)  # closed, it lies below the skin
             for x, y, front, back, thick in span(wing_like(plane), start, end)]
    yield part("Spoiler", "brake", plate, "", plate[0][:3], plate[-1][:3])
    if plane.get("vector"):
        yield nozzle_part(plane, side, letter)


def nozzle_part(plane, side, letter):
    """A nozzle that tilts."""
    pod = next(pod for pod in plane["pods"] if pod.get("nozzle"))
    z, half, top, bottom, roundness = pod["rows"][-1]
    end, long = oval(z, side * pod["x"], half, top, bottom, roundness, 16), pod["nozzle"]
    rings = [shrink(end, .96, .05), shrink(end, .96, -.12), shrink(end, .8, -long), shrink(end, .68, -long), shrink(end, .6, -long * .3)]
    return MovingPart("Nozzle" + letter, "nozzle", rings, "", "", side, (side * pod["x"], (top + bottom) / 2, z), (1, 0, 0))


def fin_parts(plane):
    fin, hinge = plane["fin"], plane.get("fin_hinge")
    a, b = fin[0], fin[-1]
    for name, side in zip(("TailV", "TailV2"), sides(plane, "fin")):
        z = hinge or (a[2] + a[3]) / 2
        yield MovingPart(name, "fin", cut(fin, hinge, True) if hinge else fin, "side", "aft" if hinge else "full", side,
                         (side * a[0], a[1], z), (side * (b[0] - a[0]), b[1] - a[1], 0))


# ---------------------------------------------------------------- what is fixed to them

def build_details(shape, plane):
    x, y, z, r = plane["gun"]
    for side in (-1, 1) if plane.get("guns") == 2 else (1,):
        turned(shape, [(z, r * .5, "black"), (z - .02, r, "dark"), (z - .9, r, "dark")], 8, (side * x, y, 0))
    if plane["bow"]:
        canopy_bow(shape, plane)
    for side in (-1, 1):
        for index, mount in enumerate(plane["mounts"] + plane["stores"]):
            x, y, z = mount_place(plane, mount)
            if len(mount) == 2:  # a pylon, which ends inside the wing
                middle, front, back, _ = at(wing_like(plane), x)
                top = min(z + .75, front + (back - front) * .12)
                blade(shape, [(side * x, middle, top, z - .55, .1), (side * x, y + .12, z + .5, z - .45, .08)], "grey", "rough")
            if index > 1:
                weapon(shape, "Store", 8, (side * x, y, z))
        if plane["tips"]:
            tip = plane["wing"][-1]
            place = (side * (tip[0] + .1), tip[1], (tip[2] + tip[3]) / 2 + .25)
            weapon(shape, "Tip", 6, place)


def canopy_ring(row, count, grow=0.0):
    z, w, top, base = row
    return oval(z, 0, w + grow if w else 0, top + grow, base - (top - base) * .6 - grow, 2, count)


def canopy_bow(shape, plane):
    """The dark frame between windscreen and canopy."""
    rows, z = smooth(plane["canopy"]), plane["bow"]
    for a, b in zip(rows, rows[1:]):
        if a[0] >= z > b[0]:
            share = (a[0] - z) / (a[0] - b[0])
            w, t, base = (a[i] + (b[i] - a[i]) * share for i in (1, 2, 3))
            rings = []
            for dz in (.07, -.07):
                grown = [value - dz * (b[i] - a[i]) / (a[0] - b[0]) for i, value in ((1, w), (2, t), (3, base))]
                rings.append(canopy_ring((z + dz, *grown), 20, .025))
            shape.loft(rings, "dark")


def mount_place(plane, mount):
    """Where a pylon is mounted: `mount` is (x, z) below the wing, or (x, y, z)."""
    if len(mount) == 3:
        return mount
    height, _, _, thick = at(wing_like(plane), mount[0])
    return mount[0], height - thick / 2 - .42, mount[1]


def build_glass(plane, paint="visor"):
    shape = Shape()
    shape.loft([canopy_ring(row, 20) for row in smooth(plane["canopy"])], paint)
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
    top, ground = plane.get("legs", (TOP, GROUND))
    nose, x, main = plane["gear"]
    size = (top - ground) / (TOP - GROUND)
    leg(shape, 0, nose, top, ground, .27 * size, (-.1, .1))
    for side in (-1, 1):
        door(shape, side, .22, nose + .25, top, .8 * size, .5 * size)
        leg(shape, side * x, main, top, ground, .4 * size, (0,))
        door(shape, side, x + .26, main, top, size, .58 * size)
    return shape


def door(shape, side, x, z, top, length, height):
    """A panel that hangs open beside a leg, dark inside."""
    outline = [(-.5, -.1), (.5, -.1), (.42, .6), (.2, 1), (-.3, 1), (-.46, .7)]
    rings = []
    for out, share in ((0, .8), (.025, 1), (.06, .84)):
        points = [((at - .02) * share + .02, (down - .45) * share + .45) for at, down in outline]
        rings.append([(side * (x + out + .3 * height * down), top - .15 * height - height * down, z + length * at) for at, down in points])
    shape.loft(rings, ["dark", "metal"])


def leg(shape, x, z, top, ground, radius, wheels):
    axle = ground + radius
    shape.box((x, (top + axle) / 2, z), (.13, top - axle, .15), "steel")
    shape.box((x, axle + (top - axle) * .45, z - .2), (.08, .1, .5), "metal")
    for dx in wheels:
        wide = .1 if len(wheels) == 1 else .06
        rings = []
        for across, r in ((-wide, .55), (-wide, 1), (wide, 1), (wide, .55)):
            turn = [2 * math.pi * k / 12 for k in range(12)]
            rings.append([(x + dx * 1.3 + across, axle + radius * r * math.sin(t), z + radius * r * math.cos(t)) for t in turn])
        shape.loft(rings, "rubber", "steel")


def anchors(plane):
    """Empty nodes that the game finds by name."""
    x, y, z, _ = plane["gun"]
    nodes = {"SP": (0, .2, -7.6), "SO": (0, 0, 0), "Flag": (0, 1.3, -2.6), "CannonGun": (x, y, z + .1)}
    if plane.get("guns") == 2:
        nodes["CannonGun2"] = (-x, y, z + .1)
    if "boom2" in plane:
        nodes["SO2"] = (0, 0, plane["boom2"])
    for index, mount in enumerate(plane["mounts"]):
        x, y, z = mount_place(plane, mount)
        nodes["ML%d" % index], nodes["MR%d" % index] = (-x, y, z), (x, y, z)
    tip, root = plane["wing"][-1], wing_like(plane)[0]
    for left, right, (x, y, z) in (("TL", "TR", (tip[0] + .1, tip[1], tip[3])), ("EL", "ER", exhaust(plane)),
                                   ("WAL", "WAR", (root[0] + .6, root[1] + root[4] / 2 + .05, at(wing_like(plane), root[0] + .6)[1] - .4))):
        nodes[left], nodes[right] = (-x, y, z), (x, y, z)
    return nodes


def exhaust(plane):
    if "tailpipe" in plane:
        z, _, top, bottom, _ = plane["body"][-1]
        return (.14, (top + bottom) / 2, z - plane["tailpipe"])
    pod = next(pod for pod in plane["pods"] if pod.get("nozzle"))
    z, _, top, bottom, _ = pod["rows"][-1]
    return (pod["x"], (top + bottom) / 2, z - pod["nozzle"])
