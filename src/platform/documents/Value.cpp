#include "platform/documents/Value.h"

namespace engine {

Timestamp Timestamp::From(std::chrono::system_clock::time_point point) {
    const auto whole = std::chrono::floor<std::chrono::seconds>(point);
    const std::chrono::nanoseconds rest = point - whole;
    return {whole.time_since_epoch().count(), static_cast<int32_t>(rest.count())};
}

std::chrono::system_clock::time_point Timestamp::ToPoint() const {
    using Point = std::chrono::system_clock;
    constexpr int64_t range = std::chrono::floor<std::chrono::seconds>(Point::duration::max()).count();
    if (seconds >= range) return Point::time_point::max();
    if (seconds <= -range) return Point::time_point::min();
    const auto time = std::chrono::seconds(seconds) + std::chrono::nanoseconds(nanoseconds);
    return Point::time_point(std::chrono::duration_cast<Point::duration>(time));
}

}  // namespace engine
