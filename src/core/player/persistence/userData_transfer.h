#pragma once

#include <deque>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "app/tool/DateTime.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Gets the player's data to safety. Each change is written to a file on this device at once and uploaded a
// little later; the file stands as long as the server may not have its content, and the next start offers it.
// What finds no room on the device is uploaded at once. There are two save keys, "process" and "items", each
// with files of its own (see SaveFiles).
class userData_transfer {
public:
    static inline const std::vector<std::string> saveKeys{"process", "items"};

    // Writes the key's file before it returns, and has it uploaded later.
    static void AddQue(std::string_view key);
    static void RequestLocalSave(std::string_view key);
    static engine::Task<> RunSaveQueue();
    static engine::Task<bool> SaveLocal(std::string key);
    static engine::Task<bool> SaveLocalForce(std::string key);
    // For taking back a mark whose reward the server did not give: that refusal has blocked all other saving.
    static void SaveAfterRefusal(const std::string& key);

    static void ScheduleUpload();  // the delay begins anew
    // One round over all waiting keys; true when the last upload succeeded.
    static engine::Task<bool> Uploads();
    static engine::Task<bool> Upload_firebase_currentData(std::string key);
    static engine::Task<> ForceUpload(std::string key);  // saves and uploads one key now

    struct LocalData {
        std::string blob;
        std::string time;  // "yyyyMMddHHmmss"
    };
    // What this device holds of the key: empty when there is nothing, "ERROR" without a time when it is
    // damaged.
    static LocalData LoadLocal(std::string_view key);
    static bool Clear_localData(std::string_view key);
    static void Clear_localDataAll();

    // Only data that was loaded may be saved: before, the store is empty, and would win over the player's
    // copies. The files belong to the player for whom it was loaded: BeginLoad sets those of another aside,
    // and brings back what this one has left here. False when that failed, and the files are not theirs.
    static bool BeginLoad(const std::string& uid);
    static const std::string& Owner();  // whose data is in memory, also after the sign-out
    // What screens keep on the device is the former player's.
    static inline void (*onOtherPlayer)(const std::string& former) = [](const std::string&) {};
    static void SetLoaded(const std::string& key, DateTime serverTime);
    static void SetNothingLoaded();

    // Ends all saving and uploading for this run: the server refused something.
    static void BlockSaveAndUploadByServerResult();
    // No saves while the account changes; afterwards all is saved anew.
    static void BeginAccountLink();
    static void EndAccountLink();
    static bool isSaved();
    static bool isFileOwed();  // a save that is not on this device yet

    static std::filesystem::path path_saveFolder();
    static std::filesystem::path GetPath_saveFile(std::string_view key);
    static std::filesystem::path GetPath_saveFile_temp(std::string_view key);
    static std::filesystem::path GetPath_saveFile_backup(std::string_view key);

    static inline std::deque<std::string> que;             // keys that wait for their upload
    static inline std::deque<std::string> que_time;        // keys whose upload failed in this round
    static inline std::deque<std::string> localSaveQueue;  // keys that wait for their file
    static inline bool isLocalSavingQueue = false;
    static inline bool isUploading = false;
    static inline bool isBlockedByServerResult = false;
    static inline bool isAccountLinking = false;

private:
    static engine::Task<> UploadCountdown();
};

}  // namespace orvanthal
