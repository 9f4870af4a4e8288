// Plays scripted games and tells how each went.
#include <cstdio>
#include <filesystem>
#include <stdexcept>
#include <string_view>

#include "Lives.h"
#include "Player.h"
#include "ScriptedGame.h"

namespace {

namespace fs = std::filesystem;

// The name of the script without its ending becomes the place for its pictures, so scripts that
// share a picture folder need different names.
bool play(const fs::path& file, const fs::path& pictures) {
    const ScriptedGame game(file);
    Lives lives((pictures / file.stem()).string());
    const bool isGood = game.Play(lives);
    std::printf("%s %s\n", isGood ? "ok    " : "FAILED", file.c_str());
    return isGood;
}

}  // namespace

int main(int count, char** words) {
    Player::isHurried = count > 1 && words[1] == std::string_view("--hurry");
    // Drops the option, so that below words[1] is the folder and the scripts begin at words[2],
    // with or without it.
    if (Player::isHurried) --count, ++words;
    if (count < 3) {
        std::printf(
            "usage: playtest [--hurry] PICTURE_FOLDER FILE…\n"
            "  --hurry  saves pictures of failures only\n");
        return 2;
    }
    const fs::path pictures = words[1];
    Lives::Prepare();
    int passed = 0;
    for (int i = 2; i < count; ++i) {
        // An error fails this script only and the next ones still run. What was thrown is printed
        // here, as `play` didn't get to its own line.
        try {
            passed += play(words[i], pictures);
        } catch (const std::exception& problem) {
            std::printf("FAILED %s: %s\n", words[i], problem.what());
        }
    }
    Lives::looksForLeaks = false;  // each life has looked at what was prepared, too
    std::printf("%d passed, %d failed\n", passed, count - 2 - passed);
    // 0 if all scripts passed, 1 if one failed, and 2 above for wrong usage.
    return passed == count - 2 ? 0 : 1;
}
