#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "platform/base/Color.h"
#include "platform/base/Rect.h"
#include "platform/drawing/Drawable.h"
#include "platform/ui/Font.h"

namespace engine {

class LetterQuads;
struct ShapedText;
struct TextBlock;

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
    void SetAlign(Align align);
    // Off for words that players wrote: "<b>" is then drawn as it stands.
    void SetHasMarks(bool hasMarks);

    // The room that the text needs when it is wrapped at a width (0: not wrapped).
    Vec2 SizeFor(float width) const;
    // Whether the whole text shows in its rectangle, after shrinking where that is allowed.
    bool Fits() const;
    // What the lines cover, in the node's own units.
    Rect LinesArea() const;

    void Draw(Painter& painter) override;
    void Read(const Attributes& attributes) override;

private:
    enum class Height { Top, Middle, Bottom };

    const ShapedText& Shaped() const;
    // The text in lines for the node's rectangle, shrunk to it where that is allowed.
    const TextBlock& Block() const;
    std::shared_ptr<const TextBlock> Arrange() const;
    float WrapWidth(float width) const { return wraps ? width : 0; }
    float Side() const;  // where the lines stand across: 0 left, 1 right
    void ForgetShape();
    void ForgetBlock();

    std::string text;
    FontRef font;
    Color color{1, 0.957f, 0.863f, 1};
    Color outlineColor{0.204f, 0.125f, 0.31f, 1};
    float outline = 0;
    float size = 40;
    float lineSpacing = 1;
    Align align = Align::Center;
    Height height = Height::Middle;
    bool shrinks = false;
    bool wraps = true;
    bool hasMarks = true;

    // Each follows from the one before and is made when it is asked for. Copies of a node share them.
    mutable std::shared_ptr<const ShapedText> shaped;
    mutable std::shared_ptr<const TextBlock> block;
    mutable Vec2 blockRoom;  // the node's size that the block was made for
    std::shared_ptr<const LetterQuads> quads;
};

}  // namespace engine
