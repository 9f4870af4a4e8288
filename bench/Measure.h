#pragma once

#include <algorithm>
#include <chrono>
#include <ctime>
#include <vector>

// What all benchmarks measure with.
namespace bench {

// The work of this thread in seconds, without what the machine does besides.
template <class Step>
double workOf(Step step) {
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
    };
    const double start = now();
    step();
    return now() - start;
}

// The seconds that a player waits for a step.
template <class Step>
double timeOf(Step step) {
    const auto start = std::chrono::steady_clock::now();
    step();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

inline double median(std::vector<double> values) {
    const auto middle = values.begin() + std::ssize(values) / 2;
    std::nth_element(values.begin(), middle, values.end());
    return *middle;
}

}  // namespace bench
