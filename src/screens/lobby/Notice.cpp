#include "lobby/Notice.h"

#include <algorithm>
#include <string>

#include "app/state/states.h"
#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/widgets/GrowWithWords.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Waiting.h"
#include "data/json.h"
#include "data/texts/json_notice.h"
#include "lobby/Lobby.h"
#include "lobby/Notice_item.h"
#include "platform/scene/Templates.h"
#include "platform/tasks/Waits.h"
#include "platform/time/Clock.h"
#include "player/persistence/prefs.h"
#include "progress/tutorial/Prolog.h"
#include "progress/tutorial/Tutorial.h"

namespace orvanthal {
namespace {

const char* const KEY_CHECKED_NOTICE_ID = "checked_notice_id";
const char* const KEY_DELETED_NOTICE_ID = "deleted_notice_id";

std::string noticeTitle(const NoticeItem& notice) {
    if (notice.type != "update") return json::strUI(text::announcement);
    if (notice.VERSION < 0) return json::strUI(text::update);
    std::string version = tool::StrF4(notice.VERSION);
    version.resize(std::max(version.find_last_not_of('0'), version.find('.') + 1) + 1);  // 1.2300, 1.0000
    return json::strUI(text::update) + " v" + version;
}

std::string noticeWords(const NoticeItem& notice) {
    return Filled(notice.content, {{"<b>", "<color=#CCC7C2>"}, {"</b>", "</color>"}});
}

// The player looks at the lobby, and nothing asks for their attention.
bool isLobbyAtRest() {
    return states::isPlay && Lobby::trLobbyLayoutBtns().IsActiveInScene() &&
           states::openedWindows.Count() == 0 && !Tutorial::isProgress && !Prolog::isShow() &&
           !Waiting::isWaiting;
}

}  // namespace

void Notice::Show() {
    if (!window.Open(Hide)) return;
    Trim_data();
    window.Button("layout/btns/btn_notice").OnPress(Press_notice);
    window.Label("layout/btns/btn_notice/t", text::view);
    window.Label("layout/top/t_title", text::notices);
    std::vector<int> ids = json_notice::ids;
    std::ranges::sort(ids);
    for (const int id : ids) {
        if (std::ranges::count(deleted_ids, id) == 0) Make_item(id);
    }
    SetUI_empty();
}

void Notice::Hide() {
    if (!window.IsOpen()) return;
    Check_new();
    window.Close();
}

void Notice::Press_notice() { tool::Open_url("url_notice"); }

void Notice::Make_item(int id) {
    const auto notice = json_notice::GetItem(id);
    if (!notice) return;
    engine::Node& row = engine::Templates::Make("lobby/notice", trContent());
    row.Rename(tool::StrN(id));
    row.SetAsFirst();
    row.Get<engine::Text>("t_title").SetText(noticeTitle(*notice));
    row.Get<engine::Text>("t_date").SetText(tool::MakeLocalizedDate(notice->date));
    row.Get<engine::Text>("t_content").SetText(noticeWords(*notice));
    GrowWithWords(row, row.Get<engine::Text>("t_content"));
    if (json_notice::isReadyOnly(id)) return;
    row.Get("btn_remove").SetActive(true);
    row.Get<engine::Text>("btn_remove/t").SetText(json::strUI(text::removeLetter));
    row.Add<Notice_item>().Init(id);
}

void Notice::Remove_item(int id) {
    engine::Node* row = window.IsOpen() ? trContent().Find(tool::StrN(id)) : nullptr;
    if (!row) return;
    row->Destroy();
    deleted_ids.push_back(id);
    Save();
    SetUI_empty();
}

void Notice::SetUI_empty() {
    window.Get("layout/t_empty").SetActive(trContent().ChildCount() == 0);
    window.Label("layout/t_empty", text::empty);
}

engine::Task<> Notice::Show_lastone_atRest() {
    constexpr float restSeconds = 1;  // one window often follows another
    for (float rest = 0; rest < restSeconds;) {
        co_await engine::NextFrame();
        rest = isLobbyAtRest() ? rest + engine::Clock::RealDelta() : 0;
    }
    Show_lastone();
}

void Notice::Show_lastone() { Show_item(json_notice::last_id); }

void Notice::Show_item(int id) {
    Trim_data();
    const auto notice = json_notice::GetItem(id);
    const bool isKnown = std::ranges::count(checked_ids, id) + std::ranges::count(deleted_ids, id) > 0;
    if (!notice || isKnown) return;
    Dialog_notice::Ask(noticeTitle(*notice), noticeWords(*notice), nullptr, "DIALOG_MESSAGE");
    checked_ids.push_back(id);
    Save();
}

int Notice::count_readonly() {
    const auto stays = [](int id) { return json_notice::isReadyOnly(id) || !json_notice::GetItem(id); };
    return static_cast<int>(std::ranges::count_if(json_notice::ids, stays));
}

void Notice::Check_new() {
    Trim_data();  // a removed notice that is gone from the table must not outweigh a new one
    const bool hasNews = std::ssize(deleted_ids) + count_readonly() < std::ssize(json_notice::ids);
    Lobby::trLobbyLayoutBtns().Get("btn_notice/new").SetActive(hasNews);
}

void Notice::Load() {
    checked_ids = prefs::Get_data<std::vector<int>>(KEY_CHECKED_NOTICE_ID).value_or(checked_ids);
    deleted_ids = prefs::Get_data<std::vector<int>>(KEY_DELETED_NOTICE_ID).value_or(deleted_ids);
}

void Notice::Save() {
    if (!checked_ids.empty()) prefs::Set_data(KEY_CHECKED_NOTICE_ID, "list_int", checked_ids);
    if (!deleted_ids.empty()) prefs::Set_data(KEY_DELETED_NOTICE_ID, "list_int", deleted_ids);
}

void Notice::Trim_data() {
    Load();
    const auto isGone = [](int id) { return !json_notice::hasKey(id); };
    if (std::erase_if(checked_ids, isGone) + std::erase_if(deleted_ids, isGone) > 0) Save();
}

}  // namespace orvanthal
