#pragma once

#include <functional>
#include <string>

#include "app/windows/Window.h"
#include "data/battle/Stage.h"
#include "platform/tasks/Task.h"
#include "progress/rewards/Claim.h"

namespace orvanthal {

// The end of a battle: books the outcome and gives what was earned. The rewards dialog is then the result
// that the player sees; this class's own window is for a defeat that earns nothing.
class Dialog_result {
public:
    // `type` is "clear" or "defeat". A defeat is judged before Show returns, by the record that stood before
    // the battle.
    static engine::Task<> Show(const Stage& stage, std::string type, int record_sec);
    // A battle has ended, and its field stays behind the result. For so many seconds the player looks at how
    // it ended; until the result opens, nothing can be pressed.
    static void Announce(float seconds);
    static engine::Task<> OpenWhenSeen(std::function<void()> open);
    static void Forget_field();
    static bool isOverField() { return hasField; }
    static void Leave();                          // from the field, or from nowhere, to the stage map
    static inline void (*Clear_field)() = [] {};  // see ScreensToBattle

    static bool isShow() { return window.IsOpen(); }
    static bool isGiving() { return isClaiming || curtain.IsOpen(); }  // the result is about to open
    static bool isDefeat() { return result == "defeat"; }              // how the last battle ended
    static const std::string& mapType() { return map; }                // and what kind it was: "boss"
    // What the player may learn from a defeat: which enemy got through, and the tower points that were left.
    static inline int intruder_id = -1;
    static inline int pointsLeft = 0;
    // A battle of the last run whose rewards come only now.
    static void Recall(std::string map_type, std::string type);
    static void Press_close();
    static void Get_boxMore();  // the advert after a battle was watched

private:
    static engine::Task<> Set_clear(Stage stage, int record_sec);
    static engine::Task<> Set_defeat(Stage stage, int record_new);
    static engine::Task<bool> Set_rewards(Claim claim, Stage stage);  // whether they were given
    static void SetUI_label_defeat(const Stage& stage);
    static std::string Reason(const Stage& stage);  // of a defeat
    static void SetUI();
    static engine::Task<> Hide();

    // Each points a beginner to something that would have helped, and tells whether it did.
    static bool Check_didTutorialMagicstone();
    static bool Check_didTutorialPart();
    static engine::Task<bool> Check_didTutorialSlotLevelup();

    static inline Window window{"dialog_result", ""};
    static inline Window curtain{"dialog_curtain", "BATTLE_END"};
    static inline double seenAt = 0;  // real time
    static inline bool hasField = false;
    static inline engine::Ref<engine::Node> templateItem;
    static inline Reward_records rewards;
    static inline std::string map;
    static inline std::string result;
    static inline bool isClaiming = false;

public:
    // --- Nothing in the game calls these. ---

    // The window can show a victory and its rewards as well; no battle ends that way today.
    static void SetUI_label_clear();
    static void SetUI_rewards();
    static void Press_boxAd();
    static bool Check_didTowerLevelup() { return false; }
};

}  // namespace orvanthal
