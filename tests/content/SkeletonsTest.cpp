/*
 * Holds the movements of the figures against the files made from them or for them, and then tries
 * the arithmetic on movements by itself. The first tests compare generated timings, living
 * pictures and sound names with the sources and resources; the later ones parse short movements
 * from text, stretch them or join them to a resting pose, and read the resulting angles. Paths
 * such as "content/skeletons" are relative, so the tests must run from the root of the sources.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "app/battle/AnimTimings.h"
#include "content/common/Columns.h"
#include "content/skeletons/Figures.h"
#include "content/skeletons/Life.h"
#include "core/Json.h"

namespace {

// "map" for "map3" and "map12".
std::string withoutNumber(std::string name) {
    // A name made of digits alone becomes empty: nothing is found, and adding 1 to npos gives 0. A
    // name without a number at its end stays whole.
    name.erase(name.find_last_not_of("0123456789") + 1);
    return name;
}

// Names of the pictures that layouts bring to life.
void findLiving(const Value& node, std::set<std::string>& found) {
    // The number is dropped because one layout node can stand for a numbered series; lookups in
    // this set must drop it too.
    if (node["lives"].flag()) found.insert(withoutNumber(std::filesystem::path(node["sprite"].text()).stem()));
    node["children"].eachItem([&](const Value& child) { findLiving(child, found); });
}

}  // namespace

TEST(Skeletons, FightsKnowTheMovementsAsTheyAre) {
    // The timings are generated text, so any change to the figures calls for generating them
    // again. The texts are compared as a whole, and the message gives the command instead of both
    // texts.
    const std::string written = timingsSource(readFigures("content/skeletons"));
    EXPECT_TRUE(readText("src/app/battle/AnimTimings.cpp") == written)
        << "run: cmake --build --preset release --target timings";
}

TEST(Skeletons, LifeBelongsToAPictureAndLeavesTheFightersAlone) {
    std::set<std::string> pictures;
    for (const auto& file : std::filesystem::recursive_directory_iterator(RESOURCES "/pubImages"))
        pictures.insert(file.path().stem());
    std::set<std::string> living;
    for (const auto& layout : std::filesystem::directory_iterator(RESOURCES "/ccbi"))
        findLiving(parseJson(readText(layout.path())), living);
    // Covers x from 360 to 1010 and y from 290 to 560. A joint exactly on the edge still counts as
    // outside.
    constexpr art::Box fighters{360, 290, 650, 270};
    for (const Skeleton& place : lifeOfPlaces("content/skeletons")) {
        EXPECT_TRUE(pictures.contains(place.name)) << place.name;
        // Names with bbg_ are battlefields, whose joints must keep clear of the fighters. Other
        // places need a layout that marks their picture as living.
        if (!place.name.starts_with("bbg_")) {
            EXPECT_TRUE(living.contains(withoutNumber(place.name))) << "no layout says that " << place.name << " lives";
            continue;
        }
        for (const Joint& joint : place.joints)
            EXPECT_FALSE(joint.at.x > fighters.x && joint.at.x < fighters.x + fighters.width &&
                         joint.at.y > fighters.y && joint.at.y < fighters.y + fighters.height)
                << place.name << " moves at " << joint.at.x << ", " << joint.at.y;
    }
}

TEST(Skeletons, PicturesOfFightsNameOnlySoundsOfTheStock) {
    for (const auto& file : std::filesystem::recursive_directory_iterator(RESOURCES "/bones/Effects/effects")) {
        if (file.path().extension() != ".ExportJson") continue;
        for (const auto& [name, movement] : parseJson(readText(file.path()))["movements"].entries())
            for (const Value& event : movement["events"].rows()) {
                const std::string sound = event.at(1).text();
                // "strike" marks a blow and has no sound file, so it is let through.
                EXPECT_TRUE(sound == "strike" || std::filesystem::exists(RESOURCES "/sound/" + sound + ".mp3"))
                    << file.path() << ": " << sound;
            }
    }
}

TEST(Skeletons, MeasuredMovementsKeepTheirTimes) {
    const auto timing = [](std::string_view skeleton, std::string_view action) {
        return ed::findTiming(ed::findSkeleton(skeleton), action);
    };
    const ed::ActionTiming ambush = timing("TA", "ult2"), breath = timing("SilverDragon", "ult");
    EXPECT_EQ(ambush.Duration, 2.166667);
    // The size is asserted first, since the lines below index the second event.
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
    // The strike moves from 0.5 to 1 and the end from 1 to 3, so the key on the strike moves with
    // it: the part before is stretched twofold, the part after fourfold. With no strike times
    // given, everything is stretched threefold and the strike falls at 1.5.
    const Movement measured = hit.retimed(3, {1});
    EXPECT_EQ(measured.strikes, std::vector<double>{1});
    EXPECT_EQ(measured.tracks[0].keys[1].time, 1);
    EXPECT_EQ(measured.tracks[0].keys[2].time, 3);
    // Without as many strikes it only takes longer.
    EXPECT_EQ(hit.retimed(3, {}).strikes, std::vector<double>{1.5});
}

TEST(Skeletons, BlowsBeginAndEndWhereTheFigureRests) {
    const Movements movements(
        "[rest low] 1\n0\narmF 72\nblade 94\n"
        "[slash] 1 strikes .5\n0 .5 1\narmF 0 -60 360\n"
        "[fall] 1\n0 1\narmF 0 50\nroot 0 -88\n"
        "[walk] 1 loops\n0 .5 1\narmF 14 -14 14\n",
        "test");
    // Gives the angle of one joint at one time, after the movement has been joined to the resting
    // pose. The joint must have a track in the result, since the search is not checked.
    const auto turnOf = [&](const char* name, const char* joint, float time, bool always = false) {
        const Movement way = movements.get("rest low", "").heldAt(150);
        const Movement movement = movements.get(name, "").resting(way, always);
        const auto track = std::ranges::find(movement.tracks, joint, &Track::joint);
        // Brings the angle between -180 and 180, so a full turn further counts as the same: 360 +
        // 72 = 432 becomes 72.
        return std::remainder(curveAt(track->curve, time), 360.0f);
    };
    // The slash starts at 0 and ends at 360, both the neutral angle, so both ends take on the 72
    // of the rest while the -60 between them stays.
    EXPECT_EQ(turnOf("slash", "armF", 0), 72);
    EXPECT_EQ(turnOf("slash", "armF", 0.5f), -60);
    EXPECT_EQ(turnOf("slash", "armF", 1), 72);
    // A gun lies otherwise in the hand than a blade.
    EXPECT_EQ(turnOf("slash", "weapon", 0), 94 + 95 - 150);
    EXPECT_EQ(turnOf("slash", "weapon", 0.5f), 0);
    EXPECT_EQ(turnOf("fall", "armF", 1), 50) << "who has fallen does not stand up again";
    // With always set, the rest is added in the middle as well: 72 - 14 = 58.
    EXPECT_EQ(turnOf("walk", "armF", 0.5f, true), 58);
}
