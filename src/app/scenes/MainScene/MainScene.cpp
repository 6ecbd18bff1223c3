/*
 * Builds the hub and ties its parts to the game's notifications. The constructor lays the parts
 * over one shared layout, starts the timer and subscribes; `onEnter` then brings them up to date
 * and looks for a tutorial step. Changes of the player's data end in `refreshUI`, while level-ups,
 * new heroes and shops open windows or unlock layers of their own. `checkGuide` asks the tutorial
 * first and scrolls the town only when that has nothing to point at.
 */
#include "app/scenes/MainScene/MainScene.h"

#include "app/data/ChatData.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/GuideData.h"
#include "app/data/PlayerData.h"
#include "app/data/ShopData.h"
#include "app/scenes/ActivityScene/DiamondLayer.h"
#include "app/scenes/ArenaScene/ArenaRankHistoryHighestLayer.h"
#include "app/scenes/ChatScene/ChatLayer.h"
#include "app/scenes/ChatScene/ChatPromptLayer.h"
#include "app/scenes/HeroScene/GetNewHeroLayer.h"
#include "app/scenes/MainScene/InternalShareLayer.h"
#include "app/scenes/MainScene/LevelUpLayer.h"
#include "app/scenes/MainScene/TittleMenuLayer.h"
#include "app/scenes/MainScene/UnlockFuncLayer.h"
#include "app/scenes/MainScene/VipLevelUpLayer.h"
#include "app/ui/RoomMusic.h"
#include "app/util/Display.h"
#include "app/util/Globle.h"
#include "app/util/Scheduler.h"

namespace {

constexpr double guideDelay = 0.5, secondsToSettle = 1, secondsBetweenLetters = 10;

}  // namespace

// The members are set up in the order in which the header declares them, whatever the order here.
// The layout has to come before the parts that take it, and the guide last, since it refers to all
// of them. The menu made for the guide has no mask and starts folded out.
MainScene::MainScene()
    : layout_(*add<Panel>("MainBgLayer", retina)),
      landscape_(layout_),
      buildings_(layout_),
      playerPlate_(layout_),
      buttonRow_(layout_),
      guide_({*this, layout_, landscape_, buildings_, playerPlate_, buttonRow_, *add<PopMenuLayer>(false, true)}) {
    scheduler->startTimer();
    // PlayerManager holds back its requests to the server until this flag is set.
    globle->hasLogin = true;
    add<TittleMenuLayer>();
    add<InternalShareLayer>();
    add<ChatLayer>();
    every(secondsBetweenLetters, [this] { refreshPrivateChat(); });
    // Both hooks are set anew by each hub. Neither holds `this`, so they do not depend on the hub
    // that set them.
    showLevelUp = [](const LevelChange& change) { openWindow<LevelUpLayer>(change); };
    showUnlockedFeature = createUnlockLayer;
    listenForDownloadOffers();
    if (developerEntry) developerEntry(*this);

    for (const auto& change : {NOTI_SIGNIN, NOTI_BOX, NOTI_STAGE, NOTI_MAIL, NOTI_TIMER_10S, NOTI_FIRST_CHARGE,
                               NOTI_APPLY_RECORD, NOTI_HEADREFRESH, NOTI_HEAD_FRAME_REFRESH, NOTI_ACTIVITY,
                               NOTI_HEROBOOK, NOTI_ADVENTURESHOP, NOTI_ARENA, NOTI_PEAK})
        observe(change, &MainScene::refreshUI);
    observe(CHANGE_NAME_SUCCESS, &MainScene::refreshUI);
    observe(NOTI_LEVEL_UP, &MainScene::levelUpHandle);
    observe(NOTI_VIP_LEVEL_UP, &MainScene::vipLevelUpHandler);
    observe(NOTI_ARENA_HIGHTRANK,
            [](const BestRankChange& change) { openWindow<ArenaRankHistoryHighestLayer>(change); });
    observe(NOTI_SHOP, &MainScene::shopOpenHandler);
    observe(NOTI_ENTER_FUNC_GUILD, [this] { buildings_.enter(Screen::Guild); });
    observe(NOTI_GUIDE, &MainScene::checkGuide);
    observe(NOTI_GET_NEW_HERO, &MainScene::getNewHeroHandler);
}

