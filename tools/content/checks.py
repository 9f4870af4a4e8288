"""Finds what is wrong with the content before a player does."""

import json
import re

from .bonuses import check_speed
from .sheets import CHAPTERS, SHEETS
from .sources import files
from .texts import check_languages

# A text that code asks for by number; a missing one stops the game with an error.
TEXT_IN_CODE = re.compile(r"\bstrUI\(\s*(\d+)\s*\)")

CONFIGURATION = {
    "VERSION_MIN": float, "VERSION_COUPON": float, "UPLOAD_DELAY_SEC": float,
    "STAGE_MINI_MAX": float, "STAGE_BOSS_MAX": float, "IS_BREAKTIME": bool,
    "IS_KICK_USERS_ALL": bool, "IS_NOTICE": bool, "USER_SERVER_FREE": list, "URL_SHEET": str,
    "URL_EMAIL": str, "URL_PRIVACY_EN": str, "URL_PRIVACY_KR": str, "URL_TERM_EN": str,
    "URL_TERM_KR": str,
}


def check(content, problems, pictures=False):
    check_sheet(CHAPTERS, content.chapters, content, problems)
    for name, rows in content.tables.items():
        check_sheet(SHEETS[name], rows, content, problems)
        for row in rows:
            for check_row in ROW_CHECKS.get(name, ()):
                check_row(row, content, problems)
        if pictures:
            check_pictures(SHEETS[name], rows, content, problems)
    check_speed(content, problems)
    check_texts(content, problems)
    check_system_texts(content, problems)
    check_texts_in_code(content, problems)
    check_build_flags(content, problems)
    check_configurations(content, problems)


def check_sheet(sheet, rows, content, problems):
    check_unique(rows, (sheet.key, *sheet.unique), problems)
    for row in rows:
        if sheet.rows_need_use and not row["use"]:
            continue  # the game skips such a row
        for column, rule in sheet.columns.items():
            cell = row[column]
            if cell or getattr(rule, "needed", False):
                if wrong := rule(cell, content):
                    problems.add(row.at(column), wrong)


def check_unique(rows, columns, problems):
    for column in columns:
        first = {}
        for row in rows:
            if row[column] in first:
                problems.add(row.at(column),
                             f'"{row[column]}" stands already in {first[row[column]].place}')
            first.setdefault(row[column], row)


def check_pictures(sheet, rows, content, problems):
    for row in rows:
        for pattern in sheet.pictures:
            picture = content.root / "assets/pictures" / (pattern.format(**row) + ".svg")
            if not picture.exists():
                problems.add(row.place, f"the picture {picture} is missing")


def check_texts(content, problems):
    for rows, key in ((content.texts, "key"), (content.notices, "id"), (content.system_texts, "id")):
        check_unique(rows, (key,), problems)
        for row in rows:
            if not row[key].isdigit():
                problems.add(row.at(key), f'"{row[key]}" is no whole number')
            check_languages(row, problems)


def check_system_texts(content, problems):
    """Texts inside the app name the label of their button by its id."""
    ids = {row["id"] for row in content.system_texts}
    for row in content.system_texts:
        if row["btn_id"] and row["btn_id"] not in ids:
            problems.add(row.at("btn_id"), f'there is no row "{row["btn_id"]}"')


def check_build_flags(content, problems):
    if not content.build_flags:
        return
    place = content.root / "assets/texts/build_flags.json"
    try:
        flags = json.loads(content.build_flags)
    except ValueError as error:
        problems.add(place, f"not valid JSON: {error}")
        return
    for name, value in flags.items():
        if not isinstance(value, str):
            problems.add(place, f'{name} must be a text like "true"')


def check_texts_in_code(content, problems):
    for path in files(content.root / "src", "**/*.cpp"):
        for text_id in TEXT_IN_CODE.findall(path.read_text("utf-8", errors="replace")):
            if int(text_id) not in content.text_ids:
                if wrong := content.missing_text(int(text_id)):
                    problems.add(path, wrong)


def check_configurations(content, problems):
    """A value of the wrong kind would keep every player out of the game."""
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
        for field, sheet in (("STAGE_MINI_MAX", "wave_tiny"), ("STAGE_BOSS_MAX", "wave_boss")):
            if fields.get(field) != len(content.tables[sheet]):
                problems.add(place, f"{field} must be {len(content.tables[sheet])}, "
                                    "the number of stages")


def check_fixed_enemies(row, content, problems):
    lists = ("fixed_wave", "fixed_enemy", "fixed_count")
    # The endless mode has no list of waves: its 40 entries stand for waves 5, 10 … 200.
    lengths = [len(list_items(row[column])) if column in row else 40 for column in lists]
    if len(set(lengths)) > 1:
        problems.add(row.place, f"{', '.join(lists)} have {', '.join(map(str, lengths))} entries")


def list_items(cell):
    return cell.split(",") if cell else []


def check_upgrade_slots(row, content, problems):
    """Two slots that change the same stat would undo each other's purchase."""
    stats = {upgrade["key"]: upgrade["stat_key"] for upgrade in content.tables.get("upgrade", [])}
    slots = [f"upgrade_{slot}" for slot in range(3) if row[f"upgrade_{slot}"]]
    changed = [stats.get(row[slot], slot) for slot in slots]
    if len(set(changed)) < len(changed):
        problems.add(row.place, f"two upgrade slots change the same stat: {', '.join(changed)}")
    for slot in slots:
        price, most = row[f"price_{slot}"], row[slot.replace("_", "_max_")]
        if not price.isdigit() or int(price) > 10:
            problems.add(row.at(f"price_{slot}"), "a player never has more than 10 tower points")
        if not most.isdigit() or not 1 <= int(most) <= 7:
            problems.add(row.place, f"{slot} must be for sale 1 to 7 times, not {most or 'never'}")


def check_tower(row, content, problems):
    if row["type"] == "lifetower":
        return
    if not row["limit_install"].isdigit() or int(row["limit_install"]) < 1:
        problems.add(row.at("limit_install"), "the draft never offers a tower without cards")
    for grade in range(1, 7):
        if not row[f"grade_{grade}"]:
            problems.add(row.at(f"grade_{grade}"), "must not be empty")


WAVE_CHECKS = (check_fixed_enemies,)
ROW_CHECKS = {
    "wave_infinite": WAVE_CHECKS, "wave_test": WAVE_CHECKS, "wave_tiny": WAVE_CHECKS,
    "wave_boss": WAVE_CHECKS, "unit": (check_tower, check_upgrade_slots),
}
