/*
 * Chooses and fills the window that closes a fight. Playbacks are sorted out first and go to
 * screens of their own; for the others the stage type picks a window. Stage, cave, arena and
 * similar fights share a base that judges by stars, peak fights go by the server's verdict, and
 * the guild raid has a single layout for any outcome. The windows fill themselves in their
 * constructors from the result alone or with the player's own hero data, and campaign stars wait
 * for celebrate. Pictures and sounds can be loaded earlier, by the same choice of layout.
 */
#include "app/scenes/FightScene/FightResultLayer.h"

#include <algorithm>

#include "app/battle/StageType.h"
#include "app/data/GuideData.h"
#include "app/data/HeroData.h"
#include "app/data/StageData.h"
#include "app/data/TeamStages.h"
#include "app/scenes/FightScene/BattleResultBaseLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/Landing.h"
#include "app/ui/Skeletons.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "platform/Audio.h"
#include "platform/Settings.h"
#include "scene/Layout.h"

namespace {

// Keyed by hero id, as the server's hero lists are, so displayHeros can take either. An id that
// comes twice gives one entry.
Value ownRecords(const std::vector<std::string>& heroIds) {
    Value records = Value::table();
    for (const std::string& id : heroIds) records.set(id, heroData->getHeroByHeroId(id));
    return records;
}

constexpr const char *lightOfStar = "eff_UI_craft_above", *paperOfLastStar = "moment_paper";

// Sound and light wait until the star has come down, which is the wait plus the time of landing.
// They are put on the star's parent at the star's position, so the star's own scale doesn't touch
// them. The paper comes with the last star only.
void landStar(Node* star, double wait, bool isLast) {
    land(star, wait, 3);
    star->after(wait + secondsToLand, [star, isLast] {
        playEffect(AudioFileTable::common_equip_success);
        playOnce(*star->parent(), lightOfStar, "Start", star->position())->setScale(retina);
        if (isLast) playOnce(*star->parent(), paperOfLastStar, "Start", star->position())->setScale(retina);
    });
}

// A fight that the player won or lost by stars.
class StarResultLayer : public BattleResultBaseLayer {
public:
    // Static, because it runs before there is a window. It asks the same helpers as the
    // constructor, so what is loaded is what will be opened; a new effect of a victory must be
    // added here by hand. A defeat needs neither hero cells nor star effects and stops early.
    static void loadAhead(const ed::BattleResult& result) {
        loadPicturesAhead(layoutOf(result));
        const Sounds sounds = soundsOf(result);
        audio::loadAhead(isWon(result) ? sounds.won : sounds.lost);
        if (!isWon(result)) return;
        loadPicturesAhead("FightResultHeroCell");
        for (const char* effect : {lightOfStar, paperOfLastStar, lightOfLevel}) loadSkeletonAhead(effect);
        audio::loadAhead(AudioFileTable::common_equip_success);
    }

protected:
    explicit StarResultLayer(const ed::BattleResult& result)
        : BattleResultBaseLayer(layoutOf(result), outcomeOf(result), result.damageData, soundsOf(result)) {}

    // Zero and negative stars both count as not won; outcomeOf tells them apart for some stages.
    static bool isWon(const ed::BattleResult& result) { return result.stars > 0; }

    // What the server's answer says about the heroes and their loot.
    void displayReply(const ed::BattleResult& result, double exp) {
        const Value& info = result.reply;
        displayPlayerInfo(exp, info["gold"].number());
        // The heroes come under "heroInfo" or, where that is absent, under "heros".
        displayHeros(withHired(info["heroInfo"].present() ? info["heroInfo"] : info["heros"], result.hired),
                     info["addExp"].number());
        displayLoot(info["loot"]);
    }

    // For two stars, star1 sets off at 0.3 seconds and star2 at 0.6, star3 is hidden, and all
    // three beds show. For zero, stars and beds are hidden and winTag shows instead.
    void showStars(int stars) {
        for (int i = 1; i <= 3; ++i) {
            const std::string star = "star" + std::to_string(i);
            setShown(star, i <= stars);
            if (i <= stars) landStar(owner.node(star), 0.3 * i, i == 3);
            setShown("starBed" + std::to_string(i), stars > 0);
        }
        setShown("winTag", stars == 0);
    }

private:
    static const char* layoutOf(const ed::BattleResult& result) {
        return isWon(result) ? "FightResultLayer" : "FightFailedLayer";
    }

