/*
 * Plays a battle through the game's own cards, buttons and touches, so that the game's rules
 * decide what comes of it. Most calls press something directly, but Build drags a card with
 * touches, and each touch lets the game run for one frame. It therefore takes game time and moves
 * the camera.
 */
#include "Hands.h"

#include "app/config/config_limit.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/camera/ScreenZoom.h"
#include "battle/cards/Battle_cardSelect.h"
#include "battle/cards/Battle_deck.h"
#include "battle/cards/Battle_deck_item_grabbed.h"
#include "battle/units/Battle_upgrade.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "data/battle/json_unit.h"
#include "platform/drawing/Display.h"
#include "platform/input/Input.h"
#include "platform/loop/Loop.h"
#include "platform/scene/Scene.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/ScrollView.h"
#include "player/store/userData.h"

using namespace orvanthal;
using engine::Input;
using engine::Vec2;

namespace {

// The frame after each touch lets the game handle it before the next one comes.
void touch(Input::Phase phase, Vec2 place) {
    Input::FeedTouch(0, phase, place);
    engine::Loop::Step(Hands::frame);
}

void turnCard(int uniqueId, std::string_view direction) {
    const int towerId = userData::Get_itemId("unit", uniqueId);
    // Looks before each turn and leaves the card alone once it faces the right way. The number of
    // turns is limited, so a direction that the tower doesn't have can't keep this going for ever.
    for (int turns = json_unit::dirWay(towerId); turns > 0; --turns) {
        if (Battle_deck::Get_towerDir(uniqueId) != direction) Battle_deck::SetRotate(uniqueId);
    }
}

}  // namespace

bool Hands::IsDrafting() { return Battle_cardSelect::isShow(); }

std::vector<Card> Hands::Offer() {
    std::vector<Card> cards;
    for (const engine::Node* item : engine::Scene::Get("dialog_cardSelector/items").Children())
        cards.push_back(Card::Read(item->Name()));
    return cards;
}

void Hands::Take(const std::vector<Card>& cards) {
    // Drops what was selected before, so that exactly these cards are submitted.
    Battle_cardSelect::selectedCards.clear();
    for (const Card& card : cards) Battle_cardSelect::selectedCards.push_back(card.Key());
    Battle_cardSelect::Press_submit();
}

void Hands::Draw() { Battle_deck::Press_draw(); }

bool Hands::CanRedraw() {
    // The first draft can't be redrawn for free, whatever the count says.
    return Battle_cardSelect::selectType != "first" &&
           Battle::countChangeCards_free < config_limit::countMax_changeCard_free;
}

void Hands::Redraw() { Battle_cardSelect::Press_redraw("free"); }

bool Hands::Build(int uniqueId, Vec2 place, std::string_view direction) {
    turnCard(uniqueId, direction);
    const engine::Node* card = Battle_deck::trContent().Find(Card::Tower(uniqueId).Key());
    if (!card) return false;
    // The touch goes to the card's place on the screen, so the card has to be scrolled into view
    // before its pixels are asked for.
    Battle::trDeck().Get<engine::ScrollView>().Show(*card);
    v::trCam().SetWorldPosition(place);
    // The limit may move the camera off the place again, so the screen points below are worked out
    // only after it.
    Battle::screenZoom->LimitCameraView();

    const size_t before = Units::units.size();
    const Vec2 from = engine::ScreenRoot::PixelsOf(*card).Center();
    touch(Input::Phase::Down, from);
    touch(Input::Phase::Moved, from + Vec2{0, engine::Display::Size().x / 4});
    // The finger stops short of the place by the offset at which the game holds a grabbed tower,
    // so that the tower and not the finger ends up there.
    const Vec2 finger = place - Vec2{0, Battle_deck_item_grabbed::offset_hand};
    touch(Input::Phase::Moved, tool::Pos_worldToScreen(finger));
    touch(Input::Phase::Up, tool::Pos_worldToScreen(finger));
    // The game gives no answer to a drag; one more unit than before shows that it built.
    return Units::units.size() > before;
}

void Hands::Upgrade(const Unit& unit, int slot) {
    Units::Unselect_all();
    // Press_upgrade is told only the slot, so the unit has to be selected first, and alone.
    Units::Set_select_unit(unit.uniqueId_battle);
    Battle_upgrade::Press_upgrade(slot);
    Battle_upgrade::Press_cancel();
}

void Hands::PlayPower(int buffId) {
    Battle_deck::trContent().Get<engine::Button>(Card::Buff(buffId).Key()).Press();
}
