#include "platform/input/DeviceInput.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "platform/device/Device.h"
#include "platform/drawing/Display.h"
#include "platform/input/Input.h"

using namespace engine;

namespace {

// What the system tells while somebody types.
class Typing : public testing::Test {
protected:
    void SetUp() override {
        ::setenv("SDL_VIDEODRIVER", "dummy", 1);
        Display::Open({.title = "typing"});
        DeviceInput::SetTyping(true);
    }
    void TearDown() override { Display::Close(); }

    static void Press(SDL_Keycode letter, SDL_Scancode place, Uint16 modifiers = KMOD_NONE) {
        SDL_Event event{.type = SDL_KEYDOWN};
        event.key.keysym = {place, letter, modifiers, 0};
        SDL_PushEvent(&event);
    }
    static void Type(const char* text) {
        SDL_Event event{.type = SDL_TEXTINPUT};
        SDL_strlcpy(event.text.text, text, sizeof event.text.text);
        SDL_PushEvent(&event);
    }
    static void Compose(const char* text) {
        SDL_Event event{.type = SDL_TEXTEDITING};
        SDL_strlcpy(event.edit.text, text, sizeof event.edit.text);
        SDL_PushEvent(&event);
    }
    static std::string Typed() {
        DeviceInput::Pump();
        Input::BeginFrame();
        return Input::Typed();
    }
};

}  // namespace

TEST_F(Typing, PastesWithTheSameKeyOnEveryKeyboard) {
    Device::SetClipboard("code");
    Press(SDLK_v, SDL_SCANCODE_V, KMOD_LCTRL);
    EXPECT_EQ(Typed(), "code");
    Press(0x43C, SDL_SCANCODE_V, KMOD_LCTRL);  // м
    Type("м");
    EXPECT_EQ(Typed(), "code");
    Press(SDLK_v, SDL_SCANCODE_PERIOD, KMOD_LCTRL);  // the Dvorak keyboard
    EXPECT_EQ(Typed(), "code");
    Press(SDLK_k, SDL_SCANCODE_V, KMOD_LCTRL);
    EXPECT_EQ(Typed(), "");
    Press(SDLK_q, SDL_SCANCODE_Q, KMOD_LCTRL | KMOD_RALT);
    Type("@");
    EXPECT_EQ(Typed(), "@");
}

TEST_F(Typing, ComposedLettersComeBeforeTheKeyThatEndsThem) {
    Compose("하");
    EXPECT_EQ(Typed(), "");
    EXPECT_EQ(Input::Composed(), "하");
    Press(SDLK_1, SDL_SCANCODE_1);
    Type("1");
    Press(SDLK_RETURN, SDL_SCANCODE_RETURN);
    Compose("");
    Type("하");
    EXPECT_EQ(Typed(), "하1");
    EXPECT_EQ(Input::Composed(), "");
    EXPECT_FALSE(Input::IsReturnPressed());
    Input::BeginFrame();
    EXPECT_TRUE(Input::IsReturnPressed());
}
