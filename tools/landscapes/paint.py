"""What the ground looks like from above, with all its light: the game draws it as it is painted here."""
import numpy as np

from kit import blur, colour, mix, step
from shapes import SIZE, rough


def slopes(height, metres):
    """Unit normals (east, up, north) of heights that repeat."""
    east = (np.roll(height, -1, 1) - np.roll(height, 1, 1)) / (2 * metres)
    north = (np.roll(height, -1, 0) - np.roll(height, 1, 0)) / (2 * metres)
    normal = np.stack([-east, np.ones_like(height), -north], -1)
    return normal / np.linalg.norm(normal, axis=-1, keepdims=True)


def sunlit(height, metres, sun):
    """How much of the sun's disc each point sees past the hills, 0 to 1."""
    flat = np.hypot(sun[0], sun[2])
    rise, lit = sun[1] / flat, np.ones_like(height)
    reach = int(400 / rise / metres)
    for i in range(1, reach + 1):
        away = i * max(1, i / 60)  # in pixels; farther hills need fewer looks
        if away > reach:
            break
        east, north = (int(round(away * s / flat)) for s in (sun[0], sun[2]))
        above = np.roll(height, (-north, -east), (0, 1)) - height - away * metres * rise
        lit = np.minimum(lit, 1 - np.clip(above / (away * metres * 0.035 + 3), 0, 1))
    return lit


def light(height, metres, mood):
    """The colour of the light that falls on each point."""
    sun = np.array(mood["sun"], float)
    sun /= np.linalg.norm(sun)
    normal = slopes(height, metres)
    direct = np.clip(normal @ sun, 0, 1) * sunlit(height, metres, sun)
    hollow = sum(blur(height, r, 2, wrap=True) - height for r in (3, 9, 27)) / 3
    open_sky = np.clip(1 - np.clip(hollow, -8, 40) / 55, 0.3, 1.15) * (0.72 + 0.28 * normal[..., 1])
    return open_sky[..., None] * np.array(mood["ambient"]) + direct[..., None] * np.array(mood["sunlight"])


GROUNDS = {
    "HD": {"sand": "#DCCB9A", "grass": "#5E8440", "meadow": "#86994F", "wood": "#33562E", "rock": "#8B8175", "crest": "#B9AF9F", "deep": "#2C7C8C"},
    "HM": {"sand": "#DDB078", "grass": "#CF9A62", "meadow": "#E2BC8A", "wood": "#B98350", "rock": "#B5673F", "crest": "#D8935F", "deep": "#2F8A86"},
    "HL": {"sand": "#D6CCA8", "grass": "#6C9440", "meadow": "#A3AC58", "wood": "#3C6130", "rock": "#A79C88", "crest": "#D9CFB9", "deep": "#2F7F86"},
    "XS": {"sand": "#8E8B84", "grass": "#5E6B4A", "meadow": "#8A8D77", "wood": "#2F4436", "rock": "#6A6A6E", "crest": "#8F9096", "deep": "#2E6474"},
    "HG": {"sand": "#A79C86", "grass": "#5C7040", "meadow": "#7F7F52", "wood": "#34492F", "rock": "#7B7168", "crest": "#A2968A", "deep": "#2B5A66"},
    "HY": {"sand": "#E8DDB4", "grass": "#5E8440", "meadow": "#86994F", "wood": "#33562E", "rock": "#8B8175", "crest": "#B9AF9F", "deep": "#2FA0A0"},
}


def ground(name, height, x, z):
    """The ground's own colours."""
    c = {key: colour(text) for key, text in GROUNDS[name].items()}
    metres = SIZE / len(height)
    steep = 1 - slopes(blur(height, 1, 1, wrap=True), metres)[..., 1]
    patches, speckle = rough(x, z, 75, 4, 505), rough(x, z, 700, 2, 506)
    hollow = (height - blur(height, 5, 2, wrap=True)) / 14
    high = step(90, 260, height)

    land = mix(c["grass"], c["meadow"], step(-0.2, 0.5, patches))
    woods = step(0.0, 0.16, -patches + speckle * 0.35 - hollow * 0.12 - 0.04) * step(8, 18, height) * (1 - high * 0.6)
    land = mix(land, c["wood"] * (1 + 0.4 * speckle[..., None]), woods * 0.92)
    stone = mix(c["rock"], c["crest"], step(-0.2, 1.3, hollow + 0.5 * speckle + 0.3 * patches))
    stone = stone * (1 + 0.07 * np.sin(height / 5 + 2.5 * patches))[..., None]
    land = mix(land, stone, step(0.10, 0.18, steep + 0.05 * patches + 0.03 * speckle + 0.10 * high))
    if name == "XS":
        snow = step(0.30, 0.16, steep + 0.06 * speckle - 0.10 * high) * step(40, 130, height + 45 * patches + 15 * speckle)
        land = mix(land, colour("#EEF2F8"), snow)
    land = mix(c["sand"], land, step(5.0, 11, height + 3 * speckle))
    return mix(c["deep"], land, step(-5, 0.4, height)) * (1 + 0.10 * speckle[..., None])


def picture(name, height, x, z, mood):
    lit = ground(name, height, x, z) * light(height, SIZE / len(height), mood)
    return np.clip(np.where(lit > 0.7, 1 - 0.3 * np.exp(-(lit - 0.7) / 0.3), lit), 0, 1)  # bright light runs into white
