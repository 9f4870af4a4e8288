#include "app/state/Ingame.h"

#include <string_view>
#include <unordered_map>

#include "account/login/Dialog_nickname.h"
#include "account/login/Dialog_withdrawal.h"
#include "account/settings/Dialog_support.h"
#include "account/settings/Setting.h"
#include "app/state/Title.h"
#include "app/state/states.h"
#include "app/windows/Dialog_notice.h"
#include "console/cheat.h"
#include "data/json.h"
#include "dialogs/battle/Dialog_enemyDetail.h"
#include "dialogs/battle/Dialog_unitDetail_ingame.h"
#include "dialogs/filters/Dialog_sortingArtifact.h"
#include "dialogs/filters/Dialog_sortingMagicstone.h"
#include "dialogs/filters/Dialog_sortingPart.h"
#include "dialogs/filters/Dialog_sortingTower.h"
#include "dialogs/info/Dialog_infoBox.h"
#include "dialogs/info/Dialog_infoItem.h"
#include "dialogs/info/Dialog_infoLevel.h"
#include "dialogs/info/Dialog_infoMap.h"
#include "dialogs/info/Dialog_infoMaterial.h"
#include "dialogs/items/Dialog_artifactDetail.h"
#include "dialogs/items/Dialog_deck_artifact.h"
#include "dialogs/items/Dialog_deck_part.h"
#include "dialogs/items/Dialog_deck_tower.h"
#include "dialogs/items/Dialog_infoGradeBonus.h"
#include "dialogs/items/Dialog_partDetail.h"
#include "dialogs/items/Dialog_unitDetail.h"
#include "dialogs/stones/Dialog_magicstoneDetail.h"
#include "dialogs/stones/Dialog_magicstones.h"
#include "lobby/Lobby.h"
#include "lobby/Notice.h"
#include "lobby/map/Lobby_map.h"
#include "progress/events/Dialog_routineEvent.h"
#include "progress/events/Dialog_seasonPass.h"
#include "progress/post/Postbox.h"
#include "progress/quests/Quest.h"
#include "progress/rank/Rank.h"
#include "progress/results/Dialog_sweep.h"
#include "progress/rewards/Rewards.h"
#include "shop/Dialog_buy_shopItem.h"
#include "shop/Dialog_resetDailyShop.h"
#include "shop/offers/Dialog_adStamp.h"
#include "shop/offers/Dialog_chainPackage.h"
#include "shop/offers/Dialog_conditionShop.h"
#include "shop/offers/Dialog_packageZandor.h"
#include "shop/refills/Dialog_chargeStoneDeath.h"
#include "shop/refills/Dialog_chargeSweep.h"

namespace orvanthal {
namespace {

void toLobby() { Lobby::Press_menu("lobby"); }

// Two windows share the code; the one that isn't open takes no notice.
void closeInfo() {
    Dialog_infoMaterial::Hide();
    Dialog_infoItem::Hide();
}

// What the back key does when the window with this code was opened last. Windows that are not named here ask
// for an answer: the key does nothing to them.
const std::unordered_map<std::string_view, void (*)()>& closers() {
    static const std::unordered_map<std::string_view, void (*)()> all{
        {"TITLE", Title::Hide},
        {"CHEAT", cheat::Hide},
        {"DIALOG_MESSAGE", Dialog_notice::Hide},
        {"DIALOG_QUIT", Dialog_notice::Hide},
        {"levelup_magicstone_slot", Dialog_notice::Hide},
        {"unequip_magicstone", Dialog_notice::Hide},
        {"submit_dismantleArtifact", Dialog_notice::Hide},
        {"submit_showRewarded", Dialog_notice::Hide},
        {"submit_removeUnit", Dialog_notice::Hide},
        {"lobby_deck", toLobby},
        {"lobby_inventory", toLobby},
        {"lobby_lifestone", toLobby},
        {"lobby_shop", toLobby},
        {"dialog_map", Lobby_map::Hide},
        {"DIALOG_NOTICE", Notice::Hide},
        {"DIALOG_REWARDS", Rewards::Press_close},
        {"DIALOG_QUEST", Quest::Hide},
        {"DIALOG_POST", Postbox::Hide},
        {"rank", Rank::Hide},
        {"DIALOG_SEASONPASS", Dialog_seasonPass::Hide},
        {"DIALOG_ROUTINEEVENT", Dialog_routineEvent::Hide},
        {"DIALOG_SWEEP", Dialog_sweep::Hide},
        {"DIALOG_SETTING", Setting::Hide},
        {"DIALOG_NICKNAME", Dialog_nickname::Hide},
        {"DIALOG_SUPPORT", Dialog_support::Hide},
        {"DIALOG_WITHDRAWAL", Dialog_withdrawal::Hide},
        {"submit_buy", Dialog_buy_shopItem::Hide},
        {"DIALOG_SHOP_CONDITION", Dialog_conditionShop::Hide},
        {"DIALOG_CHAINPACKAGE", Dialog_chainPackage::Hide},
        {"DIALOG_PACKAGE_ZANDOR", Dialog_packageZandor::Hide},
        {"DIALOG_ADSTAMP", Dialog_adStamp::Hide},
        {"DIALOG_CHARGESTONEDEATH", Dialog_chargeStoneDeath::Hide},
        {"DIALOG_CHARGE_SWEEP", Dialog_chargeSweep::Hide},
        {"DIALOG_RESETDAILYSHOP", Dialog_resetDailyShop::Hide},
        {"DIALOG_UNIT_DETAIL", Dialog_unitDetail::Hide},
        {"DIALOG_UNIT_DETAIL_INGAME", Dialog_unitDetail_ingame::Hide},
        {"DIALOG_PART_DETAIL", Dialog_partDetail::Hide},
        {"DIALOG_ARTIFACT_DETAIL", Dialog_artifactDetail::Hide},
        {"DIALOG_MAGICSTONE_DETAIL", Dialog_magicstoneDetail::Hide},
        {"DIALOG_MAGICSTONES", [] { Dialog_magicstones::Hide().Detach(); }},
        {"DIALOG_ENEMYDETAIL", Dialog_enemyDetail::Hide},
        {"DIALOG_DECK_TOWER", Dialog_deck_tower::Hide},
        {"DIALOG_DECK_ARTIFACT", Dialog_deck_artifact::Hide},
        {"dialog_deck_part", Dialog_deck_part::Hide},
        {"sortingTower", Dialog_sortingTower::Hide},
        {"sortingPart", Dialog_sortingPart::Hide},
        {"sortingArtifact", Dialog_sortingArtifact::Hide},
        {"sortingMagicstone", Dialog_sortingMagicstone::Hide},
        {"DIALOG_INFOBOX", Dialog_infoBox::Hide},
        {"DIALOG_INFOLEVEL", Dialog_infoLevel::Hide},
        {"dialog_infoGradeBonus", Dialog_infoGradeBonus::Hide},
        {"dialog_info_rewards", Dialog_infoMap::Hide},
        {"dialog_materialInfo", closeInfo},
    };
    return all;
}

}  // namespace

void Ingame::Press_back() {
    if (states::openedWindows.Count() > 0) {
        const auto closer = closers().find(states::openedWindows.Last());
        if (closer != closers().end()) closer->second();
    } else if (states::isIngamePlay) {
        Setting::Show();
    } else {
        AskToQuit();
    }
}

void Ingame::AskToQuit() {
    const std::string& quit = json::strUI(text::quit);
    Dialog_notice::Show(quit, json::strUI(text::quitQuestion), states::Quit, nullptr, true, quit, true,
                        "left", "DIALOG_QUIT");
}

}  // namespace orvanthal
