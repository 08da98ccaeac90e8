"""The planes: how they fly, how a player gets them, what they cost and how they look."""
import math

from tables import change, rows, write

# What a plane adds to the common one in "planeCommonAttr": agility and armor in points, damage by missile and cannon, and
# one thing that it is best at, as a fraction. `opens` is the way to it: a level, career stars, medals, or
#   push:n   offered in the store from level n on
#   gift     with the first purchase, the season pass or an event
#   cash     in a pack for real money
#   lottery  from chests and the lucky store
PLANES = rows("""
id   model   class  nature   agility  armor  missile  cannon  special                      opens       price
101  J7      B      Blance   0        0      0        0       -                            free        gold:2000
102  A10     B      Defense  -1       35     1        .3      cannonOverheatThreshold:.2   level:2     gold:5000
103  KD5     B      Agility  2        0      1        .1      criticalStrike:.03           level:4     gold:10000
104  VN8     B      Attack   0        10     5        .3      missileLockSpeed:.1          starNum:10  gold:20000
105  ZK3     B      Agility  2        5      2        .1      planeSpeed:.04               push:12     diamond:180
108  KD11    B      Blance   1        20     3        .2      missileLockRange:.04         push:1      diamond:200
201  F35     A      Attack   2        45     8        .4      missileLockRange:.06         level:8     gold:60000
202  VN20    A      Defense  1        80     6        .5      cannonCoolingTime:.15        starNum:50  gold:80000
203  HZ4     A      Blance   3        55     6        .4      reloadMissileTime:.06        push:1      diamond:600
205  RAFALE  A      Agility  4        45     6        .4      energyRegeneration:.15       gift        diamond:700
206  RX6     A      Attack   2        50     9        .6      criticalStrike:.05           lottery     diamond:700
210  ZK9     A      Agility  4        40     6        .5      cannonPrecision:.1           push:10     diamond:750
302  F15     S      Blance   4        90     12       .8      planeSpeed:.06               level:16    gold:250000
303  HZ17    S      Defense  3        130    12       .9      reducedDamage:.3             medal:1500  gold:300000
305  KD30    S      Agility  6        80     11       .8      missileTraceAngle:.08        push:10     diamond:2000
306  WK6     S      Attack   4        90     16       1       criticalStrike:.07           lottery     diamond:2200
307  SL7     S      Blance   5        95     14       .9      missileLockSpeed:.16         gift        diamond:2400
310  VN41    S      Defense  4        125    13       .9      energyRegeneration:.25       push:15     diamond:2200
312  RX12    S      Attack   4        95     15       1.2     cannonCoolingTime:.25        push:18     diamond:2400
401  YF-23   X      Agility  8        130    19       1.3     missileTraceAngle:.1         level:25    gold:700000
402  HZ50    X      Defense  6        190    19       1.4     reducedDamage:.5             medal:5000  gold:900000
403  RX77    X      Attack   6        140    24       1.5     planeSpeed:.08               push:22     diamond:5500
405  WK13    X      Agility  9        135    20       1.4     criticalStrike:.1            lottery     diamond:6000
406  SL90    X      Blance   7        150    22       1.5     reloadMissileTime:.1         cash        diamond:6000
""")

GOLD_FOR_A_DIAMOND = 120
REFIT_PRICES = {"B": 1, "A": 1.5, "S": 2, "X": 2.5}  # how much more the refits of a class cost
OFFER = {"B": .8, "A": .8, "S": .7, "X": .7}         # what is left of the price while a plane is offered

# Each plane's own paint, one for sale, and for some an exclusive one, which only the season pass has.
# What a paint adds: see ParameterType for the numbers.
COAT_PRICES = {"B": 100, "A": 200, "S": 300, "X": 500}
COAT_BONUS = {
    10201: "1:5", 10401: "51:1", 10801: "1:5,2:0.5", 20101: "54:0.02", 20501: "1:10", 20601: "5:0.02", 30201: "4:0.02,1:10", 30601: "51:2",
    31001: "1:15", 40101: "2:1", 40301: "51:2,53:0.05", 40601: "1:20", 20102: "1:10,56:0.03", 30202: "51:2,55:0.03", 10102: "1:5", 40102: "2:1,101:0.1",
}
EXCLUSIVE = {10102, 20102, 30202, 40102}
FIRST_SEASON, HOURS = "2024-01-01 00:00:00", 24 * 365 * 25

