/*
 * Shows the title, first at the end of the boot and again when the player changes within a run.
 * The nodes are looked up once and then shared by all the ways of showing it. A press on start
 * leads through the prolog and the music to hiding the title. What follows depends on isRestart:
 * at the first start Ingame opens the lobby itself, after a restart the press has to do it.
 */
#include "app/state/Title.h"

#include <algorithm>
#include <array>
#include <string>

#include "app/sound/Sound.h"
#include "app/state/Ingame.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Black.h"
#include "app/windows/Toast.h"
#include "app/windows/Waiting.h"
#include "backend/firebase.h"
#include "backend/telemetry/anal.h"
#include "data/json.h"
#include "lobby/Lobby.h"
#include "platform/scene/Scene.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "progress/quests/Quest.h"
#include "progress/tutorial/Prolog.h"
#include "shop/Lobby_shop.h"
#include "shop/Lobby_shop_item.h"

namespace orvanthal {
namespace {

void redrawShop() {
    for (const auto& [tab, content] : Lobby_shop::trContents) {
        // A tab may have no content node, and then there is nothing to redraw.
        if (!content) continue;
        for (Lobby_shop_item* item : content->FindAllBelow<Lobby_shop_item>()) item->SetUI();
    }
}

}  // namespace

void Title::Show() {
    // The boot's progress bar goes with the splash, so the bar can't be filled after this.
    if (engine::Node* splash = engine::Scene::Find("splash")) splash->Destroy();
    Waiting::Show();
    if (!isInitialized) Init();
    states::openedWindows.Clear();
    SetUI();
    tool::ShowLayout(*tr, "TITLE", Press_start);
    Sound::PlayBgm("lobby");
    anal::Track_start_title();
}

// Doesn't look up the nodes itself: Show or Show_bare must have run before. Begin finds the
// running Ingame and adds no second one.
void Title::Show_restart() {
    states::Begin();
    Toast::Hide();
    SetUI();
    tool::ShowLayout(*tr, "TITLE");
    Quest::Reset();
    redrawShop();
    states::openedWindows.Clear();
    // Ingame's clock, date check and focus handling rest while this is off.
    states::isPlay = false;
    states::isPause = false;
    states::isIngamePlay = false;
    isRestart = true;
    Ingame::Set_1x();
    Waiting::Hide();
}

// Looks up the nodes when needed, so it also works before the first Show. Only the logo is set,
// since the labels and buttons are hidden.
void Title::Show_bare() {
    if (!isInitialized) Init();
    tr->Get<engine::Image>("layout/img_title").SetPicture(LogoFor(userData::language()));
    for (const char* part : {"btns", "noty_bg", "t_noty", "t_ver"})
        tr->Get("layout").Get(part).SetActive(false);
    tool::ShowLayout(*tr, "");
}

void Title::Hide() { tool::HideLayout(*tr, "TITLE"); }

// False before Init too, while tr is still empty.
bool Title::isShow() { return tr && tr->IsActive(); }

void Title::Init() {
    tr = v::trUI().Get("window/title");
    t_ver = tr->Get<engine::Text>("layout/t_ver");
    t_noty = tr->Get<engine::Text>("layout/t_noty");
    tr->Get<engine::Button>("layout/btns/btn_start").OnPress(Press_start);
    isInitialized = true;
}

void Title::SetUI() {
    tool::SetLabel(*t_ver, json::strUI(text::gameName) + ". " + v::strAppVersion());
    tool::SetLabel(*t_noty, json::strUI(text::playWithSound));
    tr->Get<engine::Image>("layout/img_title").SetPicture(LogoFor(userData::language()));
    // A new player goes from the consent straight into the story.
    tr->Get("layout/btns").SetActive(firebase::isSigned());
}

// Languages without a picture of their own get the English one: "kr" gives "ui/logo_kr", "fr"
// gives "ui/logo_en".
std::string Title::LogoFor(const std::string& language) {
    constexpr std::array<std::string_view, 4> drawn{"jp", "tw", "cn", "kr"};
    const bool hasOwn = std::find(drawn.begin(), drawn.end(), language) != drawn.end();
    return "ui/logo_" + (hasOwn ? language : "en");
}

void Title::Press_start() {
    // The button can be pressed while the data is still loading; such a press is dropped and the
    // player presses again.
    if (states::gameDataStatus() == GameDataStatus::NotLoaded) return;
    Prolog::Show();  // for those who have not seen it
    Black::Show();
    Sound::Playsfx("click");
    if (userData::isBgm()) {
        Sound::PlayBgm(userData::Get_isWatchedProlog() ? "lobby" : "prolog");
    } else {
        Sound::Stop();
    }
    Hide();
    // Ingame::Pre opens the lobby only once per run, so after a restart it has to be opened from
    // here.
    if (isRestart) Lobby::Begin_restart().Detach();
}

}  // namespace orvanthal
