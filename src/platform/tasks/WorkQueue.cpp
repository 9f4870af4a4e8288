#include "platform/tasks/WorkQueue.h"

#include <atomic>

namespace engine {
namespace {

std::atomic<int> inFlight = 0;
bool isAtOnce = false;

}  // namespace

WorkQueue::WorkQueue(int threadCount) {
    for (int i = 0; i < threadCount; ++i) threads.emplace_back([this] { RunThread(); });
}

WorkQueue::~WorkQueue() {
    {
        const std::lock_guard lock(mutex);
        isEnding = true;
    }
    changed.notify_all();
    for (std::thread& thread : threads) thread.join();
}

WorkQueue& WorkQueue::Shared() {
    static WorkQueue queue(2);
    return queue;
}

int WorkQueue::InFlight() { return inFlight; }

void WorkQueue::WorkAtOnce() { isAtOnce = true; }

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
