/*
 * Puts together the product analytics events and sends them through one shared log(). The client
 * exists only from Init on, and until then log() drops what it gets. LogRevenue and LogSales_item
 * also check for the client themselves, to spare the work that comes before sending.
 */
#include "backend/telemetry/anal_product.h"

#include <optional>

#include "backend/firebase.h"
#include "data/battle/Stage.h"
#include "data/shop/json_product.h"
#include "platform/analytics/ProductAnalytics.h"
#include "platform/base/Log.h"
#include "platform/json/Json.h"
#include "platform/settings/Settings.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

std::optional<engine::ProductAnalytics> client;

void log(const char* event, const engine::Json& properties) {
    if (client) client->Log(event, properties);
}

}  // namespace

// Has to follow the sign-in, as uid() is empty before it. A second call replaces the client and
// gives the new one the current player's id.
void anal_product::Init() {
    client.emplace(engine::Settings::Text("analytics_key"));
    client->SetUserId(firebase::uid());
}

void anal_product::LogProcess(const std::string& step) { log("process", {{"process_step", step}}); }

void anal_product::LogTowerUsage(int towerId, int seconds) {
    log("Tower_Usage", {{"tower_id", towerId}, {"usage_time_sec", seconds}});
}

void anal_product::LogStage_start(const Stage& stage) {
    // The id goes out as it is, counted from 0: stage 4 here is the one that anal names
    // stage_start_5.
    log("Map_Usage_try", {{"map_name", stage.map}, {"stage_id", stage.id}});
}

void anal_product::LogStage_end(const Stage& stage, int seconds, const std::string& result) {
    // The highest cleared stage is read at this moment, so it includes the stage just ended only
    // if userData was updated before this call.
    log("Map_Usage_stage", {{"map_name", stage.map},
                            {"usage_time_sec", seconds},
                            {"stage_id", stage.id},
                            {"stage_result", result},
                            {"stage_id_max", userData::Get_cleared_stage_id(stage.map)}});
}

void anal_product::LogWatch_ad(const std::string& productCode, const std::string& source) {
    log("Watch_Ad", {{"item_name", productCode}, {"from", source}});
}

void anal_product::LogResource(std::string_view type, std::string_view key, int amount,
                               std::string_view source) {
    log("Resource", {{"type", type}, {"resource_key", key}, {"amount", amount}, {"from", source}});
}

void anal_product::LogRevenue(const std::string& type, double amount, const std::string& source,
                              const std::string& currency) {
    // Checked before log() does it, so that the line below is written only for revenue that is
    // handed to the client.
    if (!client) return;
    engine::Log::Info(type + " | " + std::to_string(amount) + " | " + source);
    log("Revenue", {{"type", type}, {"amount", amount}, {"from", source}, {"currency", currency}});
}

void anal_product::Log_openBox(const engine::OrderedMap<int>& countByBox) {
    // Made an object from the start, so that an empty map still sends an object without
    // properties. Each box name becomes a property of its own.
    engine::Json properties = engine::Json::object();
    for (const auto& [box, count] : countByBox) properties[box] = count;
    log("Box_open", properties);
}

void anal_product::LogSales_item(const std::string& productCode) {
    // The arguments of log() are worked out before it can look for the client, so this spares
    // three price lookups for an event that would be dropped.
    if (!client) return;
    log("sales_item", {{"item_name", productCode},
                       {"currency_type", json_product::Get_price_type(productCode)},
                       {"currency_amount", json_product::Get_price_amount(productCode)},
                       {"currency_base_amount", json_product::Get_price_base_amount(productCode)}});
}

}  // namespace orvanthal
