#include "Sight.h"

#include <cctype>
#include <functional>
#include <stdexcept>

#include "Finger.h"
#include "StepKind.h"
#include "app/state/states.h"
#include "platform/scene/Scene.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/PointerArea.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/TouchRouter.h"

using namespace engine;

namespace {

template <class Widget>
void addShown(std::vector<Node*>& things) {
    for (const Widget* widget : Scene::Root().FindAllBelow<Widget>()) {
        if (widget->IsRunning() && ScreenRoot::Above(widget->GetNode())) things.push_back(&widget->GetNode());
    }
}

}  // namespace

std::vector<Node*> Sight::Things() {
    std::vector<Node*> things;
    addShown<Button>(things);
    addShown<PointerArea>(things);
    addShown<InputField>(things);
    return things;
}

bool Sight::IsWithinReach(const Node& node) {
    const Node* touched = TouchRouter::TopmostAt(Finger::CenterOf(node));
    while (touched && touched != &node) touched = touched->Parent();
    return touched != nullptr;
}

size_t Sight::Fingerprint() {
    size_t print = static_cast<size_t>(orvanthal::states::openedWindows.Count());
    for (const Node* thing : Things()) print = print * 31 + std::hash<std::string>()(thing->Name());
    return print;
}

std::string Sight::Read(const Text& text) {
    std::string plain;
    bool isMark = false;
    for (const char letter : text.GetText()) {
        if (letter == '<') isMark = true;
        if (!isMark) plain += letter == '\n' ? ' ' : letter;
        if (letter == '>') isMark = false;
    }
    return plain;
}

float Sight::NumberIn(const std::string& words) {
    std::string digits;
    for (const char letter : words) {
        if (std::isdigit(static_cast<unsigned char>(letter)) || (letter == '.' && !digits.empty())) {
            digits += letter;
        } else if (letter != ',' && !digits.empty()) {
            break;
        }
    }
    if (digits.empty()) throw std::runtime_error("there is no number in \"" + words + "\"");
    return toNumber(digits);
}
