/*
 * Runs the special tab of the stage map: which special map is open, whether it can be played, and
 * how its page looks. Each page has a row in specialMaps with what sets it apart, and chosenMap
 * finds the row for the methods below. A challenge's stage is drawn by chance once and kept in
 * prefs until it is forgotten. A time stamp under the map's type marks its rest, which LeftTimer
 * counts down and Press_unlock ends for gems.
 */
#include "lobby/map/Lobby_map_special.h"

#include <algorithm>

#include "app/config/config_cooltime.h"
#include "app/config/config_limit.h"
#include "app/config/config_price.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/refusals.h"
#include "app/windows/Toast.h"
#include "data/battle/json_wave.h"
#include "lobby/map/Lobby_map.h"
#include "platform/random/Random.h"
#include "platform/scene/Node.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/clock/LeftTimer.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/persistence/prefs.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/rewards/Claim.h"
#include "progress/rewards/Rewards_battle.h"

namespace orvanthal {
namespace {

// The type is also the key of the rest's stamp and the beginning of the key in prefs, so renaming
// one would lose what players have stored.
struct SpecialMap {
    std::string_view type;
    const char* picture;
    TextId name;
    TextId desc;
    int stagesNeeded;      // normal ones, cleared
    // Null means no rest, so it has to be tested before it is called.
    int (*restSeconds)();  // after a clear; the endless map never rests
    int gemsToEndRest;
    const char* prize;  // the box that comes for sure
};

// The order is that of the pages, as selected_map_id indexes this table. A row too many wouldn't
// compile, but a missing one would leave an empty page at the end.
constexpr SpecialMap specialMaps[Lobby_map_special::pageCount] = {
    {"infinite", "new/icon/map/special_infinite", text::endless, text::endlessDesc,
     config_limit::CLEARED_STAGE_MIN_FOR_ENDLESS, nullptr, 0, nullptr},
    {"challenge_magicstone", "new/icon/map/special_magicstone", text::magicStone,
     text::magicStoneChallengeDesc, config_limit::CLEARED_STAGE_MIN_FOR_CHALLENGE_MAGICSTONE,
     config_cooltime::challenge_magicstone, config_price::challenge_magicstone_gem,
     "new/icon/resource/box_magicstone"},
    {"challenge_part", "new/icon/map/special_part", text::challengePart, text::partChallengeDesc,
     config_limit::CLEARED_STAGE_MIN_FOR_CHALLENGE_PART, config_cooltime::challenge_part,
     config_price::challenge_part_gem, "new/icon/resource/box_part"},
    {"challenge_tower", "new/icon/map/special_tower", text::challengeTower, text::towerChallengeDesc,
     config_limit::CLEARED_STAGE_MIN_FOR_CHALLENGE_TOWER, config_cooltime::challenge_tower,
     config_price::challenge_tower_gem, "new/icon/resource/box_unit"},
    {"challenge_artifact", "new/icon/map/special_artifact", text::challengeArtifact,
     text::artifactChallengeDesc, config_limit::CLEARED_STAGE_MIN_FOR_CHALLENGE_ARTIFACT,
     config_cooltime::challenge_artifact, config_price::challenge_artifact_gem,
     "new/icon/resource/box_artifact"},
};

// The special map that the stage map has chosen; while it has chosen none, that of the page.
const SpecialMap& chosenMap() {
    // On the normal and boss tabs no type matches, and the row of the page last turned to is used.
    const SpecialMap* map = std::ranges::find(specialMaps, Lobby_map::selected_map_type, &SpecialMap::type);
    return map != std::end(specialMaps) ? *map : specialMaps[Lobby_map_special::selected_map_id];
}

bool isUnlocked(const SpecialMap& map) { return Lobby_map::CountCleared("tiny") >= map.stagesNeeded; }

// One of the last few stages that the player has cleared; later, any from the fifteenth on.
int drawChallengeStage() {
    const int cleared = userData::Get_cleared_stage_id("tiny");
    // With 3 as the highest cleared id the bounds are 0 and 3, with 10 they are 5 and 10, and with
    // 30 they are 14 and 30.
    return engine::Random::Whole(cleared >= 14 ? 14 : std::max(cleared - 5, 0), cleared);
}

std::string keptStage(std::string_view map_type) { return std::string(map_type) + "_selected_stage_id"; }

}  // namespace

std::string Lobby_map_special::selected_map_type() { return std::string(specialMaps[selected_map_id].type); }

bool Lobby_map_special::IsChallenge() { return Stage{Lobby_map::selected_map_type}.isChallenge(); }

// In spite of the name, a challenge that already has a stage gets the same one back, so turning
// pages or opening the window again doesn't draw another.
int Lobby_map_special::MakeNew_selected_stage_id() {
    // The endless map stores nothing, and Lobby_map::selected_stageId gives 0 for it whatever is
    // drawn here.
    if (!chosenMap().restSeconds) return drawChallengeStage();
    const std::string key = keptStage(chosenMap().type);
    if (const auto kept = prefs::Get_data<int>(key)) return *kept;
    const int drawn = drawChallengeStage();
    prefs::Set_data(key, "int", drawn);
    return drawn;
}

// The next MakeNew_selected_stage_id for this map then draws a new stage.
void Lobby_map_special::Forget_stage(std::string_view map_type) { prefs::Del(keptStage(map_type)); }

void Lobby_map_special::Forget_stages() {
    for (const SpecialMap& map : specialMaps) Forget_stage(map.type);
}

void Lobby_map_special::TurnTo(int page) {
    // Pages don't wrap around: -1 stays on the first page and pageCount on the last.
    selected_map_id = std::clamp(page, 0, pageCount - 1);
    // Set before the drawing, because chosenMap and IsChallenge read it. Just the dots and the
    // text are drawn here; the thumb, reward and record belong to Lobby_map::SetUI_stageMap.
    Lobby_map::selected_map_type = selected_map_type();
    Lobby_map::SetUI_page();
    SetUI_desc();
}

std::string Lobby_map_special::Get_refusal() {
    const SpecialMap& map = chosenMap();
    // Missing stages are named first, even if the map has a rest running as well.
    if (!isUnlocked(map)) return refusals::NeedsStages(map.stagesNeeded);
    // The null test guards the call, as the endless map has no restSeconds.
    const bool isResting = map.restSeconds && !TimeManager_stamp::isFinish(map.type, map.restSeconds());
    return isResting ? json::strUI(text::challengeRests) : "";
}

engine::Task<> Lobby_map_special::Press_unlock() {
    // A second press while the first still waits for the wallet or the claim ends below without
    // paying again.
    const OneAtATime run{isUnlocking};
    const SpecialMap& map = chosenMap();  // the page may turn meanwhile
    // The cover stays for a moment when the rest has ended by itself.
    if (!run || !map.restSeconds || TimeManager_stamp::isFinish(map.type, map.restSeconds())) co_return;
    const int gems = co_await Resource::getValue("gem");
    // Tells the player before a claim is even begun; the price itself is handed to the claim.
    if (gems < map.gemsToEndRest) co_return Toast::Show(refusals::NotEnough(text::gems), "negative");
    Claim claim{"unlock_map_special", {}, Payment::Price("gem", map.gemsToEndRest)};
    // Moved back, not erased: the countdown would write a missing stamp anew, which nobody could take back.
    claim.mark = [&map] {
        // With a rest of 3600 seconds the stamp lies 3600 seconds back, so the rest counts as
        // finished at once.
        TimeManager_stamp::Check(map.type, -map.restSeconds());
        return true;
    };
    co_await Claim::Run(claim);
    // Draws whichever page is open by now, which may not be the one that was paid for.
    Lobby_map::SetUI_thumb();
}

// ---- Drawing

void Lobby_map_special::SetUI_thumb() {
    const SpecialMap& map = chosenMap();
    engine::Node& thumb = Lobby_map::trThumb("special");
    thumb.Get<engine::Text>("t_stage").SetText(json::strUI(map.name));
    thumb.Get<engine::Image>().SetPicture(map.picture);

    // The timer of the page before would otherwise go on writing into the same text beside the new
    // one.
    StopCountdown();
    // A stamp is enough here, even one whose rest is over; the timer below sorts that out.
    const bool mayRest = isUnlocked(map) && map.restSeconds && TimeManager_stamp::isKey(map.type);
    // The cover serves both a rest and missing stages. Only the latter bring a text, since the
    // timer writes the countdown into that same node.
    SetUI_thumb_lock(mayRest || !isUnlocked(map),
                     isUnlocked(map) ? "" : refusals::NeedsStages(map.stagesNeeded));
    SetUI_btn_refresh_special(mayRest, tool::StrN(map.gemsToEndRest));
    if (!mayRest) return;
    // The timer lifts the cover when the rest is over, at once if it is already.
    thumb.Get("lock").Add<LeftTimer>().Init(thumb.Get<engine::Text>("lock/t"), std::string(map.type),
                                            map.restSeconds());
}

void Lobby_map_special::StopCountdown() {
    // Find gives null when no countdown runs, so this may be called at any time.
    if (auto* timer = Lobby_map::trThumb("special").Get("lock").Find<LeftTimer>()) timer->Destroy();
}

void Lobby_map_special::SetUI_thumb_lock(bool isShow, const std::string& desc) {
    engine::Node& lock = Lobby_map::trThumb("special").Get("lock");
    lock.SetActive(isShow);
    // The icon goes with a text, so it shows for missing stages and not for a rest.
    lock.Get("icon").SetActive(!desc.empty());
    lock.Get<engine::Text>("t").SetText(desc);
}

void Lobby_map_special::SetUI_btn_refresh_special(bool isShow, const std::string& str_price_gem) {
    engine::Node& button = Lobby_map::trThumb("special").Get("lock/btn_refresh");
    button.SetActive(isShow);
    button.Get<engine::Text>("t").SetText(json::strUI(text::refresh));
    button.Get<engine::Text>("t_price").SetText(str_price_gem);
}

void Lobby_map_special::SetUI_desc() {
    const std::string& desc = json::strUI(chosenMap().desc);
    if (IsChallenge()) {
        const int boxes = Rewards_battle::Get_prizeCount(chosenMap().type);
        return Lobby_map::SetUI_desc(Filled(desc, {{"{count}", tool::StrN(boxes)}}), "");
    }
    // The endless map has a single stage, 0, whose last wave is the one to hold out to.
    const std::string lastWave = tool::StrN(json_wave::wave_max(chosenMap().type, 0));
    // endlessStep is in seconds and the text in minutes; 300 would read as 5.
    Lobby_map::SetUI_desc(Filled(desc, {{"{min}", tool::StrN(Rewards_battle::endlessStep / 60)}}),
                          Filled(json::strUI(text::holdOutToWave), {{"{count}", lastWave}}));
}

void Lobby_map_special::SetUI_record() {
    engine::Node& thumb = Lobby_map::trThumb("special");
    for (const char* name : {"record_plate", "t_record_label", "t_record"})
        thumb.Get(name).SetActive(!IsChallenge());
    // Read for challenges as well, but its labels are hidden there. A record of 0 counts as none.
    const int record = userData::Get_record("infinite");
    thumb.Get<engine::Text>("t_record_label").SetText(json::strUI(text::best));
    thumb.Get<engine::Text>("t_record")
        .SetText(record > 0 ? tool::TimeString(record, "SEC") : json::strUI(text::noRecordYet));
}

void Lobby_map_special::SetUI_reward() {
    if (IsChallenge()) {
        MakeNew_selected_stage_id();  // the stage is settled by the first look at its page
        return Lobby_map::SetUI_mission(json::strUI(text::stageClear),
                                        tool::StrN(Rewards_battle::Get_prizeCount(chosenMap().type)), false,
                                        chosenMap().prize);
    }
    // The endless map has a gift every few minutes; the next one is the goal.
    const int minutes = Rewards_battle::Get_endlessGoal() / 60;
    // The goal equals one step until the first gift is reached. With steps of 5 minutes, a goal of
    // 5 shows "current" and a goal of 10 shows "next".
    const bool isFirst = minutes == Rewards_battle::endlessStep / 60;
    engine::Node& mission = Lobby_map::tr().Get("layout/info_reward_time/mission");
    mission.Get("current").SetActive(isFirst);
    mission.Get("next").SetActive(!isFirst);
    mission.Get<engine::Text>(isFirst ? "current/t_min" : "next/t_min")
        .SetText(Filled(json::strUI(text::minutesLong), {{"{min}", tool::StrN(minutes)}}));
}

void Lobby_map_special::SetUI_btnPage() {
    engine::Node& thumb = Lobby_map::trThumb("special");
    // These buttons turn pages, not stages, so they depend on the page alone; a locked or resting
    // map can still be looked at.
    thumb.Get("btn_previous").SetActive(selected_map_id > 0);
    thumb.Get("btn_next").SetActive(selected_map_id < pageCount - 1);
}

}  // namespace orvanthal
