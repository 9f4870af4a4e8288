"""The players that fight: what people who never pay own when a stage comes up."""

import shutil
import subprocess
from pathlib import Path

from .battles import ROOT

FOLDER = ROOT / "build/autoplay/career"
PLAYERS = 5   # luck gives each of them other towers


def play(folder):
    """Plays the weeks of these players anew, side by side."""
    shutil.rmtree(folder, ignore_errors=True)
    runs = [subprocess.Popen([ROOT / "build/release/career", Path(folder) / str(player), str(player)])
            for player in range(1, PLAYERS + 1)]
    if any([run.wait() for run in runs]):
        raise SystemExit("a career has failed")


def gear_at(stage, seed, folder=FOLDER):
    """The device folder of the last point up to this stage in the career of this seed's player."""
    career = Path(folder) / str((seed - 1) % PLAYERS + 1)
    points = {int(path.name.removeprefix("tiny_")): path for path in career.glob("tiny_*")}
    if not points:
        raise SystemExit(f"there is no player in {career}: run tools/autoplay career")
    return points[max((point for point in points if point <= stage), default=min(points))]
