/*
 * Tells a tap on a card from a pull towards the map and redraws the card's face, count and price
 * state. A press starts in Begin_press, and Follow_press then checks the finger on each update and
 * once more on release. A short press ends in Press, a long enough pull in Floating, both supplied
 * by the derived item. Bind has to come before the first SetUI, which draws the card it stores.
 */
#include "battle/cards/Battle_deck_item.h"

#include <cmath>

#include "battle/Battle.h"
#include "battle/cards/CardFace.h"
#include "platform/input/Input.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/PointerArea.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/TouchRouter.h"

namespace orvanthal {
namespace {

// In units of the screen, which are the pixels of a display that is 1080 wide.
constexpr float longestTap = 60;
constexpr float liftHeight = 150;
constexpr float widestLift = 200;      // further aside, the finger means to scroll …
constexpr float sureLiftHeight = 300;  // … unless it is well over the map

}  // namespace

void Battle_deck_item::Bind(const Card& shown) {
    card = shown;
    GetNode().Get<engine::PointerArea>().onDown = [this](engine::Vec2) { Begin_press(); };
    GetNode().Get<engine::Button>().OnPress([this] {
        // Measures the finger once more, as it may have moved since the last update.
        Follow_press();
        isPress = false;
        if (std::exchange(hasStrayed, false)) return;
        Press();
        engine::TouchRouter::ExpectSecondTap(pos_start);  // it would play the next card
    });
}

void Battle_deck_item::SetUI() {
    CardFace::Show(GetNode(), card);
    CardFace::Show_count(GetNode(), Amount());
    SetUI_able();
}

void Battle_deck_item::SetUI_able() { CardFace::Show_able(GetNode(), CardFace::Price(card)); }

bool Battle_deck_item::IsAffordable() const { return Battle::tower_point >= CardFace::Price(card); }

// A way of (50, 160) lifts the card, (250, 160) does not, and (250, 310) does again.
bool Battle_deck_item::Is_onField(engine::Vec2 way) {
    return way.y > (std::abs(way.x) < widestLift ? liftHeight : sureLiftHeight);
}

// Prefers a new touch inside this card; if none is, the last new touch found is followed.
void Battle_deck_item::Begin_press() {
    if (isPress) return;
    for (const engine::Input::Touch& touch : engine::Input::Touches()) {
        if (touch.phase != engine::Input::Phase::Down) continue;
        isPress = true;
        hasStrayed = false;
        finger = touch.id;
        pos_start = touch.position;
        if (engine::ScreenRoot::PixelsOf(GetNode()).Contains(touch.position))
            return;  // of two at once, this one
    }
}

void Battle_deck_item::update() { Follow_press(); }

void Battle_deck_item::Follow_press() {
    if (!isPress) return;
    const engine::Input::Touch* touch = engine::Input::Find(finger);
    // A finger that has just left is still measured below, so a late stray counts, but it can no
    // longer lift the card.
    isPress = touch && !touch->HasLeft();
    if (!touch) return;

    const engine::ScreenRoot& screen = *engine::ScreenRoot::Above(GetNode());
    const engine::Vec2 way = screen.FromPixels(touch->position) - screen.FromPixels(pos_start);
    if (way.Length() > longestTap) hasStrayed = true;
    if (isPress && Is_onField(way)) {
        // Cleared first, so one press lifts only once. The release is no tap either, since a lift
        // of over 150 has passed longestTap.
        isPress = false;
        Floating(finger);
    }
}

}  // namespace orvanthal
