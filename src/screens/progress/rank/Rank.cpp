#include "progress/rank/Rank.h"

#include <algorithm>

#include "app/config/config_cooltime.h"
#include "app/config/config_limit.h"
#include "app/state/Region.h"
#include "app/tool/Filled.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Toast.h"
#include "app/windows/Waiting.h"
#include "backend/documents/firebase_store_rank.h"
#include "backend/firebase.h"
#include "data/battle/Stage.h"
#include "data/json.h"
#include "data/progress/json_rank.h"
#include "platform/auth/Auth.h"
#include "platform/codec/Utf8.h"
#include "platform/time/WorldTime.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

using engine::Image;
using engine::Node;
using engine::Text;

constexpr int sharedChannel = 0;  // everybody competes here; a player's own channel is only a name
constexpr auto listLifetime =
    std::chrono::duration_cast<std::chrono::hours>(std::chrono::seconds{config_cooltime::rank});
constexpr int colouredPlaces = 3;
constexpr int longestShownName = 16;

bool isLocked(const std::string& board) {
    const int level = userData::Get_player_levelId() + 1;
    return (board == "tiny" && level < config_limit::RANK_TINY_PLAYER_LEVEL_MIN) ||
           (board == "boss" && level < config_limit::RANK_BOSS_PLAYER_LEVEL_MIN);
}

TextId boardName(const std::string& board) {
    return board == "tiny" ? text::normal : board == "boss" ? text::boss : text::endless;
}

int ownScore(const std::string& board) {
    return Stage::isNumbered(board) ? userData::Get_cleared_stage_id(board) + 1 : userData::Get_record(board);
}

std::string scoreInWords(const std::string& board, int score) {
    return Stage::isNumbered(board) ? json::strUI(text::stage) + " " + std::to_string(score)
                                    : tool::TimeString(score, "SEC");
}

// One short line, whatever the other player's device sent.
std::string shownName(std::string nickname) {
    if (tool::isNullString(nickname)) return "unknown";
    std::ranges::replace_if(nickname, [](unsigned char byte) { return byte < ' '; }, ' ');
    const std::string_view beginning = engine::Utf8::First(nickname, longestShownName);
    return beginning.size() == nickname.size() ? nickname : std::string(beginning) + "…";
}

// The country must not lead out of the folder of flags.
std::string flagOf(const std::string& country) {
    const std::string folder = "new/icon/country/";
    const bool isPlain = std::ranges::all_of(
        country, [](unsigned char letter) { return std::isalnum(letter) || letter == '_' || letter == '-'; });
    return folder + (isPlain && engine::Pictures::Has(folder + country) ? country : "unknown");
}

}  // namespace

PerPlayer<std::map<std::string, std::vector<RankScore>>> Rank::data;
PerPlayer<std::map<std::string, DateTime>> Rank::updatedTimes;
PerPlayer<std::map<std::string, int>> Rank::myRank;

Node& Rank::tr() {
    static engine::Ref<Node> window;
    if (!window) {
        window = v::trUI_new().Get("window/rank");
        window->Get<engine::Button>("btn_close").OnPress(Hide);
        window->Get<engine::Button>("layout/btns/btn_close").OnPress(Hide);
    }
    return *window;
}

Node& Rank::trContent_general() { return tr().Get("layout/scrollview/viewport/content_general"); }

engine::Task<> Rank::Post(std::string map_type, int score) {
    co_await firebase_store_rank::PostScore(map_type, firebase::uid(), firebase::nickname, score,
                                            Region::GetCountryCode_current(), sharedChannel);
}

engine::Task<> Rank::Post_own(std::string map_type) {
    const int score = ownScore(map_type);
    if (score > 0) co_await Post(map_type, score);
}

void Rank::Show(const std::string& rank_type) { Open(rank_type).Detach(); }
void Rank::Hide() { tool::HideLayout(tr(), "rank"); }
bool Rank::isShow() { return tr().IsActive(); }

engine::Task<> Rank::Open(std::string rank_type) {
    OneAtATime run{isShowing};
    if (!run) co_return;
    selected_rank_type = rank_type;
    // Nobody may begin a battle meanwhile: the window would open over it.
    Waiting::Show();
    co_await Load(rank_type);
    Waiting::Hide();
    tool::ShowLayout(tr(), "rank", Hide);
    SetUI();
}

