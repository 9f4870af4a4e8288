/*
 * Fills, shows and hides the window that describes one tower during a battle. SetUI writes the
 * portrait, grade and level, price, stats and targets, while Open binds the buttons, shows the
 * layout and slows the battle, and Close reverses the showing and the slowing. The helpers that
 * write find their nodes by path from tr(), so those paths must match the window's tree. Since
 * showRow only switches rows on, SetUI has to switch them off before it calls the helpers.
 */
#include "dialogs/battle/TowerSheet.h"

#include <algorithm>

#include "app/config/config_limit.h"
#include "app/session/Ingame.h"
#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/tool/tool_stat.h"
#include "app/tool/v.h"
#include "battle/cards/CardFace.h"
#include "data/battle/json_unit.h"
#include "data/json.h"
#include "dialogs/battle/Dialog_unitDetail_ingame.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

constexpr std::string_view sheetCode = "DIALOG_UNIT_DETAIL_INGAME";

// How a raw stat becomes words; statAmount has one rule for each.
enum class Measure { Number, Whole, Percent, OnceIn, Seconds };

struct StatRow {
    std::string_view node;
    std::string_view key;
    Measure measure;
};

// `node` names the row in the window and `key` the stat asked of the tower. Entries are worked
// through from top to bottom, so where two share a node, the later one with a value above zero
// stays.
constexpr StatRow statRows[] = {
    {"hp", "hp", Measure::Number},
    {"atk", "atk", Measure::Number},
    {"atk_speed", "cool_atk", Measure::OnceIn},
    {"produce_speed", "cool_produce", Measure::OnceIn},
    {"range", "range", Measure::Number},
    {"critical_rate", "critical_rate", Measure::Percent},
    {"splash_radius", "splash_radius", Measure::Number},
    {"hit_radius", "hit_radius", Measure::Number},
    {"enemy_slow", "enemy_slow_amount", Measure::Percent},
    {"produce_life", "produce_life", Measure::Number},
    {"enemy_count", "enemy_count", Measure::Whole},
    {"bounce_chance", "bounce_chance", Measure::Percent},
    {"stun", "stun", Measure::Seconds},
    {"stun", "ice", Measure::Seconds},  // takes the row of a tower that has both
};

// Two keys have words of their own among the UI texts; the rest use the name of the stat with its
// "##" marker cut out.
std::string statLabel(std::string_view key) {
    if (key == "cool_produce") return json::strUI(text::productionSpeed);
    if (key == "splash_radius") return json::strUI(text::splashRadius);
    return Filled(tool_stat::name_byKey(key), {{"##", ""}});
}

// Values arrive raw: 0.25 as Percent is multiplied to 25 before the sign is added, 3.9 as Whole is
// cut to 3, and a cooldown as OnceIn is written as "1 / " and its time.
std::string statAmount(float value, Measure measure) {
    const std::string number = tool::ToLocalizedF1(value);
    const std::string& seconds = json::strUI(text::seconds);
    switch (measure) {
        case Measure::Whole:
            return tool::Set_yellow(tool::StrN(static_cast<int>(value)));
        case Measure::Percent:
            return tool::Set_yellow(tool::ToLocalizedF1(value * 100)) + "%";
        case Measure::OnceIn:
            return tool::Set_yellow("1 / " + Filled(seconds, {{"{s}", number}}));
        // Only the number is yellow here, whereas OnceIn colours the whole phrase.
        case Measure::Seconds:
            return Filled(seconds, {{"{s}", tool::Set_yellow(number)}});
        case Measure::Number:
            break;
    }
    return tool::Set_yellow(number);
}

// Paths start below "layout", so "desc/t" stands for layout/desc/t.
void writeOnSheet(std::string_view path, std::string words) {
    TowerSheet::tr().Get("layout").Get<engine::Text>(path).SetText(std::move(words));
}

// The row needs the children t_name and t_amount. Colour is up to the caller, as the amount is
// written unchanged.
void showRow(std::string_view name, std::string label, std::string amount) {
    engine::Node& row = TowerSheet::tr().Get("layout/stats").Get(name);
    row.SetActive(true);
    row.Get<engine::Text>("t_name").SetText(std::move(label));
    row.Get<engine::Text>("t_amount").SetText(std::move(amount));
}

void showStats(int towerId, const TowerSheet::StatReader& stat) {
    const std::vector<std::string> keys = json_unit::Get_stat_keys(towerId);
    const auto has = [&](std::string_view key) { return std::ranges::count(keys, key) > 0; };
    for (const StatRow& row : statRows) {
        // The reader is asked only for keys that the tower has; a missing, zero or negative stat
        // leaves its row hidden.
        const float value = has(row.key) ? stat(row.key) : 0;
        if (value > 0) showRow(row.node, statLabel(row.key), statAmount(value, row.measure));
    }
    // This row appears for every tower: the mere presence of the key, not its value, decides
    // between yes and no.
    showRow("move_speed", json::strUI(text::canMove),
            tool::Set_yellow(json::strUI(has("move_speed") ? text::yes : text::no)));
}

