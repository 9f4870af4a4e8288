// Drawing the real battle: what the engine adds to the renderer's own work for 300 enemies, 60 towers and the
// HUD, and whether the player ever waits for a picture that is seen for the first time.

#include <SDL.h>
#include <dlfcn.h>

#include <cmath>
#include <cstdio>
#include <numbers>
#include <vector>

#include "battle/camera/ScreenZoom.h"
#include "battle/map/Map.h"
#include "bench/FullBattle.h"
#include "bench/Measure.h"
#include "bench/Screen.h"
#include "platform/drawing/Display.h"
#include "platform/drawing/GeometryPainter.h"
#include "platform/drawing/GraphicsDevice.h"
#include "platform/drawing/PictureBudget.h"
#include "platform/drawing/SceneDrawing.h"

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
bool isRendererSpared = false;  // on a device the graphics chip does its share

}  // namespace

extern "C" int SDL_RenderGeometry(SDL_Renderer* renderer, SDL_Texture* texture, const SDL_Vertex* vertices,
                                  int vertexCount, const int* indices, int indexCount) {
    static const auto real =
        reinterpret_cast<decltype(&SDL_RenderGeometry)>(dlsym(RTLD_NEXT, "SDL_RenderGeometry"));
    if (isRendererSpared) return 0;
    if (recording) {
        SDL_BlendMode blend = SDL_BLENDMODE_BLEND;
        SDL_GetTextureBlendMode(texture, &blend);
        recording->push_back(
            {texture, blend, {vertices, vertices + vertexCount}, {indices, indices + indexCount}});
    }
    return real(renderer, texture, vertices, vertexCount, indices, indexCount);
}

