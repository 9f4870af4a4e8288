#pragma once

#include <string>
#include <string_view>

#include "app/state/PerPlayer.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The special tab of the stage map, a map a page: the endless one, then four challenges. A challenge is
// played on a normal stage that chance picks, and rests after a clear, unless the player pays gems.
class Lobby_map_special {
public:
    static constexpr int pageCount = 5;
    static inline PerPlayer<int> selected_map_id = 0;  // the page
    static std::string selected_map_type();            // of that page
    static bool IsChallenge();                         // whether the stage map has chosen one

    // A challenge's stage: drawn when it is first asked for, and kept on this device until it is cleared.
    static int selected_stage_id() { return MakeNew_selected_stage_id(); }
    static int MakeNew_selected_stage_id();
    static void Forget_stage(std::string_view map_type);
    static void Forget_stages();  // they were another player's
    static void Set_stagePrevious() { TurnTo(selected_map_id - 1); }
    static void Set_stageNext() { TurnTo(selected_map_id + 1); }

    static std::string Get_refusal();      // why the map can't be played now; empty when it can
    static engine::Task<> Press_unlock();  // ends the rest for gems

    static void SetUI_thumb();
    static void SetUI_desc();
    static void SetUI_reward();
    static void SetUI_record();
    static void SetUI_btnPage();
    static void StopCountdown();

private:
    static void TurnTo(int page);
    static void SetUI_thumb_lock(bool isShow, const std::string& desc);
    static void SetUI_btn_refresh_special(bool isShow, const std::string& str_price_gem);

    static inline bool isUnlocking = false;
};

}  // namespace orvanthal
