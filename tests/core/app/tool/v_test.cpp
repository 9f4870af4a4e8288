#include "app/tool/v.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>

#include "app/config/config_system.h"
#include "app/config/configs.h"
#include "app/tool/RoutineRunner.h"
#include "app/tool/tool.h"
#include "app/tool/tool_stat.h"
#include "app/tool/v_sprite.h"
#include "data/json.h"
#include "data/progress/json_quest.h"
#include "platform/hosted/Hosted.h"
#include "platform/json/Json.h"
#include "platform/loop/Loop.h"
#include "platform/physics/CircleCollider.h"
#include "platform/scene/Scene.h"
#include "platform/text/ShapedText.h"
#include "player/store/userData.h"

using namespace orvanthal;

TEST(V, FindsHiddenPlacesAndThoseThatComeLate) {
    engine::Node& beforeTheScene = v::trHud();
    EXPECT_TRUE(beforeTheScene.IsStandIn());
    EXPECT_EQ(v::trResourceGem(), nullptr);

    engine::Node& canvas = engine::Scene::Root().AddChild("main").AddChild("canvas");
    engine::Node& hud = canvas.AddChild("ui_new").AddChild("window").AddChild("hud");
    canvas.SetActive(false);
    EXPECT_EQ(&v::trHud(), &hud);
    EXPECT_EQ(&v::trCanvas(), &canvas);
    EXPECT_EQ(v::trUI().Name(), "ui_new");

    hud.AddTag("hud_gem");
    EXPECT_EQ(v::trResourceGem(), &hud);
}

TEST(V, LooksForADestroyedPlaceAgain) {
    v::trCanvas();
    engine::Node& first = engine::Scene::Root().AddChild("layer_drag");
    EXPECT_EQ(&v::trLayerDrag(), &first);
    first.Destroy();
    engine::Node& second = engine::Scene::Root().AddChild("layer_drag");
    EXPECT_EQ(&v::trLayerDrag(), &second);
}

TEST(V, DrawsAmountsNearABase) {
    EXPECT_EQ(v::randomValue(0, "full"), 0);
    EXPECT_EQ(v::randomValue(-5, "half"), 0);
    for (int i = 0; i < 100; ++i) {
        const float value = v::randomValue(10, "x");
        EXPECT_GE(value, 8);
        EXPECT_LE(value, 12);
        EXPECT_FLOAT_EQ(value * 100, std::round(value * 100));
    }
}

TEST(V, ChoosesIconsByKindAndId) {
    std::ifstream file(engine::Hosted::Folder() / (tool::StrN(config_system::version_sheet) + "_data.json"));
    const std::string tables{std::istreambuf_iterator<char>(file), {}};
    ASSERT_TRUE(json::ParsingJson("data", tables));
    v_sprite::Pre();
    const struct {
        const char* kind;
        int id;
        bool isActive;
        const char* picture;
    } cases[] = {{"quest", json_quest::ids().front(), true, "icon/quest/"},
                 {"gem_small", 0, true, "new/icon/ui/gem_small"},
                 {"gem", 0, true, "icon/resource/gem"},
                 {"soldier", 12, false, "icon/item/12_dis"},
                 {"no such kind", 1, true, "ui/icon_ready"}};
    for (const auto& [kind, id, isActive, picture] : cases) {
        EXPECT_TRUE(v::getIcon(kind, id, isActive)->Name().starts_with(picture)) << kind;
    }
    EXPECT_EQ(v_sprite::getIcon("resource", "gem"), nullptr);
    EXPECT_EQ(v_sprite::getIcon("weapon", "1"), nullptr);
}

TEST(V, DrawsEveryLetterOfTheTexts) {
    std::ifstream file(engine::Hosted::Folder() /
                       (tool::StrN(config_system::version_sheet) + "_language.json"));
    const std::string texts{std::istreambuf_iterator<char>(file), {}};
    ASSERT_TRUE(json::ParsingJson("language", texts));
    const engine::Json rows = engine::Json::parse(texts).at("ui");
    for (const std::string_view language : configs::SUPPORT_LANGUAGES) {
        userData::Set_language(std::string(language));
        std::string all;
        for (const engine::Json& row : rows) {
            all += json::strUI(tool::ToInt(row.at("key").get<std::string>()));
        }
        ASSERT_GT(all.size(), rows.size());
        std::replace(all.begin(), all.end(), '\n', ' ');
        for (const auto& glyph : engine::ShapedText(all, true, *v::font()).glyphs) {
            ASSERT_NE(glyph.id, 0u) << language << ": " << all.substr(static_cast<size_t>(glyph.letter), 20);
        }
    }
}

