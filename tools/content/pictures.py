"""Which pictures the rows of a sheet need, as the game names them below assets/pictures."""

TURNED = {"2": ("_right",), "4": ("_right", "_down", "_left")}


def unit(row):
    yield f"new/icon/unit/{row['id']}"
    for direction in TURNED.get(row["dir"], ()):
        yield f"new/icon/unit/{row['id']}{direction}"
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


def check_pictures(content, problems):
    for sheet, names_of in PICTURES.items():
        for row in content.tables.get(sheet, []):
            for name in names_of(row):
                picture = content.root / "assets/pictures" / f"{name}.svg"
                if not picture.exists():
                    problems.add(row.place, f"the picture {picture} is missing")
