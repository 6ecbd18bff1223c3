#pragma once
// What has been written in the chat's three channels, as the server last sent it, and whom the player does not want to
// hear. Each letter to the player is announced once.

#include <vector>

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class ChatData {
public:
    ChatData();

    // Lists keyed from "0", which is the newest message.
    const Value& getWorldMsg() const { return worldMsg_; }
    const Value& getGuildMsg() const { return guildMsg_; }
    const Value& getPrivateChat() const { return privateChatMsg_; }
    const Value& getTalkWorld() const { return talkWorld_; }
    const Value& getBlackList() const { return blackList_; }
    bool isBlocked(const Value& playerId) const;

    // Letters in both directions.
    void updatePrivateChatData(const Value& list);
    // The oldest letter that nobody has announced, or an empty record. From then on it counts as seen, until the client
    // starts anew.
    Value getNextPrivateChat();
    // The player has read everything up to this moment.
    void setNewPrivateChatTime(const Value& time);

private:
    void fromDic(const Value& reply);

    Value worldMsg_ = Value::table(), guildMsg_ = Value::table(), privateChatMsg_ = Value::table();
    Value talkWorld_ = Value::table(), blackList_ = Value::table();
    // To be announced, the oldest first.
    std::vector<Value> newPrivateChat_;
    double newChatTime_;
    Subscription replies_;
};

extern Module<ChatData> chatData;
