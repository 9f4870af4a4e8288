/*
 * Fills a small window about one item: its name, its description, its picture and, for a grade of
 * 0 or more, a coloured frame. Show passes its arguments on to SetUI only when the window has
 * opened.
 */
#include "dialogs/info/Dialog_infoItem.h"

#include "app/tool/tool.h"
#include "data/battle/json_unit.h"
#include "data/json.h"
#include "dialogs/items/ItemWords.h"
#include "lobby/items/ItemCell.h"

namespace orvanthal {
namespace {

// Parts, artifacts and magic stones share one text per kind, whatever the id. Any other key falls
// through to the unit table, where the id picks the row.
const std::string& descOfItem(const std::string& kind, int id) {
    if (kind == "part") return json::strUI(text::partDesc);
    if (kind == "artifact") return json::strUI(text::artifactDesc);
    if (kind == "magicstone") return json::strUI(text::magicStoneDesc);
    return json_unit::desc(id);
}

}  // namespace

void Dialog_infoItem::Show(const std::string& key, int item_id, int grade_id) {
    if (window.Open(Press_close)) SetUI(key, item_id, grade_id);
}

void Dialog_infoItem::SetUI(const std::string& item_key, int item_id, int grade_id) {
    window.Text("layout/title/t").SetText(ItemWords::Name(item_key, item_id));
    window.Text("layout/detail/t").SetText(descOfItem(item_key, item_id));
    window.Image("layout/detail/icon/sprite").SetPicture(ItemCell::Icon(item_key, item_id));
    window.Get("layout/detail/icon/grade").SetActive(grade_id >= 0);
    if (grade_id >= 0) window.Image("layout/detail/icon/grade").SetColor(tool::GetGradeColor(grade_id));
}

}  // namespace orvanthal
