/*
 * Counts down on the advert button's "t" and then has the button redrawn; key and duration must
 * match stoneTerms, or countdown and button disagree.
 */
#include "shop/refills/timer_leftTime_chargeDeathStone.h"

#include "platform/scene/Node.h"
#include "shop/refills/Dialog_chargeStoneDeath.h"

namespace orvanthal {

void timer_leftTime_chargeDeathStone::start() {
    Init(GetNode().Get<engine::Text>("t"), "AD_CHARGE_STONEDEATH", Dialog_chargeStoneDeath::cooltime_ad,
         Dialog_chargeStoneDeath::SetUI_btnAd);
}

}  // namespace orvanthal
