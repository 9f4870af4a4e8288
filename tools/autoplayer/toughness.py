"""Fits the toughness of the stages in hosted/chapters.csv, so that the wanted share of battles is won."""

import csv
from dataclasses import replace
from itertools import chain
from statistics import fmean

from .battles import ROOT, fight
from .stages import CHAPTER, STAGES

CHAPTERS = ROOT / "hosted/chapters.csv"
# The share of battles to win in the first and the last stage of each chapter; in between it falls evenly. Towards the
# end gear grows slowly: only harder stages keep that of long ago from winning them.
WANTED = {
    "sensible": ((0.99, 0.97), (0.93, 0.8), (0.9, 0.72), *((0.9, 0.66),) * 7, *((0.86, 0.56),) * 3, (0.84, 0.58),
                 (0.76, 0.54)),
    "careless": ((0.99, 0.65), (0.6, 0.02)),
}
FIRST_BOSS, LAST_BOSS = 0.9, 0.6   # of the boss stages, for the sensible player
LEAST = 0.36     # is to be won by each person who plays sensibly, however much the others win
NEAR = 2         # stages before and after tell, too, how much less than the others somebody wins
DOUBT = 5        # so many battles in which he wins as much as they do are added: few tell little
STEEPNESS = {"sensible": 4, "careless": 1.7}   # how quickly the share of wins falls with the toughness
FACTORS = (0.5, 0.7, 1, 1.4, 2)


def fit(battles, processes):
    """Changes the toughness of each stage that the battles are on, and yields a line about it. The weakest person may
    make a stage easier than the average would.

    Few battles tell little: a stage moves no further than to the ends of FACTORS, so repeat it until it rests.
    """
    tries = [replace(battle, toughness=factor) for battle in battles for factor in FACTORS
             if wanted(battle.map, battle.stage, battle.player)]
    won = {}
    for battle, result in zip(tries, fight(tries, processes)):
        people = won.setdefault((battle.map, battle.stage), {}).setdefault(battle.player, {})
        people.setdefault(battle.gear.parent, []).append(result["outcome"] == "won")
    with CHAPTERS.open(newline="") as file:
        header, *chapters = csv.reader(file)
    normal, boss = header.index("toughness"), header.index("boss_toughness")
    for (kind, stage), players in won.items():
        shares = {player: fmean(chain(*people.values())) for player, people in players.items()}
        factors = [factor_for(wanted(kind, stage, player), share, STEEPNESS[player])
                   for player, share in shares.items()]
        if "sensible" in players:
            share = shares["sensible"] - unluckiest(won, kind, stage)
            factors.append(factor_for(LEAST, share, STEEPNESS["sensible"]))
        factor = min(factors)
        chapter, column, number = (stage, boss, 0) if kind == "boss" else (stage // CHAPTER, normal, stage % CHAPTER)
        toughness = chapters[chapter][column].split(",")
        toughness[number] = f"{float(toughness[number]) * factor:.3g}"
        chapters[chapter][column] = ",".join(toughness)
        yield (f"{'boss' if kind == 'boss' else 'normal'} stage {stage + 1:<4} × {factor:.2f}  "
               + ", ".join(f"{player} {share:.0%}" for player, share in shares.items()))
    with CHAPTERS.open("w", newline="") as file:
        csv.writer(file, lineterminator="\n").writerows([header, *chapters])


def unluckiest(won, kind, stage):
    """How much less than everybody the person wins whose towers suit the enemies of this stage least."""
    reach = 0 if kind == "boss" else NEAR   # each boss is another
    near = [other for other in range(stage - reach, stage + reach + 1)
            if (kind, other) in won and other // CHAPTER == stage // CHAPTER]
    lacks = {}
    for other in near:
        people = won[kind, other]["sensible"]
        everybody = fmean(chain(*people.values()))
        for person, results in people.items():
            lacks.setdefault(person, []).extend(everybody - is_won for is_won in results)
    return max(sum(lack) / (len(lack) + DOUBT) for lack in lacks.values())


def wanted(kind, stage, player):
    """0 when the player's battles tell nothing."""
    if kind == "boss":
        return 0 if player == "careless" else FIRST_BOSS + (LAST_BOSS - FIRST_BOSS) * stage / (STAGES["boss"] - 1)
    chapters = WANTED[player]
    if stage // CHAPTER >= len(chapters):
        return 0
    first, last = chapters[stage // CHAPTER]
    return first + (last - first) * (stage % CHAPTER) / (CHAPTER - 1)


def factor_for(share, won, steepness):
    """`won` is the share of all tries. Where half are won, it is with the middle of the factors."""
    low, high = FACTORS[0] / 2, FACTORS[-1] * 2
    while high / low > 1.01:
        middle = (low * high) ** 0.5
        expected = sum(1 / (1 + (factor / middle) ** steepness) for factor in FACTORS) / len(FACTORS)
        low, high = (middle, high) if expected < won else (low, middle)
    return min(max(low * (1 / share - 1) ** (1 / steepness), FACTORS[0]), FACTORS[-1])
