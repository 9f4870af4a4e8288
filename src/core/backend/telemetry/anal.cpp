/*
 * Turns moments of play into events for anal_product and engine::Analytics, and reports cleared
 * stages to nimbo_service as well. The steps of the start, tower use and resources go to
 * anal_product alone, which drops what comes before Init; stage starts and ends can reach both.
 * Some first times are also kept as marks in the player's data, through markOnce.
 */
#include "backend/telemetry/anal.h"

#include "app/tool/tool.h"
#include "backend/firebase.h"
#include "backend/telemetry/anal_product.h"
#include "backend/telemetry/nimbo_service.h"
#include "data/battle/Stage.h"
#include "data/shop/json_product.h"
#include "platform/analytics/Analytics.h"
#include "platform/base/OrderedMap.h"
#include "platform/json/Json.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// Maps whose first start and first clear are remembered with the player, by the word in their marks.
const engine::OrderedMap<std::string> marks{
    {"challenge_chip", "chip_challenge"},         {"challenge_magicstone", "magicstone_challenge"},
    {"challenge_part", "part_challenge"},         {"challenge_tower", "tower_challenge"},
    {"challenge_artifact", "artifact_challenge"}, {"infinite", "infinite_stage"}};

// Sets the mark and asks for a save only the first time, so playing a map again costs no further
// save. It sends no event itself.
void markOnce(const std::string& key) {
    if (userData::Get_is_tracking_sent(key)) return;
    userData::Set_is_tracking_sent(key);
    userData::Save_process();
}

}  // namespace

void anal::Init() { anal_product::Init(); }

// These steps differ only in the word they send. A changed word would no longer match the events
// already collected under the old one.
void anal::Track_start_plugin() { anal_product::LogProcess("start_plugin_init_start"); }
void anal::Track_end_plugin() { anal_product::LogProcess("start_plugin_init_end"); }
void anal::Track_start_title() { anal_product::LogProcess("app_title_main_start"); }
void anal::Track_start_login_server() { anal_product::LogProcess("app_game_diroz_login_start"); }
void anal::Track_end_login_server() { anal_product::LogProcess("app_game_diroz_login_end"); }
void anal::Track_start_lobby() { anal_product::LogProcess("start_lobby"); }
void anal::Track_start_loadJson() { anal_product::LogProcess("app_load_json_start"); }
void anal::Track_end_loadJson() { anal_product::LogProcess("app_load_json_end"); }
void anal::Track_start_loadUserData() { anal_product::LogProcess("app_load_userData_start"); }
void anal::Track_end_loadUserData() { anal_product::LogProcess("app_load_userData_end"); }

void anal::Track_stage_start(const Stage& stage) {
    // A start on "challenge_tower" sets the mark "tower_challenge_start"; a map that isn't in the
    // list sets none.
    if (const std::string* mark = marks.Find(stage.map)) markOnce(*mark + "_start");
    if (stage.isNumbered()) anal_product::LogStage_start(stage);
    // Ids count from 0 and event names from 1: id 4 is sent as stage_start_5.
    engine::Analytics::Log("stage_start_" + std::to_string(stage.id + 1), {{"map_name", stage.map}});
}

void anal::Track_stage_end(const Stage& stage, int seconds, const std::string& result) {
    // Only the exact word "clear" counts as one. Any other result still goes out with the events,
    // but doesn't reach nimbo_service.
    const bool isCleared = result == "clear";
    if (isCleared) nimbo_service::Track_stage(stage, seconds);
    // An endless battle has no clear: its end counts.
    const std::string* mark = marks.Find(stage.map);
    if (mark && (isCleared || stage.isEndless())) markOnce(*mark + "_clear");
    if (stage.isNumbered()) anal_product::LogStage_end(stage, seconds, result);
    const int number = stage.isEndless() ? 0 : stage.id + 1;  // an endless run ends none
    // Id 4 is sent as stage_end_5, but an endless battle always as stage_end_0, although its start
    // went out under id + 1.
    engine::Analytics::Log("stage_end_" + std::to_string(number),
                           {{"map_name", stage.map}, {"result", result}});
}

void anal::Track_tower_usage(int towerId, int seconds) { anal_product::LogTowerUsage(towerId, seconds); }

void anal::Track_resource(std::string_view type, std::string_view key, int amount, std::string_view source) {
    anal_product::LogResource(type, key, amount, source);
}

void anal::Track_ad(const std::string& rewardKey, const std::string& source) {
    tool::tshow("**** TRACK AD : " + rewardKey + " | " + source);
    // A reward that is no product has no code to report, so it is only shown by the line above.
    if (json_product::HasId(rewardKey)) anal_product::LogWatch_ad(json_product::Get_code(rewardKey), source);
}

void anal::Track_open_box() { markOnce("inventory_box_first_open"); }

void anal::Tracking_tutorial_start() {
    if (firebase::isInitialized) engine::Analytics::TutorialBegin();
}

void anal::Tracking_tutorial_end() {
    if (firebase::isInitialized) engine::Analytics::TutorialComplete();
}

void anal::Tracking_progressTutorial(int id) {
    // The first step has id 0 and is reported as progress 1.
    if (firebase::isInitialized) engine::Analytics::Log("tutorial", {{"progress", id + 1}});
}

void anal::Tracking_ad(const std::string& placement) {
    // Counted in the player's data even when the hosted services didn't start; only the event
    // below depends on them.
    userData::Set_totalWatchADCount(userData::totalWatchADCount() + 1);
    if (firebase::isInitialized) {
        engine::Analytics::Log("ad_watched", {{"reward_type", placement}, {"quantity", 1}});
    }
}

void anal::Record_purchase_fail(const std::string& item, const std::string& currency,
                                const std::string& reason) {
    engine::Analytics::Log("in_app_purchase_failed",
                           {{"item_id", item}, {"currency", currency}, {"reason", reason}});
}

}  // namespace orvanthal
