#include "battle/cards/Battle_deck.h"

#include <regex>

#include "account/settings/Setting.h"
#include "app/tool/tool.h"
#include "battle/BattleTest.h"
#include "battle/cards/Battle_deck_item.h"
#include "battle/cards/Battle_deck_item_grabbed.h"
#include "battle/cards/Card.h"
#include "battle/map/Map.h"
#include "battle/units/Battle_upgrade.h"
#include "battle/windows/Dialog_infoSkills_ingame.h"
#include "battle/windows/Dialog_unitDetail_ingame.h"
#include "battle/windows/Dialog_unitDetail_ingame_installed.h"
#include "data/battle/json_buffcard.h"
#include "data/battle/json_enemy.h"
#include "data/battle/json_unit_upgrade.h"
#include "dialogs/info/Dialog_infoMap.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "platform/drawing/Display.h"
#include "platform/time/Clock.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/ScrollView.h"

using namespace orvanthal;
using engine::Vec2;
using Phase = engine::Input::Phase;

namespace {

class Hand : public BattleTest {
protected:
    void SetUp() override {
        BattleTest::SetUp();
        BeginWithoutCards();
        Battle::tower_point = 10;
        Give(Card::Tower(Owned(0)));
        GameRun::Pass(2);  // the camera comes to rest
    }
    static void Give(const Card& card) { Battle_deck::AddCards({card.Key()}); }
    static engine::Node& Item(const Card& card) { return Battle_deck::trContent().Get(card.Key()); }
    static Vec2 ArrowCard() { return engine::ScreenRoot::PixelsOf(Item(Card::Tower(Owned(0)))).Center(); }
    static void Touch(Phase phase, Vec2 pixels, int finger = 0) {
        engine::Input::FeedTouch(finger, phase, pixels);
        GameRun::Pass(2 * GameRun::frame);
    }
    // Where a finger is while its tower hovers over the place.
    static Vec2 FingerFor(Vec2 place) {
        return tool::Pos_worldToScreen(place - Vec2{0, Battle_deck_item_grabbed::offset_hand});
    }
    static Vec2 Lift(Vec2 place) {
        const Vec2 from = ArrowCard();
        const Vec2 to = FingerFor(place);
        Touch(Phase::Down, from);
        Touch(Phase::Moved, from + Vec2{0, 200});
        Touch(Phase::Moved, to);
        return to;
    }
    static void Play(std::string_view skill_key) {
        for (const auto& [id, row] : json_buffcard::data) {
            if (row.skill_key != skill_key) continue;
            Give(Card::Buff(id));
            Item(Card::Buff(id)).Get<engine::Button>().Press();
        }
    }

    static constexpr Vec2 freeGround{20, 0};
};

}  // namespace

TEST(Dragging, LiftsAndSnaps) {
    EXPECT_TRUE(Battle_deck_item::Is_onField({199, 151}));
    EXPECT_FALSE(Battle_deck_item::Is_onField({0, 150}));
    EXPECT_FALSE(Battle_deck_item::Is_onField({-200, 151}));
    EXPECT_TRUE(Battle_deck_item::Is_onField({700, 301})) << "straight towards the far side of the map";
    const std::pair<float, float> snaps[] = {{24.9f, 20}, {25, 20}, {35, 40}, {-25, -20}, {-35, -40}};
    for (const auto& [from, to] : snaps)
        EXPECT_EQ(Battle_deck_item_grabbed::SnapPosistion({from, from}), Vec2(to, to));
}

TEST_F(Hand, ATowerLandsWhereItsFingerLetGoWhateverTheOthersDo) {
    const Vec2 camera = v::trCam().WorldPosition();
    const Vec2 finger = Lift(freeGround + Vec2{-20, 0});
    Touch(Phase::Down, {300, 1200}, 1);
    Touch(Phase::Moved, {500, 1000}, 1);
    Touch(Phase::Up, {500, 1000}, 1);
    Touch(Phase::Moved, finger + Vec2{5, 5});
    EXPECT_TRUE(Battle::isFloating);
    EXPECT_EQ(v::trCam().WorldPosition(), camera);

    Touch(Phase::Up, FingerFor(freeGround));  // further on, in the very frame
    ASSERT_EQ(Units::units.size(), 1u);
    EXPECT_LT(Units::units.begin()->second->GetNode().WorldPosition().Distance(freeGround), 0.01f);
    EXPECT_EQ(Battle::tower_point, 10 - json_unit::price_spawn(0));
    EXPECT_TRUE(Battle_deck::deck_cards_current.empty());
}

