/*
 * Sorts each server reply by its code and keeps what it says about session and time.
 * parseByControlModule checks that the reply is complete, handleCode shows the tip or dialog that
 * belongs to the code, and takeSessionAndClock follows when handleCode returns true. Refusals such
 * as too little gold therefore still renew the session id and the clock, while a refused battle or
 * an unlisted code does not. requestWindows hands this function out together with the loading
 * mask, the retry question and the failure tip.
 */
#include "app/scenes/HttpDelegete.h"

#include <algorithm>

#include "app/MyApp.h"
#include "app/data/LoginData.h"
#include "app/data/PlayerData.h"
#include "app/network/ReplyCodes.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/LoadingLayer.h"
#include "app/ui/OpenQuestions.h"
#include "app/util/DateUtil.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "scene/Director.h"

namespace {

// Guilds take nobody back at once; `since` is when the player left.
void tipGuildWait(const char* key, const Value& since, std::int64_t period) {
    // A player who left at 10000 with a period of 3600 has 2600 seconds left at 11000. A wait that
    // is already over counts as 0, not as a negative time.
    const std::int64_t left = std::max<std::int64_t>(0, since.integer() + period - globle->loginTime);
    co::showTipText(LocalizedString(key, DateUtil::timeInWords(left)));
}

void tipRenameWait() {
    const auto [days, hours, minutes, seconds] = DateUtil::secondGetdhms(playerData->getRenameLeftTime());
    // The text has no place for days, so they go into the hours: 2 days and 3 hours read as 51
    // hours.
    co::showTipText(LocalizedString("rename.leftTimeTip", hours + 24 * days, minutes, seconds));
}

void endSession() {
    // Cleared on every call, also when the dialog already stands.
    globle->hasLogin = false;
    // Several requests may be refused at once; one dialog tells it.
    static std::weak_ptr<void> question;
    if (question.expired()) question = askUntilAnswered(LocalizedString("relogin_tip"), MyApp::restart);
}

void leaveRefusedBattle() {
    co::showTipText(LocalizedString("team.battleFailed"));
    // Without a running scene there is neither a timer to set nor a scene to leave. Otherwise the
    // scene is popped one second after the tip.
    if (!director.runningScene()) return;
    director.runningScene()->after(1, [] { director.popScene(); });
}

void takeSessionAndClock(const Value& info) {
    // Session id and clock are taken independently, so a reply may bring either alone.
    if (const Value sid = info["sid"]) loginData->setSid(sid.text());
    if (const Value time = info["serverTime"]) globle->loginTime = time.integer(globle->loginTime);

    const Value date = info["serverBegin"]["date"], begin = info["serverBegin"]["ts"];
    const bool isDay = date["year"] && date["month"] && date["day"] && begin.isNumber();
    // The first day and its timestamp are replaced together or not at all. An incomplete date, or
    // a timestamp no later than the start of 1970, leaves both as they were.
    if (!isDay || begin.integer() <= DateUtil::midnight({1970, 1, 1})) return;
    globle->beginDate = {date["year"].whole(), date["month"].whole(), date["day"].whole()};
    globle->beginTs = begin.integer();
}

void offerRetry(std::function<void()> retry) {
    askUntilAnswered(LocalizedString("public.networkError"), std::move(retry), LocalizedString("public.retry"));
}

void tellFailure(int code) { co::showTipText(LocalizedString("network.error") + ", code:" + std::to_string(code)); }

// False when nothing else of the reply counts.
bool handleCode(int code, const Value& info) {
    switch (code) {
        case success: return true;
        case notLoggedIn:
        case loggedInElsewhere: endSession(); return true;
        case notEnoughGold: showAddGoldTip(); return true;
        case notEnoughDiamonds: showAddDiamondTip(); return true;
        case renamedLately: tipRenameWait(); return true;
        // The log-in screen registers the player, or shows the ban.
        case noRole:
        case roleBanned: return true;
        case leftGuildWithinTwoDays:
            // For the guild codes info is itself the time at which the player left, not a record
            // with fields.
            tipGuildWait("guild.cannotJoinGuildTowDays", info, 2 * DateUtil::secondsADay);
            return true;
        case leftGuildWithinTheHour: tipGuildWait("guild.cannotJoinGuildOneHour", info, 3600); return true;
        case battleRefused: leaveRefusedBattle(); return false;
        // The number makes the text key: code 1234 looks up "ERR_1234".
        default: co::showTipText(LocalizedString("ERR_" + std::to_string(code))); return false;
    }
}

}  // namespace

const RequestWindows requestWindows{[] { addLoadingMask(); }, removeLoadingMask, parseByControlModule, offerRetry,
                                    tellFailure};

void parseByControlModule(const Value& reply) {
    if (!reply) return (void)co::showTipText(LocalizedString("network.error"));
    const Value info = reply["info"];
    const int code = reply["code"].whole();
    // A lost session is told whatever the reply lacks: every further request would fail in silence.
    const bool isLost = code == notLoggedIn || code == loggedInElsewhere;
    // A reply without a code, or without info while the session still holds, ends here without a
    // tip. A lost session goes on with info absent, and takeSessionAndClock then finds nothing to
    // take.
    if (!reply["code"] || (!info && !isLost)) return;
    if (handleCode(code, info)) takeSessionAndClock(info);
}
