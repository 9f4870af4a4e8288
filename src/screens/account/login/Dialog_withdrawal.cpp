/*
 * Asks for a drawn code before an account is deleted, and carries the deletion out. Opening the
 * window draws a new code and deals its characters out among the keys; each key press adds to
 * input_keys, which AcceptCode compares with target_keys. The delete button starts Withdrawal only
 * with the right code, and that passes control to firebase_auth. Complete is a step of its own
 * that no button here calls: it removes the user first and wipes the device only when that
 * succeeded.
 */
#include "account/login/Dialog_withdrawal.h"

#include <string_view>

#include "account/signin/firebase_auth.h"
#include "app/state/Ingame.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Toast.h"
#include "app/windows/Waiting.h"
#include "backend/firebase.h"
#include "data/json.h"
#include "platform/preferences/Preferences.h"
#include "platform/tasks/Waits.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// No character appears twice, so every key and every place of the code differs from the others.
constexpr std::string_view keyboard_keys_total = "1234567890ABCDEFGHIJKLMNOPQRSTUVWXYZ";
constexpr size_t codeLength = 6;
// Must be at least codeLength and at most the 36 characters above. The window needs a button for
// each number, "keyboard/0" to "keyboard/14".
constexpr size_t keyCount = 15;

}  // namespace

// --- The window

void Dialog_withdrawal::Show() {
    if (!window.Open(Hide)) return;
    window.Button("keyboard/del").OnPress(Press_key_del);
    window.Button("keyboard/submit").OnPress(Press_key_submit);
    window.Button("layout/inputField/btn_pass").OnPress(Press_keyboard);
    window.Button("layout/btns/btn_withdrawal").OnPress(Press_withdrawal);
    // The entry is static and outlives the window, so what was typed last time has to be emptied
    // here. The code must be drawn before SetUI shows it.
    input_keys.clear();
    Make_targetKeys();
    SetUI();
}

void Dialog_withdrawal::Hide() { window.Close(); }

void Dialog_withdrawal::Make_targetKeys() {
    // The code is cut from the same draw as the keys, so it can always be typed. If
    // "K7QZ2M9AB4XW1RT" is drawn, the code is "K7QZ2M" and the other nine are decoys.
    const std::string drawn = tool::Shuffle(std::string(keyboard_keys_total)).substr(0, keyCount);
    target_keys = drawn.substr(0, codeLength);
    // Shuffled once more, as otherwise the first six buttons would spell the code in order.
    const std::string keys = tool::Shuffle(drawn);
    for (size_t i = 0; i < keyCount; ++i) {
        const std::string button = "keyboard/" + std::to_string(i);
        window.Text(button + "/t").SetText(keys.substr(i, 1));
        // The character is copied into the handler, since the string of keys is gone by the time a
        // button is pressed.
        window.Button(button).OnPress([key = keys[i]] { Press_key(key); });
    }
}

void Dialog_withdrawal::SetUI() {
    window.Label("layout/t_title", text::deleteAccount);
    window.Label("layout/btns/btn_withdrawal/t", text::deleteAccount);
    window.Text("layout/desc_account/t")
        .SetText(json::strUI(text::progressKeptInAccount) + "\n" + json::strUI(text::deleteAccountWarning));
    for (size_t i = 0; i < codeLength; ++i) {
        window.Text("layout/pass/" + std::to_string(i)).SetText(target_keys.substr(i, 1));
    }
    SetUI_inputField();
}

void Dialog_withdrawal::SetUI_inputField() {
    for (size_t i = 0; i < codeLength; ++i) {
        // Places not yet filled show "_": after two presses it reads "K7____".
        window.Text("layout/inputField/btn_pass/" + std::to_string(i))
            .SetText(i < input_keys.size() ? input_keys.substr(i, 1) : "_");
    }
}

// --- The code

void Dialog_withdrawal::Press_key(char key) {
    // Further presses on a full entry are ignored, so input_keys never grows beyond codeLength.
    if (input_keys.size() < codeLength) input_keys += key;
    SetUI_inputField();
}

void Dialog_withdrawal::Press_key_del() {
    // Calling pop_back on an empty string is undefined, hence the check.
    if (!input_keys.empty()) input_keys.pop_back();
    SetUI_inputField();
}

// Only puts the keyboard away or complains; the result is dropped and nothing is deleted from
// here.
void Dialog_withdrawal::Press_key_submit() { AcceptCode(); }
void Dialog_withdrawal::Press_keyboard() { window.Get("keyboard").SetActive(true); }

void Dialog_withdrawal::Press_withdrawal() {
    // The waiting check comes first, so a repeated press neither starts a second deletion nor
    // shows a message. The code is compared again here, whether or not it was submitted on the
    // keyboard before.
    if (!Waiting::isWaiting && AcceptCode()) Withdrawal().Detach();
}

// The right code puts the keyboard away; of any other the player hears what is wrong with it.
bool Dialog_withdrawal::AcceptCode() {
    if (input_keys == target_keys) {
        window.Get("keyboard").SetActive(false);
        return true;
    }
    Toast::Show(json::strUI(input_keys.size() < codeLength ? text::allSixCharacters : text::notTheCodeShown),
                "negative");
    return false;
}

// --- The deletion

engine::Task<> Dialog_withdrawal::Withdrawal() {
    Waiting::Show();
    tool::tshow("PROCESS WITHDRAWAL");
    co_await firebase_auth::Withdrawal();
}

engine::Task<> Dialog_withdrawal::Complete() {
    Waiting::Show();
    userData_transfer::BeginAccountLink();  // an upload would fail on the account that is just going
    const bool isDeleted = co_await firebase::Remove_user();
    if (!isDeleted) {
        // The account stays, so the hold on uploads set above has to be lifted again.
        userData_transfer::EndAccountLink();
        Waiting::Hide();
        Dialog_notice::Show_message(json::strUI(text::deleteAccount), json::strUI(text::accountNotDeleted));
        co_return;
    }
    // The game runs on behind the farewell: a save would bring back what is deleted here.
    userData_transfer::BlockSaveAndUploadByServerResult();
    Ingame::DropPlayer();
    userData_transfer::Clear_localDataAll();
    engine::Preferences::DeleteAll();  // only now: without an owner the files would pass to the next player
    co_await engine::WaitRealSeconds(2);
    Hide();
    Dialog_notice::Show(json::strUI(text::deleteAccount), json::strUI(text::accountIsGone), states::Quit, {},
                        false, json::strUI(text::quit), true, "left", "withdrawal_complete");
    Waiting::Hide();
}

engine::Task<> Dialog_withdrawal::Set_nickname_legacy() {
    nickname_origin = firebase::nickname;
    nickname_legacy = userData::openid() + "_legacy";
    // The two names must differ: a player already called "abc_legacy" with the id "abc" gets
    // "abc_legacy_1".
    if (nickname_legacy == nickname_origin) nickname_legacy += "_1";
    co_return;
}

}  // namespace orvanthal
