/*
 * Puts a settings file into the data folder and expects its text to be read from there, while a
 * key that the file lacks still has a value.
 */
#include "platform/settings/Settings.h"

#include <gtest/gtest.h>

#include "TemporaryFolder.h"
#include "platform/files/Files.h"

using namespace engine;

TEST(Settings, TheDataFolderReplacesSingleValues) {
    const TemporaryFolder folder;
    Files::SetDataFolder(folder.path);
    Files::Write(folder.path / "settings.json", R"({"advert_app_id": "mine", "analytics_key": 5})");
    EXPECT_EQ(Settings::Text("advert_app_id"), "mine");
    EXPECT_NE(Settings::Text("apple_services_id"), "");
    EXPECT_EQ(Settings::Text("analytics_key"), "");  // not a text
}
