/*
 * Turns loosely typed JSON properties into records whose values have the kind that the table's
 * rules give to their names. ReadItems goes from category to id to properties, and Read converts
 * one set of properties. Values pass through text first, so the number 3 and the string "3" end up
 * the same.
 */
#include "player/persistence/PropertyKinds.h"

#include <algorithm>
#include <cctype>
#include <stdexcept>

#include "app/tool/tool.h"
#include "player/persistence/JsonReader.h"

namespace orvanthal {
namespace {

std::string asText(const engine::Json& value) {
    // Taken out directly, since dump would put quotes around it.
    if (value.is_string()) return value.get<std::string>();
    if (value.is_boolean()) return value.get<bool>() ? "True" : "False";
    return value.dump();
}

bool asFlag(std::string text) {
    // Spaces and case don't count, so the "True" that asText makes of a boolean is accepted too.
    std::erase(text, ' ');
    std::transform(text.begin(), text.end(), text.begin(), [](unsigned char c) { return std::tolower(c); });
    if (text != "true" && text != "false") throw std::invalid_argument("a flag is neither true nor false");
    return text == "true";
}

int asWhole(const std::string& text) {
    // A result of 0 may be a real zero or text that isn't whole, so both go on to the float; "0"
    // still ends as 0.
    if (const int whole = tool::ToInt(text)) return whole;
    Record fraction;  // a level that was written as "3.0" must not fall to 0
    fraction.Set("", tool::ToFloat(text));
    return fraction.Int("");
}

}  // namespace

// A rule for the exact name wins over one for a part of it, and within a table the earlier rule
// wins. A name that nothing matches is a Fraction.
PropertyKinds::Kind PropertyKinds::Of(std::string_view property) const {
    for (const Rule& rule : names) {
        if (std::find(rule.words.begin(), rule.words.end(), property) != rule.words.end()) return rule.kind;
    }
    const auto isPart = [&](std::string_view part) { return property.find(part) != std::string_view::npos; };
    for (const Rule& rule : partsOfNames) {
        if (std::any_of(rule.words.begin(), rule.words.end(), isPart)) return rule.kind;
    }
    return Kind::Fraction;
}

Record PropertyKinds::Read(const engine::Json& properties) const {
    Record record;
    for (const auto& [name, value] : JsonReader::Object(properties)) {
        // A null becomes the text "null", which makes asFlag throw if the name belongs to a flag.
        const std::string text = asText(value);
        const Kind kind = Of(name);
        if (kind == Kind::Whole) record.Set(name, asWhole(text));
        if (kind == Kind::Fraction) record.Set(name, tool::ToFloat(text));
        if (kind == Kind::Text) record.Set(name, text);
        if (kind == Kind::Flag) record.Set(name, asFlag(text));
    }
    return record;
}

engine::OrderedMap<engine::IdMap<Record>> PropertyKinds::ReadItems(const std::string& json) const {
    engine::OrderedMap<engine::IdMap<Record>> categories;
    const engine::Json parsed = engine::ReadJson(json);
    for (const auto& [category, items] : JsonReader::Object(parsed)) {
        // A category without items still gets its empty entry.
        engine::IdMap<Record>& known = categories[category];
        for (const auto& [id, properties] : JsonReader::Object(items)) {
            // A name that is no id, or a bad flag, throws out of the whole read, so the caller
            // never gets a partial list.
            const Record& item = known.Set(JsonReader::Id(id), Read(properties));
            if (!item.Has("equipped")) continue;
            tool::tshow("::: equipped : " + item.Text("equipped") + "     type : " + category +
                        "   id : " + id);
        }
    }
    return categories;
}

}  // namespace orvanthal
