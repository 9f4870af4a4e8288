#include "app/state/Ingame.h"

#include <gtest/gtest.h>

#include "account/settings/Setting.h"
#include "app/state/Timespeed.h"
#include "app/state/Title.h"
#include "app/tool/v.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Waiting.h"
#include "backend/firebase.h"
#include "backend/telemetry/anal.h"
#include "battle/Battle.h"
#include "battle/cards/Battle_cardSelect.h"
#include "platform/analytics/AnalyticsServer.h"
#include "platform/base/Errors.h"
#include "platform/documents/DocumentServer.h"
#include "platform/time/Clock.h"
#include "platform/time/WorldTime.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/store/userData.h"
#include "progress/quests/Quest.h"
#include "progress/quests/Quest_tap.h"
#include "start/GameRun.h"

using namespace orvanthal;

namespace {

// A guest who pressed start on the first screen.
class Session : public testing::Test {
protected:
    void SetUp() override {
        ASSERT_TRUE(run.UntilShown("dialog_agreement"));
        Title::Press_start();
        EXPECT_TRUE(Title::isShow()) << "the player's data is not there yet";
        ASSERT_TRUE(run.EnterLobby());
        run.Pass(1);
    }
    static float SpeedAfter(void (*change)()) {
        change();
        GameRun::Pass(0.4f);
        return engine::Clock::Scale();
    }

    GameRun run;
};

}  // namespace

TEST_F(Session, TheSpeedThatThePlayerChoseComesBack) {
    EXPECT_FLOAT_EQ(SpeedAfter(Ingame::Set_3x), 3);
    EXPECT_FLOAT_EQ(SpeedAfter(Ingame::Set_pause), 0);
    states::isIngamePlay = true;
    ASSERT_TRUE(Battle_cardSelect::Show_cards("first"));
    EXPECT_FLOAT_EQ(SpeedAfter(Ingame::Set_slow), 0.1f);
    EXPECT_FLOAT_EQ(SpeedAfter(Ingame::Set_restore), 0.1f) << "the card draft gives it back itself";
    EXPECT_FLOAT_EQ(SpeedAfter(Battle_cardSelect::Hide), 3);
}

TEST_F(Session, IsReportedUnderThePlayersId) {
    anal::Track_start_lobby();
    const auto& report = engine::AnalyticsServer::Latest().back();
    EXPECT_EQ(report.service, "product");
    EXPECT_FALSE(report.userId.empty());
    EXPECT_EQ(report.userId, firebase::uid());
}

TEST_F(Session, TheBackKeyAsksToQuitAndTakesItBack) {
    run.Back();
    EXPECT_TRUE(run.Shows("dialog_notice"));
    run.Back();
    EXPECT_FALSE(run.Shows("dialog_notice"));
}

TEST_F(Session, TheBackKeyLeavesAloneWhatNeedsAnAnswerOrIsBusy) {
    Waiting::Show();
    run.Back();
    EXPECT_FALSE(run.Shows("dialog_notice"));
    Waiting::Hide();

    Setting::Show();
    Dialog_notice::Show("", "", nullptr, nullptr, true, "", true, "left", "submit_giveup");
    run.Back();
    EXPECT_TRUE(run.Shows("dialog_notice"));
    EXPECT_TRUE(Setting::isShow());
}

TEST_F(Session, WindowsHoldABattleUntilTheLastOneCloses) {
    states::isIngamePlay = true;
    Battle::isStartedWave = true;
    Ingame::Set_3x();
    EXPECT_FLOAT_EQ(SpeedAfter(Ingame::AskToQuit), 0);
    EXPECT_FLOAT_EQ(SpeedAfter(GameRun::Back), 3);

    EXPECT_FLOAT_EQ(SpeedAfter(GameRun::Back), 0);
    EXPECT_TRUE(Setting::isShow()) << "in a battle the key opens the settings";
    Ingame::AskToQuit();
    EXPECT_FLOAT_EQ(SpeedAfter(GameRun::Back), 0);
    EXPECT_FLOAT_EQ(SpeedAfter(GameRun::Back), 3);

    EXPECT_FLOAT_EQ(SpeedAfter([] { Dialog_notice::Show_back_single("", "", [] {}); }), 0.1f);
}

TEST_F(Session, APlayerWhoWasSignedOutMeanwhileIsTold) {
    firebase::SignOut();
    engine::Loop::onFocus(false);
    EXPECT_FALSE(run.Shows("dialog_notice"));
    engine::Loop::onFocus(true);
    ASSERT_TRUE(run.Shows("dialog_notice"));
    EXPECT_TRUE(Dialog_notice::ob->Get<engine::Text>("layout/t_desc").GetText().ends_with("\n[FF4]"));
}

