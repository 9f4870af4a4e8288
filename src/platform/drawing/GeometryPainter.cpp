#include "platform/drawing/GeometryPainter.h"

#include <algorithm>
#include <cmath>

#include "platform/drawing/SdlTexture.h"

namespace engine {
namespace {

// A tint that brightens further than this makes everything white anyway.
constexpr int mostPasses = 16;

// Small pictures that fill the screen are plain colours and soft light, which need no more pixels.
constexpr float mostEnlarged = 6;

// The software renderer works out texture places of a turned or mirrored triangle in 32 bits: with a larger
// one it reads beyond the texture.
constexpr float mostTurnedPixels = 256 * 256;

Uint8 toByte(float channel) { return static_cast<Uint8>(std::clamp(channel, 0.0f, 1.0f) * 255 + 0.5f); }

SDL_Color toBytes(const Color& color) {
    if (color == Color{}) return {255, 255, 255, 255};
    return {toByte(color.r), toByte(color.g), toByte(color.b), toByte(color.a)};
}

SDL_FPoint toPoint(Vec2 p) { return {p.x, p.y}; }

SDL_Texture* handleOf(const Texture& texture) { return static_cast<const SdlTexture&>(texture).Handle(); }

// Where the lines between the nine parts lie, from 0 to the length.
void placeLines(float length, float first, float last, float (&lines)[4]) {
    lines[0] = 0;
    lines[1] = first;
    lines[2] = length - last;
    lines[3] = length;
}

// Borders that don't fit are made smaller, all alike, so that corners stay round.
float squeezeFor(const Borders& borders, Vec2 room) {
    const float wide = borders.left + borders.right;
    const float high = borders.top + borders.bottom;
    return std::min({1.0f, wide > room.x ? room.x / wide : 1, high > room.y ? room.y / high : 1});
}

bool contains(const Rect& outer, const Rect& inner) {
    return outer.Contains(inner.min) && outer.Contains(inner.max);
}

// Limits one end of a side to a range and moves its place in the texture along.
void limit(float& end, float other, float& place, float otherPlace, float low, float high) {
    const float limited = std::clamp(end, low, high);
    if (limited == end || end == other) return;
    place += (otherPlace - place) * (limited - end) / (other - end);
    end = limited;
}

void cutSide(float& from, float& to, float& fromPlace, float& toPlace, float low, float high) {
    limit(from, to, fromPlace, toPlace, low, high);
    limit(to, from, toPlace, fromPlace, low, high);
}

bool isSoftware(SDL_Renderer& renderer) {
    SDL_RendererInfo info{};
    return SDL_GetRendererInfo(&renderer, &info) == 0 && (info.flags & SDL_RENDERER_SOFTWARE);
}

void applyClip(SDL_Renderer& renderer, const Rect& clip, const Rect& target) {
    const SDL_Rect area{static_cast<int>(clip.min.x), static_cast<int>(clip.min.y),
                        static_cast<int>(clip.Width()), static_cast<int>(clip.Height())};
    SDL_RenderSetClipRect(&renderer, clip == target ? nullptr : &area);
}

}  // namespace

// Makes an upright rectangle smaller, so that it ends at the clip.
void GeometryPainter::Cut(Quad& quad, const Rect& clip) {
    Vec2(&c)[4] = quad.corners;
    cutSide(c[0].x, c[2].x, quad.part.min.x, quad.part.max.x, clip.min.x, clip.max.x);
    cutSide(c[0].y, c[2].y, quad.part.min.y, quad.part.max.y, clip.min.y, clip.max.y);
    c[1] = {c[2].x, c[0].y};
    c[3] = {c[0].x, c[2].y};
    quad.bounds = Rect::Around(c);
}

GeometryPainter::GeometryPainter(SDL_Renderer& renderer)
    : renderer(renderer), needsWholePixels(isSoftware(renderer)) {}

void GeometryPainter::Begin(Vec2 displaySize, float density) {
    target = clip = {{0, 0}, displaySize * density};
    clips.clear();
    isBatchClipped = false;
    fromScreen = {{density, 0}, {0, -density}, {0, target.max.y}};
    SetTransform(fromScreen);
    SetLayerTint({});
    SDL_RenderSetClipRect(&renderer, nullptr);
}

void GeometryPainter::End() {
    Flush();
    SDL_RenderSetClipRect(&renderer, nullptr);
}

void GeometryPainter::SetTransform(const Affine& newToTarget) {
    toTarget = newToTarget;
    isUpright = toTarget.xAxis.y == 0 && toTarget.yAxis.x == 0;
}

float GeometryPainter::PixelsPerUnit() const {
    return std::sqrt(std::max(toTarget.xAxis.LengthSquared(), toTarget.yAxis.LengthSquared()));
}

void GeometryPainter::DrawPicture(const Picture& picture, const Rect& area, Color tint, bool isSliced) {
    if (isSliced && picture.HasBorders()) return DrawSlices(picture, area, tint);
    Quad quad = MakeQuad(area);
    if (!quad.bounds.Overlaps(clip)) return;
    const Vec2 natural = picture.Size();
    const float enlarged = std::max(std::abs(area.Width()) / natural.x, std::abs(area.Height()) / natural.y);
    const TexturePages::Patch& patch = picture.Pixels(PixelsPerUnit() * std::min(enlarged, mostEnlarged));
    if (!patch.texture) return;
    quad.part = patch.part;
    DrawQuad(quad, *patch.texture, tint);
}

void GeometryPainter::DrawPieces(const Texture& texture, std::span<const Piece> pieces) {
    for (const Piece& piece : pieces) {
        Quad quad = MakeQuad(piece.area);
        quad.part = piece.part;
        DrawQuad(quad, texture, piece.color);
    }
}

void GeometryPainter::DrawShape(const Vec2 (&corners)[4], Color color) {
    const TexturePages::Patch& white = TexturePages::White();
    Quad quad{{}, {}, white.part};
    std::ranges::transform(corners, quad.corners, [this](Vec2 corner) { return toTarget.Point(corner); });
    quad.bounds = Rect::Around(quad.corners);
    if (!quad.bounds.Overlaps(clip)) return;
    Use(handleOf(*white.texture), SDL_BLENDMODE_BLEND, clip != target && !contains(clip, quad.bounds));
    AddQuad(quad, color * layerTint);
}

void GeometryPainter::DrawSlices(const Picture& picture, const Rect& area, Color tint) {
    if (!TargetBounds(area).Overlaps(clip) || clip.IsEmpty()) return;
    const Borders borders = picture.Borders();
    const float squeeze = squeezeFor(borders, area.Size());
    const TexturePages::Patch& patch = picture.Pixels(PixelsPerUnit() * squeeze);
    if (!patch.texture) return;
    const Vec2 natural = picture.Size();
    float x[4];
    float y[4];
    float u[4];
    float v[4];
    placeLines(area.Width(), borders.left * squeeze, borders.right * squeeze, x);
    placeLines(area.Height(), borders.top * squeeze, borders.bottom * squeeze, y);
    placeLines(natural.x, borders.left, borders.right, u);
    placeLines(natural.y, borders.top, borders.bottom, v);
    const Vec2 perUnit = patch.part.Size() * Vec2{1 / natural.x, 1 / natural.y};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Rect cell{{area.min.x + x[column], area.max.y - y[row + 1]},
                            {area.min.x + x[column + 1], area.max.y - y[row]}};
            if (cell.IsEmpty()) continue;
            Quad quad = MakeQuad(cell);
            quad.part = {patch.part.min + Vec2{u[column], v[row]} * perUnit,
                         patch.part.min + Vec2{u[column + 1], v[row + 1]} * perUnit};
            DrawQuad(quad, *patch.texture, tint);
        }
    }
}

