"""Finds what g++ 12 compiles into a crash: see src/platform/tasks/Task.h."""
import re
import unittest
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
KEYWORD = re.compile(r"\b(if|while|switch|for)\b(?: constexpr)? \(")
LAMBDA_WITH_CAPTURES = re.compile(r"\[[^\]]+\][^;()]*(\([^()]*\))?[^;()]*\{")


def inside_brackets(text, start):
    """The text from an opening bracket to the one that closes it."""
    depth = 0
    for end in range(start, len(text)):
        depth += {"(": 1, ")": -1}.get(text[end], 0)
        if depth == 0:
            return text[start + 1 : end]
    return text[start + 1 :]


def faults(text):
    for match in KEYWORD.finditer(text):
        condition = inside_brackets(text, match.end() - 1)
        # Lambdas in there are functions of their own.
        if "co_await" in re.sub(r"\{.*\}", "", condition, flags=re.S):
            yield match.start(), "a co_await in a condition"
    for match in re.finditer(r"\bco_await\b[^;(]*\(", text):
        if LAMBDA_WITH_CAPTURES.search(inside_brackets(text, match.end() - 1)):
            yield match.start(), "a lambda written inside co_await"


class Coroutines(unittest.TestCase):
    def test_nothing_that_the_compiler_breaks(self):
        found = []
        for folder in ("src", "tests", "tools"):
            for file in sorted((ROOT / folder).rglob("*.cpp")) + sorted((ROOT / folder).rglob("*.h")):
                text = re.sub(r"//[^\n]*", "", file.read_text(encoding="utf-8"))
                for place, what in faults(text):
                    line = text.count("\n", 0, place) + 1
                    found.append(f"{file.relative_to(ROOT)}:{line}: {what}; give it a name first")
        self.assertEqual(found, [], "\n".join(found))

    def test_the_search_finds_both(self):
        self.assertEqual(len(list(faults("if (!co_await f()) return;"))), 1)
        self.assertEqual(len(list(faults("co_await queue.Run([x] { return x; });"))), 1)
        self.assertEqual(list(faults("const bool is = co_await f(); if (is) co_await g([] {});")), [])


if __name__ == "__main__":
    unittest.main()
