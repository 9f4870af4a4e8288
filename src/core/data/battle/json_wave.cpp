/*
 * Keeps the stages of each table type and answers questions about one stage by type and id. Load
 * takes one type at a time, reads its rows into a separate table and then moves that table into
 * data under the type. The helper stage finds a row by type first and id second, and the plain
 * getters read from it. The "infinite" type differs in that its waves with fixed enemies come from
 * a generated list shared by all its stages.
 */
#include "data/battle/json_wave.h"

#include <algorithm>

#include "data/battle/Stage.h"
#include "data/reading/Cells.h"

namespace orvanthal {
namespace {

const WaveRow& stage(std::string_view type, int id) { return json_wave::data.At(type).At(id); }

void readStage(WaveRow& row, const Cells& cells, const std::string& type) {
    row.wave_max = cells.Whole("wave_max", -1);
    row.wave_duration = cells.Whole("wave_duration", -1);
    row.enemy_min = cells.Whole("enemy_min", -1);
    row.enemy_max = cells.Whole("enemy_max", -1);
    row.map_id = cells.Whole("map_id", -1);
    row.boss = cells.Text("boss");
    row.boss_count = cells.Text("boss_count");
    // The column is skipped for "infinite" because fixed_enemy_waves answers that type from the
    // generated list and does not look at the row.
    if (type != "infinite") row.fixed_enemy_wave = cells.Numbers("fixed_wave");
    row.fixed_enemy = cells.Numbers("fixed_enemy");
    row.fixed_enemy_count = cells.Numbers("fixed_count");
    row.start_hp = cells.Decimal("start_hp");
    row.start_atk = cells.Amount("start_atk");
    row.default_enemy = cells.Numbers("default_enemy");
    // isDefatultEnemyFirst makes the same test on the type, so the two conditions have to change
    // together.
    if (Stage::isNumbered(type)) row.default_enemy_first = cells.Numbers("default_enemy_first");
}

}  // namespace

void json_wave::Load(const Sheet& sheet, const std::string& type) {
    Table<WaveRow> stages("wave");
    for (const Cells& cells : sheet.RowsWith({"id"})) {
        const int id = cells.Whole("id", 0);
        if (WaveRow* row = stages.Add(id)) {
            readStage(*row, cells, type);
        } else {
            cells.LogRepeated("! ERROR. duplicated ui id : ", id);
        }
    }
    // The table is moved, not copied, so stages must not be used after this line.
    data.Add(type, std::move(stages));
    if (type != "infinite") return;
    // Gives 40 waves. The list is appended to without being cleared, so "infinite" must be loaded
    // only once.
    for (int wave = 5; wave <= 200; wave += 5) fixed_enemy_waves_infinity.push_back(wave);
}

int json_wave::wave_max(std::string_view type, int id) { return stage(type, id).wave_max; }
int json_wave::duration(std::string_view type, int id) { return stage(type, id).wave_duration; }
int json_wave::enemy_min(std::string_view type, int id) { return stage(type, id).enemy_min; }
int json_wave::enemy_max(std::string_view type, int id) { return stage(type, id).enemy_max; }
int json_wave::map_id(std::string_view type, int id) { return stage(type, id).map_id; }
float json_wave::start_hp(std::string_view type, int id) { return stage(type, id).start_hp; }
float json_wave::start_atk(std::string_view type, int id) { return stage(type, id).start_atk; }

const std::vector<int>& json_wave::fixed_enemy_waves(std::string_view type, int id) {
    return type == "infinite" ? fixed_enemy_waves_infinity : stage(type, id).fixed_enemy_wave;
}
const std::vector<int>& json_wave::fixed_enemies(std::string_view type, int id) {
    return stage(type, id).fixed_enemy;
}
const std::vector<int>& json_wave::fixed_enemy_amounts(std::string_view type, int id) {
    return stage(type, id).fixed_enemy_count;
}
const std::vector<int>& json_wave::default_enemies(std::string_view type, int id) {
    return stage(type, id).default_enemy;
}
const std::vector<int>& json_wave::default_enemies_first(std::string_view type, int id) {
    // Without this check, a stage of a type whose column is not read would return an empty list
    // instead of an error.
    if (!isDefatultEnemyFirst(type, id))
        throw MissingKey("first enemies of \"" + std::string(type) + "\"", id);
    return stage(type, id).default_enemy_first;
}

bool json_wave::isDefatultEnemyFirst(std::string_view type, int id) {
    // Find lets an unknown type answer false. The answer does not depend on the list itself: a
    // numbered stage whose list is empty still gives true.
    const Table<WaveRow>* stages = data.Find(type);
    return Stage::isNumbered(type) && stages && stages->Contains(id);
}

int json_wave::last_stage_id(std::string_view type) {
    const std::vector<int> ids = data.At(type).Ids();
    // max_element on an empty range returns end, which must not be dereferenced. The ids need no
    // order: 1, 5, 3 give 5.
    if (ids.empty()) throw MissingKey("stages", type);
    return *std::max_element(ids.begin(), ids.end());
}

int json_wave::last_stage_id_tiny() { return last_stage_id("tiny"); }

}  // namespace orvanthal
