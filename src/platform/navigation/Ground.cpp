/*
 * Turns a navigation file into a grid of area numbers, one for each unit square. Read first
 * collects all shapes, because the grid's origin and size follow from the ground among them, and
 * then paints them in file order, so a later shape covers an earlier one. Area names become
 * numbers on the way, and the grid stores only those. A failure is logged and gives no ground at
 * all.
 */
#include "platform/navigation/Ground.h"

#include <algorithm>
#include <cmath>
#include <pugixml.hpp>

#include "platform/base/Log.h"
#include "platform/base/Rect.h"
#include "platform/resources/Resources.h"
#include "platform/scene/Attributes.h"

namespace engine {
namespace {

constexpr size_t mostAreas = 63;
constexpr float longestSide = 4096;

struct Shape {
    std::vector<Vec2> points;
    uint8_t area;
};

// Either a free outline or a box from two opposite corners. The box is listed around its rim, as
// Paint joins neighbours: min 0 0 and max 4 2 give (0,0), (4,0), (4,2), (0,2).
std::vector<Vec2> pointsOf(const Attributes& attributes) {
    if (attributes.Has("points")) return attributes.Pairs("points");
    const Vec2 min = attributes.Pair("min");
    const Vec2 max = attributes.Pair("max");
    return {min, {max.x, min.y}, max, {min.x, max.y}};
}

// Rounds outwards to whole units, so that the grid has whole squares: ground from (0.3, 0.3) to
// (9.2, 4.5) gives 0 to 10 by 0 to 5. Holes don't widen it. Without any ground the rect stays
// inside out, with min above max.
Rect around(const std::vector<Shape>& shapes) {
    Rect rect{{1e9f, 1e9f}, {-1e9f, -1e9f}};
    for (const Shape& shape : shapes) {
        if (shape.area == Squares::hole) continue;
        for (const Vec2 p : shape.points) {
            rect.min = {std::min(rect.min.x, std::floor(p.x)), std::min(rect.min.y, std::floor(p.y))};
            rect.max = {std::max(rect.max.x, std::ceil(p.x)), std::max(rect.max.y, std::ceil(p.y))};
        }
    }
    return rect;
}

}  // namespace

// The number is the name's index in areaNames, and a new name is appended. Index 0 is taken by
// "hole", so the first new name gets 1 and the last possible one 63. Beyond that, squares count as
// the file's first named area.
uint8_t Ground::NumberOf(const std::string& areaName) {
    const size_t number =
        static_cast<size_t>(std::find(areaNames.begin(), areaNames.end(), areaName) - areaNames.begin());
    if (number == areaNames.size()) {
        if (number > mostAreas) {
            Log::ErrorOnce("a navigation file can name 63 areas; \"" + areaName + "\" is one too many");
            return 1;
        }
        areaNames.push_back(areaName);
    }
    return static_cast<uint8_t>(number);
}

std::optional<Ground> Ground::Read(std::string_view name) {
    const std::string title = "navigation file \"" + std::string(name) + "\"";
    const auto file = Resources::File("navigation", name);
    if (!file) {
        Log::ErrorOnce(title + " is missing");
        return {};
    }
    pugi::xml_document document;
    if (const auto result = document.load_file(file->c_str()); !result) {
        Log::ErrorOnce(title + " can't be read: " + result.description() + " at byte " +
                       std::to_string(result.offset));
        return {};
    }
    Ground ground;
    std::vector<Shape> shapes;
    for (const pugi::xml_node& element : document.document_element().children()) {
        if (element.type() != pugi::node_element) continue;
        const std::string kind = element.name();
        const Attributes attributes(title, element);
        if (kind != "ground" && kind != "hole")
            Log::ErrorOnce(attributes.Where() + ": nothing knows this element");
        const uint8_t area =
            kind == "ground" ? ground.NumberOf(attributes.Text("area", "ground")) : Squares::hole;
        shapes.push_back({pointsOf(attributes), area});
        attributes.ReportUnknown();
    }
    const Rect rect = around(shapes);
    // Checked before the grid is allocated: at most 4096 by 4096, or 16,777,216 squares, which
    // also fits the int product below.
    if (rect.IsEmpty() || rect.Width() > longestSide || rect.Height() > longestSide) {
        Log::ErrorOnce(title + " has no ground, or more than 4096 units of it in a row");
        return {};
    }
    Squares& squares = ground.squares;
    squares.origin = rect.min;
    squares.width = static_cast<int>(rect.Width());
    squares.height = static_cast<int>(rect.Height());
    // Squares that no shape covers stay holes.
    squares.areas.assign(static_cast<size_t>(squares.width * squares.height), Squares::hole);
    for (const Shape& shape : shapes) squares.Paint(shape.points, shape.area);
    return ground;
}

}  // namespace engine
