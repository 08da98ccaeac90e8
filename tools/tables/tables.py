"""Reads short lists that a designer can read, and writes the game's tables from them."""
import json
from pathlib import Path

CONTENT = Path(__file__).resolve().parent.parent.parent / "content"
TABLES = CONTENT / "encrypted/configfile"


def rows(text):
    """A list in columns: the first line names them, "-" is nothing. Numbers become numbers."""
    lines = [line.split() for line in text.strip().splitlines()]
    return [dict(zip(lines[0], map(value, line), strict=True)) for line in lines[1:]]


def value(word):
    if word == "-":
        return None
    try:
        return int(word)
    except ValueError:
        try:
            return float(word)
        except ValueError:
            return word


def compact(content):
    return json.dumps(content, ensure_ascii=False, separators=(",", ":"))


maker = ""  # the list whose files are written now
_made = {}  # by list: what it makes


def save(path, text, part=False):
    """`part`: the file has more that no list knows."""
    path.write_text(text)
    name = path.name.split(".")[0] if path.parent == TABLES else str(path.relative_to(CONTENT))
    _made.setdefault(maker, {})[name] = part


def write(name, table, where=TABLES, part=False):
    """One row a line."""
    opening, closing = "{}" if isinstance(table, dict) else "[]"
    lines = [f"{compact(str(key))}: {compact(row)}" for key, row in table.items()] if opening == "{" else map(compact, table)
    lines = [line.replace("[{", "[\n    {").replace("},{", "},\n    {").replace("}]", "}\n  ]") if "},{" in line else line for line in lines]
    save(where / f"{name}.json", f"{opening}\n  " + ",\n  ".join(lines) + f"\n{closing}\n", part)


def change(name, parts):
    """Replaces these parts of a table that has others, too."""
    write(name, json.loads((TABLES / f"{name}.json").read_text()) | parts, part=True)


def write_readme():
    """Tells readers of a table's folder where to change the tables."""
    lines = [f"| `{name}.py` | " + ", ".join(("a part of " if part else "") + file for file, part in sorted(files.items())) + " |"
             for name, files in sorted(_made.items())]
    (TABLES / "README.md").write_text("""# Where to change a table

`tools/tables/make.py` makes most of them from its lists, and `tools/landscapes/places.py` those of places: baseGuardBattleCoord, birthPointData,
navalBattleUnitCoord and revivePointData. What is changed in them by hand is lost. All others are written by hand.

| list in `tools/tables/` | makes |
|---|---|
""" + "\n".join(lines) + "\n")


def short(number):
    """Without the rests of binary fractions."""
    return int(number) if number == int(number) else round(number, 4)
