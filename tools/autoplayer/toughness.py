"""Finds how tough the enemies of each chapter would have to be for the wanted share of battles to be won."""

from dataclasses import replace

from .battles import fight
from .stages import CHAPTER

WANTED = 0.74
FACTORS = (0.6, 0.8, 1, 1.25, 1.6)


def factors(battles, processes):
    """Pairs of a chapter's name and the factor for its toughness in hosted/chapters.csv; outside of FACTORS
    it is only a first step."""
    tries = [replace(battle, toughness=factor) for battle in battles for factor in FACTORS]
    wins = {}
    for battle, result in zip(tries, fight(tries, processes)):
        chapter = (battle.map, battle.stage if battle.map == "boss" else battle.stage // CHAPTER)
        shares = wins.setdefault(chapter, {factor: [] for factor in FACTORS})
        shares[battle.toughness].append(result["outcome"] == "won")
    for (kind, chapter), shares in wins.items():
        won = [sum(outcomes) / len(outcomes) for outcomes in shares.values()]
        yield f"{'boss' if kind == 'boss' else 'chapter'} {chapter + 1}", crossing(won)


def crossing(won):
    """Where the falling share of wins passes the wanted one."""
    if won[0] < WANTED:
        return FACTORS[0]
    for place in range(1, len(FACTORS)):
        if won[place] < WANTED:
            part = (won[place - 1] - WANTED) / (won[place - 1] - won[place])
            return FACTORS[place - 1] + part * (FACTORS[place] - FACTORS[place - 1])
    return FACTORS[-1]
