#pragma once

#include <memory>

#include "platform/scene/Ref.h"
#include "platform/tasks/Waits.h"

namespace engine {

class Attributes;
class Collider;
class Drawable;
class Node;

// A behaviour or a widget on a node. Derive from it, override the callbacks you need and put it on a
// node with Node::Add. Only callbacks that a class overrides cost anything. An exception that leaves a
// callback is logged and reported, and nothing else suffers. Overrides must be public.
class Component : public Object {
public:
    // As soon as the component stands in the scene, active or not.
    virtual void awake() {}
    // Once, before its first frame; all starts of a frame run before any update.
    virtual void start() {}
    // Every frame while the component is enabled and its node active.
    virtual void update() {}
    // Every step of the physics, before the physics moves.
    virtual void fixedUpdate() {}
    // Whenever the component begins or stops to run.
    virtual void onEnable() {}
    virtual void onDisable() {}
    // When the component or its node is destroyed; the node can still be read.
    virtual void onDestroy() {}

    // Overlaps of a collider on this node (or on one of its children without a listener of its own).
    virtual void onTriggerEnter(Collider& /*other*/) {}
    virtual void onTriggerStay(Collider& /*other*/) {}
    virtual void onTriggerExit(Collider& /*other*/) {}

    // The node's place in the world changed; told once until somebody asks for the place again. Take note and
    // do the work later: nothing may be moved or destroyed in here.
    virtual void onMoved() {}

    // Takes the attributes that a template gives this component (<Text size="40"/>).
    virtual void Read(const Attributes& /*attributes*/) {}
    // The same for an element within its own (<Mosaic><tile …/></Mosaic>).
    virtual void ReadPart(const Attributes& /*attributes*/) {}

    Node& GetNode() const { return *node; }
    std::string Path() const override;

    void SetEnabled(bool enabled);
    // Enabled, and its node and all above it active.
    bool IsRunning() const { return isRunning; }
    bool IsStarted() const { return isStarted; }

    // Takes this component alone off its node; the object lives on until the end of the frame.
    void Destroy();
    bool IsDestroyed() const { return isDestroyed; }

protected:
    Component() = default;
    Component(const Component& o) : Object(o), isEnabled(o.isEnabled) {}  // a copy starts anew

    // Waits for the routines of this component: they end silently when it is destroyed or its node
    // deactivated meanwhile. Everything after such a wait may rely on `this`.
    Wait NextFrame();
    Wait WaitSeconds(float seconds);      // game time, with the clock's scale
    Wait WaitRealSeconds(float seconds);  // real time, also while the game stands still

private:
    friend class Drawable;
    friend class Node;
    friend class Scene;
    friend class SceneDrawing;
    friend class Wait;

    // What Node::Add and the templates know of the concrete class.
    struct Kind {
        const char* name;
        bool hasUpdate;
        bool hasFixedUpdate;
        bool hasTriggers;
        bool hasMoved;
        bool drawsAfterChildren;
        std::unique_ptr<Component> (*copy)(const Component&);
    };

    void End();

    Node* node = nullptr;
    const Kind* kind = nullptr;
    Drawable* drawable = nullptr;  // the same object, when it is one that can be seen
    int stops = 0;                 // how often it stopped running: a routine never outlasts one of them
    bool isEnabled = true;
    bool isRunning = false;
    bool isAwake = false;
    bool isStarted = false;
    bool isDestroyed = false;
};

}  // namespace engine
