/*
 * Ties component classes to the names by which template files refer to them. Its one function
 * hands a series of classes to engine::Templates, each with a string, so that a template can ask
 * for a component by text alone.
 */
#include "battle/BattleComponents.h"

#include "app/gains/Fx_spawn.h"
#include "battle/camera/Grab_mouse.h"
#include "battle/camera/Grab_touch.h"
#include "battle/cards/HandRow.h"
#include "battle/fx/AnimTrigger.h"
#include "battle/fx/Damage_zombie.h"
#include "battle/fx/DelayToResult.h"
#include "battle/fx/DistortionController.h"
#include "battle/fx/Fx_dropResource.h"
#include "battle/fx/Fx_miss.h"
#include "battle/fx/Identifier_trShoot.h"
#include "battle/fx/IsBlockTouch.h"
#include "battle/fx/Knockback.h"
#include "battle/fx/SelfDeactiver.h"
#include "battle/fx/SelfDestroyer.h"
#include "battle/fx/SelfHider.h"
#include "battle/fx/SpriteHider.h"
#include "battle/fx/SpriteOrders.h"
#include "battle/map/Check.h"
#include "battle/map/CheckNavMesh.h"
#include "battle/map/Tomb.h"
#include "platform/scene/Templates.h"

namespace orvanthal {

// A new component that a template is to name needs a line here and its header included above. The
// calls do not build on one another, so their order carries no meaning.
void BattleComponents::Register() {
    using engine::Templates;
    // The string is what a template has to match, and the compiler does not tie it to the class.
    // When a class is renamed, its string must stay as it is, or the templates that name it must
    // change too.
    Templates::Register<AnimTrigger>("AnimTrigger");
    Templates::Register<Check>("Check");
    Templates::Register<CheckNavMesh>("CheckNavMesh");
    Templates::Register<Damage_zombie>("Damage_zombie");
    Templates::Register<DelayToResult>("DelayToResult");
    Templates::Register<DistortionController>("DistortionController");
    Templates::Register<Fx_dropResource>("Fx_dropResource");
    Templates::Register<Fx_miss>("Fx_miss");
    Templates::Register<Fx_spawn>("Fx_spawn");
    Templates::Register<Grab_mouse>("Grab_mouse");
    Templates::Register<Grab_touch>("Grab_touch");
    Templates::Register<HandRow>("HandRow");
    Templates::Register<Identifier_trShoot>("Identifier_trShoot");
    Templates::Register<IsBlockTouch>("IsBlockTouch");
    Templates::Register<Knockback>("Knockback");
    Templates::Register<SelfDeactiver>("SelfDeactiver");
    Templates::Register<SelfDestroyer>("SelfDestroyer");
    Templates::Register<SelfHider>("SelfHider");
    Templates::Register<SpriteHider>("SpriteHider");
    Templates::Register<SpriteOrders>("SpriteOrders");
    Templates::Register<Tomb>("Tomb");
}

}  // namespace orvanthal
