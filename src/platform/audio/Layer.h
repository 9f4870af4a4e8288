#pragma once

#include "platform/audio/SoundBuffer.h"
#include "platform/scene/Attributes.h"

namespace engine {

// One ingredient of a sound: a tone or a rush of noise with its own course of pitch and loudness.
// assets/sounds/README.md describes the attributes.
class Layer {
public:
    enum class Kind { Tone, Noise };
    Layer(Kind kind, const Attributes& attributes);

    // What is asked of it: effects play it as it is written, music with many pitches.
    struct Note {
        float at = 0;       // seconds from the beginning
        float seconds = 0;  // 0: as long as the layer says
        float pitch = 1;    // times the layer's own
        float volume = 1;
        float side = 0;  // -1 left, 1 right
    };
    void Play(const Note& note, SoundBuffer& buffer) const;
    float End() const { return at + seconds + release; }

private:
    struct Loudness;
    void PlayTone(const Note& note, float hold, SoundBuffer& buffer) const;
    void PlayNoise(const Note& note, float hold, SoundBuffer& buffer) const;

    Kind kind;
    std::string wave;
    float at;       // when it begins
    float seconds;  // how long it is held
    float from;     // Hz; noise: the middle of what is heard of it
    float to;
    float volume;
    float attack;   // seconds until it is at its loudest
    float decay;    // seconds in which it falls to a third; 0: never
    float release;  // seconds in which it fades at its end
    float width;    // of noise: 0.1 whistles, 1.2 hisses
    float wobble;   // of the pitch: times a second
    float depth;    // and how far, as a share
};

}  // namespace engine
