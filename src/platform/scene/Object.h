#pragma once

#include <string>

namespace engine {

// What a Ref can hold on to: a node or a component.
class Object {
public:
    // Shared by an object and its handles; it outlives the object for as long as a handle needs it.
    struct Life {
        Object* target = nullptr;
        int handles = 0;
        std::string lastPath;  // where the object stood, for the message of a late call
    };

    virtual ~Object();

    // Where the object stands in the scene, for messages ("canvas/ui_new/window/title").
    virtual std::string Path() const = 0;

    // Empties every handle to this object. Pools call it when they give an object out again.
    void ForgetHandles();

    Life* ShareLife();
    // A life is freed by whoever leaves it last, the object or a handle.
    static void FreeIfUnused(Life* life);

protected:
    Object() = default;
    Object(const Object&) {}  // a copy is a new object: no handle points to it yet
    Object& operator=(const Object&) { return *this; }

    // For good: those that are taken from now on are empty too.
    void EndHandles();

private:
    Life* life = nullptr;
    bool hasEnded = false;
};

}  // namespace engine
