#pragma once

namespace orvanthal {

// Keeps a step from running twice at once. The flag is down again however the step ends:
//
//     OneAtATime run{isBuying};
//     if (!run) co_return;
class OneAtATime {
public:
    explicit OneAtATime(bool& isRunning) : flag(isRunning), isFirst(!isRunning) { flag = true; }
    ~OneAtATime() {
        if (isFirst) flag = false;
    }
    OneAtATime(const OneAtATime&) = delete;

    explicit operator bool() const { return isFirst; }

private:
    bool& flag;
    bool isFirst;
};

}  // namespace orvanthal
