// Plays flows with trouble at each of their points, and tells what the player lost or got twice.
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

#include "SideBySide.h"
#include "Trial.h"

namespace {

namespace fs = std::filesystem;

using Points = std::vector<Trial::Point>;

// Never below 1, which SideBySide needs to get on: the variable may hold no number, and the
// library may answer 0 when it can't tell the number of cores.
int processes() {
    const char* wanted = std::getenv("PROCESSES");
    return std::max(1, wanted ? std::atoi(wanted) : static_cast<int>(std::thread::hardware_concurrency()));
}

// The words that the game prints for every trouble would hide what is found.
void silenceGame() {
    if (!std::freopen("/dev/null", "w", stderr)) std::abort();
}

// 0 for the name of a point.
size_t howMany(const std::string& choice) { return static_cast<size_t>(std::atoi(choice.c_str())); }

// All of them, so many in even distances, or the one of that name.
Points choose(const Points& all, const std::string& choice) {
    // A name such as "killed-12" counts as 0, so the first loop is skipped and nothing is divided
    // by zero; the second loop then looks for the name.
    Points points;
    if (choice.empty()) return all;
    const size_t count = std::min(all.size(), howMany(choice));
    // Takes the middle of each of `count` equal parts: 3 of 10 points are those at 1, 5 and 8.
    // When as many are wanted as there are, each is taken once.
    for (size_t i = 0; i < count; ++i) points.push_back(all[(2 * i + 1) * all.size() / (2 * count)]);
    for (const Trial::Point& point : all) {
        if (point.name == choice) points.push_back(point);
    }
    if (points.empty()) throw std::runtime_error("it has no point \"" + choice + "\"");
    return points;
}

// The trial learns the undisturbed flow first, here in the parent, so that the children start with
// its points and changes. FaultAt returns a fault as text instead of throwing it, so one bad point
// doesn't keep the others from being reported; what is thrown nonetheless ends up in main.
bool play(const Flow& flow, bool isShared, const std::string& choice) {
    const Trial trial(flow, isShared, processes());
    const Points points = choose(trial.Points(), choice);
    const auto faults =
        SideBySide(points.size(), processes(), [&](size_t i) { return trial.FaultAt(points[i]); });
    const auto failed =
        std::ranges::count_if(faults, [](const std::string& fault) { return !fault.empty(); });
    std::printf("%s: %zu of %zu points, %s\n", trial.Name().c_str(), points.size(), trial.Points().size(),
                failed == 0 ? "all or nothing at each" : (std::to_string(failed) + " FAILED").c_str());
    if (failed > 0 || !choice.empty()) std::printf("  undisturbed: %s\n", trial.Changes().Text().c_str());
    for (size_t i = 0; i < faults.size(); ++i) {
        if (!faults[i].empty())
            std::printf("  %s: %s\n    %s\n", points[i].name.c_str(), points[i].text.c_str(),
                        faults[i].c_str());
    }
    return failed == 0;
}

// A given name isn't looked up here; opening the flow shows whether it exists. A folder is listed
// in no particular order, so the files are sorted to make runs comparable.
std::vector<fs::path> flowsIn(const fs::path& folder, const std::string& name) {
    if (!name.empty()) return {folder / (name + ".play")};
    std::vector<fs::path> files;
    for (const auto& entry : fs::directory_iterator(folder)) files.push_back(entry.path());
    std::ranges::sort(files);
    return files;
}

}  // namespace

int main(int count, char** words) {
    if (count < 2) {
        std::printf("usage: trouble FOLDER [FLOW [POINT | HOW_MANY_POINTS]]\n");
        return 2;
    }
    const std::string flow = count > 2 ? words[2] : "";
    const std::string choice = count > 3 ? words[3] : "";
    // Whoever asks for a single point by its name still sees what the game prints.
    if (choice.empty() || howMany(choice) > 0) silenceGame();
    Lives::Prepare();
    bool isGood = true;
    for (const fs::path& file : flowsIn(words[1], flow)) {
        // A flow that can't be prepared or played counts as failed, and the next file still gets
        // its turn.
        try {
            const Flow flow(file);
            // The call stands before `&& isGood`, since the other way round nothing would be
            // played after the first failure.
            isGood = play(flow, false, choice) && isGood;
            if (flow.CanBeShared()) isGood = play(flow, true, choice) && isGood;
        } catch (const std::exception& problem) {
            std::printf("%s: FAILED: %s\n", file.stem().c_str(), problem.what());
            isGood = false;
        }
    }
    Lives::looksForLeaks = false;  // each life has looked at what was prepared, too
    return isGood ? 0 : 1;
}
