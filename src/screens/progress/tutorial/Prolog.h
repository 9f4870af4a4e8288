#pragma once

#include "app/windows/Window.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The story that a new player sees once. Its last page begins the first battle behind it.
class Prolog {
public:
    static void Show();                               // unless it has been watched
    static bool isShow() { return window.IsOpen(); }  // until its ending has played
    static bool isEnding();                           // the last page, with the battle beginning behind it
    static void Press_next();

private:
    static void SetUI();
    static void Begin_battle();
    static engine::Task<> Hide();

    static inline Window window{"prolog", ""};
    static inline int scene_id = 0;
};

}  // namespace orvanthal
