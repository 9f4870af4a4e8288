#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/audio/Layer.h"

namespace engine {

// A piece of music as text: instruments, parts with one line of notes an instrument, and the order of the
// parts. assets/sounds/README.md describes the notation.
class Score {
public:
    struct Instrument {
        std::vector<Layer> layers;
        float volume = 1;
        float side = 0;
        bool isDrum = false;  // always its own pitch and length
    };
    struct Line {
        std::string instrument;
        std::string notes;
        float beats = 0.5f;  // of one step
        float volume = 1;

        float Beats() const;
    };
    using Part = std::vector<Line>;

    std::string where;  // for messages
    float tempo = 90;   // beats a minute
    float beatsInBar = 4;
    float swing = 0;  // how late every second step comes, as a share of a step
    std::map<std::string, Instrument> instruments;
    std::map<std::string, Part> parts;
    std::vector<std::string> order;

    SoundBuffer Render() const;

private:
    float BeatsOf(const Part& part) const;
    Part Together(const std::string& names) const;
    void Play(const Line& line, float startBeat, SoundBuffer& buffer) const;
    void Report(const std::string& fault) const;
};

}  // namespace engine
