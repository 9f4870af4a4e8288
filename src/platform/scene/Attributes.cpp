#include "platform/scene/Attributes.h"

#include <algorithm>
#include <charconv>
#include <iterator>
#include <pugixml.hpp>

#include "platform/base/Log.h"

namespace engine {
namespace {

// Reads a number at the start of a text and takes it off, with the blanks after it.
bool takeNumber(std::string_view& text, float& value) {
    const auto end = std::from_chars(text.data(), text.data() + text.size(), value);
    if (end.ec != std::errc()) return false;
    text.remove_prefix(static_cast<size_t>(end.ptr - text.data()));
    while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
    return true;
}

}  // namespace

Attributes::Attributes(std::string where, std::vector<std::pair<std::string, std::string>> list)
    : where(std::move(where)) {
    for (auto& [name, value] : list) entries.push_back({std::move(name), std::move(value)});
}

Attributes::Attributes(const std::string& file, const pugi::xml_node& element) {
    const std::string name = element.attribute("name").value();
    where = file + " <" + element.name() + (name.empty() ? "" : " " + name) + ">";
    entries.reserve(static_cast<size_t>(std::distance(element.attributes_begin(), element.attributes_end())));
    for (const auto& attribute : element.attributes())
        entries.push_back({attribute.name(), attribute.value()});
}

const std::string* Attributes::Value(std::string_view name) const {
    for (const Entry& entry : entries) {
        if (entry.name != name) continue;
        entry.isKnown = true;
        return &entry.value;
    }
    return nullptr;
}

bool Attributes::Has(std::string_view name) const { return Value(name) != nullptr; }

std::string Attributes::Text(std::string_view name, std::string_view otherwise) const {
    const std::string* value = Value(name);
    return value ? *value : std::string(otherwise);
}

float Attributes::Number(std::string_view name, float otherwise) const {
    const std::string* value = Value(name);
    if (!value) return otherwise;
    std::string_view rest = *value;
    float number = 0;
    if (takeNumber(rest, number) && rest.empty()) return number;
    ReportBad(name, *value, "a number");
    return otherwise;
}

int Attributes::Whole(std::string_view name, int otherwise) const {
    return static_cast<int>(Number(name, static_cast<float>(otherwise)));
}

bool Attributes::Flag(std::string_view name, bool otherwise) const {
    const std::string* value = Value(name);
    if (!value) return otherwise;
    if (*value == "true") return true;
    if (*value != "false") ReportBad(name, *value, "true or false");
    return false;
}

Vec2 Attributes::Pair(std::string_view name, Vec2 otherwise) const {
    const std::string* value = Value(name);
    if (!value) return otherwise;
    std::string_view rest = *value;
    Vec2 pair;
    if (takeNumber(rest, pair.x)) {
        if (rest.empty()) return {pair.x, pair.x};
        if (takeNumber(rest, pair.y) && rest.empty()) return pair;
    }
    ReportBad(name, *value, "one or two numbers");
    return otherwise;
}

std::vector<Vec2> Attributes::Pairs(std::string_view name) const {
    const std::string* value = Value(name);
    if (!value) return {};
    std::vector<Vec2> pairs;
    for (std::string_view rest = *value; !rest.empty();) {
        Vec2 pair;
        if (!takeNumber(rest, pair.x) || !takeNumber(rest, pair.y) ||
            (!rest.empty() && rest.front() != ',')) {
            ReportBad(name, *value, "pairs of numbers like 0 0, 10 0, 5 8");
            return {};
        }
        pairs.push_back(pair);
        rest.remove_prefix(std::min(rest.size(), rest.find_first_not_of(", ")));
    }
    return pairs;
}

Color Attributes::Color(std::string_view name, engine::Color otherwise) const {
    const std::string* value = Value(name);
    if (!value) return otherwise;
    if (const auto color = engine::Color::FromHex(*value)) return *color;
    ReportBad(name, *value, "a colour like #FFC83A");
    return otherwise;
}

int Attributes::PlaceOf(std::string_view name, std::initializer_list<std::string_view> words,
                        int otherwise) const {
    const std::string* value = Value(name);
    if (!value) return otherwise;
    const auto found = std::find(words.begin(), words.end(), *value);
    if (found != words.end()) return static_cast<int>(found - words.begin());
    std::string list;
    for (const std::string_view word : words) list += (list.empty() ? "" : ", ") + std::string(word);
    ReportBad(name, *value, "one of " + list);
    return otherwise;
}

void Attributes::ReportUnknown() const {
    for (const Entry& entry : entries) {
        if (!entry.isKnown) Log::ErrorOnce(where + ": nothing knows the attribute \"" + entry.name + "\"");
    }
}

void Attributes::ReportBad(std::string_view name, std::string_view value, std::string_view wanted) const {
    Log::ErrorOnce(where + ": " + std::string(name) + "=\"" + std::string(value) + "\" should be " +
                   std::string(wanted));
}

}  // namespace engine
