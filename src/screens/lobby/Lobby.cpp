#include "lobby/Lobby.h"

#include <algorithm>
#include <string_view>

#include "account/login/Dialog_nickname.h"
#include "account/settings/Setting.h"
#include "app/config/config_limit.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Waiting.h"
#include "backend/System_checker.h"
#include "backend/firebase.h"
#include "backend/telemetry/anal.h"
#include "data/json.h"
#include "dialogs/info/Dialog_infoLevel.h"
#include "lobby/Lobby_account.h"
#include "lobby/Notice.h"
#include "lobby/backdrop/Lobby_field.h"
#include "lobby/basecamp/Lobby_basecamp.h"
#include "lobby/inventory/Lobby_inventory.h"
#include "lobby/lifestone/Lobby_lifestone.h"
#include "lobby/map/Lobby_map.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/events/Dialog_routineEvent.h"
#include "progress/events/Dialog_routineEvent_quest.h"
#include "progress/events/Dialog_seasonPass.h"
#include "progress/post/Postbox.h"
#include "progress/quests/Quest.h"
#include "progress/rank/Rank.h"
#include "progress/rewards/Orders.h"
#include "shop/Lobby_shop.h"
#include "shop/offers/Dialog_adStamp.h"
#include "shop/offers/Dialog_chainPackage.h"
#include "shop/offers/Dialog_conditionShop.h"
#include "shop/offers/Dialog_packageZandor.h"

