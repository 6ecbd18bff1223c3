#include "app/scenes/MainScene/PlayerInfoLayer.h"

#include "app/data/PlayerData.h"
#include "app/scenes/Screens.h"
#include "app/util/Common.h"
#include "app/util/Globle.h"
#include "app/util/Icons.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

PlayerInfoLayer::PlayerInfoLayer() : Window("PlayerInfoLayer") {
    onTap("changeNameItem", [] { openScreen(Screen::Rename); });
    onTap("changeIconItem", [] { openScreen(Screen::ChooseHead); });
    onTap("changeIconFrameItem", [] { openScreen(Screen::ChooseHeadFrame); });
    onTap("sysSettingItem", [] { openScreen(Screen::Settings); });
    observe(CHANGE_NAME_SUCCESS, &PlayerInfoLayer::refresh);
    observe(NOTI_HEADREFRESH, &PlayerInfoLayer::refresh);
    observe(NOTI_HEAD_FRAME_REFRESH, &PlayerInfoLayer::refresh);
    refresh();
}

void PlayerInfoLayer::refresh() {
    if (portrait_) portrait_->remove();
    portrait_ = replaceNode(owner.node("headIcon"), createHeadIcon(playerData->getIcon(), playerData->getHeadFrame()));

    const std::string& name = playerData->getName();
    const auto [exp, needed] = playerData->getCurLevelExp();
    setText("heroName", name);
    setText("changeNameTip", LocalizedString(name.empty() ? "changeName.setName" : "changeName.resetName"));
    setText("level", std::to_string(playerData->getLevel()));
    setText("exp", formatNumber(exp) + "/" + formatNumber(needed));
    setText("levelLimit", std::to_string(getLimitLevel()));
    setText("accountId", formatNumber(playerData->getId()));
    setText("verInfo", formatText("%s(%d)", globle->bigVersion, globle->smallVersion));
}
