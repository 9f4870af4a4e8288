"""Paints all that lies flat: water, shores, lawn, paths, paving, bridges and cliffs."""

import itertools
import math
import random

from . import outlines
from .battle_map import (
    BLOCKED, BRIDGE, CLIFF, FORECOURT, LAWN, ONLY_WALKED, PAVING, SHRUBS, WALKED, WATER, WOOD)
from .cells import SIDES, Rect, around, rectangles
from .lands import PICTURES, PLUM, WHITE, darker, lighter, mix, see_through
from .nodes import add, add_sprite
from .trails import trail

LOWEST_ORDER = -1000
CLIFF_HEIGHT = 0.48  # how far its top is drawn above its cells


class Ground:
    """Paints from the bottom up, below a node. `pictures` are the pieces of outline that it needs."""

    def __init__(self, battle_map, seen, node):
        self.map, self.land, self.node = battle_map, battle_map.land, node
        self.orders = itertools.count(LOWEST_ORDER)
        self.begin_mosaic()
        self.chance = random.Random(battle_map.name)
        self.tiles = seen._replace(right=seen.right + 1, top=seen.top + 1).cells()
        self.pictures = {}
        self.steps = trail(battle_map, 0.5)
        self.signs = {cell: battle_map.at(cell) for cell in seen.grown(1).cells()}

    def paint(self):
        self.paint_water()
        self.paint_wild()
        self.paint_lawn()
        self.paint_forecourts()
        self.paint_paving()
        self.paint_bridges()
        self.paint_cliffs()

    def cells(self, signs):
        return {cell for cell, sign in self.signs.items() if sign in signs}

    def dry_cells(self):
        return self.cells(WALKED + BLOCKED) - self.cells(WATER + BRIDGE)

    def paint_water(self):
        land, dry = self.land, self.dry_cells()
        self.fill({tile for tile in self.tiles if not around(tile, 1) <= dry}, land.water)
        self.patches(self.cells(WATER), see_through(darker(land.water, 0.3), 0.16))
        shallows = mix(land.water, land.foam, 0.35)
        bands = [(0.35, shallows), (0.29, land.foam), (0.2, darker(land.bank, 0.75)), (0.14, land.bank)]
        self.outline("bank", dry, land.bank, bands, lift=-0.42, crack=darker(land.bank, 0.25))
        self.specks(self.cells(WATER), land.afloat, mix(land.water, land.foam, 0.6), 5, room=1)

    def paint_wild(self):
        land, dry = self.land, self.dry_cells()
        hidden = self.inner_tiles(self.cells(WALKED) - self.cells(BRIDGE))
        self.fill(self.inner_tiles(dry) - hidden, land.wild)
        self.outline("shore", dry, land.wild,
                     [(0.21, darker(land.bank, 0.75)), (0.15, lighter(land.wild, 0.2))])
        self.patches(self.cells(WOOD + SHRUBS), see_through(darker(land.wild, 0.4), 0.16))
        self.specks(self.cells(SHRUBS), land.specks, darker(land.wild, 0.14), 4)

    def paint_lawn(self):
        land, lawn = self.land, self.cells(LAWN)
        walked = self.cells(WALKED) - self.cells(BRIDGE)
        self.fill(self.inner_tiles(walked), land.lawn)
        self.outline("lawn", walked, land.lawn, [(0.08, mix(land.lawn, land.wild, 0.5))])
        self.patches(lawn, see_through(land.wild, 0.15))
        # Mown like a chessboard, in squares of a tower's size: this is where one builds.
        for x, y in sorted(lawn):
            if x % 2 == y % 2 == 1 and (x + y) % 4 == 0 and around((x, y), 1) <= lawn:
                self.add_tile(f"{PICTURES}/plot", (x, y), size=(2, 2), color=see_through(WHITE, 0.11))
        self.specks(lawn - self.paint_trail(lawn), land.specks, mix(land.lawn, land.wild, 0.7), 8)

    def paint_trail(self, lawn):
        """Answers the cells that it runs over. Its steps are nodes, so that it can be found on the map."""
        land, node, order = self.land, add(self.node, "node", name="trail"), next(self.orders)
        steps = [step for step in self.steps if tuple(map(math.floor, step)) in lawn]
        for number, step in enumerate(steps):
            width = 1.3 + 0.12 * math.sin(number * 0.6) + self.chance.uniform(0, 0.08)
            add_sprite(node, "kit/circle", step, order, size=(width, width), color=land.trail)
        for step in steps[::5]:
            add_sprite(node, f"{PICTURES}/pebbles", self.near(step, 0.25), order, scale=0.7,
                       flip=self.any_flip(), color=darker(land.trail, 0.1))
        self.begin_mosaic()
        return {cell for step in steps for cell in around(tuple(map(round, step)), 1)}

    def paint_forecourts(self):
        """The gates' magic withers the ground before them: one sees that nothing can be built there."""
        yards = set().union(*(around(gate, 2) for gate in self.map.spawn_points))
        color, withered = self.land.forecourt, self.cells(FORECOURT) | yards
        dark = darker(color, 0.22)
        self.fill(self.inner_tiles(withered), color)
        self.outline("forecourt", withered, color, [(0.2, mix(color, self.land.lawn, 0.5)), (0.07, dark)])
        self.patches(withered, see_through(dark, 0.3))
        for x, y in self.some(sorted(withered - yards), 7):
            self.add_tile(f"{PICTURES}/{self.chance.choice(('crack', 'thorns'))}",
                          self.near((x + 0.5, y + 0.5), 0.2), flip=(self.chance.random() < 0.5, False),
                          color=dark)
        steps = [step for step in self.steps if tuple(map(math.floor, step)) in withered - yards]
        for step, ahead in zip(steps[::2], steps[1::2]):
            heading = math.degrees(math.atan2(ahead[1] - step[1], ahead[0] - step[0]))
            self.add_tile(f"{PICTURES}/footprints", self.near(step, 1.2), rotation=heading - 90,
                          color=lighter(color, 0.3))

    def paint_paving(self):
        land, paved = self.land, self.cells(ONLY_WALKED) - self.cells(BRIDGE + FORECOURT)
        self.fill(self.inner_tiles(paved), land.paving)
        self.outline("paving", paved, land.paving,
                     [(0.11, darker(land.paving, 0.4)), (0.06, lighter(land.paving, 0.35))], is_wavy=False)
        for x, y in sorted(self.cells(PAVING)):
            if self.chance.random() < 0.7:
                color = self.chance.choice((darker(land.paving, 0.1), lighter(land.paving, 0.25)))
                self.add_tile(f"{PICTURES}/cobbles", (x + 0.5, y + 0.5), scale=0.8, flip=self.any_flip(),
                              color=color)

    def paint_bridges(self):
        bridges, water = sorted(self.cells(BRIDGE)), self.cells(WATER)
        for rect in rectangles(set(bridges)):
            self.add_fill(rect._replace(right=rect.right + 0.35), see_through(PLUM, 0.18))
            self.add_fill(rect.grown(0.07), darker(self.land.bank, 0.75))
        for x, y in bridges:
            self.add_tile(f"{PICTURES}/planks", (x + 0.5, y + 0.5), flip=self.any_flip())
        for x, y in bridges:
            for right, up in SIDES:
                if (x + right, y + up) in water:
                    self.add_tile(f"{PICTURES}/rail", (x + (1 + right) / 2, y + (1 + up) / 2),
                                  rotation=90 if up else None)

    def paint_cliffs(self):
        land, cliffs = self.land, self.cells(CLIFF)
        top, edge = mix(land.wild, land.cliff, 0.3), darker(land.cliff, 0.7)
        self.outline("cliff", cliffs, land.cliff, [(0.14, edge), (0.08, land.cliff)], lift=-0.14,
                     crack=darker(land.cliff, 0.3))
        self.fill(self.inner_tiles(cliffs), top, lift=CLIFF_HEIGHT)
        self.outline("height", cliffs, top, [(0.14, edge), (0.08, lighter(top, 0.35))], lift=CLIFF_HEIGHT)
        self.patches(cliffs, see_through(lighter(top, 0.5), 0.14))
        self.specks(cliffs, land.specks, darker(top, 0.14), 14, room=1)

    def inner_tiles(self, cells):
        return {tile for tile in self.tiles if all(outlines.corners_inside(tile, cells))}

    def fill(self, tiles, color, lift=0):
        for left, bottom, right, top in rectangles(tiles):
            rect = Rect(left - 0.5, bottom - 0.5 + lift, right - 0.5, top - 0.5 + lift)
            self.add_fill(rect.grown(outlines.OVERLAP), color)

    def outline(self, name, cells, fill, bands, lift=0, crack=None, is_wavy=True):
        for (x, y), piece in outlines.trace(cells, self.tiles, is_wavy):
            shared, flip = piece.shared()
            picture = f"{PICTURES}/{self.land.name}/{name}_{shared.name}"
            if picture not in self.pictures:
                self.pictures[picture] = outlines.picture(shared, fill, bands, crack)
            self.add_tile(picture, (x, y + lift), flip=flip)

    def patches(self, cells, color):
        places = [(x, y) for x, y in sorted(cells) if Rect(x - 2, y - 1, x + 2, y + 2).cells() <= cells]
        taken = []
        for x, y in self.some(places, 7):
            if any(math.dist((x, y), other) < 3.5 for other in taken):
                continue
            taken.append((x, y))
            self.add_tile(f"{PICTURES}/patch", (x, y + 0.5), flip=self.any_flip(), color=color,
                          scale=self.chance.choice((1.3, 1.8)))

    def specks(self, cells, props, color, cells_for_one, room=0):
        """Scatters small flat things on the field, `room` cells away from the edge."""
        places = [(x, y) for x, y in sorted(cells & self.map.field.cells())
                  if Rect(x, y, x + 1, y + 1).grown(room).cells() <= cells]
        for x, y in self.some(places, cells_for_one):
            prop = self.chance.choice(props)
            self.add_tile(prop.picture, self.near((x + 0.5, y + 0.5), 0.15),
                          flip=(self.chance.random() < 0.5, False), color=color if prop.is_white else None)

    def begin_mosaic(self):
        self.mosaic = add(add(self.node, "node"), "Mosaic", order=next(self.orders))

    def add_tile(self, picture, pos, *, flip=(False, False), **look):
        add(self.mosaic, "tile", picture=picture, pos=pos, flipX=flip[0] or None, flipY=flip[1] or None, **look)

    def add_fill(self, rect, color):
        self.add_tile("kit/white", rect.middle, size=rect.size, color=color)

    def some(self, places, one_in):
        return self.chance.sample(places, round(len(places) / one_in))

    def near(self, point, reach):
        return tuple(value + self.chance.uniform(-reach, reach) for value in point)

    def any_flip(self):
        return self.chance.random() < 0.5, self.chance.random() < 0.5
