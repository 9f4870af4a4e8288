// What the game adds to the JSON library's own work when it reads its tables, and whether the look-ups that a
// battle makes in every frame touch the heap.

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <new>
#include <string>
#include <vector>

#include "app/config/config_system.h"
#include "bench/Measure.h"
#include "data/battle/json_enemy.h"
#include "data/battle/json_unit.h"
#include "data/json.h"
#include "platform/base/Log.h"
#include "platform/files/Files.h"
#include "platform/hosted/Hosted.h"
#include "platform/json/Json.h"

namespace {

// Only ever grows; main takes the difference around the calls that it wants to judge.
long allocations = 0;

}  // namespace

// Replaces the program's global new, so that allocations inside the standard containers are
// counted too. Memory taken with malloc directly is not.
[[gnu::noinline]] void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
// The memory came from malloc and must go back through free. Both forms are replaced, because the
// compiler may call the one with a size.
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace {

using namespace orvanthal;

// The key is the name under which ParsingJson takes the text.
struct File {
    std::string key;
    std::string text;
};

// Reads the texts once and up front, so that the disk has no part in either side of the ratio.
std::vector<File> readFiles() {
    const std::filesystem::path folder = engine::Hosted::Folder();
    const std::string version = std::to_string(config_system::version_sheet);
    return {{"language", engine::Files::Read(folder / (version + "_language.json")).value()},
            {"data", engine::Files::Read(folder / (version + "_data.json")).value()},
            {"notice", engine::Files::Read(folder / "notice/notice_last.json").value()}};
}

template <class Step>
double seconds(Step step) {
    // Processor time, not time on the wall: while the process waits for its turn among others,
    // nothing is added.
    const std::clock_t start = std::clock();
    step();
    return static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
}

double ratioOfOneStart(const std::vector<File>& files) {
    const auto parse = [&] {
        for (const File& file : files)
            if (engine::Json::parse(file.text).empty()) std::abort();
    };
    parse();  // the memory that both need is there from now on
    // The same texts go through the library alone first and through the game's loading afterwards;
    // 2 as a result means that the game's loading takes twice as long as the bare parse.
    const double bare = seconds(parse);
    return seconds([&] {
               for (const File& file : files) json::ParsingJson(file.key, file.text);
           }) /
           bare;
}

// Tables are loaded once in a run, so each measurement is a process of its own.
double medianRatio(const std::vector<File>& files) {
    std::vector<double> ratios(15);
    for (double& ratio : ratios) {
        int pipes[2];
        if (pipe(pipes) != 0) std::abort();
        // The child starts with a copy of the parent's memory: it has the texts at hand, and the
        // tables that it loads vanish with it.
        if (fork() == 0) {
            const double measured = ratioOfOneStart(files);
            // _exit skips the exit handlers and the output buffers copied from the parent, which
            // would otherwise be run or written a second time.
            _exit(write(pipes[1], &measured, sizeof measured) == sizeof measured ? 0 : 1);
        }
        // Waiting before reading can't block the child: a single double fits into the pipe's
        // buffer. It also means that one child at a time is measured.
        wait(nullptr);
        if (read(pipes[0], &ratio, sizeof ratio) != sizeof ratio) std::abort();
        close(pipes[0]);
        close(pipes[1]);
    }
    return bench::median(ratios);
}

// What enemies and towers ask for while they fight.
size_t lookUpLikeABattle() {
    // Every answer goes into the sum, which main returns from, so that the compiler can't drop a
    // look-up as unused.
    size_t sum = 0;
    for (const auto& [enemy, enemyRow] : json_enemy::data) {
        sum += json_enemy::Has_spawn(enemy) + json_enemy::Has_cloaking(enemy) + json_enemy::Is_boss(enemy);
        sum += json_enemy::Get_moveType(enemy).size() + json_enemy::Get_refraction(enemy).size();
        sum += json_enemy::Get_immunity_byEnemyId("knockback", enemy) > 0;
        sum += json::strUI(enemyRow.name_id).size();
        // Each enemy is paired with each tower: 50 enemies and 10 towers would make 500 rounds.
        for (const auto& [tower, towerRow] : json_unit::data) {
            const std::string& key = json_unit::tower_key(tower);
            sum += json_unit::IsValid_towerKey(key) + json_unit::Get_id(key) + json_unit::name(tower).size();
            sum += json_enemy::Get_resist_byEnemyId(key, enemy) > 0;
            sum += json_enemy::Get_weak_byEnemyId(key, enemy) > 0;
            sum += json_enemy::Get_dodge_byEnemyId(key, enemy) > 0;
        }
    }
    return sum;
}

}  // namespace

int main() {
    engine::Log::SetQuiet(true);
    const std::vector<File> files = readFiles();
    std::printf("tables_load_to_bare_parse %.2f 2\n", medianRatio(files));

    // Must come after medianRatio: its children would otherwise inherit tables that are loaded
    // already.
    for (const File& file : files) json::ParsingJson(file.key, file.text);
    size_t sum = lookUpLikeABattle();  // what is built at first use
    // Taken after the first pass, so that only what the second, identical one allocates is
    // counted.
    const long before = allocations;
    sum += lookUpLikeABattle();
    std::printf("tables_battle_lookup_allocations %ld 0\n", allocations - before);
    // A sum of 0 means that the look-ups found nothing, as with empty tables; the run then ends
    // with 1, a failure.
    return sum == 0;
}
