"""The rules of the house are enforced, and sound code passes."""

import sys
import tempfile
import unittest
from pathlib import Path

sys.path.insert(0, str(Path(__file__).resolve().parents[2] / "tools"))

from check_code import breaches  # noqa: E402

ROOMS = ("platform/ui", "core/app", "core/backend", "screens/lobby", "field/battle", "console", "start")

# file, its line, and a part of the message ("" for sound code)
CASES = (
    ("screens/lobby/a.cpp", "#include <SDL.h>", "must not include SDL.h"),
    ("screens/lobby/a.h", '#include "nlohmann/json.hpp"', "must not include nlohmann"),
    ("screens/lobby/a.cpp", "#include <string_view>", ""),
    ("screens/lobby/a.cpp", '#include "platform/ui/Text.h"', ""),
    ("platform/a.cpp", '#include "../lobby/a.h"', "by its path from src/"),
    ("platform/a.cpp", "#include <SDL.h>", ""),
    ("platform/a.cpp", '#include "app/a.h"', "platform must not know app/a.h"),
    ("core/app/a.cpp", '#include "lobby/a.h"', "core must not know lobby/a.h"),
    ("screens/lobby/a.cpp", '#include "battle/a.h"', "screens must not know battle/a.h"),
    ("screens/lobby/a.cpp", '#include "app/a.h"', ""),
    ("field/battle/a.cpp", '#include "lobby/a.h"', ""),
    ("start/a.cpp", '#include "console/a.h"', ""),
    ("console/a.cpp", '#include "start/a.h"', "console must not know start/a.h"),
    ("screens/lobby/a.cpp", "json::strUI(41);", "by name"),
    ("screens/lobby/a.cpp", "json::strUI(isDone() ? text::ok : 7015);", "by name"),
    ("screens/lobby/a.cpp", "Show(json::strUI(row.name_id), isDone ? 1 : 2);", ""),
)


class Rules(unittest.TestCase):
    def test_a_breach_is_named(self):
        for name, line, message in CASES:
            with self.subTest(name=name, line=line), tempfile.TemporaryDirectory() as folder:
                source = Path(folder)
                for room in ROOMS:
                    (source / room).mkdir(parents=True)
                (source / name).parent.mkdir(exist_ok=True)
                (source / name).write_text(line, "utf-8")
                found = "\n".join(breaches(source))
                self.assertEqual(bool(found), bool(message), found)
                self.assertIn(message, found)
