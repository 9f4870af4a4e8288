/*
 * Makes the window from its template unless one is open, and removes it under the same code.
 */
#include "app/Window.h"

#include "app/tool.h"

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
