"""What leads on must end somewhere: a hint that comes back to itself holds a new player for ever, and an enemy that
comes out of its own brood fills the field until the game breaks down."""

# Sheet, the column by which its rows are called, the columns that call others, and what parts a cell's pieces.
LEADING_ON = (
    ("tutorial", "id", ("next",), ","), ("tutorial", "id", ("require",), ","),
    ("enemy", "enemy_key", ("spawn_born", "spawn_die", "spawn_hit"), "_"),
)


def check_circles(content, problems):
    for sheet, name, columns, comma in LEADING_ON:
        ways = {row[name]: {piece for column in columns for piece in row[column].split(comma)}
                for row in content.rows(sheet)}
        for row in content.rows(sheet):
            if row[name] in reached_from(row[name], ways):
                column = next(column for column in columns if row[column])
                problems.add(row.at(column), f'"{row[column]}" leads back to this row')


def reached_from(start, ways):
    reached, ahead = set(), ways[start]
    while ahead:
        reached |= ahead
        ahead = {further for place in ahead for further in ways.get(place, ())} - reached
    return reached
