"""The stage tables and the maps must fit together."""

KINDS = ("tiny", "boss", "infinite", "test")


def check_stage_maps(content, problems):
    for kind in KINDS:
        first_rows = {row["map_id"]: row for row in reversed(content.tables.get(f"wave_{kind}", []))}
        for number, row in sorted(first_rows.items()):
            path = content.root / "assets/maps" / f"{kind}_{number}.map"
            if not path.exists():
                problems.add(row.place, f"the map {path} is missing")
    in_order = content.tables.get("wave_tiny", [])
    for rows in zip(in_order, in_order[1:], in_order[2:]):
        if len({row["map_id"] for row in rows}) == 1:
            problems.add(rows[-1].place, f"the third stage in a row on the map {rows[-1]['map_id']}")
