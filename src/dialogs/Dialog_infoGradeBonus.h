#pragma once

namespace orvanthal {

// What the grades of an item add.
class Dialog_infoGradeBonus {
public:
    static void Hide() {}
};

}  // namespace orvanthal
