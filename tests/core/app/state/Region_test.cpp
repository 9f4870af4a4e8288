#include "app/state/Region.h"

#include <gtest/gtest.h>

#include "DeviceLanguages.h"
#include "app/tool/v.h"

using namespace orvanthal;

TEST(Regions, FollowTheDevice) {
    const struct {
        DeviceLanguage device;
        const char* country;
        int id;
        int server;
    } cases[] = {{{"jp", "ja_JP.UTF-8"}, "JP", 64, 1},  {{"de", "de_DE.UTF-8"}, "DE", 31, 0},
                 {{"tw", "zh_HK.UTF-8"}, "HK", 49, 1},  {{"en", "ar_AE.UTF-8"}, "AE", 1, 0},
                 {{"en", "en_ZW.UTF-8"}, "ZW", 136, 0}, {{"pt", "pt_AO.UTF-8"}, "AO", 0, 0},
                 {{"en", "zh"}, "Unknown", 0, 0}};
    for (const auto& [device, country, id, server] : cases) {
        SCOPED_TRACE(device.locale);
        device.Set();
        EXPECT_EQ(v::system_language(), device.code);
        EXPECT_EQ(Region::GetCountryCode_current(), country);
        EXPECT_EQ(Region::GetIdRegionCode_current(), id);
        EXPECT_EQ(Region::GetServerCode_current(), server);
    }
}
