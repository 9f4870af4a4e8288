#include "player/persistence/userData_io_firebase.h"

#include <optional>

#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/windows/Dialog_notice.h"
#include "backend/documents/CloudCall.h"
#include "backend/documents/firebase_store_gameData.h"
#include "data/json.h"
#include "platform/auth/Auth.h"
#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/preferences/Preferences.h"
#include "player/persistence/KnownCopies.h"
#include "player/persistence/UniqueIds.h"
#include "player/persistence/userData_dataConverter.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

using Pending = userData_io_firebase::Pending;

// Kept once this device has found a save of the player, here or on the server. Test builds have saves of
// their own.
std::string playedMark() {
    const auto& user = engine::Auth::CurrentUser();
    return CloudCall::Collection("has_played") + "_" + (user ? user->uid : "");
}

void noteFound(const std::string& key) {
    if (key == "items" && !engine::Preferences::Has(playedMark())) engine::Preferences::Set(playedMark(), 1);
}

void apply(const std::string& key, const std::string& blob) {
    // An empty store in its place would be saved over it.
    if (!userData_dataConverter::IsReadable(key, blob)) throw std::runtime_error("nothing in it can be used");
    userData_dataConverter::Set_loadData(key, userData_dataConverter::Decompress(blob));
    noteFound(key);
}

// Another device has played since this one last heard of the server: its saves count, both of them, and what
// lies here is out of date. False: the server can't be asked.
engine::Task<bool> dropOutdated(engine::OrderedMap<Pending>& pending) {
    const auto server = co_await firebase_store_gameData::LoadAll();
    if (server.result == ServerResult::NoData) co_return true;
    if (server.result != ServerResult::Success) co_return false;
    for (const auto& [key, copy] : server.copies) {
        if (KnownCopies::Has(key, copy.updated) || !userData_dataConverter::IsReadable(key, copy.value))
            continue;
        tool::tshow("ANOTHER DEVICE HAS PLAYED SINCE : " + key);
        userData_transfer::Clear_localDataAll();
        pending.Clear();
        co_return true;
    }
    co_return true;
}

// Offers the server what this device has. False: the server can't be asked.
engine::Task<bool> mergePending(const std::string& key, const Pending& pending) {
    KnownCopies::Add(key, pending.time);
    const auto answer = co_await firebase_store_gameData::Set(key, pending.blob, pending.time);
    const bool isOurs = answer.result == ServerResult::Success;
    if (!isOurs && answer.result != ServerResult::SkippedDueToNewerServerData) co_return false;

    // A newer copy that can't be read is worth less than an older one that can.
    const bool isServersUsable =
        !isOurs && answer.value && userData_dataConverter::IsReadable(key, *answer.value);
    apply(key, isServersUsable ? *answer.value : pending.blob);
    userData_transfer::SetLoaded(key, answer.updated);
    if (isOurs || isServersUsable) {
        userData_transfer::Clear_localData(key);
    } else {
        userData_transfer::AddQue(key);
    }
    co_return true;
}

// What was there once is there for ever, unless it got lost.
void tellIfLost(const std::string& key) {
    if (key != "items" || !engine::Preferences::Has(playedMark())) return;
    engine::Log::Error("the server has no save of this player any more");
    Dialog_notice::Show_message(json::strUI(text::saveData), json::strUI(text::saveNotFound));
}

engine::Task<bool> loadFromServer(const std::string& key) {
    const auto answer = co_await firebase_store_gameData::Load(key);
    switch (answer.result) {
        case ServerResult::Success:
            apply(key, answer.copy.value);
            userData_transfer::SetLoaded(key, answer.copy.updated);
            co_return true;
        case ServerResult::NoData:
        case ServerResult::KeyNotFound:  // the first session ended before this key was uploaded
            tellIfLost(key);
            userData_transfer::SetLoaded(key, earliestDateTime);
            userData_io_firebase::Init_data(key);
            co_return true;
        default:
            co_return false;
    }
}

engine::Task<bool> loadAllKeys() {
    auto pending = co_await userData_io_firebase::Load_localDataAll();
    const CloudCall::Step compare = [&] { return dropOutdated(pending); };
    if (!pending.empty()) {
        const bool isCompared = co_await CloudCall::Insist(compare);
        if (!isCompared) co_return false;
    }
    for (const std::string& key : userData_transfer::saveKeys) {
        const CloudCall::Step load = [&] {
            const Pending* local = pending.Find(key);
            return local ? mergePending(key, *local) : loadFromServer(key);
        };
        const bool isLoaded = co_await CloudCall::Insist(load);
        if (!isLoaded) co_return false;
    }
    co_return true;
}

// The player stays signed in: the next start tries again, with all that this device has saved.
void endRun() {
    userData_transfer::SetNothingLoaded();
    Dialog_notice::Show_back_single(json::strUI(text::error), json::strUI(text::checkConnection),
                                    states::Quit);
    states::Set_gameDataStatus(GameDataStatus::NotLoaded);
    states::Set_signInStatus(SignInStatus::Unsigned);
}

}  // namespace

engine::Task<> userData_io_firebase::LoadAll_gameData() {
    bool isLoaded = false;
    try {
        isLoaded = co_await loadAllKeys();
    } catch (...) {
        engine::Errors::Report("loading of the player's data", std::current_exception());
    }
    const bool isSigned = engine::Auth::CurrentUser().has_value();  // another device may have taken over
    if (!isLoaded || !isSigned) {
        endRun();
        co_return;
    }
    UniqueIds::Pre();  // before anything can make a new item
    states::Set_gameDataStatus(GameDataStatus::Loaded);
}

engine::Task<engine::OrderedMap<Pending>> userData_io_firebase::Load_localDataAll() {
    const auto& user = engine::Auth::CurrentUser();
    engine::OrderedMap<Pending> all;
    if (!userData_transfer::BeginLoad(user ? user->uid : "")) co_return all;
    for (const std::string& key : userData_transfer::saveKeys) {
        const auto local = userData_transfer::LoadLocal(key);
        if (!local.time.empty()) all.Set(key, {local.blob, tool::StrToDateTime(local.time)});
    }
    co_return all;
}

void userData_io_firebase::Init_data(std::string_view key) {
    if (key == "process") userData::Set_default_process();
    if (key == "items") userData::Set_default_items();
}

}  // namespace orvanthal
