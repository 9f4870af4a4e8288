#pragma once

#include <iterator>
#include <string_view>

#include "platform/base/OrderedMap.h"

namespace orvanthal {

// The codes of the windows on screen, in the order in which they were opened, each with what the back key
// does to it.
class OpenedWindows {
public:
    // A code that is there already keeps its place. Without `close` the window wants an answer: the key does
    // nothing.
    void Add(std::string_view code, void (*close)() = nullptr) { closers.Set(code, close); }
    void Remove(std::string_view code) { closers.Erase(code); }
    void Clear() { closers.Clear(); }
    bool Contains(std::string_view code) const { return closers.Contains(code); }
    int Count() const { return static_cast<int>(closers.size()); }
    std::string_view Last() const {  // empty when there is none
        return Count() > 0 ? std::string_view(std::prev(closers.end())->first) : "";
    }
    void CloseLast() const {
        if (const auto close = closers.At(Last())) close();
    }

private:
    engine::OrderedMap<void (*)()> closers;
};

}  // namespace orvanthal
