#pragma once

namespace orvanthal {

// The name is kept for the settings of referrals; the game has none.
class Setting_referral {};

}  // namespace orvanthal
