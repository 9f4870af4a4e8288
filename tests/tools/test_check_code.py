"""The rules of the house are enforced, and sound code passes."""

import sys
import tempfile
import unittest
from pathlib import Path

sys.path.insert(0, str(Path(__file__).resolve().parents[2] / "tools"))

from check_code import breaches  # noqa: E402

# file, its line, and a part of the message ("" for sound code)
CASES = (
    ("lobby/a.cpp", "#include <SDL.h>", "must not include SDL.h"),
    ("lobby/a.h", '#include "nlohmann/json.hpp"', "must not include nlohmann"),
    ("lobby/a.cpp", "#include <string_view>", ""),
    ("lobby/a.cpp", '#include "platform/ui/Text.h"', ""),
    ("platform/a.cpp", '#include "lobby/a.h"', "must not know the game"),
    ("platform/a.cpp", '#include "../lobby/a.h"', "by its path from src/"),
    ("platform/a.cpp", "#include <SDL.h>", ""),
    ("lobby/a.cpp", "json::strUI(41);", "by name"),
    ("lobby/a.cpp", "json::strUI(isDone() ? text::ok : 7015);", "by name"),
    ("lobby/a.cpp", "Show(json::strUI(row.name_id), isDone ? 1 : 2);", ""),
)


class Rules(unittest.TestCase):
    def test_a_breach_is_named(self):
        for name, line, message in CASES:
            with self.subTest(name=name, line=line), tempfile.TemporaryDirectory() as folder:
                source = Path(folder)
                for room in ("lobby", "platform"):
                    (source / room).mkdir()
                (source / name).write_text(line, "utf-8")
                found = "\n".join(breaches(source))
                self.assertEqual(bool(found), bool(message), found)
                self.assertIn(message, found)