# Where and how large planes are shown, by plane. 0 stands for all that are not named.
LOOKS = {
    "missilePrefab": {},
    "planeShadowDisplayScale": {101: 1},
    "airportPlaneScale": {0: 1, 310: 2, 402: 2, 406: 3},  # how many places it takes
    "hangarPlaneScale": {0: 1, 310: .75, 402: .8, 406: .6},
    "planeDisplayPosition": {0: "0,2,0", 310: "0,2.25,0", 402: "0,2.4,0", 405: "0,1.6,0", 406: "0,1.95,0"},
    "planeDisplayRotation": {0: "0,0,0"},
    "planeShadowDisplayPosition": {0: "0,0,0"},
    "planeEngineFlamePosition": {0: "0,0,0"},
    "planeEngineFlameScale": {
        0: "1,1,1", 102: "0.9,0.9,0.9", 104: "0.9,0.9,0.9", 105: "0.9,0.8,0.9", 108: "0.9,0.9,0.9", 201: "0.9,0.9,0.9", 202: "0.85,0.85,0.85", 203: "0.7,0.7,0.7",
        205: "0.7,0.7,0.7", 210: "0.9,0.8,0.9", 303: "0.7,0.7,0.7", 306: "0.85,0.85,0.85", 307: "0.9,0.35,0.8", 310: "1.25,1.25,1.25", 401: "0.9,0.35,0.8",
        402: "1.05,1.05,1.05", 403: "0.8,0.8,0.8", 405: "0.75,0.35,0.8", 406: "1.8,0.8,1.6"},
    "planeShadowPositionDic_Hangar": {0: "0,0.035,0"},  # above the stand, whose top lies at 0.02, and below its ring of light
    "planeShadowScaleDic_Hangar": {0: 1, 310: 1.13, 402: 1.2, 406: 1.44},
    "planeShadowPositionDic_Airport": {0: "0,0,0"},
    "planeShadowScaleDic_Airport": {0: 1, 310: 1.5, 402: 1.5, 406: 2.4},
    "planeDisplayPositionDic_Airport": {0: "0,2,0", 310: "0,3,0", 402: "0,3,0", 405: "0,1.6,0", 406: "0,3.25,0"},
}

# How the pages show a number: the length of its bar, and how a plane, a coat, a technology and equipment change it.
NUMBERS = rows("""
name                     value  end   step  plane    coat     tech     equip    coatShow  show
armor                    100    460   10    None     Add      PerAdd   PerAdd   ShowVal   ShowPer
agility                  36     25    1     None     Add      None     Add      ShowVal   ShowVal
planeSpeed               150    220   10    PerAdd   PerAdd   PerAdd   PerAdd   ShowPer   ShowPer
totalEnergy              72     140   5     None     Add      PerAdd   Add      ShowVal   ShowVal
missileDamage            25     65    1     None     Add      PerAdd   None     ShowVal   ShowPer
cannonDamage             2      4.5   .1    None     Add      PerAdd   None     ShowVal   ShowPer
criticalStrike           .05    .3    .01   Add      Add      Add      None     ShowPer   ShowPer
energyRegeneration       4      7     .5    PerAdd   PerAdd   None     PerAdd   ShowPer   ShowPer
reducedDamage            5      12    .5    PerAdd   PerAdd   PerAdd   PerAdd   ShowPer   ShowPer
missileLockSpeed         .85    1.2   .05   PerAdd   PerAdd   PerAdd   None     ShowPer   ShowPer
missileLockRange         2500   3000  100   PerAdd   PerAdd   PerAdd   None     ShowPer   ShowPer
missileTraceAngle        25     32    1     PerAdd   PerAdd   PerAdd   None     ShowPer   ShowPer
reloadMissileTime        .25    .36   .01   PerAdd   PerAdd   PerAdd   None     ShowPer   ShowPer
cannonCoolingTime        3      3     .1    PerRedu  PerRedu  PerRedu  None     ShowPer   ShowPer
cannonOverheatThreshold  3      4     .1    PerAdd   PerAdd   None     None     ShowPer   ShowPer
cannonPrecision          35     42    1     PerAdd   PerAdd   None     None     ShowPer   ShowPer
""")


