/*
 * Turns a text into letters on the screen in three kept steps: the shape from text, marks and
 * font, the block of lines for the node's size, and the quads with colour and place. A setter
 * drops the steps that its value enters into, and whoever needs a step makes it again. Measuring
 * therefore works before anything is drawn, and a text that stays the same is only drawn from its
 * quads.
 */
#include "platform/ui/Text.h"

#include <algorithm>
#include <cmath>

#include "platform/drawing/Painter.h"
#include "platform/drawing/Resolution.h"
#include "platform/scene/Attributes.h"
#include "platform/scene/Node.h"
#include "platform/text/LetterQuads.h"
#include "platform/text/ShapedText.h"
#include "platform/text/TextBlock.h"

namespace engine {
namespace {

constexpr float smallestShare = 0.4f;  // nobody could read it any smaller

// "\n" in a template is a line feed.
std::string withLineFeeds(std::string text) {
    for (size_t at = text.find("\\n"); at != std::string::npos; at = text.find("\\n", at)) {
        // The backslash becomes the line feed and the n goes. The search can go on at the same
        // place, as a line feed doesn't match.
        text[at] = '\n';
        text.erase(at + 1, 1);
    }
    return text;
}

}  // namespace

void Text::SetText(std::string newText) {
    if (text == newText) return;
    text = std::move(newText);
    ForgetShape();
}

const std::string& Text::GetText() const { return text; }

void Text::SetColor(Color newColor) {
    if (color == newColor) return;
    color = newColor;
    // Colour enters only the quads, so the lines stay and the layout isn't touched.
    quads.reset();
}

Color Text::GetColor() const { return color; }

void Text::SetFont(FontRef newFont) {
    if (font == newFont) return;
    font = std::move(newFont);
    ForgetShape();
}

const FontRef& Text::GetFont() const {
    // Fetched at the first call, even for a text with its own font. It is never destroyed, so it
    // outlasts other statics at exit.
    static const FontRef& main = *new FontRef(Font::Get("main"));
    return font ? font : main;
}

void Text::SetSize(float newSize) {
    if (size == newSize) return;
    size = newSize;
    ForgetBlock();
}

void Text::SetLineSpacing(float factor) {
    if (lineSpacing == factor) return;
    lineSpacing = factor;
    ForgetBlock();
}

void Text::SetAlign(Align newAlign) {
    align = newAlign;
    // The block doesn't know the alignment; only the quads place the lines across.
    quads.reset();
}

void Text::SetHasMarks(bool newHasMarks) {
    if (hasMarks == newHasMarks) return;
    hasMarks = newHasMarks;
    ForgetShape();
}

void Text::ForgetShape() {
    shaped.reset();
    ForgetBlock();
}

// Whoever arranges this node may have to do it again: it needs another room now.
void Text::ForgetBlock() {
    block.reset();
    quads.reset();
    GetNode().TouchLayout();
}

const ShapedText& Text::Shaped() const {
    if (!shaped) shaped = ShapedText::Get(text, hasMarks, *GetFont());
    return *shaped;
}

std::shared_ptr<const TextBlock> Text::Arrange() const {
    const Vec2 room = GetNode().Size();
    const auto at = [&](float share) {
        // What a player types has no marks, and its lines would jump with every letter.
        return std::make_shared<const TextBlock>(Shaped(), size, share, WrapWidth(room.x), lineSpacing,
                                                 hasMarks);
    };
    const auto fits = [&](const TextBlock& tried) {
        // Half a unit allows for rounding. A block that had to break a word doesn't fit, so the
        // text shrinks before it splits one.
        return tried.extent.x <= room.x + 0.5f && tried.extent.y <= room.y + 0.5f && !tried.breaksWords;
    };
    // Full size is tried first, so a text that fits or may not shrink is laid out once.
    auto whole = at(1);
    if (!shrinks || fits(*whole)) return whole;
    float low = smallestShare;
    float high = 1;
    // Whole half units only, so that many texts don't need letters of as many sizes.
    const float step = 0.5f / size;
    // Halves the range between a share that fits and one that doesn't. At size 40 the step is
    // 0.0125, and six tries suffice. If nothing fits, low stays at the smallest share.
    while (high - low > step) {
        const float middle = (low + high) * 0.5f;
        (fits(*at(middle)) ? low : high) = middle;
    }
    // Rounded down, so as not to exceed the share that fitted: 0.709 at size 40 becomes 0.7, which
    // is 28 units.
    return at(std::max(std::floor(low / step) * step, smallestShare));
}

const TextBlock& Text::Block() const {
    const Vec2 room = GetNode().Size();
    // No setter hears of a new node size, so it is compared here at each use.
    if (!block || blockRoom != room) {
        block = Arrange();
        blockRoom = room;
    }
    return *block;
}

float Text::Side() const { return align == Align::Left ? 0 : align == Align::Right ? 1 : 0.5f; }

Vec2 Text::SizeFor(float width) const {
    // A block of its own at full size, whatever shrinking and wrapping are set; the kept block
    // stays as it is.
    return TextBlock(Shaped(), size, 1, width, lineSpacing, hasMarks).extent;
}

bool Text::Fits() const {
    const Vec2 room = GetNode().Size();
    const Vec2 needed = Block().extent;
    return needed.x <= room.x + 0.5f && needed.y <= room.y + 0.5f;
}

Rect Text::LinesArea() const {
    const Rect area = GetNode().LocalRect();
    const Vec2 extent = Block().extent;
    const float left = area.min.x + (area.Width() - extent.x) * Side();
    // Height counts 0, 1, 2 from the top, so half of it is the share of the free room above the
    // lines. With 60 units free, Middle leaves 30 above.
    const float top = area.max.y - (area.Height() - extent.y) * static_cast<float>(height) / 2;
    return {{left, top - extent.y}, {left + extent.x, top}};
}

void Text::Draw(Painter& painter) {
    if (text.empty() || color.a <= 0) return;
    // LinesArea may make a new block, which the comparison below notices. Holding the old one also
    // keeps the new one from getting the same address.
    const std::shared_ptr<const TextBlock> before = block;
    const Rect lines = LinesArea();
    // Letters and outline may reach past the lines, so a margin of half the size counts as visible
    // too.
    const Vec2 reach = Vec2{size, size} * 0.5f;
    if (!painter.Visible().Overlaps({lines.min - reach, lines.max + reach})) return;

    const int step = Resolution::Step(painter.PixelsPerUnit());
    if (!quads || before != block || !quads->Suits(step)) {
        const LetterQuads::Look look{color, outlineColor, outline, Side()};
        quads = std::make_shared<const LetterQuads>(Shaped(), Block(), look, GetNode().LocalRect(),
                                                    lines.max.y, step);
    }
    quads->Draw(painter);
}

void Text::Read(const Attributes& attributes) {
    if (attributes.Has("text")) text = withLineFeeds(attributes.Text("text"));
    size = attributes.Number("size", size);
    color = attributes.Color("color", color);
    outline = attributes.Number("outline", outline);
    outlineColor = attributes.Color("outlineColor", outlineColor);
    lineSpacing = attributes.Number("lineSpacing", lineSpacing);
    shrinks = attributes.Flag("shrink", shrinks);
    wraps = attributes.Flag("wrap", wraps);
    hasMarks = attributes.Flag("marks", hasMarks);
    align = attributes.Choice("align", {"left", "center", "right"}, align);
    // The words stand in the order of the enum, whose numbers LinesArea reckons with.
    height = attributes.Choice("valign", {"top", "middle", "bottom"}, height);
    if (attributes.Has("font")) font = Font::Get(attributes.Text("font"), attributes);
}

}  // namespace engine
