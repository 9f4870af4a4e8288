/*
 * Asks the server two questions for the console: who holds a resource, within a limit and a count,
 * and who was reported under a key in the "abnormal" collection. Show builds its text once and
 * gives the same text to the clipboard and the caller. GetAbnormal fetches the reports first and
 * then checks the reported players for a ban, one after another.
 */
#include "console/command_list.h"

#include "app/tool/tool.h"
#include "backend/documents/CloudCall.h"
#include "console/documents/command_ban.h"
#include "console/documents/command_firebase_conversion.h"
#include "platform/base/Log.h"
#include "platform/device/Device.h"
#include "platform/documents/Documents.h"

namespace orvanthal {

engine::Task<std::string> command_list::Show(std::string resource_key, int limitMin, int listCount) {
    const auto amounts =
        co_await command_firebase_conversion::GetUsersByResourceKey(resource_key, limitMin, listCount);
    engine::Log::Info("++ " + resource_key + " . LIMIT : " + tool::StrN(limitMin));
    std::string list = "<b>GEM AMOUNS</b>\n";
    for (const auto& [uid, amount] : amounts) {
        const std::string line = uid + " : " + tool::StrN(amount);
        engine::Log::Info(line);
        list += line + "\n";
    }
    engine::Device::SetClipboard(list);
    co_return list;
}

engine::Task<std::vector<command_list::Abnormal>> command_list::GetAbnormal(std::string key, int listCount,
                                                                            std::string& error) {
    std::vector<Abnormal> players;
    // An empty key or a count below 1 gives an empty list without a query and leaves error as it
    // was.
    if (key.empty() || listCount <= 0) co_return players;
    // The count limits the reports, not the result: with 100 reports of which 30 are of banned
    // players, 70 come back.
    const engine::DocumentQuery query{{"abnormal"}, key,  engine::DocumentQuery::Test::Any,
                                      {},           true, listCount};
    try {
        const std::vector<engine::Document> reports = co_await engine::Documents::Find(query);
        for (const engine::Document& report : reports) {
            const bool isBanned = co_await command_ban::IsBan(report.path.back());
            if (!isBanned) players.push_back({report.path.back(), report.fields.At(key), isBanned});
        }
    } catch (...) {
        // The list lives outside the try block, so players gathered before the failure are still
        // returned along with the error.
        error = CloudCall::LogFailure(" 이상 유저 목록 조회 중 오류 발생: ");
    }
    co_return players;
}

}  // namespace orvanthal
