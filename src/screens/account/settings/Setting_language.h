#pragma once

#include <string>

namespace orvanthal {

// The languages in the settings window, each by its own name. A new one brings the title back, and the start
// button leads into the lobby again.
class Setting_language {
public:
    static void Pre();
    static void SetUI();

    static void Press_language(const std::string& code);
    static void ChangeLanguage();

private:
    static void Set_languageBtns();
    static void Set_languageSelectors();

    static inline std::string toLanguage;  // chosen last

public:
    // --- Nothing in the game calls these. ---
    static void Set_language(const std::string& code);  // for this window and this run only
};

}  // namespace orvanthal
