/*
 * Runs the lobby's window and the bar around it. WireButtons ties every button to Press_menu,
 * which looks the name up in menu(), hides the other screens if the name is one of them, opens it
 * and moves the selector. Begin wires and shows everything, while Begin_restart comes back through
 * Press_menu with the buttons already wired. Which buttons can be seen follows from the player's
 * progress and is worked out again each time the lobby is shown.
 */
#include "lobby/Lobby.h"

#include <functional>

#include "account/Dialog_nickname.h"
#include "account/Setting.h"
#include "account/anal.h"
#include "app/Waiting.h"
#include "app/states.h"
#include "app/tool.h"
#include "app/v.h"
#include "backend/System_checker.h"
#include "backend/firebase.h"
#include "data/json.h"
#include "dialogs/Dialog_infoLevel.h"
#include "lobby/Lobby_account.h"
#include "lobby/Lobby_map.h"
#include "platform/base/OrderedMap.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"

namespace orvanthal {
namespace {

using engine::Node;

// The screens of the bottom bar, with their label.
struct Screen {
    // It must match both the menu name and the button's node: paths are built from it as
    // "btns/btn_" plus the name.
    const char* name;
    int labelId;
};
constexpr Screen screens[] = {
    {"base", 7020}, {"lobby", 866}, {"inventory", 7035}, {"shop", 103}, {"lifestone", 16}};

// Where each menu name has its button, below the lobby's window.
struct MenuButton {
    const char* name;
    const char* path;
};
constexpr MenuButton menuButtons[] = {
    {"base", "hud/btns/btn_base"},
    {"lobby", "hud/btns/btn_lobby"},
    {"lifestone", "hud/btns/btn_lifestone"},
    {"inventory", "hud/btns/btn_inventory"},
    {"shop", "hud/btns/btn_shop"},
    {"account", "hud/top/btn_account/t_nickname/btn_nickname"},
    {"level", "hud/top/btn_account/t_level/btn_level"},
    {"setting", "lobby/layout/btns/btn_setting"},
    {"quest", "lobby/layout/btns/btn_quest"},
    {"post", "lobby/layout/btns/btn_post"},
    {"notice", "lobby/layout/btns/btn_notice"},
    {"adStamp", "lobby/layout/btns/btn_adStamp"},
    {"packageZandor", "lobby/layout/btns/btn_packageZandor"},
    {"pass", "lobby/layout/btns/btn_pass"},
    {"chainPack", "lobby/layout/btns/btn_chainPack"},
    {"routineEvent", "lobby/layout/btns/btn_routineEvent"},
    {"conditionShop", "lobby/layout/btns/btn_conditionShop"},
    {"map", "lobby/layout/btns_main/btn_map"},
};

// What each menu name opens. A name that is missing here belongs to a screen that the game doesn't have
// yet: its button is pale and can't be pressed.
const engine::OrderedMap<std::function<void()>>& menu() {
    // Built at the first call and shared from then on. A new screen needs its entry here and in
    // screens, and its Hide in HideScreens, or it would stay open behind the next one.
    static const engine::OrderedMap<std::function<void()>> actions{
        {"notice", [] { tool::Open_url("url_notice"); }},
        {"account", Dialog_nickname::Show},
        {"level", Dialog_infoLevel::Show},
        {"setting", Setting::Show},
        {"lobby", Lobby::Show},
    };
    return actions;
}

bool isScreen(const std::string& name) {
    for (const Screen& screen : screens) {
        if (name == screen.name) return true;
    }
    return false;
}

}  // namespace

Node& Lobby::trLobby() { return v::trUI().Get("window/lobby"); }
Node& Lobby::trLobbyLayoutBtns() { return trLobby().Get("layout/btns"); }

// The lobby is on view before the resources have loaded; isPlay turns true only after both waits.
engine::Task<> Lobby::Begin() {
    WireButtons();
    Show_hud();
    Show();
    co_await Resource::SetUI_all();
    co_await Resource::ChargeDeathstone_byTime();
    anal::Track_start_lobby();
    states::isPlay = true;
}

engine::Task<> Lobby::Begin_restart() {
    states::isPlay = true;
    Show_hud();
    Lobby_account::SetUI();
    // Unlike a plain Show, this also hides whatever screen was open before.
    Press_menu("lobby");
    co_await Resource::SetUI_all();
    // The waiting cover goes last, when the resources are up to date.
    Waiting::Hide();
}

void Lobby::WireButtons() {
    for (const auto& [name, path] : menuButtons) {
        engine::Button& button = v::trUI().Get<engine::Button>(std::string("window/") + path);
        button.SetInteractable(menu().Contains(name));
        // The handler owns a copy of the name, as it runs long after this loop.
        button.OnPress([name = std::string(name)] { Press_menu(name); });
    }
}

void Lobby::Show() {
    tool::ShowLayout(trLobby(), "");
    SetUI();
    // Nobody waits for this check, so the lobby appears without delay.
    System_checker::Check_userBan().Detach();
}

void Lobby::Hide() { tool::HideLayout(trLobby(), ""); }
void Lobby::Show_hud() { tool::ShowLayout(v::trHud(), ""); }
void Lobby::Hide_hud() { tool::HideLayout(v::trHud(), ""); }

void Lobby::HideScreens() {
    Lobby_map::Hide();
    Hide();
    Setting::Hide();
}

void Lobby::Press_menu(const std::string& name) {
    const std::function<void()>* open = menu().Find(name);
    if (!open) return;
    // This has to come before the opening, because HideScreens would close the new screen too.
    // Names that are no screen, such as "notice" or "level", open over what is there.
    if (isScreen(name)) HideScreens();
    (*open)();
    Set_menu_selector(name);
}

void Lobby::SetUI() {
    trLobby().Get<engine::Text>("layout/btns_main/btn_map/t").SetText(json::strUI(34));
    for (const Screen& screen : screens) {
        const std::string label = std::string("btns/btn_") + screen.name + "/t";
        v::trHud().Get<engine::Text>(label).SetText(json::strUI(screen.labelId));
    }
    Set_menu_selector("lobby");
    SetUI_btnNickname();
    SetUI_menuBtns();
}

// At most one selector is lit, since every other one is switched off in the same pass.
void Lobby::Set_menu_selector(const std::string& name) {
    for (const Screen& screen : screens) {
        v::trHud().Get(std::string("btns/btn_") + screen.name + "/selector").SetActive(name == screen.name);
    }
}

void Lobby::SetUI_menuBtns() {
    // The id is -1 when nothing is cleared, which gives 0 here. Clearing stage 0 gives 1 and
    // brings the quest button; the post button needs 2, so stage 1 as well.
    const int cleared = userData::Get_cleared_stage_id("tiny") + 1;  // stages that the player has behind them
    // This decides only whether a button is seen. Whether it can be pressed was settled in
    // WireButtons, so a button may appear and still be pale.
    const std::pair<const char*, bool> features[] = {
        {"btn_adStamp", userData::count_watch_ad() > 0},
        {"btn_quest", cleared > 0},
        {"btn_post", cleared > 1},
        {"btn_pass", cleared > 3},
        {"btn_packageZandor", cleared > 4},
        {"btn_chainPack", cleared > 6},
        {"btn_routineEvent", cleared > 8},
    };
    for (const auto& [button, isUnlocked] : features) trLobbyLayoutBtns().Get(button).SetActive(isUnlocked);
    // The lobby's own button is not in this list, so progress never hides it.
    const std::pair<const char*, bool> bar[] = {
        {"btns/btn_inventory", userData::GetValue("unlock_inventory") > 0},
        {"btns/btn_base", userData::GetValue("unlock_deck") > 0},
        {"btns/btn_lifestone", userData::GetValue("unlock_lifestone") > 0},
        {"btns/btn_shop", cleared > 2},
    };
    for (const auto& [button, isUnlocked] : bar) v::trHud().Get(button).SetActive(isUnlocked);
}

// The icon invites a change of name while the nickname is still a piece of the id: with id
// "k3Pq9x", "k3P" shows it and "Robin" doesn't. An empty nickname would be found in any id, so it
// is ruled out first, and the icon stays hidden.
void Lobby::SetUI_btnNickname() {
    const std::string uid = firebase::uid();
    const std::string& nickname = firebase::nickname;
    // Players begin with the first letters of their id as their name.
    const bool hasOwnName = uid.empty() || nickname.empty() || uid.find(nickname) == std::string::npos;
    v::trHud().Get("top/btn_account/icon_change").SetActive(!hasOwnName);
}

}  // namespace orvanthal
