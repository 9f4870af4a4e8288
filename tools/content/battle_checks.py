"""Mistakes in towers, stages and skills that only show in a battle."""

from statistics import median

from .bonuses import COLUMNS
from .rules import ELEMENTS, GRADES, STATS
from .sources import percent, to_number
from .stages import ENDLESS_GUESTS

STAGE_SHEETS = ("wave_infinite", "wave_test", "wave_tiny", "wave_boss")

# How fast and how tough the players are told that an enemy is: each word up to below that number.
SPEED_WORDS = {29000: 50, 29001: 75, 29002: 110, 29003: 150, 29004: float("inf")}
HP_WORDS = {29010: 0.35, 29011: 1, 29012: 1.6, 29013: 3, 29014: float("inf")}

MOST_UNEVEN = 5  # times the toughness that is usual in a chapter


def check_battle(content, problems):
    for chapter in content.chapters:
        check_toughness(chapter, problems)
    for sheet in STAGE_SHEETS:
        for row in content.tables.get(sheet, []):
            check_fixed_enemies(row, problems)
    towers = [row for row in content.tables.get("unit", []) if row["type"] != "lifetower"]
    stats = {row["key"]: row["stat_key"] for row in content.tables.get("upgrade", [])}
    for tower in content.rows("unit"):
        check_pause(tower, problems)
    for tower in towers:
        check_tower(tower, problems)
        check_upgrade_slots(tower, stats, problems)
    check_tower_keys(towers, problems)
    check_enemies_appear(content, problems)
    for enemy in content.tables.get("enemy", []):
        check_enemy_words(enemy, problems)
    check_skill_sums(content.tables.get("skill", []), problems)
    for card in content.rows("buffcard"):
        if card["skill_type"] == "buff" and card["amount"]:
            problems.add(card.at("amount"), f'leave it empty: skill.csv says how much {card["skill_key"]} does')


def check_toughness(chapter, problems):
    """A lost point makes 268 of 2.68, and nobody gets past that stage."""
    usual = median(to_number(cell) for cell in chapter["toughness"].split(","))
    for column in ("toughness", "boss_toughness"):
        for cell in chapter[column].split(","):
            if to_number(cell) > MOST_UNEVEN * usual:
                problems.add(chapter.at(column), f'"{cell}" is above {MOST_UNEVEN} times what is usual in the chapter')


def check_fixed_enemies(row, problems):
    lists = ("fixed_wave", "fixed_enemy", "fixed_count")
    # The endless mode has no list of waves.
    lengths = [len(list_items(row[column])) if column in row else ENDLESS_GUESTS for column in lists]
    if len(set(lengths)) > 1:
        problems.add(row.place, f"{', '.join(lists)} have {', '.join(map(str, lengths))} entries")
    waves = list_items(row.get("fixed_wave", ""))
    if len(set(waves)) < len(waves) or any(not 1 <= int(wave) <= int(row["wave_max"]) for wave in waves):
        problems.add(row.at("fixed_wave"), f'"{row["fixed_wave"]}" names a wave twice, or one that never comes')


def check_enemies_appear(content, problems):
    met = {enemy for sheet in STAGE_SHEETS for row in content.rows(sheet)
           for column in ("default_enemy", "fixed_enemy") for enemy in list_items(row[column])}
    spawned = {piece for row in content.rows("enemy") for timing in ("born", "hit", "die")
               for piece in row[f"spawn_{timing}"].split("_")}
    for row in content.rows("enemy"):
        if row["id"] not in met and row["enemy_key"] not in spawned:
            problems.add(row.place, "no player ever meets this enemy: add it to the enemies or specials of chapters.csv")


def check_enemy_words(enemy, problems):
    check_word(enemy, "label_desc_speed_id", "move_speed", SPEED_WORDS, problems)
    if not enemy["boss"]:
        check_word(enemy, "label_desc_hp_id", "hp_weight", HP_WORDS, problems)


def check_word(enemy, column, measure, words, problems):
    right = next(word for word, limit in words.items() if to_number(enemy[measure]) < limit)
    if enemy[column] != str(right):
        problems.add(enemy.at(column), f"a {measure} of {enemy[measure]} is called {right}")


def list_items(cell):
    return cell.split(",") if cell else []


def check_pause(tower, problems):
    if to_number(tower["atk"]) > 0 and to_number(tower["atk_cool"], 1) == 0:
        problems.add(tower.at("atk_cool"), "a tower that attacks needs a pause of more than 0")


def check_tower(tower, problems):
    if tower["range_type"] != "none" and to_number(tower["range"]) == 0:
        problems.add(tower.at("range"), "must be more than 0: no enemy would ever be near enough")
    for column in (COLUMNS.get(stat, stat) for stat in STATS):
        if tower.get(column) and not (percent(tower[column]) or to_number(tower[column], 1)):
            problems.add(tower.at(column), "must be more than 0; leave it empty where the tower has none")
    if not tower["limit_install"].isdecimal() or int(tower["limit_install"]) < 1:
        problems.add(tower.at("limit_install"), "the draft never offers a tower without cards")
    if not tower["price_install"]:
        problems.add(tower.at("price_install"), "must not be empty: write 0 if it costs nothing to place")
    for grade in range(1, 7):
        if not tower[f"grade_{grade}"]:
            problems.add(tower.at(f"grade_{grade}"), "must not be empty")


def check_upgrade_slots(tower, stats, problems):
    """Two slots that change the same stat would undo each other's purchase."""
    slots = [f"upgrade_{slot}" for slot in range(3) if tower[f"upgrade_{slot}"]]
    changed = [stats.get(tower[slot], slot) for slot in slots]
    if len(set(changed)) < len(changed):
        problems.add(tower.place, f"two upgrade slots change the same stat: {', '.join(changed)}")
    for slot in slots:
        price, most = tower[f"price_{slot}"], tower[slot.replace("_", "_max_")]
        if not price.isdecimal() or int(price) > 10:
            problems.add(tower.at(f"price_{slot}"), "a player never has more than 10 tower points")
        if not most.isdecimal() or not 1 <= int(most) <= 7:
            problems.add(tower.place, f"{slot} must be for sale 1 to 7 times, not {most or 'never'}")


def check_tower_keys(towers, problems):
    """Upgrades look for a key within a list as plain text, and filters share names with grades."""
    keys = [tower["tower_key"] for tower in towers]
    for tower in towers:
        key = tower["tower_key"]
        if key in (*GRADES, *ELEMENTS, "all"):
            problems.add(tower.at("tower_key"), f'"{key}" has another meaning in the filters')
        for other in keys:
            if key != other and key in other:
                problems.add(tower.at("tower_key"), f'"{key}" is a part of the key "{other}"')


def check_skill_sums(skills, problems):
    """These groups add up every skill whose key contains the type, and read "<type>_0" for the rest.

    An empty cell in the sum would count as -1.
    """
    rows = {row["skill_key"]: row for row in skills}
    for row in skills:
        kind = row["skill_type"]
        if row["skill_group"] not in ("cool", "trigger_enemy", "trigger_tower"):
            continue
        if f"{kind}_0" not in rows:
            problems.add(row.at("skill_type"), f'there is no skill "{kind}_0" to begin the row')
            continue
        for column in ("amount", "chance"):
            if rows[f"{kind}_0"][column] and not row[column]:
                problems.add(row.at(column), "must not be empty, it is added up")
        for key, other in rows.items():
            if kind in key and rows[f"{kind}_0"]["amount"] and not other["amount"]:
                problems.add(other.at("amount"), f'must not be empty, it is added to "{kind}"')
