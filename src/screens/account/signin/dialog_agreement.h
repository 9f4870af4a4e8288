#pragma once

#include "app/windows/Window.h"

namespace orvanthal {

// The first screen of a player without a session: terms, privacy, start. Pressing start agrees and signs in
// as a guest.
class dialog_agreement {
public:
    static void Show();
    static void Hide();
    static void Press_terms();
    static void Press_privacy();
    static void Press_start();

private:
    static inline Window window{"dialog_agreement", ""};
};

}  // namespace orvanthal
