"""What makes a plane better: technologies and equipment."""
from planes import PLANES
from tables import rows, short, write

# ---------------------------------------------------------------- technologies

LEVELS = 5

# What each adds at its highest level, as a fraction. Pages show a minus for the last four: less of it is better.
TECHNOLOGIES = rows("""
id    effect                       second
1001  armor:.2                     -
1002  planeSpeed:.06               -
1003  missileDamage:.2             -
1004  cannonDamage:.2              -
1005  missileLockSpeed:.15         -
1006  missileLockRange:.06         -
1007  missileTraceAngle:.1         -
1008  reloadMissileTime:.2         -
1009  criticalStrike:.05           -
1010  cannonCoolingTime:.25        -
1011  cannonRange:.08              cannonSpeed:.05
1012  cannonSpeed:.1               -
1013  reducedDamage:.4             -
1014  totalEnergy:.2               -
1015  dfmMaxTraceTime:.25          -
1016  dfmMissileTraceAngle:.3      -
1017  motionConsumption:.15        -
1018  o_DZGR:.15                   -
1019  o_missileLockRange:.05       -
1020  o_missileTraceAngle:.06      -
""")

# The tree of each nature, from its first technology to its last.
TREES = {
    "Agility": (1002, 1001, 1007, 1017, 1008, 1014, 1003, 1009, 1019, 1005, 1020, 1004, 1015, 1016, 1018, 1011),
    "Defense": (1001, 1013, 1004, 1019, 1010, 1020, 1003, 1014, 1018, 1007, 1017, 1002, 1005, 1012, 1006, 1011),
    "Attack": (1003, 1004, 1008, 1011, 1005, 1010, 1001, 1009, 1019, 1006, 1018, 1002, 1012, 1017, 1020, 1007),
    "Blance": (1001, 1003, 1005, 1011, 1006, 1004, 1002, 1008, 1013, 1014, 1017, 1019, 1015, 1018, 1020, 1016),
}

# Which places have to be finished before one opens; one of them is enough. The tree forks three times.
BEFORE = {1: "1", 2: "1", 3: "2", 4: "2", 5: "3", 6: "4", 7: "5,6", 8: "7", 9: "7", 10: "8", 11: "9", 12: "10,11", 13: "12", 14: "13", 15: "13", 16: "14,15"}

NUMBERS = {"armor": 1, "agility": 2, "totalEnergy": 3, "planeSpeed": 4, "criticalStrike": 5, "energyRegeneration": 6, "reducedDamage": 7,
           "motionConsumption": 8, "dfmMaxTraceTime": 9, "missileDamage": 51, "missileLockSpeed": 53, "missileLockRange": 54,
           "missileTraceAngle": 55, "reloadMissileTime": 56, "dfmMissileTraceAngle": 59, "cannonDamage": 101, "cannonSpeed": 102,
           "cannonCoolingTime": 103, "cannonRange": 104, "o_missileLockSpeed": 201, "o_missileLockRange": 202, "o_missileTraceAngle": 203, "o_DZGR": 204}


def by_level(price):
    return {level: price(level) for level in range(1, LEVELS + 1)}


def effects(technology):
    made = {}
    for effect in filter(None, (technology["effect"], technology["second"])):
        name, highest = effect.split(":")
        made[NUMBERS[name]] = by_level(lambda level: short(float(highest) * level / LEVELS))
    return made


def make_technologies():
    write("techAttr", {technology["id"]: effects(technology) for technology in TECHNOLOGIES})
    write("techIconName", {technology["id"]: f"Tech_{technology['id']}" for technology in TECHNOLOGIES})
    write("techFixedPosTree", BEFORE)
    write("techIdMap", {plane["id"]: ",".join(map(str, TREES[plane["nature"]])) for plane in PLANES})
    write("technologyLimit", {plane["id"]: {id: LEVELS for id in TREES[plane["nature"]]} for plane in PLANES})
    write("techPrice", {place: by_level(lambda level: f"g:{100 * (place + 1) * level}") for place in BEFORE})
    write("techPriceDark", {place: by_level(lambda level: f"darkCrystal:{1 + (place + 1) * level // 8}") for place in BEFORE})


# ---------------------------------------------------------------- equipment

STARS = 10
STEPS = STARS * (LEVELS + 1)  # a star begins at level 0

# By place: engine, wings, armor, radar. What it adds at its highest level; the wings add points. From this star on.
EQUIPMENT = {
    1: (("planeSpeed", .08, 1), ("energyRegeneration", .3, 3)),
    2: (("agility", 3, 1), ("totalEnergy", 30, 3)),
    3: (("armor", .3, 1), ("reducedDamage", .4, 3)),
    4: (("o_missileLockSpeed", .1, 1), ("o_missileLockRange", .05, 3), ("o_missileTraceAngle", .05, 6)),
}

# By star: the crystal, how many make it, and how many raise it by a level.
CRYSTALS = (("powerFragment", 20, 3), ("powerFragment", 25, 4), ("powerFragment", 30, 5), ("powerShard", 3, 1), ("powerShard", 4, 1),
            ("powerShard", 6, 2), ("powerCrystal", 2, 1), ("powerCrystal", 3, 1), ("powerCrystal", 4, 2), ("darkCrystal", 8, 3))


def make_equipment():
    attributes, prices = {}, {}
    for place, effects in EQUIPMENT.items():
        reached = dict.fromkeys(NUMBERS, 0)
        for star, (crystal, first, more) in enumerate(CRYSTALS, 1):
            for level in range(LEVELS + 1):
                share = (((star - 1) * (LEVELS + 1) + level + 1) / STEPS) ** .6  # the first steps are felt most
                cell = place * 10000 + star * 100 + level
                added = [(name, highest) for name, highest, begins in effects if star >= begins]
                for name, highest in added:
                    # Pages show tenths, of a point or of a percent. A player who pays has to see that something grows.
                    digits = 1 if highest >= 1 else 3
                    least = reached[name] + (10 ** -digits if len(added) == 1 else 0)
                    reached[name] = round(max(highest * share, least), digits)
                attributes[cell] = ",".join(f"{NUMBERS[name]}:{reached[name]:g}" for name, _ in added)
                prices[cell] = f"{crystal}:{more if level else first}"
    write("equipAttr", attributes)
    write("equipment", {
        "maxStar": {place: STARS for place in EQUIPMENT},
        "maxLev": {place * 100 + star: LEVELS for place in EQUIPMENT for star in range(1, STARS + 1)},
        "price": prices})


def make():
    make_technologies()
    make_equipment()
