#include "battle/fx/Rehearsal.h"

#include <algorithm>

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "data/battle/Stage.h"
#include "data/battle/json_wave.h"
#include "platform/animation/Animator.h"
#include "platform/audio/Audio.h"
#include "platform/drawing/Picture.h"
#include "platform/drawing/SortingGroup.h"
#include "platform/resources/Resources.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

constexpr int orderUnderGround = -5000;
constexpr float secondsOnStage = 0.6f;  // pictures that grow are drawn in several sizes

std::vector<std::string> castOf(const Stage& fought) {
    std::vector<std::string> cast;
    for (const int uniqueId : userData::towerUniqueIds_currentDeck()) {
        if (uniqueId >= 0) cast.push_back("new/unit/" + tool::StrN(userData::Get_itemId("unit", uniqueId)));
    }
    const auto* stages = json_wave::data.Find(fought.table());
    if (const WaveRow* stage = stages ? stages->Find(fought.id) : nullptr) {
        for (const auto* enemies :
             {&stage->default_enemy_first, &stage->default_enemy, &stage->fixed_enemy}) {
            for (const int id : *enemies) cast.push_back("new/enemy/" + tool::StrN(id));
        }
    }
    return cast;
}

}  // namespace

void Rehearsal::Init(const Stage& fought) {
    stage = v::trUIs().AddChild("rehearsal");
    stage->Add<engine::SortingGroup>().SetOrder(orderUnderGround);
    Run(castOf(fought)).Detach();
}

engine::Task<> Rehearsal::Run(std::vector<std::string> cast) {
    co_await WaitRealSeconds(0.2f);  // the map and the draft come first
    for (const std::string& name : engine::Resources::Names("templates")) {
        if (name.starts_with("new/fx/") || name.starts_with("new/bullet/")) cast.push_back(name);
    }
    Dismiss(cast);
    for (const std::string& name : cast) {
        if (!engine::Resources::File("templates", name) || !rehearsed.insert(name).second) continue;
        Perform(name);
        co_await NextFrame();
    }
    for (const char* clip : {"victory", "defeat"}) {
        engine::Audio::Load(clip);
        co_await NextFrame();
    }
    co_await WaitRealSeconds(secondsOnStage);
    Destroy();
}

// Chapters have enemies and lands of their own: what only earlier stages needed leaves the memory.
void Rehearsal::Dismiss(const std::vector<std::string>& cast) {
    std::erase_if(rehearsed, [&](const std::string& name) {
        if (std::ranges::find(cast, name) != cast.end()) return false;
        engine::Templates::Forget(name);
        return true;
    });
    engine::Pictures::ForgetUnused();
}

// Only what can be seen takes part: nothing may collide, block a way or run a timer.
void Rehearsal::Perform(const std::string& template_) {
    engine::Node& wings = stage->AddChild("wings");
    wings.SetActive(false);
    engine::Node& actor = engine::Templates::Make(template_, wings);
    for (engine::Component* part : actor.FindAllBelow<engine::Component>()) {
        if (auto* animator = dynamic_cast<engine::Animator*>(part)) {
            animator->SetRealTime(true);
        } else if (!dynamic_cast<engine::Drawable*>(part)) {
            part->Destroy();
        }
    }
    for (engine::Text* number : actor.FindAllBelow<engine::Text>()) {
        number->SetText("0123456789");
        number->GetNode().SetSize({1000, number->GetNode().Size().y});
    }
    wings.SetScale(actor.HasFrame() ? v::trHudDynamic().Scale() : v::default_size);
    wings.SetWorldPosition(v::pos_cam_current());
    wings.SetActive(true);
    tool::Timeback(secondsOnStage, true, [leaving = engine::Ref(&wings)] {
        if (leaving) leaving->Destroy();
    });
}

void Rehearsal::onDestroy() {
    if (stage) stage->Destroy();
}

}  // namespace orvanthal
