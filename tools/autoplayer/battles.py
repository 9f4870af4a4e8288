"""Fights many battles at once, with processes of the program `autoplayer`."""

import json
import os
import shutil
import subprocess
import sys
import tempfile
from concurrent.futures import ThreadPoolExecutor, as_completed
from dataclasses import dataclass
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent.parent
PROGRAM = ROOT / "build/release/autoplayer"
BATTLES_A_PROCESS = 6   # the start takes about as long as half a battle


@dataclass(frozen=True)
class Battle:
    map: str       # "tiny", "boss" or "infinite"
    stage: int     # from 0
    player: str    # "careless", "sensible", "undaunted" or "sealing"
    seed: int
    gear: Path     # the device folder of the player
    toughness: float = 1   # of the enemies, as a multiple of what the tables say
    lent: tuple = ()       # a deck in place of the player's: the grade of its towers, and their keys

    @property
    def order(self):
        return " ".join(map(str, (self.map, self.stage, self.player, self.seed, self.toughness, *self.lent))) + "\n"


def fight(battles, processes):
    """The results, in the order of the battles. Each is a dictionary, as the program tells it."""
    groups = {}
    for battle in battles:
        groups.setdefault((battle.gear, battle.map == "infinite"), []).append(battle)
    chunks = [group[i:i + BATTLES_A_PROCESS] for group in groups.values()
              for i in range(0, len(group), BATTLES_A_PROCESS)]
    results = {}
    with ThreadPoolExecutor(processes) as pool:
        for done in as_completed([pool.submit(fight_in_turn, chunk) for chunk in chunks]):
            results |= done.result()
            show_progress(len(results), len(battles))
    return [results[battle] for battle in battles]


def fight_in_turn(battles):
    with tempfile.TemporaryDirectory(prefix="orvanthal-autoplay-") as folder:
        device = Path(folder) / "device"
        shutil.copytree(battles[0].gear, device, symlinks=True)
        run = subprocess.run([PROGRAM, device], input="".join(battle.order for battle in battles),
                             stdout=subprocess.PIPE, text=True, check=False)
    lines = run.stdout.splitlines()
    if run.returncode or len(lines) != len(battles):
        raise SystemExit(f"\na battle went wrong: echo {battles[min(len(lines), len(battles) - 1)].order.strip()}"
                         f" | {PROGRAM} {battles[0].gear}")
    return {battle: json.loads(line) for battle, line in zip(battles, lines)}


def show_progress(done, all_battles):
    if sys.stderr.isatty():
        end = "\n" if done == all_battles else ""
        print(f"\r{done} of {all_battles} battles", end=end, file=sys.stderr, flush=True)


def usual_processes():
    return len(os.sched_getaffinity(0))
