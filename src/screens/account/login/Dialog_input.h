#pragma once

#include <functional>
#include <string>

#include "app/windows/Window.h"
#include "items/generators/Reward_record.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The window in which the player types a coupon code. Guessing is slow: a series of wrong codes ends in a
// pause, and each series is shorter than the one before (5, 3, 1). It has a look for nicknames too, which
// nothing opens.
class Dialog_input {
public:
    // Gives a coupon's rewards against its receipt, and tells whether it did.
    using Grant = std::function<engine::Task<bool>(Reward_records, std::string receipt)>;

    static void Show_coupon(Grant callback);
    static void Hide();

    static int count_input_coupon();      // wrong codes in this series
    static int count_input_coupon_max();  // attempts that it allows
    static void Forget_wrongCodes();      // each day begins with all attempts
    static void Renew_attempts();         // the same, but a pause goes on
    // The counts stay on the device; the start of a pause travels with the player.
    static constexpr const char* wrongCodesKey = "count_input_coupon";
    static constexpr const char* allowanceKey = "count_input_coupon_max";

private:
    static void Show(const std::string& mode);
    static void SetUI();
    static void SetUI_coupon();
    static engine::Task<> SetUI_afterPause();
    static void SetUI_count_input_coupon();
    static void SetUI_nickname();
    static void Press_close();
    static void Press_submit();
    static engine::Task<> Commit(std::string str_entered);
    static engine::Task<> Redeem(std::string code);
    static void Count_wrongCode();
    static void Set_count_input_coupon(int count);

    static inline Window window{"dialog_input", "dialog_input"};
    static inline std::string type;  // "coupon_code" or "nickname"
    static inline Grant callback_coupon;
    static inline std::function<void()> callback_nickname;
    static inline bool isCommiting = false;

public:
    // --- Nothing in the game calls these. ---
    static void Show_nickname(std::function<void()> callback);
    static bool isShow() { return window.IsOpen(); }
};

}  // namespace orvanthal
