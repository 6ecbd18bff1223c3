#include <gtest/gtest.h>

#include "app/battle/AnimTimings.h"
#include "content/common/Columns.h"
#include "content/skeletons/Figures.h"

TEST(Skeletons, FightsKnowTheMovementsAsTheyAre) {
    const std::string written = timingsSource(readFigures("content/skeletons"));
    EXPECT_TRUE(readText("src/app/battle/AnimTimings.cpp") == written)
        << "run: cmake --build --preset release --target timings";
}

TEST(Skeletons, MeasuredMovementsKeepTheirTimes) {
    const auto timing = [](std::string_view skeleton, std::string_view action) {
        return ed::findTiming(ed::findSkeleton(skeleton), action);
    };
    const ed::ActionTiming ambush = timing("TA", "ult2"), breath = timing("SilverDragon", "ult");
    EXPECT_EQ(ambush.Duration, 2.166667);
    ASSERT_EQ(ambush.events.size(), 2u);
    EXPECT_EQ(ambush.events[1].Time, 1.35);
    EXPECT_EQ(ambush.events[1].Y, 423.4);
    EXPECT_EQ(breath.events.size(), 6u);
    // Only its length was measured; it strikes all the same.
    EXPECT_EQ(timing("SkeletonWarrior", "atk").Duration, 1.0833333);
    EXPECT_EQ(timing("SkeletonWarrior", "atk").events.size(), 1u);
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
