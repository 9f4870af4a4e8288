/*
 * Keeps the scene tree: who owns whom, which components run, and where each node stands. Nodes
 * join through Adopt and leave through Release, and Adopt brings a branch to life by EnterScene
 * (awake) and then RefreshActive (onEnable). Callbacks may change the tree while it is being
 * walked, so flags are set before the calls and tested again after them. Places and rectangles are
 * worked out on demand: setters only mark them as unknown down the branch, and UpdatePlace fills
 * them in from the parent.
 */
#include "platform/scene/Node.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/scene/MissingMark.h"
#include "platform/scene/Scene.h"
#include "platform/tasks/Task.h"

namespace engine {
namespace {

// The handle is taken by value and so lives in the coroutine across the wait; it is empty if the
// node was destroyed in the meantime.
Task<> destroyLater(Ref<Node> node, float gameSeconds) {
    co_await WaitSeconds(gameSeconds);
    if (node) node->Destroy();
}

std::string readableName(const char* mangled) {
    // The demangler allocates with malloc, hence std::free. It returns null for a name it can't
    // read, and then the mangled one is used.
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(mangled, nullptr, nullptr, nullptr), std::free);
    return name ? name.get() : mangled;
}

// Takes the next name off a path ("layout/btns/btn_ok").
std::string_view takeName(std::string_view& path) {
    const size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    // "layout/btns" yields "layout" and leaves "btns"; a last name without a slash leaves the path
    // empty, which ends the loops of the callers.
    path = slash == std::string_view::npos ? std::string_view{} : path.substr(slash + 1);
    return name;
}

}  // namespace

Node::Node(std::string name) : name(std::move(name)) {}

Node::~Node() {
    // Components go first: they may look at their node while they end.
    components.clear();
    ownedNodes.clear();
}

// --- Tree

void Node::Rename(std::string newName) { name = std::move(newName); }

std::string Node::Path() const {
    // The scene's root is left out of the paths below it. A released node has no parent and gives
    // its name alone.
    if (!parent || parent == &Scene::Root()) return name;
    return parent->Path() + "/" + name;
}

std::vector<Node*> Node::Children() const { return children; }

