#include "progress/quests/Quest_tap.h"

#include "data/json.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "player/clock/timer_leftTime_daily.h"
#include "player/clock/timer_leftTime_weekly.h"
#include "progress/quests/Quest.h"
#include "progress/quests/Quest_items.h"
#include "progress/quests/Quest_mission.h"

namespace orvanthal {
namespace {

struct QuestTab {
    const char* name;
    TextId label;
    TextId desc;

    engine::Node& Button() const { return Quest::tr->Get(std::string("layout/tap/btn_") + name); }
};
constexpr QuestTab questTabs[]{{"daily", text::daily, text::dailyQuestsDesc},
                               {"weekly", text::weekly, text::weeklyQuestsDesc},
                               {"repeat", text::repeat, text::repeatQuestsDesc},
                               {"special", text::special, text::onceQuestsDesc}};

}  // namespace

void Quest_tap::Prepare() {
    for (const QuestTab& tab : questTabs) {
        tab.Button().Get<engine::Button>().OnPress([name = tab.name] { Press_tap(name); });
    }
}

void Quest_tap::Press_tap(const std::string& name) {
    if (name == focusedTap) return;
    focusedTap = name;
    Quest::SetUI();
    Quest_items::ScrollToStart();
}

void Quest_tap::SetUI_tap() {
    for (const QuestTab& tab : questTabs) {
        const bool isFocused = tab.name == focusedTap;
        tab.Button().Get("color").SetActive(isFocused);
        tab.Button().Get<engine::Text>("t").SetText(json::strUI(tab.label));
        if (isFocused) Quest::tr->Get<engine::Text>("layout/t_desc").SetText(json::strUI(tab.desc));
    }
    SetUI_leftTime();
    SetUI_isNew();
    Quest_mission::SetUI();
}

void Quest_tap::SetUI_isNew() {
    for (const QuestTab& tab : questTabs) {
        tab.Button().Get("new").SetActive(!Quest::FinishedIds(tab.name).empty());
    }
}

void Quest_tap::SetUI_leftTime() {
    engine::Node& window = *Quest::tr;
    engine::Text& label = window.Get<engine::Text>("layout/top/t_leftTime");
    if (ResetTimer* timer = window.Find<ResetTimer>()) timer->Destroy();
    label.SetText("");
    if (focusedTap == "daily") window.Add<timer_leftTime_daily>().Init(label);
    if (focusedTap == "weekly") window.Add<timer_leftTime_weekly>().Init(label);
}

}  // namespace orvanthal
