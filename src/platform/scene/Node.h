#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "platform/base/Affine.h"
#include "platform/base/Rect.h"
#include "platform/scene/Component.h"

namespace engine {

class Painter;

// The rectangle of a screen node: two corners, each fixed to a point of the parent's rectangle.
struct Frame {
    Vec2 anchorMin{0.5f, 0.5f};  // 0..1 of the parent's rectangle
    Vec2 anchorMax{0.5f, 0.5f};
    Vec2 offsetMin;          // from the lower-left anchor to the lower-left corner
    Vec2 offsetMax;          // from the upper-right anchor to the upper-right corner
    Vec2 pivot{0.5f, 0.5f};  // the point that position, rotation and scale speak of

    bool operator==(const Frame&) const = default;
};

// A named thing of the scene tree: a place, an active flag, children and components. World objects have
// a position, rotation and scale; nodes of the screen have a Frame as well, from which their position
// and size follow.
//
// Destroying a node frees it at the end of the frame, but handles, look-ups, child lists and the layout
// forget it at once. Code that runs inside one of its handlers may go on using it until it returns;
// what it adds to the node meanwhile never runs.
class alignas(64) Node final : public Object {
public:
    explicit Node(std::string name);
    ~Node() override;
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;

    // Tree
    const std::string& Name() const { return name; }
    void Rename(std::string newName);
    std::string Path() const override;
    Node* Parent() const { return parent; }
    int ChildCount() const { return static_cast<int>(children.size()); }
    Node& Child(int index) const { return *children.at(static_cast<size_t>(index)); }
    // A copy of the child list: safe to walk while children come and go.
    std::vector<Node*> Children() const;
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetAsFirst() { SetSiblingIndex(0); }
    void SetAsLast();

    // The node below this one at a path like "layout/btns/btn_ok", inactive ones included; nullptr when
    // there is none.
    Node* Find(std::string_view path) const;
    // The same for a node that must be there. A missing one is logged once, with the template that lacks
    // it, and made on the spot with a mark that can be seen: the rest of the screen goes on working.
    Node& Get(std::string_view path);
    // Made by Get for a node that was missing. Look-ups prefer the real one, should it come later.
    bool IsStandIn() const { return isStandIn; }

    Node& AddChild(std::string childName);
    // A full copy of this node, below a parent, with the same name.
    Node& CloneInto(Node& newParent) const;
    // Moves the node; it stays where it is in the world.
    void SetParent(Node& newParent);
    // Moves the node and lets it keep its position, scale and frame relative to the parent.
    void SetParentKeepLocal(Node& newParent);
    void Destroy();
    void DestroyAfter(float gameSeconds);
    void DestroyChildren();
    bool IsDestroyed() const { return isDestroyed; }

    // State
    void SetActive(bool active);
    bool IsActive() const { return isActive; }
    bool IsActiveInScene() const { return isActiveInScene; }
    bool IsInScene() const { return isInScene; }
    void AddTag(std::string tag) { tags.push_back(std::move(tag)); }
    bool HasTag(std::string_view tag) const;

    // Place, relative to the parent and in the world. Angles in degrees, against the clock.
    Vec2 Position() const;
    void SetPosition(Vec2 position);
    float Rotation() const { return rotation; }
    void SetRotation(float degrees);
    Vec2 Scale() const { return scale; }
    void SetScale(Vec2 newScale);
    void SetScale(float both) { SetScale({both, both}); }
    Vec2 WorldPosition() const { return World().origin; }
    void SetWorldPosition(Vec2 position);
    float WorldRotation() const;
    void SetWorldRotation(float degrees);
    // Unit vectors along the node's own axes in the world.
    Vec2 Right() const { return World().xAxis.Normalized(); }
    Vec2 Up() const { return World().yAxis.Normalized(); }
    const Affine& World() const {
        if (!isPlaceKnown) UpdatePlace();
        return world;
    }

