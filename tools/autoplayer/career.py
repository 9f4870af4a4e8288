"""The people whose towers fight: each is somebody who never pays, with another luck."""

import csv
import subprocess
from functools import cached_property

from .battles import ROOT
from .stages import STAGES

FOLDER = ROOT / "build/autoplay/career"
PROGRAM = ROOT / "build/release/career"
TABLES = ROOT / "build/release/content/packed"
FITTED = range(1, 11)       # the stages are fitted to these people,
CHECKED = range(121, 131)   # and checked with those, whom nothing is ever fitted to


class Person:
    def __init__(self, seed):
        self.seed = seed
        self.folder = FOLDER / str(seed)

    @cached_property
    def points(self):
        """What there is to know when each normal stage comes up, and when all of them are won."""
        with open(self.folder / "career.csv", encoding="utf-8", newline="") as file:
            return list(csv.DictReader(file))

    def is_up_to_date(self):
        table = self.folder / "career.csv"
        newest = max(PROGRAM.stat().st_mtime, TABLES.stat().st_mtime)
        return table.exists() and table.stat().st_mtime > newest and len(self.points) > STAGES["tiny"]

    def gear_at(self, kind, stage, days=0):
        """The device folder when this stage comes up, or so many days later. Boss stages wait for the player's level,
        and then come together."""
        met = stage if kind != "boss" else max(
            number for number, point in enumerate(self.points) if int(point["boss_stages"]) <= stage)
        day = int(self.points[met]["day"]) + days
        later = (number for number, point in enumerate(self.points) if number >= met and int(point["day"]) >= day)
        return self.folder / f"tiny_{next(later, len(self.points) - 1)}"


def people(seeds):
    """Those of these seeds. Whoever is older than the game or its tables lives through the weeks anew."""
    late = [seed for seed in seeds if not Person(seed).is_up_to_date()]
    if late:
        print(f"{len(late)} people play through their weeks, which takes about half a minute", flush=True)
    runs = [subprocess.Popen([PROGRAM, FOLDER / str(seed), str(seed)]) for seed in late]
    if any([run.wait() for run in runs]):
        raise SystemExit("a career has failed")
    return [Person(seed) for seed in seeds]
