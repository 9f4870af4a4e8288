"""Who is met for the first time, and where."""

import csv
from dataclasses import dataclass

from content.stages import Folk, normal_stages

from .battles import ROOT


@dataclass
class Newcomer:
    enemy: str    # its key
    stage: int    # the first normal stage that has it, from 0
    count: int    # of them there; 0 when it is one of the crowd


def newcomers():
    """All but the bosses, and those who make up the first stage."""
    folk = {row["id"]: row for row in table("tables/enemy.csv")}
    met = set()
    for stage, cells in enumerate(normal_stages(table("chapters.csv"), Folk(folk.values()))):
        crowd = {*cells["default_enemy"], *cells["default_enemy_first"]}
        counts = dict.fromkeys(crowd, 0)
        for enemy, count in zip(cells["fixed_enemy"], cells["fixed_count"]):
            if enemy not in crowd:
                counts[enemy] = counts.get(enemy, 0) + count * int(folk[enemy]["group"] or 1)
        for enemy in counts.keys() - met:
            if stage > 0 and not folk[enemy]["boss"]:
                yield Newcomer(folk[enemy]["enemy_key"], stage, counts[enemy])
        met |= counts.keys() | hatchlings(counts, folk)


def hatchlings(enemies, folk):
    """Who is met together with its egg."""
    keys = {folk[enemy]["spawn_die"].split("_")[0] for enemy in enemies if folk[enemy]["egg"]}
    return {row["id"] for row in folk.values() if row["enemy_key"] in keys}


def table(name):
    with open(ROOT / "hosted" / name, encoding="utf-8", newline="") as file:
        return list(csv.DictReader(file))
