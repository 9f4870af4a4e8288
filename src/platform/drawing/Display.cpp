#include "platform/drawing/Display.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <memory>
#include <stdexcept>
#include <thread>
#include <vector>

#include "platform/drawing/GeometryPainter.h"
#include "platform/drawing/GraphicsDevice.h"
#include "platform/drawing/PictureBudget.h"
#include "platform/drawing/Resolution.h"
#include "platform/drawing/SceneDrawing.h"
#include "platform/drawing/TexturePages.h"

namespace engine {
namespace {

using Time = std::chrono::steady_clock;

constexpr float windowDensity = 1;

// Saved pictures are drawn with twice the pixels along each side and then halved: smooth edges also
// where the renderer has none.
constexpr int pictureDensity = 2;
constexpr float unseenDensity = 0.1f;

// Width to height of the phones and tablets that screens are laid out for.
constexpr float narrowestShape = 9.0f / 20;
constexpr float widestShape = 3.0f / 4;

struct State {
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    SDL_Surface* memory = nullptr;  // what the renderer stands on without a window
    std::unique_ptr<GeometryPainter> painter;
    std::unique_ptr<SceneDrawing> scene;
    Vec2 size{1080, 1920};  // without a window
    int targetFrameRate = 0;
    Time::time_point nextFrame;
};

State& state() {
    static State& instance = *new State;
    return instance;
}

[[noreturn]] void fail(const std::string& what) { throw std::runtime_error(what + ": " + SDL_GetError()); }

// A portrait window that fits on a desktop's screen.
void fitToScreen(int& width, int& height) {
    SDL_Rect room{};
    if (SDL_GetDisplayUsableBounds(0, &room) != 0 || height <= 0) return;
    const float share = std::min({1.0f, room.w * 0.95f / width, room.h * 0.92f / height});
    width = static_cast<int>(width * share);
    height = static_cast<int>(height * share);
}

Vec2 windowSize() {
    if (!state().window) return state().size;
    int width = 0;
    int height = 0;
    SDL_GetWindowSizeInPixels(state().window, &width, &height);
    return {static_cast<float>(std::max(width, 1)), static_cast<float>(std::max(height, 1))};
}

// The width and height of the bars beside and above the game.
Vec2 margin() { return (windowSize() - Display::Size()) / 2; }

void draw(float density) {
    const Vec2 size = Display::Size();
    TexturePages::Trim();
    PictureBudget::Begin(density != windowDensity);
    Resolution::SetMain(std::min(size.x / 1080, size.y / 1920) * density);
    if (!state().painter) {
        state().painter = std::make_unique<GeometryPainter>(GraphicsDevice::Renderer());
        state().scene = std::make_unique<SceneDrawing>(*state().painter);
    }
    state().painter->Begin(size, density);
    state().scene->Draw();
    state().painter->End();
}

// Draws into memory and reads its colours, red, green and blue.
PixelImage drawnInMemory(float density) {
    SDL_Renderer& renderer = GraphicsDevice::Renderer();
    const Vec2 size = Display::Size() * density;
    PixelImage image{static_cast<int>(size.x), static_cast<int>(size.y), {}};
    image.pixels.resize(static_cast<size_t>(image.width) * image.height * 3);
    const std::unique_ptr<SDL_Texture, decltype(&SDL_DestroyTexture)> target(
        SDL_CreateTexture(&renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, image.width,
                          image.height),
        SDL_DestroyTexture);
    if (!target || SDL_SetRenderTarget(&renderer, target.get()) != 0) fail("no room for a picture");
    SDL_SetRenderDrawColor(&renderer, 0, 0, 0, 255);
    SDL_RenderClear(&renderer);
    draw(density);
    const int failed =
        SDL_RenderReadPixels(&renderer, nullptr, SDL_PIXELFORMAT_RGB24, image.pixels.data(), image.width * 3);
    SDL_SetRenderTarget(&renderer, nullptr);
    if (failed) fail("the picture can't be read back");
    return image;
}

// Every pixel is the mean of four.
PixelImage halved(const PixelImage& large) {
    PixelImage small{large.width / pictureDensity, large.height / pictureDensity, {}};
    small.pixels.resize(static_cast<size_t>(small.width) * small.height * 3);
    uint8_t* to = small.pixels.data();
    for (int y = 0; y < small.height; ++y) {
        const uint8_t* upper = large.At(0, y * pictureDensity);
        const uint8_t* lower = large.At(0, y * pictureDensity + 1);
        for (int x = 0; x < small.width; ++x, upper += 6, lower += 6) {
            for (int c = 0; c < 3; ++c) {
                *to++ = static_cast<uint8_t>((upper[c] + upper[c + 3] + lower[c] + lower[c + 3] + 2) / 4);
            }
        }
    }
    return small;
}

}  // namespace

SDL_Renderer& GraphicsDevice::Renderer() {
    if (state().renderer) return *state().renderer;
    state().memory = SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_RGBA32);
    state().renderer = state().memory ? SDL_CreateSoftwareRenderer(state().memory) : nullptr;
    if (!state().renderer) fail("nothing to draw with");
    return *state().renderer;
}

