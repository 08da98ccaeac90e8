#!/usr/bin/python3 -B
"""Makes the clips that fly the player's plane into a battle, "EnterAnim" in content/resources/Animation/, and "Drama", the films
before a naval battle.

In an entry the plane flies ahead along z. The camera turns around it, or waits where it will pass, and ends behind it where the player's
own camera is. A film shows the first ship, which lies along z with its bow ahead, and what is around it. To add one, put a line into
ENTRIES or FILMS.
"""
import json
from pathlib import Path

import numpy as np

OUT = Path(__file__).resolve().parent.parent / "content/resources/Animation"
BEHIND = np.array([0, 6, -25.0])  # where the player's camera stands: see Player.template.json
CRUISE = 165                      # units a second at the end
FAR = 70                          # from farther away the plane would be a dot: a camera that waits goes along
STEP = 0.125                      # seconds between two keys


def smooth(share):
    """From 0 to 1, at rest at both ends."""
    share = np.clip(share, 0, 1)
    return share ** 3 * (share * (share * 6 - 15) + 10)


def turned(vector, pitch, yaw):
    """A vector turned like an object with these degrees; a positive pitch lowers the object's nose."""
    p, q = np.radians(pitch), np.radians(yaw)
    x, y, z = vector
    y, z = y * np.cos(p) - z * np.sin(p), y * np.sin(p) + z * np.cos(p)
    return np.stack([x * np.cos(q) + z * np.sin(q), y, z * np.cos(q) - x * np.sin(q)])


def entry(seconds, speed, view, catch, high=0, roll=0, waits=False):
    """
    speed: at the beginning. high: how much higher it begins. roll: the bank in which it begins, in degrees.
    view: the camera's direction around the plane in degrees (0 is behind it), its distance and height; or, when it waits, its place
    aside, above and ahead of the start. catch: when it begins to go behind the plane, in seconds.
    """
    time = np.linspace(0, seconds, int(seconds * 240) + 1)
    share = time / seconds
    ahead = np.concatenate([[0], np.cumsum(np.diff(time) * (CRUISE + (speed - CRUISE) * (1 - smooth(share)))[1:])])
    up = high * (1 - smooth(share * 1.2))
    plane = np.stack([0 * time, up, ahead])
    dive = -np.degrees(np.arctan2(np.gradient(up, time), np.gradient(ahead, time)))
    bank = roll * (1 - smooth(share * 1.25))

    if waits:
        way = np.array(view, float)[:, None] - plane
        angle = np.degrees(np.unwrap(np.arctan2(-way[0], -way[2])))
        angle -= 360 * np.round(angle[-1] / 360)
        distance, height = FAR * np.tanh(np.hypot(way[0], way[2]) / FAR), way[1]
    else:
        angle, distance, height = (value + 0 * time for value in view)
    chase = smooth((time - catch) / (seconds - catch))
    look = np.degrees(np.arctan2(height, distance)) * (1 - chase)
    angle = angle * (1 - chase)
    distance = distance + (-BEHIND[2] - distance) * chase
    height = height + (BEHIND[1] - height) * chase
    camera = np.stack([-np.sin(np.radians(angle)) * distance, height, -np.cos(np.radians(angle)) * distance])
    node = camera - turned(BEHIND, look, angle)  # the camera hangs below this node, as behind the plane

    return time, {
        "Actor": {"LocalPosition.y": up, "LocalPosition.z": ahead},
        "Actor/Unit": {"LocalEuler.x": dive, "LocalEuler.z": bank},
        "Actor/Camera": {"LocalPosition.x": node[0], "LocalPosition.y": node[1], "LocalPosition.z": node[2],
                         "LocalEuler.x": look, "LocalEuler.y": angle},
    }


