/*
 * Keeps a chapter and a stage for each tab and shows the map of the current one. type_ selects the
 * tab, and nearly everything drawn reads its chapter, so a change of tab or page first sets type_
 * or the chapter, then calls displayFrameUI and scrollToPage. The latter replaces map_ and lets
 * the old map leave by itself. While a page slides, moving_ holds back further turns and taps on
 * stages. Raid views ask the server first and go on when the answer arrives.
 */
#include "app/scenes/StageScene/StageLayer.h"

#include <algorithm>

#include "app/data/ActivityData.h"
#include "app/data/GuideData.h"
#include "app/data/GuildData.h"
#include "app/data/LevelGuideData.h"
#include "app/data/StageData.h"
#include "app/data/TeamStages.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "app/scenes/StageScene/MapClouds.h"
#include "app/scenes/StageScene/StageInfoLayer.h"
#include "app/ui/ActivityBonuses.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Landing.h"
#include "app/ui/PageArrows.h"
#include "app/ui/RoomMusic.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

constexpr double slideSeconds = 0.3;
constexpr float swipe = 30;

struct StageTab {
    int type;
    const char *button, *image, *name;
};
constexpr StageTab tabLooks[] = {{STAGE_TYPE_NORMAL, "tNormalItem", "stage_normal_button", "stage.normalStage"},
                                 {STAGE_TYPE_ELITE, "tEliteItem", "stage_elite_button", "stage.eliteStage"},
                                 {STAGE_TYPE_UNION, "teamItem", "stage_team_button", "stage.teamStage"}};

// A named stage overrides the tab in the view. One that is neither team nor elite counts as
// campaign.
int tabOf(const StageView& view) {
    if (view.stage.empty()) return view.tab;
    return isTeamStage(view.stage) ? STAGE_TYPE_UNION : isEliteStage(view.stage) ? STAGE_TYPE_ELITE : STAGE_TYPE_NORMAL;
}

}  // namespace

StageLayer::StageLayer(const StageView& view)
    : Window("StageFrameLayer"),
      type_(tabOf(view)),
      isPoint_(view.isMarked),
      clip_(owner.node("clipRect")),
      menu_(addBars(*this, !isPoint_)),
      starBox_(owner.node("starLayer")->add<StageStarBox>()) {
    // type_ is already set by tabOf, so the stage lands in the tab it belongs to. The other tabs
    // stay empty until onEnter fills them.
    tab().stage = view.stage;
    if (isPoint_) marked_ = view.stage;
    joinWindowCollection();
    giveRoomMusic(*this, AudioFileTable::map_bgm);

    for (const StageTab& look : tabLooks)
        onTap(look.button, [this, type = look.type] {
            // A tap on the current tab would rebuild the same map and, for the raid, send another
            // request.
            if (type != type_) showTab(type);
        });
    registerClickEvent(owner.node("preChapter"), [this](Vec2) { preChapterHandler(); });
    registerClickEvent(owner.node("nextChapter"), [this](Vec2) { nextChapterHandler(); });
    swayPageArrows(owner.node("preChapter"), owner.node("nextChapter"));

    // Lies on top and takes no touch from anybody.
    const auto start = std::make_shared<Vec2>();
    registerTouchLayerEvent(add<Node>(), false,
                            {.began = [start](Vec2 point) { *start = point; },
                             .ended =
                                 [this, start](Vec2 point) {
                                     // Dragging right goes back, left goes on. With a retina of 2
                                     // the finger must move more than 60, so a slightly shaky tap
                                     // turns no page.
                                     if (point.x - start->x > swipe * retina) preChapterHandler();
                                     if (point.x - start->x < -swipe * retina) nextChapterHandler();
                                 }});

    onTap("damageRankItem", [this] {
        dispatcher.doAction(request::LEAGUE_GET_INTERNAL_KILL_LIST, {getStageId(tab().chapter, STAGE_TYPE_UNION, 1)},
                            bind([this] { openScreen(Screen::TeamDamageRank, tab().chapter); }));
    });
    onTap("conquestItem", [this] {
        dispatcher.doAction(request::LEAGUE_GET_WAREHOUSE, {},
                            bind([this] { openScreen(Screen::TeamBonus, tab().chapter); }));
    });

    observe(NOTI_GUIDE, [this](int) { guide_.check(); });
    observe(NOTI_LEAGUE, [this] {
        if (hasLostGuild()) showTab(STAGE_TYPE_NORMAL);
    });
    // Comes every second while a member of the guild prepares or fights.
    observe(NOTI_RAID_BATTLE_TIME, [this] {
        // map_ is null until the first page has been shown.
        if (type_ == STAGE_TYPE_UNION && map_) map_->showFightLock();
    });
    // Others fight on while the map is open.
    observe(NOTI_RAID, [this] {
        // A sliding page is left alone, as replacing the map now would cut its movement short.
        if (type_ != STAGE_TYPE_UNION || !map_ || moving_.isRunning()) return;
        // A map that is out of date is built anew; otherwise refreshing the lock, arrows and board
        // is enough and spares the fade.
        if (!map_->isOfNow()) return scrollToPage(Turn::None);
        map_->showFightLock();
        showArrows();
        addTeamInfoBoard();
    });
}

