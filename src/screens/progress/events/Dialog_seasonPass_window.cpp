#include "app/state/states.h"
#include "app/tool/tool.h"
#include "player/wallet/Resource.h"
#include "progress/events/Dialog_seasonPass.h"
#include "progress/events/Dialog_seasonPass_pass.h"
#include "progress/events/Dialog_seasonPass_tap.h"

namespace orvanthal {

void Dialog_seasonPass::Show() {
    if (!window.Open(Hide)) return;
    window.Button("layout/btns/btn_getAll").OnPress(Press_getAll);
    Dialog_seasonPass_tap::Prepare();
    Dialog_seasonPass_pass::MakeItems_level();
    Refresh();
}

void Dialog_seasonPass::Hide() {
    if (!window.IsOpen()) return;
    window.Close();
    Check_new();
}

void Dialog_seasonPass::Refresh() {
    if (states::isIngamePlay) return;  // the lobby asks for its marks when it shows again
    Check_new();
    if (!window.IsOpen()) return;
    Dialog_seasonPass_tap::SetUI();
    SetUI_resource().Detach();
}

void Dialog_seasonPass::Press_getAll() {
    Dialog_seasonPass_tap::tap_name == "level" ? Press_getAll_pass().Detach() : Press_getAll_quest();
}

engine::Task<> Dialog_seasonPass::SetUI_resource() {
    const int diamonds = co_await Resource::getValue("diamond");
    if (window.IsOpen()) window.Text("layout/top/resource/diamond/t").SetText(tool::StrN(diamonds));
}

}  // namespace orvanthal