    // Rectangle of a screen node. Setting any of it makes the node a screen node.
    bool HasFrame() const { return hasFrame; }
    Frame GetFrame() const { return frame; }
    void SetFrame(const Frame& newFrame);
    Vec2 Size() const;
    void SetSize(Vec2 size);
    // From the anchor (between the anchors, at the pivot's share) to the pivot.
    Vec2 AnchoredPosition() const;
    void SetAnchoredPosition(Vec2 position);
    void SetPivot(Vec2 pivot);  // the rectangle stays where it is
    void FillParent();          // corners on the parent's corners
    // The rectangle around the pivot, in the node's own units.
    Rect LocalRect() const {
        if (!isPlaceKnown) UpdatePlace();
        return {corner, corner + size};
    }

    // Components
    template <class T, class... Args>
    T& Add(Args&&... args) {
        auto component = std::make_unique<T>(std::forward<Args>(args)...);
        T& result = *component;
        Attach(std::move(component), KindOf<T>());
        return result;
    }
    // The first component of a class (or of one derived from it); nullptr when there is none.
    template <class T>
    T* Find() const {
        for (const auto& component : components) {
            if (T* found = As<T>(*component)) return found;
        }
        return nullptr;
    }
    // The same for one that must be there: a missing one is logged once and added.
    template <class T>
    T& Get() {
        if (T* found = Find<T>()) return *found;
        ReportMissingComponent(typeid(T));
        return Add<T>();
    }
    template <class T>
    T& GetOrAdd() {
        if (T* found = Find<T>()) return *found;
        return Add<T>();
    }
    template <class T>
    std::vector<T*> FindAll() const {
        std::vector<T*> found;
        for (const auto& component : components) {
            if (T* match = As<T>(*component)) found.push_back(match);
        }
        return found;
    }
    // All components of a class on this node and below it, in tree order, inactive nodes included.
    template <class T>
    std::vector<T*> FindAllBelow() const {
        std::vector<T*> found;
        CollectBelow(found);
        return found;
    }
    // Shorthand for a component of a node at a path: node.Get<Text>("layout/t_title").
    template <class T>
    T& Get(std::string_view path) {
        return Get(path).template Get<T>();
    }

    // Whether a component here listens to the colliders on this node and below it.
    bool HearsTriggers() const { return mayHearTriggers && HasTriggerListener(); }
    void SendTrigger(void (Component::*callback)(Collider&), Collider& other);

    // Layout: anything that changes a node's size or its row of children calls it; the groups above are
    // then arranged again before the next picture.
    void TouchLayout();
    bool NeedsLayout() const { return needsLayout; }

private:
    friend class Component;
    friend class LayoutPass;
    friend class Scene;
    friend class SceneDrawing;
    friend class TemplateReader;
    friend class Templates;

    template <class T>
    static const Component::Kind& KindOf() {
        using Callback = void (Component::*)();
        using TriggerCallback = void (Component::*)(Collider&);
        static const Component::Kind kind{typeid(T).name(),
                                          !std::is_same_v<decltype(&T::update), Callback>,
                                          !std::is_same_v<decltype(&T::fixedUpdate), Callback>,
                                          !std::is_same_v<decltype(&T::onTriggerEnter), TriggerCallback> ||
                                              !std::is_same_v<decltype(&T::onTriggerStay), TriggerCallback> ||
                                              !std::is_same_v<decltype(&T::onTriggerExit), TriggerCallback>,
                                          !std::is_same_v<decltype(&T::onMoved), Callback>,
                                          DrawsAfterChildren<T>(),
                                          CopierOf<T>()};
        return kind;
    }
    template <class T>
    static constexpr bool DrawsAfterChildren() {
        if constexpr (requires { &T::DrawAfterChildren; }) {
            return !std::is_same_v<decltype(&T::DrawAfterChildren), void (Drawable::*)(Painter&)>;
        } else {
            return false;
        }
    }
    // The living component as one of a class; nullptr when it is another. Game code looks components up for
    // every hit of every query: for a final class one comparison tells.
    template <class T>
    static T* As(Component& component) {
        if (component.isDestroyed) return nullptr;
        if constexpr (std::is_final_v<T>) {
            return component.kind == &KindOf<T>() ? static_cast<T*>(&component) : nullptr;
        } else {
            return dynamic_cast<T*>(&component);
        }
    }
    using Copier = std::unique_ptr<Component> (*)(const Component&);
    template <class T>
    static constexpr Copier CopierOf() {
        if constexpr (std::is_copy_constructible_v<T>) {
            return [](const Component& original) -> std::unique_ptr<Component> {
                return std::make_unique<T>(static_cast<const T&>(original));
            };
        } else {
            return nullptr;
        }
    }
    template <class T>
    void CollectBelow(std::vector<T*>& found) const {
        for (const auto& component : components) {
            if (T* match = As<T>(*component)) found.push_back(match);
        }
        for (const Node* child : children) child->CollectBelow(found);
    }

