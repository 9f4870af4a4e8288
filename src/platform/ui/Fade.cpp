#include "platform/ui/Fade.h"

#include "platform/scene/Attributes.h"

namespace engine {

void Fade::Read(const Attributes& attributes) {
    color = attributes.Color("color", color);
    color.a = attributes.Number("alpha", color.a);
}

}  // namespace engine
