"""Offers that nobody should take, since the same price buys more right beside them."""

from collections import Counter

from .generated import goods_of
from .sources import divisor, found_in_code, to_number

# What can be bought as often as one likes. Everything else is there once a day, or for a while.
STANDING = {"1", *map(str, range(10, 16)), *map(str, range(20, 26)), "61", "62", "64", "65", "66"}

PRICES_IN_CODE = "src/core/app/config/config_price.h"
PASS_LEVEL_PRICE = r'PRICE_SEASONPASS_LEVELUP\{"gem", (\d+)\}'


def check_prices(content, problems):
    check_shop(content, problems)
    check_event(content, problems)
    check_pass(content, problems)


def check_shop(content, problems):
    resources = {row["id"]: row["key"] for row in content.rows("resource")}
    products = {row["id"]: row for row in content.rows("product")}
    offers = [(row, *price_of(row, products), counted(goods_of(row), resources)) for row in content.rows("shop")]
    for row, currency, price, goods in offers:
        for other, its_currency, its_price, its_goods in offers:
            if other is row or other["id"] not in STANDING or its_currency != currency or not 0 < its_price <= price:
                continue
            instead = Counter({key: count * int(price // its_price) for key, count in its_goods.items()})
            if goods and goods < instead:
                problems.add(row.at("reward"), f"for the same price, row {other['id']} gives more of all that is in it")


def price_of(row, products):
    if row["price_type"] == "iap":
        return "money", to_number(products.get(f"shop_{row['id']}", {}).get("price_base", ""))
    return row["price_type"], to_number(row["price_amount"])


def counted(codes, resources):
    """Reward codes as counts by resource: gem_500, resource_7_10; a box that is opened at once is a box, too."""
    goods = Counter()
    for code in codes:
        key, _, count = code.rpartition("_")
        if code.startswith("resource_"):
            _, resource, *amount = code.split("_")
            key, count = resources.get(resource, resource), (amount or ["1"])[0]
        elif not count.isdecimal():
            key, count = (f"box_{code}" if f"box_{code}" in resources.values() else code), "1"
        goods[key] += int(to_number(count))
    return goods


def check_event(content, problems):
    """The stall of an event sells gems, too: no box may cost more there than the gems that buy it in the shop."""
    resources = {row["id"]: row["key"] for row in content.rows("resource")}
    in_shop = {tuple(counted(goods_of(row), resources).items()): to_number(row["price_amount"])
               for row in content.rows("shop") if row["price_type"] == "gem" and row["id"] in STANDING}
    stall = content.rows("routine_event")
    gems = [to_number(row["reward_amount"]) / divisor(row["price"]) for row in stall if row["reward_key"] == "gem"]
    for row in stall:
        price = in_shop.get(((row["reward_key"], 1),))
        if gems and price and to_number(row["price"]) * max(gems) > price * to_number(row["reward_amount"]):
            problems.add(row.at("price"), "the gems that the same stall gives for it buy more in the shop")


def check_pass(content, problems):
    """Who is in a hurry buys levels of the season pass for gems."""
    found = found_in_code(content.root / PRICES_IN_CODE, PASS_LEVEL_PRICE, "the price of a level of the season pass",
                          problems)
    price = int(found[0]) if found else 0
    for row in content.rows("pass"):
        for column in ("reward_0", "reward_1"):
            key, _, count = row[column].rpartition("_")
            if key == "gem" and to_number(count) < price:
                problems.add(row.at(column), f"a level costs {price} gems: give more of them, or something else")