// Neighbours with a common side get the same corners: were they rounded apart, a line of what lies behind
// would show between them.
GeometryPainter::Quad GeometryPainter::MakeQuad(const Rect& area) const {
    Vec2 a = toTarget.Point({area.min.x, area.max.y});
    Vec2 c = toTarget.Point({area.max.x, area.min.y});
    if (isUpright) {
        if (needsWholePixels) {
            a = {std::round(a.x), std::round(a.y)};
            c = {std::round(c.x), std::round(c.y)};
        }
        return {{a, {c.x, a.y}, c, {a.x, c.y}}, Rect{a, a}.Including(c), {}};
    }
    const Vec2 b = toTarget.Point(area.max);
    const Vec2 d = toTarget.Point(area.min);
    return {{a, b, c, d}, Rect{a, a}.Including(b).Including(c).Including(d), {}};
}

void GeometryPainter::DrawQuad(Quad& quad, const Texture& texture, Color tint) {
    const bool sticksOut = !contains(clip, quad.bounds);
    if (sticksOut && !quad.bounds.Overlaps(clip)) return;
    if (needsWholePixels && DrawInHalves(quad, texture, tint)) return;
    if (sticksOut && isUpright) Cut(quad, clip);
    const bool needsClip = sticksOut && !isUpright && clip != target;  // beyond the target nothing is drawn
    Color color = tint * layerTint;
    Use(handleOf(texture), SDL_BLENDMODE_BLEND, needsClip);
    AddQuad(quad, color);
    // What a channel has above 1 is added in further passes.
    for (int pass = 1; pass < mostPasses && std::max({color.r, color.g, color.b}) > 1; ++pass) {
        color = {color.r - 1, color.g - 1, color.b - 1, color.a};
        Use(handleOf(texture), SDL_BLENDMODE_ADD, needsClip);
        AddQuad(quad, color);
    }
}

