/*
 * Fills typed containers from JSON text. Read parses the text and hands the result to the Take
 * overload for the wanted type. The overloads for containers call Take again for their elements,
 * so nested types are resolved at compile time. A value of the wrong kind throws, and Read's
 * caller then gets nothing rather than a half-filled container.
 */
#pragma once

#include <deque>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "app/tool/DateTime.h"
#include "platform/base/OrderedMap.h"
#include "platform/json/Json.h"
#include "player/store/Record.h"

namespace orvanthal {

// Reads what JsonWriter wrote back into the same containers. Throws when the text doesn't have their shape.
class JsonReader {
public:
    template <class T>
    static T Read(const std::string& text) {
        T value{};
        Take(engine::ReadJson(text), value);
        return value;
    }

    static void Take(const engine::Json& json, int& number) { number = json.get<int>(); }
    static void Take(const engine::Json& json, int64_t& number) { number = json.get<int64_t>(); }
    static void Take(const engine::Json& json, float& number) { number = json.get<float>(); }
    static void Take(const engine::Json& json, std::string& words) { words = json.get<std::string>(); }
    static void Take(const engine::Json& json, DateTime& moment);  // "yyyyMMddHHmmss"
    static void Take(const engine::Json& json, Record& record);    // whatever kinds the values have
    // Needs its own overload: the elements of vector<bool> are packed bits, and emplace_back has
    // no bool& to give.
    static void Take(const engine::Json& json, std::vector<bool>& list) {
        list = json.get<std::vector<bool>>();
    }

    // Appends without clearing, so the list should come in empty, as it does from Read.
    template <class T>
    static void Take(const engine::Json& json, std::vector<T>& list) {
        for (const engine::Json& value : Array(json)) Take(value, list.emplace_back());
    }
    template <class T>
    static void Take(const engine::Json& json, std::deque<T>& list) {
        for (const engine::Json& value : Array(json)) Take(value, list.emplace_back());
    }
    static void Take(const engine::Json& json, std::set<int>& list) { list = json.get<std::set<int>>(); }
    template <class T>
    static void Take(const engine::Json& json, engine::OrderedMap<T>& map) {
        for (const auto& [name, value] : Object(json)) Take(value, map[name]);
    }
    template <class T>
    static void Take(const engine::Json& json, engine::IdMap<T>& map) {
        // Names such as "7" and "07" give the same id and so share one entry.
        for (const auto& [name, value] : Object(json)) Take(value, map[Id(name)]);
    }
    static void Take(const engine::Json& json, std::map<DateTime, std::string>& map);

    static int Id(const std::string& name);
    // Throws when json is no object. The reference points into json, which must outlive it: a loop
    // over the members of a temporary would dangle.
    static const engine::Json::object_t& Object(const engine::Json& json) {
        return json.get_ref<const engine::Json::object_t&>();
    }

private:
    static const engine::Json::array_t& Array(const engine::Json& json) {
        return json.get_ref<const engine::Json::array_t&>();
    }
};

}  // namespace orvanthal
