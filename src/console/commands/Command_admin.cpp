/*
 * Holds the commands that work on other players' documents: small functions that pass checked
 * words to the classes doing the work and turn the results into answers. The table at the end ties
 * each function to its row and argument kinds, and the functions rely on Command::Run having
 * checked the words against it. Commands that write to a typed UID look afterwards whether such a
 * player exists, through outcomeFor.
 */
#include "console/commands/Command.h"

#include "app/tool/tool.h"
#include "backend/documents/CloudCall.h"
#include "backend/documents/firebase_store_gameData.h"
#include "backend/documents/firebase_store_post.h"
#include "console/cheat.h"
#include "console/command_copy.h"
#include "console/command_list.h"
#include "console/command_log.h"
#include "console/command_userInfo.h"
#include "console/documents/command_ban.h"
#include "data/items/json_resource.h"
#include "items/generators/Reward_record.h"

namespace orvanthal {
namespace {

using Answer = engine::Task<std::string>;
using Arguments = Command::Arguments;

// Limits the reports asked for; banned players are dropped afterwards, so fewer may be listed.
constexpr int abnormalListed = 100;

// The text in done is used only for a success; any other result is named in red.
std::string outcome(ServerResult result, const std::string& done) {
    return result == ServerResult::Success ? done : tool::Set_red(std::string("FAILED : ") + NameOf(result));
}

// The server takes documents for anybody, also for an id with a mistake in it.
Answer outcomeFor(std::string server, std::string uid, ServerResult result, std::string done) {
    if (result != ServerResult::Success) co_return outcome(result, done);
    const auto path = engine::Path(CloudCall::Collection("gamedata", server), uid);
    const auto save = co_await firebase_store_gameData::LoadAllFrom(path);
    // Only a clear NoData adds the warning. If this second lookup fails in another way, the plain
    // success text stands, because the write itself went through.
    if (save.result != ServerResult::NoData) co_return done;
    co_return done + "\n" + tool::Set_red("But no player of the " + server + " game has that UID.");
}

Answer showLog(Arguments a) {
    const std::string report = co_await command_log::Show(a[0], a[1]);
    if (report.empty()) co_return tool::Set_red("No save log of that player could be read.");
    co_return report + "\n" + tool::Set_yellow("For fix data, 1 is the newest save, 2 the one before.");
}

// Returns the task without awaiting it. ShowInfo takes its strings by value, so the task doesn't
// depend on the words, which end with this call.
Answer showUser(Arguments a) { return command_userInfo::ShowInfo(a[0], a[1]); }

Answer copyData(Arguments a) { return command_copy::CopyData(a[0], a[1], a[2], a[3]); }

Answer fixData(Arguments a) {
    std::string error;
    // FixData is given only the server and the UID, so the choice of saves has to be made and
    // accepted before it runs. A refused choice ends here, with nothing put back.
    if (!command_copy::SetFixDataSource(tool::ToInt(a[2]), tool::ToInt(a[3]), error))
        co_return tool::Set_red(error);
    co_return co_await command_copy::FixData(a[0], a[1]);
}

// The words were checked as counts before, so both conversions get whole numbers from 1 to
// 2147483647.
Answer listResource(Arguments a) { return command_list::Show(a[0], tool::ToInt(a[1]), tool::ToInt(a[2])); }

Answer listAbnormal(Arguments a) {
    std::string error;
    const auto players = co_await command_list::GetAbnormal(a[0], abnormalListed, error);
    std::string list;
    for (const auto& player : players)
        list += player.uid + " : " + cheat::WithoutMarks(CloudCall::Text(player.value)) + "\n";
    // Players found before a failure are still listed above the error.
    if (!error.empty()) co_return list + tool::Set_red("FAILED : " + error);
    co_return list.empty() ? "Nobody was reported for that." : list;
}

Answer ban(Arguments a) {
    const ServerResult result = co_await command_ban::Set(a[0]);
    // The command takes no server word, so a[0] is the UID and the player is looked up in the live
    // game.
    co_return co_await outcomeFor("live", a[0], result, "Banned from the live game.");
}

Answer removeBan(Arguments a) {
    const ServerResult result = co_await command_ban::Delete(a[0]);
    co_return co_await outcomeFor("live", a[0], result, "Not banned any more.");
}

// Ignores its arguments and changes nothing. Since the row exists, a typed line gets the pointer
// to post reward instead of the answer for an unknown command.
Answer addResource(Arguments) {
    co_return tool::Set_red("add resource is not available.") + " Use post reward.";
}

Answer postReward(Arguments a) {
    // Passing the check for resource keys is not enough: a reward needs a numeric id, and a key
    // without one in this table is refused before anything is sent.
    const int* resourceId = json_resource::ids_byKey.Find(a[2]);
    if (!resourceId) co_return tool::Set_red("That resource can't be a reward.");
    const Reward_records gift{ResourceReward(*resourceId, tool::ToInt(a[3]))};
    const ServerResult result = co_await firebase_store_post::AddPost("reward", gift, a[0], a[1]);
    co_return co_await outcomeFor(a[0], a[1], result, "Sent.");
}

}  // namespace

std::span<const Command> adminCommands() {
    using enum Command::Argument;
    constexpr auto admin = Command::Place::Admin;
    // The array is static because the returned span only points to it. The functions index their
    // words without a check, so the kinds in a row must cover the highest index used: postReward
    // reads a[3] and needs four. Their order matters as well, since a[0] is the server in one
    // command and the UID in another.
    static const Command commands[] = {
        {"show log + SERVER TYPE + UID", {Server, Uid}, admin, showLog},
        {"show user + SERVER TYPE + UID", {Server, Uid}, admin, showUser},
        {"copy data + SERVER TYPE from + UID from + SERVER TYPE to + UID to",
         {Server, Uid, Server, Uid},
         admin,
         copyData},
        {"fix data + SERVER TYPE + UID + NUM PROCESS + NUM ITEMS + process data order + items data order",
         {Server, Uid, Count, Count},
         admin,
         fixData},
        {"list resource + RESOURCE KEY + BASE LINE + LIST COUNT",
         {ResourceKey, Count, Count},
         admin,
         listResource},
        {"list abnormal + RESOURCE_KEY", {ResourceKey}, admin, listAbnormal},
        {"ban + UID", {Uid}, admin, ban},
        {"remove ban + UID", {Uid}, admin, removeBan},
        {"add resource + SERVER TYPE + UID + RESOURCE_KEY + AMOUNT",
         {Server, Uid, ResourceKey, Count},
         admin,
         addResource},
        {"post reward + SERVER TYPE + UID + RESOURCE KEY + AMOUNT",
         {Server, Uid, ResourceKey, Count},
         admin,
         postReward},
    };
    return commands;
}

}  // namespace orvanthal
