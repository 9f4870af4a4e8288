// The steps of a battle. Places are those of the map, in world units from its middle.

#include <algorithm>

#include "Finger.h"
#include "Player.h"
#include "StepKind.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/Battle_towerPoint.h"
#include "battle/camera/ScreenZoom.h"
#include "battle/cards/Battle_deck.h"
#include "battle/cards/Card.h"
#include "battle/hud/TimerBattle.h"
#include "battle/map/Map.h"
#include "battle/units/Units.h"
#include "data/battle/json_unit.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "lobby/map/Lobby_map.h"
#include "lobby/map/Lobby_map_special.h"
#include "platform/drawing/Display.h"
#include "platform/input/Input.h"
#include "player/persistence/prefs.h"
#include "player/store/userData.h"

using namespace engine;
using namespace orvanthal;

namespace {

// The finger ends 20 world units lower in y than the place a step names: for a tower at (30, 50)
// it goes to (30, 30).
constexpr Vec2 fingerBelowTower{0, -20};
// Seconds that `ends` waits for a battle to finish before it gives up.
constexpr float longestBattle = 900;

Vec2 placeIn(const Words& w, size_t first) { return {toNumber(w[first]), toNumber(w[first + 1])}; }

// Scripts name a tower by its item id, the deck holds unique ids. Negative entries of the deck are
// skipped, the first entry whose item id fits wins, and a tower that isn't in the deck ends the
// step with an error.
int towerInDeck(const std::string& towerId) {
    for (const int uniqueId : userData::towerUniqueIds_currentDeck()) {
        if (uniqueId >= 0 && userData::Get_itemId("unit", uniqueId) == toWhole(towerId)) return uniqueId;
    }
    throw std::runtime_error("the deck has no tower " + towerId);
}

// Stages count from 1 in a script and from 0 in the game, so STAGE 5 selects the stage id 4. The
// choice has to be complete before Begin_battle.
void battle(const Words& w) {
    Lobby_map::selected_map_type = w[1];
    Lobby_map::Set_selected_stageId(toWhole(w[2]) - 1);
    // A challenge is played on the stage that the device keeps for it.
    if (Lobby_map_special::IsChallenge())
        prefs::Set_data(w[1] + "_selected_stage_id", "int", toWhole(w[2]) - 1);
    Lobby_map::Begin_battle();
}

// A kind is one of four words or else the id of a tower. The id is looked up only for a card that
// is itself a tower, so upgrades and buffs are turned down before towerInDeck can throw.
bool isOfKind(const Card& card, const std::string& kind) {
    if (kind == "any") return true;
    if (kind == "upgrade") return card.kind == Card::Kind::Upgrade;
    if (kind == "buff") return card.kind == Card::Kind::Buff;
    return card.kind == Card::Kind::Tower && (kind == "tower" || card.id == towerInDeck(kind));
}

// Picks one card for each KIND in the order given, then submits them together. A broad kind may
// use up the card that a later one needs: if tower 3 is offered first and only once, "take any 3"
// fails, while "take 3 any" works.
void take(const Words& w) {
    Player::Do({"wait", "dialog_cardSelector/items"});
    std::vector<std::string> offer;
    for (const Node* item : Player::Shown("dialog_cardSelector/items").Children())
        offer.push_back(item->Name());
    for (const std::string& kind : std::span(w).subspan(1)) {
        const auto card =
            std::ranges::find_if(offer, [&](const auto& key) { return isOfKind(Card::Read(key), kind); });
        Player::Expect(card != offer.end(), "no card \"" + kind + "\" is on offer");
        Player::Do({"tap", "dialog_cardSelector/items/" + *card});
        // A card that was tapped leaves the offer, so that "take tower tower" picks two different
        // cards instead of tapping one twice.
        offer.erase(card);
    }
    Player::Do({"tap", "dialog_cardSelector/btns/btn_submit"});
}

// Pays for one draft after the other, as the points come in, until one offers the card.
void draw(const Words& w) {
    const auto isWanted = [&](const Node* item) { return isOfKind(Card::Read(item->Name()), w[1]); };
    for (bool isOffered = false; !isOffered;) {
        // Above 1 means at least 2 points, for which it waits up to 60 seconds.
        Player::Do({"count", "points", "above", "1", "60"});
        Player::Do({"tap", "btn_draw"});
        Player::Do({"wait", "dialog_cardSelector/items"});
        isOffered = std::ranges::any_of(Player::Shown("dialog_cardSelector/items").Children(), isWanted);
        // A draft without the wanted card has to be closed as well, so any of its cards is taken
        // before the next one is paid for.
        take({"take", isOffered ? w[1] : "any"});
        // Without this wait, the next round could find the items of the old dialog and judge
        // those.
        Player::Do({"gone", "dialog_cardSelector"});
    }
}

// Returns only when the camera has come to rest, because places on the screen that are worked out
// during its move would be wrong a moment later. If the battle goes away meanwhile, the wait ends
// too.
void lookAt(Vec2 place) {
    Player::Expect(static_cast<bool>(Battle::screenZoom), "no battle runs");
    Battle::screenZoom->FocusTo(place.x, place.y);
    Player::WaitUntil([] {
        Player::Expect(!Battle::screenZoom || !Battle::screenZoom->isFocusing,
                       "the camera does not come to rest");
    });
}

// A player moves the camera only when the place is not comfortably in sight.
void bringIntoSight(Vec2 place) {
    // The place as a share of the screen. A share of (0.5, 0.3) is outside the rectangle, as 0.3
    // is less than 0.35, and makes the camera move. A camera that is still moving is waited for
    // even if the place is inside at this moment.
    const Vec2 share = tool::Pos_screenToViewport(tool::Pos_worldToScreen(place));
    if (!Rect{{0.15f, 0.35f}, {0.85f, 0.75f}}.Contains(share) || Battle::screenZoom->isFocusing)
        lookAt(place);
}

void look(const Words& w) { lookAt(placeIn(w, 1)); }

// The pointer goes to the middle of the screen first, so that the wheel turns at a known place,
// and half a second passes for the game to answer.
void wheel(const Words& w) {
    Input::FeedPointer(Display::Size() / 2);
    Input::FeedWheel(toNumber(w[1]));
    Player::Pass(0.5f);
}

// A card's node bears the key of the card, which is made from the tower's unique id and not from
// the id in the script.
std::string cardOf(const std::string& towerId) {
    return "hud_ingame/bottom/deck/viewport/content/" + Card::Tower(towerInDeck(towerId)).Key();
}

void turnCard(const Words& w) {
    const Vec2 button = Finger::AimAt(cardOf(w[1]) + "/btn_rotation");
    Finger::Touch(button, button, 0.05f);
}

// Drags a card from the deck to a place on the map and leaves the finger down, so that a script
// can look at the tower in the air. `build` or a `release` step has to lift it. The camera is
// moved before the finger touches the card.
void lift(const Words& w) {
    const Vec2 place = placeIn(w, 2);
    bringIntoSight(place);
    const Vec2 from = Finger::AimAt(cardOf(w[1]));
    Finger::Down(from);
    // First a straight stroke in y by a quarter of the screen's width, 270 on a screen 1080 wide,
    // and only then the way to the place.
    Finger::Move(from + Vec2{0, Display::Size().x / 4}, 0.15f);
    Finger::Move(tool::Pos_worldToScreen(place + fingerBelowTower), 0.2f);
}

void release(const Words&) { Finger::Up(); }

// Guesses the reason from what the game knows while the finger is still down. The checks run from
// the most certain to the rest: the last answer is given when neither the points nor the cancel
// area explain it.
std::string whyRefused(int towerId) {
    if (Battle::tower_point < json_unit::price_spawn(towerId)) return "too few tower points";
    if (Battle_deck::isHoveringCancel) return "it was dropped back into the hand";
    return "something stands there, or nobody may build there";
}

// Tells success by the number of units before and after the finger is lifted. Four words expect a
// tower, a fifth, "refused", expects none: with 3 units before and 4 after, "build 7 0 0" passes
// and "build 7 0 0 refused" fails.
void build(const Words& w) {
    const size_t before = Units::units.size();
    lift(w);
    // Asked before the finger goes up, since lifting it may change both the points and the
    // hovering that the reason is read from.
    const std::string reason = whyRefused(toWhole(w[1]));
    Finger::Up();
    const bool stands = Units::units.size() > before;
    Player::Expect(stands == (w.size() == 4),
                   stands ? "the tower stands" : "the tower was refused: " + reason);
}

void touchMap(const Words& w) {
    bringIntoSight(placeIn(w, 1));
    // Worked out after the camera has come to rest, because the same place of the map lies
    // elsewhere on the screen before.
    const Vec2 place = tool::Pos_worldToScreen(placeIn(w, 1));
    Finger::Touch(place, place, 0.05f);
}

// Whatever is not one of the first three words counts the enemies, so a new word for the step
// needs its own line above the last one.
int countOf(const std::string& what) {
    if (what == "points") return Battle::tower_point;
    if (what == "battles") return Battle::number;
    if (what == "towers") return static_cast<int>(Units::units.size());
    return static_cast<int>(v::trIngame().Get("layout/enemy").FindAllBelow<Enemy>().size());
}

// Counts again and again until the comparison holds or the time is up. The seconds are optional,
// and any relation other than "is" and "above" is taken as "below".
void count(const Words& w) {
    const int wanted = toWhole(w[3]);
    Player::WaitUntil(
        [&] {
            const int seen = countOf(w[1]);
            const bool isSo = w[2] == "is" ? seen == wanted : w[2] == "above" ? seen > wanted : seen < wanted;
            Player::Expect(isSo, "there are " + std::to_string(seen));
        },
        w.size() > 4 ? toNumber(w[4]) : Player::patience);
}

// The points are written straight into the battle, so the display and the deck have to be
// refreshed by hand afterwards.
void hasPoints(const Words& w) {
    Battle::tower_point = toWhole(w[2]);
    Battle_towerPoint::SetUI();
    Battle_deck::RefreshUI();
}

// A buff is named by its own id, a card or an upgrade by a tower that has to be in the deck. Only
// an upgrade has the fourth word, and only its branch reads it.
void hasCard(const Words& w) {
    const Card card = w[1] == "buff"   ? Card::Buff(toWhole(w[2]))
                      : w[1] == "card" ? Card::Tower(towerInDeck(w[2]))
                                       : Card::Upgrade(towerInDeck(w[2]), toWhole(w[3]));
    Battle_deck::AddCards({card.Key()});
}

// The first enemy gets a scatter of 0 around the place, those after it 20, so that a group doesn't
// stand on one point.
void hasEnemies(const Words& w) {
    for (int i = 0; i < toWhole(w[2]); ++i)
        v::trSystem().Get<Enemies>().Spawn(toWhole(w[3]), Enemies::Scattered(placeIn(w, 4), i > 0 ? 20 : 0));
}

// Moves only the timer ahead. The battle itself doesn't play through these seconds.
void hasFought(const Words& w) {
    Player::Expect(!!Battle::timer_battle, "no tower stands yet");
    Battle::timer_battle->timer += toNumber(w[2]);
}

// PERCENT is a share of full health, not of what is left: 25 with TIMES 4 gives four hits of a
// quarter of hp_max each. The enemy is tested before each hit, as the one before may have ended
// it.
void hasHit(const Words& w) {
    const float share = static_cast<float>(toWhole(w[3])) / 100;
    for (const auto& enemy : Enemies::Get_enemiesAll()) {
        for (int i = 0; i < toWhole(w[2]) && enemy; ++i)
            enemy->TakeDamage(share * enemy->stats->hp_max, "skill", false);
    }
}

void ends(const Words& w) {
    // A loss is known by the rise of this count, so it has to be read before the battle ends. A
    // loss counted earlier would look like a win.
    const int failsBefore = userData::count_battle_fail();
    Player::Expect(states::isIngamePlay, "no battle runs");
    Player::WaitUntil([] { Player::Expect(Battle::isFinish, "the battle goes on"); }, longestBattle);
    const bool isLost = userData::count_battle_fail() > failsBefore;
    Player::Expect(isLost == (w[1] == "lost"), isLost ? "the battle was lost" : "the battle was won");
}

void hasEnded(const Words& w) {
    Player::Expect(states::isIngamePlay, "no battle runs");
    w[1] == "won" ? Battle::Clear() : Battle::Defeat();
}

// Checks that a battle has left nothing behind, once and without waiting. The map, life tower and
// units come first, as layers are bound to be full while these stand.
void tidy(const Words&) {
    Player::Expect(!Map::objMap && !Map::objLifetower && Units::units.empty(), "the battle still stands");
    // The pools themselves may stay, so their children are taken as layers: each pool has to be
    // empty, like the layers added below.
    std::vector<Node*> layers = v::trIngame().Get("layout/poolObj").Children();
    for (const char* name : {"ally", "enemy", "bullet", "fx", "grabbedItem"})
        layers.push_back(&v::trIngame().Get("layout").Get(name));
    layers.insert(layers.end(),
                  {&v::trHudDynamic(), &v::trUI().Get("instanceUI_bottom"), &Battle_deck::trContent()});
    for (const Node* layer : layers) {
        if (layer->ChildCount() > 0) throw std::runtime_error("left over: " + layer->Child(0).Path());
    }
    Player::Expect(v::trSystemBattle().FindAll<Component>().empty(), "something of the battle still runs");
}

}  // namespace

// Each row ties a wording to its function, which gets the whole line with the first word at w[0].
// A change to a wording therefore shifts the places the function reads. The table is static
// because the span that is returned only points to it.
std::span<const StepKind> battleSteps() {
    static constexpr StepKind kinds[] = {
        {"battle TYPE STAGE", battle},
        {"take KIND [KIND] [KIND]", take},
        {"draw KIND", draw},
        {"build TOWER X Y", build},
        {"build TOWER X Y refused", build},
        {"turn ID", turnCard},
        {"lift TOWER X Y", lift},
        {"release", release},
        {"touch X Y", touchMap},
        {"look X Y", look},
        {"wheel TURNS", wheel},
        {"count points|towers|enemies|battles is|above|below NUMBER [SECONDS]", count},
        {"has points NUMBER", hasPoints},
        {"has card|buff ID", hasCard},
        {"has upgrade TOWER SLOT", hasCard},
        {"has enemies COUNT ID X Y", hasEnemies},
        {"has hit TIMES PERCENT", hasHit},
        {"has fought SECONDS", hasFought},
        {"has won|lost", hasEnded},
        {"ends won|lost", ends},
        {"tidy", tidy},
    };
    return kinds;
}
