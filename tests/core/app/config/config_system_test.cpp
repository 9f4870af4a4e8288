#include "app/config/config_system.h"

#include <gtest/gtest.h>

#include <fstream>

#include "TemporaryFolder.h"
#include "app/config/configs.h"
#include "app/tool/compressor.h"
#include "app/tool/tool.h"
#include "platform/device/Device.h"
#include "platform/resources/Resources.h"

using namespace orvanthal;

namespace {

const std::string tableVersion = std::to_string(config_system::version_sheet);

// Packed texts of a build.
class Build {
public:
    Build() {
        std::filesystem::create_directories(folder.path / "texts");
        engine::Resources::SetFolder(folder.path);
    }
    void Write(const std::string& name, const std::string& text) {
        std::ofstream(folder.path / "texts" / (name + ".txt")) << text;
    }

private:
    TemporaryFolder folder;
};

}  // namespace

TEST(ConfigSystem, IsATestBuildWithoutItsFlagFile) {
    Build build;
    config_system::Pre();
    EXPECT_FALSE(config_system::isLive());
    EXPECT_FALSE(config_system::isLog());
    EXPECT_TRUE(config_system::isOnlineSheet());
    EXPECT_EQ(config_system::market(), "google");
    EXPECT_TRUE(config_system::urls().At("data").ends_with("/hosted/" + tableVersion + "_data_test.json"));
}

TEST(ConfigSystem, ReadsItsFlags) {
    Build build;
    build.Write("configs_sys", compressor::CompressString(R"({"isLive":"true","isLog":"True","market":""})"));
    build.Write("addresses", R"({"URL_SHEET":"https://tables.example"})");
    config_system::Pre();
    EXPECT_TRUE(config_system::isLive());
    EXPECT_EQ(std::get<std::string>(config_system::data.At("isLog")), "True");
    EXPECT_FALSE(config_system::isLog());
    EXPECT_EQ(config_system::market(), "");
    EXPECT_EQ(config_system::urls().At("language"),
              "https://tables.example/" + tableVersion + "_language.json");
    EXPECT_EQ(config_system::urls().At("notice"), "https://tables.example/notice/notice_last.json");
    EXPECT_THROW(config_system::Pre(), std::logic_error);
}

TEST(ConfigSystem, RefusesAFlagThatIsNoText) {
    Build build;
    build.Write("configs_sys", compressor::CompressString(R"({"isLive":true})"));
    EXPECT_ANY_THROW(config_system::Pre());
}

TEST(ToolPages, OpensPagesAndMailsOnly) {
    engine::Device::SetOpensForReal(false);
    configs::URL_NOTICE = "https://example.test/news";
    configs::URL_EMAIL = "help@example.test";
    tool::Open_url("url_notice");
    EXPECT_EQ(engine::Device::LastOpenedAddress(), "https://example.test/news");
    tool::Open_url("url_email");
    EXPECT_EQ(engine::Device::LastOpenedAddress(), "mailto:help@example.test");
    for (const char* refused : {"disable", "", "file:///etc/passwd", "javascript:alert(1)"}) {
        configs::URL_NOTICE = refused;
        tool::Open_url("url_notice");
        EXPECT_EQ(engine::Device::LastOpenedAddress(), "mailto:help@example.test") << refused;
    }
}
