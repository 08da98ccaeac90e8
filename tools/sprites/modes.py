#!/usr/bin/python3 -B
"""Takes the pictures of the title, modes, missions and seasons in the client: `modes.lua` says what they show. See README.md."""
import subprocess
import sys
import tempfile
from pathlib import Path

from PIL import Image

HERE = Path(__file__).resolve().parent
ROOT = HERE.parent.parent
FOLDERS = {"Sign_In_2580X1536": "ui/textures", "Loading_2580X1536": "resources/Loading"}  # all others are sprites


def taken(script, *options):
    """The names and pictures that the client saves while it follows a script."""
    with tempfile.TemporaryDirectory() as folder:
        file = Path(folder, "script.lua")
        file.write_text(script)
        subprocess.run([ROOT / "play", "--headless", "--fast", *options, "--writable", folder, "--lua", file], check=False)
        for picture in sorted(Path(folder).glob("*.png")):
            yield picture.stem, Image.open(picture).convert("RGB")


def main():
    wanted = "".join(f"{name} = true, " for name in sys.argv[1:])
    script = (f"only = {{{wanted}}} " if wanted else "") + (HERE / "modes.lua").read_text()
    count = 0
    for count, (name, picture) in enumerate(taken(script), 1):
        # Taken twice as large, for smooth edges.
        picture = picture.resize((picture.width // 2, picture.height // 2), Image.LANCZOS)
        picture.save(ROOT / "content" / FOLDERS.get(name, "ui/sprites") / f"{name}.jpg", quality=88, optimize=True)
    print(count, "pictures")


if __name__ == "__main__":
    main()
