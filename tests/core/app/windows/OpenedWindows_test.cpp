/*
 * Opens windows of the lobby and of a battle one by one, presses the back key and checks whether
 * the window's code has left states::openedWindows. The cases are tables of a code, a way to open
 * the window and the expected outcome, and Press works through them. Windows that want a decision,
 * such as the card draft or the coupon input, must stay.
 */
#include "app/windows/OpenedWindows.h"

#include "account/login/Dialog_input.h"
#include "account/settings/Setting.h"
#include "app/windows/Dialog_notice.h"
#include "battle/BattleTest.h"
#include "battle/windows/Dialog_infoSkills_ingame.h"
#include "battle/windows/Dialog_unitDetail_ingame.h"
#include "dialogs/filters/Dialog_sortingTower.h"
#include "dialogs/info/Dialog_infoLevel.h"
#include "dialogs/stones/Dialog_magicstones.h"
#include "lobby/Lobby.h"
#include "progress/post/Postbox.h"
#include "progress/quests/Quest.h"
#include "progress/rank/Rank.h"
#include "progress/rewards/Rewards.h"
#include "shop/Dialog_resetDailyShop.h"

namespace orvanthal {
namespace {

class BackKey : public BattleTest {
protected:
    // The code is what the window enters in the record, not the name of a node. Most windows
    // close, so closes needs to be given only for those that stay.
    struct Case {
        const char* code;
        std::function<void()> show;
        bool closes = true;
    };
    static void Press(const std::vector<Case>& cases) {
        for (const Case& each : cases) {
            // Windows of earlier cases may still stand, the ones that don't close above all. With
            // an empty record the back key is tried on the new window alone.
            states::openedWindows.Clear();
            each.show();
            // Some windows take a while to open, so frames run until the code is the latest in the
            // record. If it doesn't come, the assertion leaves Press and the remaining cases are
            // not tried.
            ASSERT_TRUE(GameRun::Until([&] { return states::openedWindows.Last() == each.code; }))
                << each.code;
            GameRun::Back();
            // A window that closes must be gone from the record and one that stays must still be
            // in it, so the two values have to differ.
            EXPECT_NE(states::openedWindows.Contains(each.code), each.closes) << each.code;
        }
    }
    // The questions are the same notice with the same buttons and differ in nothing but the code,
    // so it is the code that decides whether the back key closes them.
    static Case Question(const char* code, bool closes) {
        return {code, [=] { Dialog_notice::Show("", "", [] {}, nullptr, true, "", true, "left", code); },
                closes};
    }
    // The menu's name and the window's code can differ: "base" opens lobby_deck.
    static Case Screen(const char* code, const char* menu) {
        return {code, [=] { Lobby::Press_menu(menu); }};
    }
};

TEST_F(BackKey, ClosesWindowsAndLeavesThoseThatWantAnAnswer) {
    Press({{"DIALOG_SETTING", Setting::Show},
           {"DIALOG_INFOLEVEL", Dialog_infoLevel::Show},
           {"DIALOG_QUEST", Quest::Show},
           {"DIALOG_POST", Postbox::Show},
           {"rank", [] { Rank::Show("tiny"); }},
           {"DIALOG_RESETDAILYSHOP", Dialog_resetDailyShop::Show},
           {"DIALOG_MAGICSTONES", [] { Dialog_magicstones::Show(0, false); }},
           {"sortingTower", Dialog_sortingTower::Show},
           {"DIALOG_REWARDS", [] { Rewards::Show("quest"); }},
           Screen("dialog_map", "map"),
           Screen("lobby_deck", "base"),
           Screen("lobby_inventory", "inventory"),
           Screen("lobby_lifestone", "lifestone"),
           Screen("lobby_shop", "shop"),
           Question("DIALOG_QUIT", true),
           Question("submit_showRewarded", true),
           Question("submit_dismantleTower", false),
           Question("submit_giveup", false),
           {"dialog_input", [] { Dialog_input::Show_coupon({}); }, false}});
    // After all these presses the back key must not have taken away the lobby itself.
    EXPECT_TRUE(GameRun::Shows("window/lobby"));
}

TEST_F(BackKey, LeavesTheDraftAndTheSkillsOfABattle) {
    Press({{"dialog_cardSelect", [] { Begin(); }, false}});
    // The back key has left the draft open, so it is put away by hand before the windows of the
    // battle are tried.
    Battle_cardSelect::Hide();
    Press({{"DIALOG_UNIT_DETAIL_INGAME", [] { Dialog_unitDetail_ingame::Show(Owned(0)); }},
           {"dialog_infoSkills_ingame", Dialog_infoSkills_ingame::Show, false}});
}

}  // namespace
}  // namespace orvanthal
