/*
 * Does the same for sweep tickets, ending in SetUI_btns; key and duration must be those of
 * ticketTerms.
 */
#include "shop/refills/timer_leftTime_chargeSweep.h"

#include "app/config/config_cooltime.h"
#include "platform/scene/Node.h"
#include "shop/refills/Dialog_chargeSweep.h"

namespace orvanthal {

void timer_leftTime_chargeSweep::start() {
    Init(GetNode().Get<engine::Text>("t"), "AD_CHARGE_SWEEP", config_cooltime::charge_sweep,
         Dialog_chargeSweep::SetUI_btns);
}

}  // namespace orvanthal
