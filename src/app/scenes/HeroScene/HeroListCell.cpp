/*
 * Fills one card from the hero's record and a status fixed at construction. The status picks one
 * of two layers: an owned hero shows level, rank and equipment, the others the soul stones
 * gathered so far.
 */
#include "app/scenes/HeroScene/HeroListCell.h"

#include "app/data/EquipData.h"
#include "app/data/HeroData.h"
#include "app/ui/Icons.h"
#include "app/util/Localizable.h"

HeroListCell::HeroListCell(const Value& hero, SummonStatus summonStatus)
    : Panel("HeroListCell"), hero_(hero), summonStatus_(summonStatus) {
    const bool owned = summonStatus == Summoned;
    setImage("heroType", heroTypeImage(heroId()));
    put("heroName", createHeroName(heroId(), rankOf(hero)));
    setShown("equipLayer", owned);
    setShown("soulLayer", !owned);
    setShown("available", summonStatus == Summonable);
    setShown("redPoint", owned && hasWearableEquip(heroId()));
    owned ? showEquips() : showSouls();
}

void HeroListCell::showEquips() {
    const int rank = rankOf(hero_);
    const int level = levelOf(hero_);
    put("heroIcon", createHeroIcon(heroId(), starOf(hero_), rank, level));

    const std::vector<std::string> equips = getAllEquip(heroId(), rank);
    // Slots count from 0, the nodes from equip1; a place for which put returns nothing gets no
    // fade.
    for (std::size_t slot = 0; slot < equips.size(); ++slot)
        if (Node* icon = put("equip" + std::to_string(slot + 1), createSmallEquipIcon(hero_, static_cast<int>(slot))))
            icon->run(fadeIn(0.1));
}

void HeroListCell::showSouls() {
    put("heroIcon", createHeroIconNoStar(heroId(), 1, true));
    const double souls = hero_["souls"].number(), needed = hero_["soulsToSummon"].number();
    const bool complete = summonStatus_ == Summonable;
    // A need of 0 or less counts as full, which also avoids dividing by zero; 30 of 80 souls give
    // 37.5.
    owner.get<ProgressBar>("soulBar")->setPercent(complete || needed <= 0 ? 100
                                                                          : static_cast<float>(100 * souls / needed));
    setText("soulText",
            complete ? LocalizedString("heor.canSummon") : formatNumber(souls) + "/" + formatNumber(needed));
}
