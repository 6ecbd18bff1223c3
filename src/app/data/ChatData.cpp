/*
 * Stores the chat lists that replies bring and keeps a queue of private letters to announce.
 * fromDic() passes letters to updatePrivateChatData(), which queues those newer than
 * `newChatTime_`; getNextPrivateChat() then hands them out and moves that time forward. Only
 * setNewPrivateChatTime() writes the time to the settings.
 */
#include "app/data/ChatData.h"

#include <algorithm>

#include "app/data/PlayerData.h"
#include "app/util/NotifyName.h"
#include "app/util/UserDefault.h"
#include "platform/Settings.h"

Module<ChatData> chatData{"app/data/ChatData"};

namespace {

// Whether it is news.
bool take(Value& stored, const Value& told) {
    // An absent field means that the reply says nothing about it, so the stored value stays.
    if (told.isAbsent() || told == stored) return false;
    stored = told;
    return true;
}

double sentAt(const Value& letter) { return letter["send_time"].number(); }

}  // namespace

ChatData::ChatData() : newChatTime_(settings.get(UDefKey::CHAT_PROMPT_TIME).number()) {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void ChatData::fromDic(const Value& reply) {
    const Value info = reply["info"], letters = info["privateChat"];
    bool isNews = take(worldMsg_, info["talkWorldMsg"]);
    isNews |= take(talkWorld_, info["player"]["talkWorld"]);
    isNews |= take(guildMsg_, info["leagueChat"]);
    isNews |= take(blackList_, info["blackList"]);
    if (!letters.isAbsent()) {
        // Compared before updatePrivateChatData() overwrites the stored list; afterwards the two
        // would always match.
        isNews |= !(letters == privateChatMsg_);
        updatePrivateChatData(letters);
        notifications.post(NOTI_PRIVITE_CHAT);
    }
    if (isNews) notifications.post(NOTI_CHAT);
}

bool ChatData::isBlocked(const Value& playerId) const {
    const std::vector<Value> blocked = blackList_.rows();
    return std::any_of(blocked.begin(), blocked.end(), [&](const Value& one) { return one["id"].sameId(playerId); });
}

void ChatData::updatePrivateChatData(const Value& list) {
    privateChatMsg_ = list;
    const std::vector<Value> letters = list.rows();
    // An empty list empties what is shown but leaves the queue alone.
    if (letters.empty()) return;
    // Drops what has been announced or read, so the queue does not grow with each reply.
    std::erase_if(newPrivateChat_, [&](const Value& letter) { return sentAt(letter) <= newChatTime_; });
    // The list starts with the newest letter, so it is walked backwards to queue the oldest first.
    // The player's own letters are left out.
    std::copy_if(letters.rbegin(), letters.rend(), std::back_inserter(newPrivateChat_), [&](const Value& letter) {
        return sentAt(letter) > newChatTime_ && !letter["sender"]["id"].sameId(playerData->getId());
    });
}

Value ChatData::getNextPrivateChat() {
    // A letter may stand here once for each reply that has brought it.
    const auto next = std::find_if(newPrivateChat_.begin(), newPrivateChat_.end(),
                                   [&](const Value& letter) { return sentAt(letter) > newChatTime_; });
    if (next == newPrivateChat_.end()) return Value::table();
    // Moving the time makes further copies of this letter fail the test above, though they still
    // stand in the queue.
    newChatTime_ = sentAt(*next);
    return *next;
}

void ChatData::setNewPrivateChatTime(const Value& time) {
    if (!time) return;
    newChatTime_ = time.number();
    settings.set(UDefKey::CHAT_PROMPT_TIME, newChatTime_);
    // Having read the chat, the player needs no announcement of what was waiting.
    newPrivateChat_.clear();
}
