#pragma once

#include <string>
#include <string_view>

#include "platform/base/Color.h"
#include "platform/drawing/Drawable.h"
#include "platform/ui/Font.h"

namespace engine {

// Draws a text in its node's rectangle, wrapped at its width. Marks inside the text: <color=#RRGGBB>…
// </color>, <color=red>, <b>, <size=20>, nested as wished; stray marks do no harm. In templates:
// <Text text="…" size="40" color="#FFF4DC" align="center" valign="middle" shrink="true" wrap="true"
//       outline="4" outlineColor="#34204F" font="main"/>
class Text final : public Drawable {
public:
    enum class Align { Left, Center, Right };

    void SetText(std::string text);  // does nothing when the text is the same
    const std::string& GetText() const;
    void SetColor(Color color);
    Color GetColor() const;
    void SetFont(FontRef font);
    const FontRef& GetFont() const;
    void SetSize(float size);  // height of a line in screen units, before spacing
    void SetLineSpacing(float factor);
    float LineSpacing() const;
    void SetAlign(Align align);
    // Off for words that players wrote: "<b>" is then drawn as it stands.
    void SetHasMarks(bool hasMarks);

    // The room that the text needs when it is wrapped at a width (0: not wrapped).
    Vec2 SizeFor(float width) const;
    // Whether the whole text shows in its rectangle, after shrinking where that is allowed.
    bool Fits() const;

    void Draw(Painter& painter) override;
    void Read(const Attributes& attributes) override;
};

}  // namespace engine
