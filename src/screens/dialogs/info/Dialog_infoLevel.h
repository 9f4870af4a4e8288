#pragma once

#include "app/windows/Window.h"

namespace orvanthal {

// Tells what the player's level is good for.
class Dialog_infoLevel {
public:
    static void Show();
    static void Hide() { window.Close(); }

private:
    static void SetUI();

    static inline Window window{"dialog_infoLevel", "DIALOG_INFOLEVEL"};
};

}  // namespace orvanthal
