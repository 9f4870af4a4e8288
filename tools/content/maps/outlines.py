"""Turns a set of cells into a rounded shape, made of a few small pictures that all maps of a land share.

The pictures are tiles that lie on the corners of the grid, each between four cells. Where some of the four
belong to the shape, its outline crosses the tile from the middle of one side to the middle of another. Two
tiles that meet agree on the slope there, so the outline runs on without a kink.
"""

import math
import random
from typing import NamedTuple

# Against the clock, in half cells from a tile's middle: side i lies between corner i and the next one.
CORNERS = ((-1, -1), (1, -1), (1, 1), (-1, 1))
SIDES = ((0, -1), (1, 0), (0, 1), (-1, 0))
TURN = 16  # directions are counted in sixteenths of a turn
OVERLAP = 0.02  # neighbours reach so far over each other, and no rounding opens a seam


class Piece(NamedTuple):
    """The outline within one tile. The shape lies on its left."""

    start: tuple
    end: tuple
    heading_in: int
    heading_out: int

    @property
    def name(self):
        return f"{SIDES.index(self.start)}_{self.heading_in}_{SIDES.index(self.end)}_{self.heading_out}"

    def mirrored(self, flip):
        """A mirror puts the shape on the right, so the outline is then walked the other way."""
        piece = self
        if flip[0]:
            piece = Piece((-piece.end[0], piece.end[1]), (-piece.start[0], piece.start[1]),
                          -piece.heading_out % TURN, -piece.heading_in % TURN)
        if flip[1]:
            piece = Piece((piece.end[0], -piece.end[1]), (piece.start[0], -piece.start[1]),
                          (TURN // 2 - piece.heading_out) % TURN, (TURN // 2 - piece.heading_in) % TURN)
        return piece

    def shared(self):
        """The one picture that serves this piece and its mirror images, and how to flip it."""
        return min((self.mirrored((x, y)), (x, y)) for x in (False, True) for y in (False, True))


def corners_inside(tile, cells):
    return [(tile[0] + min(x, 0), tile[1] + min(y, 0)) in cells for x, y in CORNERS]


def crossings(tile, cells):
    """From which side to which the outline goes: round each run of corners that are inside."""
    inside = corners_inside(tile, cells)
    for side in range(4):
        if inside[side] and not inside[(side + 1) % 4]:
            first = side
            while inside[first - 1]:
                first -= 1
            yield SIDES[side], SIDES[(first - 1) % 4]


def trace(cells, tiles, is_wavy):
    """The pieces of the outline of some cells, as (tile, piece)."""
    chords = [(tile, *crossing) for tile in sorted(tiles) for crossing in crossings(tile, cells)]
    directions = {}
    for tile, start, end in chords:
        angle = math.atan2(end[1] - start[1], end[0] - start[0])
        for side in (start, end):
            directions.setdefault(joint(tile, side), []).append(angle)

    def heading(tile, side):
        angles = directions[joint(tile, side)]
        mean = math.atan2(sum(map(math.sin, angles)), sum(map(math.cos, angles)))
        steps = round(mean / math.tau * TURN)
        if not is_wavy and steps % 2:
            steps = round(steps / 4) * 4  # a straight edge stays straight up to its corner
        if is_wavy and len(set(angles)) == 1 and steps % 4 == 0:
            steps += random.Random(str(joint(tile, side))).choice((-1, 0, 0, 1))
        return steps % TURN

    return [(tile, Piece(start, end, heading(tile, start), heading(tile, end)))
            for tile, start, end in chords]


def joint(tile, side):
    return 2 * tile[0] + side[0], 2 * tile[1] + side[1]


def picture(piece, fill, bands, crack=None):
    """A piece as SVG. `bands` are (reach in cells, colour), drawn outside the shape, the widest first."""
    def point(side, heading=0, along=0):
        angle = heading / TURN * math.tau
        return 50 * side[0] + along * math.cos(angle), -50 * side[1] - along * math.sin(angle)

    def text(*points):
        return " ".join(f"{x:.1f} {y:.1f}" for x, y in points)

    pull = 18 * math.dist(piece.start, piece.end)
    curve = (point(piece.start), point(piece.start, piece.heading_in, pull),
             point(piece.end, piece.heading_out, -pull), point(piece.end))
    line = (f"M{text(point(piece.start, piece.heading_in, -45))} L{text(curve[0])} C{text(*curve[1:])} "
            f"L{text(point(piece.end, piece.heading_out, 45))}")
    first, last = SIDES.index(piece.end), SIDES.index(piece.start)
    corners = [CORNERS[(first + 1 + step) % 4] for step in range((last - first) % 4)]
    shapes = [f'<path d="{line}" fill="none" stroke="{color}" stroke-width="{200 * reach:g}" '
              'stroke-linejoin="round"/>' for reach, color in bands]
    shapes.append(f'<path d="{line} L{text(*((100 * x, -100 * y) for x, y in corners))} Z" fill="{fill}"/>')
    if crack and piece.start[1] * piece.end[1] == 0:
        x, y = ((a + 3 * b + 3 * c + d) / 8 for a, b, c, d in zip(*curve))
        shapes.append(f'<path d="M{x:.1f} {y - 9:.1f} v18" stroke="{crack}" stroke-width="6" '
                      'stroke-linecap="round"/>')
    side = 100 + 200 * OVERLAP
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{side:g}" height="{side:g}" '
            f'viewBox="{-side / 2:g} {-side / 2:g} {side:g} {side:g}">{"".join(shapes)}</svg>\n')
