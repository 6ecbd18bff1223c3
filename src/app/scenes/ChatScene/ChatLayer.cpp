/*
 * Runs the chat either as a drawer that slides in and out or, for a personal chat, as a panel that
 * is open from the start. channel_ decides which messages are read from chatData, where the input
 * stands and which request a typed text becomes. Choosing a channel or sending ends in refreshUI,
 * which empties the input and returns to the list's start. News from the models goes through
 * showNews alone, which leaves both as they are.
 */
#include "app/scenes/ChatScene/ChatLayer.h"

#include <algorithm>

#include "app/data/ChatData.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/GuildData.h"
#include "app/data/LevelGuideData.h"
#include "app/data/PlayerData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/ChatScene/ChatMessage.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

constexpr double slideTime = 0.3;
// What stays on the screen of a closed drawer.
constexpr float edge = 20;

struct Tab {
    const char *name, *caption;
    // Called on chatData for the tab at the index of channel_: Guild has the value 1, so tabs[1]
    // yields getGuildMsg.
    const Value& (ChatData::*messages)() const;
};
// In the order of the channels.
constexpr Tab tabs[] = {{"worldSp", "worldLabel", &ChatData::getWorldMsg},
                        {"guildSp", "guildLabel", &ChatData::getGuildMsg},
                        {"privateChatSp", "privateChatLabel", &ChatData::getPrivateChat}};
constexpr Color currentTab{255, 239, 137}, otherTab;

}  // namespace

ChatLayer::ChatLayer(int type, std::string receiveId, std::string receiveName)
    : Panel("ChatLayer", retina),
      type_(type),
      receiveId_(std::move(receiveId)),
      receiveName_(std::move(receiveName)),
      secondTab_(owner.node("guildSp")->position()),
      thirdTab_(owner.node("privateChatSp")->position()) {
    onTap("worldSp", &ChatLayer::openWorld);
    onTap("guildSp", &ChatLayer::openGuild);
    onTap("privateChatSp", &ChatLayer::openPrivateTab);
    onTap("sendItem", &ChatLayer::sendItemHandler);
    onTap("switchItem", [this] { switchChatLayer(true); });
    // Count, height and content are read from messages_ by index, so messages_ has to be replaced
    // before the list is told to reload.
    TableView::Source source;
    source.count = [this] { return static_cast<int>(messages_.size()); };
    source.sizeOf = [this, width = owner.node("tableViewRect")->contentSize().width](int index) {
        return Size{width, messages_[static_cast<std::size_t>(index)].height};
    };
    source.fill = [this](int index, Node& row) { messages_[static_cast<std::size_t>(index)].fill(row); };
    list_ = showList(owner.node("tableViewRect"), std::move(source));
    if (type == CHAT_TYPE_PERSONAL) {
        owner.get<Button>("switchItem")->setImages("chat/chat_entrance_5.png");
        // The screen beside it stays in use, but nothing is tapped through the paper.
        registerClickEvent(owner.node("chatLayerBg"), {}, {.sound = {}});
    } else {
        // isOpen_ starts as true, so this one flip closes the drawer, without a slide.
        switchChatLayer(false);
    }
    follow(&ChatLayer::showNews, NOTI_CHAT, NOTI_LEAGUE);
    whenEnter([this] { onStage(); });
}

ChatLayer* ChatLayer::openPrivate(const Value& receiver) {
    // Held weakly, so that a chat which is already gone is not removed a second time.
    static Weak<ChatLayer> last;
    if (last) last->remove();
    last = showWindow(std::make_shared<ChatLayer>(CHAT_TYPE_PERSONAL, receiver["id"].text(), receiver["name"].text()));
    return last.get();
}

// Also when a fight that covered the hub is over.
void ChatLayer::onStage() {
    showInput();
    if (type_ == CHAT_TYPE_GUILD) openGuild();
    if (type_ != CHAT_TYPE_PERSONAL) return;
    // On the first entry showInput has laid out the input for the world channel; the refreshUI
    // that follows the letters moves it to its private place.
    channel_ = Channel::Private;
    askForLetters();
}

