/*
 * Tests how the config document becomes the values in configs, and how a single switch is read.
 * LoadWith writes the document and then loads it whole, so a test states only its fields and
 * checks the result or configs.
 */
#include "backend/documents/firebase_store_config.h"

#include "app/config/configs.h"
#include "backend/CloudTest.h"

namespace orvanthal {
namespace {

class Configuration : public CloudTest {
protected:
    static ServerResult LoadWith(engine::Fields fields) {
        // Holds its captures by reference and moves the fields away, so it may run only once and
        // has to finish before LoadWith returns.
        const auto write = [&]() -> engine::Task<> {
            const engine::DocumentWrite all{
                engine::DocumentWrite::Kind::Set, {"config", "test"}, std::move(fields)};
            co_await engine::DocumentServer::Write(all);
        };
        Finish(write);
        return Ask(firebase_store_config::Get_configsAll("test"));
    }
};

}  // namespace

TEST_F(Configuration, TakesOverWhatTheDocumentHas) {
    const engine::Value::List testers{"first", "second"};
    // The stage counts become last ids, counted from zero: 20 gives 19, and the text "150" gives
    // 149. A list is joined with commas, and an unknown field does no harm.
    const ServerResult result = LoadWith({{"VERSION_MIN", 0.6},
                                          {"STAGE_BOSS_MAX", 20},
                                          {"STAGE_MINI_MAX", "150"},
                                          {"USER_SERVER_FREE", testers},
                                          {"NOT_FOR_THIS_VERSION", true}});
    EXPECT_EQ(result, ServerResult::Success);
    EXPECT_FLOAT_EQ(configs::VERSION_MIN, 0.6f);
    EXPECT_EQ(configs::STAGE_ID_BOSS_MAX, 19);
    EXPECT_EQ(configs::STAGE_ID_TINY_MAX, 149);
    EXPECT_EQ(configs::USER_SERVER_FREE, "first,second");
    EXPECT_TRUE(configs::IS_NOTICE) << "what it doesn't have stays";
}

TEST_F(Configuration, RefusesValuesOfTheWrongKind) {
    // One bad value is enough for an error. 1e300 is a number, but far beyond what an int can
    // hold.
    const std::pair<const char*, engine::Value> wrong[] = {
        {"IS_NOTICE", "true"}, {"VERSION_MIN", "new"}, {"STAGE_BOSS_MAX", 1e300}, {"URL_SHEET", 5}};
    for (const auto& [name, value] : wrong) {
        EXPECT_EQ(LoadWith({{name, value}}), ServerResult::Error) << name;
    }
}

TEST_F(Configuration, SingleSwitchesAreFlagsOnly) {
    LoadWith({{"IS_BREAKTIME", true}, {"IS_KICK_USERS_ALL", 1}});
    const auto on = Ask(firebase_store_config::Get_config("test", "IS_BREAKTIME"));
    EXPECT_EQ(on.result, ServerResult::Success);
    EXPECT_TRUE(on.value);
    // A field that is there but is no flag gives Fail, while an absent one gives NoData.
    const auto wrong = Ask(firebase_store_config::Get_config("test", "IS_KICK_USERS_ALL"));
    EXPECT_EQ(wrong.result, ServerResult::Fail);
    const auto missing = Ask(firebase_store_config::Get_config("test", "IS_NOTICE"));
    EXPECT_EQ(missing.result, ServerResult::NoData);
}

}  // namespace orvanthal
