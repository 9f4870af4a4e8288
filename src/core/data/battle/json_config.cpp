/*
 * Keeps the balancing values as texts by name and turns them into numbers each time they are asked
 * for. Load has to come first. The weights build their key from a fixed start and the kind of
 * stage, and kinds without entries of their own get a fixed value.
 */
#include "data/battle/json_config.h"

#include "app/tool/tool.h"
#include "data/reading/Cells.h"

namespace orvanthal {
namespace {

float number(std::string_view key) { return tool::ToFloat(json_config::Get(key)); }

// The value of a kind of stage: "wave_hp_weight_" + "boss".
float weight(const char* start, std::string_view map_type) {
    // The sheet calls the normal stages "mini", so "tiny" with "wave_hp_weight_" reads
    // "wave_hp_weight_mini". Other kinds stand in the key unchanged.
    return number(start + std::string(map_type == "tiny" ? "mini" : map_type));
}

bool isStage(std::string_view map_type) {
    return map_type == "tiny" || map_type == "general" || map_type == "boss";
}

// "infinite" has weights for waves and bosses only. For start and stage health it gets the neutral
// 1.
bool isStageOrEndless(std::string_view map_type) { return isStage(map_type) || map_type == "infinite"; }

}  // namespace

void json_config::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"key"})) {
        data.Add(cells.Text("key"), cells.Text("value"));
        cells.Decimal("value");  // kept as a text, but the log names one that is no number
    }
}

const std::string& json_config::Get(std::string_view key) { return data.At(key); }

// This key may be absent from the sheet and then counts as 1.
float json_config::Get_tpWeight() { return data.Contains("tp_weight") ? number("tp_weight") : 1; }

float json_config::Get_startHpWeight(std::string_view map_type) {
    return isStage(map_type) ? weight("start_hp_weight_", map_type) : 1;
}

float json_config::Get_stageHpWeight(std::string_view map_type) {
    return isStage(map_type) ? weight("stage_hp_weight_", map_type) : 1;
}

float json_config::Get_waveHpWeight(std::string_view map_type) {
    // Kinds without an entry, such as "test", take 1.3 and never look for a key.
    return isStageOrEndless(map_type) ? weight("wave_hp_weight_", map_type) : 1.3f;
}

float json_config::Get_waveEnemyAtkWeight(std::string_view map_type) {
    return isStageOrEndless(map_type) ? weight("wave_atk_weight_", map_type) : 1.3f;
}

float json_config::Get_bossHpWeight(std::string_view map_type) {
    return isStageOrEndless(map_type) ? weight("boss_hp_weight_", map_type) : 15;
}

float json_config::Get_produceTowerpointWeight() { return number("produce_towerpoint_weight"); }

float json_config::Get_bossMovespeedWeight_inBossStage() {
    return number("boss_move_speed_weight_boss_stage");
}

int json_config::Get_abnormalAmount(std::string_view name) {
    // "gem" reads the key "abnormal_gem"; a new name needs such a row in the sheet.
    return tool::ToInt(Get("abnormal_" + std::string(name)));
}

int json_config::Get_priceRedraw() { return tool::ToInt(Get("price_redraw_ingame")); }

}  // namespace orvanthal
