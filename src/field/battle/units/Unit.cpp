/*
 * Carries a placed tower or soldier from its arrival to its removal. Init registers it, gathers
 * its child nodes, adds its components and shows it; after that, damage, selection and upgrades
 * come in through the other methods and mostly end in its stats or its gauges. Death and removal
 * by the player both end in Remove, which undoes the selection, buffs and registration before it
 * destroys the node.
 */
#include "battle/units/Unit.h"

#include <algorithm>

#include "app/sound/Sound.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/cards/Battle_deck.h"
#include "battle/fx/Effects.h"
#include "battle/fx/SpriteOrders.h"
#include "battle/units/RangeDisplay.h"
#include "battle/units/Unit_mover.h"
#include "battle/units/Unit_progress_coolAtk.h"
#include "battle/units/Unit_progress_hp.h"
#include "battle/units/Units.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "enemies/Enemy_stats.h"
#include "platform/animation/Animator.h"
#include "platform/drawing/Sprite.h"
#include "platform/navigation/Obstacle.h"
#include "platform/random/Random.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Image.h"
#include "player/persistence/UniqueIds.h"
#include "player/store/userData.h"
#include "towers/TowerBehaviour.h"

namespace orvanthal {
namespace {

constexpr engine::Color upgradesLeftColor{1, 0.3f, 0, 1};
constexpr engine::Color upgradesDoneColor{0, 1, 0, 1};

bool hasCoolDown(const UnitRow& row) {
    return row.cool_atk > 0 || row.cool_produce > 0 || row.cool_install > 0 || row.cool_spawn > 0;
}

// The effects are drawn for a tower of two cells.
void showOverFootprint(std::string_view effect, const Unit& unit) {
    // A width of 2 gives a scale of 1, and a width of 3 gives 1.5.
    const float scale = static_cast<float>(json_unit::place_width(unit.towerId)) / 2;
    Effects::Show(effect, unit.GetNode().WorldPosition(), 1.5f, scale);
}

}  // namespace

// The order matters: Take_place needs `type` and collects the nodes that later steps use, and
// Add_parts creates `stats`, without which Show_selector and Show_range can't run. `uniqueId`
// names the owned tower, `uniqueId_battle` this one placed copy.
void Unit::Init(int ownedId) {
    enemies = v::trSystem().Find<Enemies>();
    uniqueId_battle = UniqueIds::newId();
    uniqueId = ownedId;
    towerId = userData::Get_itemId("unit", ownedId);
    tower_key = json_unit::tower_key(towerId);
    type = json_unit::type(towerId);

    Take_place();
    Units::Add_unit(uniqueId_battle, *this);
    Add_parts();
    Show_selector(false);
    Show_range(false);
    if (enemies) {
        enemies->Resume_spawn();  // the drag had paused it
        // Comes after Take_place has switched on the obstacles, so that the new ways lead around
        // them.
        enemies->RepathAgents();
    }
    Check_affectedTowers();
    SetUI_progressUpgrade();
    Show_arrival();
}

void Unit::Take_place() {
    engine::Node& node = GetNode();
    node.SetParent(v::trIngame().Get("layout/ally"));
    node.Rename(std::to_string(uniqueId_battle));
    // RangeDisplay divides by this scale to turn ranges into local lengths.
    node.SetScale(v::default_size);
    if (type == "soldier") {  // no two of them on the very same spot
        node.SetPosition(node.Position() + engine::Vec2{engine::Random::Between(-0.01f, 0.01f),
                                                        engine::Random::Between(-0.01f, 0.01f)});
    }

    trSprite = node.Get("sprite");
    trSprite->Get<SpriteOrders>().Init();  // under the finger it lay above everything
    trCenter = node.Get("pos_center");
    tr_fx_upgrade = node.Get("pos_fx_upgrade");
    trUpgradeBar = node.Get("pos_progress/pos_upgrade");
    trBuffArea = node.Find("buffArea");
    trBadge_upgrade = node.Find("badge_upgrade");
    // There are no stats yet, so only the hand is asked. SetUI_badgeUpgrade later looks at the
    // slots as well.
    if (trBadge_upgrade) trBadge_upgrade->SetActive(Battle_deck::upgrade_cards_current.Contains(uniqueId));

    // The marks of the drag go.
    node.Get("overrap").SetActive(false);
    engine::Node& cells = node.Get("col_obstacle");
    for (engine::Sprite* mark : cells.FindAllBelow<engine::Sprite>()) mark->Destroy();
    // Gathered for every tower, but switched on here only for those whose row makes them an
    // obstacle.
    for (engine::Obstacle* obstacle : cells.FindAllBelow<engine::Obstacle>())
        obstacles.emplace_back(obstacle);
    if (json_unit::Is_obstacle(towerId)) Enable_obstaclesAll();
}

void Unit::Add_parts() {
    engine::Node& node = GetNode();
    if (hasCoolDown(json_unit::data.At(towerId))) node.Add<Unit_progress_coolAtk>().Init(*this);
    behaviour = TowerBehaviour::Attach(node, towerId);
    node.Add<Unit_progress_hp>().Init(*this);
    stats = node.Add<Unit_stat>();
    // Must run before the stats are asked for movement and upgrade cards below.
    stats->Init(*this);

    isMobile = stats->hasMove();
    // Adds up what the whole tower can take: slots with maxima of 5 and 3 and an empty one give 8.
    // SetUI_progressUpgrade measures against this sum.
    for (const UpgradeCard& card : stats->upgradeCards) {
        if (!card.IsEmpty()) upgrade_amount_max += card.upgrade_max;
    }
}

void Unit::Show_arrival() {
    if (auto* animator = GetNode().Find<engine::Animator>()) animator->Play("place", true);
    showOverFootprint("new/fx/fx_place", *this);
}

void Unit::Enable_obstaclesAll() {
    for (const auto& obstacle : obstacles) obstacle->SetEnabled(true);
}

void Unit::update() {
    // A tower that stands still keeps the place its gauge got when it was made.
    if (isMobile && progress_upgrade) progress_upgrade->SetWorldPosition(trUpgradeBar->WorldPosition());
}

void Unit::onDestroy() {
    // The gauge is a child of the HUD and would outlive the tower.
    if (progress_upgrade) progress_upgrade->Destroy();
}

// Hits on a dead tower are ignored. Die comes last because it destroys the node, which the bar and
// the number still need.
void Unit::TakeDamage(float damage) {
    if (isDead) return;
    stats->hp -= damage;
    Sound::Playsfx("hit_dull");
    SetUI_hp();
    if (userData::is_damageNum()) Show_damage(damage);
    if (stats->hp <= 0) Die();
}

void Unit::Show_damage(float damage) {
    Effects::Show_number("tDamage_general", GetNode().WorldPosition() + engine::Vec2{0, 1.5f},
                         tool::StrF0(damage));
}

void Unit::Die() {
    if (isDead) return;
    // Runs before Remove, while the node still exists. A tower that the player removes goes
    // straight to Remove and so doesn't explode.
    if (behaviour && behaviour->IsStarted()) behaviour->ExplosionSelf();
    Remove();
}

void Unit::Remove() {
    if (isDead) return;
    // Set before anything else, so that a call that comes back here from the steps below ends at
    // once.
    isDead = true;
    // A selected tower must be let go first, or the upgrade panel would stay open for a tower that
    // is going.
    if (Units::IsSelected(uniqueId_battle)) {
        Units::Unselect_all();
        Battle::Show_deck();
    }
    if (stats->isBuffTower()) {
        Units::Remove_buffTower(*this);
        // Buffs are stored under the giver's battle id, so each unit can drop just those that came
        // from this tower.
        for (const auto& [id, unit] : Units::units) unit->stats->Remove_buff(uniqueId_battle);
    }
    Clear_buffLinks();
    Sound::Playsfx("tower_die");
    showOverFootprint("new/fx/fx_tower_die", *this);
    Units::Remove_tower(uniqueId, uniqueId_battle);

    GetNode().Destroy();  // with its obstacles, so that the new ways may lead over its place
    if (enemies) enemies->RepathAgents();
    Units::CheckBuff();
}

// Units of type "tower" never move. For the others the mover is added on the first call and reused
// afterwards.
void Unit::MoveTo(float x, float y) {
    if (type == "tower") return;
    Unit_mover* mover = GetNode().Find<Unit_mover>();
    if (!mover) {
        mover = &GetNode().Add<Unit_mover>();
        mover->Init(*this);
    }
    mover->MoveTo(x, y);
}

// Any word but "far" means the nearest. The result is null when no enemy in range can be hit.
Enemy* Unit::Get_enemyInRange(std::string_view distanceType) {
    using enum TowerStats::Distance;
    return stats->Get_enemyInRange(GetNode().WorldPosition(), stats->range(),
                                   distanceType == "far" ? Far : Close);
}

// A null enemy gives false, but a given one must have its stats. The same goes for the two checks
// below.
bool Unit::IsAbleToIce(Enemy* enemy) const {
    return enemy && stats->is_ice && !enemy->stats->Is_immunity("ice");
}

bool Unit::IsAbleToKnockback(Enemy* enemy) const {
    return enemy && stats->is_knockback && !enemy->stats->Is_immunity("knockback");
}

bool Unit::IsAbleToTeleport(Enemy* enemy) const {
    return enemy && stats->is_portal && !enemy->stats->Is_immunity("portal");
}

// Needs `stats`. The hitbox goes first because a strip uses the same sprite, and Show_range then
// has the last word on it.
void Unit::Show_selector(bool isShown) {
    GetNode().Get("selector").SetActive(isShown);
    Show_hitbox(isShown);
    Show_buffArea(isShown);
    if (stats->range() > 0) Show_range(isShown);
}

void Unit::Show_range(bool isShown) {
    if (isShown) {
        // For a strip with a range above 0 this also sets the collider, so Set_rangeBox is called
        // only in the other branch.
        RangeDisplay::Show(GetNode(), towerId, stats->range());
    } else {
        RangeDisplay::Hide(GetNode(), towerId);
        Set_rangeBox();  // a strip finds enemies also while it isn't seen
    }
}

void Unit::Set_rangeBox() { RangeDisplay::Set_rangeBox(GetNode(), towerId, stats->range()); }

void Unit::Show_hitbox(bool isShown) {
    const engine::Node* area = GetNode().Find("col_hit");
    if (auto* sprite = area ? area->Find<engine::Sprite>() : nullptr) sprite->SetEnabled(isShown);
}

void Unit::SetUI_hp() { GetNode().Get<Unit_progress_hp>().SetUI_bar(stats->hp / stats->hp_max()); }

// Follows the player's setting each time it runs: the gauge is destroyed when unwanted and made
// when first needed.
void Unit::SetUI_progressUpgrade() {
    if (!userData::is_progressUpgrade()) {
        if (progress_upgrade) progress_upgrade->Destroy();
        return;
    }
    if (!progress_upgrade) {
        progress_upgrade = engine::Templates::Make("new/fx/progress_upgrade", v::trHudDynamic());
        progress_upgrade->Rename("progress_upgrade_" + std::to_string(uniqueId_battle));
        progress_upgrade->SetScale(0.6f);
        progress_upgrade->SetWorldPosition(trUpgradeBar->WorldPosition() + engine::Vec2{0, 1});
    }
    int used = 0;
    for (const UpgradeCard& card : stats->upgradeCards) used += card.usage;
    // A tower without upgrades has 0 of 0 and counts as complete, which also avoids dividing by
    // zero. With 3 of 8 used, the bar is filled to 0.375.
    const bool isComplete = used >= upgrade_amount_max;
    auto& bar = progress_upgrade->Get<engine::Image>("layout/bar");
    bar.SetFill(isComplete ? 1 : static_cast<float>(used) / static_cast<float>(upgrade_amount_max));
    bar.SetColor(isComplete ? upgradesDoneColor : upgradesLeftColor);
}

void Unit::SetUI_badgeUpgrade() {
    if (!trBadge_upgrade) return;
    bool canUseCard = false;
    for (int slot = 0; slot < std::ssize(stats->upgradeCards); ++slot) {
        const UpgradeCard& card = stats->upgradeCards[static_cast<size_t>(slot)];
        // Both must hold for the same slot: a card for a full slot doesn't light the badge, nor
        // does a free slot without a card.
        if (card.usage < card.upgrade_max && Battle_deck::Has_upgrade_card(uniqueId, slot)) canUseCard = true;
    }
    trBadge_upgrade->SetActive(canUseCard);
}

}  // namespace orvanthal
