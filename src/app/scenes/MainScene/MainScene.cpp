#include "app/scenes/MainScene/MainScene.h"

#include "app/data/GuideData.h"
#include "app/scenes/HeroScene/GetNewHeroLayer.h"
#include "app/scenes/MainScene/PopMenuLayer.h"
#include "app/scenes/MainScene/TittleMenuLayer.h"
#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/Globle.h"
#include "app/util/Scheduler.h"

namespace {

constexpr double guideDelay = 0.5;
constexpr int aboveWindows = 99;

Owner show(Node& parent, std::string_view name) {
    Layout layout = readLayout(name, retina);
    parent.addChild(std::move(layout.root));
    return std::move(layout.owner);
}

}  // namespace

MainScene::MainScene()
    : layout_(show(*this, "MainBgLayer")),
      landscape_(layout_),
      buildings_(layout_),
      playerPlate_(layout_),
      buttonRow_(layout_) {
    scheduler->startTimer();
    globle->hasLogin = true;
    add<TittleMenuLayer>();
    add<PopMenuLayer>(false, true);

    for (const auto& change : {NOTI_SIGNIN, NOTI_BOX, NOTI_STAGE, NOTI_MAIL, NOTI_TIMER_10S, NOTI_FIRST_CHARGE,
                               NOTI_APPLY_RECORD, NOTI_HEADREFRESH, NOTI_HEAD_FRAME_REFRESH, NOTI_ACTIVITY,
                               NOTI_HEROBOOK, NOTI_ADVENTURESHOP, NOTI_ARENA, NOTI_PEAK})
        observe(change, &MainScene::refreshUI);
    observe(CHANGE_NAME_SUCCESS, &MainScene::refreshUI);
    observe(NOTI_LEVEL_UP, &MainScene::refreshUI);
    observe(NOTI_SHOP, &MainScene::refreshUI);
    observe(NOTI_GUIDE, &MainScene::checkGuide);
    observe(NOTI_GET_NEW_HERO, &MainScene::getNewHeroHandler);
}

void MainScene::onEnter() {
    Scene::onEnter();
    refreshUI();
    if (globle->IS_NEW_PLAYER) {
        globle->IS_NEW_PLAYER = false;
        notifications.post(NOTI_GET_NEW_HERO, {.heroId = "hero_1001", .callback = bind([this] { checkGuide(); })});
    } else {
        after(guideDelay, [this] { checkGuide(); });
    }
    playMusic(AudioFileTable::interface_bgm);
}

void MainScene::refreshUI() {
    playerPlate_.refresh();
    buildings_.refreshMenuState();
    buildings_.refreshRedPoint();
    buttonRow_.refresh();
}

void MainScene::checkGuide() {
    buildings_.refreshMenuState();
    if (const Node* sign = buildings_.newest()) landscape_.moveTo(sign);
}

void MainScene::getNewHeroHandler(const NewHero& hero) {
    const bool isStarter = hero.heroId == "hero_1001" || hero.heroId == "hero_1101" || hero.heroId == "hero_1201";
    if (!isStarter) guideData->getNewHero = true;
    addChild(std::make_shared<GetNewHeroLayer>(hero), aboveWindows);
}
