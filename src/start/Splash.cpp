#include "start/Splash.h"

#include "account/settings/Setting.h"
#include "app/state/Title.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/widgets/SafeAreaHandler.h"
#include "app/windows/Dialog_system.h"
#include "platform/base/Errors.h"
#include "platform/scene/Scene.h"
#include "platform/ui/Image.h"

namespace orvanthal {
namespace {

// The splash is gone before the sequence ends: nothing here may belong to it.
engine::Task<> boot() {
    try {
        co_await states::Init();
    } catch (...) {
        // Servers and tables tell of their failures themselves: what is left is the device, full or closed.
        engine::Errors::Report("the start", std::current_exception());
        Dialog_system::Show_storageError();
    }
    Setting::SetUI_resolution();
    tool::HideLayout(engine::Scene::Get("canvas/ui_new/window/dialog_tutorial"), "");
}

}  // namespace

void Splash::start() {
    // The title goes on from this picture: it must have its final size and place from the first frame.
    Setting::SetUI_resolution();
    auto& safeArea = v::trUI().Add<SafeAreaHandler>();
    safeArea.Init();
    safeArea.ApplySafeArea();
    tool::ShowLayout(GetNode(), "");
    GetNode().Get<engine::Image>("img_title").SetPicture(Title::LogoFor(v::system_language()));
    boot().Detach();
}

}  // namespace orvanthal
