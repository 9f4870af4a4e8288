"""What --check fights beside the stages. Each trial yields a sentence for whatever is missed."""

from itertools import cycle, pairwise
from statistics import median

from . import towers
from .battles import Battle, fight
from .stages import CHAPTER, STAGES

EARLIER = 40                                    # stages
ENDLESS_RUNS = 25                               # with the gear of each of these stages
ENDLESS_CROWD = 200                             # so many come together in the usual run with the best gear
MOST_AMONG_BEST, LEAST_AMONG_BEST = 0.5, 0.04   # of the best decks; chance alone moves a figure by 3%


def missed(people, processes):
    yield from old_gear(people, processes)
    yield from sealed_ways(people, processes)
    yield from endless_runs(people, processes)
    yield from every_tower(people, processes)


def old_gear(people, processes):
    shares = won_with_old_gear(range(EARLIER // CHAPTER, STAGES["tiny"] // CHAPTER), people, processes)
    doubtful = [chapter for chapter, share in shares.items() if share >= 0.5]
    shares = won_with_old_gear(doubtful, people * 3, processes)   # that may be chance: more battles tell
    for chapter, share in shares.items():
        if share >= 0.5:
            yield (f"gear of {EARLIER} stages earlier wins {share:.0%} of chapter {chapter + 1}: fewer than 50% are "
                   f"wanted")


def won_with_old_gear(chapters, people, processes):
    """The share of each chapter."""
    battles = [Battle("tiny", stage, "sensible", number, person.gear_at("tiny", stage - EARLIER))
               for chapter in chapters for stage in range(chapter * CHAPTER, (chapter + 1) * CHAPTER)
               for number, person in enumerate(people, 1)]
    won = {}
    for battle, result in zip(battles, fight(battles, processes)):
        won.setdefault(battle.stage // CHAPTER, []).append(result["outcome"] == "won")
    return {chapter: sum(outcomes) / len(outcomes) for chapter, outcomes in won.items()}


def sealed_ways(people, processes):
    players = ("sensible", "sealing")
    battles = [Battle("tiny", stage, player, number, person.gear_at("tiny", stage))
               for stage in range(CHAPTER + 7, STAGES["tiny"], CHAPTER)
               for number, person in enumerate(people[:3], 1) for player in players]
    won = dict.fromkeys(players, 0)
    for battle, result in zip(battles, fight(battles, processes)):
        won[battle.player] += result["outcome"] == "won"
    if won["sealing"] > won["sensible"]:
        yield (f"sealing the way pays: {won['sealing']} battles won with it, {won['sensible']} without, "
               f"of {len(battles) // 2}")


def endless_runs(people, processes):
    """The middle run counts: how far the longest gets is a matter of luck."""
    ends = {20: [], 60: [], 100: [], 140: []}   # waves, by the stage that the gear is of
    crowds = {gear: [] for gear in ends}
    gears = [gear for gear in ends for _ in range(ENDLESS_RUNS)]
    battles = [Battle("infinite", 0, "sensible", number, person.gear_at("tiny", gear))
               for number, (gear, person) in enumerate(zip(gears, cycle(people)), 1)]
    for gear, result in zip(gears, fight(battles, processes)):
        ends[gear].append(result["wave"])
        crowds[gear].append(result["most"])
        if result["outcome"] != "lost":
            yield f"an endless run with the gear of stage {gear} was {result['outcome']}: each must end in a defeat"
    usual = {gear: median(waves) for gear, waves in ends.items()}
    for earlier, later in pairwise(usual):
        if usual[later] <= usual[earlier]:
            yield (f"endless runs end in wave {usual[earlier]} with the gear of stage {earlier}, "
                   f"and no later with that of stage {later}: wave {usual[later]}")
    most = median(crowds[max(crowds)])
    print(f"endless runs end in the waves {list(usual.values())}, with up to {most:.0f} enemies at once")
    if most <= ENDLESS_CROWD:
        yield f"at most {most:.0f} enemies come together in endless runs: over {ENDLESS_CROWD} are wanted"


def every_tower(people, processes):
    figures = towers.figures(people, processes)
    if any(map(is_out_of_place, figures)):  # that may be chance: more decks tell
        figures = towers.figures(people, processes, 4 * towers.DECKS_A_STAGE)
    print("\n".join(towers.lines(figures)))
    for one in filter(is_out_of_place, figures):
        yield (f"{one.tower} is in {one.among_best:.0%} of the best decks: "
               f"{LEAST_AMONG_BEST:.0%} to {MOST_AMONG_BEST:.0%} are wanted")


def is_out_of_place(figure):
    return not LEAST_AMONG_BEST <= figure.among_best <= MOST_AMONG_BEST
