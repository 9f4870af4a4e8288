/*
 * Opens the quest, season pass and routine event windows in each device language on a narrow
 * screen, goes through their tabs and looks for texts that are cut off or badly filled in.
 */
#include "DeviceLanguages.h"
#include "progress/events/Dialog_routineEvent.h"
#include "progress/events/Dialog_seasonPass.h"
#include "progress/quests/Quest.h"
#include "start/GameRun.h"

using namespace orvanthal;

namespace {

class QuestLanguages : public testing::TestWithParam<DeviceLanguage> {
protected:
    static void CheckTabs(engine::Node& window) {
        for (engine::Node* tab : window.Get("layout/tap").Children()) {
            tab->Get<engine::Button>().Press();
            // Gives the pressed tab time to fill its page before the texts are measured.
            GameRun::Pass(0.4f);
            for (const engine::Text* text : window.FindAllBelow<engine::Text>()) {
                if (!text->IsRunning()) continue;
                EXPECT_TRUE(text->Fits()) << text->Path() << " cuts off \"" << text->GetText() << "\"";
                // A brace that is left over means that a placeholder such as {0} was not replaced.
                EXPECT_EQ(text->GetText().find_first_of("{}"), std::string::npos) << text->GetText();
            }
        }
    }
};

}  // namespace

TEST_P(QuestLanguages, FitTheirWindows) {
    GetParam().Set();
    // Made only after the language is set, so that the game starts with it.
    GameRun run(540, 1200);
    ASSERT_TRUE(run.EnterLobby());
    Quest::Show();
    CheckTabs(*Quest::tr);
    Quest::Hide();
    Dialog_seasonPass::Increase_exp(25);
    Dialog_seasonPass::Show();
    CheckTabs(Dialog_seasonPass::window.Root());
    Dialog_seasonPass::Hide();
    // Each round has its own quests, and so its own texts to fit.
    for (int round = 1; round <= 4; ++round) {
        userData::Set_routineEvent_round_current(round);
        Dialog_routineEvent::Show();
        CheckTabs(Dialog_routineEvent::window.Root());
        Dialog_routineEvent::Hide();
    }
}

INSTANTIATE_TEST_SUITE_P(All, QuestLanguages, allLanguages(), languageCode);
