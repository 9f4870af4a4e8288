#include <signal.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <cstdio>
#include <map>
#include <random>

#include "app/config/configs.h"
#include "platform/base/Log.h"
#include "platform/device/Network.h"
#include "player/PlayerTest.h"
#include "player/persistence/UniqueIds.h"

namespace orvanthal {
namespace {

// What outlives the killed game: what the player has seen as done, and what was begun.
struct Memory {
    int seenItems, begunItems;
    int seenExp, begunExp;
    std::atomic<int> steps;  // of this run; the first is the load
    std::atomic<bool> isWaitingForItsEnd;
    char failure[300];
};

// One run of the game, in a process that is killed at some moment.
class Run : public PlayerTest {
public:
    static void Begin(const std::filesystem::path& data, Memory& memory, unsigned seed) {
        engine::Log::SetQuiet(true);
        Boot(data);
        configs::UPLOAD_DELAY_SEC = 0.1f;
        ++memory.steps;
        Play();
        if (IsWhole(memory)) {
            std::mt19937 random(seed);
            while (!states::openedWindows.Contains("dialog_system")) {
                ++memory.steps;
                if (random() % 60 == 0) engine::Network::SetCut(true);
                Change(memory, random() % 7);
            }
        }
        memory.isWaitingForItsEnd = true;  // the player looks at the error message
        pause();
    }

private:
    static bool IsWhole(Memory& memory) {
        std::map<int, int> copies;
        int items = 0;
        if (const auto* parts = userData::data_myItems.Find("part")) {
            for (const auto& part : *parts) {
                ++copies[part.second.Int("id")];
                ++items;
            }
        }
        const int exp = userData::GetValue("exp");
        const bool isEachOnce =
            static_cast<int>(copies.size()) == items &&
            (items == 0 || (copies.begin()->first == 1 && copies.rbegin()->first == items));
        if (states::gameDataStatus() == GameDataStatus::Loaded && isEachOnce && items >= memory.seenItems &&
            items <= memory.begunItems && exp >= memory.seenExp && exp <= memory.begunExp) {
            memory.begunItems = items;
            memory.begunExp = exp;
            return true;
        }
        std::snprintf(memory.failure, sizeof memory.failure,
                      "loaded %d, %d items (%d seen, %d begun), exp %d (%d seen, %d begun)",
                      states::gameDataStatus() == GameDataStatus::Loaded, items, memory.seenItems,
                      memory.begunItems, exp, memory.seenExp, memory.begunExp);
        return false;
    }

    static void Change(Memory& memory, unsigned kind) {
        if (kind < 2) {
            Record part;
            part.Set("id", ++memory.begunItems);
            userData::Add_myItem("part", UniqueIds::newItemId(), part);
            userData::Save_items();
            memory.seenItems = memory.begunItems;
        } else if (kind < 4) {
            userData::SetValue("exp", ++memory.begunExp);
            memory.seenExp = memory.begunExp;
        } else if (kind == 4) {
            (memory.steps % 2 ? userData::Upload_items_force() : userData::Upload_process_force()).Detach();
        } else {
            engine::Loop::Step(0.02f);
        }
    }
};

}  // namespace

TEST(KilledGame, LosesNothingAndHasNothingTwice) {
    TemporaryFolder folder;
    void* shared = mmap(nullptr, sizeof(Memory), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    ASSERT_NE(shared, MAP_FAILED);
    auto& memory = *new (shared) Memory{};
    std::minstd_rand random(7);
    for (int run = 0; run < 30; ++run) {
        memory.steps = 0;
        memory.isWaitingForItsEnd = false;
        const pid_t game = fork();
        if (game == 0) {
            Run::Begin(folder.path / "data", memory, static_cast<unsigned>(run) + 1);
            _exit(0);
        }
        // Some are killed while they still load, the others somewhere in one of their steps.
        const bool isKilledEarly = run % 3 == 2;
        const int lastStep = isKilledEarly ? 1 : 10 + static_cast<int>(random() % 40);
        while (memory.steps < lastStep && !memory.isWaitingForItsEnd) {
            ASSERT_EQ(waitpid(game, nullptr, WNOHANG), 0) << "the game crashed in run " << run;
            usleep(200);
        }
        usleep(static_cast<useconds_t>(random() % (isKilledEarly ? 60000 : 3000)));
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        ASSERT_STREQ(memory.failure, "") << "in run " << run;
    }
    EXPECT_GT(memory.seenItems, 30);
    EXPECT_GT(memory.seenExp, 30);
    munmap(shared, sizeof(Memory));
}

}  // namespace orvanthal
