#include "Lives.h"

#include <signal.h>
#include <stdlib.h>
#include <string.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <utility>

#include "Player.h"
#include "Snapshots.h"
#include "StepKind.h"
#include "app/config/config_system.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "platform/files/Files.h"
#include "platform/hosted/Hosted.h"
#include "platform/loop/EngineComponents.h"
#include "platform/resources/Resources.h"
#include "platform/scene/Templates.h"
#include "platform/tasks/MainThread.h"
#include "platform/tasks/WorkQueue.h"
#include "start/GameComponents.h"

namespace {

namespace fs = std::filesystem;
using engine::MainThread;
using engine::WorkQueue;

// Sanitizers end a process with other codes.
constexpr int failedCode = 3;

fs::path newFolder() {
    std::string name = (fs::temp_directory_path() / "orvanthal-play-XXXXXX").string();
    return mkdtemp(name.data());
}

}  // namespace

// The sanitizer asks this when a process ends.
extern "C" int __lsan_is_turned_off();
extern "C" int __lsan_is_turned_off() { return Lives::looksForLeaks ? 0 : 1; }

Lives::Lives(std::string newPictures) : pictures(std::move(newPictures)), data(newFolder()) {}

Lives::Lives(const Lives& before) : pictures(before.pictures), data(newFolder()) {
    fs::copy(before.data, data, fs::copy_options::recursive | fs::copy_options::copy_symlinks);
}

Lives::~Lives() {
    if (resting != 0) {
        kill(resting, SIGKILL);
        waitpid(resting, nullptr, 0);
    }
    fs::remove_all(data);
}

void Lives::Prepare() {
    const Words noon{"clock", "today", "12:00"};
    StepKind::Of(noon).run(noon);
    WorkQueue::WorkAtOnce();
    engine::EngineComponents::Register();
    orvanthal::GameComponents::Register();
    engine::Templates::CheckAll();
    for (const std::string key : {"data", "language"}) {
        const auto name =
            orvanthal::tool::StrN(orvanthal::config_system::version_sheet) + "_" + key + ".json";
        if (const auto text = engine::Files::Read(engine::Hosted::Folder() / name))
            orvanthal::json::ParsingJson(key, *text);
    }
}

// "start fresh on tablet test": each device has a data folder of its own, and all share the services'.
void Lives::Start(const std::vector<std::string>& words) {
    const auto on = std::find(words.begin(), words.end() - 1, "on");
    const fs::path device = data / "devices" / (on == words.end() - 1 ? "first" : on[1]);
    fs::create_directories(data / "hosted");
    fs::create_directories(device);
    if (!fs::exists(device / "hosted")) fs::create_directory_symlink("../../hosted", device / "hosted");
    if (words.back() == "test")
        engine::Resources::SetFolder(engine::Resources::Folder().parent_path() / "test/assets");
    Player::Start(device, pictures);
}

Lives::Ending Lives::Live(const std::vector<std::string>& start, const std::function<bool()>& play) {
    if (start.size() > 1 && start[1] == "fresh") fs::remove_all(data);
    std::fflush(stdout);
    const pid_t child = fork();
    if (child == 0) {
        Start(start);
        End(play());
    }
    return WaitFor(child);
}

Lives::Ending Lives::WaitFor(int process) {
    int status = 0;
    waitpid(process, &status, WUNTRACED);
    if (WIFSTOPPED(status)) {
        resting = process;
        return {Ending::Resting, ""};
    }
    if (WIFEXITED(status)) {
        const int code = WEXITSTATUS(status);
        if (code == 0) return {Ending::Finished, ""};
        if (code == failedCode) return {Ending::Failed, ""};
        return {Ending::Crashed, "it ended with code " + std::to_string(code)};
    }
    if (WTERMSIG(status) == SIGKILL) return {Ending::Killed, ""};
    return {Ending::Crashed, strsignal(WTERMSIG(status))};
}

void Lives::Kill() {
    if (!Snapshots::Finish()) End(false);
    raise(SIGKILL);
}

void Lives::End(bool isGood) {
    isGood &= Snapshots::Finish();
    std::fflush(stdout);
    exit(isGood ? 0 : failedCode);
}

void Lives::Rest() {
    // A service that is still at work would keep the other device waiting.
    while (WorkQueue::InFlight() > 0) {
        MainThread::WaitForPost(0.1f);
        MainThread::RunPosted();
    }
    const unsigned patience = alarm(0);
    raise(SIGSTOP);
    alarm(patience);
}

Lives::Ending Lives::Wake() {
    const int process = std::exchange(resting, 0);
    kill(process, SIGCONT);
    return WaitFor(process);
}
