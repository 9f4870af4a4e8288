"""Who gets only a part of what is due, or has paid only half the price, must be told so, and at which point."""
import subprocess
import sys
import tempfile
import unittest
from pathlib import Path

TROUBLE = sys.argv.pop(1)
PAID_IN_TWO_PARTS = """start fresh
veteran
has wallet gem 300

start
lobby
flow
has wallet gem 200
has wallet gem 100
has tower 3
"""


class BadOrder(unittest.TestCase):
    def play(self, flow):
        with tempfile.TemporaryDirectory() as folder:
            Path(folder, "bad.play").write_text(flow)
            played = subprocess.run([TROUBLE, folder], capture_output=True, text=True)
            self.assertEqual(played.returncode, 1)
            return played.stdout

    def test_is_found_at_each_of_its_points(self):
        found = self.play(PAID_IN_TWO_PARTS)
        self.assertIn("killed before call to documents\n    at the next start: wrong: gem 300 → 100 is 200", found)
        self.assertRegex(found, "at the next start: missing: unit 5 → 6, .*; done: gem 300 → 100\n")
        self.assertNotIn("killed-1:", found)

    def test_needs_a_flow_that_does_something(self):
        self.assertIn("changes nothing", self.play(PAID_IN_TWO_PARTS.partition("has wallet gem 200")[0]))


unittest.main()
