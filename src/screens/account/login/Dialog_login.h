#pragma once

#include <string>

#include "app/windows/Window.h"
#include "platform/base/OrderedMap.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The sign-in window, and what completes every sign-in before the lobby opens. From the title it signs the
// kept session in by itself and shows only when there is none.
class Dialog_login {
public:
    static engine::Task<> Show(std::string from);  // "title" or "setting"
    static void Hide();

    static engine::Task<> Set_SignIn_auto();
    static engine::Task<> Set_SignIn_guest();
    // From the title they sign in; from the settings they link the guest's game to the account.
    static engine::Task<> Set_signIn_google();
    static engine::Task<> Set_signIn_apple();

    // The servers' rules, then the completion; closes the window. False: the player is not let in, and was
    // told.
    static engine::Task<bool> Process_diroz();
    static engine::Task<bool> Set_signIn_complete();
    static engine::Task<> Check_nickname_initialized();

    // True once after a new guest came in from the title: the prologue follows.
    static bool Consume_shouldShowPrologAfterSignIn();

    static void SetUI();
    static void SetUI_checkboxPrivacy();
    static void SetUI_checkboxTerms();
    static bool Check_privacy();
    static bool Check_terms();

    static void Press_guest();
    static void Press_google();
    static void Press_apple();
    static void Press_checkAgreePrivacy();
    static void Press_checkAgreeTerms();
    static void Press_exit();
    static void Press_close();

private:
    static void WireButtons();
    static void ShowManual();
    static void SignInIfAgreed(engine::Task<> (*signIn)());
    static engine::Task<bool> SetStatus();
    static engine::Task<> LoadWallet();

    static inline Window window{"dialog_login", "DIALOG_LOGIN"};
    static inline std::string from = "title";
    static inline bool isCheckedPrivacy = false;
    static inline bool isCheckedTerms = false;
    static inline bool shouldShowPrologAfterSignIn = false;

public:
    // --- Nothing in the game calls these. ---

    // Tells the player what the outside login service has against it ("ERROR_CODE").
    static void CheckErrorCode(const engine::OrderedMap<std::string>& userInfo);
};

}  // namespace orvanthal
