#include "platform/tasks/WorkQueue.h"

#include <atomic>

namespace engine {
namespace {

std::atomic<int> inFlight = 0;
bool isAtOnce = false;
std::atomic<bool> isProgramEnding = false;

std::vector<WorkQueue*>& queues() {
    static std::vector<WorkQueue*>& list = *new std::vector<WorkQueue*>;
    return list;
}

}  // namespace

// What is local to the main thread is destroyed before everything static.
struct WorkQueue::ProgramEnd {
    ~ProgramEnd() {
        isProgramEnding = true;
        for (WorkQueue* queue : queues()) queue->End();
    }
};

WorkQueue::WorkQueue(int threadCount) {
    thread_local const ProgramEnd programEnd;
    queues().push_back(this);
    for (int i = 0; i < threadCount; ++i) threads.emplace_back([this] { RunThread(); });
}

WorkQueue::~WorkQueue() {
    End();
    std::erase(queues(), this);
}

void WorkQueue::End() {
    {
        const std::lock_guard lock(mutex);
        isEnding = true;
    }
    changed.notify_all();
    for (std::thread& thread : threads) thread.join();
    threads.clear();
}

WorkQueue& WorkQueue::Shared() {
    static WorkQueue queue(2);
    return queue;
}

int WorkQueue::InFlight() { return inFlight; }
bool WorkQueue::IsProgramEnding() { return isProgramEnding; }

void WorkQueue::WorkAtOnce() { isAtOnce = true; }
bool WorkQueue::IsAtOnce() { return isAtOnce; }

void WorkQueue::Add(std::function<void()> step) {
    ++inFlight;
    if (isAtOnce) return step();
    {
        const std::lock_guard lock(mutex);
        steps.push_back(std::move(step));
    }
    changed.notify_one();
}

void WorkQueue::PostAnswer(std::function<void()> answer) {
    MainThread::Post([answer = std::move(answer)] {
        --inFlight;
        answer();
    });
}

void WorkQueue::RunThread() {
    std::unique_lock lock(mutex);
    while (true) {
        changed.wait(lock, [this] { return isEnding || !steps.empty(); });
        if (steps.empty()) return;
        const std::function<void()> step = std::move(steps.front());
        steps.pop_front();
        lock.unlock();
        step();
        lock.lock();
    }
}

}  // namespace engine
