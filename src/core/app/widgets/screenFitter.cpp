/*
 * Chooses the pivot by comparing the content's width with that of the UI; equal widths count as
 * short.
 */
#include "app/widgets/screenFitter.h"

#include "app/tool/v.h"
#include "platform/scene/Node.h"

namespace orvanthal {

void screenFitter::Set_contentPivot(engine::Node& trContent) {
    if (v::trUI().Size().x < trContent.Size().x) {
        Set_pivotLeft(trContent);
    } else {
        Set_pivotCenter(trContent);
    }
}

// The 1 holds the upper edge in place in both cases.
void screenFitter::Set_pivotCenter(engine::Node& tr) { tr.SetPivot({0.5f, 1}); }
void screenFitter::Set_pivotLeft(engine::Node& tr) { tr.SetPivot({0, 1}); }

}  // namespace orvanthal
