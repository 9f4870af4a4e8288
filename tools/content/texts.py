"""The texts: reads them, and checks that every language is filled and nothing is garbled."""

import re
from collections import Counter

from .sources import LANGUAGES, files, read_csv

PLACEHOLDER = re.compile(r"\{\w*\}|##%?|\$\$")
TAG = re.compile(r"</?(?:color|b|size)\b[^>]*>|#<|#>")
DAMAGE = re.compile("[\ufffd\x00-\x08\x0b-\x1f\x7f-\x9f]")


def read_texts(root, problems):
    """The files ui_*.csv hold what code asks for, by the column "name"; tables ask for the others by key."""
    rows = []
    for path in files(root / "hosted/texts", "*.csv"):
        keys = ("key", "name") if path.name.startswith("ui_") else ("key",)
        rows += read_csv(path, (*keys, *LANGUAGES), problems)
    return rows


def check_languages(row, problems):
    """Reports what is wrong with the 13 texts of one row."""
    english = row["english"]
    for language in LANGUAGES:
        text = row[language]
        if not text:
            problems.add(row.at(language), "no text")
        elif is_garbled(text):
            problems.add(row.at(language), f'garbled letters in "{text}"')
        elif set(PLACEHOLDER.findall(text)) != set(PLACEHOLDER.findall(english)):
            problems.add(row.at(language), f'other placeholders in "{text}" than in "{english}"')
        elif Counter(TAG.findall(text)) != Counter(TAG.findall(english)):
            problems.add(row.at(language), f'other tags in "{text}" than in "{english}"')


def is_garbled(text):
    """True for letters lost on the way, and for UTF-8 that was once read as a Western encoding."""
    if text.isascii():
        return bool(DAMAGE.search(text))
    if DAMAGE.search(text):
        return True
    for encoding in ("cp1252", "latin-1"):
        try:
            text.encode(encoding).decode("utf-8")
            return True
        except UnicodeError:
            pass
    return False


def with_line_breaks(text):
    """Sources write a line break as \\n, so that a row stays on one line."""
    return text.replace("\\n", "\n")
