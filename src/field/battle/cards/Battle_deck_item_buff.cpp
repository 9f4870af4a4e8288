/*
 * Plays a power card from the hand: a tap pays its price, runs the effect that its skill key names
 * and uses up one copy. Act picks the effect by the start of the key, while the strength, duration
 * and targets come from the card's data. Effects on enemies go through Targets, which settles who
 * is hit; the others change points, tower skills, a counter or the enemies on the map.
 */
#include "battle/cards/Battle_deck_item_buff.h"

#include <algorithm>

#include "app/sound/Sound.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/Battle_skills.h"
#include "battle/Battle_towerPoint.h"
#include "battle/cards/Battle_deck.h"
#include "battle/fx/Effects.h"
#include "battle/map/Map.h"
#include "data/battle/json_buffcard.h"
#include "data/battle/json_enemy.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "enemies/effects/Enemy_buff_slow.h"
#include "enemies/effects/Enemy_buff_stun.h"
#include "enemies/skills/Skill_buff.h"
#include "platform/animation/Animator.h"
#include "platform/random/Whim.h"
#include "platform/ui/Image.h"

namespace orvanthal {
namespace {

constexpr float buffEffectSeconds = 2;

// Drawn anew for each enemy, so one arrow rain can mix its pictures.
std::string damageEffect(std::string_view kind) {
    if (kind == "ground") return "new/fx/fx_spike";
    if (kind == "air") return "new/fx/fx_skill_dmgAir";
    return "new/fx/fx_arrowrain_" + tool::StrN(engine::Whim::Whole(0, 3));
}

void showOnEnemy(const Enemy& enemy, std::string_view effect, float scale) {
    Effects::Show(effect, enemy.trCenter->WorldPosition(), buffEffectSeconds, scale);
}

}  // namespace

// Bind comes before SetUI, which draws the bound card. The shared tower template has a rotation
// button, which a power card has no use for.
void Battle_deck_item_buff::Init(int buffId) {
    id = buffId;
    Bind(Card::Buff(id));
    GetNode().Get("btn_rotation").SetActive(false);
    SetUI();
}

void Battle_deck_item_buff::SetUI() {
    Battle_deck_item::SetUI();
    engine::Node& grade = GetNode().Get("icon/grade");
    grade.SetActive(true);
    grade.Get<engine::Image>().SetColor(tool::GetGradeColor(-1));
}

// Needs an entry for this card; Add_buffCard raises the count before it creates the item.
int Battle_deck_item_buff::Amount() const { return Battle_deck::buff_cards_current.At(id); }

void Battle_deck_item_buff::Press() {
    if (Battle::isPause || !IsAffordable()) return;
    Battle_towerPoint::Decrease_towerPoint(json_buffcard::Get_price(id));
    Sound::Playsfx("click");
    Act();
    // Only after Act, because using up the last copy destroys the node this item sits on.
    Battle_deck::Consume_buff_card(id);
    Battle_deck::RefreshUI();
}

// The number at the end of a key only tells the strengths of one effect apart.
void Battle_deck_item_buff::Act() {
    // Matched by prefix, so "stun_1" and "stun_2" would both stun. A key that fits none of these
    // does nothing, though the card is still paid for and used up.
    const std::string& key = json_buffcard::Get_skillKey(id);
    if (key.starts_with("towerpoint_")) Add_towerPoint();
    if (key.starts_with("bugs_")) Spawn_enemy();
    if (key.starts_with("hpdown_all_")) Skill_hpdown("all");
    if (key.starts_with("hpdown_air_")) Skill_hpdown("air");
    if (key.starts_with("hpdown_ground_")) Skill_hpdown("ground");
    if (key.starts_with("stun_")) Skill_stun();
    if (key.starts_with("enemyslow_")) Skill_enemyslow();
    if (key.starts_with("toweratk_")) Set_IncreaseTowerAtk();
    if (key.starts_with("remove_tower_")) ++Battle::count_remove_card;
}

// Bosses are left out whatever the card wants. Then "ground" or "air" narrows the list, and
// another value keeps both.
std::vector<engine::Ref<Enemy>> Battle_deck_item_buff::Targets() const {
    const std::string& wanted = json_buffcard::Get_targetEnemykey(id);
    std::vector<engine::Ref<Enemy>> targets = Enemies::Get_enemiesAll();
    std::erase_if(targets, [&](const engine::Ref<Enemy>& enemy) {
        return enemy->stats->has_boss() || (wanted == "ground" && !enemy->stats->is_ground()) ||
               (wanted == "air" && !enemy->stats->is_air());
    });
    return targets;
}

// The kind only chooses the picture; who is hit depends on the card's target key in Targets.
void Battle_deck_item_buff::Skill_hpdown(std::string_view kind) {
    const auto [amountType, amount] = json_buffcard::Get_amount(id);
    for (const engine::Ref<Enemy>& enemy : Targets()) {
        if (!enemy) continue;  // the death of another took it along
        // Shown before the damage, while the enemy still has a position to show it at.
        showOnEnemy(*enemy, damageEffect(kind), 1);
        // A rate takes a share of the full health, at least 1: 0.1 of 500 is 50, but 0.1 of 5 is
        // 0.5 and becomes 1. Other types take the amount as it stands, without that minimum.
        const float damage = amountType == "rate" ? std::max(1.0f, enemy->stats->hp_max * amount) : amount;
        enemy->TakeDamage(damage, "buffcard", false);
    }
    Sound::Playsfx("buffarrow");
}

void Battle_deck_item_buff::Skill_stun() {
    const float duration = json_buffcard::Get_duration(id);
    for (const engine::Ref<Enemy>& enemy : Targets()) {
        Enemy_buff_stun::Put_on(*enemy, duration, "stun");
        showOnEnemy(*enemy, "new/fx/fx_stun", 0.6f);
    }
    Sound::Playsfx("buffstun");
}

void Battle_deck_item_buff::Skill_enemyslow() {
    // Only the number is used; the type that comes with it makes no difference here.
    const float amount = json_buffcard::Get_amount(id).second;
    for (const engine::Ref<Enemy>& enemy : Targets()) {
        Enemy_buff_slow::Put_on(*enemy, amount, json_buffcard::Get_duration(id));
        showOnEnemy(*enemy, "new/fx/fx_slow", 0.8f);
    }
    Sound::Playsfx("buffslow");
}

void Battle_deck_item_buff::Add_towerPoint() {
    // The cast cuts off fractions: 12.9 would give 12 points.
    Battle_towerPoint::Increase_towerPoint(static_cast<int>(json_buffcard::Get_amount(id).second));
}

// Regist has to come before Skill_buff::Init, which is handed the registered "buff" group. Cards
// of another skill type change nothing here.
void Battle_deck_item_buff::Set_IncreaseTowerAtk() {
    if (json_buffcard::Get_skillType(id) != "buff") return;
    Battle_skills::Regist(json_buffcard::Get_skillKey(id));
    Skill_buff::Init(Battle_skills::registedSkillGroups["buff"]);
    Battle_skills::SetUI_hud();
    Battle_skills::anim().Play("add", true);
}

void Battle_deck_item_buff::Spawn_enemy() {
    const int worm = json_enemy::Get_id("worm");
    const float count = json_buffcard::Get_amount(id).second;
    // Compared as floats, so a fraction rounds up: 2.5 makes three worms, 3 also three, and 0
    // none. Each picks its own spawn point and is scattered around it.
    for (int made = 0; static_cast<float>(made) < count; ++made) {
        const engine::Vec2 place = Enemies::Scattered(Map::spawnPoint_random(), Enemies::radius_spawnPoint);
        v::trSystem().Get<Enemies>().Spawn(worm, place);
    }
}

}  // namespace orvanthal
