"""What a cell may hold.

A rule is a function of the cell's text and the whole content. It returns what is wrong, or
nothing. Empty cells are fine unless the rule is wrapped in `needed`.
"""

import re
from datetime import datetime

from .sources import percent, to_number

GRADES = ("common", "rare", "unique", "epic", "legend", "mythic", "supreme")
ELEMENTS = ("fire", "ice", "air", "nature", "light", "spirit")
STATS = (
    "hp", "atk", "range", "move_speed", "critical_rate", "enemy_slow_amount", "stun", "ice",
    "produce_life", "bounce_chance", "atk_double_chance", "cool_atk", "cool_produce",
    "cool_install", "cool_spawn", "enemy_hp_reduce", "enemy_count", "splash_radius",
    "hit_radius", "bullet_count", "bullet_speed",
)
MOST_LASTING = 0.5  # of a single bonus that players keep


def unreadable(cell):
    """What the game can't read, whatever the column is for: it takes such numbers for 0."""
    if not cell.isascii():
        return f'"{cell}" holds signs that the game can\'t read: type plain letters and digits'
    if re.search(r"(?<![\d.])\d{9}", cell):
        return f'"{cell}" is too much: the game reads numbers of up to eight digits before the point'


def anything(cell, content):
    return None


def flag(cell, content):
    if cell != "1":
        return f'"{cell}" would count as yes, as anything does: write 1 for yes, and nothing for no'


def unused(cell, content):
    return "the game does nothing with it: leave it empty"


def whole(cell, content):
    if not re.fullmatch(r"\d+", cell):
        return f'"{cell}" is no whole number of 0 or more'


def number(cell, content):
    if not re.fullmatch(r"\d+(\.\d+)?", cell):
        return f'"{cell}" is no number of 0 or more'


def amount(cell, content):
    """A plain number or a rate like 15%."""
    if not re.fullmatch(r"-?\d+(\.\d+)?%?", cell):
        return f'"{cell}" is neither a number nor a percentage'


def lasting(cell, content):
    """A bonus that players keep. Their items hold the number with which they were won: 4 in place of 4% would stay
    in them, as 400%, after the table is mended."""
    if wrong := amount(cell, content):
        return wrong
    if not 0 < percent(cell) <= MOST_LASTING:
        return f'"{cell}" is no share above 0% and up to {MOST_LASTING:.0%}'


def chance(cell, content):
    if wrong := amount(cell, content):
        return wrong
    if not 0 <= (percent(cell) or to_number(cell)) <= 1:
        return f'"{cell}" is not between 0% and 100%'


def enemy_key(cell, content):
    if "_" in cell:
        return f'"{cell}" must do without "_", which parts the pieces of spawn cells'


def date(cell, content):
    try:
        datetime.strptime(cell, "%Y.%m.%d")
    except ValueError:
        return f'"{cell}" is no date like 2025.9.1'


def amount_range(cell, content):
    bounds = re.fullmatch(r"(\d+)(?:~(\d+))?", cell)
    if not bounds or int(bounds[1]) > int(bounds[2] or bounds[1]):
        return f'"{cell}" is neither a whole number nor a range like 3~7'


def text_id(cell, content):
    if not cell.isdecimal():
        return f'"{cell}" is no text id'
    if int(cell) not in content.text_ids:
        return f"there is no text {cell}"


def one_of(*words):
    def rule(cell, content):
        if cell not in words:
            return f'"{cell}" is none of {", ".join(words)}'
    return rule


def refers(sheet, column):
    """The cell names a row of another sheet by its `column`."""
    def rule(cell, content):
        if cell not in content.column(sheet, column):
            return f'no row of "{sheet}" has the {column} "{cell}"'
    return rule


def either(*rules):
    def rule(cell, content):
        found = [each(cell, content) for each in rules]
        if all(found):
            return ", and ".join(found)
    return rule


def list_of(item_rule):
    """Items with commas between them and no blanks, which the game would take as part of them."""
    def rule(cell, content):
        for item in cell.split(","):
            if not item or item != item.strip():
                return "a list needs commas without blanks or empty places"
            if wrong := item_rule(item, content):
                return wrong
    return rule


def one_for_each(places, item_rule):
    def rule(cell, content):
        if len(cell.split(",")) != places:
            return f"{places} are needed, with commas between them"
        return list_of(item_rule)(cell, content)
    return rule


