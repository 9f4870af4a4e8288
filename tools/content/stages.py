"""Lays out the stages: `hosted/chapters.csv` says who comes, `balance.py` how strong they are."""

from . import balance
from .sources import to_number

USUAL_SPEED = 80
HEAVY = 1.5
ENDLESS_GUESTS = 40  # the game lets them in with waves 5, 10 … 200, however many waves there are


def normal_stages(chapters, crowd):
    """Ten stages a chapter. Its enemies join one by one; stage 5 and 10 end with a boss."""
    for stage in range(len(chapters) * balance.STAGES_OF_CHAPTER):
        chapter, number = divmod(stage, balance.STAGES_OF_CHAPTER)
        cells = chapters[chapter]
        enemies = cells["enemies"].split(",")
        waves = balance.waves(stage)
        specials = cells["specials"].split(",")
        special = specials[number % len(specials)]
        fixed = [(waves // 2, special, some(2 + stage // 30, crowd([special])))]
        if number == 9:
            fixed.append((waves, cells["boss"], 1))
        elif number == 4 and cells["midboss"]:
            fixed.append((waves, cells["midboss"], 1))
        elif waves > 6:
            fixed.append((waves - 1, special, some(3 + stage // 25, crowd([special]))))
        enemies = enemies[:2 + (number + 1) * (len(enemies) - 2) // 10 + 1]
        weight = crowd(enemies) / to_number(cells["toughness"], 1)
        yield stage_cells(stage, stage, waves, cells["map"], fixed, weight) | {
            "default_enemy": enemies, "default_enemy_first": cells["opening"],
        }


def boss_stages(chapters, crowd):
    """One a chapter, as hard as the chapter's last stage; the boss comes early and has friends.

    Here the boss decides the hit points, so that each is tougher than the one before. The friends
    come in such numbers that together they weigh as much as those of a normal stage.
    """
    for number, cells in enumerate(chapters):
        strength = number * balance.STAGES_OF_CHAPTER + balance.STAGES_OF_CHAPTER - 1
        waves = balance.waves(strength)
        specials = cells["specials"].split(",")
        fixed = [(3, cells["boss"], 1), (waves // 2 + 2, specials[0], 3), (waves, specials[-1], 4)]
        enemies = cells["enemies"].split(",")
        boss = crowd([cells["boss"]])
        fewest, most = (round(count * boss / crowd(enemies)) for count in balance.enemies(strength))
        weight = boss / to_number(cells["boss_toughness"], 1)
        yield stage_cells(number, strength, waves, number % 5, fixed, weight) | {
            "enemy_min": fewest, "enemy_max": most,
            "default_enemy": enemies, "default_enemy_first": cells["opening"],
        }


def endless_stage(chapters):
    """Everybody in the order of the chapters; each tenth wave brings a boss."""
    enemies = list(dict.fromkeys(enemy for cells in chapters for enemy in cells["enemies"].split(",")))
    late = len(enemies) * 3 // 4
    enemies[late:late] = balance.ONLY_ENDLESS
    guests = []
    for number in range(ENDLESS_GUESTS // 2):
        cells = chapters[number % len(chapters)]
        guests += [(cells["specials"].split(",")[0], 3 + number // 2),
                   (cells["boss"], 1 + number // len(chapters))]
    fixed = [(0, *guest) for guest in guests]
    row = stage_cells(0, balance.ENDLESS_START, balance.ENDLESS_WAVES, 0, fixed)
    del row["fixed_wave"]
    yield row | {"enemy_max": 40, "default_enemy": enemies}


def test_stage():
    """A quiet meadow for trying out towers: one enemy of each basic kind."""
    yield stage_cells(0, 0, 3, 0, [(1, 0, 5), (2, 3, 5), (3, 2, 3)]) | {"default_enemy": 0}


def crowd_weight(enemies):
    """A function that tells how tough the average of some enemies is, by their ids.

    A stage shares its hit points among its crowd, so that it is as hard with one kind of
    enemy as with another. The quicker one is, the less time the towers have for it.
    """
    weights = {row["id"]: to_number(row["hp_weight"], 1) * to_number(row["group"], 1)
               * to_number(row["move_speed"], USUAL_SPEED) / USUAL_SPEED for row in enemies}
    return lambda ids: sum(weights.get(enemy, 1) for enemy in ids) / len(ids)


def some(count, weight):
    """So many of a special enemy, but fewer of the heaviest."""
    return max(1, round(count * min(1, HEAVY / weight)))


def stage_cells(number, strength, waves, map_id, fixed, crowd=1):
    """`fixed` lists who comes in a certain wave for sure: (wave, enemy, count)."""
    fewest, most = balance.enemies(strength)
    wave, enemy, count = zip(*fixed)
    return {
        "id": number, "wave_max": waves, "wave_duration": balance.WAVE_SECONDS,
        "enemy_min": fewest, "enemy_max": most, "map_id": map_id, "boss": "", "boss_count": "",
        "fixed_wave": wave, "fixed_enemy": enemy, "fixed_count": count,
        "start_hp": round(balance.hit_points(strength) / crowd, 1),
        "start_atk": round(balance.attack(strength), 1),
    }
