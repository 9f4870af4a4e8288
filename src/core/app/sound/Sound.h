#pragma once

#include <string>
#include <string_view>

#include "platform/audio/Audio.h"
#include "platform/base/OrderedMap.h"
#include "platform/scene/Ref.h"

namespace orvanthal {

class Sound_pool;

// Sound effects by key, and the music. Both follow the player's switches; effects are heard only while the
// game is played, and equal ones are kept apart.
class Sound {
public:
    static void Pre();  // loads the effects, so that none waits when it is needed
    // "click", "reward", "hit_dull" …: some keys choose one of several sounds.
    static void Playsfx(std::string_view type);
    static void Play(const engine::ClipRef& clip);  // or another of its family
    static void PlayBgm(std::string_view type);     // "normal" (battle), "lobby", "prolog"
    static void Stop();                             // the music
    static void Mute(bool b);                       // all sound, until it is called with false

    static inline engine::OrderedMap<engine::ClipRef> clips;
    static inline std::string selectedBgmType = "normal";  // asked for last, also while music is off
    static inline engine::Ref<Sound_pool> pool;

private:
    static bool IsDue(std::string_view name);
    static void PlayKey(const std::string& key);
    static void PlayNow(const engine::ClipRef& clip);
};

}  // namespace orvanthal
