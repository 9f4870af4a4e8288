/*
 * Builds, shows, hides and removes windows, and gives texts the font of the player's language.
 * Layouts and dialogs are entered in states::openedWindows under their name, and HideLayout and
 * RemoveScreen take them out by it, so both sides must use the same name. Show_window and
 * Hide_window leave that list alone. Texts with a fontFixer on their node keep their own font
 * throughout.
 */
#include <array>
#include <string>
#include <utility>

#include "app/sound/Sound.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/widgets/fontFixer.h"
#include "platform/drawing/Display.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Arrival.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

void setOffsets(engine::Node& tr, engine::Vec2 both) {
    tr.SetWorldPosition(v::zero);
    // A node without a frame has only its position, so it ends at zero whatever offsets were asked
    // for.
    if (!tr.HasFrame()) return;
    engine::Frame frame = tr.GetFrame();
    frame.offsetMin = frame.offsetMax = both;
    tr.SetFrame(frame);
}

bool hasOwnFont(const engine::Text& t) { return t.GetNode().Find<fontFixer>() != nullptr; }

}  // namespace

engine::Node& tool::MakeScreen_dialog(std::string_view template_, std::string_view layoutName,
                                      void (*close)()) {
    engine::Node& layer = v::trDialogs();
    layer.SetActive(true);
    engine::Node& window = engine::Templates::Make(template_, layer);
    window.SetScale(v::one);
    for (engine::Text* text : window.FindAllBelow<engine::Text>()) {
        // Fonts are set before ShowLayout starts the arrival, so the window first appears in the
        // right one.
        if (!hasOwnFont(*text)) text->SetFont(v::font());
    }
    ShowLayout(window, layoutName, close);
    return window;
}

void tool::RemoveScreen(engine::Node& ob, std::string_view layoutName) {
    // Listeners go before the node does, so no button can call into a window that is being
    // removed. Callers must not use the node afterwards.
    for (engine::Button* button : ob.FindAllBelow<engine::Button>()) button->RemoveListeners();
    ob.Destroy();
    states::openedWindows.Remove(layoutName);
}

void tool::ShowLayout(engine::Node& tr, std::string_view layoutName, void (*close)()) {
    setOffsets(tr, v::zero);
    tr.SetActive(true);
    engine::Arrival::Begin(tr);
    // A layout without a name is shown but not listed.
    if (!layoutName.empty()) states::openedWindows.Add(layoutName, close, tr);
}

void tool::HideLayout(engine::Node& tr, std::string_view layoutName) {
    // 200 screen widths to the left: -216000 on a screen 1080 wide.
    setOffsets(tr, {-200 * engine::Display::Size().x, 0});
    tr.SetActive(false);
    states::openedWindows.Remove(layoutName);
}

void tool::Show_window(engine::Node& tr) {
    tr.SetWorldPosition(v::zero);
    tr.SetActive(true);
    Sound::Playsfx("openWindow");
}

void tool::Hide_window(engine::Node& tr) {
    tr.SetActive(false);
    tr.SetWorldPosition(v::pos_hide);
    Sound::Playsfx("openWindow");
}

void tool::SetFontAll() {
    const engine::FontRef font = v::font();
    // Without system data the player's language isn't known yet. v::font() then falls back on the
    // device's language, while the line spacing is left as it is.
    const bool isLanguageKnown = !userData::data_sys.empty();
    for (engine::Text* text : v::trUI().FindAllBelow<engine::Text>()) {
        if (hasOwnFont(*text)) continue;
        text->SetFont(font);
        if (isLanguageKnown) Set_lineSpacing(*text);
    }
}

void tool::Set_lineSpacing(engine::Text& t) {
    const std::string language = userData::language();
    const bool isLow =
        language == "th" || language == "vn" || language == "ru" || language == "pt" || language == "es";
    t.SetLineSpacing(isLow ? 0.8f : language == "kr" ? 1.1f : 1.0f);
}

void tool::SetLabel(engine::Text& t, std::string str) {
    t.SetText(std::move(str));
    if (!hasOwnFont(t)) t.SetFont(v::font());
}

void tool::InitObjInParent(engine::Node& objChild, engine::Node& trParent) {
    // The scale is set under the new parent, so it is 1 there whatever it was before.
    objChild.SetParent(trParent);
    objChild.SetScale(v::one);
    objChild.SetActive(true);
}

}  // namespace orvanthal
