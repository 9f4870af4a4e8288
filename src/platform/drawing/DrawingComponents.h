#pragma once

namespace engine {

// Makes the components of this folder known to the template files.
void RegisterDrawingComponents();

}  // namespace engine
