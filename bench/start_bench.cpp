// From the start of a new process to the first picture of the splash on the screen, as a share of a second.

#include <spawn.h>
#include <sys/wait.h>

#include <cstdio>
#include <cstdlib>
#include <stdexcept>
#include <vector>

#include "bench/Measure.h"
#include "bench/Screen.h"
#include "platform/audio/Audio.h"
#include "platform/base/Log.h"
#include "platform/files/Files.h"
#include "platform/loop/Loop.h"
#include "platform/scene/Scene.h"
#include "start/Game.h"
#include "tests/TemporaryFolder.h"

namespace {

using namespace engine;

// What the game's own program does, up to its first picture.
[[noreturn]] void showFirstPicture(const char* dataFolder) {
    Log::SetQuiet(true);
    Files::SetDataFolder(dataFolder);
    bench::allowWindowWithoutScreen();
    orvanthal::Game::Start({});
    Audio::Open();
    Loop::Step(0);
    Display::Draw();
    std::_Exit(Scene::Get("splash").IsActiveInScene() ? 0 : 1);
}

double secondsToFirstPicture(char* program) {
    const TemporaryFolder folder;
    std::string data = folder.path.string();
    char* const words[] = {program, data.data(), nullptr};
    int status = -1;
    const double seconds = bench::timeOf([&] {
        pid_t game = 0;
        if (posix_spawn(&game, program, nullptr, nullptr, words, environ) == 0) waitpid(game, &status, 0);
    });
    if (status != 0) throw std::runtime_error("the game did not show its splash");
    return seconds;
}

}  // namespace

int main(int count, char** words) {
    if (count > 1) showFirstPicture(words[1]);
    std::vector<double> times;
    for (int i = 0; i < 5; ++i) times.push_back(secondsToFirstPicture(words[0]));
    std::printf("start_to_first_picture_to_a_second %.2f 1\n", bench::median(times));
}
