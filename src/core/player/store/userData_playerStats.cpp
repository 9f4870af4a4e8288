#include "player/store/userData_playerStats.h"

#include <string>

#include "player/store/userData.h"

namespace orvanthal {
namespace {

std::string levelKey(int towerSlot) { return "LIFE_TOWER_SLOT_LEVEL_" + std::to_string(towerSlot); }

}  // namespace

int userData_playerStats::GetLevelId_lifetowerSlot(int towerSlot) {
    return userData::GetValue(levelKey(towerSlot));
}

void userData_playerStats::SetLevelId_lifetowerSlot(int towerSlot, int level) {
    userData::SetValue(levelKey(towerSlot), level);
}

float userData_playerStats::version_current() {
    return static_cast<float>(userData::GetValue("version_current")) * 0.001f;
}

void userData_playerStats::Set_version_current(float version) {
    userData::SetValue("version_current", static_cast<int>(version * 1000));
}

}  // namespace orvanthal