void StageLayer::onEnter() {
    Window::onEnter();
    // Comes before anything that reads the current tab, so that no raid page is prepared for a
    // player without a guild.
    if (hasLostGuild()) type_ = STAGE_TYPE_NORMAL;
    const bool goesToNewest = stageData->isNewNormalStageOpend();
    // Has to precede chooseChapters, which compares the stage of each tab with marked_.
    if (!goesToNewest && isPoint_) marked_ = tab().stage;
    chooseChapters(goesToNewest);
    chooseTeamChapter();
    // Needs the chapters chosen above: the star box and the raid's tab button depend on them.
    displayFrameUI();
    scrollToPage(Turn::None);
    // Follows scrollToPage, which creates the map. The title lands only if the map really had
    // something to uncover.
    if (goesToNewest && map_ && map_->uncover()) land(owner.node("titleRibbon"), untilLandIsClear);
    guide_.check();
}

// --- which chapter each tab shows

std::string StageLayer::nextStage(int stageType) const {
    if (stageType == STAGE_TYPE_NORMAL) return stageData->getCurrentNormalStage();
    if (stageType == STAGE_TYPE_ELITE) return stageData->getCurrentEliteStage();
    // The answer depends on the stage stored in the raid's tab. While that is empty the search
    // begins at the first raid chapter, afterwards at the chapter of the stored stage.
    const std::string& from = tabs_[STAGE_TYPE_UNION].stage;
    return teamStages->getCurrentTeamStageId(from.empty() ? firstTeamChapter : getChapterIndexByStageId(from));
}

int StageLayer::unlockedChapter(int stageType) const {
    if (stageType == STAGE_TYPE_NORMAL) return stageData->getNormalUnlockChapterIndex();
    if (stageType == STAGE_TYPE_ELITE) return stageData->getEliteUnlockChapterIndex();
    // Capped, so that paging ends at the last raid chapter however far the unlocking has gone.
    return std::min(teamStages->getTeamUnlockChapterIndex(), lastTeamChapter);
}

void StageLayer::chooseChapters(bool goesToNewest) {
    for (int type : {STAGE_TYPE_NORMAL, STAGE_TYPE_ELITE}) {
        // Stage types serve directly as indices into tabs_, so a further type has to stay below
        // its size.
        Tab& tab = tabs_[static_cast<std::size_t>(type)];
        if (tab.stage.empty()) tab.stage = nextStage(type);
        const int unlocked = unlockedChapter(type);
        // The marked stage wins over the newest chapter but never leads past the unlocked ones:
        // marked in chapter 7 with 5 unlocked, the map opens at 5. Without a mark, a page the
        // player had turned to is kept on entering again, unless a new stage has opened.
        if (!marked_.empty() && tab.stage == marked_)
            tab.chapter = std::min(getChapterIndexByStageId(marked_), unlocked);
        else if (tab.chapter == 0 || goesToNewest)
            tab.chapter = unlocked;
    }
}

void StageLayer::chooseTeamChapter() {
    Tab& tab = tabs_[STAGE_TYPE_UNION];
    if (tab.stage.empty()) tab.stage = nextStage(STAGE_TYPE_UNION);
    // Zero means not chosen yet. nextStage now starts from the stage stored one line above, and a
    // chapter chosen earlier stays as it is.
    if (tab.chapter == 0) tab.chapter = getChapterIndexByStageId(nextStage(STAGE_TYPE_UNION));
}

// --- tabs

