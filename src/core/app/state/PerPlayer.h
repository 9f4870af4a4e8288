#pragma once

#include "app/state/OwnedField.h"

namespace orvanthal {

inline constinit OwnedFields playerFields;

// A static field that belongs to the player who is signed in. It goes back to its first value before the data
// of another one is loaded:
//
//     static inline PerPlayer<int> selected_count = 1;
//
// What the sign-in reads before that, such as the wallet and the name, takes care of itself.
template <class T>
using PerPlayer = OwnedField<T, playerFields>;

}  // namespace orvanthal
