/*
 * Exercises battle skills from their registration to what they do to towers, enemies and windows.
 * Each test starts a battle, registers its skill keys and begins them, then either asks the static
 * skill classes for a result or casts on enemies it has spawned. The skill tables, the towers'
 * base stats and the clock are shared state, so the order of registering, beginning and building
 * matters. Expected values mostly come from json_skill, so a new amount in the data moves both
 * sides of a comparison.
 */
#include "battle/BattleTest.h"
#include "battle/Battle_skills.h"
#include "battle/windows/Dialog_infoSkills_ingame.h"
#include "data/battle/json_skill.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "enemies/Enemy_stats.h"
#include "enemies/skills/Skill_buff.h"
#include "enemies/skills/Skill_buffCondition.h"
#include "enemies/skills/Skill_cool.h"
#include "enemies/skills/Skill_trigger_enemy.h"
#include "items/stats/ItemManager.h"
#include "platform/time/Clock.h"

namespace orvanthal {
namespace {

class SkillTest : public BattleTest {
protected:
    // A key may be given twice and then counts as two copies, which the expected sums below rely
    // on. All keys are registered before Begin_skills starts them.
    static void BeginWith(std::initializer_list<const char*> skill_keys) {
        BeginWithoutCards();
        for (const char* key : skill_keys) Battle_skills::Regist(key);
        Battle_skills::Begin_skills();
    }
    static float Amount(std::string_view key) { return json_skill::Get_amount(key); }
};

}  // namespace

TEST_F(SkillTest, APowerCardAppliesNothingASecondTime) {
    BeginWith({"bow_crit_1", "weaken_air_0", "weaken_air_0"});
    const Record& bow = ItemManager::get_base_stats(Owned(0));
    const Record& plain = *userData::GetDefaultTowerStats(Owned(0));
    for (int cards = 1; cards <= 2; ++cards) {
        Battle_skills::Regist("toweratk_0");
        // Init runs over the whole group again, with the skills it has already applied, so the
        // result must build on the default stats: with an amount of 0.1 the second card gives 1 +
        // 2 * 0.1 = 1.2 times the attack, not 1.1 * 1.2 = 1.32, and the single bow_crit_1 still
        // counts once.
        Skill_buff::Init(Battle_skills::registedSkillGroups["buff"]);
        EXPECT_FLOAT_EQ(bow.Float("atk"),
                        plain.Float("atk") * (1 + static_cast<float>(cards) * Amount("toweratk_0")));
        EXPECT_FLOAT_EQ(bow.Float("critical_rate"),
                        plain.Float("critical_rate") * (1 + Amount("bow_crit_1")));
        EXPECT_FLOAT_EQ(Skill_buff::IsEnemy_hpDown("bat", "air", false).rate, 2 * Amount("weaken_air_0"));
        EXPECT_EQ(Skill_buff::IsEnemy_hpDown("mole", "underground", false).rate, 0);
    }
}

TEST_F(SkillTest, CannonsGainByTheirNumber) {
    BeginWith({"dmg_cannon_count_1"});
    float x = -40;
    // The first cannon earns no bonus, so with one, two and three built the amount is paid 0, 1
    // and 2 times. They stand at x = -20, 0 and 20.
    for (const float paid : {0.0f, 1.0f, 2.0f}) {
        Build(7, {x += 20, 0});
        EXPECT_FLOAT_EQ(Skill_buffCondition::Apply_dmg_cannon_count(100),
                        100 * (1 + paid * Amount("dmg_cannon_count_1")));
    }
}

TEST_F(SkillTest, NoChanceRisesAboveTheLimit) {
    BeginWith({"break_chickenegg_5", "break_chickenegg_5", "break_egg_all_5"});
    int chickens = 0;
    int ostriches = 0;
    for (int roll = 0; roll < 2000; ++roll) {
        chickens += Skill_trigger_enemy::Is_breakEggNow("chickenegg");
        ostriches += Skill_trigger_enemy::Is_breakEggNow("ostrichegg");
    }
    // 1200 of 2000 rolls is a limit of 0.6. Chance alone spreads the count by about 22 (the root
    // of 2000 * 0.6 * 0.4), so 70 leaves room for some three such spreads.
    EXPECT_NEAR(chickens, 1200, 70);
    EXPECT_NEAR(ostriches, 2000 * json_skill::Get_chance("break_egg_all_5"), 70);
    EXPECT_FALSE(Skill_trigger_enemy::Is_seekNinja());
}

TEST_F(SkillTest, LightningStrikesOnlyFliersAndOnlyWhenItsTimeHasCome) {
    BeginWith({"dmg_air_0", "dmg_air_0", "dmg_air_1"});
    Enemies& enemies = v::trSystem().Get<Enemies>();
    const auto walker = enemies.Spawn(0, {0, 60}, 0, 100);
    const auto flier = enemies.Spawn(3, {0, 60}, 0, 100);
    for (const auto& enemy : {walker, flier}) {
        enemy->SetEnabled(false);  // it stays out of the life tower's reach
        enemy->invincibleTime = 0;
    }
    // The countdown starts only after both enemies stand there. The first look comes half a second
    // before the strike is due and the second half a second after it, so one strike falls between
    // them.
    Skill_cool::Start_cool();
    GameRun::Pass(json_skill::Get_cool("dmg_air_0") - 0.5f);
    EXPECT_EQ(flier->stats->hp, flier->stats->hp_max);
    GameRun::Pass(1);
    EXPECT_FLOAT_EQ(flier->stats->hp, flier->stats->hp_max - 2 * Amount("dmg_air_0") - Amount("dmg_air_1"));
    EXPECT_EQ(walker->stats->hp, walker->stats->hp_max);
}

TEST_F(SkillTest, BossesAreStruckButNeitherSlowedNorTurnedIntoWorms) {
    BeginWith({"dmg_air_0", "dmg_ground_0", "enemyslow_air_0", "enemyslow_ground_0", "change_worm_5"});
    Enemies& enemies = v::trSystem().Get<Enemies>();
    const engine::Ref<Enemy> bosses[] = {enemies.Spawn(json_enemy::Get_id("batqueen"), {0, 60}),
                                         enemies.Spawn(json_enemy::Get_id("kinglump"), {0, 60})};
    for (const auto& boss : bosses) boss->invincibleTime = 0;
    for (const auto& [type, entry] : Skill_cool::stats) Skill_cool::Cast_skill(type);
    for (const auto& boss : bosses) {
        // The reference turns empty when an enemy is replaced by another, as change_worm does, so
        // this also shows that the boss is still itself.
        ASSERT_TRUE(boss);
        const float strike = Amount(boss->stats->is_air() ? "dmg_air_0" : "dmg_ground_0");
        EXPECT_FLOAT_EQ(boss->stats->hp, boss->stats->hp_max - strike);
        EXPECT_EQ(boss->move_speed_current(), boss->stats->move_speed_default);
    }
}

TEST_F(SkillTest, AWrigglerTurnsIntoNoStrongerOne) {
    BeginWith({"change_worm_5"});
    Enemies& enemies = v::trSystem().Get<Enemies>();
    const auto feeble = enemies.Spawn(6, {0, 60}, 0, 0.001f);  // as the bug house calls them
    const auto brute = enemies.Spawn(2, {0, 60});
    for (const auto& enemy : {feeble, brute}) enemy->invincibleTime = 0;
    Skill_cool::Cast_skill("change_worm");
    EXPECT_FALSE(brute);
    ASSERT_TRUE(feeble);
    EXPECT_LT(feeble->stats->hp, 1);
    // The brute was exchanged for a new enemy and the feeble one left as it was, so there are
    // still two.
    EXPECT_EQ(enemies.active_enemies.size(), 2);
}

TEST_F(SkillTest, TheirWindowTellsWhatTheyAddUpToAndSlowsTheBattle) {
    BeginWith({"toweratk_0", "weaken_air_0", "weaken_air_0", "toweratk_0"});
    Dialog_infoSkills_ingame::Show();
    GameRun::Pass(0.5f);
    EXPECT_FLOAT_EQ(engine::Clock::Scale(), 0.1f);
    engine::Node& window = engine::Scene::Get("dialog_infoSkills_ingame");
    const auto tells = [&](int line, const char* key) {
        // Two copies of 0.15 would be 200 * 0.15 = 30, sought as >30<. The brackets of the text's
        // markup keep 130 or 300 from matching.
        const std::string twice = ">" + std::to_string(std::lround(200 * Amount(key))) + "<";
        return window.Get("layout/items").Child(line).Get<engine::Text>("t_name").GetText().find(twice) !=
               std::string::npos;
    };
    EXPECT_TRUE(tells(1, "toweratk_0"));
    EXPECT_TRUE(tells(2, "weaken_air_0"));
    window.Get<engine::Button>("btn_close").Press();
    GameRun::Pass(0.5f);
    EXPECT_FLOAT_EQ(engine::Clock::Scale(), 1);
}

// No skill of ours has this type.
TEST_F(SkillTest, TheTypeToweratkRaisesTheRaisedAttackAgainAndMakesOneLine) {
    const auto add = [](int id, const char* key, float amount) {
        SkillRow& row = *json_skill::data.Add(id);
        row.skill_key = key;
        row.skill_type = "toweratk";
        row.skill_group = "buff";
        row.target_tower_key = {"all"};
        row.target_stat_key = "atk";
        row.amount = {std::to_string(amount * 100) + "%", amount};
        json_skill::id_bySkillKey.Add(key, id);
    };
    add(90000, "horn", 0.1f);
    add(90001, "flute", 0.05f);
    BeginWith({"horn", "flute"});
    // The two amounts add up to 0.15, and this sum is applied twice: 1.15 * 1.15 = 1.3225 times
    // the default attack.
    EXPECT_FLOAT_EQ(Build(0, {20, 0}).stats->atk(),
                    userData::GetDefaultTowerStats(Owned(0))->Float("atk") * 1.15f * 1.15f);
    Dialog_infoSkills_ingame::Show();
    const engine::Node& lines = engine::Scene::Get("dialog_infoSkills_ingame/layout/items");
    ASSERT_EQ(lines.ChildCount(), 2) << "the template and one line";
    EXPECT_NE(lines.Child(1).Get<engine::Text>("t_name").GetText().find(">15<"), std::string::npos);
}

}  // namespace orvanthal
