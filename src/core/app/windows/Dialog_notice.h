#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/state/SpeedHold.h"
#include "platform/scene/Ref.h"

namespace engine {
class Node;
}

namespace orvanthal {

// The window for messages and questions: a title, a text and up to two buttons. There is only one of it. A
// battle stands still behind a question and nearly so behind a one-button message.
class Dialog_notice {
public:
    using Action = std::function<void()>;

    // Without Press_ok or isCancel that button is hidden. isWillHide: a pressed button also closes the
    // window. alignment: "left", "center", "right". An open question gives way to the new one; a message that
    // ends the game doesn't.
    static void Show(const std::string& strTitle, const std::string& strDesc, Action Press_ok,
                     Action Press_cancel, bool isCancel, const std::string& strOk, bool isWillHide,
                     const std::string& alignment, const std::string& code);
    // As nearly all need it: either button closes it, and OK says what the title says, or strOk. Without
    // Press_ok it is a message with a cross.
    static void Ask(const std::string& strTitle, const std::string& strDesc, Action Press_ok,
                    const std::string& code, const std::string& strOk = "");
    // With "OK" alone, which closes it.
    static void Show_message(const std::string& strTitle, const std::string& strDesc);
    // With one button, for messages after which nothing goes on: it stays until the action ends the game. An
    // empty caption is "OK".
    static void Show_back_single(const std::string& strTitle, const std::string& strDesc, Action action,
                                 const std::string& str_btnOk = "");
    static bool IsFatalOpen() { return static_cast<bool>(ob) && openedDialog_names.empty(); }
    static void Hide();
    static void Press_ok();
    static void Press_cancel();

    static inline engine::Ref<engine::Node> ob;                 // the window while it is open
    static inline std::vector<std::string> openedDialog_names;  // the code of the question in it

private:
    static void TakeOver(const std::string& code);
    static void SetTexts(const std::string& title, const std::string& desc);
    static void BindCancel(const Action& press, bool isWillHide);
    static Action HideUnlessReplaced();

    static inline SpeedHold hold;     // of a battle behind it
    static inline Action onPress_ok;  // of the one-button form
    static inline int shownCount = 0;
};

}  // namespace orvanthal
