#include "Snapshots.h"

#include <string.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <exception>
#include <stdexcept>
#include <thread>

namespace {

void tell(const std::string& step, const char* problem) {
    std::printf("%s\n    %s\n", step.c_str(), problem);
    std::fflush(stdout);
}

}  // namespace

void Snapshots::Take(const std::function<void()>& draw) {
    while (atWork.size() >= std::thread::hardware_concurrency()) AwaitOne();
    std::fflush(stdout);
    const pid_t copy = fork();
    if (copy < 0) throw std::runtime_error("the game can't be copied to draw the picture");
    if (copy > 0) {
        atWork.emplace(copy, step);
        return;
    }
    alarm(100);  // a lock that a thread of the game held at the copy stays locked in it
    try {
        draw();
        _exit(0);
    } catch (const std::exception& problem) {
        tell(step, problem.what());
        _exit(1);
    }
}

bool Snapshots::Finish() {
    while (!atWork.empty()) AwaitOne();
    return areGood;
}

void Snapshots::AwaitOne() {
    int status = 0;
    const auto ended = atWork.find(wait(&status));
    if (WIFSIGNALED(status)) tell(ended->second, strsignal(WTERMSIG(status)));
    if (status != 0) areGood = false;
    atWork.erase(ended);
}
