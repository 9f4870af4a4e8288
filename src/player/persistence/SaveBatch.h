#pragma once

namespace orvanthal {

// While one lives, saves that are asked for wait; when the last one ends, each is written once. For many
// changes in one go:
//
//     SaveBatch batch;
//     for (const auto& item : items) userData::Add_myItem(…);
//
// Never keep one across a co_await: what changed meanwhile would be lost if the game was killed.
class SaveBatch {
public:
    SaveBatch();
    ~SaveBatch();
    SaveBatch(const SaveBatch&) = delete;
};

}  // namespace orvanthal
