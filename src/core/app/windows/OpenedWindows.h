#pragma once

#include <string_view>

#include "platform/base/OrderedMap.h"
#include "platform/scene/Ref.h"

namespace engine {
class Node;
}

namespace orvanthal {

// The codes of the windows on screen, each with what the back key does to it.
class OpenedWindows {
public:
    // Without `close` the window wants an answer: the key does nothing.
    void Add(std::string_view code, void (*close)() = nullptr, engine::Ref<engine::Node> window = {}) {
        windows.Set(code, {close, std::move(window)});
    }
    void Remove(std::string_view code) { windows.Erase(code); }
    void Clear() { windows.Clear(); }
    bool Contains(std::string_view code) const { return windows.Contains(code); }
    int Count() const { return static_cast<int>(windows.size()); }
    // The one that lies on top, whichever came last: a screen may open below a window. Empty for none.
    std::string_view Last() const;
    void CloseLast() const {
        if (const auto close = windows.At(Last()).close) close();
    }

private:
    struct Opened {
        void (*close)();
        engine::Ref<engine::Node> node;
    };

    engine::OrderedMap<Opened> windows;
};

}  // namespace orvanthal
