"""The sheets of the game's data file: their columns in order, and what each cell may hold.

`tools/pack_content.py --columns SHEET` prints the header line of a new sheet.
"""

from dataclasses import dataclass

from .balance import STAGES_OF_CHAPTER
from .rules import (
    ELEMENTS, amount, amount_range, anything, chance, count, date, either, enemy_ids, enemy_key, flag,
    gift, heal, kind_first_reward, lasting, list_of, needed, number, one_for_each, one_of, positive,
    quest_reward, refers, reward_code, skill, spawn, stat, teleport, text_id, tower_keys, unused,
    upgrade, whole, with_chance,
)


@dataclass
class Sheet:
    columns: dict
    key: str = "id"
    unique: tuple = ()     # further columns in which no value may stand twice
    climbed: bool = False  # players go from row to row: the ids count from 0

    @property
    def rows_need_use(self):
        """The game skips a row whose "use" is empty, if there is such a column."""
        return "use" in self.columns


def numbered(name, numbers, rule):
    return {f"{name}_{number}": rule for number in numbers}


ID = needed(whole)
USE = flag
NAME = needed(text_id)
PROGRESS = needed(one_of(
    "kill", "nickname", "run", "upgrade_tower_level", "upgrade_tower_grade", "clear_tiny",
    "clear_boss", "clear_challenge_magicstone", "clear_challenge_part",
    "clear_challenge_tower", "adwatch", "purchase", "clear_stage", "openbox_unit",
    "openbox_magicstone", "openbox_part"))


def wave_sheet(endless=False, opening=False):
    return Sheet({
        "id": ID, "wave_max": needed(whole), "wave_duration": needed(whole),
        "enemy_min": needed(whole), "enemy_max": needed(whole), "map_id": needed(whole),
        "boss": anything, "boss_count": anything,
        **({} if endless else {"fixed_wave": list_of(whole)}),
        "fixed_enemy": enemy_ids, "fixed_count": list_of(whole),
        "start_hp": needed(number), "start_atk": needed(amount),
        "default_enemy": needed(enemy_ids),
        **({"default_enemy_first": needed(enemy_ids)} if opening else {}),
    })


