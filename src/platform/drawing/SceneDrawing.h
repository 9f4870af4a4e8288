#pragma once

#include <cstdint>
#include <vector>

#include "platform/base/Affine.h"
#include "platform/base/Color.h"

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

    static void FindShown(Node& node);
    static Color TintOf(const Node& node, Color above);
    void Collect(Node& node, const Color& tint);
    void CollectContent(Node& node, Color tint);
    void SortFrom(size_t begin);
    void DrawItems(size_t begin, const Affine& worldToScreen);
    void DrawItem(Item item, const Affine& worldToScreen);
    void DrawTree(Node& node, const Affine& worldToScreen, Color tint);
    void Enter(const Node& node, const Affine& worldToScreen, Color tint);
    void DrawChildren(Node& node, const Affine& worldToScreen, Color tint);
    void DrawCamera(const Camera& camera);

    GeometryPainter& painter;
    std::vector<Item> items;
    std::vector<Node*> screens;
};

}  // namespace engine
