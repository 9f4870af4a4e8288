#pragma once

#include <filesystem>

#include "PretendedBattle.h"
#include "app/tool/DateTime.h"

// The weeks of a player who neither pays nor watches adverts, from the first day to the last normal stage:
// played in the real game, with its clock, odds, prices and rewards, but without the battles.
class Career {
public:
    // Leaves a device's data folder for each normal stage that comes up ("tiny_0", "tiny_1" …), and
    // "career.csv" with a line about each. Each seed is another player, with other luck.
    static void Play(const std::filesystem::path& folder, unsigned seed);

private:
    explicit Career(std::filesystem::path output) : folder(std::move(output)) {}

    void Begin(const std::filesystem::path& device, unsigned seed);
    void PlayDay();
    void Fight();  // for a visit's time
    void Tidy();   // all that a player does between two battles to get stronger
    void FightChallenge();
    void FightBoss();
    bool FightNextStage();
    void Fight(const PretendedBattle& battle, int defeats);
    void Sweep();

    std::filesystem::path folder;
    int day = 0;
    int secondsLeft = 0;  // of this visit
    int savedStage = -1;
    float lostFor = 0;  // defeats that are still to come, where a win takes a part of one
    int challenge = 0;  // the last one
};
