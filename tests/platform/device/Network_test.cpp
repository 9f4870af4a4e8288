#include "platform/device/Network.h"

#include <gtest/gtest.h>
#include <sched.h>

// The test goes where there is no network at all, like a device in a tunnel.
TEST(Network, IsOutOfReachWithoutAWayOut) {
    if (unshare(CLONE_NEWUSER | CLONE_NEWNET) != 0) GTEST_SKIP() << "this machine lets no test do that";
    EXPECT_FALSE(engine::Network::IsReachable());
}