TEST_F(Hand, TheRingAroundADraggedTowerIsAsWideAsItWillReach) {
    ItemManager::get_base_stats(Owned(0)).Set("range", 72.f);  // with levels and parts
    const Vec2 finger = Lift(freeGround);
    const float ring = v::trIngame().Get("layout/grabbedItem/grabbedItem/range").Scale().x;
    Touch(Phase::Up, finger);
    ASSERT_EQ(Units::units.size(), 1u);
    EXPECT_FLOAT_EQ(ring / 2 * v::default_size.x, Units::units.begin()->second->stats->range());
}

TEST_F(Hand, ATowerReturnsWhenThePlayerTurnsToAnotherWindow) {
    const Vec2 finger = Lift(freeGround);
    engine::Input::FeedAbsence();
    Touch(Phase::Moved, finger + Vec2{5, 5});
    Touch(Phase::Up, finger);  // the button was let go elsewhere, or is only now
    GameRun::Pass(0.5f);
    EXPECT_FALSE(Battle::isFloating);
    EXPECT_TRUE(Units::units.empty());
    EXPECT_EQ(Battle::tower_point, 10);
    EXPECT_FALSE(Battle_deck::deck_cards_current.empty());
    EXPECT_FLOAT_EQ(engine::Clock::Scale(), 1);
}

TEST_F(Hand, ADragThatComesBackCostsNothingAndIsNoTap) {
    const Vec2 card = ArrowCard();
    const std::pair<int, bool> cases[] = {{10, false}, {10, true}, {0, false}};
    for (const auto& [points, isWithinOneFrame] : cases) {
        Battle::tower_point = points;
        Lift(freeGround);
        EXPECT_EQ(Battle::isFloating, points > 0);
        if (!isWithinOneFrame) Touch(Phase::Moved, card);
        Touch(Phase::Up, card);
        GameRun::Pass(0.5f);
        EXPECT_EQ(Battle::tower_point, points);
        EXPECT_TRUE(Units::units.empty());
        EXPECT_FALSE(Dialog_unitDetail_ingame::isShow);
        EXPECT_TRUE(Battle::trDeck().IsActive());
        EXPECT_FLOAT_EQ(engine::Clock::Scale(), 1);
    }
    Touch(Phase::Down, card);
    Touch(Phase::Up, card + Vec2{10, 10});
    EXPECT_TRUE(Dialog_unitDetail_ingame::isShow);
}

TEST_F(Hand, AWindowThatOpensUnderTheFingerKeepsItsSpeed) {
    const Vec2 card = ArrowCard();
    Touch(Phase::Down, card);
    GameRun::Back();
    Touch(Phase::Moved, card + Vec2{0, 600});
    EXPECT_FALSE(Battle::isFloating);
    Touch(Phase::Up, card + Vec2{0, 600});
    EXPECT_EQ(engine::Clock::Scale(), 0);
    Setting::Hide();

    const Vec2 finger = Lift(freeGround);
    Battle::Press_stageInfo();
    Touch(Phase::Up, finger);
    GameRun::Pass(0.5f);
    EXPECT_FLOAT_EQ(engine::Clock::Scale(), 0.1f);
    Dialog_infoMap::Hide();
    GameRun::Pass(0.5f);
    EXPECT_FLOAT_EQ(engine::Clock::Scale(), 1);
}

TEST_F(Hand, ACardPromisesNoMoreThanTheHighestChanceAndSlow) {
    constexpr int bow = 0, swamp = 23;
    LendEveryTower();
    const auto promised = [](int towerId, std::string_view stat, const std::string& row) {
        ItemManager::get_base_stats(Owned(towerId)).Set(stat, 1.19f);
        Dialog_unitDetail_ingame::Show(Owned(towerId));
        engine::Node& stats = engine::Scene::Get("dialog_unitDetail_ingame/layout/stats");
        return stats.Get<engine::Text>(row + "/t_amount").GetText();
    };
    EXPECT_NE(promised(bow, "critical_rate", "critical_rate").find(">60<"), std::string::npos);
    EXPECT_NE(promised(swamp, "enemy_slow_amount", "enemy_slow").find(">90<"), std::string::npos);
}

