#include "platform/ui/Image.h"

#include <algorithm>

#include "platform/drawing/Painter.h"
#include "platform/scene/Attributes.h"
#include "platform/scene/Node.h"

namespace engine {

void Image::SetPicture(std::string_view name) { picture = Pictures::Get(name, *this); }
void Image::SetPicture(PictureRef newPicture) { picture = std::move(newPicture); }
const PictureRef& Image::GetPicture() const { return picture; }

void Image::SetColor(Color newColor) { color = newColor; }
Color Image::GetColor() const { return color; }

void Image::SetFill(float share) { fill = std::clamp(share, 0.0f, 1.0f); }
float Image::Fill() const { return fill; }

void Image::SetTakesTouch(bool takes) { takesTouch = takes; }
bool Image::TakesTouch() const { return takesTouch; }

void Image::Draw(Painter& painter) {
    if (!picture || color.a <= 0 || fill <= 0) return;
    Rect area = GetNode().LocalRect();
    if (area.IsEmpty()) return;
    const Vec2 natural = picture->Size();
    if (mode == Mode::Fit) {
        const float scale = std::min(area.Width() / natural.x, area.Height() / natural.y);
        const Vec2 half = natural * scale * 0.5f;
        area = {area.Center() - half, area.Center() + half};
    }
    const bool isCut = fill < 1;
    if (isCut) {
        // What shows is cut off, not squeezed: the bar's round end stays away until it is full.
        painter.BeginClip({area.min, {area.min.x + area.Width() * fill, area.max.y}});
    }
    painter.DrawPicture(*picture, area, color, mode == Mode::Slice || mode == Mode::Fill);
    if (isCut) painter.EndClip();
}

void Image::Read(const Attributes& attributes) {
    if (attributes.Has("picture")) picture = Pictures::Get(attributes.Text("picture"), attributes);
    color = attributes.Color("color", color);
    SetFill(attributes.Number("fill", fill));
    takesTouch = attributes.Flag("touch", takesTouch);
    mode = attributes.Choice("mode", {"stretch", "slice", "fit", "fill"}, mode);
}

}  // namespace engine
