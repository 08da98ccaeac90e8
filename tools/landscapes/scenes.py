"""The scene of each landscape: what every one has, and what only this one has."""
import json

import numpy as np

import places
import shapes
from kit import Mesh, material, node, write_glb
from moods import MOODS, to_sun
from shadows import shadow

TERRAIN, WATER, MIRRORED = 1, 2, 10  # layers; the sea shows the last one
TREES = {"HD": 0.16, "HL": 0.22, "XS": 0.2, "HG": 0.10}  # groves on each 35 metres of wood


def hexed(parts):
    return "#" + "".join(f"{round(min(max(float(p), 0), 1) * 255):02X}" for p in parts)


def heading(way):
    """The angles of an object that looks this way."""
    x, y, z = way
    return [round(float(np.degrees(a)), 1) for a in (-np.arcsin(y), np.arctan2(x, z), 0)]


def light(kind, rgb, **more):
    """A light. Colours end at 1, so a brighter one gets strength instead."""
    strength = max(max(rgb), 1)
    return {"is": "Light", "Kind": kind, "Color": hexed(np.array(rgb) / strength), "Strength": round(strength, 2), **more}


RADAR, CHIMNEY = "Radar", "Chimney"
FACILITIES = {"HD": RADAR, "HM": RADAR, "XS": RADAR, "HL": CHIMNEY, "HG": CHIMNEY}


def facilities(name, folder):
    """The buildings of both bases, with their shadows."""
    objects, yards = [], []

    def stand(title, place, turn, model, side, **more):
        shade = shadow(name, model, turn, folder / f"Paint/{model}{side}.png")
        return {"name": title, "position": [round(float(v), 1) for v in place], "angles": [0, round(float(turn), 1), 0], **more, "model": model, "children": [shade]}
    for number, (*place, turn) in places.base_units(name).items():
        if number % 10 in (1, 2) and number < 30:
            objects.append(stand(f"Facility{number}", place, turn, FACILITIES[name], number // 10,
                                 parts=[{"is": "MeshCollider"}, {"is": "PlaneCrashTrigger"}, {"is": "BuildingCoverController"}]))
    for side, (east, north, up) in enumerate(shapes.bases(name), 1):
        yards.append(stand("Yard", (east, up, north), places.base_units(name)[side * 10 + 1][3], "Yard", side, layer=TERRAIN, parts=[{"is": "MeshCollider"}]))
    items = [{"obj": f"Bases/{o['name']}", "id": int(o["name"][-2:])} for o in objects]
    return {"name": "Bases", "parts": [{"is": "FacilityRefMgr", "items": items}], "children": objects + yards}


TREE_SIZES = {"Fir": (12, 22), "Oak": (19, 19), "Pine": (14, 24), "Bush": (9, 8)}  # width and height in metres
TREE_CELLS = {"Fir": 0, "Oak": 1, "Pine": 2, "Bush": 3}  # in the lower row of their picture
BASE_TREES = {"HD": ["Oak", "Pine"], "HM": ["Pine", "Bush"], "HL": ["Oak", "Oak", "Bush"], "XS": ["Fir"], "HG": ["Oak", "Pine"]}


def trees(folder):
    """Single trees, flat: they turn to the viewer."""
    for kind, (wide, high) in TREE_SIZES.items():
        mesh, left = Mesh(), TREE_CELLS[kind] / 4
        mesh.face([(-wide / 2, -0.4, 0), (wide / 2, -0.4, 0), (wide / 2, high, 0), (-wide / 2, high, 0)], (left + 0.003, 0.503, left + 0.247, 0.998), up=(0, 1, 0))
        write_glb(folder / f"{kind}.glb", [node("Tree", {"Trees": mesh})], {"Trees": material()})


