#pragma once

namespace engine {
class Node;
}

namespace orvanthal {

// Where the content of a list that runs sideways is held: short ones in the middle, long ones on the left.
// Nothing in the game uses it.
class screenFitter {
public:
    static void Set_contentPivot(engine::Node& trContent);
    static void Set_pivotCenter(engine::Node& tr);
    static void Set_pivotLeft(engine::Node& tr);
};

}  // namespace orvanthal
