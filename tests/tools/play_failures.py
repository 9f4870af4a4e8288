"""A step of a scripted game that doesn't hold must fail, say what it saw instead and leave a picture."""
import subprocess
import sys
import tempfile
import unittest
from pathlib import Path

PLAYTEST = sys.argv.pop(1)
CASES = {
    'text dialog_agreement/layout/btns/btn_start is "Stop"': 'it says "Start"',
    "tap dialog_agreement/layot/btns/btn_start": 'does not show: there is no "dialog_agreement/layot"; open now:',
    "gone dialog_agrement": 'there is nothing of the name "dialog_agrement"',
    'foresee "|||"': "what tells this one from the others",
    "network of": "this step is written: network on|off|slow",
}

FLAWS = """start fresh
veteran
has cleared tiny 2
mail 1 "{'title_en':'Dear {name}'}"
tap lobby/layout/btns/btn_post
wait postItem_1
picture post
picture again
"""


class FailingSteps(unittest.TestCase):
    def test_say_what_they_saw(self):
        for step, message in CASES.items():
            with self.subTest(step), tempfile.TemporaryDirectory() as folder:
                script = Path(folder, "wrong.play")
                script.write_text(f"start fresh\nwait dialog_agreement\n{step}\n")
                played = subprocess.run([PLAYTEST, folder, script], capture_output=True, text=True)
                self.assertEqual(played.returncode, 1)
                self.assertIn(f"wrong.play:3: {step}", played.stdout)
                self.assertIn(message, played.stdout)
                self.assertTrue(played.stdout.endswith("0 passed, 1 failed\n"))
                self.assertTrue(Path(folder, "wrong_failed.png").exists())

    def test_a_picture_that_cannot_be_saved_fails_its_step(self):
        with tempfile.TemporaryDirectory() as folder:
            script = Path(folder, "lost.play")
            script.write_text("start fresh\nwait dialog_agreement\npicture lost\npass 1\nkill\nstart\npass 1\n")
            played = subprocess.run([PLAYTEST, script, script], capture_output=True, text=True)
            self.assertEqual(played.returncode, 1)
            self.assertIn("lost.play:3: picture lost", played.stdout)
            self.assertTrue(played.stdout.endswith("0 passed, 1 failed\n"))

    def test_a_step_that_no_game_is_there_for(self):
        with tempfile.TemporaryDirectory() as folder:
            script = Path(folder, "dead.play")
            script.write_text("start fresh\nkill\n\npass 1\nstart\n")
            played = subprocess.run([PLAYTEST, folder, script], capture_output=True, text=True)
            self.assertEqual(played.returncode, 1)
            self.assertIn("line 4: pass 1", played.stdout)
            self.assertIn('write a "start" before', played.stdout)

    def test_flaws_of_a_picture_come_together(self):
        with tempfile.TemporaryDirectory() as folder:
            script = Path(folder, "flaws.play")
            script.write_text(FLAWS)
            played = subprocess.run([PLAYTEST, "--hurry", folder, script], capture_output=True, text=True)
            self.assertEqual(played.returncode, 1)
            self.assertIn('still has its "{"', played.stdout)
            self.assertIn("flaws.play:8: picture again", played.stdout)
            self.assertEqual(list(Path(folder).iterdir()), [script])


unittest.main()
