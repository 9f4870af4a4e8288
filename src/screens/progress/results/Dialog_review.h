#pragma once

#include "app/windows/Window.h"

namespace orvanthal {

// Asks whether the player would rate the game. Nothing opens it yet.
class Dialog_review {
public:
    static void Show();
    static void Hide() { window.Close(); }

private:
    static void Press_close() { Hide(); }
    static void Press_ok();

    static inline Window window{"dialog_review", ""};
};

}  // namespace orvanthal
