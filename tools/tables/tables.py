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


MADE = "tools/tables/ makes this file from its lists: change those, then run make.py there"
PARTLY_MADE = "tools/tables/ writes some of these entries: look there for a name before you change it here"


def save(path, text, note=MADE):
    """The note tells whoever opens the file, since what he changes in it is lost."""
    path.write_text((f"<!-- {note} -->\n" if path.suffix == ".xml" else f"// {note}\n") + text)


def read(path):
    return json.loads("".join(line for line in path.open() if not line.startswith("//")))


def write(name, table, where=TABLES, note=MADE):
    """One row a line."""
    opening, closing = "{}" if isinstance(table, dict) else "[]"
    lines = [f"{compact(str(key))}: {compact(row)}" for key, row in table.items()] if opening == "{" else map(compact, table)
    lines = [line.replace("[{", "[\n    {").replace("},{", "},\n    {").replace("}]", "}\n  ]") if "},{" in line else line for line in lines]
    save(where / f"{name}.json", f"{opening}\n  " + ",\n  ".join(lines) + f"\n{closing}\n", note)


def change(name, parts):
    """Replaces these parts of a table that has others, too."""
    write(name, read(TABLES / f"{name}.json") | parts, note=PARTLY_MADE)


def short(number):
    """Without the rests of binary fractions."""
    return int(number) if number == int(number) else round(number, 4)
