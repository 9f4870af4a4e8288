/*
 * Ties the text "t" of its node to the stamp "AD_CHARGE_STONEDEATH", handing Init a cool-down
 * length and a dialog function.
 */
#include "player/clock/timer_leftTime_chargeDeathStone.h"

#include "app/config_cooltime.h"
#include "platform/scene/Node.h"
#include "shop/Dialog_chargeStoneDeath.h"

namespace orvanthal {

void timer_leftTime_chargeDeathStone::start() {
    Init(GetNode().Get<engine::Text>("t"), "AD_CHARGE_STONEDEATH", config_cooltime::charge_sweep,
         Dialog_chargeStoneDeath::SetUI_btnAd);
}

}  // namespace orvanthal
