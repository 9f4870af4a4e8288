#pragma once

#include "app/windows/Window.h"

namespace orvanthal {

// Asks what a letter to the studio is about, and opens the mail app with its beginning.
class Dialog_support {
public:
    static void Show();
    static void Hide();

private:
    static void SetUI();

    static inline Window window{"dialog_support", "DIALOG_SUPPORT"};
};

}  // namespace orvanthal
