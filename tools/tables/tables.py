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


def write(name, table, where=TABLES):
    """One row a line."""
    opening, closing = "{}" if isinstance(table, dict) else "[]"
    lines = [f"{compact(str(key))}: {compact(row)}" for key, row in table.items()] if opening == "{" else map(compact, table)
    lines = [line.replace("[{", "[\n    {").replace("},{", "},\n    {").replace("}]", "}\n  ]") if "},{" in line else line for line in lines]
    (where / f"{name}.json").write_text(f"{opening}\n  " + ",\n  ".join(lines) + f"\n{closing}\n")


def change(name, parts):
    """Replaces these parts of a table that has others, too."""
    write(name, json.loads((TABLES / f"{name}.json").read_text()) | parts)


def short(number):
    """Without the rests of binary fractions."""
    return int(number) if number == int(number) else round(number, 4)
