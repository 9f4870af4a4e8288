#pragma once

#include <algorithm>
#include <cstddef>
#include <memory>
#include <utility>

namespace engine {

// Plain values in a row, as in a vector, but new ones are not cleared before they are written: painting fills
// millions of them a second.
template <class T>
class RawRow {
public:
    // Room for so many more, to be written by the caller.
    T* Extend(size_t more) {
        if (count + more > room) Grow(count + more);
        T* added = values.get() + count;
        count += more;
        return added;
    }
    void Clear() { count = 0; }

    const T* Data() const { return values.get(); }
    int Size() const { return static_cast<int>(count); }

private:
    void Grow(size_t needed) {
        room = needed * 2;
        auto larger = std::make_unique_for_overwrite<T[]>(room);
        std::copy_n(values.get(), count, larger.get());
        values = std::move(larger);
    }

    std::unique_ptr<T[]> values;
    size_t count = 0;
    size_t room = 0;
};

}  // namespace engine