    static Outcome outcomeOf(const ed::BattleResult& result) {
        if (isWon(result)) return Outcome::Won;
        // On a journey 0 stars is a time-out and -1 a defeat; elsewhere both are a defeat.
        return isJourney(result) && result.stars == 0 ? Outcome::TimeOut : Outcome::Lost;
    }

    static Sounds soundsOf(const ed::BattleResult& result) {
        return isJourney(result) ? Sounds{AudioFileTable::battle_win, AudioFileTable::battle_lose} : Sounds{};
    }

    // Crusade and prophecy, whose fights know a time-out.
    static bool isJourney(const ed::BattleResult& result) {
        return result.stageType == STAGE_TYPE_FLAMING || result.stageType == STAGE_TYPE_PROPHECY;
    }

    // The hired hero fought along.
    static Value withHired(const Value& heros, const Value& hired) {
        // Works on copies, so that the guest and its mark don't get into the server's answer. An
        // entry with the same hero id gives way to the guest. With nobody hired the list goes back
        // as it is, and without a list the guest stands alone.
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
    // The number of stars is kept because celebrate has no result to ask.
    explicit StageNormalResultLayer(const ed::BattleResult& result) : StarResultLayer(result), stars_(result.stars) {
        if (isWon(result)) {
            const Value pay = getStageConfByStageId(result.stageId.text())["pay"];
            // Experience comes from the stage's configuration, not from the answer: 1 for entering
            // and 5 for winning make 6.
            displayReply(result, pay["enter"].number() + pay["win"].number());
            // Hidden until celebrate, or they would stand there before they land.
            for (const char* part : {"star1", "star2", "star3", "winTag"}) setShown(part, false);
        } else {
            displayTips();
        }
    }

private:
    // The stars land on the beats of the fanfare.
    void celebrate() override {
        // After a defeat showStars must not run: with zero it would bring up winTag.
        if (stars_ > 0) showStars(stars_);
        checkGuide(stars_ > 0);
    }

    // The first tip needs a victory and the right step of the tutorial. The second asks for
    // neither, only that its flag is unset and the stars of chapter one are achievable.
    void checkGuide(bool isWon) {
        const int step = guideData->getStep();
        if (isWon && step == EQUIP_FIGHT_RESULT_OK) guideToContinue("guide.tip5", EQUIP_CLICK_MENU);
        if (!settings.get(getStageStarGuideKey()).flag() && stageData->isChapterOneStageStarAchievable())
            guideToContinue("guide.tip24", STAGESTAR_CLICK_BOX);
    }

    // The winners have their stars first; then she speaks in front of them: the loot is what she points out.
    void guideToContinue(const char* text, int nextStep) {
        // The third star sets off at 0.9 seconds, which leaves it 0.7 to land. The text is kept as
        // a bare pointer through the wait, so callers must pass literals.
        pause(1.6, [this, text, nextStep] {
            GuideHelper::guideAtNode(owner.node("stageDoneItem"), LocalizedString(text),
                                     [nextStep] { guideData->setStep(nextStep); },
                                     {.swallowTouches = true, .ani = true, .offset = {-200 * retina, 250 * retina}});
        });
    }

    int stars_;
};

// Time cave, hero trial, arena, crusade and prophecy pool: a victory has no stars there.
class TimecaveTrialResultLayer : public StarResultLayer {
public:
    explicit TimecaveTrialResultLayer(const ed::BattleResult& result) : StarResultLayer(result) {
        // Zero whatever the result says: a victory with 3 stars shows winTag too.
        showStars(0);
        if (!isWon(result))
            displayTips();
        else if (result.stageType == STAGE_TYPE_ARENA)
            displayArena(result.leftPlayer);
        else
            displayReply(result, result.reply["exp"].number());
    }

private:
    // Arena figures come from the left player, not from the answer. The heroes are looked up in
    // the player's own data by id, and gold and player experience are zero.
    void displayArena(const Value& player) {
        std::vector<std::string> lineUp;
        for (const Value& hero : player["heros"].rows()) lineUp.push_back(hero["heroId"].text());
        displayPlayerInfo(0, 0);
        displayHeros(ownRecords(lineUp), player["addExp"].number());
    }
};

// One fight of a series of three. The server has decided it.
class PeakResultLayer : public BattleResultBaseLayer {
public:
    explicit PeakResultLayer(const ed::BattleResult& result)
        : BattleResultBaseLayer(isWon(result) ? "PeakVectoryLayer" : "PeakFailedLayer",
                                isWon(result) ? Outcome::Won : Outcome::Lost, result.damageData, {}) {
        // One victory so far shows winTag1 alone, two show both.
        for (int i = 1; i <= 2; ++i) setShown("winTag" + std::to_string(i), i <= result.winTimes);
        if (isWon(result)) {
            showHeros(result);
        } else {
            displayTips();
            // The reason is a key for the texts, not a text to show.
            setText("failedReson", LocalizedString(result.failedReason));
        }
    }

private:
    static bool isWon(const ed::BattleResult& result) { return result.verdict > 0; }

