"""The clouds of each landscape that planes fly between: heaps in groups, larger ones around the battlefield."""
import json

import numpy as np

import kit
from moods import MOODS

PICTURE = 5.12  # metres that a cloud's picture is wide at scale 1

# groups above the battlefield, clouds around it, height of the lowest
SKIES = {"HD": (17, 34, 1000), "HM": (15, 38, 1500), "HL": (19, 36, 950), "XS": (15, 40, 1300), "HG": (16, 36, 1050), "HY": (20, 40, 850)}


def cloud(random, east, up, north, wide):
    size = round(wide / PICTURE)
    return {"use": "battle/Cloud", "with": {"picture": f"Cloud{random.integers(1, 7)}"}, "position": [round(float(v)) for v in (east, up, north)],
            "scale": [size, size, size]}


def write(name):
    random, (groups, around, lowest) = np.random.default_rng(MOODS[name]["seed"]), SKIES[name]
    clouds = []
    for _ in range(groups):
        east, north = random.uniform(-8500, 8500, 2)
        up, wide = lowest + random.uniform(0, 900), random.uniform(600, 1200)
        for _ in range(random.integers(3, 7)):
            clouds.append(cloud(random, east + random.normal() * wide * 0.8, up + random.uniform(-0.1, 0.2) * wide, north + random.normal() * wide * 0.8,
                                wide * random.uniform(0.5, 1.1)))
    for turn in np.linspace(0, 2 * np.pi, around, endpoint=False):
        turn, far, wide = turn + random.uniform(-0.1, 0.1), random.uniform(10000, 15000), random.uniform(1500, 3200)
        clouds.append(cloud(random, far * np.sin(turn), lowest * 0.7 + wide * 0.2, far * np.cos(turn), wide))
    root = json.dumps({"name": f"CloudSystem_{name}", "parts": [{"is": "CloudManager", "CloudColor": MOODS[name]["clouds"][0]}]})
    lines = ",\n  ".join(json.dumps(each) for each in clouds)
    (kit.CONTENT / f"scene/cloud/CloudSystem_{name}.template.json").write_text(f'{root[:-1]},\n "children": [\n  {lines}]}}\n')
    return len(clouds)
