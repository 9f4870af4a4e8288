#include "platform/input/DeviceInput.h"

#include <SDL.h>

#include <utility>
#include <vector>

#include "platform/base/Errors.h"
#include "platform/drawing/Display.h"
#include "platform/input/Input.h"
#include "platform/loop/Loop.h"

namespace engine {
namespace {

constexpr int mouseFinger = 0;

bool isComposing = false;  // an input method puts letters together
bool isShortcut = false;   // the last event was one

// From shares of the window, counted from its upper left corner.
Vec2 toPixels(float x, float y) { return Display::FromWindow({x, 1 - y}); }

Vec2 toPixels(Uint32 windowId, int x, int y) {
    int width = 1;
    int height = 1;
    if (SDL_Window* window = SDL_GetWindowFromID(windowId)) SDL_GetWindowSize(window, &width, &height);
    return toPixels(static_cast<float>(x) / static_cast<float>(width),
                    static_cast<float>(y) / static_cast<float>(height));
}

void readFinger(const SDL_TouchFingerEvent& event, Input::Phase phase) {
    Input::FeedTouch(static_cast<int>(event.fingerId) + 1, phase, toPixels(event.x, event.y));
}

void readMouseButton(const SDL_MouseButtonEvent& event) {
    if (event.which == SDL_TOUCH_MOUSEID || event.button != SDL_BUTTON_LEFT) return;
    const auto phase = event.type == SDL_MOUSEBUTTONDOWN ? Input::Phase::Down : Input::Phase::Up;
    Input::FeedTouch(mouseFinger, phase, toPixels(event.windowID, event.x, event.y));
}

void readMouseMotion(const SDL_MouseMotionEvent& event) {
    if (event.which == SDL_TOUCH_MOUSEID) return;
    const Vec2 position = toPixels(event.windowID, event.x, event.y);
    Input::FeedPointer(position);
    if (event.state & SDL_BUTTON_LMASK) Input::FeedTouch(mouseFinger, Input::Phase::Moved, position);
}

void paste() {
    char* text = SDL_GetClipboardText();
    Input::FeedText(text);
    SDL_free(text);
}

// The letter of a key. Where it isn't Latin, the key's place counts: Ctrl+V is Ctrl+М on a Russian keyboard.
SDL_Keycode letterOf(const SDL_Keysym& key) {
    const bool isLatin = key.sym < 0x80 || (key.sym & SDLK_SCANCODE_MASK);
    if (isLatin || key.scancode < SDL_SCANCODE_A || key.scancode > SDL_SCANCODE_Z) return key.sym;
    return SDLK_a + (key.scancode - SDL_SCANCODE_A);
}

// A letter key with Ctrl, or with the Mac's command key. With Alt it would be one that types "@" or "€".
bool isShortcutKey(const SDL_Keysym& key) {
    return (key.mod & (KMOD_CTRL | KMOD_GUI)) && !(key.mod & KMOD_ALT) && !(key.sym & SDLK_SCANCODE_MASK);
}

void readKey(const SDL_KeyboardEvent& event) {
    isShortcut = isShortcutKey(event.keysym);
    switch (letterOf(event.keysym)) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            if (!event.repeat) Input::FeedBack();
            break;
        case SDLK_BACKSPACE:
            Input::FeedErase();
            break;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            Input::FeedReturn();
            break;
        case SDLK_v:
            if (isShortcut) paste();
            break;
        default:
            break;
    }
}

void tell(const std::function<void(bool)>& callback, bool value) {
    if (callback) Errors::Guard([] { return "the game's window"; }, [&] { callback(value); });
}

void readWindow(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            tell(Loop::onFocus, true);
            break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            Input::FeedAbsence();
            tell(Loop::onFocus, false);
            break;
        case SDL_WINDOWEVENT_MINIMIZED:
            Input::FeedAbsence();
            tell(Loop::onPaused, true);
            break;
        case SDL_WINDOWEVENT_RESTORED:
            tell(Loop::onPaused, false);
            break;
        default:
            break;
    }
}

void readComposed(const char* text) {
    isComposing = *text != '\0';
    Input::FeedComposed(text);
}

void read(const SDL_Event& event) {
    const bool isOfShortcut = std::exchange(isShortcut, false);
    switch (event.type) {
        case SDL_QUIT:
            Loop::Quit();
            break;
        case SDL_APP_WILLENTERBACKGROUND:
            Input::FeedAbsence();
            tell(Loop::onPaused, true);
            break;
        case SDL_APP_DIDENTERFOREGROUND:
            tell(Loop::onPaused, false);
            break;
        case SDL_WINDOWEVENT:
            readWindow(event.window);
            break;
        case SDL_FINGERDOWN:
            readFinger(event.tfinger, Input::Phase::Down);
            break;
        case SDL_FINGERMOTION:
            readFinger(event.tfinger, Input::Phase::Moved);
            break;
        case SDL_FINGERUP:
            readFinger(event.tfinger, Input::Phase::Up);
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            readMouseButton(event.button);
            break;
        case SDL_MOUSEMOTION:
            readMouseMotion(event.motion);
            break;
        case SDL_MOUSEWHEEL:
            Input::FeedWheel(event.wheel.preciseY);
            break;
        case SDL_TEXTINPUT:
            // Some keyboards type a letter for a shortcut, too.
            if (!isOfShortcut) Input::FeedText(event.text.text);
            break;
        case SDL_TEXTEDITING:
            readComposed(event.edit.text);
            break;
        case SDL_TEXTEDITING_EXT:
            readComposed(event.editExt.text);
            SDL_free(event.editExt.text);
            break;
        case SDL_KEYDOWN:
            readKey(event.key);
            break;
        default:
            break;
    }
}

}  // namespace

// Some input methods hand over what they have composed only behind the key that has ended it.
void DeviceInput::Pump() {
    std::vector<SDL_Event> later;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        const bool mayBeEarly = event.type == SDL_KEYDOWN || event.type == SDL_TEXTINPUT;
        if (isComposing && mayBeEarly) {
            later.push_back(event);
        } else {
            read(event);
        }
    }
    for (const SDL_Event& key : later) read(key);
}

void DeviceInput::Wait(float seconds) { SDL_WaitEventTimeout(nullptr, static_cast<int>(seconds * 1000)); }

void DeviceInput::SetTyping(bool isTyping) {
    isComposing = false;
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    if (!isTyping) return SDL_StopTextInput();
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // long ones would come in pieces
    SDL_StartTextInput();
    // An input method that was stopped hands over what it had: the former field has taken that already.
    SDL_PumpEvents();
    SDL_FlushEvents(SDL_TEXTEDITING, SDL_TEXTEDITING_EXT);
}

}  // namespace engine
