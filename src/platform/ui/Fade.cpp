#include "platform/ui/Fade.h"

#include "platform/scene/Attributes.h"

namespace engine {

void Fade::Read(const Attributes& attributes) {
    branchTint = attributes.Color("color", branchTint);
    branchTint.a = attributes.Number("alpha", branchTint.a);
}

}  // namespace engine
