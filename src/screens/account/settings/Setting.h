#pragma once

#include <string>

#include "app/state/SpeedHold.h"
#include "items/generators/Reward_record.h"
#include "platform/scene/Node.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The settings window. It stands in the scene for the whole run. Its switches act at once and are kept on
// this device; the account, the languages and the ways to the studio have classes of their own (Setting_…).
class Setting {
public:
    static void Pre();  // once, when the session starts
    static void Show();
    static void Hide();
    static bool isShow();

    static void SetUI();
    static void SetSwitch(engine::Node& button, bool isOn);

    // Both are the battle's, handed down by battle/ScreensToBattle.cpp.
    static inline void (*GiveUp_battle)() = nullptr;
    static inline void (*Redraw_battle)() = nullptr;  // shows there what the switches say

    static engine::Node& tr();
    static engine::Node& trContent();  // the list with all groups

    // Fits the screen's units to the shape of the display.
    static void SetUI_resolution();
    // The label that tells a test build.
    static void CheckLabelTest();

private:
    static void WireButtons();
    static void SetUI_texts();
    static void SetUI_btnCoupon();
    static void SetUI_data();
    static void SetUI_data_finishedCool();
    static void Press_close();
    static void Press_quit();
    static void Press_coupon();
    static engine::Task<bool> Get_couponReward(Reward_records rewards, std::string receipt);
    static engine::Task<> Press_upload();

    static inline SpeedHold hold;  // of a battle behind it

public:
    // --- Nothing in the game calls these. ---
    static void Refresh() { SetUI(); }
    static void Press_vSync();
    static void Press_windowed();
    static void Press_fullScreen();
    static void Press_res(const std::string& type);
    static void Reset_ingame();
    static void Process_quit();
    static void Press_restore() {}
    static void Init() {}
    static void Init_resolution() {}
    static void Reset() {}
};

}  // namespace orvanthal
