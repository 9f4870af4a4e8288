/*
 * Writes names, pictures, colours and texts into template pieces that several item windows share.
 * It keeps no state: each call reads the item from userData by category and unique id and fills
 * the node it was given. Rows with text of varying length go through WriteAndFit, which sets their
 * height.
 */
#include "dialogs/items/ItemSheet.h"

#include <algorithm>
#include <cmath>

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Window.h"
#include "data/json.h"
#include "dialogs/items/ItemWords.h"
#include "lobby/items/ItemCell.h"
#include "player/store/userData.h"

namespace orvanthal {

// Life towers are drawn in the colour of grade 0 without asking for a grade, and a negative grade
// is raised to 0, so the colour lookup never gets a negative id.
void ItemSheet::ShowPortrait(engine::Node& info, std::string_view category, int uniqueId, std::string desc) {
    const int id = userData::Get_itemId(category, uniqueId);
    const int grade = category == "lifetower" ? 0 : std::max(userData::Get_gradeId(category, uniqueId), 0);
    info.Get<engine::Text>("t_name").SetText(ItemWords::Name(category, id));
    info.Get<engine::Text>("t_desc").SetText(std::move(desc));
    info.Get<engine::Image>("icon/sprite").SetPicture(Icon(category, uniqueId));
    for (const char* tinted : {"icon/grade", "icon/light", "rays"})
        info.Get<engine::Image>(tinted).SetColor(tool::GetGradeColor(grade));
}

void ItemSheet::ShowRow(engine::Node& row, std::string heading, std::string_view child, std::string words) {
    row.Get<engine::Text>("t_name").SetText(std::move(heading));
    WriteAndFit(row, child, std::move(words));
}

// A negative grade counts as 0 for both the name and its colour. Empty words are replaced by the
// text for none, so the row doesn't stand blank.
void ItemSheet::ShowGradeBonus(engine::Node& row, int grade_id, std::string words) {
    grade_id = std::max(grade_id, 0);
    ShowRow(row,
            tool::SetColor_byGrade(grade_id, tool::GetGradeName(grade_id)) + tool::Set_gray(" / ") +
                json::strUI(text::gradeBonus),
            "t_amount", words.empty() ? json::strUI(text::none) : std::move(words));
}

// An empty slot or an item that is no longer owned gets the picture "trans" and a neutral colour,
// which clears what the card showed before. wordsOf is called only for an owned item, so it
// needn't handle -1.
void ItemSheet::ShowSlot(engine::Node& card, std::string_view category, int uniqueId, std::string_view child,
                         std::string (*wordsOf)(int)) {
    const bool isFilled = userData::HasItem(category, uniqueId);
    card.Get<engine::Text>(child).SetText(isFilled ? wordsOf(uniqueId) : json::strUI(text::empty));
    card.Get<engine::Image>("thum/icon").SetPicture(isFilled ? Icon(category, uniqueId) : "trans");
    card.Get<engine::Image>("thum/grade")
        .SetColor(isFilled ? tool::GetGradeColor(userData::Get_gradeId(category, uniqueId))
                           : v::color_noGrade);
}

void ItemSheet::LabelButtons(const Window& window) {
    static constexpr std::pair<const char*, TextId> captions[]{{"btn_close/t", text::close},
                                                               {"btn_equip/t", text::equip},
                                                               {"btn_unequip/t", text::takeOff},
                                                               {"btn_change/t", text::swap},
                                                               {"btn_dismantle/t", text::dismantle}};
    for (const auto& [button, caption] : captions) {
        // Each path is looked up before it is labelled, because a window need not have all five
        // buttons. Those it lacks are passed over.
        const std::string path = std::string("layout/btns/") + button;
        if (window.Find(path)) window.Label(path, caption);
    }
}

// Takes the label's present height off the row and adds what the text needs at the same width,
// rounded up, plus one. A row of 100 with a label of 30 and a text of 42.3 becomes 100 - 30 + 43 +
// 1 = 114. The label has to stretch with its row, or writing the same words again would make the
// row higher each time.
void ItemSheet::WriteAndFit(engine::Node& row, std::string_view child, std::string words) {
    engine::Text& label = row.Get<engine::Text>(child);
    label.SetText(std::move(words));
    const engine::Vec2 room = row.Get(child).Size();
    row.SetSize({row.Size().x, row.Size().y - room.y + std::ceil(label.SizeFor(room.x).y) + 1});
}

// The picture goes by the id in the table, so all copies of an item share it whatever their grade
// or level.
std::string ItemSheet::Icon(std::string_view category, int uniqueId) {
    return ItemCell::Icon(category, userData::Get_itemId(category, uniqueId));
}

}  // namespace orvanthal
