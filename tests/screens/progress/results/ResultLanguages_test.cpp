/*
 * Runs the review, sweep, result and reward dialogs once in each language that allLanguages()
 * gives, on a narrow screen of 540 by 1200. The language is set before the game starts, and the
 * first three dialogs are shown, pictured and closed one after the other. Check collects the texts
 * from the scene itself, so a text added to one of these windows is covered without a change here.
 */
#include "DeviceLanguages.h"
#include "app/tool/v.h"
#include "data/items/json_artifact.h"
#include "data/items/json_resource.h"
#include "items/generators/Rewards_generator.h"
#include "platform/resources/Resources.h"
#include "progress/results/Dialog_result.h"
#include "progress/results/Dialog_review.h"
#include "progress/results/Dialog_sweep.h"
#include "progress/rewards/Rewards.h"
#include "start/GameRun.h"

using namespace orvanthal;

namespace {

class ResultLanguages : public testing::TestWithParam<DeviceLanguage> {
protected:
    static void Check(const std::string& window, float seconds = 1) {
        GameRun::Pass(seconds);
        GameRun::TakePicture(GetParam().code + ("_" + window));
        for (const engine::Text* text : v::trDialogs().Get(window).FindAllBelow<engine::Text>()) {
            if (!text->IsRunning()) continue;
            EXPECT_TRUE(text->Fits()) << text->Path() << " cuts off \"" << text->GetText() << "\"";
            // A brace left in a text means that a placeholder was not filled in.
            EXPECT_EQ(text->GetText().find_first_of("{}"), std::string::npos) << text->GetText();
        }
    }
};

}  // namespace

TEST_P(ResultLanguages, FitTheirWindows) {
    GetParam().Set();
    GameRun run(540, 1200);
    ASSERT_TRUE(run.EnterLobby());
    Dialog_review::Show();
    Check("dialog_review");
    Dialog_review::Hide();
    Dialog_sweep::Show();
    Check("dialog_sweep");
    Dialog_sweep::Hide();
    Dialog_result::Show({"tiny"}, "defeat", 60).Detach();
    Check("dialog_result");
    Dialog_result::Press_close();

    for (const int id : json_resource::data.Ids()) Rewards::que_forUI.push_back(ResourceReward(id, 12345));
    for (const int id : json_artifact::data.Ids())
        Rewards::que_forUI.push_back(Rewards_generator::GetReward_artifact(id, id % 7));
    // The queue is emptied a second at a time before the check, because a reward that still waits
    // in it has no text to measure yet.
    Rewards::Show("battle_result");
    while (!Rewards::que_forUI.empty()) run.Pass(1);
    Check("dialog_reward");
}

INSTANTIATE_TEST_SUITE_P(All, ResultLanguages, allLanguages(), languageCode);
