"""Which pictures and templates the rows of a sheet need, as the game names them below assets/."""

from .sources import files

TURNED = {"2": ("", "_right"), "4": ("", "_right", "_down", "_left")}


def facings(row):
    return [row["id"] + direction for direction in TURNED.get(row["dir"], ("",))]


def unit(row):
    for facing in facings(row):
        yield f"new/icon/unit/{facing}"
    for slot in range(3):
        if row[f"upgrade_{slot}"]:
            yield f"new/icon/upgrade/{row['id']}_{slot}"
    if row["type"] == "lifetower":
        yield f"new/icon/unit/{row['id']}_big"


def resource(row):
    yield f"new/icon/resource/{row['key']}"
    yield f"new/icon/resource/{row['key']}_small"


def one(pattern):
    return lambda row: (pattern.format(**row),)


PICTURES = {
    "artifact": one("new/icon/artifact/{id}"),
    "totem": one("new/icon/totem/{id}"),
    "part": one("new/icon/part/{id}"),
    "unit": unit,
    "enemy": one("new/icon/enemy/{id}"),
    "buffcard": one("new/icon/buffcard/{id}"),
    "quest": one("new/icon/quest/{id}"),
    "resource": resource,
    "magicstone": one("new/icon/magicstone/{id}"),
    "pass_quest": one("new/icon/seasonPass/{id}"),
    "routine_event_quest": one("new/icon/routineEvent/{id}"),
}


def unit_templates(row):
    folder = "lifetower" if row["type"] == "lifetower" else "unit"
    return [f"new/{folder}/{facing}" for facing in facings(row)]


TEMPLATES = {"unit": unit_templates, "enemy": one("new/enemy/{id}")}


def check_assets(content, problems):
    for kind, ending, needed in (("picture", "svg", PICTURES), ("template", "xml", TEMPLATES)):
        for sheet, names_of in needed.items():
            for row in content.tables.get(sheet, []):
                for name in names_of(row):
                    file = content.root / f"assets/{kind}s/{name}.{ending}"
                    if not file.exists():
                        problems.add(row.place, f"the {kind} {file} is missing")


def check_owned(content, problems):
    """Players own these by the id. What was ever given to them has its picture, so it must keep its row."""
    for sheet in ("part", "magicstone", "artifact"):
        for picture in files(content.root / f"assets/pictures/new/icon/{sheet}", "*.svg"):
            if picture.stem not in content.column(sheet, "id"):
                problems.add(content.root / f"hosted/tables/{sheet}.csv",
                             f'no row in use has the id "{picture.stem}", but players may own it: {picture} is there')