    void showHeros(const ed::BattleResult& result) {
        std::vector<std::string> lineUp;
        // Only the keys of the line-up count here; they are the hero ids.
        result.lineUp.eachEntry([&](std::string_view id, const Value&) { lineUp.emplace_back(id); });
        displayHeros(ownRecords(lineUp), 0);
        // The tag of the latest victory: with winTimes 2 it is winTag2. Where the count has no
        // tag, nothing is animated.
        Node* mark = owner.node("winTag" + std::to_string(result.winTimes));
        if (!mark) return;
        const float scale = mark->scaleX();
        // Starts at half the size set in the layout and grows back to it within a second: 0.8 goes
        // to 0.4 and returns to 0.8.
        mark->setScale(0.5f * scale);
        mark->run(easeBackInOut(scaleTo(1, scale)));
    }
};

// The guild raid: how far the guild has come by this fight.
class TeamResultLayer : public BattleResultBaseLayer {
public:
    explicit TeamResultLayer(const ed::BattleResult& result)
        : BattleResultBaseLayer("FightDoneLayer", Outcome::Won, result.damageData, {}) {
        setText("gain", formatNumWithComma(result.reply["gain"]["gold"].number()));
        setText("damage", formatNumWithComma(result.totalDamage));
        const double progress = teamStages->getTeamCurChapterProgress(getChapterIndexByStageId(result.stageId.text()));
        // Progress is a fraction. From 0.40 to 0.42 the text says 2.00%, while the bar stands at
        // 42 for the whole chapter. A chapter that now stands lower than before the fight counts
        // as no gain.
        const double gained = std::max(0.0, progress - result.preProgress);
        setText("progress", formatText("%0.2f%%", 100 * gained));
        owner.get<ProgressBar>("stageProgress")->setPercent(static_cast<float>(100 * progress));
        displayLoot(result.reply["loot"]);
    }
};

// Of fights that only repeat what was decided long ago.
void openPlaybackResult(const ed::BattleResult& result) {
    // Whatever is neither a fight nor a peak playback is taken for an arena playback.
    const bool isPeak = result.screen == ed::BattleResult::Screen::PeakPlayback;
    openScreen(isPeak ? Screen::PeakPlaybackResult : Screen::ArenaPlaybackResult,
               Value::table({{"leftPlayer", result.leftPlayer},
                             {"rightPlayer", result.rightPlayer},
                             {"damageData", result.damageData},
                             {"result", result.verdict},
                             {"playersData", result.playersData},
                             {"playback_wave", result.playback_wave}}));
}

void openTeamResult(const ed::BattleResult& result) {
    openWindow<TeamResultLayer>(result);
    const Value bonus = result.reply["gain"]["wareHouse"]["items"];
    // Opened after the result, so that it comes up over it; an empty bonus opens nothing.
    if (!bonus.empty()) openScreen(Screen::RaidBonus, bonus);
}

}  // namespace

// The screen is asked before the stage type, so a playback never gets a window of the live fights.
// A stage type without a case of its own falls to the window without stars.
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

// Doesn't look at the stage type: peak and raid results load the star pictures as well.
void loadResultAhead(const ed::BattleResult& result) {
    loadPicturesAhead("VictoryStage");
    StarResultLayer::loadAhead(result);
}
