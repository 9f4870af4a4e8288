#include "progress/events/Dialog_seasonPass_tap.h"

#include "app/state/states.h"
#include "app/tool/Filled.h"
#include "app/tool/refusals.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "player/clock/LeftTimer.h"
#include "progress/events/Dialog_seasonPass.h"
#include "progress/events/Dialog_seasonPass_pass.h"
#include "progress/events/Dialog_seasonPass_quest.h"

namespace orvanthal {
namespace {

// The levels end with the round or with the month, whichever comes first.
const char* endOfLevels() {
    const bool isMonthFirst =
        time::GetFirstDayOfNextMonth(states::time->getNow()) < Dialog_seasonPass::GetDateNextSeasonStart();
    return isMonthFirst ? "NEXT_MONTH" : "NEXT_SEASONPASS";
}

void showPassHeader(const Window& window, const char* countdown) {
    window.Text("layout/top/title/t_title").SetText(Filled(json::strUI(text::seasonPass), {{"{grade}", ""}}));
    const std::string desc =
        Dialog_seasonPass::IsComplete() ? refusals::AtMaximum(text::level) : json::strUI(text::passDesc);
    window.Text("layout/desc/t_desc")
        .SetText(desc + "\n" + tool::Set_yellow(json::strUI(text::collectInTime)));
    window.Label("layout/level/t_desc", text::untilNextChange);
    engine::Node& leftTime = window.Get("layout/level/t_lefttime");
    leftTime.GetOrAdd<LeftTimer>().Init(leftTime.Get<engine::Text>(), countdown, 0);
    Dialog_seasonPass_pass::SetUI_progress();
}

}  // namespace

void Dialog_seasonPass_tap::Prepare() {
    for (const std::string name : {"level", "quest"}) {
        Dialog_seasonPass::window.Button("layout/tap/btn_" + name).OnPress([name] { Press_tap(name); });
    }
}

void Dialog_seasonPass_tap::Press_tap(const std::string& name) {
    tap_name = name;
    SetUI();
}

void Dialog_seasonPass_tap::SetUI() {
    const Window& window = Dialog_seasonPass::window;
    const bool isLevel = tap_name == "level";
    for (const char* path : {"layout/items_pass", "layout/level/content", "layout/tap/btn_level/color"}) {
        window.Get(path).SetActive(isLevel);
    }
    for (const char* path : {"layout/items_quest", "layout/tap/btn_quest/color"})
        window.Get(path).SetActive(!isLevel);
    window.Label("layout/tap/btn_level/t", text::passLevels);
    window.Label("layout/tap/btn_quest/t", text::passQuests);
    window.Label("layout/btns/btn_getAll/t", text::collectAll);
    showPassHeader(window, isLevel ? endOfLevels() : "TOMORROW");
    isLevel ? Dialog_seasonPass_pass::SetUI_layout_level().Detach()
            : Dialog_seasonPass_quest::SetUI_layout_quest();
}

}  // namespace orvanthal
