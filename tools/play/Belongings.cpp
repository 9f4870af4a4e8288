#include "Belongings.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <optional>
#include <set>
#include <sstream>
#include <string>

#include "Player.h"
#include "app/state/states.h"
#include "platform/auth/Auth.h"
#include "platform/files/Files.h"
#include "platform/tasks/MainThread.h"
#include "platform/time/Clock.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"

using namespace engine;
using namespace orvanthal;

namespace {

// Whose items they are, on which device, and each as "unit:12".
struct Seen {
    std::string owner;
    std::set<std::string> items;

    bool operator==(const Seen&) const = default;
};

std::filesystem::path seenFile() { return Files::DataFolder().parent_path() / "belongings"; }

Seen readSeen() {
    std::istringstream lines(Files::Read(seenFile()).value_or(""));
    Seen seen;
    std::getline(lines, seen.owner);
    for (std::string item; std::getline(lines, item);) seen.items.insert(item);
    return seen;
}

void write(const Seen& seen) {
    std::string lines = seen.owner;
    for (const std::string& item : seen.items) lines += "\n" + item;
    Files::Write(seenFile(), lines);
}

bool isLoaded() {
    return states::isPlay && Auth::CurrentUser() && states::gameDataStatus() == GameDataStatus::Loaded &&
           !userData_transfer::isAccountLinking;
}

// After a refusal or without room the player knows that nothing new is kept.
bool isKept() {
    return !userData_transfer::isBlockedByServerResult && userData_transfer::localSaveQueue.empty();
}

Seen lookNow() {
    Seen now{Files::DataFolder().filename().string() + " " + Auth::CurrentUser()->uid, {}};
    for (const auto& [category, items] : userData::data_myItems) {
        for (const auto& item : items) now.items.insert(category + ":" + std::to_string(item.first));
    }
    return now;
}

std::set<std::string> missing(const Seen& before, const Seen& now) {
    std::set<std::string> items;
    std::ranges::set_difference(before.items, now.items, std::inserter(items, items.end()));
    return items;
}

void expectNone(const std::set<std::string>& items, const std::string& flaw) {
    std::string names;
    for (const std::string& item : items) names += " " + item;
    Player::Expect(items.empty(), flaw + names);
}

// The items that the game says it has taken, since it was last asked.
std::set<std::string> newlySpent() {
    MainThread::RunPosted();  // brings the newest lines
    static size_t read = 0;
    std::istringstream lines(Player::Logged().substr(read));
    read = Player::Logged().size();
    std::set<std::string> items;
    for (std::string line; std::getline(lines, line);) {
        if (!line.starts_with("SPENT :")) continue;
        std::istringstream words(line.substr(7));
        for (std::string item; words >> item;) items.insert(item);
    }
    return items;
}

// What is given away goes first, and the game says so when it has been paid for. Until then it may come back.
void checkRun(const Seen& before, const Seen& now) {
    constexpr double longestTrade = 60;  // with a slow line
    static std::map<std::string, double> goneSince;
    if (before.owner != now.owner) return goneSince.clear();
    for (const std::string& item : missing(before, now)) goneSince.emplace(item, Clock::RealNow());
    for (const std::string& item : newlySpent()) goneSince.erase(item);
    std::erase_if(goneSince, [&](const auto& gone) { return now.items.contains(gone.first); });
    std::set<std::string> lost;
    for (const auto& [item, time] : goneSince) {
        if (Clock::RealNow() > time + longestTrade) lost.insert(item);
    }
    expectNone(lost, "these items are gone, and nobody spent them:");
}

void checkWallet() {
    for (const auto& [code, amount] : Resource::cache_resource) {
        Player::Expect(amount >= 0, "the wallet holds " + std::to_string(amount) + " " + code);
    }
}

}  // namespace

void Belongings::Check() {
    if (!isWatched || !isLoaded()) return;
    checkWallet();
    static std::optional<Seen> before;
    Seen now = lookNow();
    if (!before) {
        before = readSeen();
        std::set<std::string> lost = missing(*before, now);
        for (const std::string& item : newlySpent()) lost.erase(item);  // an answer had been lost
        if (before->owner == now.owner) expectNone(lost, "these items are gone since the last start:");
    } else {
        checkRun(*before, now);
    }
    if (!isKept() && before->owner == now.owner)
        std::erase_if(now.items, [](const std::string& item) { return !before->items.contains(item); });
    if (now == *before) return;
    write(now);
    before = std::move(now);
}
