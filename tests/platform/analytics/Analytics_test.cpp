/*
 * Sends events through the product's analytics and the plain ones, waits until the work queue has
 * nothing in flight, and reads the log file in which they end. One failure is ordered beforehand,
 * and it may cost its own event but not the ones after it.
 */
#include "platform/analytics/Analytics.h"

#include <gtest/gtest.h>

#include "RunTask.h"
#include "TemporaryFolder.h"
#include "platform/analytics/ProductAnalytics.h"
#include "platform/files/Files.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/json/Json.h"
#include "platform/tasks/Waits.h"
#include "platform/tasks/WorkQueue.h"

using namespace engine;

TEST(Analytics, EventsReachTheLogAndNeverTroubleTheCaller) {
    const TemporaryFolder folder;
    Files::SetDataFolder(folder.path);
    ProductAnalytics product(std::string(32, 'a'));
    product.SetUserId("uid-7");
    // Hits the first event below, so "lost" must be missing from the log while the later two
    // arrive.
    ServiceLine::FailNext("analytics", 1);
    product.Log("lost", Json::object());
    product.Log("Revenue", {{"price", 9.5}});
    // A lone \xe4 is no complete UTF-8 character, and the event has to arrive all the same.
    Analytics::Log("renamed", {{"name", "half a letter \xe4"}});
    RunTask([]() -> Task<> {
        while (WorkQueue::InFlight() > 0) co_await NextFrame();
    });
    const std::string log = Files::Read(folder.path / "hosted/analytics.log").value();
    EXPECT_NE(log.find("product uid-7 Revenue {\"price\":9.5}\n"), std::string::npos) << log;
    EXPECT_NE(log.find("renamed"), std::string::npos) << log;
    EXPECT_EQ(log.find("lost"), std::string::npos) << log;
}
