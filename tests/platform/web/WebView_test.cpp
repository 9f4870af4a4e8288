#include "platform/web/WebView.h"

#include <gtest/gtest.h>

#include "RunTask.h"
#include "TemporaryFolder.h"
#include "platform/auth/Auth.h"
#include "platform/device/Network.h"
#include "platform/files/Files.h"
#include "platform/input/Input.h"
#include "platform/loop/EngineComponents.h"
#include "platform/scene/Scene.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/Button.h"

using namespace engine;

namespace {

const std::string page = "https://sign-in.example/auth/authorize?client_id=a&redirect_uri=b&state=s1";

class WebViewTest : public testing::Test {
protected:
    WebViewTest() {
        Files::SetDataFolder(folder.path);
        EngineComponents::Register();
    }
    // Opens an address and notes what comes back; the game closes the view when its own scheme is called.
    void Open(const std::string& address) {
        heard.clear();
        WebView::Open(address, {true, true, true, {"orvanthal"}}, [this](const WebView::Event& event) {
            if (event.kind == WebView::Event::Kind::Opened) heard += "opened" + event.error + " ";
            if (event.kind == WebView::Event::Kind::Closed) heard += "closed" + event.error + " ";
            if (event.kind != WebView::Event::Kind::CustomScheme) return;
            heard += "called ";
            result = event.data;
            WebView::Close();
        });
        Pass();
    }
    static void Pass() {
        RunTask([]() -> Task<> { co_await WaitRealSeconds(0.2f); });
    }

    TemporaryFolder folder;
    std::string heard;
    std::string result;
};

}  // namespace

TEST_F(WebViewTest, TheSignInPageAnswersWithATokenThatCounts) {
    Open(page);
    Scene::Get("service_pages/web_sign_in/layout/list/account_0").Get<Button>().Press();
    Pass();
    EXPECT_EQ(heard, "opened called closed ");
    const std::string start = "orvanthal://sign-in?appleIdToken=";
    ASSERT_TRUE(result.starts_with(start)) << result;
    ASSERT_TRUE(result.ends_with("&state=s1")) << result;
    const std::string token = result.substr(start.size(), result.find('&') - start.size());
    RunTask([&] { return Auth::SignIn({"apple.com", token, "", ""}); });
    EXPECT_EQ(Auth::CurrentUser()->providers.at(0).id, "apple.com");
}

TEST_F(WebViewTest, TheBackKeyClosesThePageAndNothingBelow) {
    Open(page);
    Input::FeedBack();
    Loop::Step(0.02f);
    EXPECT_FALSE(Input::IsBackPressed());
    EXPECT_EQ(heard, "opened closed ");
    Input::FeedBack();
    Loop::Step(0.02f);
    EXPECT_TRUE(Input::IsBackPressed());
}

TEST_F(WebViewTest, AnUnknownPageIsAnError) {
    Open("https://orvanthal.example/");
    EXPECT_EQ(heard, "openedthis page can't be shown ");
}

TEST_F(WebViewTest, APageThatIsClosedWhileItLoadsNeverShows) {
    Network::SetDelay(0.3f);
    Open(page);
    WebView::Close();
    Pass();
    EXPECT_EQ(heard, "closed ");
    EXPECT_EQ(Scene::Find("service_pages/web_sign_in"), nullptr);
}
