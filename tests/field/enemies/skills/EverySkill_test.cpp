/*
 * Each skill is measured twice, without it and with it, and must move the one number its family is
 * named for. With resets the skills, registers at most one and runs a measuring function, so that
 * one skill never colours the next result. The first test goes through the whole skill table by
 * key prefix; the other two check how research, skills, gear and bonuses combine, where the order
 * of adding and multiplying decides the result. Decks and research have to be set before the stats
 * are built from them.
 */
#include <map>

#include "battle/Battle_skills.h"
#include "data/battle/json_enemy.h"
#include "data/battle/json_skill.h"
#include "data/battle/json_wave.h"
#include "data/items/json_enhance.h"
#include "enemies/skills/Skill_buffCondition.h"
#include "enemies/skills/Skill_cool.h"
#include "enemies/skills/Skill_trigger_tower.h"
#include "towers/ShootingRange.h"

namespace orvanthal {
namespace {

class EverySkill : public ShootingRange {
protected:
    static constexpr int bow = 0, crystal = 2, cannon = 7, shuriken = 9, keg = 13;
    // Enough for rare events: at a chance of 5 in 100, all 150 tries fail about once in 2000 runs.
    static constexpr int tries = 150;  // for what happens by chance

    // May return an empty reference, when a skill breaks the enemy as it appears; Broken counts on
    // that.
    static engine::Ref<Enemy> Put(std::string_view key) {
        const auto enemy = v::trSystem().Get<Enemies>().Spawn(json_enemy::Get_id(key), {30, 50});
        if (enemy) enemy->invincibleTime = 0;
        return enemy;
    }
    static void ClearTheField() {
        while (Enemies::count() > 0) Enemies::Get_enemiesAll().front()->Die();
    }
    static float Base(int towerId, const char* stat) {
        return ItemManager::get_base_stats(Owned(towerId)).Float(stat);
    }

    // A new enemy after all the skills that strike by themselves.
    static const Enemy& Struck(std::string_view key) {
        // A hundredfold health keeps the enemy alive through the strikes, so that the loss can be
        // read from it. Both sides of the comparison get it, so the difference remains.
        Put(key)->stats->hp *= 100;
        for (const auto& [type, entry] : Skill_cool::stats) Skill_cool::Cast_skill(type);
        // Read from the list and not from what Put returned, because a skill may have turned the
        // enemy into another. The field must be empty beforehand, or the front would be an older
        // enemy.
        return *Enemies::Get_enemiesAll().front();
    }
    static float Broken(std::string_view egg) {
        float broken = 0;
        // Ends at the first egg that breaks, so the result is 0 or 1. The field is cleared after
        // each try, also after the one that succeeded.
        for (int i = 0; i < tries && broken == 0; ++i, ClearTheField()) broken += Put(egg) ? 0.f : 1.f;
        return broken;
    }
    static float NinjasInSight() {
        float seen = 0;
        for (int i = 0; i < tries && seen == 0; ++i, ClearTheField()) {
            // A ninja cloaks when it is hit, so one that is still visible after the hit has been
            // found out by the skill.
            const auto ninja = Put("ninja");
            ninja->TakeDamage(0, "skill", false);
            seen += ninja->stats->is_cloaking ? 0.f : 1.f;
        }
        return seen;
    }
    // Keeps the highest of all tries, so one lucky hit is enough to rise above the result without
    // the skill.
    static float HardestCannonHit() {
        float hardest = 0;
        for (int i = 0; i < tries; ++i)
            hardest = std::max(hardest, Skill_trigger_tower::Apply_dmgCannonChance(100));
        return hardest;
    }
    static float PointsGained() {
        // Both are set to zero and summed at the end, because a gain can go into the experience or
        // fill up a whole point.
        Battle::tower_point = 0;
        Battle::tower_point_exp = 0;
        Struck("shambler");
        return Battle::tower_point_exp + static_cast<float>(Battle::tower_point);
    }

