#include <gtest/gtest.h>

#include <cstdlib>
#include <ostream>

#include "account/Dialog_system.h"
#include "app/Dialog_notice.h"
#include "app/GameRun.h"
#include "app/Title.h"
#include "app/Toast.h"
#include "app/v.h"
#include "backend/dialog_agreement.h"
#include "data/json.h"
#include "platform/resources/Resources.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

using namespace orvanthal;

namespace {

struct DeviceLanguage {
    const char* code;
    const char* locale;
};
void PrintTo(const DeviceLanguage& language, std::ostream* out) { *out << language.code; }

class Languages : public testing::TestWithParam<DeviceLanguage> {
protected:
    // Every text that can be seen is whole.
    static void Check(const std::string& picture) {
        GameRun::Pass(0.6f);
        const auto folder = engine::Resources::Folder().parent_path() / "pictures";
        std::filesystem::create_directories(folder);
        engine::Display::SavePicture(folder / (GetParam().code + ("_" + picture) + ".png"));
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
};

}  // namespace

// A new player on a device that speaks the language.
TEST_P(Languages, FitTheirWindows) {
    setenv("LANG", GetParam().locale, 1);
    unsetenv("LANGUAGE");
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
    Dialog_notice::Show(
        json::strUI(4), json::strUI(5), [] {}, nullptr, true, json::strUI(4), true, "center", "");
    Check("quit");
    Dialog_notice::Show(
        json::strUI(8004), json::strUI(3), [] {}, nullptr, true, json::strUI(1), true, "left", "");
    Check("notice");
    Dialog_notice::Hide();

    Title::Hide();
    Toast::Show(json::strUI(198), "negative");
    Check("toast");
    Dialog_system::Show_error("FRCL");
    ExpectTexts("dialog_system", {"layout/t_desc", "layout/btns/btn_ok/t"});
    Check("error");
}

INSTANTIATE_TEST_SUITE_P(
    All, Languages,
    testing::Values(DeviceLanguage{"en", "en_US.UTF-8"}, DeviceLanguage{"kr", "ko_KR.UTF-8"},
                    DeviceLanguage{"jp", "ja_JP.UTF-8"}, DeviceLanguage{"tw", "zh_TW.UTF-8"},
                    DeviceLanguage{"cn", "zh_CN.UTF-8"}, DeviceLanguage{"pt", "pt_BR.UTF-8"},
                    DeviceLanguage{"es", "es_ES.UTF-8"}, DeviceLanguage{"de", "de_DE.UTF-8"},
                    DeviceLanguage{"fr", "fr_FR.UTF-8"}, DeviceLanguage{"ru", "ru_RU.UTF-8"},
                    DeviceLanguage{"vn", "vi_VN.UTF-8"}, DeviceLanguage{"th", "th_TH.UTF-8"},
                    DeviceLanguage{"id", "id_ID.UTF-8"}),
    [](const auto& language) { return std::string(language.param.code); });
