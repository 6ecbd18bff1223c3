/*
 * Checks that a head icon shows a frame the game knows, and the silver one for an unknown name or
 * a path to some other picture.
 */
#include "app/ui/Icons.h"

#include "tests/app/RunningGame.h"

namespace {

class IconsTest : public RunningGame {};

// They come with the replies that tell of others.
TEST_F(IconsTest, FramesOfOtherPlayersArePicturesOfTheGame) {
    const std::string outside = std::filesystem::absolute(RESOURCES "/pubImages/ccbResources/tick_button");
    // The picture has to exist, or the silver frame would prove only that a file was missing.
    ASSERT_TRUE(files.exists(outside + ".png"));
    for (const auto& [frame, shown] : {std::pair<std::string, std::string>{"head_frame_gold", "head_frame_gold.png"},
                                       {"no_such_frame", "main_head_frame_silver.png"},
                                       {outside, "main_head_frame_silver.png"}}) {
        const auto icon = createHeadIcon("hero_1001", frame);
        EXPECT_EQ(dynamic_cast<Sprite&>(*icon->children().front()).image(), shown) << frame;
    }
}

}  // namespace
