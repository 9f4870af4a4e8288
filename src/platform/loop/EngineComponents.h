#pragma once

namespace engine {

// Makes all components of the engine known to the template files. Called once, before the first template.
class EngineComponents {
public:
    static void Register();
};

}  // namespace engine
