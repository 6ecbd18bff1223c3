// A new player who does what the finger points at, through everything that the tutorial teaches. With
// GALLERY=folder a picture of each step is saved there.

#include <cstdlib>

#include "app/data/HeroData.h"
#include "app/data/StageData.h"
#include "app/scenes/FightScene/FightHost.h"
#include "app/util/NotifyName.h"
#include "tests/screens/TownTest.h"

namespace {

// What asks for a tap, the most urgent first.
const char* offered(const Driver& play) {
    if (play.isShown("okItem")) return "okItem";
    // A hero comes in.
    if (play.isShown("animationLayer")) return nullptr;
    if (play.isShown("talkContent")) return "talkContent";
    if (play.isShown("circle") && play.isShown("finger")) return "circle";
    if (play.isShown("nowLevel")) return "closeItem";
    return nullptr;
}

}  // namespace

TEST(Tutorial, LeadsFromTheFirstHeroToTheFirstFeast) {
    TownDriver play;
    guideData->setStep(ENTER_BOX);
    battleEngine.auto_combat = true;
    // Twice gives one finger.
    for (int i = 0; i < 2; ++i) notifications.post(NOTI_GUIDE, 0);

    const char* gallery = std::getenv("GALLERY");
    int pictures = 100;
    const auto isTaught = [&] {
        play.seconds(0.5);
        if (const char* next = offered(play)) {
            play.seconds(0.5);
            if (gallery) play.savePicture(gallery + ("/tutorial-" + std::to_string(pictures++)) + ".png");
            play.tap(next);
        }
        return guideData->getStep() == EXP_END_TIP;
    };
    ASSERT_TRUE(play.waitUntil(isTaught, 6)) << "stopped at step " << guideData->getStep();
    EXPECT_FALSE(playerData->getName().empty());
    EXPECT_TRUE(stageData->isCleared("stageN_01_01"));
    EXPECT_EQ(play.log.count("reply\thero_accouterEquip\t200"), 1) << "somebody wears the boots";
    double eaten = 0;
    for (const Value& hero : heroData->getOwnedHeros()) eaten += hero["expAll"].number();
    EXPECT_GT(eaten, 6) << "the cake as well as the fight";
}