TEST_F(Hand, AFullHandScrollsAndStillLetsACardGo) {
    engine::Display::SetSize(540, 960);
    for (int id = 0; id < 10; ++id) Give(Card::Buff(id));
    GameRun::Pass(0.5f);
    const Vec2 card = ArrowCard();
    Touch(Phase::Down, card);
    Touch(Phase::Moved, card + Vec2{-20, 0});
    Touch(Phase::Moved, card + Vec2{-60, 70});
    EXPECT_LT(Battle::trDeck().Get<engine::ScrollView>().Offset().x, 0);
    EXPECT_FALSE(Battle::isFloating);
    Touch(Phase::Moved, card + Vec2{-60, 80});
    EXPECT_TRUE(Battle::isFloating) << "half as many pixels on a display of half the size";
}

TEST_F(Hand, PowerCardsReachTheirKindOfEnemyAndSpareBosses) {
    const auto spawn = [](bool isBoss, std::string_view moveType) {
        for (const auto& [id, row] : json_enemy::data) {
            if (row.boss != isBoss || row.egg || json_enemy::Get_moveType(id) != moveType) continue;
            return v::trSystem().Get<Enemies>().Spawn(id, {0, 60});
        }
        return engine::Ref<Enemy>();
    };
    const auto walker = spawn(false, "ground"), flier = spawn(false, "air"), boss = spawn(true, "ground");
    GameRun::Pass(0.6f);
    const auto isHurt = [](const engine::Ref<Enemy>& enemy) {
        return enemy->stats->hp < enemy->stats->hp_max;
    };

    flier->stats->hp = flier->stats->hp_max = 100;  // no hit takes less than 1
    Play("hpdown_air_0");
    EXPECT_FLOAT_EQ(flier->stats->hp, 75);
    EXPECT_FALSE(isHurt(walker));
    Play("hpdown_air_0");
    EXPECT_FLOAT_EQ(flier->stats->hp, 50) << "a share of all that it had";
    Play("hpdown_all_0");
    EXPECT_TRUE(isHurt(walker));
    EXPECT_FALSE(isHurt(boss));
    EXPECT_TRUE(Battle_deck::buff_cards_current.empty());
    EXPECT_EQ(Battle_deck::trContent().ChildCount(), 2) << "the draw button and the arrow tower";
}

TEST_F(Hand, PowerCardsHoldAndSlowAnEnemyForAsLongAsTheyTell) {
    const auto enemy = v::trSystem().Get<Enemies>().Spawn(0, Map::spawnPoints.front()->WorldPosition());
    const auto wayInHalfASecond = [&] {
        const Vec2 before = enemy->Position();
        GameRun::Pass(0.5f);
        return before.Distance(enemy->Position());
    };
    GameRun::Pass(1);
    const float way = wayInHalfASecond();
    ASSERT_GT(way, 1);
    for (const auto& [id, row] : json_buffcard::data) {
        const bool isStun = row.skill_type == "stun_all";
        if (!isStun && row.skill_type != "enemyslow_all") continue;
        SCOPED_TRACE(row.skill_key);
        Battle::tower_point = 10;
        Play(row.skill_key);
        const float left = isStun ? 0 : way * (1 - row.amount);
        EXPECT_NEAR(wayInHalfASecond(), left, 0.1f * way);
        GameRun::Pass(row.duration - 1.2f);
        EXPECT_NEAR(wayInHalfASecond(), left, 0.1f * way);
        GameRun::Pass(0.4f);
        EXPECT_NEAR(wayInHalfASecond(), way, 0.1f * way);
    }
}

// The second tap waits for the end of the frame in which the first one has played its card.
TEST_F(Hand, ADoubleTapPlaysOnePowerCardHoweverLongAFrameTakes) {
    const Card card = Card::Buff(json_buffcard::data.Ids().front());
    Give(card);
    Give(card);
    GameRun::Pass(0.5f);
    const Vec2 place = engine::ScreenRoot::PixelsOf(Item(card)).Center();
    const auto tap = [&](float secondsOfFrame) {
        engine::Input::FeedTouch(0, Phase::Down, place);
        engine::Input::FeedTouch(0, Phase::Up, place);
        engine::Loop::Step(secondsOfFrame);
        engine::Loop::Step(GameRun::frame);
    };
    tap(GameRun::frame);
    EXPECT_EQ(Battle_deck::buff_cards_current.At(card.id), 1);
    tap(1);
    EXPECT_FALSE(Battle_deck::buff_cards_current.empty());
    GameRun::Pass(0.4f);
    tap(GameRun::frame);
    EXPECT_TRUE(Battle_deck::buff_cards_current.empty());
}

