// The crusade: fifteen line-ups of others, each a little stronger, fought one after the other by heroes who keep their
// wounds. The record "crusade" of a player holds his way: {stage, stages {"1"..: as clients see them}, heroes {id:
// {hp, mp, times}}, hired {id, name, heroInfo}}.

#include <algorithm>

#include "server/Cards.h"
#include "server/Fights.h"
#include "server/requests/EventBonuses.h"
#include "server/requests/Families.h"
#include "server/requests/Mercenaries.h"

namespace {

constexpr const char* mode = "crusade";
constexpr std::int64_t lastStage = 15, stagesInView = 3, newStartsADay = 1;

enum Status { Unbeaten, Beaten, BoxOpened };

bool hasFallen(const Value& fighter) { return fighter["hp"] && fighter["hp"].number() <= 0; }

// Those who stand on the way, the weakest first.
std::vector<Ranked> chooseDefenders(const Call& call) {
    const Rankings& rankings = call.game.rankings;
    const std::string own = call.player.id();
    const double power = static_cast<double>(rankings.find("topFive", own).score);
    std::vector<Ranked> chosen;
    for (std::int64_t stage = 1; stage <= lastStage; ++stage) {
        const double wanted = power * call.tables.row("expedition_stage", stage)["power"].number();
        for (const Ranked& one : rankings.near("topFive", static_cast<std::int64_t>(wanted), lastStage + 1)) {
            if (one.id == own || std::ranges::find(chosen, one.id, &Ranked::id) != chosen.end()) continue;
            chosen.push_back(one);
            break;
        }
    }
    std::ranges::stable_sort(chosen, {}, &Ranked::score);
    return chosen;
}

void setOut(const Call& call, Value way) {
    way.clear();
    Value stages = Value::table();
    for (const Ranked& defender : chooseDefenders(call)) {
        const std::string number = std::to_string(stages.size() + 1);
        const Value row = call.tables.row("expedition_stage", number);
        Value stage = personOf(call.game, defender.id);
        stage.set("status", Unbeaten);
        stage.set("box", Value::table({{"gold", row["gold"].integer() * call.player.level()}}));
        stage.set("defensive", defendersOf(call.game, defender.id, "arena").copy());
        stages.set(number, stage);
    }
    way.set("stage", 1);
    way.set("stages", stages);
    way.set("heroes", Value::table());
}

Value wayOf(const Call& call) {
    require(call.player.hasOpened("flamingBattle"), levelTooLow);
    Value way = call.game.documents.open(mode, call.player.id());
    if (!way["stage"]) setOut(call, way);
    return way;
}

// The rest is asked for on the way itself. New starts come with the day, wherever the player is.
void tellCoinsAndStarts(Call& call) {
    if (!call.info["tower"]) call.info.set("tower", Value::table());
    call.info["tower"].set("goldTOR", call.player.amount("goldTOR"));
    call.info["tower"].set("resetTimes", newStartsADay - call.timesToday(mode));
}

void tellWay(Call& call, const Value& way) {
    tellCoinsAndStarts(call);
    Value told = call.info["tower"], stages = Value::table();
    // What lies further ahead is under fog.
    const std::int64_t inView = (way["stage"].integer() + stagesInView - 1) / stagesInView * stagesInView;
    for (std::int64_t stage = 1; stage <= inView; ++stage) {
        const std::string number = std::to_string(stage);
        if (const Value record = way["stages"][number]) stages.set(number, record);
    }
    told.set("towerRecord", stages);
    told.set("curstage", way["stage"]);
    told.set("heroState", way["heroes"]);
    // Clients keep a mercenary until they hear of none.
    told.set("employ", way["hired"] ? way["hired"] : Value(""));
}

void tell(Call& call) { tellWay(call, wayOf(call)); }

// The stage that a request names, if it is the present one and in this state.
Value presentStage(const Call& call, const Value& way, Status status) {
    require(way["stage"].integer() == call.count(0), unknownThing);
    const Value stage = way["stages"][call.text(0)];
    require(stage["status"].integer() == status, unknownThing);
    return stage;
}

// --- fights

// One for the whole way: he is paid once and keeps his wounds, too.
Value mercenaryFor(Call& call, Value way) {
    const Value wanted = call.parameter(2);
    if (!wanted["heroId"]) return {};
    if (const Value hired = way["hired"]) {
        require(hired["id"].sameId(wanted["playerId"]) && hired["heroInfo"]["heroId"].sameId(wanted["heroId"]),
                mercenaryGone);
        require(!hasFallen(hired["heroInfo"]), heroFallen);
        return hired["heroInfo"];
    }
    const Value lender = personOf(call.game, Call::asText(wanted["playerId"]));
    const Value hero = hire(call, 2, mode).copy();
    way.set("hired", Value::table({{"id", lender["id"]}, {"name", lender["name"]}, {"heroInfo", hero}}));
    return hero;
}

void begin(Call& call) {
    Value way = wayOf(call);
    presentStage(call, way, Unbeaten);
    const std::vector<Value> team = ownTeam(call, 1);
    require(!team.empty(), badLineUp);
    Value ids = Value::list();
    for (const Value& hero : team) {
        require(call.player.heroLevel(hero) >= call.tables["expedition_else"]["playLv"].integer(), levelTooLow);
        require(!hasFallen(way["heroes"][hero["heroId"].text()]), heroFallen);
        ids.append(hero["heroId"]);
    }
    const Value hired = mercenaryFor(call, way);
    if (hired) call.info.set("hireHero", hired);
    call.player.part("fight").set(
        mode, Value::table({{"stage", way["stage"]}, {"heroes", ids}, {"isHiredThere", hired.present()}}));
    tellWay(call, way);
}

// How a fighter came out of a fight; who was not there is as before.
void keepWounds(Value fighter, const Value& reported) {
    if (!reported.isTable()) return;
    fighter.set("hp", std::max(0.0, reported["hp"].number()));
    fighter.set("mp", std::max(0.0, reported["mp"].number()));
    fighter.set("times", reported["times"].number());
}

void end(Call& call) {
    Value way = wayOf(call);
    Value stage = presentStage(call, way, Unbeaten);
    const Value fight = call.player.part("fight")[mode];
    require(fight["stage"].sameId(way["stage"]), unknownThing);
    call.player.part("fight").erase(mode);

    for (const Value& id : fight["heroes"].rows()) {
        Value heroes = way["heroes"];
        if (!heroes[id.text()]) heroes.set(id.text(), Value::table());
        keepWounds(heroes[id.text()], call.parameter(2)[id.text()]);
        call.tellHero(call.ownHero(id.text()));
    }
    if (fight["isHiredThere"].flag()) keepWounds(way["hired"]["heroInfo"], call.parameter(4));
    const std::vector<Value> defenders = stage["defensive"].rows();
    for (const Value& defender : defenders) keepWounds(defender, call.parameter(3)[defender["heroId"].text()]);
    // When time runs out nobody is left on either side: the way is free, at that price.
    if (call.parameter(1).sameId(0) || std::ranges::all_of(defenders, hasFallen)) {
        stage.set("status", Beaten);
        call.did(mode);
    }
    tellWay(call, way);
}

// --- boxes

void openBox(Call& call) {
    Value way = wayOf(call), stage = presentStage(call, way, Beaten);
    const Value row = call.tables.row("expedition_stage", call.text(0));
    const auto things = row["things"].entries();
    Value award = Value::table();
    const auto put = [&](const std::string& id, std::int64_t amount) {
        award.set(std::to_string(award.size()), call.award(id, amount * timesDropped(call, "tower", id)));
    };
    put("gold", stage["box"]["gold"].integer());
    put("goldTOR", row["goldTOR"].integer());
    if (!things.empty()) {
        const auto& [id, amount] = things[call.anyOf(things.size())];
        put(id, amount.integer());
    }
    stage.set("status", BoxOpened);
    way.set("stage", std::min(way["stage"].integer() + 1, static_cast<std::int64_t>(way["stages"].size())));
    tellWay(call, way);
    call.info["tower"].set("boxAward", award);
}

void startAnew(Call& call) {
    Value way = wayOf(call);
    call.onceMoreToday(mode, newStartsADay, newStartsUsedUp);
    call.player.part("fight").erase(mode);
    setOut(call, way);
    tellWay(call, way);
}

}  // namespace

Family crusade() {
    return {.requests = {{request::TOWER_GET_MAININFO, tell},
                         {request::TOWER_GET_ONESTAGE, tell},
                         {request::TOWER_FIGHT_BEGIN, begin},
                         {request::TOWER_FIGHT_RESULT, end},
                         {request::TOWER_OPEN_BOX, openBox},
                         {request::TOWER_RESET_TOWER, startAnew}},
            .tellState = tellCoinsAndStarts};
}
