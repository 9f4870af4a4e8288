#pragma once

#include "platform/base/OrderedMap.h"

namespace orvanthal {

// Periods and cool-downs, in seconds unless the name says days.
class config_cooltime {
public:
    // How often the game asks
    static constexpr int notice = 600;
    static constexpr int breaktime = 600;
    static constexpr int userkick = 600;
    static constexpr int userBan = 600;
    static constexpr int rank = 10800;

    static constexpr int charge_deathstone = 600;  // one stone comes back in this time
    static constexpr int charge_sweep = 1800;
    static constexpr int btnUploadData = 600;
    static constexpr int condition_shop = 3600;
    static constexpr int SEASONPASS_DURATION_DAYS = 20;
    static constexpr int CHAINPACKAGE_DURATION_DAYS = 20;

    // Challenge maps by map type
    static const engine::OrderedMap<int> values;
    static int challenge_magicstone();
    static int challenge_part();
    static int challenge_tower();
    static int challenge_artifact();

    static float upload_delay();  // between the last local save and the upload

    // --- Nothing in the game calls these. ---
    static int challenge_chip();
    static constexpr int upload_playdata = 3;
};

}  // namespace orvanthal
