// The steps that look at the game and change nothing.

#include <malloc.h>

#include <algorithm>

#include "Flaw.h"
#include "Goods.h"
#include "Player.h"
#include "ScreenCheck.h"
#include "Sight.h"
#include "StepKind.h"
#include "platform/audio/Audio.h"
#include "platform/device/Device.h"
#include "platform/loop/Loop.h"
#include "platform/resources/Resources.h"
#include "platform/scene/Scene.h"
#include "platform/time/Clock.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

#ifdef __SANITIZE_ADDRESS__
extern "C" size_t __sanitizer_get_current_allocated_bytes();  // g++ 12 comes without its header
#endif

using namespace engine;

namespace {

// Takes the first text at or below the node and fails if there is none. Callers ask within
// WaitUntil, so a text that comes later is still found.
std::string textOf(const std::string& path) {
    const std::vector<Text*> texts = Player::Shown(path).FindAllBelow<Text>();
    Player::Expect(!texts.empty(), "\"" + path + "\" has no text");
    return Sight::Read(*texts.front());
}

// Whether the scene has a node of a name, or a template would make one.
bool isKnown(const std::string& name) {
    // The slashes make it match whole names only: "ui/dialog_notice" makes "dialog_notice", but
    // "my_dialog_notice" doesn't.
    const auto makesIt = [&](const std::string& file) { return ("/" + file).ends_with("/" + name); };
    return Scene::Find(name) || std::ranges::any_of(Resources::Names("templates"), makesIt);
}

// Shown fails as long as the node doesn't show, and WaitUntil tries again until it does or the
// time is up.
void waitFor(const Words& w) {
    Player::WaitUntil([&] { Player::Shown(w[1]); }, w.size() > 2 ? toNumber(w[2]) : Player::patience);
}

void gone(const Words& w) {
    // A misspelt name would always be gone.
    const std::string top = w[1].substr(0, w[1].find('/'));
    Player::Expect(isKnown(top), "there is nothing of the name \"" + top + "\"");
    Player::WaitUntil([&] { Player::Expect(!Player::FindShown(w[1]), "\"" + w[1] + "\" still shows"); });
}

void reads(const Words& w) {
    Player::WaitUntil([&] {
        const std::string seen = textOf(w[1]);
        const bool hasPart = seen.find(w[3]) != std::string::npos;
        // One comparison serves both "has" and "lacks": for "lacks" the right side is false, so
        // the text is right when the part was not found.
        const bool isRight = w[2] == "is" ? seen == w[3] : hasPart == (w[2] == "has");
        Player::Expect(isRight, "it says \"" + seen + "\"");
    });
}

void number(const Words& w) {
    const float wanted = toNumber(w[3]);
    Player::WaitUntil([&] {
        const std::string seen = textOf(w[1]);
        const float value = Sight::NumberIn(seen);
        // Exactly one relation holds for a value: with 10 wanted, a text with 12 gives "above" and
        // passes only if the script says so.
        const std::string_view relation = value == wanted ? "is" : value > wanted ? "above" : "below";
        Player::Expect(relation == w[2], "it says \"" + seen + "\"");
    });
}

void shows(const Words& w) {
    Player::WaitUntil([&] {
        const auto* image = Player::Shown(w[1]).Find<Image>();
        // A node without an image, or an image without a picture, counts as showing an empty name,
        // so the step goes on waiting instead of failing on a null pointer.
        const std::string seen = image && image->GetPicture() ? image->GetPicture()->Name() : "";
        Player::Expect(seen == w[2], "it shows \"" + seen + "\"");
    });
}

// Works in two steps: "goods noted" keeps what a node shows, and a later "goods came" waits until
// Goods finds its expectation met. The first has to come before the second.
void goods(const Words& w) {
    if (w[1] == "noted") {
        Player::WaitUntil([&] { Goods::Note(Player::Shown(w[2])); });
    } else {
        Player::WaitUntil(Goods::ExpectJustThose);
    }
}

// The picture is taken before the screen is checked, so that it is there to look at when the check
// throws. All problems go into one Flaw, each on a line of its own.
void picture(const Words& w) {
    Player::TakePicture(w[1]);
    std::string all;
    for (const std::string& problem : ScreenCheck::Find()) all += (all.empty() ? "" : "\n    ") + problem;
    if (!all.empty()) throw Flaw(all);
}

void music(const Words& w) {
    const std::string wanted = w[1] == "off" ? "" : w[1];
    Player::WaitUntil(
        [&] { Player::Expect(Audio::Music() == wanted, "the music is \"" + Audio::Music() + "\""); });
}

void speed(const Words& w) {
    const auto look = [&] {
        Player::Expect(Clock::Scale() == toNumber(w[2]), "it is " + std::to_string(Clock::Scale()));
    };
    // A change of speed has to show within a limit of 1, not the usual patience.
    Player::WaitUntil(look, 1);
}

// Looks once, without waiting, and is content if the address contains the words anywhere.
void opened(const Words& w) {
    const std::string last = Device::LastOpenedAddress();
    Player::Expect(last.find(w[1]) != std::string::npos, "the address opened last is \"" + last + "\"");
}

void quits(const Words&) {
    Player::WaitUntil([] { Player::Expect(Loop::IsQuitting(), "the game goes on"); });
}

// Without what the script player has written down.
size_t memoryInUse() {
#ifdef __SANITIZE_ADDRESS__
    // The sanitizer brings its own allocator, so the figures of malloc would say nothing here.
    const size_t bytes = __sanitizer_get_current_allocated_bytes();
#else
    // Adds the blocks that malloc mapped one by one, which uordblks leaves out.
    const size_t bytes = mallinfo2().uordblks + mallinfo2().hblkhd;
#endif
    // The log grows with each step and would otherwise pass for growth of the game.
    return bytes - Player::Logged().capacity();
}

void memory(const Words& w) {
    // Kept from one step to the next, so "memory noted" has to come before "memory within".
    static size_t before = 0;
    const size_t now = memoryInUse();
    if (w[1] == "noted") {
        before = now;
        return;
    }
    // Growth in percent: from 40000 KB to 42000 KB is about 5. Memory that shrinks gives a
    // negative number and passes.
    const double grown = 100.0 * (static_cast<double>(now) / static_cast<double>(before) - 1);
    Player::Expect(grown <= toNumber(w[2]), "it has grown from " + std::to_string(before / 1024) + " to " +
                                                std::to_string(now / 1024) + " KB");
}

void foresee(const Words& w) {
    // At least one character other than a bar or a space is needed: "|| " is refused, "| ERROR" is
    // not.
    const bool isTelling = w[1].find_first_not_of("| ") != std::string::npos;
    Player::Expect(isTelling, "most errors begin with bars: write what tells this one from the others");
    Player::Foresee(w[1]);
}

}  // namespace

// Some functions serve two rows and tell them apart by the second word or by the number of words,
// so both wordings have to change together with the function.
std::span<const StepKind> lookingSteps() {
    static constexpr StepKind kinds[] = {
        {"wait NODE [SECONDS]", waitFor},
        {"gone NODE", gone},
        {"text NODE is|has|lacks WORDS", reads},
        {"number NODE is|above|below NUMBER", number},
        {"shows NODE PICTURE", shows},
        {"goods noted NODE", goods},
        {"goods came", goods},
        {"picture NAME", picture},
        {"music TRACK", music},
        {"speed is FACTOR", speed},
        {"opened WORDS", opened},
        {"quits", quits},
        {"memory noted", memory},
        {"memory within PERCENT", memory},
        {"foresee WORDS", foresee},
    };
    return kinds;
}
