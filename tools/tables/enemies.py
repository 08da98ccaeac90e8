"""Pilots that no person flies: what their planes can do, and how they fly them."""
from planes import PLANES
from tables import rows, short, write

BY_ID = {plane["id"]: plane for plane in PLANES}
CLASSES = {name: [plane["id"] for plane in PLANES if plane["class"] == name] for name in "BASX"}


def ramp(text, part):
    """ "30:60" is 30 for the first and 60 for the last. "30*60" grows by the same factor from one to the next."""
    if "*" in str(text):
        first, last = map(float, text.split("*"))
        return first * (last / first) ** part
    first, _, last = str(text).partition(":")
    return float(first) + (float(last or first) - float(first)) * part


# ---------------------------------------------------------------- their planes

# From the first to the last of each kind. `turn` is how well missiles follow, `sight` how far off the nose a pilot sees his target,
# `heat` how long he holds the trigger, `size` that of a bullet. Missiles lock beyond the cannon's 1500, or nobody fights at middle range.
KINDS = rows("""
kind      first  count  agility  armor    speed    cannon    missile  turn   range      sight  heat     size   gold      exp
tutorial  11101  1      20       40       105      .2        3        12     2000       20     1        18     0         0
wave      11001  30     27:35    45:190   119:156  .65:2.1   7:26     16:23  2200:2800  28:40  1.5:2.8  22:32  15:60     2:5
boss      11301  24     28:40    150*1800 124:166  1:3.8     12:38    18:28  2300:3000  30:45  2:4      24:36  65*900    8:20
escort    15901  12     29:40    60:160   125:158  .7:1.3    8:15    18:26  2300:2800  30:42  1.8:3.2  24:34  60:260    3:8
grade     20001  10     31:49    75:430   138:186  1.2:4.2   13:56    20:32  2300:2900  30:60  2:4      26:40  36*260    4:10
""")
BONUS_OF_CLASS = {"B": (25, 3), "A": (40, 5), "S": (60, 7), "X": (80, 9)}  # gold and experience for a racer

# Wave planes: the last two digits are their level, which makes planes stronger by their nature. Half of that is taken off here.
WAVE_PLANES = (101, 102, 103, 104, 101, 105, 102, 108, 103, 201, 104, 202, 203, 108, 205, 206, 201, 210, 302, 202, 303, 305, 210, 306, 307, 310, 312, 401, 402, 403)

BOSSES = 8
GRADE_PLANES = ("B", "B", "B", "BA", "BA", "A", "AS", "S", "SX", "X")
ESCORT_PLANES = ("B", "B", "B", "BA", "A", "A", "AS", "S", "S", "SX", "X", "X")

COLUMNS = ("plane", "cannon", "missile", "missileGr", "decoy", "coat", "combatPower1", "combatPower2", "#agility", "#armor", "#planeSpeed", "#cannonDamage",
           "#cannonSpeed", "#cannonPrecision", "#cannonOverheatThreshold", "#missileDamage", "#missileSpeed", "#missileLockRange", "#missileTraceAngle", "#reactionAngle")


def boss_coat(number):
    """Only "planeMiscCfg" knows these paints."""
    return 90000 + 100 * ((number - 1) % BOSSES + 1)


BOSS_PAINTS = {boss_coat(number): f"BOSS{number}" for number in range(1, BOSSES + 1)}


def power(duel, numbers):
    """The combat power that pages show for a player's plane with these numbers."""
    missile, cannon = 2 * numbers["missile"], 26 * numbers["cannon"]
    turn = max(numbers["agility"], 34)
    agility = ((turn - 26) / 10) ** 2 if duel else (turn - 32) / 4
    armor = 100 + .75 * (numbers["armor"] - 100) if duel else numbers["armor"]
    weapons = .6 * max(missile, cannon) + .4 * min(missile, cannon) if duel else .7 * missile + .3 * cannon
    return round(120 * max(0, agility * (1 + (numbers["speed"] - 120) / 360) * armor * weapons) ** .3)


