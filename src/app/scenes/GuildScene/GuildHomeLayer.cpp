/*
 * Offers three ways into a guild, one on each tab: joining one from a list, founding one, or
 * finding one by its number. showPage() clears the page and builds that of the selected tab.
 * join() checks level and room and leads to apply(), at once or after a question. Founding a
 * guild, or being let in at once, ends in enterGuild(), which puts the guild's window in place of
 * this one. tapped_ carries the chosen guild from join() to apply(), and pending_ remembers the
 * one that was applied for.
 */
#include "app/scenes/GuildScene/GuildHomeLayer.h"

#include "app/data/ConfigureStorage.h"
#include "app/data/GuildData.h"
#include "app/data/PlayerData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/GuildScene/GuildApplyAnotherLayer.h"
#include "app/scenes/GuildScene/GuildChangeHeadLayer.h"
#include "app/scenes/GuildScene/GuildLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

// Stands for the emblem of a new guild until the player chooses another; the search sends it along
// too.
constexpr const char* firstIcon = "equip_1002";
constexpr std::size_t numberLength = 5;
constexpr Color tooDear{255, 0, 0}, chosen{255, 207, 13}, pale{255, 255, 209};

// By who may join: anybody, on application, nobody.
constexpr const char* joinTexts[] = {"guild.immediateJoin", "guild.applyJoin", "guild.cannotJoin"};

}  // namespace

GuildHomeLayer::GuildHomeLayer(Value guilds, bool showGuide) : Window("GuildHomeLayer"), guilds_(std::move(guilds)) {
    std::vector<Button*> tabs;
    for (const char* tab : {"addGuildItem", "createGuildItem", "findGuildItem"}) tabs.push_back(owner.get<Button>(tab));
    tabs_.emplace(
        tabs, TabLook{"guild_tab_button.png", "guild_tab_button_selected.png", pale, chosen},
        [this](Button*) { showPage(); }, tabs.front());
    // An application may be granted while the player waits here. What he has just asked for answers for itself.
    observe(NOTI_LEAGUE_PLAYER, [this] {
        // Put off, so that the callback of a request that brought this notice can run first and
        // open the guild itself.
        after(0, [this] {
            if (!guildData->hasGuild()) return;
            remove();
            // Who is in it was not told yet.
            openScreen(Screen::Guild);
        });
    });
    if (showGuide) after(0.1, [] { GuideHelper::introduce("guide.tip42"); });
}

void GuildHomeLayer::showPage() {
    // The first tab is chosen before there is a controller.
    const std::string tab = tabs_ ? tabs_->selected()->name() : "addGuildItem";
    // The cell of the old tab goes, and with it what was typed there. A chosen emblem is kept in
    // icon_ and shown again when the player comes back to founding.
    owner.node("page")->removeAllChildren();
    setShown("tableViewRect", tab == "addGuildItem");
    if (tab == "createGuildItem") return showFounding();
    if (tab == "findGuildItem") return showSearch();
    showGuilds();
}

// --- guilds to join

void GuildHomeLayer::showGuilds() {
    // The guilds are read by the keys "0", "1" and so on, so these must run without a gap.
    showCells(
        owner.node("tableViewRect"), "GuildOfAddTableViewCell", [this] { return static_cast<int>(guilds_.size()); },
        [this](int index, Panel& row) { fill(guilds_[std::to_string(index)], row); });
}

// Fills the rows of the list and the result of the search alike, so that joining takes the same
// path from both.
void GuildHomeLayer::fill(const Value& guild, Panel& row) {
    if (guild["icon"]) row.put("Icon", createGuildItemIcon(guild["icon"].text()));
    row.setText("name", guild["name"].text());
    row.setText("despLabel", guild["notice"].text());
    row.setText("levelLabel", guild["levelForJoin"].number());
    row.setText("numLabel", LocalizedString("guild.memberCount", guild["memberCount"].whole()));
    // The cast turns a negative number into a huge one, so the single comparison below guards both
    // ends of joinTexts. With a type outside 0 to 2 the button keeps the text it has.
    const auto type = static_cast<std::size_t>(guild["typeForJoin"].whole());
    if (type < std::size(joinTexts)) row.setText("joinItem", LocalizedString(joinTexts[type]));
    row.onTap("joinItem", [this, guild] { join(guild); });
}

