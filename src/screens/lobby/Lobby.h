#pragma once

#include <string>

#include "platform/scene/Node.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

class Lobby_field;

// What the player sees between battles: the lobby screen with its row of features, the bar of five screens
// at the bottom, and the way from every button to what it opens.
class Lobby {
public:
    static engine::Task<> Begin();          // behind the title, once a run
    static engine::Task<> Begin_restart();  // when the title was shown again
    static engine::Task<> Give_owed();      // what the last run didn't come to give

    static void Show();
    static void Hide();
    static void Show_hud();
    static void Hide_hud();

    // Opens a dialog on top of the lobby, or switches the screen ("shop", "lobby"). An unknown name hides
    // all screens.
    static void Press_menu(const std::string& name);
    static void Press_home() { Press_menu("lobby"); }  // from another screen, as the back key does

    static void SetUI();
    static void Set_menu_selector(const std::string& name);
    static void SetUI_menuBtns();     // shows what the player has unlocked
    static void SetUI_btnNickname();  // the mark that invites to choose a name

    static engine::Node& trLobbyLayoutBtns();  // the row of features; each sets its own badge there
    static engine::Node& trBtnConditionShop();

    static inline engine::Ref<Lobby_field> lobby_field;  // from the first Show on

private:
    static void Prepare();
    static void Refresh();
    static void Check_new();
    static engine::Node& trLobby();
};

}  // namespace orvanthal
