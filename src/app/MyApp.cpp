#include "app/MyApp.h"

#include "app/data/ActivityData.h"
#include "app/data/ArenaData.h"
#include "app/data/BoxData.h"
#include "app/data/CashShopData.h"
#include "app/data/ChatData.h"
#include "app/data/ChristmasData.h"
#include "app/data/ConfigFile.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/CrusadeData.h"
#include "app/data/EquipData.h"
#include "app/data/GuideData.h"
#include "app/data/GuildData.h"
#include "app/data/HeroData.h"
#include "app/data/HeroTrialData.h"
#include "app/data/ItemData.h"
#include "app/data/LineUps.h"
#include "app/data/LocalNotifications.h"
#include "app/data/LoginData.h"
#include "app/data/MailData.h"
#include "app/data/PeakData.h"
#include "app/data/PlayerData.h"
#include "app/data/PoolData.h"
#include "app/data/ShareData.h"
#include "app/data/ShopData.h"
#include "app/data/SignInData.h"
#include "app/data/StageData.h"
#include "app/data/SystemData.h"
#include "app/data/TaskData.h"
#include "app/data/TeamStages.h"
#include "app/data/TimeCaveData.h"
#include "app/data/VipData.h"
#include "app/developer/Tables.h"
#include "app/network/EventDispatcher.h"
#include "app/publisher/GameInfo.h"
#include "app/scenes/FightScene/FightHost.h"
#include "app/scenes/LoginScene/SplashScene.h"
#include "app/ui/LoadingLayer.h"
#include "app/ui/OpenQuestions.h"
#include "app/util/GameConf.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "app/util/PlatformUtil.h"
#include "app/util/RandomManager.h"
#include "app/util/Scheduler.h"
#include "app/util/UserDefault.h"
#include "core/Log.h"
#include "platform/Audio.h"
#include "platform/Device.h"
#include "platform/Files.h"
#include "platform/Http.h"
#include "platform/Settings.h"
#include "scene/Armature.h"
#include "scene/Director.h"
#include "scene/Layout.h"
#include "scene/Texture.h"

namespace {

// Loaded in this order. The data models hear each reply in it too, so a model may rely on those above
// it having read the reply already.
ModuleBase* const modules[] = {
    &gameConf,
    &localizable,
    &configureStorage,
    &globle,
    &scheduler,
    &platformUtil,
    &randomManager,
    &crusadeFormat,
    // --- the player's data
    &playerData,
    &itemData,
    &heroData,
    &vipData,
    &boxData,
    &signInData,
    &mailData,
    &equipData,
    &shopData,
    &stageData,
    &teamStages,
    &arenaData,
    &heroTrialData,
    &timeCaveData,
    &chatData,
    &taskData,
    &guideData,
    &cashShopData,
    &sysData,
    &guildData,
    &crusadeData,
    &activityData,
    &shareData,
    &peakData,
    &poolData,
    &christmasData,
    &loginData,
    // --- for developers
    &developer::battleLog,
    &developer::runtime,
};

constexpr double sceneFade = 0.2;

}  // namespace

void MyApp::restart() {
    // Its scene fades out; no fight may end without a session.
    battleEngine.running = false;
    // Replies that are still on their way belong to the session that ends here.
    http.cancelAll();
    clearLoadingMask();
    forgetQuestions();
    notifications.clear();
    for (std::size_t i = std::size(modules); i-- > 0;) modules[i]->unload();
    for (ModuleBase* module : modules) module->load();
    reportLevels();
    // A content update may have brought other pictures and sounds.
    skeletons::unloadAll();
    forgetTextures();
    audio::dropUnused();
    loadPicturesAhead("SplashScene");
    trace("start", PLATFORM, gameConf->PCLId, globle->bigVersion, globle->smallVersion, files.writableDirectory());

    device::keepScreenOn();
    cancelNotiPush();
    loadConfig();
    // The old hub must not wait below the first scene.
    director.replaceAllScenes(std::make_shared<SplashScene>(), sceneFade);
}

void MyApp::replaceScene(std::shared_ptr<Scene> scene) { director.replaceScene(std::move(scene), sceneFade); }

void MyApp::onEnterForeground() {
    cancelNotiPush();
    if (!settings.get(UDefKey::PLAY_AUDIO).flag(true)) audio::stopMusic();
    const bool hasPaid = std::exchange(ISPAY, false);
    if (loginData->getSid().empty()) return;
    // The client's clock stood still meanwhile. Nothing shall be bought by the limits of a day that is over.
    dispatcher.doAction(request::GET_SERVER_TIME, {}, [hasPaid] {
        const bool isOldDay = globle->hasLogin && !playerData->isOfToday();
        if (hasPaid || isOldDay) dispatcher.doAction(request::PLAYER_FLUSHDATA);
    });
}

void MyApp::onEnterBackground() { scheduleLocalNotifications(); }
