#pragma once

#include <array>
#include <string>
#include <string_view>

#include "platform/base/OrderedMap.h"
#include "platform/scene/Node.h"

namespace orvanthal {

// The shop's screen. Everything on sale is a cell of its template, named by its row in the shop table;
// Lobby_shop_tap decides which of them show, and a Lobby_shop_item runs each.
class Lobby_shop {
public:
    using Cells = engine::IdMap<engine::Ref<engine::Node>>;
    static constexpr std::array<const char*, 3> tapNames{"package", "diamond", "box"};

    static void Prepare();  // finds and wires its parts, once
    static void Show();
    static void Hide();
    static bool isShow() { return tr && tr->IsActive(); }

    static void Press_tap(std::string_view tab);
    static void Press_close();
    static void Press_openSetting();
    static void Press_resetDaily();

    static void Init_dailyItems();  // a new day has begun
    static bool Check_new();        // whether a box can be had for an advert
    // An offer that has an advert ("61"), or a step of one ("4_0").
    static void Get_reward_byAd(const std::string& id);

    static inline engine::Ref<engine::Node> tr;
    static inline engine::Ref<engine::Node> trTapBtns;
    static inline engine::OrderedMap<engine::Ref<engine::Node>> trTaps;      // by tab
    static inline engine::OrderedMap<engine::Ref<engine::Node>> trContents;  // their lists
    static inline Cells obj_shopItems;

    // --- Nothing in the game calls these. ---
    static void Init();
    static void Reset();
};

}  // namespace orvanthal
