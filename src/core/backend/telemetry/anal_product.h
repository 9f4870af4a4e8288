#pragma once

#include <string>
#include <string_view>

#include "platform/base/OrderedMap.h"

namespace orvanthal {

struct Stage;

// Writes the reports of `anal` as events of the product-analytics service. What is reported before Init is
// dropped.
class anal_product {
public:
    static void Init();

    static void LogProcess(const std::string& step);
    static void LogTowerUsage(int towerId, int seconds);
    // Of a numbered stage.
    static void LogStage_start(const Stage& stage);
    static void LogStage_end(const Stage& stage, int seconds, const std::string& result);
    static void LogWatch_ad(const std::string& productCode, const std::string& source);
    static void LogResource(std::string_view type, std::string_view key, int amount, std::string_view source);
    static void LogRevenue(const std::string& type, double amount, const std::string& source,
                           const std::string& currency);

    // --- Nothing in the game calls these. ---
    static void Log_openBox(const engine::OrderedMap<int>& countByBox);
    static void LogSales_item(const std::string& productCode);
};

}  // namespace orvanthal
