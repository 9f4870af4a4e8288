/*
 * Tests that each sign-in ends with a nickname, and that a taken name is recognised. Without a
 * stored name the first six characters of the uid serve, and they are stored as well.
 */
#include "backend/documents/firebase_store_nickname.h"

#include "account/login/Dialog_login.h"
#include "backend/CloudTest.h"

namespace orvanthal {

using Nickname = CloudTest;

TEST_F(Nickname, IsFoundOrMadeAtEachSignIn) {
    const std::string first = firebase::uid().substr(0, 6);
    struct Case {
        const char* name;
        engine::Fields stored;
        int failedCalls;
        std::string nickname, storedAfter;
    };
    // In the last row the read fails: the game makes do with the uid's name, but must not write it
    // over the stored "Ada".
    const Case cases[] = {{"a document without a name", {{"color", "red"}}, 0, first, first},
                          {"a name", {{"nickname", "Ada"}}, 0, "Ada", "Ada"},
                          {"a server in trouble", {{"nickname", "Ada"}}, 1, first, "Ada"}};
    for (const Case& one : cases) {
        Write("nickname_test", one.stored);
        // Otherwise the name from the previous row could pass for this row's result.
        firebase::nickname.clear();
        engine::ServiceLine::FailNext("documents", one.failedCalls);
        Finish(Dialog_login::Check_nickname_initialized);
        Frames(20);
        EXPECT_EQ(firebase::nickname, one.nickname) << one.name;
        EXPECT_EQ(Read("nickname_test").At("nickname"), engine::Value(one.storedAfter)) << one.name;
    }
}

TEST_F(Nickname, BelongsToOnePlayerLetterByLetter) {
    Finish(Dialog_login::Check_nickname_initialized);  // a new player
    Frames(20);
    EXPECT_EQ(firebase::nickname, firebase::uid().substr(0, 6));
    EXPECT_EQ(Ask(firebase_store_nickname::Set("Ada")), ServerResult::Success);
    // Names are compared exactly, so another case or a trailing space makes a different, free
    // name.
    const std::pair<const char*, ServerResult> cases[] = {
        {"Ada", ServerResult::AlreadyExists}, {"ada", ServerResult::NoData}, {"Ada ", ServerResult::NoData}};
    for (const auto& [name, expected] : cases) {
        EXPECT_EQ(Ask(firebase_store_nickname::CheckNicknameExists(name)).result, expected) << name;
    }
    engine::ServiceLine::FailNext("documents", 1);
    EXPECT_EQ(Ask(firebase_store_nickname::Set("Eve")), ServerResult::Fail);
    EXPECT_EQ(firebase::nickname, "Ada");
}

}  // namespace orvanthal
