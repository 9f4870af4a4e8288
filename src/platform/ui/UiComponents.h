#pragma once

namespace engine {

// Makes the widgets and the animator known to the template files.
void RegisterUiComponents();

}  // namespace engine
