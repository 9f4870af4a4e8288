#pragma once

#include <filesystem>

// Pictures of a played game. Each is drawn by a copy of the game's process, for it takes longer than all that
// the player does in between: meanwhile the game goes on.
class Snapshots {
public:
    static void Take(const std::filesystem::path& file);
    // Until the last one is saved. Throws when one couldn't be.
    static void Finish();

private:
    static void AwaitOne();

    static inline unsigned atWork = 0;
};
