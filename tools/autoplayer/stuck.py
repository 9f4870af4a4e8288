"""Who is stuck: somebody who loses a stage again and again, also with what comes in meanwhile, may well give up."""

from collections import Counter
from math import ceil

from .battles import Battle, fight
from .targets import name_of

TRIES, DAYS = 5, 2     # so often with what is owned when the stage comes up, and as often so many days later
PAIRS = 300            # of a person and a stage: one of so many may be lost each time,
MOST_OF_ONE = 4        # and so many stages by the same person: bad luck with towers lasts, and brings somebody two or
                       # three in a sound game; against enemies twice as tough it would be a dozen


def missed(records, people, processes):
    """Fights on where the battles of the records were lost, each person by himself."""
    pairs = [(kind, stage, number) for (kind, stage, player), record in records.items() if player == "sensible"
             for number in range(len(people))]
    lost = [(kind, stage, number) for kind, stage, number in pairs
            if not any(result["outcome"] == "won" for result in
                       records[kind, stage, "sensible"].results[number::len(people)])]
    tried = max(len(record.results) for record in records.values()) // len(people)
    lost = still_lost(lost, range(tried, TRIES), 0, people, processes)
    lost_that_day = len(lost)
    lost = still_lost(lost, range(TRIES, 2 * TRIES), DAYS, people, processes)
    print(f"of {len(pairs)} pairs of a person and a stage, {lost_that_day} are lost {TRIES} times, and {len(lost)} "
          f"as often again {DAYS} days later")
    if len(lost) > ceil(len(pairs) / PAIRS):
        stages = Counter(name_of(kind, stage) for kind, stage, _ in lost)
        yield (f"people are stuck {len(lost)} times: at most {ceil(len(pairs) / PAIRS)} are wanted ("
               + ", ".join(f"{count} at {stage}" for stage, count in stages.items()) + ")")
    for number, count in Counter(number for *_, number in lost).items():
        if count > MOST_OF_ONE:
            yield f"person {people[number].seed} is stuck at {count} stages: at most {MOST_OF_ONE} are wanted"


def still_lost(pairs, tries, days, people, processes):
    """Those of the pairs that lose all of these tries, too."""
    battles = {}
    for kind, stage, number in pairs:
        gear = people[number].gear_at(kind, stage, days)
        for one in tries:
            # Nobody loses five times with the same towers: after the first defeat others are tried.
            battles[Battle(kind, stage, "undaunted", 1 + number + len(people) * one, gear)] = kind, stage, number
    won = {battles[battle] for battle, result in zip(battles, fight(list(battles), processes))
           if result["outcome"] == "won"}
    return [pair for pair in pairs if pair not in won]
