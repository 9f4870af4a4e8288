#pragma once

#include <string_view>

#include "platform/tasks/Task.h"

namespace orvanthal {

// Signs the player in and leads on to the game.
class Dialog_login {
public:
    // From "title": signs the kept account in without asking.
    static void Show(std::string_view from);
    static engine::Task<> Set_SignIn_guest();
    // True once after a new guest came in from the title: the prologue follows.
    static bool Consume_shouldShowPrologAfterSignIn();

private:
    static engine::Task<> SignIn();
    static inline bool shouldShowProlog = false;
};

}  // namespace orvanthal
