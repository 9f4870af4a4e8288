#include "../tools/play/Player.h"

#include <algorithm>
#include <csignal>

#include "../tools/play/Lives.h"
#include "TemporaryFolder.h"
#include "app/tool/v.h"
#include "app/windows/Waiting.h"
#include "battle/Battle.h"
#include "enemies/Enemies.h"
#include "platform/base/Log.h"
#include "platform/drawing/Drawable.h"
#include "platform/scene/Scene.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"

using namespace orvanthal;

namespace {

class Smudge final : public engine::Drawable {
public:
    void Draw(engine::Painter&) override { engine::Log::Error("a smudge"); }
};

using Steps = std::vector<std::vector<std::string>>;

struct Fault {
    const char* name;
    void (*happen)();
    Steps steps;
    const char* found;
};

void beginWithoutPoints() {
    Player::Do({"battle", "tiny", "2"});
    Battle::tower_point = 0;
}

void putWavesOff() {
    Player::Do({"battle", "tiny", "1"});
    Player::Do({"take", "0", "any", "any"});
    Player::Do({"build", "0", "30", "10"});
    auto& enemies = v::trSystem().Get<Enemies>();
    enemies.isWave = true;  // or the first one would still begin
    enemies.sec_period = 10000;
}

// The sanitizers keep freed memory, so their build does without this case.
[[maybe_unused]] void takeMuchMemory() {
    std::vector<char> room(size_t{1100} << 20);
    std::ranges::fill(room, 'x');
}

void loseTower() { userData::data_myItems.At("unit").Erase(6); }

// Whether one of the steps fails, and says so.
bool isFound(const Steps& steps, const std::string& message) {
    try {
        for (const auto& step : steps) Player::Do(step);
    } catch (const std::exception& seen) {
        if (std::string(seen.what()).find(message) != std::string::npos) return true;
        std::printf("it found something else: %s\n", seen.what());
    }
    return false;
}

}  // namespace

// What the random player relies on: a rule that never fails would find nothing in a thousand hours.
TEST(Player, FindsEachKindOfFault) {
    const Fault faults[] = {
        {"a screen without a way out", Waiting::Show, {{"leads-on"}}, "neither a tap nor the back key"},
        {"an error", [] { engine::Log::Error("oh"); }, {{"pass", "0.1"}}, "the game logged an error: oh"},
        {"a debt", [] { Resource::cache_resource.Set("GE", -1); }, {{"pass", "0.1"}}, "wallet holds -1 GE"},
        {"a battle that can't begin",
         beginWithoutPoints,
         {{"take", "any", "any", "any"}},
         "no card can be paid"},
        {"a battle that can't end", putWavesOff, {{"pass", "200"}, {"pass", "200"}}, "for minutes no wave"},
#ifndef __SANITIZE_ADDRESS__
        {"a glutton", takeMuchMemory, {{"pass", "0.1"}}, "the game has taken 1"},
#endif
        {"a lost item", loseTower, {{"pass", "1"}, {"pass", "61"}}, "nobody spent them: unit:6"},
    };
    for (const Fault& fault : faults) {
        const auto life = [&] {
            Player::Do({"veteran"});
            Player::Do({"watch", "belongings"});
            fault.happen();
            return isFound(fault.steps, fault.found);
        };
        EXPECT_EQ(Lives("").Live({"start", "fresh"}, life).kind, Lives::Ending::Finished) << fault.name;
    }
}

TEST(Player, FailsWhenAPictureIsBadThatACopyDraws) {
    const TemporaryFolder folder;
    const auto life = [] {
        engine::Scene::Root().AddChild("smudge").Add<Smudge>();
        Player::Do({"picture", "smudge"});
        return true;
    };
    EXPECT_EQ(Lives(folder.path / "bad").Live({"start", "fresh"}, life).kind, Lives::Ending::Failed);
}

TEST(Player, FindsWhatARestartHasLost) {
    Lives lives("");
    const auto firstLife = [] {
        Player::Do({"veteran"});
        Player::Do({"watch", "belongings"});
        return true;
    };
    const auto nextLife = [] {
        Player::Do({"tap", "title/layout/btns/btn_start"});
        loseTower();
        return isFound({{"watch", "belongings"}, {"pass", "5"}}, "gone since the last start: unit:6");
    };
    EXPECT_EQ(lives.Live({"start", "fresh"}, firstLife).kind, Lives::Ending::Finished);
    EXPECT_EQ(lives.Live({"start"}, nextLife).kind, Lives::Ending::Finished);
}

TEST(Player, TellsACrashFromAKill) {
    const std::pair<int, Lives::Ending::Kind> endings[] = {{SIGSEGV, Lives::Ending::Crashed},
                                                           {SIGALRM, Lives::Ending::Crashed},
                                                           {SIGKILL, Lives::Ending::Killed}};
    for (const auto& [signal, kind] : endings) {
        const auto end = [signal = signal] { return raise(signal) == 0; };
        EXPECT_EQ(Lives("").Live({"start", "fresh"}, end).kind, kind) << signal;
    }
}
