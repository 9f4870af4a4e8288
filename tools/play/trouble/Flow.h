#pragma once

#include <chrono>
#include <filesystem>
#include <string>

#include "../ScriptedGame.h"

// A short scripted game that pays, earns, claims or saves something. What stands before its last "start"
// prepares it; from that "start" to "flow" the player comes into the lobby; and what stands behind it is what
// trouble may befall.
class Flow {
public:
    static constexpr float secondsToUpload = 25;  // until the server has what was saved

    explicit Flow(const std::filesystem::path& file);

    const std::string& Name() const { return name; }
    bool Prepare(Lives& lives) const { return game.Play(lives, 0, start); }
    // What is about the account itself can't be played by two devices in turn.
    bool CanBeShared() const;
    // One more life before the flow: its game comes to belong to an account.
    bool Link(Lives& lives) const;
    const std::vector<std::string>& Start() const { return game.Steps()[start].words; }
    // The clock of a life that begins so long after the one for which the script sets it. Once the flow has
    // been played, it goes on from where that sets it.
    void SetClock(std::chrono::minutes later, bool isPlayed) const;
    // Both throw when the game doesn't do what the script says.
    void Enter() const;
    void Play() const { Do(flow + 1, game.Steps().size()); }
    // As a player does it who is told that the device is full, and goes on.
    static void DoStep(const std::vector<std::string>& words);

private:
    void Do(size_t first, size_t end) const;
    bool IsClock(size_t step) const { return game.Steps()[step].words[0] == "clock"; }

    std::string name;
    ScriptedGame game;
    size_t start = 0;
    size_t flow = 0;
};
