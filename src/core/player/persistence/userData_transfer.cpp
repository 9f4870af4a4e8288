#include "player/persistence/userData_transfer.h"

#include <algorithm>
#include <map>

#include "app/config/config_cooltime.h"
#include "app/config/configs.h"
#include "app/state/states.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/tool.h"
#include "backend/ServerResult_handler.h"
#include "backend/System_checker.h"
#include "backend/documents/firebase_store_gameData.h"
#include "platform/auth/Auth.h"
#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/files/Files.h"
#include "platform/preferences/Preferences.h"
#include "player/persistence/KnownCopies.h"
#include "player/persistence/SaveBatch.h"
#include "player/persistence/SaveFiles.h"
#include "player/persistence/SaveTrouble.h"
#include "player/persistence/userData_dataConverter.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

using std::chrono::floor;
using std::chrono::milliseconds;
using std::chrono::seconds;

const char* const ownerKey = "save_owner";

// What is known of a save key in this run.
struct KeyState {
    bool isLoaded = false;
    int changes = 0;                         // requests to save it, and files written
    DateTime uploadTime = earliestDateTime;  // of the newest copy that the server has or may have
    DateTime fileTime = earliestDateTime;    // of the newest file
};
std::map<std::string, KeyState> keyStates;

std::string owner;  // the player whose data is in memory
int countdown = 0;  // a running countdown that isn't the newest one has been stopped
bool isRescuing = false;

std::string currentName(std::string_view key) {
    if (key == "data_process") return "process";
    if (key == "data_items") return "items";
    return std::string(key);
}

bool isBlocked() { return userData_transfer::isBlockedByServerResult || userData_transfer::isAccountLinking; }
bool maySave(const std::string& key) { return !isBlocked() && keyStates[key].isLoaded; }

void addOnce(std::deque<std::string>& queue, const std::string& key) {
    if (std::find(queue.begin(), queue.end(), key) == queue.end()) queue.push_back(key);
}

std::string takeFirst(std::deque<std::string>& queue) {
    std::string key = queue.front();
    queue.pop_front();
    return key;
}

void emptyQueues() {
    userData_transfer::que.clear();
    userData_transfer::que_time.clear();
    userData_transfer::localSaveQueue.clear();
}

// The file tells whole seconds. A change in the second of the last upload must still count as newer than it,
// and no change as older than the one before, even when the clock is set back.
DateTime nextFileTime(const std::string& key) {
    KeyState& state = keyStates[key];
    const DateTime now = floor<seconds>(states::time->getNow());
    const DateTime afterUpload = floor<seconds>(state.uploadTime) + seconds(1);
    return state.fileTime = std::max({now, state.fileTime, now > state.uploadTime ? now : afterUpload});
}

// Later than every copy that was sent before, and not before the file, which may outlive the upload.
DateTime nextUploadTime(const std::string& key) {
    KeyState& state = keyStates[key];
    return state.uploadTime =
               std::max({states::time->getNow(), state.uploadTime + milliseconds(1), state.fileTime});
}

// Files without a known owner count as this player's: the preferences may have been lost.
bool areFilesForeign() {
    const std::string known = engine::Preferences::GetText(ownerKey);
    return !known.empty() && known != owner;
}

// What another player left on this device must not become this one's. Their files wait for them.
void claimDevice() {
    const std::string known = engine::Preferences::GetText(ownerKey);
    if (known == owner) return;
    if (areFilesForeign()) {
        for (const std::string& key : userData_transfer::saveKeys) {
            const bool isWhole = !userData_transfer::LoadLocal(key).time.empty();
            if (isWhole) SaveFiles::SetAside(key, known);
        }
        userData::Forget_logs();
        System_checker::Forget_userBan();
        userData_transfer::onOtherPlayer(known);
    }
    // Files without their owner's name would pass for the former one's.
    if (!engine::Preferences::TrySet(ownerKey, owner)) throw engine::FileError("no room for the owner");
}

// With the data folder, somebody may have deleted what the server hasn't got yet.
void mendDataFolder() {
    if (!engine::Files::MendDataFolder()) return;
    userData::Save_system();
    for (const std::string& key : userData_transfer::que) addOnce(userData_transfer::localSaveQueue, key);
}

bool writeFile(const std::string& key) {
    const std::string time = tool::DateTimeToStr(nextFileTime(key));
    tool::tshow("<color=orange><b>LOCAL SAVE</b></color> : " + key + " | " + time);
    const SaveFiles::Copy copy{time, userData_dataConverter::Get_saveData_compressed(key)};
    userData::Add_log(key, copy.time + copy.blob);
    try {
        mendDataFolder();
        claimDevice();
        KnownCopies::Write();
        SaveFiles::Write(key, copy);
    } catch (const engine::FileError& error) {
        SaveTrouble::Tell(std::string("|||||||||||||||||| FILE IO EXCEPTION : ") + error.what());
        return false;
    } catch (const std::exception& error) {
        SaveTrouble::Tell(std::string("|||||||||||||||||| SAVE QUE FAIL : ") + error.what());
        return false;
    }
    ++keyStates[key].changes;  // an upload that is under way must leave this file alone
    tool::tshow("LOCAL SAVED : " + key + " | " + time);
    return true;
}

