// Plays the game at random, as a new and as an advanced player in turn, and tells what broke.
#include <sys/mman.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <memory>
#include <new>

#include "../Lives.h"
#include "../Player.h"
#include "Monkey.h"

namespace {

namespace fs = std::filesystem;

// Short games leave short scripts.
constexpr float longestGame = 15 * 60;

Monkey::Diary& newDiary() {
    void* shared =
        mmap(nullptr, sizeof(Monkey::Diary), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (shared == MAP_FAILED) throw std::bad_alloc();
    return *new (shared) Monkey::Diary;
}

// What the game and the sanitizers say goes to a file beside the script.
void keepErrors(const fs::path& file) {
    std::fflush(stderr);
    if (!std::freopen(file.c_str(), "a", stderr)) std::abort();
}

std::string crashIn(const fs::path& errors) {
    std::ifstream lines(errors);
    std::string reason;
    for (std::string line; std::getline(lines, line);) {
        if (line.find("runtime error:") != std::string::npos || line.starts_with("SUMMARY:")) reason = line;
    }
    return reason;
}

struct Game {
    fs::path script;
    fs::path errors;
    uint32_t seed;
    float seconds;
    Monkey::Diary& diary;
};

using Device = Monkey::Device;

Lives::Ending begin(const Game& game, Lives& lives, Device device) {
    Monkey::Words start{"start"};
    if (game.diary.lives == 0) start.emplace_back("fresh");
    if (device != Device::Own)
        start.insert(start.end(), {"on", "tablet_" + std::to_string(game.diary.visits)});
    Monkey::Write(game.script, game.diary, start);
    const auto seed = game.seed + static_cast<uint32_t>(game.diary.lives);
    return lives.Live(start, [&] {
        keepErrors(game.errors);
        return Monkey(game.script, seed, game.diary, device).Live();
    });
}

bool playOneLife(const Game& game, Lives& lives, Device device) {
    int kills = game.diary.kills;
    Lives::Ending ending = begin(game, lives, device);
    const bool isVisited = ending.kind == Lives::Ending::Resting;
    if (isVisited) {
        if (!playOneLife(game, lives, Device::New)) return false;
        kills = game.diary.kills;
        ending = lives.Wake();
    }
    if (ending.kind == Lives::Ending::Finished || game.diary.kills > kills) {
        // Whatever the player's own device did last, the other one still has all that it had.
        return !isVisited || playOneLife(game, lives, Device::Other);
    }
    if (ending.kind != Lives::Ending::Failed) {
        std::printf("%s:%d: the game crashed: %s %s\n", game.script.c_str(), game.diary.line,
                    ending.reason.c_str(), crashIn(game.errors).c_str());
    }
    return false;
}

bool play(const Game& game) {
    fs::remove(game.script);
    fs::remove(game.errors);
    Lives lives(fs::path(game.script).replace_extension().string());
    bool isGood = true;
    while (isGood && game.diary.seconds < game.seconds) isGood = playOneLife(game, lives, Device::Own);
    if (!isGood) return false;
    fs::remove(game.script);
    fs::remove(game.errors);
    return true;
}

}  // namespace

int main(int count, char** words) {
    if (count != 4) {
        std::printf("usage: monkey FOLDER SEED MINUTES\n");
        return 2;
    }
    Player::isHurried = true;
    const fs::path folder = words[1];
    const int seed = std::atoi(words[2]);
    const float seconds = 60 * static_cast<float>(std::atof(words[3]));
    fs::create_directories(folder);
    float played = 0;
    int kills = 0;
    int battles = 0;
    int visits = 0;
    int steps = 0;
    int failures = 0;
    auto presses = std::make_unique<Monkey::Presses>();  // of all games: the rarest things draw it most
    for (int number = 0; played < seconds; ++number) {
        Monkey::Diary& diary = newDiary();
        diary.presses = *presses;
        diary.isAdvanced = (seed + number) % 2 == 1;
        diary.date = 1798794000 + int64_t{86400} * (seed % 100);  // 2027 begins
        const std::string name = std::to_string(seed) + "_" + std::to_string(number);
        failures += !play({folder / (name + ".play"), folder / (name + ".log"),
                           static_cast<uint32_t>(seed) * 1000003 + static_cast<uint32_t>(number) * 1009,
                           std::min(longestGame, seconds - played), diary});
        played += std::max(diary.seconds, 1.0f);
        kills += diary.kills;
        battles += diary.battles;
        visits += diary.visits;
        steps += diary.steps;
        *presses = diary.presses;
        munmap(&diary, sizeof diary);
    }
    std::printf("seed %d: %.0f minutes, %d steps, %d kills, %d battles, %d visits, %d failures\n", seed,
                played / 60, steps, kills, battles, visits, failures);
    return failures == 0 ? 0 : 1;
}
