// The steps of a finger and of the keys.

#include "Finger.h"
#include "Player.h"
#include "Sight.h"
#include "StepKind.h"
#include "platform/input/Input.h"
#include "platform/loop/Loop.h"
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

// The second tap comes a sixth of a second after the first.
void tapTwice(const Words& w) {
    const Vec2 place = Finger::AimAt(w[1]);
    Finger::Touch(place, place, 0.05f);
    Player::Pass(4 * Player::frame);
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

// Places are pixels from the lower-left corner; whatever is there gets it.
void poke(const Words& w) {
    const Vec2 place{toNumber(w[1]), toNumber(w[2])};
    Finger::Touch(place, place, 0.05f);
}

void swipe(const Words& w) {
    const Vec2 from{toNumber(w[1]), toNumber(w[2])};
    Finger::Touch(from, {toNumber(w[3]), toNumber(w[4])}, toNumber(w[5]));
}

// Tries all that can be pressed, then the back key, then patience.
void leadsOn(const Words&) {
    const size_t before = Sight::Fingerprint();
    const auto isElsewhere = [&](float patience) {
        Player::Pass(patience);
        return Loop::IsQuitting() || Sight::Fingerprint() != before;
    };
    for (const float patience : {1.0f, 20.0f, 60.0f}) {
        std::vector<Vec2> places;
        for (const Node* thing : Sight::Things()) {
            if (Sight::IsWithinReach(*thing)) places.push_back(Finger::CenterOf(*thing));
        }
        for (const Vec2 place : places) {
            Finger::Touch(place, place, 0.05f);
            if (isElsewhere(0.5f)) return;
        }
        Input::FeedBack();
        if (isElsewhere(patience)) return;
    }
    Player::Expect(false, "neither a tap nor the back key leads on; " + Player::OpenWindows());
}

}  // namespace

std::span<const StepKind> touchingSteps() {
    static constexpr StepKind kinds[] = {
        {"tap NODE", tap},
        {"press NODE", press},
        {"hold NODE SECONDS", hold},
        {"drag NODE NODE", drag},
        {"type WORDS", key},
        {"erase", key},
        {"return", key},
        {"back", key},
        {"mash NODE", mash},
        {"scroll NODE", scrollTo},
        {"poke X Y", poke},
        {"swipe X Y X Y SECONDS", swipe},
        {"leads-on", leadsOn},
        {"tap-twice NODE", tapTwice},
    };
    return kinds;
}
