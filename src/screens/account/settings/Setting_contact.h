#pragma once

namespace orvanthal {

// The way to the studio's news in the settings window.
class Setting_contact {
public:
    static void Pre();
    static void SetUI();

private:
    static void Press_discord();

public:
    // --- Nothing in the game calls these. ---
    static void Press_close();
    static void Press_quit();
};

}  // namespace orvanthal
