#pragma once

#include <array>
#include <cstdint>
#include <filesystem>
#include <random>
#include <set>
#include <string>
#include <vector>

#include "platform/base/Vec2.h"
#include "platform/scene/Node.h"

// Plays one life of the game at random, like an impatient and curious child: presses what it sees, most of
// all what it has pressed the least, while the line breaks, servers fail and the clock jumps. Each step goes
// into a script before it is done.
class Monkey {
public:
    // How often each thing was pressed, by a number made from its path.
    using Presses = std::array<uint8_t, 1 << 16>;

    // What is known from one life to the next. Stands in memory that their processes share.
    struct Diary {
        int64_t date = 0;   // of the world, in seconds since 1970
        float seconds = 0;  // played, over all lives
        int steps = 0;
        int lives = 0;
        int kills = 0;
        int battles = 0;
        int visits = 0;           // of other devices that opened the player's account
        int line = 0;             // of the script
        bool isAdvanced = false;  // begins as a player who has come far
        bool isDeviceFull = false;
        Presses presses{};
    };

    // The player's own device, one that opens the account for the first time, or that one again.
    enum class Device { Own, New, Other };

    Monkey(std::filesystem::path script, uint32_t seed, Diary& diary, Device device);

    // Whether all went well. Doesn't return from a life that it kills. The player's own device may rest, for
    // another one to play meanwhile.
    bool Live();

    // Adds a step to a script.
    using Words = std::vector<std::string>;
    static void Write(const std::filesystem::path& script, Diary& diary, const Words& step,
                      const std::string& comment = "");

private:
    void Do(const Words& step, const std::string& comment = "");
    void BecomeAdvanced();
    void OpenAccount();
    static bool IsServicePageOpen();
    bool MayBeVisited() const;
    void GiveWay();
    void SeeBattleOut();
    void Act();
    void PressSomething();
    void LookFurtherDown();
    void PokeAnywhere();
    void DragSomething();
    void Drag(engine::Vec2 from, const std::string& path);
    void Mash();
    void Type();
    void MakeTrouble();
    void MakeTrouble(const Words& fault, const Words& errors);
    void EndTrouble();
    void LookForWayOn();

    engine::Node* ChooseThing();  // nullptr when there is none within reach
    uint8_t& PressesOf(const engine::Node& thing);
    engine::Vec2 Anywhere();
    bool Happens(float chance) { return Share() < chance; }
    float Share() { return std::uniform_real_distribution<float>(0, 1)(chance); }
    int Whole(int from, int to) { return std::uniform_int_distribution<int>(from, to)(chance); }
    template <class List>
    const auto& OneOf(const List& list) {
        return list[static_cast<size_t>(Whole(0, static_cast<int>(list.size()) - 1))];
    }

    std::filesystem::path script;
    std::mt19937 chance;
    Diary& diary;
    Device device;
    std::set<std::string> foreseen;
    bool isLineBad = false;
    size_t lastScreen = 0;
    float sameSince = 0;
    int battlesBefore = 0;
};
