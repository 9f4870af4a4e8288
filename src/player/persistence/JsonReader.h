/*
 * Turns JSON text into typed values. Read parses the text and calls the Take overload that fits
 * the target; the overloads for containers call Take again for each element until they reach plain
 * values. Names and texts pass through Long on the way, so blobs with short codes and blobs with
 * whole words are read by the same code.
 */
#pragma once

#include <deque>
#include <set>
#include <string>
#include <vector>

#include "app/DateTime.h"
#include "platform/base/OrderedMap.h"
#include "platform/json/Json.h"
#include "player/persistence/KeyTable.h"
#include "player/store/Record.h"

namespace orvanthal {

// Reads what JsonWriter wrote back into the same containers. Throws when the text doesn't have their shape.
class JsonReader {
public:
    explicit JsonReader(const KeyTable* codes = nullptr) : codes(codes) {}

    template <class T>
    T Read(const std::string& text) const {
        T value{};
        Take(engine::Json::parse(text), value);
        return value;
    }

    void Take(const engine::Json& json, int& number) const { number = json.get<int>(); }
    void Take(const engine::Json& json, int64_t& number) const { number = json.get<int64_t>(); }
    void Take(const engine::Json& json, float& number) const { number = json.get<float>(); }
    void Take(const engine::Json& json, std::string& words) const { words = Long(json.get<std::string>()); }
    void Take(const engine::Json& json, DateTime& moment) const;  // "yyyyMMddHHmmss"
    void Take(const engine::Json& json, Record& record) const;    // whatever kinds the values have
    // A vector<bool> hands out proxies instead of real references to its elements, so the general
    // list overload below can't fill it.
    void Take(const engine::Json& json, std::vector<bool>& list) const {
        list = json.get<std::vector<bool>>();
    }

    template <class T>
    void Take(const engine::Json& json, std::vector<T>& list) const {
        // Elements are appended and then filled in place. A list that isn't empty keeps what it
        // has: reading [3,4] into {1,2} gives {1,2,3,4}.
        for (const engine::Json& value : Array(json)) Take(value, list.emplace_back());
    }
    template <class T>
    void Take(const engine::Json& json, std::deque<T>& list) const {
        for (const engine::Json& value : Array(json)) Take(value, list.emplace_back());
    }
    void Take(const engine::Json& json, std::set<int>& list) const { list = json.get<std::set<int>>(); }
    template <class T>
    void Take(const engine::Json& json, engine::OrderedMap<T>& map) const {
        // Only the names in the JSON are touched; other entries of the map stay, which lets a
        // partial object be merged into a full map.
        for (const auto& [name, value] : Object(json)) Take(value, map[Long(name)]);
    }
    template <class T>
    void Take(const engine::Json& json, engine::IdMap<T>& map) const {
        // JSON names are text, so the id 42 arrives as "42". The code table isn't asked here.
        for (const auto& [name, value] : Object(json)) Take(value, map[Id(name)]);
    }

    // Returns a string of its own, because for an unknown word the table hands back a view of the
    // argument itself.
    std::string Long(const std::string& word) const { return codes ? std::string(codes->Long(word)) : word; }
    static int Id(const std::string& name);
    static const engine::Json::object_t& Object(const engine::Json& json) {
        // Throws for a value of another kind. The reference is valid only as long as the JSON it
        // comes from.
        return json.get_ref<const engine::Json::object_t&>();
    }

private:
    static const engine::Json::array_t& Array(const engine::Json& json) {
        return json.get_ref<const engine::Json::array_t&>();
    }

    // Borrowed, so it must outlive the reader. Null means that words are taken as they are.
    const KeyTable* codes;
};

}  // namespace orvanthal
