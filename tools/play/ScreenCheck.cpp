#include "ScreenCheck.h"

#include "platform/drawing/Display.h"
#include "platform/scene/Scene.h"
#include "platform/ui/Fade.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "platform/ui/LayoutPass.h"
#include "platform/ui/Mask.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/Text.h"

using namespace engine;

namespace {

constexpr float visible = 0.3f;  // less than this of a picture or text is on its way in or out
constexpr float slack = 6;       // pixels that nobody notices

// Lines are higher than their letters: only what lies between the tops and the feet of letters counts.
Rect lettersOf(const Text& text) {
    const ScreenRoot* screen = ScreenRoot::Above(text.GetNode());
    if (!screen) return {};
    const Rect lines = text.LinesArea();
    const Affine place = screen->GetNode().World().Inverse() * text.GetNode().World();
    const Vec2 corners[] = {screen->ToPixels(place.Point(lines.min)),
                            screen->ToPixels(place.Point(lines.max))};
    Rect area = Rect::Around(corners);
    const float margin = std::min(area.Height() * 0.2f, 14.0f);
    area.min.y += margin;
    area.max.y -= margin;
    return area;
}

// Players may type any mark.
bool isTyped(const Text& text) {
    const Node* above = text.GetNode().Parent();
    const auto* field = above ? above->Find<InputField>() : nullptr;
    return field && field->GetText() == text.GetText();
}

std::string quoted(const Text& text) { return "\"" + text.Path() + "\" (\"" + text.GetText() + "\")"; }

}  // namespace

std::vector<std::string> ScreenCheck::Find() {
    LayoutPass::Run();
    ScreenCheck check;
    check.Collect(Scene::Root(), {{0, 0}, Display::Size()}, 1);
    for (size_t i = 0; i < check.seen.size(); ++i) {
        if (!check.seen[i].text) continue;
        check.CheckText(i);
        check.CheckBox(i);
        check.CheckOverlaps(i);
    }
    return check.problems;
}

void ScreenCheck::Collect(const Node& node, const Rect& clip, float alpha) {
    if (!node.IsActiveInScene()) return;
    if (const auto* fade = node.Find<Fade>(); fade && fade->IsRunning()) alpha *= fade->GetColor().a;
    const auto* mask = node.Find<Mask>();
    const Rect inside = mask && mask->IsRunning() ? clip.Intersection(ScreenRoot::PixelsOf(node)) : clip;
    const auto* image = node.Find<Image>();
    if (image && image->IsRunning() && image->GetPicture() && image->GetColor().a * alpha > visible)
        seen.push_back({nullptr, image, ScreenRoot::PixelsOf(node).Intersection(inside)});
    const auto* text = node.Find<Text>();
    if (text && text->IsRunning() && !text->GetText().empty() && text->GetColor().a * alpha > visible)
        seen.push_back({text, nullptr, lettersOf(*text).Intersection(inside)});
    for (const Node* child : node.Children()) Collect(*child, inside, alpha);
}

void ScreenCheck::CheckText(size_t index) {
    const Text& text = *seen[index].text;
    const std::string& words = text.GetText();
    if (!text.Fits()) problems.push_back(quoted(text) + " is cut off");
    if (isTyped(text)) return;
    for (const char* mark : {"{", "}", "##"}) {
        if (words.find(mark) != std::string::npos)
            problems.push_back(quoted(text) + " still has its \"" + mark + "\"");
    }
}

// A text stands on the topmost picture that holds it, or is a box (boxes have borders) below its middle.
void ScreenCheck::CheckBox(size_t index) {
    const Rect letters = lettersOf(*seen[index].text);
    if (seen[index].area != letters) return;  // half out of its list, as its box is
    for (size_t i = index; i-- > 0;) {
        const Image* image = seen[i].image;
        if (!image || !seen[i].area.Contains(letters.Center())) continue;
        const Rect box = ScreenRoot::PixelsOf(image->GetNode());
        const Rect around{box.min - Vec2{slack, slack}, box.max + Vec2{slack, slack}};
        if (around.Contains(letters.min) && around.Contains(letters.max)) return;
        if (!image->GetPicture()->HasBorders()) continue;
        problems.push_back(quoted(*seen[index].text) + " sticks out of \"" + image->Path() + "\"");
        return;
    }
}

void ScreenCheck::CheckOverlaps(size_t index) {
    for (size_t i = 0; i < index; ++i) {
        if (!seen[i].text) continue;
        const Rect both = seen[i].area.Intersection(seen[index].area);
        if (both.Width() <= slack || both.Height() <= slack || IsCovered(both, i, index)) continue;
        problems.push_back(quoted(*seen[index].text) + " lies over " + quoted(*seen[i].text));
    }
}

bool ScreenCheck::IsCovered(const Rect& area, size_t after, size_t before) const {
    for (size_t i = after + 1; i < before; ++i) {
        if (seen[i].image && seen[i].area.Contains(area.min) && seen[i].area.Contains(area.max)) return true;
    }
    return false;
}
