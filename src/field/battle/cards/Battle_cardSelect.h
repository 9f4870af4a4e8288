#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "app/state/SpeedHold.h"
#include "app/windows/Window.h"

namespace orvanthal {

// The draft, in which the player takes cards into the hand while the battle stands still: "first" offers the
// whole deck when a battle begins, "random" is bought with the draw button. Only taking cards closes it.
class Battle_cardSelect {
public:
    // False when there is no card to offer: nothing opens then.
    static bool Show_cards(std::string_view type);
    static void Hide();
    // Closes it without a word to the tutorial, for a battle that ends.
    static void Close();

    static void SetUI_itemsAll();
    static void SetUI_btnSubmit();
    static void Press_submit();
    // Another offer, "free" or for an "ad".
    static void Press_redraw(std::string_view type);
    static void Process_redraw(std::string_view type);

    static inline std::vector<std::string> selectedCards;
    static inline std::string selectType;
    static bool isShow() { return window.IsOpen(); }
    static inline int targetCountSelectCard = 1;
    static inline bool isUsedRefresh = false;  // a draft has one try

private:
    static void Show();
    static void SetUI(const std::vector<std::string>& cards);
    static void SetUI_info(const std::vector<std::string>& cards);
    static void SetUI_btnRedraw();
    static std::string Description();
    static bool Lacks_arrowTower();

    static inline Window window{"dialog_cardSelector", "dialog_cardSelect"};
    static inline SpeedHold hold;
};

}  // namespace orvanthal
