"""The worn paths, which show where enemies walk as long as nothing is built."""

import heapq
import math

from .battle_map import PAVING
from .cells import around

STEPS = [(x, y) for x in (-1, 0, 1) for y in (-1, 0, 1) if x or y]


def shortest_way(start, goal, walked, ease):
    """From corner to corner of the grid, keeping off the edges where there is room.

    `ease` tells at which corners a step counts less than its length.
    """
    came_from, waiting = {}, [(0, start, None)]
    while goal not in came_from:
        cost, point, before = heapq.heappop(waiting)
        if point in came_from:
            continue
        came_from[point] = before
        for x, y in STEPS:
            step = point[0] + x, point[1] + y
            free = len(around(step, 1) & walked)
            if free and step not in came_from:
                toll = 10 * (4 - free) + 0.03 * len(around(step, 2) - walked)
                length = math.hypot(x, y) * ease.get(step, 1)
                heapq.heappush(waiting, (cost + length + toll, step, point))
    way = [goal]
    while came_from[way[-1]]:
        way.append(came_from[way[-1]])
    return way[::-1]


def smoothed(way):
    """Without corners, and swaying a little."""
    way = [(x + 0.3 * math.sin(y * 0.6), y) for x, y in way]
    for _ in range(3):
        inner = [tuple((a + 2 * b + c) / 4 for a, b, c in zip(*three)) for three in zip(way, way[1:], way[2:])]
        way = [way[0], *inner, way[-1]]
    return way


def footsteps(way, stride):
    """Points along a way, a stride apart."""
    ahead = 0
    for start, end in zip(way, way[1:]):
        length = math.dist(start, end)
        while ahead < length:
            yield tuple(a + (b - a) * ahead / length for a, b in zip(start, end))
            ahead += stride
        ahead -= length


def trail(battle_map, walked, stride):
    """The footsteps of all spawn points; ways like to follow paving and to join each other."""
    paved = battle_map.cells(PAVING)
    steps, ease = [], {point: 0.6 for point in paved if around(point, 1) <= paved}
    for spawn_point in battle_map.spawn_points:
        way = shortest_way(spawn_point, battle_map.life_tower, walked, ease)
        ease = dict.fromkeys(way, 0.85) | ease
        steps += [step for step in footsteps(smoothed(way), stride)
                  if all(math.dist(step, other) > 0.6 * stride for other in steps)]
    return steps
