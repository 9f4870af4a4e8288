#include "platform/audio/Audio.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "RunTask.h"
#include "platform/base/Log.h"
#include "platform/tasks/Waits.h"

using namespace engine;

// A whole evening at a device that takes the sounds and stays silent: they play, overlap, stop and end while
// others are still being rendered.
TEST(Audio, PlaysOnADevice) {
    ::setenv("SDL_AUDIODRIVER", "dummy", 1);
    std::string faults;
    Log::SetListener([&](Log::Level level, std::string_view text) {
        if (level != Log::Level::Info) faults += std::string(text) + "\n";
    });
    Audio::Open();
    const auto pass = [] { RunTask([]() -> Task<> { co_await WaitRealSeconds(0.3f); }); };
    const ClipRef click = Audio::Load("click");
    EXPECT_EQ(Audio::Load("click"), click);
    Audio::Play(click);
    Audio::Play(Audio::Load("hit_dull_2"));
    Audio::PlayMusic("open_box");
    Audio::PlayMusic("upgrade");
    pass();
    EXPECT_EQ(Audio::Music(), "upgrade");
    EXPECT_EQ(Audio::LastPlayed(), "hit_dull_2");
    Audio::SetPaused(true);
    Audio::Play(click);
    Audio::PlayMusic("open_box");
    pass();
    Audio::SetPaused(false);
    Audio::Play(Audio::Load("reward"));
    Audio::Close();
    pass();
    Audio::Play(click);
    EXPECT_EQ(faults, "");
    EXPECT_EQ(Audio::Load("no such sound"), nullptr);
    EXPECT_NE(faults, "");
}
