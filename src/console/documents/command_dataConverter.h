#pragma once

#include <string>

#include "player/persistence/userData_dataConverter.h"

namespace orvanthal {

// Reads a save game into the fields of command_firebase_gameData, in the same way as the game reads its own.
class command_dataConverter {
public:
    static std::string Decompress(const std::string& str) { return userData_dataConverter::Decompress(str); }
    // Whether there was anything to apply. Throws at the first member that can't be read.
    static bool Set_loadData(std::string storageKey, const std::string& loadedData_decompressed);
    static userData::ItemsByCategory ChgMyItemDic(const std::string& loadedData) {
        return userData_dataConverter::ChgMyItemDic(loadedData);
    }
};

}  // namespace orvanthal
