"""The scene of each landscape: what every one has, and what only this one has."""
import json

import numpy as np

import shapes
from kit import Mesh, colour, material, node, write_glb
from moods import MOODS, to_sun

WATER = 2  # layer


def hexed(parts):
    return "#" + "".join(f"{round(min(max(float(p), 0), 1) * 255):02X}" for p in parts)


def heading(way):
    """The angles of an object that looks this way."""
    x, y, z = way
    return [round(float(np.degrees(a)), 1) for a in (-np.arcsin(y), np.arctan2(x, z), 0)]


def light(kind, rgb, **more):
    """Colours end at 1; what is brighter gets strength."""
    strength = max(max(rgb), 1)
    return {"is": "Light", "Kind": kind, "Color": hexed(np.array(rgb) / strength), "Strength": round(strength, 2), **more}


def parts(name):
    """The roots of the scene, a line each."""
    mood = MOODS[name]
    fog = {"FogColor": {"Colors": [{"Time": 0, "Color": mood["air"][0][1]}]}, "FogStartDistance": mood["fog"][0], "FogEndDistance": mood["fog"][1]}
    yield {"name": "Sun", "angles": heading(-to_sun(name)), "parts": [light("Sun", mood["sunlight"], Range=0)]}
    yield {"name": "Air", "model": "Air", "parts": [light("Ambient", mood["ambient"]), {"is": "GlobalFogControl", "FogParam": fog}],
           "children": [{"name": "Sea", "layer": WATER, "parts": [{"is": "BoxCollider", "Center": [0, -10, 0], "Size": [60000, 20, 60000]}]}]}
    yield {"name": "Ground", "parts": [{"is": "Ground", "Heights": "Paint/Heights", "Material": "Ground", "Lowest": shapes.LOWEST, "Highest": shapes.TOP}]}


def materials(name):
    mood = MOODS[name]
    yield "Ground", {"Shader": "Land", "Repeat": True, "Values": {"_MainTex": "Paint/Ground", "_DetailTex": "Paint/Detail", "_DetailSize": 90},
                     "Keywords": ["_DETAIL", "_PAINTED"]}
    yield "Sky", {"Shader": "Sky", "Values": {"_MainTex": "Paint/Sky"}}
    yield "Water", {"Shader": "Water", "Repeat": True, "Values": {"_NormalTex": "Paint/Waves", "_Color": mood["sea"], "_SkyColor": mood["air"][2][1]}}


def write(folder, name):
    lines = ",\n ".join(json.dumps(part) for part in parts(name))
    (folder / f"{name}.scene.json").write_text(f"[{lines}]\n")
    for file, described in materials(name):
        (folder / f"{file}.material.json").write_text(json.dumps(described) + "\n")
