#pragma once

#include <atomic>
#include <string>

// The changes that the game makes to the files of its device; what the embedded services keep is not among
// them. A file is replaced whole or not at all, and a database takes a transaction whole or not at all:
// between these moments a killed game changes nothing that it reads again.
class DeviceFiles {
public:
    static inline std::atomic<bool> isFull = false;  // nothing more can be written, only deleted
    // Hears of each change right before it is made, by the name of the file in the data folder.
    static inline void (*onChange)(const std::string& file) = nullptr;

    // Right before a change to any file; false when it is to fail.
    static bool Tell(const char* file, bool needsRoom);
};
