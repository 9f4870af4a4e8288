/*
 * Finds the recipe file of a sound, reads its XML and renders it to samples. Render picks the way
 * by the root element: music is gathered into a Score that plays itself, anything else is an
 * effect whose layers all start from one note. A number at the end of a name changes the pitch of
 * an effect, unless a file has that full name. Both ways finish with the room and then the peak.
 */
#include "platform/audio/Recipe.h"

#include <array>
#include <cctype>
#include <cmath>
#include <pugixml.hpp>
#include <sstream>

#include "platform/audio/Score.h"
#include "platform/base/Log.h"
#include "platform/resources/Resources.h"

namespace engine {
namespace {

// Splits "hit_dull_3" into its recipe and its variation, -1 for none.
std::pair<std::string, int> variationOf(const std::string& name) {
    // Only what follows the last underscore counts, and it must be all digits: "hit_dull" and
    // "hit_" stay whole, with -1.
    const size_t line = name.rfind('_');
    if (line == std::string::npos || line + 1 == name.size()) return {name, -1};
    int number = 0;
    for (size_t i = line + 1; i < name.size(); ++i) {
        if (!std::isdigit(static_cast<unsigned char>(name[i]))) return {name, -1};
        number = number * 10 + (name[i] - '0');
    }
    return {name.substr(0, line), number};
}

std::vector<Layer> layersOf(const std::string& file, const pugi::xml_node& parent) {
    std::vector<Layer> layers;
    for (const auto& element : parent.children()) {
        const std::string_view name = element.name();
        if (name != "tone" && name != "noise") continue;
        const Attributes attributes(file, element);
        layers.emplace_back(name == "tone" ? Layer::Kind::Tone : Layer::Kind::Noise, attributes);
        // After the layer has been made, since its constructor is what asks for the attributes.
        attributes.ReportUnknown();
    }
    return layers;
}

// Seven notes upwards, as times the first one. From a c, a d or a g they all belong to C major.
float noteOf(int variation) {
    constexpr std::array<float, 7> halfTones{0, 2, 5, 7, 9, 12, 14};
    // Variation 3 is 7 half tones up, about 1.5 times the pitch; variation 7 starts again at the
    // first note. The caller passes no negative one.
    return std::pow(2.0f, halfTones[static_cast<size_t>(variation) % halfTones.size()] / 12);
}

// Seven steps around the recipe's own pitch, mixed so that neighbours differ.
float stepOf(int variation, float spread) {
    // Variations 0 to 6 give the powers -3, 2, 0, -2, 3, 1, -1. With a spread of 0.06, variation 1
    // has 1.06 squared, about 1.12 times the pitch.
    return std::pow(1 + spread, static_cast<float>(variation * 5 % 7 - 3));
}

SoundBuffer renderEffect(const std::string& file, const pugi::xml_node& root, int variation) {
    const Attributes attributes(file, root);
    const std::vector<Layer> layers = layersOf(file, root);
    const float room = attributes.Number("room");
    const float spread = attributes.Number("spread", 0.06f);  // between two variations
    const bool isMelody = attributes.Flag("melody");
    float seconds = 0.02f;
    for (const Layer& layer : layers) seconds = std::max(seconds, layer.End());
    // Reaches past the end of the longest layer, and by half a second with a room, so that its
    // echo has space to fade.
    SoundBuffer buffer(seconds + (room > 0 ? 0.5f : 0.005f));
    Layer::Note note;
    if (variation >= 0) note.pitch = isMelody ? noteOf(variation) : stepOf(variation, spread);
    for (const Layer& layer : layers) layer.Play(note, buffer);
    if (room > 0) buffer.AddRoom(room);
    // After the room, so that the peak is that of the finished sound.
    buffer.SetPeak(attributes.Number("volume", 0.5f));
    attributes.ReportUnknown();
    return buffer;
}

SoundBuffer renderMusic(const std::string& file, const pugi::xml_node& root) {
    const Attributes attributes(file, root);
    Score score;
    score.where = file;
    score.tempo = attributes.Number("tempo", 90);
    score.beatsInBar = attributes.Number("beats", 4);
    score.swing = attributes.Number("swing");
    for (const auto& element : root.children("instrument")) {
        const Attributes own(file, element);
        // A second instrument of the same name replaces the first, whereas a second part of the
        // same name adds its lines to the first.
        Score::Instrument& instrument = score.instruments[own.Text("name")];
        instrument = {layersOf(file, element), own.Number("volume", 1), own.Number("side"), own.Flag("drum")};
        own.ReportUnknown();
    }
    for (const auto& element : root.children("part")) {
        Score::Part& part = score.parts[element.attribute("name").value()];
        for (const auto& line : element.children("line")) {
            const Attributes own(file, line);
            part.push_back({own.Text("instrument"), line.child_value(), own.Number("step", 0.5f),
                            own.Number("volume", 1)});
            own.ReportUnknown();
        }
    }
    // Names apart by spaces or line breaks; each may join parts with a plus. They are looked up
    // when the score renders, so the order of the elements in the file doesn't matter.
    std::istringstream order(root.child_value("order"));
    for (std::string name; order >> name;) score.order.push_back(name);
    SoundBuffer buffer = score.Render();
    buffer.AddRoom(attributes.Number("room", 0.2f));
    buffer.SetPeak(attributes.Number("volume", 0.5f));
    attributes.ReportUnknown();
    return buffer;
}

}  // namespace

std::string Recipe::FileOf(std::string_view name) {
    const std::string whole(name);
    // The whole name goes first, so a file "hit_dull_3" wins over variation 3 of "hit_dull".
    for (const std::string& candidate : {whole, variationOf(whole).first}) {
        if (const auto file = Resources::File("sounds", candidate)) return file->string();
    }
    return "";
}

SoundBuffer Recipe::Render(std::string_view name) {
    const std::string file = FileOf(name);
    pugi::xml_document document;
    const auto result = document.load_file(file.c_str());
    if (!result) {
        Log::ErrorOnce("the sound " + file + " can't be read: " + result.description());
        // A very short buffer, so that the caller gets a result here too. An unknown name also
        // ends here, as its empty path can't be loaded.
        return SoundBuffer(0.01f);
    }
    const pugi::xml_node root = document.document_element();
    if (root.name() == std::string_view("music")) return renderMusic(file, root);
    // A file of its own is played as written, even if its name ends in a number.
    const bool isOwnFile = Resources::File("sounds", name).has_value();
    return renderEffect(file, root, isOwnFile ? -1 : variationOf(std::string(name)).second);
}

}  // namespace engine
