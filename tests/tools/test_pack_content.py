"""The content packer must name every mistake that a designer can make, and where it is."""

import base64
import csv
import gzip
import json
import os
import shutil
import subprocess
import sys
import tempfile
import unittest
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
sys.path.insert(0, str(ROOT / "tools"))

from content import balance  # noqa: E402
from content.checks import check  # noqa: E402
from content.content import Content  # noqa: E402
from content.output import TABLE_VERSION, table_file, write, write_text_names  # noqa: E402
from content.sheets import SHEETS  # noqa: E402
from content.sources import Problems, read_csv, to_number  # noqa: E402
from content.stages import Folk, normal_stages  # noqa: E402
from content.worth import WORTH, check_worth, offers  # noqa: E402

# sheet, column, a wrong cell for its first row, and what the message must say
MISTAKES = (
    ("unit", "grade_2", "atk_grade_9", 'has the key "atk_grade_9"'),
    ("unit", "label_name_id", "19999", "no text 19999"),
    ("unit", "upgrade_1", "atk_up", "change the same stat"),
    ("unit", "price_upgrade_0", "11", "never has more than 10"),
    ("unit", "limit_install", "", "the draft never offers"),
    ("upgrade", "stat_key", "atack", '"atack" is none of'),
    ("unit", "tower_key", "epic", "another meaning"),
    ("unit", "tower_key", "cross", 'a part of the key "crossbow"'),
    ("enemy", "enemy_key", "big_lug", 'must do without "_"'),
    ("enemy", "id", "1", "stands already in"),
    ("enemy", "spawn_die", "scamp", "needs an enemy and a count"),
    ("enemy", "resist", "0_half", "neither a number nor a percentage"),
    ("enemy", "hp_weight", "3", "is called 29014"),
    ("enemy", "phase", "1", "the game does nothing with it"),
    ("enemy", "skill", "hero_atk_0", "the game does nothing with it"),
    ("part", "target_tower_key", "arrow, cannon", "commas without blanks"),
    ("part", "grade_6", "", "must not be empty"),
    ("wave_tiny", "fixed_count", "1,2", "have 4, 4, 2 entries"),
    ("wave_infinite", "fixed_enemy", "0,1", "have 40, 2, 40 entries"),
    ("pass", "reward_0", "gold_5", '"gold_5" gives nothing'),
    ("quest", "reward", "resource_98765", 'has the id "98765"'),
    ("quest", "reward", "resource_121", 'no place for "totem_common"'),
    ("shop", "reward_1", "resource_127_2", 'no place for "totem_supreme"'),
    ("routine_event", "reward_key", "totem_rare", 'no place for "totem_rare"'),
    ("skill", "amount", "a lot", "neither a number nor a percentage"),
    ("unit", "grade_2", "ice_grade_2", "raises ice, which no tower that it helps has"),
    ("part", "stat_key", "splash_radius", "raises splash_radius, which no tower"),
    ("part", "stat_key", "cool_install", "arming time longer"),
    ("magicstone", "stat_key", "bullet_speed", "a quicker fireball"),
    ("wave_tiny", "fixed_wave", "99", "one that never comes"),
    ("shop", "reward", "sweep_5", '"sweep_5" gives nothing'),
    ("shop", "price_type", "gem", '"removead" is no price'),
    ("shop", "reward", "speed3x", "leave it empty: the goods stand in"),
    ("resource", "result_amount", "7~3", "nor a range"),
    ("rank", "date", "2025.2.30", "is no date"),
    ("unit", "atk", "-10", '"-10" is no number of 0 or more'),
    ("unit", "atk_cool", "0", "needs a pause of more than 0"),
    ("unit", "crit_chance", "8", '"8" is not between 0% and 100%'),
    ("enemy", "cool_atk", "0", "must be more than 0"),
    ("quest", "progress_max", "0", "must be more than 0"),
    ("quest", "reward_amount", "２１", "can't read"),
    ("rank", "date", "２０２６.1.1", "can't read"),
    ("routine_event", "price", "123456789", "up to eight digits"),
    ("unit", "target_air", "0", "would count as yes"),
    ("quest", "use", "0", "would count as yes"),
    ("magicstone", "stat_amount", "4", "no share above 0%"),
    ("enhance", "stat_amount", "200%", "no share above 0% and up to 50%"),
)

