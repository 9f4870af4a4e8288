// What a change of a full store costs while the game is running.

#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <functional>

#include "app/state/states.h"
#include "bench/Measure.h"
#include "platform/auth/Auth.h"
#include "platform/base/Log.h"
#include "platform/files/Files.h"
#include "platform/loop/Loop.h"
#include "platform/scene/Scene.h"
#include "platform/tasks/WorkQueue.h"
#include "player/persistence/SaveBatch.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"

using namespace orvanthal;

namespace {

// In seconds, about 0.0083; the 1.0 keeps the divisions from being cut to whole numbers.
constexpr double halfFrame = 1.0 / 60 / 2;

// Everything follows from the number, so each run fills the store alike: 205 gives id 5, grade 2,
// level 25 and a share of 11 / 97, about 0.11.
Record item(int number, bool isTower) {
    Record record;
    record.Set("type", isTower ? "unit" : "part");
    record.Set("id", number % 40);
    record.Set("unique_id", number);
    record.Set("grade_id", number % 7);
    record.Set("level_id", number % 30);
    const float share = static_cast<float>(number % 97) / 97;
    // Whatever isn't a tower carries a single stat and ends here; odd numbers get critical_rate,
    // even ones cool_atk.
    if (!isTower) {
        record.Set("stat_type", number % 2 ? "critical_rate" : "cool_atk");
        record.Set("stat_amount", share);
        return record;
    }
    for (const char* stat : {"hp", "atk", "range", "critical_rate", "cool_atk", "cool_install",
                             "splash_radius", "hit_radius", "bullet_count", "bullet_speed"}) {
        record.Set(stat, share * 50);
    }
    record.Set("part_count", 3);
    for (const char* slot : {"part_slot_0", "part_slot_1", "part_slot_2", "part_slot_3", "part_slot_4"}) {
        // Every fifth record has its own number in all five slots, the others have -1: 10 gives
        // 10, 11 gives -1.
        record.Set(slot, number % 5 ? -1 : number);
    }
    return record;
}

// As many of each kind as the inventory holds.
void fillStore() {
    // Runs on across the categories, so that no unique_id comes twice: units get 0 to 199,
    // artifacts 200 to 399, and life towers end at 999.
    int number = 0;
    for (const char* category : {"unit", "artifact", "part", "magicstone", "lifetower"}) {
        for (int i = 0; i < 200; ++i, ++number) {
            userData::data_myItems[category].Set(number, item(number, std::string_view(category) == "unit"));
        }
    }
}

// What a step costs as a rule, in seconds: the median of many runs, a frame after each.
double secondsOf(const std::function<void()>& step) {
    std::vector<double> runs;
    for (int i = 0; i < 101; ++i) {
        runs.push_back(bench::timeOf(step));
        // Outside the clock: what a step leaves for the next frame is not part of its cost.
        engine::Loop::Step(0.02f);
    }
    return bench::median(runs);
}

}  // namespace

int main() {
    engine::Log::SetQuiet(true);
    // The process id keeps two runs at the same time out of each other's folder.
    const auto folder =
        std::filesystem::temp_directory_path() / ("orvanthal-save-bench-" + std::to_string(getpid()));
    engine::Files::SetDataFolder(folder);
    states::time = engine::Scene::Root().AddChild("_system").Add<orvanthal::time>();
    userData_transfer::BeginLoad("player");
    for (const std::string& key : userData_transfer::saveKeys)
        userData_transfer::SetLoaded(key, earliestDateTime);
    fillStore();

    int change = 0;
    const auto changeItem = [&] {
        ++change;
        // The remainder keeps to 0 to 199, the numbers that fillStore gave to the units.
        userData::Set_levelId("unit", change % 200, change % 30);
        userData::Save_items();
    };
    const double one = secondsOf(changeItem);
    std::printf("save_a_change_of_1000_items_in_half_frames %.2f 1\n", one / halfFrame);

    const double many = secondsOf([&] {
        // Lives until the lambda returns, so it spans all 100 saves, and what it does at its end
        // is still inside the measured time.
        SaveBatch batch;
        for (int i = 0; i < 100; ++i) changeItem();
    });
    // The cost of one change in the batch against one saved alone: with 2 ms for one and 6 ms for
    // the batch, 6 / 2 / 100 = 0.03.
    std::printf("save_100_changes_in_one_go_against_100_saves %.2f 0.05\n", many / one / 100);
    while (engine::WorkQueue::InFlight() > 0) engine::Loop::Step(0.02f);  // the last backup
    // Only after the wait above, since a task still in flight may be using the folder.
    std::filesystem::remove_all(folder);
    return 0;
}
