/*
 * Ties component types to the names by which templates ask for them. It has to run before a
 * template that uses one of these names is built. The names are part of the template format, so
 * changing one means changing the templates too.
 */
#include "platform/ui/UiComponents.h"

#include "platform/animation/Animator.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Button.h"
#include "platform/ui/Fade.h"
#include "platform/ui/InputField.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/Mask.h"
#include "platform/ui/PointerArea.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/ScrollView.h"

namespace engine {

void RegisterUiComponents() {
    Templates::Register<Animator>("Animator");
    Templates::Register<Button>("Button");
    Templates::Register<Fade>("Fade");
    Templates::Register<InputField>("InputField");
    Templates::Register<LayoutGroup>("LayoutGroup");
    Templates::Register<Mask>("Mask");
    Templates::Register<PointerArea>("PointerArea");
    Templates::Register<ScreenRoot>("ScreenRoot");
    Templates::Register<ScrollView>("ScrollView");
}

}  // namespace engine
