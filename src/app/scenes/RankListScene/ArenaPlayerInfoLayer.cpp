/*
 * Shows one entry of a ranking in one of four bodies that share a layout. The constructor makes
 * the body of the given card visible and passes the record to the method that fills it. The
 * methods read different fields, so the card has to fit the kind of record that is handed in.
 */
#include "app/scenes/RankListScene/ArenaPlayerInfoLayer.h"

#include "app/ui/Icons.h"
#include "app/ui/Players.h"
#include "app/util/Localizable.h"

namespace {

std::string textOr(const Value& text, std::string_view otherwise) {
    // The second argument is a text key, not the text itself; it is looked up when the value is
    // empty.
    return text.text().empty() ? LocalizedString(otherwise) : text.text();
}

}  // namespace

ArenaPlayerInfoLayer::ArenaPlayerInfoLayer(RankCard card, const Value& info) : Window("ArenaPlayerInfoLayer") {
    closeOnAnyTouch();
    // The enum's value is part of the node's name: RankCard::Guild is 3 and shows "contentLayer3".
    // Renumbering the enum would show the wrong body.
    setShown("contentLayer" + std::to_string(static_cast<int>(card)), true);
    switch (card) {
        case RankCard::Player: showSimple(info); break;
        case RankCard::Arena: showArena(info); break;
        case RankCard::Guild: showGuild(info); break;
        case RankCard::Peak: showPeak(info);
    }
}

void ArenaPlayerInfoLayer::showSimple(const Value& player) {
    showPlayer(*this, player, {"simplehead", "simplelevel", "simplename"});
    const std::string guild = player["leagueName"].text();
    setText("simpleText", guild.empty() ? LocalizedString("ranklist.notEnterAnyGuild")
                                        : LocalizedString("ranklist.fromGuild", guild));
}

void ArenaPlayerInfoLayer::showArena(const Value& player) {
    showPlayer(*this, player, {"areahead", "arealevel", "areaname"});
    // Without a rank in the record the layout's rank is left untouched.
    if (const Value rank = player["lastRank"]) showRank(*this, "arearank", rank, "small_pvp");
    setText("areawin", player["winTimes"].number());
    showTeam(*this, "areaheroPos%d", player["defensive"]);
    setText("areaheroFp", teamPower(player["defensive"]));
    setText("areaguild", textOr(player["leagueName"], "ranklist.notEnterAnyGuild"));
}

void ArenaPlayerInfoLayer::showGuild(const Value& guild) {
    put("guildhead", createGuildItemIcon(guild["icon"].text()));
    setText("guildname", guild["name"].text());
    setText("guildrank", guild["currentRank"].number());
    setText("guildleadername", guild["presidentId"].text());
    setText("guildcount", guild["memberCount"].number());
    setText("guildlabel", textOr(guild["notice"], "ranklist.guildNoticeIsNull"));
}

void ArenaPlayerInfoLayer::showPeak(const Value& player) {
    showPlayer(*this, player, {"peakHead", "peakLevel", "peakName"});
    if (const Value rank = player["lastRank"]) showRank(*this, "peakRank", rank);
    setText("peakWin", player["winTimes"].number());
    // Teams count from 1, and "%d" is left for showTeam() to fill with the place in the team: the
    // second team goes to "heroIcon2_%d".
    int number = 0;
    for (const Value& team : player["defensive"].rows())
        showTeam(*this, "heroIcon" + std::to_string(++number) + "_%d", team);
    const std::string guild = player["leagueName"].text();
    setText("peakGuildName", guild);
    // Exactly one of the two is shown: the guild's name, or the note that there is none.
    setShown("peakGuildName", !guild.empty());
    setShown("peakNoJoinGuild", guild.empty());
}
