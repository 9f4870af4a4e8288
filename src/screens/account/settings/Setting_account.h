#pragma once

namespace orvanthal {

// The account in the settings window: how the player is signed in, the ways to link and to delete it, and the
// studio's terms.
class Setting_account {
public:
    static void Pre();
    // Redraws the whole window with it: who is signed in decides what else it offers.
    static void RefreshUI();
    static void Press_privacy();
    static void Press_terms();

private:
    static void Press_account();
    static void Press_withdrawal();
    static void SetUI_guest();
    static void SetUI_linked();
    static void SetUI_agreement();

public:
    // --- Nothing in the game calls these. ---
    static void Press_sendEmail();
    static void Restart();
};

}  // namespace orvanthal
