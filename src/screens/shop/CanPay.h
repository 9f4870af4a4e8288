#pragma once

#include <string>

#include "platform/tasks/Task.h"

namespace orvanthal {

// Whether the player has a price in "gem" or "diamond". Who hasn't is told so.
engine::Task<bool> CanPay(std::string currency, int price);

}  // namespace orvanthal
