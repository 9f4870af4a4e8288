/*
 * Takes the tool's messages, warns of errors and shortens error texts for the screen. tshow and
 * tshow_error both go through note, which keeps the raw line in tool::messages, redraws the list
 * on screen when CheatSwitches::isLog is set and then says whether the engine's log wants the
 * line. Only a line bound for that log is coloured, so the kept ones still carry their marks.
 * Check_error and GetStrCodeError_forUI write to the engine's log directly and leave
 * tool::messages alone.
 */
#include <algorithm>
#include <cctype>

#include "app/config/config_system.h"
#include "app/state/CheatSwitches.h"
#include "app/tool/tool.h"
#include "app/windows/Dialog_notice.h"
#include "data/json.h"
#include "platform/base/Log.h"
#include "platform/scene/Scene.h"
#include "platform/ui/Text.h"

namespace orvanthal {
namespace {

constexpr size_t linesKept = 20;

// Keeps a line. The oldest one makes room for it, in the same memory.
void keep(std::string_view text) {
    auto& lines = tool::messages;
    std::string line;
    if (lines.size() >= linesKept) {
        line = std::move(lines.front());
        lines.pop_front();
    }
    line.assign(text);
    lines.push_back(std::move(line));
}

void showOnScreen() {
    std::string text;
    for (const std::string& line : tool::messages) text.append("\n").append(line);
    engine::Node& canvas = engine::Scene::Get("canvas");
    canvas.Get<engine::Text>("debug_log/scrollview/viewport/content/t").SetText(std::move(text));
}

using Colorer = std::string (*)(std::string_view);

Colorer colorerOf(char mark) {
    switch (mark) {
        case '!':
            return tool::Set_red;
        case '#':
            return tool::Set_green;
        case '$':
            return tool::Set_white;
        case '%':
            return tool::Set_red_light;
        case '@':
            return tool::Set_yellow;
        default:
            return nullptr;
    }
}

// The line in the colour that its first letter asks for.
std::string colored(std::string_view text) {
    std::string line(text);
    const Colorer colorer = text.empty() ? nullptr : colorerOf(text.front());
    if (!colorer) return line;
    // Every occurrence of the mark goes, not just the first: "!Stop!" becomes "Stop" in red.
    std::erase(line, text.front());
    return colorer(line);
}

// Whether somebody reads the engine's log.
bool note(std::string_view text) {
    keep(text);
    if (CheatSwitches::isLog) showOnScreen();
    return config_system::isLog();
}

}  // namespace

void tool::tshow(std::string_view text) {
    if (note(text)) engine::Log::Info(colored(text));
}

void tool::tshow_error(std::string_view text) {
    if (note(text)) engine::Log::Error("||||||||||||||||||  " + colored(text));
}

bool tool::Check_error(std::string_view str) {
    if (str != "ERROR") return false;
    engine::Log::Info("TOOL ERROR ERROR");
    // The flag outlives the call, so a second "ERROR" is logged and returns true without another
    // dialog.
    if (!isShowDialogError) {
        Dialog_notice::Ask(json::strUI(text::error), json::strUI(text::checkConnection), nullptr,
                           "DIALOG_MESSAGE");
    }
    isShowDialogError = true;
    return true;
}

std::string tool::GetStrCodeError_forUI(std::string_view str) {
    engine::Log::Error(str);
    // A shorter text is taken whole and an empty one gives "ER:"; "timeout" becomes "ER:TIMEO".
    std::string code(str.substr(0, 5));
    // std::toupper is undefined for negative values, which a plain char may hold, hence the
    // unsigned parameter.
    std::transform(code.begin(), code.end(), code.begin(),
                   [](unsigned char letter) { return static_cast<char>(std::toupper(letter)); });
    return "ER:" + code;
}

}  // namespace orvanthal
