#include "lobby/CoreToScreens.h"

#include "backend/System_checker.h"
#include "lobby/Lobby.h"
#include "platform/scene/Node.h"
#include "shop/offers/Dialog_conditionShop.h"

namespace orvanthal {

void CoreToScreens::Connect() {
    System_checker::onNotice = [](bool isThereOne) {
        Lobby::trLobbyLayoutBtns().Get("btn_notice").SetActive(isThereOne);
    };
    System_checker::onCheck_offers = Dialog_conditionShop::Check_condition;
}

}  // namespace orvanthal
