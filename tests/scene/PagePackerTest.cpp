/*
 * Puts a packer through long runs of pseudo-random rectangles to check that places don't overlap,
 * that released room can be used again, and that a page fills well. The generators have a fixed
 * seed, so each run repeats the same sizes and releases.
 */
#include "scene/PagePacker.h"

#include <gtest/gtest.h>

#include <random>

#include "scene/Geometry.h"

namespace {

TEST(PagePackerTest, picturesNeverOverlapAndFreePlacesAreUsedAgain) {
    constexpr int side = 512;
    PagePacker packer(side, side);
    struct Picture {
        int x, y, width, height;
    };
    std::vector<Picture> pictures;
    std::minstd_rand random(1);
    int placed = 0;
    for (int round = 0; round < 20000; ++round) {
        if (random() % 2 && !pictures.empty()) {
            const std::size_t index = random() % pictures.size();
            // A place is given back by its corner alone, which is enough because no two placed
            // pictures share one.
            packer.release({pictures[index].x, pictures[index].y});
            pictures.erase(pictures.begin() + static_cast<std::ptrdiff_t>(index));
            continue;
        }
        const int width = 1 + static_cast<int>(random() % 90), height = 1 + static_cast<int>(random() % 90);
        const auto place = packer.insert(width, height);
        // A full page is an ordinary outcome here, not a failure.
        if (!place) continue;
        ++placed;
        ASSERT_LE(place->x + width, side);
        ASSERT_LE(place->y + height, side);
        for (const Picture& other : pictures) {
            // The comparisons are strict, so pictures may touch: one that ends at x 10 doesn't
            // overlap one that begins there.
            ASSERT_FALSE(place->x < other.x + other.width && other.x < place->x + width &&
                         place->y < other.y + other.height && other.y < place->y + height);
        }
        pictures.push_back({place->x, place->y, width, height});
    }
    EXPECT_GT(placed, 5000);
    for (const Picture& picture : pictures) packer.release({picture.x, picture.y});
    // This fits only if all the released pieces have become one free square again.
    EXPECT_TRUE(packer.insert(side, side));
}

// Tall and flat pictures in turn, as screens bring them.
TEST(PagePackerTest, aPageTakesMostOfWhatWouldFillIt) {
    constexpr int side = 2048;
    PagePacker packer(side, side);
    std::minstd_rand random(1);
    double filled = 0;
    for (int i = 0; i < 2000; ++i) {
        // On average the 2000 sizes add up to about 1.6 pages, so the page should run out of room
        // before the loop ends.
        const int largest = i % 50 == 0 ? 600 : i % 5 == 0 ? 130 : 40;
        const int width = 8 + static_cast<int>(random() % largest), height = 8 + static_cast<int>(random() % largest);
        // Stops at the first picture that finds no place, even if smaller ones would still fit.
        if (!packer.insert(width, height)) break;
        filled += static_cast<double>(width) * height / side / side;
    }
    EXPECT_GT(filled, 0.8);
}

}  // namespace
