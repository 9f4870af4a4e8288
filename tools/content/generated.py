"""Sheets that follow from formulas, so that nobody writes or stores their rows."""

from . import balance
from .rules import STATS
from .sources import Row
from .stages import boss_stages, crowd_weight, endless_stage, normal_stages, test_stage

# Texts about each stat, in the order of STATS: "Attack ##%" and what that is good for.
FIRST_STAT_NAME = 25000
FIRST_STAT_DESC = 25100


def add_generated(tables, chapters):
    """Adds the generated sheets, and the generated rows of the upgrade sheet, to `tables`."""
    generated = {
        "config": ({"key": key, "value": value} for key, value in balance.CONFIG.items()),
        "magicstone_slot_upgrade_price": slot_prices(),
        "wave_test": test_stage(),
    }
    if chapters:
        crowd = crowd_weight(tables.get("enemy", []))
        generated |= {
            "wave_tiny": normal_stages(chapters, crowd),
            "wave_boss": boss_stages(chapters, crowd),
            "wave_infinite": endless_stage(chapters),
        }
    for name, cells_of_rows in generated.items():
        tables[name] = rows(name, cells_of_rows)
    if "upgrade" in tables:
        tables["upgrade"] += rows("upgrade", owned_upgrades(words_of_items(tables["upgrade"])))


def rows(sheet, cells_of_rows):
    made = []
    for cells in cells_of_rows:
        texts = {column: as_cell(cell) for column, cell in cells.items()}
        made.append(Row(texts, f'generated row {next(iter(texts.values()))} of "{sheet}"'))
    return made


def as_cell(value):
    if isinstance(value, (list, tuple)):
        return ",".join(map(str, value))
    return f"{value:g}" if isinstance(value, float) else str(value)


def slot_prices():
    for level in range(50):
        element, magicscroll = balance.slot_price(level)
        yield {"id": level, "element": element, "magicscroll": magicscroll}


def words_of_items(upgrades):
    """The text by which parts name each stat: what a tower's grades give is read beside it."""
    return {row["stat_key"]: row["label_name_id"] for row in upgrades if row["key"].startswith("part_")}


def owned_upgrades(words):
    """What levels (atk_level) and grades (atk_grade_1 to atk_grade_6) give."""
    for number, (stat, percent) in enumerate(balance.LEVEL_BONUS.items()):
        yield owned_upgrade(1000 + number, f"{stat}_level", stat, percent, words)
    for number, stat in enumerate(balance.GRADE_BONUS, 1):
        for grade in range(1, 7):
            yield owned_upgrade(1000 + 10 * number + grade, f"{stat}_grade_{grade}", stat,
                                balance.grade_bonus(stat, grade), words)


def owned_upgrade(upgrade_id, key, stat, percent, words):
    text = STATS.index(stat)
    return {"id": upgrade_id, "use": 1, "key": key, "stat_key": stat,
            "stat_amount": f"{percent:g}%", "price": "",
            "label_name_id": words.get(stat, FIRST_STAT_NAME + text),
            "label_desc_id": FIRST_STAT_DESC + text}
