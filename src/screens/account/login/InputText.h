#pragma once

#include <string>

#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// A nickname field that works without a window of its own: the name is taken when the typing ends, once, and
// is not counted as a change. Two levels above it stand "desc/t_leftsec" and "btn_block". No window carries
// one yet.
class InputText final : public engine::Component {
public:
    void start() override;

    void SetUI();  // shows the player's name
    void SetBlock(bool isBlock);
    void ResetNickName(const std::string& reason);  // "empty", "same" or "blocked"
    engine::Task<> Set_nickname(std::string name);
    engine::Task<> Put_nickname(std::string name);

private:
    void ValueChanged_ing(const std::string& typed);
    void ValueChanged_complete(const std::string& typed);
};

}  // namespace orvanthal
