/*
 * Checks that halving a bitmap averages blocks of two by two pixels and drops an odd column.
 */
#include "engine/draw/Bitmap.h"

#include <gtest/gtest.h>

TEST(Bitmap, halves_to_the_means_of_its_pixels) {
    Bitmap bitmap({3, 2});                                   // the last column has no partner left
    bitmap.bytes = {0, 0, 0, 0, 8,  0, 0, 255, 100, 9, 9, 9, //
                    4, 0, 0, 0, 12, 0, 0, 255, 100, 9, 9, 9};
    const Bitmap half = bitmap.Half();
    EXPECT_EQ(half.size, glm::ivec2(1, 1));
    // Red is (0 + 8 + 4 + 12) / 4 = 6; opacity is 510 / 4 = 127.5, rounded up.
    EXPECT_EQ(half.bytes, (std::vector<std::uint8_t>{6, 0, 0, 128}));
    EXPECT_EQ(half.Half().bytes, half.bytes);
}
