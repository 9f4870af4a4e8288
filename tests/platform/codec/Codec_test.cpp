/*
 * Holds packing, Base64 and hashing to fixed results, sends texts there and back, and feeds in
 * damaged input, which must give an empty result instead of an error.
 */
#include <gtest/gtest.h>

#include "platform/codec/Base64.h"
#include "platform/codec/Gzip.h"
#include "platform/codec/Sha256.h"

using namespace engine;

TEST(Codec, PacksToTheBytesThatOtherVersionsWrote) {
    EXPECT_EQ(Base64::Encode(Gzip::Pack("abc")), "H4sIAAAAAAAAA0tMSgYAwkEkNQMAAAA=");
}

TEST(Codec, GivesBackWhatItPacked) {
    for (const size_t size : {0u, 1u, 2u, 3u, 100000u}) {
        std::string text;
        // Since 7 is odd, 256 steps go through all byte values, zero included; i / 256 then shifts
        // the pattern by one.
        for (size_t i = 0; i < size; ++i) text += static_cast<char>(i * 7 + i / 256);
        EXPECT_EQ(Gzip::Unpack(*Base64::Decode(Base64::Encode(Gzip::Pack(text)))), text) << size;
    }
}

TEST(Codec, RefusesWhatIsNotPacked) {
    EXPECT_FALSE(Gzip::Unpack(""));
    EXPECT_FALSE(Gzip::Unpack("plain text"));
    // One letter too many. Packed it is tiny, so the limit must count the unpacked text.
    EXPECT_FALSE(Gzip::Unpack(Gzip::Pack(std::string(Gzip::longestText + 1, 'x'))));
    // Three refusals: a length that is no multiple of four, a character outside the alphabet, and
    // too much padding.
    EXPECT_FALSE(Base64::Decode("abc"));
    EXPECT_FALSE(Base64::Decode("ab*="));
    EXPECT_FALSE(Base64::Decode("a==="));
}

TEST(Codec, ACutTextGivesWhatIsThere) {
    const std::string text(100000, 'x');
    const std::string packed = Gzip::Pack(text);
    const auto part = Gzip::Unpack(std::string_view(packed).substr(0, packed.size() / 2));
    ASSERT_TRUE(part);
    EXPECT_TRUE(text.starts_with(*part));
}

TEST(Codec, HashesAsTheStandardDoes) {
    EXPECT_EQ(Sha256::HexDigits(""), "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855");
    EXPECT_EQ(Sha256::HexDigits("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    // Its length needs a block of its own.
    EXPECT_EQ(Sha256::HexDigits("abcdbcdecdefdefgefghfghighijhijkijkljklmklmnlmnomnopnopq"),
              "248d6a61d20638b8e5c026930c3e6039a33ce45964ff2167f6ecedd419db06c1");
}
