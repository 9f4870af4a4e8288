#include "lobby/lifestone/Lobby_lifestone_enhance.h"

#include <string>

#include "app/sound/Sound.h"
#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/refusals.h"
#include "app/tool/tool.h"
#include "app/windows/BusyOverlay.h"
#include "app/windows/Toast.h"
#include "data/items/json_enhance.h"
#include "data/json.h"
#include "lobby/lifestone/Lobby_lifestone.h"
#include "platform/animation/Animator.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/rewards/Claim.h"

namespace orvanthal {
namespace {

engine::Task<bool> buyResearch(std::string key, int price) {
    const BusyOverlay overlay;
    const bool isEnough = co_await Resource::IsEnough("stone_energy", price);
    if (!isEnough) {
        Toast::Show(refusals::NotEnough(text::energyStones), "negative");
        co_return false;
    }
    Claim claim{"enhance", {}, Payment::Price("stone_energy", price)};
    claim.mark = [key] {
        userData::Increase_enhance(key);
        return true;
    };
    co_return co_await Claim::Run(claim);
}

}  // namespace

engine::Node& Lobby_lifestone_enhance::trContent() {
    return Lobby_lifestone::trLayout_enhance().Get("scrollview/viewport/content");
}

float Lobby_lifestone_enhance::LevelOf(std::string_view key) {
    return static_cast<float>(userData::Get_enhance_level(key));
}

int Lobby_lifestone_enhance::price(int id) { return userData::Get_enhance_level(json_enhance::key(id)) + 1; }

void Lobby_lifestone_enhance::Prepare() {
    for (engine::Node* row : trContent().Children()) {
        const int id = tool::ToInt(row->Name());
        row->Get<engine::Button>("research/btns/btn_research").OnPress([id] { Press_research(id).Detach(); });
    }
}

void Lobby_lifestone_enhance::SetUI_items() {
    for (engine::Node* row : trContent().Children()) {
        const int id = tool::ToInt(row->Name());
        row->SetActive(json_enhance::data.Contains(id));
        if (row->IsActive()) SetUI_item(*row, id);
    }
    Lobby_lifestone::SetUI_resources().Detach();
}

void Lobby_lifestone_enhance::SetUI_item(engine::Node& row, int id) {
    using engine::Text;
    const int limit = json_enhance::level_limit(id);
    const bool isLocked = userData::Get_player_levelId() + 1 < limit;
    row.Get("lock").SetActive(isLocked);
    if (isLocked) {
        row.Get<Text>("lock/t_desc")
            .SetText(Filled(json::strUI(text::fromPlayerLevel), {{"##", Highlighted(limit)}}));
        return;
    }
    const int level = userData::Get_enhance_level(json_enhance::key(id));
    const bool isAtMax = level >= json_enhance::max(id);
    row.Get<Text>("research/t_name").SetText(json_enhance::name(id));
    const std::string percent = tool::ToLocalizedF1(json_enhance::amount(id) * 100);
    row.Get<Text>("research/t_desc").SetText(Filled(json_enhance::desc(id), {{"{amount}", percent}}));
    row.Get<Text>("research/icon/t_name").SetText(isAtMax ? json::strUI(text::max) : "+" + tool::StrN(level));
    row.Get("research/btns/btn_research").SetActive(!isAtMax);
    row.Get<Text>("research/btns/btn_research/cost/t_value").SetText(tool::StrN(price(id)));
}

engine::Task<> Lobby_lifestone_enhance::Press_research(int id) {
    const OneAtATime run{isResearching};
    if (!run) co_return;
    const std::string key = json_enhance::key(id);
    if (userData::Get_enhance_level(key) >= json_enhance::max(key)) {
        Toast::Show(refusals::AtMaximum(text::level), "negative");
        co_return;
    }
    const bool isRaised = co_await buyResearch(key, price(id));
    if (!isRaised) co_return;
    SetUI_items();
    trContent().Get<engine::Animator>(tool::StrN(id) + "/research/icon").Play("levelup", true);
    Sound::Playsfx("upgrade");
}

}  // namespace orvanthal
