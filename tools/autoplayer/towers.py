"""What each tower is worth: many decks of any five towers, all alike in grade, fight the same stages."""

import csv
import random
from dataclasses import dataclass
from statistics import fmean

from .battles import ROOT, Battle, fight

DECKS_A_STAGE = 80
STAGES = (26, 38, 47, 55, 64, 73, 87, 96, 105, 113, 124, 132, 141)   # one a chapter
TOUGHNESS = 0.8      # hard for such decks: the best shall stand out
FIGHTERS, ANTI_AIR = 3, 2   # that a deck holds at least


@dataclass
class Figure:
    tower: str
    gain: float        # what a deck holds out longer for having it, as a share of the waves
    among_best: float  # the share of the best tenth of the decks that have it


def any_decks():
    """Decks as people make them: most of the towers strike again and again, and some of these reach the sky."""
    with open(ROOT / "hosted/tables/unit.csv", encoding="utf-8") as file:
        rows = [row for row in csv.DictReader(file) if row["use"] and row["type"] != "lifetower"]
    fighters = {row["tower_key"] for row in rows if row["atk"] and row["atk_cool"]}
    anti_air = {row["tower_key"] for row in rows if row["tower_key"] in fighters and row["target_air"]}
    chance = random.Random(1)
    while True:
        deck = chance.sample([row["tower_key"] for row in rows], 5)
        if len(fighters.intersection(deck)) >= FIGHTERS and len(anti_air.intersection(deck)) >= ANTI_AIR:
            yield deck


def figures(people, processes, decks_a_stage=DECKS_A_STAGE):
    """One a tower, the best first."""
    battles = [Battle("tiny", stage, "sensible", number, people[0].gear_at("tiny", stage), TOUGHNESS, tuple(deck))
               for number, (stage, deck) in enumerate(zip(STAGES * decks_a_stage, any_decks()))]
    results = fight(battles, processes)
    best = []
    for stage in STAGES:
        here = sorted((result for result in results if result["stage"] == stage),
                      key=lambda result: (lasted(result), result["closest"]), reverse=True)
        best += here[:len(here) // 10]
    towers = {tower for result in results for tower in result["deck"]}
    return sorted((figure(tower, results, best) for tower in towers), key=lambda figure: -figure.gain)


def figure(tower, results, best):
    return Figure(tower,
                  fmean(lasted(result) for result in results if tower in result["deck"])
                  - fmean(lasted(result) for result in results if tower not in result["deck"]),
                  fmean(tower in result["deck"] for result in best))


def lasted(result):
    """The share of the waves that the deck held out."""
    return 1 if result["outcome"] == "won" else result["wave"] / result["waves"]


def lines(all_figures):
    yield "tower          waves  in the best decks"
    for one in all_figures:
        yield f"{one.tower:<12} {one.gain:>+7.0%}  {one.among_best:>17.0%}"
