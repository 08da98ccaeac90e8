#!/usr/bin/python3
"""Takes the pictures of the project's README in the client: `readme.lua` plays it. See README.md."""
from modes import HERE, ROOT, taken


def main():
    for name, picture in taken((HERE / "readme.lua").read_text(), "--size", "1280x720"):
        picture.save(ROOT / "docs" / f"{name}.jpg", quality=88, optimize=True)
        print(name)


if __name__ == "__main__":
    main()
