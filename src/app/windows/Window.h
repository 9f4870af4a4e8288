#pragma once

#include <string_view>

#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace orvanthal {

// A window that is made from its template when it opens and destroyed when it closes. A dialog class keeps
// one and opens it in its Show:
//
//     static inline Window window{"dialog_sweep", "DIALOG_SWEEP"};
//
//     if (!window.Open()) return;  // already on screen
//     window.Button("layout/btns/btn_one").OnPress(Press_one);
//
// Paths begin below the window. After a wait, ask IsOpen() before you touch it.
class Window {
public:
    // The code stands in states::openedWindows while the window is open: the back key finds it there. With an
    // empty code the key doesn't reach the window.
    constexpr Window(std::string_view templateName, std::string_view windowCode)
        : template_(templateName), code(windowCode) {}

    // False, and nothing happens, when it is open already.
    bool Open();
    bool IsOpen() const { return static_cast<bool>(node); }
    // Nothing happens when it isn't open. A button of the window may call it.
    void Close();

    // Parts of the open window; a missing one is logged and shows as a mark.
    engine::Node& Root() const { return *node; }
    engine::Node& Get(std::string_view path) const { return node->Get(path); }
    engine::Button& Button(std::string_view path) const { return node->Get<engine::Button>(path); }
    engine::Text& Text(std::string_view path) const { return node->Get<engine::Text>(path); }
    engine::Image& Image(std::string_view path) const { return node->Get<engine::Image>(path); }
    // A part that may be missing: nullptr then.
    engine::Node* Find(std::string_view path) const { return node->Find(path); }

private:
    std::string_view template_;
    std::string_view code;
    engine::Ref<engine::Node> node;
};

}  // namespace orvanthal
