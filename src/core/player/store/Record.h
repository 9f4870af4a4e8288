#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace orvanthal {

// Named properties of one thing: an owned item, a reward, a row of a history. A property is a whole number, a
// fraction, a flag, a text, a list of texts or a record of its own. They keep the order in which they were
// added.
//
// Reading is tolerant: numbers convert into each other, and a property that is missing or of another kind
// reads as the default.
class Record {
public:
    using Texts = std::vector<std::string>;

    bool Has(std::string_view key) const { return Find(key) != nullptr; }
    int Int(std::string_view key, int otherwise = 0) const;  // fractions are cut
    float Float(std::string_view key, float otherwise = 0) const;
    bool Bool(std::string_view key, bool otherwise = false) const;
    std::string Text(std::string_view key, std::string_view otherwise = "") const;  // numbers as decimals
    Texts List(std::string_view key) const;
    const Record& Nested(std::string_view key) const;  // an empty one when missing

    // Replaces a property in its place, or adds it at the end.
    void Set(std::string_view key, int number) { Put(key, number); }
    void Set(std::string_view key, float number) { Put(key, number); }
    void Set(std::string_view key, double number) { Put(key, static_cast<float>(number)); }
    void Set(std::string_view key, bool flag) { Put(key, flag); }
    void Set(std::string_view key, const char* text) { Put(key, std::string(text)); }
    void Set(std::string_view key, std::string_view text) { Put(key, std::string(text)); }
    void Set(std::string_view key, std::string text) { Put(key, std::move(text)); }
    void Set(std::string_view key, Texts texts) { Put(key, std::move(texts)); }
    void Set(std::string_view key, Record record);
    bool Erase(std::string_view key);

    // A kind that nobody else offers is told apart by std::visit: this is how records are stored.
    using Value =
        std::variant<int, float, bool, std::string, Texts, std::vector<Record>>;  // last: a nested one
    using Entries = std::vector<std::pair<std::string, Value>>;
    Entries::const_iterator begin() const { return entries.begin(); }
    Entries::const_iterator end() const { return entries.end(); }
    bool empty() const { return entries.empty(); }
    size_t size() const { return entries.size(); }

    bool operator==(const Record& o) const;

private:
    const Value* Find(std::string_view key) const;
    void Put(std::string_view key, Value value);

    Entries entries;
};

}  // namespace orvanthal
