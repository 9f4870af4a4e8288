#include "app/config/config_price.h"
#include "app/sound/Sound.h"
#include "app/tool/Filled.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/refusals.h"
#include "app/tool/tool.h"
#include "app/windows/BusyOverlay.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Toast.h"
#include "data/items/json_price_magicstone_slot_upgrade.h"
#include "data/json.h"
#include "dialogs/stones/Dialog_magicstones.h"
#include "lobby/lifestone/Lobby_lifestone_magicstone.h"
#include "lobby/lifestone/Lobby_lifestone_tower.h"
#include "platform/animation/Animator.h"
#include "platform/scene/Node.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/rewards/Claim.h"
#include "shop/offers/Dialog_conditionShop.h"

namespace orvanthal {
namespace {

using engine::Task;

// The levels end early where the table of prices does.
bool isHighest(int level_id) {
    return level_id + 1 >= Dialog_magicstones::maxLevel ||
           !json_price_magicstone_slot_upgrade::data.Contains(tool::StrN(level_id));
}

// Tells the player what is lacking.
Task<bool> canPayLevel(std::string attribute, int elements, int scrolls) {
    const BusyOverlay overlay{BusyOverlay::Unseen};
    const bool hasElements = co_await Resource::IsEnough("element_" + attribute, elements);
    const bool hasScrolls = co_await Resource::IsEnough("magicscroll", scrolls);
    if (hasElements && hasScrolls) co_return true;
    Toast::Show(refusals::NotEnough(hasElements ? text::magicScrolls : text::elementStones), "negative");
    co_return false;
}

}  // namespace

Task<bool> Dialog_magicstones::CanLevelUp(int tower_slot_id) {
    const int elements =
        co_await Resource::getValue("element_" + Lobby_lifestone_magicstone::GetAttributeKey(tower_slot_id));
    const int scrolls = co_await Resource::getValue("magicscroll");
    const int level_id = userData::GetLevelId_lifetowerSlot(tower_slot_id);
    if (isHighest(level_id)) co_return false;
    co_return elements >= config_price::Get_magicstone_levelup_element(level_id) &&
        scrolls >= config_price::Get_magicstone_levelup_magicscroll(level_id);
}

Task<> Dialog_magicstones::Press_levelup() {
    const OneAtATime run{isLevelingUp};
    if (!run) co_return;
    const int level_id = userData::GetLevelId_lifetowerSlot(selected_tower_slot_id);
    if (isHighest(level_id)) {
        Toast::Show(refusals::AtMaximum(text::level), "negative");
        co_return;
    }
    const std::string element = attribute();
    const int elements = json_price_magicstone_slot_upgrade::price_element(level_id);
    const int scrolls = json_price_magicstone_slot_upgrade::price_magicscroll(level_id);
    const int begunIn = opening;
    const bool canPay = co_await canPayLevel(element, elements, scrolls);
    if (!canPay || begunIn != opening) co_return;
    const auto confirm = [=] { Process_levelup(level_id, element, elements, scrolls).Detach(); };
    Dialog_notice::Ask(json::strUI(text::levelUp), json::strUI(text::areYouSure), confirm,
                       "levelup_magicstone_slot");
}

Task<> Dialog_magicstones::Process_levelup(int level_id, std::string attribute_type, int price_element,
                                           int price_magicscroll) {
    const OneAtATime run{isLevelingUp};
    const int slot = Lobby_lifestone_magicstone::Get_slotId_ofAttributeType(attribute_type);
    if (!run || userData::GetLevelId_lifetowerSlot(slot) != level_id) co_return;
    const bool canPay = co_await canPayLevel(attribute_type, price_element, price_magicscroll);
    if (!canPay) co_return;
    const int count = userData::Get_count_magicstone_slot_levelup(attribute_type) + 1;
    Claim claim{"magicstone_slot_levelup", {}};
    claim.price =
        Payment::All({{"element_" + attribute_type, price_element}, {"magicscroll", price_magicscroll}});
    claim.mark = [=] {
        userData::SetLevelId_lifetowerSlot(slot, level_id + 1);
        userData::Set_count_magicstone_slot_levelup(attribute_type, count);
        return true;
    };
    const bool isRaised = co_await Claim::Run(claim);
    if (!isRaised) co_return;
    Dialog_conditionShop::Start_package("magicstone_slot_levelup", attribute_type, count);
    Lobby_lifestone_tower::SetUI();
    Lobby_lifestone_magicstone::SetUI_slots().Detach();
    SetUI();
    Celebrate(level_id + 2);
}

void Dialog_magicstones::Celebrate(int level) {
    Toast::Show(Filled(json::strUI(text::levelReached), {{"{level}", tool::StrN(level)}}), "negative");
    tr().Get<engine::Animator>("layout/top/title/level").Play("levelup", true);
    Sound::Playsfx("upgrade");
}

}  // namespace orvanthal
