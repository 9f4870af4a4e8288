#include <gtest/gtest.h>

#include "account/Dialog_system.h"
#include "app/Dialog_notice.h"
#include "app/GameRun.h"
#include "app/Title.h"
#include "app/Toast.h"
#include "app/Waiting.h"
#include "app/configs.h"
#include "app/tool.h"
#include "app/v.h"
#include "backend/dialog_agreement.h"
#include "data/json.h"
#include "platform/drawing/Display.h"
#include "platform/resources/Resources.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

using namespace orvanthal;

namespace {

class Languages : public testing::TestWithParam<std::string_view> {
protected:
    // Every text that can be seen is there and whole.
    static void Check(const std::string& picture) {
        GameRun::Pass(1);
        const auto folder = engine::Resources::Folder().parent_path() / "pictures";
        std::filesystem::create_directories(folder);
        engine::Display::SavePicture(folder / (std::string(GetParam()) + "_" + picture + ".png"));
        for (const engine::Text* text : v::trCanvas().FindAllBelow<engine::Text>()) {
            if (!text->IsRunning()) continue;
            EXPECT_TRUE(text->Fits()) << text->Path() << " cuts off \"" << text->GetText() << "\"";
        }
    }
    static void ExpectText(const char* path) {
        EXPECT_NE(engine::Scene::Get(path).Get<engine::Text>().GetText(), "") << path;
    }
};

}  // namespace

TEST_P(Languages, FitTheirWindows) {
    GameRun run;
    ASSERT_TRUE(run.UntilShown("dialog_agreement"));
    userData::Set_language(std::string(GetParam()));
    tool::SetFontAll();
    Title::SetUI();
    dialog_agreement::Hide();
    dialog_agreement::Show();
    ExpectText("dialog_agreement/layout/t_desc");
    ExpectText("title/layout/t_noty");
    Check("title");

    dialog_agreement::Hide();
    Dialog_notice::Show(
        json::strUI(4), json::strUI(5), [] {}, nullptr, true, json::strUI(4), true, "center", "DIALOG_QUIT");
    Check("quit");
    Dialog_notice::Show(
        json::strUI(8004), json::strUI(3), [] {}, nullptr, true, json::strUI(7031), true, "left", "");
    Check("long_notice");
    Dialog_notice::Hide();

    Title::Hide();
    Toast::Show(json::strUI(198), "negative");
    GameRun::Pass(0.5f);
    Check("toast");
}

INSTANTIATE_TEST_SUITE_P(All, Languages, testing::ValuesIn(configs::SUPPORT_LANGUAGES),
                         [](const auto& language) { return std::string(language.param); });