// --- channels

void ChatLayer::openWorld() {
    channel_ = Channel::World;
    refreshUI();
}

void ChatLayer::openGuild() {
    channel_ = Channel::Guild;
    // channel_ is set before the reply, so news that arrives in between is already drawn for the
    // guild.
    dispatcher.doAction(request::GUILD_GET_LEAGUE_CHAT, {}, bind([this] { refreshUI(); }));
}

void ChatLayer::openPrivateTab() {
    // The tab itself names nobody, unlike a tap on a message. With both empty, showInput ends in
    // the prompt to choose somebody.
    receiveId_.clear();
    receiveName_.clear();
    channel_ = Channel::Private;
    askForLetters();
}

void ChatLayer::askForLetters() {
    dispatcher.doAction(request::PRIVATECHAT_GET_PRIVATECHARMSG, {}, bind([this] {
                            refreshUI();
                            const std::vector<Value> letters = chatData->getPrivateChat().rows();
                            // The first letter gives the time, just as showMessages takes newest_
                            // from the first row. Without letters the noted time stays as it was.
                            if (!letters.empty()) chatData->setNewPrivateChatTime(letters.front()["send_time"]);
                        }));
}

void ChatLayer::setReceiveName(const std::string& name, const std::string& id) {
    if (name.empty()) return setText("chatObject", LocalizedString("chat.selectChatObject"));
    // channel_ has to change before the request: the reply runs refreshUI, which comes back here
    // through showInput, and by then it must not ask again.
    if (channel_ != Channel::Private) {
        channel_ = Channel::Private;
        askForLetters();
    }
    setText("chatObject", name);
    // showInput passes these very members in, so a string may be assigned to itself here, which
    // std::string allows.
    receiveName_ = name;
    receiveId_ = id;
}

// --- what is shown

void ChatLayer::refreshUI() {
    showNews();
    showInput();
    list_->setOffset(list_->startOffset());
}

// What is typed, and the place in a long list, stay.
void ChatLayer::showNews() {
    // A closed drawer skips the drawing. switchChatLayer calls this again on opening, so what came
    // in meanwhile is shown then.
    if (!isOpen_) return;
    // Who is no longer in a guild falls back to the world channel, before the tabs and messages
    // are chosen by channel_.
    if (channel_ == Channel::Guild && !guildData->hasGuild()) channel_ = Channel::World;
    showTabs();
    showPrice();
    showMessages();
}

void ChatLayer::showTabs() {
    setShown("guildSp", guildData->hasGuild());
    // Without a guild the private tab moves up into the gap that the hidden guild tab leaves.
    owner.node("privateChatSp")->setPosition(guildData->hasGuild() ? thirdTab_ : secondTab_);
    for (const Tab& tab : tabs) {
        const bool isCurrent = &tab == &tabs[static_cast<std::size_t>(channel_)];
        setImage(tab.name, isCurrent ? "chat_tab_current.png" : "chat_tab_normal.png");
        setColor(tab.caption, isCurrent ? currentTab : otherTab);
    }
}

void ChatLayer::showPrice() {
    setShown("freeLayer", channel_ == Channel::World);
    // With 3 free messages left the count is shown and the diamond price hidden; with 0 it is the
    // other way round.
    const int freeTimes = playerData->getTalkWorldTimes();
    setText("freeCount", LocalizedString("chat.freeTimes", freeTimes));
    setText("diamondNumLabel", config("player_talkWorldPay").text());
    setShown("freeCount", freeTimes > 0);
    for (const char* price : {"diamondIcon", "diamondNumLabel"}) setShown(price, freeTimes <= 0);
}

void ChatLayer::showInput() {
    const bool isPrivate = channel_ == Channel::Private;
    const Node* place = owner.node(isPrivate ? "privateInputPos" : "normalInputPos");
    EditBox* input = owner.get<EditBox>("input");
    input->setPosition(place->position());
    input->setContentSize(place->contentSize());
    input->setText({});
    setShown("chatObject", isPrivate);
    if (isPrivate) setReceiveName(receiveName_, receiveId_);
}

