#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "Lives.h"
#include "PlayScript.h"

// A scripted game that is played life after life. Prints where it goes wrong.
class ScriptedGame {
public:
    // Throws for a file that is no script.
    explicit ScriptedGame(std::filesystem::path file);

    bool Play(Lives& lives) const { return Play(lives, 0, steps.size()); }
    // Only the lives that these steps are.
    bool Play(Lives& lives, size_t first, size_t end) const;

    const std::vector<PlayStep>& Steps() const { return steps; }

private:
    size_t Find(size_t from, const char* word) const;
    size_t EndOfLife(size_t first) const;
    bool PlaySteps(size_t first, size_t end) const;
    bool PlayOneLife(Lives& lives, size_t first, size_t end) const;
    void Report(const PlayStep& step, const std::string& problem) const;

    std::filesystem::path file;
    std::vector<PlayStep> steps;
};
