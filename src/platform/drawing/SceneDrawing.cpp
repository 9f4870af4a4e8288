#include "platform/drawing/SceneDrawing.h"

#include <algorithm>

#include "platform/base/Errors.h"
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

}  // namespace

void SceneDrawing::Draw() {
    items.clear();
    screens.clear();
    CollectContent(Scene::Root(), {});
    SortFrom(0);
    for (const Camera* camera : Cameras::InOrder()) DrawCamera(*camera);
    for (Node* screen : screens) DrawTree(*screen, toPixels(*screen), {});
}

void SceneDrawing::Collect(Node& node, const Color& tint) {
    if (!node.isActive) return;
    if (node.frame && node.Find<ScreenRoot>()) {
        screens.push_back(&node);
        return;
    }
    for (const auto& component : node.components) {
        const Drawable* drawable = component->isRunning ? component->drawable : nullptr;
        if (!drawable || !drawable->isGroup) continue;
        items.push_back({drawable->order, &node, nullptr, tint});
        return;
    }
    if (node.frame) {
        items.push_back({0, &node, nullptr, tint});
    } else {
        CollectContent(node, tint);
    }
}

void SceneDrawing::CollectContent(Node& node, Color tint) {
    for (const auto& component : node.components) {
        if (component->isRunning && component->drawable) tint = tint * component->drawable->branchTint;
    }
    if (tint.a <= 0) return;
    for (const auto& component : node.components) {
        Drawable* drawable = component->isRunning ? component->drawable : nullptr;
        if (drawable && !drawable->isGroup) items.push_back({drawable->order, &node, drawable, tint});
    }
    for (Node* child : node.children) Collect(*child, tint);
}

void SceneDrawing::SortFrom(size_t begin) {
    const auto first = items.begin() + static_cast<std::ptrdiff_t>(begin);
    const auto isBelow = [](const Item& a, const Item& b) { return a.order < b.order; };
    if (!std::is_sorted(first, items.end(), isBelow)) std::stable_sort(first, items.end(), isBelow);
}

void SceneDrawing::DrawCamera(const Camera& camera) {
    const Affine toScreen = camera.ToScreen();
    const Vec2 display = Display::Size();
    const Rect area{camera.Viewport().min * display, camera.Viewport().max * display};
    painter.SetTransform({});
    painter.SetLayerTint({});
    painter.BeginClip(area);
    if (camera.Background().a > 0) painter.Fill(area, camera.Background());
    for (size_t i = 0, count = items.size(); i < count; ++i) DrawItem(items[i], toScreen);
    painter.SetTransform({});
    painter.EndClip();
}

// By value: the content of a group is put behind the items while it is drawn.
void SceneDrawing::DrawItem(const Item item, const Affine& worldToScreen) {
    if (item.drawable) {
        Enter(*item.node, worldToScreen, item.tint);
        guard(*item.drawable, [&] { item.drawable->Draw(painter); });
    } else if (item.node->frame) {
        DrawTree(*item.node, worldToScreen, item.tint);
    } else {
        const size_t begin = items.size();
        CollectContent(*item.node, item.tint);
        SortFrom(begin);
        for (size_t i = begin, end = items.size(); i < end; ++i) DrawItem(items[i], worldToScreen);
        items.resize(begin);
    }
}

void SceneDrawing::DrawTree(Node& node, const Affine& worldToScreen, Color tint) {
    if (!node.isActive) return;
    bool hasDrawables = false;
    bool drawsAfterChildren = false;
    for (const auto& component : node.components) {
        if (!component->drawable || !component->isRunning) continue;
        hasDrawables = true;
        drawsAfterChildren |= component->kind->drawsAfterChildren;
        tint = tint * component->drawable->branchTint;
    }
    if (tint.a <= 0) return;
    if (hasDrawables) {
        Enter(node, worldToScreen, tint);
        for (const auto& component : node.components) {
            Drawable* drawable = component->isRunning ? component->drawable : nullptr;
            if (drawable) guard(*drawable, [&] { drawable->Draw(painter); });
        }
    }
    DrawChildren(node, worldToScreen, tint);
    if (!drawsAfterChildren) return;
    Enter(node, worldToScreen, tint);
    for (auto component = node.components.rbegin(); component != node.components.rend(); ++component) {
        Drawable* drawable = (*component)->isRunning ? (*component)->drawable : nullptr;
        if (drawable) guard(*drawable, [&] { drawable->DrawAfterChildren(painter); });
    }
}

void SceneDrawing::Enter(const Node& node, const Affine& worldToScreen, Color tint) {
    painter.SetTransform(worldToScreen * node.World());
    painter.SetLayerTint(tint);
}

// Long lists show only a few of their cells: the others are left out with all that lies on them.
void SceneDrawing::DrawChildren(Node& node, const Affine& worldToScreen, Color tint) {
    const bool isLongList = node.children.size() > 8 && painter.IsClipped();
    const auto* list = isLongList ? node.Find<LayoutGroup>() : nullptr;
    std::span<Node* const> children = node.children;
    if (list && list->IsRunning() && !node.NeedsLayout()) {
        painter.SetTransform(worldToScreen * node.World());
        children = list->ChildrenIn(painter.Visible());
    }
    for (Node* child : children) DrawTree(*child, worldToScreen, tint);
}

}  // namespace engine
