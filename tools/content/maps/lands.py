"""The colours and props of the lands, from assets/maps/lands.ini."""

import configparser
import re
from dataclasses import dataclass, fields
from xml.etree import ElementTree

from ..sources import read_text

PICTURES = "battle/map"
PLUM, WHITE = "#34204F", "#FFFFFF"


def mix(color, other, share):
    channels = (int(color[i:i + 2], 16) * (1 - share) + int(other[i:i + 2], 16) * share for i in (1, 3, 5))
    return "#" + "".join(f"{round(channel):02X}" for channel in channels)


def lighter(color, share):
    return mix(color, WHITE, share)


def darker(color, share):
    return mix(color, PLUM, share)


def see_through(color, opacity):
    return f"{color}{round(opacity * 255):02X}"


@dataclass(frozen=True)
class Prop:
    """A drawing of assets/pictures/battle/map. Its 0 0 is the point that touches the ground."""

    picture: str
    lift: float  # from that point up to the picture's middle, in cells
    shapes: str

    @property
    def is_white(self):
        """Such a one takes the colour of what it lies on."""
        return set(re.findall(r"#\w{6}", self.shapes)) == {WHITE}


def read_prop(assets, name):
    text = (assets / "pictures" / PICTURES / f"{name}.svg").read_text(encoding="utf-8")
    _, top, _, height = map(float, ElementTree.fromstring(text).get("viewBox").split())
    shapes = text[text.index(">", text.index("<svg")) + 1:text.rindex("</svg>")]
    return Prop(f"{PICTURES}/{name}", -(top + height / 2) / 100, shapes)


@dataclass(frozen=True)
class Land:
    name: str
    lawn: str
    wild: str
    trail: str
    paving: str
    forecourt: str
    water: str
    foam: str
    bank: str
    cliff: str
    sky: str
    trees: tuple
    shrubs: tuple
    rocks: tuple
    landmark: tuple
    specks: tuple
    afloat: tuple


def read_land(assets, section):
    values = {}
    for field in fields(Land)[1:]:
        text = section.get(field.name, "")
        if not text:
            raise ValueError(f'"{field.name}" is missing')
        if field.type is str and not re.fullmatch(r"#[0-9A-F]{6}", text):
            raise ValueError(f'"{field.name}" must be a colour like #B7DE84')
        values[field.name] = text if field.type is str else tuple(read_prop(assets, n) for n in text.split())
    return Land(section.name, **values)


def read_lands(assets, problems):
    path = assets / "maps/lands.ini"
    file = configparser.ConfigParser(interpolation=None)
    try:
        file.read_string(read_text(path, problems), path.name)
    except configparser.Error as error:
        problems.add(path, error)
    lands = {}
    for name in file.sections():
        try:
            lands[name] = read_land(assets, file[name])
        except FileNotFoundError as error:
            problems.add(f"{path}, [{name}]", f"the picture {error.filename} is missing")
        except ValueError as error:
            problems.add(f"{path}, [{name}]", error)
    return lands
