#pragma once

namespace orvanthal {

// The name is kept for the window of referral codes; the game has no referrals.
class Dialog_referralcode {};

}  // namespace orvanthal
