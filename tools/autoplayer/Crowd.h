#pragma once

#include <algorithm>

// How full the field of a battle is, looked at once a second from the first wave on.
struct Crowd {
    void Look(int enemies) {
        ++looks;
        if (enemies == 0) ++empty;
        sum += enemies;
        most = std::max(most, enemies);
    }

    float Average() const { return looks > 0 ? static_cast<float>(sum) / static_cast<float>(looks) : 0; }
    float EmptyShare() const { return looks > 0 ? static_cast<float>(empty) / static_cast<float>(looks) : 0; }

    int most = 0;

private:
    int looks = 0;
    int empty = 0;
    int sum = 0;
};
