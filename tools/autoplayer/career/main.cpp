// Plays the weeks of somebody who never pays: career FOLDER SEED
#include <cstdio>
#include <cstdlib>
#include <exception>

#include "Career.h"
#include "platform/tasks/WorkQueue.h"

int main(int count, char** words) {
    if (count != 3) {
        std::printf("usage: career FOLDER SEED\n");
        return 2;
    }
    engine::WorkQueue::WorkAtOnce();  // the same weeks every time, however busy this machine
    try {
        Career::Play(words[1], static_cast<unsigned>(std::atoi(words[2])));
    } catch (const std::exception& problem) {
        std::printf("%s\n", problem.what());
        return 1;
    }
    return 0;
}
