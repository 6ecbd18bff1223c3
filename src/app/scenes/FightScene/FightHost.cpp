/*
 * Links the one engine to the client. enterFight gives the engine its host, and through it the
 * engine opens the battle screen, reports the end, shows the result and leaves. A report goes out
 * as a request: its answer reaches the listeners first and then the engine, while a failure leads
 * off the screen. The host has no fields and finds the scene through the engine whenever it needs
 * one.
 */
#include "app/scenes/FightScene/FightHost.h"

#include "app/MyApp.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/GuideData.h"
#include "app/data/Stages.h"
#include "app/data/TeamStages.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/FightScene/BattleScene.h"
#include "app/scenes/FightScene/FightResultLayer.h"
#include "app/util/AudioFile.h"
#include "app/util/Globle.h"
#include "core/Log.h"
#include "platform/Audio.h"

namespace {

using ed::BattleScene;

class FightHost : public ed::BattleHost {
public:
    void openBattleScene(std::string_view music) override {
        // Asked before the new scene is made, so the answer is about the old one.
        const bool isAgain = BattleScene::of(battleEngine) && BattleScene::of(battleEngine)->isRunning();
        const auto scene = std::make_shared<BattleScene>(battleEngine);
        // A fight that follows a running one takes its place; pushed on top, it would lead back to
        // the finished fight.
        isAgain ? MyApp::replaceScene(scene) : director.pushScene(scene);
        globle->runtimeCache.inFight = true;
        playMusic("sound_bgm/" + std::string(music) + ".mp3");
    }

    void onFightEnded() override {
        audio::fadeMusic();
        // Cleared at the end of the fight, not on leaving, so it is already false while the result
        // is up.
        globle->runtimeCache.inFight = false;
    }

    void leaveBattleScene(double delay) override {
        if (BattleScene* scene = BattleScene::of(battleEngine)) leave(*scene, delay);
    }

    void report(std::string_view name, const Value& parameters) override {
        const HttpAction* request = findReport(name);
        // Without a request no answer can come, so neither callback below will run for an unknown
        // name.
        if (!request) return trace("There is no report", name);
        Value sent = parameters;
        if (guideData->getStep() == EQUIP_FIGHT_RESULT_OK && isOfStages(*request)) sent.append(EQUIP_CLICK_MENU);
        // The answer may come after the scene is gone. Listeners are still told then, but the
        // engine is not.
        const Weak<BattleScene> scene(BattleScene::of(battleEngine));
        dispatcher.doAction(
            *request, sent,
            [scene](const Value& reply) {
                notifications.post(STAGE_BATTLE_END_SUCCESS, reply);
                if (scene) battleEngine.battleResult(reply);
            },
            // Without a result there is nothing from which the player could leave.
            [scene](const Value&) {
                if (scene) leave(*scene.get(), 2);
            });
    }

    void openResult(const ed::BattleResult& result) override {
        BattleScene* scene = BattleScene::of(battleEngine);
        // Loading starts before the delay, which gives it that much of a head start.
        loadResultAhead(result);
        // The result is captured by value, since the caller's may be gone when the delay is over.
        if (scene) scene->after(result.delay, [result] { openFightResult(result); });
    }

    double getTeamCurChapterProgress(const Value& stageId) override {
        return teamStages->getTeamCurChapterProgress(getChapterIndexByStageId(stageId.text()));
    }

private:
    static void leave(BattleScene& scene, double delay) {
        if (delay <= 0) return scene.leave();
        scene.after(delay, [&scene] { scene.leave(); });
    }

    // Their reports also move the tutorial on.
    static bool isOfStages(const HttpAction& action) {
        return action == request::STAGE_NORMAL_BATTLE_END || action == request::STAGE_ELITE_BATTLE_END ||
               action == request::PRACTISE_FIGHT_RESULT || action == request::TIME_CAVE_RESULT;
    }
};

FightHost host;

}  // namespace

// Never destroyed: the last screens of a closing client still ask it.
ed::Engine& battleEngine = *new ed::Engine(nullptr);

// Host and tables are set for each fight before enterStage takes over, so the stage finds both in
// place.
void enterFight(ed::Fight fight, std::shared_ptr<ed::BaseBattleController> controller) {
    battleEngine.host = &host;
    battleEngine.tables = configureStorage->fights();
    battleEngine.enterStage(std::move(fight), std::move(controller));
}

// The pointer leads into a static table: it stays valid, and the caller must not delete it.
const HttpAction* findReport(std::string_view name) {
    using namespace request;
    static constexpr std::pair<std::string_view, HttpAction> reports[] = {
        {"STAGE_NORMAL_BATTLE_END", STAGE_NORMAL_BATTLE_END},
        {"STAGE_ELITE_BATTLE_END", STAGE_ELITE_BATTLE_END},
        {"PRACTISE_FIGHT_RESULT", PRACTISE_FIGHT_RESULT},
        {"TIME_CAVE_RESULT", TIME_CAVE_RESULT},
        {"TOWER_FIGHT_RESULT", TOWER_FIGHT_RESULT},
        {"LEAGUE_STAGE_BATTLE", LEAGUE_STAGE_BATTLE},
        {"PROPHECY_BATTLE", PROPHECY_BATTLE}};
    const auto* found = std::ranges::find(reports, name, &std::pair<std::string_view, HttpAction>::first);
    return found == std::end(reports) ? nullptr : &found->second;
}
