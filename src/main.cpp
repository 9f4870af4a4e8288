/*
 * Starts the game, then opens the audio, runs the loop and closes audio before display.
 */
#include "app/Game.h"
#include "platform/audio/Audio.h"
#include "platform/loop/Loop.h"

int main() {
    engine::Display::Options display;
    display.title = "Orvanthal";
    orvanthal::Game::Start(display);
    engine::Audio::Open();
    engine::Loop::Run();
    engine::Audio::Close();
    engine::Display::Close();
    return 0;
}
