/*
 * Fills a list with the stages where something is found and opens one on a tap. The display and
 * the tap both ask isOpen, so a cell marked as not open answers with a tip instead of the map.
 */
#include "app/scenes/StageScene/StageSources.h"

#include "app/battle/StageType.h"
#include "app/data/LevelGuideData.h"
#include "app/data/StageData.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Lists.h"
#include "app/util/Localizable.h"

namespace {

constexpr Color none{200, 60, 40};

// Somebody's next stage may still wait for the level that opens its chapter, or elite stages at all; an elite one also
// for the campaign's at the same place.
bool isOpen(std::string_view stageId) {
    if (!stageData->canChallengeStage(stageId)) return false;
    // An elite stage needs all three: its turn has come, the feature is open, and its campaign
    // twin is cleared.
    if (isEliteStage(stageId)) return isFuncOpen(ELITEBATTLE) && stageData->isCleared(getCampaignTwin(stageId));
    return getChapterIndexByStageId(stageId) <= stageData->getNormalUnlockChapterIndex();
}

void showTries(Panel& cell, const std::string& stageId, const Value& stage) {
    if (!isOpen(stageId)) {
        cell.setText("tries", LocalizedString("access.notOpenTip"));
        return cell.setColor("tries", none);
    }
    // Only elite stages count them.
    const Value daily = stage["daily"];
    // A stage without a daily limit keeps its text as the layout has it.
    if (!daily) return;
    // With 3 a day and 1 fought, the cell reads "( 2 / 3 )"; at 0 the colour changes.
    const double left = daily.number() - stageData->getStageRecordInfo(STAGE_TYPE_ELITE, stageId)["times"].number();
    cell.setText("tries", formatText("( %s / %s )", formatNumber(left), formatNumber(daily.number())));
    if (left <= 0) cell.setColor("tries", none);
}

void fill(Panel& cell, const std::string& stageId, const StageSourceLook& look) {
    const Value stage = getStageConfByStageId(stageId);
    // Set both ways, so that a cell hidden for an unknown stage shows up again when filled with a
    // known one.
    cell.setVisible(stage.present());
    if (!stage) return;
    const std::string icon = stage["stageIcon"] ? stage["stageIcon"].text() + ".png" : look.picture;
    cell.put("picture", std::make_shared<Sprite>("key_stages/" + icon));
    cell.setText("stageName", stage["name"].text());
    cell.setText("chapter", LocalizedString("equip.chapter", getChapterIndexById(stage["pageID"].text())));
    const Node* chapter = cell.owner.node("chapter");
    cell.setShown("elite", isEliteStage(stageId));
    // Must follow the chapter's text, whose width it uses: a label at 20 that is 60 wide puts the
    // mark at 88.
    cell.owner.node("elite")->setPosition(chapter->position() + Vec2{chapter->contentSize().width + 8, 0});
    if (look.showsTries) showTries(cell, stageId, stage);
    cell.onTap([stageId] { openStageSource(stageId); });
}

}  // namespace

TableView* showStageSources(Node* place, const std::vector<Value>& stageIds, StageSourceLook look) {
    // Both callbacks hold copies, because the table asks for cells after this call has returned
    // and the caller's vector may be gone.
    return showCells(
        place, "StageSourceCell", [count = static_cast<int>(stageIds.size())] { return count; },
        [stageIds, look](int index, Panel& cell) {
            fill(cell, stageIds[static_cast<std::size_t>(index)].text(), look);
        });
}

void openStageSource(std::string_view stageId) {
    if (isOpen(stageId))
        openScreen(Screen::CampaignStage, stageId);
    else
        co::showTipText(LocalizedString("equip.stageNotOpen"));
}
