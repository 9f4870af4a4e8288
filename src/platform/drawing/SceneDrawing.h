#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "platform/base/Affine.h"
#include "platform/base/Color.h"
#include "platform/base/Rect.h"
#include "platform/scene/Node.h"

namespace engine {

class Camera;
class Drawable;
class GeometryPainter;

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
        bool isBranch = false;
    };

    static bool FindShown(Node& node);
    static bool ChangesRowOf(const Node& parent, Node& child);
    static void MakeRow(Node& node);
    static void FindRow(Node& node, std::vector<Node::Shown>& row);
    static int FindOwnShown(Node& node, std::vector<Node::Shown>& row);
    static bool HasOwnRow(const Node& node, const Node& parent);
    static Color TintOf(const Node& node, const Color& above);
    template <class Step>
    void ForEachShown(std::span<const Node::Shown> row, const Color& above, Step step);
    void Collect(const Node& node, const Color& above);
    void SortFrom(size_t begin);
    void DrawItems(size_t begin, const Affine& worldToTarget);
    void DrawItem(Item item, const Affine& worldToTarget);
    void DrawOne(const Node& node, Drawable& drawable, const Affine& worldToTarget, const Color& tint);
    void DrawTree(Node& node, const Affine& worldToTarget, const Color& above);
    void DrawCamera(const Camera& camera);

    GeometryPainter& painter;
    std::vector<Item> items;
    std::vector<int64_t> places;  // the order of each one that is sorted, and where it stands among the items
    std::vector<Item> sorted;
    std::vector<Color> tints;  // of the rows that are being gone through
    std::vector<Node*> screens;
};

}  // namespace engine
