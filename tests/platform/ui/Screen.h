#pragma once

#include "platform/input/Input.h"
#include "platform/loop/Loop.h"
#include "platform/scene/Scene.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScreenRoot.h"

// A screen of 1080 × 1920 pixels with nodes on it, and a player's finger.
namespace screen {

inline engine::Node& root() {
    if (engine::Node* known = engine::Scene::Find("canvas")) return *known;
    engine::Node& canvas = engine::Scene::Root().AddChild("canvas");
    canvas.Add<engine::ScreenRoot>();
    return canvas;
}

inline engine::Node& add(engine::Node& parent, const std::string& name, engine::Vec2 center,
                         engine::Vec2 size) {
    engine::Node& node = parent.AddChild(name);
    node.SetSize(size);
    node.SetPosition(center);
    return node;
}

inline engine::Button& addButton(engine::Node& parent, const std::string& name, engine::Vec2 center,
                                 engine::Vec2 size, std::function<void()> listener) {
    auto& button = add(parent, name, center, size).Add<engine::Button>();
    button.OnPress(std::move(listener));
    return button;
}

inline void step(int frames = 1) {
    for (int i = 0; i < frames; ++i) engine::Loop::Step(1 / 60.0f);
}

// Places are units of the screen, from its middle.
inline void touch(engine::Input::Phase phase, engine::Vec2 at) {
    engine::Input::FeedTouch(0, phase, at + engine::Vec2{540, 960});
    step();
}

inline void tap(engine::Vec2 at) {
    touch(engine::Input::Phase::Down, at);
    touch(engine::Input::Phase::Up, at);
}

inline void drag(engine::Vec2 from, engine::Vec2 to, int frames = 10) {
    touch(engine::Input::Phase::Down, from);
    for (int i = 1; i <= frames; ++i) {
        const float share = static_cast<float>(i) / static_cast<float>(frames);
        touch(engine::Input::Phase::Moved, from + (to - from) * share);
    }
    touch(engine::Input::Phase::Up, to);
}

}  // namespace screen
