/*
 * Checks digests, compression, enciphering and percent encoding against known results and round
 * trips. Damaged input must give an empty result rather than wrong data.
 */
#include "platform/Codec.h"

#include <gtest/gtest.h>

namespace {

TEST(Codec, KnownDigests) {
    EXPECT_EQ(md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(md5("The quick brown fox jumps over the lazy dog"), "9e107d9d372bb6826bd81d3542a419d6");
}

TEST(Codec, GunzipRefusesDamagedAndOversizedData) {
    std::string text;
    // Digits in a scattered but repeatable order, so that the packed data keeps a fair size.
    for (int i = 0; i < 50000; ++i) text += std::to_string(i * 7919 % 1000);
    const std::string packed = gzip(text);
    EXPECT_EQ(gunzip(packed), text);
    EXPECT_EQ(gunzip(gzip("")), "");
    // The limit may be reached exactly; one byte less, below, is refused.
    EXPECT_EQ(gunzip(packed, text.size()), text);

    std::string damaged = packed;
    damaged[damaged.size() / 2] ^= 8;
    // 50 MiB of one character pack into very little, so the size has to be checked while
    // unpacking.
    const std::string bomb = gzip(std::string(50 << 20, '0'));
    EXPECT_FALSE(gunzip(damaged));
    EXPECT_FALSE(gunzip(packed.substr(0, packed.size() - 1)));
    EXPECT_FALSE(gunzip(""));
    EXPECT_FALSE(gunzip("<html>502</html>"));
    EXPECT_FALSE(gunzip(packed, text.size() - 1));
    EXPECT_FALSE(gunzip(bomb, 1 << 20));
}

TEST(Codec, DecipherNoticesEveryChange) {
    const std::string enciphered = encipher("{\"vip\": 1}", "key");
    EXPECT_EQ(decipher(enciphered, "key"), "{\"vip\": 1}");
    EXPECT_EQ(enciphered.find("vip"), std::string::npos);
    // The same text and key give a different result each time, so enciphered texts can't be
    // compared to find equal contents.
    EXPECT_NE(enciphered, encipher("{\"vip\": 1}", "key"));
    EXPECT_FALSE(decipher(enciphered, "other"));
    EXPECT_FALSE(decipher("{\"vip\": 1}", "key"));
    // Every byte is changed once, and every shorter beginning is tried, the empty one included.
    for (std::size_t i = 0; i < enciphered.size(); ++i) {
        std::string changed = enciphered;
        changed[i] ^= 1;
        EXPECT_FALSE(decipher(changed, "key")) << i;
        EXPECT_FALSE(decipher(enciphered.substr(0, i), "key")) << i;
    }
}

TEST(Codec, PercentEncodingRoundTrip) {
    const std::string text = "[\"a b\",\"100%\",\"+&=#?\",\"\xE5\x85\xAC\"]\n";
    EXPECT_EQ(percentDecode(percentEncode(text)), text);
    EXPECT_EQ(percentEncode("a b+c_~"), "a%20b%2Bc_~");
    // Only %41 is a complete code and becomes "A"; the other percent signs stay as they are.
    EXPECT_EQ(percentDecode("%4%zz%41%"), "%4%zzA%");
}

}  // namespace
