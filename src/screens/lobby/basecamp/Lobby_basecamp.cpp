#include "lobby/basecamp/Lobby_basecamp.h"

#include <utility>

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "data/json.h"
#include "dialogs/filters/Dialog_sortingArtifact.h"
#include "dialogs/filters/Dialog_sortingPart.h"
#include "dialogs/filters/Dialog_sortingTower.h"
#include "lobby/Lobby.h"
#include "lobby/basecamp/Lobby_basecamp_artifact.h"
#include "lobby/basecamp/Lobby_basecamp_part.h"
#include "lobby/basecamp/Lobby_basecamp_unit.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

const char* const campWindowCode = "lobby_deck";

struct CampTab {
    const char* name;
    TextId label;
    void (*prepare)();
    void (*draw)();
    void (*loadFilter)();
    void (*showFilter)();
};
constexpr CampTab campTabs[] = {
    {"unit", text::tower, Lobby_basecamp_unit::Prepare, Lobby_basecamp_unit::SetUI,
     Dialog_sortingTower::Check_sortingData, Dialog_sortingTower::Show},
    {"part", text::part, Lobby_basecamp_part::Prepare, Lobby_basecamp_part::SetUI,
     Dialog_sortingPart::Check_sortingData, Dialog_sortingPart::Show},
    {"artifact", text::artifact, Lobby_basecamp_artifact::Prepare, Lobby_basecamp_artifact::SetUI,
     Dialog_sortingArtifact::Check_sortingData, Dialog_sortingArtifact::Show},
};

}  // namespace

engine::Node& Lobby_basecamp::tr() { return v::trWindow().Get("base"); }

engine::Node& Lobby_basecamp::trTap(std::string_view name) {
    return tr().Get("layout/layout_" + std::string(name));
}

engine::Node& Lobby_basecamp::trTapBtn(std::string_view name) {
    return tr().Get("layout/tap/btn_" + std::string(name));
}

void Lobby_basecamp::Prepare() {
    if (std::exchange(isInitialized, true)) return;
    for (const CampTab& tab : campTabs) {
        trTapBtn(tab.name).Get<engine::Button>().OnPress([&tab] { Show_tap(tab.name); });
        tab.prepare();
    }
    tr().Get<engine::Button>("layout/btns/btn_sorting").OnPress(Press_sorting);
    tr().Get<engine::Button>("layout/btns/btn_dismantleAll").OnPress(Press_dismantleAll);
    tr().Get<engine::Button>("layout/btns/btn_mergeAll").OnPress(Press_mergeAll);
    Hide();
}

void Lobby_basecamp::Show() {
    tool::ShowLayout(tr(), campWindowCode, Lobby::Press_home);
    tr().Get<engine::Text>("layout/top/t_title").SetText(json::strUI(text::deck));
    for (const CampTab& tab : campTabs) {
        trTapBtn(tab.name).Get<engine::Text>("t").SetText(json::strUI(tab.label));
        tab.loadFilter();  // each time, for the account may have changed
    }
    const bool hasArtifacts = !userData::Get_artifactUniqueIdsAllinInventory().empty();
    trTapBtn("artifact").SetActive(hasArtifacts);
    if (!hasArtifacts && selected_tap_name == "artifact") selected_tap_name = "unit";
    Show_tap(selected_tap_name);
}

void Lobby_basecamp::Hide() { tool::HideLayout(tr(), campWindowCode); }

void Lobby_basecamp::Show_tap(const std::string& name) {
    selected_tap_name = name;
    SetUI_btns();
    for (const CampTab& tab : campTabs) {
        trTap(tab.name).SetActive(name == tab.name);
        trTapBtn(tab.name).Get("color").SetActive(name == tab.name);
        if (name == tab.name) tab.draw();
    }
}

void Lobby_basecamp::SetUI_btns() {
    engine::Node& btns = tr().Get("layout/btns");
    btns.Get<engine::Text>("btn_sorting/t").SetText(json::strUI(text::setFilter));
    btns.Get<engine::Text>("btn_mergeAll/t").SetText(json::strUI(text::mergeAll));
    btns.Get<engine::Text>("btn_dismantleAll/t").SetText(json::strUI(text::dismantleAll));
    btns.Get("btn_mergeAll").SetActive(selected_tap_name == "part");
    btns.Get("btn_dismantleAll").SetActive(selected_tap_name != "part");
}

void Lobby_basecamp::Press_sorting() {
    for (const CampTab& tab : campTabs) {
        if (selected_tap_name == tab.name) tab.showFilter();
    }
}

void Lobby_basecamp::Press_dismantleAll() {
    if (selected_tap_name == "unit") Lobby_basecamp_unit::DismantleAll();
    if (selected_tap_name == "artifact") Lobby_basecamp_artifact::DismantleAll();
}

}  // namespace orvanthal
