#include "platform/physics/Triggers.h"

#include <algorithm>

#include "platform/base/Memory.h"
#include "platform/physics/PlacedShape.h"

namespace engine {
namespace {

// The active colliders in the order in which they came; those that leave during a step leave a gap.
std::vector<Collider*>& colliders() {
    static std::vector<Collider*>& instance = *new std::vector<Collider*>;
    return instance;
}

Node* listenerOf(const Collider& collider) {
    Node* node = &collider.GetNode();
    while (node && !node->HearsTriggers()) node = node->Parent();
    return node;
}

bool contains(const std::vector<Collider*>& list, const Collider* collider) {
    return std::find(list.begin(), list.end(), collider) != list.end();
}

}  // namespace

void Triggers::Add(Collider& collider) {
    collider.slot = static_cast<int>(colliders().size());
    colliders().push_back(&collider);
}

void Triggers::Step() {
    // Those that join during the step have their first turn in the next one.
    const size_t count = colliders().size();
    for (size_t i = 0; i < count; ++i) {
        if (i + 8 < count) Memory::SendFor(colliders()[i + 8]);
        if (i + 4 < count && colliders()[i + 4]) Memory::SendFor(&colliders()[i + 4]->GetNode());
        if (Collider* collider = colliders()[i]) Compare(*collider);
    }
    size_t kept = 0;
    for (Collider* collider : colliders()) {
        if (!collider) continue;
        collider->slot = static_cast<int>(kept);
        colliders()[kept++] = collider;
    }
    colliders().resize(kept);
}

void Triggers::Compare(Collider& collider) {
    Node* listener = listenerOf(collider);
    if (collider.listener != listener) {
        Forget(collider);
        collider.listener = listener;
    }
    if (!listener) return;

    std::vector<Collider*> now = collider.Overlapping(collider.heard);
    // Parts of one thing don't tell it about each other.
    std::erase_if(now, [&](const Collider* other) { return listenerOf(*other) == listener; });

    // Any call may move, switch off or destroy anything, these two colliders included.
    for (Collider* other : std::vector(collider.contacts)) {
        if (!contains(now, other) && contains(collider.contacts, other)) End(collider, *other);
    }
    for (Collider* other : now) {
        if (!collider.IsRunning() || !collider.listener) return;
        if (!other->IsRunning()) continue;
        if (contains(collider.contacts, other)) {
            listener->SendTrigger(&Component::onTriggerStay, *other);
        } else {
            collider.contacts.push_back(other);
            ++other->heardBy;
            listener->SendTrigger(&Component::onTriggerEnter, *other);
        }
    }
}

void Triggers::End(Collider& collider, Collider& other) {
    std::erase(collider.contacts, &other);
    --other.heardBy;
    if (Node* listener = collider.listener.Get()) listener->SendTrigger(&Component::onTriggerExit, other);
}

void Triggers::Forget(Collider& collider) {
    for (Collider* other : collider.contacts) --other->heardBy;
    collider.contacts.clear();
}

void Triggers::Remove(Collider& collider) {
    colliders()[static_cast<size_t>(collider.slot)] = nullptr;
    collider.slot = -1;
    while (!collider.contacts.empty()) End(collider, *collider.contacts.back());
    for (size_t i = 0; collider.heardBy > 0 && i < colliders().size(); ++i) {
        Collider* knowing = colliders()[i];
        if (knowing && contains(knowing->contacts, &collider)) End(*knowing, collider);
    }
}

}  // namespace engine
