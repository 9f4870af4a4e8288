#pragma once

#include <chrono>
#include <compare>
#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "platform/base/OrderedMap.h"

namespace engine {

// A point in time as documents keep it. A hosted service rounds it down to whole microseconds.
struct Timestamp {
    int64_t seconds = 0;  // since 1970, UTC
    int32_t nanoseconds = 0;

    auto operator<=>(const Timestamp&) const = default;
    static Timestamp From(std::chrono::system_clock::time_point point);
    std::chrono::system_clock::time_point ToPoint()
        const;  // the clock's first or last point beyond its range
};

// A field of a document. Whole numbers and fractions are different kinds: readers test the kind.
class Value {
public:
    struct Null {
        bool operator==(const Null&) const = default;
    };
    // Written instead of a whole field's value: the database puts its own time of writing there.
    struct ServerTime {
        bool operator==(const ServerTime&) const = default;
    };
    // Written instead of a whole field's value: takes the field away.
    struct Deleted {
        bool operator==(const Deleted&) const = default;
    };
    using List = std::vector<Value>;
    using Map = OrderedMap<Value>;

    Value() = default;
    Value(Null) {}
    Value(ServerTime marker) : content(marker) {}
    Value(Deleted marker) : content(marker) {}
    Value(bool flag) : content(flag) {}
    Value(int number) : content(int64_t{number}) {}
    Value(int64_t number) : content(number) {}
    Value(double number) : content(number) {}
    Value(const char* text) : content(std::string(text)) {}
    Value(std::string text) : content(std::move(text)) {}
    Value(Timestamp time) : content(time) {}
    Value(List list) : content(std::move(list)) {}
    Value(Map map) : content(std::move(map)) {}

    // The content when it is of this kind, else nullptr: As<int64_t>(), As<std::string>() …
    template <class Kind>
    const Kind* As() const {
        return std::get_if<Kind>(&content);
    }
    bool operator==(const Value& o) const { return content == o.content; }

private:
    std::variant<Null, bool, int64_t, double, std::string, Timestamp, List, Map, ServerTime, Deleted> content;
};

// The fields of a document, in their order; a hosted service has an order of its own.
using Fields = Value::Map;

}  // namespace engine
