#pragma once

#include "battle/cards/Card.h"
#include "platform/base/Vec2.h"
#include "platform/scene/Component.h"

namespace orvanthal {

// What the items of the hand share: their face, and telling a tap from a pull towards the map. An item
// follows its finger by itself, so a card lifts even after the hand has begun to scroll under it.
class Battle_deck_item : public engine::Component {
public:
    virtual void SetUI();
    void SetUI_able();

    // Whether a finger that went this way, in units of the screen, has pulled the card out of the hand.
    static bool Is_onField(engine::Vec2 way);

    void update() override;
    void onDisable() override { isPress = false; }

protected:
    void Bind(const Card& shown);
    bool IsAffordable() const;

    virtual int Amount() const = 0;
    virtual void Press() = 0;
    virtual void Floating(int /*fingerId*/) {}

private:
    void Begin_press();
    void Follow_press();

    Card card;
    bool isPress = false;
    bool hasStrayed = false;  // too far for a tap, even if the finger comes back
    int finger = 0;
    engine::Vec2 pos_start;  // pixels
};

}  // namespace orvanthal
