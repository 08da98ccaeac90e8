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


def main():
    wanted = "".join(f"{name} = true, " for name in sys.argv[1:])
    with tempfile.TemporaryDirectory() as folder:
        script = Path(folder, "modes.lua")
        script.write_text((f"only = {{{wanted}}} " if wanted else "") + (HERE / "modes.lua").read_text())
        subprocess.run([ROOT / "play", "--headless", "--fast", "--writable", folder, "--lua", script], check=False)
        taken = sorted(Path(folder).glob("*.png"))
        for file in taken:
            picture = Image.open(file).convert("RGB")
            # Taken twice as large, for smooth edges.
            picture.resize((picture.width // 2, picture.height // 2), Image.LANCZOS).save(ROOT / "content" / FOLDERS.get(file.stem, "ui/sprites") / f"{file.stem}.jpg", quality=88, optimize=True)
    print(len(taken), "pictures")


if __name__ == "__main__":
    main()
