/*
 * Puts up and takes down the one busy overlay, with isWaiting telling whether it is up. Both ways
 * of showing differ just in the animation they play.
 */
#include "app/windows/Waiting.h"

#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Dialog_system.h"
#include "platform/animation/Animator.h"
#include "platform/scene/Node.h"
#include "platform/ui/Text.h"

namespace orvanthal {
namespace {

void show(std::string_view state) {
    // A second call changes nothing, not even the animation. Calls aren't counted either: one Hide
    // ends them all.
    if (Waiting::isWaiting || states::isIngamePlay) return;
    if (Dialog_notice::IsFatalOpen() || Dialog_system::IsFatalOpen()) return;
    engine::Node& overlay = v::trUI_new().Get("waiting");
    tool::ShowLayout(overlay, "");
    overlay.Get<engine::Animator>().Play(state);
    // Clears whatever description was left in the overlay, which is reused and not made anew.
    overlay.Get<engine::Text>("t_desc").SetText("");
    Waiting::isWaiting = true;
}

}  // namespace

void Waiting::Show() { show("waiting"); }
void Waiting::Show_trans() { show("waiting_trans"); }

void Waiting::Hide() {
    if (!isWaiting) return;
    tool::HideLayout(v::trUI_new().Get("waiting"), "");
    isWaiting = false;
}

}  // namespace orvanthal
