/*
 * Keeps the odds of the seven grades in a fixed table, one row per key, with a named getter for
 * each row. The rows "default" and "box_unit" add up to 0.9996, so their last grade ends at 0.0005
 * instead of 0.0001.
 */
#include "app/config/config_chances.h"

namespace orvanthal {

// The last grade takes what a row lacks to 1.
const engine::OrderedMap<config_chances::Chances> config_chances::values{
    {"default", {0.6f, 0.325f, 0.05f, 0.0215f, 0.0025f, 0.0005f, 0.0001f}},
    {"box_magicstone", {0.6f, 0.3f, 0.09f, 0.009f, 0.0009f, 0.0001f, 0}},
    {"box_magicstone_special", {0, 0.56f, 0.3f, 0.12f, 0.019f, 0.0009f, 0.0001f}},
    {"box_unit", {0.6f, 0.325f, 0.05f, 0.0215f, 0.0025f, 0.0005f, 0.0001f}},
    {"box_part", {0.6f, 0.326f, 0.051f, 0.021f, 0.0015f, 0.0005f, 0}},
    {"box_part_special", {0, 0.6095f, 0.255f, 0.105f, 0.025f, 0.005f, 0.0005f}}};

// The getters return references into the table, so they must not be used by static initialisers
// elsewhere that may run before it is built.
const config_chances::Chances& config_chances::gradeDefault() { return values.At("default"); }
const config_chances::Chances& config_chances::box_unit() { return values.At("box_unit"); }
const config_chances::Chances& config_chances::box_magicstone() { return values.At("box_magicstone"); }
const config_chances::Chances& config_chances::box_magicstone_special() {
    return values.At("box_magicstone_special");
}
const config_chances::Chances& config_chances::box_part() { return values.At("box_part"); }
const config_chances::Chances& config_chances::box_part_special() { return values.At("box_part_special"); }

}  // namespace orvanthal
