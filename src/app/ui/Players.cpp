/*
 * Fills the common nodes of a panel from a player's, a guild's or a team's data. Each function
 * writes by name through Panel, which passes over what a layout lacks, so the same calls serve
 * rows, cards and fights. Nodes that do not apply are hidden or reset, which matters when a panel
 * is filled again with other data.
 */
#include "app/ui/Players.h"

#include "app/data/HeroData.h"
#include "app/data/PlayerData.h"
#include "app/ui/Icons.h"

namespace {

Icon iconOf(const Value& hero) {
    // Prefers "heroId" where the record has one, and falls back to "id".
    const Value id = hero.has("heroId") ? hero["heroId"] : hero["id"];
    const int level = hero["level"].whole(levelOf(hero));
    return createHeroIcon(id.text(), starOf(hero), rankOf(hero), level);
}

}  // namespace

void showPlayer(Panel& panel, const Value& player, const PlayerNodes& nodes) {
    panel.put(nodes.headIcon, createHeadIcon(player["headIcon"].text(), player["headFrame"].text()));
    panel.setText(nodes.level, player["level"].whole(1));
    panel.setText(nodes.name, player["name"].text());
}

void showVip(Panel& panel, const Value& player) {
    // The level worked out from the score stands in for a record without "vipLevel".
    const int level = player["vipLevel"].whole(playerData->getVipLevel(player["vipScore"].number()));
    panel.setText("vipLabel", level);
    for (const char* node : {"vipsprite", "vipLabel"}) panel.setShown(node, level > 0);
}

void showRank(Panel& panel, std::string_view place, const Value& rank, std::string_view digits) {
    // put gives null for a layout without the place; the anchor is set only on a number that was
    // really placed.
    if (Node* number = panel.put(place, createNumberText(rank.text(), digits))) number->setAnchor({0.5f, 0.5f});
}

void showGuildName(Panel& panel, std::string_view name) {
    panel.setText("guildName", name);
    for (const char* node : {"fromGuild", "guildName"}) panel.setShown(node, !name.empty());
    panel.setShown("noJoinGuild", name.empty());
}

void showTeam(Panel& panel, std::string_view places, const Value& team) {
    constexpr std::size_t largest = 5;
    const std::vector<Value> heroes = team.rows();
    for (std::size_t i = 0; i < largest; ++i) {
        // `places` is a pattern and its numbers start at 1: for a team of three, places 1 to 3 get
        // icons, while 4 and 5 are cleared of what an earlier team left there. Heroes after the
        // fifth are not shown.
        const std::string place = formatText(places, i + 1);
        if (i < heroes.size())
            panel.put(place, iconOf(heroes[i]));
        else
            panel.clear(place);
    }
}

double teamPower(const Value& team) {
    double power = 0;
    // Counts every hero in the data, also those beyond the five that showTeam has places for.
    for (const Value& hero : team.rows()) power += getHeroFP(hero);
    return power;
}
