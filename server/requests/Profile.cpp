// The player's name and looks, what diamonds buy at any time, gift codes and push switches.

#include "server/requests/Profile.h"

#include <algorithm>
#include <array>

#include "core/Utf8.h"
#include "server/WallClock.h"
#include "server/requests/Arena.h"
#include "server/requests/Chat.h"
#include "server/requests/EventBonuses.h"
#include "server/requests/Families.h"
#include "server/requests/Guild.h"
#include "server/requests/Mail.h"
#include "server/requests/PeakArena.h"
#include "server/requests/Raid.h"

namespace {

// In Latin letters; Chinese ones take the room of two.
constexpr std::size_t longestName = 14;
// The most that one answer offers; it may hold fewer.
constexpr std::size_t proposedNames = 20;
// The rankLevel a hero needs before his portrait may be worn.
constexpr std::int64_t rankForPortrait = 7;

// Goes by the table, not by what is stored: a kind the player has not chosen shows its default,
// and a stored kind that has left the table is not told.
void tellPushSwitches(Call& call) {
    const Value chosen = call.player.part("push");
    Value switches = Value::table();
    for (const Value& kind : call.tables["push_config"].rows()) {
        const std::string id = kind["nameId"].text();
        switches.set(id, chosen.has(id) ? chosen[id] : kind["defaultstate"]);
    }
    call.info.set("system", switches);
}

// The family's share of the full state. Unlike synchronize it also tells items, heroes and
// switches.
void tellProfileState(Call& call) {
    call.info.set("player", call.wholeProfile());
    call.info.set("items", call.player.part("items"));
    call.info.set("heros", call.player.heros());
    tellPushSwitches(call);
}

// Every 40 seconds: what may have changed without the player.
void synchronize(Call& call) {
    call.info.set("player", call.wholeProfile());
    tellMails(call);
    tellNewMessages(call);
    tellGuildNews(call);
    tellRaidNews(call);
    tellAttacks(call);
    tellPeakAttacks(call);
}

// --- names

// Nobody may pass for the staff.
bool isForbidden(const std::string& name) {
    // In lower case, as they are compared with the lowered name, and found anywhere in it:
    // "MySupport1" is refused, too.
    static constexpr std::array forbidden{"admin", "moderator", "official", "support", "system"};
    const std::string plain = lowered(name);
    return std::any_of(forbidden.begin(), forbidden.end(),
                       [&](const char* word) { return plain.find(word) != std::string::npos; });
}

// All checks come before the first change, so a refused name leaves profile and name records as
// they were.
void rename(Call& call) {
    const std::string name = visibleText(call.text(0));
    // The record is found by the lowered name. A player who only changes capitals therefore meets
    // his own record, which the test for a taken name lets pass.
    Value profile = call.player.profile(), owner = ownerOf(call.game, name);
    require(!name.empty(), nameEmpty);
    require(countColumns(name) <= longestName, nameTooLong);
    require(!isForbidden(name), nameForbidden);
    require(!owner.has("player") || owner["player"].sameId(call.player.id()), nameTaken);
    // Who only looked at the dialog still has a free change.
    if (name == profile["name"].text()) return call.tellProfile({"name"});
    // Absent until the player has replaced one name by another, so that change skips both wait and
    // price. The rule's time is in hours: 24 keeps the next change back for 86400 seconds.
    if (profile.has("renameLastTime")) {
        const Value rule = call.tables["NameConfig_diamond"];
        require(secondsSince(profile, "renameLastTime", call.now) >= rule["time"]["num"].integer() * 3600,
                renamedLately);
        call.pay("diamond", rule["diamond"]["num"].integer());
    }
    // The tutorial proposes the first name and lets nobody type: the first one of the player's own is free.
    if (!profile["name"].text().empty()) profile.set("renameLastTime", call.now);
    // The old name must be given up before the new one is claimed. If only capitals differ, both
    // are the same record, and clearing it afterwards would wipe out the new claim. The profile
    // must still hold the old name here.
    ownerOf(call.game, profile["name"].text()).clear();
    owner.set("player", call.player.id());
    profile.set("name", name);
    call.noteGuideStep(1);
    call.tellProfile({"name"});
}

// Proposing reserves nothing; rename looks again whether the name is still free.
void proposeNames(Call& call) {
    const std::vector<Value> first = call.tables["NameConfig_firstName"].rows();
    const std::vector<Value> second = call.tables["NameConfig_secondName"].rows();
    Value names = Value::table();
    // The bound on tries ends the search when the tables hold few names that are short enough and
    // free.
    for (int tries = 0; tries < 200 && names.size() < proposedNames; ++tries) {
        const std::string name = first[call.anyOf(first.size())]["firstName"].text() +
                                 second[call.anyOf(second.size())]["secondName"].text();
        if (countColumns(name) <= longestName && ownerOf(call.game, name).empty())
            names.set(std::to_string(names.size()), name);
    }
    call.info.set("randomName", names);
}

// --- looks

void changePortrait(Call& call) {
    // The icon is either one of the common heads, open to everybody, or the id of a hero whom the
    // player owns and has raised far enough.
    const std::string icon = call.text(0);
    const std::vector<Value> common = call.tables["playerHead_default"].rows();
    const bool isCommon =
        std::any_of(common.begin(), common.end(), [&](const Value& row) { return row["head"].sameId(icon); });
    if (!isCommon) {
        const Value hero = call.player.heros()[icon];
        require(hero.present(), noSuchPortrait);
        require(hero["rankLevel"].integer() >= rankForPortrait, heroRankTooLowForPortrait);
    }
    call.player.profile().set("headIcon", icon);
    call.tellProfile({"headIcon"});
}

void changeFrame(Call& call) {
    const std::string frame = call.text(0);
    const std::vector<Value> frames = call.tables["playerk_rank"].rows();
    const auto row =
        std::find_if(frames.begin(), frames.end(), [&](const Value& row) { return row["playerk"].sameId(frame); });
    require(row != frames.end(), noSuchPortrait);
    const Value condition = (*row)["unlockCondition"];
    // The best rank is the smallest number. Where a frame asks for 100, a best rank of 80 will do,
    // but 150 will not, nor will having no rank at all.
    const Value bestRank = call.player.profile()["headFramePVP"];
    require(call.player.vipLevel() >= condition["vip"].integer(), levelTooLow);
    require(!condition["pvp"] || (bestRank && bestRank.integer() <= condition["pvp"].integer()), levelTooLow);
    call.player.profile().set("headFrame", frame);
    call.tellProfile({"headFrame"});
}

// --- purchases

double luckyMultiple(const Call& call) {
    double chance = 0;
    // One draw from 0 to 0.9999 is held against the growing sum of chances. With chances of 0.1
    // and 0.2, a draw of 0.25 passes the first row and takes the second, as 0.25 < 0.3. A draw
    // beyond the whole sum leaves the gold as it is.
    const double drawn = call.anyOf(10000) / 10000.0;
    for (const Value& row : call.tables["getMoney_criMoney"].rows()) {
        if (drawn < (chance += row["chance"].number())) return row["multiple"].number();
    }
    return 1;
}

// The number of the purchase within the day chooses the row and so the price.
Value buyGoldOnce(Call& call) {
    const std::int64_t number =
        call.onceMoreToday("addGoldWithDiamond", call.player.vip("buyMoney"),
                           call.player.hasTopVip() ? goldPurchasesUsedUpAtTopVip : goldPurchasesUsedUp);
    const Value row = call.tables.row("getMoney_getMoney", number);
    const double multiple = luckyMultiple(call);
    // The column is named by the player's level. Luck multiplies the gold, not the price, and the
    // fraction goes last: 1235 * 1.5 gives 1852.
    const auto gold = static_cast<std::int64_t>(row[std::to_string(call.player.level())].number() * multiple);
    call.pay("diamond", row["price"].integer());
    call.gain("gold", gold);
    call.did("money");
    return Value::table({{"price", row["price"]}, {"crimoney", gold}, {"criMu", multiple}});
}

// One purchase, or the rest of the present stage as far as limit and diamonds reach.
void buyGold(Call& call) {
    const std::int64_t before = call.timesToday("addGoldWithDiamond");
    std::int64_t last = before + 1;
    if (call.parameter(0).integer() == 1) {
        std::int64_t end = 0;
        // Finds the end of the stage that the next purchase belongs to. With stages of 5 and 10
        // and 7 purchases made, the sums are 5 and 15, so the end is 15.
        for (const Value& stage : call.tables["getMoney_longUse"].rows()) {
            if ((end += stage["amount"].integer()) > before) break;
        }
        // Never fewer than one purchase: the inner max keeps the upper bound from falling below
        // the lower one, which std::clamp requires. An end of 15 with a limit of 12 gives 12; past
        // the last stage just one purchase is left.
        last = std::clamp(end, last, std::max(call.player.vip("buyMoney"), last));
    }
    // The first purchase is tried without a look at the diamonds, so its refusal reaches the
    // player.
    Value purchases = Value::table({{"0", buyGoldOnce(call)}});
    for (std::int64_t number = before + 2; number <= last; ++number) {
        const Value price = call.tables.row("getMoney_getMoney", number)["price"];
        // Later purchases look first, so that running out ends the series and keeps what has been
        // bought.
        if (call.player.amount("diamond") < price.integer()) break;
        purchases.set(std::to_string(purchases.size()), buyGoldOnce(call));
    }
    call.info.set("getmoney", purchases);
}

void buyStamina(Call& call) {
    // Tested before the gain only, so a purchase may lift the stamina above the ceiling.
    require(call.player.amount("strength") <= staminaCeiling, staminaFull);
    const std::int64_t number =
        call.onceMoreToday("addStrengthWithDiamond", call.player.vip("physicalBuy"),
                           call.player.hasTopVip() ? staminaPurchasesUsedUpAtTopVip : staminaPurchasesUsedUp);
    const Value row = call.tables.row("buyEnergy_config", number);
    // The fraction of a reduced price is dropped: 25 at a factor of 0.5 costs 12.
    call.pay("diamond", static_cast<std::int64_t>(row["diamond"].number() * welfare(call, "buyStrengthHalf")));
    call.gain("strength", row["number"].integer());
    call.did("stamina");
    call.info.set("getstrength", 1);
}

void buySkillPoints(Call& call) {
    // A 0 in this column means that the player's VIP level cannot buy skill points at all.
    require(call.player.vip("buySkill") != 0, levelTooLow);
    require(call.player.amount("skillPoint") < call.player.vip("skillPoint"), skillPointsFull);
    // The table itself sets the daily limit: as many purchases as it has rows.
    const auto most = static_cast<std::int64_t>(call.tables["skillConfig_skillPoint"].size());
    const std::int64_t number = call.onceMoreToday("addSkillPointWithDiamond", most, skillPointPurchasesUsedUp);
    const Value row = call.tables.row("skillConfig_skillPoint", number);
    // Type 1 is paid in diamonds, every other type in gold.
    call.pay(row["price"]["type"].integer() == 1 ? "diamond" : "gold", row["price"]["value"].integer());
    call.gain("skillPoint", row["skillpoint"].integer());
    call.tellProfile({"addSkillPointWithDiamond"});
}

// --- gift codes and push switches

void useGiftCode(Call& call) {
    // The keys of giftCodes have to be in lower case, or no input can match them.
    const std::string code = lowered(visibleText(call.text(0)));
    const Value gifts = call.game.giftCodes[code];
    require(gifts.present(), unknownGiftCode);
    // Kept under the lowered code, so other capitals do not bring the gifts a second time.
    Value used = call.player.part("giftCodes");
    require(!used.has(code), giftCodeUsed);
    used.set(code, call.now);
    Value shown = Value::table();
    for (const auto& [id, amount] : gifts.entries()) {
        call.gain(id, amount.integer());
        shown.set(std::to_string(shown.size()), Value::table({{"itemId", id}, {"itemAmount", amount}}));
    }
    call.info.set("cdkey", shown);
}

// Kinds that the request leaves out keep their earlier choice, and names that the table lacks are
// not stored. The answer lists all switches again.
void switchPush(Call& call) {
    const Value wanted = call.parameter(0);
    Value chosen = call.player.part("push");
    for (const Value& kind : call.tables["push_config"].rows()) {
        const std::string id = kind["nameId"].text();
        if (wanted.has(id)) chosen.set(id, wanted[id].flag() ? 1 : 0);
    }
    tellPushSwitches(call);
}

}  // namespace

