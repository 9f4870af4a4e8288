#include "platform/device/Device.h"

#include <gtest/gtest.h>

#include "DeviceLanguages.h"
#include "TemporaryFolder.h"
#include "platform/files/Files.h"
#include "platform/preferences/Preferences.h"

using namespace engine;

// Addresses come from outside: nothing but pages and mails may be opened with them.
TEST(Device, OpensPagesAndMailsOnly) {
    Device::SetOpensForReal(false);
    for (const char* address : {"https://orvanthal.example/?a=1&b=$(reboot)", "HTTP://orvanthal.example",
                                "mailto:help@orvanthal.example?subject=Hello%20there"}) {
        EXPECT_TRUE(Device::OpenAddress(address)) << address;
        EXPECT_EQ(Device::LastOpenedAddress(), address);
    }
    const std::string last = Device::LastOpenedAddress();
    for (const char* address : {"", "file:///etc/passwd", "javascript:alert(1)", "-help",
                                " https://a.example", "http:/half", "intent://scan", "/usr/bin/true"}) {
        EXPECT_FALSE(Device::OpenAddress(address)) << address;
    }
    EXPECT_EQ(Device::LastOpenedAddress(), last);
}

TEST(Device, ItsIdOutlivesThePreferences) {
    const TemporaryFolder folder;
    Files::SetDataFolder(folder.path);
    const std::string id = Device::UniqueId();
    Preferences::DeleteAll();
    EXPECT_EQ(Device::UniqueId(), id);
    EXPECT_EQ(Files::Read(folder.path / "device_id"), id);
}

TEST(Device, WritesNumbersAsItsOwnerDoes) {
    DeviceLanguage{"de", "de_DE.UTF-8"}.Set();
    EXPECT_EQ(Device::NumberText(1399.99), "1399,99");
}
