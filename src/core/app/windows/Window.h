#pragma once

#include <string_view>

#include "app/state/SpeedHold.h"
#include "data/texts/text.h"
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
//     if (!window.Open(Hide)) return;  // already on screen; cross, shade and back key call Hide
//     window.Label("layout/top/t_title", text::sweep);
//     window.Button("layout/btns/btn_one").OnPress(Press_one);
//
// Paths begin below the window. Take Opening() before a wait, and ask it afterwards.
class Window {
public:
    // What a battle does behind the window.
    enum class InBattle { GoesOn, Slows };

    // The code stands in states::openedWindows while the window is open: the back key finds it there. With an
    // empty code the key doesn't reach the window.
    constexpr Window(std::string_view templateName, std::string_view windowCode,
                     InBattle whileOpen = InBattle::GoesOn)
        : template_(templateName), code(windowCode), inBattle(whileOpen) {}

    // False, and nothing happens, when it is open already. The back key calls `close`, and so do the shade
    // "btn_close" and the cross "layout/btns/btn_close", as far as the template has them.
    bool Open(void (*close)() = nullptr) { return Open(close, close); }
    // The same where the key does something else or, with nullptr, nothing.
    bool Open(void (*close)(), void (*closeByKey)());
    bool IsOpen() const { return static_cast<bool>(node); }
    // True for as long as the window stays open this time: one that was closed and opened anew is another.
    engine::Ref<engine::Node> Opening() const { return node; }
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

    // Writes a text in the player's language.
    void Label(std::string_view path, TextId id) const;

private:
    std::string_view template_;
    std::string_view code;
    InBattle inBattle;
    SpeedHold hold;
    engine::Ref<engine::Node> node;
};

}  // namespace orvanthal
