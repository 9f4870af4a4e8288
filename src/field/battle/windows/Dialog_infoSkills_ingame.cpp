#include "battle/windows/Dialog_infoSkills_ingame.h"

#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "battle/Battle_skills.h"
#include "data/battle/json_skill.h"
#include "data/json.h"
#include "enemies/skills/SkillTotals.h"

namespace orvanthal {
namespace {

constexpr size_t mostWithoutScrolling = 11;

std::string stressed(float number) { return tool::Set_yellow(tool::ToLocalizedF1(number)); }
std::string stressedShare(float share) { return stressed(share * 100) + "%"; }

std::string skillLine(const std::string& key, int count) {
    const float amount = json_skill::Get_amount(key) * static_cast<float>(count);
    const bool isRate = json_skill::Get_increase_type(key) == "rate";
    return Filled(
        json_skill::Get_desc(key),
        {{"{amount}", isRate ? stressedShare(amount) : stressed(amount)},
         {"{chance}", stressedShare(json_skill::Get_chance(key) * static_cast<float>(count))},
         {"{duration}", stressed(json_skill::Get_duration(key))},
         {"{cool}", Filled(json::strUI(text::seconds), {{"{s}", stressed(json_skill::Get_cool(key))}})},
         {"{count}", tool::Set_yellow(json_skill::GetRaw_condition(key))}});
}

}  // namespace

void Dialog_infoSkills_ingame::Show() {
    if (window.Open(Hide, nullptr)) SetUI();
}

void Dialog_infoSkills_ingame::SetUI() {
    window.Label("layout/label/t", text::activeSkillsTitle);
    window.Label("layout/btns/btn_close/t", text::close);
    window.Text("layout/desc/t")
        .SetText(
            Filled(json::strUI(text::chanceLimit), {{"{chance}", stressedShare(SkillTotals::chance_max)}}));
    const bool scrolls = Battle_skills::registedSkillKeys.size() > mostWithoutScrolling;
    window.Get("layout/items").SetActive(!scrolls);
    window.Get("layout/items_scrollview").SetActive(scrolls);
    engine::Node& list = window.Get(scrolls ? "layout/items_scrollview/viewport/content" : "layout/items");

    float towerAtk = 0;  // all skills of this type make one line
    for (const auto& [key, count] : Battle_skills::registedSkillKeys) {
        if (json_skill::Get_skillType(key) == "toweratk") {
            towerAtk += json_skill::Get_amount(key) * static_cast<float>(count);
        } else {
            Make_item(list, skillLine(key, count));
        }
    }
    if (towerAtk > 0)
        Make_item(list, Filled(json_skill::Get_desc("toweratk_0"), {{"{amount}", stressedShare(towerAtk)}}));
}

void Dialog_infoSkills_ingame::Make_item(engine::Node& list, const std::string& desc) {
    engine::Node& line = window.Get("layout/items/template").CloneInto(list);
    line.Get<engine::Text>("t_name").SetText(desc);
    line.SetActive(true);
}

}  // namespace orvanthal
