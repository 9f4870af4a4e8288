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

// The share of a colour that one pass adds: the first takes each channel up to 1, the next what is left.
SDL_Color passColor(const Color& tint, int pass) {
    if (tint == Color{}) return pass == 0 ? SDL_Color{255, 255, 255, 255} : SDL_Color{0, 0, 0, 255};
    const auto step = static_cast<float>(pass);
    return {toByte(tint.r - step), toByte(tint.g - step), toByte(tint.b - step), toByte(tint.a)};
}

int passesFor(const Color& tint) {
    const float brightest = std::max(std::max(tint.r, tint.g), tint.b);
    if (brightest <= 1) return 1;
    return std::min(static_cast<int>(std::ceil(brightest)), mostPasses);
}

SDL_FPoint toPoint(Vec2 p) { return {p.x, p.y}; }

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

void GeometryPainter::Begin(Vec2 displaySize, float newDensity) {
    density = newDensity;
    target = clip = batchClip = {{0, 0}, displaySize * density};
    clips.clear();
    SetTransform({});
    SetLayerTint({});
    SDL_RenderSetClipRect(&renderer, nullptr);
}

void GeometryPainter::End() {
    Flush();
    SDL_RenderSetClipRect(&renderer, nullptr);
}

void GeometryPainter::SetTransform(const Affine& toScreen) {
    transform = toScreen;
    const auto toPixels = [this](Vec2 way) { return Vec2{way.x * density, -way.y * density}; };
    toTarget = {toPixels(toScreen.xAxis), toPixels(toScreen.yAxis),
                toPixels(toScreen.origin) + Vec2{0, target.max.y}};
    isUpright = toTarget.xAxis.y == 0 && toTarget.yAxis.x == 0;
}

float GeometryPainter::PixelsPerUnit() const {
    return std::sqrt(std::max(toTarget.xAxis.LengthSquared(), toTarget.yAxis.LengthSquared()));
}

void GeometryPainter::DrawPicture(const Picture& picture, const Rect& area, Color tint, bool isSliced) {
    if (isSliced && picture.HasBorders()) {
        DrawSlices(picture, area, tint);
    } else {
        DrawPart(picture, area, {{0, 0}, {1, 1}}, tint);
    }
}

void GeometryPainter::DrawPart(const Picture& picture, const Rect& area, const Rect& part, Color tint) {
    Quad quad = MakeQuad(area);
    if (!quad.bounds.Overlaps(clip)) return;
    const Vec2 shown = picture.Size() * part.Size();
    const float enlarged = std::max(std::abs(area.Width()) / shown.x, std::abs(area.Height()) / shown.y);
    const TexturePages::Patch& patch = picture.Pixels(PixelsPerUnit() * std::min(enlarged, mostEnlarged));
    // Parts are measured from the lower-left corner, textures from the upper-left one.
    const Vec2 size = patch.part.Size();
    const Vec2 start = patch.part.min;
    quad.part = {{start.x + part.min.x * size.x, start.y + (1 - part.max.y) * size.y},
                 {start.x + part.max.x * size.x, start.y + (1 - part.min.y) * size.y}};
    DrawQuad(quad, patch, tint);
}

void GeometryPainter::DrawSlices(const Picture& picture, const Rect& area, Color tint) {
    if (!TargetBounds(area).Overlaps(clip) || clip.IsEmpty()) return;
    const Borders borders = picture.Borders();
    const float squeeze = squeezeFor(borders, area.Size());
    const TexturePages::Patch& patch = picture.Pixels(PixelsPerUnit() * squeeze);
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
            DrawQuad(quad, patch, tint);
        }
    }
}

// Each corner comes from the rectangle's sides alone, so that neighbours with a common side get the same
// corners: were they rounded apart, a line of what lies behind would show between them.
GeometryPainter::Quad GeometryPainter::MakeQuad(const Rect& area) const {
    const Vec2 left = toTarget.xAxis * area.min.x;
    const Vec2 right = toTarget.xAxis * area.max.x;
    const Vec2 lower = toTarget.origin + toTarget.yAxis * area.min.y;
    const Vec2 upper = toTarget.origin + toTarget.yAxis * area.max.y;
    const Vec2 a = Snapped(upper + left);
    const Vec2 b = Snapped(upper + right);
    const Vec2 c = Snapped(lower + right);
    const Vec2 d = Snapped(lower + left);
    return {{a, b, c, d}, Rect{a, a}.Including(b).Including(c).Including(d), {}};
}

