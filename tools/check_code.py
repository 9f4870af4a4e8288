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
FLOORS = ("platform", "core", "screens", "field", "console", "the start")
SHARED_FLOORS = FLOORS[1:4]
# Parts of a room that stand on another floor than the rest of it.
ELSEWHERE = {
    "app/start/": "the start",  # starts the game, and
    "app/session/": "the start",  # leads it: they know everything
    "backend/signin/": "screens",  # opens windows
    "player/clock/timer_leftTime_charge": "screens",  # redraw the windows of the refills
    "account/Dialog_system": "core",  # tells what ends a run, from wherever it comes
    "account/telemetry/": "core",  # hears of everything, and asks nothing
    "progress/generators/": "core",  # make items of the tables and of chance
    "towers/stats/": "core",  # work out what a tower of the collection can do
    "battle/gains/": "core",  # signs that something was gained
    "console/cheat.h": "core",  # switches of test builds
    "dialogs/battle/": "field",  # opens in battle, or tells of it
}

INCLUDE = re.compile(r'^\s*#\s*include\s*[<"]([^>"]+)[>"]')
STANDARD_HEADER = re.compile(r"[a-z_]+")  # <string_view>: no folder, no ending
NUMBERED_TEXT = re.compile(r"\bstrUI(?:_fixedLanguage)?\((?:(?:[^()]|\([^()]*\))*[?:] )?\d+\s*[,):]")


def breaches(source):
    """One message for each line below the folder `source` that breaks a rule."""
    rooms = {"platform": "platform", "console": "console"}
    for floor in SHARED_FLOORS:
        rooms |= {path.name: floor for path in (source / floor).glob("*/")}
    for path in sorted([*source.rglob("*.h"), *source.rglob("*.cpp")]):
        floor = floor_of(path.relative_to(source).as_posix(), rooms)
        for number, line in enumerate(path.read_text("utf-8").splitlines(), 1):
            if wrong := breach(line, floor, rooms):
                yield f"{path}:{number}: error: {wrong}"


def floor_of(file, rooms):
    """The floor of a file below src/, or of a header as it is included; None for what isn't the game's."""
    floor, _, rest = file.partition("/")
    name = rest if floor in SHARED_FLOORS else file
    if name == "main.cpp":
        return "the start"
    for part, elsewhere in ELSEWHERE.items():
        if name.startswith(part):
            return elsewhere
    return rooms.get(name.split("/")[0])


def breach(line, floor, rooms):
    if NUMBERED_TEXT.search(line):
        return "ask for this text by name (text::…); hosted/texts/ has the name beside the number"
    include = INCLUDE.match(line)
    if not include:
        return None
    header = include[1]
    if header.startswith("../"):
        return f"name {header} by its path from src/"
    its_floor = floor_of(header, rooms)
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
