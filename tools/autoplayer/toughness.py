"""Fits the toughness of the stages in hosted/chapters.csv, so that the wanted share of battles is won."""

import csv
from dataclasses import replace

from .battles import ROOT, fight
from .stages import CHAPTER

CHAPTERS = ROOT / "hosted/chapters.csv"
FIRST_STAGE, LAST_STAGE, BOSS_STAGE = 0.88, 0.58, 0.7   # of a chapter; in between it falls evenly
FACTORS = (0.5, 0.7, 1, 1.4, 2)
STEEPNESS = 2.5   # how quickly the share of wins falls with the toughness


def fit(battles, processes):
    """Changes the toughness of each stage that the battles are on, and yields a line about it.

    Few battles tell little: a stage moves no further than to the ends of FACTORS, so repeat it until it rests.
    """
    tries = [replace(battle, toughness=factor) for battle in battles for factor in FACTORS]
    won = {}
    for battle, result in zip(tries, fight(tries, processes)):
        won.setdefault((battle.map, battle.stage), []).append(result["outcome"] == "won")
    with CHAPTERS.open(newline="") as file:
        header, *chapters = csv.reader(file)
    normal, boss = header.index("toughness"), header.index("boss_toughness")
    for (kind, stage), outcomes in won.items():
        share = sum(outcomes) / len(outcomes)
        factor = factor_for(wanted(kind, stage), share)
        chapter, column, number = (stage, boss, 0) if kind == "boss" else (stage // CHAPTER, normal, stage % CHAPTER)
        toughness = chapters[chapter][column].split(",")
        toughness[number] = f"{float(toughness[number]) * factor:.3g}"
        chapters[chapter][column] = ",".join(toughness)
        yield f"{'boss' if kind == 'boss' else 'normal'} stage {stage + 1:<4} {share:4.0%} × {factor:.2f}"
    with CHAPTERS.open("w", newline="") as file:
        csv.writer(file, lineterminator="\n").writerows([header, *chapters])


def wanted(kind, stage):
    if kind == "boss":
        return BOSS_STAGE
    return FIRST_STAGE + (LAST_STAGE - FIRST_STAGE) * (stage % CHAPTER) / (CHAPTER - 1)


def factor_for(share, won):
    """`won` is the share of all tries. Where half are won, it is with the middle of the factors."""
    low, high = FACTORS[0] / 2, FACTORS[-1] * 2
    while high / low > 1.01:
        middle = (low * high) ** 0.5
        expected = sum(1 / (1 + (factor / middle) ** STEEPNESS) for factor in FACTORS) / len(FACTORS)
        low, high = (middle, high) if expected < won else (low, middle)
    return min(max(low * (1 / share - 1) ** (1 / STEEPNESS), FACTORS[0]), FACTORS[-1])
