/*
 * Shows what the rise from one level to another has brought: values before and after, newly opened
 * functions and up to two heroes. The constructor fills all this in at once, while the falling
 * numbers, the light and the cheering start after a short delay and once the window is seen.
 * Closing it at certain levels moves the tutorial to the first recharge. A rise may span several
 * levels, so bonuses and functions are gathered level by level.
 */
#include "app/scenes/MainScene/LevelUpLayer.h"

#include <algorithm>

#include "app/data/CashShopData.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/GuideData.h"
#include "app/data/HeroData.h"
#include "app/data/PlayerData.h"
#include "app/data/ShareData.h"
#include "app/scenes/ShareScene/SharePictures.h"
#include "app/scenes/ShareScene/ShareReward.h"
#include "app/ui/Landing.h"
#include "app/ui/Skeletons.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"
#include "platform/Audio.h"
#include "scene/Director.h"
#include "scene/Layout.h"
#include "scene/Sprite.h"

namespace {

constexpr double unlockDelay = 0.26;
constexpr std::size_t mostRows = 5, fewLargeRows = 2;
constexpr float rowHeight = 37, largeRowHeight = 74;
// Everybody looks at the empty stage first.
constexpr double untilLevelFalls = 0.2;
// From level 9 on, every fifth level reminds of the first recharge.
constexpr int firstReminder = 9, reminderStep = 5, gotFirstCharge = 2;
constexpr const char* landingLight = "eff_UI_skilllvup";

// The number of a chapter that opens on the way; 0 without one.
int openedChapter(const LevelChange& change) {
    int chapter = 0;
    config("stageConfig_page").eachEntry([&](std::string_view id, const Value& page) {
        const double level = page["lvLimit"].number();
        // A limit of 10 counts for a rise from 9 to 10, but not from 10 to 11. The number is the
        // end of the page's id, so "07" gives 7; if several chapters open, the last one visited
        // remains.
        if (change.pre < level && level <= change.now) chapter = Value(id.substr(id.size() - 2)).whole();
    });
    return chapter;
}

}  // namespace

LevelUpLayer::LevelUpLayer(const LevelChange& change) : Window("LevelUpLayer"), change_(change) {
    playEffect(AudioFileTable::common_hero_lvlup);
    showValues();
    showFunctions();
    showHeroes();
    // After a fight its result stands below.
    setShown("ground", director.sceneCount() == 1);
    if (playerData->getLevel() >= getShareLvUpLimit()) {
        addShareButton(*this, "closeItem", shares::lvUP, makeLevelUpPicture);
    } else {
        leaveOutShareButton(*this, "closeItem");
    }
    after(unlockDelay, [this] {
        guideData->checkOpenFunctionGuide();
        // What has just opened may stand above it.
        whenSeen([this] { celebrate(); });
        // A lesson that begins here waits until this is read.
        closeOnClear();
    });
}

void LevelUpLayer::loadAhead() {
    for (const char* layout : {"LevelUpLayer", "NewFunction"}) loadPicturesAhead(layout);
    loadSkeletonAhead(landingLight);
    audio::loadAhead(AudioFileTable::common_hero_lvlup);
}

void LevelUpLayer::showValues() {
    double given = 0;
    // The bonus belongs to the level that is left: a rise from 7 to 9 adds those of 7 and 8. The
    // present strength is taken to include them, so the earlier figure is found by subtraction.
    for (int level = change_.pre; level < change_.now; ++level) given += getLevelUpBounsStrength(level);
    const double strength = playerData->getStrength();
    const auto show = [this](const char* before, double was, const char* after, double is) {
        setText(before, was);
        setText(after, is);
    };
    show("preLevel", change_.pre, "nowLevel", change_.now);
    show("preStrength", strength - given, "nowStrength", strength);
    show("preStrLimit", getLevelUpUpperLimitStrength(change_.pre), "nowStrLimit",
         getLevelUpUpperLimitStrength(change_.now));
    show("preLVLimit", getLimitLevel(change_.pre), "nowLVLimit", getLimitLevel(change_.now));
}

