/*
 * Brings a signed-in player into the game. The first time, Prepare sets up shop, adverts and
 * telemetry, and Begin adds Ingame, whose Pre loads the game data. When Ingame exists already, the
 * player is changed within the running game instead.
 */
#include "account/settings/Setting.h"
#include "app/state/Ingame.h"
#include "app/state/Region.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Dialog_notice.h"
#include "backend/documents/firebase_store_accountDuplicate.h"
#include "backend/firebase.h"
#include "backend/telemetry/anal.h"
#include "data/json.h"
#include "platform/scene/Node.h"
#include "platform/tasks/Waits.h"
#include "shop/adverts/ads.h"
#include "shop/store/iap.h"

namespace orvanthal {

engine::Task<> states::Set_logined() {
    // Runs beside the entry and doesn't hold it up. Both are detached, so whoever awaits
    // Set_logined can't count on loaded data.
    Check_session().Detach();
    // After a restore that did not get through, the lobby stands already.
    auto entry = v::trSystem().Find<Ingame>() ? Ingame::ChangePlayer() : Prepare();
    entry.Detach();
    co_return;
}

// A session that is no longer ours gives way here already; callers may ignore the result.
engine::Task<bool> states::Check_session() {
    const bool isOurs = co_await firebase_store_accountDuplicate::IsCurrentSessionValid();
    if (!isOurs) firebase_store_accountDuplicate::GiveWay();
    co_return isOurs;
}

engine::Task<> states::Prepare() {
    tool::tshow("!PREPARE DATA.");
    iap::Pre();
    co_await engine::NextFrame();
    co_await engine::NextFrame();
    ads::Pre();
    anal::Init();
    anal::Track_end_plugin();
    co_await engine::NextFrame();
    tool::SetFontAll();
    Setting::CheckLabelTest();
    co_await engine::NextFrame();
    Begin();
}

void states::Begin() {
    tool::tshow("!STATES BEGIN.");
    v::trIngame().SetWorldPosition(v::zero);
    // The title's restart comes through here as well, and a second Ingame would load and count
    // everything twice.
    if (v::trSystem().Find<Ingame>()) return;  // shown again over a running game
    v::trSystem().Add<Ingame>().Pre().Detach();
}

void states::Check_region() {
    regionId = Region::GetIdRegionCode_current();
    serverId = Region::GetServerCode_current();
}

}  // namespace orvanthal
