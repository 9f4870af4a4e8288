"""The whole content in memory: sheets, texts, notices, configuration and packed texts."""

from functools import cache
from pathlib import Path

from .generated import GENERATED, add_generated
from .sheets import CHAPTERS, SHEETS
from .sources import LANGUAGES, files, read_csv, read_json, read_text
from .texts import read_texts

NOTICE_COLUMNS = ("id", "date", "type", "version", "read_only", *LANGUAGES)
SYSTEM_TEXT_COLUMNS = ("id", "btn_id", *LANGUAGES)

# What items bring into battle stands apart from what belongs to towers.
PARTS_OF_SHEETS = {"upgrade": ("upgrade", "upgrade_items"), "skill": ("skill", "skill_items")}
SERVER_FILES = ("accounts", "adverts", "duties", "rules", "store")


class Content:
    """Everything below `root`, as written in the sources."""

    def __init__(self, root: Path, problems):
        self.root = root
        hosted = root / "hosted"

        self.chapters = read_csv(hosted / "chapters.csv", CHAPTERS.columns, problems)
        self.tables = read_tables(hosted / "tables", problems)
        add_generated(self.tables, self.chapters)

        self.texts = read_texts(root, problems)
        self.text_ids = {int(row["key"]) for row in self.texts if row["key"].isdecimal()}

        self.server = {name: read_json(hosted / "server" / f"{name}.json", problems)
                       for name in SERVER_FILES}
        self.page_words = read_csv(hosted / "server/words.csv", LANGUAGES, problems)
        self.notices = read_csv(hosted / "notice/notice.csv", NOTICE_COLUMNS, problems)
        self.system_texts = read_csv(
            root / "assets/texts/system.csv", SYSTEM_TEXT_COLUMNS, problems)
        self.nickname_words = read_text(root / "assets/texts/nickname_limit.txt", problems)
        self.build_flags = read_text(root / "assets/texts/build_flags.json", problems)
        self.test_flags = read_text(root / "assets/texts/build_flags_test.json", problems)
        self.addresses = read_text(root / "assets/texts/addresses.json", problems)
        self.configurations = {
            name: read_text(hosted / "config" / f"{name}.json", problems)
            for name in ("live", "test")}

    @cache
    def column(self, sheet, column):
        """All values of a column that the game gets to see."""
        return {row[column] for row in self.rows(sheet)}

    def rows(self, sheet):
        """The rows that the game loads: it skips those whose "use" is empty."""
        return [row for row in self.tables.get(sheet, []) if row.get("use", True)]


def read_tables(folder, problems):
    """The sheets that people write, by name."""
    parts = {name: PARTS_OF_SHEETS.get(name, (name,)) for name in SHEETS if name not in GENERATED}
    known = {part for names in parts.values() for part in names}
    for path in files(folder, "*.csv"):
        if path.stem not in known:
            problems.add(path, "the game has no sheet of this name")
    return {name: [row for part in parts_of_it
                   for row in read_csv(folder / f"{part}.csv", SHEETS[name].columns, problems)]
            for name, parts_of_it in parts.items()}
