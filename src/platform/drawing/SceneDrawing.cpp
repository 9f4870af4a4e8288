#include "platform/drawing/SceneDrawing.h"

#include <algorithm>
#include <span>
#include <utility>

#include "platform/base/Errors.h"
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
    const Vec2 origin = screen.ToPixels({0, 0});
    return Affine{screen.ToPixels({1, 0}) - origin, screen.ToPixels({0, 1}) - origin, origin} *
           root.World().Inverse();
}

// An exception in one drawable costs its own picture only.
template <class Step>
void guard(const Drawable& drawable, Step step) {
    Errors::Guard([&] { return drawable.Path(); }, step);
}

void sendFor(const void* object) {
    for (int line = 0; object && line < 3; ++line)
        __builtin_prefetch(static_cast<const char*>(object) + 64 * line);
}

}  // namespace

// Drawing waits for memory more than it calculates. So while one node of a row is worked on, those behind it
// are sent for: the farthest themselves, the nearer ones with what hangs on them.
template <class NodeAt>
void SceneDrawing::SendAhead(size_t index, size_t end, NodeAt nodeAt) {
    if (index + 6 < end) sendFor(nodeAt(index + 6));
    if (index + 4 < end) {
        const Node& node = *nodeAt(index + 4);
        sendFor(node.firstShown);
        __builtin_prefetch(node.shownChildren.data());
    }
    if (index + 2 < end && nodeAt(index + 2)->shownChildren.size() <= 4) {
        for (const Node* child : nodeAt(index + 2)->shownChildren) sendFor(child);
    }
}

template <class Step>
void SceneDrawing::ForEach(std::span<Node* const> nodes, Step step) {
    for (size_t i = 0; i < nodes.size(); ++i) {
        SendAhead(i, nodes.size(), [&](size_t at) { return nodes[at]; });
        step(*nodes[i]);
    }
}

void SceneDrawing::Draw() {
    const std::vector<Camera*> cameras = Cameras::InOrder();
    view = {};
    for (const Camera* camera : cameras) {
        const Rect seen = camera->View();
        view = camera == cameras.front() ? seen : view.Including(seen.min).Including(seen.max);
    }
    items.clear();
    screens.clear();
    FindShown(Scene::Root());
    CollectContent(Scene::Root(), {});
    SortFrom(0);
    for (const Camera* camera : cameras) DrawCamera(*camera);
    for (Node* screen : screens) DrawTree(*screen, toPixels(*screen), {});
}

// Only where something has come, gone or been switched since the last picture.
void SceneDrawing::FindShown(Node& node) {
    if (std::exchange(node.isShownKnown, true)) return;
    node.isScreen = node.hasFrame && node.Find<ScreenRoot>();
    node.hasLook = node.isGroup = node.isSeen = false;
    Drawable* firstPicture = nullptr;
    Drawable** nextPicture = &firstPicture;
    Drawable** nextLook = &node.firstShown;
    for (const auto& component : node.components) {
        Drawable* drawable = component->isRunning ? component->drawable : nullptr;
        if (!drawable) continue;
        Drawable**& next = drawable->isLook ? nextLook : nextPicture;
        *next = drawable;
        next = &drawable->nextShown;
        (drawable->isLook ? node.hasLook : node.isSeen) = true;
        if (drawable->isLook) node.isGroup |= static_cast<BranchLook*>(drawable)->isGroup;
    }
    *nextPicture = nullptr;
    *nextLook = firstPicture;
    node.shownChildren.clear();
    ForEach(node.children, [&](Node& child) {
        FindShown(child);
        if (child.isSeen) node.shownChildren.push_back(&child);
    });
    node.isSeen |= !node.shownChildren.empty();
}

Color SceneDrawing::TintOf(const Node& node, const Color& above) {
    if (!node.hasLook) return above;
    Color tint = above;
    for (const Drawable* each = node.firstShown; each && each->isLook; each = each->nextShown)
        tint = tint * static_cast<const BranchLook*>(each)->tint;
    return tint;
}

void SceneDrawing::Collect(Node& node, const Color& tint) {
    if (node.isScreen) {
        screens.push_back(&node);
    } else if (node.isGroup) {
        const Drawable* group = node.firstShown;
        while (!static_cast<const BranchLook*>(group)->isGroup) group = group->nextShown;
        items.push_back({group->order, &node, nullptr, tint});
    } else if (node.hasFrame) {
        items.push_back({0, &node, nullptr, tint});
    } else {
        CollectContent(node, tint);
    }
}

