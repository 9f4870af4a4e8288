#include "app/tool/separators.h"

#include <gtest/gtest.h>

#include "player/store/userData.h"

using namespace orvanthal;

TEST(Separators, FollowTheLanguage) {
    const struct {
        const char* language;
        const char* colon;
        const char* comma;
    } cases[] = {
        {"en", ": ", ", "}, {"de", ": ", ", "}, {"fr", " : ", ", "}, {"jp", "：", "、"}, {"tw", "：", "、"}};
    for (const auto& [language, colon, comma] : cases) {
        userData::data_sys.Set("language", language);
        EXPECT_EQ(separators::Colon(), colon) << language;
        EXPECT_EQ(separators::Comma(), comma) << language;
    }
}
