#include "platform/drawing/SceneDrawing.h"

#include <algorithm>

#include "platform/base/Errors.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Cameras.h"
#include "platform/drawing/Display.h"
#include "platform/drawing/Drawable.h"
#include "platform/drawing/GeometryPainter.h"
#include "platform/drawing/SortingGroup.h"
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
    world.clear();
    grouped.clear();
    screens.clear();
    CollectWorld(Scene::Root(), {});
    CloseGroup(0, 0);
    for (const Camera* camera : Cameras::InOrder()) DrawCamera(*camera);
    for (Node* screen : screens) DrawTree(*screen, toPixels(*screen), {});
}

void SceneDrawing::CollectWorld(Node& node, Color tint) {
    if (!node.isActive) return;
    if (node.HasFrame()) {
        CollectFramed(node, tint);
        return;
    }
    const size_t begin = world.size();
    const Drawable* group = nullptr;
    for (const auto& component : node.components) {
        Drawable* drawable = component->drawable;
        if (!drawable || !component->isRunning) continue;
        tint = tint * drawable->branchTint;
        if (drawable->isGroup) {
            group = drawable;
        } else {
            world.push_back({drawable->order, 0, 0, &node, drawable, tint});
        }
    }
    for (size_t i = 0; i < node.children.size(); ++i) {
        // The walk is as fast as the memory: the next node is fetched while this one is looked at.
        if (i + 1 < node.children.size()) __builtin_prefetch(node.children[i + 1]);
        CollectWorld(*node.children[i], tint);
    }
    if (group) CloseGroup(begin, group->order);
}

void SceneDrawing::CollectFramed(Node& node, Color tint) {
    if (node.Find<ScreenRoot>()) {
        screens.push_back(&node);
        return;
    }
    const auto* group = node.Find<SortingGroup>();
    world.push_back({group ? group->order : 0, 0, 0, &node, nullptr, tint});
}

void SceneDrawing::CloseGroup(size_t begin, int order) {
    const auto first = world.begin() + static_cast<std::ptrdiff_t>(begin);
    const auto isBelow = [](const Item& a, const Item& b) { return a.order < b.order; };
    if (!std::is_sorted(first, world.end(), isBelow)) std::stable_sort(first, world.end(), isBelow);
    const auto groupBegin = static_cast<uint32_t>(grouped.size());
    grouped.insert(grouped.end(), first, world.end());
    world.erase(first, world.end());
    world.push_back({order, groupBegin, static_cast<uint32_t>(grouped.size()), nullptr, nullptr, {}});
}

void SceneDrawing::DrawCamera(const Camera& camera) {
    const Affine toScreen = camera.ToScreen();
    const Vec2 display = Display::Size();
    const Rect area{camera.Viewport().min * display, camera.Viewport().max * display};
    painter.SetTransform({});
    painter.SetLayerTint({});
    painter.BeginClip(area);
    if (camera.Background().a > 0) painter.Fill(area, camera.Background());
    DrawItem(world.front(), toScreen);
    painter.SetTransform({});
    painter.EndClip();
}

void SceneDrawing::DrawItem(const Item& item, const Affine& worldToScreen) {
    if (!item.node) {
        for (uint32_t i = item.groupBegin; i < item.groupEnd; ++i) DrawItem(grouped[i], worldToScreen);
    } else if (!item.drawable) {
        DrawTree(*item.node, worldToScreen, item.tint);
    } else {
        Enter(*item.node, worldToScreen, item.tint);
        guard(*item.drawable, [&] { item.drawable->Draw(painter); });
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