void SceneDrawing::CollectContent(Node& node, const Color& above) {
    const Color tint = TintOf(node, above);
    if (tint.a <= 0) return;
    for (Drawable* each = node.firstShown; each; each = each->nextShown) {
        if (!each->isLook && each->ShowsIn(view)) items.push_back({each->order, &node, each, tint});
    }
    ForEach(node.shownChildren, [&](Node& child) { Collect(child, tint); });
}

void SceneDrawing::SortFrom(size_t begin) {
    const auto first = items.begin() + static_cast<std::ptrdiff_t>(begin);
    if (std::ranges::is_sorted(first, items.end(), {}, &Item::order)) return;
    places.clear();
    for (size_t i = begin; i < items.size(); ++i)
        places.emplace_back(items[i].order, static_cast<uint32_t>(i));
    std::ranges::sort(places);  // much smaller to move about than the items
    sorted.clear();
    for (const auto& [order, place] : places) sorted.push_back(items[place]);
    std::ranges::copy(sorted, first);
}

void SceneDrawing::DrawCamera(const Camera& camera) {
    const Affine toScreen = camera.ToScreen();
    const Vec2 display = Display::Size();
    const Rect area{camera.Viewport().min * display, camera.Viewport().max * display};
    painter.SetTransform({});
    painter.SetLayerTint({});
    painter.BeginClip(area);
    if (camera.Background().a > 0) painter.Fill(area, camera.Background());
    DrawItems(0, toScreen);
    painter.SetTransform({});
    painter.EndClip();
}

void SceneDrawing::DrawItems(size_t begin, const Affine& worldToScreen) {
    for (size_t i = begin, end = items.size(); i < end; ++i) {
        SendAhead(i, end, [&](size_t at) { return items[at].node; });
        DrawItem(items[i], worldToScreen);
    }
}

// By value: the content of a group is put behind the items while it is drawn.
void SceneDrawing::DrawItem(const Item item, const Affine& worldToScreen) {
    if (item.drawable) {
        Enter(*item.node, worldToScreen, item.tint);
        guard(*item.drawable, [&] { item.drawable->Draw(painter); });
    } else if (item.node->hasFrame) {
        DrawTree(*item.node, worldToScreen, item.tint);
    } else {
        const size_t begin = items.size();
        CollectContent(*item.node, item.tint);
        SortFrom(begin);
        DrawItems(begin, worldToScreen);
        items.resize(begin);
    }
}

void SceneDrawing::DrawTree(Node& node, const Affine& worldToScreen, const Color& above) {
    const Color tint = TintOf(node, above);
    if (tint.a <= 0) return;
    bool drawsAfterChildren = false;
    if (node.firstShown) Enter(node, worldToScreen, tint);
    for (Drawable* each = node.firstShown; each; each = each->nextShown) {
        drawsAfterChildren |= each->kind->drawsAfterChildren;
        guard(*each, [&] { each->Draw(painter); });
    }
    DrawChildren(node, worldToScreen, tint);
    if (!drawsAfterChildren) return;
    Enter(node, worldToScreen, tint);
    for (auto component = node.components.rbegin(); component != node.components.rend(); ++component) {
        Drawable* drawable = (*component)->isRunning ? (*component)->drawable : nullptr;
        if (drawable) guard(*drawable, [&] { drawable->DrawAfterChildren(painter); });
    }
}

void SceneDrawing::Enter(const Node& node, const Affine& worldToScreen, const Color& tint) {
    painter.SetTransform(worldToScreen * node.World());
    painter.SetLayerTint(tint);
}

// Long lists show only a few of their cells: the others are left out with all that lies on them.
void SceneDrawing::DrawChildren(Node& node, const Affine& worldToScreen, const Color& tint) {
    const bool isLongList = node.shownChildren.size() > 8 && painter.IsClipped();
    const auto* list = isLongList ? node.Find<LayoutGroup>() : nullptr;
    std::span<Node* const> children = node.shownChildren;
    if (list && list->IsRunning() && !node.NeedsLayout()) {
        painter.SetTransform(worldToScreen * node.World());
        children = list->ChildrenIn(painter.Visible());
    }
    ForEach(children, [&](Node& child) { DrawTree(child, worldToScreen, tint); });
}

}  // namespace engine