// False for a quad that can be drawn as it is.
bool GeometryPainter::DrawInHalves(const Quad& quad, const Texture& texture, Color tint) {
    const Vec2(&c)[4] = quad.corners;
    const bool isMirrored = c[0].x > c[2].x || c[0].y > c[2].y;
    if (isUpright && !isMirrored) return false;
    const float width = (c[1] - c[0]).Length();
    const float height = (c[3] - c[0]).Length();
    if (!std::isfinite(width * height) || width * height <= mostTurnedPixels) return false;
    Quad first = quad;
    Quad second = quad;
    if (width > height) {
        first.corners[1] = second.corners[0] = (c[0] + c[1]) * 0.5f;
        first.corners[2] = second.corners[3] = (c[3] + c[2]) * 0.5f;
        first.part.max.x = second.part.min.x = quad.part.Center().x;
    } else {
        first.corners[3] = second.corners[0] = (c[0] + c[3]) * 0.5f;
        first.corners[2] = second.corners[1] = (c[1] + c[2]) * 0.5f;
        first.part.max.y = second.part.min.y = quad.part.Center().y;
    }
    for (Quad* half : {&first, &second}) {
        half->bounds = Rect::Around(half->corners);
        DrawQuad(*half, texture, tint);
    }
    return true;
}

void GeometryPainter::AddQuad(const Quad& quad, Color tint) {
    const SDL_Color color = toBytes(tint);
    const Rect& part = quad.part;
    auto& [a, b, c, d] = shapes.emplace_back();
    a = {toPoint(quad.corners[0]), color, {part.min.x, part.min.y}};
    b = {toPoint(quad.corners[1]), color, {part.max.x, part.min.y}};
    c = {toPoint(quad.corners[2]), color, {part.max.x, part.max.y}};
    d = {toPoint(quad.corners[3]), color, {part.min.x, part.max.y}};
}

void GeometryPainter::BeginClip(const Rect& area) {
    clips.push_back(clip);
    const Rect bounds = TargetBounds(area);
    Rect smaller = clip.Intersection({{std::round(bounds.min.x), std::round(bounds.min.y)},
                                      {std::round(bounds.max.x), std::round(bounds.max.y)}});
    if (smaller.IsEmpty()) smaller.max = smaller.min;
    SetClip(smaller);
}

void GeometryPainter::EndClip() {
    if (clips.empty()) return;
    SetClip(clips.back());
    clips.pop_back();
}

void GeometryPainter::SetClip(const Rect& newClip) {
    if (isBatchClipped) Use(batchTexture, batchBlend, false);
    clip = newClip;
}

Rect GeometryPainter::Visible() const {
    const Affine back = toTarget.Inverse();
    const Vec2 center = back.Point(clip.Center());
    const Vec2 half = clip.Size() * 0.5f;
    const Vec2 reach = {std::abs(back.xAxis.x) * half.x + std::abs(back.yAxis.x) * half.y,
                        std::abs(back.xAxis.y) * half.x + std::abs(back.yAxis.y) * half.y};
    return {center - reach, center + reach};
}

Rect GeometryPainter::TargetBounds(const Rect& area) const {
    const Vec2 center = toTarget.Point(area.Center());
    const Vec2 half = area.Size() * 0.5f;
    const Vec2 reach = {std::abs(toTarget.xAxis.x * half.x) + std::abs(toTarget.yAxis.x * half.y),
                        std::abs(toTarget.xAxis.y * half.x) + std::abs(toTarget.yAxis.y * half.y)};
    return {center - reach, center + reach};
}

void GeometryPainter::Fill(const Rect& area, Color color) {
    const TexturePages::Patch& white = TexturePages::White();
    DrawPieces(*white.texture, {{{area, white.part, color}}});
}

void GeometryPainter::Use(SDL_Texture* texture, SDL_BlendMode blend, bool isClipped) {
    if (texture == batchTexture && blend == batchBlend && isClipped == isBatchClipped) return;
    Flush();
    if (isClipped != isBatchClipped) applyClip(renderer, isClipped ? clip : target, target);
    batchTexture = texture;
    batchBlend = blend;
    isBatchClipped = isClipped;
}

void GeometryPainter::Flush() {
    if (shapes.empty()) return;
    const auto corners = static_cast<int>(shapes.size() * 4);
    for (int a = static_cast<int>(triangles.size()) / 6 * 4; a < corners; a += 4)
        triangles.insert(triangles.end(), {a, a + 1, a + 2, a, a + 2, a + 3});
    SDL_SetTextureBlendMode(batchTexture, batchBlend);
    SDL_RenderGeometry(&renderer, batchTexture, shapes.front().data(), corners, triangles.data(),
                       corners / 4 * 6);
    shapes.clear();
}

}  // namespace engine
