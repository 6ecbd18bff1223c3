/*
 * Places and releases thousands of pseudo-random rectangles, with a fixed seed so that each run is
 * the same, and checks that none overlap and that an emptied page is whole again.
 */
#include "scene/ShelfPacker.h"

#include <gtest/gtest.h>

#include <random>

#include "scene/Geometry.h"

namespace {

TEST(ShelfPackerTest, picturesNeverOverlapAndFreePlacesAreUsedAgain) {
    constexpr int side = 512;
    ShelfPacker packer(side, side);
    struct Picture {
        int x, y, width, height;
    };
    std::vector<Picture> pictures;
    std::minstd_rand random(1);
    int placed = 0;
    for (int round = 0; round < 20000; ++round) {
        // About half of the rounds release a picture, so new ones keep meeting gaps left by old
        // ones.
        if (random() % 2 && !pictures.empty()) {
            const std::size_t index = random() % pictures.size();
            packer.release({pictures[index].x, pictures[index].y});
            pictures.erase(pictures.begin() + static_cast<std::ptrdiff_t>(index));
            continue;
        }
        const int width = 1 + static_cast<int>(random() % 90), height = 1 + static_cast<int>(random() % 90);
        const auto place = packer.insert(width, height);
        // No room is an ordinary outcome; only the total of placed pictures is judged at the end.
        if (!place) continue;
        ++placed;
        ASSERT_LE(place->x + width, side);
        ASSERT_LE(place->y + height, side);
        for (const Picture& other : pictures) {
            // Touching edges are allowed, as both comparisons along each axis are strict.
            ASSERT_FALSE(place->x < other.x + other.width && other.x < place->x + width &&
                         place->y < other.y + other.height && other.y < place->y + height);
        }
        pictures.push_back({place->x, place->y, width, height});
    }
    EXPECT_GT(placed, 5000);
    for (const Picture& picture : pictures) packer.release({picture.x, picture.y});
    // A picture as large as the page fits only when no released piece is left cut off.
    EXPECT_TRUE(packer.insert(side, side));
}

}  // namespace
