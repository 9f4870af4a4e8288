#include "app/sound/Sound.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Toast.h"
#include "data/json.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "player/wallet/Resource.h"
#include "progress/quests/Quest.h"
#include "progress/quests/Quest_item.h"
#include "progress/quests/Quest_items.h"
#include "progress/quests/Quest_mission.h"
#include "progress/quests/Quest_tap.h"

namespace orvanthal {

void Quest::Prepare() {
    tr = v::trWindow().Get("dialog_quest");
    tr->Get<engine::Button>("btn_close").OnPress(Press_close);
    tr->Get<engine::Button>("layout/btns/btn_close").OnPress(Press_close);
    tr->Get<engine::Button>("layout/btns/btn_receiveAll").OnPress(Press_receiveAll);
    Quest_tap::Prepare();
    Quest_mission::Prepare();
    states::OnChangedResource.push_back(SetUI_resources);
}

void Quest::Show() {
    if (!tr) Prepare();
    Check_new();
    tool::ShowLayout(*tr, "DIALOG_QUEST", Hide);
    SetUI();
    SetUI_resources();
    Quest_items::ScrollToStart();
}

void Quest::Hide() {
    Check_new();
    if (tr) tool::HideLayout(*tr, "DIALOG_QUEST");
}

void Quest::Reset() {
    if (tr) Quest_items::Clear_items();
}

void Quest::SetUI() {
    if (!isShow() || states::isIngamePlay) return;
    tr->Get<engine::Text>("layout/top/t_title").SetText(json::strUI(text::quests));
    tr->Get<engine::Text>("layout/btns/btn_receiveAll/t").SetText(json::strUI(text::collectAll));
    Quest_tap::SetUI_tap();
    Quest_items::SetUI_items(Quest_tap::focusedTap);
}

void Quest::SetUI_resources() { RefreshUI_resource("gem"); }

void Quest::RefreshUI_resource(const std::string& resource_key) {
    if (resource_key == "gem" && isShow() && !states::isIngamePlay) SetUI_gems().Detach();
}

engine::Task<> Quest::SetUI_gems() {
    const int gems = co_await Resource::getValue("gem");
    if (tr) tr->Get<engine::Text>("layout/gem/t").SetText(tool::StrN(gems));
}

void Quest::Press_close() {
    Sound::Playsfx("click");
    Hide();
}

void Quest::Press_receiveAll() {
    if (Quest_item::isProcess_reward) return;
    const std::vector<int> ids = FinishedIds(Quest_tap::focusedTap);
    if (ids.empty()) return Toast::Show(json::strUI(text::nothingToCollect), "negative");
    Quest_item::Process_reward(ids).Detach();
}

}  // namespace orvanthal
