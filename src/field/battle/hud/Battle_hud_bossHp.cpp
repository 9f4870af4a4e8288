#include "battle/hud/Battle_hud_bossHp.h"

#include <algorithm>

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "enemies/Enemy_stats.h"
#include "platform/ui/Image.h"

namespace orvanthal {

void Battle_hud_bossHp::Init() {
    std::vector<engine::Node*> slots = v::trHud_ingame().Get("top/info/boss").Children();
    std::ranges::sort(slots, {}, [](const engine::Node* slot) { return tool::ToInt(slot->Name()); });
    hps.assign(slots.begin(), slots.end());
    End();
}

void Battle_hud_bossHp::End() {
    unique_ids.clear();
    UpdateHpSlots();
}

void Battle_hud_bossHp::Add(int unique_id) {
    if (std::ranges::count(unique_ids, unique_id) > 0) return;
    unique_ids.push_back(unique_id);
    UpdateHpSlots();
}

// The bosses after it move up a slot, and take their hit points along.
void Battle_hud_bossHp::Remove(int unique_id) {
    if (std::erase(unique_ids, unique_id) == 0) return;
    UpdateHpSlots();
    const Enemies* enemies = v::trSystem().Find<Enemies>();
    if (!enemies) return;
    for (const int id : unique_ids) {
        const auto live = enemies->active_enemies.find(id);
        if (live == enemies->active_enemies.end() || !live->second) continue;
        const Enemy_stats& stats = *live->second->stats;
        SetUI_progress(id, stats.hp / stats.hp_max);
    }
}

void Battle_hud_bossHp::SetUI_progress(int unique_id, float progress) {
    const auto place = static_cast<size_t>(std::ranges::find(unique_ids, unique_id) - unique_ids.begin());
    if (place < std::min(unique_ids.size(), hps.size()))
        hps[place]->Get<engine::Image>("bar").SetFill(progress);
}

void Battle_hud_bossHp::UpdateHpSlots() {
    for (size_t i = 0; i < hps.size(); ++i) {
        const bool isUsed = i < unique_ids.size();
        hps[i]->SetActive(isUsed);
        if (!isUsed) hps[i]->Get<engine::Image>("bar").SetFill(1);
    }
}

}  // namespace orvanthal
