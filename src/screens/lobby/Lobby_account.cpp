#include "lobby/Lobby_account.h"

#include "account/prompts/review.h"
#include "app/config/config_limit.h"
#include "app/state/states.h"
#include "app/tool/Filled.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Waiting.h"
#include "backend/firebase.h"
#include "data/json.h"
#include "lobby/map/Lobby_map.h"
#include "platform/scene/Node.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/persistence/SaveBatch.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/rewards/Orders.h"

namespace orvanthal {
namespace {

constexpr int researchLevelId = 2;
constexpr int reviewLevelId = 4;

constexpr const char* owedStones = "owed_levelup_stones";
constexpr const char* givenStones = "given_levelup_stones";

void unlockAt(int levelId) {
    if (levelId == researchLevelId && userData::GetValue("unlock_enhance") <= 0) {
        userData::SetValue("unlock_enhance", 1);
    }
    if (levelId == reviewLevelId) review::Show();
}

engine::Task<> untilNothingIsClaimed() {
    do {
        co_await engine::NextFrame();
    } while (states::isIngamePlay || Waiting::isWaiting || Orders::turns.IsTaken());
}

}  // namespace

int Lobby_account::exp_max() { return userData::Get_player_levelId() * 10 + 10; }

void Lobby_account::SetUI() {
    engine::Node& account = v::trHud().Get("top/btn_account");
    auto& name = account.Get<engine::Text>("t_nickname");
    name.SetHasMarks(false);  // players write what they like
    name.SetText(firebase::nickname);
    const std::string level = tool::StrN(userData::Get_player_levelId() + 1);
    account.Get<engine::Text>("t_level").SetText(
        Filled(json::strUI(text::levelNumber), {{"{level}", level}}));
    const float share = static_cast<float>(userData::Get_player_exp()) / static_cast<float>(exp_max());
    v::trHud().Get<engine::Image>("top/exp/bar").SetFill(share);
}

void Lobby_account::Increase_exp(int exp) {
    tool::tshow("==== exp : " + tool::StrN(exp));
    if (userData::Get_player_levelId() >= config_limit::PLAYERLEVEL_ID_MAX) return;
    const SaveBatch batch;
    userData::Increase_player_exp(exp);
    bool isHigher = false;
    while (userData::Get_player_exp() >= exp_max()) {
        userData::Decrease_player_exp(exp_max());
        userData::Increase_player_levelId();
        unlockAt(userData::Get_player_levelId());
        isHigher = true;
    }
    if (isHigher) {
        userData::SetValue(owedStones, userData::GetValue(owedStones) + 1);
        Show_levelup().Detach();
        Lobby_map::SetUI();  // it stands behind a battle's rewards, and the level opens its boss stages
    }
    SetUI();
}

// The gift can wait, and nobody should wait for it: it comes once the battle and its rewards are done with.
engine::Task<> Lobby_account::Show_levelup() {
    const OneAtATime run{isGiving};
    if (!run) co_return;
    const std::string player = firebase::uid();
    while (true) {
        co_await untilNothingIsClaimed();
        if (userData::GetValue(owedStones) <= 0) co_return;
        // Another device may find the same stone owed.
        const int number = userData::GetValue(givenStones) + 1;
        const int level = userData::Get_player_levelId() + 1;
        const bool isGiven = co_await Resource::GiveOnce("stone_energy", 1, "player_levelup", level,
                                                         "levelup_" + std::to_string(number));
        if (!isGiven || firebase::uid() != player) co_return;
        const SaveBatch batch;
        userData::SetValue(owedStones, userData::GetValue(owedStones) - 1);
        userData::SetValue(givenStones, number);
    }
}

}  // namespace orvanthal
