#!/usr/bin/env python3
"""Holds the code in src/ to the rules of the house; the build stops at a breach.

A file includes only what stands on its own floor or below. Game code sees the outside through platform/ only,
and asks for texts by name.
"""

import argparse
import re
import sys
from pathlib import Path

# From the ground up. The folders of core, screens and field are rooms, whose headers are included by the name
# of the room: "lobby/Lobby.h".
FLOORS = ("platform", "core", "screens", "field", "console", "start")
SHARED_FLOORS = FLOORS[1:4]

INCLUDE = re.compile(r'^\s*#\s*include\s*[<"]([^>"]+)[>"]')
STANDARD_HEADER = re.compile(r"[a-z_]+")  # <string_view>: no folder, no ending
NUMBERED_TEXT = re.compile(r"\bstrUI(?:_fixedLanguage)?\((?:(?:[^()]|\([^()]*\))*[?:] )?\d+\s*[,):]")


def breaches(source):
    """One message for each line below the folder `source` that breaks a rule."""
    floors = {floor: floor for floor in FLOORS if floor not in SHARED_FLOORS}
    for floor in SHARED_FLOORS:
        floors |= {path.name: floor for path in (source / floor).glob("*/")}
    for path in sorted([*source.rglob("*.h"), *source.rglob("*.cpp")]):
        floor = path.relative_to(source).parts[0]
        for number, line in enumerate(path.read_text("utf-8").splitlines(), 1):
            if wrong := breach(line, floor, floors):
                yield f"{path}:{number}: error: {wrong}"


def breach(line, floor, floors):
    """What is wrong with a line on a floor; `floors` names the floor of what an include begins with."""
    if NUMBERED_TEXT.search(line):
        return "ask for this text by name (text::…); hosted/texts/ has the name beside the number"
    include = INCLUDE.match(line)
    if not include:
        return None
    header = include[1]
    if header.startswith("../"):
        return f"name {header} by its path from src/"
    its_floor = floors.get(header.split("/")[0])
    if its_floor is None:
        if floor == "platform" or STANDARD_HEADER.fullmatch(header):
            return None
        return f"game code must not include {header}; put what it needs of it behind a header in platform/"
    if FLOORS.index(its_floor) > FLOORS.index(floor):
        return f"{floor} must not know {header}, which stands on a higher floor ({its_floor}): see the README"
    return None


if __name__ == "__main__":
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("source", type=Path, help="the folder src/")
    sys.exit("\n".join(breaches(parser.parse_args().source)) or None)
