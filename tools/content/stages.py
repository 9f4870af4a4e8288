"""Lays out the stages: `hosted/chapters.csv` says who comes, `balance.py` how strong they are."""

from . import balance
from .sources import divisor, to_number

USUAL_SPEED = 80
# The fewer towers reach them, or keep hold of them, the more each counts.
HARD_TO_HIT = {"underground": 2, "air": 1.5, "cloaking": 1.2, "shift": 1.25}
VANGUARD = "1"  # scamps: quick, and worth a tower point each
SLOW = "2"      # big lugs: they take almost a minute, time to mend a bad opening
STARTERS = "0", VANGUARD    # in the first stage
A_FEW = 2       # of those that come for the first time
MIDBOSS, BOSS = balance.STAGES_OF_CHAPTER // 2 - 1, balance.STAGES_OF_CHAPTER - 1   # the stages that end with one
ENDLESS_GUESTS = 40  # the game lets them in with waves 5, 10 … 200, however many waves there are


class Folk:
    """What the enemy table says about a mix of enemies, given their ids."""

    def __init__(self, rows):
        self.sizes = {row["id"]: divisor(row["group"]) for row in rows}
        self.speeds = {row["id"]: divisor(row["move_speed"], USUAL_SPEED) / USUAL_SPEED for row in rows}
        self.efforts = {row["id"]: max((factor for way, factor in HARD_TO_HIT.items() if row[way]), default=1)
                        for row in rows}
        self.weights = {row["id"]: divisor(row["hp_weight"]) * self.speeds[row["id"]] * self.efforts[row["id"]]
                        for row in rows}
        ids = {row["enemy_key"]: row["id"] for row in rows}
        for row in rows:
            self.count_hatchlings(row["id"], ids, *row["spawn_die"].split("_"))

    def count_hatchlings(self, enemy, ids, inside, count="0", *_):
        """A doll with two inside is a crowd of three. An egg only makes way for the one that hatches."""
        hatchlings = to_number(count)
        if hatchlings > 1:
            everybody = self.weights[enemy] + hatchlings * self.weights.get(ids.get(inside), 1)
            self.sizes[enemy] *= 1 + hatchlings
            self.weights[enemy] = everybody / (1 + hatchlings)

    def size(self, ids):
        """How many come at a time: a mouse is never alone."""
        return sum(self.sizes.get(enemy, 1) for enemy in ids) / len(ids)

    def weight(self, ids):
        """How tough each of them is. For a quick one the towers have little time, and some can't hit it at all."""
        each = [self.sizes.get(enemy, 1) * self.weights.get(enemy, 1) for enemy in ids]
        return sum(each) / len(each) / self.size(ids)

    def calls(self, ids, count):
        """How often to call some of them for a crowd of `count`: slow ones stay long, so it takes fewer."""
        speed = sum(self.speeds.get(enemy, 1) for enemy in ids) / len(ids)
        return round(count * speed / self.size(ids))

    def as_many(self, ids, count, others):
        """How often to call some of `ids` until they weigh as much as `count` of the others."""
        return max(1, round(count * self.weight(others) / self.weight(ids) / self.size(ids)))

    def pack(self, enemy, count, crowd):
        """One kind, and how often to call it until it weighs as much as `count` of the crowd."""
        return enemy, self.as_many([enemy], count, crowd)

    def few(self, enemy):
        """One kind that nobody knows yet, and how often to call it."""
        return enemy, max(1, round(A_FEW / self.size([enemy]) / self.efforts.get(enemy, 1)))


