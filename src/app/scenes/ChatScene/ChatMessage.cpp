/*
 * Turns chat messages into list rows and into the cells that fill them. messageRows measures the
 * texts beforehand, while the cell is built when the list fills its row; both go through
 * readChatContent and heightOf, which keeps the room reserved and the room used equal. Taps lead
 * back to the chat, to a window about the writer, or to a shared fight, which is fetched from the
 * server before its screen opens.
 */
#include "app/scenes/ChatScene/ChatMessage.h"

#include "app/battle/StageType.h"
#include "app/data/BattleData.h"
#include "app/data/PlayerData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/ChatScene/ChatHeadInfoLayer.h"
#include "app/scenes/ChatScene/ChatLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Players.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"
#include "core/Json.h"

namespace {

// Of a message without texts, and from the name down to them.
constexpr float headHeight = 90, belowName = 30;
constexpr float textWidth = 460;
constexpr Color sharedColor{255, 225, 0};

// Measuring and drawing share this style; if they differed, texts would overlap the next row or
// leave a gap.
TextStyle messageStyle() {
    TextStyle style = nameText();
    style.align = Align::Left;
    style.box = {textWidth, 0};
    return style;
}

// An empty text counts as 0 because addText makes no label for it.
float heightOf(const std::string& text) { return text.empty() ? 0 : textSize(text, messageStyle()).height; }

bool isSelf(const Value& player) { return player["id"].sameId(playerData->getId()); }
// Only letters have a sender beside what they say.
bool isLetter(const Value& message) { return message["sender"].isTable(); }
// World and guild messages carry their writer at the top level, so the player's own messages there
// do not count as sent.
bool isSent(const Value& message) { return isLetter(message) && isSelf(message["sender"]); }

void open(const Value& reply, int type, const Value& sharer) {
    // The two fields are set on a copy, so the reply keeps the form in which it came.
    Value fight = reply["info"].copy();
    fight.set("type", type);
    fight.set("sharer", sharer);
    openScreen(Screen::SharedFight, fight);
}

void watch(const Value& fight, const Value& sharer) {
    // Two types have a request for playback. The type comes out of the message's content, so it
    // can be something else, and then the tap does nothing.
    const int type = fight["type"].whole();
    if (type == STAGE_TYPE_ARENA)
        dispatcher.doAction(request::ARENA_PLAY_BACK, {fight["key"]},
                            [=](const Value& reply) { open(reply, type, sharer); });
    if (type == STAGE_TYPE_PEAK)
        dispatcher.doAction(request::PEAK_PLAY_BACK, {fight["key"]}, [=](const Value& reply) {
            if (reply["info"]["peakarena"].empty())
                co::showTipText(LocalizedString("peak.cannotFindPlaybaack"));
            else
                open(reply, type, sharer);
        });
}

}  // namespace

ChatContent readChatContent(const Value& content) {
    const Value told = parseJson(content.text());
    // Ordinary words do not parse to a table or list and are shown as typed; so is a message that
    // is just a number.
    if (!told.isTable() && !told.isList()) return {content.text(), {}};
    const Value words = told["msg"], fight = told["shareInfo"];
    // A msg that is no text leaves the words empty, and a shareInfo that is no table leaves an
    // empty fight, which title and the constructor take as no fight.
    return {words.isText() ? words.text() : "", fight.isTable() ? fight : Value()};
}

std::string ChatContent::title() const {
    if (!fight) return {};
    return formatText("[%s VS %s] (%s)", fight["left"]["name"].text(), fight["right"]["name"].text(),
                      getBattleNameByStageType(fight["type"].whole()));
}

ChatMessage::ChatMessage(const Value& message, ChatLayer& chat)
    : Panel(isSent(message) ? "ChatOtherCell" : "ChatTableViewCell") {
    const Value sender = isLetter(message) ? message["sender"] : message;
    // In a letter that the player sent, the sender is himself and the partner the receiver; in
    // other messages both are the writer.
    const Value partner = isSent(message) ? message["receiver"] : sender;
    showPlayer(*this, sender, {"headIcon", "playerLevel", "playerName"});
    // Replaces the sender's name that showPlayer has just put there, so a sent letter names its
    // receiver.
    setText("playerName", partner["name"].text());
    setText("sendDate", DateUtil::formatTime(sentAt(message)));
    setShown("sayToYou", isLetter(message));
    // The player's own world and guild messages get no tap, as he would be writing to himself.
    if (!isSelf(partner))
        onTap("clickBg", [&chat, partner] { chat.setReceiveName(partner["name"].text(), partner["id"].text()); });
    if (!isSelf(sender)) onTap("headIcon", [&chat, sender] { openWindow<ChatHeadInfoLayer>(sender, chat); });

    const ChatContent content = readChatContent(message["content"]);
    if (Label* shared = addText(content.title(), sharedColor)) {
        shared->setName("sharedFight");
        registerClickEvent(shared, [fight = content.fight, id = partner["id"]](Vec2) { watch(fight, id); });
    }
    addText(content.words, {});
    Node* ground = owner.node("clickBg");
    // Comes after both calls of addText, because textHeight_ is complete only then.
    ground->setContentSize({ground->contentSize().width, ground->contentSize().height + textHeight_});
}

Label* ChatMessage::addText(const std::string& text, Color color) {
    if (text.empty()) return nullptr;
    Node *name = owner.node("playerName"), *start = owner.has("sendToLabel") ? owner.node("sendToLabel") : name;
    Label* label = name->parent()->add<Label>(text, messageStyle());
    label->setColor(color);
    label->setAnchor({0, 1});
    // The anchor is the top left corner, so texts stack downwards: with the name at 80 the first
    // starts at 50, and if it is 40 high the second starts at 10.
    label->setPosition(start->position().x, name->position().y - belowName - textHeight_);
    textHeight_ += heightOf(text);
    return label;
}

std::int64_t sentAt(const Value& message) { return message[isLetter(message) ? "send_time" : "time"].integer(); }

std::vector<ListRow> messageRows(const Value& messages, ChatLayer& chat) {
    std::vector<ListRow> rows;
    for (const Value& message : messages.rows()) {
        const ChatContent content = readChatContent(message["content"]);
        const float textHeight = heightOf(content.title()) + heightOf(content.words);
        rows.push_back({headHeight + textHeight, [message, textHeight, &chat](Node& row) {
                            // The texts reach below the cell's own origin, so the cell is lifted
                            // by their height: texts of 40 make a row of 130 with the cell at 40.
                            row.add<ChatMessage>(message, chat)->setPosition(0, textHeight);
                        }});
    }
    return rows;
}
