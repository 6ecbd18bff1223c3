// What the hub asks for by itself: news of what others have done.

#include "server/requests/Town.h"

#include "server/requests/Families.h"

namespace {

// Keeps the latest announcements in one list for the whole town. Other requests add to it through
// announce, and tellNews hands it out, oldest first, under the keys \"0\", \"1\" and so on.
constexpr std::size_t keptNews = 10;

void tellNews(Call& call) {
    Value told = Value::table();
    call.game.documents.look("town", "news")["list"].eachItem(
        [&](const Value& news) { told.set(std::to_string(told.size()), news); });
    call.info.set("internalShare", told);
}

}  // namespace

void announce(Call& call, const char* action, std::initializer_list<Value> what) {
    const Value profile = call.player.profile();
    // A player who has no name yet is not announced.
    if (profile["name"].text().empty()) return;
    Value parameters = Value::table({{"1", profile["headIcon"]},
                                     {"2", profile["headFrame"]},
                                     {"3", call.player.vipLevel()},
                                     {"4", profile["name"]}});
    // Numbering goes on after the four about the player, so a new hero's id becomes \"5\".
    for (const Value& value : what) parameters.set(std::to_string(parameters.size() + 1), value);
    Value town = call.game.documents.open("town", "news");
    if (!town.has("list")) town.set("list", Value::list());
    Value news = town["list"];
    news.append(Value::table({{"action", action}, {"params", parameters}}));
    // One comes in at a time, so dropping the single oldest keeps the list at ten.
    if (news.size() > keptNews) news.removeAt(0);
}

Family town() { return {.requests = {{request::INNERSHARE_REFRESH, tellNews}}}; }
