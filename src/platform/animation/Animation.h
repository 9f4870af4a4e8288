#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The content of an animation file: named states, each with tracks that change nodes while it plays.
// assets/animations/README.md describes the files.
class Animation {
public:
    enum class Kind { Move, Turn, Scale, Fade, Color, Active, Fill };
    enum class Ease { None, In, Out, Smooth };
    using Value = std::array<float, 3>;

    struct Key {
        float time;
        Value value;
    };
    struct Track {
        Kind kind;
        size_t node;  // its place in `nodes`
        Ease ease;
        std::vector<Key> keys;

        Value At(float time) const;
    };
    struct State {
        std::string name;
        float length = 0;
        bool repeats = false;
        std::string next;  // what plays after its end
        std::string when;  // the value that brings it on by itself ("stateId"), if any
        int whenValue = 0;
        std::vector<Track> tracks;
    };

    std::vector<std::string> nodes;  // paths below the animator's node; "" is that node itself
    std::vector<State> states;

    const State* Find(std::string_view state) const;

    // The file of a name, read once. A missing or broken one is logged once and has no states.
    static std::shared_ptr<const Animation> Get(const std::string& name);
};

}  // namespace engine