SHEETS = {
    "artifact": Sheet({
        "id": ID, "use": USE, "stat_key": needed(stat), "stat_amount": needed(lasting),
        "target_tower_key": needed(tower_keys), "set_code": whole,
        "level_id_max": needed(whole), "upgrade_level": needed(upgrade),
        **numbered("grade", range(1, 7), needed(either(upgrade, skill))),
        "label_name_id": NAME,
    }),
    "artifact_set": Sheet({
        "id": ID, "use": USE, "stat_type": needed(stat), "stat_amount": needed(lasting),
        "label_name_id": NAME,
    }),
    "totem": Sheet({
        "id": ID, "use": USE, "stat": needed(anything), "levelid_max": needed(whole),
        **numbered("grade", range(1, 7), needed(anything)), "label_name_id": NAME,
    }),
    "part": Sheet({
        "id": ID, "use": USE, "stat_key": needed(stat), "stat_amount": needed(lasting),
        "target_tower_key": needed(tower_keys), **numbered("grade", range(1, 7), needed(upgrade)),
        "label_name_id": NAME,
    }),
    "unit": Sheet({
        "id": ID, "use": USE, "hp": needed(positive), "atk": number, "range": number, "atk_cool": number,
        "move_speed": number, "cool_produce": positive, "cool_install": number,
        "cool_spawn": positive, "crit_chance": chance, "enemy_slow": chance, "stun": number,
        "produce_life": number, "bounce_chance": chance, "bullet_count": number,
        "atk_double_chance": chance, "splash_radius": number, "hit_radius": number,
        "bullet_speed": positive, "enemy_count": whole, "ice": number, "knockback": flag,
        "obstacle": flag, "penetration": flag, "self_explosion": flag,
        "dir": one_of("0", "2", "4"), "deck_id": whole, "part_slot": whole,
        "level_id_max": needed(whole), "price_install": whole, "limit_install": whole,
        "place": whole, "place_width": whole, "tower_key": needed(anything),
        **numbered("grade", range(7), upgrade), **numbered("upgrade", range(3), upgrade),
        **{f"upgrade_{slot}_target": tower_keys for slot in range(3)},
        **numbered("price_upgrade", range(3), whole), **numbered("upgrade_max", range(3), whole),
        "range_type": needed(one_of("circle", "box", "none")), "target_air": flag,
        "target_ground": flag, "target_underground": flag, "buff": whole,
        "target_count": whole, "type": needed(one_of("tower", "soldier", "lifetower")),
        "grade": anything, "upgrade_level": needed(upgrade), "label_name_id": NAME,
        "label_desc_id": NAME, "gacha_level": whole,
    }, unique=("tower_key",)),
    "upgrade": Sheet({
        "id": ID, "use": USE, "key": needed(anything), "stat_key": needed(stat),
        "stat_amount": needed(amount), "price": whole, "label_name_id": NAME,
        "label_desc_id": NAME,
    }, unique=("key",)),
    "wave_infinite": wave_sheet(endless=True),
    "wave_test": wave_sheet(),
    "wave_tiny": wave_sheet(opening=True),
    "wave_boss": wave_sheet(opening=True),
    "enemy": Sheet({
        "id": ID, "use": USE, "enemy_key": needed(enemy_key), "label_name_id": NAME,
        "label_desc_id": NAME, "label_desc_speed_id": NAME, "label_desc_hp_id": NAME,
        "tp_weight": needed(number), "range": needed(number), "move_speed": needed(positive),
        "atk_weight": needed(number), "hp_weight": needed(positive), "cool_atk": needed(positive),
        "refraction": refers("unit", "tower_key"), "boss": flag, "air": flag,
        "underground": flag, "phase": unused, "shift": flag, "cloaking": flag,
        "passive_cloaking": flag, "egg": flag, "group": count, "teleport": teleport,
        "spawn_born": spawn(0), "spawn_die": spawn(0), "spawn_hit": spawn(1),
        "heal": heal, "slowdown": amount, "shoot": anything,
        "immunity": with_chance(one_of("ice", "knockback", "portal", "stun", "slow", "punch")),
        **{name: with_chance(refers("unit", "id")) for name in ("weak", "resist", "dodge")},
        "penetration": flag, "skill": unused,
    }, unique=("enemy_key",)),
    "buffcard": Sheet({
        "id": ID, "use": USE, "price": needed(whole), "skill_key": needed(anything),
        "skill_type": needed(anything), "label_name_id": NAME, "label_desc_id": NAME,
        "target_enemy_key": one_of("all", "air", "ground"), "target_tower_key": tower_keys,
        "duration": number, "amount": amount, "max": whole, "chance": chance,
    }),
    "quest": Sheet({
        "id": ID, "use": USE, "type": needed(one_of("daily", "weekly", "repeat", "special")),
        "progress_max": needed(count), "progress_type": PROGRESS, "target_value": whole,
        "reward": needed(quest_reward), "reward_amount": needed(count), "label_name_id": NAME,
    }),
    "enhance": Sheet({
        "id": ID, "use": USE, "stat_key": needed(either(stat, skill)),
        "stat_amount": needed(lasting), "max": needed(whole), "level_limit": whole,
        "target_tower_key": tower_keys, "label_desc_id": NAME, "label_name_id": NAME,
    }),
    "shop": Sheet({
        "id": ID, "use": USE, "category": needed(one_of("package", "diamond", "box")),
        "cooltime": whole,
        "price_type": needed(one_of("free", "iap", "ad", "diamond", "gem")),
        "price_amount": anything, "price_amount_discount": whole, "limit_count": whole,
        "limit_day": whole, "reward": reward_code,
        **numbered("reward", range(1, 4), reward_code),
        "label_name_id": NAME, "label_desc_id": NAME,
    }),
    "stat": Sheet({
        "id": needed(anything), "use": USE, "max_level": whole, "cost_default": whole,
        "increase": number, "type": whole, "upgrade": flag,
    }),
    "tutorial": Sheet({
        "id": ID, "label_desc_id": NAME, "focus": one_of("tower", "livetower", "tomb"),
        "position": anything, "next": either(one_of("end"), refers("tutorial", "id")),
        "tale": flag, "require": list_of(refers("tutorial", "id")),
    }),
    "resource": Sheet({
        "id": ID, "use": USE, "key": needed(anything),
        "type": needed(one_of("resource", "box", "material", "element", "scroll", "part", "other")),
        "fusion_price": whole, "fusion_result": refers("resource", "key"),
        "result_amount": amount_range, "diroz_code": anything, "reward_item_id": anything,
        "reward_type": anything, "label_name_id": NAME, "label_desc_id": NAME,
    }, unique=("key",)),
    "magicstone": Sheet({
        "id": ID, "use": USE, "attribute": needed(one_of(*ELEMENTS)), "attribute_name_id": NAME,
        "stat_key": needed(stat), "stat_amount": needed(lasting), "label_name_id": NAME,
        **numbered("grade", range(1, 5), needed(upgrade)),
        **numbered("grade", range(5, 7), needed(skill)),
        "target_tower_key": needed(tower_keys),
    }),
    "pass": Sheet({"id": ID, **numbered("reward", range(3), kind_first_reward)}, climbed=True),
    "pass_quest": Sheet({
        "id": ID, "use": USE, "type": needed(anything), "progress_max": needed(count),
        "progress_type": PROGRESS, "target_value": whole, "reward_amount": needed(count),
        "label_name_id": NAME,
    }),
    "chainpack": Sheet({
        "id": ID, **numbered("reward", range(8), kind_first_reward),
        "price_type": needed(one_of("free", "diamond")), "price_amount": whole,
    }, climbed=True),
    "routine_event": Sheet({
        "id": ID, "reward_key": needed(gift("key")), "label_name_id": NAME,
        "reward_amount": needed(count), "reward_limit": needed(whole),
        "season": needed(list_of(one_of("1", "2", "3", "4"))), "price": needed(count),
    }),
    "rank": Sheet({"channel": ID, "date": needed(date), "name_id": NAME}, key="channel"),
    "routine_event_quest": Sheet({
        "id": ID, "use": USE, "type": needed(anything), "progress_max": needed(count),
        "progress_type": PROGRESS, "target_value": whole, "reward_amount": needed(count),
        "label_name_id": NAME, "season": needed(one_of("1", "2", "3", "4")),
    }),
    "product": Sheet({
        "id": needed(anything), "use": USE, "code": needed(anything), "price_base": number,
        "price_type": needed(one_of("iap", "ad", "diamond", "gem")), "price_amount": whole,
        **numbered("reward", range(7), reward_code),
        "value": number, "sale_due_type": anything, "sale_count": whole,
    }, unique=("code",)),
    "magicstone_slot_upgrade_price": Sheet({
        "id": ID, "element": needed(whole), "magicscroll": needed(whole),
    }),
    "skill": Sheet({
        "id": ID, "use": USE, "skill_key": needed(anything), "skill_type": needed(anything),
        "skill_group": needed(one_of(
            "buff", "buff_condition", "cool", "trigger_enemy", "trigger_tower")),
        "target_enemy_key": anything, "target_tower_key": tower_keys,
        "target_stat_key": anything, "target_boss": flag, "condition": whole,
        "amount": amount, "duration": number, "chance": chance, "cool_sec": positive,
        "to_enemy": refers("enemy", "enemy_key"), "label_desc_id": NAME,
    }, unique=("skill_key",)),
    "config": Sheet({"key": needed(anything), "value": needed(number)}, key="key"),
}

# The cells of the notice board beside its texts.
NOTICES = Sheet({"id": ID, "date": needed(date), "type": needed(anything), "version": number, "read_only": flag})

# Who comes in which ten stages; the sheets of the stages are made from it.
CHAPTERS = Sheet({
    "chapter": ID, "map": ID, "guest_maps": needed(list_of(whole)),
    "opening": needed(enemy_ids), "enemies": needed(enemy_ids),
    "specials": needed(enemy_ids), "midboss": refers("enemy", "id"),
    "boss": needed(refers("enemy", "id")),
    "toughness": needed(one_for_each(STAGES_OF_CHAPTER, positive)), "boss_toughness": needed(positive),
}, key="chapter")
