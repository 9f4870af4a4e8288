"""Foretells how hard each stage is for a player who keeps up: a sketch in numbers, no battle.

The load of a wave is its hit points over the damage that the player's towers can deal while
it lasts. Below 0.5 a wave is easy, around 1 the first enemies slip through.
"""

from dataclasses import dataclass

from . import balance
from .bonuses import Bonuses
from .sources import percent

BUSY = 0.45              # share of the time in which a tower has an enemy in range
HITS = {                 # how often one attack hits in a usual crowd; others hit once
    "lightwatch": 2, "superball": 2.4, "spike": 1.5, "cannon": 1.4, "fireball": 6,
    "shuriken": 0.8, "balloonbomb": 1.7, "thornbed": 1.5, "volley": 5, "hammerquake": 3.5,
    "boomerang": 2.5, "punch": 2.5, "crossbow": 1.8, "battery": 4, "hotheart": 1.5,
}
BOSS_WAVES = 2           # a boss walks at half pace: towers have two waves' time for it
DRAW_PRICE = 2
POINTS = {"wave_tiny": 7, "wave_boss": 10}
EXPERIENCE_OF_A_KILL = 10


@dataclass
class Forecast:
    stage: int
    waves: int
    towers: float        # bought by the last wave, upgrades counted as parts of towers
    loads: list

    @property
    def peak(self):
        return max(self.loads)


def damage_per_second(tower):
    """Of a new tower among a crowd; 0 for towers that hurt nobody or only once."""
    if not tower["atk_cool"] or not tower["atk"]:
        return 0
    doubled = percent(tower["crit_chance"]) + percent(tower["atk_double_chance"])
    hits = HITS.get(tower["tower_key"], 1) * (1 + doubled)
    return float(tower["atk"]) * hits / float(tower["atk_cool"])


def forecast(content, sheet, row):
    enemies = {enemy["id"]: enemy for enemy in content.tables["enemy"]}
    fighters = [tower for tower in content.tables["unit"]
                if tower["type"] != "lifetower" and damage_per_second(tower)]
    price = mean(int(tower["price_install"]) for tower in fighters)
    damage = mean(map(damage_per_second, fighters))
    power = balance.expected_power(strength(sheet, row))

    wallet = Wallet(POINTS[sheet])
    towers, free_cards, loads = 0, 3, []
    for wave in range(int(row["wave_max"])):
        while wallet.points >= price + (0 if free_cards else DRAW_PRICE):
            wallet.points -= price + (0 if free_cards else DRAW_PRICE)
            free_cards = max(0, free_cards - 1)
            towers += 1
        hit_points = 0
        for enemy_id, count in crowd_of(row, wave):
            enemy = enemies[enemy_id]
            count *= int(enemy["group"] or 1)
            share = 1 / BOSS_WAVES if enemy["boss"] else 1
            hit_points += count * share * enemy_hit_points(sheet, row, enemy, wave)
            wallet.earn(count * float(enemy["tp_weight"]))
        loads.append(hit_points / (towers * damage * power * int(row["wave_duration"]) * BUSY))
    return Forecast(int(row["id"]), len(loads), towers, loads)


def strength(sheet, row):
    """The normal stage at which players meet this one."""
    number = int(row["id"])
    return number if sheet == "wave_tiny" else (number + 1) * balance.STAGES_OF_CHAPTER - 1


class Wallet:
    """Tower points and how slowly they grow the more of them are saved."""

    def __init__(self, points):
        self.points = points
        self.experience = 0

    def earn(self, kills):
        self.experience += kills * EXPERIENCE_OF_A_KILL * balance.CONFIG["tp_weight"]
        while self.points < 10 and self.experience >= 20 + 20 * int(self.points):
            self.experience -= 20 + 20 * int(self.points)
            self.points += 1


def crowd_of(row, wave):
    """(enemy id, count) of everybody in a wave; ordinary enemies come in equal shares."""
    fewest, most, waves = (int(row[name]) for name in ("enemy_min", "enemy_max", "wave_max"))
    count = fewest + (most - fewest) * wave / (waves + 1)
    fixed = dict(zip(row["fixed_wave"].split(","),
                     zip(row["fixed_enemy"].split(","), row["fixed_count"].split(","))))
    if guest := fixed.get(str(wave + 1)):
        count /= 2
        yield guest[0], int(guest[1])
    kinds = row["default_enemy_first" if wave < 3 else "default_enemy"].split(",")
    for enemy_id in kinds:
        yield enemy_id, count / len(kinds)


def enemy_hit_points(sheet, row, enemy, wave):
    kind = {"wave_tiny": "mini", "wave_boss": "boss"}[sheet]
    growth = balance.CONFIG[f"wave_hp_weight_{kind}"] ** wave
    boss = balance.CONFIG[f"boss_hp_weight_{kind}"] if enemy["boss"] else 1
    return float(row["start_hp"]) * float(enemy["hp_weight"]) * growth * boss


def mean(values):
    values = list(values)
    return sum(values) / len(values)


def report(content):
    """The lines that `pack_content.py --forecast` prints."""
    bonuses = Bonuses(content.tables)
    yield "tower          price  damage/s  per point  attack with the best of everything"
    for tower in content.tables["unit"]:
        if damage := damage_per_second(tower):
            price = int(tower["price_install"] or 1)
            yield (f"{tower['tower_key']:<14} {price:>5} {damage:>9.1f} {damage / price:>10.1f}"
                   f"  ×{1 + bonuses.most(tower, 'atk'):.1f}")
    for sheet in POINTS:
        yield f"\n{sheet}: waves, towers at the end, load from the first to the last wave"
        for row in content.tables[sheet]:
            stage = forecast(content, sheet, row)
            bars = " ".join(f"{load:.2f}" for load in stage.loads)
            yield f"{stage.stage:>4} {stage.waves:>3} {stage.towers:>4} {stage.peak:>5.2f}  {bars}"
