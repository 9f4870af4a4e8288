#pragma once

#include <string>

#include "app/windows/Window.h"

namespace orvanthal {

// Lists the skills that are at work in the running battle, with their numbers.
class Dialog_infoSkills_ingame {
public:
    static void Show();
    static void Hide() { window.Close(); }
    static bool isShow() { return window.IsOpen(); }

private:
    static void SetUI();
    static void Make_item(engine::Node& list, const std::string& desc);

    static inline Window window{"dialog_infoSkills_ingame", "dialog_infoSkills_ingame",
                                Window::InBattle::Slows};
};

}  // namespace orvanthal
