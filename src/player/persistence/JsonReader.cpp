/*
 * Reads the values that need more than a plain conversion: moments, ids written as text, and
 * records, whose fields take their type from the JSON value itself. Records inside records are
 * read by the same method calling itself.
 */
#include "player/persistence/JsonReader.h"

#include <charconv>
#include <stdexcept>

#include "app/tool.h"

namespace orvanthal {

void JsonReader::Take(const engine::Json& json, DateTime& moment) const {
    moment = tool::StrTimeToDateTime(json.get<std::string>());
}

void JsonReader::Take(const engine::Json& json, Record& record) const {
    for (const auto& [code, value] : Object(json)) {
        const std::string name = Long(code);
        if (value.is_boolean()) {
            record.Set(name, value.get<bool>());
        } else if (value.is_number_integer()) {
            // Must come before the test for any number, which integers pass too: 3 becomes an int,
            // 3.0 a float.
            record.Set(name, value.get<int>());
        } else if (value.is_number()) {
            record.Set(name, value.get<float>());
        } else if (value.is_string()) {
            record.Set(name, Long(value.get<std::string>()));
        } else if (value.is_array()) {
            Record::Texts texts;
            Take(value, texts);
            record.Set(name, std::move(texts));
        } else if (value.is_object()) {
            Record nested;
            Take(value, nested);
            record.Set(name, std::move(nested));
        }
    }
}

int JsonReader::Id(const std::string& name) {
    int id = 0;
    const auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), id);
    // from_chars stops quietly at the first character that doesn't fit, so "12a" would pass as 12
    // without the test of the end. Empty text and numbers too large for an int set the error.
    if (error != std::errc() || end != name.data() + name.size()) {
        throw std::invalid_argument("\"" + name + "\" is no id");
    }
    return id;
}

}  // namespace orvanthal