// The strongest of the team stand left and right of the new level, and look at it.
void LevelUpLayer::showHeroes() {
    const std::vector<Value> team = heroData->getOwnedHeros();
    for (const char* place : {"leftHero", "rightHero"}) {
        // The number of heroes placed so far is also the index of the next one. A team of one
        // fills only the left place, and an empty team neither.
        if (heroes_.size() == team.size()) return;
        Armature* hero = showFigure(*this, place, team[heroes_.size()]["heroId"].text(), "Idle");
        if (!hero) return;
        // Only the second hero finds another already placed, so only the right one is mirrored, by
        // a negative x scale.
        if (!heroes_.empty()) hero->setScale(-hero->scaleX(), hero->scaleY());
        heroes_.push_back(hero);
    }
}

void LevelUpLayer::celebrate() {
    land(owner.node("nowLevel"), untilLevelFalls, 3);
    // Light and cheer are timed for the moment when the level number lands.
    after(untilLevelFalls + secondsToLand, [this] {
        playOnce(*owner.node("landing"), landingLight, "Start", {});
        for (Armature* hero : heroes_) playThen(*hero, "Cheer", "Idle");
    });
    landNumbers(*this, {"nowStrength", "nowStrLimit", "nowLVLimit"}, 2 * untilLevelFalls);
}

std::vector<LevelUpLayer::NewFunction> LevelUpLayer::newFunctions() const {
    std::vector<NewFunction> functions;
    // Starts one above the old level, whose functions were opened earlier: a rise from 7 to 9
    // reads 8 and 9.
    for (int level = change_.pre + 1; level <= change_.now; ++level) {
        for (const Value& name : config("levelGuide_levelGuide")[std::to_string(level)]["newFunction"].rows()) {
            const Value feature = config("levelGuide_open")[name.text()];
            // A name without an entry in the table of functions gets no row.
            if (feature)
                functions.push_back({feature["desp1"].text(), feature["desp2"].text(), feature["icon"].text()});
        }
    }
    // Added last, so that the cut below cannot take it away.
    if (const int chapter = openedChapter(change_))
        functions.push_back(
            {LocalizedString("fun.openStage"), LocalizedString("fun.openStageTip", chapter), "task_campaign"});
    // Keeps the end of the list: of seven functions the first two go, which belong to the lowest
    // levels.
    if (functions.size() > mostRows) functions.erase(functions.begin(), functions.end() - mostRows);
    return functions;
}

void LevelUpLayer::showFunctions() {
    const std::vector<NewFunction> functions = newFunctions();
    // Up to two functions get rows 74 high, three to five get rows 37 high with a layout of their
    // own.
    const bool isLarge = functions.size() <= fewLargeRows;
    const float height = isLarge ? largeRowHeight : rowHeight;
    Node* place = owner.node("functions");
    // Takes away the height that the rows leave unused: a place of 185 with three small rows has
    // 185 - 111 = 74 too much. This comes before y is read, since the rows hang from the top of
    // the place as it is afterwards.
    shorten(place->contentSize().height - static_cast<float>(functions.size()) * height, {"functions"});
    float y = place->contentSize().height;
    for (const NewFunction& function : functions) {
        Panel* row = place->add<Panel>(isLarge ? "NewFunction" : "NewFunctionRow");
        row->setText("title", function.title);
        row->setText("desp", function.desp);
        auto* icon = row->owner.get<Sprite>("icon");
        // The layout's size is put back after the change of picture, so that each icon fills the
        // same room.
        const Size room = icon->contentSize();
        if (!function.icon.empty()) icon->setImage(function.icon + ".png");
        icon->setContentSize(room);
        // y is lowered before it is used, so the first row stands one row height below the top.
        row->setPosition(0, y -= height);
    }
}

void LevelUpLayer::closeItemHandler() {
    // True at 9, 14, 19 and so on: for 14, (14 - 9) % 5 is 0. Only the level reached is tested,
    // not those passed on the way.
    const bool isReminder = change_.now >= firstReminder && (change_.now - firstReminder) % reminderStep == 0;
    close();
    if (!isReminder || cashShopData->getFirstChargeState() == gotFirstCharge) return;
    // Set before the post, because HubGuide::check reads the step from guideData and not from the
    // message.
    guideData->setStep(FIRSTCHARGE_START);
    notifications.post(NOTI_GUIDE, 0);
}
