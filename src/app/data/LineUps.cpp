/*
 * Keeps each line-up in the device's settings as one string under playerKey, hero ids in order.
 */
#include "app/data/LineUps.h"

#include "app/data/PlayerData.h"
#include "app/util/Common.h"
#include "platform/Settings.h"

Module<CrusadeFormat> crusadeFormat{"app/util/LineUps"};

namespace {

constexpr const char* end = "###";

}  // namespace

void saveHeroFormat(std::string_view zoneId, const HeroIds& heroes) {
    std::string stored;
    for (const std::string& hero : heroes) stored += hero + end;
    settings.set(playerKey(zoneId), stored);
}

HeroIds getHeroFormat(std::string_view zoneId) {
    HeroIds heroes = stringSplit(settings.get(playerKey(zoneId)).text(), end);
    // The mark follows the last id too, so the split's last piece is no hero.
    heroes.pop_back();
    return heroes;
}