void MainScene::loadAhead() {
    for (const char* layout : {"MainBgLayer", "MainTittleLayer", "MainPopMenuLayer", "ChatLayer"})
        loadPicturesAhead(layout);
}

void MainScene::onEnter() {
    Scene::onEnter();
    refreshUI();
    if (globle->IS_NEW_PLAYER) {
        // Cleared before the post, so that a later return to the hub takes the other branch. Here
        // the guide is checked by the callback that travels with the hero, not after a delay.
        globle->IS_NEW_PLAYER = false;
        notifications.post(NOTI_GET_NEW_HERO, {.heroId = "hero_1001", .callback = bind([this] { checkGuide(); })});
    } else {
        after(guideDelay, [this] { checkGuide(); });
    }
    // Not between two fights in a row.
    after(0, playRoomMusic);
    // Nobody knows when somebody rises, and no frame is to stand still for it.
    after(secondsToSettle, LevelUpLayer::loadAhead);
}

void MainScene::refreshUI() {
    playerPlate_.refresh();
    buildings_.refreshMenuState();
    buildings_.refreshRedPoint();
    buttonRow_.refresh();
}

// The step comes with NOTI_GUIDE; the calls from `onEnter` leave it at 0. The buildings are
// refreshed before the guide and `newest` are asked.
void MainScene::checkGuide(int announcedStep) {
    buildings_.refreshMenuState();
    // The town stands still under a pointer.
    if (guide_.check(announcedStep)) return;
    if (const Node* sign = buildings_.newest()) landscape_.moveTo(sign);
}

void MainScene::getNewHeroHandler(const NewHero& hero) {
    const bool isStarter = hero.heroId == "hero_1001" || hero.heroId == "hero_1101" || hero.heroId == "hero_1201";
    // The three starter ids leave the flag alone, though the window opens for them too.
    if (!isStarter) guideData->getNewHero = true;
    openWindow<GetNewHeroLayer>(hero);
}

void MainScene::levelUpHandle(const LevelChange& change) {
    refreshUI();
    bool isReached = false;
    // The keys are levels, and one counts when this rise reaches or passes it. From 9 to 12 the
    // keys 10 and 12 count, but 9 does not, as it was held before. A rise over several levels thus
    // skips none, and several hits still open one layer.
    config("adventureShop").eachEntry([&](std::string_view key, const Value&) {
        const int level = Value(key).whole();
        isReached = isReached || (change.pre < level && level <= change.now);
    });
    if (isReached) createUnlockLayer("SHOPADVENTURE");
}

void MainScene::vipLevelUpHandler(const LevelChange& change) {
    // Two rises in quick succession leave one window: the older goes before the newer opens.
    if (vipLevelUpLayer_) vipLevelUpLayer_->remove();
    vipLevelUpLayer_ = openWindow<VipLevelUpLayer>(change);
}

void MainScene::shopOpenHandler(const std::string& shopName) {
    // The server also tells of visits that are over.
    const bool isThere = shopName == "SHOPB" ? shopData->isShopBDisplay() : shopData->isShopCDisplay();
    if (isThere) createUnlockLayer(shopName);
    // Done for a visit that is over as well, so that the buildings follow the shop data in both
    // cases.
    buildings_.refreshMenuState();
}

void MainScene::refreshPrivateChat() {
    const Value letter = chatData->getNextPrivateChat();
    // Without a letter the prompt on the screen stays as it is. Otherwise the new one takes its
    // place, so prompts never pile up.
    if (letter.empty()) return;
    if (chatPrompt_) chatPrompt_->remove();
    chatPrompt_ = addChild(std::make_shared<ChatPromptLayer>(letter), static_cast<int>(Height::LevelUp));
}
