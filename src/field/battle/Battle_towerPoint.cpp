/*
 * Keeps the player's tower points and draws them as a row of pips with an experience bar. The
 * numbers live in Battle; tps remembers which pips are lit, so that a gain or a payment animates
 * only those that change. Points come from experience or as a direct gain, and leave through
 * Decrease_towerPoint, which Pay wraps with a message for the player.
 */
#include "battle/Battle_towerPoint.h"

#include <algorithm>

#include "app/config/configs.h"
#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/widgets/FillAmount_animator.h"
#include "app/windows/Toast.h"
#include "battle/cards/Battle_deck.h"
#include "battle/units/Battle_upgrade.h"
#include "data/battle/json_config.h"
#include "data/json.h"
#include "platform/animation/Animator.h"
#include "platform/scene/Node.h"
#include "platform/ui/Image.h"
#include "player/store/userData.h"
#include "progress/tutorial/Tutorial.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

constexpr int killsBeforeUpgrades = 14;  // are explained

engine::Node& pointRow() { return v::trHud_ingame().Get("top/towerPoint"); }
engine::Image& expBar() { return pointRow().Get<engine::Image>("towerPointExp_bar"); }

}  // namespace

void Battle_towerPoint::Init() {
    expBar().SetFill(0);
    exp_reward = configs::TP_EXP_DEFAULT * json_config::Get_tpWeight();
    if (iap::isPurchased_removead) ++Battle::tower_point;  // also beyond the cap
    SetUI();
}

// The cap is asked only at the beginning: one large gain may carry the points past it.
void Battle_towerPoint::Increase_towerPointExp(float exp) {
    if (Battle::isPause) return;  // a shot that lands after the end must not bring up a hint
    if (Battle::tower_point >= Battle::tower_point_max) return;
    const int before = Battle::tower_point;
    Battle::tower_point_exp += exp;
    // One gain can bring several points. If the threshold stays at 10, an experience of 25 gives
    // two points and leaves 5 for the next.
    while (Battle::tower_point_exp >= Battle::tower_point_exp_max()) {
        Battle::tower_point_exp -= Battle::tower_point_exp_max();
        // The old count is the index of the new pip, as pips are numbered from 0: going from 3
        // points to 4 lights pip 3.
        SetUI_tp_add(Battle::tower_point++);
    }
    SetUI_expBar();
    // Without a new point nothing has become affordable, so cards and upgrades need no refresh.
    if (Battle::tower_point == before) return;
    Battle_deck::RefreshUI_able();
    Battle_upgrade::RefreshUI();
    if (userData::totalKillCount() > killsBeforeUpgrades) Tutorial::Show(topic::selectTower);
}

void Battle_towerPoint::Increase_towerPoint(int amount) {
    // Points that the player already holds beyond the cap are not taken away.
    const int cap = std::max(Battle::tower_point, Battle::tower_point_max);
    // With a maximum of 10, a gain of 3 takes 9 points to 10, while 12 points stay at 12.
    Battle::tower_point = std::min(Battle::tower_point + amount, cap);
    // The last lit pip is one below the count and never lies past the row. With 0 points the index
    // is -1, and no pip is touched.
    SetUI_tp_add(std::min(Battle::tower_point, Battle::tower_point_max) - 1);
    SetUI_expBar();
}

bool Battle_towerPoint::Decrease_towerPoint(int amount) {
    // A price that cannot be met in full changes nothing.
    if (Battle::tower_point < amount) return false;
    Battle::tower_point -= amount;
    // The new count is the index of the first pip to go out: paying 2 of 5 points leaves 3 and
    // darkens pips 3 and 4.
    SetUI_tp_remove(Battle::tower_point);
    SetUI_expBar();
    Battle_deck::RefreshUI_able();
    return true;
}

bool Battle_towerPoint::Pay(int price) {
    if (Decrease_towerPoint(price)) return true;
    Toast::Show(FilledWithWords(json::strUI(text::notEnoughOf), {{"##", json::strUI(text::towerPoints)}}),
                "negative");
    return false;
}

// Sets each pip outright, whatever tps says, and without the animations for gaining and losing.
void Battle_towerPoint::SetUI() {
    for (int i = 0; i < Battle::tower_point_max; ++i) {
        const bool isLit = i < Battle::tower_point;
        Set_pip(i, isLit, isLit ? "stand" : "idle");
    }
    SetUI_expBar();
}

void Battle_towerPoint::SetUI_tp_add(int index) {
    if (index >= Battle::tower_point_max) return;
    // Runs down to the first pip to fill any gap below, and skips lit pips so that their animation
    // does not start again.
    for (int i = index; i >= 0; --i) {
        if (!tps[static_cast<size_t>(i)]) Set_pip(i, true, "add");
    }
}

void Battle_towerPoint::SetUI_tp_remove(int index) {
    for (int i = index; i < Battle::tower_point_max; ++i) {
        if (tps[static_cast<size_t>(i)]) Set_pip(i, false, "remove");
    }
}

void Battle_towerPoint::SetUI_expBar() {
    engine::Image& bar = expBar();
    // Starts from the fill the bar shows at this moment, so a change in the middle of a movement
    // does not make it jump.
    v::trSystem().GetOrAdd<FillAmount_animator>().Init(
        bar, bar.Fill(), Battle::tower_point_exp / Battle::tower_point_exp_max());
}

void Battle_towerPoint::Set_pip(int index, bool isLit, const char* state) {
    // The flag and the animation are set together here; changing a pip elsewhere would let the two
    // drift apart.
    tps[static_cast<size_t>(index)] = isLit;
    pointRow().Get<engine::Animator>(tool::StrN(index)).Play(state, true);
}

}  // namespace orvanthal
