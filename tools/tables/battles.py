"""Battles against planes: the career, survival, the level races, and what online battles give."""
from enemies import CLASSES, GRADES, ramp
from tables import change, rows, write

TERRAINS = ("HD", "HL", "HM", "XS", "HG", "HY")


def wave(level, planes, pilots=0, grade=1):
    """Planes of a level and the one below, and pilots of a grade."""
    below = planes // 3 if level > 1 else 0
    groups = ((11000 + level, planes - below), (10999 + level, below), (20000 + grade, pilots))
    return ",".join(f"{who}x{count}" for who, count in groups if count)


# ---------------------------------------------------------------- career

STAGES = 4
ORDER = "DUEL BOSS BOSS CANNON_ONLY BOSS DUEL BOSS SCUFFLE BOSS CANNON_ONLY DUEL BOSS".split()  # of each stage's missions
STARS_TO_GO_ON = 1.5  # for each mission before
MINUTES = {"DUEL": "3.5", "BOSS": "1:3.8", "CANNON_ONLY": "1.4:3.5", "SCUFFLE": "3.5"}  # with the way there and back: pay goes by time

DUELS = (102, 103, 104, 201, 203, 205, 302, 305, 307, 401, 403, 406)
SCUFFLES = ((101, 102, 103, 104), (103, 201, 203, 205, 210), (205, 302, 303, 305, 310), (302, 310, 401, 402, 403, 405))

# What the stars are for: from the first mission of a kind to the last. Each star asks for the ones before, too.
STARS = {
    "DUEL": ("Victory:0", "KillNum:4:2", "KillNum:7:4"),
    "CANNON_ONLY": ("Victory:0", "HitRate:25:35", "HitRate:40:45"),
    "SCUFFLE": ("Rank:1", "KillNum:4:2", "KillNum:7:4"),
}
BOSS_HEALTH = ("Victory:0", "HpLimit:30", "HpLimit:60")


def duel(id, part):
    plane, seconds = DUELS[id - 1], 180
    return {"npcPlane": plane, "aiID": grade(part), "gameTime": seconds}, {"dType": "Time", "para": seconds}, STARS["DUEL"]


