/*
 * Describes one item in a window, given its kind, id and grade. Show goes on to SetUI only if the
 * window opens, and SetUI takes words and picture according to the kind.
 */
#include "dialogs/info/Dialog_infoItem.h"

#include "app/tool/tool.h"
#include "data/battle/json_unit.h"
#include "data/items/json_artifact.h"
#include "data/items/json_magicstone.h"
#include "data/items/json_part.h"
#include "data/json.h"

namespace orvanthal {
namespace {

struct NameAndDesc {
    std::string name, desc;
};

// Parts, artifacts and magic stones share one description per kind. Whatever else comes in,
// "lifetower" included, is looked up as a tower, with a description of its own.
NameAndDesc wordsOfItem(const std::string& kind, int id) {
    if (kind == "part") return {json_part::name(id), json::strUI(text::partDesc)};
    if (kind == "artifact") return {json_artifact::name(id), json::strUI(text::artifactDesc)};
    if (kind == "magicstone") return {json_magicstone::name(id), json::strUI(text::magicStoneDesc)};
    return {json_unit::name(id), json_unit::desc(id)};
}

}  // namespace

void Dialog_infoItem::Show(const std::string& key, int item_id, int grade_id) {
    if (window.Open(Press_close)) SetUI(key, item_id, grade_id);
}

void Dialog_infoItem::SetUI(const std::string& item_key, int item_id, int grade_id) {
    const NameAndDesc words = wordsOfItem(item_key, item_id);
    // Life towers use the tower pictures: "lifetower" with id 3 loads new/icon/unit/3.
    const std::string folder = item_key == "lifetower" ? "unit" : item_key;
    window.Text("layout/title/t").SetText(words.name);
    window.Text("layout/detail/t").SetText(words.desc);
    window.Image("layout/detail/icon/sprite").SetPicture("new/icon/" + folder + "/" + tool::StrN(item_id));
    window.Get("layout/detail/icon/grade").SetActive(grade_id >= 0);
    // A negative grade means none, so no colour is looked up for it.
    if (grade_id >= 0) window.Image("layout/detail/icon/grade").SetColor(tool::GetGradeColor(grade_id));
}

}  // namespace orvanthal
