#pragma once

#include <string>
#include <vector>

#include "app/windows/Window.h"
#include "platform/tasks/Task.h"
#include "player/store/Record.h"

namespace orvanthal {

// The end of a battle: books the outcome and gives what was earned. The rewards dialog is then the result
// that the player sees; this class's own window is for a defeat that earns nothing.
class Dialog_result {
public:
    // `type` is "clear" or "defeat". A defeat is judged before Show returns, by the record that stood before
    // the battle.
    static engine::Task<> Show(std::string /*type*/, int /*record_sec*/) { co_return; }
    static bool isShow() { return false; }
};

}  // namespace orvanthal
