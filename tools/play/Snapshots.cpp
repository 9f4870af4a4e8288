#include "Snapshots.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <exception>
#include <stdexcept>
#include <thread>

#include "platform/drawing/Display.h"

void Snapshots::Take(const std::filesystem::path& file) {
    while (atWork >= std::thread::hardware_concurrency()) AwaitOne();
    std::fflush(stdout);
    const pid_t copy = fork();
    if (copy != 0) {
        if (copy > 0) ++atWork;
        return;
    }
    try {
        engine::Display::SavePicture(file);
        _exit(0);
    } catch (const std::exception& problem) {
        std::fprintf(stderr, "%s\n", problem.what());
        _exit(1);
    }
}

void Snapshots::Finish() {
    while (atWork > 0) AwaitOne();
}

void Snapshots::AwaitOne() {
    int status = 0;
    const pid_t ended = wait(&status);
    --atWork;
    if (ended > 0 && status != 0) throw std::runtime_error("a picture couldn't be drawn");
}
