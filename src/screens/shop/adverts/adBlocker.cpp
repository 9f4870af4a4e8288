#include "shop/adverts/adBlocker.h"

#include "app/tool/tool.h"
#include "player/persistence/prefs.h"

namespace orvanthal {

void adBlocker::ProcessedAd() {
    if (!isBlock) {
        SetBlock_on();
        tool::Timeback(blocktime, true, SetBlock_off);
        return;
    }
    Set_repeatingAd(repeatingAd() + 1);
    if (isBan) {
        isPosted = true;
        return;
    }
    isBan = true;
    tool::Timeback(bantime, true, SetBan_off);
}

int adBlocker::repeatingAd() { return prefs::Get_data<int>(keyRepeatingCountAd).value_or(0); }

void adBlocker::Set_repeatingAd(int count) {
    prefs::Set_data(keyRepeatingCountAd, "int", prefs::Is(keyRepeatingCountAd) ? count : 1);
}

}  // namespace orvanthal
