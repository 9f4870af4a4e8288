#include "platform/navigation/Navigation.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <utility>

#include "platform/loop/Loop.h"
#include "platform/navigation/Agent.h"
#include "platform/navigation/Obstacle.h"
#include "platform/resources/Resources.h"
#include "platform/scene/Scene.h"
#include "platform/time/Clock.h"

using namespace engine;

namespace {

// A field of 200 × 300 with a lake in it and an island beside it.
constexpr const char* meadow = R"(<navigation>
  <ground min="-100 -150" max="100 150"/>
  <ground points="-40 -140, -20 -140, -20 -120, -40 -120" area="mud"/>
  <hole min="-20 -10" max="20 10"/>
  <ground min="200 0" max="220 20"/>
</navigation>)";

class NavigationTest : public testing::Test {
protected:
    void SetUp() override {
        folder = std::filesystem::temp_directory_path() / ("navigation_" + std::to_string(::getpid()));
        std::filesystem::create_directories(folder / "navigation");
        std::ofstream(folder / "navigation/meadow.xml") << meadow;
        Resources::SetFolder(folder);
        ASSERT_NE(Navigation::Load("meadow"), 0);
    }
    void TearDown() override { std::filesystem::remove_all(folder); }

    std::filesystem::path folder;
};

Node& addTower(Vec2 position, Vec2 size) {
    Node& tower = Scene::Root().AddChild("tower");
    tower.SetPosition(position);
    tower.Add<Obstacle>().SetSize(size);
    return tower;
}

// Whether a straight way leads through one of some boxes of 10 × 10.
bool isBlocked(Vec2 from, Vec2 to, const std::vector<Vec2>& boxes) {
    const Vec2 way = to - from;
    return std::any_of(boxes.begin(), boxes.end(), [&](Vec2 box) {
        float enter = 0;
        float leave = 1;
        for (const auto axis : {&Vec2::x, &Vec2::y}) {
            const float low = box.*axis - 4.99f - from.*axis;
            const float high = box.*axis + 4.99f - from.*axis;
            if (way.*axis == 0 && (low > 0 || high < 0)) return false;
            if (way.*axis == 0) continue;
            enter = std::max(enter, std::min(low / way.*axis, high / way.*axis));
            leave = std::min(leave, std::max(low / way.*axis, high / way.*axis));
        }
        return enter < leave;
    });
}

float lengthOf(const WalkPath& path) {
    float length = 0;
    for (size_t i = 1; i < path.corners.size(); ++i) length += path.corners[i].Distance(path.corners[i - 1]);
    return length;
}

}  // namespace

TEST_F(NavigationTest, WaysAreShortAndKeepOffTheHoles) {
    const WalkPath around = Navigation::FindPath({0, -50}, {0, 50});
    ASSERT_EQ(around.status, WalkPath::Status::Complete);
    EXPECT_EQ(around.corners.front(), (Vec2{0, -50}));
    EXPECT_EQ(around.corners.back(), (Vec2{0, 50}));
    EXPECT_NEAR(lengthOf(around), 2 * std::hypot(20, 40) + 20, 0.5);
    const WalkPath straight = Navigation::FindPath({-90, -140}, {-30, 140});
    EXPECT_NEAR(lengthOf(straight), std::hypot(60, 280), 0.5);
}

TEST_F(NavigationTest, WaysAmongManyTowersAreTheShortest) {
    std::vector<Vec2> towers;
    for (int i = 0; i < 50; ++i) {
        towers.push_back(
            {static_cast<float>(i % 10 * 20 - 95 + i / 10 % 2 * 10), static_cast<float>(i / 10 * 20 + 25)});
        addTower(towers.back(), {10, 10});
    }
    // The true lengths: from corner to corner, as far as each can see.
    std::vector<Vec2> corners{{0, 140}};
    for (const Vec2 tower : towers) {
        for (const Vec2 side : {Vec2{-5, -5}, Vec2{5, -5}, Vec2{5, 5}, Vec2{-5, 5}})
            corners.push_back(tower + side);
    }
    std::vector<float> lengths(corners.size(), 1e9f);
    lengths[0] = 0;
    for (bool isShorter = true; std::exchange(isShorter, false);) {
        for (size_t a = 0; a < corners.size(); ++a) {
            for (size_t b = 0; b < corners.size(); ++b) {
                const float length = lengths[a] + corners[a].Distance(corners[b]);
                if (length >= lengths[b] - 1e-3f || isBlocked(corners[a], corners[b], towers)) continue;
                lengths[b] = length;
                isShorter = true;
            }
        }
    }
    for (float x = -99; x < 100; x += 7) {
        const Vec2 start{x, 13};
        float shortest = 1e9f;
        for (size_t i = 0; i < corners.size(); ++i) {
            if (!isBlocked(start, corners[i], towers)) {
                shortest = std::min(shortest, lengths[i] + start.Distance(corners[i]));
            }
        }
        const WalkPath path = Navigation::FindPath(start, corners[0]);
        ASSERT_EQ(path.status, WalkPath::Status::Complete);
        EXPECT_LT(lengthOf(path), shortest * 1.05f) << x;
        for (size_t i = 1; i < path.corners.size(); ++i) {
            EXPECT_FALSE(isBlocked(path.corners[i - 1], path.corners[i], towers)) << x;
        }
    }
}

