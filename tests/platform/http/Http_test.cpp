#include "platform/http/Http.h"

#include <gtest/gtest.h>

#include <fstream>

#include "TemporaryFolder.h"
#include "WebServer.h"
#include "platform/device/Network.h"
#include "platform/files/Files.h"
#include "platform/hosted/Hosted.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/loop/Loop.h"
#include "platform/tasks/Task.h"

using namespace engine;

namespace {

HttpResponse finish(HttpRequest request) {
    HttpResponse response;
    bool isDone = false;
    const auto wait = [&]() -> Task<> {
        response = co_await request;
        isDone = true;
    };
    wait().Detach();
    for (int i = 0; i < 1000 && !isDone; ++i) Loop::Step(0.02f);
    EXPECT_TRUE(isDone);
    return response;
}

}  // namespace

TEST(Http, TellsTheSizeAndGetsTheContent) {
    const TemporaryFolder folder;
    Files::Write(folder.path / "data.json", "{\"a\":1}");
    const std::string address = "file://" + (folder.path / "data.json").string();
    EXPECT_EQ(finish(Http::Head(address)).Header("content-length"), "7");
    EXPECT_EQ(finish(Http::Get(address)).body, "{\"a\":1}");
}

TEST(Http, ADeadLineIsAnErrorNotAHang) {
    const HttpResponse refused = finish(Http::Get("http://127.0.0.1:9/"));
    EXPECT_EQ(refused.outcome, HttpResponse::Outcome::ConnectionError);
    EXPECT_FALSE(refused.error.empty());
    Network::SetCut(true);
    EXPECT_EQ(finish(Http::Get("file:///etc/hostname")).error, "no connection");
}

TEST(Http, AnEndlessAnswerIsAnError) {
    const TemporaryFolder folder;
    std::ofstream(folder.path / "large");
    std::filesystem::resize_file(folder.path / "large", 33 << 20);
    for (const std::string& file : {(folder.path / "large").string(), std::string("/dev/zero")}) {
        const HttpResponse response = finish(Http::Get("file://" + file));
        EXPECT_EQ(response.outcome, HttpResponse::Outcome::ConnectionError) << file;
        EXPECT_NE(response.error.find("size"), std::string::npos) << response.error;
    }
}

TEST(Http, ServersThatSendEachOtherInCirclesAreAnError) {
    const WebServer server({}, [](size_t, const std::string&) {
        return WebServer::Answer{"302 Found", "", "Location: /again\r\n"}.Text();
    });
    EXPECT_EQ(finish(Http::Get(server.url)).outcome, HttpResponse::Outcome::ConnectionError);
}

TEST(Http, TheTableHostAnswersAsAWebServerDoes) {
    const std::string rules = Hosted::Address() + "/server/rules.json";
    EXPECT_EQ(finish(Http::Get(rules)).status, 200);
    const HttpResponse missing = finish(Http::Get(Hosted::Address() + "/nothing.json"));
    EXPECT_EQ(missing.outcome, HttpResponse::Outcome::HttpError);
    EXPECT_EQ(missing.status, 404);
    ServiceLine::FailNext("downloads", 1);
    EXPECT_EQ(finish(Http::Get(rules)).status, 503);
    EXPECT_TRUE(finish(Http::Get(rules)).IsSuccess());
    EXPECT_THROW(ServiceLine::FailNext("download", 1), std::invalid_argument);
}
