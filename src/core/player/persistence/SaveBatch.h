#pragma once

namespace orvanthal {

// While one lives, saves that are asked for wait; when the last one ends, each is written once. For many
// changes in one go:
//
//     SaveBatch batch;
//     for (const auto& item : items) userData::SetValue(…);
//
// Never keep one across a co_await: what changed meanwhile would be lost if the game was killed.
class SaveBatch {
public:
    SaveBatch() { ++open; }
    ~SaveBatch();
    SaveBatch(const SaveBatch&) = delete;

    static bool IsOpen() { return open > 0; }

private:
    static inline int open = 0;
};

}  // namespace orvanthal
