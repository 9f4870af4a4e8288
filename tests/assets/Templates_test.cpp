#include "platform/scene/Templates.h"

#include <gtest/gtest.h>

#include "app/GameComponents.h"
#include "platform/base/Log.h"
#include "platform/loop/EngineComponents.h"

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
