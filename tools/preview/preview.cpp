/*
 * Renders one named template to a picture file and exits. After the components are registered, a
 * display and a small stage are set up, the template is built on the canvas, and the loop runs for
 * a fixed number of frames before the picture is saved. Whether the template's node has a frame
 * decides if it stays on the canvas or moves into the camera's world.
 */
#include <cstdio>
#include <exception>
#include <filesystem>
#include <string>

#include "platform/drawing/Camera.h"
#include "platform/drawing/Display.h"
#include "platform/loop/EngineComponents.h"
#include "platform/loop/Loop.h"
#include "platform/scene/Scene.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/Text.h"
#include "start/GameComponents.h"

using namespace engine;

// Draws a template into a picture: windows on a screen of 1080 × 1920, everything else as the battle's
// camera sees it.
namespace {

Node& makeStage() {
    Node& canvas = Scene::Root().AddChild("canvas");
    canvas.Add<ScreenRoot>();
    Scene::Root().AddChild("camera").Add<Camera>().SetSize(60);
    return canvas;
}

// Texts that code writes show their names.
void fillTexts(const Node& node) {
    for (Text* text : node.FindAllBelow<Text>()) {
        if (text->GetText().empty()) text->SetText(text->GetNode().Name());
    }
}

void draw(const std::string& name, const std::filesystem::path& file) {
    Display::Open({"preview", 1080, 1920, false});
    Node& canvas = makeStage();
    Node& background = canvas.AddChild("background");
    background.FillParent();
    Node& node = Templates::Make(name, canvas);
    if (node.HasFrame()) {
        background.Add<Image>().SetPicture("kit/bg_lobby");
    } else {
        // Without a frame the node leaves the canvas for the scene root, keeping its local
        // placement.
        node.SetParentKeepLocal(Scene::Root());
    }
    node.SetActive(true);
    // Names go in before the frames run, so code that sets a text during them still has the last
    // word. The 45 frames make 0.75 seconds.
    fillTexts(node);
    // Long enough for a window to open.
    for (int frame = 0; frame < 45; ++frame) Loop::Step(1 / 60.0f);
    Display::SavePicture(file);
}

}  // namespace

int main(int count, char** arguments) {
    // The count includes the program's own name. Wrong usage exits with 2, a failed drawing with
    // 1.
    if (count != 3) {
        std::fprintf(stderr, "usage: preview TEMPLATE PICTURE.png   (preview kit/window window.png)\n");
        return 2;
    }
    try {
        EngineComponents::Register();
        orvanthal::GameComponents::Register();
        draw(arguments[1], arguments[2]);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    return 0;
}
