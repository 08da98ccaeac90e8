#!/usr/bin/python3
"""Takes the pictures of modes, missions and seasons in the client, into content/ui/sprites/: `modes.lua` says what they show. See README.md."""
import subprocess
import sys
import tempfile
from pathlib import Path

from PIL import Image

HERE = Path(__file__).resolve().parent
ROOT = HERE.parent.parent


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
            picture.resize((picture.width // 2, picture.height // 2), Image.LANCZOS).save(ROOT / f"content/ui/sprites/{file.stem}.jpg", quality=88, optimize=True)
    print(len(taken), "pictures")


if __name__ == "__main__":
    main()
