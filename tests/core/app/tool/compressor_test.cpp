#include "app/tool/compressor.h"

#include <gtest/gtest.h>

#include "platform/codec/Base64.h"

using namespace orvanthal;

TEST(Compressor, WritesTheFormThatStoredFilesHave) {
    EXPECT_EQ(compressor::CompressString("abc"), "H4sIAAAAAAAAA0tMSgYAwkEkNQMAAAA=");
    EXPECT_EQ(compressor::CompressString(""), "");
    EXPECT_EQ(compressor::DecompressString(""), "");
    const std::string mixed = "생명의 탑 · หอคอยแห่งชีวิต · 生命之塔\n";
    EXPECT_EQ(compressor::DecompressString(compressor::CompressString(mixed)), mixed);
}

TEST(Compressor, GivesWholeLettersOnly) {
    const std::string halfALetter = std::string("탑").substr(0, 2);
    EXPECT_EQ(compressor::DecompressString(compressor::CompressString("a\xFF탑" + halfALetter)),
              "a\uFFFD탑\uFFFD");
}

TEST(Compressor, ReadsWhatACutTextStillHoldsAndRefusesOtherKinds) {
    std::string text;
    for (int i = 0; i < 2000; ++i) text += std::to_string(i * i);
    std::string packed = compressor::CompressString(text);
    packed.resize(packed.size() / 8 * 4);
    const std::string half = compressor::DecompressString(packed);
    EXPECT_LT(half.size(), text.size());
    EXPECT_TRUE(text.starts_with(half));

    EXPECT_THROW(compressor::DecompressString("H4sI!"), std::invalid_argument);
    const std::string zlibStream("\x78\x9c\x4b\x4c\x4a\x06\x00\x02\x4d\x01\x27", 11);
    EXPECT_THROW(compressor::DecompressString(engine::Base64::Encode(zlibStream)), std::invalid_argument);
}
