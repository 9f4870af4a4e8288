#pragma once

#include <filesystem>

namespace orvanthal {

// Where the game keeps its own files on the device.
struct config_path {
    static std::filesystem::path downloadPath();  // copies of the table files
};

}  // namespace orvanthal
