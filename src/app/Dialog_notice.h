#pragma once

#include <functional>
#include <string>

namespace orvanthal {

// The window for messages and questions: a title, a text and up to two buttons. There is only one of it.
class Dialog_notice {
public:
    using Action = std::function<void()>;

    // Without Press_ok or isCancel that button is hidden. isWillHide: a pressed button also closes the
    // window. alignment: "left", "center", "right".
    static void Show(const std::string& strTitle, const std::string& strDesc, Action Press_ok,
                     Action Press_cancel, bool isCancel, const std::string& strOk, bool isWillHide,
                     const std::string& alignment, const std::string& code);
    // With one button, for messages after which nothing goes on. An empty caption is "OK".
    static void Show_back_single(const std::string& strTitle, const std::string& strDesc, Action action,
                                 const std::string& str_btnOk = "");
    static void Hide();
};

}  // namespace orvanthal
