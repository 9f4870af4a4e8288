// What the engine adds to the renderer's own work for a full battle screen: 300 moving enemies and 60 towers
// with their bars, and the texts of the HUD.

#include <SDL.h>
#include <dlfcn.h>

#include <cmath>
#include <cstdio>
#include <string>
#include <vector>

#include "bench/Measure.h"
#include "bench/Screen.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Display.h"
#include "platform/drawing/GeometryPainter.h"
#include "platform/drawing/GraphicsDevice.h"
#include "platform/drawing/SceneDrawing.h"
#include "platform/drawing/SortingGroup.h"
#include "platform/drawing/Sprite.h"
#include "platform/scene/Attributes.h"
#include "platform/scene/Scene.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/Text.h"

namespace {

using namespace bench;
using namespace engine;

// The calls that reach the renderer, kept so that they can be made again with nothing around them.
struct Call {
    SDL_Texture* texture;
    SDL_BlendMode blend;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
};
std::vector<Call>* recording = nullptr;

}  // namespace

extern "C" int SDL_RenderGeometry(SDL_Renderer* renderer, SDL_Texture* texture, const SDL_Vertex* vertices,
                                  int vertexCount, const int* indices, int indexCount) {
    static const auto real =
        reinterpret_cast<decltype(&SDL_RenderGeometry)>(dlsym(RTLD_NEXT, "SDL_RenderGeometry"));
    if (recording) {
        SDL_BlendMode blend = SDL_BLENDMODE_BLEND;
        SDL_GetTextureBlendMode(texture, &blend);
        recording->push_back(
            {texture, blend, {vertices, vertices + vertexCount}, {indices, indices + indexCount}});
    }
    return real(renderer, texture, vertices, vertexCount, indices, indexCount);
}

