#include <gtest/gtest.h>

#include <atomic>

#include "WebServer.h"
#include "app/GameRun.h"
#include "platform/settings/Settings.h"
#include "platform/ui/Text.h"

// The start of a game whose documents are in a project that can't be reached, and then has none.
TEST(HostedStart, WaitsForTheLineAndNamesAMissingConfiguration) {
    const std::vector<WebServer::Answer> answers{
        {"200 OK", "<html>Welcome to our hotel! Please log in.</html>"},
        {"429 Too Many Requests",
         R"([{"error":{"status":"RESOURCE_EXHAUSTED","message":"Quota exceeded."}}])"},
        {"500 Internal Server Error", "<html>500</html>"},
        {"503 Service Unavailable", R"([{"error":{"status":"UNAVAILABLE","message":"busy"}}])"},
        {"200 OK", R"([{"missing":"config/live"}])"}};
    std::atomic<size_t> turn = 0;
    const WebServer server({}, [&](size_t, const std::string& request) {
        const bool isForDocuments = request.find(":batchGet") != std::string::npos;
        return (isForDocuments ? answers.at(turn) : WebServer::Answer{.body = "{}"}).Text();
    });
    engine::Settings::Replace("firebase_project", "towers");
    for (const char* address : {"firebase_documents_address", "firebase_identity_address"}) {
        engine::Settings::Replace(address, server.url);
    }

    const GameRun run;
    const auto message = [] {
        return engine::Scene::Get("dialog_system").Get<engine::Text>("layout/t_desc").GetText();
    };
    while (turn + 1 < answers.size()) {
        ASSERT_TRUE(run.UntilShown("dialog_system")) << answers[turn].status;
        EXPECT_TRUE(message().starts_with("No connection")) << message();
        ++turn;
        engine::Scene::Get("dialog_system").Get<engine::Button>("layout/btns/btn_ok").Press();
        EXPECT_TRUE(run.Until([] { return !GameRun::Shows("dialog_system"); }));
    }
    ASSERT_TRUE(run.UntilShown("dialog_system"));
    EXPECT_TRUE(message().ends_with("ERROR CODE : FRCL")) << message();
    EXPECT_FALSE(engine::Loop::IsQuitting());
}
