"""What the game's difficulty must be like. Each check yields a `Miss` for whatever is missed."""

from itertools import pairwise
from typing import NamedTuple

from content import balance

from .newcomers import newcomers
from .stages import CHAPTER

# What the sensible player wins of each chapter, at least and at most; the last pair holds for all later ones.
SENSIBLE = ((0.95, 1), (0.85, 0.95), (0.75, 0.9), (0.6, 0.9))
# What the careless one wins at least: first stage, last stage, share.
CARELESS = ((1, 3, 0.9), (4, 10, 0.6), (11, 20, 0.25))
CARELESS_LATER = 0.5            # and after these, less than that
FAR = 0.4                       # from the stages around it no stage may be
AROUND = 2                      # stages on either side
FIRST_MINUTE = 60               # seconds: in the first stages nobody loses so soon,
EARNED = 3.5                    # and so many tower points come in that time at least, for a third tower
A_FEW = 4                       # may come of an enemy that is new
BOSS_COMES = 0.75               # of the waves are seen before a boss falls

# Enemies on the field, on average over a battle, by the number of the stage; between these it is a straight line.
CROWDS = ((1, 2), (5, 5), (10, 8), (20, 11), (75, 25), (130, 40), (150, 40))
ABOUT = 0.4                     # so far from it may a chapter be
LAST_CHAPTERS, PEAK = 13, 100   # from there on so many come together at once
MOST_EMPTY = 0.1                # of the time, from the first wave on


class Miss(NamedTuple):
    text: str
    stages: tuple   # (kind, stage) of those that it was seen on: more battles there tell whether it was chance


def missed(records):
    for check in (careless_players, sensible_players, harder_and_harder, rows, first_minutes, new_enemies, bosses,
                  crowds):
        yield from check(records)


def won(records, player, kind, stages):
    """The share that the player wins of these stages together, and which of them were fought."""
    fought = [stage for stage in stages if (kind, stage, player) in records]
    results = [result for stage in fought for result in records[kind, stage, player].results]
    share = sum(result["outcome"] == "won" for result in results) / len(results) if results else None
    return share, tuple((kind, stage) for stage in fought)


def name_of(kind, stage):
    return f"{'boss' if kind == 'boss' else 'normal'} stage {stage + 1}"


def careless_players(records):
    for first, last, least in CARELESS:
        share, stages = won(records, "careless", "tiny", range(first - 1, last))
        if share is not None and share < least:
            yield Miss(f"a careless player wins {share:.0%} of the stages {first} to {last}: at least {least:.0%} "
                       f"are wanted", stages)
    share, stages = won(records, "careless", "tiny", range(CARELESS[-1][1], 1000))
    if share is not None and share >= CARELESS_LATER:
        yield Miss(f"a careless player wins {share:.0%} of the later stages: fewer than {CARELESS_LATER:.0%} are "
                   f"wanted", stages)


def sensible_players(records):
    for (kind, stage, player), record in records.items():
        if player == "sensible" and record.wins == 0:
            yield Miss(f"a sensible player can't win {name_of(kind, stage)}", ((kind, stage),))
    for chapter in chapters_of(records):
        share, stages = won(records, "sensible", "tiny", stages_of(chapter))
        least, most = SENSIBLE[min(chapter, len(SENSIBLE) - 1)]
        if share is not None and not least <= share <= most:
            yield Miss(f"a sensible player wins {share:.0%} of chapter {chapter + 1}: {least:.0%} to {most:.0%} are "
                       f"wanted", stages)


