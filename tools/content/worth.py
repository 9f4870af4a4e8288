"""What things are worth, and offers whose price is far from it: mostly a slip of the pen."""

from .prices import counted
from .rules import ELEMENTS
from .sources import found_in_code, to_number

# In gems. Whatever is for sale stands here.
WORTH = {
    "gem": 1, "diamond": 10,
    "iap": 1000,            # a US dollar
    "currency_event": 5,    # snow crystals, petals, seashells, chestnuts
    "stone_death": 10, "stone_energy": 50, "stone_unique": 75, "sweep": 150,
    "removead": 10000, "speed3x": 10000,

    # Boxes, and what is in them: an epic tower is worth as much as its box.
    "unit": 300, "unit_rare": 600, "unit_unique": 3000, "unit_epic": 5000, "unit_legend": 20000,
    # An epic part or stone takes about so many gems' worth of ordinary boxes, merged.
    "part": 200, "part_special": 1500, "part_epic": 3000,
    "magicstone": 200, "magicstone_special": 1500, "magicstone_epic": 4000,
    "artifact": 1500,
    "box_magicscroll": 60, "box_element": 60, "box_element_large": 280,
    **{f"box_element_{element}": 60 for element in ELEMENTS},
    "box_supply_large": 4500,
}

# How many times its price an offer may be worth. A price can move by half, but not by a digit.
USUAL = 0.5, 9
LITTLE = 0.3, 4         # the stall of an event, and what the 30-day package gives at once
THIRTY_DAYS = 4, 40     # the same package with its presents, which are for those who come every day

REWARDS_IN_CODE = "src/core/app/config/config_reward.h"
DAYS, PRESENT = r"package_2_days = (\d+)", r"package_2_daily_reward_(\w+?)(?:_count)? = (\d+)"


def check_worth(content, problems):
    resources = {row["id"]: row["key"] for row in content.rows("resource")}
    for row, column, currency, codes, (least, most) in offers(content, problems):
        price = to_number(row[column]) * WORTH.get(currency, 0)
        if not price or not codes:
            continue
        goods = counted(codes, resources)
        if unknown := [key for key in goods if not worth_of(key)]:
            problems.add(row.place, f"tools/content/worth.py must say what {', '.join(unknown)} is worth")
            continue
        times = sum(worth_of(key) * count for key, count in goods.items()) / price
        if not least <= times <= most:
            problems.add(row.at(column), f"one gets {times:.2g} times as much as one pays, not {least} to {most} times")
        elif row.get("value") and abs(to_number(row["value"]) - times) > 0.01:
            problems.add(row.at("value"), f"must be {times:.2f}: so many times its price is what one gets")


def offers(content, problems):
    """Whatever has a price: its row, the column and the currency of the price, the codes of what it gives, and how many
    times its price that may be worth."""
    for sheet in ("shop", "product", "chainpack"):
        for row in content.rows(sheet):
            codes = [cell for column, cell in row.items() if column.startswith("reward") and cell]
            column = "price_base" if row.get("price_base") else "price_amount"
            is_thirty_days = row["id"] == "shop_9"
            if is_thirty_days:
                yield row, column, row["price_type"], codes + presents(content, problems), THIRTY_DAYS
            yield row, column, row["price_type"], codes, LITTLE if is_thirty_days else USUAL
    for row in content.rows("routine_event"):
        yield row, "price", "currency_event", [f"{row['reward_key']}_{row['reward_amount']}"], LITTLE


def presents(content, problems):
    """What the 30-day package brings after the purchase."""
    path = content.root / REWARDS_IN_CODE
    days = found_in_code(path, DAYS, "the days of the 30-day package", problems)
    goods = found_in_code(path, PRESENT, "its daily presents", problems)
    return [f"{key}_{int(count) * int(days[0])}" for key, count in goods if days]


def worth_of(key):
    return WORTH.get(key) or WORTH.get(key.removeprefix("box_").replace("tower", "unit"))
