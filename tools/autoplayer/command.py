"""The commands of tools/autoplay."""

import argparse
import subprocess

from . import career, report, stuck, targets, toughness, towers, trials
from .battles import ROOT, usual_processes
from .stages import battles_of, read_stages, records_of

PICTURE = ROOT / "build/autoplay/stages.svg"


def main(text):
    parser = argparse.ArgumentParser(description=text, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("stages", nargs="*", metavar="STAGES")
    parser.add_argument("--players", default="careless,sensible", help="who plays: careless, sensible or both")
    parser.add_argument("--tries", type=int, default=1, help="battles of each player with each person's gear")
    parser.add_argument("--processes", type=int, default=usual_processes())
    parser.add_argument("--toughness", action="store_true",
                        help="fit the toughness of these stages in hosted/chapters.csv")
    parser.add_argument("--check", action="store_true", help="fail when a target is missed")
    options = parser.parse_args()

    build("autoplayer", "career")
    people = career.people(career.CHECKED if options.check else career.FITTED)
    if options.stages == ["career"]:
        return 0
    if options.stages == ["towers"]:
        return tell(trials.every_tower(people, options.processes), options.check)
    players = options.players.split(",")
    stages = read_stages(options.stages)
    battles = battles_of(stages, players, people, options.tries)
    if options.toughness:
        print("\n".join(toughness.fit(battles, options.processes)))
        return 0
    records = records_of(battles, options.processes)
    problems = []
    if options.check:
        problems += stuck.missed(records, people, options.processes)
        # What is missed may be chance: more battles tell.
        for times in (2, 4):
            doubtful = {stage: None for miss in targets.missed(records) for stage in miss.stages}
            records |= records_of(battles_of(doubtful, players, people, times * options.tries), options.processes)
    print("\n".join(report.lines(records, players)))
    report.draw(records, players, PICTURE)
    print(f"the curve is in {PICTURE.relative_to(ROOT)}")
    problems += [miss.text for miss in targets.missed(records)]
    if options.check and not options.stages:
        problems += trials.missed(people, options.processes)
    return tell(problems, options.check)


def tell(problems, is_check):
    problems = list(problems)
    print("\n".join(problems) or "all targets are met")
    return 1 if is_check and problems else 0


def build(*programs):
    subprocess.run([ROOT / "tools/build", "release", *programs], check=True, stdout=subprocess.DEVNULL)
