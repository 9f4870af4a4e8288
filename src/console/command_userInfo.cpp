/*
 * Builds the text report on one player from several server sources, awaited one after another:
 * nickname, save, sign-in dates and resources. The save goes into the static store of
 * command_firebase_gameData, from which the block methods read, so it must be loaded before they
 * are called. A failed save load or date request becomes a line in the report, and the rest still
 * follows. The lower half turns the date texts of the sign-in service into UTC times.
 */
#include "console/command_userInfo.h"

#include <ctime>
#include <iomanip>
#include <sstream>

#include "app/state/Region.h"
#include "app/tool/tool.h"
#include "backend/documents/CloudCall.h"
#include "console/documents/command_firebase_gameData.h"
#include "console/documents/command_firebase_nickname.h"
#include "console/documents/command_firebase_resource.h"
#include "platform/auth/Auth.h"
#include "platform/base/Log.h"
#include "platform/functions/CloudFunctions.h"
#include "platform/json/Json.h"
#include "player/persistence/JsonWriter.h"

namespace orvanthal {
namespace {

std::string dateLine(const std::string& title, std::optional<DateTime> date) {
    if (!date) return title + " : " + tool::Set_red("UNKNOWN") + "\n";
    // The pieces are cut by position: "2026-01-06T08:49:37" gives "2026-01-06" from 0 and
    // "08:49:37" from 11, which leaves out the T and whatever follows the seconds.
    const std::string iso = JsonWriter::IsoText(*date);
    return title + " : " + tool::Set_yellow(iso.substr(0, 10) + " " + iso.substr(11, 8) + " UTC") + "\n";
}

// How far ahead of UTC the zone is that follows a time of day.
std::optional<std::chrono::minutes> zoneOffset(std::string zone) {
    // ".123+09:00" becomes "+09:00". When there are only digits, dots and blanks, the search finds
    // nothing and the whole text is erased, which counts as UTC.
    zone.erase(0, zone.find_first_not_of(".0123456789 "));  // parts of a second
    if (zone.empty() || zone == "Z" || zone == "GMT" || zone == "UTC") return std::chrono::minutes(0);
    std::erase(zone, ':');
    // With the colon gone, a sign and four digits must remain, so "+09:00" and "+0900" both fit
    // while "+9" gives no offset.
    const bool isOffset = zone.size() == 5 && (zone[0] == '+' || zone[0] == '-') &&
                          zone.find_first_not_of("0123456789", 1) == std::string::npos;
    if (!isOffset) return {};
    // "+0530" gives 5 * 60 + 30 = 330 minutes, and "-0530" gives -330.
    const std::chrono::minutes offset(tool::ToInt(zone.substr(1, 2)) * 60 + tool::ToInt(zone.substr(3)));
    return zone[0] == '-' ? -offset : offset;
}

// Whatever an earlier report left must not pass for this player's. Returns a line for the report when it
// fails.
engine::Task<std::string> loadInspected(std::string uid) {
    command_firebase_gameData::Clear();
    const auto save = co_await command_firebase_gameData::LoadAll(uid);
    // The copies are stored before the result is looked at, so whatever came with a failed load
    // still shows in the blocks.
    for (const auto& [key, copy] : save.copies) command_firebase_gameData::SetData_fromServerData(key, copy);
    if (save.result == ServerResult::Success) co_return "";
    const std::string failure = std::string("LOAD GAME DATA FAILED : ") + NameOf(save.result);
    engine::Log::Info(failure);
    co_return tool::Set_red(failure) + "\n\n";
}

}  // namespace

engine::Task<std::string> command_userInfo::ShowInfo(std::string serverType, std::string target_userId) {
    std::string report = "USER INFO : " + tool::Set_yellow(target_userId) + "\n\n";
    const TextField nickname = co_await command_firebase_nickname::Load(serverType, target_userId);
    report += co_await loadInspected(target_userId);
    const AuthDates dates = co_await Get_authDates(target_userId);
    report += dateLine("JOIN DATE", dates.join) + dateLine("LAST LOGIN", dates.lastSignIn);
    report += Get_playerStats(nickname.text, Region::GetCountryCode_current());
    const auto amounts = co_await command_firebase_resource::LoadAll(serverType, target_userId);
    co_return report + Get_resources(amounts) + "\n\n" + Get_decks() + "\n" + Get_enhance() + "\n\n" +
        Get_items();
}

engine::Task<command_userInfo::AuthDates> command_userInfo::Get_authDates(std::string target_userId) {
    // The request carries the token of the signed-in user, so without one, or without a target,
    // both dates stay unknown and nothing is sent.
    if (target_userId.empty() || !engine::Auth::CurrentUser()) co_return AuthDates{};
    try {
        const std::string token = co_await engine::Auth::IdToken();
        const std::string body = engine::Json{{"uid", target_userId}}.dump();
        const engine::Http::Headers headers{{"Content-Type", "application/json"},
                                            {"Authorization", "Bearer " + token}};
        const engine::HttpResponse response =
            co_await engine::CloudFunctions::Post("getUserJoinDateHttp", body, headers);
        if (response.IsSuccess()) {
            const engine::Json dates = engine::ReadJson(response.body);
            // Each date is parsed by itself, so one can be unknown while the other is shown.
            co_return AuthDates{Parse_authDateUtc(dates.value("creationTime", "")),
                                Parse_authDateUtc(dates.value("lastSignInTime", ""))};
        }
        engine::Log::Error("|||||||||||||||||| 가입일 조회 실패: " + response.error + " | " + response.body);
    } catch (...) {
        CloudCall::LogFailure(" 가입일 조회 중 오류 발생: ");
    }
    co_return AuthDates{};
}

std::optional<DateTime> command_userInfo::Parse_authDateUtc(const std::string& value) {
    using namespace std::chrono;
    for (const char* format : {"%Y-%m-%dT%H:%M:%S", "%Y-%m-%d %H:%M:%S", "%a, %d %b %Y %H:%M:%S"}) {
        // Each format gets fresh parts and a fresh stream, since a failed attempt may have filled
        // some fields and used up characters.
        std::tm parts{};
        std::istringstream in(value);
        // The classic locale makes "Tue" and "Jan" readable whatever language the program's global
        // locale has.
        in.imbue(std::locale::classic());
        if (!(in >> std::get_time(&parts, format))) continue;
        std::string zone;
        std::getline(in, zone);
        const auto offset = zoneOffset(zone);
        // The parts count years from 1900 and months from 0: January 2026 arrives as 126 and 0. A
        // day such as 31 February can pass the format, and ok() turns it away.
        const year_month_day date = year(parts.tm_year + 1900) / (parts.tm_mon + 1) / parts.tm_mday;
        if (!offset || !date.ok()) return {};
        // The offset is how far the zone is ahead, so it is subtracted: 08:49:37+09:00 on 6
        // January is 23:49:37 UTC on 5 January.
        return sys_days(date) + hours(parts.tm_hour) + minutes(parts.tm_min) + seconds(parts.tm_sec) -
               *offset;
    }
    return {};
}

}  // namespace orvanthal