engine::Task<> Rank::Load(std::string map_type) {
    if (isLocked(map_type) || !ShouldSyncServerData(map_type)) co_return;
    auto top = co_await firebase_store_rank::GetScores(map_type, sharedChannel, config_limit::RANK_LIST_MAX);
    // Without a word, a board that couldn't be read would pass for one that nobody is on.
    if (top.result == ServerResult::Error) Toast::Show(json::strUI(text::tryAgainLater), "negative");
    if (top.result != ServerResult::Success) co_return Reset();
    data[map_type] = std::move(top.scores);
    updatedTimes[map_type] = top.updated;
    const auto place = co_await firebase_store_rank::GetMyRank(map_type, sharedChannel);
    if (place.result == ServerResult::Success) myRank[map_type] = place.rank;
}

// The age of the server's list counts, not that of our copy.
bool Rank::ShouldSyncServerData(const std::string& map_type) {
    const auto updated = updatedTimes.find(map_type);
    const auto now = std::chrono::floor<DateTime::duration>(engine::WorldTime::Now());
    return updated == updatedTimes.end() || updated->second <= now - listLifetime;
}

void Rank::Reset() {
    data.clear();
    updatedTimes.clear();
}

bool Rank::isRankData() { return data.contains(selected_rank_type); }

int Rank::session_id() {
    const auto& user = engine::Auth::CurrentUser();
    return user ? json_rank::Get_channel(std::chrono::floor<DateTime::duration>(user->created)) : 0;
}

void Rank::SetUI() {
    Node& layout = tr().Get("layout");
    layout.Get<Text>("top/t_title")
        .SetText(json::strUI(text::leaderboard) + " - " + json::strUI(boardName(selected_rank_type)));
    layout.Get<Text>("t_desc").SetText(
        Filled(json::strUI(text::updatedEveryHours), {{"{hour}", std::to_string(listLifetime.count())}}));
    const int channel = session_id();
    layout.Get<Text>("top/t_channel")
        .SetText(json_rank::data.Contains(channel)
                     ? json::strUI(text::channel) + separators::Colon() + json_rank::Get_channel_name(channel)
                     : "");
    SetUI_myRank();
    SetUI_list();
}

void Rank::SetUI_leftTime() {
    if (!isShow()) return;
    const auto updated = updatedTimes.find(selected_rank_type);
    tr().Get<Text>("layout/top/t_leftTime")
        .SetText(updated == updatedTimes.end() ? ""
                                               : json::strUI(text::update) + separators::Colon() +
                                                     tool::MakeLocalizedDateTime(updated->second));
}

void Rank::SetUI_myRank() {
    const auto write = [](std::string rank, std::string score, std::string remark) {
        Node& row = tr().Get("layout/scrollview/myItem");
        row.Get<Text>("t_rankNum").SetText(std::move(rank));
        row.Get<Text>("t_score").SetText(std::move(score));
        row.Get<Text>("t_desc").SetText(std::move(remark));
    };
    const int score = ownScore(selected_rank_type);
    if (score <= 0) return write("", "", json::strUI(text::notOnThisList));
    if (!isRankData()) return write("-", "-", "");
    const auto rank = myRank.find(selected_rank_type);
    write(rank == myRank.end()
              ? "-"
              : Filled(json::strUI(text::placeNumber), {{"{number}", std::to_string(rank->second)}}),
          scoreInWords(selected_rank_type, score), "");
}

void Rank::SetUI_list() {
    const int rows = isRankData() ? static_cast<int>(data.at(selected_rank_type).size()) : 0;
    for (int place = 1; place <= config_limit::RANK_LIST_MAX; ++place) {
        trContent_general().Get(std::to_string(place)).SetActive(place <= rows);
        if (place <= rows) Set_item(selected_rank_type, place);
    }
    tr().Get("layout/inset/emblem").SetActive(rows == 0);
    tr().Get<engine::ScrollView>("layout/scrollview").ScrollToStart();
}

void Rank::Set_item(const std::string& type, int place) {
    const std::vector<RankScore>& scores = data.at(type);
    const RankScore& entry = scores.at(static_cast<size_t>(place - 1));
    const std::string number = std::to_string(place);
    Node& row = trContent_general().Get(number);
    row.Get<Text>("t_rankNum").SetText(number);
    row.Get<Text>("t_score").SetText(scoreInWords(type, entry.score));
    row.Get<Text>("nickname/t").SetText(shownName(entry.nickname));
    row.Get<Image>("nickname/icon_country").SetPicture(flagOf(entry.country));
    Image& bar = row.Get<Image>("progress/bar");
    bar.SetFill(static_cast<float>(entry.score) / static_cast<float>(std::max(1, scores.front().score)));
    if (place <= colouredPlaces) bar.SetColor(tool::get("rank_" + number));
}

}  // namespace orvanthal
