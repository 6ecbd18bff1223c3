#include "app/ui/ActivityBonuses.h"

#include "app/data/ActivityData.h"
#include "app/ui/DespLayer.h"
#include "app/ui/Icons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/Places.h"

void showBonuses(Node* place, std::string_view mode) {
    place->removeAllChildren();
    float x = 0;
    for (const ActivityData::DropBonus& bonus : activityData->getDropDoubleByShopKey(mode)) {
        const Icon icon = createDropDoubleIcon(bonus.key, bonus.times);
        icon->setScale(0.5f);
        icon->setAnchor({0.5f, 0.5f});
        icon->setPosition(x, 0);
        x += getRealContentWidth(icon.get()) * 1.2f;
        place->addChild(icon);
        registerTip(icon.get(), [tip = bonus.tip] { return std::make_shared<ShowDespLayer>(tip); });
    }
}
