"""Which stages to fight, and how they went."""

import re
from dataclasses import dataclass, field

from content import balance

from .battles import Battle, fight

CHAPTER = balance.STAGES_OF_CHAPTER
STAGES = {"tiny": balance.STAGES, "boss": balance.STAGES // CHAPTER}


def read_stages(words):
    """"1-30", "boss3" or "boss" as pairs of a map and a stage from 0; everything without words."""
    stages = []
    for word in words or [f"1-{STAGES['tiny']}", "boss"]:
        found = re.fullmatch(r"(boss)?(\d+)?(?:-(\d+))?", word)
        if not found or not word:
            raise SystemExit(f"\"{word}\" is no stage: write 7, 1-30, boss2 or boss1-15")
        kind = found[1] or "tiny"
        first = int(found[2] or 1)
        last = int(found[3] or found[2] or STAGES[kind])
        stages += [(kind, stage - 1) for stage in range(first, min(last, STAGES[kind]) + 1)]
    return stages


@dataclass
class Record:
    """All battles of one player on one stage."""
    results: list = field(default_factory=list)

    @property
    def wins(self):
        return sum(result["outcome"] == "won" for result in self.results)

    @property
    def share(self):
        return self.wins / len(self.results)

    def mean(self, key):
        return sum(result[key] for result in self.results) / len(self.results)


def battles_of(stages, players, people, tries):
    """Each player fights each stage so often with the gear of each person. People take turns in the results."""
    return [Battle(kind, stage, player, number, person.gear_at(kind, stage))
            for kind, stage in stages for player in players
            for number, person in enumerate(people * tries, 1)]


def records_of(battles, processes):
    records = {}
    for battle, result in zip(battles, fight(battles, processes)):
        records.setdefault((battle.map, battle.stage, battle.player), Record()).results.append(result)
    return records
