#pragma once

#include <cstdint>
#include <span>
#include <utility>
#include <vector>

#include "platform/base/Affine.h"
#include "platform/base/Color.h"
#include "platform/base/Rect.h"

namespace engine {

class Camera;
class Drawable;
class GeometryPainter;
class Node;

// Draws the scene once: the world as each camera sees it, sorted, then the screens in tree order.
class SceneDrawing {
public:
    explicit SceneDrawing(GeometryPainter& painter) : painter(painter) {}
    void Draw();

private:
    // Something with a place in the world's order: a drawable, or a node that draws with all below it (one
    // with a frame or with a sorting group).
    struct Item {
        int order = 0;
        Node* node = nullptr;
        Drawable* drawable = nullptr;
        Color tint;
    };

    template <class NodeAt>
    static void SendAhead(size_t index, size_t end, NodeAt nodeAt);
    template <class Step>
    static void ForEach(std::span<Node* const> nodes, Step step);
    static void FindShown(Node& node);
    static Color TintOf(const Node& node, const Color& above);
    void Collect(Node& node, const Color& tint);
    void CollectContent(Node& node, const Color& above);
    void SortFrom(size_t begin);
    void DrawItems(size_t begin, const Affine& worldToScreen);
    void DrawItem(Item item, const Affine& worldToScreen);
    void DrawTree(Node& node, const Affine& worldToScreen, const Color& above);
    void Enter(const Node& node, const Affine& worldToScreen, const Color& tint);
    void DrawChildren(Node& node, const Affine& worldToScreen, const Color& tint);
    void DrawCamera(const Camera& camera);

    GeometryPainter& painter;
    Rect view;  // around all that any camera sees
    std::vector<Item> items;
    std::vector<std::pair<int, uint32_t>> places;  // the orders of those that are sorted
    std::vector<Item> sorted;
    std::vector<Node*> screens;
};

}  // namespace engine
