#include "app/gains/Fx_rewardResource.h"

#include "app/tool/tool.h"
#include "platform/animation/Animator.h"
#include "platform/scene/Scene.h"
#include "platform/time/Clock.h"
#include "platform/ui/Text.h"

namespace orvanthal {

void Fx_rewardResource::Init(std::string_view type, int value) {
    engine::Node& layer = engine::Scene::Get("layer_fx");
    for (engine::Node* popup : layer.Children()) popup->SetActive(false);
    fx = layer.Get("fx_rewardResource_" + std::string(type));
    tool::ShowLayout(*fx, "");
    fx->Get<engine::Animator>().Play("show", true);
    fx->Get<engine::Text>("layout/t_value").SetText("+" + tool::StrN(value));
    timer = 2.2f;
}

void Fx_rewardResource::update() {
    timer -= engine::Clock::Delta();
    if (timer > 0) return;
    if (fx) tool::HideLayout(*fx, "");
    Destroy();
}

}  // namespace orvanthal
