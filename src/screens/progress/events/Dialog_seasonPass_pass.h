#pragma once

#include <string>

#include "platform/tasks/Task.h"

namespace orvanthal {

// The level tab of the season pass: the rewards of both tracks, and beside them how far the player has come.
class Dialog_seasonPass_pass {
public:
    static void MakeItems_level();
    static engine::Task<> SetUI_layout_level();
    static void SetUI_progress();  // the bar of experience

    // What the reward of a level is shown as.
    static std::string GetSprite(int track, int level);
    static std::string GetName(int track, int level);
    static int GetAmount(int track, int level);

private:
    static void MakeItem(int track, int level);
    static void SetUI_item(int track, int level, bool hasPremium);
    static void SetUI_buy(bool hasPremium, bool canPay);
    static void SetUI_guide(int level);
    static void SetUI_unlockBtns(bool hasPremium);
};

}  // namespace orvanthal
