/*
 * Creates the shared state of the game from stored settings, the device's clock and the build,
 * with defaults where the player has stored nothing.
 */
#include "app/util/Globle.h"

#include <ctime>

#include "app/util/DateUtil.h"
#include "app/util/UserDefault.h"
#include "core/Json.h"
#include "platform/BuildSettings.h"
#include "platform/Files.h"
#include "platform/Settings.h"

Module<Globle> globle{"app/util/Globle"};
bool ISPAY = false;

// Members are initialised in the order of their declaration, so loginTime must be declared before
// beginDate, and beginDate before beginTs. As both begin values come from the device's clock, the
// zone offset starts at 0.
Globle::Globle()
    : battleSpeed(settings.get(UDefKey::BATTLE_SPEED).number(1)),
      settingVersion(settings.get(UDefKey::SETTING_VERSION).text()),
      isPlayMusic(settings.get(UDefKey::PLAY_MUSIC).flag(true)),
      isPlayEffect(settings.get(UDefKey::PLAY_EFFECT).flag(true)),
      loginTime(std::time(nullptr)),
      beginDate(DateUtil::dateOf(loginTime)),
      beginTs(DateUtil::midnight(beginDate)),
      bigVersion(buildSetting("applicationVersion")) {
    // Comes with the content, so that an update brings its own number.
    const Value content = parseJson(files.read("content.json").value_or(""));
    // The number already held is the fallback when the content names none.
    smallVersion = static_cast<int>(content["smallVersion"].integer(smallVersion));
}
