#pragma once

#include <functional>
#include <string>
#include <vector>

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
    // window. alignment: "left", "center", "right". Over another question it takes its place; over a message
    // that ends the game it doesn't show.
    static void Show(const std::string& strTitle, const std::string& strDesc, Action Press_ok,
                     Action Press_cancel, bool isCancel, const std::string& strOk, bool isWillHide,
                     const std::string& alignment, const std::string& code);
    // With one button, for messages after which nothing goes on: it stays until the action ends the game. An
    // empty caption is "OK".
    static void Show_back_single(const std::string& strTitle, const std::string& strDesc, Action action,
                                 const std::string& str_btnOk = "");
    static void Hide();
    static void Press_ok();
    static void Press_cancel();

    static inline engine::Ref<engine::Node> ob;                 // the window while it is open
    static inline std::vector<std::string> openedDialog_names;  // the code it was opened with

private:
    static void Open(const std::string& code);
    static void ForgetReplaced();

    static inline Action onPress_ok;  // of the one-button form
};

}  // namespace orvanthal
