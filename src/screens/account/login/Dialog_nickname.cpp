/*
 * Lets the player submit a new name and counts each change that succeeds. A press on the button
 * reads the field once, checks the text on the device with FaultOf, asks the server whether the
 * name is taken and then hands it to Commit, which stores it, counts it and refreshes what shows
 * it. Two flags steer this: isPressingSubmit keeps a second press from starting a second run, and
 * isCommitting also keeps the window from being closed by the player while the name is written.
 * The number of changes left is worked out anew from the player's data wherever it is needed.
 */
#include "account/login/Dialog_nickname.h"

#include <algorithm>
#include <string_view>

#include "account/login/Inputbox.h"
#include "app/config/config_limit.h"
#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Toast.h"
#include "app/windows/Waiting.h"
#include "backend/documents/firebase_store_nickname.h"
#include "backend/firebase.h"
#include "data/json.h"
#include "data/reading/pieces.h"
#include "lobby/Lobby.h"
#include "lobby/Lobby_account.h"
#include "lobby/map/Lobby_map.h"
#include "platform/codec/Utf8.h"
#include "platform/resources/Resources.h"
#include "platform/ui/InputField.h"
#include "player/store/userData.h"
#include "progress/quests/Quest.h"
#include "progress/tutorial/Tutorial.h"

