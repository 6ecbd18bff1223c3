/*
 * Works out what a piece of equipment, a star or a rank adds to a hero, as a table of names and
 * amounts, and lets such a table rise from a node as texts. The star and rank functions look one
 * step back from the hero they get, so they need the record after the change.
 */
#include "app/scenes/HeroScene/Gains.h"

#include "app/battle/Attributes.h"
#include "app/data/EquipData.h"
#include "app/data/HeroData.h"
#include "app/util/Common.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

Value gainsOfEquip(std::string_view equipId, std::string_view heroId) {
    ed::Attributes gains(getEquipAtt(equipId));
    // Equipment gives health under either name.
    gains.totalhp += gains.hp;
    gains.hasHp = false;
    ed::fixAttr(getHeroTypeById(heroId), gains);
    return gains.toValue();
}

Value gainsOfStar(const Value& hero) {
    const std::string heroId = hero["heroId"].text();
    const int star = starOf(hero), level = levelOf(hero);
    const Value before = getGrowByHeroId(heroId, star - 1);
    Value gains = Value::table();
    getGrowByHeroId(heroId, star).eachEntry([&](std::string_view name, const Value& growth) {
        // Growth counts once per level: from 2 to 2.5 at level 40 gives 20.
        gains.set(name, (growth.number() - before[name].number()) * level);
    });
    return gains;
}

Value gainsOfRank(const Value& hero) {
    ed::Attributes gains;
    // A rank gives the sum of the pieces listed for the rank before it.
    for (const std::string& equip : getAllEquip(hero["heroId"].text(), rankOf(hero) - 1)) gains.add(getEquipAtt(equip));
    return gains.toValue();
}

void showGains(Node* place, const Value& attributes) {
    double delaySeconds = 0.5;
    attributes.eachEntry([&](std::string_view name, const Value& gain) {
        const double amount = slitNumber(gain.number(), 1);
        // The same health is there as "hp".
        if (amount <= 0 || name == "totalhp") return;
        const std::string text = LocalizedString("public." + std::string(name)) + " +" + formatNumber(amount);
        Label* label = place->parent()->addChild(std::make_shared<Label>(text, buttonText(24)), place->zOrder());
        label->setColor({168, 255, 96});
        label->setPosition(place->position());
        label->setScale(retina);
        label->setVisible(false);
        label->run(sequence(delay(delaySeconds), show(),
                            together(moveTo(0.6, place->position() + Vec2{0, 70 * retina}), fadeOut(0.6)),
                            removeSelf()));
        // Only a text that is shown moves the delay on, so skipped entries leave no gap: the texts
        // start after 0.5, 0.8 and 1.1 seconds.
        delaySeconds += 0.3;
    });
}
