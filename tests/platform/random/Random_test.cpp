/*
 * Checks that a seed fixes the draws that follow it and that the ranges keep their limits.
 */
#include "platform/random/Random.h"

#include <gtest/gtest.h>

#include <climits>
#include <set>

using engine::Random;

TEST(Random, RepeatsItselfFromASeed) {
    Random::Seed(7);
    const float first = Random::Share();
    const int second = Random::Whole(0, 1000);
    Random::Seed(7);
    EXPECT_EQ(Random::Share(), first);
    EXPECT_EQ(Random::Whole(0, 1000), second);
}

TEST(Random, KeepsItsLimits) {
    std::set<int> seen;
    for (int i = 0; i < 2000; ++i) {
        seen.insert(Random::Whole(-2, 3));
        const float f = Random::Between(-5, 7);
        ASSERT_TRUE(f >= -5 && f <= 7);
        ASSERT_LT(Random::BelowOne(), 1);
    }
    // Whole leaves out its upper limit, so 3 never turns up; with an empty or reversed range it
    // returns the first argument.
    EXPECT_EQ(seen, (std::set<int>{-2, -1, 0, 1, 2}));
    EXPECT_EQ(Random::Whole(14, 14), 14);
    EXPECT_EQ(Random::Whole(14, 3), 14);
    EXPECT_EQ(Random::Between(4, 4), 4);
    EXPECT_LT(Random::Whole(INT_MIN, INT_MAX), INT_MAX);
}
