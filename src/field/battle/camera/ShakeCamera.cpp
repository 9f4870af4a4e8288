#include "battle/camera/ShakeCamera.h"

#include "app/tool/v.h"
#include "platform/animation/Animator.h"
#include "platform/scene/Node.h"
#include "player/store/userData.h"

namespace orvanthal {

// The pivot between the rig and the camera is what moves, so a shake never disturbs a pan.
void ShakeCamera::Shake() {
    if (userData::is_camera_shake()) v::trCam().Parent()->Get<engine::Animator>().Play("shake", true);
}

}  // namespace orvanthal
