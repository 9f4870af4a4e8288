"""Finds what is wrong with the content before a player does."""

import json
import re

from .access_rules import check_access_rules
from .assets import check_assets, check_owned
from .battle_checks import check_battle
from .bonuses import check_bonuses, check_skills, check_speed, check_steps, check_upgrades
from .circles import check_circles
from .generated import goods_of
from .maps.stages import check_stage_maps
from .named_in_code import check_named_in_code, check_texts_in_code
from .prices import check_prices
from .rules import unreadable, whole
from .sheets import CHAPTERS, NOTICES, SHEETS
from .sources import files, found_in_code, to_number
from .texts import check_languages
from .worth import check_worth

TEXT_NAME = re.compile(r"[a-z][A-Za-z0-9]*")
TEXT_IN_TEMPLATE = re.compile(r'\btext="([^"]+)"')

# What the starter pack and the second row of the season pass give.
GOODS_IN_CODE = ("70", "seasonpass")

# Each advert of this offer has a gift of its own.
ADVERT_SERIES, GIFTS_OF_SERIES = "4", ("reward", "reward_1", "reward_2")

# Says by which key the store sells a row of the shop, and the number of that row.
STORE_SHELVES = "src/screens/shop/store/iap_store.cpp"

# Says which version of the app is being built.
VERSION = "CMakeLists.txt"

CONFIGURATION = {
    "VERSION_MIN": float, "VERSION_COUPON": float, "UPLOAD_DELAY_SEC": float,
    "STAGE_MINI_MAX": float, "STAGE_BOSS_MAX": float, "IS_BREAKTIME": bool,
    "IS_KICK_USERS_ALL": bool, "IS_NOTICE": bool, "USER_SERVER_FREE": list, "URL_SHEET": str,
    "URL_EMAIL": str, "URL_PRIVACY_EN": str, "URL_PRIVACY_KR": str, "URL_TERM_EN": str,
    "URL_TERM_KR": str,
}


def check(content, problems):
    check_sheet(CHAPTERS, content.chapters, content, problems)
    check_sheet(NOTICES, content.notices, content, problems)
    for name, rows in content.tables.items():
        check_sheet(SHEETS[name], rows, content, problems)
    check_sales(content, problems)
    check_yield(content, problems)
    check_store(content, problems)
    check_prices(content, problems)
    check_worth(content, problems)
    check_circles(content, problems)
    check_assets(content, problems)
    check_owned(content, problems)
    check_named_in_code(content, problems)
    check_battle(content, problems)
    check_stage_maps(content, problems)
    check_bonuses(content, problems)
    check_steps(content, problems)
    check_skills(content, problems)
    check_speed(content, problems)
    check_upgrades(content, problems)
    check_texts(content, problems)
    check_system_texts(content, problems)
    check_page_words(content, problems)
    check_text_names(content, problems)
    check_texts_in_code(content, problems)
    check_named_texts("build_flags.json", content.build_flags, content, problems)
    check_named_texts("build_flags_test.json", content.test_flags, content, problems)
    check_named_texts("addresses.json", content.addresses, content, problems)
    check_configurations(content, problems)
    check_access_rules(content, problems)


def check_sheet(sheet, rows, content, problems):
    check_unique(rows, (sheet.key, *sheet.unique), problems)
    if sheet.climbed:
        check_climbed(rows, problems)
    for row in rows:
        if sheet.rows_need_use and not row["use"]:
            continue  # the game skips such a row
        for column, rule in sheet.columns.items():
            cell = row[column]
            if cell or getattr(rule, "needed", False):
                if wrong := unreadable(cell) or rule(cell, content):
                    problems.add(row.at(column), wrong)


def check_unique(rows, columns, problems):
    for column in columns:
        first = {}
        for row in rows:
            if row[column] in first:
                problems.add(row.at(column),
                             f'"{row[column]}" stands already in {first[row[column]].place}')
            first.setdefault(row[column], row)


def check_climbed(rows, problems):
    """Players stay for ever below a step that isn't there."""
    for number, row in enumerate(rows):
        if row["id"] != str(number):
            problems.add(row.at("id"), f'must be "{number}": players climb these rows one by one, from 0')
            break  # all others follow from it


def check_sales(content, problems):
    """To the game an empty or misspelt cell is 0: somebody would pay for nothing, or pay nothing."""
    for sheet, goods in (("shop", "reward"), ("product", "reward_0"), ("chainpack", "reward_0")):
        for row in content.rows(sheet):
            price = row["price_amount"]
            if row["price_type"] in ("gem", "diamond") and not (price.isdecimal() and int(price)):
                problems.add(row.at("price_amount"), f'"{price}" is no price')
            is_advert = sheet == "product" and row["price_type"] == "ad"
            if not row[goods] and not is_advert and row["id"] not in GOODS_IN_CODE:
                problems.add(row.at(goods), "must not be empty: nobody would get anything")
            if row["price_type"] in ("free", "ad") and to_number(price):
                problems.add(row.at("price_type"), f'"{row["price_type"]}" and a price of {price} don\'t go together')
    for row in content.rows("shop"):
        for column in GIFTS_OF_SERIES:
            if row["id"] == ADVERT_SERIES and not row[column]:
                problems.add(row.at(column), "must not be empty: each of the three adverts has its gift")


