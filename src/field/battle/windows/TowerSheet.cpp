#include "battle/windows/TowerSheet.h"

#include "app/config/config_limit.h"
#include "app/tool/Highlighted.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "battle/windows/Dialog_unitDetail_ingame.h"
#include "data/battle/json_unit.h"
#include "data/json.h"
#include "data/progress/topic.h"
#include "dialogs/items/ItemWords.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

constexpr std::string_view sheetCode = "DIALOG_UNIT_DETAIL_INGAME";

void writeOnSheet(std::string_view path, std::string words) {
    TowerSheet::tr().Get("layout").Get<engine::Text>(path).SetText(std::move(words));
}

void showBuffTargets(int towerId) {
    const std::vector<std::string>* keys = json_unit::Get_buffTargetTowers(towerId);
    if (!keys) return;
    std::string towers;
    for (const std::string& key : *keys)
        ItemWords::Append(towers, key == "all" ? json::strUI(text::all) : json_unit::name(key));
    TowerTable::ShowRow(TowerSheet::tr().Get("layout/stats/buffTarget"), json::strUI(text::strengthens),
                        towers);
}

void showPortrait(int towerId) {
    engine::Node& info = TowerSheet::tr().Get("layout/info");
    info.Get<engine::Text>("t_name").SetText(json_unit::name(towerId));
    info.Get<engine::Text>("t_desc").SetLineSpacing(userData::language() == "th" ? 0.8f : 1.1f);
    info.Get<engine::Text>("t_desc").SetText(json_unit::desc(towerId));
    info.Get<engine::Image>("icon/sprite").SetPicture("new/icon/unit/" + tool::StrN(towerId));
}

void showGradeAndLevel(int uniqueId) {
    engine::Node& layout = TowerSheet::tr().Get("layout");
    const bool isOwned = userData::HasTowerUniqueId(uniqueId);
    for (const char* part : {"info/grade", "info/icon/grade", "level"}) layout.Get(part).SetActive(isOwned);
    if (!isOwned) return;

    const int gradeId = userData::Get_gradeId("unit", uniqueId);
    layout.Get<engine::Image>("info/icon/grade").SetColor(tool::GetGradeColor(gradeId));
    writeOnSheet("level/t_name", json::strUI(text::level));
    writeOnSheet("level/t_desc", Highlighted(userData::Get_levelId("unit", uniqueId) + 1) + " / " +
                                     tool::StrN(config_limit::Get_levelId_max_unit(gradeId) + 1));
}

void bindSheetButton(std::string_view path, void (*press)()) {
    engine::Button& button = TowerSheet::tr().Get<engine::Button>(path);
    button.RemoveListeners();
    button.OnPress(press);
}

}  // namespace

engine::Node& TowerSheet::tr() { return v::trUI_new().Get("window/dialog_unitDetail_ingame"); }

void TowerSheet::SetUI(int uniqueId, int towerId, const TowerTable::Reader& stat) {
    showPortrait(towerId);
    showGradeAndLevel(uniqueId);
    writeOnSheet("desc/t", json::strUI(text::battleSlowsWhileReading));
    tr().Get("layout/btns/btn_rotate").SetActive(false);

    TowerTable::Show(tr().Get("layout/stats"), towerId, stat);
    showBuffTargets(towerId);
}

void TowerSheet::Open() {
    bindSheetButton("btn_close", Dialog_unitDetail_ingame::Hide);
    bindSheetButton("layout/btns/btn_close", Dialog_unitDetail_ingame::Hide);
    bindSheetButton("layout/btns/btn_rotate", Dialog_unitDetail_ingame::Press_rotate);
    tool::ShowLayout(tr(), sheetCode, Dialog_unitDetail_ingame::Hide);
    hold.Slow();
    userData::Set_complete_tutorial(topic::towerDetails);
    Dialog_unitDetail_ingame::isShow = true;
}

void TowerSheet::Close() {
    tool::HideLayout(tr(), sheetCode);
    hold.End();
    Dialog_unitDetail_ingame::isShow = false;
}

}  // namespace orvanthal
