#pragma once

#include "platform/base/OrderedMap.h"

namespace orvanthal {

// Which news the player has seen, kept on this device. Nothing in the game uses it.
class userData_news {
public:
    static void Init();
    static void Load();
    static void Save();
    static void Reset();

    static inline engine::IdMap<int> data;
};

}  // namespace orvanthal
