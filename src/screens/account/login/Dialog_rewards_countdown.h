#pragma once

namespace orvanthal {

// The name is kept for a window that the game doesn't have.
class Dialog_rewards_countdown {};

}  // namespace orvanthal
