/*
 * Lists the bonus of each grade above the lowest for one owned item. SetUI finds the item's row in
 * its table, then fills one line per grade with a colour, a name and the words from bonusOfGrade.
 * The grade given to Show decides where the tick stands.
 */
#include "dialogs/items/Dialog_infoGradeBonus.h"

#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "dialogs/items/ItemSheet.h"
#include "dialogs/items/ItemWords.h"
#include "player/keys_class.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// Artifacts are described by the skill of the grade alone, units by its upgrades alone, and parts
// by upgrades tied to their targets. Whatever remains gets both upgrades and skill.
std::string bonusOfGrade(std::string_view category, int id, int grade) {
    if (category == "artifact") return ItemWords::SkillOfGrade(category, id, grade);
    const std::string upgrades = ItemWords::Upgrades(category, id, grade);
    if (category == "unit") return upgrades;
    if (category == "part")
        return ItemWords::ForTargets(category, id, upgrades, ItemWords::Manner::KeepingPlus);

    std::string bonus = ItemWords::ForTargets(category, id, upgrades);
    ItemWords::Append(bonus, ItemWords::SkillOfGrade(category, id, grade));
    return bonus;
}

}  // namespace

void Dialog_infoGradeBonus::Show(std::string_view item_type, int uniqueId, int grade_id) {
    if (window.Open(Hide)) SetUI(item_type, uniqueId, grade_id);
}

void Dialog_infoGradeBonus::SetUI(std::string_view item_type, int uniqueId, int grade_id) {
    window.Label("layout/top/t_title", text::gradeBonus);
    window.Text("layout/desc/t")
        .SetText(json::strUI(text::everyGradeWakesBonus) + "\n" + json::strUI(text::bonusesWhileEquipped));
    ItemSheet::LabelButtons(window);

    const int id = userData::Get_itemId(item_type, uniqueId);
    // Grade 0 has no row: a list of 6 grades fills rows 1 to 5.
    for (int grade = 1; grade < std::ssize(keys_class::grades); ++grade) {
        engine::Node& row = window.Get("layout/info/grade/" + tool::StrN(grade));
        // Only the very grade gets the tick: at grade 3, rows 1 and 2 show the lock just as row 4
        // does. At grade 0 every row is locked.
        row.Get("icon_check/icon").SetActive(grade == grade_id);
        row.Get("lock").SetActive(grade != grade_id);
        row.Get<engine::Image>("icon/icon").SetColor(tool::GetGradeColor(grade));
        const std::string bonus = bonusOfGrade(item_type, id, grade);
        ItemSheet::WriteAndFit(row, "t_name",
                               tool::GetGradeName(grade) + separators::Colon() +
                                   (bonus.empty() ? json::strUI(text::none) : bonus));
    }
}

}  // namespace orvanthal
