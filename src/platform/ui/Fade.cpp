#include "platform/ui/Fade.h"

#include "platform/scene/Attributes.h"

namespace engine {

void Fade::Read(const Attributes& attributes) {
    tint = attributes.Color("color", tint);
    tint.a = attributes.Number("alpha", tint.a);
}

}  // namespace engine
