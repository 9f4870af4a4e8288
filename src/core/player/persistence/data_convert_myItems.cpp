#include "player/persistence/data_convert_myItems.h"

namespace orvanthal {

const KeyTable& data_convert_myItems::KEYS_SAVE() {
    static const KeyTable table{
        {"hp", "HP"},
        {"atk", "AT"},
        {"cool_atk", "CA"},
        {"range", "RG"},
        {"move_speed", "MS"},
        {"critical_rate", "CR"},
        {"splash_radius", "SR"},
        {"bullet_speed", "BS"},
        {"enemy_slow_amount", "ES"},
        {"reduce_enemy_hp", "EH"},
        {"reduce_enemy_speed", "EP"},
        {"stun", "SU"},
        {"produce_life", "PL"},
        {"produce_gem", "PG"},
        {"type", "TY"},
        {"grade_id", "GI"},
        {"level_id", "LI"},
        {"bullet_count", "BC"},
        {"stat_type", "ST"},
        {"stat_amount", "SA"},
        {"level_reward_type", "RT"},
        {"level_reward_amount", "RA"},
        {"part_count", "PC"},
        {"equipped", "EQ"},
    };
    return table;
}

const KeyTable& data_convert_myItems::KEYS_LOAD() {
    static const KeyTable table = KEYS_SAVE().Reversed();
    return table;
}

}  // namespace orvanthal
