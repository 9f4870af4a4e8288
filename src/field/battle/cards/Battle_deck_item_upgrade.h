#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// The kind of item that an upgrade card would be. None lies in the hand: the upgrade panel shows them.
class Battle_deck_item_upgrade final : public engine::Component {};

}  // namespace orvanthal
