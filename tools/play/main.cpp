// Plays scripted games and tells how each went.
#include <cstdio>
#include <filesystem>
#include <stdexcept>

#include "Flaw.h"
#include "Lives.h"
#include "PlayScript.h"
#include "Player.h"

namespace {

namespace fs = std::filesystem;

struct Game {
    fs::path file;
    std::vector<PlayStep> steps;
};

void report(const Game& game, const PlayStep& step, const std::string& problem) {
    std::printf("%s:%d: %s\n    %s\n", game.file.c_str(), step.line, step.text.c_str(), problem.c_str());
}

bool beginsLife(const PlayStep& step) { return step.words[0] == "start"; }

// The steps between two "start"s.
bool playSteps(const Game& game, size_t first, size_t end) {
    bool isGood = true;
    for (size_t i = first; i < end; ++i) {
        const PlayStep& step = game.steps[i];
        if (step.words[0] == "kill" && isGood) Lives::Kill();
        if (step.words[0] == "kill") break;
        try {
            Player::Do(step.words);
        } catch (const Flaw& flaw) {
            report(game, step, flaw.what());
            isGood = false;
        } catch (const std::exception& problem) {
            report(game, step, problem.what());
            Player::SavePicture("failed");
            return false;
        }
    }
    return isGood;
}

bool playOneLife(const Game& game, size_t first, Lives& lives) {
    size_t end = first + 1;
    while (end < game.steps.size() && !beginsLife(game.steps[end])) ++end;
    const Lives::Ending ending =
        lives.Live(game.steps[first].words, [&] { return playSteps(game, first + 1, end); });
    if (ending.kind == Lives::Ending::Killed) return game.steps[end - 1].words[0] == "kill";
    if (ending.kind == Lives::Ending::Crashed)
        report(game, game.steps[first], "the game crashed: " + ending.reason);
    return ending.kind == Lives::Ending::Finished;
}

bool play(const fs::path& file, const fs::path& pictures) {
    const Game game{file, PlayScript::Read(file)};
    Lives lives(pictures == "-" ? "" : (pictures / file.stem()).string());
    bool isGood = !game.steps.empty() && beginsLife(game.steps[0]);
    if (!isGood) std::printf("%s: a script begins with \"start\"\n", file.c_str());
    for (size_t i = 0; i < game.steps.size() && isGood; ++i) {
        if (beginsLife(game.steps[i])) isGood = playOneLife(game, i, lives);
    }
    std::printf("%s %s\n", isGood ? "ok    " : "FAILED", file.c_str());
    return isGood;
}

}  // namespace

int main(int count, char** words) {
    if (count < 3) {
        std::printf("usage: playtest PICTURE_FOLDER|- FILE…\n");
        return 2;
    }
    const fs::path pictures = words[1];
    if (pictures != "-") fs::create_directories(pictures);
    int passed = 0;
    for (int i = 2; i < count; ++i) {
        try {
            passed += play(words[i], pictures);
        } catch (const std::exception& problem) {
            std::printf("FAILED %s: %s\n", words[i], problem.what());
        }
    }
    std::printf("%d passed, %d failed\n", passed, count - 2 - passed);
    return passed == count - 2 ? 0 : 1;
}
