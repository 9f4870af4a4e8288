/*
 * Ties the names under which templates ask for components to the C++ classes that provide them.
 * The string is the key and the type argument the class, so a class can be renamed in C++ without
 * touching a template, while a changed string has to change wherever that name is used. Each
 * string here equals its class name.
 */
#include "app/GameComponents.h"

#include "app/Splash.h"
#include "app/gameStarter.h"
#include "app/widgets/Init_hideLayout.h"
#include "app/widgets/MaskActivator.h"
#include "app/widgets/PositionCenterer.h"
#include "app/widgets/ScreenCover.h"
#include "app/widgets/SelfScrollItemHider.h"
#include "app/widgets/fontFixer.h"
#include "app/widgets/identifier_product.h"
#include "app/widgets/self_hider.h"
#include "platform/scene/Templates.h"

namespace orvanthal {

void GameComponents::Register() {
    using engine::Templates;
    Templates::Register<fontFixer>("fontFixer");
    Templates::Register<gameStarter>("gameStarter");
    Templates::Register<identifier_product>("identifier_product");
    Templates::Register<Init_hideLayout>("Init_hideLayout");
    Templates::Register<MaskActivator>("MaskActivator");
    Templates::Register<PositionCenterer>("PositionCenterer");
    Templates::Register<ScreenCover>("ScreenCover");
    Templates::Register<self_hider>("self_hider");
    Templates::Register<SelfScrollItemHider>("SelfScrollItemHider");
    Templates::Register<Splash>("Splash");
}

}  // namespace orvanthal
