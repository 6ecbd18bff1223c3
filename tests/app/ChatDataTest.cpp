/*
 * Checks which private letters the client announces, what it remembers of them after a restart,
 * and how replies replace the chats and the block list. Letters go in as server replies through
 * arrive(), and announced() then empties the queue that chatData built from them. The queue gives
 * the oldest first and is separate from the list of letters on show. chatData.load() plays the
 * restart: what was not saved before it is gone.
 */
#include "app/data/ChatData.h"

#include "app/data/PlayerData.h"
#include "platform/Settings.h"
#include "tests/app/ModelsTest.h"

namespace {

class ChatModel : public ModelsTest {
protected:
    // The player's own id has to be known before letters arrive, as letters from 10001 count as
    // the player's own.
    ChatModel() { tell(R"({"player": {"id": 10001, "expAll": 0}})"); }

    // "sender time" of each, the newest first.
    struct Letter {
        int sender, time;
    };
    static void arrive(std::initializer_list<Letter> letters) {
        std::string list;
        // Each letter adds two closing braces, so half their count is the next key: after two
        // letters there are 4, which gives "2".
        for (const Letter& letter : letters)
            list += formatText(R"(%s"%d": {"sender": {"id": %d}, "send_time": %d})", list.empty() ? "" : ",",
                               std::count(list.begin(), list.end(), '}') / 2, letter.sender, letter.time);
        tell(R"({"privateChat": {)" + list + "}}");
    }
    // The times of what is announced until nothing is left.
    static std::string announced() {
        std::string times;
        // getNextPrivateChat() takes the letter out of the queue, so the loop ends with the first
        // empty value.
        for (Value next; !(next = chatData->getNextPrivateChat()).empty();)
            times += (times.empty() ? "" : " ") + next["send_time"].text();
        return times;
    }
};

TEST_F(ChatModel, EachLetterIsAnnouncedOnce) {
    arrive({{10002, 40}, {10001, 35}, {10003, 30}, {10002, 30}, {10002, 10}});
    arrive({{10002, 40}, {10001, 35}, {10003, 30}, {10002, 30}, {10002, 10}});
    EXPECT_EQ(announced(), "10 30 40") << "own letters are none, of equal times only one";
    // Of these only 50 is new: 60 is the player's own and 40 was announced before.
    arrive({{10001, 60}, {10002, 50}, {10002, 40}});
    arrive({});
    EXPECT_TRUE(chatData->getPrivateChat().empty());
    EXPECT_EQ(announced(), "50") << "an empty list leaves the queue alone";
}

TEST_F(ChatModel, WhatWasReadIsNotAnnouncedAgain) {
    arrive({{10002, 20}, {10002, 10}});
    EXPECT_EQ(chatData->getNextPrivateChat()["send_time"].integer(), 10);
    // Showing the letter of 10 did not mark it as read, so after loading it comes again.
    chatData.load();
    arrive({{10002, 20}, {10002, 10}});
    EXPECT_EQ(announced(), "10 20") << "a banner alone is forgotten with the restart";
    chatData->setNewPrivateChatTime({});
    // This mark is kept over the restart, and only letters later than 20 are announced.
    chatData->setNewPrivateChatTime(20);
    chatData.load();
    arrive({{10002, 30}, {10002, 20}, {10002, 10}});
    EXPECT_EQ(announced(), "30");
}

TEST_F(ChatModel, AReplyChangesOnlyWhatItCarries) {
    tell(
        R"({"talkWorldMsg": {"0": {"content": "a"}}, "leagueChat": {"0": {"content": "b"}}, "blackList": {"0": {"id": 7}}})");
    EXPECT_TRUE(chatData->isBlocked("7"));
    // An empty table clears what it names, while leagueChat, which is not in the reply, stays.
    tell(R"({"talkWorldMsg": {}, "blackList": {}})");
    EXPECT_TRUE(chatData->getWorldMsg().empty());
    EXPECT_EQ(chatData->getGuildMsg()["0"]["content"].text(), "b");
    EXPECT_FALSE(chatData->isBlocked(7));
}

}  // namespace
