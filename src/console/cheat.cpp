/*
 * Runs the developer console: a panel with an input line and an answer area, and a switch for the
 * log view. Start wires the buttons, hides the panel and fills the help list. After that the run
 * button and the return key both lead to Press_run, which hands the typed line to Command::Run and
 * shows its answer, shortened if need be. The last line typed is remembered in cheatPass and shown
 * again when the panel opens.
 */
#include "console/cheat.h"

#include "account/settings/Setting.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "console/commands/Command.h"
#include "platform/codec/Utf8.h"
#include "platform/device/Device.h"
#include "platform/ui/Button.h"
#include "platform/ui/Fade.h"
#include "platform/ui/InputField.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"

namespace orvanthal {
namespace {

constexpr const char* consoleCode = "CHEAT";
constexpr const char* prompt = "> ";

}  // namespace

engine::Node& cheat::tr() { return v::trCanvas().Get("cheatHelp"); }

void cheat::start() {
    using engine::Button;
    engine::Node& buttons = Setting::tr().Get("layout/cheat_btns");
    buttons.SetActive(true);
    buttons.Get<Button>("btn_console").OnPress(Show);
    buttons.Get<Button>("btn_log").OnPress(Press_log);
    v::trCanvas().Get<Button>("btn_console").OnPress(Show);
    tr().Get<Button>("btn_close").OnPress(Hide);
    tr().Get<Button>("btn_help").OnPress(Show_help);
    tr().Get<Button>("btn_run").OnPress([] { Press_run().Detach(); });
    tr().Get<engine::InputField>("input").onReturn = [] { Press_run().Detach(); };
    tr().SetActive(false);
    inputStr = {prompt};
    // Must come before Show_help, which prints this list.
    commands = Command::HelpRows();
    Show_help();
}

void cheat::Show() {
    tool::ShowLayout(tr(), consoleCode, Hide);
    tr().Get<engine::Text>("t_input").SetText(prompt + cheatPass);
    tr().Get<engine::InputField>("input").Focus();
}

void cheat::Hide() { tool::HideLayout(tr(), consoleCode); }

void cheat::Show_help() {
    std::string rows;
    for (const std::string& row : commands) rows += (rows.empty() ? "" : "\n") + row;
    Show_text(rows);
}

void cheat::Show_text(const std::string& words) {
    tr().Get<engine::Text>("scrollview/viewport/content/t").SetText("<size=15>" + words + "</size>");
    tr().Get<engine::ScrollView>("scrollview").ScrollToStart();
}

void cheat::Press_log() {
    isLog = !isLog;
    v::trCanvas().Get("debug_log").SetActive(isLog);
    tool::tshow(isLog ? "log on" : "log off");
}

engine::Task<> cheat::Press_run() {
    // Held across the await below. A second press in the meantime returns before the input is
    // read, so what was typed stays in the field.
    const OneAtATime run{isAnswering};
    if (!run) co_return;
    auto& input = tr().Get<engine::InputField>("input");
    // Copied before the field is emptied; the local copy also outlasts a later change of
    // cheatPass.
    const std::string line = cheatPass = input.GetText();
    input.SetText("");
    input.Focus();
    inputStr = {prompt, line};
    tr().Get<engine::Text>("t_input").SetText(prompt + line);
    Show_text("…");
    const std::string answer = co_await Command::Run(line);
    Show_text(ToDisplayText(answer));
    inputStr = {prompt};
}

std::string cheat::ToDisplayText(const std::string& value) {
    const std::string_view shown = engine::Utf8::FirstUnits(value, MAX_UI_TEXT_LENGTH);
    // Equal sizes mean that nothing was cut, so the clipboard is left alone.
    if (shown.size() == value.size()) return value;
    engine::Device::SetClipboard(value);
    return std::string(shown) + "\n\n... TRUNCATED. FULL TEXT COPIED TO CLIPBOARD.";
}

std::string cheat::WithoutMarks(std::string_view words) {
    std::string plain;
    // Going byte by byte is fine in UTF-8, where '<' and a line break never occur inside a longer
    // character. "<b>Al" becomes "‹b>Al", which the text no longer reads as a tag.
    for (const char letter : words) {
        if (letter == '<') {
            plain += "‹";
        } else {
            plain += letter == '\n' ? ' ' : letter;
        }
    }
    return plain;
}

void cheat::SetUIShown(bool isShown) {
    // Made transparent instead of switched off, so the nodes below stay active.
    v::trUI().GetOrAdd<engine::Fade>().SetAlpha(isShown ? 1 : 0);
    v::trCanvas().Get("btn_console").SetActive(!isShown);
}

}  // namespace orvanthal