def above_zero(number_rule):
    def rule(cell, content):
        if wrong := number_rule(cell, content):
            return wrong
        if to_number(cell) == 0:
            return "must be more than 0"
    return rule


def needed(cell_rule):
    def rule(cell, content):
        return cell_rule(cell, content) if cell else "must not be empty"
    rule.needed = True
    return rule


# Names that many sheets use.
positive = above_zero(number)
count = above_zero(whole)
stat = one_of(*STATS)
tower_keys = list_of(either(one_of("all"), refers("unit", "tower_key")))
enemy_ids = list_of(refers("enemy", "id"))
upgrade = refers("upgrade", "key")
skill = refers("skill", "skill_key")


def spawn(first_piece):
    """"key_count[_rate]", led by the hits needed when `first_piece` is 1."""
    def rule(cell, content):
        pieces = cell.split("_")
        if not first_piece + 2 <= len(pieces) <= first_piece + 3:
            return f'"{cell}" needs an enemy and a count joined by "_"'
        key, count, *rate = pieces[first_piece:]
        for piece in [*pieces[:first_piece], count]:
            if not piece.isdecimal():
                return f'"{piece}" is no whole number'
        if rate and amount(rate[0], content):
            return amount(rate[0], content)
        if key not in ("random", "randomboss", "randomice", "tomb"):
            return refers("enemy", "enemy_key")(key, content)
    return rule


def heal(cell, content):
    """"hp_30%_50%" heals half of everything below 30%; "hit_8_5_10%" every fifth hit of tower 8."""
    for entry in cell.split(","):
        kind, *numbers = entry.split("_")
        if (kind, len(numbers)) not in (("hp", 2), ("hit", 3)) or any(
                amount(number, content) for number in numbers):
            return f'"{entry}" must be like hp_30%_50% or hit_8_5_10%'


def teleport(cell, content):
    if not re.fullmatch(r"hit_\d+", cell):
        return f'"{cell}" must be like hit_15'


def with_chance(name_rule):
    """A list of "name_value" pairs; a name alone means fully."""
    def pair(item, content):
        name, _, value = item.partition("_")
        return name_rule(name, content) or (value and amount(value, content))
    return list_of(pair)


def gift(column):
    """The cell names by its `column` a resource that the player can own."""
    def rule(cell, content):
        for row in content.rows("resource"):
            if row[column] == cell and row["key"].startswith("totem_"):
                return f'the wallet has no place for "{row["key"]}"'
        return refers("resource", column)(cell, content)
    return rule


def kind_first_reward(cell, content):
    """A reward of the season pass or the chain package, such as gem_100 or part_epic_2."""
    key, _, number = cell.rpartition("_")
    if count(number, content):
        return f'"{cell}" must end with "_" and a count'
    kind, _, grade = key.partition("_")
    if kind in ("part", "magicstone", "tower"):
        return one_of(*GRADES)(grade, content)
    if kind in ("stone", "gem", "box"):
        return refers("resource", "key")(key, content)
    return f'"{cell}" gives nothing: start it with stone, gem, box, part, magicstone or tower'


WHOLE_REWARDS = (
    "part", "part_unique", "part_epic", "part_legend", "part_special", "magicstone",
    "magicstone_unique", "magicstone_epic", "magicstone_legend", "magicstone_special", "unit",
    "unit_rare", "unit_unique", "unit_epic", "unit_legend", "removead", "speed3x",
    "box_supply_large",
)


def reward_code(cell, content):
    """A reward of the shop and of products, such as gem_200, box_unit_2 or part_epic."""
    if cell in WHOLE_REWARDS:
        return None
    if cell.startswith("resource_"):  # resource_<id>, and an amount when it isn't 1
        _, resource, *amounts = cell.split("_")
        return gift("id")(resource, content) or next(filter(None, (count(each, content) for each in amounts)), None)
    key, _, number = cell.rpartition("_")
    if count(number, content):
        return f'"{cell}" must end with "_" and a count'
    if key in ("unit", "part", "magicstone", "element"):
        return None
    if key.startswith("box_") or key in ("gem", "diamond", "stone_death", "stone_energy"):
        return refers("resource", "key")(key, content)
    return f'"{cell}" gives nothing: write other resources as resource_<id>_<count>'


def quest_reward(cell, content):
    kind, _, resource = cell.partition("_")
    if kind != "resource":
        return f'"{cell}" must be "resource_" and a resource id'
    return gift("id")(resource, content)
