#pragma once

namespace orvanthal {

// The name is kept for a window that the game doesn't have.
class Dialog_remove {};

}  // namespace orvanthal
