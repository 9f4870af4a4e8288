#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/base/Vec2.h"

namespace engine {

// What the player did since the last frame. A mouse counts as one finger. Play scripts and tests feed the
// same events as the device.
class Input {
public:
    enum class Phase { Down, Moved, Held, Up, Lost };  // lost: it left without letting go of anything
    struct Touch {
        int id = 0;
        Phase phase = Phase::Down;
        Vec2 position;  // pixels from the lower-left corner
        Vec2 moved;     // since the last frame

        bool HasLeft() const { return phase == Phase::Up || phase == Phase::Lost; }
    };

    static const std::vector<Touch>& Touches();
    static const Touch* Find(int id);   // nullptr once that finger has left
    static Vec2 Pointer();              // where the mouse is, or a finger was last
    static bool IsBackPressed();        // in this frame only, no repeat
    static float Wheel();               // turned away from the player: above 0
    static const std::string& Typed();  // letters typed in this frame
    // What an input method still puts together (ㅎ, 하, 한): it shows behind the typed letters and may
    // change.
    static const std::string& Composed();
    static std::string TakeComposed();  // nobody composes any more
    static bool IsErasePressed();
    static bool IsReturnPressed();

    // A page that lies over the game takes the back key for itself; an empty function gives it back.
    static void SetBackTaker(std::function<void()> taker);

    // Events, from the device or a script; they count from the next frame on. Nothing is lost when many
    // come at once: a finger that goes down and up, or letters and a return, take a frame each.
    static void FeedTouch(int id, Phase phase, Vec2 position);
    // The player turned to another window: nobody tells what the fingers that are down do there.
    static void FeedAbsence();
    static void FeedPointer(Vec2 position);
    static void FeedBack();
    static void FeedWheel(float turn);
    static void FeedText(std::string text);
    static void FeedComposed(std::string text);  // in place of what was composed before
    static void FeedErase();
    static void FeedReturn();

    // Makes the events since the last call the current ones; called by the loop.
    static void BeginFrame();
    // Forgets what happened in this frame: fingers that are down stay so. For the further steps of a long
    // frame.
    static void Settle();
};

}  // namespace engine
