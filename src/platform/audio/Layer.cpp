/*
 * Turns one layer of a sound into samples and mixes them into a buffer. The constructor reads the
 * attributes; Play then settles how long the note is held and hands it to the tone or the noise
 * path. Tones step through a wave table, noise runs through a filter, and both are shaped by a
 * Loudness that is made anew for each note. A layer itself doesn't change while it plays, so one
 * layer can serve many notes.
 */
#include "platform/audio/Layer.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>

namespace engine {
namespace {

constexpr float pi = 3.14159265f;
constexpr float rate = SoundBuffer::rate;
constexpr size_t tableSize = 2048;
using Table = std::array<float, tableSize + 1>;

// The overtones of a wave, the first one being the tone itself. Few and soft ones: the sounds are to be heard
// a thousand times.
const std::map<std::string, std::vector<float>>& waves() {
    // The first number is the strength of the tone itself, the next one that of twice its
    // frequency, and so on. A 0 leaves that overtone out.
    static const std::map<std::string, std::vector<float>> list{
        {"sine", {1}},
        {"soft", {1, 0.22f, 0.1f, 0.04f}},
        {"triangle", {1, 0, -0.111f, 0, 0.04f, 0, -0.02f}},
        {"reed", {1, 0.5f, 0.34f, 0.2f, 0.12f, 0.06f, 0.03f}},
        {"hollow", {1, 0, 0.3f, 0, 0.14f, 0, 0.06f, 0, 0.03f}},
        {"string", {1, 0.6f, 0.42f, 0.28f, 0.2f, 0.12f, 0.08f, 0.05f, 0.03f}},
    };
    return list;
}

const Table& table(const std::string& wave) {
    // Made once, at the first tone. The language guards this start, so several threads may render
    // at the same time.
    static const std::map<std::string, Table> tables = [] {
        std::map<std::string, Table> made;
        for (const auto& [name, overtones] : waves()) {
            Table& values = made[name];
            // One value more than the wave has steps: the last repeats the first, so that PlayTone
            // can read index + 1 at 2047 without wrapping.
            for (size_t i = 0; i <= tableSize; ++i) {
                float sum = 0;
                for (size_t k = 0; k < overtones.size(); ++k) {
                    sum += overtones[k] *
                           std::sin(2 * pi * static_cast<float>(i * (k + 1)) / static_cast<float>(tableSize));
                }
                values[i] = sum;
            }
        }
        return made;
    }();
    const auto found = tables.find(wave);
    // An unknown wave sounds as a sine, without a message.
    return found == tables.end() ? tables.at("sine") : found->second;
}

// Noise that is the same in every run.
class Noise {
public:
    float Next() {
        state = state * 1664525u + 1013904223u;
        // The upper 24 bits give 0 to just below 2, and less 1 that is the range from -1 to just
        // below 1.
        return static_cast<float>(state >> 8) / 8388608.0f - 1;
    }

private:
    uint32_t state = 12345;
};

}  // namespace

// The course of a layer's loudness, sample by sample.
struct Layer::Loudness {
    // Times become counts of samples. Attack and release last at least one sample because At
    // divides by them. With a decay of 0.2 the level is at 1/e, about 0.37, 0.2 seconds after the
    // attack.
    Loudness(const Layer& layer, float hold)
        : attack(std::max(1.0f, layer.attack * rate)),
          end(hold * rate),
          release(std::max(1.0f, layer.release * rate)),
          fall(layer.decay > 0 ? std::exp(-1 / (layer.decay * rate)) : 1) {}

    // Must be called once for each sample, in order, since the decay is carried along in level.
    float At(float sample) {
        if (sample > attack) level *= fall;
        return level * std::min(1.0f, sample / attack) *
               (sample < end ? 1 : std::max(0.0f, 1 - (sample - end) / release));
    }
    size_t Samples() const { return static_cast<size_t>(end + release); }
    // Lets a decaying sound stop early, after about 7.6 times its decay. Without decay the level
    // stays 1 and Samples alone ends the note.
    bool IsOver() const { return level < 0.0005f; }

