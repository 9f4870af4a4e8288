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
    // Something with a place in the world's order: a drawable, a node that draws with all below it, or a
    // group of such things (a range of `grouped`).
    struct Item {
        int order;
        uint32_t groupBegin;
        uint32_t groupEnd;
        Node* node;
        Drawable* drawable;  // nothing: the whole node
        Color tint;
    };

    void CollectWorld(Node& node, Color tint);
    void CollectFramed(Node& node, Color tint);
    void CloseGroup(size_t begin, int order);
    void DrawItem(const Item& item, const Affine& worldToScreen);
    void DrawTree(Node& node, const Affine& worldToScreen, Color tint);
    void Enter(const Node& node, const Affine& worldToScreen, Color tint);
    void DrawChildren(Node& node, const Affine& worldToScreen, Color tint);
    void DrawCamera(const Camera& camera);

    GeometryPainter& painter;
    std::vector<Item> world;
    std::vector<Item> grouped;
    std::vector<Node*> screens;
};

}  // namespace engine
