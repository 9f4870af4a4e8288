/*
 * Does its work once, on awake, and then removes itself.
 */
#include "app/widgets/Init_hideLayout.h"

#include "app/tool/tool.h"

namespace orvanthal {

void Init_hideLayout::awake() {
    tool::HideLayout(GetNode(), "");
    Destroy();
}

}  // namespace orvanthal
