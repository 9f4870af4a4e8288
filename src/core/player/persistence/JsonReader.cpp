/*
 * Reads the JSON values that need more than a plain get: time stamps, records of mixed kinds, maps
 * by time, and ids.
 */
#include "player/persistence/JsonReader.h"

#include <charconv>
#include <stdexcept>

#include "app/tool/tool.h"

namespace orvanthal {

void JsonReader::Take(const engine::Json& json, DateTime& moment) {
    moment = tool::StrTimeToDateTime(json.get<std::string>());
}

void JsonReader::Take(const engine::Json& json, Record& record) {
    for (const auto& [name, value] : Object(json)) {
        if (value.is_boolean()) {
            record.Set(name, value.get<bool>());
        } else if (value.is_number_integer()) {
            record.Set(name, value.get<int>());
        } else if (value.is_number()) {
            record.Set(name, value.get<float>());
        } else if (value.is_string()) {
            record.Set(name, value.get<std::string>());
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

void JsonReader::Take(const engine::Json& json, std::map<DateTime, std::string>& map) {
    for (const auto& [name, value] : Object(json)) {
        std::string digits = name.substr(0, std::size("2026-01-31T23:59:00") - 1);
        // "2026-01-31T23:59:00Z" was cut to 19 letters, which drops the Z, and now becomes
        // "20260131235900".
        std::erase_if(digits, [](char letter) { return letter < '0' || letter > '9'; });
        Take(value, map[tool::StrTimeToDateTime(digits)]);
    }
}

int JsonReader::Id(const std::string& name) {
    int id = 0;
    const auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), id);
    // from_chars stops at the first letter that is no digit, so "12a" would pass as 12 without the
    // look at end. Empty and overflowing names set error.
    if (error != std::errc() || end != name.data() + name.size()) {
        throw std::invalid_argument("\"" + name + "\" is no id");
    }
    return id;
}

}  // namespace orvanthal