// Whether the data in memory is that of another player than the one who is signed in.
bool isStoreForeign() {
    const auto& user = engine::Auth::CurrentUser();
    return user && user->uid != owner;
}

// Gives the server the key's data as it is now.
engine::Task<ServerResult> send(std::string key) {
    if (!maySave(key) || isStoreForeign()) co_return ServerResult::SkipSending;
    const std::string sender = owner;
    const int sentChanges = keyStates[key].changes;
    const std::string blob = userData_dataConverter::Get_saveData_compressed(key);
    const DateTime time = nextUploadTime(key);
    KnownCopies::Add(key, time);
    const auto answer = co_await firebase_store_gameData::Set(key, blob, time);
    // The player may be somebody else by now.
    if (userData_transfer::isAccountLinking || owner != sender) co_return ServerResult::SkipSending;
    if (answer.result != ServerResult::Success) co_return answer.result;
    tool::tshow("<color=red><b> + UPLOAD DATA</b></color>. KEY : " + key + " | IS UPLOADED : True");
    KnownCopies::SetBase(key, time);
    // What changed meanwhile stands in the file and in the queue until the server has it too.
    if (keyStates[key].changes == sentChanges) {
        userData_transfer::Clear_localData(key);
        std::erase(userData_transfer::que, key);
    }
    co_return ServerResult::Success;
}

// Without room on the device the server is the one safe place. Its refusal blocks nothing here: the device
// may still get room.
engine::Task<> rescueToServer() {
    const OneAtATime run{isRescuing};
    if (!run || configs::IsNotAllowUpload_gameData()) co_return;
    co_await engine::NextFrame();  // a trade that is refused at once is still putting its items back
    const auto waiting = userData_transfer::que;
    bool isRefused = false;
    for (const std::string& key : waiting) {
        const ServerResult result = co_await send(key);
        if (result != ServerResult::Success) isRefused = true;
    }
    if (isRefused) co_await engine::WaitRealSeconds(5);
}

}  // namespace

// ---- Local saves

void userData_transfer::AddQue(std::string_view key) {
    const std::string name = currentName(key);
    if (isBlockedByServerResult || !keyStates[name].isLoaded) return;
    addOnce(que, name);
    RequestLocalSave(name);
}

void userData_transfer::RequestLocalSave(std::string_view key) {
    const std::string name = currentName(key);
    ++keyStates[name].changes;
    if (!maySave(name)) return;
    tool::tshow("+++ request local save");
    addOnce(localSaveQueue, name);
    if (!isLocalSavingQueue && !SaveBatch::IsOpen()) RunSaveQueue().Detach();
}

engine::Task<> userData_transfer::RunSaveQueue() {
    tool::tshow("run save queue");
    if (isBlocked()) co_return;
    {
        OneAtATime run{isLocalSavingQueue};
        if (!run) co_return;
        while (!localSaveQueue.empty() && !isBlocked()) {
            const std::string key = takeFirst(localSaveQueue);
            bool isWritten = false;
            try {
                isWritten = co_await SaveLocal(key);
            } catch (...) {
                const std::string reason = engine::Errors::Text(std::current_exception());
                engine::Log::Error("|||||||||||||||||| RUN SAVE QUEUE FAIL : " + reason);
            }
            if (isWritten || !maySave(key)) continue;
            addOnce(localSaveQueue, key);
            ++countdown;
            rescueToServer().Detach();
            co_await engine::WaitRealSeconds(1);
        }
    }
    if (isBlocked()) co_return;
    ScheduleUpload();
}

// Never waits, so two saves can't meet, and the file stands when it returns.
engine::Task<bool> userData_transfer::SaveLocal(std::string key) {
    key = currentName(key);
    co_return maySave(key) && writeFile(key);
}

engine::Task<bool> userData_transfer::SaveLocalForce(std::string key) {
    tool::tshow("+++ save local force");
    const bool isWritten = co_await SaveLocal(key);
    if (!isWritten) AddQue(key);  // tries again until there is room
    co_return isWritten;
}

void userData_transfer::SaveAfterRefusal(const std::string& key) {
    if (!isBlockedByServerResult) return AddQue(key);
    if (!isAccountLinking && keyStates[key].isLoaded) writeFile(key);
}

// ---- Uploads

void userData_transfer::ScheduleUpload() {
    if (!isBlocked()) UploadCountdown().Detach();
}

engine::Task<> userData_transfer::UploadCountdown() {
    const int mine = ++countdown;
    co_await engine::WaitSeconds(config_cooltime::upload_delay());
    if (mine == countdown) co_await Uploads();
}

