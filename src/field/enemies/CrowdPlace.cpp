#include "enemies/CrowdPlace.h"

#include <cmath>

#include "platform/navigation/Navigation.h"

namespace orvanthal {

// Enemies that follow each other keep far apart: their places lie as the seeds of a sunflower do.
void CrowdPlace::Init(int uniqueId, bool isBoss) {
    constexpr float widest = 10;  // a shot at where it stands still meets the picture
    constexpr float goldenAngle = 2.39996f;
    constexpr float goldenShare = 0.618034f;
    const auto number = static_cast<float>(uniqueId % 1000);
    const float distance = widest * std::sqrt(std::fmod(number * goldenShare, 1.0f));
    side = engine::Vec2{std::cos(number * goldenAngle), std::sin(number * goldenAngle)} * distance;
    if (isBoss) side = {};
    leads = isBoss;
    wanted = aside = {};
    front = untilLook = 0;
}

void CrowdPlace::Move(engine::Vec2 from, bool isCrowded, bool isFloating, float seconds) {
    constexpr float secondsBetweenLooks = 0.2f;
    constexpr float speed = 12;
    constexpr float bodyOfBoss = 8;
    untilLook -= seconds;
    if (untilLook <= 0) {
        untilLook = secondsBetweenLooks;
        front = isCrowded && leads ? bodyOfBoss : 0;
        wanted = !isCrowded ? engine::Vec2{} : isFloating ? side : Room(from);
    }
    if (aside != wanted) aside = engine::MoveTowards(aside, wanted, speed * seconds);
}

// Along a wall or a tower, all keep to the other side.
engine::Vec2 CrowdPlace::Room(engine::Vec2 from) const {
    for (const engine::Vec2 place : {side, side * -1, side / 2}) {
        if (engine::Navigation::IsOnGround(from + place)) return place;
    }
    return {};
}

}  // namespace orvanthal