void GraphicsDevice::Close() {
    state().scene.reset();
    state().painter.reset();
    if (state().renderer) SDL_DestroyRenderer(state().renderer);
    if (state().memory) SDL_FreeSurface(state().memory);
    state().renderer = nullptr;
    state().memory = nullptr;
    ++id;
    TexturePages::Clear();
}

void Display::Open(const Options& options) {
    Close();
    state().size = {static_cast<float>(options.width), static_cast<float>(options.height)};
    if (!options.hasWindow) return;
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) fail("no screen to open a window on");
    SDL_StopTextInput();  // nobody types yet
    int width = options.width;
    int height = options.height;
    fitToScreen(width, height);
    state().window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                      width, height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!state().window) fail("the window can't be opened");
    state().renderer = SDL_CreateRenderer(state().window, -1, SDL_RENDERER_PRESENTVSYNC);
    if (!state().renderer) fail("nothing to draw with");
}

void Display::Close() {
    GraphicsDevice::Close();
    if (state().window) SDL_DestroyWindow(state().window);
    state().window = nullptr;
}

bool Display::IsVisible() {
    constexpr Uint32 unseen = SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED;
    return !state().window || !(SDL_GetWindowFlags(state().window) & unseen);
}

Vec2 Display::Size() {
    const Vec2 size = windowSize();
    if (!state().window) return size;
    return {std::min(size.x, std::ceil(size.y * widestShape)),
            std::min(size.y, std::ceil(size.x / narrowestShape))};
}

Vec2 Display::FromWindow(Vec2 share) { return share * windowSize() - margin(); }

Rect Display::SafeArea() { return {{0, 0}, Size()}; }

float Display::RefreshRate() {
    SDL_DisplayMode mode{};
    const int screen = state().window ? SDL_GetWindowDisplayIndex(state().window) : -1;
    const bool isKnown =
        screen >= 0 && SDL_GetCurrentDisplayMode(screen, &mode) == 0 && mode.refresh_rate > 0;
    return isKnown ? static_cast<float>(mode.refresh_rate) : 60;
}

void Display::SetTargetFrameRate(int picturesPerSecond) { state().targetFrameRate = picturesPerSecond; }

void Display::SetSize(int width, int height) {
    state().size = {static_cast<float>(width), static_cast<float>(height)};
    if (state().window) SDL_SetWindowSize(state().window, width, height);
}

void Display::SetFullScreen(bool isFull) {
    if (state().window) SDL_SetWindowFullscreen(state().window, isFull ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

void Display::SetSleepAllowed(bool isAllowed) {
    if (!state().window) return;
    isAllowed ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
}

void Display::Draw() {
    if (!state().window) return;
    SDL_SetRenderDrawColor(state().renderer, 0, 0, 0, 255);
    SDL_RenderClear(state().renderer);
    const SDL_Rect area{static_cast<int>(margin().x), static_cast<int>(margin().y),
                        static_cast<int>(Size().x), static_cast<int>(Size().y)};
    SDL_RenderSetViewport(state().renderer, &area);
    draw(windowDensity);
    SDL_RenderPresent(state().renderer);

    // Waits also where the driver doesn't, so that the game never runs a device hot.
    const float rate =
        state().targetFrameRate > 0 ? static_cast<float>(state().targetFrameRate) : RefreshRate();
    const auto frame = std::chrono::duration_cast<Time::duration>(std::chrono::duration<float>(0.98f / rate));
    std::this_thread::sleep_until(state().nextFrame);
    state().nextFrame = Time::now() + frame;
}

PixelImage Display::TakePicture() { return halved(drawnInMemory(pictureDensity)); }

void Display::DrawUnseen() { drawnInMemory(unseenDensity); }

void Display::SavePicture(const std::filesystem::path& file) {
    PixelImage image = TakePicture();
    const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> surface(
        SDL_CreateRGBSurfaceWithFormatFrom(image.pixels.data(), image.width, image.height, 24,
                                           image.width * 3, SDL_PIXELFORMAT_RGB24),
        SDL_FreeSurface);
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
    if (!surface || IMG_SavePNG(surface.get(), file.c_str()) != 0) fail("can't write " + file.string());
}

}  // namespace engine
