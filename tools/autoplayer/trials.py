"""What --check fights beside the stages. Each trial yields a sentence for whatever is missed."""

from itertools import pairwise

from . import career, towers
from .battles import Battle, fight
from .stages import CHAPTER, STAGES

EARLIER = 40                                    # stages
MOST_AMONG_BEST, LEAST_AMONG_BEST = 0.5, 0.04   # of the best decks; chance alone moves a figure by 3%


def missed(gear_at, processes):
    yield from old_gear(gear_at, processes)
    yield from sealed_ways(gear_at, processes)
    yield from endless_runs(gear_at, processes)
    yield from every_tower(gear_at, processes)


def old_gear(gear_at, processes):
    battles = [Battle("tiny", stage, "sensible", seed, gear_at(stage - EARLIER, seed))
               for stage in range(EARLIER, STAGES["tiny"]) for seed in range(1, career.PLAYERS + 1)]
    won = {}
    for battle, result in zip(battles, fight(battles, processes)):
        won.setdefault(battle.stage // CHAPTER + 1, []).append(result["outcome"] == "won")
    for chapter, outcomes in won.items():
        share = sum(outcomes) / len(outcomes)
        if share >= 0.5:
            yield f"gear of {EARLIER} stages earlier wins {share:.0%} of chapter {chapter}: fewer than 50% are wanted"


def sealed_ways(gear_at, processes):
    players = ("sensible", "sealing")
    battles = [Battle("tiny", stage, player, seed, gear_at(stage, seed))
               for stage in range(CHAPTER + 7, STAGES["tiny"], CHAPTER) for seed in (1, 2, 3) for player in players]
    won = dict.fromkeys(players, 0)
    for battle, result in zip(battles, fight(battles, processes)):
        won[battle.player] += result["outcome"] == "won"
    if won["sealing"] > won["sensible"]:
        yield (f"sealing the way pays: {won['sealing']} battles won with it, {won['sensible']} without, "
               f"of {len(battles) // 2}")


def endless_runs(gear_at, processes):
    """The best run of all players counts, as on the leaderboard."""
    best = {20: 0, 60: 0, 100: 0, 140: 0}   # waves, by the stage that the gear is of
    gears = [gear for gear in best for _ in range(career.PLAYERS)]
    battles = [Battle("infinite", 0, "sensible", seed, gear_at(gear, seed)) for seed, gear in enumerate(gears, 1)]
    for gear, result in zip(gears, fight(battles, processes)):
        best[gear] = max(best[gear], result["wave"])
        if result["outcome"] != "lost":
            yield f"an endless run with the gear of stage {gear} was {result['outcome']}: each must end in a defeat"
    for earlier, later in pairwise(best):
        if best[later] <= best[earlier]:
            yield (f"endless runs end in wave {best[earlier]} with the gear of stage {earlier}, "
                   f"and no later with that of stage {later}")


def every_tower(gear_at, processes):
    figures = towers.figures(gear_at, processes)
    print("\n".join(towers.lines(figures)))
    for one in figures:
        if not LEAST_AMONG_BEST <= one.among_best <= MOST_AMONG_BEST:
            yield (f"{one.tower} is in {one.among_best:.0%} of the best decks: "
                   f"{LEAST_AMONG_BEST:.0%} to {MOST_AMONG_BEST:.0%} are wanted")
