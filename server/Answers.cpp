#include "server/Answers.h"

#include <cstdlib>

#include "core/Json.h"
#include "server/Call.h"
#include "server/requests/Families.h"

namespace {

// At least, and until the player is granted something else.
constexpr std::int64_t keptFor = 3600;

Value answerOf(const Call& call, const std::string& number) {
    return call.game.documents.open("answer", call.player.id() + " " + number);
}

// The client may have heard of the new amounts already, from a synchronisation. What it shows rising with this answer
// begins where it was.
void tellAmountsBefore(Call& call) {
    const Value pay = call.info["pay"], gain = call.info["gain"];
    Value player = call.wholeProfile(), items = Value::table();
    for (const Value& changes : {pay, gain}) {
        for (const auto& [id, amount] : changes.entries())
            if (amount.isNumber()) player.set(id, call.player.amount(id) + pay[id].integer() - gain[id].integer());
        for (const auto& [id, amount] : changes["items"].entries())
            items.set(id, call.player.amount(id) + pay["items"][id].integer() - gain["items"][id].integer());
    }
    call.info.set("player", player);
    if (!items.empty()) call.info.set("items", items);
}

// Clients count much more than amounts, each in a way of its own. What they hear last is how everything stands.
void tellStateAfter(Call& call) {
    Call now(call.game, Value(), call.now);
    now.player = call.player;
    tellState(now);
    call.info.set("state", now.info);
}

}  // namespace

bool answerAgain(Call& call, const std::string& number) {
    const Value earlier = answerOf(call, number);
    if (earlier.empty()) return false;
    call.info = earlier["info"].copy();
    tellAmountsBefore(call);
    tellStateAfter(call);
    return true;
}

void keepAnswer(const Call& call, const std::string& number) {
    Value kept = call.game.documents.open("answers", call.player.id());
    for (const auto& [old, time] : kept.entries()) {
        if (std::abs(call.now - time.integer()) < keptFor) break;
        answerOf(call, old).clear();
        kept.erase(old);
    }
    kept.set(number, call.now);
    answerOf(call, number).set("info", call.info.copy());
}
