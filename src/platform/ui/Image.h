#pragma once

#include <string_view>

#include "platform/base/Color.h"
#include "platform/drawing/Drawable.h"
#include "platform/drawing/Picture.h"

namespace engine {

// Draws a picture over its node's rectangle. In templates:
// <Image picture="kit/panel" color="#FFFFFF" mode="stretch|slice|fit|fill" fill="1" touch="true"/>
// "slice" (the default for pictures with borders) keeps the corners, "fit" keeps the proportions,
// "fill" shows only a share of the width (bars).
class Image final : public Drawable {
public:
    void SetPicture(std::string_view name);
    void SetPicture(PictureRef picture);
    const PictureRef& GetPicture() const;
    void SetColor(Color color);
    Color GetColor() const;
    // The share of the picture that shows, limited to 0..1.
    void SetFill(float share);
    float Fill() const;

    // Whether the image takes presses that no button above it took; on by default.
    void SetTakesTouch(bool takes);
    bool TakesTouch() const;

    void Draw(Painter& painter) override;
    void Read(const Attributes& attributes) override;

private:
    enum class Mode { Stretch, Slice, Fit, Fill };

    PictureRef picture;
    Color color;
    Mode mode = Mode::Slice;
    float fill = 1;
    bool takesTouch = true;
};

}  // namespace engine