def cannon_only(id, part):
    waves = [wave(1 + round(ramp("0:17", part)) + number, 2, number % 2, 1 + round(part * 4)) for number in range(2 + (id - 1) // 4)]
    return {"wave": waves, "exp": 5 + 3 * id, "gold": 40 + 30 * id}, {"dType": "Wave", "para": len(waves)}, STARS["CANNON_ONLY"]


def scuffle(id, part):
    planes = SCUFFLES[id - 1]
    return {"aiID": grade(ramp(".1:.75", part)), "gameTime": 180, "planes": ",".join(map(str, planes))}, {"dType": "Enemy", "para": planes[-1]}, STARS["SCUFFLE"]


def boss(id, part):
    """The boss, who comes with the last wave."""
    sizes = [2, 3, 2] if id >= 12 else [2, 3, 1] if id >= 9 else [2, 1]
    waves = [f"{11001 + round(ramp('0:23', part)) + number}x{size}" for number, size in enumerate(sizes)]
    seconds = 45 + 20 * len(waves) + 5 * id
    in_time = ("Victory:0", f"TimeLimit:{round(seconds, -1)}", f"TimeLimit:{round(seconds * .75, -1)}")
    return {"wave": waves, "boss": 11300 + id}, {"dType": "BossLv", "para": 2 * id}, in_time if id % 2 else BOSS_HEALTH


def grade(part):
    return 20001 + round(part * (GRADES - 1))


MODES = {"DUEL": ("duelModeData", duel), "CANNON_ONLY": ("coModeData", cannon_only), "SCUFFLE": ("scuffleModeData", scuffle), "BOSS": ("bossModeData", boss)}


def make_career():
    tasks, displays, rewards = {}, {}, {}
    battles = {mode: {} for mode in MODES}
    for number in range(STAGES * len(ORDER)):
        stage, place = divmod(number, len(ORDER))
        mode = ORDER[place]
        id = len(battles[mode]) + 1
        part = (id - 1) / (STAGES * ORDER.count(mode) - 1)
        battles[mode][id], display, stars = MODES[mode][1](id, part)
        name = f"{mode}@{id}"
        # Two turns through the landscapes in a stage, and each begins with another one.
        displays[name] = display | {"terrain": TERRAINS[(number + stage) % len(TERRAINS)], "missionIcon": f"Mission_{list(MODES).index(mode) + 1}"}
        tasks[name] = {"stage": stage + 1, "needStar": round(STARS_TO_GO_ON * number), "difficulty": place + 1, "subtask": [condition(star, part) for star in stars]}
        minutes = ramp(MINUTES[mode], part)
        gold, exp = round(minutes * ramp("50:170", number / 47)), round(7 * minutes)
        # First a power fragment, then a shard, then a crystal.
        rewards[name] = {"crystal": f"{2 + stage * 2},{1 + stage // 2},1", "gold": f"{gold},{gold // 2},{gold // 2}", "exp": f"{exp},{exp // 2},{exp // 2}"}
    write("careerTask", tasks)
    write("careerDisplay", displays)
    write("careerReward", rewards)
    write("careerStar", {stage + 1: round(STARS_TO_GO_ON * stage * len(ORDER)) for stage in range(STAGES)})
    for mode, (table, _) in MODES.items():
        write(table, battles[mode])


def condition(star, part):
    kind, amounts = star.split(":", 1)
    amount = ramp(amounts, part)
    return f"{kind}:{round(amount) if amount < 10 else 5 * round(amount / 5)}"


# ---------------------------------------------------------------- survival

WAVES = 30


def make_survival():
    """Diamonds are given once for each wave."""
    waves = []
    for number in range(1, WAVES + 1):
        planes, pilots = round(ramp("2:5", (number - 1) / (WAVES - 1))), (number + 5) // 10
        waves.append({"exp": 2 + number, "gold": 20 + 12 * number, "diamond": 1 if number % 5 else 5, "dist": 3000,
                      "npc": wave(number, planes - pilots, pilots, 1 + number // 6)})
    write("survivalModeData", waves)


# ---------------------------------------------------------------- level races

LEVELS = 6

# What the last level of a class gives; the first gives a sixth.
RACES = rows("""
class  gold  diamond  powerFragment  powerShard  powerCrystal
B      500   6        6              1           0
A      850   7        12             2           0
S      1150  10       18             3           1
X      1450  14       24             4           2
""")

MOST_SCORE = 4  # that a plane can carry: it makes that plane twice as tough


def make_races():
    race, double = {}, {}
    for place, prices in enumerate(RACES):
        own, below = CLASSES[prices["class"]], CLASSES["BASX"[max(place - 1, 0)]]
        levels, scoring = [], []
        for level in range(1, LEVELS + 1):
            prizes = {name: amount for name, last in prices.items() if name != "class" and (amount := last * level // LEVELS)}
            planes = [group[(level + number) % len(group)] for number in range(level + 2) for group in (below if number % 3 == 2 else own,)]
            levels.append(prizes | {"npcLimit": 2 + level // 3, "time": 150 + 30 * len(planes), "planes": ",".join(f"{13000 + plane}" for plane in planes)})
            scoring.append({"time": 170 + 10 * level, "targetScore": 3 + level + level // 3, "aiAmt": 2, "scoreProb": .5, "minSI": 5, "maxSI": 20,
                            "aiID": 13000 + own[(level - 1) % len(own)], "aiMaxScore": MOST_SCORE} | {name: 2 * amount for name, amount in prizes.items()})
        race[prices["class"]] = {"open": 1, "level": levels}
        double[prices["class"]] = {"open": 1, "level": scoring}
    write("levelRaceData", race)
    write("levelRaceX2Data", double)
    change("miscCfg", {"AIScoreHPRatio": 2 / MOST_SCORE})


# ---------------------------------------------------------------- online

# By medals. A win in a duel gives these; other battles give more or less, as told below. `factor` is the strength of planes up to which one meets pilots of this area.
AREAS = rows("""
medals  gold  exp  kill  factor
0       650   50   90    1900
300     900   55   120   2400
800     1050  60   140   3000
1500    1250  65   165   3800
2500    1450  70   190   4800
4000    1600  75   210   6000
6500    1750  80   230   8000
10000   1900  85   250   99999
""")
SHARES = {"1v1": 1, "2v2": 1.2, "4v4": 1.5, "MELEE": (3, 2.6, 2.2, 1.8, 1.2), "SC": (1.1, 1, .9, .8, .7), "TSC": 1.2, "BDB": 3, "CFB": 3}
VERSUS = ("1v1", "2v2", "4v4")


def make_online():
    columns, shares = [], []
    for mode, share in SHARES.items():
        places = isinstance(share, tuple)
        columns += [f"rwd_{mode}_{place + 1}" for place in range(len(share))] if places else [f"rwd_{mode}"]
        shares += share if places else [share]
        if mode not in VERSUS:
            columns.append(f"coef_{mode}")
            shares.append(None)  # what a point of the battle's score gives
    for table, prize in (("onlineGameRwdExp", "exp"), ("onlineGameRwdGold", "gold")):
        point = lambda area, place: area["gold"] // 50 if prize == "gold" else 1 + place // 3
        cells = lambda area, place: ",".join(str(point(area, place) if share is None else round(area[prize] * share)) for share in shares)
        write(table, {-1: ",".join(columns)} | {place + 1: cells(area, place) for place, area in enumerate(AREAS)})
    write("medalEtcData", {place + 1: {"minMedal": area["medals"]} | {f"rwd{mode}": round(area["kill"] * SHARES[mode]) for mode in VERSUS}
                           | {f"exp{mode}": round(area["kill"] * SHARES[mode] / 16) for mode in VERSUS} for place, area in enumerate(AREAS)})
    make_opponents()


def make_opponents():
    areas, weakest = [], 0
    for place, area in enumerate(AREAS):
        most_medals = AREAS[place + 1]["medals"] if place + 1 < len(AREAS) else 15000
        level = f"{1 + 4 * place},{min(10 + 5 * place, 40)}"
        areas.append({"area": place + 1, "factor": f"{weakest},{area['factor']}", "range": f"0,{max(500, (min(area['factor'], 16500) - weakest) // 2)}", "medal": f"{area['medals']},{most_medals}",
                      "level": level, "aiFactor": f"{.8 + .02 * place:.2f},{1.1 + .02 * place:.2f}"} | {f"{mode}Level": level for mode in ("4v4", "cfb", "bdb", "tsc")})
        weakest = area["factor"]
    write("matchAreaData", areas)


def make():
    make_career()
    make_survival()
    make_races()
    make_online()
