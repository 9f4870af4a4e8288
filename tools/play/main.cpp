// Plays scripted games and tells how each went.
#include <algorithm>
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

bool is(const PlayStep& step, const char* word) { return step.words[0] == word; }

size_t find(const Game& game, size_t from, const char* word) {
    while (from < game.steps.size() && !is(game.steps[from], word)) ++from;
    return from;
}

// Where the life that begins with a step ends. What others do while it rests is no part of it.
size_t endOfLife(const Game& game, size_t first) {
    size_t end = first + 1;
    while (end < game.steps.size() && !is(game.steps[end], "start"))
        end = is(game.steps[end], "rest") ? find(game, end, "wake") : end + 1;
    return end;
}

bool playSteps(const Game& game, size_t first, size_t end) {
    bool isGood = true;
    for (size_t i = first; i < end; ++i) {
        if (is(game.steps[i], "kill") && isGood) Lives::Kill();
        if (is(game.steps[i], "kill")) break;
        if (is(game.steps[i], "rest")) {
            Lives::Rest();
            i = find(game, i, "wake");
            if (i == game.steps.size()) break;  // the random player ends where something broke
        }
        const PlayStep& step = game.steps[i];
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

bool playLives(const Game& game, size_t first, size_t end, Lives& lives);

bool playOneLife(const Game& game, size_t first, size_t end, Lives& lives) {
    Lives::Ending ending =
        lives.Live(game.steps[first].words, [&] { return playSteps(game, first + 1, end); });
    for (size_t i = first; ending.kind == Lives::Ending::Resting; ending = lives.Wake()) {
        const size_t rest = find(game, i, "rest");
        i = find(game, rest, "wake");
        if (!playLives(game, rest + 1, i, lives)) return false;
    }
    if (ending.kind == Lives::Ending::Killed) return is(game.steps[end - 1], "kill");
    if (ending.kind == Lives::Ending::Crashed)
        report(game, game.steps[first], "the game crashed: " + ending.reason);
    return ending.kind == Lives::Ending::Finished;
}

bool playLives(const Game& game, size_t first, size_t end, Lives& lives) {
    bool isGood = true;
    for (size_t i = first; i < end && isGood;) {
        const size_t next = std::min(endOfLife(game, i), end);
        isGood = playOneLife(game, i, next, lives);
        i = next;
    }
    return isGood;
}

bool play(const fs::path& file, const fs::path& pictures) {
    const Game game{file, PlayScript::Read(file)};
    Lives lives(pictures == "-" ? "" : (pictures / file.stem()).string());
    bool isGood = !game.steps.empty() && is(game.steps[0], "start");
    if (!isGood) std::printf("%s: a script begins with \"start\"\n", file.c_str());
    isGood = isGood && playLives(game, 0, game.steps.size(), lives);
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
