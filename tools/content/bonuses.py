"""Adds up what a player can own: the most that levels, grades and items do for one tower."""

from . import balance
from .rules import lasting
from .sources import percent, to_number

LAST_LEVEL = 19     # of the best grade: highestLevel in src/core/app/config/config_limit.cpp
DECK_SLOTS = 5
SLOT_LEVELS = 6 * balance.SLOT_LEVELS  # every level of a life-stone slot gives 1% attack

# Bonuses on these stats take seconds away. At 100% a tower would never pause again, and the
# game doesn't stop a player there, so the tables must.
SPEED_STATS = ("cool_atk", "cool_produce", "cool_spawn")
MOST_SPEED = 0.75

# What the game stops at: chances (config_limit::SKILL_CHANCE_MAX), the share of its pace that an enemy loses
# (strongestSlow in Enemy_way.cpp), and seconds between two shots (UpgradedCoolAtk in TowerStats.cpp).
HIGHEST = {"critical_rate": 0.6, "bounce_chance": 0.6, "atk_double_chance": 0.6, "enemy_slow_amount": 0.9}
LOWEST = {"cool_atk": 0.2}

# Seconds for which a hit holds an enemy. One that is still held, or just coming free, isn't held for longer by
# the next hit, so the tower must strike more slowly than that.
HOLDS = ("ice", "stun")
COMING_FREE = 0.1

# The stats whose column in the sheet of the towers has another name.
COLUMNS = {"cool_atk": "atk_cool", "critical_rate": "crit_chance", "enemy_slow_amount": "enemy_slow"}


class Bonuses:
    def __init__(self, tables):
        self.tables = tables
        self.upgrades = {row["key"]: row for row in tables.get("upgrade", [])}

    def most(self, tower, stat):
        """The sum of all rates on `stat` for somebody who owns the best of everything."""
        total = self.grades(tower, stat, 6) + LAST_LEVEL * self.upgrade(tower["upgrade_level"], stat)
        for sheet, grades, slots in (("part", 6, DECK_SLOTS), ("artifact", 6, DECK_SLOTS),
                                     ("magicstone", 4, None)):
            items = sorted((self.item(row, stat, grades) for row in self.tables.get(sheet, [])
                            if targets(row, tower)), reverse=True)
            total += sum(items[:slots])
        total += sum(to_number(row["max"]) * percent(row["stat_amount"])
                     for row in self.tables.get("enhance", [])
                     if row["stat_key"] == stat and targets(row, tower))
        return total + (0.01 * SLOT_LEVELS if stat == "atk" else 0)

    def best(self, tower, stat):
        """The stat itself with all that, before the battle's upgrades."""
        cell = tower.get(COLUMNS.get(stat, stat), "")  # a misspelt stat has no column
        most = self.most(tower, stat)
        return (percent(cell) or to_number(cell)) * (1 - most if stat in SPEED_STATS else 1 + most)

    def offers(self, tower):
        """What a battle sells for a tower: column, stat, the rate of one purchase, and how many there are."""
        for slot in range(3):
            if row := self.upgrades.get(tower[f"upgrade_{slot}"]):
                yield (f"upgrade_{slot}", row["stat_key"], percent(row["stat_amount"]),
                       to_number(tower[f"upgrade_max_{slot}"]))

    def bought(self, tower, stat):
        """By how much all of them multiply the tower's own stat."""
        return 1 + sum(rate * times for column, key, rate, times in self.offers(tower)
                       if key == stat and not tower[f"{column}_target"])

    def item(self, row, stat, grades):
        own = percent(row["stat_amount"]) if row["stat_key"] == stat else 0
        level = LAST_LEVEL * self.upgrade(row.get("upgrade_level"), stat)
        return own + level + self.grades(row, stat, grades)

    def grades(self, row, stat, count):
        return sum(self.upgrade(row[f"grade_{grade}"], stat) for grade in range(1, count + 1))

    def upgrade(self, key, stat):
        row = self.upgrades.get(key)
        return percent(row["stat_amount"]) if row and row["stat_key"] == stat else 0


def targets(row, tower):
    return {"all", tower["tower_key"]} & set(row["target_tower_key"].split(","))


def has_stat(tower, stat):
    return bool(tower.get(COLUMNS.get(stat, stat)))


