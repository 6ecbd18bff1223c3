// The three chests of the tavern. What may come out, and how likely, are the tables that players are shown.

#include "server/requests/Tavern.h"

#include <algorithm>

#include "server/WallClock.h"
#include "server/requests/EventBonuses.h"
#include "server/requests/Families.h"
#include "server/requests/Town.h"

namespace {

// Opens chests: a draw is paid for or free, then a group is drawn by its probability and a thing
// from within that group. Bronze and golden chests go through open, payFor and drawOne, which
// bends chance for a player's first draws; drawTen adds the promise of a hero. The soul chest has
// its own path, with a fixed price and heroes that follow the calendar. The part \"chests\" of the
// player keeps the counts that later draws depend on.
constexpr std::int64_t soulsInChest = 3;
constexpr std::int64_t soulChestResults = 6;
// Of the golden chest.
constexpr const char *heroGroup = "001", *soulGroup = "002";
// So many first golden draws bring heroes or soul stones: nobody's first golden keys shall open on a pair of gloves.
constexpr std::int64_t kindDraws = 3;

// {payTimes, freeTimes, lastFreeTime}; free draws are counted by the day.
Value recordOf(const Call& call, const Chest& chest) {
    const Value kept = call.player.part("chests")[chest.name];
    return Value::table({{"payTimes", kept["payTimes"].integer()},
                         {"freeTimes", call.timesToday(chest.name)},
                         {"lastFreeTime", call.now - secondsSince(kept, "lastFreeTime", call.now)}});
}

// Makes the chest's record on first use. It lies beside the table \"first\" of countDraw, so no
// chest may have that name.
void keep(const Call& call, const Chest& chest, const char* field, std::int64_t value) {
    Value chests = call.player.part("chests");
    if (!chests.has(chest.name)) chests.set(chest.name, Value::table());
    chests[chest.name].set(field, value);
}

bool isFree(const Call& call, const Chest& chest) {
    const Value price = call.tables.row("box_price", chest.price), record = recordOf(call, chest);
    const std::int64_t passed = call.now - record["lastFreeTime"].integer();
    // Both must hold: the wait since the last free draw is over, and the day's free draws are not
    // used up.
    return passed > price["cd"].integer() && record["freeTimes"].integer() < price["dailyFree"].integer();
}

void payFor(Call& call, const Chest& chest, bool ten) {
    // Ten at once are never free, and they leave a free draw untouched. A free draw returns early,
    // so `payTimes` counts paid draws alone.
    if (!ten && isFree(call, chest)) {
        keep(call, chest, "lastFreeTime", call.now);
        call.player.daily().set(chest.name, call.timesToday(chest.name) + 1);
        return;
    }
    const Value price = call.tables.row("box_price", chest.price)["price"];
    double cost = price[ten ? "ten" : "value"].number();
    if (ten && std::string_view(chest.name) == goldenChest.name) cost = welfare(call, "boxDiscount", cost);
    // The cast drops any fraction that a discount leaves: 2599.2 costs 2599.
    call.pay(price["type"].integer() == 0 ? "gold" : "diamond", static_cast<std::int64_t>(cost));
    keep(call, chest, "payTimes", recordOf(call, chest)["payTimes"].integer() + (ten ? 10 : 1));
}

std::string anyGroup(const Call& call, const Chest& chest) {
    const Value groups = call.tables[std::string("box_") + chest.kind + "PreviewGroupSet"];
    double drawn = call.anyOf(100000) / 100000.0;
    std::string last;
    // Takes the probabilities off the drawn number in turn until it falls below zero. With 0.2,
    // 0.5 and 0.3, a draw of 0.6 becomes 0.4, then -0.1, and picks the second group. `last` is set
    // before the test, so if the sum falls a little short of 1, the last group is taken.
    for (const auto& [name, group] : groups.entries()) {
        last = name.substr(std::string_view("group").size());
        if ((drawn -= group["probability"].number()) < 0) break;
    }
    return last;
}

Value give(Call& call, const std::string& id) {
    if (id.starts_with("hero_")) announce(call, "newHero", {id});
    return call.award(id, id.starts_with("soul_") ? soulsInChest : 1);
}

Value drawFromGroup(Call& call, const Chest& chest, const std::string& group) {
    const std::vector<Value> content = call.tables[std::string("box_") + chest.kind + "PreviewGroup" + group].rows();
    return give(call, content[call.anyOf(content.size())]["itemID"].text());
}

// Which draw of this chest it is, counted from 0 and no further than it matters.
std::int64_t countDraw(const Call& call, const Chest& chest) {
    // Counts as well as reads, so it must run once for each draw. It returns 0, 1, 2 and from then
    // on 3.
    Value chests = call.player.part("chests");
    if (!chests.has("first")) chests.set("first", Value::table());
    const std::int64_t earlier = chests["first"][chest.name].integer();
    if (earlier < kindDraws) chests["first"].set(chest.name, earlier + 1);
    return earlier;
}

Value drawOne(Call& call, const Chest& chest) {
    const bool isGolden = std::string_view(chest.name) == goldenChest.name;
    const std::int64_t earlier = countDraw(call, chest);
    // With these heroes the first fights are meant to be won.
    const char* first = isGolden ? "hero_1201" : "hero_1101";
    // A player who already has this hero gets an ordinary draw instead, which still counts as the
    // first.
    if (earlier == 0 && !call.player.heros().has(first)) return give(call, first);
    // Golden draws 0 to 2 are repeated until they hit heroes or souls, so the golden table must
    // give one of these groups a chance, or the loop would not end.
    std::string group = anyGroup(call, chest);
    while (isGolden && earlier < kindDraws && group != heroGroup && group != soulGroup) group = anyGroup(call, chest);
    return drawFromGroup(call, chest, group);
}

// At least one of ten golden draws is a hero.
Value drawTen(Call& call, const Chest& chest) {
    // Nine are drawn first, because the tenth depends on them: if a golden nine held no hero, it
    // comes straight from the hero group. They fill \"0\" to \"8\", which leaves \"9\".
    Value drawn = drawFrom(call, chest, 9);
    const std::vector<Value> things = drawn.rows();
    const bool hasHero =
        std::ranges::any_of(things, [](const Value& thing) { return thing["itemId"].text().starts_with("hero_"); });
    const bool owesHero = std::string_view(chest.name) == goldenChest.name && !hasHero;
    drawn.set("9", owesHero ? drawFromGroup(call, chest, heroGroup) : drawOne(call, chest));
    return drawn;
}

void open(Call& call, const Chest& chest, bool ten) {
    payFor(call, chest, ten);
    call.did("box");
    call.info.set("boxes", ten ? drawTen(call, chest) : drawFrom(call, chest, 1));
    // Read after payFor, so that the reply holds the new counts.
    call.info.set(chest.name, recordOf(call, chest));
    call.noteGuideStep(0);
}

void openBronze(Call& call) { open(call, bronzeChest, false); }
void openTenBronze(Call& call) { open(call, bronzeChest, true); }
void openGolden(Call& call) { open(call, goldenChest, false); }
void openTenGolden(Call& call) { open(call, goldenChest, true); }

// --- the soul chest: a hero of the week and the souls of three others

Value soulHeroes(const Call& call) {
    const std::vector<Value> heroes = call.tables["box_BPreviewGroup001"].rows();
    const auto day = static_cast<std::size_t>(call.tables.gameDay(call.now));
    const auto hero = [&](std::size_t number) { return heroes[number % heroes.size()]["itemID"].text(); };
    Value today = Value::table();
    // Three heroes a day, going round the list, the same for everybody. With 10 heroes, day 7
    // takes rows 1, 2 and 3, and day 8 rows 4, 5 and 6. The week's hero moves on by one row every
    // seven days.
    for (std::size_t i = 0; i < 3; ++i) today.set(std::to_string(i), soulOf(hero(day * 3 + i)));
    return Value::table({{"weekHot", hero(day / 7)}, {"todayHot", today}});
}

void openSoulChest(Call& call) {
    require(call.player.vip("soulBox") != 0, levelTooLow);
    call.pay("diamond", call.tables.row("box_price", "box_C")["price"]["value"].integer());
    call.did("box");
    const Chest chest{"C", "box_C", "soul"};
    const Value heroes = soulHeroes(call);
    const std::vector<Value> others = call.tables["box_CPreviewGroup005"].rows();
    Value drawn = Value::table();
    for (std::int64_t i = 0; i < soulChestResults; ++i) {
        const std::string group = anyGroup(call, chest);
        // Stands for the groups not named below. Group 001 is the week's hero; 002 to 004 are
        // today's souls 0 to 2, so 003 gives soul 1.
        std::string id = others[call.anyOf(others.size())]["itemID"].text();
        if (group == "001") id = heroes["weekHot"].text();
        if (group == "002" || group == "003" || group == "004")
            id = heroes["todayHot"][std::to_string(std::stoi(group) - 2)].text();
        drawn.set(std::to_string(i), give(call, id));
    }
    call.info.set("boxes", drawn);
}

void tellChests(Call& call) {
    call.info.set("bronze", recordOf(call, bronzeChest));
    call.info.set("golden", recordOf(call, goldenChest));
    // Seeing the soul chest and opening it are separate VIP rights.
    if (call.player.vip("soulBoxdisplay") == 1) call.info.set("soul", soulHeroes(call));
}

}  // namespace

// Takes no payment, which is left to the caller, but its draws count among the player's first
// ones.
Value drawFrom(Call& call, const Chest& chest, std::int64_t times) {
    Value drawn = Value::table();
    for (std::int64_t i = 0; i < times; ++i) drawn.set(std::to_string(i), drawOne(call, chest));
    return drawn;
}

Family tavern() {
    return {.requests = {{request::BOX_GETTREASURE, tellChests},
                         {request::BOX_BRONZE_TREASURE, openBronze},
                         {request::BOX_BRONZE_TREASURE_TEN, openTenBronze},
                         {request::BOX_GOLDEN_TREASURE, openGolden},
                         {request::BOX_GOLDEN_TREASURE_TEN, openTenGolden},
                         {request::BOX_SOUL_TREASURE, openSoulChest}},
            .tellState = tellChests};
}
