/*
 * Serves all notices with a single window, ob, which a new notice takes over if it is still open.
 * Ask and Show_message go through Show; Show_back_single is the way for the fatal notice, and
 * while that one is open neither way lets another in. Both call TakeOver first, since it provides
 * the window and frees its buttons, then set the texts, bind the buttons and show the layout last.
 * Hide gives the window up and ends the hold on the battle.
 */
#include "app/windows/Dialog_notice.h"

#include <algorithm>

#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/widgets/StaysInFront.h"
#include "app/windows/Dialog_system.h"
#include "app/windows/Waiting.h"
#include "data/json.h"
#include "platform/base/Log.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"

namespace orvanthal {
namespace {

constexpr const char* fatalCode = "dialog_notice";
// The back key takes these back. All others want an answer.
constexpr std::string_view lightCodes[] = {
    "DIALOG_MESSAGE",           "DIALOG_QUIT",         "levelup_magicstone_slot", "unequip_magicstone",
    "submit_dismantleArtifact", "submit_showRewarded", "submit_removeUnit"};
constexpr float widestText = 700;
constexpr float lowestText = 140;
constexpr float highestText = 900;

// These three look into ob on each call, so TakeOver must have run before them.
engine::Button& okButton() { return Dialog_notice::ob->Get<engine::Button>("layout/btns/btn_ok"); }
engine::Button& cancelButton() { return Dialog_notice::ob->Get<engine::Button>("layout/btns/btn_cancel"); }
engine::Text& description() { return Dialog_notice::ob->Get<engine::Text>("layout/t_desc"); }

// Any other word leaves the alignment as it is, which in a window taken over is that of the notice
// before.
void setAlignment(std::string_view alignment) {
    using Align = engine::Text::Align;
    if (alignment == "left") description().SetAlign(Align::Left);
    if (alignment == "center") description().SetAlign(Align::Center);
    if (alignment == "right") description().SetAlign(Align::Right);
}

}  // namespace

void Dialog_notice::Show(const std::string& strTitle, const std::string& strDesc, Action Press_ok,
                         Action Press_cancel, bool isCancel, const std::string& strOk, bool isWillHide,
                         const std::string& alignment, const std::string& code) {
    if (strDesc == json::strUI(text::checkConnection)) engine::Log::Error("ERROR ");
    if (IsFatalOpen()) return;
    if (states::isIngamePlay) hold.Stop();
    TakeOver(code);
    // Has to follow TakeOver, which empties this list.
    openedDialog_names.push_back(code);
    SetTexts(strTitle, strDesc);
    setAlignment(alignment);

    engine::Button& ok = okButton();
    ok.GetNode().SetActive(Press_ok != nullptr);
    if (Press_ok) {
        ok.OnPress(std::move(Press_ok));
        // A second listener beside the caller's own: with isWillHide false the window stays open
        // after the press.
        if (isWillHide) ok.OnPress(HideUnlessReplaced());
        tool::SetLabel(ok.GetNode().Get<engine::Text>("t"), strOk);
    }
    cancelButton().GetNode().SetActive(isCancel);
    if (isCancel) BindCancel(Press_cancel, isWillHide);
    tool::ShowLayout(*ob, code, std::ranges::count(lightCodes, code) > 0 ? Hide : nullptr);
}

void Dialog_notice::Ask(const std::string& strTitle, const std::string& strDesc, Action Press_ok,
                        const std::string& code, const std::string& strOk) {
    // Without strOk the title also labels the button: a notice titled "Quit" gets a button "Quit".
    Show(strTitle, strDesc, std::move(Press_ok), nullptr, true, strOk.empty() ? strTitle : strOk, true,
         "left", code);
}

void Dialog_notice::Show_message(const std::string& strTitle, const std::string& strDesc) {
    // The empty action matters: for a null one Show would hide the OK button, and nothing would be
    // left to press.
    Show(strTitle, strDesc, [] {}, nullptr, false, json::strUI(text::ok), true, "left", "DIALOG_MESSAGE");
}

void Dialog_notice::Show_back_single(const std::string& strTitle, const std::string& strDesc, Action action,
                                     const std::string& str_btnOk) {
    if (IsFatalOpen()) return;
    // Has to be asked before TakeOver, which fills ob. A notice that is already open is taken over
    // without slowing the battle here.
    if (!ob && states::isIngamePlay) {
        tool::tshow("+++ 7");
        hold.Slow();
    }
    TakeOver(fatalCode);
    if (!Dialog_system::IsFatalOpen()) ob->Add<StaysInFront>();  // or that message would go behind this one
    Waiting::Hide();
    SetTexts(strTitle, strDesc);
    onPress_ok = std::move(action);
    okButton().OnPress(Press_ok);
    okButton().GetNode().SetActive(true);
    tool::SetLabel(ob->Get<engine::Text>("layout/btns/btn_ok/t"),
                   str_btnOk.empty() ? json::strUI(text::ok) : str_btnOk);
    cancelButton().OnPress(Press_cancel);
    cancelButton().GetNode().SetActive(false);
    ob->Get("layout/desc").SetActive(false);
    tool::ShowLayout(*ob, fatalCode);
}

// Opens the window, or frees the open one from the question it holds: that one's code must not stay behind
// without a window, or the back key and the battle would wait for it for ever.
void Dialog_notice::TakeOver(const std::string& code) {
    // Makes the hiding listeners of earlier notices out of date, see HideUnlessReplaced.
    ++shownCount;
    if (!ob) {
        ob = tool::MakeScreen_dialog("dialog_notice", code);
        return;
    }
    for (const std::string& replaced : openedDialog_names) states::openedWindows.Remove(replaced);
    openedDialog_names.clear();
    ob->SetAsLast();  // other windows may have opened over it
    // Listeners add up: without this a press would also run the actions of the replaced notice.
    okButton().RemoveListeners();
    cancelButton().RemoveListeners();
}

// The window grows with its words, and they stand in its middle however their lines are aligned.
void Dialog_notice::SetTexts(const std::string& title, const std::string& desc) {
    tool::SetLabel(ob->Get<engine::Text>("layout/t_title"), title);
    engine::Text& text = description();
    tool::SetLabel(text, desc);
    engine::Node& layout = ob->Get("layout");
    // The height of all but the text, taken before either size changes. With a layout of 500 and a
    // text of 200 it is 300, so a text that needs 260 makes the layout 560.
    const float around = layout.Size().y - text.GetNode().Size().y;
    const engine::Vec2 needed = text.SizeFor(widestText);
    // A text 320 wide gets 321; a longer one breaks its lines at 700. The height stays between 140
    // and 900, even if the words need more.
    const engine::Vec2 room{std::min(needed.x + 1, widestText),
                            std::clamp(needed.y, lowestText, highestText)};
    layout.SetSize({layout.Size().x, around + room.y});
    text.GetNode().SetSize(room);
}

// Without an action the button closes the window whatever isWillHide says, or it would do nothing.
// With one, it closes only if isWillHide is set.
void Dialog_notice::BindCancel(const Action& press, bool isWillHide) {
    engine::Button& cancel = cancelButton();
    if (press) cancel.OnPress(press);
    if (!press || isWillHide) cancel.OnPress(HideUnlessReplaced());
}

// The action of a button may open the next notice, which must stay.
Dialog_notice::Action Dialog_notice::HideUnlessReplaced() {
    // Keeps the count as it is at binding. If that was 4 and the button's action opens another
    // notice, the count is 5 and Hide is left out.
    return [notice = shownCount] {
        if (notice == shownCount) Hide();
    };
}

void Dialog_notice::Hide() {
    // A second call, or one without a noted code, ends here.
    if (!ob || openedDialog_names.empty()) return;
    // A copy, as the list is emptied before the code is used.
    const std::string code = openedDialog_names.back();
    openedDialog_names.clear();
    tool::RemoveScreen(*ob, code);
    // Makes the next TakeOver build a new window instead of reusing the removed one.
    ob = nullptr;
    if (states::isIngamePlay) tool::tshow("+++ 8");
    hold.End();
    onPress_ok = nullptr;
}

void Dialog_notice::Press_ok() {
    // Works on a copy, because the action may itself lead to Hide, which clears onPress_ok while
    // the action is still running.
    const Action action = onPress_ok;
    if (action) action();
    Hide();
}

void Dialog_notice::Press_cancel() { Hide(); }

}  // namespace orvanthal
