/*
 * Starts the game, runs the loop until it ends, then closes sound and display. A start that throws
 * is logged and gives exit code 1.
 */
#include "platform/audio/Audio.h"
#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/loop/Loop.h"
#include "start/Game.h"

int main() {
    using namespace engine;
    Log::Secure();
    try {
        Display::Options display;
        display.title = "Orvanthal";
        orvanthal::Game::Start(display);
    } catch (...) {
        Log::Error("the game can't start: " + Errors::Text(std::current_exception()));
        return 1;
    }
    Audio::Open();
    Loop::Run();
    Audio::Close();
    Display::Close();
    return 0;
}
