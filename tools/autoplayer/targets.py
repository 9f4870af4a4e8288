"""What the game's difficulty must be like. Each check yields a sentence for whatever is missed."""

from itertools import pairwise

from .stages import CHAPTER

# Enemies on the field, on average over a battle, by the number of the stage; between these it is a straight line.
CROWDS = ((1, 2), (5, 5), (10, 8), (20, 11), (75, 25), (130, 40), (150, 40))
ABOUT = 0.4                     # so far from it may a chapter be
LAST_CHAPTERS, PEAK = 13, 100   # from there on so many come together at once
MOST_EMPTY = 0.1                # of the time, from the first wave on


def missed(records):
    yield from careless_players(records)
    yield from sensible_players(records)
    yield from crowds(records)


def share_of(records, wanted):
    results = [result for key, record in records.items() if wanted(*key) for result in record.results]
    if not results:
        return None
    return sum(result["outcome"] == "won" for result in results) / len(results)


def careless_players(records):
    first = share_of(records, lambda kind, stage, player: (kind, player) == ("tiny", "careless") and stage < 3)
    if first is not None and first < 0.9:
        yield f"a careless player wins {first:.0%} of the first three stages: at least 90% are wanted"
    later = share_of(records, lambda kind, stage, player: player == "careless" and (kind == "boss" or stage >= 20))
    if later is not None and later >= 0.5:
        yield f"a careless player wins {later:.0%} of the stages after the 20th: fewer than 50% are wanted"


def sensible_players(records):
    for (kind, stage, player), record in records.items():
        if player == "sensible" and record.wins == 0:
            yield f"a sensible player can't win {'boss' if kind == 'boss' else 'normal'} stage {stage + 1}"
    chapters = sorted({stage // CHAPTER for kind, stage, _ in records if kind == "tiny"})
    for chapter in chapters:
        def won(stages, chapter=chapter):
            return share_of(records, lambda kind, stage, player: (kind, player) == ("tiny", "sensible")
                            and stage // CHAPTER == chapter and stage % CHAPTER in stages)
        share = won(range(CHAPTER))
        if share is not None and chapter > 0 and not 0.6 <= share <= 0.9:
            yield f"a sensible player wins {share:.0%} of chapter {chapter + 1}: 60 to 90% are wanted"
        begin, end = won(range(CHAPTER // 2)), won(range(CHAPTER // 2, CHAPTER))
        if chapter > 0 and begin is not None and end is not None and end >= begin:
            yield (f"chapter {chapter + 1} doesn't get harder: a sensible player wins {begin:.0%} of its first "
                   f"half and {end:.0%} of its second")


def crowds(records):
    """Battles are worth watching: from the second stage on somebody is nearly always there, and later crowds are."""
    chapters = {}
    for (kind, stage, player), record in records.items():
        if player != "sensible":
            continue
        if (kind, stage) != ("tiny", 0) and record.mean("empty") > MOST_EMPTY:
            yield (f"nobody is on the field of {'boss' if kind == 'boss' else 'normal'} stage {stage + 1} for "
                   f"{record.mean('empty'):.0%} of the time: at most {MOST_EMPTY:.0%} are wanted")
        if kind == "tiny":
            chapters.setdefault(stage // CHAPTER, {})[stage] = record
    for chapter, stages in chapters.items():
        there = sum(record.mean("crowd") for record in stages.values()) / len(stages)
        wanted = sum(map(wanted_crowd, stages)) / len(stages)
        if abs(there / wanted - 1) > ABOUT:
            yield f"{there:.1f} enemies are on the fields of chapter {chapter + 1}: about {wanted:.0f} are wanted"
        most = max(record.mean("most") for record in stages.values())
        if chapter >= LAST_CHAPTERS and most <= PEAK:
            yield f"at most {most:.0f} enemies come together in chapter {chapter + 1}: over {PEAK} are wanted"


def wanted_crowd(stage):
    for (first, few), (last, many) in pairwise(CROWDS):
        if stage < last:
            return few + (many - few) * (stage + 1 - first) / (last - first)
    return CROWDS[-1][1]
