#include "platform/hosted/ServicePage.h"

#include <gtest/gtest.h>

#include "DeviceLanguages.h"
#include "RunTask.h"
#include "TemporaryFolder.h"
#include "platform/accounts/AccountChooser.h"
#include "platform/accounts/AppleSignIn.h"
#include "platform/adverts/RewardedAdvert.h"
#include "platform/drawing/Display.h"
#include "platform/files/Files.h"
#include "platform/hosted/Hosted.h"
#include "platform/input/Input.h"
#include "platform/json/Json.h"
#include "platform/loop/EngineComponents.h"
#include "platform/review/ReviewPrompt.h"
#include "platform/scene/Scene.h"
#include "platform/store/Store.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/Text.h"

using namespace engine;

namespace {

void pass(float seconds) {
    RunTask([&]() -> Task<> { co_await WaitRealSeconds(seconds); });
}

// Waits for a page, reads it and leaves it with the back key.
void lookAt(const std::string& name) {
    const std::string path = "service_pages/" + name;
    RunTask([&]() -> Task<> {
        while (!Scene::Find(path)) co_await NextFrame();
    });
    pass(0.5f);
    for (const Text* text : Scene::Get(path).FindAllBelow<Text>()) {
        EXPECT_TRUE(!text->IsRunning() || text->Fits()) << text->Path() << " cuts off " << text->GetText();
    }
    Input::FeedBack();
    pass(0.1f);
    EXPECT_EQ(Scene::Find(path), nullptr);
}

class ServicePages : public testing::TestWithParam<DeviceLanguage> {
protected:
    ServicePages() {
        GetParam().Set();
        Files::SetDataFolder(folder.path);
        EngineComponents::Register();
        Display::Open({"pages", 1080, 1920, false});
    }
    ~ServicePages() override { Display::Close(); }

    TemporaryFolder folder;
};

}  // namespace

TEST_P(ServicePages, HaveRoomForTheirWords) {
    AccountChooser::Configure({"client"});
    AccountChooser::Choose().Detach();
    lookAt("accounts");
    AppleSignIn::Choose("nonce").Detach();
    lookAt("web_sign_in");
    ReviewPrompt::Launch({"ticket"}).Detach();
    lookAt("review");

    std::vector<Store::Offer> offers;
    const Json shelves = Hosted::ServerFile("store.json");
    for (const Json& product : shelves.at("products")) offers.push_back({product.at("id"), product.at("id")});
    bool isOpen = false;
    Store::Begin(offers, {[&] { isOpen = true; }, {}, {}, [](const auto&, const auto&) {}});
    RunTask([&]() -> Task<> {
        while (!isOpen) co_await NextFrame();
    });
    for (const Store::Offer& offer : offers) {
        Store::Buy(offer.key);
        lookAt("payment");
    }

    RewardedAdvert::Begin("orvanthal-game");
    for (size_t left = Hosted::ServerFile("adverts.json").at("adverts").size(); left > 0; --left) {
        RunTask([]() -> Task<> {
            const auto advert = co_await RewardedAdvert::Load("orvanthal-rewarded");
            advert->Show({});
        });
        lookAt("advert");
    }
}

INSTANTIATE_TEST_SUITE_P(Languages, ServicePages, allLanguages(), languageCode);

TEST(ServicePage, TheBackKeyGoesToThePageOnTop) {
    EngineComponents::Register();
    const Task<> below = ReviewPrompt::Launch({"ticket"});
    AppleSignIn::Choose("nonce").Detach();
    lookAt("web_sign_in");
    EXPECT_FALSE(below.IsDone());
    lookAt("review");
    EXPECT_TRUE(below.IsDone());
}
