#include "app/scenes/FightScene/FightResultLayer.h"

#include <algorithm>

#include "app/battle/StageType.h"
#include "app/data/GuideData.h"
#include "app/data/HeroData.h"
#include "app/data/StageData.h"
#include "app/scenes/FightScene/BattleResultBaseLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/GuideHelper.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "platform/Settings.h"

namespace {

// A fight that the player won or lost by stars.
class StarResultLayer : public BattleResultBaseLayer {
protected:
    explicit StarResultLayer(const ed::BattleResult& result)
        : BattleResultBaseLayer(isWon(result) ? "FightResultLayer" : "FightFailedLayer", outcomeOf(result),
                                result.damageData) {}

    static bool isWon(const ed::BattleResult& result) { return result.result.number() > 0; }

    void display(const ed::BattleResult& result, double exp, double gold) {
        if (!isWon(result)) return displayTips();
        const Value& data = result.resultData;
        displayPlayerInfo(exp, gold);
        displayHeros(withHired(data["heroInfo"].present() ? data["heroInfo"] : data["heros"], result.hireHeroInfo),
                     data["addExp"].number());
        displayLoot(data["loot"]);
    }

    void showStars(int stars) {
        for (int i = 1; i <= 3; ++i) {
            setShown("star" + std::to_string(i), i <= stars);
            setShown("starBed" + std::to_string(i), stars > 0);
        }
        setShown("winTag", stars == 0);
    }

private:
    static Outcome outcomeOf(const ed::BattleResult& result) {
        if (isWon(result)) return Outcome::Won;
        const bool tellsTime = result.stageType == STAGE_TYPE_FLAMING || result.stageType == STAGE_TYPE_PROPHECY;
        return tellsTime && result.result.number() == 0 ? Outcome::TimeOut : Outcome::Lost;
    }

    // The hired hero fought along.
    static Value withHired(const Value& heros, const Value& hired) {
        if (hired.empty()) return heros;
        Value all = heros.isTable() ? heros.copy() : Value::table();
        Value guest = hired.copy();
        guest.set("isHire", true);
        all.set(hired["heroId"].text(), guest);
        return all;
    }
};

// Campaign and elite stages.
class StageNormalResultLayer : public StarResultLayer {
public:
    explicit StageNormalResultLayer(const ed::BattleResult& result) : StarResultLayer(result) {
        const Value pay = getStageConfByStageId(result.params["stageId"].text())["pay"];
        display(result, pay["enter"].number() + pay["win"].number(), result.resultData["gold"].number());
        if (isWon(result)) showStars(static_cast<int>(result.result.integer()));
        checkGuide(isWon(result));
    }

private:
    void checkGuide(bool isWon) {
        const int step = guideData->getStep();
        if (isWon && step == EQUIP_FIGHT_RESULT_OK) guideToContinue("guide.tip5", EQUIP_CLICK_MENU);
        if (!settings.get(getStageStarGuideKey()).flag() && stageData->isChapterOneStageStarAchievable())
            guideToContinue("guide.tip24", STAGESTAR_CLICK_BOX);
    }

    void guideToContinue(const char* text, int nextStep) {
        GuideHelper::guideAtNode(owner.node("stageDoneItem"), LocalizedString(text),
                                 [nextStep] { guideData->setStep(nextStep); },
                                 {.swallowTouches = true, .ani = true, .offset = {-200 * retina, 0}});
    }
};

// Time cave, hero trial, arena, crusade and prophecy pool: a victory has no stars there.
class TimecaveTrialResultLayer : public StarResultLayer {
public:
    explicit TimecaveTrialResultLayer(const ed::BattleResult& result) : StarResultLayer(result) {
        display(result, result.resultData["exp"].number(), result.resultData["gold"].number());
        showStars(0);
    }
};

// One fight of a series of three. The server has decided it.
class PeakResultLayer : public BattleResultBaseLayer {
public:
    explicit PeakResultLayer(const ed::BattleResult& result)
        : BattleResultBaseLayer(isWon(result) ? "PeakVectoryLayer" : "PeakFailedLayer",
                                isWon(result) ? Outcome::Won : Outcome::Lost, result.damageData) {
        const int wins = static_cast<int>(result.hireHeroInfo.integer());
        for (int i = 1; i <= 2; ++i) setShown("winTag" + std::to_string(i), i <= wins);
        if (isWon(result))
            showHeros(result.resultData, wins);
        else
            showReason(result.params.text());
    }

private:
    static bool isWon(const ed::BattleResult& result) { return result.result.number() == 1; }

    void showReason(const std::string& key) {
        displayTips();
        setText("failedReson", LocalizedString(key));
    }

    void showHeros(const Value& lineUp, int wins) {
        Value heros = Value::table();
        lineUp.eachEntry([&](std::string_view id, const Value&) { heros.set(id, heroData->getHeroByHeroId(id)); });
        displayHeros(heros, 0);
        Node* mark = owner.node("winTag" + std::to_string(wins));
        if (!mark) return;
        const float scale = mark->scaleX();
        mark->setScale(0.5f * scale);
        mark->run(easeBackInOut(scaleTo(1, scale)));
    }
};

// The guild raid: how far the guild has come by this fight.
class TeamResultLayer : public BattleResultBaseLayer {
public:
    explicit TeamResultLayer(const ed::BattleResult& result)
        : BattleResultBaseLayer("FightDoneLayer", Outcome::Won, result.damageData) {
        setText("gain", formatNumWithComma(result.resultData["gain"]["gold"].number()));
        setText("damage", formatNumWithComma(result.params["totalDamage"].number()));
        const double progress = stageData->getTeamCurChapterProgress(getChapterIndexByStageId(result.result.text()));
        const double gained = std::max(0.0, progress - result.params["preProgress"].number());
        setText("progress", formatText("%0.2f%%", 100 * gained));
        owner.get<ProgressBar>("stageProgress")->setPercent(static_cast<float>(100 * progress));
        displayLoot(result.resultData["loot"]);
    }
};

}  // namespace

namespace {

// Of fights that only repeat what was decided long ago.
Screen playbackScreen(const ed::BattleResult& result) {
    return result.screen == ed::BattleResult::Screen::PeakPlayback ? Screen::PeakPlaybackResult
                                                                   : Screen::ArenaPlaybackResult;
}

void openPlaybackResult(const ed::BattleResult& result) {
    Value with = result.resultData.copy();
    with.set("damageData", result.damageData);
    with.set("result", result.result);
    with.set("playback_wave", result.params);
    openScreen(playbackScreen(result), with);
}

void openTeamResult(const ed::BattleResult& result) {
    openWindow<TeamResultLayer>(result);
    const Value bonus = result.params["dropInfo"]["items"];
    if (!bonus.empty()) openScreen(Screen::RaidBonus, bonus);
}

}  // namespace

void openFightResult(const ed::BattleResult& result) {
    if (result.screen != ed::BattleResult::Screen::Fight) return openPlaybackResult(result);
    switch (result.stageType) {
        case STAGE_TYPE_NORMAL:
        case STAGE_TYPE_ELITE: openWindow<StageNormalResultLayer>(result); return;
        case STAGE_TYPE_PEAK: openWindow<PeakResultLayer>(result); return;
        case STAGE_TYPE_UNION: return openTeamResult(result);
        default: openWindow<TimecaveTrialResultLayer>(result);
    }
}
