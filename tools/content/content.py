"""The whole content in memory: sheets, texts, notices, configuration and packed texts."""

from functools import cache
from pathlib import Path

from .generated import add_generated
from .sheets import CHAPTERS, SHEETS
from .sources import LANGUAGES, read_csv, read_text
from .texts import read_texts

NOTICE_COLUMNS = ("id", "date", "type", "version", "read_only", *LANGUAGES)
SYSTEM_TEXT_COLUMNS = ("id", "btn_id", *LANGUAGES)


class Content:
    """Everything below `root`, as written in the sources."""

    def __init__(self, root: Path, problems):
        self.root = root
        hosted = root / "hosted"

        self.tables = {}
        for name, sheet in SHEETS.items():
            # What items bring into battle stands apart from what belongs to towers.
            paths = [hosted / "tables" / f"{name}{part}.csv" for part in ("", "_items")]
            if any(path.exists() for path in paths):
                self.tables[name] = [row for path in paths if path.exists()
                                     for row in read_csv(path, sheet.columns, problems)]
        self.chapters = read_csv(hosted / "chapters.csv", CHAPTERS.columns, problems)
        add_generated(self.tables, self.chapters)
        for name in SHEETS.keys() - self.tables.keys():
            problems.add(hosted / "tables" / f"{name}.csv", "this sheet is missing")

        self.texts = read_texts(root, problems)
        self.text_ids = {int(row["key"]) for row in self.texts if row["key"].isdigit()}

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
