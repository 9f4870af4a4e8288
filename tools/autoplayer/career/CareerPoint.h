#pragma once

#include <filesystem>

// A stage that the player reaches: the device as it is then, and a line about the player.
class CareerPoint {
public:
    static void Save(const std::filesystem::path& folder, int stage, int day);

private:
    static void Describe(const std::filesystem::path& table, int stage, int day);
};
