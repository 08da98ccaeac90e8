"""The scene of each landscape: what every one has, and what only this one has."""
import json

import shapes
from moods import MOODS

WATER = 2  # layer


def parts(name):
    """The roots of the scene, a line each."""
    mood = MOODS[name]
    yield {"name": "Ground", "parts": [{"is": "Ground", "Heights": "Paint/Heights", "Material": "Ground", "Lowest": shapes.LOWEST, "Highest": shapes.TOP}]}
    yield {"name": "Sea", "layer": WATER, "model": "Sea"}
    yield {"name": "Sky", "model": "Dome"}


def write(folder, name):
    lines = ",\n ".join(json.dumps(part) for part in parts(name))
    (folder / f"{name}.scene.json").write_text(f"[{lines}]\n")
    for material, shader in (("Ground", "Unlit"), ("Sky", "Unlit")):
        text = json.dumps({"Shader": shader, "Values": {"_MainTex": f"Paint/{material}"}})
        (folder / f"{material}.material.json").write_text(text + "\n")
