#pragma once

#include <functional>
#include <string>

#include "app/windows/Window.h"

namespace orvanthal {

// Asks before something is bought for a currency of the game. It takes no payment: the action does. While
// it is open it keeps its question: another one would name a price that isn't the one to pay.
class Dialog_buy_shopItem {
public:
    using Action = std::function<void()>;

    static void Show(int id, int cost, Action au);  // a row of the shop
    static void Show_purchase(const std::string& price_type, int price_amount, Action au);
    static void Show_custom(const std::string& title, const std::string& desc, const std::string& price_type,
                            int price_amount, Action au);
    static void Hide();

private:
    static bool MakeScreen(Action au);  // false when it is open already
    static void SetUI(const std::string& title, const std::string& desc, const std::string& icon, int price);
    static void Press_buy();
    static void Press_close() { Hide(); }

    static inline Window window{"dialog_buy_shopItem", "submit_buy"};
    static inline Action onBuy;
};

}  // namespace orvanthal
