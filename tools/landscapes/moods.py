"""The light of each landscape. The sun is where it stands: east, up, north."""

NOON = {"sun": (-0.504, 0.788, 0.353), "sunlight": (0.92, 0.86, 0.74), "ambient": (0.37, 0.44, 0.55), "fog": "#B9D0E0", "sky": "Noon"}
EVENING = {"sun": (-0.813, 0.222, 0.569), "sunlight": (1.25, 0.74, 0.40), "ambient": (0.44, 0.36, 0.44), "fog": "#F2B264", "sky": "Evening"}

MOODS = {"HD": NOON, "HM": EVENING, "HL": NOON, "XS": NOON, "HG": EVENING, "HY": NOON}
