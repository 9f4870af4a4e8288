#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "data/reading/MissingKey.h"

namespace orvanthal {

// What an accessor answers for a text that isn't there.
inline const std::string nothing;

// The rows of a game table by id, walked in the order of the file. Filled once while the game starts.
template <class Row, class Id = int>
class Table {
    static constexpr bool hasTextIds = std::is_same_v<Id, std::string>;
    using Key = std::conditional_t<hasTextIds, std::string_view, Id>;

public:
    explicit Table(const char* name = "") : name(name) {}

    auto begin() const { return rows.begin(); }  // pairs of id and row
    auto end() const { return rows.end(); }
    size_t size() const { return rows.size(); }
    bool empty() const { return rows.empty(); }

    // The row, or nullptr when there is none.
    const Row* Find(Key id) const {
        const auto found = places.find(id);
        return found == places.end() ? nullptr : &rows[found->second].second;
    }
    const Row& At(Key id) const {
        if (const Row* row = Find(id)) return *row;
        throw MissingKey(name, id);
    }
    bool Contains(Key id) const { return places.contains(id); }

    std::vector<Id> Ids() const {
        std::vector<Id> ids;
        for (const auto& [id, row] : rows) ids.push_back(id);
        return ids;
    }

    // The new row, to be filled before the next one is added; nullptr when the id is there already.
    Row* Add(const Id& id, Row row = {}) {
        if (!places.emplace(id, rows.size()).second) return nullptr;
        return &rows.emplace_back(id, std::move(row)).second;
    }

private:
    struct TextHash {
        using is_transparent = void;
        size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
    };

    const char* name;
    std::vector<std::pair<Id, Row>> rows;
    std::unordered_map<Id, size_t, std::conditional_t<hasTextIds, TextHash, std::hash<Id>>, std::equal_to<>>
        places;
};

}  // namespace orvanthal
