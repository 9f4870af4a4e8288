/*
 * Turns the keys of stats, grades and elements into the player's words through one table, names,
 * which maps a key to the numbers of its UI texts. name_byKey and desc_byKey find the key there
 * and ask json::strUI for the text at each call, so no text is kept here. Both answer an unknown
 * key with an empty string. keys_all is a list of its own, without grades and elements, and is not
 * derived from the table.
 */
#include "app/tool/tool_stat.h"

#include "app/tool/Filled.h"
#include "data/json.h"
#include "platform/base/OrderedMap.h"

namespace orvanthal {
namespace {

// Numbers of UI texts; 0: there is none.
struct Names {
    // Has to be a real number in each entry: name_byKey looks it up without testing for 0.
    int name;
    // May be 0, which desc_byKey tests before the lookup and answers with an empty string.
    int desc;
    bool isNameInDesc = false;  // the name is a sentence with an amount, which is left out
};

// One text can serve as both name and description: "enemy_slow_amount" uses 1302 twice, and the
// flag makes name_byKey cut the amount out while desc_byKey returns the sentence whole. An entry
// with a description of 0, such as "ice", has a name alone.
const engine::OrderedMap<Names> names{{"hp", {217, 1301}},
                                      {"atk", {221, 1300}},
                                      {"range", {212, 1304}},
                                      {"move_speed", {218, 497}},
                                      {"critical_rate", {204, 1305}},
                                      {"enemy_slow_amount", {1302, 1302, true}},
                                      {"stun", {849, 1311}},
                                      {"ice", {6009, 0}},
                                      {"produce_life", {7011, 1306}},
                                      {"bounce_chance", {848, 1312}},
                                      {"atk_double_chance", {847, 1313}},
                                      {"cool_atk", {203, 1303}},
                                      {"cool_produce", {7074, 1309}},
                                      {"cool_spawn", {1320, 0, true}},
                                      {"enemy_hp_reduce", {1205, 1314}},
                                      {"enemy_count", {1321, 0, true}},
                                      {"splash_radius", {220, 522}},
                                      {"hit_radius", {219, 219, true}},
                                      {"bullet_count", {845, 1307}},
                                      {"bullet_speed", {846, 498}},
                                      {"common", {7050, 0}},
                                      {"rare", {295, 0}},
                                      {"unique", {7051, 0}},
                                      {"epic", {7054, 0}},
                                      {"legend", {7053, 0}},
                                      {"mythic", {7052, 0}},
                                      {"supreme", {59, 0}},
                                      {"fire", {9026, 0}},
                                      {"air", {9028, 0}},
                                      {"nature", {9029, 0}},
                                      {"light", {9030, 0}},
                                      {"spirit", {9031, 0}}};

std::string withoutAmount(const std::string& text) {
    // The order matters, because " ##%" contains "##%". For "Slow ##%" the first form takes the
    // space along and leaves "Slow"; with "##%" tried first a trailing space would remain. The
    // first form found decides, and the later ones are not tried.
    for (const char* amount : {" ##%", "## %", "##%"}) {
        if (text.find(amount) != std::string::npos) return Filled(text, {{amount, ""}});
    }
    return text;
}

}  // namespace

// The order is the order of display. A key may stand here without an entry in names, as
// "cool_install" does; its name and description are then empty, so a screen that walks this list
// has to cope with that.
const std::array<std::string_view, 21> tool_stat::keys_all{"hp",
                                                           "atk",
                                                           "range",
                                                           "move_speed",
                                                           "critical_rate",
                                                           "enemy_slow_amount",
                                                           "stun",
                                                           "ice",
                                                           "produce_life",
                                                           "bounce_chance",
                                                           "atk_double_chance",
                                                           "cool_atk",
                                                           "cool_produce",
                                                           "cool_install",
                                                           "cool_spawn",
                                                           "enemy_hp_reduce",
                                                           "enemy_count",
                                                           "splash_radius",
                                                           "hit_radius",
                                                           "bullet_count",
                                                           "bullet_speed"};

std::string tool_stat::name_byKey(std::string_view stat_key) {
    const Names* known = names.Find(stat_key);
    if (!known) return "";
    const std::string& text = json::strUI(known->name);
    // Without the flag the text goes out as it is, even if it holds an amount.
    return known->isNameInDesc ? withoutAmount(text) : text;
}

std::string tool_stat::desc_byKey(std::string_view stat_key) {
    const Names* known = names.Find(stat_key);
    return known && known->desc ? json::strUI(known->desc) : "";
}

}  // namespace orvanthal
