"""The naval missions, and the batteries of warships."""
import re

from enemies import ramp
from tables import TABLES, save, short, write

# Mission and level, landscape, class of the player's planes, least and most wingmen, and the tasks. Each has a type (A: no clock, B: it
# counts up, C: it counts down; 1: planes, 2: batteries, 3: both), seconds if it has a clock, planes of one model, and ships. The first task has one
# at least: the films before it show it.
# The fifth mission is closed.
LEVELS = """
1_1  HY  B  0:0  A1:101x2+1       A2:102x1         A3:102x2+1
1_2  HL  B  0:1  A1:103x3+1       B2/150:103x2+1   A3:104x2+2
1_3  HD  A  0:1  B1/100:108x3+1   A2:201x1+1       C3/260:201x2+2
2_1  HY  B  0:1  A2:105x2+1       B1/100:105x3     A3:108x2+2
2_2  HG  A  0:2  A1:201x3+1       C2/260:203x2+1   B1/100:203x3     A3:205x2+2
2_3  HL  S  0:2  B2/180:210x3+2   A1:302x3         C3/300:302x3+3
3_1  HG  A  0:2  A1:205x3+1       A2:206x2+1       C3/300:210x3+2
3_2  HY  S  1:2  C1/150:302x4+1   B2/260:303x2+1   A1:303x4         A3:305x3+2
3_3  HD  S  1:3  A2:305x2+2       C1/150:307x3     B3/320:307x2+1   C2/300:310x1+2
4_1  HD  S  1:3  A3:306x3+1       B1/150:310x4     C2/420:312x3+2
4_2  HG  X  1:3  C1/240:401x2+1   A2:401x2+1       B3/400:402x1+1   A3:402x1+1
4_3  HY  X  2:3  B2/360:403x3+1   A1:405x4         C2/380:405x2+1   C3/420:406x1+1
5_1  HY  X  2:3  A3:406x5+4
"""
TASK = re.compile(r"(?P<type>\w\d)(/(?P<seconds>\d+))?:(?P<plane>\d+)x(?P<planes>\d+)(\+(?P<ships>\d+))?")
MISSIONS = {"1": "FF", "2": "DD", "3": "CL", "4": "CA", "5": "BC"}  # the ships that each hunts
OPEN = 4
STORY = {"3": 4}  # lines before a level: three, but here
GRADES = 12  # of escorts and batteries: one for each open level

# What a task gives when it is done for the first time: from the first level to the last. Only the last one gives energy, since a level's page
# adds up all of that as one kind.
PRIZES = (("exp", "40:120"), ("gold", "300:3000"), ("gold", "200:400"))
LAST_PRIZES = {"1": ("powerFragment", 5), "2": ("powerShard", 2), "3": ("powerCrystal", 1), "4": ("powerCrystal", 2), "5": ("powerCrystal", 3)}

# From the first grade to the last. Intervals are the pauses between two bursts or missiles.
CANNON = {"mdl": "21:25", "hp": "45*110", "dmg": ".25:.42", "rng": "1500:2000", "dur": "1.2:2.2", "frq": "5:9", "mItv": "3:1.6", "xItv": "5:2.8"}
MISSILE = {"mdl": "11:15", "hp": "40*90", "dmg": "5:8", "rng": "2400:3000", "ta": "14:22", "mItv": "10", "xItv": "16"}
WHOLE = ("mdl", "hp", "rng", "frq")
SHIPS = {"FF": (2, 1), "DD": (3, 1), "CL": (4, 2), "CA": (5, 2), "BC": (6, 3), "BB": (7, 4)}  # cannons and missile launchers


def names(kind, values):
    return f"<{kind}>" + "".join(f"<i>{value}</i>" for value in values) + f"</{kind}>"


def make_missions():
    lines, rewards, texts, stories, mission = ["<missions>"], {}, {}, {}, None
    for place, line in enumerate(LEVELS.strip().splitlines()):
        name, scene, category, wingmen, *tasks = line.split()
        if mission != name[0]:
            lines += ["</mission>"] * (mission is not None)
            mission = name[0]
            lines.append(f'<mission id="{mission}" open="{int(int(mission) <= OPEN)}">')
        grade = min(place + 1, GRADES)
        least, most = wingmen.split(":")
        lines.append(f'  <level id="{name[2]}" scene="{scene}" planeCategory="{category}" maxWM="{most}" minWM="{least}">')
        if int(mission) <= OPEN:
            stories[f"M1_{name}_1"] = str(STORY.get(mission, 3))
        ships = 0
        for number, task in enumerate(tasks, 1):
            task = TASK.fullmatch(task).groupdict()
            places = [f"{scene}_Ship{ships + i + 1}" for i in range(int(task["ships"] or 0))]
            ships += len(places)
            lines.append(f'    <task id="{number}" type="{task["type"]}" arg="{task["seconds"] or 0}" enemyPlaneModel="{task["plane"]}" enemyPlaneLev="{15900 + grade}" '
                         f'enemyPlaneAmt="{task["planes"]}" cbLev="{grade}" mbLev="{grade}">' + names("playerCoord", [f"{scene}_Player"])
                         + names("enemyPlaneCoord", [f"{scene}_Planes{(number - 1) % 3 + 1}"]) + names("enemyWarship", [MISSIONS[mission]] * len(places))
                         + names("enemyWarshipCoord", places) + "</task>")
            part = (grade - 1) / (GRADES - 1)
            prize, amount = LAST_PRIZES[mission] if number == len(tasks) else PRIZES[number - 1]
            amount = round(ramp(amount, part))
            rewards[f"{name}_{number}"] = {"kill": {"cbExp": round(ramp("2:6", part)), "mbExp": round(ramp("3:8", part))}, "task": {prize: amount if amount < 50 else 20 * round(amount / 20)}}
            texts[f"NBST_{name}_{number}"] = f"NavalTask_{task['type']}"
            assert ships, f"{name} begins without a ship"
        assert ships <= 8, f"{name} has more ships than places"
        lines.append("  </level>")
    save(TABLES / "navalBattleUnitData.xml", "\n".join(lines + ["</mission>", "</missions>"]) + "\n")
    write("navalBattleRewardData", rewards)
    write("nbDramaTxtKeys", texts)
    write("navalBattleDramaTxt", stories)


def make_batteries():
    lines = ["<weapons>"]
    for kind, numbers in (("cannon", CANNON), ("missile", MISSILE)):
        lines.append(f"<{kind}>")
        for grade in range(GRADES):
            cells = {name: ramp(text, grade / (GRADES - 1)) for name, text in numbers.items()}
            cells = {name: round(value) if name in WHOLE else short(round(value, 2)) for name, value in cells.items()}
            lines.append(f'  <b lev="{grade + 1}" ' + " ".join(f'{name}="{value}"' for name, value in cells.items()) + "/>")
        lines.append(f"</{kind}>")
    lines += ["<warship>"] + [f'  <s name="{name}" cannon="{cannons}" missile="{missiles}"/>' for name, (cannons, missiles) in SHIPS.items()] + ["</warship>", "</weapons>"]
    save(TABLES / "labWeaponAttr.xml", "\n".join(lines) + "\n")


def make():
    make_missions()
    make_batteries()
