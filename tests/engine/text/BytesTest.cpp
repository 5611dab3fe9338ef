/*
 * Checks packing, Base64 and SHA-256 against fixed results, and that bad input gives nothing
 * instead of a partial text.
 */
#include "engine/text/Bytes.h"

#include <gtest/gtest.h>

TEST(Bytes, are_packed_and_unpacked_up_to_a_limit) {
    const std::string log(1'000'000, 'x');
    const std::string packed = Bytes::Gzip(log);
    EXPECT_LT(packed.size(), 2000u);
    EXPECT_EQ(Bytes::Gunzip(packed, log.size()), log);
    // The limit counts unpacked bytes: 1,000,000 just fit, 999,999 are one too few.
    EXPECT_EQ(Bytes::Gunzip(packed, log.size() - 1), std::nullopt);
    EXPECT_EQ(Bytes::Gunzip(packed.substr(0, packed.size() / 2), log.size()), std::nullopt);
    EXPECT_EQ(Bytes::Gunzip("no gzip", 100), std::nullopt);
    // An empty text is a result of its own, not a failure, even with a limit of 0.
    EXPECT_EQ(Bytes::Gunzip(Bytes::Gzip(""), 0), "");
}

TEST(Bytes, have_the_texts_that_other_programs_expect) {
    EXPECT_EQ(Bytes::ToBase64("light work."), "bGlnaHQgd29yay4=");
    EXPECT_EQ(Bytes::ToBase64(""), "");
    EXPECT_EQ(Bytes::FromBase64("bGlnaHQgd29yay4="), "light work.");
    EXPECT_EQ(Bytes::FromBase64("bGln!"), std::nullopt);
    EXPECT_EQ(Bytes::Sha256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}
