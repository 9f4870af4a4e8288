/*
 * Opens a window from its template, binds its closing buttons, and removes it again, with a hold
 * on the battle's speed in between.
 */
#include "app/windows/Window.h"

#include "app/state/states.h"
#include "app/tool/tool.h"
#include "data/json.h"

namespace orvanthal {

bool Window::Open(void (*close)(), void (*closeByKey)()) {
    if (IsOpen()) return false;
    node = tool::MakeScreen_dialog(template_, code, closeByKey);
    for (const char* path : {"btn_close", "layout/btns/btn_close"}) {
        // Templates may lack either part, hence the search before binding.
        if (close && Find(path)) Button(path).OnPress(close);
    }
    if (states::isIngamePlay && inBattle == InBattle::Slows) hold.Slow();
    return true;
}

void Window::Close() {
    if (!IsOpen()) return;
    tool::RemoveScreen(*node, code);
    // Also runs when Open never slowed a battle.
    hold.End();
}

void Window::Label(std::string_view path, TextId id) const { Text(path).SetText(json::strUI(id)); }

}  // namespace orvanthal
