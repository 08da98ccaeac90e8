"""The light and the air of each landscape.

`sun` is how far around and how high it stands, in degrees; `air` are the sky's colours by height, and the lowest is also the fog's: so
far land and sea melt into the sky.
"""
import numpy as np

MOODS = {
    "HD": {"sun": (35, 52), "sunlight": (0.92, 0.86, 0.74), "ambient": (0.37, 0.44, 0.55), "glow": ("#FFF6DC", 0.55), "clouds": ("#FFFFFF", "#B4C5D6"), "seed": 3,
           "heaps": 26, "fog": (1200, 17000), "sea": "#08345C", "shore": "#2FA8A8",
           "air": [(0, "#B9D0E0"), (4, "#A3C4DE"), (12, "#74A6D2"), (30, "#3F7DBB"), (60, "#275E9E"), (90, "#1D4C88")]},
    "HM": {"sun": (52, 13), "sunlight": (1.30, 0.78, 0.42), "ambient": (0.50, 0.40, 0.44), "glow": ("#FFE0A0", 1.0), "clouds": ("#FFD0AC", "#A86F78"), "seed": 8,
           "heaps": 12, "fog": (1500, 17500), "sea": "#2C4A5C", "shore": "#6E9C8C",
           "air": [(0, "#F0B878"), (3, "#F2AF74"), (8, "#E59A7C"), (18, "#BE8791"), (38, "#7D6E96"), (65, "#4A4C80"), (90, "#343D6C")]},
    "HL": {"sun": (215, 34), "sunlight": (1.00, 0.88, 0.68), "ambient": (0.38, 0.44, 0.50), "glow": ("#FFF0C8", 0.7), "clouds": ("#FFFDF4", "#A9B9C6"), "seed": 14,
           "heaps": 34, "fog": (1000, 16500), "sea": "#0C4258", "shore": "#3FA39A",
           "air": [(0, "#D3DEDF"), (4, "#BCD3DE"), (12, "#8DB8D6"), (30, "#5592C4"), (60, "#346FA8"), (90, "#275B92")]},
    "XS": {"sun": (205, 27), "sunlight": (0.98, 0.90, 0.78), "ambient": (0.38, 0.47, 0.62), "glow": ("#FFF8EA", 0.5), "clouds": ("#FFFFFF", "#B9C9DE"), "seed": 21,
           "heaps": 9, "fog": (1500, 17400), "sea": "#0E3A4E", "shore": "#3C8C96",
           "air": [(0, "#C6D9EA"), (3, "#AECBE6"), (10, "#74A4D6"), (26, "#3A74B8"), (55, "#1C4C92"), (90, "#123A78")]},
    "HG": {"sun": (100, 8), "sunlight": (1.25, 0.70, 0.46), "ambient": (0.56, 0.52, 0.68), "glow": ("#FFB884", 0.8), "clouds": ("#F4B0A0", "#90688A"), "seed": 30,
           "heaps": 22, "fog": (1500, 17500), "sea": "#1A2C4C", "shore": "#4A6A80",
           "air": [(0, "#C98F8C"), (3, "#CF8C88"), (8, "#AC7A90"), (17, "#7B6A98"), (36, "#47508A"), (62, "#2A3868"), (90, "#1E2A54")]},
    "HY": {"sun": (62, 38), "sunlight": (0.90, 0.88, 0.84), "ambient": (0.42, 0.47, 0.54), "glow": ("#FFFBEC", 0.8), "clouds": ("#F6F8FA", "#8496A8"), "seed": 42,
           "heaps": 46, "fog": (800, 15500), "sea": "#123E55", "shore": "#38A8A4",
           "air": [(0, "#B4C4CE"), (4, "#A2B9C9"), (12, "#7D9FBA"), (30, "#54809F"), (60, "#3B6688"), (90, "#2E5577")]},
    # the airfield
    "JCPD": {"sun": (150, 22), "sunlight": (1.05, 0.84, 0.60), "ambient": (0.46, 0.48, 0.54), "glow": ("#FFE9B8", 0.9), "clouds": ("#FFF1DC", "#A3A7B6"), "seed": 51,
             "heaps": 30, "fog": (300, 5200),
             "air": [(0, "#E6D3B4"), (4, "#DCCDBC"), (11, "#AFC0CE"), (28, "#6F9CC4"), (58, "#3F70A6"), (90, "#2C588E")]},
}


def to_sun(name):
    """The direction to the sun: east, up, north."""
    around, high = np.radians(MOODS[name]["sun"])
    return np.array([-np.cos(around) * np.cos(high), np.sin(high), np.sin(around) * np.cos(high)])
