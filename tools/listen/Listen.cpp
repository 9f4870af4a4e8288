#include <cstdint>
#include <fstream>
#include <iostream>

#include "platform/audio/Recipe.h"

// Renders a sound recipe into a file that any player opens: listen NAME OUT.wav
namespace {

void write(std::ofstream& out, uint32_t number, int bytes) {
    for (int i = 0; i < bytes; ++i) out.put(static_cast<char>(number >> (8 * i)));
}

void writeWave(const std::string& path, const std::vector<short>& samples) {
    std::ofstream out(path, std::ios::binary);
    const auto size = static_cast<uint32_t>(samples.size() * 2);
    const uint32_t rate = engine::SoundBuffer::rate;
    out << "RIFF";
    write(out, 36 + size, 4);
    out << "WAVEfmt ";
    write(out, 16, 4);        // length of the format
    write(out, 1, 2);         // plain samples
    write(out, 2, 2);         // channels
    write(out, rate, 4);      // a second
    write(out, rate * 4, 4);  // bytes a second
    write(out, 4, 2);         // bytes of a moment
    write(out, 16, 2);        // bits of a sample
    out << "data";
    write(out, size, 4);
    out.write(reinterpret_cast<const char*>(samples.data()), size);
}

}  // namespace

int main(int count, char** words) {
    if (count != 3 || engine::Recipe::FileOf(words[1]).empty()) {
        std::cerr << "listen NAME OUT.wav: NAME is a recipe in assets/sounds, such as click or bgm_lobby\n";
        return 1;
    }
    writeWave(words[2], engine::Recipe::Render(words[1]).ToSamples());
    return 0;
}
