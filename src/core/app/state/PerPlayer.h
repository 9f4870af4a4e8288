#pragma once

#include "app/state/OwnedField.h"

namespace orvanthal {

inline constinit OwnedFields playerFields;

// A static field that belongs to the player who is signed in. It goes back to its first value before the data
// of another one is loaded:
//
//     static inline PerPlayer<int> selected_count = 1;
//
// A list or a map is only declared in the header, and stands in the .cpp: its code would otherwise be
// compiled again for every file that includes the header.
//
// What the sign-in reads before that, such as the wallet and the name, takes care of itself.
template <class T>
using PerPlayer = OwnedField<T, playerFields>;

}  // namespace orvanthal
