/*
 * Checks the lobby: which buttons it shows at which progress, what a press does, whether
 * everything fits on the screen in each device language, and when a notice pops up. A test changes
 * the player's data or the notice table, calls the function that redraws, and reads the outcome
 * back from the scene's nodes. Helpers turn rows of buttons into sets of names or into rectangles,
 * so that a whole row is compared at once. The data is static, so the order of the steps inside a
 * test matters.
 */
#include "lobby/Lobby.h"

#include <set>

#include "DeviceLanguages.h"
#include "account/GuestSession.h"
#include "account/settings/Setting.h"
#include "app/tool/v.h"
#include "backend/firebase.h"
#include "data/json.h"
#include "data/texts/json_notice.h"
#include "lobby/Lobby_account.h"
#include "lobby/Notice.h"
#include "lobby/backdrop/Lobby_field.h"
#include "platform/device/Device.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Sprite.h"
#include "platform/resources/Resources.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"

using namespace orvanthal;

namespace {

using Names = std::set<std::string>;

// Cuts the first four characters off each name, so "btn_notice" becomes "notice". A name shorter
// than four characters would make substr throw.
Names shownIn(const engine::Node& row) {
    Names names;
    for (const engine::Node* button : row.Children()) {
        if (button->IsActive()) names.insert(button->Name().substr(4));
    }
    return names;
}

// Everything unlocked, everything large.
void growOld() {
    userData::Set_cleared_stage_id("tiny", 149);
    userData::Set_player_levelId(59);
    userData::Increase_player_exp(599);
    userData::Set_count_watch_ad(3);
    for (const char* key : {"unlock_inventory", "unlock_deck", "unlock_lifestone"})
        userData::SetValue(key, 1);
    firebase::nickname = "WWWWWWWWWWWWWWWW";
    // The largest 32-bit int, which gives the counters ten digits to find room for.
    Resource::cache_resource.Set("GE", 2147483647);
    Resource::cache_resource.Set("DI", 2147483647);
    // Nobody waits for this task. HavePlaceForEverything lets time pass before it measures.
    Resource::SetUI_all().Detach();
    Lobby_account::SetUI();
    Lobby::SetUI();
}

// Hidden buttons are left out, since they take no place that another could collide with.
std::vector<engine::Rect> places(const engine::Node& row) {
    std::vector<engine::Rect> all;
    for (const engine::Node* button : row.Children()) {
        if (button->IsActive()) all.push_back(engine::ScreenRoot::PixelsOf(*button));
    }
    return all;
}

// Whatever can be pressed, and whatever tells something, has its own place on the screen.
void expectOwnPlaces(const std::string& shape) {
    std::vector<engine::Rect> all = places(Lobby::trLobbyLayoutBtns());
    for (const engine::Rect& place : places(v::trHud().Get("btns"))) all.push_back(place);
    for (const engine::Rect& place : places(v::trHud().Get("resource/layout"))) all.push_back(place);
    all.push_back(engine::ScreenRoot::PixelsOf(v::trHud().Get("top/btn_account")));
    all.push_back(engine::ScreenRoot::PixelsOf(engine::Scene::Get("lobby/layout/btns_main/btn_map")));
    const engine::Rect screen{{0, 0}, engine::Display::Size()};
    for (size_t i = 0; i < all.size(); ++i) {
        // The intersection equals the part itself only if the part lies wholly inside. One that
        // reaches from x = -5 to 95 is cut to 0 to 95 and fails.
        EXPECT_EQ(screen.Intersection(all[i]), all[i]) << shape << ": part " << i << " leaves the screen";
        for (size_t k = i + 1; k < all.size(); ++k) {
            // Neighbours may touch or overlap by up to one pixel. A common area of 40 by 0.5
            // passes, one of 2 by 2 doesn't.
            const engine::Vec2 common = all[i].Intersection(all[k]).Size();
            EXPECT_FALSE(common.x > 1 && common.y > 1) << shape << ": parts " << i << " and " << k;
        }
    }
}

Names highlighted() {
    Names names;
    for (const engine::Node* button : v::trHud().Get("btns").Children()) {
        if (button->Find("selector")->IsActive()) names.insert(button->Name().substr(4));
    }
    return names;
}

using LobbyMenu = GuestSession;

// The device speaks its language before the game starts.
struct SpeakingDevice : testing::WithParamInterface<DeviceLanguage> {
    SpeakingDevice() { GetParam().Set(); }
};
// Bases are built in the order in which they are listed, so the language is set before
// GuestSession's constructor runs. Swapping the two would set it too late.
class LobbyLanguages : public SpeakingDevice, public GuestSession {};

}  // namespace