    // An empty key gives the value to compare with. Stats are rebuilt before the skills, and the
    // skill is registered before Begin_skills, which starts what has been registered. The field is
    // cleared only after measuring, since some measures look at an enemy that is still standing.
    static float With(const std::string& skill_key, float (*measure)()) {
        Battle_skills::End();
        ItemManager::Set_stats();
        Battle_skills::Set_skills();
        if (!skill_key.empty()) Battle_skills::Regist(skill_key);
        Battle_skills::Begin_skills();
        const float value = measure();
        ClearTheField();
        return value;
    }
};

TEST_F(EverySkill, MovesWhatItsDescriptionNames) {
    struct Case {
        const char* family;
        float (*measure)();  // the skill must raise it
    };
    // Where a skill lowers a number the measure is its negative: health falling from 100 to 80
    // goes from -100 to -80 and so rises. The first prefix that fits is taken, so the longer
    // "towerpoint_lifecrystal_" has to stand before "towerpoint_".
    const Case cases[] = {
        {"toweratk_", [] { return Base(cannon, "atk"); }},
        {"hero_atk_", [] { return Base(keg, "atk"); }},
        {"bow_crit_", [] { return Base(bow, "critical_rate"); }},
        {"spinner_atk_", [] { return Base(shuriken, "atk"); }},
        {"blast_atk_", [] { return Base(keg, "atk"); }},
        {"far_sight_", [] { return Base(bow, "range"); }},
        {"weaken_air_", [] { return -Put("bat")->stats->hp; }},
        {"weaken_ground_", [] { return -Put("shambler")->stats->hp; }},
        {"weaken_boss_", [] { return -Put("kinglump")->stats->hp; }},
        {"atkdown_", [] { return -Put("shambler")->stats->atk; }},
        {"drag_air_", [] { return -Put("bat")->move_speed_current(); }},
        {"drag_ground_", [] { return -Put("shambler")->move_speed_current(); }},
        {"dmg_cannon_count_", [] { return Skill_buffCondition::Apply_dmg_cannon_count(100); }},
        {"dmg_cannon_chance_", HardestCannonHit},
        {"towerpoint_lifecrystal_",
         [] { return Skill_buffCondition::Apply_towerpoint_lifecrystal_count(100); }},
        {"towerpoint_", PointsGained},
        {"dmg_air_", [] { return -Struck("bat").stats->hp; }},
        {"dmg_ground_", [] { return -Struck("mole").stats->hp; }},
        {"enemyslow_air_", [] { return -Struck("bat").move_speed_current(); }},
        {"enemyslow_ground_", [] { return -Struck("shambler").move_speed_current(); }},
        {"change_worm_", [] { return Struck("brute").enemy_key == "worm" ? 1.f : 0.f; }},
        {"seek_ninja_", NinjasInSight},
        {"break_chickenegg_", [] { return Broken("chickenegg"); }},
        {"break_ostrichegg_", [] { return Broken("ostrichegg"); }},
        {"break_dinosauregg_", [] { return Broken("dinosauregg"); }},
        {"break_egg_all_", [] { return Broken("ostrichegg"); }},
    };
    int slot = 0;
    for (const int towerId : {bow, crystal, cannon, shuriken, keg}) {
        userData::Set_towerUniqueId_toCurrentDeck(
            slot++, Give("unit", ItemManager_generator::get_unit_stats(towerId, 0)));
    }
    Open();
    // These towers stay through all the measuring, because ClearTheField removes only enemies.
    // Both sides of each comparison thus see the same field.
    for (const float x : {0.f, 20.f}) {
        Build(cannon, yard + engine::Vec2{x, 0});
        Build(crystal, yard + engine::Vec2{x, 20});
    }

    // One base value per case, keyed by its address in the array, serves all skills of a family.
    std::map<const Case*, float> without;
    for (const Case& each : cases) without[&each] = With("", each.measure);
    // Runs over the table and not over the cases, so a skill of a new family fails here until it
    // gets a measure.
    for (const auto& [id, row] : json_skill::data) {
        const std::string& key = row.skill_key;
        if (key.ends_with("_enhance")) continue;  // research: see the next test
        const Case* found =
            std::ranges::find_if(cases, [&](const Case& each) { return key.starts_with(each.family); });
        ASSERT_NE(found, std::end(cases)) << key << " has no case";
        EXPECT_GT(With(key, found->measure), without[found]) << key;
    }
}

TEST_F(EverySkill, ResearchAndSkillsWeakenAnEnemyOneAfterTheOther) {
    // Ten levels of health research take a tenth off in all, which is the 0.9 below.
    for (int level = 0; level < 10; ++level) {
        userData::Increase_enhance("hpdown_enhance");
        userData::Increase_enhance("enemyslow_enhance");
    }
    Open();
    const float researched = With("", [] { return Put("bat")->stats->hp; });
    EXPECT_FLOAT_EQ(researched, 0.9f * json_wave::start_hp("tiny", 0) * json_enemy::hp_weight(flier));
    // For health the skill multiplies what research has left: with a skill amount of 0.2 it would
    // be 0.9 * 0.8 = 0.72 of the start value.
    EXPECT_FLOAT_EQ(With("weaken_air_5", [] { return Put("bat")->stats->hp; }),
                    researched * (1 - json_skill::Get_amount("weaken_air_5")));
    // For speed the two are added before they are taken off: 0.1 from research and 0.2 from the
    // skill would leave 0.7, not 0.72.
    const float slow =
        10 * json_skill::Get_amount("enemyslow_enhance") + json_skill::Get_amount("drag_air_5");
    EXPECT_FLOAT_EQ(With("drag_air_5", [] { return Put("bat")->move_speed_current(); }),
                    json_enemy::move_speed(flier) * (1 - slow));
}

// Attack = plain x (1 + gear) x (1 + skills) x (1 + cards) x (1 + upgrades + neighbours).
TEST_F(EverySkill, BonusesAndSkillsRaiseAnAttackInTheirOrder) {
    using Make = ItemManager_generator;
    // A fixed amount of 0.1 replaces whatever the generator chose, so that the shares in the table
    // below are known.
    const auto item = [](const char* category, Record record) {
        record.Set("stat_amount", 0.1f);
        return Give(category, record);
    };
    engine::Ref<Unit> tower;
    // The battle is already running when this is used, so registering is not enough: the buffs
    // have to be set up again from the registered group. Used twice, the same card counts twice.
    const auto powerCard = [] {
        Battle_skills::Regist("toweratk_1");
        Skill_buff::Init(Battle_skills::registedSkillGroups["buff"]);
    };
    // One running sum for each factor of the formula. Each step refers to the sum it adds to, so
    // what came before stays in the expected value.
    float gear = 0, skills = 0, cards = 0, inBattle = 0;
    const float card = json_skill::Get_amount("toweratk_1");
    const struct {
        const char* name;
        std::function<void()> give;
        float& sum;
        float share;
    } steps[] = {
        {"part", [&] { userData::Set_partUniqueId_currentDeck(0, item("part", Make::get_part_stats(0, 0))); },
         gear, 0.1f},
        {"research", [] { userData::Increase_enhance("atk"); }, gear,
         json_enhance::amount(json_enhance::id_byKey("atk"))},
        {"stone of grade 5",
         [&] {
             userData::SetMagicstoneUniqueId_toSlotKey(item("magicstone", Make::get_magicstone_stats(1, 5)),
                                                       "0_0");
         },
         skills, json_skill::Get_amount("hero_atk_2")},
        {"stone of grade 6",
         [&] {
             userData::SetMagicstoneUniqueId_toSlotKey(item("magicstone", Make::get_magicstone_stats(1, 6)),
                                                       "0_1");
         },
         skills, json_skill::Get_amount("hero_atk_4")},
        {"artifact",
         [&] {
             userData::Set_artifactUniqueId_toCurrentDeck(0,
                                                          item("artifact", Make::get_artifact_stats(0, 1)));
             // The artifact adds to two factors but a step has only one share, so the gear part is
             // added here by hand.
             gear += 0.1f;
         },
         skills, json_skill::Get_amount("hero_atk_0")},
        {"battle",
         [&] {
             // From here on the attack is read from the standing tower. The share is 0, since
             // beginning a battle must not change the value by itself.
             BeginWithoutCards();
             tower = Build(bow, yard);
         },
         inBattle, 0},
        {"power card", powerCard, cards, card},
        {"upgrade", [&] { Buy(*tower, "atk_up"); }, inBattle, json_unit_upgrade::upgrade_amount("atk_up")},
        {"temple",
         [&] {
             Unit_stat::Buffs buffs;
             buffs["atk"].rate = 0.2f;
             tower->stats->Set_buff(999, buffs);
         },
         inBattle, 0.2f},
        {"second power card", powerCard, cards, card},
    };
    const float plain = userData::GetDefaultTowerStats(Owned(bow))->Float("atk");
    // The order matters: equipment and research come before the battle, and the later steps need
    // the tower. Shares within a factor are added and the factors multiplied: a plain 100 with
    // gear of 0.2 and skills of 0.1 gives 100 * 1.2 * 1.1 = 132, where one common sum would give
    // 130.
    for (const auto& step : steps) {
        step.give();
        step.sum += step.share;
        // Before the battle, new equipment shows only after stats and skills are rebuilt. Once the
        // tower stands, its own stats have to follow each step without that.
        if (!tower) {
            ItemManager::Set_stats();
            Battle_skills::Set_skills();
        }
        EXPECT_NEAR(tower ? tower->stats->atk() : Base(bow, "atk"),
                    plain * (1 + gear) * (1 + skills) * (1 + cards) * (1 + inBattle), 1e-3)
            << step.name;
    }
}

}  // namespace
}  // namespace orvanthal
