#!/usr/bin/env python3
"""Holds the code in src/ to the rules of the house; the build stops at a breach.

Game code sees the outside through platform/ only, platform/ knows nothing of the game, and code asks for
texts by name.
"""

import re
import sys
from pathlib import Path

INCLUDE = re.compile(r'^\s*#\s*include\s*[<"]([^>"]+)[>"]')
STANDARD_HEADER = re.compile(r"[a-z_]+")  # <string_view>: no folder, no ending
NUMBERED_TEXT = re.compile(r"\bstrUI(?:_fixedLanguage)?\((?:(?:[^()]|\([^()]*\))*[?:] )?\d+\s*[,):]")


def breaches(source):
    """One message for each line below the folder `source` that breaks a rule."""
    floors = [source, *(source / name for name in ("core", "screens", "field"))]
    rooms = {path.name for floor in floors for path in floor.iterdir() if path.is_dir()}
    for path in sorted([*source.rglob("*.h"), *source.rglob("*.cpp")]):
        is_engine = path.relative_to(source).parts[0] == "platform"
        for number, line in enumerate(path.read_text("utf-8").splitlines(), 1):
            if wrong := breach(line, is_engine, rooms):
                yield f"{path}:{number}: error: {wrong}"


def breach(line, is_engine, rooms):
    if NUMBERED_TEXT.search(line):
        return "ask for this text by name (text::…); hosted/texts/ has the name beside the number"
    include = INCLUDE.match(line)
    if not include:
        return None
    header = include[1]
    room = header.split("/")[0]
    if room == "..":
        return f"name {header} by its path from src/"
    if is_engine and room in rooms - {"platform"}:
        return f"the engine must not know the game's {header}"
    if not is_engine and room not in rooms and not STANDARD_HEADER.fullmatch(header):
        return f"game code must not include {header}; put what it needs of it behind a header in platform/"
    return None


if __name__ == "__main__":
    sys.exit("\n".join(breaches(Path(sys.argv[1]))) or None)
