#include <algorithm>

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Toast.h"
#include "battle/Battle.h"
#include "data/battle/json_wave.h"
#include "data/json.h"
#include "enemies/Enemies.h"
#include "enemies/skills/Skill_cool.h"
#include "enemies/waves/Enemy_generator_default.h"
#include "enemies/waves/Enemy_generator_fixed.h"
#include "platform/random/Random.h"
#include "platform/scene/Node.h"
#include "platform/time/Clock.h"
#include "platform/ui/Text.h"

namespace orvanthal {
namespace {

constexpr float countdownSeconds = 15;  // the last ones of a wave are shown
constexpr int firstWaves = 3;           // may have gentler enemies

const WaveRow& currentStage() { return json_wave::data.At(Enemies::map_type_current()).At(Battle::stage_id); }

// The endless stage works its way through its list in a hundred waves, two kinds at a time.
std::vector<int> endlessCandidates(const std::vector<int>& all, int wave_id) {
    constexpr int wavesForAll = 100;
    constexpr int evenWaves = 10;  // afterwards the harder kind may come twice as often
    if (wave_id > wavesForAll || all.size() < 2) return all;
    const float progress = static_cast<float>(wave_id) / wavesForAll;
    const auto first = static_cast<size_t>(progress * static_cast<float>(all.size() - 2));
    std::vector<int> ids{all[first], all[first + 1]};
    if (wave_id > evenWaves && engine::Random::Share() > 0.5f) ids.push_back(all[first + 1]);
    return ids;
}

}  // namespace

std::string Enemies::map_type_current() { return Battle::stage.table(); }

int Enemies::wave_id_max() { return currentStage().wave_max; }

void Enemies::Start_wave() {
    if (isWave || Battle::isPause) return;
    timer = 0;
    sec_period = currentStage().wave_duration;
    wave_id = 0;
    isWave = true;
    isEnd_wave = false;
    isAbleSpawn = true;
    fixed_waves = json_wave::fixed_enemy_waves(map_type_current(), Battle::stage_id);
    SetUI_wave();
    Begin_spawners();
    Skill_cool::Start_cool();
    Battle::Show_msg(false);
}

void Enemies::Next() {
    ++wave_id;
    if (wave_id >= wave_id_max() - 1) isEnd_wave = true;
    SetUI_wave();
    Begin_spawners();
    timer = 0;
}

void Enemies::Stop() {
    isWave = false;
    isEnd_wave = true;
}

void Enemies::SetUI_wave() const {
    Battle::t_waveLeftTime().SetText("");
    Battle::t_wave().SetText(isEnd_wave ? "" : tool::StrN(wave_id + 1) + " / " + tool::StrN(wave_id_max()));
    if (!isEnd_wave) return;
    Battle::t_wave_title().SetText(json::strUI(text::lastWave));
    // No number stands below it any more: long words take two lines.
    constexpr float roomForTwoLines = 80;
    engine::Node& title = Battle::t_wave_title().GetNode();
    title.SetSize({title.Size().x, roomForTwoLines});
    title.SetPosition({title.Position().x, 0});
}

void Enemies::Run_clock() {
    timer += engine::Clock::Delta();
    if (timer > static_cast<float>(sec_period)) Next();
    const float left = static_cast<float>(sec_period) - timer;
    if (left < countdownSeconds && !isEnd_wave) {
        Battle::t_waveLeftTime().SetText(tool::StrN(static_cast<int>(left)));
    }
}

bool Enemies::HaveAllCome() const {
    return isEnd_wave && std::ranges::none_of(v::trSystemBattle().FindAll<EnemyGenerator>(),
                                              [](const auto* each) { return each->targetCount > 0; });
}

void Enemies::Check_clear() {
    if (count() == 0 && !Battle::isPause && HaveAllCome()) Battle::Clear();
}

void Enemies::Begin_spawners() {
    Generate_enemies_fixed();
    const bool hasFixed = std::ranges::find(fixed_waves, wave_id + 1) != fixed_waves.end();
    Generate_enemies_default(hasFixed ? "half" : "default");
}

void Enemies::Generate_enemies_fixed() {
    const auto found = std::ranges::find(fixed_waves, wave_id + 1);
    if (found == fixed_waves.end()) return;
    const auto place = static_cast<size_t>(found - fixed_waves.begin());
    const std::string type = map_type_current();
    const int stage = Battle::stage_id;
    const int id = json_wave::fixed_enemies(type, stage).at(place);
    const int amount = json_wave::fixed_enemy_amounts(type, stage).at(place);
    v::trSystemBattle().Add<Enemy_generator_fixed>().Init(id, amount, *this);
}

void Enemies::Generate_enemies_default(std::string_view mode) {
    const WaveRow& stage = currentStage();
    const float progress =
        std::min(1.0f, static_cast<float>(wave_id) / static_cast<float>(stage.wave_max + 1));
    const float growth = static_cast<float>(stage.enemy_max - stage.enemy_min) * progress;
    const int amount = static_cast<int>(static_cast<float>(stage.enemy_min) + growth);
    v::trSystemBattle().Add<Enemy_generator_default>().Init(Candidates(),
                                                            mode == "half" ? amount / 2 : amount, *this);
}

std::vector<int> Enemies::Candidates() const {
    const std::string type = map_type_current();
    const int stage = Battle::stage_id;
    const std::vector<int>& all = wave_id < firstWaves && json_wave::isDefatultEnemyFirst(type, stage)
                                      ? json_wave::default_enemies_first(type, stage)
                                      : json_wave::default_enemies(type, stage);
    if (type == "test") return {};  // only its fixed enemies come
    return type == "infinite" ? endlessCandidates(all, wave_id) : all;
}

void Enemies::Alert() { Toast::Show("Watch out! A horde of zombies is coming!", "negative"); }

engine::Task<> Enemies::Check_enemyCount() {
    co_await NextFrame();
    Battle::SetUI_enemyCount();
}

}  // namespace orvanthal
