/*
 * Tests which events the analytics services receive when a stage ends, and which milestones are
 * marked as sent. News returns only what has arrived since the last call, so each check sees its
 * own events.
 */
#include "backend/telemetry/anal.h"

#include "data/battle/Stage.h"
#include "platform/analytics/AnalyticsServer.h"
#include "player/PlayerTest.h"

namespace orvanthal {
namespace {

class Reports : public PlayerTest {
protected:
    Reports() { Play(); }

    // What the services heard of since the last look: "map event values".
    static std::vector<std::string> News() {
        // Static, so the position outlasts each call and lines already returned don't come again.
        static size_t known = 0;
        const auto& all = engine::AnalyticsServer::Latest();
        std::vector<std::string> news;
        for (; known < all.size(); ++known) news.push_back(all[known].name + " " + all[known].values);
        return news;
    }
    using Lines = std::vector<std::string>;
};

}  // namespace

TEST_F(Reports, TellOfStages) {
    anal::Track_start_title();
    EXPECT_EQ(News(), Lines{}) << "before Init the product service hears nothing";
    anal::Init();
    userData::Set_cleared_stage_id("tiny", 4);
    anal::Track_stage_end({"tiny", 4}, 120, "clear");
    // The stage id counts from zero in the values but from one in the event's name: 4 becomes
    // stage_end_5.
    const Lines clear{
        R"(Map_Usage_stage {"map_name":"tiny","usage_time_sec":120,"stage_id":4,"stage_result":"clear","stage_id_max":4})",
        R"(stage_end_5 {"map_name":"tiny","result":"clear"})"};
    EXPECT_EQ(News(), clear);
    anal::Track_stage_end({"challenge_part", 0}, 50, "fail");
    EXPECT_FALSE(userData::Get_is_tracking_sent("part_challenge_clear"));
    anal::Track_stage_end({"challenge_part", 0}, 50, "clear");
    EXPECT_TRUE(userData::Get_is_tracking_sent("part_challenge_clear"));
    // Unlike the challenge, this milestone is marked even after a fail.
    anal::Track_stage_end({"infinite", 0}, 50, "fail");
    EXPECT_TRUE(userData::Get_is_tracking_sent("infinite_stage_clear"));
}

}  // namespace orvanthal
