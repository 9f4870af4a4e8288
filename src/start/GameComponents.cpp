/*
 * Links component names to C++ types, so that a template that carries one of the names can be
 * given the matching component. It only fills the registry and creates no component itself. The
 * widgets and the components of the start are listed here one by one, while the battle components
 * come in through a list of their own.
 */
#include "start/GameComponents.h"

#include "account/prompts/Gdpr.h"
#include "app/widgets/ButtonHold.h"
#include "app/widgets/Finger_positioner.h"
#include "app/widgets/FixedFont_number.h"
#include "app/widgets/Id_card.h"
#include "app/widgets/Init_hideLayout.h"
#include "app/widgets/MaskActivator.h"
#include "app/widgets/PositionCenterer.h"
#include "app/widgets/ScreenCover.h"
#include "app/widgets/ScrollItem_hider.h"
#include "app/widgets/SelfScrollItemHider.h"
#include "app/widgets/fontFixer.h"
#include "app/widgets/iOSRefreshRateChecker.h"
#include "app/widgets/identifier_product.h"
#include "app/widgets/identifier_tempItem.h"
#include "app/widgets/self_hider.h"
#include "battle/BattleComponents.h"
#include "lobby/items/ItemGrid.h"
#include "platform/scene/Templates.h"
#include "start/Splash.h"
#include "start/gameStarter.h"

namespace orvanthal {

void GameComponents::Register() {
    using engine::Templates;
    // Each string repeats its class name exactly, upper and lower case included. The build checks
    // the type but not the string, so a slip in the string shows only when a template asks for
    // that name.
    Templates::Register<ButtonHold>("ButtonHold");
    Templates::Register<Finger_positioner>("Finger_positioner");
    Templates::Register<FixedFont_number>("FixedFont_number");
    Templates::Register<fontFixer>("fontFixer");
    Templates::Register<gameStarter>("gameStarter");
    Templates::Register<Gdpr>("Gdpr");
    Templates::Register<Id_card>("Id_card");
    Templates::Register<identifier_product>("identifier_product");
    Templates::Register<identifier_tempItem>("identifier_tempItem");
    Templates::Register<Init_hideLayout>("Init_hideLayout");
    Templates::Register<iOSRefreshRateChecker>("iOSRefreshRateChecker");
    Templates::Register<ItemGrid>("ItemGrid");
    Templates::Register<MaskActivator>("MaskActivator");
    Templates::Register<PositionCenterer>("PositionCenterer");
    Templates::Register<ScreenCover>("ScreenCover");
    Templates::Register<ScrollItem_hider>("ScrollItem_hider");
    Templates::Register<self_hider>("self_hider");
    Templates::Register<SelfScrollItemHider>("SelfScrollItemHider");
    Templates::Register<Splash>("Splash");
    // One call brings in everything that BattleComponents lists.
    BattleComponents::Register();
}

}  // namespace orvanthal
