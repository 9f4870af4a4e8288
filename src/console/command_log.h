#pragma once

#include <string>

#include "app/tool/compressor.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Fetches a player's earlier saves into the file from which command_copy puts one back.
class command_log {
public:
    // How that went, and the times of all saves. Empty when there is no history that can be read.
    static engine::Task<std::string> Show(std::string serverType, std::string uid);
    static std::string DecompressString(const std::string& compressedText) {
        return compressor::DecompressString(compressedText);
    }
};

}  // namespace orvanthal
