/*
 * Tests a download of two texts from a local host, one that stalls at first and one that doesn't
 * exist.
 */
#include "backend/firebase_hosting.h"

#include <thread>

#include "backend/CloudTest.h"
#include "data/TableHost.h"

using namespace orvanthal;

using HostedTexts = CloudTest;

TEST_F(HostedTexts, ComeAfterAStallAndDespiteAMissingOne) {
    TableHost host;
    host.SetFile("/news", "The towers are back.");
    host.SetFault("/news", TableHost::Fault::StallOnce);
    auto download = firebase_hosting::DownloadText(
        {{"news", host.Address() + "/news"}, {"lost", host.Address() + "/lost"}}, 5);
    // The host answers in the machine's time, which frames would outrun.
    for (int i = 0; i < 5000 && !download.IsDone(); ++i) {
        Frames(1);
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    ASSERT_TRUE(download.IsDone());
    const auto answer = download.await_resume();
    // One missing text makes the whole result Fail, but the text that came is still handed over.
    EXPECT_EQ(answer.result, ServerResult::Fail);
    EXPECT_EQ(answer.texts.size(), 1u);
    EXPECT_EQ(answer.texts.At("news"), "The towers are back.");
    // Two requests for the news, the stalled one and its repetition, and one for the lost text.
    EXPECT_EQ(host.TakeDownloads(), 3) << "a refusal is not asked for again";
}
