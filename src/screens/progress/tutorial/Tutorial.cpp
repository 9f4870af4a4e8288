#include "progress/tutorial/Tutorial.h"

#include <algorithm>
#include <string>

#include "account/login/Dialog_nickname.h"
#include "account/settings/Setting.h"
#include "app/config/configs.h"
#include "app/state/states.h"
#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "data/battle/json_wave.h"
#include "data/json.h"
#include "data/progress/json_tutorial.h"
#include "platform/animation/Animator.h"
#include "platform/ui/Button.h"
#include "platform/ui/PointerArea.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "progress/results/Dialog_result.h"

namespace orvanthal {
namespace {

constexpr int step_parts = 50;
constexpr int step_endless = 140;

// The table marks what matters as "#<life tower#>".
std::string wordsOf(int step) {
    std::string words = json_tutorial::desc(step);
    if (step == step_parts)
        words = FilledWithWords(words, {{"{name}", tool::Set_yellow(json::strUI(text::part))}});
    if (step == step_endless)
        words = Filled(words, {{"{wave}", Highlighted(json_wave::wave_max("infinite", 0))}});
    return Filled(words, {{"#<", tool::str_color16_yellow}, {"#>", "</color>"}});
}

bool hasRow(int step) { return json_tutorial::data.Find(step) != nullptr; }

}  // namespace

void Tutorial::Show(int topicId) {
    if (IsComplete(topicId)) return;
    if (topicId == topic::welcome) {
        userData::Set_complete_tutorial(topicId);
        userData::Save_process();
    }
    if (isProgress || !hasRow(topicId) || IsBlocked(topicId) || !CheckRequireIds(topicId)) return;
    isProgress = true;
    selected_topic_id = process_id = topicId;
    Set_focus();
}

void Tutorial::Hide() {
    if (states::isIngamePlay && trBox_bottom().IsActive()) Unlock_camera();
    hold.End();
    tool::HideLayout(tr(), "");
    Show_box(false);
    isProgress = false;
}

bool Tutorial::IsComplete(int topicId) { return userData::isTutorial_complete(topicId); }

void Tutorial::Press_next() {
    if (!isProgress) return;
    process_id = json_tutorial::next_id(process_id);
    if (process_id < 1) {
        Complete();
    } else if (hasRow(process_id)) {
        Set_dialog();
    } else {
        Hide();
    }
}

// In a battle most hints ask for a touch of something beside their box. It closes the hint and counts: nobody
// has to touch twice. One on the box is no touch of what lies under it. Elsewhere that may be a shop's
// button.
bool Tutorial::Make_way(engine::Vec2 pixels) {
    const bool isLast = json_tutorial::next_id(process_id) < 1;
    if (!states::isIngamePlay || !isLast || engine::ScreenRoot::PixelsOf(trBox_bottom()).Contains(pixels))
        return false;
    Press_next();
    return true;
}

engine::Node& Tutorial::tr() {
    engine::Node& overlay = v::trUI().Get("window/dialog_tutorial");
    if (!isInitialized) {
        overlay.Get<engine::Button>("box_bottom/layout/btn").OnPress(Press_next);
        overlay.Get<engine::Button>("btn_anywhere").OnPress(Press_next);
        overlay.Get<engine::PointerArea>("btn_anywhere").makesWay = Make_way;
        isInitialized = true;
    }
    return overlay;
}

engine::Node& Tutorial::trBox_bottom() { return tr().Get("box_bottom"); }

// The label that asks for a battle's first tower stands in the same place, and makes way.
void Tutorial::Show_box(bool show) {
    trBox_bottom().SetActive(show);
    v::trHud_ingame().Get("label_start/content").SetActive(!show);
}

bool Tutorial::IsBlocked(int topicId) {
    return Setting::isShow() || Dialog_result::isShow() || Dialog_nickname::isShow() ||
           !IsAllowedByBattle(topicId);
}

bool Tutorial::CheckRequireIds(int topicId) {
    return std::ranges::all_of(json_tutorial::RequireIds(topicId), IsComplete);
}

void Tutorial::Set_focus() {
    const auto explain = [topic = selected_topic_id] {
        if (isProgress && process_id == topic) Set_dialog();
    };
    if (!states::isIngamePlay || !Look_at(json_tutorial::Get_focus(process_id), explain)) return Set_dialog();
    // The overlay is up without its box, so that no button can send the camera elsewhere meanwhile.
    tool::ShowLayout(tr(), "");
}

void Tutorial::Set_dialog() {
    if (states::isIngamePlay) hold.Slow();
    tool::ShowLayout(tr(), "");
    Show_box(true);
    Set_position();
    tool::SetLabel(trBox_bottom().Get<engine::Text>("layout/t"), wordsOf(process_id));
    tr().Get<engine::Animator>().Play("show", true);
}

// The life tower stands at the lower end of its map, where the camera can't lift it above the box.
void Tutorial::Set_position() {
    const bool isAboutLifeTower = states::isIngamePlay && json_tutorial::Get_focus(process_id) == "livetower";
    trBox_bottom().SetWorldPosition(tr().Get(isAboutLifeTower ? "pos/high" : "pos/bottom").WorldPosition());
}

void Tutorial::Complete() {
    userData::Set_complete_tutorial(selected_topic_id);
    tool::tshow("+++ TUTORIAL COMPLETE : " + tool::Set_yellow(std::to_string(selected_topic_id)));
    // In a battle nothing is saved; the topic goes out with its result.
    if (configs::IsAllowedLocalSave_gameData()) userData::Save_process();
    Hide();
}

}  // namespace orvanthal