    float attack;
    float end;
    float release;
    float fall;
    float level = 1;
};

// The default of to is the member from, so from must stay declared before it. Without a to the
// pitch doesn't glide.
Layer::Layer(Kind kind, const Attributes& attributes)
    : kind(kind),
      wave(attributes.Text("wave", "sine")),
      at(attributes.Number("at")),
      seconds(attributes.Number("length", 0.2f)),
      from(attributes.Number("from", 440)),
      to(attributes.Number("to", from)),
      volume(attributes.Number("volume", 1)),
      attack(attributes.Number("attack", 0.004f)),
      decay(attributes.Number("decay")),
      release(attributes.Number("release", 0.03f)),
      width(attributes.Number("width", 1)),
      wobble(attributes.Number("wobble")),
      depth(attributes.Number("depth", 0.01f)) {}

void Layer::Play(const Note& note, SoundBuffer& buffer) const {
    const float hold = note.seconds > 0 ? note.seconds : seconds;
    if (kind == Kind::Tone) {
        PlayTone(note, hold, buffer);
    } else {
        PlayNoise(note, hold, buffer);
    }
}

void Layer::PlayTone(const Note& note, float hold, SoundBuffer& buffer) const {
    const Table& values = table(wave);
    Loudness loudness(*this, hold);
    const auto start = static_cast<size_t>((note.at + at) * rate);
    // The side only takes away from the far ear: 0.5 gives half on the left and all on the right.
    const float left = volume * note.volume * std::min(1.0f, 1 - note.side);
    const float right = volume * note.volume * std::min(1.0f, 1 + note.side);
    // A factor for each sample that multiplies up to to / from over the hold: from 440 to 880 it
    // doubles the pitch. The glide goes on through the release.
    const float glide = std::pow(to / from, 1 / (hold * rate));
    // Table values to move on for each sample. The pitch of the note scales the whole glide, as to
    // enters only as a ratio.
    float step = from * note.pitch / rate * tableSize;
    float place = 0;
    float turn = 0;
    for (size_t i = 0; i < loudness.Samples() && !loudness.IsOver(); ++i) {
        const auto index = static_cast<size_t>(place);
        const float between = place - static_cast<float>(index);
        const float value = (values[index] + between * (values[index + 1] - values[index])) *
                            loudness.At(static_cast<float>(i));
        buffer.Add(start + i, value * left, value * right);
        step *= glide;
        place += step;
        if (wobble > 0) {
            turn += 2 * pi * wobble / rate;
            place += step * depth * std::sin(turn);
        }
        while (place >= tableSize) place -= tableSize;
    }
}

void Layer::PlayNoise(const Note& note, float hold, SoundBuffer& buffer) const {
    Loudness loudness(*this, hold);
    Noise noise;
    const auto start = static_cast<size_t>((note.at + at) * rate);
    const float left = volume * note.volume * std::min(1.0f, 1 - note.side);
    const float right = volume * note.volume * std::min(1.0f, 1 + note.side);
    const float damping = std::min(1.2f, width);  // wider ones would make the filter howl
    const float glide = std::pow(to / from, 1 / (hold * rate));
    float middle = from * note.pitch;
    float low = 0;
    float band = 0;
    for (size_t i = 0; i < loudness.Samples() && !loudness.IsOver(); ++i) {
        // A filter that lets through what lies around the middle.
        const float tuning = 2 * std::sin(pi * std::min(middle, 7000.0f) / rate);
        // Both lines carry the filter's state from sample to sample, and band needs the low that
        // was just updated. Less damping makes it ring more closely around the middle.
        low += tuning * band;
        band += tuning * (noise.Next() - low - damping * band);
        const float value = band * loudness.At(static_cast<float>(i));
        buffer.Add(start + i, value * left, value * right);
        middle *= glide;
    }
}

}  // namespace engine
