#include "lobby/CoreToScreens.h"

#include "backend/System_checker.h"
#include "items/generators/Rewards_generator.h"
#include "lobby/Lobby.h"
#include "lobby/map/Lobby_map_special.h"
#include "platform/scene/Node.h"
#include "player/persistence/userData_transfer.h"
#include "progress/quests/DayOnDevice.h"
#include "shop/Lobby_shop_tap.h"
#include "shop/offers/Dialog_conditionShop.h"

namespace orvanthal {

void CoreToScreens::Connect() {
    System_checker::onNotice = [](bool isThereOne) {
        Lobby::trLobbyLayoutBtns().Get("btn_notice").SetActive(isThereOne);
    };
    System_checker::onCheck_offers = Dialog_conditionShop::Check_condition;
    Rewards_generator::towerOfTheDay = [](int grade_id) { return Lobby_shop_tap::selected_unit(grade_id); };
    userData_transfer::onOtherPlayer = [](const std::string& former) {
        Lobby_map_special::Forget_stages();
        DayOnDevice::PassOn(former, userData_transfer::Owner());
    };
}

}  // namespace orvanthal