TEST_F(NavigationTest, AWallWithAGapIsAWayAndAClosedOneIsNot) {
    addTower({-55, 60}, {90, 10});
    addTower({55, 60}, {90, 10});  // a gap from -10 to 10
    EXPECT_EQ(Navigation::FindPath({0, -100}, {0, 100}).status, WalkPath::Status::Complete);
    Node& plug = addTower({0, 60}, {20, 10});
    const WalkPath blocked = Navigation::FindPath({0, -100}, {0, 100});
    EXPECT_EQ(blocked.status, WalkPath::Status::Partial);
    EXPECT_NEAR(blocked.corners.back().Distance({0, 55}), 0, 0.01);  // right before the wall
    EXPECT_EQ(Navigation::FindPath({0, 61}, {0, 100}).status, WalkPath::Status::Invalid);
    plug.SetActive(false);
    EXPECT_EQ(Navigation::FindPath({0, -100}, {0, 100}).status, WalkPath::Status::Complete);
    plug.SetActive(true);
    plug.SetPosition({50, -100});
    EXPECT_EQ(Navigation::FindPath({0, -100}, {0, 100}).status, WalkPath::Status::Complete);
    EXPECT_FALSE(Navigation::IsOnGround({50, -100}));
    plug.Destroy();
    EXPECT_TRUE(Navigation::IsOnGround({50, -100}));
}

TEST_F(NavigationTest, ATowerInTheWayIsAPartialWayToItsEdge) {
    addTower({0, 100}, {20, 20});
    const WalkPath path = Navigation::FindPath({0, 50}, {0, 99});
    EXPECT_EQ(path.status, WalkPath::Status::Partial);
    EXPECT_NEAR(path.corners.back().Distance({0, 90}), 0, 0.01);
    EXPECT_EQ(Navigation::FindPath({0, 50}, {210, 10}).status, WalkPath::Status::Partial);
}

TEST_F(NavigationTest, FindsTheNearestGroundAndNamesItsArea) {
    EXPECT_FALSE(Navigation::Nearest({0, 0}, 9));
    const auto shore = Navigation::Nearest({1, 4}, 10);
    ASSERT_TRUE(shore);
    EXPECT_NEAR(shore->position.Distance({1, 10}), 0, 0.01);
    EXPECT_EQ(shore->area, "ground");
    EXPECT_EQ(Navigation::Nearest({-30, -130}, 1)->area, "mud");
    EXPECT_EQ(Navigation::FindPath({-30, -130}, {0, 100}).status, WalkPath::Status::Complete);
}

TEST_F(NavigationTest, TheGroundGoesWithItsOwnHandleOnly) {
    const int first = Navigation::Load("meadow");
    const int second = Navigation::Load("meadow");
    Navigation::Remove(first);
    EXPECT_TRUE(Navigation::IsOnGround({50, 50}));
    Navigation::Remove(second);
    EXPECT_FALSE(Navigation::IsOnGround({50, 50}));
    EXPECT_EQ(Navigation::FindPath({50, 50}, {60, 60}).status, WalkPath::Status::Invalid);
    EXPECT_EQ(Navigation::Load("nowhere"), 0);
}

TEST_F(NavigationTest, AgentsWalkTheirWayAtTheirSpeed) {
    Node& enemy = Scene::Root().AddChild("enemy");
    enemy.SetPosition({0, -50});
    Agent& agent = enemy.Add<Agent>();
    agent.SetSpeed(50);
    agent.SetMovesNode(false);
    agent.SetDestination({0, 50});
    ASSERT_TRUE(agent.GetPath().IsComplete());
    const float length = lengthOf(agent.GetPath());
    const auto step = [] { Loop::Step(Clock::fixedStep); };
    float passed = 0;
    for (; agent.NextPosition() != Vec2{0, 50}; passed += Clock::fixedStep) {
        ASSERT_LT(passed, 10);
        step();
        ASSERT_TRUE(agent.IsOnGround()) << agent.NextPosition().x << " " << agent.NextPosition().y;
    }
    EXPECT_NEAR(passed, length / 50, 0.05);
    EXPECT_EQ(enemy.Position(), (Vec2{0, -50}));

    agent.SetMovesNode(true);
    agent.Warp({90, 0});
    EXPECT_EQ(agent.GetPath().status, WalkPath::Status::Invalid);
    agent.SetDestination({90, 50});
    step();
    step();
    EXPECT_GT(enemy.Position().y, 0.9f);
    EXPECT_NEAR(agent.Velocity().y, 50, 0.1);
    agent.Stop();
    const Vec2 stopped = enemy.Position();
    step();
    EXPECT_EQ(enemy.Position(), stopped);
    EXPECT_EQ(agent.Velocity(), Vec2{});
}
