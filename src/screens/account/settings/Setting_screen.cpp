/*
 * Switches the game to a window, sizes it by the width chosen in Setting_v, and colours the two
 * mode buttons to match. The display and the flag in userData are separate, so a change of mode
 * has to set both; the buttons are painted from the flag alone and must be repainted after it
 * changes.
 */
#include "account/settings/Setting_screen.h"

#include <string>

#include "account/settings/Setting.h"
#include "account/settings/Setting_v.h"
#include "app/sound/Sound.h"
#include "app/tool/Rgb.h"
#include "app/tool/tool.h"
#include "platform/drawing/Display.h"
#include "platform/ui/Image.h"
#include "player/store/userData.h"

namespace orvanthal {

// The keys are widths as text, in the same form as resType, so the saved choice finds its size
// directly.
const engine::OrderedMap<engine::Vec2>& Setting_screen::res() {
    static const engine::OrderedMap<engine::Vec2> sizes{{"3840", {3840, 2560}},
                                                        {"2560", {2560, 1440}},
                                                        {"1920", {1920, 1080}},
                                                        {"1280", {1280, 720}},
                                                        {"1024", {1024, 576}}};
    return sizes;
}

void Setting_screen::Toggle_vSync() {
    userData::Set_isVsync(!userData::isVsync());
    // Reads the flag back after the flip, so the message shows the new state.
    tool::tshow(std::string("V-Sync : ") + (userData::isVsync() ? "True" : "False"));
}

void Setting_screen::Set_windowed() {
    Sound::Playsfx("click");
    SetScreen_window();
}

void Setting_screen::Set_full() { Sound::Playsfx("click"); }

// A screen of an unusual width keeps its size.
void Setting_screen::SetScreen_window() {
    engine::Display::SetFullScreen(false);
    userData::Set_isFullScreen(false);
    // Find gives null for a width without an entry: "1920" sets 1920 by 1080, while "1366" skips
    // the call.
    if (const engine::Vec2* size = res().Find(Setting_v::resType()))
        engine::Display::SetSize(static_cast<int>(size->x), static_cast<int>(size->y));
    SetUI_btns();
}

void Setting_screen::SetUI_btns() {
    const auto paint = [](const char* button, bool isChosen) {
        Setting::trContent().Get<engine::Image>(button).SetColor(isChosen ? Rgb(255, 170, 0)
                                                                          : Rgb(218, 221, 217));
    };
    // Both calls use the same flag, one of them negated, so exactly one button is orange and the
    // other grey.
    paint("screen/btns/btn_fullScreen", userData::isFullScreen());
    paint("screen/btns/btn_windowed", !userData::isFullScreen());
}

void Setting_screen::Hide_resolution() { Setting::trContent().Get("screen/resolution").SetActive(false); }

}  // namespace orvanthal
