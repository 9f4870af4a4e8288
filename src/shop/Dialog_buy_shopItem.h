#pragma once

namespace orvanthal {

// Asks before something is bought.
class Dialog_buy_shopItem {
public:
    static void Hide() {}
};

}  // namespace orvanthal
