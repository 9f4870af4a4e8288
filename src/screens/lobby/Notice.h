#pragma once

#include <vector>

#include "app/windows/Window.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The notice board: news from the studio. The device remembers which ones the player has removed, and which
// have popped up by themselves.
class Notice {
public:
    static void Show();
    static void Hide();
    static void Check_new();  // the mark in the lobby shows until all that can be removed are removed
    static void Remove_item(int id);
    // The newest notice opens by itself, once, as soon as the lobby lies quiet.
    static engine::Task<> Show_lastone_atRest();

private:
    static engine::Node& trContent() { return window.Get("layout/scrollview/viewport/content"); }
    static void Make_item(int id);
    static void SetUI_empty();
    static void Press_notice();
    static int count_readonly();    // with those that aren't shown
    static void Show_item(int id);  // in a window of its own, and only once
    static void Show_lastone();

    static void Load();
    static void Save();
    static void Trim_data();  // loads, and forgets the notices that the studio has taken down

    static inline Window window{"dialog_noticeBoard", "DIALOG_NOTICE"};
    static inline std::vector<int> checked_ids, deleted_ids;
};

}  // namespace orvanthal