def row(planes, coat, part, numbers):
    cells = {"plane": "|".join(map(str, planes)), "coat": coat, "combatPower1": power(True, numbers), "combatPower2": power(False, numbers),
             "cannon": 21 + round(4 * part), "missile": 11 + round(4 * part), "missileGr": 31 + round(2 * part), "decoy": 41 + round(2 * part),
             "#agility": numbers["agility"], "#armor": numbers["armor"], "#planeSpeed": numbers["speed"], "#cannonDamage": numbers["cannon"], "#cannonSpeed": 2000,
             "#cannonPrecision": numbers["size"], "#cannonOverheatThreshold": numbers["heat"], "#missileDamage": numbers["missile"], "#missileSpeed": 430 + 50 * part,
             "#missileLockRange": numbers["range"], "#missileTraceAngle": numbers["turn"], "#reactionAngle": numbers["sight"]}
    return ",".join(str(short(round(cells[name], 2)) if isinstance(cells[name], float) else cells[name]) for name in COLUMNS)


def before_level(numbers, nature, level):
    """Takes off a part of what a plane's nature adds at each level, so that planes of all natures stay comparable."""
    if nature == "Agility":
        numbers["agility"] /= 1 + .01 * level
    elif nature == "Defense":
        numbers["armor"] /= 1 + .025 * level
    elif nature == "Attack":
        numbers["missile"] -= .4 * level
        numbers["cannon"] -= .06 * level


def planes_of(kind, place):
    if kind == "tutorial":
        return [101]
    if kind == "wave":
        return [WAVE_PLANES[place]]
    if kind == "boss":
        return [PLANES[place]["id"]]
    return [plane for name in (GRADE_PLANES if kind == "grade" else ESCORT_PLANES)[place] for plane in CLASSES[name]]


def from_own(plane, strength):
    """A racer or wingman flies nearly what a player would."""
    return {"agility": (36 + plane["agility"]) * .9, "armor": (100 + plane["armor"]) * strength, "speed": 142 + plane["agility"], "cannon": (2 + plane["cannon"]) * .6,
            "missile": (25 + plane["missile"]) * .7, "turn": 22, "range": 2400, "sight": 35, "heat": 2.5, "size": 28}


def make_planes():
    attributes, bonuses = {-1: ",".join(COLUMNS)}, {}
    for kind in sorted(KINDS, key=lambda kind: kind["first"]):
        for place in range(kind["count"]):
            id, part = kind["first"] + place, place / max(kind["count"] - 1, 1)
            numbers = {name: ramp(kind[name], part) for name in ("agility", "armor", "speed", "cannon", "missile", "turn", "range", "sight", "heat", "size")}
            planes = planes_of(kind["kind"], place)
            if kind["kind"] == "wave":
                before_level(numbers, BY_ID[planes[0]]["nature"], id % 100)
            # A row that is flown with several planes leaves each its own paint.
            coat = boss_coat(place + 1) if kind["kind"] == "boss" else planes[0] * 100 + 1 if kind["kind"] == "wave" else 0
            attributes[id] = row(planes, coat, part, numbers)
            bonuses[id] = {"gold": round(ramp(kind["gold"], part)), "exp": round(ramp(kind["exp"], part))}
    for plane in PLANES:
        part = "BASX".index(plane["class"]) / 3
        gold, exp = BONUS_OF_CLASS[plane["class"]]
        attributes[13000 + plane["id"]] = row([plane["id"]], plane["id"] * 100, part, from_own(plane, .7))
        attributes[15000 + plane["id"]] = row([plane["id"]], plane["id"] * 100, part, from_own(plane, 1.5))
        bonuses[13000 + plane["id"]] = {"gold": gold, "exp": exp}
        bonuses[15000 + plane["id"]] = {"gold": 0, "exp": 0}  # friends
    write("aiPlaneAttr", attributes)
    write("aiPlaneBonus", bonuses)


# ---------------------------------------------------------------- pilots of waves, bosses, races and ships

LEVELS = 20

