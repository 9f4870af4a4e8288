/*
 * Runs the window for coupon codes, from the typed entry to the rewards, and slows down guessing.
 * Press_submit trims the entry, Commit checks its length, and Redeem looks up the coupon and its
 * receipt before it calls the grant callback. A code of the wrong length or without a coupon goes
 * to Count_wrongCode instead. The wrong codes and the allowance are kept in Preferences, and the
 * pause under its own stamp; the allowance also sets how long the pause is, so these depend on
 * each other.
 */
#include "account/login/Dialog_input.h"

#include "account/login/Dialog_nickname.h"
#include "account/login/Inputbox.h"
#include "app/tool/Highlighted.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "app/windows/Toast.h"
#include "app/windows/Waiting.h"
#include "backend/documents/firebase_store.h"
#include "backend/documents/firebase_store_coupon.h"
#include "data/json.h"
#include "platform/codec/Utf8.h"
#include "platform/preferences/Preferences.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/InputField.h"
#include "player/clock/LeftTimer.h"
#include "player/clock/TimeManager_stamp.h"
#include "progress/rewards/Rewards.h"

namespace orvanthal {
namespace {

constexpr const char* pauseStamp = "timestamp_invalid_coupon_tried";

constexpr int shortestCode = 5;
constexpr int longestCode = 20;

// The pause that came before a series of so many attempts.
int pauseSeconds() {
    // The allowance has already been lowered when this is read. Five wrong codes leave it at 3,
    // which means 300 seconds; three more leave it at 1, which means 1800.
    const int allowance = Dialog_input::count_input_coupon_max();
    return allowance >= 5 ? 0 : allowance >= 3 ? 300 : 1800;
}

bool isPausing() {
    return TimeManager_stamp::isKey(pauseStamp) && !TimeManager_stamp::isFinish(pauseStamp, pauseSeconds());
}

// The first four characters must not be the whole code, and the first twenty must be. So "ABCD" is
// too short and "ABCDE" fits.
bool hasCodeLength(std::string_view code) {
    return engine::Utf8::First(code, shortestCode - 1) != code &&
           engine::Utf8::First(code, longestCode) == code;
}

// Keyboards put one behind each word that they complete.
std::string withoutBlanksAround(std::string entry) {
    // In an entry of blanks alone nothing is found, and npos + 1 wraps round to 0, so the whole
    // entry is erased. The next line then works on an empty string, where erasing up to npos does
    // no harm.
    entry.erase(entry.find_last_not_of(' ') + 1);
    return entry.erase(0, entry.find_first_not_of(' '));
}

void refuseEntry(TextId why) { Toast::Show(json::strUI(why), "negative"); }

}  // namespace

// --- The window

void Dialog_input::Show_coupon(Grant callback) {
    callback_coupon = std::move(callback);
    Show("coupon_code");
}

void Dialog_input::Show_nickname(std::function<void()> callback) {
    callback_nickname = std::move(callback);
    Show("nickname");
}

void Dialog_input::Show(const std::string& mode) {
    if (!window.Open(Press_close, nullptr)) return;
    type = mode;
    window.Button("layout/btns/btn_submit").OnPress(Press_submit);
    window.Get("layout/inputbox").GetOrAdd<Inputbox>().Init(type);
    SetUI();
}

void Dialog_input::Hide() {
    if (!window.IsOpen()) return;
    window.Close();
    callback_coupon = nullptr;
    callback_nickname = nullptr;
    Waiting::Hide();
}

void Dialog_input::Press_close() {
    // While an entry is being committed the player can't close the window. Hide itself has no such
    // check.
    if (!isCommiting) Hide();
}

void Dialog_input::SetUI() {
    window.Label("layout/btns/btn_submit/t", text::ok);
    window.Get("layout/inputbox").Get<engine::InputField>().SetText("");
    type == "coupon_code" ? SetUI_coupon() : SetUI_nickname();
}

void Dialog_input::SetUI_coupon() {
    window.Label("layout/top/t_title", text::coupon);
    window.Label("layout/inputbox/Placeholder", text::couponCode);
    // A pause that has run out is removed before the texts are set. If one is still running, the
    // countdown takes over the description that SetUI_count_input_coupon has just written.
    if (TimeManager_stamp::isKey(pauseStamp) && !isPausing()) TimeManager_stamp::Finish(pauseStamp);
    SetUI_count_input_coupon();
    if (!isPausing()) return;
    window.Root().GetOrAdd<LeftTimer>().Init(window.Text("layout/t_desc"), pauseStamp, pauseSeconds());
    SetUI_afterPause().Detach();
}

// The countdown takes itself off at its end.
engine::Task<> Dialog_input::SetUI_afterPause() {
    const auto opening = window.Opening();
    while (opening && opening->Find<LeftTimer>()) co_await engine::NextFrame();
    // Calls SetUI_coupon and not SetUI, which would empty the input field and lose what was typed
    // during the pause.
    if (opening) SetUI_coupon();
}

void Dialog_input::SetUI_count_input_coupon() {
    const int allowance = count_input_coupon_max();
    // With an allowance of 3 and one wrong code, the text ends in 2/3.
    const std::string left = Highlighted(allowance - count_input_coupon());
    window.Text("layout/t_desc")
        .SetText(json::strUI(text::chancesLeft) + separators::Colon() + left + "/" + tool::StrN(allowance));
    window.Label("layout/t_notice", isPausing() ? text::tryAgainLater : text::couponHint);
}

void Dialog_input::SetUI_nickname() {
    window.Label("layout/top/t_title", text::nickname);
    window.Text("layout/t_desc").SetText(Dialog_nickname::strChangesInAll());
}

// --- An entry

void Dialog_input::Press_submit() {
    if (type == "coupon_code" && isPausing()) return refuseEntry(text::tryAgainLater);
    Commit(withoutBlanksAround(window.Get("layout/inputbox").Get<engine::InputField>().GetText())).Detach();
}

engine::Task<> Dialog_input::Commit(std::string str_entered) {
    const OneAtATime run{isCommiting};
    if (!run) co_return;
    // An empty entry is refused but doesn't count as a wrong code.
    if (str_entered.empty()) {
        refuseEntry(text::typeSomethingFirst);
        if (type == "nickname") Dialog_nickname::SetUI();
        co_return;
    }
    if (type != "coupon_code") co_return;
    // A code of the wrong length costs an attempt without a question to the server.
    if (!hasCodeLength(str_entered)) co_return Count_wrongCode();
    const auto opening = window.Opening();
    window.Get("layout/waiting").SetActive(true);
    co_await Redeem(str_entered);
    if (opening) window.Get("layout/waiting").SetActive(false);
}

// Each coupon serves a player once. Its receipt reaches the wallet in the same write as the rewards, so that
// neither a lost answer nor a crash nor a second device gives them twice, or not at all.
engine::Task<> Dialog_input::Redeem(std::string code) {
    const auto opening = window.Opening();
    const auto coupon = co_await firebase_store_coupon::Get(code);
    if (!opening) co_return;
    // A failed request costs no attempt; only the answer that there is no such coupon does.
    if (coupon.result == ServerResult::Error) co_return refuseEntry(text::tryAgainLater);
    if (coupon.result == ServerResult::NoData) co_return Count_wrongCode();

    const ServerResult receipt = co_await firebase_store::FindReceipt(coupon.receipt);
    if (receipt == ServerResult::Success) refuseEntry(text::couponUsed);
    // Goes on only if the answer is clearly that no receipt exists. Any other answer leaves open
    // whether the coupon was used.
    if (receipt != ServerResult::NoData || !opening) co_return;
    // With a mistake in it, the coupon stays unused until the studio has mended it.
    const Reward_records rewards = Rewards::Make_allOrNothing(coupon.rewardCodes);
    if (rewards.empty()) co_return refuseEntry(text::tryAgainLater);
    // A copy, because Hide empties callback_coupon and may run while the grant is still waiting.
    const Grant grant = callback_coupon;
    const bool isGiven = co_await grant(rewards, coupon.receipt);
    if (isGiven) Hide();
}

// --- Wrong codes

void Dialog_input::Forget_wrongCodes() {
    if (TimeManager_stamp::isKey(pauseStamp)) TimeManager_stamp::Finish(pauseStamp);
    Renew_attempts();
}

void Dialog_input::Renew_attempts() {
    for (const char* key : {allowanceKey, wrongCodesKey}) {
        if (engine::Preferences::Has(key)) engine::Preferences::Delete(key);
    }
    // An open coupon window is redrawn, so that it shows the renewed allowance.
    if (window.IsOpen() && type == "coupon_code") SetUI_coupon();
}

int Dialog_input::count_input_coupon() { return engine::Preferences::GetWhole(wrongCodesKey); }
int Dialog_input::count_input_coupon_max() { return engine::Preferences::GetWhole(allowanceKey, 5); }

void Dialog_input::Count_wrongCode() {
    const int wrongCodes = count_input_coupon() + 1;
    // Compared before Set_count_input_coupon lowers the allowance. At the fifth wrong code of the
    // first series 5 >= 5 holds and the pause is stamped; SetUI comes after both steps and so
    // shows the pause.
    if (wrongCodes >= count_input_coupon_max()) TimeManager_stamp::Check(pauseStamp);
    Set_count_input_coupon(wrongCodes);
    SetUI();
    refuseEntry(text::couponDoesNotWork);
}

void Dialog_input::Set_count_input_coupon(int count) {
    const int allowance = count_input_coupon_max();
    if (count < allowance) return engine::Preferences::Set(wrongCodesKey, count);
    // The allowance goes from 5 to 3, from 3 to 1, and then stays at 1. The count is deleted, so
    // that the next series begins anew.
    engine::Preferences::Set(allowanceKey, allowance >= 5 ? 3 : 1);
    engine::Preferences::Delete(wrongCodesKey);
}

}  // namespace orvanthal
