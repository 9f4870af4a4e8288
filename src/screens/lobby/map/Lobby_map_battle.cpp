#include <algorithm>

#include "app/config/config_limit.h"
#include "app/state/states.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/refusals.h"
#include "app/windows/Toast.h"
#include "app/windows/Waiting.h"
#include "items/stats/ItemManager.h"
#include "lobby/Lobby.h"
#include "lobby/map/Lobby_map.h"
#include "lobby/map/Lobby_map_special.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/tutorial/Tutorial.h"

namespace orvanthal {

engine::Task<> Lobby_map::Press_battle() {
    OneAtATime run{isEntering};
    if (!run || states::isIngamePlay) co_return;
    co_await Process_battle();
}

engine::Task<> Lobby_map::Process_battle() {
    co_await Resource::ChargeDeathstone_byTime();
    if (std::ranges::any_of(userData::towerUniqueIds_currentDeck(), [](int id) { return id < 0; })) {
        Toast::Show(json::strUI(text::deckHasEmptySlot), "negative");
        co_return;
    }
    const int stones = co_await Resource::getValue("stone_death");
    // The player may have left meanwhile, or opened a window that would stay over the battle.
    if (!IsOnTop()) co_return;
    if (stones < price_battle()) {
        Toast::Show(refusals::NotEnough(text::deathStones), "negative");
        Tutorial::Show(topic::deathStones);
        co_return;
    }
    if (!IsSelectedOpen()) {
        Toast::Show(json::strUI(text::notOpenYet), "negative");
        co_return;
    }
    if (const std::string refusal = Get_refusal(); !refusal.empty()) {
        Toast::Show(refusal, "negative");
        co_return;
    }
    Begin_battle();
}

// What the chosen type of map still asks of the player; empty when nothing.
std::string Lobby_map::Get_refusal() {
    if (IsSpecial()) return Lobby_map_special::Get_refusal();
    constexpr int bossLevel = config_limit::PLAYER_LEVEL_MIN_FOR_BOSS_STAGE;
    return selected_map_type == "boss" && PlayerLevel() < bossLevel ? refusals::NeedsLevel(bossLevel) : "";
}

void Lobby_map::Begin_battle() {
    Waiting::Hide();  // that of a new day, which may have begun since the press
    Hide();
    Lobby::Hide_hud();
    Lobby::Hide();
    ItemManager::Set_stats();
    Start_battle(selected_stage());
}

}  // namespace orvanthal
