/*
 * Turns a stage's configuration into the window the player sees before the fight, and supplies
 * what the fight itself needs. openStageInfo picks the window class from the stage id. The
 * constructor just registers handlers; onEnter fills the layout once, then refreshes the
 * changeable part at each entry, as the stage and item notifications do later. The overrides
 * further down give the start sequence its limits, parameters, fight and controller.
 */
#include "app/scenes/StageScene/StageInfoLayer.h"

#include "app/data/ConfigFile.h"
#include "app/data/GuildData.h"
#include "app/data/PlayerData.h"
#include "app/data/StageData.h"
#include "app/scenes/FightScene/FightHost.h"
#include "app/scenes/MainScene/PopMenuLayer.h"
#include "app/scenes/Screens.h"
#include "app/scenes/StageScene/DungeonInfoLayer.h"
#include "app/scenes/StageScene/NormalStageBattleController.h"
#include "app/scenes/StageScene/StageEliteInfoLayer.h"
#include "app/scenes/StageScene/StageNormalInfoLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/AudioFile.h"
#include "app/util/NotifyName.h"
#include "app/util/Places.h"

// Draws nothing yet: the display methods are virtual, and during construction a subclass's
// override would not be the one that runs. The first drawing waits for onEnter.
StageInfoLayer::StageInfoLayer(std::string_view stageId, int stageType, bool isPoint)
    : FightStart("StageDetailLayer"),
      stageId(stageId),
      stageType(stageType),
      chapter(getChapterIndexByStageId(stageId)),
      stageConfig(getStageConfByStageId(stageId)),
      menu(addBars(*this, !isPoint)) {
    playEffect(AudioFileTable::map_stage_detail);
    joinWindowCollection();
    onTap(
        "startItem", [this] { startItemHandler(); }, 0.3);
    observe(NOTI_STAGE, [this] { displayInfo(); });
    observe(NOTI_ITEM, [this] { displayInfo(); });
    observe(NOTI_GUIDE, [this](int) { checkGuide(); });
}

void StageInfoLayer::onEnter() {
    Window::onEnter();
    // Entering again must not repeat this part, because addEnemy adds further icons and
    // displayLoot replaces nodes of the layout.
    if (!isBuilt_) {
        isBuilt_ = true;
        displayBg();
        setStageTitle();
        setText("stageDesp", stageConfig["desp"].text());
        displayStageFrame();
        setText("strengthCost", getStrengthCost());
        displayEnemyFormat();
        displayLoot();
        displayResult();
    }
    displayInfo();
    checkGuide();
}

// --- what is shown

void StageInfoLayer::displayBg() { setImage("bgSprite", "map" + std::to_string(chapter) + ".png"); }

void StageInfoLayer::setStageTitle() { setText("stageName", stageConfig["name"].text()); }

// The icon goes under the parent of heroIcon, so place is read in that parent's coordinates, for
// the boss too.
Icon StageInfoLayer::addEnemy(std::string_view heroId, Vec2 place, bool isBoss) {
    const int star = stageConfig["npcStar"].whole(), rank = stageConfig["npcRank"].whole();
    const int level = stageConfig["npcLv"].whole();
    const Icon icon = createHeroIcon(heroId, star, rank);
    icon->setPosition(place);
    owner.node("heroIcon")->parent()->addChild(icon);
    // The id is copied into a string because the tip is built later, when the text behind the view
    // may be gone.
    registerTip(icon.get(), [=, id = std::string(heroId)] {
        // Rank stands before star here, the reverse of createHeroIcon; both are int, so a mix-up
        // would still compile.
        return std::make_shared<StageHeroDespLayer>(id, rank, star, level, isBoss);
    });
    if (!isBoss) return icon;
    Sprite* tag = icon->add<Sprite>("stagedetail_boss_tag.png");
    tag->setScale(0.5f);
    tag->setPosition(icon->contentSize().width, 8);
    return icon;
}

void StageInfoLayer::displayEnemyFormat() {
    constexpr float step = 95;
    Vec2 place = owner.node("heroIcon")->position();
    for (const auto& [key, heroId] : stageConfig["ui"].entries()) {
        // The boss is skipped without taking a step: three other enemies stand at x, x + 95 and x
        // + 190.
        if (key == "boss") continue;
        addEnemy(heroId.text(), place, false);
        place.x += step;
    }
    if (const Value boss = stageConfig["ui"]["boss"]) addEnemy(boss.text(), owner.node("bossIcon")->position(), true);
}

void StageInfoLayer::displayLoot() {
    int number = 1;
    for (const Value& item : stageConfig["lootDisplay"].rows()) {
        Node* place = owner.node("stuffIcon" + std::to_string(number++));
        // Stops at the first missing place: with four stuffIcon nodes a fifth item is not shown.
        if (!place) return;
        registerItemTip(replaceNode(place, createItemIcon(item.text())), item.text());
    }
}

Value StageInfoLayer::record() const { return stageData->getStageRecordInfo(stageType, stageId); }

// --- the fight

double StageInfoLayer::getStrengthCost() const {
    // Both parts are demanded before the fight: 1 to enter and 5 to win make a price of 6.
    return stageConfig["pay"]["enter"].number() + stageConfig["pay"]["win"].number();
}

bool StageInfoLayer::checkStrength(double cost) {
    // Having exactly the price is enough.
    if (playerData->getStrength() >= cost) return true;
    createAddStrengthLayer();
    return false;
}

HeroSelectLimits StageInfoLayer::getHeroSelectLimits() const {
    return {.stageType = stageType, .isHireAllowed = guildData->canHire()};
}

std::string StageInfoLayer::getBattleground() const { return getStageBattleBg(stageId, 1); }

Value StageInfoLayer::getBattleParameters(const HeroIds&, const Value& mercenary) const {
    // The order matters, since subclasses append to this list. The heroes are left out here.
    return Value::list({stageId, mercenary});
}

ed::Fight StageInfoLayer::makeFight(const StageLineUp& lineUp, const Value& info) const {
    return makeStageFight(lineUp, stageNpc(stageId, info["loot"]), stageId, stageType);
}

std::shared_ptr<ed::BaseBattleController> StageInfoLayer::makeController() const {
    return std::make_shared<NormalStageBattleController>(battleEngine);
}

StageInfoLayer* openStageInfo(std::string_view stageId, bool isPoint) {
    if (!getStageConfByStageId(stageId)) return nullptr;
    if (isNormalStage(stageId)) return openWindow<StageNormalInfoLayer>(stageId, isPoint);
    if (isEliteStage(stageId)) return openWindow<StageEliteInfoLayer>(stageId);
    // Whatever is neither campaign nor elite ends up here, so a further kind of stage needs its
    // own test above.
    return openWindow<DungeonInfoLayer>(stageId);
}
