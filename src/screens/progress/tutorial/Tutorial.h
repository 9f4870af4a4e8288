#pragma once

#include <functional>
#include <string_view>

#include "app/state/SpeedHold.h"
#include "data/progress/topic.h"
#include "platform/base/Vec2.h"

namespace engine {
class Node;
}

namespace orvanthal {

// Explains the game, a topic at a time and each once, in a box over the screen. Screens ask for a topic
// whenever it is due; one that can't be shown at that moment is dropped, and comes when it is asked for
// again. A topic is the id of its first step in the tutorial table.
class Tutorial {
public:
    static void Show(int topicId);
    static void Hide();  // the topic stays incomplete
    static bool IsComplete(int topicId);
    static void Press_next();

    // What hints need of the battle: BattleHints and Battle, handed down by battle/ScreensToBattle.cpp.
    static inline bool (*IsAllowedByBattle)(int topicId) = nullptr;
    static inline bool (*Look_at)(std::string_view focus, std::function<void()> arrived) = nullptr;
    static inline void (*Unlock_camera)() = nullptr;

    static inline bool isProgress = false;  // also while the camera glides to what the topic is about
    static inline int selected_topic_id = -1;
    static inline int process_id = -1;  // the step on screen

private:
    static engine::Node& tr();
    static engine::Node& trBox_bottom();
    static void Show_box(bool show);
    static bool Make_way(engine::Vec2 pixels);

    static bool IsBlocked(int topicId);
    static bool CheckRequireIds(int topicId);
    static void Set_focus();
    static void Set_dialog();
    static void Set_position();
    static void Complete();

    static inline bool isInitialized = false;
    static inline SpeedHold hold;  // of a battle behind the box
};

}  // namespace orvanthal
