// Plays scripted games and tells how each went. Every life of the game is a process of its own, so that
// "kill" and "start" in a script do what they say.
#include <signal.h>
#include <stdlib.h>
#include <string.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>

#include "PlayScript.h"
#include "Player.h"
#include "platform/resources/Resources.h"

namespace {

namespace fs = std::filesystem;

struct Game {
    fs::path file;
    std::vector<PlayStep> steps;
    fs::path data;
    std::string pictures;
};

// How a life ended, told through its exit code; "kill" ends it by the signal itself.
enum Ending { finished = 0, failed = 1 };

void report(const Game& game, const PlayStep& step, const std::string& problem) {
    std::printf("%s:%d: %s\n    %s\n", game.file.c_str(), step.line, step.text.c_str(), problem.c_str());
}

bool beginsLife(const PlayStep& step) { return step.words[0] == "start"; }

// "start fresh on tablet test": each device has a data folder of its own, and all share the services'.
void startGame(const Game& game, const std::vector<std::string>& words) {
    const auto on = std::find(words.begin(), words.end() - 1, "on");
    const fs::path device = game.data / "devices" / (on == words.end() - 1 ? "first" : on[1]);
    fs::create_directories(game.data / "hosted");
    if (fs::create_directories(device)) fs::create_directory_symlink(game.data / "hosted", device / "hosted");
    if (words.back() == "test")
        engine::Resources::SetFolder(engine::Resources::Folder().parent_path() / "test/assets");
    Player::Start(device, game.pictures);
}

// The steps from one "start" to the next. Runs in a process of its own.
Ending playLife(const Game& game, size_t first) {
    startGame(game, game.steps[first].words);
    for (size_t i = first + 1; i < game.steps.size() && !beginsLife(game.steps[i]); ++i) {
        const PlayStep& step = game.steps[i];
        if (step.words[0] == "kill") raise(SIGKILL);
        try {
            Player::Do(step.words);
        } catch (const std::exception& problem) {
            report(game, step, problem.what());
            Player::SavePicture("failed");
            return failed;
        }
    }
    return finished;
}

bool playOneLife(const Game& game, size_t first) {
    std::fflush(stdout);
    const pid_t child = fork();
    if (child == 0) {
        const Ending ending = playLife(game, first);
        std::fflush(stdout);
        exit(ending);
    }
    int status = 0;
    waitpid(child, &status, 0);
    if (WIFEXITED(status)) return WEXITSTATUS(status) == finished;
    const size_t last = [&] {
        size_t i = first + 1;
        while (i < game.steps.size() && !beginsLife(game.steps[i])) ++i;
        return i - 1;
    }();
    if (WTERMSIG(status) == SIGKILL && game.steps[last].words[0] == "kill") return true;
    report(game, game.steps[first], "the game crashed: " + std::string(strsignal(WTERMSIG(status))));
    return false;
}

bool play(const fs::path& file, const fs::path& pictures) {
    std::string folder = (fs::temp_directory_path() / "orvanthal-play-XXXXXX").string();
    Game game{file, PlayScript::Read(file), mkdtemp(folder.data()), (pictures / file.stem()).string()};
    bool isGood = !game.steps.empty() && beginsLife(game.steps[0]);
    if (!isGood) std::printf("%s: a script begins with \"start\"\n", file.c_str());
    for (size_t i = 0; i < game.steps.size() && isGood; ++i) {
        if (!beginsLife(game.steps[i])) continue;
        const bool isFresh = game.steps[i].words.size() > 1 && game.steps[i].words[1] == "fresh";
        if (isFresh) fs::remove_all(game.data);
        isGood = playOneLife(game, i);
    }
    fs::remove_all(game.data);
    std::printf("%s %s\n", isGood ? "ok    " : "FAILED", file.c_str());
    return isGood;
}

}  // namespace

int main(int count, char** words) {
    if (count < 3) {
        std::printf("usage: playtest PICTURE_FOLDER FILE…\n");
        return 2;
    }
    fs::create_directories(words[1]);
    int passed = 0;
    for (int i = 2; i < count; ++i) {
        try {
            passed += play(words[i], words[1]);
        } catch (const std::exception& problem) {
            std::printf("FAILED %s: %s\n", words[i], problem.what());
        }
    }
    std::printf("%d passed, %d failed\n", passed, count - 2 - passed);
    return passed == count - 2 ? 0 : 1;
}