    Component& Attach(std::unique_ptr<Component> component, const Component::Kind& kind);
    void ReportMissingComponent(const std::type_info& type) const;
    std::unique_ptr<Node> Copy() const;
    void Adopt(std::unique_ptr<Node> child);
    std::unique_ptr<Node> Release();
    void Move(Node& newParent);
    void EnterScene();
    void Wake(Component& component);
    void RefreshActive();
    void RefreshRunning(Component& component);
    void BeginDestroy();
    void MarkDestroyed(std::vector<Node*>& branch);
    bool HasTriggerListener() const;
    void MarkMoved() const;
    void MarkResized() const;
    void TellMoved() const;
    static bool IsOtherSize(Vec2 a, Vec2 b);
    void UpdatePlace() const;
    void UpdateRect() const;

    void ForgetShown();

    // What a branch shows, in tree order, in one row: drawing waits for memory, and would wait at every node
    // on the way down. Nodes that draw by themselves, and large branches, have a row of their own.
    struct Shown {
        Node* node;
        Drawable* drawable;  // of a branch: the group that sorts it, if there is one
        int tint;  // by which look of the row it is tinted, counted from 1; 0 is the tint from above
        bool isLook;
        bool isBranch;
    };

    // What changes below a branch that draws by itself leaves the rows above as they are.
    enum class ShownState : uint8_t { Unknown, UnknownBelow, Known };

    // Kept by SceneDrawing.
    ShownState shownState = ShownState::Unknown;
    bool isScreen = false;
    bool isLongList = false;
    bool drawsAfterChildren = false;
    bool hasFrame = false;
    bool mayHearMoves = false;
    bool mayHearTriggers = false;  // has or had a component that listens
    Drawable* group = nullptr;     // sorts the branch by itself
    std::vector<Shown> shown;
    Node* parent = nullptr;

    // Worked out when somebody asks: the place in the world after a move here or above, what follows from the
    // frame after a frame here or above has changed.
    mutable bool isPlaceKnown = false;
    mutable bool isRectKnown = false;
    mutable Affine world;
    mutable Vec2 corner;  // the lower left one, from the pivot
    mutable Vec2 size;
    mutable Vec2 position;  // given, unless there is a frame
    float rotation = 0;
    Vec2 scale{1, 1};

    bool isActive = true;
    bool isActiveInScene = false;
    bool isInScene = false;
    bool isDestroyed = false;
    bool isStandIn = false;
    mutable bool needsLayout = true;
    Frame frame;

    std::vector<Node*> children;  // the living ones, in order
    std::vector<std::unique_ptr<Component>> components;
    std::string name;
    std::string templateName;  // set on the root of an instantiated template, for messages
    std::vector<std::unique_ptr<Node>> ownedNodes;  // the children again, in any order
    size_t ownerSlot = 0;                           // its place among those of its parent
    std::vector<std::string> tags;
};

}  // namespace engine
