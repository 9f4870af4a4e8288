"""Plants what stands up on blocked ground: trees, shrubs, rocks and landmarks."""

import math
import random
from typing import NamedTuple

from .battle_map import CLIFF, LANDMARK, ROCK, SHRUBS, TREE, WALKED, WOOD
from .cells import CELL, Rect, rectangles
from .ground import CLIFF_HEIGHT
from .lands import Prop


class Planted(NamedTuple):
    prop: Prop
    foot: tuple
    room: float  # no other one's room reaches into it
    scale: float = 1


def order_at(y):
    """The draw order that the game gives a tower or an enemy at this height."""
    return int(1000 - 1000 * min(max((y * CELL + 250) / 500, 0), 1))


def is_at_gate(foot, gate):
    """Where enemies appear, and right behind them: among shrubs one wouldn't see them come."""
    return abs(foot[0] - gate[0]) < 3.2 and -3 < foot[1] - gate[1] < 4.2


def plant(battle_map, seen):
    """Everything that stands on the cells that can be seen, from the back to the front."""
    land, chance = battle_map.land, random.Random(battle_map.name)
    walked, cliffs = battle_map.cells(WALKED), battle_map.cells(CLIFF, seen.grown(2))
    planted = [Planted(chance.choice(land.landmark), (rect.middle[0], rect.bottom + 0.25), 1.2)
               for rect in rectangles(battle_map.cells(LANDMARK))]
    # A single tree stands amid the towers, and is small so as not to hide the one behind it.
    for sign, props, room, scale in ((TREE, land.trees, 0.7, 0.72), (ROCK, land.rocks, 0.5, 1)):
        planted += [Planted(chance.choice(props), (x + 0.5, y + 0.2), room, scale)
                    for x, y in sorted(battle_map.cells(sign))]

    def scatter(cells, props, room, share, lift=0):
        for x, y in chance.sample(sorted(cells), round(len(cells) * share)):
            foot = x + chance.uniform(0.3, 0.7), y + lift + chance.uniform(0.2, 0.6)
            has_room = all(math.dist(foot, other.foot) > room + other.room for other in planted)
            if has_room and not any(is_at_gate(foot, gate) for gate in battle_map.spawn_points):
                planted.append(Planted(chance.choice(props), foot, room, chance.uniform(0.9, 1.1)))

    def hides_nothing(cells):
        """Where a crown wouldn't hang over the ground that is played on."""
        return {(x, y) for x, y in cells if not Rect(x, y, x + 1, y + 3).cells() & walked}

    wood = battle_map.cells(WOOD, seen)
    heights = {(x, y) for x, y in cliffs & seen.cells() if Rect(x - 1, y - 1, x + 2, y + 2).cells() <= cliffs}
    scatter(hides_nothing(wood), land.trees, 0.75, 0.8)
    scatter(wood & battle_map.drawn.cells(), land.shrubs, 0.45, 0.6)
    scatter(wood, land.shrubs, 0.6, 0.12)
    scatter(battle_map.cells(SHRUBS), land.shrubs, 0.5, 0.6)
    scatter(hides_nothing(heights), land.trees, 0.8, 0.16, CLIFF_HEIGHT)
    scatter(heights & battle_map.field.cells(), land.shrubs, 0.7, 0.08, CLIFF_HEIGHT)
    return sorted(planted, key=lambda one: -one.foot[1])
