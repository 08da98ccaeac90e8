"""Writes the tables of places: where planes begin and return, and where bases, flags and ships are."""
import json

import numpy as np

import kit
import shapes
from props import BASE

TABLES = kit.CONTENT / "encrypted/configfile"
TERRAINS = ["HD", "HM", "HL", "XS", "HG", "HY"]  # in the order of their numbers

# ---- planes ---------------------------------------------------------------------------------------------------------

SIDES = {"REALTIME_VER_1V1": 1, "REALTIME_VER_2V2": 2, "REALTIME_VER_3V3": 3, "REALTIME_VER_4V4": 4, "REALTIME_VER_5V5": 5, "REALTIME_ACT_BDB": 4,
         "REALTIME_ACT_CFB": 4, "REALTIME_ACT_TSC": 4, "REALTIME_PRACTICE_1V1": 1, "REALTIME_PRACTICE_2V2": 2}  # planes on each
ALONE = {"REALTIME_ACT_SC": 8, "REALTIME_ACT_MELEE": 8, "REALTIME_FREE_FLIGHT": 8}
HIGH = 1500


def text(*numbers):
    """A place as text. No coordinate is exactly 0: planes there would not be sent to others."""
    return ",".join(f"{round(float(n), 1) or 0.1:g}" for n in numbers)


def turned(heading):
    return f"0,{round(float(heading) % 360, 1):g},0"


def coord(east, up, north, heading):
    return f"{text(east, up, north)}|{turned(heading)}"


def births():
    """Blue begins in the east and Red in the west, as their bases lie; alone all begin on a ring and look inwards."""
    table = {}
    for mode, count in SIDES.items():
        row = [(side, (i - (count - 1) / 2) * 160) for side in (1, -1) for i in range(count)]
        table[mode] = [coord(side * 2500, HIGH, aside + 7, -90 * side) for side, aside in row]
    for mode, count in ALONE.items():
        turns = (np.arange(count) + 0.5) * 2 * np.pi / count
        table[mode] = [coord(2500 * np.sin(t), HIGH, 2500 * np.cos(t), np.degrees(t) + 180) for t in turns]
    return {mode: {terrain: points for terrain in TERRAINS} for mode, points in table.items()}


def revivals():
    """Where planes return, on three rings; the nearer to the middle, the sooner chosen."""
    rings = [(1800, 6, 1700, 6), (3900, 10, 1500, 5), (6000, 14, 1300, 4)]
    return [f"{text(far * np.sin(t), up, far * np.cos(t))}|{weight}" for far, count, up, weight in rings
            for t in (np.arange(count) + 0.3) * 2 * np.pi / count]


# ---- bases ----------------------------------------------------------------------------------------------------------

def height_at(name, east, north):
    height = shapes.ground(name)
    column, row = (int(round((v + shapes.SIZE / 2) / shapes.SIZE * len(height))) % len(height) for v in (east, north))
    return height[row, column]


def base_units(name):
    """Each unit's place, with east, up, north and heading; 31 and 32 are the flags, which stand in the air."""
    places = {}
    bases = shapes.bases(name) or [(-4000, 300, 0), (4000, -300, 0)]
    for side, (east, north, _) in enumerate(bases, 1):
        other = bases[2 - side]
        heading = np.arctan2(other[0] - east, other[1] - north)
        ahead, right = np.array([np.sin(heading), np.cos(heading)]), np.array([np.cos(heading), -np.sin(heading)])
        if name != "HY":
            for number, (aside, forward) in BASE.items():
                x, z = np.array([east, north]) + right * aside + ahead * forward
                places[side * 10 + number] = x, height_at(name, x, z) + 0.5, z, np.degrees(heading)
            places[side * 10 + 7] = *(np.array([east, 0, north]) + (ahead[0] * 400, 900, ahead[1] * 400)), np.degrees(heading)
        places[30 + side] = east, 1100, north, np.degrees(heading)
    return places


def base_table():
    return {str(TERRAINS.index(name) * 100 + number): {"pos": text(x, up, z), "rot": turned(heading)}
            for name in TERRAINS for number, (x, up, z, heading) in sorted(base_units(name).items())}


# ---- ships ----------------------------------------------------------------------------------------------------------

NAVAL = ["HD", "HL", "HG", "HY"]
SHIPS = 8


def open_water(name):
    """The middle of a stretch of water for a fleet, and the heading along which it is longest."""
    height = shapes.ground(name)[::8, ::8]
    x, z = shapes.points(len(height))
    best = None
    for heading in np.radians(np.arange(0, 180, 15)):
        clear = np.ones(height.shape, bool)
        for ahead in np.arange(-1800, 1801, 300):
            for aside in (-700, 0, 700):
                dx = ahead * np.sin(heading) + aside * np.cos(heading)
                dz = ahead * np.cos(heading) - aside * np.sin(heading)
                clear &= np.roll(height, [-int(round(d / shapes.SIZE * len(height))) for d in (dz, dx)], (0, 1)) < -12
        far = np.where(clear, np.hypot(x, z - 1500), np.inf)
        at = np.unravel_index(np.argmin(far), far.shape)
        if best is None or far[at] < best[0] - 100:
            best = far[at], x[at], z[at], heading
    assert best[0] < 6000, f"{name} has no open water"
    return best[1:]


def naval_table():
    """For each landscape a line of ships two abreast, the player far behind them, and three places for their planes."""
    lines = []
    for name in NAVAL:
        east, north, heading = open_water(name)
        ahead, right = np.array([np.sin(heading), np.cos(heading)]), np.array([np.cos(heading), -np.sin(heading)])
        def add(key, aside, forward, up, turn=0):
            x, z = np.array([east, north]) + right * aside + ahead * forward
            lines.append(f'  <c id="{name}_{key}"><pos>{text(x, up, z)}</pos><rot>{turned(np.degrees(heading) + turn)}</rot></c>')
        for i in range(SHIPS):
            add(f"Ship{i + 1}", (-1) ** i * 330, (i // 2 - 1.5) * 800 + 60 * (i % 2), 0.1)
        for i, aside in enumerate((0, -1500, 1500)):
            add(f"Planes{i + 1}", aside, 2600, 900, 180)
        back = -1 if np.hypot(*(np.array([east, north]) - ahead * 5200)) < 8500 else 1
        add("Player", 400, back * 5200, 900, 0 if back < 0 else 180)
    return "<coords>\n" + "\n".join(lines) + "\n</coords>\n"


# ---- files ----------------------------------------------------------------------------------------------------------

def rows(table):
    """One row a line."""
    if isinstance(table, list):
        return "[\n" + ",\n".join(f"  {json.dumps(row)}" for row in table) + "\n]\n"
    return "{\n" + ",\n".join(f"  {json.dumps(key)}: {json.dumps(row)}" for key, row in table.items()) + "\n}\n"


def write():
    (TABLES / "birthPointData.json").write_text(rows(births()))
    (TABLES / "revivePointData.json").write_text(rows(revivals()))
    (TABLES / "baseGuardBattleCoord.json").write_text(rows(base_table()))
    (TABLES / "navalBattleUnitCoord.xml").write_text(naval_table())
