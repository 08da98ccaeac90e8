"""Writes Blender's objects as a small .glb file: only what the client reads, with normals and texture places as small integers."""
import os
import sys

import bpy
import numpy as np

sys.path.append(os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
from kit import pack_glb  # noqa: E402


def write(path, roots, size=1.0):
    """Writes `roots` with all below them, so much larger. Of a material only its name is kept."""
    bpy.context.view_layer.update()  # or places are not known yet
    data, scene = bytearray(), {"asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": []}], "nodes": [], "meshes": [], "materials": [],
                                "accessors": [], "bufferViews": [], "buffers": []}
    materials, meshes = [], {}

    def accessor(values, kind, component, **more):
        """One row of `values` for each corner."""
        data.extend(b"\0" * (-len(data) % 4))
        scene["bufferViews"].append({"buffer": 0, "byteOffset": len(data), "byteLength": values.nbytes})
        if kind != "SCALAR" and values.strides[0] != values.itemsize * int(kind[3]):
            scene["bufferViews"][-1]["byteStride"] = values.strides[0]
        data.extend(values.tobytes())
        scene["accessors"].append({"bufferView": len(scene["bufferViews"]) - 1, "componentType": component, "count": len(values), "type": kind, **more})
        return len(scene["accessors"]) - 1

    def primitive(corners, material):
        known, order, indices = {}, [], []
        for corner in corners:
            if corner not in known:
                known[corner] = len(order)
                order.append(corner)
            indices.append(known[corner])
        values = np.array(order, np.float32)
        values[:, :3] *= size
        normals = np.zeros((len(order), 4), np.int8)
        normals[:, :3] = np.round(values[:, 3:6] * 127)
        if material not in materials:
            materials.append(material)
        low, high = ([round(float(v), 4) for v in f(values[:, :3], axis=0)] for f in (np.min, np.max))
        return {"material": materials.index(material), "indices": accessor(np.array(indices, np.uint16), "SCALAR", 5123), "attributes": {
            "POSITION": accessor(np.ascontiguousarray(values[:, :3]), "VEC3", 5126, min=low, max=high),
            "NORMAL": accessor(normals, "VEC3", 5120, normalized=True),
            "TEXCOORD_0": accessor(np.round(np.clip(values[:, 6:], 0, 1) * 65535).astype(np.uint16), "VEC2", 5123, normalized=True)}}

    def mesh(source):
        if source.name not in meshes:
            scene["meshes"].append({"primitives": [primitive(corners, name) for name, corners in surfaces(source).items()]})
            meshes[source.name] = len(scene["meshes"]) - 1
        return meshes[source.name]

    def node(source):
        place, turn, _ = source.matrix_local.decompose()
        made = {"name": source.name.split(".")[0]}
        if place.length > 1e-6:
            made["translation"] = [round(v, 4) for v in (place.x * size, place.z * size, -place.y * size)]
        if abs(turn.w) < .999999:
            made["rotation"] = [round(v, 5) for v in (turn.x, turn.z, -turn.y, turn.w)]
        if source.type == "MESH":
            made["mesh"] = mesh(source.data)
        index = len(scene["nodes"])
        scene["nodes"].append(made)
        below = [node(child) for child in sorted(source.children, key=lambda child: child.name)]
        if below:
            made["children"] = below
        return index

    scene["scenes"][0]["nodes"] = [node(root) for root in roots]
    scene["materials"] = [{"name": name} for name in materials]
    scene["extensionsUsed"] = scene["extensionsRequired"] = ["KHR_mesh_quantization"]
    with open(path, "wb") as file:
        file.write(pack_glb(scene, data))


def surfaces(mesh):
    """The corners of all triangles for each material's name: place, normal, place in the picture."""
    mesh.calc_normals_split()
    picture, found = mesh.uv_layers[0].data, {}
    for face in mesh.polygons:
        corners = found.setdefault(mesh.materials[face.material_index].name, [])
        for index in face.loop_indices:
            loop = mesh.loops[index]
            place, normal, (u, v) = mesh.vertices[loop.vertex_index].co, loop.normal, picture[index].uv
            corners.append((round(place.x, 4), round(place.z, 4), -round(place.y, 4), round(normal.x, 2), round(normal.z, 2), -round(normal.y, 2),
                            round(u, 4), round(1 - v, 4)))
    return found
