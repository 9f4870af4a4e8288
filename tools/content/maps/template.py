"""The template of a map and its walkable ground. In the template one unit is one cell."""

from xml.etree.ElementTree import Element, indent, tostring

from .battle_map import BLOCKED, LAWN, ONLY_WALKED, WALKED
from .cells import CELL, Rect, rectangles
from .ground import Ground
from .lands import PICTURES, PLUM, WHITE, see_through
from .nodes import add, add_fill, add_sprite
from .overview import overview
from .scenery import order_at, plant
from .trails import obstacles

WIDEST_VIEW, TALLEST_VIEW = 30, 41  # zoomed out, the first on a screen of 3:4
UNDER_TOP_BARS = 5  # rows beyond the field, which the camera shows so that a gate comes out from under the bars
WALL = 10  # so thick that nothing gets through within a frame
PLINTH_ORDER, GRID_ORDER = -200, -110


def template(battle_map):
    """The template's text, and the pictures that have to be made for it, by name."""
    field = battle_map.field
    half_width = max(field.right, WIDEST_VIEW // 2)
    seen = Rect(-half_width, field.bottom, half_width,
                max(field.top + UNDER_TOP_BARS, field.bottom + TALLEST_VIEW))
    seen = seen.grown(1)  # the camera may shake
    root = Element("node")
    ground = Ground(battle_map, seen, add(root, "node", name="ground"))
    ground.paint()
    add_colliders(add(root, "node", name="nav"), battle_map)
    add_walls(add(root, "node", name="boundingbox"), field)
    add_grid(add(root, "node", name="limit", active=False), battle_map)
    add_gates(add(root, "node", name="tombs"), battle_map)
    base = add(root, "node", name="pos_base", pos=battle_map.life_tower)
    add_sprite(base, f"{PICTURES}/plinth", (0, -0.25), PLINTH_ORDER)
    add_scenery(root, battle_map, seen)
    overview_name = f"{PICTURES}/overview/{battle_map.name}"
    add(add(root, "node", name="overview", active=False), "Sprite", picture=overview_name)
    return to_xml(root), ground.pictures | {overview_name: overview(battle_map)}


def navigation(battle_map):
    root = Element("navigation")
    for left, bottom, right, top in rectangles(battle_map.cells(WALKED)):
        add(root, "ground", min=(left * CELL, bottom * CELL), max=(right * CELL, top * CELL))
    for left, bottom, right, top in obstacles(battle_map):
        add(root, "hole", min=(left * CELL, bottom * CELL), max=(right * CELL, top * CELL))
    return to_xml(root)


def to_xml(root):
    indent(root)
    return tostring(root, encoding="unicode") + "\n"


def add_area(parent, name, rect):
    """Nodes of one name would merge; copies of a template don't."""
    add(add(parent, "use", template="battle/map/area", name=name, pos=rect.middle), "Box", size=rect.size)


def add_colliders(nav, battle_map):
    add(add(nav, "node", name="field"), "Sprite", picture="kit/white", size=battle_map.field.size,
        color=see_through(WHITE, 0))
    colliders = add(nav, "node", name="col_nav")
    for name, signs in (("cell", LAWN), ("notInstall", ONLY_WALKED), ("notWalkable", BLOCKED)):
        for rect in rectangles(battle_map.cells(signs)):
            # A point on the line between two of them lies in both, however it is rounded.
            add_area(colliders, name, rect.grown(0.01))


def add_walls(node, field):
    outer = field.grown(WALL)
    for wall in (outer._replace(right=field.left), outer._replace(left=field.right),
                 outer._replace(top=field.bottom), outer._replace(bottom=field.top)):
        add_area(node, "boundingbox", wall)


def add_grid(node, battle_map):
    """Lines around every cell that can be built on, and a red wash over those that are only walked on."""
    lawn, line = battle_map.cells(LAWN), see_through(PLUM, 0.3)
    for signs, color in ((LAWN, see_through(WHITE, 0.16)), (ONLY_WALKED, see_through("#F0605A", 0.28))):
        for rect in rectangles(battle_map.cells(signs)):
            add_fill(node, rect, color, GRID_ORDER)
    for y in range(battle_map.field.bottom, battle_map.field.top):
        for run in rectangles({(x, y) for x, row in lawn if row in (y - 1, y)}):
            add_fill(node, run._replace(top=y).grown(0.02), line, GRID_ORDER)
    for x in range(battle_map.field.left, battle_map.field.right):
        for run in rectangles({(x, y) for column, y in lawn if column in (x - 1, x)}):
            add_fill(node, run._replace(right=x).grown(0.02), line, GRID_ORDER)


def add_gates(tombs, battle_map):
    for number, (x, y) in enumerate(battle_map.spawn_points):
        tomb = add(tombs, "use", template="battle/map/gate", name=f"tomb_{number}", pos=(x, y))
        add(add(tomb, "node", name="sprite"), "SortingGroup", order=order_at(y + 1))


def add_scenery(root, battle_map, seen):
    inside, outside = add(root, "node", name="decoration"), add(root, "node", name="outside")
    field = battle_map.field
    for prop, (x, y), _, scale in plant(battle_map, seen):
        is_inside = field.left <= x <= field.right and field.bottom <= y <= field.top
        add_sprite(inside if is_inside else outside, prop.picture, (x, y + prop.lift * scale), order_at(y),
                   scale=scale)
