#include "platform/drawing/Cameras.h"

#include <algorithm>

#include "platform/drawing/Camera.h"

namespace engine {
namespace {

std::vector<Camera*>& running() {
    static auto& cameras = *new std::vector<Camera*>;
    return cameras;
}

}  // namespace

void Cameras::Add(Camera& camera) { running().push_back(&camera); }

void Cameras::Remove(Camera& camera) { std::erase(running(), &camera); }

std::vector<Camera*> Cameras::InOrder() {
    std::vector<Camera*> cameras = running();
    std::stable_sort(cameras.begin(), cameras.end(),
                     [](const Camera* a, const Camera* b) { return a->Order() < b->Order(); });
    return cameras;
}

}  // namespace engine
