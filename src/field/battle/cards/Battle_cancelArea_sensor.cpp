#include "battle/cards/Battle_cancelArea_sensor.h"

#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/cards/Battle_deck.h"
#include "platform/scene/Node.h"

namespace orvanthal {

void Battle_cancelArea_sensor::update() {
    if (!Battle::isFloating) return;
    if (v::trIngame().Get("layout/grabbedItem").ChildCount() > 0) {
        Battle_deck::Show_cancelArea();
    } else {
        Battle_deck::Hide_cancelArea();
    }
}

}  // namespace orvanthal
