"""How the game's numbers grow. To change the difficulty, change this file.

`tools/autoplay` shows what a change does to every stage.
"""

STAGES = 150          # normal stages, ten to a chapter
STAGES_OF_CHAPTER = 10
LEARNING_STAGES = 30   # here the first two waves are small: a bad opening can be mended
# The endless mode goes its own way.
ENDLESS = {"wave_max": 200, "wave_duration": 22, "enemy_min": 6, "enemy_max": 600, "start_hp": 50, "start_atk": 4.5}
# Wisps, who come last: only the seeker's eye sees them, and nobody is sure to own one.
ONLY_ENDLESS = [29]
# Drakes and airships: once they are strong, a wave of them would stop whoever can't reach the sky or hit a crowd.
SOON_IN_ENDLESS = "33", "31"

# --- What a tower gains by level and grade, in percent of its own value -------------------
# Everything is a percentage on purpose: the game works a percentage out from the tower's
# plain value, which would throw away whatever a fixed amount had added before.
LEVEL_BONUS = {"atk": 5, "hp": 8, "produce_life": 3}

# At grade 1; grade 2 gives twice as much on top of it, grade 3 three times, and so on.
GRADE_BONUS = {
    "atk": 8, "hp": 10, "range": 1.5, "critical_rate": 30, "splash_radius": 2, "hit_radius": 2,
    "bullet_speed": 3, "cool_atk": 1.5, "cool_produce": 1.5, "cool_spawn": 1.5,
    "enemy_slow_amount": 2, "stun": 4, "ice": 4, "produce_life": 4,
    "bounce_chance": 4, "atk_double_chance": 8, "move_speed": 3,
}


def grade_bonus(stat, grade):
    return GRADE_BONUS[stat] * grade


# --- How strong players are, and how much the stages ask of them --------------------------
WAVE_HIT_POINTS = 154      # of all plain enemies of a wave together, in the first stage
OPENING_HIT_POINTS = 98    # of a beginner's first enemies together
FEWEST = 3                 # in a wave: fewer don't bring a beginner's third tower
FIRST_ATTACK = 4


def expected_power(stage):
    """Damage of a player's towers when the stage comes up, as a multiple of new towers.

    The best of everything gives about 8; nobody owns that by the last stage.
    """
    return 1 + 2.1 * (stage / (STAGES - 1)) ** 0.5


def pressure(stage):
    """How much of that power a stage asks for; chapters begin relaxed and end with a peak.

    The first one teaches, and begins with next to nothing.
    """
    in_chapter = stage % STAGES_OF_CHAPTER / (STAGES_OF_CHAPTER - 1)
    start, end = 0.35 if stage < STAGES_OF_CHAPTER else 0.62, 1.2
    return (1 + 0.7 * (stage / (STAGES - 1)) ** 0.6) * (start + (end - start) * in_chapter)


def hit_points(stage):
    """Of a plain enemy: the more there are, the less each can take.

    Each stage has its own toughness on top, in hosted/chapters.csv.
    """
    return WAVE_HIT_POINTS / enemies(stage)[1] * expected_power(stage) * pressure(stage)


def attack(stage):
    return FIRST_ATTACK * (1 + 2 * stage / (STAGES - 1))


def waves(stage):
    return 5 + round(13 * (stage / (STAGES - 1)) ** 0.5)


def enemies(stage):
    """The number of enemies in the first and towards the last wave: from a handful to a crowd.

    Beginners meet more, so that none of them is strong.
    """
    is_learning = stage < LEARNING_STAGES
    most = 16 + 140 * (stage / (STAGES - 1)) ** (0.45 if is_learning else 0.95)
    fewest = 9 if is_learning else 8 + 0.15 * most
    return round(fewest), round(most)


def opening(stage, start_hp):
    """How many of the first enemies a beginner's first tower can stop.

    As many as possible: each of them brings the next tower nearer.
    """
    return round(OPENING_HIT_POINTS * expected_power(stage) / start_hp)


def wave_seconds(stage):
    """Beginners get more time, or a bad opening would be lost before it can be mended."""
    return 30 if stage < LEARNING_STAGES else 22


# --- Growth within a battle, and the wallet watch: the game's own named values ------------
CONFIG = {
    "tp_weight": 1.25,                    # tower-point experience for every enemy
    "produce_towerpoint_weight": 2,       # the same for the life crystal's orbs
    "price_redraw_ingame": 1,
    "boss_move_speed_weight_boss_stage": 0.8,
    "abnormal_dia": 200000,               # a wallet above these amounts is reported
    "abnormal_gem": 5000000,
    "abnormal_energy_stone": 1000000,
    "abnormal_grade_stone": 1000000,
    "abnormal_upgrade_stone": 5000000,
}
# Hit points of an enemy: start × n^wave, × boss for bosses, + stage × number of the stage.
for _kind, _growth in {
    "mini": {"start_hp": 1, "stage_hp": 0, "wave_hp": 1.35, "wave_atk": 1, "boss_hp": 7},
    "general": {"start_hp": 1, "stage_hp": 0, "wave_hp": 1.25, "wave_atk": 1, "boss_hp": 7},
    "boss": {"start_hp": 1, "stage_hp": 0, "wave_hp": 1.25, "wave_atk": 1, "boss_hp": 25},
    "infinite": {"wave_hp": 1.05, "wave_atk": 1.5, "boss_hp": 14},
}.items():
    CONFIG |= {f"{_name}_weight_{_kind}": _value for _name, _value in _growth.items()}


# --- Prices -------------------------------------------------------------------------------
SLOT_LEVELS = 50


def slot_price(level):
    """Elements and magic scrolls for raising a magic-stone slot from `level`."""
    growth = (level + 1.0) ** 1.2000000476837158  # 1.2 as the game's floats hold it
    return int(2 * growth), int(20 * growth)
