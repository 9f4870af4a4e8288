#pragma once

#include <vector>

namespace engine {

class Camera;

// The cameras that run now.
class Cameras {
public:
    static void Add(Camera& camera);
    static void Remove(Camera& camera);
    static std::vector<Camera*> InOrder();
};

}  // namespace engine