int Node::SiblingIndex() const {
    if (!parent) return 0;
    const auto& siblings = parent->children;
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Node::SetSiblingIndex(int index) {
    if (!parent) return;
    auto& siblings = parent->children;
    std::erase(siblings, this);
    // Clamped after the node is taken out, so the index counts among the others: in a row of
    // three, SetAsLast passes 3 and gets 2, the end.
    const auto place = std::clamp(index, 0, static_cast<int>(siblings.size()));
    siblings.insert(siblings.begin() + place, this);
    parent->ForgetShown();
    parent->TouchLayout();
}

void Node::SetAsLast() {
    if (parent) SetSiblingIndex(parent->ChildCount());
}

Node* Node::Find(std::string_view path) const {
    const std::string_view wanted = takeName(path);
    Node* standIn = nullptr;
    for (Node* child : children) {
        if (child->name != wanted) continue;
        // Siblings may share a name: the path goes on below the first one that has the rest.
        Node* found = path.empty() ? child : child->Find(path);
        if (found && !found->isStandIn) return found;
        if (!standIn) standIn = found;
    }
    return standIn;
}

Node& Node::Get(std::string_view path) {
    if (Node* found = Find(path)) return *found;
    const Node* root = this;
    while (root->templateName.empty() && root->parent) root = root->parent;
    Log::ErrorOnce("missing node \"" + std::string(path) + "\" below \"" + Path() + "\"" +
                   (root->templateName.empty() ? "" : " (template \"" + root->templateName + "\")"));
    Node* node = this;
    while (!path.empty()) {
        const std::string_view wanted = takeName(path);
        Node* child = node->Find(wanted);
        if (!child) {
            child = &node->AddChild(std::string(wanted));
            child->isStandIn = true;
        }
        node = child;
    }
    node->Add<MissingMark>();
    return *node;
}

Node& Node::AddChild(std::string childName) {
    auto child = std::make_unique<Node>(std::move(childName));
    Node& result = *child;
    Adopt(std::move(child));
    return result;
}

// The copy is built outside the scene, so Attach wakes nothing; awake comes only when the finished
// branch is adopted.
std::unique_ptr<Node> Node::Copy() const {
    auto copy = std::make_unique<Node>(name);
    copy->templateName = templateName;
    copy->tags = tags;
    copy->isActive = isActive;
    copy->position = position;
    copy->rotation = rotation;
    copy->scale = scale;
    copy->hasFrame = hasFrame;
    copy->frame = frame;
    for (const auto& component : components) {
        if (component->isDestroyed) continue;
        // Null for a class without a copy constructor, see CopierOf; the rest of the node is
        // copied all the same.
        if (!component->kind->copy) {
            Log::ErrorOnce("a component on \"" + Path() +
                           "\" can't be copied: " + readableName(component->kind->name));
            continue;
        }
        auto twin = component->kind->copy(*component);
        // A class with a copy constructor of its own may default-construct its base and so lose
        // the flag.
        twin->isEnabled = component->isEnabled;
        copy->Attach(std::move(twin), *component->kind);
    }
    for (const Node* child : children) copy->Adopt(child->Copy());
    return copy;
}

Node& Node::CloneInto(Node& newParent) const {
    // Copied completely before it is adopted, so the new parent may even lie within the branch
    // being copied.
    auto copy = Copy();
    Node& result = *copy;
    newParent.Adopt(std::move(copy));
    return result;
}

void Node::Adopt(std::unique_ptr<Node> child) {
    Node& node = *child;
    node.parent = this;
    node.ownerSlot = ownedNodes.size();
    ownedNodes.push_back(std::move(child));
    children.push_back(&node);
    ForgetShown();
    // The rectangle must be forgotten before the place: a listener that asks for the place in
    // onMoved would otherwise get the old rectangle, marked as known.
    node.MarkResized();
    node.MarkMoved();
    if (isDestroyed) return node.BeginDestroy();  // what joins a destroyed node goes with it
    // Awake runs through the whole branch before RefreshActive brings the first onEnable. A node
    // that is merely moved within the scene isn't woken again.
    if (isInScene && !node.isInScene) node.EnterScene();
    node.RefreshActive();
    TouchLayout();
}

// Needs a parent. The last owned node takes over this one's slot, so nothing has to be searched or
// shifted: releasing a from a, b, c leaves c, b.
std::unique_ptr<Node> Node::Release() {
    auto& owned = parent->ownedNodes;
    owned.back()->ownerSlot = ownerSlot;
    std::swap(owned[ownerSlot], owned.back());
    std::unique_ptr<Node> self = std::move(owned.back());
    owned.pop_back();
    // From the end: what lives shortly, and what a pool hands out, stands there.
    auto& siblings = parent->children;
    const auto place = std::find(siblings.rbegin(), siblings.rend(), this);
    // A reverse iterator's base is the element after it, so one step further gives the element
    // itself.
    if (place != siblings.rend()) siblings.erase(std::next(place).base());
    parent->ForgetShown();
    parent->TouchLayout();
    parent = nullptr;
    return self;
}

void Node::Move(Node& newParent) {
    for (const Node* above = &newParent; above; above = above->parent) {
        if (above == this) throw std::logic_error("can't put \"" + Path() + "\" below itself");
    }
    // A destroyed node stays put: BeginDestroy may be in the middle of its branch, and Destroy
    // still has to release it.
    if (parent && !isDestroyed) newParent.Adopt(Release());
}

void Node::SetParent(Node& newParent) {
    if (parent == &newParent) return;
    const Affine before = World();
    const float angle = WorldRotation();
    const Vec2 worldScale{before.xAxis.Length(), before.yAxis.Length()};
    Move(newParent);
    const Affine& above = newParent.World();
    const Vec2 aboveScale{above.xAxis.Length(), above.yAxis.Length()};
    // Lengths have no sign, so a mirrored node gets its own back. World scale 6 below a parent of
    // scale 2 becomes 3, or -3 if it was negative; a parent of scale 0 gives 0 instead of a
    // division by zero.
    const Vec2 sign{scale.x < 0 ? -1.0f : 1.0f, scale.y < 0 ? -1.0f : 1.0f};
    SetScale({aboveScale.x == 0 ? 0 : sign.x * worldScale.x / aboveScale.x,
              aboveScale.y == 0 ? 0 : sign.y * worldScale.y / aboveScale.y});
    SetWorldRotation(angle);
    SetWorldPosition(before.origin);
}

void Node::SetParentKeepLocal(Node& newParent) {
    if (parent != &newParent) Move(newParent);
}

void Node::Destroy() {
    // Tested before the parent, because a destroyed node may have been released already and would
    // then pass for the root.
    if (isDestroyed) return;
    if (!parent) throw std::logic_error("the root of the scene can't be destroyed");
    // Ends the branch while it still hangs in the tree, so that callbacks see its full path and
    // its parent.
    BeginDestroy();
    Scene::QueueFree(Release());
}

// The whole branch counts as destroyed before the first callback, which may try to destroy or move any of it;
// and all of it ends before a handle is emptied, so that the callbacks can still look around.
void Node::BeginDestroy() {
    std::vector<Node*> branch;
    MarkDestroyed(branch);
    for (Node* node : branch) {
        // By index, since a callback may add components and make the vector grow. Attach has ended
        // those already, and a second End does nothing.
        for (size_t i = 0; i < node->components.size(); ++i) node->components[i]->End();
    }
    for (Node* node : branch) {
        for (const auto& component : node->components) component->EndHandles();
        node->EndHandles();
    }
}

// Lists the children before their parent.
void Node::MarkDestroyed(std::vector<Node*>& branch) {
    if (isDestroyed) return;
    isDestroyed = true;
    // Only the flag changes here; onDisable comes from each component's End, once the whole branch
    // is marked.
    isActiveInScene = false;
    for (Node* child : children) child->MarkDestroyed(branch);
    branch.push_back(this);
}

void Node::DestroyAfter(float gameSeconds) { destroyLater(*this, gameSeconds).Detach(); }

void Node::DestroyChildren() {
    // Walks a copy, because each Destroy takes the child out of the list.
    for (Node* child : Children()) child->Destroy();
}

// --- State

void Node::SetActive(bool active) {
    if (isActive == active) return;
    isActive = active;
    RefreshActive();
    if (parent) parent->TouchLayout();
}

void Node::RefreshActive() {
    const bool active = isActive && isInScene && !isDestroyed && (!parent || parent->isActiveInScene);
    if (active == isActiveInScene) return;
    isActiveInScene = active;
    ForgetShown();
    // Marks this node alone; SetActive and Adopt touch the parent afterwards.
    if (active) needsLayout = true;
    // If a callback switches the node back, the nested call has already dealt with the components,
    // and this one must stop.
    for (size_t i = 0; i < components.size() && isActiveInScene == active; ++i) {
        RefreshRunning(*components[i]);
    }
    for (Node* child : Children()) {
        if (isActiveInScene != active) return;  // a callback switched this node back
        if (child->parent == this) child->RefreshActive();
    }
}

void Node::RefreshRunning(Component& component) {
    const bool runs =
        isActiveInScene && component.isEnabled && component.isAwake && !component.isDestroyed && !isDestroyed;
    if (runs == component.isRunning) return;
    // Set before the callback, so that a nested call compares with the new state and doesn't
    // repeat it.
    component.isRunning = runs;
    if (component.drawable) ForgetShown();
    if (!runs) ++component.stops;
    if (runs && !component.isStarted) Scene::QueueStart(component);
    Errors::Guard([&] { return component.Path(); },
                  [&] { runs ? component.onEnable() : component.onDisable(); });
}

void Node::ForgetShown() {
    // Above one that is not known, none is.
    for (Node* node = this; node && node->shownState == ShownState::Known; node = node->parent)
        node->shownState = ShownState::UnknownBelow;
    // Also needed when the loop stopped at once: a node that was UnknownBelow must become Unknown.
    shownState = ShownState::Unknown;
}

bool Node::HasTag(std::string_view tag) const {
    return std::find(tags.begin(), tags.end(), tag) != tags.end();
}

void Node::EnterScene() {
    // Set first, so that what an awake adds here is woken by Attach or Adopt right away; the loops
    // then pass over it.
    isInScene = true;
    for (size_t i = 0; i < components.size() && !isDestroyed; ++i) Wake(*components[i]);
    for (Node* child : Children()) {
        if (child->parent == this && !child->isInScene && !child->isDestroyed) child->EnterScene();
    }
}

void Node::Wake(Component& component) {
    if (component.isAwake || component.isDestroyed) return;  // by the awake of one that came before it
    Scene::Register(component);
    // Set before the call, so that a component that destroys itself in awake still gets its
    // onDestroy.
    component.isAwake = true;
    Errors::Guard([&] { return component.Path(); }, [&] { component.awake(); });
}

Component& Node::Attach(std::unique_ptr<Component> component, const Component::Kind& kind) {
    Component& result = *component;
    result.node = this;
    // Kept by address, so it must outlive the component; As compares this pointer for final
    // classes.
    result.kind = &kind;
    components.push_back(std::move(component));
    if (hasFrame) ForgetShown();  // it may be a ScreenRoot
    // Ending a component doesn't lower these flags, so they only save the search where no listener
    // ever was.
    mayHearTriggers |= kind.hasTriggers;
    mayHearMoves |= kind.hasMoved;
    if (isDestroyed) {
        // Never woken, so it ends without an onDestroy, yet the caller gets a usable reference.
        result.End();
        result.EndHandles();
    } else if (isInScene) {
        Wake(result);
        RefreshRunning(result);
    }
    return result;
}

void Node::ReportMissingComponent(const std::type_info& type) const {
    if (isDestroyed) return;  // its components went with it
    Log::ErrorOnce("missing component " + readableName(type.name()) + " on \"" + Path() + "\"");
}

bool Node::HasTriggerListener() const {
    return std::any_of(components.begin(), components.end(), [](const auto& component) {
        return component->kind->hasTriggers && !component->isDestroyed;
    });
}

void Node::SendTrigger(void (Component::*callback)(Collider&), Collider& other) {
    for (size_t i = 0; i < components.size(); ++i) {
        Component& component = *components[i];
        // Listeners that aren't running are told as well; only destroyed ones are passed over.
        if (!component.kind->hasTriggers || component.isDestroyed) continue;
        Errors::Guard([&] { return component.Path(); }, [&] { (component.*callback)(other); });
    }
}

// --- Place

void Node::MarkMoved() const {
    if (!isPlaceKnown) return;  // then nothing below is known either
    isPlaceKnown = false;
    if (mayHearMoves) TellMoved();
    for (const Node* child : children) child->MarkMoved();
}

void Node::TellMoved() const {
    for (const auto& component : components) {
        if (component->kind->hasMoved && component->isRunning) component->onMoved();
    }
}

void Node::MarkResized() const {
    if (!isRectKnown) return;  // then nothing below is known either
    isRectKnown = false;
    for (const Node* child : children) child->MarkResized();
}

// More than the rounding that moving a rectangle about leaves behind.
bool Node::IsOtherSize(Vec2 a, Vec2 b) { return std::abs(a.x - b.x) > 0.01f || std::abs(a.y - b.y) > 0.01f; }

void Node::UpdateRect() const {
    isRectKnown = true;
    if (!hasFrame) return;
    const Rect around = parent ? parent->LocalRect() : Rect{};
    // With a parent from -50 to 50, anchors 0 and 1, and offsets 10 and -10, the rectangle runs
    // from -40 to 40. Its size is 80, and a pivot of 0.5 gives corner -40 and position 0.
    const Rect rect{around.min + frame.anchorMin * around.Size() + frame.offsetMin,
                    around.min + frame.anchorMax * around.Size() + frame.offsetMax};
    if (IsOtherSize(size, rect.Size())) needsLayout = true;  // as one above is, that was resized
    size = rect.Size();
    corner = -(frame.pivot * size);
    position = rect.min - corner;
}

void Node::UpdatePlace() const {
    if (isPlaceKnown) return;
    // Asking the parent first keeps the rule that MarkMoved relies on: a known place has only
    // known ones above it.
    const Affine above = parent ? parent->World() : Affine{};
    // Must precede the use of position, which follows from the rectangle when there is a frame.
    if (!isRectKnown) UpdateRect();
    if (rotation == 0 && scale == Vec2{1, 1}) {
        world = {above.xAxis, above.yAxis, above.Point(position)};
    } else {
        world = above * Affine::Make(position, rotation, scale);
    }
    isPlaceKnown = true;
}

Vec2 Node::Position() const {
    if (hasFrame) UpdatePlace();
    return position;
}

void Node::SetPosition(Vec2 newPosition) {
    if (hasFrame) {
        // Shifting both offsets alike leaves size and corner as they are, so the rectangle stays
        // known and MarkMoved is enough.
        const Vec2 way = newPosition - Position();
        frame.offsetMin += way;
        frame.offsetMax += way;
    }
    if (position == newPosition) return;
    position = newPosition;
    MarkMoved();
}

void Node::SetRotation(float degrees) {
    if (rotation == degrees) return;
    rotation = degrees;
    MarkMoved();
}

void Node::SetScale(Vec2 newScale) {
    if (scale == newScale) return;
    scale = newScale;
    MarkMoved();
}

void Node::SetWorldPosition(Vec2 newPosition) {
    SetPosition(parent ? parent->World().Inverse().Point(newPosition) : newPosition);
}

float Node::WorldRotation() const {
    const Vec2 right = World().xAxis;
    // Without the flip, a node mirrored by a negative scale.x and not rotated would read as 180
    // degrees instead of 0.
    const float flip = scale.x < 0 ? -1.0f : 1.0f;
    return std::atan2(right.y * flip, right.x * flip) * 57.2957795f;
}

void Node::SetWorldRotation(float degrees) { SetRotation(degrees - (parent ? parent->WorldRotation() : 0)); }

void Node::SetFrame(const Frame& newFrame) {
    if (hasFrame && frame == newFrame) return;
    if (!hasFrame) ForgetShown();
    hasFrame = true;
    frame = newFrame;
    MarkResized();
    MarkMoved();
    TouchLayout();
}

Vec2 Node::Size() const {
    UpdatePlace();
    return size;
}

void Node::SetSize(Vec2 newSize) {
    // A node without a frame goes on even at equal size, since setting a size has to give it one.
    if (hasFrame && !IsOtherSize(Size(), newSize)) return;
    Frame changed = GetFrame();
    const Vec2 grown = newSize - Size();
    // Growth is shared out around the pivot, which stays in place: from 100 to 140 with pivot
    // 0.25, offsetMin drops by 10 and offsetMax rises by 30.
    changed.offsetMin -= grown * changed.pivot;
    changed.offsetMax += grown * (Vec2{1, 1} - changed.pivot);
    SetFrame(changed);
}

Vec2 Node::AnchoredPosition() const {
    return frame.offsetMin + (frame.offsetMax - frame.offsetMin) * frame.pivot;
}

void Node::SetAnchoredPosition(Vec2 newPosition) {
    Frame changed = GetFrame();
    const Vec2 way = newPosition - AnchoredPosition();
    changed.offsetMin += way;
    changed.offsetMax += way;
    SetFrame(changed);
}

void Node::SetPivot(Vec2 pivot) {
    Frame changed = GetFrame();
    // The offsets belong to the corners, so only position and corner change, by opposite amounts:
    // at width 80, going from 0.5 to 0 takes corner from -40 to 0 and position 40 to the left.
    changed.pivot = pivot;
    SetFrame(changed);
}

void Node::FillParent() {
    Frame changed = GetFrame();
    changed.anchorMin = {0, 0};
    changed.anchorMax = {1, 1};
    changed.offsetMin = changed.offsetMax = {};
    SetFrame(changed);
}

void Node::TouchLayout() {
    // Stops at the first node already marked, counting on those above it being marked too.
    for (Node* node = this; node && !node->needsLayout; node = node->parent) node->needsLayout = true;
}

}  // namespace engine
