/*
 * Paints a cell for an owned item, for a kind of item or for nothing. These ways in all end in
 * paintCell, which sets the icon, the colours, the light and the tick each time, so a cell can be
 * used again without traces of the item before.
 */
#include "lobby/items/ItemCell.h"

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "platform/scene/Node.h"
#include "platform/ui/Image.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

void paintCell(engine::Node& cell, const std::string& icon, int gradeId) {
    const engine::Color color = gradeId < 0 ? v::color_noGrade : tool::GetGradeColor(gradeId);
    cell.Get<engine::Image>("icon").SetPicture(icon);
    cell.Get<engine::Image>("grade").SetColor(color);
    cell.Get<engine::Image>("light").SetColor(color);
    cell.Get("light").SetActive(gradeId >= 0);
    // Show turns the tick on afterwards, so it has to paint first.
    cell.Get("equip").SetActive(false);
}

}  // namespace

void ItemCell::Show(engine::Node& cell, std::string_view category, int uniqueId, bool isEquipped) {
    const Record& item = userData::Get_item_stats(category, uniqueId);
    const int itemId = item.Int("id", -1);
    if (itemId < 0) return ShowEmpty(cell);
    ShowKind(cell, category, itemId, item.Int("grade_id", -1));
    cell.Get("equip").SetActive(isEquipped);
}

void ItemCell::ShowKind(engine::Node& cell, std::string_view category, int itemId, int gradeId) {
    paintCell(cell, Icon(category, itemId), gradeId);
}

void ItemCell::ShowEmpty(engine::Node& cell) { paintCell(cell, "trans", -1); }

std::string ItemCell::Icon(std::string_view category, int itemId) {
    // The category "lifetower" shares the pictures of units: its item 3 gives "new/icon/unit/3".
    return "new/icon/" + std::string(category == "lifetower" ? "unit" : category) + "/" + tool::StrN(itemId);
}

}  // namespace orvanthal
