#include "account/login/Dialog_nickname.h"

#include <ostream>

#include "account/GuestSession.h"
#include "app/windows/Toast.h"
#include "backend/firebase.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/ui/InputField.h"
#include "player/store/userData.h"

using namespace orvanthal;

namespace {

using Fault = Dialog_nickname::Fault;

struct Name {
    const char* text;
    Fault fault;
};

class Nicknames : public GuestSession {
protected:
    static void Submit(const std::string& name) {
        Dialog_nickname::Show();
        engine::Node& window = engine::Scene::Get("dialog_nickname");
        window.Get<engine::InputField>("layout/inputbox").SetText(name);
        window.Get<engine::Button>("layout/btns/btn_change").Press();
    }
};

}  // namespace

TEST(NicknameRules, AreAskedInTheirOrder) {
    firebase::nickname = "Ada";
    const Name names[] = {
        {"", Fault::NothingNew},
        {"Ada", Fault::NothingNew},
        {"ada", Fault::None},
        {"Admin", Fault::Reserved},
        {"GameMASTER1", Fault::Reserved},
        {"АДМИНИСТРАТОР", Fault::Reserved},
        {"7admin♥", Fault::Reserved},
        {"gameadmin", Fault::Reserved},  // names have no blanks, so their words are written as one
        {"ADMINTEAM", Fault::Reserved},
        {"theadminteam", Fault::Reserved},
        {"xXAdminXx", Fault::Reserved},
        {"BadmintonAdmin", Fault::Reserved},
        {"게임운영자님", Fault::Reserved},
        {"Badminton", Fault::None},  // a reserved word inside another one
        {"BADMINTON7", Fault::None},
        {"MadMind", Fault::None},
        {"min", Fault::None},  // only a piece of a reserved name
        {"Admiral", Fault::None},
        {"Ada Lovelace", Fault::HasBlank},
        {"Ada?", Fault::Blocked},
        {"Ada/Eve", Fault::Blocked},
        {"unknown7", Fault::Blocked},
        {"document", Fault::Blocked},  // a blocked word inside a longer one
        {"Damn", Fault::Blocked},
        {"아다", Fault::None},
        {"小田ゆき", Fault::None},
        {"Đặng", Fault::None},
        {"ผู้เล่น", Fault::None},
        {"Ada♥", Fault::None},
        // What nobody would see, or as a box
        {"\u200B\u200B", Fault::Blocked},
        {"A\u200Bda", Fault::Blocked},
        {"\u3164", Fault::Blocked},
        {"\u0301\u0301", Fault::Blocked},
        {"Ada\n", Fault::Blocked},
        {"Ada\u00A0", Fault::Blocked},
        {"\u2800", Fault::Blocked},
        {"Ada🐒", Fault::Blocked},
        {"آدا", Fault::Blocked},
    };
    for (const Name& name : names) EXPECT_EQ(Dialog_nickname::FaultOf(name.text), name.fault) << name.text;
}

TEST_F(Nicknames, AreTakenAsTheyWereChecked) {
    Submit("Ada");
    engine::Scene::Get("dialog_nickname").Get<engine::InputField>("layout/inputbox").SetText("Ada?");
    ASSERT_TRUE(run.Until([] { return firebase::nickname == "Ada"; }));
    run.Pass(1);
    EXPECT_EQ(userData::Get_count_nickname_changed(), 1);
    EXPECT_TRUE(Dialog_nickname::isShow()) << "there are changes left";
}

TEST_F(Nicknames, CostNothingWhenTheyCouldNotBeStored) {
    const std::string before = firebase::nickname;
    engine::ServiceLine::FailNext("documents", 2);  // the question whether it is free, and the change
    Submit("Ada");
    run.Pass(2);
    EXPECT_EQ(firebase::nickname, before);
    EXPECT_EQ(userData::Get_count_nickname_changed(), 0);
    EXPECT_TRUE(run.Shows("dialog_nickname/layout/btns/btn_change")) << "the player can try again";
}

TEST_F(Nicknames, AreNotAskedForWhenThePlayerLeaves) {
    Dialog_nickname::Show();
    engine::Node& window = engine::Scene::Get("dialog_nickname");
    auto& line = window.Get<engine::InputField>("layout/inputbox");
    line.Focus();
    line.Unfocus();  // as a finger does on its way to the close button
    ASSERT_TRUE(Toast::ob);
    window.Get<engine::Button>("layout/btns/btn_close").Press();
    run.Pass(0.1f);
    EXPECT_FALSE(Toast::ob);
}

TEST_F(Nicknames, CanBeChangedFiveTimes) {
    for (int i = 0; i < 4; ++i) userData::Increase_count_nickname_changed();
    Submit("Ada");
    ASSERT_TRUE(run.Until([] { return !Dialog_nickname::isShow(); })) << "that was the last time";
    EXPECT_EQ(firebase::nickname, "Ada");
    Dialog_nickname::Show();
    EXPECT_FALSE(Dialog_nickname::isShow());
    EXPECT_TRUE(run.Shows("dialog_notice"));
}
