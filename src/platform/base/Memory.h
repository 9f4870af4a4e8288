#pragma once

namespace engine {

// Whoever goes through hundreds of things that lie all over the memory waits for it more than they calculate.
// So while one thing is worked on, those a few places behind it are sent for.
class Memory {
public:
    // Always inline: the compiler takes a call that only does this for one without effect, and drops it.
    [[gnu::always_inline]] static void SendFor(const void* object) {
        if (!object) return;  // looking for nothing takes long
        __builtin_prefetch(object);
        __builtin_prefetch(static_cast<const char*>(object) + 64);
    }
};

}  // namespace engine
