"""Reads the content's source files and remembers where every row came from."""

import csv
import io
import json
import re
from pathlib import Path

LANGUAGES = (
    "english", "korean", "japanese", "chinese_traditional", "chinese_simplified", "thai",
    "vietnamese", "indonesian", "spanish", "portuguese", "russian", "german", "french",
)


MOST_OF_A_KIND = 5


class Problems:
    """Everything that is wrong with the content, in the order it was found."""

    def __init__(self):
        self.found = []

    def add(self, place, message):
        self.found.append(f"{place}: {message}")

    def summary(self):
        """What a person reads: of many that differ in names and numbers only, the first has to do.

        They mostly have one cause, such as a row or a file that is gone.
        """
        kinds = {}
        for problem in self.found:
            kinds.setdefault(re.sub(r'"[^"]*"|\d+', "…", problem), []).append(problem)
        for first, *others in kinds.values():
            if len(others) < MOST_OF_A_KIND:
                yield from (first, *others)
            else:
                yield f"{first} (and {len(others)} more like this)"


class Row(dict):
    """The cells of one row by column name; `place` says where a person finds it."""

    def __init__(self, cells, place):
        super().__init__(cells)
        self.place = place

    def at(self, column):
        return f"{self.place}, column {column}"


def read_text(path, problems):
    """The text of a UTF-8 file; "" when it can't be read, which is reported."""
    try:
        return path.read_bytes().decode("utf-8").removeprefix("\ufeff")
    except UnicodeDecodeError as error:
        problems.add(path, f"not valid UTF-8 at byte {error.start}; save the file as UTF-8")
    except OSError as error:
        problems.add(path, f"can't be read ({error.strerror})")
    return ""


def found_in_code(path, pattern, wanted, problems):
    """All that matches the pattern in a file of the game's code. Who finds nothing there must say so: a check
    without its numbers would let everything pass."""
    before = len(problems.found)
    found = re.findall(pattern, read_text(path, problems), re.MULTILINE)
    if not found and len(problems.found) == before:
        problems.add(path, f"the build looks here for {wanted}, and finds nothing like {pattern}")
    return found


def read_json(path, problems):
    """What a JSON file says; None when it can't be read, which is reported."""
    before = len(problems.found)
    text = read_text(path, problems)
    if len(problems.found) > before:
        return None
    try:
        return json.loads(text)
    except ValueError as error:
        problems.add(path, f"not valid JSON: {error}")
        return None


def read_csv(path, columns, problems):
    """The rows of a CSV file, which must have exactly `columns` and may have a "note"."""
    before = len(problems.found)
    text = read_text(path, problems)
    if len(problems.found) > before:
        return []
    header, *lines = [cells_of(line) for line in io.StringIO(text)] or [None]
    if not has_columns(path, header or [], columns, problems):
        return []

    rows = []
    for number, cells in enumerate(lines, 2):
        place = f"{path}, row {number}"
        if cells is None:
            problems.add(place, "a quote has no partner; a text with quotes in it stands in quotes, "
                                "and has each of its own twice")
        elif any(cells) and len(cells) != len(header):
            problems.add(place, f"{len(cells)} cells under {len(header)} columns; "
                                "a text with a comma needs quotes")
        elif any(cells):
            rows.append(Row(zip(header, cells), place))
    return rows


def cells_of(line):
    """Every row is one line, so that an open quote can't swallow those that follow."""
    try:
        return next(csv.reader([line], strict=True), [])
    except csv.Error:
        return None


def has_columns(path, header, columns, problems):
    missing = [name for name in columns if name not in header]
    unknown = [name for name in header if name not in columns and name != "note"]
    if len(missing) == len(columns):
        problems.add(path, "must begin with the names of its columns, with commas between them: "
                           f"{','.join(columns)}")
        return False
    if missing:
        problems.add(path, f"columns missing: {', '.join(missing)}")
    if unknown:
        problems.add(path, f"unknown columns: {', '.join(unknown)}")
    return not missing and not unknown


def files(folder: Path, pattern):
    return sorted(folder.glob(pattern)) if folder.is_dir() else []


def to_number(cell, otherwise=0):
    """The cell as a number. Bad cells are named by the check; here they must not end it."""
    try:
        return float(cell)
    except ValueError:
        return otherwise


def divisor(cell, usual=1):
    """The cell as a number that something is divided by."""
    return to_number(cell) or usual


def percent(cell):
    """15% as 0.15; a plain amount counts as no rate."""
    return to_number(cell[:-1]) / 100 if cell.endswith("%") else 0