def diamonds(price):
    kind, amount = price.split(":")
    return int(amount) if kind == "diamond" else math.ceil(int(amount) / GOLD_FOR_A_DIAMOND)


def catalogue(place, plane):
    way, _, threshold = plane["opens"].partition(":")
    kind, price = plane["price"].split(":")
    row = {"cat": plane["class"], "ord": place}
    if way in ("push", "gift", "cash", "lottery"):
        row["avl"] = "gift" if way == "cash" else way
    row["ulkt"] = {"push": "level", "cash": "cashPackOnly", "lottery": "gift"}.get(way, way)
    if threshold:
        row["ulka"] = int(threshold)
    row |= {"priTyp": kind, "pri": int(price), "advPri": math.ceil(diamonds(plane["price"]) / 8) * 10}
    if way == "push":
        offer = OFFER[plane["class"]]
        row |= {"pshPri": round(int(price) * offer), "sca": offer, "psh": place, "gifPri": int(price)}
    if plane["class"] == "X":
        row["tps"] = "T2"
    if (factor := REFIT_PRICES[plane["class"]]) != 1:
        row |= {"tpm": factor, "epm": factor}
    return row


def numbers(plane):
    row = {"nat": plane["nature"]}
    row |= {name: plane[column] for name, column in (("agility", "agility"), ("armor", "armor"), ("missileDamage", "missile"), ("cannonDamage", "cannon")) if plane[column]}
    if plane["special"]:
        name, amount = plane["special"].split(":")
        row[name] = float(amount)
    return row


def coats(plane):
    """By id: the row, and the name of the paint."""
    own, name = plane["id"] * 100, plane["model"]
    made = {own: ({"plane": plane["id"], "typ": 0}, name)}
    price = COAT_PRICES[plane["class"]]
    made[own + 1] = ({"plane": plane["id"], "typ": 1, "priTyp": "diamond", "priVal": price, "salPri": price, "gifPri": price}, f"{name}_2")
    if own + 2 in EXCLUSIVE:
        made[own + 2] = ({"plane": plane["id"], "typ": 2, "s": FIRST_SEASON, "h": HOURS}, f"{name}_3")
    return made


def make(weapon_models, boss_paints):
    write("planeEtcInfo", {plane["id"]: catalogue(place, plane) for place, plane in enumerate(PLANES, 1)})
    write("planeParameter", {plane["id"]: numbers(plane) for plane in PLANES})
    write("planeBaseProperty", {n["name"]: {
        "name": n["name"], "value": n["value"], "start": 0, "end": n["end"], "frequency": n["step"], "planeAdd": n["plane"], "coatAdd": n["coat"],
        "techAdd": n["tech"], "equipAdd": n["equip"], "weaponAdd": "None", "propAdd": "None", "coatShow": n["coatShow"], "normalShow": n["show"]} for n in NUMBERS})

    paints = {id: coat for plane in PLANES for id, coat in coats(plane).items()}
    write("coatEtc", {id: row for id, (row, _) in paints.items()})
    write("coatAttr", {id: COAT_BONUS[id] for id in paints if id in COAT_BONUS})

    models = {plane["id"]: plane["model"] for plane in PLANES}
    names = {id: name for id, (_, name) in paints.items()}
    change("planeMiscCfg", {"planePrefab": models, "planeMaterial": names | boss_paints, "planeTexture": names, "planeShadow": models, "weaponName": weapon_models} | LOOKS)
