"""Rows that the game's code asks for by id or key. The sheets may have more, but never fewer."""

import re

from .rules import ELEMENTS, GRADES
from .sources import files, found_in_code

# Says by id what each tower does, a line a tower.
TOWER_KINDS = "src/field/towers/TowerBehaviour_kinds.cpp"
LIFE_TOWER_IDS = (100, 101, 102, 103)
TOWER_KEYS = {1: "lightwatch", 2: "lifecrystal", 5: "seekerseye", 7: "cannon", 8: "fireball",
              11: "balloonbomb", 16: "portal"}

# Says by id what is special about an offer of the shop, a row an offer.
SHOP_OFFERS = "src/screens/shop/offers/ShopOffer.cpp"

# The first step of each topic of the tutorial, a line a topic.
TOPICS = "src/core/data/progress/topic.h"

# Enemies with a trick of their own, and those that a "random" spawn draws from.
ENEMY_IDS = (*range(18), 19, 20, 27, 34, 35, *range(100, 124), 125, 129, 133)
ENEMY_KEYS = ("worm", "ninja", "crazybeard", "chickenegg", "ostrichegg", "dinosauregg")

RESOURCE_IDS = {
    1: "gem", 2: "stone_energy", 30: "box_powder", 31: "box_element", 32: "box_gem", 35: "box_unit",
    36: "box_artifact", 39: "box_part", 40: "box_magicstone", 42: "box_magicstone_special",
    43: "box_part_special", 44: "box_magicscroll", 101: "element_fire", 102: "element_spirit",
    103: "element_air", 104: "element_ice", 105: "element_light", 106: "element_nature",
    107: "magicscroll",
}
RESOURCE_KEYS = (
    "diamond", "stone_death", "stone_spirit", "stone_unique", "sweep", "bone", "wood", "metal",
    "box_element_large", "box_supply_large",
    *(f"box_{kind}_{grade}" for kind in ("unit", "part", "magicstone") for grade in ("epic", "legend", "mythic")),
    "removead", "speed3x", "package_2", "season_pass_1", "starter_pack", "STARTERPACK",
    *(f"box_element_{element}" for element in ELEMENTS), *(f"totem_{grade}" for grade in GRADES),
    *(f"currency_event_{season}" for season in range(1, 5)),
)

PRODUCT_IDS = (
    "seasonpass", *(f"shop_{number}" for number in (0, 2, *range(9, 16))),
    *(f"condition_box_{kind}" for kind in ("unit", "part", "magicstone")),
    *(f"condition_box_element_{element}" for element in ELEMENTS),
)

# Players keep by these how far their research at the life tower is.
RESEARCH = ("hp", "atk", "critical_rate", "produce_life", "hpdown_enhance", "enemyslow_enhance")

NEEDED = (
    ("unit", "id", LIFE_TOWER_IDS), ("enemy", "id", ENEMY_IDS), ("enemy", "enemy_key", ENEMY_KEYS),
    ("resource", "key", RESOURCE_KEYS), ("product", "id", PRODUCT_IDS),
    ("rank", "channel", (0,)), ("skill", "skill_key", ("toweratk_0",)),
    ("enhance", "stat_key", RESEARCH), ("routine_event_quest", "season", range(1, 5)),
)
TEXT_IN_CODE = re.compile(r"(?<![\w:])text::(\w+)")
PAIRED = (("unit", "tower_key", TOWER_KEYS), ("resource", "key", RESOURCE_IDS))


def check_texts_in_code(content, problems):
    names = {row.get("name") for row in content.texts}
    asked = {name for ending in ("h", "cpp") for path in files(content.root / "src", f"**/*.{ending}")
             for name in TEXT_IN_CODE.findall(path.read_text("utf-8"))}
    for name in sorted(asked - names):
        problems.add(content.root / "hosted/texts", f'the game needs a text with the name "{name}"')


def check_named_in_code(content, problems):
    def miss(sheet, what):
        problems.add(content.root / "hosted/tables" / f"{sheet}.csv", f"the game needs a row with {what}")

    towers_in_code = found_in_code(content.root / TOWER_KINDS, r"case (\d+):", "the ids of towers", problems)
    for tower in content.rows("unit"):
        if tower["type"] != "lifetower" and tower["id"] not in towers_in_code:
            problems.add(tower.place, f"no line of {TOWER_KINDS} says what this tower does")

    offers_in_code = found_in_code(content.root / SHOP_OFFERS, r"^    {(\d+),", "the ids of offers", problems)
    topics_in_code = found_in_code(content.root / TOPICS, r"= (\d+),", "the first steps of hints", problems)
    for sheet, column, values in (*NEEDED, ("unit", "id", towers_in_code), ("shop", "id", offers_in_code),
                                  ("tutorial", "id", topics_in_code)):
        for value in values:
            if str(value) not in content.column(sheet, column):
                miss(sheet, f'the {column} "{value}"')
    for sheet, column, keys in PAIRED:
        found = {row["id"]: row[column] for row in content.rows(sheet)}
        for row_id, key in keys.items():
            if found.get(str(row_id)) != key:
                miss(sheet, f'the id {row_id} and the {column} "{key}"')
