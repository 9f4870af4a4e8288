"""The players that fight: what somebody who never pays owns when a stage comes up."""

import shutil
import subprocess
from pathlib import Path

from .battles import ROOT

FOLDER = ROOT / "build/autoplay/career"


def play(folder):
    """Plays the weeks of such a player anew."""
    shutil.rmtree(folder, ignore_errors=True)
    subprocess.run([ROOT / "build/release/career", folder], check=True)


def gear_at(stage, folder=FOLDER):
    """The device folder of the last point of the career up to this stage."""
    points = {int(path.name.removeprefix("tiny_")): path for path in Path(folder).glob("tiny_*")}
    if not points:
        raise SystemExit(f"there is no player in {folder}: run tools/autoplay career")
    return points[max((point for point in points if point <= stage), default=min(points))]
