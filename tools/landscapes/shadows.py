"""What buildings take from the ground around them: the sun, and close by the light of the sky."""
import numpy as np
from PIL import Image, ImageDraw

import kit
from moods import MOODS, to_sun

REACH = 260    # metres; the ground is level so far
ABOVE = 0.8    # the ground, which is paved
FINE = 4       # drawn so many times as large, for smooth edges


def covered(places):
    """How much of each square metre lies below triangles, whose corners are given to the right and ahead."""
    picture = Image.new("L", (2 * REACH * FINE,) * 2)
    pen = ImageDraw.Draw(picture)
    for triangle in ((places * (1, -1) + REACH) * FINE).reshape(-1, 6):
        pen.polygon(triangle.tolist(), fill=255)
    return np.asarray(picture.reduce(FINE)) / 255


def shadow(name, model, heading, path):
    """Writes the picture of a building that is turned so in this landscape, and gives the object that shows it."""
    corners = kit.corners(kit.CONTENT / f"props/{model}.glb") * (-1, 1, 1)
    corners = corners[np.repeat(corners[:, 1].reshape(-1, 3).max(1) > 1, 3)]  # what is lower paves the ground
    turn, (east, up, north) = np.radians(heading), to_sun(name)
    sun = np.array([east * np.cos(turn) - north * np.sin(turn), north * np.cos(turn) + east * np.sin(turn)])  # as the building sees it
    floor = corners[:, [0, 2]]
    high = np.maximum(corners[:, 1:2], 0)
    direct = np.max(MOODS[name]["sunlight"]) * up
    dark = direct / (direct + np.max(MOODS[name]["ambient"])) * kit.blur(covered(floor - high / up * sun), 1, 1)
    low = 0.35 * kit.blur(covered(floor), 4)
    x, z = np.meshgrid(*[np.abs(np.arange(2 * REACH) + 0.5 - REACH)] * 2)
    alpha = (1 - (1 - dark) * (1 - low)) * kit.step(REACH, REACH * 0.7, np.hypot(x, z))
    rows, columns = (np.flatnonzero(alpha.max(axis) > 0.01) for axis in (1, 0))
    top, bottom, left, right = rows[0], rows[-1] + 1, columns[0], columns[-1] + 1
    kit.save(path, np.dstack([0 * alpha, alpha])[top:bottom, left:right])
    return {"name": "Shadow", "position": [(left + right) / 2 - REACH, ABOVE, REACH - (top + bottom) / 2], "angles": [90, 0, 0],
            "parts": [{"is": "SpriteRenderer", "Sprite": f"Paint/{path.stem}", "PixelsPerUnit": 1}]}