TEST_F(Hand, APowerCardThatReachesNobodyIsSpentAllTheSame) {
    v::trSystem().Get<Enemies>().Spawn(0, {0, 60});
    const int before = Battle::tower_point;
    Play("stun_air_0");
    EXPECT_LT(Battle::tower_point, before);
    EXPECT_TRUE(Battle_deck::buff_cards_current.empty());
}

TEST_F(Hand, APowerCardThatGivesPointsLightsUpWhatTheyBuy) {
    Build(0, freeGround);
    Battle::tower_point = 0;
    Play("towerpoint_1");
    EXPECT_EQ(Battle::tower_point, 0) << "it has a price itself";
    EXPECT_TRUE(Item(Card::Tower(Owned(0))).Get("dis").IsActive());
    Play("towerpoint_0");
    EXPECT_EQ(Battle::tower_point, 2);
    EXPECT_FALSE(Item(Card::Tower(Owned(0))).Get("dis").IsActive());
    EXPECT_FALSE(GameRun::Shows("btn_draw/dis"));
}

TEST_F(Hand, PowerCardsRaiseEveryAttackByWhatTheListOfSkillsTells) {
    Unit& tower = Build(0, freeGround);
    tower.stats->Add_upgrade("upgrade", json_unit_upgrade::Get_id("atk_up"));
    const float atk = tower.stats->atk();
    for (const char* card : {"toweratk_0", "toweratk_2", "toweratk_0"}) {
        Battle::tower_point = 10;
        Play(card);
        Dialog_infoSkills_ingame::Show();
        float told = 0;
        for (const engine::Text* line :
             engine::Scene::Get("dialog_infoSkills_ingame/layout/items").FindAllBelow<engine::Text>()) {
            if (std::smatch number; std::regex_search(line->GetText(), number, std::regex(">([0-9.]+)<.*%")))
                told += std::stof(number[1]) / 100;
        }
        EXPECT_GT(told, 0);
        EXPECT_NEAR(tower.stats->atk(), atk * (1 + told), 0.001f) << card;
        Dialog_infoSkills_ingame::Hide();
        GameRun::Pass(0.5f);
    }
}

TEST_F(Hand, AnUpgradeTakesACardAndItsPriceUpToTheLimit) {
    Unit& tower = Build(0, freeGround);
    const UpgradeCard& slot = tower.stats->upgradeCards[0];
    const float atk = tower.stats->atk();
    for (int i = 0; i <= slot.upgrade_max; ++i) Give(Card::Upgrade(Owned(0), 0));
    Units::Set_select_unit(tower.uniqueId_battle);

    Battle::tower_point = slot.price - 1;
    Battle_upgrade::Press_upgrade(0);
    Battle::tower_point = 10;
    Battle_upgrade::Press_upgrade(1);
    EXPECT_EQ(Battle::tower_point, 10) << "no card of that slot";
    EXPECT_EQ(tower.stats->atk(), atk);

    for (int i = 0; i <= slot.upgrade_max; ++i) {
        Battle::tower_point = slot.price;
        Battle_upgrade::Press_upgrade(0);
    }
    EXPECT_EQ(slot.usage, slot.upgrade_max);
    EXPECT_GT(tower.stats->atk(), atk);
    EXPECT_EQ(Battle::tower_point, slot.price);
    EXPECT_TRUE(Battle_deck::Has_upgrade_card(Owned(0), 0));
    EXPECT_FALSE(Battle::trUpgrade().Get("0").IsActive());
    EXPECT_FALSE(tower.trBadge_upgrade->IsActive());
}

TEST_F(Hand, ATowerMayFallWhileItsPanelAndDetailsShow) {
    Unit& tower = Build(0, freeGround);
    Units::Set_select_unit(tower.uniqueId_battle);
    Battle_upgrade::Press_info();
    tower.TakeDamage(100000);
    GameRun::Pass(0.1f);
    EXPECT_FALSE(Dialog_unitDetail_ingame_installed::selectedTower);
    EXPECT_FALSE(Battle_upgrade::isShow);
    EXPECT_TRUE(Battle::trDeck().IsActive());
    GameRun::Back();
    EXPECT_FALSE(Dialog_unitDetail_ingame::isShow);
}
