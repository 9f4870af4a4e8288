#include "platform/hosted/ServicePage.h"

#include <vector>

#include "platform/hosted/PageWords.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Arrival.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/Text.h"

namespace engine {
namespace {

std::vector<ServicePage*> openPages;  // the one on top last

// The pages' own layer lies above everything that the game shows.
Node& layer() {
    Node* found = Scene::Root().Find("service_pages");
    if (!found) {
        found = &Scene::Root().AddChild("service_pages");
        found->Add<ScreenRoot>();
    }
    found->SetAsLast();
    return *found;
}

}  // namespace

ServicePage::ServicePage(std::string_view templateName) : window(Templates::Make(templateName, layer())) {
    Arrival::Begin(*window);
    for (Text* text : window->FindAllBelow<Text>()) text->SetText(PageWords::Say(text->GetText()));
    openPages.push_back(this);
    TakeBackKey();
}

Task<std::string> ServicePage::Press() {
    pressed = {};
    const Answer<std::string> answer = pressed;
    if (!window) co_return "";
    for (Button* button : window->FindAllBelow<Button>()) {
        button->RemoveListeners();
        button->OnPress([answer, name = button->GetNode().Name()] { answer.Set(name); });
    }
    co_return co_await answer;
}

void ServicePage::Close() {
    if (std::erase(openPages, this) == 0) return;
    TakeBackKey();
    if (window) window->Destroy();
    // Whoever waits goes on here and may take this object with them.
    const Answer<std::string> waiting = pressed;
    waiting.Set("");
}

// The key belongs to the page on top, and to the game again when there is none.
void ServicePage::TakeBackKey() {
    if (openPages.empty()) return Input::SetBackTaker({});
    Input::SetBackTaker([] {
        const Answer<std::string> waiting = openPages.back()->pressed;
        waiting.Set("");
    });
}

}  // namespace engine
