#include "platform/json/Json.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

std::string nested(size_t levels) { return std::string(levels, '[') + std::string(levels, ']'); }

}  // namespace

TEST(Json, RefusesWhatIsNestedTooDeeplyAndCountsNoBracketsInWords) {
    EXPECT_EQ(ReadJson(nested(100)).size(), 1u);
    EXPECT_THROW(ReadJson(nested(101)), std::exception);
    EXPECT_THROW(ReadJson(nested(100'000)), std::exception);
    EXPECT_THROW(ReadJson("{"), std::exception);

    const Json words{{"\"[\\", std::string(200, '{')}};
    EXPECT_EQ(ReadJson(words.dump()), words);
    EXPECT_EQ(ReadJson("[" + std::string(199, ' ') + nested(1) + "," + nested(1) + "]").size(), 2u);
}
