#include "platform/scene/Templates.h"

#include <gtest/gtest.h>

#include "platform/base/Log.h"
#include "platform/loop/EngineComponents.h"
#include "platform/loop/Loop.h"
#include "platform/resources/Resources.h"
#include "platform/scene/Scene.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScreenRoot.h"
#include "start/GameComponents.h"

// Reads every template with its pictures and animations, as the game does when it opens a window.
TEST(Templates, AllAreSound) {
    std::vector<std::string> faults;
    engine::Log::SetListener([&](engine::Log::Level level, std::string_view text) {
        if (level == engine::Log::Level::Error) faults.emplace_back(text);
    });
    engine::EngineComponents::Register();
    orvanthal::GameComponents::Register();
    engine::Templates::CheckAll();
    engine::Log::SetListener({});
    std::string list;
    for (const std::string& fault : faults) list += "\n" + fault;
    EXPECT_TRUE(faults.empty()) << list;
}

// A thumb needs room: whatever can be pressed is at least 88 units wide and high.
TEST(Templates, PiecesOfTheKitAreLargeEnoughToPress) {
    engine::EngineComponents::Register();
    engine::Node& canvas = engine::Scene::Root().AddChild("canvas");
    canvas.Add<engine::ScreenRoot>();
    for (const std::string& name : engine::Resources::Names("templates")) {
        if (!name.starts_with("kit/")) continue;
        engine::Node& piece = engine::Templates::Make(name, canvas);
        engine::Loop::Step(0.02f);
        for (const engine::Button* button : piece.FindAllBelow<engine::Button>()) {
            const engine::Vec2 size = button->GetNode().Size();
            EXPECT_GE(std::min(size.x, size.y), 88) << button->Path() << " in " << name;
        }
        piece.Destroy();
    }
}
