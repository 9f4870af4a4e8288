#include "app/sound/Sound.h"

#include <gtest/gtest.h>

#include <set>
#include <vector>

#include "GameClock.h"
#include "app/sound/Sound_pool.h"
#include "app/tool/v.h"
#include "player/store/userData.h"
#include "start/GameRun.h"

using namespace orvanthal;

TEST(Sounds, ComeInFamiliesAndBurstsAreThinned) {
    GameRun run;
    ASSERT_TRUE(run.UntilShown("dialog_agreement"));
    Sound::Pre();
    EXPECT_EQ(Sound::clips.size(), 65u) << "a missing recipe would be left out without a word";
    Sound::Playsfx("hit_dull");
    EXPECT_FALSE(Sound::pool) << "nothing is heard before the game is played";
    states::isPlay = true;

    std::set<std::string> heard;
    for (int i = 0; i < 200; ++i) {
        Sound::Playsfx("hit_dull");
        heard.insert(engine::Audio::LastPlayed());
        run.Pass(0.08f);
    }
    EXPECT_EQ(heard, (std::set<std::string>{"hit_dull_1", "hit_dull_2", "hit_dull_3", "hit_dull_4",
                                            "hit_dull_5", "hit_dull_6"}));

    for (const char* sound : {"shoot_dagger", "hit_dull"}) {
        int played = 0;
        for (int frame = 0; frame < 60; ++frame) {
            if (Sound::pool->CheckSfx(sound)) ++played;
            run.Pass(GameRun::frame);
        }
        EXPECT_EQ(played, 12) << sound;
    }

    // Towers bring some sounds of their own.
    for (const char* sound : {"ice_hit_0", "bow_release", "ice_hit_0"})
        Sound::Play(engine::Audio::Load(sound));
    const std::string bow = engine::Audio::LastPlayed();
    EXPECT_TRUE(bow.starts_with("bow_release_")) << bow;
    for (int i = 0; i < 50; ++i) Sound::Play(engine::Audio::Load("bow_release"));
    EXPECT_EQ(engine::Audio::LastPlayed(), bow) << "its variations count as equal sounds";

    std::vector<std::string> notes;
    for (int i = 0; i < 8; ++i) {
        Sound::Playsfx("shoot_get_exp");
        notes.push_back(engine::Audio::LastPlayed());
        run.Pass(0.08f);
    }
    EXPECT_EQ(std::set(notes.begin(), notes.end()).size(), 7u) << "rewards in a row never repeat a note";
    EXPECT_EQ(notes.front(), notes.back());

    setGameClock(states::time->getNow() - std::chrono::hours(1));
    EXPECT_TRUE(Sound::pool->CheckSfx("shoot_dagger")) << "a clock that was set back silences nothing";
}

TEST(Sounds, MusicThatWasOffKnowsWhatToPlay) {
    GameRun run;
    ASSERT_TRUE(run.UntilShown("dialog_agreement"));
    userData::Set_isBgm(false);
    Sound::Stop();
    Sound::PlayBgm("prolog");
    EXPECT_EQ(engine::Audio::Music(), "");
    userData::Set_isBgm(true);
    Sound::PlayBgm(Sound::selectedBgmType);
    EXPECT_EQ(engine::Audio::Music(), "bgm_prolog");
}
