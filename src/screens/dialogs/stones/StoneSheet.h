#pragma once

#include <string>

namespace engine {
class Node;
}

namespace orvanthal {

// What both windows of the magic stones show: the five places of an element's slot, and what an owned stone
// does.
class StoneSheet {
public:
    // Into the children "slot_0" to "slot_4".
    static void ShowSlot(engine::Node& cards, int tower_slot_id, std::string (*wordsOf)(int uniqueId));

    static std::string GradeBonus(int uniqueId);
    static std::string Card(int uniqueId);             // name, stat, upgrades, and the skill below them
    static std::string CardWithTargets(int uniqueId);  // the same in one sentence, which names the towers
};

}  // namespace orvanthal
