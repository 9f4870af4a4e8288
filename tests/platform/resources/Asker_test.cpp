/*
 * Asks twice for a missing sound, picture, font and templates, and compares the whole log with the
 * expected lines, which name each gap once together with who asked.
 */
#include <gtest/gtest.h>

#include "TemporaryFolder.h"
#include "platform/audio/Audio.h"
#include "platform/base/Log.h"
#include "platform/files/Files.h"
#include "platform/loop/EngineComponents.h"
#include "platform/resources/Resources.h"
#include "platform/scene/MissingMark.h"
#include "platform/scene/Scene.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Font.h"

using namespace engine;

TEST(Asker, WhatIsMissingIsNamedOnceWithWhoAskedForIt) {
    // Fetched before the folder changes, to be compared with what the missing font "runes" falls
    // back to.
    const FontRef main = Font::Get("main");
    const TemporaryFolder folder;
    Resources::SetFolder(folder.path);
    Files::Write(folder.path / "templates/shop.xml", R"(<node>
        <Button off="grey"/><Text font="runes"/><use template="row" name="first"/><use template="shop"/></node>)");
    EngineComponents::Register();
    std::vector<std::string> lines;
    Log::SetListener([&](Log::Level, std::string_view text) { lines.emplace_back(text); });

    Node& layer = Scene::Root().AddChild("layer");
    // The log names the source line of the Audio::Load call, so that call has to stay exactly two
    // lines below this one.
    const int soundLine = __LINE__ + 2;
    for (int round = 0; round < 2; ++round) {
        EXPECT_EQ(Audio::Load("boom"), nullptr);
        Templates::Make("shop", layer);
        EXPECT_TRUE(Templates::Make("quests", layer).Find<MissingMark>());
        EXPECT_EQ(Font::Get("runes"), main);
    }
    // The listener writes into the local lines, so it is taken off before they go.
    Log::SetListener({});
    const std::vector<std::string> expected{
        R"(sound "boom" is missing, asked for by Asker_test.cpp:)" + std::to_string(soundLine),
        R"(picture "grey" is missing, asked for by template shop <Button>)",
        R"(font "runes" is missing, asked for by template shop <Text>)",
        R"(template "row" is missing, asked for by template shop <use first>)",
        R"(template "shop" uses itself)",
        R"(template "quests" is missing, asked for by layer)"};
    EXPECT_EQ(lines, expected);
}