# By kind: the level of their moves, how long they look for a target, pauses between two searches, chance to fire, seconds until they
# react to a missile, and chance that they do.
PILOTS = rows("""
kind      level   search  pause  fire     react   dodge
tutorial  1       3       14     .05      2       0
wave      2:11    4:7     8:4.5  .55:.85  1.5:.6  .05:.5
boss      5:20    5:8     8:3    .6:.95   1:.3    .3:.75
escort    4:14    5:7     9:4    .5:.9    1.2:.5  .15:.55
racer     3:12    5:7     9:5    .5:.85   1.2:.6  .1:.45
wingman   8:14    6       6      .8       .8      .4
""")


def make_pilots():
    pilots = {}

    def add(id, kind, part):
        pilot = next(pilot for pilot in PILOTS if pilot["kind"] == kind)
        number = lambda name: ramp(pilot[name], part)
        pauses = "|".join(f"{number('pause') + more:.0f}" for more in (0, 1, 3))
        pilots[id] = f"{number('level'):.0f},{number('search'):.1f},{pauses},{number('fire'):.2f},{number('react'):.2f},{number('dodge'):.2f}"

    for kind in sorted(KINDS, key=lambda kind: kind["first"]):
        for place in range(kind["count"] if kind["kind"] != "grade" else 0):
            add(kind["first"] + place, kind["kind"], place / max(kind["count"] - 1, 1))
    for plane in PLANES:
        part = "BASX".index(plane["class"]) / 3
        add(13000 + plane["id"], "racer", part)
        add(15000 + plane["id"], "wingman", part)
    write("aiActionPara", dict(sorted(pilots.items())))


# How they fly between two attacks. Heading: degrees from the line that leads away from the target, for the left side, in front of the
# target and behind it; the right side mirrors it. Weight: at the first and the last level.
BANDS = {"near": (0, 900, 1), "mid": (500, 2600, 2), "far": (2000, "max", 3)}
TRENDS = {"": (0, (-90, 90), 1), "In": (-1, (205, 155), 1), "Out": (1, (-30, 30), 1.25)}
SHAPES = {"Horiz": (0, "min", "max"), "Top": (-10, "min", 2600), "Down": (10, 1000, "max")}
WEIGHTS = {"far": {"": "1:.5", "In": "3:4", "Out": ".4:.05"}, "mid": {"": "1.5:1", "In": "1:2.5", "Out": "1.5:.4"}}
MOVES = rows("""
move          left     behind  pitch  min   max   trend  scale  area     weight
near_*Circle  -60      60      0      0     900   0      1      0        .3:2
near_*Spiral  -120     150     0      0     900   -1     1      0        .2:3
near_*Flee    -20      20      -4     0     900   1      1.3    0        3:.7
etc_*Cross    200      160     0      300   2500  -1     1.35   4,5,6,7  .2:1.5
""")
MIRRORED = {4: 5, 5: 4, 6: 3, 7: 2, 0: 0}


def heading(pitch, yaw):
    return f"{pitch},{yaw % 360},0"


def move(band, pitch, angles, side, low, high, trend, scale, **more):
    closest, farthest, flag = band
    left = side != "right"
    forward, behind = (angles if left else [-angle for angle in angles])
    row = {"minHeight": low, "maxHeight": high, "minDis": closest, "maxDis": farthest, "area": "0", "rotFlag": 1, "relFlag": 1, "rotAtFwd": heading(pitch, forward),
           "rotAtBak": heading(pitch, behind), "speedScale": scale, "sustain": "5,6,8" if flag == 3 else "3,4,5", "disFlag": flag, "trend": trend}
    return row | more


def with_twin(name, side):
    other = {"left": "right", "right": "left"}[side]
    return {"symState": name.replace(side, other).replace(side.title(), other.title()), "keepTrend": 1, "dirFlag": 1 if side == "left" else 2}