def check_bonuses(content, problems):
    """The game drops a bonus on a stat that the tower lacks, and the player has paid for nothing."""
    stats = {row["key"]: row["stat_key"] for row in content.rows("upgrade")}
    towers = content.rows("unit")
    for sheet in ("unit", "part", "magicstone", "artifact"):
        for row in content.rows(sheet):
            helped = [row] if sheet == "unit" else [tower for tower in towers if targets(row, tower)]
            for column, stat in raised_stats(row, stats):
                if stat == "cool_install":
                    problems.add(row.at(column), "the game would make the arming time longer, not shorter")
                elif stat == "bullet_speed" and any(tower["tower_key"] == "fireball" for tower in helped):
                    problems.add(row.at(column), "a quicker fireball burns its enemies fewer times")
                elif not any(has_stat(tower, stat) for tower in helped):
                    problems.add(row.at(column), f"it raises {stat}, which no tower that it helps has")


def check_steps(content, problems):
    """By which the grades and levels of items raise a stat."""
    steps = {cell for sheet in ("part", "magicstone", "artifact") for row in content.rows(sheet)
             for column, cell in row.items() if column.startswith(("grade_", "upgrade_"))}
    for row in content.rows("upgrade"):
        if row["key"] in steps and (wrong := lasting(row["stat_amount"], content)):
            problems.add(row.at("stat_amount"), wrong)


def check_skills(content, problems):
    """Items bring most of them to every battle. Only the strikes from time to time count in points."""
    for row in content.rows("skill"):
        amount = row["amount"]
        if row["skill_group"] != "cool" and amount and not amount.endswith("%"):
            problems.add(row.at("amount"), f'"{amount}" would count as {to_number(amount):.0%}: write it with a % sign')


def raised_stats(row, stats):
    """(column, stat) of all that a tower or an item raises. Upgrades for other towers don't count."""
    if "stat_key" in row:
        yield "stat_key", row["stat_key"]
    for column, cell in row.items():
        if column.startswith(("grade_", "upgrade_")) and cell in stats and not row.get(f"{column}_target"):
            yield column, stats[cell]


def check_speed(content, problems):
    bonuses = Bonuses(content.tables)
    for tower in content.rows("unit"):
        for stat in SPEED_STATS:
            if has_stat(tower, stat) and (most := bonuses.most(tower, stat)) > MOST_SPEED:
                problems.add(tower.place, f"levels, grades and items together take {most:.0%} off "
                                          f"{stat}; more than {MOST_SPEED:.0%} is too fast")


def check_upgrades(content, problems):
    """Whatever a battle sells for a tower must help, also the last one, and whoever owns the best of everything."""
    bonuses = Bonuses(content.tables)
    towers = content.rows("unit")
    for tower in towers:
        for column, stat, rate, times in bonuses.offers(tower):
            target = tower[f"{column}_target"]
            if target:
                helped = [other for other in towers if targets({"target_tower_key": target}, other)]
            else:
                helped = [tower]
            if any(is_at_its_end(stat, bonuses.best(other, stat), 1 + rate * (times - 1)) for other in helped):
                problems.add(tower.at(column), f"with the best gear the last of them does nothing: {stat} has "
                                               "reached its limit by then")
            # Those that strengthen others add up, and take seconds away from what is left by then.
            shortened = rate * times * to_number(tower["limit_install"])
            if target and stat in SPEED_STATS and any(
                    shortened * bonuses.bought(other, stat) >= 1 for other in helped):
                problems.add(tower.at(column), f"all that can stand take {shortened:.0%} off {stat}: "
                                               "a tower among them would never pause")
        check_hold(tower, bonuses, problems)


def is_at_its_end(stat, value, growth):
    if stat in LOWEST:
        return 0 < value / growth <= LOWEST[stat]
    return value * growth >= HIGHEST.get(stat, float("inf"))


def check_hold(tower, bonuses, problems):
    for stat in HOLDS:
        if has_stat(tower, stat) and has_stat(tower, "cool_atk"):
            held = bonuses.best(tower, stat) * bonuses.bought(tower, stat)
            pause = bonuses.best(tower, "cool_atk") / bonuses.bought(tower, "cool_atk")
            if held + COMING_FREE > pause:
                problems.add(tower.at(stat), f"with the best gear and all upgrades it holds enemies for {held:.2f} s "
                                             f"and strikes every {pause:.2f} s: every other hit is lost")
