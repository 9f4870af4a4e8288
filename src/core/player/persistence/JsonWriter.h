#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "app/tool/DateTime.h"
#include "platform/base/OrderedMap.h"
#include "player/store/Record.h"

namespace orvanthal {

// Writes the containers of the player's data as JSON. The whole store is written with every change, so this
// goes straight to text.
class JsonWriter {
public:
    template <class T>
    static std::string Write(const T& value) {
        JsonWriter writer;
        writer.Add(value);
        return writer.Take();
    }
    static std::string IsoText(DateTime moment);  // "2026-01-31T23:59:00Z"

    // Room for a long text, which would otherwise be moved again and again as it grows.
    void Expect(size_t letters) { text.reserve(text.size() + letters); }

    void Add(int number);
    void Add(int64_t number);
    void Add(float number);
    void Add(bool flag) { text += flag ? "true," : "false,"; }
    void Add(std::string_view words);
    void Add(const std::string& words) { Add(std::string_view(words)); }
    void Add(const char*) = delete;  // would be taken for a flag
    void Add(DateTime moment);       // "yyyyMMddHHmmss"
    void Add(const Record::Value& value);
    void Add(const Record& record) { AddObject(record); }

    template <class T>
    void Add(const std::vector<T>& list) {
        AddList<T>(list);
    }
    template <class T>
    void Add(const std::deque<T>& list) {
        AddList<T>(list);
    }
    template <class T>
    void Add(const std::set<T>& list) {
        AddList<T>(list);
    }
    template <class T, class Key>
    void Add(const engine::OrderedMap<T, Key>& map) {
        AddObject(map);
    }
    void Add(const std::map<DateTime, std::string>& map) { AddObject(map); }

    // For objects that are written piece by piece: Open('{'), Name, Add, Name, Add, Close('}').
    void Open(char bracket) { text += bracket; }
    void Close(char bracket) {
        if (text.back() == ',') text.pop_back();
        text += bracket;
        text += ',';
    }
    void Name(std::string_view name) {
        Add(name);
        text.back() = ':';
    }
    void Name(DateTime moment) { Name(IsoText(moment)); }
    void Name(int id) {
        text += '"';
        Add(id);
        text.back() = '"';
        text += ':';
    }
    // The finished text.
    std::string Take() {
        if (!text.empty()) text.pop_back();
        return std::move(text);
    }

private:
    template <class T, class List>
    void AddList(const List& list) {
        Open('[');
        for (const T& value : list) Add(value);
        Close(']');
    }
    template <class Map>
    void AddObject(const Map& map) {
        Open('{');
        for (const auto& [name, value] : map) {
            Name(name);
            Add(value);
        }
        Close('}');
    }

    std::string text;  // a comma follows each value; what comes next may take it back
};

}  // namespace orvanthal
