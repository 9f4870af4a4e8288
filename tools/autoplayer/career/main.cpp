// Plays the weeks of somebody who never pays: career FOLDER
#include <cstdio>
#include <exception>

#include "Career.h"

int main(int count, char** words) {
    if (count != 2) {
        std::printf("usage: career FOLDER\n");
        return 2;
    }
    try {
        Career::Play(words[1]);
    } catch (const std::exception& problem) {
        std::printf("%s\n", problem.what());
        return 1;
    }
    return 0;
}
