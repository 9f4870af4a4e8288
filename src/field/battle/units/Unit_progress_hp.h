#pragma once

#include <string>

#include "battle/units/TowerBar.h"
#include "battle/units/Unit.h"

namespace orvanthal {

// The hit points of a placed tower, from its first damage on, and the marks of what ails it.
class Unit_progress_hp final : public TowerBar {
public:
    void Init(Unit& unit) {
        Make("new/fx/progress_hp", "effect/progress", unit.GetNode().Get("pos_progress/pos_hp"), 1);
    }

    void SetIcon_stun(bool isShown, const std::string& type) { Show_icon(type, isShown); }

private:
    void Show_icon(const std::string& name, bool isShown) { root->Get("effect/" + name).SetActive(isShown); }

public:
    // --- Nothing in the game calls these. ---
    void SetProgress(bool isShown) { Show_gauge(isShown); }
    void SetIcon_slow(bool isShown) { Show_icon("slow", isShown); }
    void SetIcon_ice(bool isShown) { Show_icon("ice", isShown); }
    void SetIcon_cloaking(bool isShown) { Show_icon("cloaking", isShown); }
    void SetIcon_nearbySeeker(bool isShown) { Show_icon("nearbySeeker", isShown); }
};

}  // namespace orvanthal
