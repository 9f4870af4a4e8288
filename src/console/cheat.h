#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "app/state/CheatSwitches.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The developer console. Only test builds make one: the settings then have its two buttons, one for the panel
// in which commands are typed (see commands/Command.h), one for the newest lines of the log.
class cheat : public engine::Component, public CheatSwitches {
public:
    void start() override;
    static void Hide();

    // A text that is too long for the screen is cut, and put whole on the clipboard.
    static std::string ToDisplayText(const std::string& value);
    // For what players wrote: it must not colour or hide the rest of an answer.
    static std::string WithoutMarks(std::string_view words);
    // For pictures of the game without its buttons. A faint button in a corner leads back to the console.
    static void SetUIShown(bool isShown);

    static constexpr int MAX_UI_TEXT_LENGTH = 12000;

    static inline std::vector<std::string> inputStr;  // the prompt, and behind it the line that is being done
    static inline std::vector<std::string> commands;  // the help list

private:
    static void Show();
    static void Show_help();
    static void Show_text(const std::string& words);
    static void Press_log();
    static engine::Task<> Press_run();

    static engine::Node& tr();

    static inline bool isAnswering = false;
};

}  // namespace orvanthal