def normal_stages(chapters, folk):
    """A chapter's enemies join one by one; its middle and its last stage end with a boss."""
    met = set(STARTERS)
    for stage in range(len(chapters) * balance.STAGES_OF_CHAPTER):
        chapter, number = divmod(stage, balance.STAGES_OF_CHAPTER)
        cells = chapters[chapter]
        everybody, specials = cells["enemies"].split(","), cells["specials"].split(",")
        opening = known(cells["opening"].split(","), met) or list(STARTERS)
        crowd = everybody[:2 + (number + 1) * (len(everybody) - 2) // balance.STAGES_OF_CHAPTER + 1]
        newcomer = next((enemy for enemy in specials + crowd if enemy not in met), None)
        enemies = known(crowd, met)
        if len(set(enemies)) < 2:
            enemies = known(everybody, met) + opening
        specials = known(specials, met) or [heaviest(enemies, folk)]
        toughness = cells["toughness"].split(",")
        yield (stage_cells(stage, stage, map_of(cells, number),
                           highlights(stage, cells, enemies, specials, newcomer, folk))
               | crowd_cells(stage, opening, enemies, folk, toughness[number % len(toughness)]))
        met.add(newcomer)


def known(enemies, met):
    return [enemy for enemy in enemies if enemy in met]


def heaviest(enemies, folk):
    return max(enemies, key=lambda enemy: folk.weight([enemy]))


def highlights(stage, cells, enemies, specials, newcomer, folk):
    """The ups and downs of a battle: two packs, a quieter wave around somebody big, and a last rush or a boss.

    While these come, half of the usual crowd stays away. In the first wave a few quick ones run ahead of it, so
    that the player soon has something to build; beginners meet a single slow one in the second wave instead.
    Whoever has never been met comes in place of the first pack: a few, with time to look at them.
    """
    number, waves, most = stage % balance.STAGES_OF_CHAPTER, balance.waves(stage), balance.enemies(stage)[1]
    special, other = specials[number % len(specials)], specials[(number + 1) % len(specials)]
    rush = folk.pack(special, most / 2, enemies)
    if number > MIDBOSS and cells["midboss"]:
        big = cells["midboss"], 1
    else:
        big = folk.pack(heaviest(enemies + specials, folk), most / 6, enemies)
    boss = {MIDBOSS: cells["midboss"], BOSS: cells["boss"]}.get(number)
    vanguard = folk.pack(VANGUARD, balance.enemies(stage)[0] / 3, cells["opening"].split(","))
    first_pack = folk.few(newcomer) if newcomer else folk.pack(other, most / 4, enemies)
    fixed = {2: (SLOW, 1)} if stage < balance.LEARNING_STAGES else {1: vanguard}
    fixed |= {waves // 2: first_pack, waves - 2: rush, waves - 1: big, waves: (boss, 1) if boss else rush}
    return [(wave, *pack) for wave, pack in fixed.items()]


def map_of(cells, number):
    """A chapter begins and ends on its own map, and its boss's lieutenant waits there, too. In between its
    guests take turns, so nobody plays the same one twice in a row."""
    guests = cells["guest_maps"].split(",")
    return cells["map"] if number in (0, MIDBOSS, BOSS) else guests[(number - (number > MIDBOSS) - 1) % len(guests)]


def boss_stages(chapters, folk):
    """One a chapter, as hard as the chapter's last stage. His fall wins: so the boss comes when most of his friends
    are there, and the last of them with him."""
    for number, cells in enumerate(chapters):
        strength = number * balance.STAGES_OF_CHAPTER + BOSS
        most = balance.enemies(strength)[1]
        waves = balance.waves(strength)
        enemies, specials = cells["enemies"].split(","), cells["specials"].split(",")
        first, last = (folk.pack(special, most / 2, enemies) for special in (specials[0], specials[-1]))
        fixed = [(waves - 1, cells["boss"], 1),   # the map shows the first of these
                 (waves // 2, *first), (waves - 2, *last), (waves, *first)]
        yield (stage_cells(number, strength, number % 5, fixed)
               | crowd_cells(strength, cells["opening"].split(","), enemies, folk, cells["boss_toughness"]))


def endless_stage(chapters):
    """Everybody in the order of the chapters; each tenth wave brings a boss."""
    enemies = list(dict.fromkeys(enemy for cells in chapters for enemy in cells["enemies"].split(",")))
    enemies = [enemy for enemy in enemies if enemy not in balance.SOON_IN_ENDLESS]
    early = len(enemies) // 4
    enemies[early:early] = balance.SOON_IN_ENDLESS
    enemies += balance.ONLY_ENDLESS
    guests = []
    for number in range(ENDLESS_GUESTS // 2):
        cells = chapters[number % len(chapters)]
        guests += [(cells["specials"].split(",")[0], 12 + 2 * number),
                   (cells["boss"], 1 + number // len(chapters))]
    fixed = [(0, *guest) for guest in guests]
    row = stage_cells(0, 0, 0, fixed) | balance.ENDLESS | {"default_enemy": enemies}
    del row["fixed_wave"]  # always 5, 10 … 200
    yield row


def test_stage():
    """A quiet meadow for trying out towers: one enemy of each basic kind."""
    yield stage_cells(0, 0, 0, [(1, 0, 5), (2, 3, 5), (3, 2, 3)]) | {"wave_max": 3, "default_enemy": 0}


def stage_cells(number, strength, map_id, fixed):
    """`fixed` lists who comes in a certain wave for sure: (wave, enemy, count)."""
    fewest, most = balance.enemies(strength)
    wave, enemy, count = zip(*fixed)
    return {
        "id": number, "wave_max": balance.waves(strength), "wave_duration": balance.wave_seconds(strength),
        "enemy_min": fewest, "enemy_max": most, "map_id": map_id, "boss": "", "boss_count": "",
        "fixed_wave": wave, "fixed_enemy": enemy, "fixed_count": count,
        "start_hp": round(balance.hit_points(strength), 2),
        "start_atk": round(balance.attack(strength), 1),
    }


def crowd_cells(strength, first_enemies, enemies, folk, toughness):
    """The crowd shares the hit points of its stage, which is as hard with one kind of enemy as with another."""
    fewest, most = balance.enemies(strength)
    start_hp = round(balance.hit_points(strength) / folk.weight(enemies) * divisor(toughness), 2)
    if strength < balance.LEARNING_STAGES:
        fewest = min(fewest, balance.opening(strength, start_hp))
    return {
        # The first waves meet two or three towers: neither their number nor their weight may be more than usual.
        "enemy_min": max(balance.FEWEST, min(folk.calls(first_enemies, fewest), folk.calls(enemies, fewest),
                                             folk.as_many(first_enemies, fewest, enemies))),
        "enemy_max": folk.calls(enemies, most),
        "default_enemy": enemies, "default_enemy_first": first_enemies,
        "start_hp": start_hp,
    }