def base_trees(name):
    """Trees around both bases."""
    random, planted = np.random.default_rng(3), []
    for east, north, _ in shapes.bases(name):
        for turn in np.arange(16) * np.pi / 8 + random.uniform(-0.2, 0.2, 16):
            far = random.uniform(270, 320)  # the runway's ends are 260 metres from the middle
            x, z = east + far * np.sin(turn), north + far * np.cos(turn)
            up = places.height_at(name, x, z)
            if up > 4:
                planted.append({"name": "Tree", "position": [round(float(v), 1) for v in (x, up, z)], "model": random.choice(BASE_TREES[name]),
                                "children": [{"name": "Tree", "parts": [{"is": "BillboardTree"}]}]})
    return {"name": "Trees", "children": planted}


def parts(name, folder):
    """The roots of the scene, a line each."""
    mood = MOODS[name]
    fog = {"FogColor": {"Colors": [{"Time": 0, "Color": mood["air"][0][1]}]}, "FogStartDistance": mood["fog"][0], "FogEndDistance": mood["fog"][1]}
    yield {"name": "Sun", "angles": heading(-to_sun(name)), "parts": [light("Sun", mood["sunlight"], Range=0), {"is": "PlayerShadow"}]}
    yield {"name": "Air", "model": "Air", "parts": [light("Ambient", mood["ambient"]), {"is": "GlobalFogControl", "FogParam": fog}],
           "children": [{"name": "Sky", "layer": MIRRORED, "parts": [{"is": "SkyBoxController"}]}, {"name": "Sea", "layer": WATER, "parts": [
               {"is": "BoxCollider", "Center": [0, -10, 0], "Size": [60000, 20, 60000]},
               {"is": "WaterControl", "SpecularLight": "Sun", "Width": shapes.SIZE, "Height": shapes.SIZE},
               {"is": "WaterReflection", "ReflectLayers": 1 << MIRRORED | 1 << TERRAIN}]}]}
    yield {"name": "SceneEffectLoader", "parts": [{"is": "SceneEffectLoader"}]}
    if name != "HY":
        trees = {"is": "Woods", "Material": "Firs" if name == "XS" else "Groves", "HasFirs": name == "XS"}
        yield {"name": "Ground", "parts": [{"is": "Ground", "Heights": "Paint/Heights", "Material": "Ground", "Lowest": shapes.LOWEST, "Highest": shapes.TOP},
                                           *[trees] * (name in TREES)]}
    if name in FACILITIES:
        yield facilities(name, folder)
        yield base_trees(name)
        yield {"name": "Villages", "layer": TERRAIN, "model": "Villages", "parts": [{"is": "MeshCollider"}]}
    if name == "HG":
        yield {"name": "Town", "layer": TERRAIN, "model": "Town", "parts": [{"is": "MeshCollider"}]}


def materials(name):
    mood = MOODS[name]
    if name != "HY":
        grain = "Snow" if name == "XS" else "Detail"
        yield "Ground", {"Shader": "Land", "Repeat": True, "Values": {"_MainTex": "Paint/Ground", "_DetailTex": f"Paint/{grain}", "_DetailSize": 160},
                         "Keywords": ["_DETAIL", "_PAINTED"]}
    if name == "HG":
        yield "Lamps", {"Shader": "Particle/Add", "Values": {"_MainTex": "Paint/Lamp", "_TintColor": "#FFC27AFF"}}
        yield "Beams", {"Shader": "Particle/Add", "Values": {"_MainTex": "Paint/Beam", "_TintColor": "#B0C2FF2C"}}
        yield "Houses", {"Shader": "Land", "Values": {"_MainTex": "Paint/Houses"}, "Keywords": ["_PAINTED"]}
    yield "Sky", {"Shader": "Sky", "Values": {"_MainTex": "Paint/Sky"}}
    yield "Water", {"Shader": "Water", "Repeat": True, "Values": {"_NormalTex": "Paint/Waves", "_Color": mood["sea"], "_SkyColor": mood["air"][2][1],
                                                                    "_ShoreTex": "Paint/Shore", "_ShoreColor": mood["shore"]}}


def write(folder, name):
    lines = ",\n ".join(json.dumps(part) for part in parts(name, folder))
    (folder / f"{name}.scene.json").write_text(f"[{lines}]\n")
    for file, described in materials(name):
        (folder / f"{file}.material.json").write_text(json.dumps(described) + "\n")
