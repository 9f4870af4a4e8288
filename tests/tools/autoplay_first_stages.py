"""A new player who builds anything anywhere wins the first stages; one who thinks wins them all, and the next."""
import sys
import tempfile
import unittest
from pathlib import Path

sys.path.insert(0, str(Path(__file__).resolve().parent.parent.parent / "tools"))

from autoplayer import battles  # noqa: E402

battles.PROGRAM = sys.argv.pop(1)


class FirstStages(unittest.TestCase):
    def test_are_won(self):
        with tempfile.TemporaryDirectory() as folder:
            fights = [battles.Battle("tiny", stage, player, seed, Path(folder))
                      for player, last in (("careless", 3), ("sensible", 6))
                      for stage in range(last) for seed in (1, 2)]
            lost = [fight.order for fight, result in zip(fights, battles.fight(fights, 2))
                    if result["outcome"] != "won"]
        self.assertLessEqual(sum("careless" in order for order in lost), 1, lost)
        self.assertEqual(sum("sensible" in order for order in lost), 0, lost)


unittest.main()