def moves():
    """By name: the row, and its weights."""
    made = {}

    def add(name, row, weight, share=1.0):
        made[name] = (row, "_".join(f"{share * ramp(weight, level / (LEVELS - 1)):.2f}".rstrip("0").rstrip(".") for level in range(LEVELS)))

    for shape, (pitch, low, high) in SHAPES.items():
        for trend, (change, angles, scale) in TRENDS.items():
            for side in ("left", "right"):
                for band in ("far", "mid"):
                    if band == "far" and shape != "Horiz":
                        continue
                    name = f"{band}_{side}{shape}{trend}"
                    add(name, move(BANDS[band], pitch, angles, side, low, high, change, scale, **with_twin(name, side)), WEIGHTS[band][trend], 1 if shape == "Horiz" else .4)
            if shape != "Horiz":
                straight = {"": 90, "In": 180, "Out": 0}[trend]
                add(f"mid_{shape.lower()}{trend}", move(BANDS["mid"], pitch, (straight, straight), "", low, high, change, scale), WEIGHTS["mid"][trend], .3)
        if shape != "Horiz":
            for side in ("", "left", "right"):
                name = f"far_{shape.lower()}{side.title()}"
                angles = (200, 160) if side else (180, 180)
                add(name, move(BANDS["far"], pitch * .6, angles, side, low, high, -1, 1, **(with_twin(name, side) if side else {})), WEIGHTS["far"]["In"], .3)
    for shape in MOVES:
        for side in ("left", "right"):
            name = shape["move"].replace("*", side)
            areas = [int(area) for area in str(shape["area"]).split(",")]
            area = ",".join(str(area if side == "left" else MIRRORED[area]) for area in areas)
            add(name, move((shape["min"], shape["max"], 1), shape["pitch"], (shape["left"], shape["behind"]), side, "min", "max", shape["trend"], shape["scale"],
                           **with_twin(name, side), area=area), shape["weight"])
    return made


def check(made):
    """A pilot finds a move at every level and height, near and far, with a target anywhere or none, and when one side is left out."""
    low, high = {"min": -1e9}, {"max": 1e9}
    for level in range(LEVELS):
        for height in (-20, 500, 1500, 2900, 5000):
            for distance in (0, 300, 700, 1500, 2300, 4000, 1e8):
                for area in range(1, 9):
                    for left_out in ("none", "mid_left", "mid_right", "etc"):
                        assert any(float(weights.split("_")[level]) > 0 for name, (row, weights) in made.items() if not name.startswith(left_out)
                                   and low.get(row["minHeight"], row["minHeight"]) <= height <= high.get(row["maxHeight"], row["maxHeight"])
                                   and row["minDis"] <= distance <= high.get(row["maxDis"], row["maxDis"]) and (row["area"] == "0" or str(area) in row["area"])), (level, height, distance, area, left_out)


def make_moves():
    made = moves()
    assert len(made) == 44
    check(made)
    write("aiMoveStateParam", {name: row for name, (row, _) in made.items()})
    write("aiMoveStateWeight", {name: weights for name, (_, weights) in made.items()})
    by_level = lambda text: {level: round(ramp(text, (level - 1) / (LEVELS - 1)), 2) for level in range(1, LEVELS + 1)}
    write("aiEtcParam", {"keepDirProb": by_level(".5:.85"), "sustainScale": by_level("1.3:.7")})


# ---------------------------------------------------------------- pilots of duels, scuffles and free seats online

GRADES = 10

# What a grade knows: from the first to the last.
SKILLS = {"searchTargetSucProb": ".9:1", "releaseDecoyProb": ".1:.8", "dodgeMissileProb": ".1:.5", "doubleMissileProb": ".05:.5", "fireMissileProb": ".6:.95"}
CHANCES = {"attackAiWeight": "1", "flipFlopProb": ".04:.2", "climboutProb": ".04:.2", "nearDisACRTProb": ".1:.6", "nearDisAeroProb": ".05:.4", "moveAwayFlipFlopProb": ".1:.5",
           "groudTargetWeightAdjsut": "1", "attackPlayerWeight": "1", "gt2MissileProb": ".1:.6", "gt4MissileProb": "0:.35"}

