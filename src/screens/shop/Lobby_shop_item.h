#pragma once

#include <string>
#include <string_view>

#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

struct ShopOffer;

// One cell of the shop: draws its row of the shop table, and sells what it shows for gems, diamonds, money or
// an advert. A cell's template has only the parts that it needs.
class Lobby_shop_item final : public engine::Component {
public:
    void Init(int id);
    void Press_btn(std::string_view type);  // "buy", "buy5", "ad"
    void Press_infoChance() const;

    // What is free, or for an advert, can be had again after a while.
    static bool IsCooledDown(int id);
    static std::string strLeftTime(int id);
    static void ResetTimer(int id);

    // --- Drawing (Lobby_shop_item_ui.cpp) ---
    void SetUI();
    void Show_btnTypes(std::string_view type);  // a price type, or "ad"
    void SetUI_label(const std::string& name, const std::string& desc);
    void SetUI_amounts();
    void SetUI_randomTowerBox(int towerId, int grade);
    void SetUI_pity();

    int shopId = -1;

private:
    const ShopOffer& offer() const;
    const std::string& price_type() const;
    int price(int count) const;

    void Press_ad() const;
    engine::Task<> Press_free();
    engine::Task<> Press_buy(int count);
    // Tells the player what stands in the way.
    engine::Task<bool> Check_buy(int count) const;
    engine::Task<> Process_buy(int count);

    void SetUI_price();
    void SetUI_labels();
    void Write(std::string_view path, std::string words);

    static inline bool isBuying = false;  // in any cell
};

}  // namespace orvanthal
