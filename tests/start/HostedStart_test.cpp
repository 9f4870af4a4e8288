#include <gtest/gtest.h>

#include <atomic>

#include "WebServer.h"
#include "backend/firebase.h"
#include "platform/device/Network.h"
#include "platform/settings/Settings.h"
#include "platform/ui/Text.h"
#include "start/GameRun.h"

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

class RefusedGuest : public testing::TestWithParam<std::tuple<std::string, bool>> {};

INSTANTIATE_TEST_SUITE_P(, RefusedGuest,
                         testing::Combine(testing::Values("INVALID_REFRESH_TOKEN", "USER_DISABLED"),
                                          testing::Bool()),
                         [](const auto& test) {
                             return std::get<0>(test.param) +
                                    (std::get<1>(test.param) ? "_WithoutALine" : "");
                         });

// The identity service takes their session no more: no line will help.
TEST_P(RefusedGuest, IsToldAndMayBeginAnewUnlessBlocked) {
    const auto& [refusal, hasNoLineYet] = GetParam();
    const WebServer server({}, [refusal = refusal](size_t, const std::string& request) {
        if (request.find("/v1/token") == std::string::npos) {
            return WebServer::Answer{.body =
                                         R"([{"found":{"name":"live","updateTime":"2026-01-02T03:04:05Z"}}])"}
                .Text();
        }
        return WebServer::Answer{"400 Bad Request", R"({"error":{"message":")" + refusal + "\"}}"}.Text();
    });
    engine::Settings::Replace("firebase_project", "towers");
    for (const char* address :
         {"firebase_documents_address", "firebase_identity_address", "firebase_token_address"}) {
        engine::Settings::Replace(address, server.url);
    }
    const TemporaryFolder device;
    std::filesystem::create_directory(device.path / "dataSave");
    engine::Files::Write(device.path / "session_towers", R"({"localId":"ada17","refreshToken":"r"})");

    engine::Network::SetCut(hasNoLineYet);
    const GameRun run(device.path);
    if (hasNoLineYet) {
        ASSERT_TRUE(run.UntilShown("dialog_system"));
        engine::Network::SetCut(false);
        engine::Scene::Get("dialog_system").Get<engine::Button>("layout/btns/btn_ok").Press();
        ASSERT_TRUE(run.Until([] { return !GameRun::Shows("dialog_system"); }));
    }
    ASSERT_TRUE(run.UntilShown("dialog_system"));
    engine::Node& window = engine::Scene::Get("dialog_system");
    const std::string told = window.Get<engine::Text>("layout/t_desc").GetText();
    EXPECT_NE(told.find("ada17"), std::string::npos) << told;
    EXPECT_NE(told.find("@"), std::string::npos) << "nobody to write to: " << told;
    EXPECT_FALSE(run.Shows("splash")) << "it hides the message";
    run.Pass(0.5f);
    run.TakePicture("guest_" + refusal);
    window.Get<engine::Button>("layout/btns/btn_ok").Press();
    if (refusal == "USER_DISABLED") {
        EXPECT_TRUE(engine::Loop::IsQuitting());
    } else {
        EXPECT_TRUE(run.UntilShown("dialog_agreement"));
        EXPECT_FALSE(orvanthal::firebase::isSigned());
    }
}
