/*
 * Show looks up the node if it has none yet, starts the fade and hands Hide to a timer. Hide
 * relies on the node that Show has found.
 */
#include "app/windows/Black.h"

#include "app/tool/tool.h"
#include "platform/animation/Animator.h"
#include "platform/scene/Scene.h"

namespace orvanthal {

void Black::Show() {
    if (!tr) tr = engine::Scene::Get("instanceUI_top").Get("black");
    tool::ShowLayout(*tr, "");
    tr->Get<engine::Animator>().Play("fade_full", true);
    tool::Timeback(3, true, Hide);
}

void Black::Hide() { tool::HideLayout(*tr, ""); }

}  // namespace orvanthal