TEST_F(LobbyMenu, GrowsWithTheStagesBehindThePlayer) {
    const Names always{"setting", "notice"};
    // Each row holds the last cleared stage and the features expected with it; -1 stands for a
    // player who has cleared none. The sets are compared whole, so a button that comes too early
    // fails as well as one that is missing.
    const std::pair<int, Names> cases[] = {
        {-1, {}},
        {0, {"quest"}},
        {1, {"quest", "post"}},
        {3, {"quest", "post", "pass"}},
        {4, {"quest", "post", "pass", "packageZandor"}},
        {6, {"quest", "post", "pass", "packageZandor", "chainPack"}},
        {8, {"quest", "post", "pass", "packageZandor", "chainPack", "routineEvent"}}};
    for (const auto& [stageId, features] : cases) {
        userData::Set_cleared_stage_id("tiny", stageId);
        Lobby::SetUI_menuBtns();
        Names expected = features;
        expected.insert(always.begin(), always.end());
        EXPECT_EQ(shownIn(Lobby::trLobbyLayoutBtns()), expected) << stageId;
        // Stage 1 still leaves the bar with the lobby alone; the next row, stage 3, has the shop
        // too.
        const Names bar = stageId > 1 ? Names{"lobby", "shop"} : Names{"lobby"};
        EXPECT_EQ(shownIn(v::trHud().Get("btns")), bar) << stageId;
    }
    // The last row of the loop proved that neither "base" nor "adStamp" is there at stage 8, so it
    // is these two values that bring them.
    userData::SetValue("unlock_deck", 1);
    userData::Set_count_watch_ad(1);
    Lobby::SetUI_menuBtns();
    EXPECT_TRUE(shownIn(v::trHud().Get("btns")).contains("base"));
    EXPECT_TRUE(shownIn(Lobby::trLobbyLayoutBtns()).contains("adStamp"));
}

TEST_F(LobbyMenu, InvitesToChooseANameUntilThePlayerHasOne) {
    const engine::Node& mark = v::trHud().Get("top/btn_account/icon_change");
    EXPECT_TRUE(mark.IsActive());
    firebase::nickname = "<b>Ada";
    Lobby::SetUI_btnNickname();
    Lobby_account::SetUI();
    EXPECT_FALSE(mark.IsActive());
}

TEST_F(LobbyMenu, OpensDialogsOnTopAndSwitchesScreens) {
    EXPECT_EQ(highlighted(), Names{"lobby"});
    Lobby::Press_menu("setting");
    EXPECT_TRUE(Setting::isShow());
    EXPECT_TRUE(run.Shows("window/lobby"));
    // A dialog lies over the lobby without replacing it: the window stays, but no button of the
    // bar is marked any more.
    EXPECT_EQ(highlighted(), Names{});

    Lobby::Press_menu("lobby");
    EXPECT_FALSE(Setting::isShow()) << "a switch closes it";
    EXPECT_EQ(highlighted(), Names{"lobby"});
    // Coming back to the lobby must not build a second field beside the first.
    EXPECT_EQ(v::trSystem().FindAll<Lobby_field>().size(), 1u);

    // Names are told apart by case, so the capital letter makes this one unknown.
    Lobby::Press_menu("Lobby");
    EXPECT_FALSE(run.Shows("window/lobby")) << "an unknown name only hides";
    EXPECT_TRUE(run.Shows("window/hud"));
}

// Each button either does something or looks as if it wouldn't.
TEST_F(LobbyMenu, HasNoButtonThatLies) {
    engine::Device::SetOpensForReal(false);
    growOld();
    userData::Add_conditionShopKey("stage_clear_tiny_0");  // its button shows only with an offer
    // Goes through hidden buttons too, and calls Press_menu directly, so that one which isn't
    // interactable is tried as well and has to stay without an answer.
    for (engine::Node* button : Lobby::trLobbyLayoutBtns().Children()) {
        // Taken anew for each button, because an opened address shows only as a change from the
        // one before.
        const std::string address = engine::Device::LastOpenedAddress();
        Lobby::Press_menu(button->Name().substr(4));
        const bool isAnswered =
            states::openedWindows.Count() > 0 || engine::Device::LastOpenedAddress() != address;
        EXPECT_EQ(isAnswered, button->Get<engine::Button>().IsInteractable()) << button->Name();
        EXPECT_TRUE(run.Shows("window/lobby")) << button->Name();
        // Goes back only if something opened. The press on "lobby" then gives the next button the
        // same start.
        if (states::openedWindows.Count() > 0) run.Back();
        Lobby::Press_menu("lobby");
    }
}

