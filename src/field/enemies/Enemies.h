#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/Node.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

class Enemy;

// Runs the waves of one battle and knows all enemies that are alive. It sits on the system node.
class Enemies final : public engine::Component {
public:
    void Init() {}  // the waves wait for the first tower
    void End();

    // --- The waves (Enemies_waves.cpp) ---

    void Start_wave();
    void Next();
    void Generate_enemies_fixed();
    void Generate_enemies_default(std::string_view mode);  // "default" or "half"
    void Pause_spawn() { isAbleSpawn = false; }
    void Resume_spawn() { isAbleSpawn = true; }
    bool HaveAllCome() const;  // the last wave's spawners are empty

    // The table of the battle's stage: challenges are fought on ordinary stages.
    static std::string map_type_current();
    static int wave_id_max();

    // --- The enemies ---

    // Takes an enemy from its pool, registers it and brings it to life. Empty when it died at once.
    engine::Ref<Enemy> Spawn(int enemy_id, engine::Vec2 position, int pathId = 0, float hp_rate = 1);
    // The same for one that another enemy or a tower sets free: the blow that freed it can't hurt it.
    engine::Ref<Enemy> Summon(int enemy_id, engine::Vec2 position, float hp_rate = 1);
    // A point of the square around another, by chance.
    static engine::Vec2 Scattered(engine::Vec2 center, float radius);
    void Add(int uniqueId, Enemy& enemy);
    void Remove(int uniqueId);

    static engine::Node& tr();  // the layer of the enemies and their tombs
    static int count() { return tr().ChildCount(); }
    int living() const { return static_cast<int>(active_enemies.size()); }
    // Oldest first. The lists are copies, so enemies may come and go while they are walked.
    static std::vector<engine::Ref<Enemy>> Get_enemiesAll();
    static std::vector<engine::Ref<Enemy>> Get_enemiesAir();
    static std::vector<engine::Ref<Enemy>> Get_enemiesGround();  // and those below it

    void Play_hit();

    void Pause_agentAll();
    void Resume_agents();  // one a frame
    void Stop_resumeAgents() { ++restarts; }
    void RepathAgents();
    void Set_targetBaseAll();

    void awake() override { Read_switches(); }
    void update() override;

    float timer = 0;  // seconds of the current wave
    bool isWave = false;
    bool isEnd_wave = false;  // the last wave has started
    int wave_id = 0;
    int sec_period = 10;
    bool isAbleSpawn = true;
    static constexpr float radius_spawnPoint = 20;  // enemies start up to so far aside, on each axis
    std::vector<int> fixed_waves;                   // counted from 1
    std::map<int, engine::Ref<Enemy>> active_enemies;
    std::optional<engine::Vec2> lastFall;  // where the last one so far died

    // So many are on the field that only some of them show bars, and all keep a little apart.
    bool isCrowded = false;
    float hpOfTough = 0;  // twice what one of them has on average

    // The player's switches, read once a step for the whole crowd.
    bool showsBars = true;
    bool showsDamage = true;

private:
    void Read_switches();
    void Look_atCrowd();
    void Begin_spawners();
    void Run_clock();
    void Check_clear();
    void SetUI_wave() const;
    std::vector<int> Candidates() const;
    engine::Task<> Restart_agents();

    double nextHitSound = 0;    // in real time
    double nextComparison = 0;  // of their strengths
    int restarts = 0;           // a routine that restarts the agents ends when this changes
    int shownCount = -1;

public:
    // --- Nothing in the game calls these. ---
    void Pause() { isWave = false; }
    void Resume() { isWave = true; }
    void Stop();
    void End_wave() {}
    static void Alert();
    engine::Task<> Check_enemyCount();
};

}  // namespace orvanthal
