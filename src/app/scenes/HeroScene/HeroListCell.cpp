#include "app/scenes/HeroScene/HeroListCell.h"

#include "app/data/EquipData.h"
#include "app/data/HeroData.h"
#include "app/ui/Icons.h"
#include "app/util/Common.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

HeroListCell::HeroListCell(const Value& hero, SummonStatus summonStatus) : hero_(hero), summonStatus_(summonStatus) {
    Layout layout = readLayout("HeroListCell");
    owner_ = std::move(layout.owner);
    setContentSize(layout.root->contentSize());
    addChild(std::move(layout.root));

    const bool owned = summonStatus == Summoned;
    owner_.get<Sprite>("heroType")->setImage(heroTypeImage(heroId()));
    replaceNode(owner_.node("heroName"), createHeroName(heroId(), hero["rankLevel"].whole()));
    owner_.node("equipLayer")->setVisible(owned);
    owner_.node("soulLayer")->setVisible(!owned);
    owner_.node("available")->setVisible(summonStatus == Summonable);
    owner_.node("redPoint")->setVisible(owned && hasWearableEquip(heroId()));
    owned ? showEquips() : showSouls();
}

void HeroListCell::showEquips() {
    const int rank = hero_["rankLevel"].whole();
    const int level = getHeroLevelByExp(hero_["expAll"].number()).level;
    replaceNode(owner_.node("heroIcon"), createHeroIcon(heroId(), hero_["starLevel"].whole(), rank, level));

    const std::vector<std::string> equips = getAllEquip(heroId(), rank);
    for (std::size_t slot = 0; slot < equips.size(); ++slot) {
        Node* place = owner_.node("equip" + std::to_string(slot + 1));
        if (place) replaceNode(place, createSmallEquipIcon(hero_, static_cast<int>(slot)))->run(fadeIn(0.1));
    }
}

void HeroListCell::showSouls() {
    replaceNode(owner_.node("heroIcon"), createHeroIconNoStar(heroId(), 1, true));
    const double souls = hero_["souls"].number(), needed = hero_["soulsToSummon"].number();
    const bool complete = summonStatus_ == Summonable;
    owner_.get<ProgressBar>("soulBar")->setPercent(complete || needed <= 0 ? 100
                                                                           : static_cast<float>(100 * souls / needed));
    owner_.get<Label>("soulText")
        ->setText(complete ? LocalizedString("heor.canSummon") : formatNumber(souls) + "/" + formatNumber(needed));
}
