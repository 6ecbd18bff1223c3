#include "app/ui/ActivityBonuses.h"

#include "app/data/ActivityData.h"
#include "app/ui/DespLayer.h"
#include "app/ui/Icons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/Places.h"

void showBonuses(Node* place, std::string_view mode, std::string_view timesMode) {
    place->removeAllChildren();
    float x = 0;
    const auto show = [&](const Icon& icon, const std::string& text) {
        icon->setScale(0.5f);
        icon->setAnchor({0.5f, 0.5f});
        icon->setPosition(x, 0);
        x += getRealContentWidth(icon.get()) * 1.2f;
        place->addChild(icon);
        registerTip(icon.get(), [text] { return std::make_shared<ShowDespLayer>(text); });
    };
    for (const ActivityData::DropBonus& bonus : activityData->getDropDoubleByShopKey(mode))
        show(createDropDoubleIcon(bonus.key, bonus.times), bonus.tip);
    for (const ActivityData::DropBonus& bonus : activityData->getAddTimesByActivityKey(timesMode))
        show(createActAddTimesIcon(bonus.key, bonus.added), bonus.tip);
}
