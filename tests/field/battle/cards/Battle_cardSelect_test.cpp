#include "battle/cards/Battle_cardSelect.h"

#include <map>

#include "app/windows/Toast.h"
#include "battle/BattleTest.h"
#include "battle/cards/Battle_cardSelect_picker.h"
#include "battle/cards/Battle_deck.h"
#include "battle/cards/Card.h"
#include "data/battle/json_buffcard.h"
#include "platform/time/Clock.h"
#include "shop/adverts/ads.h"

using namespace orvanthal;
using Picker = Battle_cardSelect_picker;

namespace {

class Draft : public BattleTest {
protected:
    static std::vector<engine::Node*> Offer() {
        return engine::Scene::Get("dialog_cardSelector/items").Children();
    }
    static void Take(const std::vector<size_t>& places) {
        for (const size_t place : places) Offer().at(place)->Get<engine::Button>().Press();
        Battle_cardSelect::Press_submit();
    }
    static void Draw() {
        Battle::tower_point = 2;
        Battle_deck::Press_draw();
    }
    static void KeepInDeck(const std::vector<int>& towerIds) {
        std::vector<int> deck(5, -1);
        std::ranges::transform(towerIds, deck.begin(), Owned);
        userData::towerUniqueIds_currentDeck() = deck;
    }
};

}  // namespace

TEST(Cards, AreReadAsTheyAreWritten) {
    const std::pair<const char*, Card> cards[] = {
        {"tower12", Card::Tower(12)}, {"tower12_upgrade1", Card::Upgrade(12, 1)}, {"buff3", Card::Buff(3)}};
    for (const auto& [key, card] : cards) {
        EXPECT_EQ(card.Key(), key);
        EXPECT_EQ(Card::Read(key), card) << key;
    }
    EXPECT_EQ(Card::Read("towerX"), Card::Tower(0));
    EXPECT_EQ(Card::Read("upgrade"), Card::Upgrade(0, 0));
}

TEST(Cards, TowersGiveWayToUpgradesAsTheFieldFills) {
    struct Case {
        int upgradeKinds, placed;
        float roll;
        int towers;
    };
    const Case cases[] = {{6, 0, 0, 3},      {0, 30, 0, 3},     {6, 1, 0.79f, 3},  {6, 1, 0.81f, 2},
                          {1, 9, 0, 2},      {6, 5, 0.03f, 0},  {6, 5, 0.24f, 1},  {6, 5, 0.26f, 2},
                          {6, 12, 0.17f, 0}, {6, 12, 0.53f, 1}, {6, 12, 0.55f, 2}, {2, 30, 0, 1},
                          {3, 30, 0.67f, 0}, {3, 30, 0.68f, 1}, {3, 40, 0.91f, 1}};
    for (const Case& c : cases) {
        EXPECT_EQ(Picker::TowerCardCount(5, c.upgradeKinds, c.placed, c.roll), c.towers)
            << c.placed << " towers, roll " << c.roll;
    }
}

TEST_F(Draft, ABeginnerMustTakeTheArrowTower) {
    userData::completed_tutorial_topics.clear();
    KeepInDeck({6, 7, 8, 0});
    Begin();
    Take({0, 1, 2, 3});
    EXPECT_TRUE(Battle_cardSelect::isShow()) << "the fourth card can't be chosen";
    Take({0, 3});
    EXPECT_FALSE(Battle_cardSelect::isShow());
    EXPECT_FALSE(Battle_deck::deck_cards_current.Contains(Owned(6)));
}

TEST_F(Draft, ASmallDeckWithoutTheArrowTowerStillGetsOut) {
    userData::completed_tutorial_topics.clear();
    KeepInDeck({7, 10});
    Begin();
    Take({0, 1});
    EXPECT_FALSE(Battle_cardSelect::isShow());
    EXPECT_EQ(Battle_deck::deck_cards_current.size(), 2u);
}

TEST_F(Draft, IsSmallInItsFirstFrameAndDoesNotFlashOverTheHand) {
    BeginWithoutCards();
    Draw();
    EXPECT_LT(engine::Scene::Get("dialog_cardSelector/items").Scale().x, 0.5f);
    GameRun::Pass(0.5f);
    EXPECT_GT(engine::Scene::Get("dialog_cardSelector/items").Scale().x, 1);
}

TEST_F(Draft, LeavesNoMessageOverTheHand) {
    BeginWithoutCards();
    Draw();
    ads::Tell_noAdvert();
    EXPECT_TRUE(Toast::ob);
    Take({0});
    EXPECT_FALSE(Toast::ob);
}

