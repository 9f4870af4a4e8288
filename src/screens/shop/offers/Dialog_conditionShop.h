#pragma once

#include <string>
#include <string_view>

#include "app/windows/Window.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Offers that follow an event and last an hour. Each open one is a key such as "stage_clear_tiny_0" in the
// player's list, with a stamp of the same name; the dialog pages through them, and a button of the lobby
// counts them.
class Dialog_conditionShop {
public:
    // Tells of an event: "stage_clear" or "stage_fail" with the map type and the stage, or
    // "magicstone_slot_levelup" with the attribute. True when it has opened an offer.
    static bool Start_package(const std::string& condition_type, const std::string& condition_kind,
                              int condition_value);
    static void Check_condition();  // ends what has run out, and counts down the rest
    static void Complete(const std::string& conditionShopKey);

    static void Show();
    static void Hide();
    static void SetUI_lobbyBtn();

    // The offer that an event opens, and the box that an offer sells; empty for none.
    static std::string Get_conditionShopKey(const std::string& type, const std::string& kind, int value);
    static std::string Get_productType(std::string_view conditionShopKey);

    static bool isShow() { return window.IsOpen(); }

private:
    static std::string Get_conditionShopKey_current();
    static std::string Get_productType_current() { return Get_productType(Get_conditionShopKey_current()); }

    static engine::Task<> ShowAfterResult();
    static void SetUI();
    static void SetUI_leftTime();
    static void SetUI_pageBtns();
    static void Press_buy();
    static engine::Task<> Process_buy(std::string conditionShopKey);
    static void Press_left() { TurnPage(-1); }
    static void Press_right() { TurnPage(1); }
    static void TurnPage(int step);
    static void Press_close() { Hide(); }

    static inline Window window{"dialog_conditionShop", "DIALOG_SHOP_CONDITION"};
    static inline int selected_id = 0;
    static inline bool isBuying = false;
};

}  // namespace orvanthal
