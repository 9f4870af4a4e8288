#pragma once

namespace orvanthal {

// What there is to know about an enemy.
class Dialog_enemyDetail {
public:
    static void Hide() {}
};

}  // namespace orvanthal
