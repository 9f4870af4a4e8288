/*
 * Starts three gifts to one player before waiting for the first, then counts the fields of the
 * player's document, so that none may overwrite another.
 */
#include "backend/documents/firebase_store_post.h"

#include "backend/CloudTest.h"

namespace orvanthal {

using Post = CloudTest;

TEST_F(Post, GiftsOfTheSameSecondAllArrive) {
    Write(engine::Path("admins", firebase::uid()), {});
    std::vector<engine::Task<ServerResult>> operators;
    for (int i = 0; i < 3; ++i)
        operators.push_back(firebase_store_post::AddPost("reward", {}, "test", "Ada"));
    for (auto& gift : operators) EXPECT_EQ(Ask(std::move(gift)), ServerResult::Success);
    EXPECT_EQ(Read(engine::Path("post_test", "Ada")).size(), 3);
}

}  // namespace orvanthal
