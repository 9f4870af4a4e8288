/*
 * Turns the tree of nodes into drawing calls in stages. FindShown renews the rows in which nodes
 * keep what is to be shown on and below them, and only where something changed. Collect then
 * spreads the root's row over a list of items for the world and a list of screens. Each camera
 * draws the sorted items, and the screens follow on top, each as a tree. The rows last from frame
 * to frame, while the lists are filled anew and also serve as stacks for nested groups and tints.
 */
#include "platform/drawing/SceneDrawing.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "platform/base/Errors.h"
#include "platform/base/Memory.h"
#include "platform/drawing/BranchLook.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Cameras.h"
#include "platform/drawing/Display.h"
#include "platform/drawing/Drawable.h"
#include "platform/drawing/GeometryPainter.h"
#include "platform/scene/Scene.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/ScreenRoot.h"

namespace engine {
namespace {

// From the world to the pixels of the display, for what lies below a screen's root.
Affine toPixels(const Node& root) {
    const ScreenRoot& screen = *root.Find<ScreenRoot>();
    // The images of the origin and of one step along each axis are enough to build the whole
    // transform.
    const Vec2 origin = screen.ToPixels({0, 0});
    return Affine{screen.ToPixels({1, 0}) - origin, screen.ToPixels({0, 1}) - origin, origin} *
           root.World().Inverse();
}

// An exception in one drawable costs its own picture only.
template <class Step>
void guard(const Drawable& drawable, Step step) {
    Errors::Guard([&] { return drawable.Path(); }, step);
}

template <class Thing>
[[gnu::always_inline]] inline void sendForBoth(const Thing& thing) {
    Memory::SendFor(thing.node);
    Memory::SendFor(thing.drawable);
}

}  // namespace

void SceneDrawing::Draw() {
    items.clear();
    screens.clear();
    // Has to come before Collect, which reads nothing but the finished rows.
    FindShown(Scene::Root());
    Collect(Scene::Root(), {});
    SortFrom(0);
    for (const Camera* camera : Cameras::InOrder()) DrawCamera(*camera);
    for (Node* screen : screens) DrawTree(*screen, painter.FromScreen() * toPixels(*screen), {});
}

// Only where something has come, gone or been switched since the last picture. Returns whether the node's row
// was made anew. What lies below a node that is switched off has its turn once that is on.
bool SceneDrawing::FindShown(Node& node) {
    const Node::ShownState before = std::exchange(node.shownState, Node::ShownState::Known);
    if (before == Node::ShownState::Known) return false;
    // Any other state than Unknown only leads down to the children: the node's own row is then
    // made anew just when one of them shows differently in it.
    bool isStale = before == Node::ShownState::Unknown;
    if (node.isActiveInScene) {
        for (size_t i = 0; i < node.children.size(); ++i) {
            if (i + 16 < node.children.size()) Memory::SendFor(node.children[i + 16]);
            Node& child = *node.children[i];
            // Not a short-circuiting "or": each child has to be brought up to date, even when the
            // row is stale already.
            if (child.shownState != Node::ShownState::Known) isStale |= ChangesRowOf(node, child);
        }
    }
    // Comes after the children, because their rows are copied into this one.
    if (isStale) MakeRow(node);
    return isStale;
}

// Whether a child that is not known shows in another way in the row of its parent.
bool SceneDrawing::ChangesRowOf(const Node& parent, Node& child) {
    // These three are taken before FindShown, which overwrites what they are read from.
    const bool wasSeen = !child.shown.empty();
    const bool wasBranch = wasSeen && HasOwnRow(child, parent);
    const Drawable* group = child.group;
    if (!FindShown(child)) return false;
    if (child.shown.empty()) return wasSeen;
    // A child that was and still is a branch takes one entry, which stays right whatever changed
    // below it, unless its group is another. Otherwise the parent holds copies of the child's
    // entries, and these are out of date.
    return !wasBranch || !HasOwnRow(child, parent) || child.group != group;
}

void SceneDrawing::MakeRow(Node& node) {
    static std::vector<Node::Shown> row;  // so that the node's own one takes memory once at most
    row.clear();
    if (node.isActiveInScene) FindRow(node, row);
    node.shown.assign(row.begin(), row.end());
}

// All that lies below is known already.
void SceneDrawing::FindRow(Node& node, std::vector<Node::Shown>& row) {
    node.isScreen = node.hasFrame && node.Find<ScreenRoot>();
    // Set before the loop over the children, since HasOwnRow asks the parent for it.
    node.isLongList = node.hasFrame && node.children.size() > 8 && node.Find<LayoutGroup>();
    int tints = FindOwnShown(node, row);
    // Tint 0 is the one from above and tint n the one after the row's n-th look, so this is the
    // tint with all looks of the node itself.
    const int tint = tints;
    bool isSeen = row.size() > static_cast<size_t>(tints);
    for (size_t i = 0; i < node.children.size(); ++i) {
        if (i + 16 < node.children.size()) Memory::SendFor(node.children[i + 16]);
        if (i + 8 < node.children.size()) Memory::SendFor(node.children[i + 8]->shown.data());
        Node& child = *node.children[i];
        if (child.shown.empty()) continue;
        isSeen = true;
        if (HasOwnRow(child, node)) {
            row.push_back({&child, child.group, tint, false, true});
            continue;
        }
        const int before = tints;
        for (Node::Shown each : child.shown) {
            // The child counted its tints from its own start. If this node has 1 look and earlier
            // children brought 2, the child's tint 0 becomes 1 and its tint 1 becomes 3 + 1 = 4.
            each.tint = each.tint == 0 ? tint : before + each.tint;
            tints += each.isLook;
            row.push_back(each);
        }
    }
    // Looks alone show nothing, and an empty row lets the parent skip the node.
    if (!isSeen) row.clear();
}

// What stands on the node itself, first that which tints all the others. Returns how many of those there are.
int SceneDrawing::FindOwnShown(Node& node, std::vector<Node::Shown>& row) {
    node.group = nullptr;
    node.drawsAfterChildren = false;
    int tints = 0;
    for (const bool isLook : {true, false}) {
        for (const auto& component : node.components) {
            Drawable* drawable = component->isRunning ? component->drawable : nullptr;
            if (!drawable || drawable->isLook != isLook) continue;
            node.drawsAfterChildren |= drawable->kind->drawsAfterChildren;
            // A group gets no entry here. The first one that runs goes into the parent's row with
            // the branch, where Collect reads its order.
            if (drawable->isGroup) {
                if (!node.group) node.group = drawable;
            } else {
                row.push_back({&node, drawable, tints, isLook, false});
                tints += isLook;
            }
        }
    }
    return tints;
}

// Whether a node stands in its parent's row as a single entry that leads to its own row, instead
// of having its entries copied. A large row stays apart too, so that a change in it isn't copied
// upwards again.
bool SceneDrawing::HasOwnRow(const Node& node, const Node& parent) {
    constexpr size_t smallBranch = 8;
    return node.group || node.isScreen || (node.hasFrame && !parent.hasFrame) || node.drawsAfterChildren ||
           node.isLongList || parent.isLongList || node.shown.size() > smallBranch;
}

template <class Step>
void SceneDrawing::ForEachShown(std::span<const Node::Shown> row, const Color& above, Step step) {
    // Nested calls share the vector: each uses the part from here on and cuts it off at the end.
    const size_t first = tints.size();
    tints.push_back(above);
    for (size_t i = 0; i < row.size(); ++i) {
        if (i + 4 < row.size()) sendForBoth(row[i + 4]);
        // A copy, because the step may go through another row and make the vector move.
        const Color tint = tints[first + static_cast<size_t>(row[i].tint)];
        if (row[i].isLook) {
            tints.push_back(tint * static_cast<const BranchLook*>(row[i].drawable)->tint);
        } else if (tint.a > 0) {
            step(row[i], tint);
        }
    }
    tints.resize(first);
}

// Applies the node's own looks only. They stand at the front of its row, so the first entry of
// another kind or another node ends the search.
Color SceneDrawing::TintOf(const Node& node, const Color& above) {
    Color tint = above;
    for (const Node::Shown& each : node.shown) {
        if (!each.isLook || each.node != &node) break;
        tint = tint * static_cast<const BranchLook*>(each.drawable)->tint;
    }
    return tint;
}

void SceneDrawing::Collect(const Node& node, const Color& above) {
    ForEachShown(node.shown, above, [&](const Node::Shown& each, const Color& tint) {
        // For a branch the drawable is its group, so a frame without a group stands at order 0.
        const int order = each.drawable ? each.drawable->order : 0;
        if (!each.isBranch) {
            items.push_back({order, each.node, each.drawable, tint, false});
        } else if (each.node->isScreen) {
            screens.push_back(each.node);
        } else if (each.node->group || each.node->hasFrame) {
            items.push_back({order, each.node, nullptr, tint, true});
        } else {
            // A branch that has its own row merely for its size, say, is dissolved: its entries
            // are sorted among all the others.
            Collect(*each.node, tint);
        }
    });
}

void SceneDrawing::SortFrom(size_t begin) {
    const auto first = items.begin() + static_cast<std::ptrdiff_t>(begin);
    if (std::ranges::is_sorted(first, items.end(), {}, &Item::order)) return;
    places.clear();  // much smaller to move about than the items
    // The order fills the upper half and the place the lower, so equal orders keep their sequence.
    // Orders 5 and -1 at places 0 and 1 sort as 1, 0, and the lower half gives the places back.
    for (size_t i = begin; i < items.size(); ++i)
        places.push_back((int64_t{items[i].order} << 32) + static_cast<int64_t>(i));
    std::ranges::sort(places);
    sorted.clear();
    for (const int64_t place : places) sorted.push_back(items[static_cast<uint32_t>(place)]);
    if (begin == 0) return items.swap(sorted);
    std::ranges::copy(sorted, first);
}

void SceneDrawing::DrawCamera(const Camera& camera) {
    const Vec2 display = Display::Size();
    const Rect area{camera.Viewport().min * display, camera.Viewport().max * display};
    // Earlier drawing leaves its own transform and tint behind, and the clip and background are
    // measured on the screen.
    painter.SetTransform(painter.FromScreen());
    painter.SetLayerTint({});
    painter.BeginClip(area);
    if (camera.Background().a > 0) painter.Fill(area, camera.Background());
    DrawItems(0, painter.FromScreen() * camera.ToScreen());
    painter.EndClip();
}

void SceneDrawing::DrawItems(size_t begin, const Affine& worldToTarget) {
    // The end is fixed beforehand, as a group puts its content behind it for a while.
    for (size_t i = begin, end = items.size(); i < end; ++i) {
        if (i + 6 < end) sendForBoth(items[i + 6]);
        // Asked for two steps after the node itself, since the row's address has to be read from
        // the node.
        if (i + 4 < end && items[i + 4].isBranch) Memory::SendFor(items[i + 4].node->shown.data());
        if (i + 2 < end && items[i + 2].isBranch) {
            for (const Node::Shown& each : items[i + 2].node->shown | std::views::take(4)) sendForBoth(each);
        }
        DrawItem(items[i], worldToTarget);
    }
}

// By value: the content of a group is put behind the items while it is drawn.
void SceneDrawing::DrawItem(const Item item, const Affine& worldToTarget) {
    if (!item.isBranch) {
        DrawOne(*item.node, *item.drawable, worldToTarget, item.tint);
    } else if (item.node->hasFrame) {
        DrawTree(*item.node, worldToTarget, item.tint);
    } else {
        const size_t begin = items.size();
        Collect(*item.node, item.tint);
        SortFrom(begin);
        DrawItems(begin, worldToTarget);
        items.resize(begin);
    }
}

void SceneDrawing::DrawOne(const Node& node, Drawable& drawable, const Affine& worldToTarget,
                           const Color& tint) {
    // Set for each drawable anew, so one that throws before restoring the transform doesn't shift
    // the next.
    painter.SetTransform(worldToTarget * node.World());
    painter.SetLayerTint(tint);
    guard(drawable, [&] { drawable.Draw(painter); });
}

void SceneDrawing::DrawTree(Node& node, const Affine& worldToTarget, const Color& above) {
    const Color tint = TintOf(node, above);
    // Skips Draw and DrawAfterChildren of the node alike, so the two stay paired.
    if (tint.a <= 0) return;
    std::span<const Node::Shown> row = node.shown;
    const auto* list = node.isLongList && painter.IsClipped() ? node.Find<LayoutGroup>() : nullptr;
    const bool isCut = list && list->IsRunning() && !node.NeedsLayout();
    // In a long list every child is a branch, so what comes before the first branch belongs to the
    // node itself.
    if (isCut) row = row.first(std::ranges::find_if(row, &Node::Shown::isBranch) - row.begin());
    // Gets the tint from above and not the node's own, because the row contains the node's looks
    // and would apply them twice.
    ForEachShown(row, above, [&](const Node::Shown& each, const Color& itsTint) {
        if (each.isBranch) {
            DrawTree(*each.node, worldToTarget, itsTint);
        } else {
            DrawOne(*each.node, *each.drawable, worldToTarget, itsTint);
        }
    });
    if (isCut) {
        // Visible answers in the current units, which have to be the node's again for ChildrenIn.
        painter.SetTransform(worldToTarget * node.World());
        for (Node* child : list->ChildrenIn(painter.Visible())) DrawTree(*child, worldToTarget, tint);
    }
    if (!node.drawsAfterChildren) return;
    painter.SetTransform(worldToTarget * node.World());
    painter.SetLayerTint(tint);
    // Backwards, so that what several components begin in Draw and end here is nested properly.
    for (auto component = node.components.rbegin(); component != node.components.rend(); ++component) {
        Drawable* drawable = (*component)->isRunning ? (*component)->drawable : nullptr;
        if (drawable) guard(*drawable, [&] { drawable->DrawAfterChildren(painter); });
    }
}

}  // namespace engine