def write(name, time, tracks, step=STEP):
    lines = []
    for child, properties in tracks.items():
        for name_, values in properties.items():
            if not np.any(np.abs(values) > 1e-6):
                continue
            slopes = np.gradient(values, time)
            if step == STEP and (child != "Actor" or name_ != "LocalPosition.z"):
                slopes[-1] = 0  # the plane flies on, all else is at rest
            keys = []
            for moment in np.arange(0, time[-1] + 1e-6, step):
                value, slope = (round(float(np.interp(moment, time, of)), 2) + 0.0 for of in (values, slopes))
                keys.append({"Time": float(moment), "Value": value, "In": slope, "Out": slope})
            lines.append(json.dumps({"Child": child, "Property": name_, "Curve": {"Keys": keys}}, separators=(",", ":")))
    path = OUT / name
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text('{"is":"Clip","Tracks":[\n' + ",\n".join(lines) + "\n]}\n")


ENTRIES = {
    "Ahead": entry(3.5, speed=230, view=(205, 27, -3), catch=0, roll=50),
    "Pass": entry(3.75, speed=260, view=(26, -5, 210), catch=0.5, roll=-70, waits=True),
    "Dive": entry(3.5, speed=240, view=(-65, 30, 12), catch=1, high=140, roll=35),
    "Roll": entry(3.5, speed=220, view=(100, 27, 2), catch=1.25, roll=360),
}

# Where the camera begins and ends, and what it looks at meanwhile: aside, above and ahead of the ship's middle.
FILMS = {
    "DramaAnim_a1": ((-180, 30, 260), (-80, 18, 110), (0, 8, 0), (0, 12, 15)),          # from afar towards the bow
    "DramaAnim_a2": ((95, 14, 190), (75, 22, -40), (0, 16, 60), (0, 18, 0)),            # along the side
    "DramaAnim_a3": ((-50, 40, -170), (-95, 80, -200), (0, 12, 30), (0, 0, 50)),        # up from the stern
    "DramaAnim_b4": ((210, 24, 280), (105, 20, 140), (0, 12, 0), (0, 16, 10)),
    "DramaAnim_b5": ((-45, 55, 150), (-70, 40, 20), (0, 12, 70), (0, 14, 30)),          # over the guns
    "DramaAnim_b6": ((110, 26, -220), (150, 90, -210), (0, 12, 0), (-20, 0, 60)),
    "DramaAnim_c7": ((-50, 90, 380), (35, 50, 215), (0, 0, 40), (0, 12, 20)),
    "DramaAnim_c8": ((-120, 10, 250), (-105, 14, -150), (0, 22, 60), (0, 26, -40)),
    "DramaAnim_c9": ((60, 95, 60), (140, 60, 160), (0, 15, 0), (0, 12, 70)),
    "DramaAnim_c10": ((-120, 36, -240), (-190, 110, -260), (0, 12, 0), (20, 0, 80)),
    "DramaAnim_d1": ((380, 36, -130), (210, 32, -30), (0, 20, 0), (0, 24, 0)),
    "DramaAnim_d2": ((-80, 130, 330), (-110, 45, 210), (0, 20, 60), (0, 16, 80)),
    "DramaAnim_d3": ((30, 40, 290), (-130, 110, 320), (0, 20, 0), (0, 0, -50)),
}


def film(start, end, look, last):
    """The camera slows down towards the end. The picture is black by then, and at the beginning."""
    time = np.linspace(0, 8.25, 500)
    share = np.sin(time / time[-1] * np.pi / 2) * 0.7 + time / time[-1] * 0.3
    place, target = (np.outer(a, 1 - share) + np.outer(b, share) for a, b in ((start, end), (look, last)))
    way = target - place
    up = -np.degrees(np.arctan2(way[1], np.hypot(way[0], way[2])))
    around = np.degrees(np.unwrap(np.arctan2(way[0], way[2])))
    return time, {"Actor": {"LocalPosition.x": place[0], "LocalPosition.y": place[1], "LocalPosition.z": place[2], "LocalEuler.x": up, "LocalEuler.y": around}}


if __name__ == "__main__":
    for clip, where in FILMS.items():
        write(f"Drama/{clip}.settings.json", *film(*where), step=0.75)
    for clip, made in ENTRIES.items():
        write(f"EnterAnim/{clip}.settings.json", *made)
