#include "app/Game.h"
#include "platform/loop/Loop.h"

int main() {
    orvanthal::Game::Start();
    engine::Loop::Run();
    return 0;
}
