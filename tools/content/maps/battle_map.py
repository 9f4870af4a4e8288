"""Reads a map's file and refuses one that can't be played."""

import re

from ..sources import read_text
from .cells import Rect, around, reached_from

LAWN, FORECOURT, PAVING, BRIDGE, SPAWN, LIFE_TOWER = ".-:=SL"
WATER, CLIFF, WOOD, SHRUBS, TREE, ROCK, LANDMARK = "~^#,ToH"
ONLY_WALKED = FORECOURT + PAVING + BRIDGE + SPAWN + LIFE_TOWER
WALKED = LAWN + ONLY_WALKED
BLOCKED = WATER + CLIFF + WOOD + SHRUBS + TREE + ROCK + LANDMARK

FILE_NAME = re.compile(r"(tiny|boss|infinite|test)_(0|[1-9]\d*)")
TINY_MAPS_OF_FOLDER = 20
# The camera stops at the field's edge, so the field gets scenery to lie under the hand and the top bar.
ROWS_BELOW, ROWS_ABOVE = 5, 3
MOST_ROWS = 42  # the draw order tells heights apart only within 25 cells of the middle


class Mistake(Exception):
    def __init__(self, message, line=None):
        super().__init__(message)
        self.line = line


class BattleMap:
    """The drawing of one file. `spawn_points` and `life_tower` are corners of the grid."""

    def __init__(self, kind, number, land, rows, first_line):
        self.kind, self.number, self.land = kind, number, land
        self.rows, self.first_line = rows, first_line
        self.check_rows()
        half_width, half_height = len(rows[0]) // 2, (ROWS_BELOW + len(rows) + ROWS_ABOVE) // 2
        self.field = Rect(-half_width, -half_height, half_width, half_height)
        self.drawn = self.field._replace(bottom=ROWS_BELOW - half_height, top=half_height - ROWS_ABOVE)
        self.check_rim()
        self.spawn_points = self.blocks(SPAWN)
        life_towers = self.blocks(LIFE_TOWER)
        if not self.spawn_points:
            raise Mistake(f"there is no spawn point; draw 2 x 2 of {SPAWN}")
        if len(life_towers) != 1:
            raise Mistake(f"there are {len(life_towers)} life towers; draw one, as 2 x 2 of {LIFE_TOWER}")
        self.life_tower = life_towers[0]
        self.check_yards()
        self.check_ways()

    @property
    def name(self):
        return f"{self.kind}_{self.number}"

    @property
    def folder(self):
        """Where the game looks for the map, among the templates and among the grounds."""
        group = f"/{self.number // TINY_MAPS_OF_FOLDER}" if self.kind == "tiny" else ""
        return f"new/map/mobile_{self.kind}{group}"

    def at(self, cell):
        """The sign of any cell. Beyond the drawing, water and cliffs go on and all else is wood."""
        column, row = cell[0] - self.drawn.left, self.drawn.top - 1 - cell[1]
        sign = self.rows[min(max(row, 0), len(self.rows) - 1)][min(max(column, 0), len(self.rows[0]) - 1)]
        is_drawn = 0 <= row < len(self.rows) and 0 <= column < len(self.rows[0])
        return sign if is_drawn or sign in WATER + CLIFF else WOOD

    def cells(self, signs, within=None):
        return {cell for cell in (within or self.field).cells() if self.at(cell) in signs}

    def mistake(self, cell, message):
        column = cell[0] - self.drawn.left + 1
        return Mistake(f"column {column}: {message}", self.first_line + self.drawn.top - 1 - cell[1])

    def blocks(self, sign):
        """The middles of the 2 x 2 blocks of a sign, in the order of reading."""
        left_over, middles = self.cells(sign), []
        while left_over:
            x, y = min(left_over, key=lambda cell: (-cell[1], cell[0]))
            block = around((x + 1, y), 1)
            if not block <= left_over:
                raise self.mistake((x, y), f"{sign} must be drawn as a block of 2 x 2")
            left_over -= block
            middles.append((x + 1, y))
        return middles

    def check_rows(self):
        if not self.rows:
            raise Mistake("there is no drawing; it follows the head after an empty line")
        width, height = len(self.rows[0]), len(self.rows)
        for line, row in enumerate(self.rows, self.first_line):
            if len(row) != width:
                raise Mistake(f"this row has {len(row)} cells, the first one {width}", line)
            for column, sign in enumerate(row, 1):
                if sign not in WALKED + BLOCKED:
                    raise Mistake(f'column {column}: "{sign}" is none of {WALKED + BLOCKED}', line)
        if width % 2 or height % 2:
            raise Mistake(f"the drawing is {width} x {height}; both must be even to fit the towers' grid")
        if height > MOST_ROWS:
            raise Mistake(f"the drawing has {height} rows; {MOST_ROWS} is the most")

    def check_rim(self):
        for cell in sorted(self.cells(WALKED, self.drawn) - self.drawn.grown(-1).cells()):
            raise self.mistake(cell, "the rim of the drawing must be blocked")

    def check_yards(self):
        """Enemies start up to two cells from a spawn point, and need room at the life tower."""
        for middle in (*self.spawn_points, self.life_tower):
            for cell in sorted(around(middle, 2) - self.cells(ONLY_WALKED)):
                raise self.mistake(cell, f'the cells around {self.at(middle)} must be paved with "{PAVING}"')

    def check_ways(self):
        reached = reached_from(self.life_tower, self.cells(WALKED))
        for x, y in self.spawn_points:
            if (x, y) not in reached:
                raise self.mistake((x - 1, y), "no way leads from this spawn point to the life tower")
        lawn = self.cells(LAWN)
        if not any(around(cell, 1) <= lawn for cell in lawn):
            raise Mistake("there is no room for a tower of 2 x 2")


def parse(name, text, lands):
    named = FILE_NAME.fullmatch(name)
    if not named:
        raise Mistake("a map is named like tiny_3, boss_0, infinite_0 or test_0")
    head, _, drawing = text.replace("\r\n", "\n").partition("\n\n")
    land = re.search(r"^land: *(\S+)", head, re.MULTILINE)
    if not land or land[1] not in lands:
        raise Mistake(f'the head needs a line "land: " with one of {", ".join(lands)}')
    rows = [row.rstrip() for row in drawing.rstrip().splitlines()]
    return BattleMap(named[1], int(named[2]), lands[land[1]], rows, head.count("\n") + 3)


def read_map(path, lands, problems):
    """The map of a file; nothing when it has a mistake, which is reported."""
    try:
        return parse(path.stem, read_text(path, problems), lands)
    except Mistake as mistake:
        problems.add(f"{path}, line {mistake.line}" if mistake.line else path, mistake)
        return None