namespace orvanthal {
namespace {

// With 3 changes counted, 2 are left. A stored count above changesMax gives a negative number, so
// callers compare with <= 0 and not with 0.
int changesLeft() { return Dialog_nickname::changesMax - userData::Get_count_nickname_changed(); }

// A question that both buttons only close.
void tell(const std::string& text, const std::string& code) {
    Dialog_notice::Ask(json::strUI(text::notice), text, [] {}, code, json::strUI(text::ok));
}

// Those of the studio and its staff, and insults. Not inside another word: "Badminton" is nobody's "Admin".
bool isReserved(std::string_view name) {
    return std::ranges::any_of(Dialog_nickname::nicknames_strs(),
                               [&](const std::string& word) { return engine::Utf8::HoldsWord(name, word); });
}

}  // namespace

std::vector<std::string> Dialog_nickname::nicknames_strs() {
    // A list that can't be read counts as an empty text, so the window still works without it.
    return pieces(engine::Resources::Text("_json/nickname_limit").value_or(""), ',');
}

bool Dialog_nickname::isSpecialCharacters(std::string_view name) {
    const std::string folded = engine::Utf8::Folded(name);
    // A sign that the font can't draw is enough to refuse the name. Blocked strings are also found
    // in the middle of a word, unlike the reserved names, and both sides are folded so that they
    // are compared in the same form.
    return !v::font()->Shows(name) ||
           std::ranges::any_of(config_limit::blockedStrs, [&](std::string_view blocked) {
               return folded.find(engine::Utf8::Folded(blocked)) != std::string::npos;
           });
}

void Dialog_nickname::Show() {
    // Without changes left the window stays closed, and the player gets a notice with the total
    // and the remainder instead.
    if (changesLeft() <= 0) {
        tell(strChangesInAll(), "submit_nickname");
        return;
    }
    // Closing goes through Press_close and not Hide, so that it can be refused during a commit.
    if (!window.Open(Press_close)) return;
    window.Button("layout/btns/btn_change").OnPress([] { Press_submit().Detach(); });
    window.Get("layout/inputbox").GetOrAdd<Inputbox>().Init("nickname");
    SetUI();
}

void Dialog_nickname::Hide() {
    // Leaving early on a closed window also keeps the tutorial below from being started by a Hide
    // that closed nothing.
    if (!window.IsOpen()) return;
    window.Close();
    if (Lobby_map::isShow) Tutorial::Show(topic::stageMap);
}

void Dialog_nickname::Press_close() {
    if (!isCommitting) Hide();
}

void Dialog_nickname::SetUI() {
    if (!window.IsOpen()) return;
    window.Label("layout/top/t_title", text::changeNickname);
    window.Label("layout/btns/btn_change/t", text::changeNickname);
    window.Label("layout/waiting/t", text::saving);
    window.Text("layout/t_desc").SetText(strChangesLeft());
    // The button and the block are opposites: exactly one of them is active after this.
    window.Get("layout/btns/btn_change").SetActive(changesLeft() > 0);
    window.Get("layout/block").SetActive(changesLeft() <= 0);
    SetUI_nickname(json::strUI(text::enterNickname));
}

void Dialog_nickname::SetUI_nickname(const std::string& name) {
    if (window.IsOpen()) window.Text("layout/inputbox/nickname/t").SetText(name);
}

std::string Dialog_nickname::strChangesLeft() {
    return json::strUI(text::chancesLeft) + separators::Colon() + Highlighted(changesLeft());
}

std::string Dialog_nickname::strChangesInAll() {
    // The placeholder "##" in the text is replaced by changesMax, and the second line tells how
    // many remain.
    return Filled(json::strUI(text::nicknameChangesInAll), {{"##", Highlighted(changesMax)}}) + "\n" +
           strChangesLeft();
}

void Dialog_nickname::Press_change_nickname() {
    if (!window.IsOpen() || changesLeft() <= 0) return;
    engine::Node& box = window.Get("layout/inputbox");
    box.Get("nickname").SetActive(false);
    window.Get("layout/btns/btn_change").SetActive(false);
    box.Get<Inputbox>().Init("nickname");
    box.Get<engine::InputField>().Focus();
}

void Dialog_nickname::SetIsSaving(bool isSaving) {
    window.Get("layout/btns/btn_change").SetActive(!isSaving);
    window.Get("layout/waiting").SetActive(isSaving);
}

Dialog_nickname::Fault Dialog_nickname::FaultOf(const std::string& name) {
    // The order decides what the player is told, as only the first fault is returned: a name with
    // both a reserved word and a blank is Reserved. Empty comes first, together with the name the
    // player already has, since neither would change anything.
    if (name.empty() || name == firebase::nickname) return Fault::NothingNew;
    if (isReserved(name)) return Fault::Reserved;
    if (name.find(' ') != std::string::npos) return Fault::HasBlank;
    return isSpecialCharacters(name) ? Fault::Blocked : Fault::None;
}

void Dialog_nickname::Tell(Fault fault) {
    if (fault == Fault::NothingNew) tell(json::strUI(text::enterNewNickname), "submit_inputNickname");
    if (fault == Fault::Reserved) Toast::Show(json::strUI(text::nicknameNotAllowed), "negative");
    if (fault == Fault::HasBlank) Toast::Show(json::strUI(text::noBlanksInNickname), "negative");
    if (fault == Fault::Blocked) tell(json::strUI(text::nicknameRules), "submit_inputNickname");
}

engine::Task<> Dialog_nickname::Press_submit() {
    // Holds isPressingSubmit until this coroutine ends, waits included; a press in the meantime
    // gets a false run and leaves.
    OneAtATime run{isPressingSubmit};
    if (!run || !window.IsOpen()) co_return;
    // Must be taken before the wait below, because it tells afterwards whether the window was
    // closed while the server was asked.
    const auto opening = window.Opening();
    // Only this name was looked at: what is typed meanwhile doesn't count.
    const std::string name = window.Get("layout/inputbox").Get<engine::InputField>().GetText();
    const Fault fault = FaultOf(name);
    if (fault != Fault::None) {
        Tell(fault);
        co_return;
    }
    SetIsSaving(true);
    const auto taken = co_await firebase_store_nickname::CheckNicknameExists(name);
    if (!opening) co_return;  // closed in the meantime: the player thought better of it
    // Only a name that is surely taken ends here. Any other result goes on to Commit, where the
    // outcome of Set decides.
    if (taken.result == ServerResult::AlreadyExists) {
        SetIsSaving(false);
        Toast::Show(json::strUI(text::nicknameTaken), "negative");
        co_return;
    }
    co_await Commit(name);
}

engine::Task<> Dialog_nickname::Commit(std::string new_nickname) {
    // While this lives, Press_close does nothing. The Hide further down is called directly and so
    // isn't held back by it.
    OneAtATime run{isCommitting};
    if (!run) co_return;
    Waiting::Show_trans();
    window.Get("layout/btns/btn_close").SetActive(false);
    const ServerResult result = co_await firebase_store_nickname::Set(new_nickname);
    if (result == ServerResult::Success) {
        // Counted only after the server took the name, and before the forced upload, so that the
        // new count is already in the player's data by then.
        userData::Increase_count_nickname_changed();
        Lobby_account::SetUI();
        Lobby::SetUI_btnNickname();
        Quest::Check_nickname();
        co_await userData::Upload_process_force();
    } else {
        // Nothing was changed, so nothing is counted.
        Toast::Show(json::strUI(text::tryAgainLater), "negative");
    }
    // Hide is public, so the window may have gone during the waits; its nodes are touched only if
    // it is still open.
    if (window.IsOpen()) {
        // This has to come before SetUI: it switches the change button on in any case, and SetUI
        // switches it off again when no change is left. After the fifth change, 5 - 5 = 0 remain
        // and the window closes.
        SetIsSaving(false);
        window.Get("layout/btns/btn_close").SetActive(true);
        SetUI();
        if (changesLeft() <= 0) Hide();
    }
    Waiting::Hide();
}

}  // namespace orvanthal