// Adding "a" and then "b" to an empty list gives "a, b".
void addToList(std::string& list, const std::string& name) { list += list.empty() ? name : ", " + name; }

// Kinds other than "air" and "ground" are written as underground, and a tower without kinds keeps
// the row hidden.
void showTargets(int towerId) {
    std::string kinds;
    for (const std::string& kind : json_unit::target_type(towerId)) {
        addToList(kinds, json::strUI(kind == "air"      ? text::air
                                     : kind == "ground" ? text::ground
                                                        : text::underground));
    }
    if (!kinds.empty()) showRow("target_type", json::strUI(text::targets), tool::Set_yellow(kinds));
}

void showBuffTargets(int towerId) {
    const std::vector<std::string>* keys = json_unit::Get_buffTargetTowers(towerId);
    // Without a list the row stays hidden, as SetUI left it.
    if (!keys) return;
    std::string towers;
    // "all" is no tower's key here, so it is caught before the lookup by name.
    for (const std::string& key : *keys)
        addToList(towers, key == "all" ? json::strUI(text::all) : json_unit::name(key));
    showRow("buffTarget", json::strUI(text::strengthens), towers);
}

// The picture is found by the tower's id: tower 12 loads new/icon/unit/12.
void showPortrait(int towerId) {
    engine::Node& info = TowerSheet::tr().Get("layout/info");
    info.Get<engine::Text>("t_name").SetText(json_unit::name(towerId));
    info.Get<engine::Text>("t_desc").SetLineSpacing(userData::language() == "th" ? 0.8f : 1.1f);
    info.Get<engine::Text>("t_desc").SetText(json_unit::desc(towerId));
    info.Get<engine::Image>("icon/sprite").SetPicture("new/icon/unit/" + tool::StrN(towerId));
}

// The grade and level parts are switched both ways, because the window may still show them from a
// tower opened before.
void showGradeAndLevel(int uniqueId) {
    engine::Node& layout = TowerSheet::tr().Get("layout");
    const bool isOwned = userData::HasTowerUniqueId(uniqueId);
    for (const char* part : {"info/grade", "info/icon/grade", "level"}) layout.Get(part).SetActive(isOwned);
    // Leaving here keeps the lookups of grade and level to towers that the player owns.
    if (!isOwned) return;

    const int gradeId = userData::Get_gradeId("unit", uniqueId);
    layout.Get<engine::Image>("info/icon/grade").SetColor(tool::GetGradeColor(gradeId));
    writeOnSheet("level/t_name", json::strUI(text::level));
    // Level ids count from 0, so both get 1 added: id 4 with a highest id of 9 for this grade
    // reads "5 / 10".
    writeOnSheet("level/t_desc", tool::Set_yellow(tool::StrN(userData::Get_levelId("unit", uniqueId) + 1)) +
                                     " / " + tool::StrN(config_limit::Get_levelId_max_unit(gradeId) + 1));
}

void bindSheetButton(std::string_view path, void (*press)()) {
    engine::Button& button = TowerSheet::tr().Get<engine::Button>(path);
    // Open binds on each call; without this, handlers would pile up and one press would run
    // several.
    button.RemoveListeners();
    button.OnPress(press);
}

}  // namespace

engine::Node& TowerSheet::tr() { return v::trUI_new().Get("window/dialog_unitDetail_ingame"); }

void TowerSheet::SetUI(int uniqueId, int towerId, const StatReader& stat) {
    showPortrait(towerId);
    showGradeAndLevel(uniqueId);
    writeOnSheet("desc/t", json::strUI(text::battleSlowsWhileReading));
    tr().Get("layout/btns/btn_rotate").SetActive(false);

    engine::Node& stats = tr().Get("layout/stats");
    // Leaves only the price row on, so that no stat of the last tower remains; the calls at the
    // end switch on what this one has.
    for (engine::Node* row : stats.Children()) row->SetActive(row->Name() == "install");
    writeOnSheet("stats/install/t_name", json::strUI(text::price));
    CardFace::Show_pips(stats.Get("install/price"), json_unit::price_spawn(towerId));
    showStats(towerId, stat);
    showTargets(towerId);
    showBuffTargets(towerId);
}

void TowerSheet::Open() {
    bindSheetButton("btn_close", Dialog_unitDetail_ingame::Hide);
    bindSheetButton("layout/btns/btn_close", Dialog_unitDetail_ingame::Hide);
    bindSheetButton("layout/btns/btn_rotate", Dialog_unitDetail_ingame::Press_rotate);
    tool::ShowLayout(tr(), sheetCode);
    Ingame::Set_slow();
    userData::Set_complete_tutorial(120);  // the topic that points to this window
    Dialog_unitDetail_ingame::isShow = true;
}

// Takes back what Open did to the layout, the speed and the flag. The button handlers stay bound
// until the next Open replaces them.
void TowerSheet::Close() {
    tool::HideLayout(tr(), sheetCode);
    Ingame::Set_restore();
    Dialog_unitDetail_ingame::isShow = false;
}

}  // namespace orvanthal
