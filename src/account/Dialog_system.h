#pragma once

#include <string>

#include "platform/scene/Ref.h"

namespace engine {
class Node;
}

namespace orvanthal {

// The message that ends a run: its button quits the app. Its texts ship with the app, so it can speak before
// anything was downloaded.
class Dialog_system {
public:
    static void Show_error(const std::string& code);
    static void Show_breaktime();
    static void Show_versionUpdate();
    static void Show_needInternet();
    static void Show_saveError();  // the device is full …
    static void Hide_saveError();  // … and has room again: play goes on
    static void Press_ok();

private:
    static void Open();
    static void Show(int row, const std::string& code = "", bool hasQuit = false);
    static void ShowQuit(const std::string& caption);

    static inline engine::Ref<engine::Node> newest;  // those below it stay open
    static inline engine::Ref<engine::Node> saveError;
    static inline int selected_id = -1;              // the message that it shows
};

}  // namespace orvanthal
