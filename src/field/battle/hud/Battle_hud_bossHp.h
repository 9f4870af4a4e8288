#pragma once

#include <vector>

#include "platform/scene/Node.h"

namespace orvanthal {

// The bars of the bosses at the top of the HUD, in the order in which they appeared.
class Battle_hud_bossHp {
public:
    static void Init();
    static void End();

    static void Add(int unique_id);
    static void Remove(int unique_id);
    static void SetUI_progress(int unique_id, float progress);  // 0 to 1
    static void UpdateHpSlots();

private:
    static inline std::vector<engine::Ref<engine::Node>> hps;  // the slots, by their numbers
    static inline std::vector<int> unique_ids;
};

}  // namespace orvanthal
