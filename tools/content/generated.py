"""Sheets that follow from formulas, so that nobody writes or stores their rows."""

from . import balance
from .rules import STATS
from .sources import Row
from .stages import Folk, boss_stages, endless_stage, normal_stages, test_stage

# What each stat is good for, in the order of STATS.
FIRST_STAT_DESC = 25100
# "Move speed ##%": the names of the stats that no part raises. Whoever shows them puts the sign there.
OTHER_WORDS = {"move_speed": 30315, "hit_radius": 30316}


GENERATED = ("config", "magicstone_slot_upgrade_price", "wave_test", "wave_tiny", "wave_boss", "wave_infinite")


def add_generated(tables, chapters):
    """Adds the generated sheets, and the generated rows and cells of others, to `tables`."""
    folk = Folk(tables["enemy"])
    generated = (
        ({"key": key, "value": value} for key, value in balance.CONFIG.items()), slot_prices(),
        test_stage(), normal_stages(chapters, folk), boss_stages(chapters, folk),
        endless_stage(chapters) if chapters else (),
    )
    for name, cells_of_rows in zip(GENERATED, generated):
        tables[name] = rows(name, cells_of_rows)
    tables["upgrade"] += rows("upgrade", owned_upgrades(words_of_items(tables["upgrade"])))
    fill_products(tables["product"], tables["shop"])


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


def fill_products(products, shop):
    """What is paid with real money is given by its product, and shown by the shop, whose row says what it is."""
    cells = {f"shop_{row['id']}": row for row in shop if row["price_type"] == "iap"}
    for product in products:
        if product["id"] in cells and not product["reward_0"]:
            product |= {f"reward_{number}": code for number, code in enumerate(goods_of(cells[product["id"]]))}


def goods_of(cell):
    return [cell[column] for column in ("reward", "reward_1", "reward_2", "reward_3") if cell[column]]


def slot_prices():
    for level in range(balance.SLOT_LEVELS):
        element, magicscroll = balance.slot_price(level)
        yield {"id": level, "element": element, "magicscroll": magicscroll}


def words_of_items(upgrades):
    """The text by which parts name each stat: what a tower's grades give is read beside it."""
    return OTHER_WORDS | {row["stat_key"]: row["label_name_id"] for row in upgrades if row["key"].startswith("part_")}


def owned_upgrades(words):
    """What levels (atk_level) and grades (atk_grade_1 to atk_grade_6) give."""
    for number, (stat, percent) in enumerate(balance.LEVEL_BONUS.items()):
        yield owned_upgrade(1000 + number, f"{stat}_level", stat, percent, words)
    for number, stat in enumerate(balance.GRADE_BONUS, 1):
        for grade in range(1, 7):
            yield owned_upgrade(1000 + 10 * number + grade, f"{stat}_grade_{grade}", stat,
                                balance.grade_bonus(stat, grade), words)


def owned_upgrade(upgrade_id, key, stat, percent, words):
    return {"id": upgrade_id, "use": 1, "key": key, "stat_key": stat,
            "stat_amount": f"{percent:g}%", "price": "",
            "label_name_id": words.get(stat, ""),
            "label_desc_id": FIRST_STAT_DESC + STATS.index(stat)}
