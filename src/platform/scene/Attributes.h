#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/base/Color.h"
#include "platform/base/Vec2.h"

namespace pugi {
class xml_node;
}

namespace engine {

// The attributes that a template file gives one component. Asking marks an attribute as known; one that
// no class asked for is reported when the template loads, so that a typing error shows at once.
class Attributes {
public:
    Attributes(std::string where, std::vector<std::pair<std::string, std::string>> list);
    Attributes(const std::string& file, const pugi::xml_node& element);

    bool Has(std::string_view name) const;
    std::string Text(std::string_view name, std::string_view otherwise = "") const;
    float Number(std::string_view name, float otherwise = 0) const;
    int Whole(std::string_view name, int otherwise = 0) const;
    bool Flag(std::string_view name, bool otherwise = false) const;  // "true" or "false"
    Vec2 Pair(std::string_view name, Vec2 otherwise = {}) const;     // "10 20", or "10" for both
    std::vector<Vec2> Pairs(std::string_view name) const;            // "0 0, 10 0, 5 8"
    engine::Color Color(std::string_view name, engine::Color otherwise = {}) const;  // "#RRGGBB[AA]"

    // One of some words: the value of an enumeration that lists them in the same order.
    template <class Enum>
    Enum Choice(std::string_view name, std::initializer_list<std::string_view> words, Enum otherwise) const {
        return static_cast<Enum>(PlaceOf(name, words, static_cast<int>(otherwise)));
    }

    // Logs the names that nobody asked for.
    void ReportUnknown() const;
    const std::string& Where() const { return where; }

private:
    struct Entry {
        std::string name;
        std::string value;
        mutable bool isKnown = false;
    };
    const std::string* Value(std::string_view name) const;
    int PlaceOf(std::string_view name, std::initializer_list<std::string_view> words, int otherwise) const;
    void ReportBad(std::string_view name, std::string_view value, std::string_view wanted) const;

    std::string where;  // file and element, for messages
    std::vector<Entry> entries;
};

}  // namespace engine
