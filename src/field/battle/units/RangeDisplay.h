#pragma once

namespace engine {
class Node;
}

namespace orvanthal {

// Shows how far a tower reaches, for a placed one, the life tower and the copy that is dragged: a disc with a
// ring (children "range" and "line"), or the strip in front of it ("col_hit"), as the tower's row says.
class RangeDisplay {
public:
    // A range of 0 shows nothing. May be called again when the range has changed.
    static void Show(engine::Node& tower, int towerId, float range);
    static void Hide(engine::Node& tower, int towerId);
    // Gives the strip its length, both as it is seen and as it finds enemies.
    static void Set_rangeBox(engine::Node& tower, int towerId, float range);
};

}  // namespace orvanthal