namespace orvanthal {
namespace {

using engine::Node;

// The screens of the bottom bar, with their label.
struct Screen {
    const char* name;
    TextId labelId;
};
constexpr Screen screens[] = {{"base", text::deck},
                              {"lobby", text::home},
                              {"inventory", text::inventory},
                              {"shop", text::shop},
                              {"lifestone", text::lifeTower}};

void openNotices() { tool::Open_url("url_notice"); }

// A menu name, its button below "window", and what it opens.
struct Menu {
    std::string_view name;
    const char* button;
    void (*open)();
};
constexpr Menu menus[] = {
    {"base", "hud/btns/btn_base", Lobby_basecamp::Show},
    {"lobby", "hud/btns/btn_lobby", Lobby::Show},
    {"lifestone", "hud/btns/btn_lifestone", Lobby_lifestone::Show},
    {"inventory", "hud/btns/btn_inventory", Lobby_inventory::Show},
    {"shop", "hud/btns/btn_shop", Lobby_shop::Show},
    {"account", "hud/top/btn_account/t_nickname/btn_nickname", Dialog_nickname::Show},
    {"level", "hud/top/btn_account/t_level/btn_level", Dialog_infoLevel::Show},
    {"setting", "lobby/layout/btns/btn_setting", Setting::Show},
    {"quest", "lobby/layout/btns/btn_quest", Quest::Show},
    {"post", "lobby/layout/btns/btn_post", Postbox::Show},
    {"notice", "lobby/layout/btns/btn_notice", openNotices},
    {"noticeBoard", "lobby/layout/btns/btn_notice/btn_board", Notice::Show},
    {"adStamp", "lobby/layout/btns/btn_adStamp", Dialog_adStamp::Show},
    {"packageZandor", "lobby/layout/btns/btn_packageZandor", Dialog_packageZandor::Show},
    {"pass", "lobby/layout/btns/btn_pass", Dialog_seasonPass::Show},
    {"chainPack", "lobby/layout/btns/btn_chainPack", Dialog_chainPackage::Show},
    {"routineEvent", "lobby/layout/btns/btn_routineEvent", Dialog_routineEvent::Show},
    {"conditionShop", "lobby/layout/btns/btn_conditionShop", Dialog_conditionShop::Show},
    {"map", "lobby/layout/btns_main/btn_map", Lobby_map::Show},
};

// What has to go before another screen shows.
constexpr void (*hide_windows[])() = {Lobby_map::Hide,       Lobby::Hide,          Lobby_inventory::Hide,
                                      Lobby_lifestone::Hide, Lobby_basecamp::Hide, Lobby_shop::Hide,
                                      Quest::Hide,           Rank::Hide,           Setting::Hide};

bool isScreen(std::string_view name) {
    return std::ranges::any_of(screens, [name](const Screen& screen) { return name == screen.name; });
}

}  // namespace

Node& Lobby::trLobby() { return v::trUI().Get("window/lobby"); }
Node& Lobby::trLobbyLayoutBtns() { return trLobby().Get("layout/btns"); }
Node& Lobby::trBtnConditionShop() { return trLobbyLayoutBtns().Get("btn_conditionShop"); }

engine::Task<> Lobby::Begin() {
    Prepare();
    Show_hud();
    Show();
    Give_owed().Detach();
    co_await Resource::SetUI_all();
    co_await Resource::ChargeDeathstone_byTime();
    anal::Track_start_lobby();
    states::isPlay = true;
    Notice::Show_lastone_atRest().Detach();
}

// The rest of a battle's order may bring a level.
engine::Task<> Lobby::Give_owed() {
    co_await Orders::Resume();
    Refresh();
    co_await Lobby_account::Show_levelup();
}

engine::Task<> Lobby::Begin_restart() {
    states::isPlay = true;
    Show_hud();
    Lobby_account::SetUI();
    Press_menu("lobby");
    co_await Resource::SetUI_all();
    Waiting::Hide();
}

void Lobby::Prepare() {
    for (const Menu& menu : menus) {
        Node& button = v::trWindow().Get(menu.button);
        button.Get<engine::Button>().OnPress([name = std::string(menu.name)] { Press_menu(name); });
    }
    Lobby_basecamp::Prepare();
    Lobby_map::Prepare();
    Lobby_shop::Prepare();
    Lobby_lifestone::Prepare();
    Resource::WireButtons();
    states::OnChangedResource.push_back(Lobby_inventory::OnChangedResource);
}

void Lobby::Show() {
    tool::ShowLayout(trLobby(), "");
    SetUI();
    System_checker::Check_userBan().Detach();
    if (!lobby_field) lobby_field = v::trSystem().Add<Lobby_field>();
    lobby_field->Resume();
}

void Lobby::Hide() {
    tool::HideLayout(trLobby(), "");
    if (lobby_field) lobby_field->Pause();
}

void Lobby::Show_hud() { tool::ShowLayout(v::trHud(), ""); }
void Lobby::Hide_hud() { tool::HideLayout(v::trHud(), ""); }

void Lobby::Press_menu(const std::string& name) {
    const Menu* menu = std::ranges::find(menus, name, &Menu::name);
    const bool isKnown = menu != std::end(menus);
    if (!isKnown || isScreen(name)) {
        for (const auto hide : hide_windows) hide();
    }
    if (isKnown) menu->open();
    Set_menu_selector(name);
}

void Lobby::SetUI() {
    trLobby().Get<engine::Text>("layout/btns_main/btn_map/t").SetText(json::strUI(text::stages));
    for (const Screen& screen : screens) {
        const std::string label = std::string("btns/btn_") + screen.name + "/t";
        v::trHud().Get<engine::Text>(label).SetText(json::strUI(screen.labelId));
    }
    Set_menu_selector("lobby");
    SetUI_btnNickname();
    Refresh();
}

// What rewards and purchases change.
void Lobby::Refresh() {
    Check_new();
    SetUI_menuBtns();
    Lobby_account::SetUI();
    Dialog_conditionShop::SetUI_lobbyBtn();
}

// Each feature knows best whether its button needs a mark.
void Lobby::Check_new() {
    Notice::Check_new();
    Lobby_shop::Check_new();  // no mark shows its answer yet
    Lobby_inventory::Check_new().Detach();
    Dialog_adStamp::Check_new();
    Dialog_packageZandor::Check_new();
    Quest::Check_new();
    Dialog_seasonPass::Check_new();
    Dialog_routineEvent_quest::Check_new();
    Dialog_chainPackage::Check_new();
}

void Lobby::Set_menu_selector(const std::string& name) {
    for (const Screen& screen : screens) {
        v::trHud().Get(std::string("btns/btn_") + screen.name + "/selector").SetActive(name == screen.name);
    }
}

void Lobby::SetUI_menuBtns() {
    const int cleared = Lobby_map::CountCleared("tiny");
    const std::pair<const char*, bool> features[] = {
        {"btn_adStamp", userData::count_watch_ad() > 0},
        {"btn_quest", cleared > 0},
        {"btn_post", cleared > 1},
        {"btn_pass", cleared >= config_limit::CLEARED_STAGE_MIN_FOR_SEASONPASS},
        {"btn_packageZandor", cleared > 4},
        {"btn_chainPack", cleared > 6},
        {"btn_routineEvent", cleared >= config_limit::CLEARED_STAGE_MIN_FOR_FESTIVAL},
    };
    for (const auto& [button, isUnlocked] : features) trLobbyLayoutBtns().Get(button).SetActive(isUnlocked);
    const std::pair<const char*, bool> bar[] = {
        {"btns/btn_inventory", userData::GetValue("unlock_inventory") > 0},
        {"btns/btn_base", userData::GetValue("unlock_deck") > 0},
        {"btns/btn_lifestone", userData::GetValue("unlock_lifestone") > 0},
        {"btns/btn_shop", cleared > 2},
    };
    for (const auto& [button, isUnlocked] : bar) v::trHud().Get(button).SetActive(isUnlocked);
}

void Lobby::SetUI_btnNickname() {
    const std::string uid = firebase::uid();
    const std::string& nickname = firebase::nickname;
    // Players begin with the first letters of their id as their name.
    const bool hasOwnName = uid.empty() || nickname.empty() || uid.find(nickname) == std::string::npos;
    v::trHud().Get("top/btn_account/icon_change").SetActive(!hasOwnName);
}

}  // namespace orvanthal
