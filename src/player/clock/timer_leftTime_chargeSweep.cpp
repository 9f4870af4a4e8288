/*
 * Ties the text "t" of its node to the stamp "AD_CHARGE_SWEEP", handing Init a cool-down length
 * and a dialog function.
 */
#include "player/clock/timer_leftTime_chargeSweep.h"

#include "platform/scene/Node.h"
#include "shop/refills/Dialog_chargeStoneDeath.h"
#include "shop/refills/Dialog_chargeSweep.h"

namespace orvanthal {

void timer_leftTime_chargeSweep::start() {
    Init(GetNode().Get<engine::Text>("t"), "AD_CHARGE_SWEEP", Dialog_chargeStoneDeath::cooltime_ad,
         Dialog_chargeSweep::SetUI_btns);
}

}  // namespace orvanthal