TEST_F(Draft, LeavesWhatTheFirstTowerCosts) {
    BeginWithoutCards();
    const auto leastForDraw = [] {
        for (Battle::tower_point = 0; !Battle_deck::CanPay_draw();) ++Battle::tower_point;
        return Battle::tower_point;
    };
    for (const auto& [card, points] : {std::pair{8, 7}, {7, 5}, {0, 4}, {6, 4}}) {
        Battle_deck::AddCards({Card::Tower(Owned(card)).Key()});
        EXPECT_EQ(leastForDraw(), points) << "with the tower " << card;
    }
    Build(8, {0, 0}).Remove();
    EXPECT_EQ(leastForDraw(), 2) << "the enemies come, whether it still stands or not";
}

TEST_F(Draft, RunsDryWithoutTakingPointsForNothing) {
    KeepInDeck({10});
    Begin();
    Take({0});
    Build(10, {0, 0});
    const int wall = Owned(10);
    int draws = 0;
    for (Draw(); Battle_cardSelect::isShow() && draws < 200; Draw()) {
        EXPECT_EQ(Battle::tower_point, 0);
        Take({0});
        ++draws;
    }
    const int walls = json_unit::limit_install_count(10) + 1;
    EXPECT_EQ(Battle_deck::Get_towerAmount(wall), walls);
    EXPECT_EQ(Battle_deck::upgrade_cards_current.At(wall).At(0), walls * json_unit::Get_upgradeMax(10, 0));
    EXPECT_EQ(Battle::tower_point, 2);
    Battle_deck::RefreshUI_able();
    EXPECT_TRUE(GameRun::Shows("btn_draw/dis"));
    GameRun::Pass(0.5f);
    EXPECT_FLOAT_EQ(engine::Clock::Scale(), 1);
}

TEST_F(Draft, RedrawsOnceADraftAndALateAdvertChangesNothing) {
    BeginWithoutCards();
    Build(10, {0, 0});
    Draw();
    engine::Scene::Get("dialog_cardSelector").Get<engine::Button>("btns/btn_redraw").Press();
    EXPECT_EQ(Battle::countChangeCards_free, 1);
    EXPECT_FALSE(GameRun::Shows("dialog_cardSelector/btns/btn_redraw"));
    Battle_cardSelect::Press_redraw("ad");  // by a second finger
    EXPECT_FALSE(GameRun::Shows("dialog_notice"));
    Take({0});

    Draw();
    EXPECT_TRUE(GameRun::Shows("dialog_cardSelector/btns/btn_redraw/icon_ad"));
    Take({0});
    Battle_cardSelect::Process_redraw("ad");
    GameRun::Pass(0.5f);
    EXPECT_EQ(Battle::countChangeCards_ad, 0);
    EXPECT_FLOAT_EQ(engine::Clock::Scale(), 1);
}

TEST_F(Draft, ARedrawBeforeTheFirstTowerStandsBringsTowersOnly) {
    BeginWithoutCards();
    Battle_deck::AddCards({Card::Tower(Owned(0)).Key(), Card::Tower(Owned(6)).Key()});  // and their upgrades
    for (int i = 0; i < 20; ++i) {
        Battle_cardSelect::Show_cards("random");
        Battle_cardSelect::Process_redraw("free");
        for (const engine::Node* item : Offer()) {
            EXPECT_EQ(Card::Read(item->Name()).kind, Card::Kind::Tower) << item->Name();
        }
        EXPECT_EQ(Offer().size(), 3u);
        Battle_cardSelect::Hide();
    }
}

TEST_F(Draft, OffersPowerCardsThatCanBeOfUseAndEachAsOftenAsItMayBeTaken) {
    userData::Set_cleared_stage_id("tiny", 20);
    BeginWithoutCards();  // nothing flies on the first stage
    for (const float x : {-20.0f, 0.0f, 20.0f}) Build(10, {x, 0});
    std::map<int, int> taken;
    for (int i = 0; i < 10000; ++i) {
        for (const std::string& key : Picker::GenerateCards("random")) {
            if (Card::Read(key).kind != Card::Kind::Buff) continue;
            ++taken[Card::Read(key).id];
            Battle_deck::AddCards({key});
        }
    }
    for (const auto& [id, row] : json_buffcard::data) {
        EXPECT_EQ(taken[id], row.target_enemy_key == "air" ? 0 : row.max) << row.skill_key;
    }
}
