#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "PlayScript.h"
#include "platform/base/Vec2.h"
#include "platform/tasks/Task.h"

namespace engine {
class Node;
}

// Plays one life of the game, from its start to its end, without a window: does what the steps say as a
// player would, and sees only what a player sees. A step that can't be done throws, with what it saw instead.
class Player {
public:
    // `data` is the player's data folder, `pictures` begins the names of the pictures that are taken.
    Player(std::filesystem::path data, std::string pictures);

    void Do(const PlayStep& step);
    void SavePicture(const std::string& name);

private:
    using Words = std::vector<std::string>;
    struct Action {
        size_t fewestWords;
        std::function<void(const Words&)> run;
    };

    void AddLookingActions();
    void AddTouchingActions();
    void AddWorldActions();
    void AddSaveActions();

    void Pass(float seconds);
    void WaitUntil(float seconds, const std::string& what, const std::function<bool()>& isSo);
    template <class Result>
    Result Finish(engine::Task<Result> task);
    engine::Node& Visible(const std::string& path);
    engine::Vec2 CenterOf(const std::string& path);
    void Touch(engine::Vec2 from, engine::Vec2 to, float seconds);
    void Tap(const std::string& path);
    std::string TextOf(const std::string& path);
    void CheckErrors();
    void CheckTexts();  // that none on the screen is cut off

    std::string pictures;
    std::map<std::string, Action> actions;
    std::vector<std::string> errors;         // that the game logged and nobody has looked at
    std::vector<std::string> awaitedErrors;  // parts of messages that the script foresees
};
