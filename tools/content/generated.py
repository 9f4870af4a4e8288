"""Sheets that follow from formulas, so that nobody writes or stores their rows."""

import struct

from .sources import Row


def sheets(tables):
    """The generated sheets by name. `tables` holds the sheets that people write."""
    return {
        "magicstone_slot_upgrade_price": rows("magicstone_slot_upgrade_price", slot_prices()),
    }


def rows(sheet, cells_of_rows):
    return [Row({column: str(cell) for column, cell in cells.items()},
                f'generated sheet "{sheet}", id {cells["id"]}')
            for cells in cells_of_rows]


def slot_prices():
    """What raising a magic-stone slot from a level costs; windows show the same formula."""
    for level in range(50):
        growth = single_precision((level + 1.0) ** single_precision(1.2))
        yield {"id": level, "element": int(2 * growth), "magicscroll": int(20 * growth)}


def single_precision(number):
    """The number as the game's floats hold it."""
    return struct.unpack("f", struct.pack("f", number))[0]
