/*
 * Runs the window that shows what Rewards has given. Show either opens it and sets up its labels,
 * or adds cells to the one already open; Press_close takes it down together with the queue. After
 * a battle it also decides when the result dialog is left: at once, or only on closing if that
 * dialog lies over the field. Closing leads on to the nickname offer, the tutorial hints and a
 * fresh lobby menu.
 */
#include "account/login/Dialog_nickname.h"
#include "app/config/config_limit.h"
#include "app/sound/Sound.h"
#include "app/state/Ingame.h"
#include "app/state/states.h"
#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Waiting.h"
#include "backend/firebase.h"
#include "data/json.h"
#include "lobby/Lobby.h"
#include "lobby/basecamp/Lobby_basecamp_part.h"
#include "lobby/map/Lobby_map.h"
#include "player/store/userData.h"
#include "progress/results/Dialog_result.h"
#include "progress/rewards/Rewards.h"
#include "progress/rewards/Rewards_battle.h"
#include "progress/rewards/Rewards_ui.h"
#include "progress/tutorial/Tutorial.h"
#include "shop/adverts/ads.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

const char* const advertButton = "layout/btns/btn_boxAd";

// The number comes from the same table as the boxes themselves. Whoever has bought the removal of
// adverts reads another text, without the advert icon.
void offerMoreBoxes(engine::Node& button) {
    const std::string boxes = tool::StrN(Rewards_battle::Get_moreBoxesCount(Dialog_result::mapType()));
    engine::Node& label = button.Get("t");
    auto& words = label.Get<engine::Text>();
    if (!iap::isPurchased_removead)
        return words.SetText(Filled(json::strUI(text::boxForAdvert), {{"##", boxes}}));
    words.SetText(Filled(json::strUI(text::moreBoxes), {{"{count}", boxes}}));
    button.Get("icon").SetActive(false);
    engine::Frame frame = label.GetFrame();
    frame.offsetMin.x = -frame.offsetMax.x;  // in the middle, now that there is no icon
    label.SetFrame(frame);
}

// Once, and only to a player who still has the name that was cut from the account's id.
void offerNickname() {
    if (userData::GetValue("isShow_nicknameChange") > 0) return;
    const std::string& name = firebase::nickname;
    // The test for an empty name is needed because an empty string is found in every id and would
    // always bring up the dialog. The flag below is set even when no dialog was shown, so this
    // check runs once per player.
    if (!name.empty() && firebase::uid().find(name) != std::string::npos) Dialog_nickname::Show();
    userData::SetValue("isShow_nicknameChange", 1);
}

// The tutorial takes the first topic that it can show, and drops the others.
void explainWhatIsNew() {
    using limit = config_limit;
    const int stages = Lobby_map::CountCleared("tiny");
    // The order is the priority, since the first topic that can be shown wins. Nothing here
    // remembers what was shown before: each closing offers all that are due. The level id counts
    // one below the level, so a minimum of 5 is met by id 4.
    const std::pair<int, bool> hints[]{
        {topic::inventory, userData::GetValue("unlock_inventory") > 0},
        {topic::firstStone, userData::GetValue("unlock_lifestone") > 0},
        {topic::seasonPass, stages >= limit::CLEARED_STAGE_MIN_FOR_SEASONPASS},
        {topic::specialStages, stages >= limit::CLEARED_STAGE_MIN_FOR_CHALLENGE_MAGICSTONE},
        {topic::newResearch, userData::GetValue("unlock_enhance") > 0},
        {topic::festival, stages >= limit::CLEARED_STAGE_MIN_FOR_FESTIVAL},
        {topic::endless, stages >= limit::CLEARED_STAGE_MIN_FOR_ENDLESS},
        {topic::bosses, userData::Get_player_levelId() + 1 >= limit::PLAYER_LEVEL_MIN_FOR_BOSS_STAGE},
    };
    for (const auto& [hint, isDue] : hints) {
        if (isDue) Tutorial::Show(hint);
    }
}

}  // namespace

void Rewards::Show(std::string_view from) {
    Waiting::Hide();
    const bool isAfterBattle = from == "battle_result";
    // True when the window has just opened. Otherwise it was open already: its titles stay as they
    // were, and only the new cells are added.
    if (window.Open(Press_close)) {
        SetUI(isAfterBattle);
        v::trSystem().GetOrAdd<Rewards_ui>().Init();
    } else {
        if (from == "battle_result_more_box") window.Get(advertButton).SetActive(false);
        v::trSystem().GetOrAdd<Rewards_ui>().Show_items().Detach();
    }
    // If the result dialog lies over the field, it stays for now, and Press_close leaves it
    // instead.
    if (isAfterBattle && !Dialog_result::isOverField()) Dialog_result::Leave();
    window.Root().SetAsLast();  // a window that gave more may have opened since
    Ingame::Set_1x();
    Sound::Playsfx("reward");
}

void Rewards::SetUI(bool isAfterBattle) {
    // Exactly one of the two titles below is active: the one for a cleared stage after a victory,
    // the plain one in all other cases.
    const bool isVictory = isAfterBattle && !Dialog_result::isDefeat();  // a lost endless run earns, too
    window.Button("layout/btn_close").OnPress(Press_close);
    window.Label("layout/btns/btn_close/t", text::ok);
    window.Label("layout/t_title", text::stageClear);
    window.Label("layout/t_reward", text::reward);
    window.Get("layout/t_title").SetActive(isVictory);
    window.Get("layout/t_reward").SetActive(!isVictory);
    window.Get(advertButton).SetActive(isAfterBattle);
    window.Button(advertButton).OnPress(Press_moreBoxAd);
    offerMoreBoxes(window.Get(advertButton));
}

void Rewards::Press_close() {
    if (window.IsOpen() && Dialog_result::isOverField()) Dialog_result::Leave();
    if (Rewards_ui* display = v::trSystem().Find<Rewards_ui>()) display->Destroy();
    // Drops only what was waiting to be shown; the rewards themselves were saved before they were
    // queued.
    que_forUI.clear();
    Hide();
}

void Rewards::Press_moreBoxAd() {
    if (!window.IsOpen()) return;
    // Hidden before the advert starts, so a second press can't ask for another one.
    window.Get(advertButton).SetActive(false);
    ads::Show_rewarded("clearBox");
}

// Does nothing when the window is closed already, so a repeated Press_close doesn't bring the
// offers and hints again.
void Rewards::Hide() {
    if (!window.IsOpen()) return;
    offerNickname();
    if (Lobby_basecamp_part::isShow()) Lobby_basecamp_part::SetUI();
    window.Close();
    explainWhatIsNew();
    // Needed for a first box, too: Rewards::Unlock opens the inventory for it without refreshing
    // the menu.
    Lobby::SetUI_menuBtns();
}

}  // namespace orvanthal
