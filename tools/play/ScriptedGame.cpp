#include "ScriptedGame.h"

#include <algorithm>
#include <cstdio>
#include <stdexcept>
#include <utility>

#include "Flaw.h"
#include "Player.h"
#include "Snapshots.h"

namespace {

std::string nameOf(const std::filesystem::path& file, const PlayStep& step) {
    return file.string() + ":" + std::to_string(step.line) + ": " + step.text;
}

bool is(const PlayStep& step, const char* word) { return step.words[0] == word; }

}  // namespace

ScriptedGame::ScriptedGame(std::filesystem::path newFile)
    : file(std::move(newFile)), steps(PlayScript::Read(file)) {
    if (steps.empty() || !is(steps[0], "start")) throw std::runtime_error("a script begins with \"start\"");
    for (size_t i = 1; i < steps.size(); ++i) {
        if (is(steps[i - 1], "kill") && !is(steps[i], "start") && !is(steps[i], "wake"))
            throw std::runtime_error(
                "line " + std::to_string(steps[i].line) + ": " + steps[i].text +
                "\n    no game runs after a \"kill\": write a \"start\" before this step");
    }
}

size_t ScriptedGame::Find(size_t from, const char* word) const {
    while (from < steps.size() && !is(steps[from], word)) ++from;
    return from;
}

// Where the life that begins with a step ends. What others do while it rests is no part of it.
size_t ScriptedGame::EndOfLife(size_t first) const {
    size_t end = first + 1;
    while (end < steps.size() && !is(steps[end], "start"))
        end = is(steps[end], "rest") ? Find(end, "wake") : end + 1;
    return end;
}

void ScriptedGame::Report(const PlayStep& step, const std::string& problem) const {
    std::printf("%s\n    %s\n", nameOf(file, step).c_str(), problem.c_str());
}

bool ScriptedGame::PlaySteps(size_t first, size_t end) const {
    bool isGood = true;
    for (size_t i = first; i < end; ++i) {
        if (is(steps[i], "kill") && isGood) Lives::Kill();
        if (is(steps[i], "kill")) break;
        if (is(steps[i], "rest")) {
            Lives::Rest();
            i = Find(i, "wake");
            if (i == steps.size()) break;  // the random player ends where something broke
        }
        const PlayStep& step = steps[i];
        Snapshots::step = nameOf(file, step);
        try {
            Player::Do(step.words);
        } catch (const Flaw& flaw) {
            Report(step, flaw.what());
            isGood = false;
        } catch (const std::exception& problem) {
            Report(step, problem.what());
            Player::SavePicture("failed");
            return false;
        }
    }
    return isGood;
}

bool ScriptedGame::PlayOneLife(Lives& lives, size_t first, size_t end) const {
    Lives::Ending ending = lives.Live(steps[first].words, [&] { return PlaySteps(first + 1, end); });
    for (size_t i = first; ending.kind == Lives::Ending::Resting; ending = lives.Wake()) {
        const size_t rest = Find(i, "rest");
        i = Find(rest, "wake");
        if (!Play(lives, rest + 1, i)) return false;
    }
    if (ending.kind == Lives::Ending::Killed) return is(steps[end - 1], "kill");
    if (ending.kind == Lives::Ending::Crashed) Report(steps[first], "the game crashed: " + ending.reason);
    return ending.kind == Lives::Ending::Finished;
}

bool ScriptedGame::Play(Lives& lives, size_t first, size_t end) const {
    bool isGood = true;
    for (size_t i = first; i < end && isGood;) {
        const size_t next = std::min(EndOfLife(i), end);
        isGood = PlayOneLife(lives, i, next);
        i = next;
    }
    return isGood;
}
