#include "platform/audio/Recipe.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "platform/base/Log.h"
#include "platform/resources/Resources.h"

using namespace engine;

namespace {

float loudest(const SoundBuffer& sound, size_t from, size_t end) {
    float peak = 0;
    for (size_t i = from; i < end; ++i) {
        peak = std::max({peak, std::abs(sound.left[i]), std::abs(sound.right[i])});
    }
    return peak;
}

// How much of a sound is left when it comes from a phone, whose small speaker gives little below 500 Hz.
float shareOnPhone(const SoundBuffer& sound) {
    constexpr float smoothing = 0.069f;  // 500 Hz
    float low = 0, lower = 0, played = 0, heard = 0;
    for (const float sample : sound.left) {
        low += smoothing * (sample - low);
        lower += smoothing * (sample - low - lower);
        played += sample * sample;
        heard += (sample - low - lower) * (sample - low - lower);
    }
    return std::sqrt(heard / played);
}

}  // namespace

// Designers write the recipes: a misspelt one shows here, and so does one that clicks, shouts or
// can't be heard from a phone.
TEST(Recipe, EffectsAreSoundShortAndEndInSilence) {
    std::string faults;
    Log::SetListener([&](Log::Level level, std::string_view text) {
        if (level == Log::Level::Error) faults += std::string(text) + "\n";
    });
    int count = 0;
    for (const std::string& name : Resources::Names("sounds")) {
        if (name.starts_with("bgm_")) continue;
        const SoundBuffer sound = Recipe::Render(name);
        ++count;
        EXPECT_LT(sound.Length(), 2.5 * SoundBuffer::rate) << name;
        EXPECT_LE(loudest(sound, 0, sound.Length()), 0.55f) << name;
        EXPECT_LT(loudest(sound, 0, 3), 0.05f) << name << " begins with a click";
        EXPECT_LT(loudest(sound, sound.Length() - 100, sound.Length()), 0.02f)
            << name << " ends with a click";
        EXPECT_GT(shareOnPhone(sound), 0.2f) << name << " is too low for a phone";
    }
    EXPECT_GE(count, 28);
    EXPECT_EQ(faults, "");
}

TEST(Recipe, VariationsComeFromOneFile) {
    EXPECT_NE(Recipe::FileOf("hit_dull_3"), "");
    EXPECT_EQ(Recipe::FileOf("hit_dull_x"), "");
    EXPECT_NE(Recipe::Render("hit_dull_3").left, Recipe::Render("hit_dull_4").left);
}

// Plays each track to its end and over it into its beginning.
class Music : public testing::TestWithParam<const char*> {};

TEST_P(Music, GoesOnWithoutAGap) {
    std::string faults;
    Log::SetListener([&](Log::Level, std::string_view text) { faults += std::string(text) + "\n"; });
    const SoundBuffer music = Recipe::Render(GetParam());
    EXPECT_EQ(faults, "");
    EXPECT_GT(music.Length(), 60u * SoundBuffer::rate);
    EXPECT_LT(std::abs(music.left.front() - music.left.back()), 0.05f);
    EXPECT_GT(loudest(music, music.Length() - SoundBuffer::rate, music.Length()), 0.01f);
}

INSTANTIATE_TEST_SUITE_P(Tracks, Music, testing::Values("bgm_lobby", "bgm_normal", "bgm_prolog"));