# language, a wrong text for one that reads "{count} gems" in English, and the message
BAD_TEXTS = (
    ("thai", "", "no text"),
    ("german", "Juwelen", "other placeholders"),
    ("german", "{count} <b>Juwelen", "other tags"),
    ("french", "{count} gemmes Ã©pique", "garbled"),
    ("korean", "{count} \ufffd", "garbled"),
)


class Mistakes(unittest.TestCase):
    @classmethod
    def setUpClass(cls):
        problems = Problems()
        cls.content = Content(ROOT, problems)
        check(cls.content, problems)
        cls.sound = problems.found

    def problems_with(self, row, column, cell):
        """What the check finds once `cell` stands in the row."""
        before, row[column] = row[column], cell
        self.content.column.cache_clear()
        problems = Problems()
        check(self.content, problems)
        row[column] = before
        return problems.found

    def test_our_content_is_sound(self):
        self.assertEqual(self.sound, [])

    def test_a_wrong_cell_is_named(self):
        for sheet, column, cell, message in MISTAKES:
            with self.subTest(sheet=sheet, column=column, cell=cell):
                row = self.content.tables[sheet][0]
                found = self.problems_with(row, column, cell)
                self.assertTrue(any(row.place in line and message in line for line in found), found)

    def test_a_row_that_others_need_is_missed(self):
        cases = (
            ("upgrade", "use", "", 'no row of "upgrade" has the key "atk_up"'),
            ("unit", "use", "", 'the game needs a row with the id "0"'),
            ("resource", "id", "998", 'the game needs a row with the id 1 and the key "gem"'),
            ("part", "use", "", 'no row in use has the id "0", but players may own it'),
        )
        for sheet, column, cell, message in cases:
            with self.subTest(message):
                found = self.problems_with(self.content.tables[sheet][0], column, cell)
                self.assertIn(message, "\n".join(found))

    def test_an_upgrade_that_takes_points_for_nothing_is_named(self):
        cases = (
            ("unit", "swamp", "upgrade_max_0", "4", "does nothing: enemy_slow_amount has reached"),
            ("unit", "arrow", "atk_cool", "0.5", "does nothing: cool_atk has reached"),
            ("upgrade", "temple_speed", "stat_key", "critical_rate", "does nothing: critical_rate has reached"),
            ("unit", "powertemple", "upgrade_max_1", "4", "would never pause"),
            ("unit", "icicle", "upgrade_2", "cool_atk_up", "every other hit is lost"),
        )
        for sheet, key, column, cell, message in cases:
            with self.subTest(key=key, column=column):
                row = next(row for row in self.content.tables[sheet] if key in (row.get("tower_key"), row.get("key")))
                self.assertIn(message, "\n".join(self.problems_with(row, column, cell)))

    def test_an_offer_that_is_a_bad_bargain_is_named(self):
        cases = (
            ("shop", "1", "price_amount", "200", "for the same price, row 1 gives more"),
            ("shop", "14", "reward", "diamond_900", "for the same price, row"),
            ("routine_event", "3", "price", "70", "buy more in the shop"),
            ("pass", "5", "reward_0", "gem_150", "a level costs 500 gems"),
            ("shop", "1", "price_type", "gem", "one gets 20 times as much as one pays"),
            ("chainpack", "11", "price_amount", "60", "one gets 42 times as much as one pays"),
            ("product", "shop_10", "price_base", "9.99", "one gets 0.1 times as much as one pays"),
            ("product", "shop_9", "reward_0", "diamond_50", "one gets 0.05 times as much as one pays"),
            ("product", "condition_box_part", "value", "2.67", "must be 2.33"),
        )
        for sheet, row_id, column, cell, message in cases:
            with self.subTest(sheet=sheet, row=row_id):
                row = next(row for row in self.content.tables[sheet] if row["id"] == row_id)
                self.assertIn(message, "\n".join(self.problems_with(row, column, cell)))

    def test_a_price_may_move_by_half_but_not_by_a_digit(self):
        for row, column, currency, codes, _ in offers(self.content, Problems()):
            before = row[column]
            if currency not in WORTH or not codes or not to_number(before):
                continue
            for factor, is_slip in ((0.5, False), (1.5, False), (0.1, True), (10, True)):
                row[column] = str(to_number(before) * factor)
                problems = Problems()
                check_worth(self.content, problems)
                with self.subTest(row.place, price=row[column]):
                    self.assertEqual(any("times as much" in line for line in problems.found), is_slip)
            row[column] = before

    def test_ordinary_changes_are_welcome(self):
        cases = (
            ("chainpack", "11", "price_amount", "400"),
            ("routine_event", "13", "price", "2600"),
            ("unit", "0", "atk", "3.57333333333333"),
        )
        for sheet, row_id, column, cell in cases:
            with self.subTest(sheet=sheet, cell=cell):
                row = next(row for row in self.content.tables[sheet] if row["id"] == row_id)
                self.assertEqual(self.problems_with(row, column, cell), [])

    def test_what_would_cost_players_something_is_named(self):
        cases = (
            ("unit", "0", "atk", "0", "must be more than 0"),
            ("unit", "7", "range", "", "no enemy would ever be near enough"),
            ("unit", "0", "hp", "", "must not be empty"),
            ("resource", "35", "result_amount", "", "used up for nothing"),
            ("resource", "10", "fusion_price", "0", "used up for nothing"),
            ("resource", "10", "fusion_result", "", "used up for nothing"),
            ("shop", "20", "reward", "", "nobody would get anything"),
            ("shop", "20", "price_amount", "0", '"0" is no price'),
            ("product", "condition_box_unit", "price_amount", "", '"" is no price'),
            ("chainpack", "2", "price_amount", "", '"" is no price'),
            ("routine_event", "0", "price", "0", "must be more than 0"),
            ("unit", "0", "price_install", "", "write 0 if it costs nothing"),
            ("shop", "20", "reward", "gem_0", "must end with"),
            ("shop", "1", "reward", "resource_7_1O", "no whole number"),
            ("shop", "4", "reward_2", "", "each of the three adverts"),
            ("shop", "10", "price_amount", "diamond_10", "doesn't sell this row"),
            ("product", "condition_box_unit", "price_type", "diamnd", "is none of"),
            ("chainpack", "2", "price_type", "free", "a price of 60"),
            ("shop", "1", "price_type", "ad", "a price of 250"),
            ("tutorial", "50", "next", "59", "leads back to this row"),
            ("enemy", "6", "spawn_born", "mamawriggler_1", "leads back to this row"),
            ("pass", "5", "id", "29", 'must be "5"'),
            ("upgrade", "5000", "stat_amount", "5", "no share above 0%"),
            ("skill", "1", "amount", "12", "would count as 1200%"),
        )
        for sheet, row_id, column, cell, message in cases:
            with self.subTest(sheet=sheet, row=row_id, column=column):
                row = next(row for row in self.content.tables[sheet] if row["id"] == row_id)
                found = self.problems_with(row, column, cell)
                self.assertTrue(any(row.at(column) in line and message in line for line in found), found)

    def test_a_zero_that_the_stages_divide_by_ends_nothing(self):
        enemies = [row | {"move_speed": "0", "hp_weight": "0", "group": "0"} for row in self.content.tables["enemy"]]
        chapters = [self.content.chapters[0] | {"toughness": ",".join("0" * 10)}]
        self.assertEqual(len(list(normal_stages(chapters, Folk(enemies)))), 10)

    def test_starters_open_a_chapter_whose_own_openers_nobody_has_met(self):
        chapters = [self.content.chapters[0] | {"opening": "3"}]
        first = next(normal_stages(chapters, Folk(self.content.tables["enemy"])))
        self.assertEqual(first["default_enemy_first"], ["0", "1"])

    def test_a_gap_in_summed_skills_is_named(self):
        row = next(row for row in self.content.tables["skill"] if row["skill_key"] == "dmg_air_1")
        self.assertIn(f"{row.at('amount')}: must not be empty, it is added up",
                      self.problems_with(row, "amount", ""))

    def test_a_wrong_text_is_named(self):
        row = self.content.texts[0]
        before = dict(row)
        for language, text, message in BAD_TEXTS:
            with self.subTest(language=language, text=text):
                row.update({name: "{count} gems" for name in before if name not in ("key", "note")})
                found = self.problems_with(row, language, text)
                row.update(before)
                self.assertIn(f"{row.at(language)}: {message}", "\n".join(found))

    def test_what_a_new_tower_lacks_is_named(self):
        found = "\n".join(self.problems_with(self.content.tables["unit"][0], "id", "98765"))
        for message in ("new/icon/unit/98765.svg is missing", "new/unit/98765.xml is missing",
                        "TowerBehaviour_kinds.cpp says what this tower does"):
            self.assertIn(message, found)


