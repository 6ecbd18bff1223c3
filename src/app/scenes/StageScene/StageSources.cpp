#include "app/scenes/StageScene/StageSources.h"

#include "app/battle/StageType.h"
#include "app/data/StageData.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Lists.h"
#include "app/util/Localizable.h"
#include "scene/Layout.h"

namespace {

constexpr Size cellSize{350, 85};
constexpr Color none{200, 60, 40};

void showTries(Label& label, const std::string& stageId, const Value& stage) {
    if (!stageData->canChallengeStage(stageId)) {
        label.setText(LocalizedString("access.notOpenTip"));
        label.setColor(none);
        return;
    }
    // Only elite stages count them.
    const Value daily = stage["daily"];
    if (!daily) return;
    const double left = daily.number() - stageData->getStageRecordInfo(STAGE_TYPE_ELITE, stageId)["times"].number();
    label.setText(formatText("( %s / %s )", formatNumber(left), formatNumber(daily.number())));
    if (left <= 0) label.setColor(none);
}

void fillCell(Node& row, const std::string& stageId, const StageSourceLook& look) {
    const Value stage = getStageConfByStageId(stageId);
    if (!stage) return;
    Layout cell = readLayout("StageSourceCell");
    const Owner& owner = cell.owner;
    const std::string icon = stage["stageIcon"] ? stage["stageIcon"].text() + ".png" : look.picture;
    owner.node("picture")->add<Sprite>("key_stages/" + icon);
    owner.get<Label>("stageName")->setText(stage["name"].text());
    auto* chapter = owner.get<Label>("chapter");
    chapter->setText(LocalizedString("equip.chapter", getChapterIndexById(stage["pageID"].text())));
    Node* elite = owner.node("elite");
    elite->setVisible(isEliteStage(stageId));
    elite->setPosition(chapter->position() + Vec2{chapter->contentSize().width + 8, 0});
    if (look.showsTries) showTries(*owner.get<Label>("tries"), stageId, stage);

    cell.root->setAnchor({0.5f, 0.5f});
    cell.root->setPosition(cellSize.width / 2, cellSize.height / 2);
    registerCellTouchedWithScaleEvent(cell.root.get(), [stageId](Vec2) { openStageSource(stageId); });
    row.addChild(cell.root);
}

}  // namespace

TableView* showStageSources(Node* place, const Value& stageIds, StageSourceLook look) {
    TableView::Source source;
    source.count = [stageIds] { return static_cast<int>(stageIds.size()); };
    source.sizeOf = [](int) { return cellSize; };
    source.fill = [ids = stageIds.rows(), look](int index, Node& row) {
        fillCell(row, ids[static_cast<std::size_t>(index)].text(), look);
    };
    return showList(place, std::move(source));
}

void openStageSource(std::string_view stageId) {
    if (stageData->canChallengeStage(stageId))
        openScreen(Screen::Campaign, stageId);
    else
        co::showTipText(LocalizedString("equip.stageNotOpen"));
}
