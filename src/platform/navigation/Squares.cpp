/*
 * Fills a polygon into the grid row by row: a square belongs to the shape when its middle does.
 * Parts outside the grid are clipped, and an empty shape paints nothing.
 */
#include "platform/navigation/Squares.h"

#include <algorithm>
#include <cmath>

namespace engine {

void Squares::Paint(std::span<const Vec2> shape, uint8_t area) {
    float low = 1e9f;
    float high = -1e9f;
    for (const Vec2 p : shape) {
        low = std::min(low, p.y - origin.y);
        high = std::max(high, p.y - origin.y);
    }
    const int top = std::min(height, static_cast<int>(std::ceil(high)));
    std::vector<float> crossings;
    for (int y = std::max(0, static_cast<int>(std::floor(low))); y < top; ++y) {
        const float middle = origin.y + static_cast<float>(y) + 0.5f;
        crossings.clear();
        for (size_t i = 0; i < shape.size(); ++i) {
            const Vec2 a = shape[i];
            const Vec2 b = shape[(i + 1) % shape.size()];
            // Counts a corner exactly on the line once and skips level edges, so crossings come in
            // pairs and the division below never meets zero.
            if ((a.y <= middle) == (b.y <= middle)) continue;
            crossings.push_back(a.x + (b.x - a.x) * (middle - a.y) / (b.y - a.y) - origin.x);
        }
        std::sort(crossings.begin(), crossings.end());
        for (size_t i = 0; i + 1 < crossings.size(); i += 2) {
            // Takes the middles from the first crossing up to, but without, the second: 2.5 and
            // 5.5 fill squares 2, 3 and 4. Shapes that share an edge so don't overlap.
            const int from = std::max(0, static_cast<int>(std::ceil(crossings[i] - 0.5f)));
            const int to = std::min(width, static_cast<int>(std::ceil(crossings[i + 1] - 0.5f)));
            if (from < to) std::fill_n(areas.begin() + y * width + from, to - from, area);
        }
    }
}

}  // namespace engine
