#pragma once

#include <algorithm>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <vector>

#include "platform/base/Log.h"
#include "platform/navigation/Agent.h"
#include "platform/navigation/Navigation.h"
#include "platform/navigation/Obstacle.h"
#include "platform/physics/Body.h"
#include "platform/physics/BoxCollider.h"
#include "platform/physics/CircleCollider.h"
#include "platform/physics/Physics.h"
#include "platform/random/Random.h"
#include "platform/resources/Resources.h"
#include "platform/scene/Scene.h"

// A battle at its fullest, built like the game's own: 300 enemies with bodies, bars and animated pictures
// among 60 towers that look for targets every frame.
namespace bench {

using namespace engine;

constexpr int enemyCount = 300;
constexpr int towerCount = 60;
constexpr float towerSize = 10;
constexpr float towerRange = 40;
constexpr float enemyRadius = 4;
constexpr float enemySpeed = 8;
constexpr Vec2 base{0, 130};
constexpr float frame = 1.0f / 60;

// The towers stand in rows with gaps of one cell, on the battle's grid of 10 units.
inline std::vector<Vec2> towerPlaces() {
    std::vector<Vec2> places;
    for (int i = 0; i < towerCount; ++i) {
        const int row = i / 10;
        places.push_back({static_cast<float>(i % 10 * 20 - 90 + row % 2 * 10) + 5 - 10,
                          static_cast<float>(row * 40 - 100) + 5});
    }
    return places;
}

// Spread over the whole way, so that the crowd stays as it is for the time of a measurement.
inline std::vector<Vec2> enemyPlaces() {
    Random::Seed(1);
    std::vector<Vec2> places;
    while (places.size() < enemyCount) {
        const Vec2 place{Random::Between(-95, 95), Random::Between(-145, 100)};
        if (Navigation::IsOnGround(place)) places.push_back(place);
    }
    return places;
}

inline void loadGround() {
    const auto folder = std::filesystem::temp_directory_path() / "orvanthal_bench";
    std::filesystem::create_directories(folder / "navigation");
    std::ofstream(folder / "navigation/field.xml")
        << R"(<navigation><ground min="-100 -150" max="100 150"/></navigation>)";
    Resources::SetFolder(folder);
    Navigation::Load("field");
}

class Enemy final : public Component {
public:
    void start() override {
        agent = &GetNode().Get<Agent>();
        anchor = &GetNode().Get("pos_hp");
        bar = &Scene::Get("hud").AddChild("bar");
        bar->AddChild("fill");
    }
    void fixedUpdate() override { GetNode().SetPosition(agent->NextPosition()); }
    void update() override {
        bar->SetWorldPosition(anchor->WorldPosition());
        const float x = agent->Velocity().x;
        if (x != 0) GetNode().Get("sprite").SetScale({x > 0 ? 1.0f : -1.0f, 1});
    }

private:
    Agent* agent = nullptr;
    Node* anchor = nullptr;
    Node* bar = nullptr;
};

class Tower final : public Component {
public:
    void update() override {
        const Vec2 here = GetNode().WorldPosition();
        float nearest = 1e9f;
        for (Collider* collider : Physics::OverlapCircle(here, towerRange, "enemy")) {
            Enemy* enemy = collider->GetNode().Parent()->Find<Enemy>();
            const float distance = (enemy->GetNode().WorldPosition() - here).LengthSquared();
            if (distance >= nearest) continue;
            nearest = distance;
            target = enemy;
        }
    }
    Ref<Enemy> target;
};

inline void addTower(Vec2 place) {
    Node& tower = Scene::Get("towers").AddChild("tower");
    tower.SetPosition(place);
    auto& body = tower.AddChild("col_unit").Add<BoxCollider>();
    body.SetLayer("unit");
    body.SetSize({towerSize, towerSize});
    tower.AddChild("col_obstacle").Add<Obstacle>().SetSize({towerSize, towerSize});
    tower.Add<Tower>();
}

inline void addEnemy(Vec2 place) {
    Node& enemy = Scene::Get("enemies").AddChild("enemy");
    enemy.SetPosition(place);
    enemy.AddChild("sprite").AddChild("body");
    enemy.AddChild("pos_center");
    enemy.AddChild("pos_hp").SetPosition({0, 8});
    for (const char* name : {"hitbox", "col"}) {
        auto& collider = enemy.AddChild(name).Add<CircleCollider>();
        collider.SetLayer(name == std::string_view("col") ? "enemy" : "enemy_hitbox");
        collider.SetRadius(enemyRadius);
    }
    enemy.Add<Body>();
    auto& agent = enemy.Add<Agent>();
    agent.SetMovesNode(false);
    agent.SetSpeed(enemySpeed);
    enemy.Add<Enemy>();
}

// Enemies head for the nearest edge of the life tower.
inline void replan() {
    constexpr Rect lifeTower{base - Vec2{8, 8}, base + Vec2{8, 8}};
    for (Agent* agent : Scene::Get("enemies").FindAllBelow<Agent>()) {
        agent->SetDestination(lifeTower.ClosestPoint(agent->NextPosition()));
    }
}

inline void buildBattle() {
    Log::SetQuiet(true);
    loadGround();
    for (const char* name : {"towers", "enemies", "hud"}) Scene::Root().AddChild(name);
    for (const Vec2 place : towerPlaces()) addTower(place);
    for (const Vec2 place : enemyPlaces()) addEnemy(place);
    replan();
}

// Processor time, so that other programs on the machine don't count.
template <class Step>
double seconds(Step step) {
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
    };
    const double start = now();
    step();
    return now() - start;
}

inline double median(std::vector<double> values) {
    std::nth_element(values.begin(), values.begin() + values.size() / 2, values.end());
    return values[values.size() / 2];
}

}  // namespace bench
