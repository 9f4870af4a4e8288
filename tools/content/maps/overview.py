"""The ground of a map in a few flat colours, for the minimap."""

from .battle_map import CLIFF, LAWN, ONLY_WALKED, WATER
from .cells import rectangles
from .lands import PLUM, darker

SIDE = 8  # of a cell in the picture


def overview(battle_map):
    """Where nobody walks is darker than on the map, so that the ways stand out at this size."""
    land, field = battle_map.land, battle_map.field
    width, height = (cells * SIDE for cells in field.size)

    def area(signs, color):
        outline = "".join(f"M{(rect.left - field.left) * SIDE} {(field.top - rect.top) * SIDE}"
                          f"h{rect.size[0] * SIDE}v{rect.size[1] * SIDE}h{-rect.size[0] * SIDE}z"
                          for rect in rectangles(battle_map.cells(signs)))
        return f'<path d="{outline}" fill="{color}"/>\n' if outline else ""

    areas = (area(WATER, darker(land.water, 0.15)) + area(CLIFF, darker(land.cliff, 0.35))
             + area(LAWN, land.lawn) + area(ONLY_WALKED, land.paving))
    frame = f'x="2" y="2" width="{width - 4}" height="{height - 4}" rx="6"'
    return f"""<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}">
<rect {frame} fill="{darker(land.wild, 0.35)}"/>
{areas}<rect {frame} fill="none" stroke="{PLUM}" stroke-width="5"/>
</svg>
"""
