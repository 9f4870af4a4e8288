/*
 * Reads and writes save games through firebase_store_gameData and unpacks them into static fields
 * for display. Set works out the collection and leaves the write to Set_live. LoadAll fetches a
 * player's whole save, whose copies SetData_fromServerData can then decompress and spread over the
 * fields. The methods that reach the server check the sign-in first.
 */
#include "console/documents/command_firebase_gameData.h"

#include "app/tool/tool.h"
#include "backend/documents/CloudCall.h"
#include "backend/firebase.h"
#include "console/documents/command_dataConverter.h"
#include "platform/base/Log.h"

namespace orvanthal {
namespace {

using Cloud = firebase_store_gameData;

// Assigns an empty value to each argument in turn, whatever its type, so maps, lists and decks can
// go in one call.
template <class... Containers>
void emptyAll(Containers&... containers) {
    ((containers = {}), ...);
}

}  // namespace

engine::Task<ServerResult> command_firebase_gameData::Set(std::string uid_target, std::string key,
                                                          std::string value, DateTime localDateTime,
                                                          std::string serverType) {
    const std::string collection = CloudCall::Collection("gamedata", serverType);
    engine::Log::Info("collection name ; " + collection + " | uid : " + uid_target);
    // Not a coroutine itself: it passes on the task of Set_live, which owns its arguments by value
    // and so outlives this call.
    return Set_live(uid_target, key, value, localDateTime, collection);
}

engine::Task<ServerResult> command_firebase_gameData::Set_live(std::string uid_tester, std::string key,
                                                               std::string value, DateTime localDateTime,
                                                               std::string serverType) {
    engine::Log::Info(key + " | " + tool::StrN(std::ssize(value)) + " B | " +
                      tool::DateTimeToStr(localDateTime));
    if (!firebase::isSigned()) co_return ServerResult::Fail;
    // A single key is wrapped as a set of one, so it takes the same way to the server as a full
    // save.
    const Cloud::Copies one{{key, {value, localDateTime}}};
    const engine::DocumentPath path{serverType.empty() ? "gamedata" : serverType, uid_tester};
    const Cloud::SetAllAnswer answer = co_await Cloud::SetAllIn(path, one, Cloud::Dated::ByServer);
    // Only Fail is logged here; other results reach the caller without a log entry.
    if (answer.result == ServerResult::Fail)
        engine::Log::Error("||||||||||||||||||트랜잭션 중 오류 발생 (Set): " + answer.message);
    co_return answer.result;
}

engine::Task<Cloud::SetAllAnswer> command_firebase_gameData::SetAll(Cloud::Copies values) {
    engine::Log::Info("SetAll : " + tool::StrN(std::ssize(values)));
    if (!firebase::isSigned()) co_return Cloud::SetAllAnswer{ServerResult::Fail, "Not signed in"};
    // This writes to "gamedata_test" while Load reads "gamedata", so what is set here does not
    // come back from there.
    co_return co_await Cloud::SetAllIn(engine::Path("gamedata_test", firebase::uid()), values,
                                       Cloud::Dated::ByServer);
}

engine::Task<Cloud::LoadAnswer> command_firebase_gameData::Load(std::string key) {
    if (!firebase::isSigned()) co_return Cloud::LoadAnswer{ServerResult::Fail, {}, "Not signed in"};
    co_return co_await Cloud::LoadFrom(engine::Path("gamedata", firebase::uid()), key);
}

engine::Task<Cloud::LoadAllAnswer> command_firebase_gameData::LoadAll(std::string uid) {
    engine::Log::Info("LoadAll : " + uid);
    if (!firebase::isSigned()) co_return Cloud::LoadAllAnswer{ServerResult::Fail, {}, "Not signed in"};
    co_return co_await Cloud::LoadAllFrom(engine::Path("gamedata", uid));
}

void command_firebase_gameData::SetData_fromServerData(const std::string& key, const Cloud::Copy& data) {
    // The value is stored compressed, so it is unpacked first. Whether anything was applied is not
    // passed on.
    command_dataConverter::Set_loadData(key, command_dataConverter::Decompress(data.value));
}

void command_firebase_gameData::Clear() {
    // Needed before another player's save is shown, or members missing from it would still show
    // the previous one's. A new data field has to be added to this list too.
    emptyAll(data_quest, conditionShopKeys, data_timeStamps, completed_tutorial_topics, data_post,
             data_routine_event, data_player_stats, data_decks, data_enhance, data_isNews, data_myItems,
             data_myItems_temp);
}

}  // namespace orvanthal
