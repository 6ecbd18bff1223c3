#include "app/data/ChatData.h"

#include <algorithm>

#include "app/data/PlayerData.h"
#include "app/util/NotifyName.h"
#include "app/util/UserDefault.h"
#include "platform/Settings.h"

Module<ChatData> chatData{"app/data/ChatData"};

namespace {

void take(Value& stored, const Value& told) {
    if (!told.isAbsent()) stored = told;
}

double sentAt(const Value& letter) { return letter["send_time"].number(); }

}  // namespace

ChatData::ChatData() : newChatTime_(settings.get(UDefKey::CHAT_PROMPT_TIME).number()) {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void ChatData::fromDic(const Value& reply) {
    const Value info = reply["info"];
    take(worldMsg_, info["talkWorldMsg"]);
    take(talkWorld_, info["player"]["talkWorld"]);
    take(guildMsg_, info["leagueChat"]);
    if (const Value letters = info["privateChat"]; !letters.isAbsent()) {
        updatePrivateChatData(letters);
        notifications.post(NOTI_PRIVITE_CHAT);
    }
    take(blackList_, info["blackList"]);
}

bool ChatData::isBlocked(const Value& playerId) const {
    const std::vector<Value> blocked = blackList_.rows();
    return std::any_of(blocked.begin(), blocked.end(), [&](const Value& one) { return one["id"].sameId(playerId); });
}

void ChatData::updatePrivateChatData(const Value& list) {
    privateChatMsg_ = list;
    const std::vector<Value> letters = list.rows();
    if (letters.empty()) return;
    std::erase_if(newPrivateChat_, [&](const Value& letter) { return sentAt(letter) <= newChatTime_; });
    std::copy_if(letters.rbegin(), letters.rend(), std::back_inserter(newPrivateChat_), [&](const Value& letter) {
        return sentAt(letter) > newChatTime_ && !letter["sender"]["id"].sameId(playerData->getId());
    });
}

Value ChatData::getNextPrivateChat() {
    // A letter may stand here once for each reply that has brought it.
    const auto next = std::find_if(newPrivateChat_.begin(), newPrivateChat_.end(),
                                   [&](const Value& letter) { return sentAt(letter) > newChatTime_; });
    if (next == newPrivateChat_.end()) return Value::table();
    newChatTime_ = sentAt(*next);
    return *next;
}

void ChatData::setNewPrivateChatTime(const Value& time) {
    if (!time) return;
    newChatTime_ = time.number();
    settings.set(UDefKey::CHAT_PROMPT_TIME, newChatTime_);
    newPrivateChat_.clear();
}
