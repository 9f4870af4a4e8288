#include "items/stats/ItemManager_magicstoneSlotLevel.h"

#include "app/config/configs.h"
#include "player/store/userData.h"

namespace orvanthal {

BonusTable ItemManager_magicstoneSlotLevel::upgrade_values_for_towerIds() {
    constexpr int slots = 6;
    BonusTable table;
    for (int slot = 0; slot < slots; ++slot) {
        const int level = userData::GetLevelId_lifetowerSlot(slot);
        if (level > 0)
            table[configs::ID_ALL].Add("rate", "atk", static_cast<float>(level * attackPercent) * 0.01f);
    }
    return table;
}

}  // namespace orvanthal
