/*
 * Shows one toast at a time and removes it again. Show clears the old one, asks CanShow, then
 * builds the new one and keeps it in ob, which Hide relies on.
 */
#include "app/windows/Toast.h"

#include "app/sound/Sound.h"
#include "app/state/Title.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/widgets/StaysInFront.h"
#include "platform/animation/Animator.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace orvanthal {

bool Toast::CanShow() {
    const bool isBattleInTheWay =
        states::isIngamePlay && !states::openedWindows.Contains("dialog_cardSelect");
    return !isBattleInTheWay && !Title::isShow();
}

void Toast::Show(const std::string& str, std::string_view type) {
    // Comes before the check, so an old toast goes even when the new one may not show.
    Hide();
    if (!CanShow()) return;
    ob = tool::MakeScreen_dialog("toast", "");
    ob->Add<StaysInFront>();  // a window that opens now must not hide it
    engine::Node& button = ob->Get("layout/btn");
    button.Get<engine::Button>().OnPress(Hide);
    tool::SetLabel(button.Get<engine::Text>("t"), str);
    ob->Get<engine::Animator>().Play("show");
    // Any other type keeps the colour of the template.
    if (type == "positive") button.Get<engine::Image>().SetColor(tool::get("toast_positive"));
    if (type == "negative") button.Get<engine::Image>().SetColor(tool::get("toast_negative"));
    Sound::Playsfx("toast");
}

void Toast::Hide() {
    if (!ob) return;
    tool::RemoveScreen(*ob, "");
    // Makes a second Hide, by a tap or by the next Show, do nothing.
    ob = nullptr;
}

}  // namespace orvanthal
