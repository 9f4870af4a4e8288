"""Adds up what a player can own: the most that levels, grades and items do for one tower."""

from .sources import percent, to_number

LAST_LEVEL = 19
DECK_SLOTS = 5
SLOT_LEVELS = 6 * 50      # every level of a life-stone slot gives 1% attack

# Bonuses on these stats take seconds away. At 100% a tower would never pause again, and the
# game doesn't stop a player there, so the tables must.
SPEED_STATS = {"cool_atk": "atk_cool", "cool_produce": "cool_produce",
               "cool_spawn": "cool_spawn", "cool_install": "cool_install"}
MOST_SPEED = 0.75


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


def check_speed(content, problems):
    bonuses = Bonuses(content.tables)
    for tower in content.tables.get("unit", []):
        for stat, column in SPEED_STATS.items():
            if tower[column] and (most := bonuses.most(tower, stat)) > MOST_SPEED:
                problems.add(tower.place, f"levels, grades and items together take {most:.0%} off "
                                          f"{stat}; more than {MOST_SPEED:.0%} is too fast")