TEST_F(Session, SecondsAreCountedOneByOneHoweverLongAFrameIs) {
    const int before = userData::playtime();
    engine::Loop::Step(1.7f);
    EXPECT_EQ(userData::playtime(), before + 1);
    engine::Loop::Step(0.9f);
    EXPECT_EQ(userData::playtime(), before + 1) << "the rest of a long frame is not kept";
}

TEST_F(Session, ANewDayIsNoticedOnce) {
    run.Pass(1);
    const DateTime yesterday = states::time->getToday() - std::chrono::days(1);
    Ingame::lastCheckDate = yesterday;
    run.Pass(0.5f);
    EXPECT_TRUE(Ingame::isCheckingDate);
    EXPECT_EQ(Ingame::lastCheckDate, yesterday) << "the resets come a second after the change";
    run.Pass(2);
    EXPECT_EQ(Ingame::lastCheckDate, states::time->getToday());
    EXPECT_FALSE(Ingame::isCheckingDate);
}

TEST_F(Session, ADayIsStillToComeWhenTheClockIsSetBackRightAfterMidnight) {
    run.Pass(1);
    const DateTime today = states::time->getToday();
    const auto setClock = [](DateTime now) {
        engine::WorldTime::Set(now);
        states::time->Sync_time();
    };
    setClock(today + std::chrono::days(1));
    run.Pass(0.5f);
    ASSERT_TRUE(Ingame::isCheckingDate);
    setClock(today + std::chrono::hours(23));
    run.Pass(3);
    EXPECT_EQ(Ingame::lastCheckDate, today);
}

TEST_F(Session, AResetThatFailsIsTriedAgainLessAndLessOften) {
    run.Pass(1);
    const DateTime yesterday = states::time->getToday() - std::chrono::days(1);
    int errors = 0;
    engine::Errors::SetListener([&](const std::string&) { ++errors; });
    Quest::Show();
    QuestRow& broken = *json_quest::data.Add(1000);  // can't be drawn
    broken.type = Quest_tap::focusedTap;
    broken.reward = "resource_998";
    TimeManager_stamp::Check(TimeManager_stamp::weekly, -8 * 24 * 60 * 60);
    Ingame::lastCheckDate = yesterday;
    run.Pass(5);
    EXPECT_GT(errors, 1);
    EXPECT_EQ(Ingame::lastCheckDate, yesterday);
    run.Pass(120);
    errors = 0;
    run.Pass(180);
    EXPECT_GE(errors, 2);
    EXPECT_LE(errors, 3) << "once a minute";

    broken.reward = "resource_1";
    run.Pass(65);
    EXPECT_EQ(Ingame::lastCheckDate, states::time->getToday());
    engine::Errors::SetListener({});
}

TEST_F(Session, AnAccountThatPlaysElsewhereEndsTheGameWhenThePlayerComesBack) {
    const engine::DocumentWrite elsewhere{
        engine::DocumentWrite::Kind::Set, {"session", firebase::uid()}, {{"device_id", "another phone"}}};
    const engine::Task<> write = engine::DocumentServer::Write(elsewhere);
    ASSERT_TRUE(run.Until([&] { return write.IsDone(); }));
    engine::Loop::onFocus(true);
    run.Pass(0.5f);
    EXPECT_FALSE(run.Shows("dialog_notice")) << "guests have one device only";

    states::Set_signInStatus(SignInStatus::SignedInGoogle);
    engine::Loop::onPaused(true);
    EXPECT_TRUE(states::isPause);
    engine::Loop::onFocus(true);
    ASSERT_TRUE(run.UntilShown("dialog_notice"));
    EXPECT_FALSE(firebase::isSigned());
    run.Back();
    EXPECT_TRUE(run.Shows("dialog_notice"));
    engine::Scene::Get("dialog_notice").Get<engine::Button>("layout/btns/btn_ok").Press();
    EXPECT_TRUE(engine::Loop::IsQuitting());
}

TEST_F(Session, TheTitleComesAgainOverTheRunningGame) {
    const auto* session = v::trSystem().Find<Ingame>();
    Title::Hide();
    Title::Show_restart();
    EXPECT_FALSE(states::isPlay);
    EXPECT_EQ(states::openedWindows.Count(), 0);
    Title::Press_start();
    run.Pass(0.5f);
    EXPECT_TRUE(states::isPlay);
    EXPECT_FALSE(Title::isShow());
    EXPECT_EQ(v::trSystem().Find<Ingame>(), session);
}
