"""The commands of tools/autoplay."""

import argparse
import subprocess
from itertools import chain
from pathlib import Path

from . import career, report, targets, toughness, towers, trials
from .battles import ROOT, usual_processes
from .stages import battles_of, read_stages, records_of

PICTURE = ROOT / "build/autoplay/stages.svg"


def main(text):
    parser = argparse.ArgumentParser(description=text, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("stages", nargs="*", metavar="STAGES")
    parser.add_argument("--players", default="careless,sensible", help="who plays: careless, sensible or both")
    parser.add_argument("--seeds", type=int, default=5, help="battles of each player on each stage")
    parser.add_argument("--processes", type=int, default=usual_processes())
    parser.add_argument("--earlier", type=int, default=0, metavar="N",
                        help="with the gear that players had N stages before")
    parser.add_argument("--career", type=Path, default=career.FOLDER, help="the folder with the players' careers")
    parser.add_argument("--toughness", action="store_true",
                        help="fit the toughness of these stages in hosted/chapters.csv")
    parser.add_argument("--check", action="store_true", help="fail when a target is missed")
    options = parser.parse_args()

    build("autoplayer", "career")
    if options.stages == ["career"] or not options.career.exists():
        career.play(options.career)
    if options.stages == ["career"]:
        return 0

    def gear_at(stage, seed):
        return career.gear_at(stage - options.earlier, seed, options.career)
    if options.stages == ["towers"]:
        return tell(trials.every_tower(gear_at, options.processes), options.check)
    players = options.players.split(",")
    stages = read_stages(options.stages)
    battles = battles_of(stages, players, options.seeds, gear_at)
    if options.toughness:
        print("\n".join(toughness.fit(battles, options.processes)))
        return 0
    records = records_of(battles, options.processes)
    if options.check:  # what is missed may be chance: more battles tell
        doubtful = {stage: None for miss in targets.missed(records) for stage in miss.stages}
        records |= records_of(battles_of(doubtful, players, 4 * options.seeds, gear_at), options.processes)
    print("\n".join(report.lines(records, players)))
    report.draw(records, players, PICTURE)
    print(f"the curve is in {PICTURE.relative_to(ROOT)}")
    others = trials.missed(gear_at, options.processes) if options.check and not options.stages else ()
    return tell(chain((miss.text for miss in targets.missed(records)), others), options.check)


def tell(problems, is_check):
    problems = list(problems)
    print("\n".join(problems) or "all targets are met")
    return 1 if is_check and problems else 0


def build(*programs):
    subprocess.run([ROOT / "tools/build", "release", *programs], check=True, stdout=subprocess.DEVNULL)
