"""Where enemies walk as long as nothing is built, and the worn paths that show it."""

import heapq
import math

from .battle_map import BLOCKED
from .cells import around, rectangles

BERTH = 0.4       # enemies keep so far off the scenery, and still pass through a gap of one cell
ROOM = 0.75       # the middle of a path keeps so far off it
SIDE_BY_SIDE = 3  # those who walk no farther apart wear one path
CROWD = 1.5       # enemies start up to so far aside from a spawn point


def obstacles(battle_map):
    """Few rectangles that cover all places where the scenery lets nobody walk."""
    return [rect.grown(BERTH) for rect in rectangles(battle_map.cells(BLOCKED))]


def is_straight(start, end, walls):
    """Whether one can walk from start to end without a turn."""
    for wall in walls:
        enters, leaves = 0, 1  # the part of the line that lies in the wall
        for a, b, low, high in zip(start, end, wall[:2], wall[2:]):
            if a == b:
                enters, leaves = (enters, leaves) if low < a < high else (1, 0)
            else:
                first, last = sorted(((low - a) / (b - a), (high - a) / (b - a)))
                enters, leaves = max(enters, first), min(leaves, last)
        if leaves - enters > 1e-6:
            return False
    return True


def turns(blocked):
    """The points at which a shortest way may turn: off the outer corners of what blocks it."""
    for x, y in blocked:
        for right, up in ((-1, -1), (-1, 1), (1, -1), (1, 1)):
            if not {(x + right, y), (x, y + up), (x + right, y + up)} & blocked:
                yield x + 0.5 + right * (0.5 + BERTH), y + 0.5 + up * (0.5 + BERTH)


def shortest_ways(battle_map, starts):
    """Pulled tight, as the game finds them; one search from the life tower serves all."""
    walls = obstacles(battle_map)
    unreached = {*turns(battle_map.cells(BLOCKED)), *starts}
    onwards, waiting = {}, [(0, battle_map.life_tower, None)]
    while waiting:
        length, point, after = heapq.heappop(waiting)
        if point in onwards:
            continue
        onwards[point] = after
        unreached.discard(point)
        for before in unreached:
            if is_straight(before, point, walls):
                heapq.heappush(waiting, (length + math.dist(before, point), before, point))
    for start in starts:
        way = [start]
        while onwards[way[-1]]:
            way.append(onwards[way[-1]])
        yield way


def usual_ways(battle_map):
    """Where the way forks into two of one length, it depends on where an enemy starts."""
    for x, y in battle_map.spawn_points:
        crowd = [(x + aside, y + along) for aside in (-CROWD, CROWD) for along in (-CROWD, CROWD)]
        for way in shortest_ways(battle_map, [(x, y), *crowd]):
            yield [(x, y), *way[1:]]


def footsteps(way, stride):
    """Points along a way, a stride apart."""
    ahead = 0
    for start, end in zip(way, way[1:]):
        length = math.dist(start, end)
        while ahead < length:
            yield tuple(a + (b - a) * ahead / length for a, b in zip(start, end))
            ahead += stride
        ahead -= length


def smoothed(steps):
    for _ in range(8):
        inner = [tuple((a + 2 * b + c) / 4 for a, b, c in zip(*three))
                 for three in zip(steps, steps[1:], steps[2:])]
        steps = [steps[0], *inner, steps[-1]]
    return steps


def with_room(step, blocked):
    """Moves a step to where the scenery leaves room for the width of a path."""
    for x, y in sorted(around(tuple(map(round, step)), 2) & blocked):
        edge = min(max(step[0], x), x + 1), min(max(step[1], y), y + 1)
        distance = math.dist(step, edge)
        if 0 < distance < ROOM:
            step = tuple(b + (a - b) * ROOM / distance for a, b in zip(step, edge))
    return step


def trail(battle_map, stride):
    """The footsteps of all who come from the spawn points."""
    blocked, steps = battle_map.cells(BLOCKED), []
    for way in usual_ways(battle_map):
        walked = [with_room(step, blocked) for step in smoothed(list(footsteps(way, stride)))]
        apart = [min((math.dist(step, other) for other in steps), default=math.inf) for step in walked]
        if max(apart) > SIDE_BY_SIDE:
            steps += [step for step, distance in zip(walked, apart) if distance > 0.6 * stride]
    return steps
