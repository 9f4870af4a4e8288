#include "platform/animation/AnimationReader.h"

#include <algorithm>
#include <optional>
#include <pugixml.hpp>
#include <sstream>
#include <utility>

#include "platform/base/Color.h"
#include "platform/base/Log.h"
#include "platform/resources/Resources.h"
#include "platform/scene/Attributes.h"

namespace engine {
namespace {

using Kind = Animation::Kind;
using Ease = Animation::Ease;

constexpr std::pair<std::string_view, Kind> kinds[] = {
    {"move", Kind::Move},   {"turn", Kind::Turn},     {"scale", Kind::Scale}, {"fade", Kind::Fade},
    {"color", Kind::Color}, {"active", Kind::Active}, {"fill", Kind::Fill}};
constexpr std::pair<std::string_view, Ease> eases[] = {
    {"none", Ease::None}, {"in", Ease::In}, {"out", Ease::Out}, {"smooth", Ease::Smooth}};

template <class T, size_t count>
std::optional<T> named(const std::pair<std::string_view, T> (&list)[count], std::string_view name) {
    for (const auto& [known, value] : list) {
        if (known == name) return value;
    }
    return {};
}

// "1", "0 -40", "#FFC83A": what a key gives after its time. One number for a scale counts for both sides.
std::optional<Animation::Value> readValue(std::istringstream& text, Kind kind) {
    Animation::Value value{};
    if (kind == Kind::Color) {
        std::string hex;
        text >> hex;
        const auto color = Color::FromHex(hex);
        if (!color) return {};
        return Animation::Value{color->r, color->g, color->b};
    }
    if (!(text >> value[0])) return {};
    if (kind == Kind::Move && !(text >> value[1])) return {};
    if (kind == Kind::Scale && !(text >> value[1])) value[1] = value[0];
    text.clear();
    return value;
}

}  // namespace

Animation AnimationReader::Read() {
    const auto path = Resources::File("animations", file);
    if (!path) {
        Log::ErrorOnce("animation \"" + file + "\" is missing");
        return {};
    }
    pugi::xml_document document;
    if (const auto result = document.load_file(path->c_str()); !result) {
        Log::ErrorOnce("animation \"" + file + "\" can't be read: " + result.description());
        return {};
    }
    for (const pugi::xml_node& element : document.document_element().children("state")) ReadState(element);
    CheckNames();
    return std::move(animation);
}

void AnimationReader::ReadState(const pugi::xml_node& element) {
    const Attributes attributes("animation " + file, element);
    Animation::State state;
    state.name = attributes.Text("name");
    state.repeats = attributes.Flag("repeat");
    state.next = attributes.Text("next");
    std::istringstream when(attributes.Text("when"));
    when >> state.when >> state.whenValue;
    state.length = attributes.Number("length");
    attributes.ReportUnknown();
    for (const pugi::xml_node& track : element.children()) {
        if (track.type() == pugi::node_element) ReadTrack(track, state);
    }
    animation.states.push_back(std::move(state));
}

void AnimationReader::ReadTrack(const pugi::xml_node& element, Animation::State& state) {
    const Attributes attributes("animation " + file, element);
    const auto kind = named(kinds, element.name());
    const auto ease = named(eases, attributes.Text("ease", "smooth"));
    if (!kind || !ease) {
        Log::ErrorOnce(attributes.Where() + ": nothing knows this " + (kind ? "ease" : "element"));
        return;
    }
    Animation::Track track{*kind, IndexOf(attributes.Text("node")), *ease, ReadKeys(attributes, *kind)};
    attributes.ReportUnknown();
    if (track.keys.empty()) return;
    state.length = std::max(state.length, track.keys.back().time);
    state.tracks.push_back(std::move(track));
}

std::vector<Animation::Key> AnimationReader::ReadKeys(const Attributes& attributes, Kind kind) const {
    std::vector<Animation::Key> keys;
    std::istringstream list(attributes.Text("keys"));
    for (std::string part; std::getline(list, part, ';');) {
        std::istringstream text(part);
        float time = 0;
        const auto value = text >> time ? readValue(text, kind) : std::nullopt;
        std::string rest;
        if (!value || text >> rest || (!keys.empty() && time <= keys.back().time)) {
            Log::ErrorOnce(attributes.Where() + ": keys are \"time value; time value\", in order; not \"" +
                           part + "\"");
            return {};
        }
        keys.push_back({time, *value});
    }
    if (keys.empty()) Log::ErrorOnce(attributes.Where() + " has no keys");
    return keys;
}

size_t AnimationReader::IndexOf(const std::string& node) {
    const auto found = std::find(animation.nodes.begin(), animation.nodes.end(), node);
    const auto index = static_cast<size_t>(found - animation.nodes.begin());
    if (found == animation.nodes.end()) animation.nodes.push_back(node);
    return index;
}

void AnimationReader::CheckNames() const {
    for (const auto& state : animation.states) {
        if (state.next.empty() || animation.Find(state.next)) continue;
        Log::ErrorOnce("animation \"" + file + "\": no state \"" + state.next + "\" to follow \"" +
                       state.name + "\"");
    }
}

}  // namespace engine