namespace {

constexpr int enemyCount = 300;
constexpr int towerCount = 60;

Image& addImage(Node& parent, const char* picture, Rect area) {
    Node& node = parent.AddChild(picture);
    node.SetFrame({{0.5f, 0.5f}, {0.5f, 0.5f}, area.min, area.max});
    Image& image = node.Add<Image>();
    image.SetPicture(picture);
    return image;
}

Node& addUnit(Node& world, const std::string& picture, int order) {
    Node& unit = world.AddChild("unit");
    unit.Add<SortingGroup>().SetOrder(order);
    for (const std::string& part : {std::string("kit/circle"), picture}) {
        Sprite& sprite = unit.AddChild("sprite").Add<Sprite>();
        sprite.SetPicture(part);
        if (part == "kit/circle") sprite.SetColor({0, 0, 0, 0.3f});
    }
    Node& bar = unit.AddChild("bar");
    bar.SetFrame({{0.5f, 0.5f}, {0.5f, 0.5f}, {-0.5f, 0.7f}, {0.5f, 0.82f}});
    addImage(bar, "kit/white", {{-0.5f, -0.06f}, {0.5f, 0.06f}}).SetColor({0.1f, 0, 0.1f, 1});
    addImage(bar, "kit/white", {{-0.5f, -0.06f}, {0.5f, 0.06f}}).SetFill(0.6f);
    return unit;
}

std::vector<Node*> makeBattle() {
    Scene::Root().AddChild("cam").Add<Camera>();
    Node& world = Scene::Root().AddChild("ingame");
    world.SetScale(10);
    std::vector<Node*> enemies;
    for (int i = 0; i < enemyCount; ++i) {
        enemies.push_back(&addUnit(world, "new/icon/enemy/" + std::to_string(i % 8), i % 1000));
    }
    for (int i = 0; i < towerCount; ++i) {
        addUnit(world, "new/icon/unit/" + std::to_string(i % 8), 500)
            .SetPosition({static_cast<float>(i % 6) * 2 - 5, static_cast<float>(i / 6) * 2 - 9});
    }
    Node& screen = Scene::Root().AddChild("ui");
    screen.SetFrame({{0.5f, 0.5f}, {0.5f, 0.5f}, {-540, -960}, {540, 960}});
    screen.Add<ScreenRoot>();
    for (int i = 0; i < 24; ++i) {
        const Vec2 corner{static_cast<float>(i % 6) * 175 - 520,
                          i < 12 ? 940.0f - 90 * (i / 6 + 1) : -950.0f + 90 * (i / 6 - 2)};
        addImage(screen, "kit/counter", {corner, corner + Vec2{165, 64}});
        Node& label = screen.AddChild("t");
        label.SetFrame({{0.5f, 0.5f}, {0.5f, 0.5f}, corner, corner + Vec2{165, 64}});
        label.Add<Text>().Read(Attributes("t", {{"text", "Wave 12345"}, {"size", "32"}, {"outline", "3"}}));
    }
    return enemies;
}

void move(const std::vector<Node*>& enemies, int frame) {
    for (size_t i = 0; i < enemies.size(); ++i) {
        const float turn = static_cast<float>(frame) * 0.02f + static_cast<float>(i);
        enemies[i]->SetPosition({std::cos(turn) * 5, std::sin(turn * 1.3f) * 9});
    }
}

// Draws the same pictures and letters as a program without an engine does: a call for each, with its colour,
// its piece of the texture and its place.
void drawBare(SDL_Renderer& renderer, const std::vector<Call>& calls) {
    for (const Call& call : calls) {
        int width = 0;
        int height = 0;
        SDL_QueryTexture(call.texture, nullptr, nullptr, &width, &height);
        SDL_SetTextureBlendMode(call.texture, call.blend);
        for (size_t i = 0; i + 4 <= call.vertices.size(); i += 4) {
            const SDL_Vertex& first = call.vertices[i];
            const SDL_Vertex& last = call.vertices[i + 2];
            const SDL_Rect part{
                static_cast<int>(first.tex_coord.x * static_cast<float>(width)),
                static_cast<int>(first.tex_coord.y * static_cast<float>(height)),
                static_cast<int>((last.tex_coord.x - first.tex_coord.x) * static_cast<float>(width)),
                static_cast<int>((last.tex_coord.y - first.tex_coord.y) * static_cast<float>(height))};
            const SDL_FRect place{first.position.x, first.position.y, last.position.x - first.position.x,
                                  last.position.y - first.position.y};
            SDL_SetTextureColorMod(call.texture, first.color.r, first.color.g, first.color.b);
            SDL_SetTextureAlphaMod(call.texture, first.color.a);
            SDL_RenderCopyExF(&renderer, call.texture, &part, &place, 0, nullptr, SDL_FLIP_NONE);
        }
        SDL_SetTextureColorMod(call.texture, 255, 255, 255);
        SDL_SetTextureAlphaMod(call.texture, 255);
    }
    SDL_RenderFlush(&renderer);
}

// The renderer's part alone: the engine's own few calls, made again with what they were given.
void drawBatches(SDL_Renderer& renderer, const std::vector<Call>& calls) {
    for (const Call& call : calls) {
        SDL_SetTextureBlendMode(call.texture, call.blend);
        SDL_RenderGeometry(&renderer, call.texture, call.vertices.data(),
                           static_cast<int>(call.vertices.size()), call.indices.data(),
                           static_cast<int>(call.indices.size()));
    }
    SDL_RenderFlush(&renderer);
}

// Where there is no graphics driver the renderer does it all by itself.
void openDisplay() {
    allowWindowWithoutScreen();
    try {
        Display::Open({"", 1080, 1920, true});
        Display::SetSize(1080, 1920);
    } catch (const std::exception&) {
        Display::Open({"", 1080, 1920, false});
    }
}

}  // namespace

int main() {
    openDisplay();
    const std::vector<Node*> enemies = makeBattle();
    SDL_Renderer& renderer = GraphicsDevice::Renderer();
    GeometryPainter painter(renderer);
    SceneDrawing scene(painter);
    const auto drawScene = [&] {
        painter.Begin(Display::Size(), 1);
        scene.Draw();
        painter.End();
        SDL_RenderFlush(&renderer);
    };
    std::vector<double> engineTimes;
    std::vector<double> bareTimes;
    std::vector<double> batchTimes;
    std::vector<Call> calls;
    for (int frame = 0; frame < 300; ++frame) {
        move(enemies, frame);
        if (frame % 3 == 0) {
            calls.clear();
            recording = &calls;
            drawScene();
            recording = nullptr;
            batchTimes.push_back(workOf([&] { drawBatches(renderer, calls); }));
        } else if (frame % 3 == 1) {
            engineTimes.push_back(workOf(drawScene));
        } else {
            bareTimes.push_back(workOf([&] { drawBare(renderer, calls); }));
        }
        SDL_RenderPresent(&renderer);
    }
    const double engine = median(engineTimes);
    const double bare = median(bareTimes);
    std::fprintf(stderr, "%.0f x %.0f: engine %.3f ms (its %zu calls alone %.3f ms), bare %.3f ms\n",
                 Display::Size().x, Display::Size().y, engine * 1000, calls.size(), median(batchTimes) * 1000,
                 bare * 1000);
    std::printf("battle_screen_to_bare_drawing_calls %.2f 1.3\n", engine / bare);
}
