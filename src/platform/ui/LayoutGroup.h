#pragma once

#include <span>
#include <vector>

#include "platform/base/Rect.h"
#include "platform/base/Vec2.h"
#include "platform/drawing/Picture.h"
#include "platform/scene/Component.h"

namespace engine {

// Arranges the active children of its node in a row, a column or a grid, in their order. In templates:
// <LayoutGroup kind="vertical|horizontal|grid" spacing="12 12" padding="16 16 16 16" align="start|center|end"
//              cell="160 160" fitWidth="false" fitHeight="true" stretch="false"/>
// "padding" is left, top, right, bottom; "align" tells where the children stand along their row or column
// (those of a grid: across it); "cell" is the size of the grid's cells, "fit…" lets the node follow its
// children's size, "stretch" gives the children the full width of a column (or height of a row). A text in
// a column is as high as its wrapped words, in a row as wide as its words.
class LayoutGroup final : public Component {
public:
    // Arranges at once; otherwise it happens before the next picture.
    void Arrange();
    // Those of the arranged children that reach into a part of the node's rectangle. What stands out from a
    // child's edge, like a badge, is allowed for.
    std::span<Node* const> ChildrenIn(const Rect& part) const;

    void Read(const Attributes& attributes) override;

private:
    friend class LayoutPass;

    enum class Kind { Vertical, Horizontal, Grid };
    enum class Align { Start, Center, End };

    // Gives the children their sizes and places, and the node its own size.
    void Place();
    void PlaceLine();
    void PlaceGrid();
    void NoteEnds();
    void FitTo(Vec2 content);
    float Share() const;

    Kind kind = Kind::Vertical;
    Align align = Align::Start;
    Vec2 spacing;
    Borders padding;
    Vec2 cell{100, 100};
    bool fitsWidth = false;
    bool fitsHeight = false;
    bool stretches = false;

    // As they were arranged last (a copy arranges its own before anybody asks), with the ends of each along
    // the list (to the right, or down).
    struct Ends {
        float first;
        float last;
    };
    std::vector<Node*> children;
    std::vector<Ends> ends;
};

}  // namespace engine
