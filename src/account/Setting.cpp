/*
 * Fits the canvas to the shape of the display, and shows a label with version and cheat state that
 * is destroyed in a live build.
 */
#include "account/Setting.h"

#include <algorithm>
#include <string>

#include "app/config_system.h"
#include "app/tool.h"
#include "app/v.h"
#include "platform/device/Device.h"
#include "platform/drawing/Display.h"
#include "platform/scene/Node.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/Text.h"

namespace orvanthal {

void Setting::SetUI_resolution() {
    const engine::Vec2 screen = engine::Display::Size();
    // Stays at 1 up to a height of 2.1 widths and falls for longer displays: 1080 x 1920 gives
    // 1.11, cut to 1, and 1080 x 2400 gives 1.7 - 0.74 = 0.96.
    v::trCanvas().Get<engine::ScreenRoot>().SetMatch(std::min(1.0f, 1.7f - screen.y / screen.x / 3));
}

void Setting::CheckLabelTest() {
    engine::Node* label = v::trUI().Find("server");
    if (!label) return;
    if (config_system::isLive()) {
        label->Destroy();
        return;
    }
    label->SetActive(true);
    label->Get("bg").SetActive(true);
    label->Get<engine::Image>("bg").SetColor(v::color_black.WithAlpha(0.5882353f));
    const std::string flag = config_system::isCheat() ? "True" : "False";
    label->Get<engine::Text>("bg/t").SetText(
        tool::Set_red("TEST " + engine::Device::AppVersion() + "\nCHEAT : " + flag));
}

}  // namespace orvanthal