def chapters_of(records):
    return sorted({stage // CHAPTER for kind, stage, _ in records if kind == "tiny"})


def stages_of(chapter):
    return range(chapter * CHAPTER, (chapter + 1) * CHAPTER)


def harder_and_harder(records):
    """Each chapter from its first half to its second, and the boss stages from each five to the next."""
    for chapter in chapters_of(records):
        player = "careless" if chapter == 0 else "sensible"   # who wins all of the first one
        stages = stages_of(chapter)
        yield from easier(records, player, "tiny", stages[:CHAPTER // 2], stages[CHAPTER // 2:])
    fives = [range(first, first + 5) for first in (0, 5, 10)]
    for earlier, later in pairwise(fives):
        yield from easier(records, "sensible", "boss", earlier, later)


def easier(records, player, kind, earlier, later):
    (before, first), (after, last) = won(records, player, kind, earlier), won(records, player, kind, later)
    if before is not None and after is not None and after >= before:
        yield Miss(f"it doesn't get harder: a {player} player wins {before:.0%} of {name_of(*first[0])} to "
                   f"{first[-1][1] + 1}, and {after:.0%} of {last[0][1] + 1} to {last[-1][1] + 1}", first + last)


def rows(records):
    """No stage stands far out of its neighbours' row."""
    for (kind, stage, player), record in records.items():
        neighbours = [near for near in range(stage - AROUND, stage + AROUND + 1) if near != stage]
        share, fought = won(records, player, kind, neighbours)
        if len(fought) >= AROUND and abs(record.share - share) > FAR:
            yield Miss(f"a {player} player wins {record.share:.0%} of {name_of(kind, stage)}, and {share:.0%} of "
                       f"those around it", ((kind, stage), *fought))


def first_minutes(records):
    """A bad opening hurts, and can be mended; a good one doesn't leave the player waiting."""
    for (kind, stage, player), record in records.items():
        soonest = min((result["seconds"] for result in record.results if result["outcome"] == "lost"),
                      default=FIRST_MINUTE)
        if kind == "tiny" and stage < balance.LEARNING_STAGES and soonest < FIRST_MINUTE:
            yield Miss(f"a {player} player loses {name_of(kind, stage)} after {soonest} seconds: nobody may in the "
                       f"first minute", ((kind, stage),))
        # Whoever saves points waits longer for the next: that is the sensible player's own doing.
        is_early = kind == "tiny" and stage < balance.LEARNING_STAGES
        if is_early and player == "careless" and record.mean("earned") < EARNED:
            yield Miss(f"a {player} player earns {record.mean('earned'):.1f} tower points in the first minute of "
                       f"{name_of(kind, stage)}: at least {EARNED} are wanted", ((kind, stage),))


def new_enemies(records):
    """They come in a few first, and don't win."""
    for new in newcomers():
        place = ("tiny", new.stage)
        if not any(key[:2] == place for key in records):
            continue
        if not 0 < new.count <= A_FEW:
            yield Miss(f"{new.count or 'a crowd'} of the enemy {new.enemy} come to normal stage {new.stage + 1}, the "
                       f"first that has it: at most {A_FEW} are wanted", ())
        results = [result for key, record in records.items() if key[:2] == place for result in record.results]
        lost = sum(result["killer"] == new.enemy for result in results)
        if lost > len(results) / 10:
            yield Miss(f"{lost} of {len(results)} battles of normal stage {new.stage + 1} are lost to the enemy "
                       f"{new.enemy}, which is new there", (place,))


def bosses(records):
    for (kind, stage, player), record in records.items():
        seen = [result["wave"] / result["waves"] for result in record.results if result["outcome"] == "won"]
        if (kind, player) == ("boss", "sensible") and seen and sum(seen) / len(seen) < BOSS_COMES:
            yield Miss(f"the boss of boss stage {stage + 1} falls after {sum(seen) / len(seen):.0%} of the waves: at "
                       f"least {BOSS_COMES:.0%} are wanted", ((kind, stage),))


def crowds(records):
    """Battles are worth watching: from the second stage on somebody is nearly always there, and later crowds are."""
    chapters = {}
    for (kind, stage, player), record in records.items():
        if player != "sensible":
            continue
        if (kind, stage) != ("tiny", 0) and record.mean("empty") > MOST_EMPTY:
            yield Miss(f"nobody is on the field of {name_of(kind, stage)} for {record.mean('empty'):.0%} of the time: "
                       f"at most {MOST_EMPTY:.0%} are wanted", ((kind, stage),))
        if kind == "tiny":
            chapters.setdefault(stage // CHAPTER, {})[stage] = record
    for chapter, stages in chapters.items():
        fought = tuple(("tiny", stage) for stage in stages)
        there = sum(record.mean("crowd") for record in stages.values()) / len(stages)
        wanted = sum(map(wanted_crowd, stages)) / len(stages)
        if abs(there / wanted - 1) > ABOUT:
            yield Miss(f"{there:.1f} enemies are on the fields of chapter {chapter + 1}: about {wanted:.0f} are "
                       f"wanted", fought)
        most = max(record.mean("most") for record in stages.values())
        if chapter >= LAST_CHAPTERS and most <= PEAK:
            yield Miss(f"at most {most:.0f} enemies come together in chapter {chapter + 1}: over {PEAK} are wanted",
                       fought)


def wanted_crowd(stage):
    for (first, few), (last, many) in pairwise(CROWDS):
        if stage < last:
            return few + (many - few) * (stage + 1 - first) / (last - first)
    return CROWDS[-1][1]
