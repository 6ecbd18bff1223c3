#pragma once
// The chat: a drawer at the left edge of the screen with the town's channel, the guild's, and letters to single
// players. The hub holds one. While it is open it follows what the models know.

#include <string>

#include "app/network/NetworkService.h"
#include "app/ui/Lists.h"

enum ChatType { CHAT_TYPE_WORD = 1, CHAT_TYPE_GUILD, CHAT_TYPE_PERSONAL };

class ChatLayer : public Panel {
public:
    // Closed, unless somebody is to be written to.
    explicit ChatLayer(int type = CHAT_TYPE_WORD, std::string receiveId = {}, std::string receiveName = {});
    // Over the running scene, in place of the last one that was opened so.
    static ChatLayer* openPrivate(const Value& receiver);

    // From now on the player writes to somebody.
    void setReceiveName(const std::string& name, const std::string& id);
    void switchChatLayer(bool animate);

private:
    enum class Channel { World, Guild, Private };

    void onStage();
    void openWorld();
    void openGuild();
    void openPrivateTab();
    void askForLetters();

    // A channel was chosen, or a message has gone out.
    void refreshUI();
    void showNews();
    void showTabs();
    void showPrice();
    void showInput();
    void showMessages();

    void sendItemHandler();
    void sendToWorld(const std::string& text);
    void say(HttpAction action, HttpParameters parameters);
    void stop();

    int type_;
    std::string receiveId_, receiveName_;
    Channel channel_ = Channel::World;
    bool isOpen_ = true;
    // As they were last shown, and when the first of them was sent.
    std::vector<ListRow> messages_;
    std::int64_t newest_ = 0;
    TableView* list_;
    RunningAction sliding_;
    // Of the second and third tab; who has no guild has only two.
    Vec2 secondTab_, thirdTab_;
};