class Files(unittest.TestCase):
    def test_a_damaged_file_is_named(self):
        cases = (
            (b"id,name\n1,a\n\xff,b\n", "not valid UTF-8 at byte 12"),
            (b"id,nmae\n1,a\n", "columns missing: name"),
            (b"id,name\n1,a,b\n", "row 2: 3 cells under 2 columns"),
            (b'id,name\n1,"a\n2,b\n3,"c"\n', "row 2: a quote has no partner"),
            (b"id;name\n1;a\n", "must begin with the names of its columns"),
            (b"", "must begin with the names of its columns"),
        )
        with tempfile.TemporaryDirectory() as folder:
            path = Path(folder) / "sheet.csv"
            for data, message in cases:
                with self.subTest(message):
                    path.write_bytes(data)
                    problems = Problems()
                    read_csv(path, ("id", "name"), problems)
                    self.assertIn(message, "\n".join(problems.found))

    def test_a_broken_source_is_named_and_ends_nothing(self):
        cases = (
            ("hosted/tables/enemy.csv", edit, ("hp_weight", "heaviness"), "columns missing: hp_weight"),
            ("hosted/tables/enemy.csv", fill, ("hp_weight", "heavy"), '"heavy" is no number'),
            ("hosted/tables/enhance.csv", fill, ("stat_amount", "2%%"), "neither a number nor a percentage"),
            ("hosted/chapters.csv", edit, (",opening,", ",start,"), "columns missing: opening"),
            ("hosted/chapters.csv", fill, ("specials", ""), "column specials: must not be empty"),
            ("hosted/chapters.csv", fill, ("midboss", ""), "no player ever meets this enemy"),
            ("hosted/notice/notice.csv", fill, ("date", "1 Dec"), '"1 Dec" is no date'),
            ("hosted/texts/ui_shell.csv", edit, (",tryAgainLater,", ",try later,"), '"try later" is no name'),
            ("hosted/texts/ui_shell.csv", edit, (",tryAgainLater,", ",quit,"), '"quit"'),
            ("hosted/chapters.csv", edit, (",2.68,", ",268,"), '"268" is above 5 times'),
            ("hosted/config/live.json", edit, ("{", ""), "not valid JSON"),
            ("hosted/config/live.json", edit, ("0.52", "52"), "VERSION_MIN must not be above"),
            ("hosted/server/rules.json", edit, ('"count"', '"list"'), '"list" is no right'),
            ("hosted/server/rules.json", edit, ('"time"', '"hour"'), '"hour" is no kind of field'),
            ("hosted/server/rules.json", edit, ('"whole 150"', '"whole 149"'), "the number of stages"),
        )
        for name, spoil, words, message in cases:
            with self.subTest(name=name, message=message), tempfile.TemporaryDirectory() as folder:
                root = Path(folder)
                shutil.copytree(ROOT / "hosted", root / "hosted")
                shutil.copytree(ROOT / "assets/texts", root / "assets/texts")
                shutil.copy(ROOT / "CMakeLists.txt", root)
                spoil(root / name, *words)
                problems = Problems()
                check(Content(root, problems), problems)
                self.assertIn(message, "\n".join(problems.found))

    def test_a_number_that_code_writes_in_another_way_is_missed(self):
        cases = (
            ("src/core/app/config/config_price.h", 'PRICE_SEASONPASS_LEVELUP = {"gem", 500};', "a level of the season"),
            ("src/core/data/progress/topic.h", "firstDraft{1},", "the first steps of hints"),
            ("src/field/towers/TowerBehaviour_kinds.cpp", "if (towerId == 0)", "the ids of towers"),
            ("src/screens/shop/offers/ShopOffer.cpp", "offers.Set(4, gifts);", "the ids of offers"),
            ("src/screens/shop/store/iap_store.cpp", 'Shelf("removead", 0)', "what the store sells"),
            ("CMakeLists.txt", "set(VERSION 0.52)", "the app's version"),
        )
        with tempfile.TemporaryDirectory() as folder:
            root = Path(folder)
            for shared in ("hosted", "assets"):
                (root / shared).symlink_to(ROOT / shared)
            for name, code, _ in cases:
                (root / name).parent.mkdir(parents=True, exist_ok=True)
                (root / name).write_text(code)
            problems = Problems()
            check(Content(root, problems), problems)
            for name, _, wanted in cases:
                with self.subTest(name=name):
                    self.assertTrue(any(f"{root / name}: " in line and wanted in line for line in problems.found))

    def test_one_cause_is_said_once_although_hundreds_of_rows_miss_it(self):
        def rename(path):
            path.rename(path.with_name("other.csv"))

        cases = (
            ("tables/enemy.csv", lambda path: edit(path, ",hp_weight,", ",weight,"), "columns missing: hp_weight"),
            ("tables/skill_items.csv", rename, "skill_items.csv: can't be read"),
            ("tables/upgrade.csv", lambda path: edit(path, ",atk_up,", ",attack_up,"), 'the key "atk_up" (and'),
            ("texts/towers.csv", Path.unlink, "there is no text 20000 (and"),
            ("texts/ui_lobby.csv", Path.unlink, "the game needs a text with the name"),
            ("server/rules.json", lambda path: edit(path, "{", ""), "rules.json: not valid JSON"),
        )
        for name, spoil, message in cases:
            with self.subTest(name=name), tempfile.TemporaryDirectory() as folder:
                root = Path(folder)
                shutil.copytree(ROOT / "hosted", root / "hosted")
                for shared in ("assets", "src", "CMakeLists.txt"):
                    (root / shared).symlink_to(ROOT / shared)
                spoil(root / "hosted" / name)
                packer = [sys.executable, ROOT / "tools/pack_content.py", "--root", root]
                run = subprocess.run(packer, capture_output=True, text=True)
                self.assertEqual(run.returncode, 1)
                self.assertIn(message, run.stderr)
                self.assertLess(len(run.stderr.splitlines()), 6, run.stderr)


