#include "platform/ui/LayoutGroup.h"

#include <algorithm>
#include <sstream>

#include "platform/base/Log.h"
#include "platform/scene/Attributes.h"
#include "platform/scene/Node.h"
#include "platform/ui/LayoutPass.h"
#include "platform/ui/Text.h"

namespace engine {
namespace {

void putAt(Node& child, Vec2 center) {
    const Rect rect = child.LocalRect();
    child.SetPosition(center - rect.Center());
}

// The Text whose words decide the size of a child; nothing for children that arrange their own.
const Text* wordsOf(const Node& child) { return child.Find<LayoutGroup>() ? nullptr : child.Find<Text>(); }

Borders readPadding(const Attributes& attributes, const Borders& known) {
    if (!attributes.Has("padding")) return known;
    std::istringstream text(attributes.Text("padding"));
    Borders read;
    if (text >> read.left >> read.top >> read.right >> read.bottom) return read;
    Log::ErrorOnce(attributes.Where() + ": padding should be four numbers: left top right bottom");
    return known;
}

}  // namespace

void LayoutGroup::Arrange() {
    GetNode().TouchLayout();
    LayoutPass::Run(GetNode());
}

float LayoutGroup::Share() const { return align == Align::Start ? 0 : align == Align::Center ? 0.5f : 1; }

void LayoutGroup::Place() {
    children.clear();
    for (int i = 0; i < GetNode().ChildCount(); ++i) {
        if (Node& child = GetNode().Child(i); child.IsActive()) children.push_back(&child);
    }
    kind == Kind::Grid ? PlaceGrid() : PlaceLine();
    NoteEnds();
}

void LayoutGroup::NoteEnds() {
    ends.clear();
    for (const Node* child : children) {
        const Vec2 place = child->Position();
        const Rect rect = child->LocalRect();
        ends.push_back(kind == Kind::Horizontal ? Ends{place.x + rect.min.x, place.x + rect.max.x}
                                                : Ends{-place.y - rect.max.y, -place.y - rect.min.y});
    }
}

std::span<Node* const> LayoutGroup::ChildrenIn(const Rect& part) const {
    constexpr float reach = 100;
    const float first = (kind == Kind::Horizontal ? part.min.x : -part.max.y) - reach;
    const float last = (kind == Kind::Horizontal ? part.max.x : -part.min.y) + reach;
    const auto begin = std::partition_point(ends.begin(), ends.end(), [&](Ends e) { return e.last < first; });
    const auto end = std::partition_point(begin, ends.end(), [&](Ends e) { return e.first <= last; });
    return std::span(children).subspan(static_cast<size_t>(begin - ends.begin()),
                                       static_cast<size_t>(end - begin));
}

// Follows the content's size where the node may.
void LayoutGroup::FitTo(Vec2 content) {
    const Vec2 size = GetNode().Size();
    GetNode().SetSize({fitsWidth ? content.x + padding.left + padding.right : size.x,
                       fitsHeight ? content.y + padding.top + padding.bottom : size.y});
}

void LayoutGroup::PlaceLine() {
    const bool isRow = kind == Kind::Horizontal;
    const Vec2 room = GetNode().Size() - Vec2{padding.left + padding.right, padding.top + padding.bottom};
    Vec2 content;
    for (Node* child : children) {
        Vec2 size = child->Size();
        if (stretches) (isRow ? size.y : size.x) = isRow ? room.y : room.x;
        if (const Text* words = wordsOf(*child)) {
            isRow ? size.x = words->SizeFor(0).x : size.y = words->SizeFor(size.x).y;
        }
        child->SetSize(size);
        content = isRow ? Vec2{content.x + size.x, std::max(content.y, size.y)}
                        : Vec2{std::max(content.x, size.x), content.y + size.y};
    }
    const auto gaps = static_cast<float>(std::max<size_t>(children.size(), 1) - 1);
    (isRow ? content.x : content.y) += gaps * (isRow ? spacing.x : spacing.y);
    FitTo(content);

    const Rect own = GetNode().LocalRect();
    const Rect inner{own.min + Vec2{padding.left, padding.bottom},
                     own.max - Vec2{padding.right, padding.top}};
    Vec2 next{inner.min.x + (inner.Width() - content.x) * Share(),
              inner.max.y - (inner.Height() - content.y) * Share()};
    for (Node* child : children) {
        const Vec2 size = child->Size();
        if (isRow) {
            putAt(*child, {next.x + size.x / 2, inner.Center().y});
            next.x += size.x + spacing.x;
        } else {
            putAt(*child, {inner.Center().x, next.y - size.y / 2});
            next.y -= size.y + spacing.y;
        }
    }
}

void LayoutGroup::PlaceGrid() {
    const int count = static_cast<int>(children.size());
    const float room = GetNode().Size().x - padding.left - padding.right;
    const int fitting = static_cast<int>((room + spacing.x + 0.5f) / (cell.x + spacing.x));
    const int columns = std::max(1, fitsWidth ? count : std::min(fitting, count));
    const int rows = (count + columns - 1) / columns;
    const Vec2 step = cell + spacing;
    const Vec2 content{static_cast<float>(columns) * step.x - spacing.x,
                       std::max(0.0f, static_cast<float>(rows) * step.y - spacing.y)};
    FitTo(content);

    const Rect own = GetNode().LocalRect();
    const float free = own.Width() - padding.left - padding.right - content.x;
    const Vec2 first{own.min.x + padding.left + free * Share() + cell.x / 2,
                     own.max.y - padding.top - cell.y / 2};
    for (int i = 0; i < count; ++i) {
        Node& child = *children[static_cast<size_t>(i)];
        child.SetSize(cell);
        putAt(child, first + Vec2{static_cast<float>(i % columns), -static_cast<float>(i / columns)} * step);
    }
}

void LayoutGroup::Read(const Attributes& attributes) {
    kind = attributes.Choice("kind", {"vertical", "horizontal", "grid"}, kind);
    align = attributes.Choice("align", {"start", "center", "end"}, align);
    spacing = attributes.Pair("spacing", spacing);
    padding = readPadding(attributes, padding);
    cell = attributes.Pair("cell", cell);
    fitsWidth = attributes.Flag("fitWidth", fitsWidth);
    fitsHeight = attributes.Flag("fitHeight", fitsHeight);
    stretches = attributes.Flag("stretch", stretches);
}

}  // namespace engine