def check_yield(content, problems):
    """What opening a box and melting a material need, lest they are used up for nothing."""
    for row in content.rows("resource"):
        for column in {"box": ["result_amount"], "material": ["fusion_price", "result_amount"]}.get(row["type"], ()):
            if to_number(row[column].split("~")[0]) == 0:
                problems.add(row.at(column), "must be more than 0, or it is used up for nothing")
        if row["type"] == "material" and not row["fusion_result"]:
            problems.add(row.at("fusion_result"), "must not be empty, or it is used up for nothing")


def check_store(content, problems):
    """What is paid with real money: two tables and the store speak of it."""
    products = {row["id"]: row for row in content.rows("product")}
    shelves = {number: key for key, number in found_in_code(
        content.root / STORE_SHELVES, r'{"(\w+)", "[\w.]+", (\d+)}', "what the store sells", problems)}
    for row in content.rows("shop"):
        if row["price_type"] == "iap" and row["price_amount"] != shelves.get(row["id"]):
            problems.add(row.at("price_amount"), f'{STORE_SHELVES} doesn\'t sell this row as "{row["price_amount"]}"')
        product = products.get(f"shop_{row['id']}")
        if row["price_type"] != "iap" or not product:
            continue
        given = [product[f"reward_{number}"] for number in range(7) if product[f"reward_{number}"]]
        if given != goods_of(row):
            problems.add(product.at("reward_0"), f"leave it empty: the goods stand in {row.place}")
    store = content.server["store"]
    prices = {row["code"]: row["price_base"] for row in products.values()}
    for offer in store["products"]:
        if prices.get(offer["id"]) not in store["prices"]:
            problems.add(content.root / "hosted/server/store.json",
                         f'the price_base of "{offer["id"]}" in product.csv is none of its "prices"')


def check_texts(content, problems):
    for row in content.notices:
        check_languages(row, problems)
    for rows, key in ((content.texts, "key"), (content.system_texts, "id")):
        check_unique(rows, (key,), problems)
        for row in rows:
            if wrong := unreadable(row[key]) or whole(row[key], content):
                problems.add(row.at(key), wrong)
            check_languages(row, problems)


def check_system_texts(content, problems):
    """Texts inside the app name the label of their button by its id."""
    ids = {row["id"] for row in content.system_texts}
    for row in content.system_texts:
        if row["btn_id"] and row["btn_id"] not in ids:
            problems.add(row.at("btn_id"), f'there is no row "{row["btn_id"]}"')


def check_page_words(content, problems):
    """The services' own pages speak every language, too."""
    check_unique(content.page_words, ("english",), problems)
    for row in content.page_words:
        check_languages(row, problems)
    known = {row["english"] for row in content.page_words}
    shown = [(path, text) for path in files(content.root / "assets/templates/services", "*.xml")
             for text in TEXT_IN_TEMPLATE.findall(path.read_text("utf-8"))]
    for file, part, field in (("store", "products", "name"), ("adverts", "adverts", "text")):
        path = content.root / f"hosted/server/{file}.json"
        shown += [(path, entry[field]) for entry in content.server[file][part]]
    for path, text in shown:
        if text not in known:
            problems.add(path, f'"{text}" is missing in words.csv')


def check_named_texts(name, text, content, problems):
    """Settings packed into the app: an object whose every value is a text."""
    if not text:
        return
    place = content.root / "assets/texts" / name
    try:
        settings = json.loads(text)
    except ValueError as error:
        problems.add(place, f"not valid JSON: {error}")
        return
    for key, value in settings.items():
        if not isinstance(value, str):
            problems.add(place, f'{key} must be a text like "true"')


def check_text_names(content, problems):
    named = [row for row in content.texts if "name" in row]
    check_unique(named, ("name",), problems)
    for row in named:
        if not TEXT_NAME.fullmatch(row["name"]):
            problems.add(row.at("name"), f'"{row["name"]}" is no name like "tryAgainLater"')


def check_configurations(content, problems):
    """A value of the wrong kind would keep every player out of the game, and so would a version that nobody has."""
    found = found_in_code(content.root / VERSION, r"^project\(.* VERSION ([\d.]+)", "the app's version", problems)
    version = to_number(found[0]) if found else float("inf")
    for name, text in content.configurations.items():
        if not text:
            continue
        place = content.root / "hosted/config" / f"{name}.json"
        try:
            fields = json.loads(text)
        except ValueError as error:
            problems.add(place, f"not valid JSON: {error}")
            continue
        for field, kind in CONFIGURATION.items():
            value = fields.get(field)
            if kind is float and isinstance(value, int) and not isinstance(value, bool):
                value = float(value)
            if not isinstance(value, kind):
                problems.add(place, f"{field} must be a {kind.__name__}, not {value!r}")
            elif field == "VERSION_MIN" and value > version:
                problems.add(place, f"{field} must not be above {version:g}, the version in {VERSION}")
        for field, sheet in (("STAGE_MINI_MAX", "wave_tiny"), ("STAGE_BOSS_MAX", "wave_boss")):
            stages = len(content.tables.get(sheet, []))
            if fields.get(field) != stages:
                problems.add(place, f"{field} must be {stages}, the number of stages")
