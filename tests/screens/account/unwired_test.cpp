// What stands ready although no window leads to it yet.

#include "account/GuestSession.h"
#include "account/login/Dialog_input.h"
#include "account/login/InputText.h"
#include "account/prompts/Gdpr.h"
#include "account/prompts/review.h"
#include "account/settings/Setting_hotkey.h"
#include "account/settings/Setting_screen.h"
#include "account/settings/Setting_v.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "backend/firebase.h"
#include "platform/preferences/Preferences.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

using namespace orvanthal;

using Unwired = GuestSession;

// The prompt for consent is asked with Has and not for a value, because a no must leave no key at
// all.
TEST_F(Unwired, PromptsKeepOnlyAYes) {
    engine::Node& screen = tool::MakeScreen_dialog("gdpr", "");
    screen.Get<Gdpr>().Init();
    run.Pass(0.1f);
    screen.Get<engine::Button>("layout/bottom/btn_disagree").Press();
    EXPECT_FALSE(engine::Preferences::Has("gdpr_isChecked"));
    screen.Get<engine::Button>("layout/bottom/btn_agree").Press();
    EXPECT_TRUE(engine::Preferences::Has("gdpr_isChecked"));

    review::Process();
    // The count is checked before another frame passes, while the window below is given time to
    // appear.
    EXPECT_EQ(userData::count_review(), 5);
    EXPECT_TRUE(run.Until([&] { return run.Shows("review"); }));
}

TEST_F(Unwired, DisplaySettingsFindTheirNodesAndTheirStore) {
    // These calls have no expectations of their own; they are here to run through the nodes that
    // they look up.
    Setting_hotkey::Pre();
    Setting_screen::SetUI_btns();
    Setting_screen::Hide_resolution();
    Setting_v::OnLoad();
    EXPECT_TRUE(Setting_screen::res().Contains(Setting_v::resType()));
    // Loading alone must not write anything; the key may only come with OnSave.
    EXPECT_FALSE(engine::Preferences::Has("setting_strings"));

    // The entry goes through the store and back. A saved "1" is read as the width maxWidth, not as
    // the text "1".
    Setting_v::strings.Set("resType", "1");
    Setting_v::OnSave();
    Setting_v::OnLoad();
    EXPECT_EQ(Setting_v::resType(), tool::StrF0(Setting_v::maxWidth));
}

TEST_F(Unwired, NicknameFieldTakesOneNameUncounted) {
    Dialog_input::Show_nickname({});
    engine::Node& form = v::trWindow().Get("dialog_input");
    EXPECT_EQ(form.Get<engine::Text>("layout/t_desc").GetText().find("##"), std::string::npos);

    // The form gets these nodes by hand, before InputText is added and starts to run.
    form.AddChild("btn_block");
    form.AddChild("desc").AddChild("t_leftsec");
    engine::Node& box = form.Get("layout/inputbox");
    box.Add<InputText>();
    run.Pass(0.1f);
    box.Get<engine::InputField>().Focus();
    // The name has 15 characters and only the first 12 may arrive, so "Towerkeeper2027" becomes
    // "Towerkeeper2".
    engine::Input::FeedText("Towerkeeper2027");
    engine::Input::FeedReturn();
    EXPECT_TRUE(run.Until([] { return firebase::nickname == "Towerkeeper2"; }));
    EXPECT_TRUE(form.Get("btn_block").IsActive());
    // This name must not be counted as a change of nickname.
    EXPECT_EQ(userData::Get_count_nickname_changed(), 0);
}
