/*
 * Shows one boss at one difficulty and supplies what FightStart asks for to begin the fight:
 * limits, background, request, parameters and the fight itself. The constructor fills the panel
 * from poolData, and seqIndex_ with idx_ selects the data throughout. The fight is built by a free
 * function that takes plain values, so it can also be made without this window.
 */
#include "app/scenes/PoolScene/PoolInfoLayer.h"

#include "app/battle/StageType.h"
#include "app/data/GuildData.h"
#include "app/data/PoolData.h"
#include "app/network/ReplyCodes.h"
#include "app/scenes/MainScene/PopMenuLayer.h"
#include "app/ui/Column.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/Icons.h"
#include "app/ui/Skeletons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

namespace {

constexpr std::size_t mostRecommended = 6;
constexpr Color skillInk{176, 72, 24};

}  // namespace

PoolInfoLayer::PoolInfoLayer(int seqIndex, int difficulty)
    : FightStart("PoolInfoLayer"), seqIndex_(seqIndex), idx_(difficulty) {
    addBars(*this);
    displayTitle();
    displayBossView();
    displaySkillDesp();
    displayLoot();
    displayRecommendHeros();
    onTap(
        "startItem", [this] { startItemHandler(); }, 0.3);
}

void PoolInfoLayer::displayTitle() {
    setText("stageName", poolData->getStageTitleBySeqIndex(seqIndex_));
    // The difficulty is part of the picture's name: 3 gives "act_select_difficulty_3_2.png".
    setImage("level", formatText("act_select_difficulty_%d_2.png", idx_));
}

void PoolInfoLayer::displayBossView() {
    const auto view = createSkeletonView(poolData->getBossIdBySeqIndex(seqIndex_));
    // Without a skeleton the place above the shadow stays empty, and the rest of the window is
    // still filled.
    if (!view) return;
    view->play("Idle", Loop::Forever);
    view->setScale(poolData->getBossScaleBySeqIndex(seqIndex_));
    owner.node("heroShadow")->addChild(view);
}

void PoolInfoLayer::displaySkillDesp() {
    Node* place = owner.node("tableRect");
    const auto column = std::make_shared<Column>(place->contentSize().width);
    for (const PoolData::SkillText& skill : poolData->getSkillDespBySeqIndex(seqIndex_)) {
        // The name and the description go below each other in one column, with a gap of 6 after
        // the pair, and the column is shown once all skills are in it.
        column->putText(skill.skillName, titleText(20), skillInk);
        column->putText(skill.skillDesp, plainText(20), ink);
        column->skip(6);
    }
    showColumn(place, column);
}

void PoolInfoLayer::displayLoot() {
    const Value loot = poolData->getLootDespAtIndex(seqIndex_, idx_);
    setText("bonus", LocalizedString(poolData->getIsFirstPass(idx_) ? "pool.firstPassBonus" : "pool.probablyLoot"));
    // Loot comes in two forms. A table is read as items by readItems(); otherwise the rows are
    // bare item ids, which go to "stuffIcon1", "stuffIcon2" and on.
    if (loot.isTable()) return fillRewards(*this, readItems(loot), "stuffIcon%d");
    int place = 0;
    for (const Value& item : loot.rows()) {
        Node* icon = put("stuffIcon" + std::to_string(++place), createItemIcon(item.text()));
        if (icon) registerItemTip(icon, item.text());
    }
}

void PoolInfoLayer::displayRecommendHeros() {
    std::vector<std::string> heroes = poolData->getRecommendHerosBySeqIndex(seqIndex_);
    // The minimum keeps resize() from padding a short list with empty ids: ten heroes are cut to
    // six, four stay four.
    heroes.resize(std::min(heroes.size(), mostRecommended));
    int place = 0;
    for (const std::string& id : heroes) {
        Node* icon = put("heroIcon" + std::to_string(++place), createHeroIconNoStar(id, 1));
        // The id is captured by value, because the tip is made later, when the loop's variable is
        // gone.
        if (icon) registerTip(icon, [id] { return std::make_shared<StageHeroDespLayer>(id, 1, 1, 1, false); });
    }
}

// --- the fight

std::string PoolInfoLayer::getFormatZoneId() const { return "PROPHECY#" + std::to_string(seqIndex_) + "#"; }

HeroSelectLimits PoolInfoLayer::getHeroSelectLimits() const {
    return {.stageType = STAGE_TYPE_PROPHECY, .isHireAllowed = guildData->canHire()};
}

std::string PoolInfoLayer::getBattleground() const {
    return PoolData::getBattleBg(poolData->getBossIdBySeqIndex(seqIndex_));
}

HttpAction PoolInfoLayer::getBattleAction() const { return request::PROPHECY_ENTER; }

Value PoolInfoLayer::getBattleParameters(const HeroIds& heroes, const Value& mercenary) const {
    // The request takes these by position, so their order matters: boss index, difficulty, the
    // list of hero ids, mercenary.
    return Value::list({seqIndex_, idx_, Value::list(std::vector<Value>(heroes.begin(), heroes.end())), mercenary});
}

ed::Fight PoolInfoLayer::makeFight(const StageLineUp& lineUp, const Value& info) const {
    // The loot comes from the server's answer to the enter request, not from the loot that
    // displayLoot() shows.
    return makePoolFight(seqIndex_, idx_, lineUp, info["prophecy"]["loot"]);
}

ed::Fight makePoolFight(int seqIndex, int difficulty, const StageLineUp& lineUp, const Value& loot) {
    const std::string boss = poolData->getBossIdBySeqIndex(seqIndex);
    StageEnemies enemies;
    for (const auto& wave : PoolData::stageProphecyInfo(boss, difficulty, loot)) enemies.add(wave, {});
    ed::Fight fight = makeFightAgainst(enemies, lineUp);
    // The heroes are stored as a set, with the id as key and 1 as value: heroes a and b give {a:
    // 1, b: 1}.
    Value heroes = Value::table();
    for (const std::string& id : lineUp.heroes) heroes.set(id, 1);
    const std::pair<const char*, Value> extra[] = {{"pool", true},
                                                   {"waves", 1},
                                                   {"stageType", STAGE_TYPE_PROPHECY},
                                                   {"seqIndex", seqIndex},
                                                   {"idx", difficulty},
                                                   {"heros", heroes},
                                                   {"battleBg", Value::list({PoolData::getBattleBg(boss)})}};
    // These are added after makeFightAgainst() has made the fight, so a key that it had already
    // set would be replaced here.
    for (const auto& [key, value] : extra) fight.extra_info.set(key, value);
    return fight;
}

// A new day has begun while the heroes were chosen.
void PoolInfoLayer::refused(int code) {
    // Other codes change nothing here, and the window stays as it is.
    if (code == bossLeft) stepBack();
}
