#pragma once

#include <string>

#include "app/windows/Window.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Deletes the account. To show that they mean it, players copy a code of six signs on a keyboard that has
// nine others besides.
class Dialog_withdrawal {
public:
    static void Show();
    static void Hide();

    // Once it is certain whose account it is: deletes it and all that the device knows of it, and says
    // farewell. When the service refuses, everything stays and the player is told.
    static engine::Task<> Complete();
    static engine::Task<> Set_nickname_legacy();  // right before the account goes

    // The name that the account had, and one under which it could be put aside.
    static inline std::string nickname_origin;
    static inline std::string nickname_legacy;

private:
    static void Make_targetKeys();
    static void SetUI();
    static void SetUI_inputField();
    static void Press_key(char key);
    static void Press_key_del();
    static void Press_key_submit();
    static void Press_keyboard();
    static void Press_withdrawal();
    static bool AcceptCode();
    static engine::Task<> Withdrawal();

    static inline Window window{"dialog_withdrawal", "DIALOG_WITHDRAWAL"};
    static inline std::string target_keys;
    static inline std::string input_keys;
};

}  // namespace orvanthal