// A player who has everything, on a normal, a very tall and a wide screen.
TEST_P(LobbyLanguages, HavePlaceForEverything) {
    growOld();
    // growOld makes no offer, so this button is switched on by hand to take its place in the row.
    Lobby::trBtnConditionShop().SetActive(true);
    const std::tuple<const char*, int, int> shapes[] = {
        {"normal", 1080, 1920}, {"tall", 720, 1680}, {"wide", 1200, 1600}};
    for (const auto& [shape, width, height] : shapes) {
        engine::Display::SetSize(width, height);
        run.Pass(1);
        GameRun::TakePicture(std::string("lobby_") + GetParam().code + "_" + shape);
        expectOwnPlaces(shape);
        // One pixel smaller on each side: at 1080 by 1920 the land must cover 1, 1 to 1079, 1919,
        // so rounding at the very edge doesn't count as a gap.
        const engine::Rect screen{{1, 1}, engine::Display::Size() - engine::Vec2{1, 1}};
        const auto& camera = v::trCam_lifetower().Get<engine::Camera>();
        const engine::Rect land = v::trCam_lifetower().Get<engine::Sprite>("view/ground").Bounds();
        EXPECT_EQ(screen.Intersection({camera.WorldToScreen(land.min), camera.WorldToScreen(land.max)}),
                  screen)
            << shape << ": an edge of the land shows";
        for (const engine::Text* text : v::trCanvas().FindAllBelow<engine::Text>()) {
            if (!text->IsRunning()) continue;
            EXPECT_TRUE(text->Fits())
                << shape << ": " << text->Path() << " cuts off \"" << text->GetText() << "\"";
        }
    }
}

// Runs the test once for each language; languageCode supplies the ending of the test's name.
INSTANTIATE_TEST_SUITE_P(All, LobbyLanguages, allLanguages(), languageCode);

namespace {

// Takes rows separated by commas and wraps them into the array of a whole table. Table and ids are
// emptied first, or rows of an earlier call would remain; Check_new comes last because it has to
// see the new rows.
void publish(const std::string& notices) {
    json_notice::data = Table<NoticeRow>("notice");
    json_notice::ids.clear();
    json::ParsingJson("notice", R"({"notice": [)" + notices + "]}");
    Notice::Check_new();
}

}  // namespace

TEST_F(LobbyMenu, ANoticePopsUpOnlyForWhoHasNotRemovedIt) {
    for (const bool isRemoved : {true, false}) {
        // Each pass has its own id, since 50 stays removed after the first and couldn't pop up in
        // the second.
        const std::string id = isRemoved ? "50" : "51";
        publish(R"({"id": ")" + id + R"(", "date": "2027.1.1", "english": "Hi"})");
        Notice::Show();
        if (isRemoved) Notice::Remove_item(50);
        Notice::Hide();
        Notice::Show_lastone_atRest().Detach();
        GameRun::Pass(3);
        // Both sides are bools, so unequal means that the dialog shows exactly when the notice was
        // not removed.
        EXPECT_NE(GameRun::Shows("dialog_notice"), isRemoved);
    }
}

TEST_F(LobbyMenu, ANoticeThatCantBeShownLeavesNoMark) {
    const auto hasMark = [] { return Lobby::trLobbyLayoutBtns().Get("btn_notice/new").IsActive(); };
    // A proper notice first, so that the mark is really there and the next publish has to take it
    // away.
    publish(R"({"id": "50", "date": "2027.1.1", "english": "Hello"})");
    EXPECT_TRUE(hasMark());
    // The first row has no text, the second has a date that can't be read as one.
    publish(R"({"id": "50", "date": "2027.1.1"}, {"id": "51", "date": "soon", "english": "Hello"})");
    EXPECT_FALSE(hasMark());
    Notice::Show();
    EXPECT_TRUE(GameRun::Shows("dialog_noticeBoard/layout/t_empty"));
}
