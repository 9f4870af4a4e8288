/*
 * Draws a tower's reach in the tower's own local space, as a disc with a ring or as a strip,
 * depending on the range type in its row. Show clears the old picture and draws the new one. The
 * strip is also a collider, so Set_rangeBox can be used without showing anything.
 */
#include "battle/units/RangeDisplay.h"

#include <numbers>

#include "app/tool/v.h"
#include "data/battle/json_unit.h"
#include "platform/drawing/Line.h"
#include "platform/drawing/Sprite.h"
#include "platform/physics/BoxCollider.h"
#include "platform/scene/Node.h"

namespace orvanthal {
namespace {

// Ranges are world lengths, while the tower's children live under its scale. At a scale of 0.5, a
// range of 3 becomes 6 local units, which show as 3 again.
constexpr float cellsPerUnit = 1 / v::default_size.x;

void showSpriteOf(engine::Node& tower, std::string_view child, bool isShown) {
    const engine::Node* node = tower.Find(child);
    if (auto* sprite = node ? node->Find<engine::Sprite>() : nullptr) sprite->SetEnabled(isShown);
}

void drawRangeRing(engine::Node& tower, float radius) {
    constexpr int corners = 50;
    const engine::Vec2 center = tower.Get("pos_center").Position();
    std::vector<engine::Vec2> points;
    // The corners lie 7.2 degrees apart. The last stops short of the first, and SetClosed joins
    // them.
    for (int i = 0; i < corners; ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / corners;
        points.push_back(center + engine::Vec2{std::cos(angle), std::sin(angle)} * radius);
    }
    auto& ring = tower.AddChild("line").Add<engine::Line>();
    ring.SetPoints(std::move(points));
    ring.SetClosed(true);
    ring.SetWidth(0.05f);
    ring.SetOrder(2000);
}

}  // namespace

void RangeDisplay::Show(engine::Node& tower, int towerId, float range) {
    // Each drawing adds a new child "line", and Hide destroys just one, so the old ring must go
    // first.
    Hide(tower, towerId);
    if (range <= 0) return;
    const std::string& shape = json_unit::range_type(towerId);
    if (shape == "circle") {
        const float radius = range * cellsPerUnit;
        showSpriteOf(tower, "range", true);
        tower.Get("range").SetScale(2 * radius);
        drawRangeRing(tower, radius);
    } else if (shape == "box") {
        showSpriteOf(tower, "col_hit", true);
        Set_rangeBox(tower, towerId, range);
    }
}

void RangeDisplay::Hide(engine::Node& tower, int towerId) {
    showSpriteOf(tower, "range", false);
    if (engine::Node* ring = tower.Find("line")) ring->Destroy();
    // For other shapes this sprite belongs to Unit::Show_hitbox. Hiding it here would undo that
    // when Show runs right after it.
    if (json_unit::range_type(towerId) == "box") showSpriteOf(tower, "col_hit", false);
}

void RangeDisplay::Set_rangeBox(engine::Node& tower, int towerId, float range) {
    engine::Node* strip = tower.Find("col_hit");
    if (!strip || json_unit::range_type(towerId) != "box") return;
    const engine::Vec2 size{static_cast<float>(json_unit::place_width(towerId)), range * cellsPerUnit};
    // Puts the near edge at the tower's origin: a length of 6 gives an offset of 3 and covers 0 to
    // 6.
    const engine::Vec2 middle{0, size.y / 2};
    strip->SetScale(1);
    auto& sprite = strip->Get<engine::Sprite>();
    sprite.SetSize(size);
    sprite.SetOffset(middle);
    auto& box = strip->Get<engine::BoxCollider>();
    box.SetSize(size);
    box.SetOffset(middle);
}

}  // namespace orvanthal
