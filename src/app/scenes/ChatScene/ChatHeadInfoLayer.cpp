/*
 * Shows the writer of a message and offers to write to him or to block him. Writing closes the
 * window and hands his name and id to the chat; blocking goes through the server, and the reply's
 * callback marks the button from what chatData then knows.
 */
#include "app/scenes/ChatScene/ChatHeadInfoLayer.h"

#include "app/data/ChatData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/ChatScene/ChatLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Players.h"
#include "app/util/Localizable.h"

ChatHeadInfoLayer::ChatHeadInfoLayer(Value sender, ChatLayer& chat)
    : Window("ChatHeadInfoLayer"), sender_(std::move(sender)) {
    closeOnTapOutside();
    showPlayer(*this, sender_, {"heroIcon", "heroLevel", "heroName"});
    showGuildName(*this, sender_["leagueName"].text());
    // The chat is held weakly because it can be gone while this window is open; the tap then just
    // closes the window.
    onTap("chatItem", [this, chat = Weak<ChatLayer>(&chat)] {
        close();
        if (chat) chat->setReceiveName(sender_["name"].text(), sender_["id"].text());
    });
    onTap("pullTheBlackItem", &ChatHeadInfoLayer::pullTheBlackItemHandler);
    refresh();
}

void ChatHeadInfoLayer::refresh() {
    constexpr const char* blocked = "elitetoggle-ns.png";
    // Set in one direction, which is enough here: nothing in this window lifts a block.
    if (chatData->isBlocked(sender_["id"])) owner.get<Button>("pullTheBlackItem")->setImages(blocked, blocked, blocked);
}

void ChatHeadInfoLayer::pullTheBlackItemHandler() {
    if (chatData->isBlocked(sender_["id"])) return (void)co::showTipText(LocalizedString("chat.hadPullTheBlack"));
    dispatcher.doAction(request::PLAYER_PULL_THEBLACK, {sender_["id"]}, bind([this] {
                            co::showDoneText(LocalizedString("chat.pullTheBlackSucc"));
                            refresh();
                        }));
}
