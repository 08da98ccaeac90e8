"""What lies in a player's depot."""
from tables import change, write

DAY = 86400

# How the depot's page uses an item: not at all, one at once, or as many as the player says.
NOT, ONE, MANY = 0, 1, 2

# By the kind of boost in "premiumData": the number of its first card, and how strong it is.
BOOSTS = {1: 1, 2: 11, 3: 21, 4: 31}
VALUES = {1: 2, 2: 1.5, 3: .2, 4: 2}
BOOST_SECONDS = (1800, 3600, 7200)
TOKENS = range(101, 108)
# Festivals and seasons that come no more. Cards of season 0 are for the present one.
EXPIRED = {102: "2025-01-15 00:00:00", 106: "2025-02-15 00:00:00", 107: "2025-03-15 00:00:00"}
FIRST_SEASONS_OVER = "2024-05-17 00:00:00"


def items():
    """By id: the row, and the sprite."""
    made = {}

    def add(id, sprite, usage, price, most=999, **more):
        made[id] = ({"usg": usage, "max": most, "sel": price, "ord": len(made) + 1} | more, sprite)

    for days in (1, 3, 7, 30, 90, 365):
        add(f"VIP_{days}", f"VIP_{days}", MANY, 400 * days, eDu=days * DAY)
    for kind, first in BOOSTS.items():
        for card, seconds in enumerate(BOOST_SECONDS, first):
            add(f"DJ_{card}", f"DJ_{card}", MANY, seconds // 12, eId=kind + 1, eVa=VALUES[kind], eDu=seconds)
    add("GMK_1", "GMK_1", ONE, 2000)
    add("GMK_2", "GMK_2", ONE, 4000)
    for season, levels in ((0, 1), (0, 3), (0, 5), (1, 1), (1, 3), (1, 5), (2, 1), (2, 5)):
        add(f"S{season}_{levels}", f"Item_Score_Card_{levels}", MANY, 100 * levels, **({"ep": FIRST_SEASONS_OVER} if season else {}))
    for colour in range(1, 13):
        add(f"YG_{colour}", f"Item_Smoke_{colour}", ONE, 60)
    for token in TOKENS:
        add(f"DB_{token}", f"DB_{token}", NOT, 20, 9999, **({"ep": EXPIRED[token]} if token in EXPIRED else {}))
    return made


def make():
    everything = items()
    write("repository", {id: row for id, (row, _) in everything.items()})
    money = {"gold": ("Icon_gold", "Gold"), "diamond": ("Icon_diamond", "Diamond"), "powerFragment": ("Icon_powerFragment", "EnergyFragment"),
             "powerShard": ("Icon_powerShard", "EnergyShard"), "powerCrystal": ("Icon_powerCrystal", "EnergyCrystal"),
             "darkCrystal": ("Icon_darkCrystal", "DarkEnergyCrystal")}
    cards = {id: ",".join(id[1:].split("_")) for id in everything if id[0] == "S"}  # their names have two places
    change("uiMisc", {
        "resId2IconName": {id: sprite for id, (sprite, _) in money.items()} | {id: sprite for id, (_, sprite) in everything.items()},
        "resId2NameKey": {id: name for id, (_, name) in money.items()} | cards})
