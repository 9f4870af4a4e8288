#include "app/Game.h"
#include "platform/loop/Loop.h"

int main() {
    engine::Display::Options display;
    display.title = "Orvanthal";
    orvanthal::Game::Start(display);
    engine::Loop::Run();
    return 0;
}
