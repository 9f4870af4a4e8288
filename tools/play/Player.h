#pragma once

#include <filesystem>
#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

#include "platform/scene/Node.h"
#include "platform/tasks/Task.h"

// Plays one life of the game, from its start to its end, without a window: does what the steps say as a
// player would, and sees only what a player sees.
class Player {
public:
    static constexpr float frame = 1.0f / 60;
    static constexpr float patience = 20;  // seconds that a step waits for what it names

    // `data` is the player's data folder, `pictures` begins the names of the pictures that are taken; with an
    // empty one none is saved, which is far quicker.
    static void Start(std::filesystem::path data, std::string pictures);
    // Throws when the step can't be done, or the game has logged an error that the script doesn't foresee.
    static void Do(const std::vector<std::string>& step);
    static void Foresee(std::string partOfError);
    static void Remember();  // who is signed in, for later lives and other devices
    static const std::string& Logged() { return logged; }  // all lines of this life
    static void TakePicture(const std::string& name);      // or only draws it: see `isHurried`
    static void SavePicture(const std::string& name);      // of a failure
    // Saves pictures of failures only. All others take nearly the whole time of a script.
    static inline bool isHurried = false;
    // What stands on the screen, for messages: the windows and dialogs that are open.
    static std::string OpenWindows();

    static void Pass(float seconds);
    // Lets frames pass until a look throws no more. When the time is up, what it threw last fails the step.
    static void WaitUntil(const std::function<void()>& look, float seconds = patience);
    template <class Result>
    static Result Finish(engine::Task<Result> task) {
        WaitUntil([&] { Expect(task.IsDone(), "the service does not answer"); });
        return task.await_resume();
    }
    static void Expect(bool isSo, const std::string& otherwise) {
        if (!isSo) throw std::runtime_error(otherwise);
    }

    // The node when it shows now, or nullptr. Of several windows of one name a player means the one on top.
    static engine::Node* FindShown(const std::string& path);
    // The same for one that must show.
    static engine::Node& Shown(const std::string& path);

private:
    static void CheckErrors();
    static void DrawInCopy(const std::filesystem::path& file);

    static inline std::string pictures;
    static inline std::string logged;
    static inline std::vector<std::string> errors;    // that the game logged and nobody has looked at
    static inline std::vector<std::string> foreseen;  // parts of those that belong to the story
};