void StageLayer::showTab(int stageType) {
    const auto show = [this, stageType] {
        // Set first, because tab() and the calls below go by it. For the raid this happens after
        // the answer, so until then the old tab stays usable.
        type_ = stageType;
        // The request has just told where the guild stands.
        if (type_ == STAGE_TYPE_UNION) chooseTeamChapter();
        displayFrameUI();
        scrollToPage(Turn::None);
        const auto look = std::find_if(std::begin(tabLooks), std::end(tabLooks),
                                       [stageType](const StageTab& tab) { return tab.type == stageType; });
        // The name is read from the entry just found without a test, so showTab must be given a
        // type listed in tabLooks.
        co::showDoneText(LocalizedString(look->name));
    };
    if (stageType == STAGE_TYPE_UNION)
        dispatcher.doAction(request::LEAGUE_ENTER_LEAGUESTAGE, {}, bind(show));
    else
        show();
}

void StageLayer::showChapter(int chapter) {
    // Coming from another tab the page is drawn even if the campaign was already at this chapter.
    if (type_ == STAGE_TYPE_NORMAL && tab().chapter == chapter) return;
    type_ = STAGE_TYPE_NORMAL;
    tab().chapter = chapter;
    displayFrameUI();
    scrollToPage(Turn::None);
}

bool StageLayer::canShowTeamTag() const {
    const int shown = tabs_[static_cast<std::size_t>(type_)].chapter;
    // From the campaign or elite tab the raid's button appears once the page shown is at least the
    // first raid chapter. This is why turning a page also calls displayFrameUI.
    return teamStages->isTeamStageOpen() && (type_ == STAGE_TYPE_UNION || shown >= firstTeamChapter);
}

void StageLayer::displayFrameUI() {
    const bool hasTabs = isFuncOpen(ELITEBATTLE), isTeam = type_ == STAGE_TYPE_UNION;
    for (const StageTab& look : tabLooks) {
        auto* button = owner.get<Button>(look.button);
        // A selected tab turns "stage_elite_button" into "stage_elite_button_selected.png".
        button->setImages(std::string(look.image) + (look.type == type_ ? "_selected.png" : ".png"));
        button->setVisible(hasTabs && (look.type != STAGE_TYPE_UNION || canShowTeamTag()));
    }
    setShown("stageNormalFrame", type_ == STAGE_TYPE_NORMAL);
    setShown("stageFrame", type_ != STAGE_TYPE_NORMAL);
    setImage("stageFrame", isTeam ? "stage-map-guild-frame.png" : "stage-map-elite-frame.png");
    setShown("teamInfoBg", isTeam);
    displayDropActivity();
    starBox_->display(tab().chapter, type_);
}

void StageLayer::displayDropActivity() {
    std::string_view mode;
    if (type_ == STAGE_TYPE_NORMAL) mode = "normalDouble";
    if (type_ == STAGE_TYPE_ELITE && isFuncOpen(ELITEBATTLE)) mode = "soulDouble";
    showBonuses(owner.node("mapTittle"), mode);
}

// --- maps

void StageLayer::scrollToPage(Turn turn) {
    const int chapter = tab().chapter;
    // No chapter has been chosen yet, so there is no page to build.
    if (chapter == 0) return;
    showTitle(getStagePageName(chapter), turn != Turn::None);
    // Kept because the next line overwrites map_, and moveMaps still has to send the old map away.
    ChapterMap* before = map_;
    map_ = clip_->add<ChapterMap>(chapter, type_, marked_, [this](const std::string& id) { openStage(id); });
    moveMaps(before, turn);
    showArrows();
    if (type_ == STAGE_TYPE_UNION) addTeamInfoBoard();
}

void StageLayer::showArrows() {
    const int chapter = tab().chapter;
    const int reached = std::max(1, getChapterIndexByStageId(nextStage(type_)));
    // The campaign's arrow goes by the next stage, not by the unlocked chapter. With that stage in
    // chapter 5 and 4 unlocked, page 4 still shows the arrow, and tapping it names the level
    // needed.
    const int last = type_ == STAGE_TYPE_NORMAL ? reached : unlockedChapter(type_);
    setShown("preChapter", chapter != (type_ == STAGE_TYPE_UNION ? firstTeamChapter : 1));
    setShown("nextChapter", chapter < last);
}

