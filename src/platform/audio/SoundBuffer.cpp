#include "platform/audio/SoundBuffer.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

// An echo that comes back again and again, darker each time.
class Comb {
public:
    explicit Comb(size_t delay) : line(delay) {}
    float Next(float input) {
        float& place = line[position];
        const float output = place;
        dark += 0.6f * (output - dark);
        place = input + dark * 0.78f;
        position = position + 1 == line.size() ? 0 : position + 1;
        return output;
    }

private:
    std::vector<float> line;
    size_t position = 0;
    float dark = 0;
};

// Smears echoes into a soft tail.
class Smear {
public:
    explicit Smear(size_t delay) : line(delay) {}
    float Next(float input) {
        float& place = line[position];
        const float delayed = place;
        place = input + delayed * 0.5f;
        position = position + 1 == line.size() ? 0 : position + 1;
        return delayed - input * 0.5f;
    }

private:
    std::vector<float> line;
    size_t position = 0;
};

void addRoom(std::vector<float>& samples, float share, size_t spread, bool isLoop) {
    Comb combs[] = {Comb(1116 + spread), Comb(1277 + spread), Comb(1422 + spread), Comb(1557 + spread)};
    Smear smears[] = {Smear(556 + spread), Smear(225 + spread)};
    const auto next = [&](float input) {
        float sum = 0;
        for (Comb& comb : combs) sum += comb.Next(input);
        for (Smear& smear : smears) sum = smear.Next(sum);
        return sum * 0.25f;
    };
    // A loop begins with the tail of its own end.
    const size_t tail = isLoop ? std::min(samples.size(), size_t{3 * SoundBuffer::rate}) : 0;
    for (size_t i = samples.size() - tail; i < samples.size(); ++i) next(samples[i]);
    for (float& sample : samples) sample += share * next(sample);
}

}  // namespace

void SoundBuffer::SetPeak(float peak) {
    float loudest = 1e-6f;
    for (size_t i = 0; i < left.size(); ++i) {
        loudest = std::max({loudest, std::abs(left[i]), std::abs(right[i])});
    }
    for (size_t i = 0; i < left.size(); ++i) {
        left[i] *= peak / loudest;
        right[i] *= peak / loudest;
    }
}

void SoundBuffer::AddRoom(float share) {
    addRoom(left, share, 0, isLoop);
    addRoom(right, share, 23, isLoop);
}

std::vector<short> SoundBuffer::ToSamples() const {
    std::vector<short> samples;
    samples.reserve(left.size() * 2);
    const auto whole = [](float sample) {
        return static_cast<short>(std::lround(std::clamp(sample, -1.0f, 1.0f) * 32767));
    };
    for (size_t i = 0; i < left.size(); ++i) {
        samples.push_back(whole(left[i]));
        samples.push_back(whole(right[i]));
    }
    return samples;
}

}  // namespace engine
