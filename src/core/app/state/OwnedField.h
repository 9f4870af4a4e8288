#pragma once

#include <type_traits>
#include <utility>

namespace orvanthal {

// All static fields that belong to the same owner: see PerPlayer and PerBattle. Each enters itself as it is
// constructed, whichever file comes first.
class OwnedFields {
public:
    class Entry {
    public:
        Entry(const Entry&) = delete;  // `auto` can't hold a copy of the value: write its type
        virtual void Renew() = 0;

        Entry* next;

    protected:
        explicit Entry(OwnedFields& fields) : next(std::exchange(fields.newest, this)), all(fields) {}
        // Only a local one goes before the game ends: `decltype` of a field makes one by mistake.
        ~Entry() {
            Entry** place = &all.newest;
            while (*place != this) place = &(*place)->next;
            *place = next;
        }

    private:
        OwnedFields& all;
    };

    // Puts them all back to their first values.
    void Renew() {
        for (Entry* field = newest; field; field = field->next) field->Renew();
    }

private:
    Entry* newest = nullptr;
};

// A number or flag as something that can be derived from.
template <class T>
class PlainValue {
public:
    explicit PlainValue(T first) : value(first) {}

    operator T&() { return value; }
    operator const T&() const { return value; }
    T& operator=(T other) { return value = other; }
    template <class Other>
    T& operator+=(Other other) {
        return value += other;
    }
    template <class Other>
    T& operator-=(Other other) {
        return value -= other;
    }

private:
    T value;
};

// One such field. It reads like the value itself.
template <class T, OwnedFields& owner>
class OwnedField final : public std::conditional_t<std::is_class_v<T>, T, PlainValue<T>>,
                         private OwnedFields::Entry {
    using Value = std::conditional_t<std::is_class_v<T>, T, PlainValue<T>>;

public:
    OwnedField() : OwnedField(T()) {}
    template <class First>
        requires(std::is_convertible_v<First, T> && !std::is_base_of_v<Entry, std::remove_cvref_t<First>>)
    OwnedField(First&& start) : Value(T(std::forward<First>(start))), Entry(owner), first(*this) {}

    using Value::operator=;
    OwnedField& operator=(const OwnedField&) && = delete;  // the value's own assignment is meant

private:
    void Renew() override { Value::operator=(first); }

    const Value first;
};

}  // namespace orvanthal
