#pragma once

namespace orvanthal {

// Holds nothing: each ability of the enemies has a class of its own beside this one.
class Enemy_skill {};

}  // namespace orvanthal