engine::Task<bool> userData_transfer::Uploads() {
    if (isBlocked() || configs::IsNotAllowUpload_gameData()) co_return false;
    if (que.empty()) {
        tool::tshow("+++ BREAK UPLOAD : NO DATA");
        co_return false;
    }
    OneAtATime run{isUploading};
    if (!run) {
        tool::tshow("+++ BREAK UPLOAD : UPLOADING IN PROGRESS");
        co_return false;
    }
    bool isUploaded = false;
    for (size_t left = que.size(); left > 0 && !que.empty(); --left) {
        const std::string key = takeFirst(que);
        try {
            isUploaded = co_await Upload_firebase_currentData(key);
        } catch (...) {
            isUploaded = false;
            engine::Errors::Report("upload of " + key, std::current_exception());
        }
        if (isBlocked()) co_return false;
        if (!isUploaded) addOnce(que_time, key);
    }
    co_await engine::WaitRealSeconds(5);
    while (!que_time.empty()) addOnce(que, takeFirst(que_time));
    co_return isUploaded;
}

engine::Task<bool> userData_transfer::Upload_firebase_currentData(std::string key) {
    key = currentName(key);
    tool::tshow("+++ UPLOAD : " + key);
    const ServerResult result = co_await send(key);
    co_return ServerResult_handler::Handle(result) == ServerResult::Success;
}

engine::Task<> userData_transfer::ForceUpload(std::string key) {
    key = currentName(key);
    tool::tshow(tool::Set_white("+++ FORCE UPLOAD : " + key));
    bool isWritten = false;
    if (!configs::IsNotAllowLocalSave_gameData()) isWritten = co_await SaveLocal(key);
    if (isWritten) {
        co_await Upload_firebase_currentData(key);
    } else {
        AddQue(key);  // in a battle, before the lobby or without room it takes the usual way
    }
}

// ---- Files

userData_transfer::LocalData userData_transfer::LoadLocal(std::string_view key) {
    try {
        if (const auto copy = SaveFiles::Read(currentName(key))) return {copy->blob, copy->time};
    } catch (const std::exception& error) {
        engine::Log::Error(std::string("||||||||||||||||||LOAD QUE FAIL: ") + error.what());
        return {"ERROR", ""};
    }
    return {};
}

bool userData_transfer::Clear_localData(std::string_view key) {
    const std::string name = currentName(key);
    if (name != key) engine::Log::Error("||||||||||||||||||CLEAR LOCAL DATA : " + name);
    try {
        return SaveFiles::Delete(name);
    } catch (const engine::FileError& error) {
        engine::Log::Error(error.what());
        return false;
    }
}

void userData_transfer::Clear_localDataAll() {
    for (const std::string& key : saveKeys) Clear_localData(key);
    KnownCopies::Forget();
}

std::filesystem::path userData_transfer::path_saveFolder() { return SaveFiles::Folder(); }
std::filesystem::path userData_transfer::GetPath_saveFile(std::string_view key) {
    return SaveFiles::Main(currentName(key));
}
std::filesystem::path userData_transfer::GetPath_saveFile_temp(std::string_view key) {
    return SaveFiles::Temporary(currentName(key));
}
std::filesystem::path userData_transfer::GetPath_saveFile_backup(std::string_view key) {
    return SaveFiles::Backup(currentName(key));
}

// ---- Whose data it is, and when it may not be saved

bool userData_transfer::BeginLoad(const std::string& uid) {
    SetNothingLoaded();
    owner = uid;
    const auto takeOver = [] {
        claimDevice();
        for (const std::string& key : saveKeys) SaveFiles::BringBack(key, owner);
    };
    if (!owner.empty()) engine::Errors::Guard([] { return "the change of player"; }, takeOver);
    KnownCopies::Load(owner);
    return !areFilesForeign();
}

const std::string& userData_transfer::Owner() { return owner; }

void userData_transfer::SetNothingLoaded() {
    for (const std::string& key : saveKeys) {
        KeyState& state = keyStates[key];
        state.isLoaded = false;
        ++state.changes;  // an upload that is still under way speaks of the former data
    }
}

void userData_transfer::SetLoaded(const std::string& key, DateTime serverTime) {
    KeyState& state = keyStates[key];
    state.isLoaded = true;
    state.uploadTime = serverTime;
    state.fileTime = earliestDateTime;
    KnownCopies::SetBase(key, serverTime);
}

void userData_transfer::BlockSaveAndUploadByServerResult() {
    isBlockedByServerResult = true;
    emptyQueues();
    ++countdown;
}

// The files stay: the game may be killed while the player signs in.
void userData_transfer::BeginAccountLink() {
    isAccountLinking = true;
    emptyQueues();
    ++countdown;
}

void userData_transfer::EndAccountLink() {
    isAccountLinking = false;
    if (states::gameDataStatus() != GameDataStatus::Loaded) return;
    for (const std::string& key : saveKeys) AddQue(key);
}

bool userData_transfer::isSaved() { return que.empty() && !isFileOwed() && !isUploading; }
bool userData_transfer::isFileOwed() { return !localSaveQueue.empty() || isLocalSavingQueue; }

}  // namespace orvanthal
