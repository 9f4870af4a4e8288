#include "progress/results/Dialog_sweep.h"

#include <algorithm>

#include "app/config/config_limit.h"
#include "app/config/config_reward.h"
#include "app/tool/Highlighted.h"
#include "app/tool/refusals.h"
#include "app/tool/tool.h"
#include "app/windows/Toast.h"
#include "lobby/map/Lobby_map.h"
#include "player/wallet/Resource.h"
#include "progress/rewards/Claim.h"
#include "progress/rewards/Rewards_battle.h"

namespace orvanthal {
namespace {

using engine::Task;

int sweepsPaidBy(int stones) {
    const int price = Lobby_map::price_sweep();
    return price > 0 ? stones / price : 0;
}

Task<bool> hasEnough(std::string key, int amount, TextId name) {
    const bool isEnough = co_await Resource::IsEnough(key, amount);
    if (!isEnough) Toast::Show(refusals::NotEnough(name), "negative");
    co_return isEnough;
}

Task<bool> canPaySweeps(int tickets, int stones) {
    const bool hasTickets = co_await hasEnough("sweep", tickets, text::sweepTickets);
    if (!hasTickets) co_return false;
    co_return co_await hasEnough("stone_death", stones, text::deathStones);
}

// Price and rewards are settled here, whatever is pressed while the server answers.
Claim sweeps(int count) {
    Claim claim{"sweep", {}};
    for (int i = 0; i < count; ++i) {
        std::ranges::move(Rewards_battle::Get_sweep(Lobby_map::selected_map_type),
                          std::back_inserter(claim.rewards));
    }
    const int stones = count * Lobby_map::price_sweep();
    claim.check = [=] { return canPaySweeps(count, stones); };
    claim.price = Payment::All({{"sweep", count}, {"stone_death", stones}});
    return claim;
}

}  // namespace

void Dialog_sweep::Show() {
    if (!window.Open(Press_close)) return;
    for (const std::string type : {"min", "down", "up", "max"}) {
        window.Button("layout/count/btn_" + type).OnPress([type] { Press_count(type); });
    }
    window.Button("layout/btns/btn_sweep").OnPress(Press_sweep);
    window.Label("layout/top/t_title", text::sweep);
    window.Label("layout/btns/btn_sweep/t", text::sweep);
    window.Label("layout/desc/t", text::sweepDesc);
    selected_count = std::max<int>(selected_count, 1);  // the last sweep may have left no stones, back then
    Calculate_sweepCount().Detach();
    ChargeStones().Detach();
}

Task<> Dialog_sweep::ChargeStones() {
    co_await Resource::ChargeDeathstone_byTime();
    co_await SetUI();
}

Task<> Dialog_sweep::Calculate_sweepCount() {
    const int stones = co_await Resource::getValue("stone_death");
    if (!window.IsOpen()) co_return;
    selected_count = std::min<int>(selected_count, sweepsPaidBy(stones));
    co_await SetUI();
}

Task<> Dialog_sweep::SetUI() {
    const auto opening = window.Opening();
    const int stones = co_await Resource::getValue("stone_death");
    if (!opening) co_return;
    window.Text("layout/top/resource/stone_death/t")
        .SetText(Highlighted(stones) + "/" + tool::StrN(config_limit::stone_death_max));
    window.Text("layout/count/t").SetText(tool::StrN(selected_count));
    window.Text("layout/btns/btn_sweep/t_amount")
        .SetText(tool::StrN(selected_count * Lobby_map::price_sweep()));
}

void Dialog_sweep::Press_count(const std::string& type) { Process_count(type).Detach(); }
void Dialog_sweep::Press_sweep() { Process_sweep().Detach(); }

Task<> Dialog_sweep::Process_count(std::string type) {
    const int stones = co_await Resource::getValue("stone_death");
    const int packages = co_await Resource::getValue("package_2");
    const int tickets = co_await Resource::getValue("sweep");
    if (!window.IsOpen()) co_return;
    const int most =
        std::min({sweepsPaidBy(stones), tickets, config_reward::Get_dailySweepCount(packages > 0)});
    if (type == "min") selected_count = 1;
    if (type == "down" && selected_count > 1) --selected_count;
    if (type == "up" && selected_count < most) ++selected_count;
    if (type == "max") selected_count = most;
    co_await SetUI();
}

Task<> Dialog_sweep::Process_sweep() {
    if (selected_count < 1) {  // the stones pay for none
        Toast::Show(refusals::NotEnough(text::deathStones), "negative");
        co_return;
    }
    const Claim claim = sweeps(selected_count);
    const bool isGiven = co_await Claim::Run(claim, isSweeping);
    if (!isGiven) co_return;
    if (Lobby_map::isShow) Lobby_map::SetUI_btns();
    const int tickets = co_await Resource::getValue("sweep");
    if (tickets <= 0) co_return Hide();
    co_await Calculate_sweepCount();
}

}  // namespace orvanthal
