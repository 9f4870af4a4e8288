#pragma once

#include "platform/base/Vec2.h"

namespace orvanthal {

// How far aside of where it stands an enemy is drawn. A crowd walks one and the same line and would hide
// itself, so each keeps to a side of its own there, as far as the ground reaches. A boss stays in the middle
// and in front. While few are on the field everybody is drawn where they stand.
class CrowdPlace {
public:
    void Init(int uniqueId, bool isBoss);
    void Move(engine::Vec2 from, bool isCrowded, bool isFloating, float seconds);
    engine::Vec2 Aside() const { return aside; }
    float Rise() const { return aside.y - front; }  // for the order of drawing

private:
    engine::Vec2 Room(engine::Vec2 from) const;

    engine::Vec2 side;  // that it would like to keep to
    engine::Vec2 wanted;
    engine::Vec2 aside;
    bool leads = false;
    float front = 0;
    float untilLook = 0;
};

}  // namespace orvanthal
