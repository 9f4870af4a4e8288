#pragma once

#include "platform/base/Vec2.h"
#include "platform/scene/Component.h"

namespace engine {

// Arranges the active children of its node in a row, a column or a grid, in their order. In templates:
// <LayoutGroup kind="vertical|horizontal|grid" spacing="12 12" padding="16 16 16 16" align="start|center|end"
//              cell="160 160" fitWidth="false" fitHeight="true" stretch="false"/>
// "cell" is the size of the grid's cells, "fit…" lets the node follow its children's size, "stretch"
// gives the children the full width of a column (or height of a row).
class LayoutGroup final : public Component {
public:
    void SetSpacing(Vec2 spacing);
    // Arranges at once; otherwise it happens before the next picture.
    void Arrange();

    void Read(const Attributes& attributes) override;
};

}  // namespace engine
