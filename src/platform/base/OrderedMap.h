#pragma once

#include <list>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>

namespace engine {

// A map, usually from texts to values, that is walked in the order in which its keys were added. Values keep
// their address until they are erased. Finding, adding and erasing take constant time.
template <class Value, class Key = std::string>
class OrderedMap {
    static constexpr bool hasTextKeys = std::is_same_v<Key, std::string>;
    using LookUp = std::conditional_t<hasTextKeys, std::string_view, Key>;
    using Entries = std::list<std::pair<const Key, Value>>;

public:
    using iterator = typename Entries::iterator;
    using const_iterator = typename Entries::const_iterator;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<std::pair<const Key, Value>> list) {
        for (const auto& [key, value] : list) Set(key, value);
    }
    OrderedMap(const OrderedMap& o) : entries(o.entries) { Reindex(); }
    OrderedMap(OrderedMap&& o) noexcept { swap(o); }
    OrderedMap& operator=(OrderedMap o) noexcept {
        swap(o);
        return *this;
    }
    void swap(OrderedMap& o) noexcept {
        entries.swap(o.entries);
        index.swap(o.index);
    }

    iterator begin() { return entries.begin(); }
    iterator end() { return entries.end(); }
    const_iterator begin() const { return entries.begin(); }
    const_iterator end() const { return entries.end(); }
    size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }

    // The value, or nullptr when there is none.
    Value* Find(LookUp key) {
        const auto found = index.find(key);
        return found == index.end() ? nullptr : &found->second->second;
    }
    const Value* Find(LookUp key) const {
        const auto found = index.find(key);
        return found == index.end() ? nullptr : &found->second->second;
    }
    bool Contains(LookUp key) const { return index.contains(key); }

    // The value; a key that is missing throws and is named.
    const Value& At(LookUp key) const {
        if (const Value* value = Find(key)) return *value;
        if constexpr (hasTextKeys) {
            throw std::out_of_range("no entry \"" + std::string(key) + "\"");
        } else {
            throw std::out_of_range("no entry " + std::to_string(key));
        }
    }
    Value& At(LookUp key) { return const_cast<Value&>(static_cast<const OrderedMap&>(*this).At(key)); }

    // Adds an empty value at the end when the key is new.
    Value& operator[](LookUp key) {
        if (Value* value = Find(key)) return *value;
        return Append(Key(key), Value{});
    }

    // Replaces the value of a known key in its place, or adds the key at the end.
    Value& Set(LookUp key, Value value) {
        if (Value* known = Find(key)) return *known = std::move(value);
        return Append(Key(key), std::move(value));
    }

    // False when the key was there already; the value is then left alone.
    bool Add(LookUp key, Value value) {
        if (Contains(key)) return false;
        Append(Key(key), std::move(value));
        return true;
    }

    bool Erase(LookUp key) {
        const auto found = index.find(key);
        if (found == index.end()) return false;
        const iterator entry = found->second;
        index.erase(found);
        entries.erase(entry);
        return true;
    }
    iterator Erase(iterator entry) {
        index.erase(LookUp(entry->first));
        return entries.erase(entry);
    }
    void Clear() {
        index.clear();
        entries.clear();
    }

    bool operator==(const OrderedMap& o) const { return entries == o.entries; }

private:
    Value& Append(Key key, Value value) {
        entries.emplace_back(std::move(key), std::move(value));
        index.emplace(entries.back().first, std::prev(entries.end()));
        return entries.back().second;
    }
    void Reindex() {
        for (auto entry = entries.begin(); entry != entries.end(); ++entry) {
            index.emplace(entry->first, entry);
        }
    }

    Entries entries;
    std::unordered_map<LookUp, iterator> index;  // text keys are views of the entries' own texts
};

// The same with whole numbers as keys: rows of a table, things by their id.
template <class Value>
using IdMap = OrderedMap<Value, int>;

}  // namespace engine
