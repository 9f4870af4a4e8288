#pragma once

#include <map>
#include <string>
#include <utility>

#include "platform/scene/Ref.h"
#include "platform/tasks/Task.h"

namespace engine {
class Node;
}

namespace orvanthal {

// The message that ends a run: its button quits the app. Its texts ship with the app, so it can speak before
// anything was downloaded. Each message has one window, which comes to the front again: checks repeat theirs
// for as long as the trouble lasts.
class Dialog_system {
public:
    static void Show_error(const std::string& code);
    static void Show_alreadyOpen();   // another game uses the data folder
    static void Show_storageError();  // the game can't begin: the device is full, or the folder is another's
    static void Show_breaktime();
    static void Show_versionUpdate();
    static void Show_needInternet();
    // The same at the start, which can wait for the line: ends when the player wants to try again.
    static engine::Task<> UntilTryAgain();
    static void Hide_needInternet();  // there is a line again
    // The device can't sign in to its guest's account any more: ends when the player wants to begin anew.
    static engine::Task<> UntilNewGame(std::string uid);
    static void Show_saveError();  // the device is full: the one message after which play goes on
    static void Hide_saveError();  // it was read, or there is room again
    // `permanent` is "Y" or not; else the block lasts from `expireDate` ("2027-01-31T23:59:00Z") on for so
    // many seconds.
    static void Show_blockAccount(const std::string& permanent, const std::string& expireDate,
                                  const std::string& timeUntilExpire);
    static void Press_ok();
    static bool IsFatalOpen();  // a message after which nothing goes on

private:
    static void Show(int row, const std::string& code = "", bool hasQuit = false);
    static bool Open(int row, const std::string& code = "");
    static void SetTexts(const std::string& message, const std::string& ok);
    static void ShowQuit(const std::string& caption);
    static void Hide(int row);

    static inline std::map<std::pair<int, std::string>, engine::Ref<engine::Node>>
        windows;                                     // by row and code
    static inline engine::Ref<engine::Node> newest;  // the one in front …
    static inline int selected_id = -1;              // … and its row
    static inline bool isStartWaiting = false;       // for the player to try again

public:
    // --- Nothing in the game calls these. ---
    static void Show_noDiroz();  // the login service can't be reached
    static void Show_timeError();
};

}  // namespace orvanthal