void GuildHomeLayer::join(const Value& guild) {
    if (playerData->getLevel() < guild["levelForJoin"].whole())
        return (void)co::showTipText(LocalizedString("guild.levelSmaller"));
    // A guild that tells no member count is treated like a full one.
    if (!guild["memberCount"] || guild["memberCount"].whole() >= getMaxMemberAmount())
        return (void)co::showTipText(LocalizedString("guild.memberAmount"));
    // Kept in a member because apply() may run much later, when the question is answered. An older
    // question is closed first, since its yes would now apply to the guild tapped last.
    tapped_ = guild["id"].text();
    if (question_) question_->remove();
    // With nothing pending the application goes out at once. With guild 12 pending, a tap on 12
    // only says so, while a tap on 15 asks first whether the new application shall replace the
    // old.
    if (pending_.empty()) return apply();
    if (pending_ == tapped_)
        question_ = co::newTipDialog(LocalizedString("guild.hadApplyJoinGuild"));
    else
        question_ = add<GuildApplyAnotherLayer>([this] { apply(); });
}

void GuildHomeLayer::apply() {
    dispatcher.doAction(request::GUILD_APPLY_FORJOIN_LEAGUE, Value::table({{"0", tapped_}}),
                        bind([this](const Value& reply) {
                            // A guild in the reply means that the player is a member already.
                            // Otherwise the application has to wait, and its guild becomes the
                            // pending one.
                            if (reply["info"]["league"]) return enterGuild();
                            co::showDoneText(LocalizedString("guild.applyWait"));
                            pending_ = tapped_;
                        }));
}

void GuildHomeLayer::enterGuild() {
    remove();
    openWindow<GuildLayer>();
}

// --- a guild of one's own

void GuildHomeLayer::showFounding() {
    page_ = addCell(*owner.node("page"), "GuildOfCreateTableViewCell");
    // Without a cost in the configuration the label stays as the layout has it. At a cost of 200
    // the price is red for a player with 199 diamonds, but not for one with 200.
    if (const Value cost = config("guild_else")["guildBuild"]["diamond"]) {
        page_->setText("costLabel", cost.number());
        page_->setColor("costLabel", playerData->getDiamond() < cost.number() ? tooDear : Color());
    }
    page_->put("itemIcon", createGuildItemIcon(icon_.empty() ? firstIcon : icon_));
    page_->onTap("reviseItem",
                 [this] { add<GuildChangeHeadLayer>([this](const std::string& icon) { chooseIcon(icon); }); });
    page_->onTap(
        "createItem", [this] { found(page_->owner.get<EditBox>("inputBg")->text()); }, 1);
}

void GuildHomeLayer::chooseIcon(const std::string& icon) {
    icon_ = icon;
    // Another finger may have turned the page while the emblems were shown.
    if (page_) page_->put("itemIcon", createGuildItemIcon(icon_));
}

void GuildHomeLayer::found(const std::string& name) {
    if (name.empty()) return (void)co::showTipText(LocalizedString("guild.getNameTip"));
    dispatcher.doAction(request::GUILD_CREATE_LEAGUE, {name, icon_.empty() ? firstIcon : icon_}, bind([this] {
                            playEffect(AudioFileTable::common_coin_change);
                            co::showDoneText(LocalizedString("guild.creteNameSucc"));
                            enterGuild();
                        }));
}

// --- by its number

void GuildHomeLayer::showSearch() {
    page_ = addCell(*owner.node("page"), "GuildOfFindTableViewCell");
    page_->onTap("findItem", [this] { find(page_->owner.get<EditBox>("inputBg")->text()); });
}

void GuildHomeLayer::find(const std::string& number) {
    // Only the length is checked here: "1234" is turned away, "12345" goes to the server.
    if (number.size() != numberLength) return (void)co::showTipText(LocalizedString("guild.inputCorrectID"));
    // Taken before the request, since the reply writes over this data; the callback hands it back
    // to guildData.
    const Value offered = guildData->getLeagueData();
    // Bound to the page and not to the window, because the callback works on the cell in page_,
    // which goes when another tab is chosen.
    dispatcher.doAction(request::GUILD_QUERY_LEAGUE_BYID, {number, firstIcon},
                        page_->bind([this, offered](const Value& reply) {
                            // The guild that was found has come under the name of the player's own.
                            guildData->leaveFor(offered);
                            page_->owner.get<EditBox>("inputBg")->setText("");
                            const Value guild = reply["info"]["league"];
                            // When no guild was found the input is emptied, but the result of an
                            // earlier search stays in view.
                            if (!guild) return;
                            Node* place = page_->owner.node("found");
                            place->removeAllChildren();
                            fill(guild, *addCell(*place, "GuildOfAddTableViewCell"));
                        }));
}
