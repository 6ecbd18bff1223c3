#include <gtest/gtest.h>

#include "content/common/Columns.h"
#include "content/skeletons/Figures.h"

TEST(Skeletons, FightsKnowTheMovementsAsTheyAre) {
    const std::string written = timingsSource(readFigures("content/skeletons"));
    EXPECT_TRUE(readText("src/app/battle/AnimTimings.cpp") == written)
        << "run: cmake --build --preset release --target timings";
}

TEST(Skeletons, AMovementInAnotherTimeStrikesWhenAskedTo) {
    const Movements movements("[hit] 1 strikes .5\n0 .5 1\narm 0 90! 0\n", "test");
    const Movement& hit = movements.get("hit", "giant");
    const Movement measured = hit.retimed(3, {1});
    EXPECT_EQ(measured.strikes, std::vector<double>{1});
    EXPECT_EQ(measured.tracks[0].keys[1].time, 1);
    EXPECT_EQ(measured.tracks[0].keys[2].time, 3);
    // Without as many strikes it only takes longer.
    EXPECT_EQ(hit.retimed(3, {}).strikes, std::vector<double>{1.5});
}