// Changes A to Z only. The bytes of other UTF-8 characters stay as they are, so names that differ
// in the case of an accented letter remain different names.
std::string lowered(std::string text) {
    std::transform(text.begin(), text.end(), text.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? c + 32 : c; });
    return text;
}

Value ownerOf(Game& game, const std::string& name) { return game.documents.open("name", lowered(name)); }

Family profile() {
    // The first request goes to the function tellState, not to this family's tellProfileState,
    // which is handed over separately below.
    return {.requests = {{request::PLAYER_FLUSHDATA, tellState},
                         {request::PLAYER_SYNC_DATA, synchronize},
                         {request::PLAYER_CHANGE_NAME, rename},
                         {request::GET_RANDOM_NAME, proposeNames},
                         {request::PLAYER_CHANGE_HEAD_ICON, changePortrait},
                         {request::PLAYER_CHANGE_HEAD_FRAME, changeFrame},
                         {request::GET_GOLD_WITH_DIAMOND, buyGold},
                         {request::GET_STRENGTH_WITH_DIAMOND, buyStamina},
                         {request::GET_SKILL_POINT, buySkillPoints},
                         {request::CDKEY_USE_CDKEY, useGiftCode},
                         {request::PUSH_SWITCH, switchPush}},
            .tellState = tellProfileState};
}
