"""What is made from a map must agree with its drawing, and a map that can't be played is refused."""

import math
import sys
import tempfile
import unittest
from pathlib import Path
from types import SimpleNamespace
from xml.etree import ElementTree

ROOT = Path(__file__).resolve().parents[2]
sys.path.insert(0, str(ROOT / "tools"))

from content.maps.battle_map import LAWN, WALKED, Mistake, parse  # noqa: E402
from content.maps.cells import around, reached_from  # noqa: E402
from content.maps.compiler import read_maps, resources, write  # noqa: E402
from content.maps.lands import read_lands  # noqa: E402
from content.maps.stages import check_stage_maps  # noqa: E402
from content.maps.trails import trail  # noqa: E402
from content.sources import Problems, Row  # noqa: E402

LANDS = read_lands(ROOT / "assets", Problems())
SMALL = """land: meadow

########
#::::..#
#:SS:..#
#:SS:.o#
#::::..#
~~~~~=~~
#.::::.#
#.:LL:.#
#.:LL:.#
#.::::.#
#,,,,,,#
########
"""

# what is replaced in the small map, by what, the line that is named, and what the message must say
MISTAKES = (
    ("~=~", "~~~", 5, "column 3: no way leads from this spawn point"),
    ("~~~~~=~~\n#.::::.#", "~~~~~~=~\n#.::::o#", 5, "no way leads"),  # cells that meet only at a corner
    (":.o#", ":.x#", 6, 'column 7: "x" is none of'),
    (":.o#", ":.o##", 6, "9 cells, the first one 8"),
    (":.o#", ":...", 6, "column 8: the rim"),
    ("#:SS:.o", "#:S::.o", 5, "block of 2 x 2"),
    ("#:SS:.o", "#:SS..o", 6, "column 5: the cells around S must be paved"),
    ("SS", "::", None, "no spawn point"),
    ("LL", "SS", None, "0 life towers"),
    ("#,,,,,,#\n", "", None, "8 x 11"),
    (":..#", ":.,#", None, "no room for a tower"),
    ("meadow", "moon", None, "with one of meadow"),
)


def numbers(element, attribute):
    return tuple(map(float, element.get(attribute).split()))


def box_of(area):
    (x, y), (width, height) = numbers(area, "pos"), numbers(area.find("Box"), "size")
    return (x - width / 2, y - height / 2), (x + width / 2, y + height / 2)


def covers(box, x, y):
    (left, bottom), (right, top) = box
    return left < x < right and bottom < y < top


class MistakesTest(unittest.TestCase):
    def test_each_is_named_with_its_place(self):
        for before, after, line, message in MISTAKES:
            with self.subTest(message), self.assertRaises(Mistake) as caught:
                parse("tiny_0", SMALL.replace(before, after), LANDS)
            self.assertIn(message, str(caught.exception))
            self.assertEqual(caught.exception.line, line, message)

    def test_a_stage_needs_its_map(self):
        rows = [Row({"map_id": number}, f"stage {number}") for number in ("4", "77")]
        problems = Problems()
        check_stage_maps(SimpleNamespace(root=ROOT, tables={"wave_boss": rows}), problems)
        self.assertEqual(problems.found, [f"stage 77: the map {ROOT}/assets/maps/boss_77.map is missing"])

    def test_nobody_plays_on_one_map_three_times_in_a_row(self):
        rows = [Row({"map_id": number}, f"stage {stage}") for stage, number in enumerate((1, 1, 2, 1, 1, 1))]
        problems = Problems()
        check_stage_maps(SimpleNamespace(root=ROOT, tables={"wave_tiny": rows}), problems)
        self.assertEqual(problems.found, ["stage 5: the third stage in a row on the map 1"])


class MadeFilesTest(unittest.TestCase):
    def test_places_are_counted_from_the_middle_of_the_field(self):
        made = resources(parse("tiny_23", SMALL, LANDS))
        self.assertIn("navigation/new/map/mobile_tiny/1/nav/23.xml", made)
        root = ElementTree.fromstring(made["templates/new/map/mobile_tiny/1/23.xml"])
        self.assertEqual(numbers(root.find("*[@name='nav']/*[@name='field']/Sprite"), "size"), (8, 20))
        self.assertEqual(numbers(root.find("*[@name='pos_base']"), "pos"), (0, -1))
        self.assertEqual([numbers(tomb, "pos") for tomb in root.find("*[@name='tombs']")], [(-1, 4)])

    def test_a_map_that_is_gone_leaves_nothing_behind(self):
        stays, goes = parse("test_0", SMALL, LANDS), parse("boss_1", SMALL.replace("meadow", "snow"), LANDS)
        with tempfile.TemporaryDirectory() as name:
            folder = Path(name)
            write([stays, goes], folder)
            write([stays], folder)
            self.assertEqual({path.relative_to(folder).as_posix() for path in folder.glob("*/**/*.*")},
                             set(resources(stays)))


class OurMapsTest(unittest.TestCase):
    @classmethod
    def setUpClass(cls):
        problems = Problems()
        cls.maps = {battle_map.name: battle_map for battle_map in read_maps(ROOT / "assets", problems)}
        assert not problems.found, problems.found

    def test_colliders_and_walkable_ground_follow_the_drawing(self):
        for name, battle_map in self.maps.items():
            made, folder, number = resources(battle_map), battle_map.folder, battle_map.number
            root = ElementTree.fromstring(made[f"templates/{folder}/{number}.xml"])
            grounds = [(area.tag, (numbers(area, "min"), numbers(area, "max")))
                       for area in ElementTree.fromstring(made[f"navigation/{folder}/nav/{number}.xml"])]
            areas = [(area.get("name"), box_of(area)) for area in root.find(".//*[@name='col_nav']")]
            with self.subTest(name):
                shown = len(root.findall(".//Sprite")) + len(root.findall(".//tile"))
                self.assertLess(shown - len(root.find("*[@name='limit']")), 1100)
                for x, y in battle_map.field.cells():
                    sign = battle_map.at((x, y))
                    wanted = "cell" if sign == "." else "notInstall" if sign in "-:=SL" else "notWalkable"
                    self.assertEqual([kind for kind, box in areas if covers(box, x + 0.5, y + 0.5)], [wanted])
                    ground = [tag for tag, box in grounds if covers(box, 10 * x + 5, 10 * y + 5)]
                    self.assertEqual(ground[-1:] == ["ground"], wanted != "notWalkable")

    def test_no_tower_meets_the_enemies_at_the_gate(self):
        for name, battle_map in self.maps.items():
            gates = battle_map.spawn_points if battle_map.kind != "test" else ()
            towers = [cell for cell in battle_map.cells(LAWN) if around(cell, 1) <= battle_map.cells(LAWN)]
            for gate in gates:
                self.assertGreaterEqual(min(math.dist(gate, tower) for tower in towers), 6, name)

    def test_the_first_map_can_be_sealed_and_has_a_corner_out_of_reach(self):
        first = self.maps["tiny_0"]
        lawn, walked = first.cells(LAWN), first.cells(WALKED)
        wall = set().union(*(around((x, 0), 1) for x in (1, 3, 5, 7)))
        self.assertLessEqual(wall, lawn)
        self.assertNotIn(first.spawn_points[0], reached_from(first.life_tower, walked - wall))
        corner = 7, -4
        self.assertLessEqual(around(corner, 1), lawn)
        self.assertGreater(min(math.dist(corner, step) for step in trail(first, 0.5)), 6.5)