void GeometryPainter::DrawQuad(Quad& quad, const TexturePages::Patch& patch, Color tint) {
    if (!patch.texture || !quad.bounds.Overlaps(clip)) return;
    const bool isMirrored = quad.corners[0].x > quad.corners[2].x || quad.corners[0].y > quad.corners[2].y;
    if (needsWholePixels && (!isUpright || isMirrored) && DrawInHalves(quad, patch, tint)) return;
    bool isCut = !contains(clip, quad.bounds);
    if (isCut && isUpright) {
        Cut(quad, clip);
        isCut = false;
    }
    SDL_Texture* texture = static_cast<const SdlTexture&>(*patch.texture).Handle();
    const Color color = tint * layerTint;
    Use(texture, SDL_BLENDMODE_BLEND, quad.bounds, isCut);
    AddQuad(quad, passColor(color, 0));
    for (int pass = 1, last = passesFor(color); pass < last; ++pass) {
        Use(texture, SDL_BLENDMODE_ADD, quad.bounds, isCut);
        AddQuad(quad, passColor(color, pass));
    }
}

// False for a quad that is small enough as it is.
bool GeometryPainter::DrawInHalves(const Quad& quad, const TexturePages::Patch& patch, Color tint) {
    const Vec2(&c)[4] = quad.corners;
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
        DrawQuad(*half, patch, tint);
    }
    return true;
}

Vec2 GeometryPainter::Snapped(Vec2 corner) const {
    return needsWholePixels && isUpright ? Vec2{std::round(corner.x), std::round(corner.y)} : corner;
}

void GeometryPainter::AddQuad(const Quad& quad, SDL_Color color) {
    const auto first = static_cast<int>(vertices.size());
    const Rect& part = quad.part;
    vertices.insert(vertices.end(), {{toPoint(quad.corners[0]), color, {part.min.x, part.min.y}},
                                     {toPoint(quad.corners[1]), color, {part.max.x, part.min.y}},
                                     {toPoint(quad.corners[2]), color, {part.max.x, part.max.y}},
                                     {toPoint(quad.corners[3]), color, {part.min.x, part.max.y}}});
    indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

void GeometryPainter::DrawTriangles(const std::shared_ptr<Texture>& texture, std::span<const Vertex> shape,
                                    std::span<const int> order) {
    if (shape.empty() || clip.IsEmpty()) return;
    const TexturePages::Patch& white = TexturePages::White();
    const auto& source = static_cast<const SdlTexture&>(texture ? *texture : *white.texture);
    placed.clear();
    for (const Vertex& corner : shape) {
        const Vec2 position = ToTarget(corner.position);
        placed.push_back(texture ? Snapped(position) : position);
    }
    const Rect bounds = Rect::Around(placed);
    if (!bounds.Overlaps(clip)) return;
    Use(source.Handle(), SDL_BLENDMODE_BLEND, bounds, !contains(clip, bounds));
    const auto first = static_cast<int>(vertices.size());
    Color color = shape[0].color;  // most corners have the colour of the one before
    SDL_Color bytes = passColor(color * layerTint, 0);
    for (size_t i = 0; i < shape.size(); ++i) {
        if (shape[i].color != color) {
            color = shape[i].color;
            bytes = passColor(color * layerTint, 0);
        }
        vertices.push_back({toPoint(placed[i]), bytes, toPoint(texture ? shape[i].texture : white.part.min)});
    }
    for (const int index : order) indices.push_back(first + index);
}

void GeometryPainter::BeginClip(const Rect& area) {
    clips.push_back(clip);
    const Rect bounds = TargetBounds(area);
    clip = clip.Intersection({{std::round(bounds.min.x), std::round(bounds.min.y)},
                              {std::round(bounds.max.x), std::round(bounds.max.y)}});
    if (clip.IsEmpty()) clip.max = clip.min;
}

void GeometryPainter::EndClip() {
    if (clips.empty()) return;
    clip = clips.back();
    clips.pop_back();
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
    const Vec2 center = ToTarget(area.Center());
    const Vec2 half = area.Size() * 0.5f;
    const Vec2 reach = {std::abs(toTarget.xAxis.x * half.x) + std::abs(toTarget.yAxis.x * half.y),
                        std::abs(toTarget.xAxis.y * half.x) + std::abs(toTarget.yAxis.y * half.y)};
    return {center - reach, center + reach};
}

void GeometryPainter::Fill(const Rect& area, Color color) {
    SetTransform({});
    const TexturePages::Patch& white = TexturePages::White();
    Quad quad = MakeQuad(area);
    quad.part = white.part;
    DrawQuad(quad, white, color);
}

void GeometryPainter::Use(SDL_Texture* texture, SDL_BlendMode blend, const Rect& shape, bool isCut) {
    const bool isClipRight = isCut ? batchClip == clip : contains(batchClip, shape);
    if (texture == batchTexture && blend == batchBlend && isClipRight) return;
    Flush();
    batchTexture = texture;
    batchBlend = blend;
    if (!isClipRight) {
        batchClip = isCut ? clip : target;
        applyClip(renderer, batchClip, target);
    }
}

void GeometryPainter::Flush() {
    if (indices.empty()) return;
    SDL_SetTextureBlendMode(batchTexture, batchBlend);
    SDL_RenderGeometry(&renderer, batchTexture, vertices.data(), static_cast<int>(vertices.size()),
                       indices.data(), static_cast<int>(indices.size()));
    vertices.clear();
    indices.clear();
}

}  // namespace engine