def edit(path, before, after):
    text = path.read_text("utf-8")
    assert before in text, f"{path.name} lacks {before}"
    path.write_text(text.replace(before, after, 1), "utf-8")


def fill(path, column, cell):
    """Writes the same cell into every row."""
    with path.open(encoding="utf-8", newline="") as file:
        rows = list(csv.DictReader(file))
    with path.open("w", encoding="utf-8", newline="") as file:
        writer = csv.DictWriter(file, rows[0])
        writer.writeheader()
        writer.writerows(row | {column: cell} for row in rows)


class Packed(unittest.TestCase):
    @classmethod
    def setUpClass(cls):
        cls.content = Content(ROOT, Problems())
        folder = tempfile.TemporaryDirectory()
        cls.addClassCleanup(folder.cleanup)
        cls.folder = Path(folder.name)
        write(cls.content, cls.folder)

    def test_every_row_has_every_column_as_text(self):
        data = json.loads((self.folder / f"hosted/{TABLE_VERSION}_data.json").read_text("utf-8"))
        self.assertEqual(list(data), list(SHEETS))
        for sheet, rows in data.items():
            for row in rows:
                self.assertEqual(list(row), list(SHEETS[sheet].columns))
                self.assertTrue(all(isinstance(cell, str) for cell in row.values()))

    def test_every_level_of_a_slot_has_a_price_and_none_is_cheaper_than_the_one_before(self):
        data = json.loads((self.folder / f"hosted/{TABLE_VERSION}_data.json").read_text("utf-8"))
        rows = data["magicstone_slot_upgrade_price"]
        self.assertEqual([row["id"] for row in rows], [str(level) for level in range(balance.SLOT_LEVELS)])
        for payment in ("element", "magicscroll"):
            prices = [int(row[payment]) for row in rows]
            self.assertGreater(prices[0], 0)
            self.assertEqual(prices, sorted(prices))

    def test_a_changed_digit_changes_the_size_so_that_devices_fetch_the_file(self):
        before, after = (table_file({"unit": [{"atk": atk}]}) for atk in ("10", "12"))
        self.assertNotEqual(len(before), len(after))

    def test_code_is_compiled_anew_for_a_name_that_changed_but_not_for_a_new_one(self):
        header = self.folder / "names.h"
        known = {"name": "quit", "key": "7"}
        write_text_names(header, [known])
        os.utime(header, (0, 0))
        write_text_names(header, [known, {"name": "measured", "key": "8"}])
        self.assertIn("measured = 8", header.read_text())
        self.assertEqual(header.stat().st_mtime, 0)
        write_text_names(header, [known | {"key": "9"}, {"name": "measured", "key": "8"}])
        self.assertGreater(header.stat().st_mtime, 0)

    def test_the_app_can_unpack_its_build_flags(self):
        packed = (self.folder / "texts/configs_sys.txt").read_text()
        flags = json.loads(gzip.decompress(base64.b64decode(packed)))
        self.assertIn("isLive", flags)


if __name__ == "__main__":
    unittest.main()
