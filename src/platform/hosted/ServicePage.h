#pragma once

#include <string>
#include <string_view>

#include "platform/scene/Node.h"
#include "platform/scene/Ref.h"
#include "platform/tasks/Answer.h"
#include "platform/tasks/Task.h"

namespace engine {

// A page that an embedded service shows on top of the game, where a hosted one would open a page of its own:
// a payment, an account chooser, an advert. It is there as long as this object.
class ServicePage {
public:
    explicit ServicePage(std::string_view templateName);
    ~ServicePage() { Close(); }
    ServicePage(const ServicePage&) = delete;

    Node& Window() { return *window; }

    // Waits for a press and gives the name of the button. Empty: the back key, or closed from outside.
    Task<std::string> Press();
    void Close();

private:
    static void TakeBackKey();

    Ref<Node> window;
    Answer<std::string> pressed;
};

}  // namespace engine