namespace {

Vec2 placeOf(const SDL_Vertex& corner) { return {corner.position.x, corner.position.y}; }

// A picture or a letter as a program without an engine has it at hand.
struct Piece {
    SDL_Texture* texture;
    SDL_BlendMode blend;
    SDL_Color color;
    SDL_Rect part;
    SDL_FRect place;
    double degrees;
};

Piece pieceOf(const Call& call, size_t firstCorner) {
    int width = 0;
    int height = 0;
    SDL_QueryTexture(call.texture, nullptr, nullptr, &width, &height);
    const SDL_Vertex& first = call.vertices[firstCorner];
    const SDL_Vertex& last = call.vertices[firstCorner + 2];
    const SDL_Rect part{
        static_cast<int>(first.tex_coord.x * static_cast<float>(width)),
        static_cast<int>(first.tex_coord.y * static_cast<float>(height)),
        static_cast<int>((last.tex_coord.x - first.tex_coord.x) * static_cast<float>(width)),
        static_cast<int>((last.tex_coord.y - first.tex_coord.y) * static_cast<float>(height))};
    const Vec2 corner = placeOf(first);
    const Vec2 across = placeOf(call.vertices[firstCorner + 1]) - corner;
    const Vec2 down = placeOf(call.vertices[firstCorner + 3]) - corner;
    const Vec2 size{across.Length(), down.Length()};
    const Vec2 start = corner + (across + down - size) * 0.5f;
    const double degrees = across.y == 0 ? 0 : std::atan2(across.y, across.x) * 180 / std::numbers::pi;
    return {call.texture, call.blend, first.color, part, {start.x, start.y, size.x, size.y}, degrees};
}

std::vector<Piece> piecesOf(const std::vector<Call>& calls) {
    std::vector<Piece> pieces;
    for (const Call& call : calls) {
        for (size_t i = 0; i + 4 <= call.vertices.size(); i += 4) pieces.push_back(pieceOf(call, i));
    }
    return pieces;
}

// Draws as such a program does: a call for each piece, with its colour.
void drawBare(SDL_Renderer& renderer, const std::vector<Piece>& pieces) {
    for (const Piece& piece : pieces) {
        SDL_SetTextureBlendMode(piece.texture, piece.blend);
        SDL_SetTextureColorMod(piece.texture, piece.color.r, piece.color.g, piece.color.b);
        SDL_SetTextureAlphaMod(piece.texture, piece.color.a);
        SDL_RenderCopyExF(&renderer, piece.texture, &piece.part, &piece.place, piece.degrees, nullptr,
                          SDL_FLIP_NONE);
    }
    SDL_RenderFlush(&renderer);
}

void whiten(const std::vector<Call>& calls) {
    for (const Call& call : calls) {
        SDL_SetTextureColorMod(call.texture, 255, 255, 255);
        SDL_SetTextureAlphaMod(call.texture, 255);
    }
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

void drawScene() {
    static GeometryPainter painter(GraphicsDevice::Renderer());
    static SceneDrawing scene(painter);
    PictureBudget::Begin(false);
    painter.Begin(Display::Size(), 1);
    scene.Draw();
    painter.End();
    SDL_RenderFlush(&GraphicsDevice::Renderer());
}

void playFrame() {
    Loop::Step(GameRun::frame);
    drawScene();
}

// The run's first battle, on a stage with many kinds of enemy.
void measureFirstSights() {
    using namespace orvanthal;
    isRendererSpared = true;
    for (int frame = 0; frame < 60; ++frame) playFrame();
    const double beginning = timeOf([] {
        BattleRun::Begin("tiny", 149);
        playFrame();
    });
    for (int frame = 0; frame < 180; ++frame) playFrame();  // the player chooses cards
    Battle_cardSelect::Hide();
    for (const int towerId : {0, 6, 7, 8, 10})
        BattleRun::Build(towerId, Map::spawnPoints[0]->WorldPosition() + Vec2{towerId * 4.0f - 20, -40});
    Battle::screenZoom->FocusTo(Map::spawnPoints[0]->WorldPosition().x,
                                Map::spawnPoints[0]->WorldPosition().y);
    double slowest = 0;
    for (int frame = 0; frame < 60 * 120 && states::isIngamePlay; ++frame) {
        for (const auto& enemy : Enemies::Get_enemiesAll()) {
            if (enemy && enemy->distanceToBase() < 60) enemy->Die();
        }
        slowest = std::max(slowest, workOf(playFrame));
    }
    Battle::Process_giveup();
    isRendererSpared = false;
    std::printf("battle_button_to_draft_to_a_second %.2f 0.33\n", beginning);
    std::printf("slowest_frame_with_first_sights_to_frame %.2f 1\n", slowest / GameRun::frame);
}

// Shows the picture and waits for it: the driver draws on by itself, and would hold up whoever draws next.
void present(SDL_Renderer& renderer) {
    const SDL_Rect corner{0, 0, 1, 1};
    Uint32 pixel = 0;
    SDL_RenderReadPixels(&renderer, &corner, SDL_PIXELFORMAT_RGBA32, &pixel, sizeof pixel);
    SDL_RenderPresent(&renderer);
}

void measureFullBattle() {
    FullBattle battle(300);
    SDL_Renderer& renderer = GraphicsDevice::Renderer();
    std::vector<double> engineTimes;
    std::vector<double> bareTimes;
    std::vector<double> batchTimes;
    std::vector<Call> calls;
    // Each way of drawing follows a frame of the game, which leaves nothing of the driver in the caches.
    const auto measure = [&](auto draw) {
        battle.Step();
        const double work = workOf(draw);
        present(renderer);
        return work;
    };
    for (int frame = 0; frame < 100; ++frame) measure(drawScene);  // pictures are made when first seen
    for (int frame = 0; frame < 100; ++frame) {
        measure(drawScene);  // so that the next one finds as much changed as in the game: one frame's work
        engineTimes.push_back(measure(drawScene));
        calls.clear();
        recording = &calls;
        drawScene();
        recording = nullptr;
        present(renderer);
        batchTimes.push_back(measure([&] { drawBatches(renderer, calls); }));
        const std::vector<Piece> pieces = piecesOf(calls);
        bareTimes.push_back(measure([&] { drawBare(renderer, pieces); }));
        whiten(calls);
    }
    const double engine = median(engineTimes);
    const double bare = median(bareTimes);
    std::fprintf(stderr, "%.0f x %.0f: engine %.3f ms (its %zu calls alone %.3f ms), bare %.3f ms\n",
                 Display::Size().x, Display::Size().y, engine * 1000, calls.size(), median(batchTimes) * 1000,
                 bare * 1000);
    std::printf("battle_screen_to_bare_drawing_calls %.2f 1.1\n", engine / bare);
}

}  // namespace

int main() {
    const GameRun game;
    openDisplay();
    if (!orvanthal::BattleRun::EnterLobby()) return 1;
    measureFirstSights();
    measureFullBattle();
}
