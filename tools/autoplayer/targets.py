"""What the game's difficulty must be like. Each check yields a sentence for whatever is missed."""

from .stages import CHAPTER


def missed(records):
    yield from careless_players(records)
    yield from sensible_players(records)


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
