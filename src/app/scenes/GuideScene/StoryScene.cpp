#include "app/scenes/GuideScene/StoryScene.h"

#include "app/MyApp.h"
#include "app/scenes/GuideScene/GuideBattle.h"
#include "app/scenes/MainScene/MainScene.h"
#include "app/util/AudioFile.h"
#include "scene/Layout.h"

namespace {

constexpr Color black{0, 0, 0}, white{255, 255, 255};

struct Turn {
    StoryPage page;
    // The number of the fight that is fought before the picture is seen.
    int fight = 0;
};

// The pictures stand in content/layouts/story, and who is on them in content/skeletons/story.txt.
constexpr Turn turns[] = {
    // The fog comes up the hill.
    {{.name = "1_1", .slidesIn = false}},
    {{.name = "1_2"}},
    {{.name = "1_3", .ending = {black, 0.3}}},
    {{.name = "1_4", .slidesIn = false, .slidesOut = false, .ending = {black, 1, 1.5}}, 1},
    // Friends.
    {{.name = "2_1", .slidesIn = false, .reveal = {black, 1}}},
    {{.name = "2_2", .ending = {black, 0.3}}},
    {{.name = "2_3", .slidesIn = false}, 2},
    {{.name = "2_4", .ending = {black, 1, 1.5}}},
    // The director of the dark.
    {{.name = "3_1", .slidesIn = false, .reveal = {black, 1}}},
    {{.name = "3_2"}},
    {{.name = "3_3", .ending = {black, 0.3}}},
    {{.name = "3_4", .slidesIn = false, .slidesOut = false, .ending = {white, 1.5, 1}, .shakes = true}, 3},
    {{.name = "3_5",
      .slidesIn = false,
      .reveal = {white, 3},
      .ending = {black, 1.5},
      .caption = "guideStory.d10",
      .secondsAStep = 0}},
};

}  // namespace

StoryScene::StoryScene() { nextStoryBoard(); }

void StoryScene::onEnter() {
    Scene::onEnter();
    playMusic(AudioFileTable::interface_bgm);
    // A fight lets go what nobody shows.
    loadNextAhead();
}

void StoryScene::loadNextAhead() {
    if (next_ == std::size(turns)) return MainScene::loadAhead();
    loadPicturesAhead(std::string("StoryBoard") + turns[next_].page.name);
}

void StoryScene::nextStoryBoard() {
    if (next_ == std::size(turns)) return MyApp::replaceScene(std::make_shared<MainScene>());
    const auto& [page, fight] = turns[next_++];
    if (storyBoard_) storyBoard_->moveOff();
    storyBoard_ = add<StoryBoard>(page, [this] { nextStoryBoard(); });
    storyBoard_->moveOn();
    // Covers the picture before it was drawn, and gives it back.
    if (fight > 0) return enterGuideBattle(fight);
    loadNextAhead();
}