// A turned page slides in, any other fades in over the one before.
void StageLayer::moveMaps(ChapterMap* before, Turn turn) {
    moving_.stop();
    // Signed by the direction. At a width of 800, turning on starts the new map at 800 and sends
    // the old one to -800; turning back swaps the signs.
    const float width = clip_->contentSize().width * static_cast<float>(turn);
    if (before) {
        // Closed at once, though it remains visible until its last action removes it.
        before->close();
        before->run(
            sequence(turn == Turn::None ? fadeOut(slideSeconds) : moveTo(slideSeconds, {-width, 0}), removeSelf()));
    }
    if (turn == Turn::None) {
        map_->setOpacity(0);
        map_->run(fadeIn(slideSeconds));
    } else {
        map_->setPosition(width, 0);
        // Only a slide is remembered in moving_; a fade does not block paging.
        moving_ = map_->run(moveTo(slideSeconds, {0, 0}));
    }
}

void StageLayer::showTitle(const std::string& text, bool animated) {
    // It may still wait for the clouds of the page before.
    Node* ribbon = owner.node("titleRibbon");
    ribbon->stopActions();
    ribbon->setOpacity(255);
    ribbon->setScale(retina);
    auto* title = owner.get<Label>("titleLabel");
    // Without this, an earlier title change could still run and write its old text over the new
    // one.
    title->stopActions();
    title->setOpacity(255);
    if (!animated) return title->setText(text);
    // The text is swapped while it is almost invisible, after 0.3 of 0.6 seconds.
    title->run(sequence(fadeTo(slideSeconds, 25), call([title, text] { title->setText(text); }), fadeIn(slideSeconds)));
}

void StageLayer::preChapterHandler() {
    const int first = type_ == STAGE_TYPE_UNION ? firstTeamChapter : 1;
    // Also covers chapter 0, which lies below either first page.
    if (moving_.isRunning() || tab().chapter <= first) return;
    --tab().chapter;
    playEffect(AudioFileTable::flip_book_page);
    displayFrameUI();
    scrollToPage(Turn::Back);
}

void StageLayer::nextChapterHandler() {
    const int chapter = tab().chapter, unlocked = unlockedChapter(type_);
    if (moving_.isRunning() || chapter == 0) return;
    // A raid has no such condition, so there the unlocked chapter alone decides.
    const bool isReached = type_ == STAGE_TYPE_UNION || chapter < getChapterIndexByStageId(nextStage(type_));
    if (!isReached || chapter >= unlocked) {
        // Read from the chapter after the last unlocked one: with 4 unlocked, the level limit of
        // chapter 5.
        const Value level = getChapterConf(unlocked + 1)["lvLimit"];
        if (isReached && type_ != STAGE_TYPE_UNION && level)
            co::showTipText(LocalizedString("stage.unlockTipText", level));
        return playEffect(AudioFileTable::common_alert);
    }
    ++tab().chapter;
    playEffect(AudioFileTable::flip_book_page);
    displayFrameUI();
    scrollToPage(Turn::On);
}

// --- the guild raid

// Whoever is sent away has no way there any more.
bool StageLayer::hasLostGuild() const { return type_ == STAGE_TYPE_UNION && !guildData->hasGuild(); }

void StageLayer::addTeamInfoBoard() {
    const int chapter = tab().chapter;
    const Value info = teamStages->getTeamChapterInfo(chapter);
    // With one fight left of three a day this reads "1/3".
    setText("leftTimes", formatText("%d/%d", info["remainingNum"].whole(), getTeamDailyTimes(chapter)));
    const std::string bonus = teamStages->getQuickVictoryText(chapter);
    setShown("bonusTime", !bonus.empty());
    setText("bonusTime", bonus);
}

// --- stages

void StageLayer::openStage(const std::string& stageId) {
    if (moving_.isRunning()) return;
    if (!isTeamStage(stageId)) {
        detail_ = openStageInfo(stageId, isPoint_);
        return;
    }
    // Built before the request and captured by value, since the caller's stageId may be gone when
    // the answer comes.
    const Value stage = Value::table({{"stageId", stageId}, {"isPoint", isPoint_}});
    dispatcher.doAction(request::LEAGUE_WHODOUBTFUL, {getStageId(tab().chapter, STAGE_TYPE_UNION, 3)},
                        bind([this, stage] { detail_ = openScreen(Screen::TeamStage, stage); }));
}

// --- closing

void StageLayer::guideCloseSelf(std::function<void()> done) {
    pointAtClose([done = std::move(done)] {
        // The step is stored before the notice goes out, so that observers who ask for it find the
        // new one.
        guideData->setStep(FIRST_CREATEROLE);
        notifications.post(NOTI_GUIDE, FIRST_CREATEROLE);
        done();
    });
}
