#pragma once

#include <stdexcept>

#include "platform/scene/Object.h"

namespace engine {

// A handle to a node or component. It reads as empty as soon as its target was destroyed or its pooled
// object was given out again; using it then throws an error that names where the target stood.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) { Hold(target ? target->ShareLife() : nullptr); }
    Ref(T& target) : Ref(&target) {}
    Ref(const Ref& o) { Hold(o.life); }
    Ref(Ref&& o) noexcept : life(o.life) { o.life = nullptr; }
    ~Ref() { Release(); }

    Ref& operator=(const Ref& o) {
        Ref copy(o);
        std::swap(life, copy.life);
        return *this;
    }
    Ref& operator=(Ref&& o) noexcept {
        std::swap(life, o.life);
        return *this;
    }

    T* Get() const { return life ? static_cast<T*>(life->target) : nullptr; }
    explicit operator bool() const { return life && life->target; }
    T* operator->() const { return &Use(); }
    T& operator*() const { return Use(); }

    bool operator==(const Ref& o) const { return Get() == o.Get(); }
    bool operator==(const T* o) const { return Get() == o; }

private:
    T& Use() const {
        if (T* target = Get()) return *target;
        throw std::runtime_error(life ? "used after it was destroyed: " + life->lastPath
                                      : std::string("an empty handle was used"));
    }
    void Hold(Object::Life* shared) {
        life = shared;
        if (life) ++life->handles;
    }
    void Release() {
        if (life && --life->handles == 0) Object::FreeIfUnused(life);
    }

    Object::Life* life = nullptr;
};

}  // namespace engine
