#include "lobby/lifestone/Lobby_lifestone.h"

#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "data/json.h"
#include "dialogs/stones/Dialog_magicstones.h"
#include "lobby/Lobby.h"
#include "lobby/lifestone/Lobby_lifestone_enhance.h"
#include "lobby/lifestone/Lobby_lifestone_magicstone.h"
#include "lobby/lifestone/Lobby_lifestone_tower.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/tutorial/Tutorial.h"

namespace orvanthal {
namespace {

using engine::Node;

constexpr const char* lifestoneCode = "lobby_lifestone";

struct Tab {
    std::string name;
    TextId label;
    void (*press)();
    void (*draw)();
};
const Tab tabs[] = {
    {"tower", text::tower, Lobby_lifestone::Press_tap_tower, Lobby_lifestone_tower::SetUI},
    {"enhance", text::research, Lobby_lifestone::Press_tap_enhance, Lobby_lifestone_enhance::SetUI_items},
    {"magicstone", text::magicStone, Lobby_lifestone::Press_tap_magicstone,
     Lobby_lifestone_magicstone::SetUI},
};

Node& buttonOf(const Tab& tab) { return Lobby_lifestone::tr().Get("layout/tap/btn_" + tab.name); }

}  // namespace

Node& Lobby_lifestone::tr() { return v::trUI_new().Get("window/lifestone"); }
Node& Lobby_lifestone::trLayout_tower() { return tr().Get("layout/tower"); }
Node& Lobby_lifestone::trLayout_enhance() { return tr().Get("layout/enhance"); }
Node& Lobby_lifestone::trLayout_magicstone() { return tr().Get("layout/magicstone"); }

void Lobby_lifestone::Prepare() {
    for (const Tab& tab : tabs) buttonOf(tab).Get<engine::Button>().OnPress(tab.press);
    states::OnChangedResource.push_back([] { SetUI_resources().Detach(); });
    Lobby_lifestone_enhance::Prepare();
    Lobby_lifestone_magicstone::Prepare();
    Dialog_magicstones::Prepare();
}

void Lobby_lifestone::Show() {
    tool::ShowLayout(tr(), lifestoneCode, Lobby::Press_home);
    SetUI();
}

void Lobby_lifestone::Hide() {
    tool::HideLayout(tr(), lifestoneCode);
    trLayout_enhance().SetActive(false);
    trLayout_tower().SetActive(false);
}

void Lobby_lifestone::Press_tap(const std::string& name) {
    selected_tap_name = name;
    SetUI_tapBtns();
    SetUI_content();
}

void Lobby_lifestone::SetUI() {
    tr().Get<engine::Text>("layout/top/t_title").SetText(json::strUI(text::lifeTower));
    for (const Tab& tab : tabs) buttonOf(tab).Get<engine::Text>("t").SetText(json::strUI(tab.label));
    SetUI_tapBtns();
    SetUI_content();
    SetUI_resources().Detach();
}

void Lobby_lifestone::SetUI_tapBtns() {
    const bool isResearchOpen = userData::GetValue("unlock_enhance") > 0;
    tr().Get("layout/tap/btn_enhance").SetActive(isResearchOpen);
    for (const Tab& tab : tabs) buttonOf(tab).Get("color").SetActive(tab.name == selected_tap_name);
}

void Lobby_lifestone::SetUI_content() {
    for (const Tab& tab : tabs) {
        const bool isSelected = tab.name == selected_tap_name;
        tr().Get("layout/" + tab.name).SetActive(isSelected);
        if (isSelected) tab.draw();
    }
    if (selected_tap_name == "enhance") {
        Tutorial::Show(topic::chooseResearch);
    } else {
        Tutorial::Show(topic::stoneSlots);
        Tutorial::Show(topic::firstStone);
    }
}

bool Lobby_lifestone::isShow() { return tr().IsActive(); }

engine::Task<> Lobby_lifestone::SetUI_resources() {
    const int amount = co_await Resource::getValue("stone_energy");
    tr().Get<engine::Text>("layout/top/resource/stone_energy/t_value").SetText(tool::StrN(amount));
}

}  // namespace orvanthal
