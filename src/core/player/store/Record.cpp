/*
 * Looks up and converts the values in a list of named entries of several kinds. A read goes
 * through Find, tries the wanted kind first and convertible kinds after it, and falls back to the
 * default. A write goes through Put, which looks for the name before adding it, so a name stands
 * in the list once and keeps its place when its value or kind changes.
 */
#include "player/store/Record.h"

#include <algorithm>
#include <array>
#include <charconv>

namespace orvanthal {
namespace {

template <class Number>
std::string decimals(Number number) {
    std::array<char, 64> text;
    const auto end = std::to_chars(text.data(), text.data() + text.size(), number).ptr;
    return {text.data(), end};
}

// from_chars leaves its target alone when the text doesn't start with a number or the number is
// out of range, so the default survives. What follows the number is ignored: "12abc" gives 12.
template <class Number>
Number parsed(const std::string& text, Number otherwise) {
    std::from_chars(text.data(), text.data() + text.size(), otherwise);
    return otherwise;
}

// Fractions beyond the whole numbers' range would be undefined otherwise.
int cut(float number) {
    constexpr float limit = 2147483520.0f;  // the last float below 2^31
    // Only NaN differs from itself; it becomes 0. The cast drops the fraction, so -3.9 gives -3.
    return number == number ? static_cast<int>(std::clamp(number, -limit, limit)) : 0;
}

}  // namespace

int Record::Int(std::string_view key, int otherwise) const {
    const Value* value = Find(key);
    if (!value) return otherwise;
    if (const int* whole = std::get_if<int>(value)) return *whole;
    if (const float* fraction = std::get_if<float>(value)) return cut(*fraction);
    if (const bool* flag = std::get_if<bool>(value)) return *flag ? 1 : 0;
    if (const std::string* text = std::get_if<std::string>(value)) return parsed(*text, otherwise);
    return otherwise;
}

float Record::Float(std::string_view key, float otherwise) const {
    const Value* value = Find(key);
    if (!value) return otherwise;
    if (const float* fraction = std::get_if<float>(value)) return *fraction;
    if (const int* whole = std::get_if<int>(value)) return static_cast<float>(*whole);
    if (const bool* flag = std::get_if<bool>(value)) return *flag ? 1.0f : 0.0f;
    if (const std::string* text = std::get_if<std::string>(value)) return parsed(*text, otherwise);
    return otherwise;
}

bool Record::Bool(std::string_view key, bool otherwise) const {
    const Value* value = Find(key);
    if (!value) return otherwise;
    if (const bool* flag = std::get_if<bool>(value)) return *flag;
    if (const int* whole = std::get_if<int>(value)) return *whole != 0;
    if (const float* fraction = std::get_if<float>(value)) return *fraction != 0;
    return otherwise;
}

std::string Record::Text(std::string_view key, std::string_view otherwise) const {
    const Value* value = Find(key);
    if (!value) return std::string(otherwise);
    if (const std::string* text = std::get_if<std::string>(value)) return *text;
    if (const int* whole = std::get_if<int>(value)) return decimals(*whole);
    if (const float* fraction = std::get_if<float>(value)) return decimals(*fraction);
    if (const bool* flag = std::get_if<bool>(value)) return *flag ? "True" : "False";
    return std::string(otherwise);
}

Record::Texts Record::List(std::string_view key) const {
    const Value* value = Find(key);
    const Texts* texts = value ? std::get_if<Texts>(value) : nullptr;
    return texts ? *texts : Texts{};
}

// The shared empty record lets callers chain reads without a check. Otherwise the reference leads
// into this record and holds only as long as its entries stay unchanged.
const Record& Record::Nested(std::string_view key) const {
    static const Record none;
    const Value* value = Find(key);
    const auto* nested = value ? std::get_if<std::vector<Record>>(value) : nullptr;
    return nested && !nested->empty() ? nested->front() : none;
}

void Record::Set(std::string_view key, Record record) {
    std::vector<Record> nested;
    nested.push_back(std::move(record));
    Put(key, std::move(nested));
}

bool Record::Erase(std::string_view key) {
    return std::erase_if(entries, [&](const auto& entry) { return entry.first == key; }) > 0;
}

// Order and kind count: the same properties added in another order are unequal, and so are the
// whole number 1 and the fraction 1.
bool Record::operator==(const Record& o) const { return entries == o.entries; }

// The pointer leads into entries, so adding or erasing a property may leave it dangling.
const Record::Value* Record::Find(std::string_view key) const {
    for (const auto& [name, value] : entries) {
        if (name == key) return &value;
    }
    return nullptr;
}

void Record::Put(std::string_view key, Value value) {
    for (auto& [name, known] : entries) {
        if (name == key) {
            known = std::move(value);
            return;
        }
    }
    entries.emplace_back(key, std::move(value));
}

}  // namespace orvanthal
