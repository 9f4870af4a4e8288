/*
 * Creates the window's node on opening and has it removed, with the same code, on closing.
 */
#include "app/windows/Window.h"

#include "app/tool/tool.h"

namespace orvanthal {

bool Window::Open() {
    if (IsOpen()) return false;
    node = tool::MakeScreen_dialog(template_, code);
    return true;
}

void Window::Close() {
    if (IsOpen()) tool::RemoveScreen(*node, code);
}

}  // namespace orvanthal
