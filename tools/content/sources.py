"""Reads the content's source files and remembers where every row came from."""

import csv
import io
from pathlib import Path

LANGUAGES = (
    "english", "korean", "japanese", "chinese_traditional", "chinese_simplified", "thai",
    "vietnamese", "indonesian", "spanish", "portuguese", "russian", "german", "french",
)


class Problems:
    """Everything that is wrong with the content, in the order it was found."""

    def __init__(self):
        self.found = []

    def add(self, place, message):
        self.found.append(f"{place}: {message}")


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


def read_csv(path, columns, problems):
    """The rows of a CSV file, which must have exactly `columns` and may have a "note"."""
    text = read_text(path, problems)
    if not text:
        return []
    reader = csv.reader(io.StringIO(text, newline=""))
    header = next(reader, [])
    missing = [name for name in columns if name not in header]
    unknown = [name for name in header if name not in columns and name != "note"]
    if missing:
        problems.add(path, f"columns missing: {', '.join(missing)}")
    if unknown:
        problems.add(path, f"unknown columns: {', '.join(unknown)}")
    if missing or unknown:
        return []

    rows = []
    for cells in reader:
        if not any(cells):
            continue
        place = f"{path}, row {reader.line_num}"
        if len(cells) != len(header):
            problems.add(place, f"{len(cells)} cells under {len(header)} columns; "
                                "a text with a comma needs quotes")
            continue
        rows.append(Row(zip(header, cells), place))
    return rows


def files(folder: Path, pattern):
    return sorted(folder.glob(pattern)) if folder.is_dir() else []


def to_number(cell, otherwise=0):
    """The cell as a number. Bad cells are named by the check; here they must not end it."""
    try:
        return float(cell)
    except ValueError:
        return otherwise


def percent(cell):
    """15% as 0.15; a plain amount counts as no rate."""
    return to_number(cell[:-1]) / 100 if cell.endswith("%") else 0