void ChatLayer::showMessages() {
    const Value& messages = (*chatData.*tabs[static_cast<std::size_t>(channel_)].messages)();
    setShown("silence", messages.empty());
    const std::vector<Value> told = messages.rows();
    // Counts the rows younger than the last known one, so that the list can keep the reader's
    // place: with newest_ at 100 and times of 120, 110 and 100 this gives 2. It has to run before
    // newest_ is replaced. After a change of channel the count compares two different channels,
    // but refreshUI then sets the offset anyway.
    const auto added = std::ranges::count_if(told, [this](const Value& one) { return sentAt(one) > newest_; });
    newest_ = told.empty() ? 0 : sentAt(told.front());
    messages_ = messageRows(messages, *this);
    list_->reloadInPlace(static_cast<int>(added));
}

// --- sending

void ChatLayer::sendItemHandler() {
    const std::string text = owner.get<EditBox>("input")->text();
    if (text.empty()) return;
    // Guild messages leave before the level check, so the level for TALKWORLD applies to world and
    // private messages. Where no such level is found, 0 lets everybody through.
    if (channel_ == Channel::Guild) return say(request::GUILD_SAVE_LEAGUE_CHAT, {text});
    if (const int level = getOpenLevel(TALKWORLD).value_or(0); playerData->getLevel() < level)
        return (void)co::showTipText(LocalizedString("main.goldAddFuncTip", level));
    if (channel_ == Channel::World) return sendToWorld(text);
    if (receiveId_.empty()) return (void)co::showTipText(LocalizedString("chat.selectChatObject"));
    say(request::PRIVATECHAT_SAVE_PRIVATECHARMSG, {receiveId_, text});
}

void ChatLayer::sendToWorld(const std::string& text) {
    // Holds the text by value, because the dialog may call it long after this method has returned.
    const auto send = [this, text] { say(request::PLAYER_SAVE_TALK_WORLD_MSG, {text}); };
    // A free message goes out at once; otherwise the same closure waits for the player to accept
    // the cost.
    if (playerData->getTalkWorldTimes() > 0) return send();
    openWindow<CostTipDialog>(LocalizedString("chat.sendWithDiamondTip"), config("player_talkWorldPay").number(),
                              "diamond", bind(send), [] { openScreen(Screen::Recharge); });
}

// What was typed stays when the server refuses it.
void ChatLayer::say(HttpAction action, HttpParameters parameters) {
    dispatcher.doAction(action, std::move(parameters), bind([this] { refreshUI(); }));
}

// --- the drawer

void ChatLayer::switchChatLayer(bool animate) {
    // isOpen_ flips at the start of a slide, so a second tap on the way would turn the state round
    // while the first movement still runs.
    if (sliding_.isRunning()) return;
    isOpen_ = !isOpen_;
    // Comes after the flip, since showNews does nothing while isOpen_ is false.
    showNews();
    // With a background 420 wide and retina at 1, the closed drawer stands at x = -400 and 20 of
    // it stay in view.
    const float way = (owner.node("chatLayerBg")->contentSize().width - edge) * retina;
    const Vec2 place{isOpen_ ? 0 : -way, 0};
    // The content has to be visible during the slide in both directions; stop hides it again once
    // the drawer is closed.
    setShown("contentLayer", true);
    if (animate) {
        sliding_ = run(sequence(moveTo(slideTime, place), call([this] { stop(); })));
    } else {
        setPosition(place);
        stop();
    }
}

void ChatLayer::stop() {
    // What lies beside the screen costs nothing.
    setShown("contentLayer", isOpen_);
    if (isOpen_)
        registerTouchLayerEvent(this, true);
    else
        removeListener();
    owner.get<Button>("switchItem")
        ->setImages(isOpen_ ? "chat/chat_entrance_4.png" : "chat/chat_entrance_1.png",
                    isOpen_ ? "chat/chat_entrance_5.png" : "chat/chat_entrance_3.png");
}