# What they do: speed (-1 slow, 1 fast), seconds, weight at the first and the last grade, and what a target on the ground and a melee
# make of that weight. A wing flag's other states come by themselves.
STATES = rows("""
state                      speed  least  most  weight   ground  melee
NoTargetFreeFly            0      2      4     1        1       1
FarFreeFly                 0      3      5     .3:.1    .3      1
FarTrace                   1      4      7     3:4      1       1
MidFreeFly                 0      2      4     .5:.2    .3      1
MidDownSpeedMissileFire    -1     3      5     .3:2     1       1
MidRegSpeedMissileFire     0      3      5     1.5:3    1       1
MidUpSpeedMissileFire      1      3      5     .5:2     1       1
MidAdjustDir               0      2      4     2.5:3    1.5     1
MidMoveAway                1      3      5     .5:.2    0       1
MidMoveAwayGround          1      3      5     .3       1       1
NearFreeFly                0      2      3     .8:.1    1       1
NearFaceRush               0      2      4     1        0       1
NearSidelingRush           0      2      4     1        0       1
NearDownSpeedAttack        -1     3      6     .3:5     0       1
NearDownSpeedAttackGround  -1     3      6     2:4      1       1
NearDownSpeedRotate        -1     3      6     .3:6     0       1
NearRegSpeedRotate         0      3      6     .5:1     0       1
NearUpSpeedRotate          1      2      4     .5:1.5   0       1
NearMoveAway               1      3      5     1:.3     0       1
NearMoveAwayGround         1      4      6     3        1       1
UpSpeedThruPreL            1      4      7     2:.2     0       1
FitBeCannonHitL2R          0      3      4     3:.1     0       1
UpSpeedThruPreR            1      4      7     2:.2     0       1
FitBeCannonHitR2L          0      3      4     3:.1     0       1
Flag_Capturing             1      5      8     3:5      1       1
Flag_Holding               1      5      8     0        1       1
Flag_Protect               0      4      6     0        1       1
Flag_Recapture             1      5      8     0        1       1
NearSpiralL                -1     3      5     .3:2     0       1
NearSpiralR                -1     3      5     .3:2     0       1
NearBacksideAdjustDis      -1     .7     1.2   .5:2     0       1
MoveAwayMeleeCenter        1      4      6     .02      0       2
LowAiNearMoveAway          0      3      5     3:.05    0       1
LowAiMidMoveAway           0      3      5     .6:.05   0       1
""")

# How much a target draws by where it stands around the plane, from ahead to behind, and how far away it is.
DISTANCES = (1500, 4000, 30000)
AROUND = {(1, 8): (1, .6, .25), (2, 7): (.7, .4, .15), (3, 6): (.4, .25, .1), (4, 5): (.25, .15, .08)}


def make_states():
    by_grade = lambda text: ",".join(f"{short(round(ramp(text, grade / (GRADES - 1)), 2))}" for grade in range(GRADES))
    column = lambda names, grade: ",".join(f"{short(round(ramp(text, grade / (GRADES - 1)), 2))}" for text in names.values())
    write("aiBehaviourParamData", {-1: "behaviourLevel," + ",".join(SKILLS)} | {20001 + grade: f"{grade + 1},{column(SKILLS, grade)}" for grade in range(GRADES)})
    write("aiGradeParam", {-1: ",".join(CHANCES)} | {grade + 1: column(CHANCES, grade) for grade in range(GRADES)})
    write("aiStateArg", {
        "aiStateFixedParam": {state["state"]: f"{state['speed']},{state['least']},{state['most']}" for state in STATES},
        "stateProbDic": {state["state"]: by_grade(state["weight"]) for state in STATES},
        "enemyTypeArgsHead": "1,2",
        "enemyTypeArgsDic": {state["state"]: f"{0 if state['state'].endswith('Ground') else 1},{state['ground']}" for state in STATES},
        "enemyLockWhoArgsHead": "1",
        "enemyLockWhoArgsDic": {},
        "meleeModeArgsDic": {state["state"]: state["melee"] for state in STATES if state["melee"] != 1}})
    write("aiLocationWeight", {-1: ",".join(map(str, DISTANCES))} | dict(sorted((area, ",".join(map(str, weights))) for areas, weights in AROUND.items() for area in areas)))


def make():
    make_planes()
    make_pilots()
    make_moves()
    make_states()
