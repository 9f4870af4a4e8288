#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "app/windows/Window.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Lets the player choose a name, a few times in all.
class Dialog_nickname {
public:
    static void Show();
    static void Hide();
    static bool isShow() { return window.IsOpen(); }

    // What speaks against a name, before anybody is asked whether it is free.
    enum class Fault { None, NothingNew, Reserved, HasBlank, Blocked };
    static Fault FaultOf(const std::string& name);
    // Whether it holds a blocked sign or word, or a sign that players wouldn't see.
    static bool isSpecialCharacters(std::string_view name);
    static std::vector<std::string> nicknames_strs();  // words that no name may hold

    // Nothing happens while the window is closed.
    static void SetUI();
    static void SetUI_nickname(const std::string& name);

    static constexpr int changesMax = 5;
    static std::string strChangesInAll();  // with those that are left

private:
    static std::string strChangesLeft();
    static void SetIsSaving(bool isSaving);
    static void Press_close();
    static engine::Task<> Press_submit();
    static engine::Task<> Commit(std::string new_nickname);
    static void Tell(Fault fault);

    static inline Window window{"dialog_nickname", "DIALOG_NICKNAME"};
    static inline bool isPressingSubmit = false;
    static inline bool isCommitting = false;

public:
    // --- Nothing in the game calls these. ---
    static void Press_change_nickname();  // an empty line, ready for typing, in the open window
};

}  // namespace orvanthal
