"""Sets of cells. A cell is (x, y) of its lower left corner; y points up and 0 0 is the field's middle."""

from typing import NamedTuple

CELL = 10  # world units
SIDES = ((1, 0), (0, 1), (-1, 0), (0, -1))


class Rect(NamedTuple):
    left: float
    bottom: float
    right: float
    top: float

    @property
    def middle(self):
        return (self.left + self.right) / 2, (self.bottom + self.top) / 2

    @property
    def size(self):
        return self.right - self.left, self.top - self.bottom

    def grown(self, by):
        return Rect(self.left - by, self.bottom - by, self.right + by, self.top + by)

    def cells(self):
        return {(x, y) for x in range(self.left, self.right) for y in range(self.bottom, self.top)}


def around(point, reach):
    """The square of cells that reaches so far from a corner of the grid."""
    return Rect(*point, *point).grown(reach).cells()


def beside(cell):
    return [(cell[0] + x, cell[1] + y) for x, y in SIDES]


def rectangles(cells):
    """Few rectangles that cover exactly these cells, none of them twice."""
    left_over = set(cells)
    for left, bottom in sorted(cells, key=lambda cell: cell[::-1]):
        if (left, bottom) not in left_over:
            continue
        right, top = left + 1, bottom + 1
        while (right, bottom) in left_over:
            right += 1
        while all((x, top) in left_over for x in range(left, right)):
            top += 1
        found = Rect(left, bottom, right, top)
        left_over -= found.cells()
        yield found


def reached_from(start, cells):
    """Those of the cells that one gets to from `start`, from side to side."""
    reached, waiting = {start}, [start]
    while waiting:
        for cell in beside(waiting.pop()):
            if cell in cells and cell not in reached:
                reached.add(cell)
                waiting.append(cell)
    return reached
