"""Adds up what a player can own: the most that levels, grades and items do for one tower."""

from . import balance
from .sources import percent, to_number

LAST_LEVEL = 19
DECK_SLOTS = 5
SLOT_LEVELS = 6 * balance.SLOT_LEVELS  # every level of a life-stone slot gives 1% attack

# Bonuses on these stats take seconds away. At 100% a tower would never pause again, and the
# game doesn't stop a player there, so the tables must.
SPEED_STATS = ("cool_atk", "cool_produce", "cool_spawn")
MOST_SPEED = 0.75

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
