/*
 * Builds a battle scene from small XML resources and gives it the work of each frame. buildBattle
 * writes the resources, loads the ground, makes four groups in the scene and fills them with
 * cells, towers and enemies; replan then sends the enemies off. After that the components work by
 * themselves: an enemy follows its agent and carries its bar along, and a tower finds the closest
 * enemy through the colliders. Resources and groups come first, because later steps look them up
 * by name.
 */
#pragma once

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <vector>

#include "bench/Measure.h"
#include "platform/base/Log.h"
#include "platform/loop/EngineComponents.h"
#include "platform/navigation/Agent.h"
#include "platform/navigation/Navigation.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"
#include "platform/random/Random.h"
#include "platform/resources/Resources.h"
#include "platform/scene/Scene.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Image.h"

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
        // Odd rows shift by one cell, so the gaps of neighbouring rows don't line up: tower 0
        // stands at (-95, -95), tower 10 at (-85, -55) and tower 59 at (95, 105).
        places.push_back({static_cast<float>(i % 10 * 20 - 90 + row % 2 * 10) + 5 - 10,
                          static_cast<float>(row * 40 - 100) + 5});
    }
    return places;
}

// The ground that towers can be placed on, in cells of 10 units.
inline std::vector<Vec2> cellPlaces() {
    std::vector<Vec2> places;
    for (int i = 0; i < 600; ++i) {
        // Twenty cells to a row and thirty rows, from (-95, -145) to (95, 145), cover the whole
        // ground without overlap.
        places.push_back({static_cast<float>(i % 20 * 10 - 95), static_cast<float>(i / 20 * 10 - 145)});
    }
    return places;
}

// Spread over the whole way, so that the crowd stays as it is for the time of a measurement.
inline std::vector<Vec2> enemyPlaces() {
    // The fixed seed makes a second call draw the same candidates, so two battles in one program
    // can start from the same places.
    Random::Seed(1);
    std::vector<Vec2> places;
    while (places.size() < enemyCount) {
        const Vec2 place{Random::Between(-95, 95), Random::Between(-145, 100)};
        if (Navigation::IsOnGround(place)) places.push_back(place);
    }
    return places;
}

inline void write(const std::filesystem::path& file, const char* text) {
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file) << text;
}

inline void writeResources() {
    const auto folder = std::filesystem::temp_directory_path() / "orvanthal_bench";
    write(folder / "navigation/field.xml",
          R"(<navigation><ground min="-100 -150" max="100 150"/></navigation>)");
    // The code relies on these names and levels: Enemy looks up sprite and pos_hp, and Tower
    // expects the circle on layer enemy exactly one node below the root. Speed and radius repeat
    // enemySpeed and enemyRadius as text and have to change with them.
    write(folder / "templates/enemy.xml", R"(<node>
        <Body/><Agent speed="8"/><Animator file="enemy"/>
        <node name="sprite"><node name="shadow"><Sprite/></node><node name="body"><Sprite/></node></node>
        <node name="pos_center" pos="0 4"/><node name="pos_hp" pos="0 8"/>
        <node name="hitbox"><Circle layer="enemy_hitbox" radius="4"/></node>
        <node name="col"><Circle layer="enemy" radius="4"/></node></node>)");
    write(folder / "templates/progress_hp.xml",
          R"(<node width="80" height="20"><node name="effect" fill="true">
        <node name="progress" fill="true"><Image/><node name="bar" fill="true"><Image mode="fill"/></node></node>
        <node name="slow" width="20" height="20" active="false"/><node name="stun" width="20" height="20" active="false"/>
        </node></node>)");
    write(folder / "templates/cell.xml", R"(<node><Box layer="nav" size="10 10"/></node>)");
    write(folder / "templates/tower.xml", R"(<node>
        <node name="sprite"><Sprite/></node><node name="col_unit"><Box layer="unit" size="10 10"/></node>
        <node name="col_obstacle"><Obstacle size="10 10"/></node></node>)");
    write(folder / "animations/enemy.xml", R"(<animation><state name="run" repeat="true">
        <move node="sprite/body" keys="0 0 0; 0.2 0 1; 0.4 0 0"/>
        <turn node="sprite/body" keys="0 -4; 0.2 4; 0.4 -4"/>
        <scale node="sprite/shadow" keys="0 1; 0.2 0.9; 0.4 1"/></state></animation>)");
    Resources::SetFolder(folder);
}

class Enemy final : public Component {
public:
    void start() override {
        agent = GetNode().Get<Agent>();
        agent->SetMovesNode(false);
        sprite = GetNode().Get("sprite");
        anchor = GetNode().Get("pos_hp");
        // The bar lives below hud and not below the enemy, so it doesn't move along by itself and
        // update has to place it.
        bar = Templates::Make("progress_hp", Scene::Get("hud"));
        fill = bar->Get<Image>("effect/progress/bar");
    }
    void fixedUpdate() override { GetNode().SetPosition(agent->NextPosition()); }
    void update() override {
        bar->SetWorldPosition(anchor->WorldPosition());
        // Falls a little at every update, so that the fill keeps changing: 600 updates take it
        // from 1 to about 0.94.
        fill->SetFill(health -= 0.0001f);
        const float x = agent->Velocity().x;
        // An enemy that moves straight up or down keeps the side it faced before.
        if (x != 0) sprite->SetScale({x > 0 ? 1.0f : -1.0f, 1});
    }

private:
    Ref<Agent> agent;
    Ref<Node> sprite;
    Ref<Node> anchor;
    Ref<Node> bar;
    Ref<Image> fill;
    float health = 1;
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
    // Keeps the last enemy found when nobody is in range, since update only overwrites it.
    Ref<Enemy> target;
};

inline void addTower(Vec2 place) {
    Node& tower = Templates::Make("tower", Scene::Get("towers"));
    tower.SetPosition(place);
    tower.Add<Tower>();
}

inline void addEnemy(Vec2 place) {
    Node& enemy = Templates::Make("enemy", Scene::Get("enemies"));
    enemy.SetPosition(place);
    // Enemy::fixedUpdate takes the node to wherever the agent is, so the agent has to start at the
    // same place.
    enemy.Get<Agent>().Warp(place);
    // Added once the template's nodes and agent exist, because start looks them up.
    enemy.Add<Enemy>();
}

// Enemies head for the nearest edge of the life tower.
inline void replan() {
    // Spans (-8, 122) to (8, 138): from (50, 20) the closest point is the corner (8, 122), from
    // (3, 50) it is (3, 122).
    constexpr Rect lifeTower{base - Vec2{8, 8}, base + Vec2{8, 8}};
    for (Agent* agent : Scene::Get("enemies").FindAllBelow<Agent>()) {
        agent->SetDestination(lifeTower.ClosestPoint(agent->NextPosition()));
    }
}

inline void buildBattle() {
    Log::SetQuiet(true);
    EngineComponents::Register();
    writeResources();
    Navigation::Load("field");
    for (const char* name : {"map", "towers", "enemies", "hud"}) Scene::Root().AddChild(name);
    Scene::Get("hud").SetSize({1080, 1920});
    for (const Vec2 place : cellPlaces()) Templates::Make("cell", Scene::Get("map")).SetPosition(place);
    for (const Vec2 place : towerPlaces()) addTower(place);
    // enemyPlaces asks Navigation for the ground, so the field must be loaded by now.
    for (const Vec2 place : enemyPlaces()) addEnemy(place);
    replan();
}

}  // namespace bench
