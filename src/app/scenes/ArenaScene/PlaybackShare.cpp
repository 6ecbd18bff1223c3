/*
 * Takes a fight from the log to the chat: choose a channel, write a comment, send both as JSON.
 * `sharePlayback` builds the share info once and passes it on by value through the callbacks, each
 * window leading to the next. The attacker stands on the left, whichever side the player had.
 */
#include "app/scenes/ArenaScene/PlaybackShare.h"

#include "app/data/GuildData.h"
#include "app/data/PlayerData.h"
#include "app/network/EventDispatcher.h"
#include "app/ui/GameCommon.h"
#include "app/util/Localizable.h"
#include "core/Json.h"
#include "scene/Widgets.h"

namespace {

// Places change hands only when the attacker wins.
bool wasAttacked(const SharedPlayback& playback) {
    // The record does not name the attacker, so the places tell. A win with change 0 counts as a
    // defence, a win with 3 as an attack; a loss with -3 is a defence, a loss with 0 a failed
    // attack.
    return playback.result > 0 ? playback.rankChange == 0 : playback.rankChange < 0;
}

// Any channel but "guild" ends in the world chat.
void send(std::string_view channel, const Value& shareInfo, const std::string& comment) {
    const std::string message = toJson(Value::table({{"msg", comment}, {"shareInfo", shareInfo}}));
    const auto shared = [] { co::showDoneText(LocalizedString("share.shareSucc")); };
    if (channel == "guild")
        dispatcher.doAction(request::GUILD_SAVE_LEAGUE_CHAT, {message}, shared);
    else
        dispatcher.doAction(request::PLAYER_SAVE_TALK_WORLD_MSG, {message, 1}, shared);
}

}  // namespace

Value makeShareInfo(const SharedPlayback& playback) {
    const Value own = Value::table({{"name", playerData->getName()}, {"result", playback.result}});
    // One side's result is the other's negated. If the player lost with change -3, the opponent
    // stands left with 1 and the player right with -1.
    const Value other = Value::table({{"name", playback.opponent}, {"result", -playback.result}});
    const bool isDefender = wasAttacked(playback);
    return Value::table({{"key", playback.key},
                         {"type", playback.stageType},
                         {"left", isDefender ? other : own},
                         {"right", isDefender ? own : other}});
}

void sharePlayback(Node& screen, const SharedPlayback& playback) {
    const Value info = makeShareInfo(playback);
    // The comment window is added to the screen, not to the option window, which closes as soon as
    // `choose` returns. The channel is copied into a string because the view need not outlive the
    // call.
    screen.add<PlaybackShareOptionLayer>(screen.bind([&screen, info](std::string_view channel) {
        screen.add<PlaybackShareInputLayer>(
            info["left"]["name"].text(), info["right"]["name"].text(),
            [info, channel = std::string(channel)](const std::string& comment) { send(channel, info, comment); });
    }));
}

PlaybackShareOptionLayer::PlaybackShareOptionLayer(std::function<void(std::string_view channel)> choose)
    : Window("BattlePlaybackShareLayer") {
    closeOnTapOutside();
    for (const char* channel : {"guild", "world"})
        onTap(std::string(channel) + "Item", [this, choose, channel] {
            if (choose) choose(channel);
            close();
        });
    if (!guildData->hasGuild()) hideGuild();
}

// The other button moves to the middle between both.
void PlaybackShareOptionLayer::hideGuild() {
    // With the buttons at heights 200 and 100, the world button moves to 150 and keeps its x.
    Node *guild = owner.node("guildItem"), *world = owner.node("worldItem");
    guild->setVisible(false);
    world->setPosition(world->position().x, (guild->position().y + world->position().y) / 2);
}

PlaybackShareInputLayer::PlaybackShareInputLayer(std::string_view attacker, std::string_view defender,
                                                 std::function<void(const std::string& comment)> send)
    : Window("BattlePlaybackShareInputLayer") {
    setText("playerInfo", formatText("[%s VS %s]", attacker, defender));
    onTap("cancelItem", [this] { close(); });
    onTap("confirmItem", [this, send] {
        // The text is read before closing, while the edit box is still there.
        if (send) send(owner.get<EditBox>("inputPos")->text());
        close();
    });
}
