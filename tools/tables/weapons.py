"""Missiles, cannons, ground missiles and decoys."""
from tables import change, rows, write

# The first of each kind is free and never runs out. Others come in packs of `amount`.
# Missiles: speed and its growth a second, how fast they turn, how far off the nose a target may be, how far they lock (0: as the
# plane does), and fire that goes on burning. Cannons: speed of a shell, size of its hit box, seconds until they are too hot, piercing.
MISSILES = rows("""
id  model     damage  speed  growth  turn  nose  range  burn  amount  price
11  MissileA  25      450    180     25    70    0      0     1       gold:0
12  MissileC  27      520    260     26    70    3200   0     240     gold:400
13  MissileB  35      450    180     28    72    0      0     120     gold:300
14  MissileD  30      460    180     28    72    0      14    120     gold:450
15  MissileE  34      480    200     42    85    2800   0     120     gold:600
31  MissileG  40      400    150     25    70    0      0     1       gold:0
32  MissileF  46      430    180     26    70    3300   0     120     gold:350
33  MissileH  64      400    150     30    75    0      0     120     gold:600
""")
CANNONS = rows("""
id  damage  speed  size  heat  pierce  amount  price
21  2       2000   35    3     0       1       gold:0
22  2.2     2100   46    3     0       3000    gold:300
23  3       2000   35    3     0       3000    gold:400
24  2.4     2000   36    5.5   0       3000    gold:450
25  2.7     2300   35    3.2   1.8     3000    gold:600
""")
DECOYS = rows("""
id  chance  seconds  pause  amount  price
41  20      4        12     1       gold:0
42  24      4        8      80      gold:300
43  38      5        12     60      gold:400
""")

# ParameterType, by the columns above.
MISSILE = {"damage": 51, "speed": 52, "range": 54, "turn": 55, "burn": 57, "nose": 58, "growth": 60}
CANNON = {"damage": 101, "speed": 102, "size": 105, "heat": 106, "pierce": 107}
DECOY = {"chance": 151, "seconds": 152, "pause": 153}

MODELS = {weapon["id"]: weapon["model"] for weapon in MISSILES}


def make():
    kinds = ((MISSILES, MISSILE), (CANNONS, CANNON), (DECOYS, DECOY))
    weapons = sorted(((weapon, columns) for kind, columns in kinds for weapon in kind), key=lambda entry: entry[0]["id"])
    write("weaponAttr", {weapon["id"]: {number: weapon[column] for column, number in columns.items() if weapon[column]} for weapon, columns in weapons})
    prices = {}
    for weapon, _ in weapons:
        kind, amount = weapon["price"].split(":")
        prices[weapon["id"]] = {"amt": weapon["amount"], "typ": kind, "val": int(amount)}
    write("weaponPrice", prices)
    change("uiMisc", {"weaponId2IconName": {weapon["id"]: f"Weapon_{weapon['id']}" for weapon, _ in weapons}})
