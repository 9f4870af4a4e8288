/*
 * Forks a child for each piece of work and collects its text through a Message made before the
 * fork, which both sides hold. With three pieces and two processes, piece 2 starts once 0 or 1 has
 * ended. Texts are kept by number, not by who ends first, and a failure is thrown only after the
 * other pieces have run.
 */
#include "SideBySide.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <map>
#include <memory>
#include <stdexcept>

#include "Message.h"

namespace {

struct Worker {
    size_t number;
    std::unique_ptr<Message> text;
};

bool doWork(const std::function<std::string(size_t)>& work, const Worker& worker) {
    try {
        worker.text->Write(work(worker.number));
        return true;
    } catch (const std::exception& problem) {
        worker.text->Write(problem.what());
        return false;
    }
}

}  // namespace

std::vector<std::string> SideBySide(size_t count, int processes,
                                    const std::function<std::string(size_t)>& work) {
    std::map<pid_t, Worker> workers;
    std::vector<std::string> texts(count);
    std::string problem;
    // Text still in the buffer would be copied into each child and printed again by its own flush.
    std::fflush(stdout);
    for (size_t next = 0; next < count || !workers.empty();) {
        if (next < count && std::ssize(workers) < processes) {
            Worker worker{next++, std::make_unique<Message>()};
            const pid_t process = fork();
            if (process == 0) {
                const bool isDone = doWork(work, worker);
                std::fflush(stdout);
                // Skips the exit handlers inherited from the parent; it doesn't flush either,
                // hence the line before.
                _exit(isDone ? 0 : 1);
            }
            workers[process] = std::move(worker);
            continue;
        }
        int status = 0;
        const auto ended = workers.find(wait(&status));
        (status == 0 ? texts[ended->second.number] : problem) = ended->second.text->Read();
        workers.erase(ended);
    }
    if (!problem.empty()) throw std::runtime_error(problem);
    return texts;
}
