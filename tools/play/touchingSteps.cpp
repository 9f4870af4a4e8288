// The steps of a finger and of the keys.

#include "Finger.h"
#include "Player.h"
#include "StepKind.h"
#include "platform/input/Input.h"
#include "platform/ui/Button.h"
#include "platform/ui/LayoutPass.h"
#include "platform/ui/ScrollView.h"

using namespace engine;

namespace {

Node& waitFor(const std::string& path) {
    Player::WaitUntil([&] { Player::Shown(path); });
    return Player::Shown(path);
}

void tap(const Words& w) {
    const Vec2 place = Finger::AimAt(w[1]);
    Finger::Touch(place, place, 0.05f);
}

void press(const Words& w) { waitFor(w[1]).Get<Button>().Press(); }

void mash(const Words& w) {
    const engine::Ref<Button> button = waitFor(w[1]).Get<Button>();
    for (int i = 0; i < 3 && button; ++i) button->Press();
}

void hold(const Words& w) {
    const Vec2 place = Finger::CenterOf(waitFor(w[1]));
    Finger::Touch(place, place, toNumber(w[2]));
}

void drag(const Words& w) {
    const Vec2 from = Finger::CenterOf(waitFor(w[1]));
    Finger::Touch(from, Finger::CenterOf(waitFor(w[2])), 0.5f);
}

void scrollTo(const Words& w) {
    const Node& wanted = waitFor(w[1]);
    LayoutPass::Run();
    for (const Node* above = wanted.Parent(); above; above = above->Parent()) {
        if (auto* list = above->Find<ScrollView>()) return list->Show(wanted);
    }
    Player::Expect(false, "it stands in no list");
}

void key(const Words& w) {
    if (w[0] == "type") Input::FeedText(w[1]);
    if (w[0] == "erase") Input::FeedErase();
    if (w[0] == "return") Input::FeedReturn();
    if (w[0] == "back") Input::FeedBack();
    Player::Pass(2 * Player::frame);
}

}  // namespace

std::span<const StepKind> touchingSteps() {
    static constexpr StepKind kinds[] = {
        {"tap NODE", tap},         {"press NODE", press}, {"hold NODE SECONDS", hold},
        {"drag NODE NODE", drag},  {"type WORDS", key},   {"erase", key},
        {"return", key},           {"back", key},         {"mash NODE", mash},
        {"scroll NODE", scrollTo},
    };
    return kinds;
}
