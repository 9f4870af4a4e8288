#include "Belongings.h"

#include <optional>
#include <set>
#include <sstream>
#include <string>

#include "Player.h"
#include "app/state/states.h"
#include "platform/auth/Auth.h"
#include "platform/files/Files.h"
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

std::string missing(const Seen& before, const Seen& now) {
    std::string names;
    for (const std::string& item : before.items) {
        if (!now.items.contains(item)) names += " " + item;
    }
    return names;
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
        const std::string lost = before->owner == now.owner ? missing(*before, now) : "";
        Player::Expect(lost.empty(), "these items are gone since the last start:" + lost);
    }
    if (!isKept() && before->owner == now.owner)
        std::erase_if(now.items, [](const std::string& item) { return !before->items.contains(item); });
    if (now == *before) return;
    write(now);
    before = std::move(now);
}
