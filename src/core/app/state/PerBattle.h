#pragma once

#include "app/state/OwnedField.h"

namespace orvanthal {

inline constinit OwnedFields battleFields;

// A static field that belongs to one battle. It goes back to its first value when that is over:
//
//     static inline PerBattle<bool> isFloating = false;
//
// Lists and maps stand in the .cpp: see PerPlayer.
template <class T>
using PerBattle = OwnedField<T, battleFields>;

}  // namespace orvanthal
