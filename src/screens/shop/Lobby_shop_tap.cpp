#include "shop/Lobby_shop_tap.h"

#include <algorithm>
#include <vector>

#include "data/battle/json_unit.h"
#include "data/json.h"
#include "data/shop/json_shop.h"
#include "platform/random/Random.h"
#include "platform/ui/Text.h"
#include "player/clock/timer_leftTime_daily.h"
#include "player/keys_class.h"
#include "player/persistence/prefs.h"
#include "player/store/userData.h"
#include "shop/Lobby_shop.h"
#include "shop/Lobby_shop_item.h"
#include "shop/offers/Lobby_shop_itemShopId4.h"
#include "shop/offers/Lobby_shop_item_100.h"
#include "shop/offers/ShopOffer.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

constexpr int goodGrades[] = {1, 2, 3, 4};
constexpr int goodCellsBase = 50;  // the cell of a grade's tower is this and the grade

struct Heading {
    const char* tab;
    const char* name;
    TextId label;
};
constexpr Heading headings[] = {
    {"package", "tap_event", text::special},
    {"package", "tap_daily", text::dailyGoods},
    {"package", "tap_other", text::moreGoods},
    {"diamond", "tap_permanent", text::permanent},
    {"diamond", "tap_diamond", text::diamonds},
    {"diamond", "tap_gem", text::gems},
    {"box", "tap_tower", text::tower},
    {"box", "tap_magicstone", text::magicStone},
    {"box", "tap_part", text::part},
};

engine::Node& listPart(std::string_view tab, std::string_view name) {
    return Lobby_shop::trContents.At(tab)->Get(name);
}

// Or in a better one.
bool ownsInGrade(int towerId, int grade) {
    return std::ranges::any_of(userData::Get_towerUniqueIdsAll_inMyItems(), [=](int uniqueId) {
        return userData::Get_itemId("unit", uniqueId) == towerId &&
               userData::Get_gradeId("unit", uniqueId) >= grade;
    });
}

std::vector<int> towersToOffer(int grade) {
    std::vector<int> towers = json_unit::ids_all();
    std::erase_if(towers,
                  [grade](int id) { return json_unit::type(id) == "lifetower" || ownsInGrade(id, grade); });
    return towers;
}

}  // namespace

void Lobby_shop_tap::Show_tap(std::string tab) {
    focusedTap = std::move(tab);
    SetUI_leftTimer();
    for (const auto& [name, layout] : Lobby_shop::trTaps) {
        Lobby_shop::trTapBtns->Get("btn_" + name + "/color").SetActive(name == focusedTap);
        layout->SetActive(name == focusedTap);
    }
    SetUI();
}

// ---- Drawing

void Lobby_shop_tap::SetUI() {
    if (!Lobby_shop::isShow()) return;
    Load_random_unit_goods();
    SetUI_labels();
    if (focusedTap == "package") {
        Lobby_shop_item_100::SetUI();
        Lobby_shop_itemShopId4::SetUI_section();
    }
    listPart("diamond", "tap_permanent").SetActive(!iap::isPurchased_removead && !iap::isPurchased_speed3x);
    SetUI_items().Detach();
}

void Lobby_shop_tap::SetUI_labels() {
    const auto label = [](engine::Node& node, std::string_view path, TextId id) {
        node.Get<engine::Text>(path).SetText(json::strUI(id));
    };
    label(*Lobby_shop::tr, "layout/top/t_title", text::shop);
    label(*Lobby_shop::trTapBtns, "btn_package/t", text::packages);
    label(*Lobby_shop::trTapBtns, "btn_diamond/t", text::special);
    label(*Lobby_shop::trTapBtns, "btn_box/t", text::shopBoxes);
    for (const auto& [name, layout] : Lobby_shop::trTaps) label(*layout, "t_desc", text::shopDesc);
    for (const Heading& heading : headings) {
        if (heading.tab == focusedTap) label(listPart(heading.tab, heading.name), "t", heading.label);
    }
}

engine::Task<> Lobby_shop_tap::SetUI_items() {
    for (const auto& [id, cell] : Lobby_shop::obj_shopItems) {
        if (!json_shop::hasId(id)) {
            cell->SetActive(false);  // taken out of the table
            continue;
        }
        if (json_shop::category(id) != focusedTap) continue;
        const bool isOnSale = co_await ShopOffer::IsOnSale(id);
        cell->SetActive(isOnSale);
        if (!cell->IsActive()) continue;
        if (auto* item = cell->Find<Lobby_shop_item>()) {
            item->SetUI();
        } else {
            cell->Add<Lobby_shop_item>().Init(id);
        }
    }
    SetUI_dailyItemTap();
}

void Lobby_shop_tap::SetUI_dailyItemTap() {
    const bool hasTower =
        std::ranges::any_of(goodGrades, [](int grade) { return selected_unit(grade) >= 0; });
    // Who has them all would watch an advert for nothing.
    const bool canRefresh =
        std::ranges::any_of(goodGrades, [](int grade) { return !towersToOffer(grade).empty(); });
    listPart("package", "towers").SetActive(hasTower);
    listPart("package", "tap_daily").SetActive(hasTower || !Lobby_shop_item_100::isFinished());
    listPart("package", "tap_daily/btn_reset").SetActive(canRefresh);
}

void Lobby_shop_tap::SetUI_leftTimer() {
    engine::Node& layout = *Lobby_shop::trTaps.At("package");
    if (focusedTap == "package") {
        auto& label = listPart("package", "tap_daily/t_leftTime").Get<engine::Text>();
        layout.GetOrAdd<timer_leftTime_daily>().Init(label);
    } else if (auto* timer = layout.Find<timer_leftTime_daily>()) {
        timer->Destroy();
    }
}

// ---- The towers of the day

int& Lobby_shop_tap::selected_unit(int grade) {
    constexpr std::array goods{&selected_unit_rare, &selected_unit_unique, &selected_unit_epic,
                               &selected_unit_legend};
    return *goods.at(static_cast<size_t>(grade - 1));
}

std::string Lobby_shop_tap::preferenceOf(int grade) {
    return "selected_shop_unit_id_" + keys_class::grades.at(static_cast<size_t>(grade));
}

int Lobby_shop_tap::Get_unitGrade(int shopId) {
    const int grade = shopId - goodCellsBase;
    return std::ranges::count(goodGrades, grade) > 0 ? grade : 0;
}

void Lobby_shop_tap::Set_random_unit_goods() {
    for (const int grade : goodGrades) selected_unit(grade) = Set_random_unit_good(grade);
}

int Lobby_shop_tap::Set_random_unit_good(int grade) {
    const std::vector<int> candidates = towersToOffer(grade);
    const int good = candidates.empty() ? -1 : engine::Random::OneOf(candidates);
    prefs::Set_data(preferenceOf(grade), "int", good);
    return good;
}

void Lobby_shop_tap::Clear_random_unit_good(int grade) {
    selected_unit(grade) = -1;
    prefs::Set_data(preferenceOf(grade), "int", -1);
}

void Lobby_shop_tap::Load_random_unit_goods() {
    for (const int grade : goodGrades) {
        const int good = selected_unit(grade) = prefs::Get_data<int>(preferenceOf(grade)).value_or(-1);
        if (good >= 0 && ownsInGrade(good, grade)) Clear_random_unit_good(grade);
    }
}

}  // namespace orvanthal