TEST(ToolStat, LeavesTheAmountOutOfAName) {
    json::ParsingJson("language", R"({"ui": [{"key": 1302, "english": "Slows enemies by ##%"},
                                             {"key": 219, "english": "Reach ## %"},
                                             {"key": 1320, "english": "Spawns"}]})");
    EXPECT_EQ(tool_stat::name_byKey("enemy_slow_amount"), "Slows enemies by");
    EXPECT_EQ(tool_stat::name_byKey("hit_radius"), "Reach ");
    EXPECT_EQ(tool_stat::desc_byKey("hit_radius"), "Reach ## %");
    EXPECT_EQ(tool_stat::name_byKey("cool_spawn"), "Spawns");
    EXPECT_EQ(tool_stat::name_byKey("cool_install"), "");
    EXPECT_EQ(tool_stat::name_byKey("ATK"), "");
}

TEST(ToolColors, KnowsTheGrades) {
    EXPECT_EQ(tool::SetColor_byGrade(4, "x"), "<color=#FF8F00>x</color>");
    EXPECT_EQ(tool::SetColor_byGrade(-1, "x"), "<color=#353535>x</color>");
    EXPECT_EQ(tool::SetColor_byGrade(7, "x"), "<color=#FFFFFF>x</color>");
    EXPECT_EQ(tool::getGradeKey(7), "");
    EXPECT_EQ(tool::grade_id("mythic"), 5);
    EXPECT_EQ(tool::grade_id("Mythic"), 0);
    EXPECT_EQ(tool::get("rank_2"), Rgb(118, 60, 16));
    EXPECT_EQ(tool::get("Quest"), (engine::Color{0, 0, 0, 0}));
    EXPECT_EQ(tool::Vector4ToHex({1, 0.5f, 0, 1}), "#FF7F00");
}

TEST(ToolPositions, SeesWhatBlocksTheWay) {
    engine::Node& block = engine::Scene::Root().AddChild("roadblock_3");
    block.Add<engine::CircleCollider>();
    block.SetPosition({50, 0});
    EXPECT_TRUE(tool::isBlockedWay({0, 0}, {100, 0}));
    EXPECT_FALSE(tool::isBlockedWay({0, 0}, {0, 100}));
    EXPECT_TRUE(tool::isInBlock({50, 0}));
    block.Rename("Block");
    EXPECT_FALSE(tool::isBlockedWay({0, 0}, {100, 0}));
}

TEST(RoutineRunner, StandsWhileARoutineRuns) {
    const auto isThere = [] { return engine::Scene::Find("[RoutineRunner]") != nullptr; };
    int frames = 0;
    const auto count = [&frames](int end) {
        return [&frames, end](RoutineRunner::Routine& self) -> engine::Task<> {
            for (int i = 0; i < end; ++i) {
                co_await self.NextFrame();
                ++frames;
            }
        };
    };
    const auto twoFrames = count(2);
    const auto endless = count(1000);
    RoutineRunner::Run(twoFrames);
    const RoutineRunner::Handle second = RoutineRunner::Run(endless);
    for (int i = 0; i < 3; ++i) engine::Loop::Step(0.02f);
    EXPECT_EQ(frames, 5);
    EXPECT_TRUE(isThere());

    RoutineRunner::Stop(second);
    EXPECT_FALSE(isThere());
    engine::Loop::Step(0.02f);
    EXPECT_EQ(frames, 5);
    RoutineRunner::Stop(second);
    RoutineRunner::Stop({});

    RoutineRunner::Run([](RoutineRunner::Routine& self) -> engine::Task<> {
        co_await self.NextFrame();
        throw std::runtime_error("broken");
    });
    for (int i = 0; i < 2; ++i) engine::Loop::Step(0.02f);
    EXPECT_FALSE(isThere()) << "a routine that failed has ended too";
}
