/*
 * Plays a review request through to the stored stars, then cuts the network and expects no ticket.
 */
#include "platform/review/ReviewPrompt.h"

#include <gtest/gtest.h>

#include "RunTask.h"
#include "TemporaryFolder.h"
#include "platform/device/Network.h"
#include "platform/files/Files.h"
#include "platform/loop/EngineComponents.h"
#include "platform/scene/Scene.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/Button.h"

using namespace engine;

TEST(ReviewPrompt, KeepsTheStarsAndAsksOnlyWithALine) {
    const TemporaryFolder folder;
    Files::SetDataFolder(folder.path);
    EngineComponents::Register();
    const auto steps = [&]() -> Task<> {
        const auto ticket = co_await ReviewPrompt::Request();
        // Held rather than awaited here, because the prompt ends after the press below, which this
        // same routine makes. The frame between gives the page time to come up.
        Task<> prompt = ReviewPrompt::Launch(ticket.value());
        co_await NextFrame();
        Scene::Get("service_pages/review/layout/stars/4").Get<Button>().Press();
        co_await prompt;
        EXPECT_EQ(Files::Read(folder.path / "hosted" / "review"), ticket->id + " 4\n");
        Network::SetCut(true);
        const auto none = co_await ReviewPrompt::Request();
        EXPECT_FALSE(none);
    };
    RunTask(steps);
}
