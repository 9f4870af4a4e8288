"""Writes the elements of a template."""

from xml.etree.ElementTree import SubElement


def to_text(value):
    if isinstance(value, tuple):
        return " ".join(map(to_text, value))
    if isinstance(value, bool):
        return str(value).lower()
    return value if isinstance(value, str) else f"{round(value, 3) + 0:g}"


def add(parent, tag, **attributes):
    """Attributes that are None are left out."""
    return SubElement(parent, tag, {key: to_text(value) for key, value in attributes.items()
                                    if value is not None})


def add_sprite(parent, picture, pos, order, *, scale=None, rotation=None, flip=(False, False), **look):
    node = add(parent, "node", pos=pos, scale=scale, rotation=rotation)
    add(node, "Sprite", picture=picture, order=order, flipX=flip[0] or None, flipY=flip[1] or None, **look)


def add_fill(parent, rect, color, order):
    add_sprite(parent, "kit/white", rect.middle, order, size=rect.size, color=color)
