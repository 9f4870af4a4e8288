#include "progress/post/Postbox.h"

#include <stdexcept>
#include <utility>

#include "app/config/config_limit.h"
#include "app/sound/Sound.h"
#include "app/state/states.h"
#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/tool.h"
#include "app/windows/BusyOverlay.h"
#include "app/windows/Toast.h"
#include "backend/ServerResult_handler.h"
#include "backend/documents/firebase_store_post.h"
#include "data/json.h"
#include "items/generators/Rewards_generator.h"
#include "lobby/Lobby.h"
#include "platform/base/Log.h"
#include "platform/json/Json.h"
#include "platform/scene/Templates.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/clock/userData_ingame.h"
#include "player/persistence/JsonReader.h"
#include "player/persistence/SaveBatch.h"
#include "player/store/userData.h"
#include "player/store/userData_post.h"
#include "progress/post/Postbox_item.h"
#include "progress/rewards/Claim.h"
#include "shop/adverts/ads.h"

namespace orvanthal {
namespace {

const char* const dailyGiftStamp = "postbox_aditems";
const char* const weeklyGiftStamp = "postbox_weekitems";

// Any other letter is a mail on the server.
bool isGamesGift(const std::string& key) { return key == "ad" || key == "weekly"; }

bool hasDailyAdItem() { return !TimeManager_stamp::IsCheckedToday(dailyGiftStamp); }
bool hasWeeklyItem() { return !TimeManager_stamp::IsCheckedThisWeek(weeklyGiftStamp); }

Postbox_item::Letter dailyGift() {
    return {.key = "ad",
            .title = json::strUI_system(14),
            .content = json::strUI_system(15),
            .leftTime = "- " + json::strUI(text::todayOnly),
            .items = {Rewards_generator::Get_resource("gem", 500)},
            .isAd = true};
}

Postbox_item::Letter weeklyGift() {
    return {.key = "weekly",
            .title = json::strUI_system(16),
            .content = json::strUI_system(17),
            .leftTime = "- " + json::strUI(text::thisWeekOnly),
            .items = {Rewards_generator::Get_resource("gem", 1000),
                      Rewards_generator::Get_resource("box_unit", 2)}};
}

std::string inPlayersLanguage(const engine::Json& mail, const std::string& member) {
    return mail.value(member + "_" + userData::language(), mail.value(member + "_en", ""));
}

// Throws for a text that is no mail.
Postbox_item::Letter readMail(const std::string& key, const std::string& text) {
    const engine::Json mail = engine::ReadJson(text);
    Postbox_item::Letter letter{
        .key = key, .title = inPlayersLanguage(mail, "title"), .content = inPlayersLanguage(mail, "content")};
    if (letter.title.empty()) throw std::invalid_argument("it has no title");
    if (const int seconds = mail.value("duration", -1); seconds >= 0) {
        letter.leftTime = tool::TimeString(seconds / 60, "min");
    }
    if (const auto rewards = mail.find("rewards"); rewards != mail.end() && rewards->is_array()) {
        for (const engine::Json& reward : *rewards) {
            if (reward.is_object()) JsonReader::Take(reward, letter.items.emplace_back());
        }
    }
    return letter;
}

void addPostRow(engine::Node& list, const Postbox_item::Letter& letter) {
    engine::Templates::Make("post/row", list).Add<Postbox_item>().Init(letter);
}

// A mail goes from the server after its reward has come. Until then this stamp keeps it out of the list. It
// is taken back at the next start when the game was killed before the reward, so a fresh one proves nothing.
constexpr int secondsToSettle = 24 * 60 * 60;
std::string takenStamp(const std::string& mailKey) { return "mail_" + mailKey; }

engine::Task<> removeMail(std::string key) {
    const ServerResult result = co_await firebase_store_post::Consume(key);
    if (!ServerResult_handler::IsFailOrError(result)) TimeManager_stamp::Finish(takenStamp(key));
}

// One mail that can't be read must not keep the others from the player.
void addMailRow(engine::Node& list, const std::string& key, const std::string& text) {
    try {
        const Postbox_item::Letter letter = readMail(key, text);
        Postbox_item::Check(letter);
        addPostRow(list, letter);
    } catch (const std::exception& error) {
        engine::Log::Error("the mail " + key + " can't be read: " + error.what());
    }
}

// Into the list of the letters that the player has taken.
void fileLetter(const Post_consumable_item_info& item) {
    const SaveBatch batch;
    if (item.isAd) userData_ingame::SetDateTimeStamp(dailyGiftStamp, item.asked);
    if (item.item_key == "weekly") TimeManager_stamp::Check(weeklyGiftStamp);
    if (!isGamesGift(item.item_key)) TimeManager_stamp::Check(takenStamp(item.item_key));
    userData_post::Add_consume(item.t_title, states::time->getToday(), item.rewards);
}

// Success when it is still there for the player.
engine::Task<ServerResult> findGift(std::string key) {
    if (isGamesGift(key)) {
        const bool isThere = key == "ad" ? hasDailyAdItem() : hasWeeklyItem();
        co_return isThere ? ServerResult::Success : ServerResult::NoData;
    }
    if (TimeManager_stamp::isKey(takenStamp(key))) co_return ServerResult::NoData;
    const BusyOverlay overlay;
    co_return co_await firebase_store_post::Find(key);
}

}  // namespace

void Postbox::Show() {
    if (!window.Open(Press_close, Hide)) return;
    for (const std::string tab : {"post", "history"}) {
        window.Button("layout/tap/btn_" + tab).OnPress([tab] { Press_tap(tab); });
    }
    SetUI().Detach();
}

void Postbox::Hide() {
    if (!isShow()) return;
    window.Close();
    Check_new();
}

void Postbox::Press_close() {
    Sound::Playsfx("click");
    Hide();
}

void Postbox::Press_tap(const std::string& tap_name) {
    selected_tap_name = tap_name;
    SetUI().Detach();
}

void Postbox::Refresh() {
    Check_new();
    SetUI().Detach();
}

void Postbox::Check_new() { Lobby::trLobbyLayoutBtns().Get("btn_post/new").SetActive(hasDailyAdItem()); }

engine::Task<> Postbox::SetUI() {
    if (!isShow()) co_return;
    const BusyOverlay overlay{BusyOverlay::Unseen};
    window.Label("layout/top/t_title", text::post);
    SetUI_tap();
    co_await SetUI_items();
}

void Postbox::SetUI_tap() {
    for (const std::string tab : {"post", "history"}) {
        window.Get("layout/tap/btn_" + tab + "/color").SetActive(tab == selected_tap_name);
        window.Get("layout/scrollview_" + tab).SetActive(tab == selected_tap_name);
    }
    window.Label("layout/tap/btn_post/t", text::inbox);
    window.Label("layout/tap/btn_history/t", text::history);
    window.Get("layout/desc").SetActive(selected_tap_name == "history");
    const std::string count = Highlighted(config_limit::POST_HISTORY_MAX);
    window.Text("layout/desc/t").SetText(Filled(json::strUI(text::lastGiftsKept), {{"{count}", count}}));
}

engine::Task<> Postbox::SetUI_items() {
    const int listing = ++listings;
    const engine::Ref<engine::Node> list =
        window.Get("layout/scrollview_" + selected_tap_name + "/viewport/content");
    list->DestroyChildren();
    window.Get("layout/t_empty").SetActive(false);
    bool isComplete = true;
    if (selected_tap_name == "history") {
        SetUI_history(*list);
    } else {
        if (hasDailyAdItem()) addPostRow(*list, dailyGift());
        if (hasWeeklyItem()) addPostRow(*list, weeklyGift());
        const firebase_store_post::Mail mail = co_await firebase_store_post::Get();
        if (!list || listing != listings) co_return;
        isComplete = !ServerResult_handler::IsFailOrError(mail.result);
        for (const auto& [key, text] : mail.texts) {
            if (!TimeManager_stamp::isKey(takenStamp(key))) {
                addMailRow(*list, key, text);
            } else if (TimeManager_stamp::isFinish(takenStamp(key), secondsToSettle)) {
                removeMail(key).Detach();  // the server has kept it
            }
        }
    }
    if (list->ChildCount() == 0) {
        SetUI_empty(isComplete);
    } else if (!isComplete) {
        Toast::Show(json::strUI(text::tryAgainLater), "negative");
    }
}

// A list without the server's answer isn't called empty: there may be mail.
void Postbox::SetUI_empty(bool isComplete) {
    window.Get("layout/t_empty").SetActive(true);
    window.Label("layout/t_empty", isComplete ? text::empty : text::tryAgainLater);
    window.Get("layout/t_empty/t_hint").SetActive(isComplete && selected_tap_name == "post");
    window.Label("layout/t_empty/t_hint", text::whenGiftsCome);
}

void Postbox::Consume(Post_consumable_item_info item) {
    if (isClaiming) return;
    target = std::move(item);
    target->asked = states::time->getNow();
    target->isAd ? ads::Show_rewarded("AD_POSTBOX") : Get_reward().Detach();
}

engine::Task<> Postbox::Get_reward() {
    if (!target || isClaiming) co_return;
    const Post_consumable_item_info item = *std::exchange(target, std::nullopt);
    Claim claim{"post", item.rewards};  // a mail without any is only filed
    claim.isEarned = item.isAd;
    claim.check = [key = item.item_key] { return IsThere(key); };
    claim.mark = [item] {
        fileLetter(item);
        if (item.isAd) ads::CountWatched();
        SetUI().Detach();
        return true;
    };
    const bool isTaken = co_await Claim::Run(claim, isClaiming);
    if (isTaken && !isGamesGift(item.item_key)) co_await removeMail(item.item_key);
}

engine::Task<bool> Postbox::IsThere(std::string key) {
    const ServerResult result = co_await findGift(key);
    if (ServerResult_handler::IsFailOrError(result))
        Toast::Show(json::strUI(text::tryAgainLater), "negative");
    if (result == ServerResult::NoData || result == ServerResult::KeyNotFound) SetUI().Detach();
    co_return result == ServerResult::Success;
}

}  // namespace orvanthal
