#include <gtest/gtest.h>

#include "DeviceLanguages.h"
#include "account/signin/dialog_agreement.h"
#include "app/state/Ingame.h"
#include "app/state/Title.h"
#include "app/tool/v.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Dialog_system.h"
#include "app/windows/Toast.h"
#include "data/json.h"
#include "data/progress/json_tutorial.h"
#include "platform/device/Device.h"
#include "platform/resources/Resources.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "progress/tutorial/Prolog.h"
#include "progress/tutorial/Tutorial.h"
#include "start/GameRun.h"

using namespace orvanthal;

namespace {

class Languages : public testing::TestWithParam<DeviceLanguage> {
protected:
    // Every text that can be seen is whole.
    static void Check(const std::string& picture) {
        GameRun::Pass(0.6f);
        GameRun::TakePicture(GetParam().code + ("_" + picture));
        for (const engine::Text* text : v::trCanvas().FindAllBelow<engine::Text>()) {
            if (!text->IsRunning()) continue;
            EXPECT_TRUE(text->Fits()) << text->Path() << " cuts off \"" << text->GetText() << "\"";
        }
    }
    static void ExpectTexts(const char* window, std::initializer_list<const char*> places) {
        for (const char* place : places) {
            EXPECT_NE(engine::Scene::Get(window).Get<engine::Text>(place).GetText(), "")
                << window << "/" << place;
        }
    }
    static void ExpectLogo(const char* place) {
        const std::string own = "ui/logo_" + std::string(GetParam().code);
        const bool isDrawn = engine::Resources::File("pictures", own).has_value();
        const auto& shown = engine::Scene::Get(place).Get<engine::Image>().GetPicture();
        ASSERT_TRUE(shown) << place;
        EXPECT_EQ(shown->Name(), isDrawn ? own : "ui/logo_en") << place;
    }
};

}  // namespace

// A new player on a device that speaks the language.
TEST_P(Languages, FitTheirWindows) {
    GetParam().Set();
    GameRun run;
    ASSERT_TRUE(run.UntilShown("dialog_agreement"));
    ASSERT_EQ(userData::language(), GetParam().code);
    ExpectTexts("dialog_agreement", {"layout/t_desc", "layout/btns/btn_start/t",
                                     "layout/btns_view/btn_terms/t", "layout/btns_view/btn_privacy/t"});
    Check("consent");

    dialog_agreement::Hide();
    ExpectTexts("title", {"layout/t_noty", "layout/t_ver"});
    Check("title");

    // A short question, and the longest text that a notice has to hold.
    Ingame::AskToQuit();
    Check("quit");
    Dialog_notice::Show(
        json::strUI(text::playingElsewhere), json::strUI(text::dataConsent), [] {}, nullptr, true,
        json::strUI(text::agree), true, "left", "");
    Check("notice");
    Dialog_notice::Hide();

    Title::Hide();
    Toast::Show(json::strUI(text::checkConnection), "negative");
    Check("toast");
    Dialog_system::Show_error("FRCL");
    ExpectTexts("dialog_system", {"layout/t_desc", "layout/btns/btn_ok/t"});
    Check("error");
}

TEST_P(Languages, FitThePrologueAndTheHints) {
    GetParam().Set();
    GameRun run;
    ASSERT_TRUE(run.EnterLobby());
    userData::Set_complete_tutorial(topic::welcome);
    const auto& hint = engine::Scene::Get("dialog_tutorial").Get<engine::Text>("box_bottom/layout/t");
    for (const auto& [topic, row] : json_tutorial::data) {
        for (Tutorial::Show(topic); Tutorial::isProgress; Tutorial::Press_next()) {
            run.Pass(run.frame);
            EXPECT_TRUE(hint.Fits()) << hint.GetText();
            EXPECT_EQ(hint.GetText().find('{'), std::string::npos) << hint.GetText();
            if (Tutorial::process_id == 63) Check("hint");  // the longest
        }
    }

    userData::SetValue("watched_prolog", 0);
    Prolog::Show();
    for (int page = 0; page < 3; ++page) Prolog::Press_next();
    Check("prologue");  // the page of two sentences
}

// The pages are written in English and Korean only, and not every language has a logo of its own.
TEST_P(Languages, BringTheirOwnPagesAndLogo) {
    GetParam().Set();
    engine::Device::SetOpensForReal(false);
    GameRun run;
    run.Pass(run.frame);
    ExpectLogo("splash/img_title");
    ASSERT_TRUE(run.UntilShown("dialog_agreement"));
    ExpectLogo("title/layout/img_title");
    const std::string written = GetParam().code == std::string("kr") ? "kr" : "en";
    for (const std::string page : {"terms", "privacy"}) {
        engine::Scene::Get("dialog_agreement").Get<engine::Button>("layout/btns_view/btn_" + page).Press();
        const std::string address = engine::Device::LastOpenedAddress();
        EXPECT_TRUE(address.ends_with("/" + page + "_" + written + ".html")) << address;
    }
    Dialog_system::Show_error("FRCL");
    ExpectLogo("dialog_system/layout/t_title");
}

INSTANTIATE_TEST_SUITE_P(All, Languages, allLanguages(), languageCode);
