#pragma once

#include <string_view>

#include "platform/tasks/Task.h"

namespace orvanthal {

// The place between the battles.
class Lobby {
public:
    static void Begin();  // behind the title, once a run
    static engine::Task<> Begin_restart();
    static void Press_menu(std::string_view) {}
};

}  // namespace orvanthal
